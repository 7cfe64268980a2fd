// A patient at a desk: the nurse at the reception sends it on, the doctor finds out what it has and writes the bill.
#pragma once

#include "patients/PatientWalkStates.h"

class Nurse;

// Takes its place in the queue; at the front it talks to whoever works there.
class Patient_TalkState : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override;
    void Exit() override { staff = nullptr; }
    Patient_TalkState& SetTalkEventBehaviour(RoleEventBehaviour& point);

private:
    bool CheckQueue(); // true: it has been sent elsewhere
    void StartTalk(float seconds);
    void OnEndRoleTalk(const Payload& payload);
    void TalkFinish();
    void LeaveReception();
    bool IsReception() const;

    Ref<RoleEventBehaviour> talkEventBehaviour;
    Ref<Nurse> staff;
};

// Until the nurse or the doctor is back at work, or the first lesson lets the hospital go on.
class Patient_TalkWaitState : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override;
    Patient_TalkWaitState& SetTalkEventBehaviour(RoleEventBehaviour& point);

private:
    Ref<RoleEventBehaviour> talkEventBehaviour;
};

// Nobody works at this desk: it walks on unserved.
class Patient_CureFailState : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override;
};

// The diagnosis.
class Patient_WaitDoctorState : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override;
    void Exit() override;

private:
    void DoctorTalkFinish();
};

// Until the machine has been repaired.
class Patient_WaitDeviceErrorState : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override;

private:
    void OnFinishFixDepartmentDevice(const Payload& payload);
};
