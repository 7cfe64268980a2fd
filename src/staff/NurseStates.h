// What every kind of staff does between its tasks: decide what comes next, and run back when somebody waits.
#pragma once

#include "roles/points/RoleEventBehaviour.h"
#include "staff/NurseAI.h"

using StaffState = RoleState<NurseAI>;

class Nurse_ThinkState : public StaffState
{
public:
    using RoleState::RoleState;
    void Enter() override;

protected:
    virtual void EnterThink();
    virtual void ChangeMoving(); // into the kind's own run to work
    bool IsCanRest() const;      // tired, and the lounge has room

private:
    void RandomEvent();
};

class Nurse_MovingState : public StaffState
{
public:
    using RoleState::RoleState;
    void Enter() override;
    void Exit() override;

protected:
    virtual SceneEventType GetDefault() const { return SceneEventType::NurseIdle; } // the kind of its place to work

private:
    bool IsBoundForWork() const;
    void MoveFinish(bool arrived);
};

// The same two for a kind that works at another kind of place.
template <SceneEventType Place> class RunTo : public Nurse_MovingState
{
public:
    using Nurse_MovingState::Nurse_MovingState;

protected:
    SceneEventType GetDefault() const override { return Place; }
};

template <class Moving> class ThinkBefore : public Nurse_ThinkState
{
public:
    using Nurse_ThinkState::Nurse_ThinkState;

protected:
    void ChangeMoving() override { ChangeState<Moving>(); }
};

// Marks a member as gone while it lies in its pool.
class Nurse_RecycleState : public StateBase
{
};
