// A place in the hospital where somebody stands, sits, waits, works, comes or goes.
#pragma once

#include "base/GameEnums.h"
#include "engine/objects/SceneObject.h"

// clang-format off
#define SCENE_EVENT_TYPES(X) \
    X(birth, 0) X(talk, 1) X(recycle, 2) X(wait, 3) X(stroll, 4) X(carBirth, 5) X(carParking, 6) X(carRecycle, 7) \
    X(roleGetDown, 8) X(sitWait, 9) X(buyCoke, 10) X(carExit, 11) X(Cure, 12) X(PublicSit, 13) X(Wash, 14) X(TrashBox, 15) \
    X(CureFinish, 16) X(PrepareCure, 17) X(NurseIdle, 18) X(DoctorSit, 19) X(carBirthGuide, 20) X(PatientGuideWait, 21) \
    X(ShowCarBirth, 22) X(ShowCarRecycle, 23) X(ShowRoleBirth, 24) X(ShowRoleRecycle, 25) X(Trash, 26) X(CureMoveTarget, 27) \
    X(CureDoctorSit, 28) X(ToiletShit, 29) X(CreatCleaner, 30) X(CleanerTool, 31) X(CleanerWipe, 32) X(DepartmentDeviceFix, 33) \
    X(ToiletPee, 34) X(DepartmentErrorEffect, 35) X(BuyMedicine, 36) X(RunningMachine, 37) X(WalkStepStart, 38) \
    X(HospitalBed, 39) X(GoToHospitalBed, 40) X(WalkStepEnd, 41) X(FindMedicine, 42) X(Drinking, 43) X(NurseWorkbench, 44) \
    X(StaffRestSleep, 45) X(StaffRestSleepToBed, 46) X(StaffRestPlay, 47) X(Cooking, 48) X(GetFood, 49) X(EatFood, 50) \
    X(CookSetFood, 51) X(DeanSit, 52) X(WaiterIdle, 53) X(WaiterSetFood, 54) X(StaffRestComputer, 55) X(DeanSofa, 56) \
    X(DeanFind, 57) X(DeanDrinking, 58) X(StaffScolded, 59) X(AmbulanceParking, 60) X(CasualtyCure, 61) X(CasualtyCureBed, 62) \
    X(StretcherGetOn, 63) X(CasualtyNurseFind, 64) X(CasualtyNurseCurePos, 65) X(DeathAppear, 66) X(StretcherParking, 67) \
    X(CureFinishMoney, 68) X(Test, 99)
// clang-format on
NAMED_ENUM(SceneEventType, SCENE_EVENT_TYPES)

// What is seen there while the department's device is broken.
#define DEPARTMENT_ERROR_EFFECTS(X) X(Fog, 0) X(Spark, 1)
NAMED_ENUM(DepartmentErrorEffectType, DEPARTMENT_ERROR_EFFECTS)

class RoleEventBehaviour : public Component
{
public:
    Vec3 Pos() const { return pos; } // where it stood when the scene woke; it never moves
    Vec3 Orientation() const { return orientation; }
    SceneEventType GetSceneEventType() const { return sceneEventType; }
    DepartmentType GetDepartmentType() const { return departmentType; }
    ::RoleSex RoleSex() const { return roleSex; }
    ::DepartmentErrorEffectType DepartmentErrorEffectType() const { return departmentErrorEffectType; }
    int Index() const { return index; }              // its number among those of its kind: of a desk, a place to work, a bed
    bool IsCanUseEvent() const;                      // the furniture that it needs has been bought, or it needs none
    bool IsStaffed(DepartmentType department) const; // the nurse of its number has been hired there

    void OnCreate() override;
    static void Describe(Fields<RoleEventBehaviour>& fields);

private:
    SceneObject* FindUnLockObj(const SceneObject& department) const;

    SceneEventType sceneEventType = SceneEventType::birth;
    DepartmentType departmentType = DepartmentType::Unkown;
    ::RoleSex roleSex = ::RoleSex::Null;
    ::DepartmentErrorEffectType departmentErrorEffectType = ::DepartmentErrorEffectType::Fog;
    int index = 0;
    std::string unLockObjName;
    mutable Ref<SceneObject> unLockObj;
    mutable bool unLockObjIsGone = false;
    Vec3 pos{0}, orientation{0};
};

// A place that one uses at a time, and who does.
struct Holding
{
    static constexpr int Nobody = -1; // or nobody known

    Ref<RoleEventBehaviour> point;
    int roleID = Nobody;
};
