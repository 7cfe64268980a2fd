/*
 * Hands out the lounge's places and runs a staff member's rest on one of them. RestMgr keeps free
 * and used places in two tables and moves a place between them as it is drawn and returned.
 * Staff_RestState stores the drawn place in the member's NurseData, where the steps read it: walk
 * there, then sleep, play or sit at the computer, then the exit step with its rewards. The place
 * must stay stored until the steps have been left, because getting out of bed still needs it.
 */
#include "staff/lounge/Rest.h"

#include "core/CSUtils.h"
#include "data/GlobalConfig.h"
#include "hospital/GameMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/PowerUpMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "patients/aftercare/WardStates.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "staff/NurseAI.h"

#include <cmath>

constexpr float RestSeconds = 10; // in bed and at the computer; only a game gets shorter with a better lounge

static float LoungeBonus(PowerUpType kind)
{
    return PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::Lounge, kind);
}

// ---- Who may rest, and where -------------------------------------------------------------------------------------------------

void RestMgr::AddRoleEventBehaviour(RoleEventBehaviour& point)
{
    using enum SceneEventType;
    const SceneEventType kind = point.GetSceneEventType();
    if (kind == StaffRestSleep || kind == StaffRestSleepToBed || kind == StaffRestPlay || kind == StaffRestComputer)
        restBehavioursDic[kind].emplace_back(point);
}

bool RestMgr::IsCanRest() const
{
    // The limit holds for the whole lounge, across all kinds: with a limit of 3 and three places
    // in use, a free bed does not help.
    return DepartmentMgr::GetInstance().IsDepartmentUnlock(DepartmentType::Lounge) &&
           GetUseingCount() < Config::GlobalConfig::getInstace().Rest_roomlimit && IsHaveCanRestEventBehaviour();
}

bool RestMgr::IsHaveCanRestEventBehaviour() const
{
    for (const auto& [kind, spots] : restBehavioursDic)
        for (const Ref<RoleEventBehaviour>& spot : spots)
            if (spot->IsCanUseEvent())
                return true;
    return false;
}

int RestMgr::GetUseingCount() const
{
    // A place counts from the moment it is drawn, so members still on their way to the lounge are
    // included.
    int count = 0;
    for (const auto& [kind, spots] : useingRestBehavioursDic)
        count += int(spots.size());
    return count;
}

RoleEventBehaviour* RestMgr::GetRestEvent()
{
    constexpr int Attempts = 10;
    // StaffRestSleepToBed is left out, so nobody is sent to such a point as a resting place.
    static const std::vector resTypes{
        SceneEventType::StaffRestSleep, SceneEventType::StaffRestPlay, SceneEventType::StaffRestComputer};
    if (!IsCanRest())
        return nullptr;
    // The kind is drawn before the place, so the number of beds does not make sleep more likely. A
    // draw without a usable place costs one attempt; after ten the result is null even if a place
    // is free, and the member thinks again.
    for (int attempt = 0; attempt < Attempts; ++attempt)
    {
        const SceneEventType kind = CSUtils::RandomArrayItem(resTypes);
        const Ref<RoleEventBehaviour> spot = CSUtils::RandomListItem(restBehavioursDic[kind]);
        if (!spot || !spot->IsCanUseEvent())
            continue;
        // Moved from the free to the used table, so nobody else can draw it and GetUseingCount
        // rises.
        std::erase(restBehavioursDic[kind], spot);
        useingRestBehavioursDic[kind].push_back(spot);
        return spot.Get();
    }
    return nullptr;
}

void RestMgr::RecycleRestEvent(RoleEventBehaviour* point)
{
    // Only a place found in the used table goes back. Null or a second return is ignored, which
    // keeps a place from being listed twice.
    if (point && std::erase(useingRestBehavioursDic[point->GetSceneEventType()], Ref(point)))
        AddRoleEventBehaviour(*point);
}

// ---- The rest, from its end backwards: each step names the ones that follow it -----------------------------------------------

// A rest that is cut short pays as well.
class Staff_Rest_Exit_State : public ExitStep
{
public:
    Staff_Rest_Exit_State(NurseAI& ai, const StateBase& rest) : ExitStep(ai, rest), ai(ai) {}
    void Enter() override
    {
        ExitStep::Enter();
        ai.GetNurseData().ResetPhysical();
        const auto& config = Config::GlobalConfig::getInstace();
        const float praise = float(config.RestAddComment) + LoungeBonus(PowerUpType::StaffRestAddComment);
        // Rounded up, so a fraction counts in full: 2 with a bonus of 0.3 gives 3.
        PlayerMgr::GetInstance().AddHappy(int(std::ceil(praise)), DepartmentType::Lounge);
        // With a probability of 30, a draw of 30 still pays and 31 does not.
        if (config.RestAddMoneyProbability < float(CSUtils::RandomInt(0, 100)))
            return;
        const float coins = float(config.RestAddMoney) + LoungeBonus(PowerUpType::StaffRestAddMoney);
        const auto pay = [this, coins]
        {
            // Read when the payment runs, not when it is planned, so the coins fall where the
            // member has got to by then.
            const Vec3 here = ai.Object().Position();
            GameMgr::GetInstance().ThrowMoney(here, here, int(std::ceil(coins)));
        };
        AfterEvenIfLeft(RoleBase::HopSeconds, pay); // a sleeper is still on its way out of bed
    }

private:
    NurseAI& ai;
};

