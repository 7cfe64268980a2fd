/*
 * Decides what a cleaner does next and holds his idle wiping. Cleaner_ThinkState goes through the
 * jobs in order of urgency, then rest, then a random pastime. A new ghost or a broken machine
 * sends him back there through ChangeThink, and he leaves his current state without finishing it.
 * What he had begun is kept in CleanerData as a tool in hand or a claimed piece of trash, and the
 * next round of thinking reads it to take the job up again.
 */
#include "staff/cleaners/CleanerAI.h"

#include "core/AnimationTools.h"
#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/ResourceMgr.h"
#include "roles/idle/ChatStates.h"
#include "roles/idle/DrinkStates.h"
#include "roles/idle/ToiletStates.h"
#include "roles/points/GameSceneEventTarget.h"
#include "staff/cleaners/Jobs.h"
#include "staff/dean/Scolding.h"
#include "staff/dining/DiningMgr.h"
#include "staff/dining/Meal.h"
#include "staff/lounge/Rest.h"
#include "staff/scores/TrashMgr.h"
#include "visitors/ghost/GhostMgr.h"

// ---- Wiping, when nothing else calls ------------------------------------------------------------------------------------------

class Cleaner_WipeState : public CleanerState
{
public:
    using RoleState::RoleState;
    void Enter() override;

private:
    void WipeFinish();
};

// Serves wiping alone: Cleaner_WipeState sends him here once it has picked a spot, and on arrival
// he goes back to it.
class Cleaner_MovingState : public CleanerState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        ai.WalkTo(ai.GetCleanerData().MoveTargetEventBehaviour, Later([this] { ChangeState<Cleaner_WipeState>(); }));
    }
};

// Entered twice for one wipe. The first time there is no spot, so he picks one and walks there;
// the second time the spot is set and he starts to wipe.
void Cleaner_WipeState::Enter()
{
    constexpr float PuffSeconds = 5;
    CleanerData& data = ai.GetCleanerData();
    const Ref<RoleEventBehaviour> spot = data.WipeTargetEventBehaviour;
    if (!spot)
    {
        data.WipeTargetEventBehaviour = GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(SceneEventType::CleanerWipe);
        data.MoveTargetEventBehaviour = data.WipeTargetEventBehaviour;
        return ChangeState<Cleaner_MovingState>();
    }
    ai.StopMove(); // called away on his way there, he wipes later wherever he is
    ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Wipe, EvenIfLeft([this] { WipeFinish(); }));
    AnimationTool::PlayEffect(
        EffectName::Fx_Yan, spot->Object().ToWorld(Vec3(0, 1, 0) - 0.5f * spot->Orientation()), PuffSeconds);
}

void Cleaner_WipeState::WipeFinish()
{
    // Cleared before he thinks again, or the next wipe would take the old spot for one he has
    // already walked to.
    ai.GetCleanerData().WipeTargetEventBehaviour = nullptr;
    // The animation's end can be reported after he was called away, and then it must not pull him
    // out of his new job.
    if (IsCurrentState())
        ai.ChangeThink();
    Send<GameEvent::WipeFinish>();
}

// ---- Choosing -----------------------------------------------------------------------------------------------------------------

class Cleaner_ThinkState : public Nurse_ThinkState
{
public:
    explicit Cleaner_ThinkState(CleanerAI& ai) : Nurse_ThinkState(ai), cleaner(ai.GetCleaner()) {}

private:
    // A tool in his hand takes him back to its job, if only to put it away.
    void EnterThink() override
    {
        const CleanerData& data = cleaner.GetCleanerData();
        // The order of these checks is the order of urgency. A wrench with nothing left to repair
        // still leads to Cleaner_FixState, which then takes it back to the rack; the vacuum works
        // the same way below.
        if (Cleaner_FixState::DepartmentFor(cleaner) != DepartmentType::Unkown || data.IsHaveTool)
            return ChangeState<Cleaner_FixState>();
        if (GhostMgr::GetInstance().IsNoCleanerCaughtGhost() || data.IsHaveVacuum)
            return ChangeState<Cleaner_CatchGhostState>();
        if (TrashMgr::GetInstance().GetNoCleanerTrashCount() > 0 || data.IsHaveBesom || data.CleanerTrashEventBehaviour)
            return ChangeState<Cleaner_SweepState>();
        // Reached only with empty hands, no claimed trash and no job open to him, so work comes
        // before rest.
        if (IsCanRest())
            return ChangeState<Staff_RestState>();
        RandomEvent();
    }

