// A waiter takes a plate from the pass and carries it to the diner who ordered it.
#pragma once

#include "staff/dining/Cook.h"

class Waiter : public DiningStaff
{
public:
    void RegisterComponent() override;
};

// The better the dining hall, the quicker its waiters.
class WaiterNavMeshAgent : public NurseNavMeshAgent
{
public:
    void OnCreate() override;
    void Init() override;
    void SetRoleNavMeshAgent() override;
    void DefaultSpeedMaking() override;

private:
    void OnUpdateDepartmentPowerUp(const Payload& payload);
};

class WaiterAI : public NurseAI
{
public:
    bool IsWorking() const override;
    bool IsHavePatient() const override;
    RoleEventBehaviour* GetWorkEventBehaviour() const override;
    void ChangeWorking() override;
    void ChangeThink() override;

protected:
    void StateInit() override;
};

class Waiter_ThinkState : public Nurse_ThinkState
{
public:
    using Nurse_ThinkState::Nurse_ThinkState;

protected:
    void ChangeMoving() override;
};

class Waiter_MovingState : public Nurse_MovingState
{
public:
    using Nurse_MovingState::Nurse_MovingState;

protected:
    SceneEventType GetDefault() const override { return SceneEventType::WaiterIdle; }
};

class Waiter_WorkingState : public Cook_WorkingState
{
public:
    using Cook_WorkingState::Cook_WorkingState;

protected:
    void IsStartWorking() override;
};

class Waiter_GetFoodState : public StaffState
{
public:
    using RoleState::RoleState;
    void Enter() override;
    void Exit() override;

private:
    Waiter& GetWaiter() const { return *ai.Get<Waiter>(); }
    void StartMoveToRole();
    void GotoWork();
};
