// A cleaner claims a piece of trash, fetches the broom, sweeps, and goes on while there is more.

#include "core/GameDefine.h"
#include "data/GlobalConfig.h"
#include "hospital/departments/PowerUpMgr.h"
#include "roles/RoleAnimator.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "staff/cleaners/Jobs.h"
#include "staff/scores/TrashMgr.h"
#include "tutorial/GuideMgr.h"

class Cleaner_SweepExitState : public ExitStep
{
    using ExitStep::ExitStep;
};

class Cleaner_BackBesomState : public Cleaner_ToolStep<false, &Cleaner::ShowBesom, Cleaner_SweepExitState>
{
    using Cleaner_ToolStep::Cleaner_ToolStep;
};

class Cleaner_SweepingState : public CleanerState
{
public:
    using RoleState::RoleState;
    void Enter() override;
    // Enter speeds the animator up to fit a shortened sweep; unless it is set back here, whatever
    // he plays next would run at that pace too.
    void Exit() override { ai.GetRole().GetAnimator()->SetSpeed(1); }

private:
    void SweepFinish();
};

class Cleaner_FindTrashState : public CleanerState
{
public:
    using RoleState::RoleState;
    // Entered again after a sweep while trash is left. A piece he already has is kept, since
    // UpdateTrashEventBehaviour is asked only when there is none; with nothing to claim, he first
    // puts away the broom if he carries it.
    void Enter() override
    {
        CleanerData& data = ai.GetCleanerData();
        if (data.GetTrashItem() || data.UpdateTrashEventBehaviour())
            ai.WalkTo(data.CleanerTrashEventBehaviour, Later([this] { ChangeState<Cleaner_SweepingState>(); }));
        else
            data.IsHaveBesom ? ChangeState<Cleaner_BackBesomState>() : ChangeState<Cleaner_SweepExitState>();
    }
};

class Cleaner_GetBesomState : public Cleaner_ToolStep<true, &Cleaner::ShowBesom, Cleaner_FindTrashState>
{
    using Cleaner_ToolStep::Cleaner_ToolStep;
};

void Cleaner_SweepingState::Enter()
{
    constexpr float QuickestSweep = 1;                                     // second
    if (GuideMgr::GetInstance().IsCurrentGuideType(GuideType::CleanTrash)) // the trash is the player's to practise on
        return ChangeState<Cleaner_BackBesomState>();
    // The piece may be gone by the time he arrives; SweepFinish then skips the cost and the click
    // and looks for more work.
    if (!ai.GetCleanerData().GetTrashItem())
        return SweepFinish();
    const float bonus =
        PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::ToolRoom, PowerUpType::AddCleanerSweepSpeed);
    // The bonus is a percentage off. If CleanerSweepTime were 10, a bonus of 20 would give 8
    // seconds and an animator speed of 10 / 8 = 1.25. A bonus of 100 would give 0, which the floor
    // raises to 1, so the division below does not meet zero.
    const float seconds = std::max((1 - bonus / 100) * GameDefine::CleanerSweepTime, QuickestSweep);
    ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Sweep);
    After(seconds, [this] { SweepFinish(); });
    ai.GetRole().GetAnimator()->SetSpeed(GameDefine::CleanerSweepTime / seconds);
    RoleTitleMgr::GetInstance().AddCureTime(ai.GetRole(), seconds);
}

void Cleaner_SweepingState::SweepFinish()
{
    CleanerData& data = ai.GetCleanerData();
    if (TrashItem* const trash = data.GetTrashItem())
    {
        ai.SubtractPhysical(Config::GlobalConfig::getInstace().Rest_enery_trash);
        trash->Click();
    }
    data.CleanFinish();
    TrashMgr::GetInstance().GetNoCleanerTrashCount() < 1 ? ChangeState<Cleaner_BackBesomState>()
                                                         : ChangeState<Cleaner_FindTrashState>();
    RoleTitleMgr::GetInstance().RemoveTalkEvent(ai.GetRole());
}

Cleaner_SweepState::Cleaner_SweepState(CleanerAI& ai) : Activity(ai)
{
    AddSteps<Cleaner_GetBesomState, Cleaner_FindTrashState, Cleaner_SweepingState, Cleaner_BackBesomState,
        Cleaner_SweepExitState>();
}

void Cleaner_SweepState::Enter()
{
    CleanerData& data = ai.GetCleanerData();
    // The result is not needed, as GetTrashItem tells below whether there is a piece. Without one
    // he puts away a broom he still holds or, empty-handed, leaves the activity at once.
    data.UpdateTrashEventBehaviour();
    if (data.GetTrashItem())
        data.IsHaveBesom ? steps.ChangeState<Cleaner_FindTrashState>() : steps.ChangeState<Cleaner_GetBesomState>();
    else
        data.IsHaveBesom ? steps.ChangeState<Cleaner_BackBesomState>() : ai.ChangeThink();
}

// Also covers being called away in mid-sweep, when SweepFinish has not run and the title over his
// head is still there.
void Cleaner_SweepState::Exit()
{
    ai.GetCleanerData().CleanFinish();
    RoleTitleMgr::GetInstance().RemoveTalkEvent(ai.GetRole());
    Activity::Exit();
}
