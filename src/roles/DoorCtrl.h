// Doors and barriers: open while anybody stands before them, closed when the last one has left.
#pragma once

#include "base/GameEnums.h"
#include "engine/objects/SceneObject.h"

class Collider;
class Payload;

// What they have in common. Everybody counts, whoever it is.
class Passage : public Component
{
public:
    void Enter(); // somebody
    void Exit();
    void Open();
    void Close();

protected:
    virtual void Move(bool opens) = 0;
    void Watch(Collider& boxCollider);
    void TurnTo(SceneObject& leaf, Vec3 degrees); // from wherever it is

private:
    int roleNum = 0;
    bool IsOpen = false;
};

#define OPEN_DOOR_ORIENTATIONS(X) X(LEFT, 0) X(RIGHT, 1)
NAMED_ENUM(OpenDoorOrientation, OPEN_DOOR_ORIENTATIONS)

// Two leaves that slide, "Left" and "Right", or one that swings.
class DoorCtrl : public Passage
{
public:
    void OnCreate() override;
    void OnFirstFrame() override;
    void ExamineUnLock(); // is the furniture there?
    virtual void OnDepartmentUpdate(const Payload& payload);
    ::DepartmentType DepartmentType() const { return departmentType; }
    static void Describe(Fields<DoorCtrl>& fields);

private:
    void Move(bool opens) override;

    OpenDoorOrientation OpenOrientation = OpenDoorOrientation::RIGHT;
    ::DepartmentType departmentType{};
    std::string unLockObjName; // furniture below the department's own object; the door is there while that is
    Ref<SceneObject> unLockObj;
    Ref<SceneObject> leftDoor, rightDoor, door;
    Vec3 leftPos{0}, rightPos{0}; // closed
};

class PharmacyPoleCtrl : public Passage
{
public:
    void OnFirstFrame() override;

private:
    void Move(bool opens) override;
    static constexpr Vec3 openRotate{-90, 90, 0};
    Vec3 closeRotate{0, 0, -1};
};

class ParkingPoleCtrl : public Passage
{
public:
    void OnFirstFrame() override;

private:
    void Move(bool opens) override;
    static constexpr Vec3 openRotate{-50, 0, 0};
};
