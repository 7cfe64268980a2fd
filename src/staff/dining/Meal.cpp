/*
 * Takes a diner through a meal as a chain of steps inside Role_EatState: find a seat, walk to it,
 * wait, eat, leave. DiningMgr holds the seat and the order, and the steps reach both through the
 * diner. The wait ends with the RoleStartEatFood event, sent when a waiter has served. However the
 * meal ends, Role_EatState::Exit gives seat and order back.
 */
#include "staff/dining/Meal.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/SoundMgr.h"
#include "data/GlobalConfig.h"
#include "hospital/GameMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/PowerUpMgr.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "staff/dining/DiningMgr.h"

class MealStep : public RoleState<>
{
public:
    explicit MealStep(RoleAI& ai) : RoleState(ai), diner(ai.GetRole()) {}

protected:
    RoleBase& diner;
};

class Role_Eat_FindState : public MealStep
{
public:
    using MealStep::MealStep;
    void Enter() override;
};

class Role_Eat_MoveState : public MealStep
{
public:
    using MealStep::MealStep;
    void Enter() override;
};

class Role_Eat_WaitCookState : public MealStep
{
public:
    using MealStep::MealStep;
    void Enter() override;

private:
    void OnRoleStartEatFood(const Payload& payload);
};

class Role_Eat_EatingState : public MealStep
{
public:
    using MealStep::MealStep;
    void Enter() override;
    void Exit() override;

private:
    bool IsInView() const { return CSUtils::CameraCanLookPos(diner.Object().Position()); }
    void Munch();
    void Pay();
};

class Role_Eat_ExitState : public ExitStep
{
    using ExitStep::ExitStep;
};

Role_EatState::Role_EatState(RoleAI& ai) : Activity(ai)
{
    AddSteps<Role_Eat_FindState, Role_Eat_MoveState, Role_Eat_WaitCookState, Role_Eat_EatingState, Role_Eat_ExitState>();
}

void Role_EatState::Enter()
{
    StateBase::Enter();
    // Only a look ahead: no seat is reserved yet, which is why the first step still has to cope
    // with getting none.
    if (DiningMgr::GetInstance().IsCanEat())
        steps.ChangeState<Role_Eat_FindState>();
    else
        ai.ChangeThink();
}

void Role_Eat_FindState::Enter()
{
    StateBase::Enter();
    // This call takes the seat, enters the order and calls the staff.
    if (DiningMgr::GetInstance().GetEatFootEvent(diner))
        ChangeState<Role_Eat_MoveState>();
    else
        ChangeState<Role_Eat_ExitState>();
}

void Role_Eat_MoveState::Enter()
{
    StateBase::Enter();
    // Returns the seat taken in the step before, not another one.
    ai.WalkTo(DiningMgr::GetInstance().GetEatFootEvent(diner), Later([this] { ChangeState<Role_Eat_WaitCookState>(); }));
}

void Role_Eat_WaitCookState::Enter()
{
    StateBase::Enter();
    // From here the order is open to the cooks. False means that the diner has no order, so it
    // stands up and leaves instead of waiting for a plate that nobody will cook.
    if (!DiningMgr::GetInstance().RoleSitWait(diner))
    {
        ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Idle);
        return ChangeState<Role_Eat_ExitState>();
    }
    ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Sit);
    Listen(GameEvent::RoleStartEatFood, &Role_Eat_WaitCookState::OnRoleStartEatFood);
}

void Role_Eat_WaitCookState::OnRoleStartEatFood(const Payload& payload)
{
    // The event reaches all waiting diners, so each must check that its own plate is meant.
    if (payload.Object<RoleBase>(0) == &diner)
        ChangeState<Role_Eat_EatingState>();
}

void Role_Eat_EatingState::Enter()
{
    constexpr float MunchSeconds = 0.8f;
    StateBase::Enter();
    ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Eat);
    // The power-up is added as it is, so only a negative one shortens the meal: 20 with -5 gives
    // 15 seconds.
    const float seconds = float(Config::GlobalConfig::getInstace().Dining_eatcd) +
                          PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::Dining, PowerUpType::AddEatSpeed);
    // Payment hangs on this timer alone, so a meal that is cut short is not paid for.
    After(seconds, [this] { Pay(); });
    // The bar starts somewhere from 10 to 30 and gets the same seconds as the meal, so both end
    // together.
    RoleTitleMgr::GetInstance().AddStateTitle(diner, AddStateType::AddPhysical, CSUtils::RandomInt(10, 30), 100, seconds);
    // Called once directly, so the sound does not wait for the first interval.
    Munch();
    Every(MunchSeconds, [this] { Munch(); });
}

// All diners share one sound.
void Role_Eat_EatingState::Munch()
{
    SoundMgr& sounds = *Ref(SoundMgr::Inst());
    // A diner out of view stops the sound even if another is eating in view; that one starts it
    // again at its next turn, within 0.8 seconds. The check below keeps a second diner from
    // starting it twice.
    if (!IsInView())
        sounds.StopSound(SoundName::eat);
    else if (!sounds.IsPlayingSound(SoundName::eat))
        sounds.PlaySound(SoundName::eat, true);
}

void Role_Eat_EatingState::Pay()
{
    // Leaving the step first runs its Exit, which stops the chewing before the burp is played.
    ChangeState<Role_Eat_ExitState>();
    const Vec3 here = diner.Object().Position();
    GameMgr::GetInstance().ThrowMoney(
        here, here, int(DepartmentMgr::GetInstance().GetDepartmentPayMoney(DepartmentType::Dining)));
    if (IsInView())
        Ref(SoundMgr::Inst())->PlaySound(SoundName::burp);
}

void Role_Eat_EatingState::Exit()
{
    StateBase::Exit();
    RoleTitleMgr::GetInstance().RemoveTalkEvent(diner);
    Ref(SoundMgr::Inst())->StopSound(SoundName::eat);
}

void Role_EatState::Exit()
{
    Activity::Exit();
    // Comes after the steps have been left. It removes the order, recycles the plate and calls off
    // a cook or waiter still busy with it; without an order it does nothing.
    DiningMgr::GetInstance().RecycleEatFootEvent(ai.GetRole());
}
