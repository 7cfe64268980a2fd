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
    DefaultSpeedMaking();
}

void WaiterNavMeshAgent::DefaultSpeedMaking()
{
    const float percent = PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::Dining, PowerUpType::AddWaiterMoveSpeed);
    SetPace(std::min(2 + 2 * percent / 100, 5.f), std::min(20 + 20 * percent / 100, 50.f));
}

void WaiterNavMeshAgent::OnUpdateDepartmentPowerUp(const Payload& payload)
{
    if (payload.Count() > 2 && payload.Get(0, DepartmentType::Unkown) == DepartmentType::Dining &&
        payload.Get(1, PowerUpType{}) == PowerUpType::AddWaiterMoveSpeed)
        DefaultSpeedMaking();
}

// ---- Between two plates ------------------------------------------------------------------------------------------------------

void WaiterAI::StateInit()
{
    AddIdleStates();
    rootState->AddState<Role_ScareState>(*this).AddState<Waiter_ThinkState>(*this).AddState<Waiter_MovingState>(*this);
    rootState->AddState<Waiter_WorkingState>(*this).AddState<Waiter_GetFoodState>(*this);
}

bool WaiterAI::IsWorking() const
{
    return IsIn<Waiter_WorkingState, Waiter_GetFoodState>();
}

bool WaiterAI::IsHavePatient() const
{
    return DiningMgr::GetInstance().IsHaveRoleEat();
}

RoleEventBehaviour* WaiterAI::GetWorkEventBehaviour() const
{
    return DiningMgr::GetInstance().GetEventBehaviours(SceneEventType::WaiterIdle, GetNurse().Type());
}

void WaiterAI::ChangeWorking()
{
    ChangeUnlessIn<Waiter_WorkingState>();
}

void WaiterAI::ChangeThink()
{
    ChangeUnlessIn<Waiter_ThinkState>();
}

void Waiter_ThinkState::ChangeMoving()
{
    ChangeState<Waiter_MovingState>();
}

void Waiter_WorkingState::IsStartWorking()
{
    if (!DiningMgr::GetInstance().IsWaitGetFood())
        return;
    DiningMgr::GetInstance().StartGetFoot(*ai.Get<Waiter>());
    ChangeState<Waiter_GetFoodState>();
}

// ---- One plate ---------------------------------------------------------------------------------------------------------------

void Waiter_GetFoodState::Enter()
{
    StateBase::Enter();
    if (RoleEventBehaviour* const pass = DiningMgr::GetInstance().WaiterGetFootEventBehaviour(GetWaiter()))
        ai.WalkTo(pass, Later([this] { ai.SetRoleAnimatorState(Ani_ThrowCoke, Later([this] { StartMoveToRole(); })); }));
    else
        ai.ChangeWorking();
}

void Waiter_GetFoodState::StartMoveToRole()
{
    GetWaiter().ShowFood(true);
    DiningMgr::GetInstance().HideFood(GetWaiter());
    if (RoleEventBehaviour* const table = DiningMgr::GetInstance().WaiterSetFootEventBehaviour(GetWaiter()))
        ai.WalkTo(table, Later([this] { ai.SetRoleAnimatorState(Ani_GiveBack, Later([this] { GotoWork(); })); }));
    else
        GotoWork();
}

void Waiter_GetFoodState::GotoWork()
{
    GetWaiter().ShowFood(false);
    DiningMgr::GetInstance().GetFootFinish(GetWaiter());
    if (!ai.SubtractPhysical(Config::GlobalConfig::getInstace().Rest_enery_serve))
        ai.WalkTo(ai.GetWorkEventBehaviour(), Later([this] { ai.ChangeWorking(); }));
}

void Waiter_GetFoodState::Exit()
{
    StateBase::Exit();
    GetWaiter().ShowFood(false);
}
