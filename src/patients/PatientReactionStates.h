// What holds a patient up from outside: a lesson, the spy, the death figure.
#pragma once

#include "patients/PatientWalkStates.h"

// The first patient of a game stands still while the player is shown it.
class Patient_GuideWaitState : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override;

private:
    void OnWaitFinish(const Payload&);
};

// No cure begins while the player is shown the first ghost.
class Patient_WaitGhostGuideState : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override;
    static bool LessonHolds();

private:
    void OnWaitFinish(const Payload&);
    void Check();
};

// It listens to the spy, who sends it home in the end.
class Patient_PersuadeState : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override;
    void Exit() override;

private:
    void ListenToTheSpy();
};

// Under the raised scythe. No queue calls it away, and it goes on by itself when the blow does not come.
class Patient_CowerState : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override;

private:
    void HoldHead(bool wasSeated);
};

class Patient_OnKillState : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override;
};
