// A cook waits at the stove, fries what a diner has ordered and sets the plate on the pass.
#pragma once

#include "roles/RoleAnimator.h"
#include "staff/NurseAI.h"
#include "staff/NurseStates.h"

// ---- What cooks and waiters share --------------------------------------------------------------------------------------------

class DiningStaff : public Nurse
{
public:
    void CallWork(int) override { GetNurseAI()->CallWork(); } // any of them takes any order
    void GiveUpFood();                                        // the diner for whom it works has left
    void Recycle() override;
    void RegisterComponent() override;
};

// Carries and serves a plate when it has one, and holds the pan exactly while it cooks.
class WaiterCookAnimator : public RoleAnimator
{
public:
    void SetStage(RoleAnimatorState state, Callback<> onDone = {}) override;
};

// ---- The cook ----------------------------------------------------------------------------------------------------------------

class Cook : public DiningStaff
{
public:
    void ShowPan(bool show);
    void RegisterComponent() override;

private:
    Ref<SceneObject> panObj;
};

class CookAI : public NurseAI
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

class Cook_ThinkState : public Nurse_ThinkState
{
public:
    using Nurse_ThinkState::Nurse_ThinkState;

protected:
    void ChangeMoving() override;
};

class Cook_MovingState : public Nurse_MovingState
{
public:
    using Nurse_MovingState::Nurse_MovingState;

protected:
    SceneEventType GetDefault() const override { return SceneEventType::Cooking; }
};

class Cook_WorkingState : public StaffState
{
public:
    using RoleState::RoleState;
    void Enter() override;

protected:
    virtual void IsStartWorking(); // takes an order, if one waits

private:
    void GetOffWork();
};

class Cook_CookingState : public StaffState
{
public:
    using RoleState::RoleState;
    void Enter() override;
    void Exit() override;

private:
    Ref<RoleEventBehaviour> Pass() const;
    void StartMove();
    void GotoWork();
};
