// The rooms: what can be bought for them, and how they look before and after they are unlocked.

#include "app/plan/HospitalPlanParts.h"
#include "engine/animation/Model.h"
#include "engine/animation/ModelLibrary.h"
#include "engine/assets/Assets.h"
#include "engine/render/ShapeSet.h"

namespace
{
constexpr float TileHeight = 0.001f; // above all floors of the building

// "scenes_kj/qiantai01": two departments may share an object.
SceneObject& RootOf(const std::string& path, SceneObject& scene)
{
    if (SceneObject* const known = scene.Find(path))
        return *known;
    const size_t slash = path.rfind('/');
    SceneObject& above = slash == path.npos ? scene : RootOf(path.substr(0, slash), scene);
    return World::Create(path.substr(slash + 1), &above);
}

// Furniture comes from the same templates as its later levels, which take over its place.
void AddPiece(const std::string& name, const Json& piece, SceneObject& parent, const std::string& accent, bool hangs)
{
    const Templates::Make* const make = Templates::Find("Prefab/Scene/" + name);
    if (!make)
        return;
    SceneObject& object = (*make)(&parent);
    Vec3 at = HospitalPlan::ReadPlace(piece["at"]);
    if (Model* const model = object.GetBelow<Model>())
    {
        model->SetAccent(accent);
        if (hangs) // the plan says where its lower edge is, the model is made about its middle
            at.y -= model->Bounds().Min().y;
    }
    object.SetPosition(at);
    object.SetWorldTurn(Turn({0, piece["yaw"].AsFloat(), 0}));
}

void AddFurniture(const Json& piece, SceneObject& scene, const std::string& accent)
{
    const std::string& name = piece["name"].AsText();
    SceneObject& root = RootOf(piece["under"].AsText(), scene);
    const bool hangs = piece["on"].Or("") == "wall";
    if (!piece.Has("pieces"))
        return AddPiece(name, piece, root, accent, hangs);
    SceneObject& group = HospitalPlan::Place(piece, root);
    for (const Json& part : piece["pieces"].Elements())
        AddPiece(part["name"].AsText(), part, group, accent, hangs);
}

// What stands there besides furniture, while the room is open or while it is locked.
SceneObject& AddLook(const Json& look, SceneObject& root, const Json& department, const std::string& accent)
{
    SceneObject& object = World::Create(look["name"].AsText(), &root);
    if (look.Has("surface")) // the guard's booth stands on the car park
    {
        ShapeList floor;
        floor[ShapeLayer::Floors].push_back(
            HospitalPlan::Floor(HospitalPlan::ReadRect(department), TileHeight, look["surface"].AsText(), accent));
        object.Add<ShapeSet>().Set(std::move(floor));
    }
    for (const Json& piece : look["decor"].Elements())
        HospitalPlan::AddDecoration(piece, object, accent);
    return object;
}
} // namespace

void HospitalPlan::AddDepartment(const Json& department, SceneObject& scene, SceneObject& building)
{
    const std::string& name = department["department"].AsText();
    const std::string& accent = ModelLibrary::AccentOf(name);
    AddWalls(department["walls"], "walls_" + name, building, accent);
    AddDoorSign(department["sign"], "sign_" + name, building, accent);

    SceneObject& root = RootOf(department["roots"][0].AsText(), scene);
    SceneObject& open = AddLook(department["unlocked"], root, department, accent);
    if (department.Has("pole"))
        AddComponent(AddBarrier(department["pole"], open, department["pole"]["yaw"].AsFloat()), "PharmacyPoleCtrl");
    if (department.Has("locked"))
        AddLook(department["locked"], root, department, accent).SetActive(false);

    if (department.Has("device"))
        AddFurniture(department["device"], scene, accent);
    for (const Json& piece : department["furniture"].Elements()) // the dean also owns the benches and plants out in the halls
        AddFurniture(piece, scene, name == "DeanOffice" && piece["under"].AsText() != "office" ? "coral" : accent);
}
