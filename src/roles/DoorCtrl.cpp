/*
 * Opens doors and barriers when somebody enters their collider and closes them when the last one
 * has left. The collider's callbacks go to Enter and Exit, which keep the count; Open and Close
 * set the state and call the subclass's Move, which starts the tweens. Watch comes last in setting
 * up a passage, after any closed pose that Move needs has been read. A door tied to a piece of
 * furniture also shows and hides itself with it.
 */
#include "roles/DoorCtrl.h"

#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "data/FurnitureConfig.h"
#include "engine/animation/Model.h"
#include "engine/physics/Physics.h"
#include "engine/time/Tween.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/DepartmentTransformMono.h"
#include "hospital/departments/FurnitureConfigDataMgr.h"

#include <algorithm>

static const NamedComponent<DoorCtrl> doorCtrl("DoorCtrl");
static const NamedComponent<PharmacyPoleCtrl> pharmacyPoleCtrl("PharmacyPoleCtrl");
static const NamedComponent<ParkingPoleCtrl> parkingPoleCtrl("ParkingPoleCtrl");

// ---- Who stands there ----------------------------------------------------------------------------------------------------

void Passage::Watch(Collider& boxCollider)
{
    boxCollider.onEnter = [this](SceneObject&) { Enter(); };
    boxCollider.onExit = [this](SceneObject&) { Exit(); };
}

void Passage::Enter()
{
    ++roleNum;
    if (!IsOpen)
        Open();
}

void Passage::Exit()
{
    // An exit without an entry must not lead below 0: from -1, two entries would count 1, and the
    // first to leave would close it on the other.
    roleNum = std::max(roleNum - 1, 0);
    if (roleNum == 0 && IsOpen)
        Close();
}

void Passage::Open()
{
    IsOpen = true;
    Move(true);
}
void Passage::Close()
{
    IsOpen = false;
    Move(false);
}

void Passage::TurnTo(SceneObject& leaf, Vec3 degrees)
{
    // A tween still running the other way would fight over the same leaf, so it is stopped and the
    // new one starts from the present angle.
    Tweens::Stop(leaf);
    Tweens::LocalTurnTo(leaf, degrees, GameDefine::openDoorTime);
}

// ---- Doors ---------------------------------------------------------------------------------------------------------------

void DoorCtrl::Describe(Fields<DoorCtrl>& fields)
{
    fields("OpenOrientation", &DoorCtrl::OpenOrientation)("departmentType", &DoorCtrl::departmentType)(
        "unLockObjName", &DoorCtrl::unLockObjName);
}

void DoorCtrl::OnCreate()
{
    if (departmentType != DepartmentType::Unkown)
        DepartmentMgr::GetInstance().RegisterDepartmentDoor(departmentType, *this);
    if (!unLockObjName.empty())
        EventBus::Register(GameEvent::DepartmentUpdate, this, &DoorCtrl::OnDepartmentUpdate);
}

void DoorCtrl::OnFirstFrame()
{
    leftDoor = Object().Find("Left");
    rightDoor = Object().Find("Right");
    // Without both sliding leaves, the parent of a model below is what swings. The positions read
    // here count as closed, so the leaves must still be shut.
    if (leftDoor && rightDoor)
    {
        leftPos = leftDoor->LocalPosition();
        rightPos = rightDoor->LocalPosition();
    }
    else if (const Model* const leaf = Object().GetBelow<Model>())
        door = leaf->Object().Parent();
    if (Collider* const boxCollider = Object().GetBelow<Collider>())
        Watch(*boxCollider);
    Timers::NextFrame(Owner(this), [this] { ExamineUnLock(); }); // by then it is settled what stands in the room
}

void DoorCtrl::Move(bool opens)
{
    if (door)
        return TurnTo(*door, {0, !opens ? 0 : OpenOrientation == OpenDoorOrientation::RIGHT ? 90 : -90, 0});
    if (!leftDoor || !rightDoor)
        return;
    const float aside = opens ? 1 : 0;
    // Targets are counted from the closed position, so an interrupted move adds no drift: a left
    // leaf closed at 0.5 goes to 1.5, a right one at -0.5 to -1.5.
    for (const auto& [leaf, closed, way] : {std::tuple(leftDoor, leftPos, aside), std::tuple(rightDoor, rightPos, -aside)})
    {
        Tweens::Stop(*leaf);
        Tweens::LocalMoveTo(*leaf, Tweens::Axis::X, closed.x + way, GameDefine::openDoorTime);
    }
}

void DoorCtrl::ExamineUnLock()
{
    if (unLockObjName.empty())
        return;
    const DepartmentTransformMono* const department = DepartmentMgr::GetInstance().GetDepartmentByType(departmentType);
    // Looked up until found and then kept. As long as there is none, the door's active state is
    // left alone.
    if (!unLockObj && department)
        unLockObj = department->Object().Find(unLockObjName);
    if (unLockObj)
        Object().SetActive(unLockObj->IsActiveSelf());
}

void DoorCtrl::OnDepartmentUpdate(const Payload& payload)
{
    const auto* const type = payload.Get<int>(1);
    if (!type || payload.Get(2, 0) != 1 || payload.Get(0, DepartmentType::Unkown) != departmentType)
        return;
    // Only level 1 in this door's own department gets this far, and it matters only if its model
    // is the awaited object.
    const auto* const row = FurnitureConfigDataMgr::GetInstance().GetDepartmentFurnitureLevelupCell(departmentType, *type, 1);
    if (row && row->model == unLockObjName)
        Timers::NextFrame(Owner(this), [this] { ExamineUnLock(); });
}

// ---- Barriers ------------------------------------------------------------------------------------------------------------

void PharmacyPoleCtrl::OnFirstFrame()
{
    auto& boxCollider = GetOrAdd<Collider>();
    boxCollider.SetBox(Collider::Role::Volume, {0, -0.5f, 0.5f}, {1.6f, 1, 1});
    closeRotate = Object().LocalDegrees();
    Watch(boxCollider);
}

void PharmacyPoleCtrl::Move(bool opens)
{
    TurnTo(Object(), opens ? openRotate : closeRotate);
}

void ParkingPoleCtrl::OnFirstFrame()
{
    // The volume sits on the parent, so it stays in place while the pole turns.
    auto& boxCollider = Object().Parent()->GetOrAdd<Collider>();
    boxCollider.SetBox(Collider::Role::Volume, {0, 0, 3.5f}, {6, 1, 4});
    Watch(boxCollider);
}

void ParkingPoleCtrl::Move(bool opens)
{
    TurnTo(Object(), opens ? openRotate : Vec3(0));
}
