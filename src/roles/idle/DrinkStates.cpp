/*
 * Has a role buy a can at a machine, drink it and throw it away, and in a second, shorter activity
 * drink at a fountain. RoleCokeState says how far the can has got and so where the activity
 * begins: in the machine's line, at the drinking or at the bin. In the line a role swaps between
 * walking up and waiting until it is first. Machine and fountain are held through a pointer that
 * is given back when the activity is left.
 */
#include "roles/idle/DrinkStates.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "data/GlobalConfig.h"
#include "hospital/GameMgr.h"
#include "hospital/departments/PowerUpMgr.h"
#include "patients/PatientWalkStates.h"
#include "roles/RoleAnimator.h"
#include "roles/idle/Elbowroom.h"
#include "roles/points/GameSceneEventTarget.h"

namespace
{
using enum RoleAnimatorState;

constexpr int ThirstyEmoji = 23;
constexpr float NearestToSeat = 1.3f, FurthestFromSeat = 5; // it drinks standing, somewhere by the seats

GameSceneEventTarget& Places()
{
    return *GameSceneEventTarget::GetInstance();
}
} // namespace

class Role_Coke_BuyState : public IdleState
{
public:
    using Pastime::Pastime;
    void Enter() override { GotoBuy(); }
    // The step is entered again for the next can, and with the flag still set GotoBuy would return
    // without walking.
    void Exit() override { isBuying = false; }
    void GotoBuy();

private:
    void OnArrived();
    void TakeCan();

    bool isBuying = false;
};

class Role_Coke_WaitState : public Patient_WaitState
{
public:
    using Patient_WaitState::Patient_WaitState;
    void Enter() override;

private:
    void PlayImpatient(float waited) override;
};

class Role_Coke_DrinkState : public IdleState
{
public:
    using Pastime::Pastime;
    void Enter() override;

private:
    void DrinkCokeFinish();
};

class Role_Coke_ThrowState : public IdleState
{
public:
    using Pastime::Pastime;
    void Enter() override;

private:
    void ThrowFinish();
};

class Role_Coke_ExitState : public ExitStep
{
    using ExitStep::ExitStep;
};

// ---- The machine ---------------------------------------------------------------------------------------------------------

Role_CokeState::Role_CokeState(RoleAI& ai) : IdleActivity(ai)
{
    AddSteps<Role_Coke_BuyState, Role_Coke_WaitState, Role_Coke_DrinkState, Role_Coke_ThrowState, Role_Coke_ExitState>();
}

void Role_CokeState::Enter()
{
    switch (Data().RoleCokeState())
    {
    case RoleCokeStateType::NoHave:
        return ChooseMachine();
    case RoleCokeStateType::Have:
        return steps.ChangeState<Role_Coke_DrinkState>();
    case RoleCokeStateType::Drunk:
        return steps.ChangeState<Role_Coke_ThrowState>();
    }
}

// A place in a former line is given up first, so the role does not stand in two. Without a machine
// to go to, the activity ends and the role thinks again.
void Role_CokeState::ChooseMachine()
{
    LeaveMachine();
    ShowEmoji(ThirstyEmoji);
    Data().BuyCokeEventBehaviour = Places().GetCokeEventMinCount();
    if (Data().BuyCokeEventBehaviour)
        steps.ChangeState<Role_Coke_BuyState>();
    else
        ai.ChangeThink();
}

// The index is not used, since GotoBuy gets the role's place afresh from the queue. A waiting role
// walks up, one on its way is sent to its new place, and at the other steps nothing happens.
void Role_CokeState::CallBuyCokeQueueIndex(int)
{
    if (steps.IsCurrentState<Role_Coke_WaitState>())
        steps.ChangeState<Role_Coke_BuyState>();
    else if (steps.IsCurrentState<Role_Coke_BuyState>())
        steps.GetState<Role_Coke_BuyState>()->GotoBuy();
}

void Role_CokeState::LeaveMachine()
{
    // The pointer is emptied before the queue is told. This also runs with no machine held, and on
    // leaving after a purchase, when TakeCan has already taken the role out of the line.
    Places().QueueRemoveRole(std::exchange(Data().BuyCokeEventBehaviour, nullptr).Get(), Role());
}

void Role_CokeState::Exit()
{
    IdleActivity::Exit();
    Data().SetRoleCokeState(RoleCokeStateType::NoHave);
    Role().GetAnimator()->SetCokeShow(); // the next clip may be a while in coming
    LeaveMachine();
}

void Role_Coke_BuyState::GotoBuy()
{
    if (isBuying) // what happens in the line behind is no reason to start over
        return;
    RoleEventBehaviour& machine = *Data().BuyCokeEventBehaviour;
    // Also called for a role that is in the line already; what QueueAddRole returns is then the
    // place to walk to now.
    ai.WalkTo(Places().QueueAddRole(machine, Role()), machine.Orientation(), Later([this] { OnArrived(); }));
}

