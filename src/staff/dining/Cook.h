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

class DiningStaffAI : public NurseAI
{
public:
    bool IsWorking() const override;
    bool IsHavePatient() const override; // any diner, even one on the way to its seat
    void GiveUpFood();
};

// Waits for an order.
class Cook_WorkingState : public StaffState
{
public:
    using RoleState::RoleState;
    void Enter() override;

protected:
    virtual void IsStartWorking(); // takes an order, if one waits

private:
    static float DetectionWorkingIntervalTime(); // between two looks whether anybody still dines
    void GetOffWork();
};

// Busy with one order, until it is back at its place.
class DishState : public StaffState
{
public:
    using RoleState::RoleState;
    void Exit() override;

protected:
    void HandleAt(RoleEventBehaviour* place, RoleAnimatorState clip, Callback<> then); // walks there and moves the plate
    void GoBack(int energySpent);                                                      // or on to the lounge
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
    SceneObject* PanObj() { return Prop(panObj, PanProp); }
    void ShowPan(bool show) { ShowProp(panObj, PanProp, show); }
    void RegisterComponent() override;

private:
    static constexpr const char* PanProp = "Cook_R";
    Ref<SceneObject> panObj;
};

class CookAI : public DiningStaffAI
{
public:
    RoleEventBehaviour* GetWorkEventBehaviour() const override;
    RoleEventBehaviour* GetSetFootEventBehaviour() const; // its side of the pass

protected:
    void StateInit() override;
};

class Cook_CookingState : public DishState
{
public:
    explicit Cook_CookingState(CookAI& ai) : DishState(ai), cookAi(ai) {}
    void Enter() override;
    void Exit() override;

private:
    void StartMove();
    void GotoWork();

    CookAI& cookAi;
};
