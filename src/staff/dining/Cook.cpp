/*
 * Runs the working loop that cooks and waiters share, and the cook's own part of it. A waiting
 * member polls DiningMgr for an order, claims it and enters a DishState, which ends with a walk
 * back to its place or a rest. The cook's DishState fries for a set time, walks to the pass and
 * reports the plate there. DiningMgr holds the link between order and member, so a diner who
 * leaves and a member who is recycled both have to go through it.
 */
#include "staff/dining/Cook.h"

#include "core/CSUtils.h"
#include "data/GlobalConfig.h"
#include "hospital/departments/PowerUpMgr.h"
#include "roles/idle/ShortStates.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "staff/dining/DiningMgr.h"

using enum RoleAnimatorState;

// ---- What cooks and waiters share --------------------------------------------------------------------------------------------

void DiningStaff::RegisterComponent()
{
    Register<WaiterCookAnimator>(roleAnimator);
    Nurse::RegisterComponent();
}

void DiningStaff::GiveUpFood()
{
    Get<DiningStaffAI>()->GiveUpFood();
}

void DiningStaff::Recycle()
{
    // The claim is dropped while the member is still itself; afterwards the order counts as
    // unclaimed and a colleague's next look finds it.
    DiningMgr::GetInstance().PassOn(*this);
    Nurse::Recycle();
}

bool DiningStaffAI::IsWorking() const
{
    return NurseAI::IsWorking() || IsInKindOf<DishState>();
}

bool DiningStaffAI::IsHavePatient() const
{
    return DiningMgr::GetInstance().IsHaveRoleEat();
}

void DiningStaffAI::GiveUpFood()
{
    // Outside a DishState there is no plate to drop. Inside one, the change of state runs
    // DishState::Exit, which hides the plate.
    if (IsInKindOf<DishState>())
        ChangeThink();
}

void Cook_WorkingState::Enter()
{
    constexpr float LookForOrderSeconds = 0.5f;
    StateBase::Enter();
    ai.SetRoleAnimatorState(Ani_Idle);
    Every(LookForOrderSeconds, [this] { IsStartWorking(); });
    // Drawn anew on each Enter, so members who start together do not all look for the end of work
    // at the same moment.
    Every(DetectionWorkingIntervalTime(), [this] { GetOffWork(); });
}

float Cook_WorkingState::DetectionWorkingIntervalTime()
{
    return CSUtils::RandomFloat(2.5f, 5.5f);
}

void Cook_WorkingState::GetOffWork()
{
    if (!ai.IsHavePatient())
        ai.ChangeThink();
}

void DishState::HandleAt(RoleEventBehaviour* place, RoleAnimatorState clip, Callback<> then)
{
    // The clip starts only on arrival, and then is handed on as its completion callback.
    ai.WalkTo(place, Later([=, this] { ai.SetRoleAnimatorState(clip, then); }));
}

void DishState::GoBack(int energySpent)
{
    // When SubtractPhysical returns true, the walk back to the stove or the waiter's spot is not
    // started.
    if (!ai.SubtractPhysical(energySpent))
        ai.WalkTo(ai.GetWorkEventBehaviour(), Later([this] { ai.ChangeWorking(); }));
}

void DishState::Exit()
{
    StateBase::Exit();
    // Hidden on every way out, also when the diner leaves halfway.
    ai.GetNurse().ShowFood(false);
}

void WaiterCookAnimator::SetStage(RoleAnimatorState state, Callback<> onDone)
{
    const bool hasPlate = Get<NurseData>()->IsHaveFood;
    // Waiters share this animator and have no Cook component. For a cook, any stage other than
    // cooking puts the pan away.
    if (Cook* const cook = Get<Cook>())
        cook->ShowPan(state == Ani_Cooking);
    if (state == Ani_Cooking)
        SetInteger(RoleAnimatorType::PengRen, std::move(onDone));
    else if (state == Ani_GiveBack && hasPlate)
        SetInteger(RoleAnimatorType::FangCai, std::move(onDone));
    else if (state == Ani_Move && hasPlate)
        SetInteger(RoleAnimatorType::DuanCai, std::move(onDone));
    else
        RoleAnimator::SetStage(state, std::move(onDone));
    // The SetInteger branches bypass RoleAnimator::SetStage, so the current state is noted here
    // for all of them.
    roleAnimatorState = state;
}

// ---- The cook ----------------------------------------------------------------------------------------------------------------

void Cook::RegisterComponent()
{
    Register<CookAI>(roleAi);
    DiningStaff::RegisterComponent();
}

class Cook_MovingState : public RunTo<SceneEventType::Cooking>
{
    using RunTo::RunTo;
};

class Cook_ThinkState : public ThinkBefore<Cook_MovingState>
{
    using ThinkBefore::ThinkBefore;
};

void CookAI::StateInit()
{
    AddIdleStates();
    AddWorkLoop<Cook_ThinkState, Cook_MovingState, Cook_WorkingState>();
    AddStates<Cook_CookingState, Role_ScareState>(*this);
}

RoleEventBehaviour* CookAI::GetWorkEventBehaviour() const
{
    // Type() serves as the slot, counted from 1: a value of 2 gives the second stove, a value of 0
    // none.
    return DiningMgr::GetInstance().GetEventBehaviours(SceneEventType::Cooking, GetNurse().Type());
}

RoleEventBehaviour* CookAI::GetSetFootEventBehaviour() const
{
    return DiningMgr::GetInstance().GetEventBehaviours(SceneEventType::CookSetFood, GetNurse().Type());
}

void Cook_WorkingState::IsStartWorking()
{
    if (!DiningMgr::GetInstance().IsWaitCooking())
        return;
    DiningMgr::GetInstance().StartCooking(*ai.Get<Cook>());
    ChangeState<Cook_CookingState>();
}

void Cook_CookingState::Enter()
{
    StateBase::Enter();
    ai.SetRoleAnimatorState(Ani_Cooking);
    // Each 100 points of the power-up take one second off: a base of 10 with 200 points gives 8
    // seconds.
    const float seconds = float(Config::GlobalConfig::getInstace().Dining_cookingcd) -
                          PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::Dining, PowerUpType::AddCookSpeed) / 100;
    After(seconds, [this] { StartMove(); });
    RoleTitleMgr::GetInstance().AddCureTime(ai.GetNurse(), seconds);
}

void Cook_CookingState::StartMove()
{
    ai.GetNurse().ShowFood(true);
    RoleTitleMgr::GetInstance().RemoveTalkEvent(ai.GetNurse());
    HandleAt(cookAi.GetSetFootEventBehaviour(), Ani_ThrowCoke, Later([this] { GotoWork(); }));
}

void Cook_CookingState::GotoWork()
{
    ai.GetNurse().ShowFood(false);
    // Finds the order through the cook's claim, so it must run before anything gives that claim
    // up. The new plate hangs on the first child of the pass point.
    DiningMgr::GetInstance().CookingFinish(*ai.Get<Cook>(), Ref(cookAi.GetSetFootEventBehaviour())->Object().Child(0));
    GoBack(Config::GlobalConfig::getInstace().Rest_enery_cook);
}

void Cook_CookingState::Exit()
{
    DishState::Exit();
    // Needed again for a cook who is called away before StartMove has removed the timer title.
    RoleTitleMgr::GetInstance().RemoveTalkEvent(ai.GetNurse());
}
