// Where people stand, what the player can tap, and what opens when somebody comes.

#include "app/plan/HospitalPlanParts.h"
#include "engine/animation/Model.h"
#include "engine/animation/ModelLibrary.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/ui/SceneText.h"

namespace
{
// AddDoor and AddBarrier divide the plan's measures by the first two to get a stretch, so these
// must change together with the models.
constexpr float DoorWidth = 2, PoleLength = 4.4f, PostHeight = 1; // of the models
}

// The plan has to list a parent before its children, because the parent is looked up among the
// points already placed. For "a/b/c" it is "a/b" that must exist, and the new object is called
// "c". A path without a slash goes directly under points.
void HospitalPlan::AddPoint(const Json& point, SceneObject& points)
{
    const std::string& path = point["path"].AsText();
    const size_t slash = path.rfind('/');
    SceneObject* const parent = slash == path.npos ? &points : points.Find(path.substr(0, slash));
    // Points below one that was left out find no parent either, so each of them is reported in its
    // turn.
    if (!parent)
        return Errors::Report("point " + path + " stands before its parent in the plan, left out");
    // Without a slash, npos + 1 wraps round to 0 and the whole path becomes the name.
    SceneObject& object = Place(path.substr(slash + 1), *parent, ReadPlace(point["at"]), point["yaw"].AsFloat());
    // On the left are the behaviour's field names, on the right the plan's keys, whose values are
    // handed on unread.
    if (point.Has("kind")) // the others are only looked up by their parent: a place for a plate
        AddComponent(object, "RoleEventBehaviour",
            FieldsOf({{"sceneEventType", point["kind"]}, {"departmentType", point["department"]}, {"roleSex", point["sex"]},
                {"departmentErrorEffectType", point["effect"]}, {"index", point["index"]}, {"unLockObjName", point["unlock"]}}));
}

void HospitalPlan::AddTap(const Json& department, SceneObject& taps)
{
    const Json& tap = department["tap"];
    SceneObject& object = Place(tap, taps);
    // The box is centred on the object, so the tap's "at" is its middle. The plan writes depth
    // before height: 4, 3, 2 becomes 4 wide, 2 high and 3 deep.
    object.Add<Collider>().SetBox(Collider::Role::Volume, Vec3(0), ReadSize(tap["size"]));
    AddComponent(object, "DepartmentBehaviour", FieldsOf({{"_departmentType", department["department"]}}));
}

void HospitalPlan::AddMask(const Json& department, SceneObject& masks)
{
    const Json& mask = department["mask"];
    SceneObject& object = Place(mask, masks);
    // It is divided by below, so the plan must not give zero.
    const float markerScale = mask["marker_scale"].AsFloat(); // undone here, so that all padlocks are of one size
    // Set before the text is placed, since scaling a parent later would also shift a child that
    // already stands under it.
    object.SetLocalScale(Vec3(1 / markerScale));
    if (const Json& text = mask["text"]; !text.IsNull())
    {
        SceneObject& writing = Place("text", object, ReadPlace(text["at"]), 0, text["tilt"].AsFloat());
        // Cancels the parent's scale: with a marker_scale of 2 the object has 0.5 and the text 2,
        // so the letters keep the height that the plan gives.
        writing.SetLocalScale(Vec3(markerScale));
        SceneText& letters = writing.Add<SceneText>();
        letters.height = text["height"].AsFloat();
        // The accent is looked up by department just as AddDepartment does for the walls, so the
        // writing matches its room.
        letters.colour =
            Palette::Colour({"ink", ModelLibrary::DeepOf(ModelLibrary::AccentOf(department["department"].AsText())), 0.5f});
        writing.SetActive(false); // until the lock knows whether the room is open
    }
    // Added to masks without a text too, and last, when the scale and the child "text" are in
    // place.
    AddComponent(object, "DepartmentLock", FieldsOf({{"_departmentType", department["department"]}}));
}

