// A nurse at her place: she greets at reception, runs the workbench during a cure, fetches medicine, takes notes at a bed.
#pragma once

#include "core/Singleton.h"
#include "staff/NurseStates.h"

class Nurse_WorkingState : public StaffState
{
public:
    using RoleState::RoleState;
    void Enter() override;

protected:
    virtual float DetectionWorkingIntervalTime() const; // between two looks whether anybody still waits
    virtual void EnterWorking();
    virtual void PlayWorkAni();
    virtual void RegisterEvent();

private:
    void GetOffWork();
    bool IsAtMyDesk(const Payload& payload) const;
    void OnPatientStartReception(const Payload& payload);
    void OnPatientStartReceptionFinish(const Payload& payload);
    void OnPatientMoveCurePos(const Payload& payload);
    void OnBuyMedicine(const Payload& payload);
    void OnStayBegins(const Payload& payload);
    void OnStayEnds(const Payload& payload);
};

class Nurse_WorkbenchState : public StaffState
{
public:
    using RoleState::RoleState;
    void Enter() override;

private:
    void PlayWorkbenchAni();
    void OnPatientCureFinish(const Payload& payload);
    void MoveWorkingEventPos();

    bool isPlaying = false;
};

class Nurse_FindMedicineState : public StaffState
{
public:
    using RoleState::RoleState;
    void Enter() override;
    void Exit() override;

private:
    void Search();
    void AniTakeCallBack();
    void FindMedicineBackIdlePos();
    void HandOver();
    void Finish();

    bool isFindFinish = false;
};

// Hands out the pharmacy's shelves in turn, so that two nurses seldom reach into the same one.
class FindMedicineMgr : public Singleton<FindMedicineMgr>
{
public:
    void Init() override {}
    void AddRoleEventBehaviour(RoleEventBehaviour& point) { findMedicineBehaviours.emplace_back(point); }
    RoleEventBehaviour* GetFindMedicine(); // one that is not bought only if none is; none without shelves

private:
    std::vector<Ref<RoleEventBehaviour>> findMedicineBehaviours;
    size_t index = 0;
};
