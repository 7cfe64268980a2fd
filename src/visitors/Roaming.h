// A visitor goes from one public place to the next, and laughs at each.
#pragma once

#include "roles/RoleAI.h"
#include "roles/points/RoleEventBehaviour.h"
#include "visitors/Visitor.h"

template <class AI> class RoamingState : public RoleState<AI>
{
public:
    using RoleState<AI>::RoleState;
    void Enter() override { Start(); }
    void Exit() override { this->ai.StopMove(); }

protected:
    // Told in the frame after it has arrived, and never when it was stopped.
    void GoSomewhere(RoleAnimatorState gait, Callback<> arrived)
    {
        this->ai.WalkTo(Visitor::RandomWanderPoint(), this->Later([this, arrived] { this->NextFrame(arrived); }), gait);
    }

private:
    void Start()
    {
        const auto laugh = [this]
        { this->ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Risus, this->Later([this] { Start(); })); };
        GoSomewhere(RoleAnimatorState::Ani_Move, this->Later(laugh));
    }
};