    void RandomEvent()
    {
        // Each pastime has a band of 12, and whatever is left from 84 up goes to drinking. Eating
        // and scolding may not be possible at the moment, and then he rolls again: a 65 with no
        // meal to be had, followed by a 30, sends him to the toilet. The other bands have no
        // condition, so the rolling comes to an end.
        const int roll = CSUtils::RandomInt(0, 100);
        if (roll < 12)
            return ChangeState<Role_CokeState>();
        if (roll < 24)
            return ChangeState<Role_ChatState>();
        if (roll < 36)
            return ChangeState<Role_ToiletState>();
        if (roll < 48)
            return ChangeState<Role_WashState>();
        if (roll < 60)
            return ChangeState<Cleaner_WipeState>();
        if (roll < 72)
            return DiningMgr::GetInstance().IsCanEat() ? ChangeState<Role_EatState>() : RandomEvent();
        if (roll < 84)
            return StaffScoldedMgr::GetInstance().IsStaffCanScolded() ? ChangeState<Staff_Scolded_State>() : RandomEvent();
        ChangeState<Role_DrinkingState>();
    }

    const Cleaner& cleaner;
};

void CleanerAI::Init(RoleBase& role)
{
    NurseAI::Init(role);
    EventBus::Register(GameEvent::CreateGhost, this, &CleanerAI::OnCreateGhost, role.Life());
}

void CleanerAI::StateInit()
{
    AddIdleStates();
    AddStates<Role_EatState, Cleaner_ThinkState, Cleaner_MovingState, Cleaner_WipeState>(*this);
    AddStates<Cleaner_FixState, Cleaner_CatchGhostState, Cleaner_SweepState>(*this);
}

void CleanerAI::StartNurseAI()
{
    // Before the first choice, because this sets the default pace and would undo the hurry that a
    // ghost hunt begins with.
    GetCleaner().GetNavMeshAgent()->SetRoleNavMeshAgent();
    ChangeThink();
}

void CleanerAI::ChangeThink()
{
    ChangeUnlessIn<Cleaner_ThinkState>();
}

bool CleanerAI::IsThinkState() const
{
    return IsIn<Cleaner_ThinkState>();
}

void CleanerAI::OnCreateGhost(const Payload&)
{
    // Putting the wrench back does not count as repairing. He still holds it then, so thinking
    // leads him through Cleaner_FixState again before he is free for the ghost.
    const bool repairs = IsFixState() && !rootState->GetState<Cleaner_FixState>()->IsBackToolState();
    if (!repairs && !IsIn<Staff_RestState, Role_EatState, Cleaner_CatchGhostState, Nurse_RecycleState>())
        ChangeThink();
}

bool CleanerAI::SubtractPhysical(int num)
{
    GetNurseData().Physical -= num;
    return false;
}

bool CleanerAI::IsFixState() const
{
    return IsIn<Cleaner_FixState>();
}

bool CleanerAI::IsCatchingGhost() const
{
    return IsIn<Cleaner_CatchGhostState>();
}

bool CleanerAI::IsCanCatchGhost() const
{
    // The hunt must be his current state before its steps are asked.
    return IsCatchingGhost() && rootState->GetState<Cleaner_CatchGhostState>()->IsCanCatchGhost();
}
