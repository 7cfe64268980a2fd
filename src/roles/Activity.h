// Something that a character does in several steps, each a state of its own. Called away, it leaves the step that it was at.
#pragma once

#include "roles/RoleAI.h"

// Every activity has one. A step that changes to it ends the activity, and the steps wait in it until the next time.
class ExitStep : public StateBase
{
public:
    ExitStep(RoleAI& ai, const StateBase& activity) : roleAi(ai), activity(activity) {}
    void Enter() override
    {
        if (activity.IsCurrentState())
            roleAi.ChangeThink();
    }

private:
    RoleAI& roleAi;
    const StateBase& activity;
};

template <class AI = RoleAI> class Activity : public RoleState<AI>
{
public:
    explicit Activity(AI& ai) : RoleState<AI>(ai) {}
    void Exit() override
    {
        if (!dynamic_cast<ExitStep*>(steps.GetCurrentState()))
            steps.ChangeState(exitStep);
    }

protected:
    template <class... Steps> void AddSteps()
    {
        steps.LifetimeObject = this->ai.Object();
        (AddStep<Steps>(), ...);
    }

    FSMState steps{this};

private:
    template <class Step> void AddStep()
    {
        if constexpr (std::derived_from<Step, ExitStep>)
        {
            exitStep = TypeName<Step>();
            steps.AddState<Step>(this->ai, *this);
        }
        else
            steps.AddState<Step>(this->ai);
    }

    std::string_view exitStep;
};
