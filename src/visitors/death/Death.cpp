/*
 * Runs the figure as a set of states. StartAI plays the entrance, after which it wanders until a
 * patient enters its sphere or the player taps it. OnAttackSphere leads to the kill state and
 * ClickRole to the click state; both lower CanKillCount, and DeathMgr then decides between another
 * round and leaving. A kill also sets LastKillTime, which keeps OnAttackSphere from seizing the
 * next patient too soon.
 */
#include "visitors/death/Death.h"

#include "core/AnimationTools.h"
#include "core/SoundMgr.h"
#include "data/GlobalConfig.h"
#include "engine/time/Tween.h"
#include "patients/Patient.h"
#include "patients/PatientAI.h"
#include "roles/RoleMgr.h"
#include "roles/RoleNavMeshAgent.h"
#include "roles/points/GameSceneEventTarget.h"
#include "visitors/Roaming.h"
#include "visitors/death/DeathMgr.h"

using enum RoleAnimatorState;
using DeathState = RoleState<DeathAI>;

// Adds nothing to the roaming, but gives it a type of its own that OnAttackSphere can ask for.
class Death_WanderState : public RoamingState<DeathAI>
{
    using RoamingState::RoamingState;
};

// A stop of one frame between two rounds: entering the wander state anew picks a new place to walk
// to.
class Death_ThinkState : public DeathState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        NextFrame([this] { ChangeState<Death_WanderState>(); });
    }
};

// Seize has to come before the change to this state, because Enter looks for the victim that it
// stored. The clip then ends in Strike, or a tap ends the state early through Exit.
class Death_KillPatientState : public DeathState
{
public:
    using RoleState::RoleState;

    // At the touch: a frame later the victim might be talking to a nurse, or running from a ghost.
    void Seize(Patient& victim)
    {
        victimID = victim.GetID();
        victim.GetPatientAI().Cower();
    }

    void Enter() override
    {
        // A victim that is gone by now still uses up a kill, since KillPatientFinish counts it.
        if (!Victim())
            return ai.KillPatientFinish();
        FaceVictim();
        After(RoleBase::HopSeconds, [this] { FaceVictim(); }); // it may have hopped off its seat
        ai.SetRoleAnimatorState(Ani_Attack, Later([this] { Strike(); }));
    }

    // Tapped away before the scythe fell: whoever still cowers goes on.
    void Exit() override
    {
        if (Patient* const spared = Victim())
            spared->GetPatientAI().Spare();
    }

private:
    // The patient may disappear between touch and strike, so only its id is kept and it is looked
    // up on each use. Null means that it is gone.
    Patient* Victim() const { return dynamic_cast<Patient*>(RoleMgr::GetInstance().GetRole(victimID)); }
    void FaceVictim()
    {
        if (const Patient* const victim = Victim())
            ai.GetRole().TurnToFace(victim->Position());
    }
    void Strike()
    {
        if (Patient* const victim = Victim())
            victim->OnKill();
        // Forgotten before KillPatientFinish changes the state, so that Exit does not spare the
        // patient that was just struck.
        victimID = -1;
        ai.KillPatientFinish();
    }

    int victimID = -1;
};

// A tap makes it vanish and costs one of its kills. It then either leaves or rises elsewhere after
// a second and goes back to wandering through ChangeThink.
class Death_ClickRoleState : public DeathState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        ai.StandAskew();
        ai.SetRoleAnimatorState(Ani_Disappear, Later([this] { Vanish(); }));
    }

private:
    void Vanish()
    {
        ai.Object().SetActive(false);
        // Lowered before DeathMgr is asked whether it may go on.
        ai.MinusCanKillCount();
        if (DeathMgr::IsDeathCanContinueToKill(ai.GetDeath()))
            After(1, [this] { Reappear(); });
        else
            ai.Leave();
    }
    void Reappear()
    {
        // Moved and turned while it is inactive, so that nobody sees it jump.
        ai.Object().SetPosition(GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(SceneEventType::DeathAppear)->Pos());
        ai.StandAskew();
        ai.Object().SetActive(true);
        ai.SetRoleAnimatorState(Ani_Appear, Later([this] { After(0.5f, [this] { ai.ChangeThink(); }); }));
    }
};

class Death_RecycleState : public DeathState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        ai.StopMove();
        // Leave recycles the role, so it waits for the frame after the clip's callback.
        ai.SetRoleAnimatorState(Ani_Disappear, Later([this] { NextFrame([this] { ai.Leave(); }); }));
    }
};

// ---- What happens to it -------------------------------------------------------------------------------------------------------

