/*
 * Runs the ghost's behaviour as a set of states, driven by two sense spheres and by taps.
 * Wandering is the hub: a scare, a faint or a flight ends in thinking, which resets the ghost and
 * sends it wandering a frame later. The wide sphere costs an escape for each vacuum met, and with
 * none left leads to being caught and then recycled. States that need a partner, the frightened
 * person or the cleaner, must be given it before they are entered.
 */
#include "visitors/ghost/GhostAI.h"

#include "core/AnimationTools.h"
#include "core/GameEvent.h"
#include "core/ResourceMgr.h"
#include "core/SoundMgr.h"
#include "data/GlobalConfig.h"
#include "engine/physics/Physics.h"
#include "engine/time/Tween.h"
#include "hospital/GameMgr.h"
#include "staff/cleaners/Cleaner.h"
#include "visitors/Roaming.h"

#include <algorithm>

using enum RoleAnimatorState;
using GhostState = RoleState<GhostAI>;

class Ghost_WanderState : public RoamingState<GhostAI>
{
public:
    using RoamingState::RoamingState;
    void Enter() override
    {
        // A flight leaves the speed at six times this value, so it is put back here.
        ai.GetGhost().GetGhostData().Speed = GhostData::DefaultSpeed;
        RoamingState::Enter();
    }
};

// Common way back to wandering: the catch sphere works again and a daze is over, whatever state
// came before.
class Ghost_ThinkState : public GhostState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        ai.GetGhost().GetGhostNavMeshAgent().GhostSphereCollider->SetEnabled(true);
        ai.GetGhost().GetGhostData().ResetClickGhostFlightCount();
        NextFrame([this] { ChangeState<Ghost_WanderState>(); });
    }
};

class Ghost_ScaryRoleState : public GhostState
{
public:
    using RoleState::RoleState;
    Ref<RoleBase> targetRoleBase;

    void Enter() override
    {
        Ghost& ghost = ai.GetGhost();
        // Stamped here and again in Finish. The cool-down thus counts from the end of the scare,
        // yet also holds if a vacuum breaks it off.
        ghost.GetGhostData().LastScaryRole = Clock::GameTime();
        ai.StopMove();
        if (targetRoleBase)
            ghost.TurnToFace(targetRoleBase->Position());
        ai.SetRoleAnimatorState(Ani_Terrify, Later([this] { Finish(); }));
        SoundMgr::Play(SoundName::ghost);
    }

private:
    void Finish()
    {
        ai.GetGhost().GetGhostData().LastScaryRole = Clock::GameTime();
        ChangeState<Ghost_ThinkState>();
    }
};

// Goes from hammer to beaten, faint, a timed daze and awakening, each step started by the end of
// the one before. The ghost counts as dazed from the first moment until it thinks again, so a
// vacuum that comes in between takes its last escape.
class Ghost_ClickRoleState : public GhostState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        ai.GetGhost().GetGhostData().SetClickGhostFlightCount();
        ai.StopMove();
        const auto beaten = [this] { ai.SetRoleAnimatorState(Ani_Beaten, Later([this] { Faint(); })); };
        GameMgr::GetInstance().ShowHammer(ai.GetGhost().Position(), Later(beaten), {});
    }
    // A vacuum can end the daze before ComeTo, and the stars must not follow the ghost on its
    // flight.
    void Exit() override { ai.GetGhost().HideDizzyEffect(); }

private:
    void Faint()
    {
        ai.SetRoleAnimatorState(Ani_Faint);
        ai.GetGhost().ShowDizzyEffect();
        After(float(Config::GlobalConfig::getInstace().Ghost_dizzy_time), [this] { ComeTo(); });
    }
    void ComeTo()
    {
        ai.GetGhost().HideDizzyEffect();
        const auto goOn = [this]
        {
            // Flashing starts before the change, since thinking and wandering both accept taps and
            // only the flash turns them away.
            ai.GetGhost().SetFlashing();
            ChangeState<Ghost_ThinkState>();
        };
        ai.SetRoleAnimatorState(Ani_Awake, Later(goOn));
    }
};

class Ghost_FlightState : public RoamingState<GhostAI>
{
public:
    using RoamingState::RoamingState;
    void Enter() override
    {
        ai.GetGhost().GetGhostData().Speed = GhostData::AddSpeed;
        GoSomewhere(Ani_Run, Later([this] { GetAway(); }));
    }

private:
    void GetAway()
    {
        // Thinking switches it on again, so a cleaner who has kept up counts anew.
        ai.GetGhost().GetGhostNavMeshAgent().GhostSphereCollider->SetEnabled(false);
        ChangeState<Ghost_ThinkState>();
    }
};

// Waits a frame because DieFinish still needs the ghost after changing to this state.
class Ghost_RecycleState : public GhostState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        NextFrame([this] { ai.Recycle(); });
    }
};

class Ghost_CaughtState : public GhostState
{
public:
    using RoleState::RoleState;
    Ref<Cleaner> caughtCleaner;