void HospitalPlan::AddDoor(const Json& door, SceneObject& doors, const std::string& department)
{
    SceneObject& object = Place(door, doors);
    Model& model = object.Add<Model>();
    model.Show("door");
    model.SetAccent(ModelLibrary::AccentOf(department));
    // Only the width is stretched: a door 3 wide gets 1.5, while its height and thickness stay
    // those of the model.
    model.SetStretch({door["width"].AsFloat() / DoorWidth, 1, 1});
    // The results are dropped, so the calls count only for their effect on the model, which has to
    // show "door" by then.
    for (const char* leaf : {"Left", "Right"})
        model.Joint(leaf);

    const Json& trigger = door["trigger"];
    // A child of its own lets the volume have another layer than the door. Its "centre" is an
    // offset from the door, not a place in the world.
    SceneObject& volume = World::Create("trigger", &object);
    volume.SetLayer(Layers::Named(trigger["layer"].AsText()));
    volume.Add<Collider>().SetBox(Collider::Role::Volume, ReadPlace(trigger["centre"]), ReadSize(trigger["size"]));
    // A door without a department passes no departmentType at all, rather than an empty one.
    AddComponent(object, "DoorCtrl", department.empty() ? Json() : FieldsOf({{"departmentType", Json(department)}}));
}

// The arm turns about its hinge on the post, which stays.
SceneObject& HospitalPlan::AddBarrier(const Json& pole, SceneObject& parent, float yaw)
{
    const Vec3 hinge = ReadPlace(pole["at"]);
    // The post is a sibling of the arm and not its child, otherwise it would swing along. With the
    // hinge at a height of 1.2 it is placed at 0.2.
    Place("post", parent, {hinge.x, hinge.y - PostHeight, hinge.z}, yaw).Add<Model>().Show("post");
    SceneObject& arm = Place(pole, parent);
    // Replaces whatever turn Place gave the arm. It is set in the world because the parent may be
    // turned already: under a gate with a yaw of 90, a local 90 would add up to 180.
    arm.SetWorldTurn(Turn({0, yaw, 0}));
    Model& model = arm.Add<Model>();
    model.Show("pole");
    // The arm runs along z, so a length of 5.5 stretches it by 1.25.
    model.SetStretch({1, 1, pole["length"].AsFloat() / PoleLength});
    return arm;
}

void HospitalPlan::AddGate(const Json& gate, SceneObject& doors)
{
    SceneObject& object = Place(gate, doors);
    // The controller belongs on the arm that AddBarrier returns, not on the gate, so that the post
    // is left alone.
    AddComponent(AddBarrier(gate["pole"], object, gate["yaw"].AsFloat()), "ParkingPoleCtrl");
}

void HospitalPlan::AddCamera(const Json& plan, SceneObject& scene)
{
    // These boxes have the role Target, unlike the volumes of taps and doors. Each has its own
    // layer, so that the ground and the camera's ranges can be told apart.
    const auto addBox = [&](const std::string& name, const Json& box)
    {
        SceneObject& object = Place(name, scene, ReadPlace(box["at"]));
        object.SetLayer(Layers::Named(box["layer"].AsText()));
        object.Add<Collider>().SetBox(Collider::Role::Target, Vec3(0), ReadSize(box["size"]));
    };
    const Json& view = plan["camera"];
    addBox(plan["ground"]["name"].AsText(), plan["ground"]);
    // Each name is both the key in the plan and the name of the object, and the paths given to
    // MainCameraCtrl below repeat it.
    for (const char* range : {"CameraRange", "CameraRange2"})
        addBox(range, view[range]);

    SceneObject& object = Place("camera", scene, ReadPlace(view["at"]), view["yaw"].AsFloat(), view["tilt"].AsFloat());
    Camera& camera = object.Add<Camera>();
    camera.isMain = true;
    // Half of the visible height, not the whole.
    camera.size = view["half_height"].AsFloat();
    // Where nothing is drawn, the screen shows the colour of grass.
    const Vec3 grass = Palette::Colour({"grass"});
    camera.background = {grass.r, grass.g, grass.b, 1};
    // The paths start at the camera and go up one step, so the ranges must remain its siblings
    // under scene.
    AddComponent(object, "MainCameraCtrl", FieldsOf({{"CameraRange", "../CameraRange"}, {"CameraRange2", "../CameraRange2"}}));
}
