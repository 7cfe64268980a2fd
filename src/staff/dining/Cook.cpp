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
    if (IsWorking())
        GetNurseAI()->ChangeThink();
}

void DiningStaff::Recycle()
{
    DiningMgr::GetInstance().PassOn(*this);
    Nurse::Recycle();
}

void WaiterCookAnimator::SetStage(RoleAnimatorState state, Callback<> onDone)
{
    const bool hasPlate = Get<NurseData>()->IsHaveFood;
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
    roleAnimatorState = state;
}

// ---- The cook ----------------------------------------------------------------------------------------------------------------

void Cook::RegisterComponent()
{
    Register<CookAI>(roleAi);
    DiningStaff::RegisterComponent();
}

void Cook::ShowPan(bool show)
{
    ShowProp(panObj, "Cook_R", show);
}

void CookAI::StateInit()
{
    AddIdleStates();
    rootState->AddState<Role_ScareState>(*this).AddState<Cook_ThinkState>(*this).AddState<Cook_MovingState>(*this);
    rootState->AddState<Cook_WorkingState>(*this).AddState<Cook_CookingState>(*this);
}

bool CookAI::IsWorking() const
{
    return IsIn<Cook_WorkingState, Cook_CookingState>();
}

bool CookAI::IsHavePatient() const
{
    return DiningMgr::GetInstance().IsHaveRoleEat();
}

RoleEventBehaviour* CookAI::GetWorkEventBehaviour() const
{
    return DiningMgr::GetInstance().GetEventBehaviours(SceneEventType::Cooking, GetNurse().Type());
}

void CookAI::ChangeWorking()
{
    ChangeUnlessIn<Cook_WorkingState>();
}

void CookAI::ChangeThink()
{
    ChangeUnlessIn<Cook_ThinkState>();
}

void Cook_ThinkState::ChangeMoving()
{
    ChangeState<Cook_MovingState>();
}

// ---- Waiting for an order ----------------------------------------------------------------------------------------------------

void Cook_WorkingState::Enter()
{
    StateBase::Enter();
    ai.SetRoleAnimatorState(Ani_Idle);
    Every(0.5f, [this] { IsStartWorking(); });
    Every(CSUtils::RandomFloat(2.5f, 5.5f), [this] { GetOffWork(); });
}

void Cook_WorkingState::IsStartWorking()
{
    if (!DiningMgr::GetInstance().IsWaitCooking())
        return;
    DiningMgr::GetInstance().StartCooking(*ai.Get<Cook>());
    ChangeState<Cook_CookingState>();
}

void Cook_WorkingState::GetOffWork()
{
    if (!ai.IsHavePatient())
        ai.ChangeThink();
}

// ---- One order ---------------------------------------------------------------------------------------------------------------

void Cook_CookingState::Enter()
{
    StateBase::Enter();
    ai.SetRoleAnimatorState(Ani_Cooking);
    const float seconds = float(Config::GlobalConfig::getInstace().Dining_cookingcd) -
                          PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::Dining, PowerUpType::AddCookSpeed) / 100;
    After(seconds, [this] { StartMove(); });
    RoleTitleMgr::GetInstance().AddCureTime(ai.GetNurse(), seconds);
}

Ref<RoleEventBehaviour> Cook_CookingState::Pass() const
{
    return DiningMgr::GetInstance().GetEventBehaviours(SceneEventType::CookSetFood, ai.GetNurse().Type());
}

void Cook_CookingState::StartMove()
{
    ai.GetNurse().ShowFood(true);
    RoleTitleMgr::GetInstance().RemoveTalkEvent(ai.GetNurse());
    ai.WalkTo(Pass(), Later([this] { ai.SetRoleAnimatorState(Ani_ThrowCoke, Later([this] { GotoWork(); })); }));
}

void Cook_CookingState::GotoWork()
{
    ai.GetNurse().ShowFood(false);
    DiningMgr::GetInstance().CookingFinish(*ai.Get<Cook>(), Pass()->Object().Child(0));
    if (!ai.SubtractPhysical(Config::GlobalConfig::getInstace().Rest_enery_cook))
        ai.WalkTo(ai.GetWorkEventBehaviour(), Later([this] { ai.ChangeWorking(); }));
}

void Cook_CookingState::Exit()
{
    StateBase::Exit();
    ai.GetNurse().ShowFood(false);
    RoleTitleMgr::GetInstance().RemoveTalkEvent(ai.GetNurse());
}
