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

class WaiterAI : public DiningStaffAI
{
public:
    RoleEventBehaviour* GetWorkEventBehaviour() const override;

protected:
    void StateInit() override;
};

class Waiter_WorkingState : public Cook_WorkingState
{
public:
    using Cook_WorkingState::Cook_WorkingState;

protected:
    void IsStartWorking() override;
};

class Waiter_GetFoodState : public DishState
{
public:
    using DishState::DishState;
    void Enter() override;

private:
    Waiter& GetWaiter() const { return *ai.Get<Waiter>(); }
    void StartMoveToRole();
    void GotoWork();
};