    void Enter() override
    {
        Ghost& ghost = ai.GetGhost();
        // The point mirrors the cleaner through the ghost: with the ghost at x = 4 and him at x =
        // 1, it faces x = 7.
        ghost.TurnToFace(2.f * ghost.Position() - caughtCleaner->Position()); // its back to him
        ai.SetRoleAnimatorState(Ani_Die, Later([this] { DieFinish(); }));
    }

private:
    void DieFinish()
    {
        // The state changes first, but the ghost stays whole until the next frame, so its position
        // and pointer still serve the effect and the event.
        ChangeState<Ghost_RecycleState>();
        AnimationTool::PlayEffect(EffectName::Fx_Die, ai.GetGhost().Position(), 1);
        Send<GameEvent::RemoveGhost>(caughtCleaner.Get(), &ai.GetGhost());
    }
};

// Holds still for a lesson, and then gives in at the first try.
class Ghost_WaitGuideState : public GhostState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        ai.SetRoleAnimatorState(Ani_Idle);
        Listen(GameEvent::GuideGhostWaitFinish, &Ghost_WaitGuideState::OnWaitFinish);
        // No escapes also means the smallest catch radius, 0.2, so the cleaner has to come close.
        ai.GetGhost().GetGhostData().SetFlightCount(0);
    }

private:
    void OnWaitFinish(const Payload&) { ChangeState<Ghost_WanderState>(); }
};

// ---- What happens to it -------------------------------------------------------------------------------------------------------

void GhostAI::Init(RoleBase& role)
{
    RoleAI::Init(role);
    AddStates<Ghost_WanderState, Ghost_ThinkState, Ghost_ScaryRoleState, Ghost_ClickRoleState, Ghost_FlightState,
        Ghost_CaughtState, Ghost_RecycleState, Ghost_WaitGuideState>(*this);
    // Kept in the movement component, where GhostData finds it to resize it. The 0.8 equals the
    // radius for three escapes.
    GetGhost().GetGhostNavMeshAgent().GhostSphereCollider =
        Visitor::AddSense(role, nullptr, 0.8f, [this](RoleBase& other) { OnCatchSphere(other); });
    Visitor::AddSense(role, "ScaryRoleCollider", 0.3f, [this](RoleBase& other) { OnScareSphere(other); });
}

void GhostAI::StartAI()
{
    Timers::NextFrame(m_role->Life(), [this] { StartGhostAI(); });
}

void GhostAI::StartGhostAI()
{
    if (!rootState->GetCurrentState()) // else a vacuum stood ready
        rootState->ChangeState<Ghost_WanderState>();
    SoundMgr::Play(SoundName::ghost);
}

// Taps count only while it roams or thinks, so a second tap can't restart the hammer during a
// faint.
void GhostAI::ClickRole()
{
    if (IsIn<Ghost_WanderState, Ghost_ThinkState>() && !GetGhost().IsFlashing())
        rootState->ChangeState<Ghost_ClickRoleState>();
}

// Frightens only while wandering, and only staff or patients of the listed types who can be scared
// and are not inside a department. With a Ghost_cd of 10 and the last scare over at 100, the next
// is possible just after 110.
void GhostAI::OnScareSphere(RoleBase& role)
{
    using enum RoleType;
    constexpr std::array timid{
        Doctor, Nurse, Reception, PharmacyNurse, RecoveryNurse, WardNurse, CureDoctor, Patient, CasualtyNurse};
    const double sinceLast = Clock::GameTime() - GetGhost().GetGhostData().LastScaryRole;
    if (!IsIn<Ghost_WanderState>() || std::ranges::find(timid, role.GetRoleType()) == timid.end() || !role.IsCanScary() ||
        role.IsEnterDepartment() || sinceLast <= Config::GlobalConfig::getInstace().Ghost_cd)
        return;
    role.ChangeScary(GetGhost());
    rootState->GetState<Ghost_ScaryRoleState>()->targetRoleBase = role;
    rootState->ChangeState<Ghost_ScaryRoleState>();
}

// Escapes go 3, 2, 1, 0 over three meetings, each followed by a flight, and the fourth meeting can
// catch it. During a flight meetings are ignored, so one approach doesn't use up several escapes.
void GhostAI::OnCatchSphere(RoleBase& role)
{
    auto* const cleaner = dynamic_cast<Cleaner*>(&role);
    if (IsIn<Ghost_FlightState, Ghost_RecycleState>() || !cleaner || !cleaner->GetCleanerData().IsHaveVacuum)
        return;
    GhostData& data = GetGhost().GetGhostData();
    if (const int escapes = data.FlightCount(); escapes >= 1)
    {
        data.SetFlightCount(escapes - 1);
        return rootState->ChangeState<Ghost_FlightState>();
    }
    // A cleaner who can't catch it now leaves it in its present state, with no escapes left.
    if (!cleaner->IsCanCatchGhost())
        return;
    Send<GameEvent::StartCatchGhost>(cleaner, &GetGhost());
    // Once caught it stays with its first cleaner; entering the state again would restart the
    // dying clip.
    if (IsIn<Ghost_CaughtState>())
        return;
    rootState->GetState<Ghost_CaughtState>()->caughtCleaner = cleaner;
    rootState->ChangeState<Ghost_CaughtState>();
}
