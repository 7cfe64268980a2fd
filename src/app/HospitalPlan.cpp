/*
 * Builds the scene "test02" from the JSON plan in two steps. Prepare computes the walking mesh and
 * leaves it in a pointer shared by the file; Build takes it from there and then goes through the
 * plan section by section, handing entries to the Add functions. ParentOf finds or creates the
 * object that a section hangs under. The functions after the registration turn the plan's lists
 * into vectors, placed objects and component fields.
 */
#include "app/HospitalPlan.h"

#include "app/HospitalNavigation.h"
#include "app/HospitalPlanParts.h"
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
    // For "scene1/points" the slash is at 6, which gives the scene "scene1" and the child
    // "points". Without a slash the whole text names the scene, and the scene itself is the
    // parent.
    const size_t slash = path.find('/');
    SceneObject& scene = *World::Find(path.substr(0, slash));
    if (slash == path.npos)
        return scene;
    const std::string name = path.substr(slash + 1);
    SceneObject* const known = scene.Find(name);
    // An existing child is used again, so asking for "taps" once per department still gives a
    // single parent.
    return known ? *known : World::Create(name, &scene);
}

void Build()
{
    // The mesh is moved out, so each Build counts on a Prepare before it.
    Navigation::Use(std::move(walkable));
    const Json& plan = Assets::Document(PlanFile);
    const Json::List& departments = plan["departments"].Elements();
    // The root has to exist before the first ParentOf, which dereferences what World::Find
    // returns.
    SceneObject& scene = World::Create(plan["root"].AsText());

    SceneObject& points = ParentOf("points");
    for (const Json& point : plan["points"].Elements())
        AddPoint(point, points);
    for (const Json& department : departments)
        AddTap(department, ParentOf("taps"));
    for (const Json& department : departments)
        if (department.Has("mask"))
            AddMask(department, ParentOf("masks"));
    SceneObject& doors = ParentOf("doors");
    for (const Json& door : plan["building"]["doors"].Elements())
        AddDoor(door, doors);
    // Doors listed under a department carry its name along; those of the building above are added
    // without one.
    for (const Json& department : departments)
        for (const Json& door : department["doors"].Elements())
            AddDoor(door, doors, department["department"].AsText());
    AddGate(plan["gate_pole"], doors);

    for (const Json& sign : plan["signs"].Elements())
        AddSign(sign, ParentOf("signs"));
    SceneObject& building = ParentOf("building");
    for (const Json& department : departments)
        AddDepartment(department, scene, building);
    AddGround(plan["building"], building);
    AddWalls(plan["building"]["walls"], "walls", building, "teal");
    AddDecoration(plan["building"]["decor"], building, "teal");

    AddComponent(points, "GameSceneEventTarget");
    AddCamera(plan, scene);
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
    return {at[0].AsFloat(), at[1].AsFloat(), at[2].AsFloat()};
}

// The plan writes width, depth, height, while the engine's y points up: [2, 1, 3] becomes (2, 3,
// 1).
Vec3 HospitalPlan::ReadSize(const Json& size)
{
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
    object.SetWorldTurn(Turn({tilt, yaw, 0}));
    return object;
}

SceneObject& HospitalPlan::Place(const Json& thing, SceneObject& parent)
{
    SceneObject& object = Place(thing["name"].AsText(), parent, ReadPlace(thing["at"]), thing["yaw"].Or(0.f));
    if (thing.Has("layer"))
        object.SetLayer(Layers::Named(thing["layer"].AsText()));
    return object;
}

// Null values are dropped, so a caller can list an optional field without testing it first.
Json HospitalPlan::FieldsOf(std::initializer_list<Json::Member> fields)
{
    Json all = Json::MakeObject();
    for (const auto& [name, value] : fields)
        if (!value.IsNull())
            all.AppendMember(name, value);
    return all;
}

// If the name is unknown or Add gives null, nothing is filled in and the caller is not told.
void HospitalPlan::AddComponent(SceneObject& object, std::string_view name, const Json& fields)
{
    if (const ComponentClass* type = ComponentClass::Find(name))
        if (Component* component = object.Add(*type))
            ReadFields(*component, fields);
}
