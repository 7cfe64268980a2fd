/*
 * Builds the scene "test02" from the JSON plan, with the walking mesh made beforehand in Prepare
 * and kept in a file-wide pointer until Build claims it. Build creates the root first, then runs
 * through the lists with ForEach, which guards every entry separately. The Add functions receive
 * their parent from ParentOf and use the readers and Place functions at the end to turn plan
 * entries into objects.
 */
#include "app/plan/HospitalPlan.h"

#include "app/plan/HospitalNavigation.h"
#include "app/plan/HospitalPlanParts.h"
#include "engine/assets/Assets.h"

using namespace HospitalPlan;

namespace
{
constexpr const char* PlanFile = "hospital.json";
std::shared_ptr<Navigation::Mesh> walkable; // between preparing and building

void Prepare() // in the background
{
    walkable = Navigation::Build(HospitalNavigation(Assets::Document(PlanFile)));
}

// What the plan says about where a part of it hangs: "scene1/points".
SceneObject& ParentOf(const char* part)
{
    const std::string& path = Assets::Document(PlanFile)["parents"][part].AsText();
    const size_t slash = path.find('/');
    // The scene is dereferenced without a test, so the part before the slash must name an object
    // that already exists. Build sees to this by creating the root before it asks for a parent.
    SceneObject& scene = *World::Find(path.substr(0, slash));
    if (slash == path.npos)
        return scene;
    const std::string name = path.substr(slash + 1);
    SceneObject* const known = scene.Find(name);
    // Creating the child on first demand lets the plan name a parent such as "scene1/points"
    // without describing it anywhere else.
    return known ? *known : World::Create(name, &scene);
}

// One faulty entry costs no more than itself.
template <class Call> void ForEach(const Json& entries, Call call)
{
    // The guard sits inside the loop, around one call, so the loop goes on to the next entry.
    // Single parts such as the gate, the ground and the camera are added outside it.
    for (const Json& entry : entries.Elements())
        Guard("the hospital's plan", [&] { call(entry); });
}

void Build()
{
    Navigation::Use(std::move(walkable));
    const Json& plan = Assets::Document(PlanFile);
    const Json &departments = plan["departments"], &building = plan["building"];
    SceneObject& scene = World::Create(plan["root"].AsText());

    SceneObject& points = ParentOf("points");
    ForEach(plan["points"], [&](const Json& point) { AddPoint(point, points); });
    ForEach(departments, [](const Json& department) { AddTap(department, ParentOf("taps")); });
    ForEach(departments,
        [](const Json& department)
        {
            if (department.Has("mask"))
                AddMask(department, ParentOf("masks"));
        });
    SceneObject& doors = ParentOf("doors");
    ForEach(building["doors"], [&](const Json& door) { AddDoor(door, doors); });
    // The inner ForEach guards door by door, so one bad door does not take the department's others
    // with it.
    ForEach(departments, [&](const Json& department)
        { ForEach(department["doors"], [&](const Json& door) { AddDoor(door, doors, department["department"].AsText()); }); });
    AddGate(plan["gate_pole"], doors);

    ForEach(plan["signs"], [](const Json& sign) { AddSign(sign, ParentOf("signs")); });
    SceneObject& site = ParentOf("building");
    ForEach(departments, [&](const Json& department) { AddDepartment(department, scene, site); });
    AddGround(building, site);
    AddWalls(building["walls"], "walls", site, "teal");
    ForEach(building["decor"], [&](const Json& piece) { AddDecoration(piece, site, "teal"); });
    ForEach(building["scenery"], [&](const Json& row) { AddScenery(row, site); });

    AddComponent(points, "GameSceneEventTarget");
    AddCamera(plan, scene);
    // Comes after the signs, because MainScene's Init looks them up under "scene1" to choose the
    // language. It is created without a parent, beside the root.
    AddComponent(World::Create("MainScene"), "MainScene");
}
} // namespace

void RegisterHospitalScene()
{
    Scenes::Register("test02", {Prepare, Build});
}

// ---- The plan's ways of writing -------------------------------------------------------------------------------------------

Vec3 HospitalPlan::ReadPlace(const Json& at)
{
    // Places are written x, height, z, unlike sizes, which put the height last.
    return {at[0].AsFloat(), at[1].AsFloat(), at[2].AsFloat()};
}

Vec3 HospitalPlan::ReadSize(const Json& size)
{
    // The last two numbers change places: [4, 2, 1] is 4 wide, 2 deep and 1 high, and becomes (4,
    // 1, 2).
    return {size[0].AsFloat(), size[2].AsFloat(), size[1].AsFloat()};
}

Vec4 HospitalPlan::ReadRect(const Json& thing)
{
    const Json& rect = thing["rect"];
    return {rect[0].AsFloat(), rect[1].AsFloat(), rect[2].AsFloat(), rect[3].AsFloat()};
}

SceneObject& HospitalPlan::Place(const std::string& name, SceneObject& parent, Vec3 at, float yaw, float tilt)
{
    SceneObject& object = World::Create(name, &parent);
    object.SetPosition(at);
    // Tilt turns about x and yaw about y; there is never a roll.
    object.SetWorldTurn(Turn({tilt, yaw, 0}));
    return object;
}

SceneObject& HospitalPlan::Place(const Json& thing, SceneObject& parent)
{
    // An entry without "yaw" is placed unturned, and one without "layer" keeps the layer it was
    // created with.
    SceneObject& object = Place(thing["name"].AsText(), parent, ReadPlace(thing["at"]), thing["yaw"].Or(0.f));
    if (thing.Has("layer"))
        object.SetLayer(Layers::Named(thing["layer"].AsText()));
    return object;
}

Json HospitalPlan::FieldsOf(std::initializer_list<Json::Member> fields)
{
    Json all = Json::MakeObject();
    for (const auto& [name, value] : fields)
        if (!value.IsNull())
            all.AppendMember(name, value);
    return all;
}

void HospitalPlan::AddComponent(SceneObject& object, std::string_view name, const Json& fields)
{
    // Both steps can come back empty: no class of that name, or no component from Add. The object
    // then stays without it and the build goes on.
    if (const ComponentClass* type = ComponentClass::Find(name))
        if (Component* component = object.Add(*type))
            ReadFields(*component, fields);
}
