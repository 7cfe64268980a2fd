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
struct Role_ChatState : Pause { using Pause::Pause; };
struct Role_CokeState : Pause { using Pause::Pause; };
struct Role_WashState : Pause { using Pause::Pause; };
struct Role_ToiletState : Pause { using Pause::Pause; };
struct Role_DrinkingState : Pause { using Pause::Pause; };
struct Role_ScareState : Pause { using Pause::Pause; };
struct Role_ClickRoleState : Pause { using Pause::Pause; };
struct Dean_FindStaffScolded_State : Pause { using Pause::Pause; };
struct Patient_InHospital_SleepState : Pause { using Pause::Pause; void Enter() override { StartSleep(); } };
// clang-format on
} // namespace Loitering
using namespace Loitering;
