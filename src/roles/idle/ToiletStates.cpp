/*
 * Runs the visits to the toilet and to the basin as activities made of steps: walk there, use it,
 * leave. Enter of the activity claims a place and stores it in the character's data, where the
 * steps read it; Exit clears it and gives it back. The steps therefore rely on the activity having
 * stored a place before the first of them starts. Finishing at the toilet also sends an event and
 * may add to the player's cleanliness.
 */
#include "roles/idle/ToiletStates.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/SoundMgr.h"
#include "data/GlobalConfig.h"
#include "hospital/departments/PowerUpMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "roles/points/GameSceneEventTarget.h"

constexpr int UrgentEmoji = 11;
constexpr float SittingSeconds = 8;

// ---- The toilet ----------------------------------------------------------------------------------------------------------

class Role_ToiletingState : public IdleState
{
public:
    using Pastime::Pastime;

    void Enter() override
    {
        // For other kinds the end of the clip ends the visit. ToiletShit lasts a fixed eight
        // seconds instead, and the bar fills over the same time.
        if (Kind() != SceneEventType::ToiletShit)
            return ai.SetRoleAnimatorState(RoleAnimatorState::Ani_ToiletPee, Later([this] { Finish(); }));
        ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Toilet);
        After(SittingSeconds, [this] { Finish(); });
        // With a start of 15 and a configured recovery of 60 the bar would climb from 15 to 75.
        const int before = CSUtils::RandomInt(10, 20), after = before + Config::GlobalConfig::getInstace().Rest_recovery_toilet;
        RoleTitleMgr::GetInstance().AddStateTitle(Role(), AddStateType::AddCleaner, before, after, SittingSeconds);
    }
    // Takes down the bar if the visit is broken off before the eight seconds are over.
    void Exit() override { RoleTitleMgr::GetInstance().RemoveTalkEvent(Role()); }

private:
    // Needs the stored place, so it must not be called after the activity's Exit has cleared it.
    SceneEventType Kind() const { return Data().ToiletEventBehaviour->GetSceneEventType(); }
    void Finish()
    {
        Send<GameEvent::FinishToilet>(Kind());
        const float hygiene = PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::Toilet, PowerUpType::AddClean);
        // The power-up is cut to a whole number: 2.7 adds 2, and 0.5 passes the test but adds 0.
        if (hygiene > 0)
            PlayerMgr::GetInstance().AddClean(int(hygiene));
        // The flush is played for ToiletShit alone, and just when the camera can see the place.
        if (Kind() == SceneEventType::ToiletShit && SoundMgr::Inst() && CSUtils::CameraCanLookPos(Role().Position()))
            SoundMgr::Inst()->PlaySound(SoundName::toliet_flush);
        // Comes last, because the lines above still read the stored place.
        ai.ChangeThink();
    }
};

class Role_MovingToiletState : public IdleState
{
public:
    using Pastime::Pastime;
    void Enter() override
    {
        ai.WalkTo(Data().ToiletEventBehaviour, Later([this] { ChangeState<Role_ToiletingState>(); }));
    }
};

class Role_ExitToiletState : public ExitStep
{
    using ExitStep::ExitStep;
};

Role_ToiletState::Role_ToiletState(RoleAI& ai) : IdleActivity(ai)
{
    AddSteps<Role_MovingToiletState, Role_ToiletingState, Role_ExitToiletState>();
}

void Role_ToiletState::Enter()
{
    // A place already held means the visit is under way; claiming another would lose track of the
    // first.
    if (Data().ToiletEventBehaviour)
        return;
    Data().ToiletEventBehaviour = GameSceneEventTarget::GetInstance()->GetUseToilet(Data().GetRoleSex(), &Role());
    // With no place to be had, the character goes back to thinking and no step is started.
    if (!Data().ToiletEventBehaviour)
        return ai.ChangeThink();
    steps.ChangeState<Role_MovingToiletState>();
    ShowEmoji(UrgentEmoji);
}

void Role_ToiletState::Exit()
{
    IdleActivity::Exit();
    // The exchange empties the character's reference and hands the old place over in one go. If
    // none was claimed, null is handed over.
    GameSceneEventTarget::GetInstance()->RecycleToilet(std::exchange(Data().ToiletEventBehaviour, nullptr).Get());
}

// ---- The basin -----------------------------------------------------------------------------------------------------------

class Role_WashingState : public IdleState
{
public:
    using Pastime::Pastime;
    void Enter() override
    {
        ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Wash, Later([this] { ai.ChangeThink(); }));
    }
};

class Role_MovingWashState : public IdleState
{
public:
    using Pastime::Pastime;
    void Enter() override
    {
        ai.WalkTo(Data().WashEventBehaviour, Later([this] { ChangeState<Role_WashingState>(); }));
    }
};

class Role_ExitWashState : public ExitStep
{
    using ExitStep::ExitStep;
};

Role_WashState::Role_WashState(RoleAI& ai) : IdleActivity(ai)
{
    AddSteps<Role_MovingWashState, Role_WashingState, Role_ExitWashState>();
}

void Role_WashState::Enter()
{
    // Follows the same rule as the toilet: a basin already held is kept, and without one the
    // character thinks again.
    if (Data().WashEventBehaviour)
        return;
    Data().WashEventBehaviour = GameSceneEventTarget::GetInstance()->GetUseWash(Data().GetRoleSex(), &Role());
    if (!Data().WashEventBehaviour)
        return ai.ChangeThink();
    steps.ChangeState<Role_MovingWashState>();
    ShowEmoji(UrgentEmoji);
}

void Role_WashState::Exit()
{
    // The base class leaves its steps first, while the basin is still stored for them; then it is
    // given back.
    IdleActivity::Exit();
    GameSceneEventTarget::GetInstance()->RecycleWash(std::exchange(Data().WashEventBehaviour, nullptr).Get());
}