void Role_Coke_BuyState::OnArrived()
{
    // Asked on arrival and not on setting out, for the line may have moved meanwhile. Setting
    // isBuying also keeps later calls of GotoBuy from breaking off the purchase.
    isBuying = Places().IsQueueFirst(*Data().BuyCokeEventBehaviour, Role());
    if (isBuying)
        return ai.SetRoleAnimatorState(Ani_BuyCoke, Later([this] { TakeCan(); }));
    // The machine has to be handed over before the change, because the waiting step reads its
    // orientation on entry.
    fsmState->GetState<Role_Coke_WaitState>()->SetWaitEventBehaviour(Data().BuyCokeEventBehaviour.Get());
    ChangeState<Role_Coke_WaitState>();
}

void Role_Coke_BuyState::TakeCan()
{
    // The place is given up as soon as the can is out, so those behind need not wait until it is
    // drunk.
    Places().QueueRemoveRole(Data().BuyCokeEventBehaviour.Get(), Role());
    Data().SetRoleCokeState(RoleCokeStateType::Have);
    ChangeState<Role_Coke_DrinkState>();
    const float bonus = PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::DeanOffice, PowerUpType::AddMachinePay);
    // The fraction is cut off, not rounded: an income of 10 with a bonus of 2.5 pays 12.
    const int price = int(float(Config::GlobalConfig::getInstace().Machine_income) + bonus);
    GameMgr::GetInstance().ThrowMoney(Role().Position(), Role().Position(), price);
}

void Role_Coke_WaitState::Enter()
{
    SetWaitAni();
    RoleAi.Object().SetWorldTurn(Facing(waitEventBehaviour->Orientation()));
    StartWaitTime();
    Places().WaitCheckFront(*waitEventBehaviour, RoleAi.GetRole());
}

void Role_Coke_WaitState::PlayImpatient(float waited)
{
    // The patient's impatience serves as a second look at the queue: a role that has become first
    // goes to buy even if no CallBuyCokeQueueIndex reached it. Until then it grows impatient as a
    // patient does.
    if (!Places().IsQueueFirst(*waitEventBehaviour, RoleAi.GetRole()))
        return Patient_WaitState::PlayImpatient(waited);
    waitTime = 0;
    ChangeState<Role_Coke_BuyState>();
}

// ---- The can -------------------------------------------------------------------------------------------------------------

void Role_Coke_DrinkState::Enter()
{
    const RoleEventBehaviour& seat = *Places().GetRandomSceneEventPos(SceneEventType::PublicSit);
    const auto drink = [this] { ai.SetRoleAnimatorState(Ani_Drink, Later([this] { DrinkCokeFinish(); })); };
    // Captures by value, because drink is a local of Enter and is gone by the time the walk ends.
    const auto makeRoom = [=, this]
    { ai.WalkTo(Elbowroom::Near(Role().Position(), Role()), Role().Object().Forward(), Later(drink), false); };
    // The last argument is how near counts as there. Drawn between 1.3 and 5, it spreads the
    // drinkers around the seats; makeRoom then finds each a free spot where it stopped, and the
    // drinking starts from there.
    ai.WalkTo(seat.Pos(), seat.Orientation(), Later(makeRoom), false, CSUtils::RandomFloat(NearestToSeat, FurthestFromSeat));
}

void Role_Coke_DrinkState::DrinkCokeFinish()
{
    // Set before the step changes: should the activity be entered in this state, it goes straight
    // to the bin.
    Data().SetRoleCokeState(RoleCokeStateType::Drunk);
    ChangeState<Role_Coke_ThrowState>();
}

void Role_Coke_ThrowState::Enter()
{
    ai.WalkTo(Places().GetRandomSceneEventPos(SceneEventType::TrashBox),
        Later([this] { ai.SetRoleAnimatorState(Ani_ThrowCoke, EvenIfLeft([this] { ThrowFinish(); })); }));
}

// A can that is on its way into the bin counts, whatever happens to the thrower.
void Role_Coke_ThrowState::ThrowFinish()
{
    // A thrower who has left this step is busy with something else and must not be made to think
    // again; the event is sent in both cases.
    if (IsCurrentState())
        ai.ChangeThink();
    Send<GameEvent::FinishDrinkCoKe>();
}

// ---- The water fountain --------------------------------------------------------------------------------------------------

void Role_DrinkingState::Enter()
{
    // A fountain already set is kept. Otherwise one is asked for, and when there is none the role
    // thinks again.
    if (!drinkingEventBehaviour)
        drinkingEventBehaviour = Places().GetUseDrinking(&Role());
    if (!drinkingEventBehaviour)
        return ai.ChangeThink();
    ai.WalkTo(
        drinkingEventBehaviour, Later([this] { ai.SetRoleAnimatorState(Ani_DrinkWater, Later([this] { ai.ChangeThink(); })); }));
}

void Role_DrinkingState::Exit()
{
    // Reached on leaving before, during or after the drink, and also when no fountain was found,
    // in which case null is passed on. Emptying the member lets the next Enter ask afresh.
    Places().RecycleDrinking(std::exchange(drinkingEventBehaviour, nullptr).Get());
}
