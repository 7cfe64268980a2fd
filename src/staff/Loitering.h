// Between two tasks the staff stand about for a moment.
#pragma once

#include "roles/RoleAI.h"

namespace Loitering
{
struct Pause : RoleState<>
{
    using RoleState::RoleState;
    void Enter() override
    {
        ai.StopMove();
        ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Idle);
        After(3, [this] { ai.ChangeThink(); });
    }
    void CallBuyCokeQueueIndex(int) {}
    virtual void StartSleep() {}
    void StartPoses() {}
};
// clang-format off
struct Patient_InHospital_SleepState : Pause { using Pause::Pause; void Enter() override { StartSleep(); } };
// clang-format on
} // namespace Loitering
using namespace Loitering;