// The mood bar fills while the member enjoys itself.
class PastimeState : public StaffState
{
public:
    using RoleState::RoleState;
    void Exit() override
    {
        StateBase::Exit();
        // Removes the bar also when the pastime is interrupted before its timer ends.
        RoleTitleMgr::GetInstance().RemoveTalkEvent(ai.GetNurse());
    }

protected:
    void Enjoy(float seconds)
    {
        // Bar and timer get the same seconds, so the bar is full just as the rest ends.
        RoleTitleMgr::GetInstance().AddStateTitle(ai.GetNurse(), AddStateType::AddHappy, 0, 100, seconds);
        After(seconds, [this] { ChangeState<Staff_Rest_Exit_State>(); });
    }
};

class Staff_Rest_Play_State : public PastimeState
{
public:
    using PastimeState::PastimeState;
    void Enter() override
    {
        StateBase::Enter();
        ai.SetRoleAnimatorState(RoleAnimatorState::Ani_PlayGame);
        // The bonus is added, so a shorter game takes a negative one: 10 with -3 gives 7 seconds.
        Enjoy(Config::GlobalConfig::getInstace().Rest_CD + LoungeBonus(PowerUpType::AddRestSpeed));
    }
};

class Staff_Rest_Computer_State : public PastimeState
{
public:
    using PastimeState::PastimeState;
    void Enter() override
    {
        StateBase::Enter();
        YawnAndLaugh();
        Enjoy(RestSeconds);
    }

private:
    void YawnAndLaugh()
    {
        // The clip asks for itself again each time it ends, which fills the whole rest however
        // short the clip is.
        ai.SetRoleAnimatorState(RoleAnimatorState::Ani_SitRest, Later([this] { YawnAndLaugh(); }));
    }
};

class Staff_Rest_Sleep_State : public Patient_InHospital_SleepState
{
public:
    explicit Staff_Rest_Sleep_State(NurseAI& ai) : Patient_InHospital_SleepState(ai), nurseAi(ai) {}
    void Exit() override
    {
        Patient_InHospital_SleepState::Exit();
        // Back to the point the member walked to, beside the bed, before the agent is switched on
        // again: an agent needs walkable ground under it, which the mattress need not be.
        if (const Ref<RoleEventBehaviour>& bed = nurseAi.GetNurseData().RestEventBehaviour)
            nurseAi.GetNurse().HopTo(*bed);
        nurseAi.GetNurse().GetNavMeshAgent()->SetNavMeshAgentEnabled(true);
        RoleTitleMgr::GetInstance().RemoveTalkEvent(nurseAi.GetNurse());
    }

private:
    void StartSleep() override
    {
        const Ref<RoleEventBehaviour>& bed = nurseAi.GetNurseData().RestEventBehaviour;
        // Without a bed the rest goes straight to its exit step.
        if (!bed)
            return ChangeState<Staff_Rest_Exit_State>();
        // The bed's first child carries a point of its own, which marks where the sleeper lies.
        const Ref mattress(Ref(bed->Object().Child(0))->Get<RoleEventBehaviour>());
        // Switched off before the hop, as an active agent would hold the member to the walkable
        // ground. Exit switches it on again.
        nurseAi.GetNurse().GetNavMeshAgent()->SetNavMeshAgentEnabled(false);
        nurseAi.GetNurse().HopTo(*mattress);
        StartPoses();
        After(RestSeconds, [this] { ChangeState<Staff_Rest_Exit_State>(); });
        RoleTitleMgr::GetInstance().AddStateTitle(nurseAi.GetNurse(), AddStateType::AddPhysical, 0, 100, RestSeconds);
    }

    NurseAI& nurseAi;
};

class Staff_Rest_Move_State : public StaffState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        StateBase::Enter();
        // The kind is copied before the walk, so the choice on arrival does not read the stored
        // place again.
        if (const Ref<RoleEventBehaviour>& spot = ai.GetNurseData().RestEventBehaviour)
            ai.WalkTo(spot, Later([this, kind = spot->GetSceneEventType()] { Settle(kind); }));
        else
            ChangeState<Staff_Rest_Exit_State>();
    }

private:
    void Settle(SceneEventType kind)
    {
        if (kind == SceneEventType::StaffRestSleep)
            ChangeState<Staff_Rest_Sleep_State>();
        else if (kind == SceneEventType::StaffRestPlay)
            ChangeState<Staff_Rest_Play_State>();
        else if (kind == SceneEventType::StaffRestComputer)
            ChangeState<Staff_Rest_Computer_State>();
        else
            Errors::Report("nurseAi.GetNurse.NurseData.RestEventBehaviour.GetSceneEventType = " + std::string(NameOf(kind)));
    }
};

Staff_RestState::Staff_RestState(NurseAI& ai) : Activity(ai)
{
    AddSteps<Staff_Rest_Move_State, Staff_Rest_Sleep_State, Staff_Rest_Play_State, Staff_Rest_Computer_State,
        Staff_Rest_Exit_State>();
}

void Staff_RestState::Enter()
{
    StateBase::Enter();
    // A reference, so a place drawn below is stored in NurseData at once. A place that the member
    // already holds is kept and no second one is drawn.
    Ref<RoleEventBehaviour>& spot = ai.GetNurseData().RestEventBehaviour;
    if (!spot)
        spot = RestMgr::GetInstance().GetRestEvent();
    if (spot)
        steps.ChangeState<Staff_Rest_Move_State>();
    else
        ai.ChangeThink();
}

void Staff_RestState::Exit()
{
    Activity::Exit(); // first: a sleeper gets up beside the bed that it still holds
    // The member's link is cleared as the place is returned, so the next rest draws a new one. If
    // no place was found, null is passed and ignored.
    RestMgr::GetInstance().RecycleRestEvent(std::exchange(ai.GetNurseData().RestEventBehaviour, nullptr).Get());
}