void DeathAI::Init(RoleBase& role)
{
    RoleAI::Init(role);
    AddStates<Death_WanderState, Death_ThinkState, Death_KillPatientState, Death_ClickRoleState, Death_RecycleState>(*this);
    Visitor::AddTapShape(role);
    Visitor::AddSense(role, "PersuadeRoleCollider", 0.5f, [this](RoleBase& other) { OnAttackSphere(other); });
}

void DeathAI::StartAI()
{
    StandAskew();
    m_role->GetNavMeshAgent()->SetRoleNavMeshAgent();
    SetRoleAnimatorState(Ani_Appear, Owned(m_role->Life(), [this] { StartDeathAI(); }));
}

void DeathAI::StartDeathAI()
{
    if (!rootState->GetCurrentState()) // else it was tapped while it rose
        rootState->ChangeState<Death_WanderState>();
}

void DeathAI::OnAttackSphere(RoleBase& role)
{
    // Only a wandering figure seizes, so a second patient who comes in during the attack is left
    // alone. The role type has to be tested before the static_cast below, which checks nothing
    // itself.
    if (DeathMgr::IsInLastKillPatientCdTime(GetDeath()) || !IsIn<Death_WanderState>() ||
        role.GetRoleType() != RoleType::Patient || !role.IsCanKilled())
        return;
    rootState->GetState<Death_KillPatientState>()->Seize(static_cast<Patient&>(role));
    rootState->ChangeState<Death_KillPatientState>();
}

void DeathAI::KillPatientFinish()
{
    AddKillCount();
    DeathMgr::IsDeathCanContinueToKill(GetDeath()) ? ChangeThink() : rootState->ChangeState<Death_RecycleState>();
}

void DeathAI::AddKillCount()
{
    MinusCanKillCount();
    // Holds the end of the pause and not the moment of the kill: a Death_kill_time of 20 puts it
    // 20 seconds ahead.
    GetDeath().GetDeathData().LastKillTime = Clock::Now() + Config::GlobalConfig::getInstace().Death_kill_time * TicksPerSecond;
}

void DeathAI::MinusCanKillCount()
{
    int& left = GetDeath().GetDeathData().CanKillCount;
    // Stays at 0 once it is there.
    left = std::max(left - 1, 0);
}

void DeathAI::ClickRole()
{
    // More taps while it vanishes or rises again change nothing, so one disappearance costs one
    // kill.
    ChangeUnlessIn<Death_ClickRoleState>();
}

void DeathAI::ChangeThink()
{
    ChangeUnlessIn<Death_ThinkState>();
}

bool DeathAI::IsThinkState() const
{
    return IsIn<Death_ThinkState>();
}

void DeathAI::StandAskew()
{
    constexpr float NearlyFacingThePlayer = 160;
    Tweens::Stop(Object()); // it may have been turning at the end of a walk
    Object().SetLocalDegrees({0, NearlyFacingThePlayer, 0});
}

void DeathAI::Leave()
{
    Recycle();
    DeathMgr::GetInstance().SetLastDeathTime();
}

// ---- What it is made of -------------------------------------------------------------------------------------------------------

void Death::RegisterComponent()
{
    Register<DeathAnimator>(roleAnimator);
    Register<DeathAI>(roleAi);
    // GetDeathData casts roleData without a check and relies on this type.
    Register<DeathData>(roleData);
    if (Animator* const animator = Object().GetBelow<Animator>())
        AnimatorCallBack::RegisterAnimatorCallBack(*animator, OnAttackingCallback);
    RoleBase::RegisterComponent();
}

void Death::OnAttackingCallback(int moment)
{
    constexpr int Swings = 100;
    if (moment == Swings)
        SoundMgr::Play(SoundName::swordswing);
}

void DeathData::Init(int configID, RoleBase& role)
{
    // The base comes first, so that the values below stand whatever it writes. The count starts
    // full at each Init.
    RoleData::Init(configID, role);
    roleType = RoleType::Death;
    LastKillTime = 0;
    CanKillCount = Config::GlobalConfig::getInstace().Death_kill_limit;
}

void DeathAnimator::SetStage(RoleAnimatorState state, Callback<> onDone)
{
    using namespace DeathAnimatorType;
    // Walking and standing share one action.
    constexpr OwnClip clips[] = {{Ani_Move, IdleWalk}, {Ani_Idle, IdleWalk}, {Ani_Attack, Attack}, {Ani_Risus, Laugh},
        {Ani_Appear, Appear}, {Ani_Disappear, Disappear}};
    // A state that is not in the table goes to the base animator. Only there may onDone be moved,
    // since PlayOwn needs it first.
    if (!PlayOwn(clips, state, onDone))
        RoleAnimator::SetStage(state, std::move(onDone));
}
