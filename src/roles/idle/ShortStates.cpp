/*
 * Plays three short scenes, which end in ChangeThink. The stroll walks to a random spot and plays
 * one clip there. The fright goes through TakeFright, Escape, RunTo, StopRunning and HoldHead,
 * where isMove tells whether the run is still on. The start after a tap plays a random clip with
 * its matching emoji.
 */
#include "roles/idle/ShortStates.h"

#include "core/CSUtils.h"
#include "data/GlobalConfig.h"
#include "roles/RoleNavMeshAgent.h"
#include "roles/idle/Elbowroom.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "roles/points/GameSceneEventTarget.h"

namespace
{
using enum RoleAnimatorState;

constexpr int FrightEmoji = 1, ShakenEmoji = 8;
constexpr float MoodDropSeconds = 2;
constexpr float EscapeDistance = 3, EscapeSpread = 1, LongestRun = 5;
constexpr int EscapeTries = 3;

constexpr float LongestStart = 3;
const std::vector<std::pair<RoleAnimatorState, int>> StartsAndEmojis = {{Ani_Terrify, 8}, {Ani_Scratched, 27}, {Ani_Doubt, 21}};
} // namespace

void Role_StrollState::Enter()
{
    const RoleEventBehaviour& spot = *GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(SceneEventType::stroll);
    // The spot may be occupied, so Near can shift the goal; the facing stays that of the spot.
    ai.WalkTo(Elbowroom::Near(spot.Pos(), Role()), spot.Orientation(),
        Later([this] { ai.SetRoleAnimatorState(Ani_Doubt, Later([this] { ai.ChangeThink(); })); }));
}

// ---- A ghost -------------------------------------------------------------------------------------------------------------

void Role_ScareState::Enter()
{
    isMove = false;
    ai.StandStill(Later([this] { TakeFright(); }));
}

void Role_ScareState::TakeFright()
{
    // Without a ghost the fright still plays, just without the turn. Escape relies on this turn,
    // as it runs backwards from the way the character faces.
    if (ghost)
    {
        Role().TurnToFace(ghost->Position());
        ghost->TurnToFace(Role().Position()); // it looked at the seat
    }
    ShowEmoji(FrightEmoji);
    ai.SetRoleAnimatorState(Ani_Terrify, Later([this] { Escape(); }));
    // These numbers feed the bar alone. With a start of 90 and a configured loss of 15 it would
    // sink from 90 to 75 within two seconds.
    const int before = CSUtils::RandomInt(80, 100), after = before - Config::GlobalConfig::getInstace().Rest_reduce_ghost;
    RoleTitleMgr::GetInstance().AddStateTitle(Role(), AddStateType::AddHappy, before, after, MoodDropSeconds);
}

void Role_ScareState::Escape()
{
    // The character faces the ghost, so three units against its forward direction lead away from
    // it.
    const Vec3 behind = Role().Position() - Role().Object().Forward() * EscapeDistance;
    // A random point may be out of reach. After three failures the character holds its head on the
    // spot instead of running.
    for (int tries = 0; tries < EscapeTries; ++tries)
        if (const Vec3 refuge = CSUtils::GetRandomPos(behind, EscapeSpread); Role().GetNavMeshAgent()->IsCanMovePos(refuge))
            return RunTo(refuge);
    HoldHead();
}

void Role_ScareState::RunTo(Vec3 refuge)
{
    isMove = true;
    Role().GetNavMeshAgent()->SpeedUpMaking();
    ai.Move(refuge, Role().Object().Forward(), Later([this](bool) { StopRunning(); }), false);
    ai.SetRoleAnimatorState(Ani_Run);
    // Limits the run to five seconds. The flag is tested because the run may have ended before.
    After(LongestRun,
        [this]
        {
            if (isMove)
                ai.StopMove(); // which ends the run
        });
}

void Role_ScareState::StopRunning()
{
    // Arrival and a broken-off move both lead here; clearing the flag in the same step lets
    // HoldHead start once per run.
    if (std::exchange(isMove, false))
        HoldHead();
}

void Role_ScareState::HoldHead()
{
    ShowEmoji(ShakenEmoji);
    ai.SetRoleAnimatorState(Ani_HoldHead, Later([this] { ai.ChangeThink(); }));
}

void Role_ScareState::Exit()
{
    // Leaving half way must also undo the running speed and take down the mood bar, which
    // RemoveTalkEvent finds in the same list as the speech bubbles.
    Role().GetNavMeshAgent()->DefaultSpeedMaking();
    RoleTitleMgr::GetInstance().RemoveTalkEvent(Role());
}

// ---- A tap ---------------------------------------------------------------------------------------------------------------

void Role_ClickRoleState::Enter()
{
    ai.StandStill(Later([this] { Start(); }));
}

void Role_ClickRoleState::Start()
{
    const auto [clip, emoji] = CSUtils::RandomArrayItem(StartsAndEmojis);
    ai.SetRoleAnimatorState(clip, Later([this] { ai.ChangeThink(); }));
    ShowEmoji(emoji);
    // The clip and this timer race, and the one that ends first sends the character back to
    // thinking. A long clip is thus cut at three seconds.
    After(LongestStart, [this] { ai.ChangeThink(); });
}
