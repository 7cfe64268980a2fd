/*
 * Makes waiters carry plates from the pass to the diners, at a pace that follows the dining hall's
 * power-up. The waiting and polling come from Cook_WorkingState; only the question asked of
 * DiningMgr differs. One trip runs from the claim through the pass and the table to GetFootFinish,
 * and each stage finds the order again through the waiter instead of keeping a pointer to it.
 */
#include "staff/dining/Waiter.h"

#include "core/GameEvent.h"
#include "data/GlobalConfig.h"
#include "hospital/departments/PowerUpMgr.h"
#include "roles/idle/ShortStates.h"
#include "staff/dining/DiningMgr.h"

using enum RoleAnimatorState;

void Waiter::RegisterComponent()
{
    Register<WaiterAI>(roleAi);
    Register<WaiterNavMeshAgent>(roleNavMeshAgent);
    DiningStaff::RegisterComponent();
}

// ---- How fast ----------------------------------------------------------------------------------------------------------------

void WaiterNavMeshAgent::OnCreate()
{
    // Lets an upgrade change the pace of waiters who are already at work.
    EventBus::Register(GameEvent::UpdateDepartmentPowerUp, this, &WaiterNavMeshAgent::OnUpdateDepartmentPowerUp);
}

void WaiterNavMeshAgent::Init()
{
    NurseNavMeshAgent::Init();
    DefaultSpeedMaking();
}

void WaiterNavMeshAgent::SetRoleNavMeshAgent()
{
    NurseNavMeshAgent::SetRoleNavMeshAgent();
    // Repeated after the base call, so that the waiter's own pace is the one that stays.
    DefaultSpeedMaking();
}

void WaiterNavMeshAgent::DefaultSpeedMaking()
{
    const float percent = PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::Dining, PowerUpType::AddWaiterMoveSpeed);
    // At 50 percent the values are 3 and 30. Both reach their caps, 5 and 50, at 150 percent, and
    // a higher power-up changes nothing more.
    SetPace(std::min(2 + 2 * percent / 100, 5.f), std::min(20 + 20 * percent / 100, 50.f));
}

void WaiterNavMeshAgent::OnUpdateDepartmentPowerUp(const Payload& payload)
{
    // Upgrades of other departments or of another kind are ignored, as is a payload with fewer
    // than three entries.
    if (payload.Count() > 2 && payload.Get(0, DepartmentType::Unkown) == DepartmentType::Dining &&
        payload.Get(1, PowerUpType{}) == PowerUpType::AddWaiterMoveSpeed)
        DefaultSpeedMaking();
}

// ---- Between two plates ------------------------------------------------------------------------------------------------------

class Waiter_MovingState : public RunTo<SceneEventType::WaiterIdle>
{
    using RunTo::RunTo;
};

class Waiter_ThinkState : public ThinkBefore<Waiter_MovingState>
{
    using ThinkBefore::ThinkBefore;
};

void WaiterAI::StateInit()
{
    AddIdleStates();
    AddWorkLoop<Waiter_ThinkState, Waiter_MovingState, Waiter_WorkingState>();
    AddStates<Waiter_GetFoodState, Role_ScareState>(*this);
}

RoleEventBehaviour* WaiterAI::GetWorkEventBehaviour() const
{
    return DiningMgr::GetInstance().GetEventBehaviours(SceneEventType::WaiterIdle, GetNurse().Type());
}

void Waiter_WorkingState::IsStartWorking()
{
    // Runs on the half-second timer of Cook_WorkingState::Enter. The claim follows at once in the
    // same call, so the order seen here is the one taken.
    if (!DiningMgr::GetInstance().IsWaitGetFood())
        return;
    DiningMgr::GetInstance().StartGetFoot(*ai.Get<Waiter>());
    ChangeState<Waiter_GetFoodState>();
}

// ---- One plate ---------------------------------------------------------------------------------------------------------------

void Waiter_GetFoodState::Enter()
{
    StateBase::Enter();
    // Null when the waiter has no order or the cook's slot has no point on the pass.
    if (RoleEventBehaviour* const pass = DiningMgr::GetInstance().WaiterGetFootEventBehaviour(GetWaiter()))
        HandleAt(pass, Ani_ThrowCoke, Later([this] { StartMoveToRole(); }));
    else
        ai.ChangeWorking();
}

void Waiter_GetFoodState::StartMoveToRole()
{
    GetWaiter().ShowFood(true);
    // Takes the plate off the pass as the one in the waiter's hand appears. The order keeps its
    // state and its waiter, so the search for the table below still finds it.
    DiningMgr::GetInstance().HideFood(GetWaiter());
    if (RoleEventBehaviour* const table = DiningMgr::GetInstance().WaiterSetFootEventBehaviour(GetWaiter()))
        HandleAt(table, Ani_GiveBack, Later([this] { GotoWork(); }));
    else
        GotoWork();
}

void Waiter_GetFoodState::GotoWork()
{
    GetWaiter().ShowFood(false);
    // Cuts the link between order and waiter before the walk back, so a diner who leaves from now
    // on no longer interrupts this waiter.
    DiningMgr::GetInstance().GetFootFinish(GetWaiter());
    GoBack(Config::GlobalConfig::getInstace().Rest_enery_serve);
}
