/*
 * Decides when a member of the staff works, idles or rests, by switching the states of one state
 * machine. Calls from outside lead to the think state, which looks for a patient and picks what
 * follows; the work states spend energy through SubtractPhysical, which may send the member to the
 * lounge. The think and working states are remembered by name, so a kind can put in its own
 * through AddWorkLoop and keep the switching here.
 */
#include "staff/NurseAI.h"

#include "roles/idle/ChatStates.h"
#include "roles/idle/DrinkStates.h"
#include "roles/idle/ShortStates.h"
#include "roles/idle/ToiletStates.h"
#include "roles/points/GameSceneEventTarget.h"
#include "staff/NurseStates.h"
#include "staff/dean/Scolding.h"
#include "staff/desks/DeskStates.h"
#include "staff/dining/Meal.h"
#include "staff/lounge/Rest.h"
#include "tutorial/GuideMgr.h"
#include "ui/UIManager.h"

constexpr int WornOut = 9; // with no more energy than this after a task, a member leaves even though somebody waits

void NurseAI::Init(RoleBase& role)
{
    RoleAI::Init(role);
    nurse = &dynamic_cast<Nurse&>(role);
    StateInit();
}

void NurseAI::StateInit()
{
    AddIdleStates();
    AddWorkLoop<Nurse_ThinkState, Nurse_MovingState, Nurse_WorkingState>();
    AddStates<Nurse_WorkbenchState, Nurse_FindMedicineState, Role_EatState, Role_ScareState>(*this);
}

void NurseAI::AddIdleStates()
{
    AddStates<Role_ChatState, Role_CokeState, Role_DrinkingState, Role_WashState, Role_ToiletState>(*this);
    AddStates<Role_ClickRoleState, Staff_Scolded_State, Staff_RestState>(*this);
    rootState->AddState<Nurse_RecycleState>();
}

bool NurseAI::IsInState(std::string_view name) const
{
    const StateBase* const state = rootState->GetCurrentState();
    return state && state->StateName() == name;
}

void NurseAI::StartAI()
{
    RoleAI::StartAI();
    Timers::NextFrame(nurse->Life(), [this] { StartNurseAI(); });
}

void NurseAI::StartNurseAI()
{
    nurse->GetNavMeshAgent()->SetRoleNavMeshAgent();
    // The first state is the working one, entered directly, without a thought or a run before it.
    ChangeWorking();
    PharmacyCallPatient();
}

void NurseAI::PharmacyCallPatient() const
{
    if (Department() == DepartmentType::Pharmacy) // a counter has opened
        GameSceneEventTarget::GetInstance()->NoticeRoleQueueInfo(DepartmentType::Pharmacy);
}

void NurseAI::Rest()
{
    // The state changes first, so the one being left can clean up before the body is recycled.
    rootState->ChangeState<Nurse_RecycleState>();
    Recycle();
}

// ---- Work --------------------------------------------------------------------------------------------------------------------

void NurseAI::CallWork()
{
    // Work is reached by way of thinking: the think state finds the patient and sets off. Whoever
    // is at work already is left alone.
    if (!IsWorking() && IsCanWork())
        ChangeThink();
}

bool NurseAI::IsCanWork() const
{
    return !IsIn<Staff_RestState, Role_EatState>();
}

bool NurseAI::IsWorking() const
{
    // Fetching medicine and standing at the workbench count as work, or a call would break them
    // off halfway.
    return IsInState(workingState) || IsIn<Nurse_FindMedicineState, Nurse_WorkbenchState>();
}

bool NurseAI::IsHavePatient() const
{
    GameSceneEventTarget& points = *GameSceneEventTarget::GetInstance();
    // Without a row there is no slot to look a patient up by, so the department's queue decides
    // instead.
    if (!GetNurseData().StaffCell)
        return points.QueueLength(Department(), -1) > 0;
    return points.GetCureEventRole(Department(), nurse->Type());
}

RoleEventBehaviour* NurseAI::GetWorkEventBehaviour() const
{
    return GameSceneEventTarget::GetInstance()->GetDepartmentNursEvent(Department(), nurse->Type());
}

RoleEventBehaviour* NurseAI::DepartmentNursWorkbenchEvent() const
{
    return GameSceneEventTarget::GetInstance()->GetDepartmentNursWorkbenchEvent(Department());
}

void NurseAI::ChangeWorking()
{
    if (!IsInState(workingState))
        rootState->ChangeState(workingState);
}

bool NurseAI::IsInNewPlayerGuide()
{
    const GuideType lesson = GuideMgr::GetInstance().GetCurrentGuideType();
    return lesson == GuideType::CleanTrash || lesson == GuideType::CuredFirstPatient || UIManager::IsLocking();
}

// ---- Energy ------------------------------------------------------------------------------------------------------------------

bool NurseAI::SubtractPhysical(int num)
{
    // Spending 3 of 12 leaves 9, which is worn out; 3 of 13 leaves 10, and the member stays. When
    // the lounge takes nobody, work goes on and the number sinks further.
    GetNurseData().Physical -= num;
    if (!IsRest())
        return false;
    rootState->ChangeState<Staff_RestState>();
    return true;
}

bool NurseAI::IsRest() const
{
    return GetNurseData().Physical <= WornOut && RestMgr::GetInstance().IsCanRest();
}

// ---- Idling ------------------------------------------------------------------------------------------------------------------

void NurseAI::ChangeThink()
{
    if (!IsThinkState())
        rootState->ChangeState(thinkState);
}

bool NurseAI::IsThinkState() const
{
    return IsInState(thinkState);
}

bool NurseAI::IsOnTheGo() const
{
    // The run is matched by its family, so a kind's own RunTo state counts as well as the plain
    // one.
    return IsIn<Role_CokeState, Role_WashState, Role_ChatState, Role_ToiletState>() || IsInKindOf<Nurse_MovingState>();
}

void NurseAI::ClickRole()
{
    if (IsOnTheGo())
        rootState->ChangeState<Role_ClickRoleState>();
}

bool NurseAI::IsCanScary() const
{
    return IsOnTheGo() || IsIn<Role_DrinkingState>();
}

void NurseAI::CallQueueIndex(RoleEventBehaviour* point, int index)
{
    if (point->GetSceneEventType() != SceneEventType::buyCoke)
        return;
    // A member that has left the coke state has no use for its place in the queue, so it is taken
    // out.
    if (IsIn<Role_CokeState>())
        rootState->GetState<Role_CokeState>()->CallBuyCokeQueueIndex(index);
    else
        GameSceneEventTarget::GetInstance()->QueueRemoveRole(point, *nurse);
}
