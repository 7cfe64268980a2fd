// A cleaner claims a ghost, fetches the vacuum and runs after it. The ghost says when it is caught.

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "data/GlobalConfig.h"
#include "engine/time/Tween.h"
#include "staff/cleaners/Jobs.h"
#include "visitors/ghost/Ghost.h"
#include "visitors/ghost/GhostMgr.h"

// Every other step but the last comes back here, so the choice of what follows is made in one
// place. Enter is defined further down because it names steps that are declared after it.
class Cleaner_CatchGhostThinkState : public CleanerState
{
public:
    using RoleState::RoleState;
    void Enter() override;
};

class Cleaner_FindGhostState : public CleanerState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        // The result is not checked here; the thinking step looks at both the ghost and the claim
        // again.
        ai.GetCleanerData().TargetGhost = GhostMgr::GetInstance().GetNoCleanerCaughtGhost(ai.GetCleaner());
        ChangeState<Cleaner_CatchGhostThinkState>();
    }
};

class Cleaner_GetVacuumState : public Cleaner_ToolStep<true, &Cleaner::ShowVacuum, Cleaner_CatchGhostThinkState>
{
    using Cleaner_ToolStep::Cleaner_ToolStep;
};

// The ghost keeps moving, so he aims anew at its position at a steady interval and also whenever
// he arrives. The interval is drawn once for each chase, so cleaners hunting together need not
// turn at the same moments.
class Cleaner_TraceGhostState : public CleanerState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        // Set before the first walk, since an arrival counts only while this is true.
        isOnItsHeels = true;
        Trace();
        Every(float(CSUtils::randomFloat(0.8, 1.5)), [this] { Trace(); });
    }
    void Exit() override
    {
        isOnItsHeels = false; // a walk stopped at its very end counts as arrived, and must not send him on
        ai.StopMove();
    }

private:
    void Trace()
    {
        const Ref<Ghost>& ghost = ai.GetCleanerData().TargetGhost;
        // Either the ghost is gone or his claim on it is; the thinking step then finds him another
        // or has the vacuum put back.
        if (!ghost || !GhostMgr::GetInstance().GhostActive(ai.GetCleaner()))
            return ChangeState<Cleaner_CatchGhostThinkState>();
        const auto goOn = [this](bool arrived)
        {
            if (arrived && isOnItsHeels)
                Trace();
        };
        ai.Move(ghost->Position(), Vec3(0), Later(goOn), false);
        ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Run);
    }

    bool isOnItsHeels = false;
};

class Cleaner_CatchingState : public CleanerState
{
public:
    using RoleState::RoleState;
    Ref<Ghost> targetCatchGhost; // the one he touched, which need not be the one he claimed

    void Enter() override
    {
        constexpr float TurnSeconds = 0.3f;
        Cleaner& cleaner = ai.GetCleaner();
        ai.SetRoleAnimatorState(RoleAnimatorState::Ani_CatchGhost, Later([this] { CatchFinish(); }));
        cleaner.ShowVacuumEffect(true);
        if (targetCatchGhost)
            tweener = cleaner.TurnToFace(targetCatchGhost->Position(), TurnSeconds);
    }
    // Runs both after a catch and when he is called away, so neither the turn nor the suction
    // outlasts the step.
    void Exit() override
    {
        tweener.Stop();
        ai.GetCleaner().ShowVacuumEffect(false);
    }

private:
    void CatchFinish()
    {
        // Played once more to fill the short wait, this time without a callback, which would bring
        // him back here again and again.
        ai.SetRoleAnimatorState(RoleAnimatorState::Ani_CatchGhost);
        After(0.3f,
            [this]
            {
                ai.SubtractPhysical(Config::GlobalConfig::getInstace().Rest_enery_ghost);
                ChangeState<Cleaner_CatchGhostThinkState>();
            });
    }

    Tween tweener;
};

// Leads back to thinking rather than straight to the exit, so a ghost that turned up on the way to
// the rack is still hunted.
class Cleaner_BackVacuumState : public Cleaner_ToolStep<false, &Cleaner::ShowVacuum, Cleaner_CatchGhostThinkState>
{
    using Cleaner_ToolStep::Cleaner_ToolStep;
};

class Cleaner_CatchGhostExitState : public ExitStep
{
    using ExitStep::ExitStep;
};

// A plain hunt runs: find a ghost, think, fetch the vacuum, think, trace. If the last ghost
// vanishes while he is at the rack, the first check sends him to put the vacuum back, and the next
// round, now with empty hands, ends the hunt.
void Cleaner_CatchGhostThinkState::Enter()
{
    const GhostMgr& ghosts = GhostMgr::GetInstance();
    const CleanerData& data = ai.GetCleanerData();
    const bool hasClaim = ghosts.GhostActive(ai.GetCleaner());
    if (!hasClaim && !ghosts.IsNoCleanerCaughtGhost())
        return data.IsHaveVacuum ? ChangeState<Cleaner_BackVacuumState>() : ChangeState<Cleaner_CatchGhostExitState>();
    // A ghost left over from an earlier claim does not count, and neither does a claim whose ghost
    // no longer exists.
    if (!data.TargetGhost || !hasClaim)
        return ChangeState<Cleaner_FindGhostState>();
    data.IsHaveVacuum ? ChangeState<Cleaner_TraceGhostState>() : ChangeState<Cleaner_GetVacuumState>();
}

Cleaner_CatchGhostState::Cleaner_CatchGhostState(CleanerAI& ai) : Activity(ai)
{
    AddSteps<Cleaner_CatchGhostThinkState, Cleaner_FindGhostState, Cleaner_GetVacuumState, Cleaner_TraceGhostState,
        Cleaner_CatchingState, Cleaner_BackVacuumState, Cleaner_CatchGhostExitState>();
}

void Cleaner_CatchGhostState::Enter()
{
    steps.ChangeState<Cleaner_CatchGhostThinkState>();
    Listen(GameEvent::StartCatchGhost, &Cleaner_CatchGhostState::OnStartCatchGhost);
    ai.GetCleaner().GetCleanerNavMeshAgent().CatchGhostSpeed();
}

void Cleaner_CatchGhostState::Exit()
{
    Activity::Exit();
    ai.GetCleaner().GetCleanerNavMeshAgent().DefaultSpeedMaking();
    // Given up however the hunt ends, so that the ghost does not stay tied to a cleaner who has
    // left it.
    GhostMgr::GetInstance().CleanerwWaiveCaughtGhost(ai.GetCleaner());
}

void Cleaner_CatchGhostState::OnStartCatchGhost(const Payload& payload)
{
    // Every hunting cleaner hears this event, and it concerns only the one named in it.
    if (payload.Object<Cleaner>(0) != &ai.GetCleaner())
        return;
    // Must be set before the change of step, because Enter turns him towards this ghost.
    steps.GetState<Cleaner_CatchingState>()->targetCatchGhost = payload.Object<Ghost>(1);
    steps.ChangeState<Cleaner_CatchingState>();
}

bool Cleaner_CatchGhostState::IsCanCatchGhost() const
{
    return steps.IsCurrentState<Cleaner_TraceGhostState>();
}
