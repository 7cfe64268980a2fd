// A task of several steps, after which a member of the staff thinks again. Called away, it leaves the step that it was at.
#pragma once

#include "roles/RoleAI.h"

// The last step of every task, in which the steps also wait between two tasks.
class Task_ExitState : public StateBase
{
public:
    Task_ExitState(const StateBase& task, RoleAI& ai) : task(task), ai(ai) {}
    void Enter() override
    {
        if (task.IsCurrentState())
            ai.ChangeThink();
    }

private:
    const StateBase& task;
    RoleAI& ai;
};

template <class AI> class TaskState : public RoleState<AI>
{
public:
    explicit TaskState(AI& ai) : RoleState<AI>(ai)
    {
        steps.LifetimeObject = ai.Object();
        steps.template AddState<Task_ExitState>(*this, ai);
    }
    void Exit() override
    {
        if (!steps.template IsCurrentState<Task_ExitState>())
            steps.template ChangeState<Task_ExitState>();
    }

protected:
    template <class... Steps> void AddSteps() { (steps.template AddState<Steps>(this->ai), ...); }

    FSMState steps{this};
};
