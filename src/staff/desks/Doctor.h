// The doctor of a clinic, who hears each patient at the desk; and the princess of the frog clinic, who cures with a kiss.
#pragma once

#include "staff/NurseAI.h"
#include "staff/desks/DeskStates.h"

class Doctor : public Nurse
{
public:
    void CallWork(int) override { GetNurseAI()->CallWork(); } // a clinic has one desk
    void RegisterComponent() override;
};

class DoctorAI : public NurseAI
{
public:
    RoleEventBehaviour* GetWorkEventBehaviour() const override;

protected:
    void StateInit() override;
};

class Doctor_WorkingState : public Nurse_WorkingState
{
public:
    using Nurse_WorkingState::Nurse_WorkingState;

protected:
    float DetectionWorkingIntervalTime() const override;
    void EnterWorking() override;
    void PlayWorkAni() override;
    void RegisterEvent() override;

private:
    bool IsMyTalk(const Payload& payload) const { return payload.Count() == 1 && ai.IsMyDepartment(payload); }
    void OnPatientStartTalk(const Payload& payload);
    void OnPatientStartTalkFinish(const Payload& payload);
    void OnPatientCureFinish(const Payload& payload);
};

// ---- The cure doctor ---------------------------------------------------------------------------------------------------------

class CureDoctor : public Doctor
{
public:
    void Init(int id, int configID, DepartmentType departmentType) override;
    void StartCure(); // only from her seat: a frog whose princess is out is cured without a kiss
    void RegisterComponent() override;
};

class CureDoctorAI : public DoctorAI
{
public:
    void StartCure();
    RoleEventBehaviour* GetWorkEventBehaviour() const override;

protected:
    void StateInit() override;
};

class CureDoctor_CureState : public StaffState
{
public:
    using RoleState::RoleState;
    void Enter() override;
};
