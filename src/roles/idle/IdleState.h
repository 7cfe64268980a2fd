// What the pastimes of patients and staff share. Each ends by sending the character back to thinking.
#pragma once

#include "roles/RoleAI.h"

class IdleState : public RoleState<>
{
public:
    using RoleState::RoleState;

protected:
    RoleBase& Role() const { return ai.GetRole(); }
    RoleData& Data() const { return *Role().GetRoleData(); }
    void WalkTo(Vec3 position, Vec3 facing, std::function<void()> onArrived, bool isTurn = true, float arriveDistance = -1);
    void WalkTo(const RoleEventBehaviour& point, std::function<void()> onArrived);
    void Play(RoleAnimatorState clip, std::function<void()> onDone) { ai.SetRoleAnimatorState(clip, Later(std::move(onDone))); }
    void Face(Vec3 direction) const;
    void ShowEmoji(int emoji) const;
};

// A pastime of several steps, each a state of its own. Between two visits it rests in a step that does nothing.
template <class Resting> class IdleActivity : public IdleState
{
public:
    explicit IdleActivity(RoleAI& ai) : IdleState(ai), steps(this)
    {
        steps.LifetimeObject = ai.Object();
        steps.AddState<Resting>();
    }
    const FSMState& Steps() const { return steps; }

    void Exit() override
    {
        if (!steps.IsCurrentState<Resting>())
            steps.ChangeState<Resting>();
    }

protected:
    FSMState steps;
};
