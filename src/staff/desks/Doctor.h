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
    bool IsWorking() const override;
    RoleEventBehaviour* GetWorkEventBehaviour() const override;
    void ChangeWorking() override;
    void ChangeThink() override;

protected:
    void StateInit() override;
};

class Doctor_ThinkState : public Nurse_ThinkState
{
public:
    using Nurse_ThinkState::Nurse_ThinkState;

protected:
    void ChangeMoving() override;
};

class Doctor_MovingState : public Nurse_MovingState
{
public:
    using Nurse_MovingState::Nurse_MovingState;

protected:
    SceneEventType GetDefault() const override { return SceneEventType::DoctorSit; }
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
    void ChangeThink() override;

protected:
    void StateInit() override;
};

class CureDoctor_ThinkState : public Doctor_ThinkState
{
public:
    using Doctor_ThinkState::Doctor_ThinkState;

protected:
    void ChangeMoving() override;
};

class CureDoctor_MovingState : public Doctor_MovingState
{
public:
    using Doctor_MovingState::Doctor_MovingState;

protected:
    SceneEventType GetDefault() const override { return SceneEventType::CureDoctorSit; }
};

class CureDoctor_CureState : public StaffState
{
public:
    using RoleState::RoleState;
    void Enter() override;
};
