/*
 * Decides which state a patient is in and when it may be pulled out of it. StartAI makes the first
 * choice a frame later, from the current point in PatientData; after that, states and other code
 * call the methods here, which read that point and change the state in rootState. Talk points of
 * ward, pharmacy and recovery room lead to states of their own, while other points are mostly
 * reached through Patient_MovingState. Moving queues, clicks, scares, persuasion and death come
 * from outside and are let through according to the present state.
 */
#include "patients/PatientAI.h"

#include "core/AnimationTools.h"
#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "core/ResourceMgr.h"
#include "engine/navigation/Navigation.h"
#include "engine/time/Tween.h"
#include "hospital/departments/DepartmentMgr.h"
#include "patients/Patient.h"
#include "patients/PatientCureStates.h"
#include "patients/PatientLeaveStates.h"
#include "patients/PatientReactionStates.h"
#include "patients/PatientTalkStates.h"
#include "patients/PatientWalkStates.h"
#include "patients/Points.h"
#include "patients/aftercare/PharmacyStates.h"
#include "patients/aftercare/RecoveryStates.h"
#include "patients/cars/CarStates.h"
#include "patients/casualty/Stretcher.h"
#include "roles/RoleMgr.h"
#include "roles/idle/ChatStates.h"
#include "roles/idle/DrinkStates.h"
#include "roles/idle/ShortStates.h"
#include "roles/idle/ToiletStates.h"
#include "staff/dining/Meal.h"
#include "staff/scores/TrashMgr.h"

namespace
{
constexpr float NearMachine = 0.3f; // enough to be taken onto it
} // namespace

PatientData& PatientAI::Data() const
{
    return patient->GetPatientData();
}

// ---- The start ---------------------------------------------------------------------------------------------------------------

void PatientAI::Init(RoleBase& role)
{
    RoleAI::Init(role);
    patient = &dynamic_cast<Patient&>(role);
    StateInit();
}

// States fetched with GetState in this code are used without a null check, so they have to be in
// these lists.
void PatientAI::StateInit()
{
    Tweens::Stop(Object());
    AddStates<Patient_GuideWaitState, Patient_Stretcher_LieDown_State, Patient_GetDownCar, Patient_MovingState, Patient_WaitState,
        Patient_ThinkState>(*this);
    AddStates<Patient_TalkState, Patient_TalkWaitState, Patient_CureFailState, Patient_WaitDoctorState,
        Patient_WaitGhostGuideState, Patient_WaitDeviceErrorState, Patient_CureState, Patient_CureFinishState>(*this);
    AddStates<Patient_PharmacyState, Patient_InHospitalState, Patient_RecoveryState>(*this);
    AddStates<Patient_TrashState, Patient_GetOnCar, Patient_RecycleState>(*this);
    // All its pastimes. Some of them are left out where a queue moves, and where something comes between.
    AddStates<Patient_SeatState, Role_CokeState, Role_StrollState, Role_ChatState, Role_WashState, Role_ToiletState,
        Role_EatState, Role_DrinkingState>(*this);
    AddStates<Role_ClickRoleState, Role_ScareState, Patient_PersuadeState, Patient_CowerState, Patient_OnKillState>(*this);
}

void PatientAI::StartAI()
{
    // The wait lets flags set after the call but in the same frame, such as SetGuidePatient, still
    // count in StartPatientAI.
    Timers::NextFrame(patient->Life(), [this] { StartPatientAI(); });
}

void PatientAI::StartPatientAI()
{
    if (Data().IsGuideRole)
        return rootState->ChangeState<Patient_GuideWaitState>();
    RoleEventBehaviour* const point = Data().GetCurrent();
    if (point->GetSceneEventType() == SceneEventType::talk && IsChangeIdleDepartmentType(point->GetDepartmentType()))
        return;
    // An uncured patient skips the trash altogether. When TryDropTrash returns true it has already
    // changed the state, and HeadFor would undo that.
    if (!Data().IsHealing || !TryDropTrash())
        HeadFor(point);
}

// Goes straight to lying down, without looking at the current point as StartPatientAI does.
void PatientAI::StartStretcherPatientAI()
{
    Timers::NextFrame(patient->Life(), [this] { rootState->ChangeState<Patient_Stretcher_LieDown_State>(); });
}

// ---- Queues ------------------------------------------------------------------------------------------------------------------

void PatientAI::CallQueueIndex(RoleEventBehaviour* point, int index)
{
    if (point->GetSceneEventType() == SceneEventType::talk)
        return OnDeskQueueMoved(*point, index);
    if (point->GetSceneEventType() != SceneEventType::buyCoke)
        return;
    if (IsIn<Role_CokeState>())
        return rootState->GetState<Role_CokeState>()->CallBuyCokeQueueIndex(index);
    // A call from the coke queue to somebody who is no longer buying: the patient is taken out of
    // the line, and its state and name are reported.
    Points().QueueRemoveRole(point, *patient);
    const StateBase* const state = rootState->GetCurrentState();
    Errors::Report(std::string(state ? state->StateName() : "") + "   " + Object().Name());
}

// What a moving desk queue means depends on the state. Those waiting get their new index, and
// those walking aim again, provided they are still queueing. The cast also matches states derived
// from Patient_InHospitalState. Those at a pastime go to the desk only if AnswerQueueCall finds
// them near enough to the front.
void PatientAI::OnDeskQueueMoved(const RoleEventBehaviour& desk, int index)
{
    if (IsIn<Patient_WaitState>())
        rootState->GetState<Patient_WaitState>()->CallQueueIndex(index);
    else if (IsIn<Patient_MovingState>())
    {
        // Who has been diagnosed is still first in the queue, but has no more business at the desk.
        if (!DepartmentMgr::IsIdleDepartment(desk.GetDepartmentType()) && Data().cureProgress == CureProgress::Queueing)
            rootState->GetState<Patient_MovingState>()->SetMovingEventBehaviour(Data().GetCurrent()).ChangeMoveTarget();
    }
    else if (auto* const stop = dynamic_cast<Patient_InHospitalState*>(rootState->GetCurrentState()))
        stop->CallQueueIndex();
    // Left out are those who eat or drink at the fountain: they finish, and find back to the line when they think again.
    else if (IsIn<Role_CokeState, Role_ChatState, Role_StrollState, Role_WashState, Patient_SeatState, Role_ToiletState>())
        AnswerQueueCall();
}

// True keeps the patient at its pastime. A hospital bed counts by the queue of the ward; a null
// point or one of another kind gives false.
bool PatientAI::GreaterMaxIdleQueue(RoleEventBehaviour* point) const
{
    if (point && point->GetSceneEventType() == SceneEventType::talk)
        return Points().GreaterMaxIdleQueueLenght(point->GetDepartmentType(), *patient);
    return point && point->GetSceneEventType() == SceneEventType::HospitalBed &&
           Points().GreaterMaxIdleQueueLenght(DepartmentType::Ward, *patient);
}

// Returns true if the patient has left its pastime for the desk, and false if it may carry on.
bool PatientAI::AnswerQueueCall()
{
    RoleEventBehaviour* const desk = Data().GetCurrent();
    if (GreaterMaxIdleQueue(desk))
        return false;
    GotoTalk(*desk);
    return true;
}

// Not a mere question: for these three departments it enters their state and returns true. A
// caller that gets true must not change the state again.
bool PatientAI::IsChangeIdleDepartmentType(DepartmentType department)
{
    if (department == DepartmentType::Recovery)
        rootState->ChangeState<Patient_RecoveryState>();
    else if (department == DepartmentType::Ward)
        rootState->ChangeState<Patient_InHospitalState>();
    else if (department == DepartmentType::Pharmacy)
        rootState->ChangeState<Patient_PharmacyState>();
    else
        return false;
    return true;
}

// ---- The way -----------------------------------------------------------------------------------------------------------------

void PatientAI::HeadFor(RoleEventBehaviour* point, float arriveDistance)
{
    // The goal is set before the change, so that the moving state finds it when it is entered. The
    // point may be null, as in StepTo.
    rootState->GetState<Patient_MovingState>()->SetMovingEventBehaviour(point).SetArriveDistance(arriveDistance);
    rootState->ChangeState<Patient_MovingState>();
}

void PatientAI::WalkOn()
{
    // Moves PatientData on by one point, so calling this twice skips one.
    Data().GetNext();
    HeadFor(Data().GetCurrent());
}

void PatientAI::StepTo(Vec3 place, Vec3 facing)
{
    rootState->GetState<Patient_MovingState>()->SetMoveTarget(place).SetMoveOrientation(facing);
    HeadFor(nullptr);
}

// The second test is for places that cannot be walked on. If a place lies 1 inside a wall, the
// patient can only reach the edge: the direct distance stays 1, but that to the nearest reachable
// point is 0. It runs only if the first test fails, and reachable is read only if a point was
// found.
bool PatientAI::StandsAt(Vec3 place) const
{
    const Vec3 here = Object().Position();
    Vec3 reachable;
    return FlatDistance(here, place) <= GameDefine::ArriveDistance ||
           (Navigation::Nearest(place, Navigation::Reach, Get<NavAgent>()->areaMask, reachable) &&
               FlatDistance(here, reachable) <= GameDefine::ArriveDistance);
}

void PatientAI::GotoTalk(RoleEventBehaviour& desk)
{
    if (IsChangeIdleDepartmentType(desk.GetDepartmentType()))
        return;
    rootState->GetState<Patient_TalkState>()->SetTalkEventBehaviour(desk);
    rootState->ChangeState<Patient_TalkState>();
}

// The walk leads to the machine's point, but the current point in PatientData stays the same, and
// SendCureEvent takes the department from it.
void PatientAI::GotoCure()
{
    HeadFor(Points().GetPrepareCureEventBehaviour(Data().GetCurrent()->GetDepartmentType()), NearMachine);
    SendCureEvent();
}

void PatientAI::SendCureEvent()
{
    const DepartmentType department = Data().GetCurrent()->GetDepartmentType();
    // Entered in the department before the event goes out, so that whoever answers the event finds
    // the patient there.
    DepartmentMgr::GetInstance().AddCurePatient(department, *patient);
    Send<GameEvent::PatientMoveCurePos>(department);
}

// True means that the patient is already in Patient_TrashState, and the caller has to stop.
// Without trash the stored point is null.
bool PatientAI::TryDropTrash()
{
    Data().TrashEventBehaviour = TrashMgr::GetInstance().RandomDropTrash(patient);
    if (!Data().TrashEventBehaviour)
        return false;
    rootState->ChangeState<Patient_TrashState>();
    return true;
}

// Passes over a point in an idle department if the patient is not cured, by one step only. A cured
// patient keeps its point.
void PatientAI::TryGoIdleDepartment()
{
    if (DepartmentMgr::IsIdleDepartment(Data().GetCurrent()->GetDepartmentType()) && !Data().IsHealing)
        Data().GetNext();
}

void PatientAI::GoOnAfterCure()
{
    if (TryDropTrash())
        return;
    TryGoIdleDepartment();
    // Read only now, because TryGoIdleDepartment may have moved on to the next point.
    RoleEventBehaviour* const point = Data().GetCurrent();
    // A cured patient at a talk point of the ward enters Patient_InHospitalState through the call
    // and does not walk. A talk point of another department, or a point of another kind, ends in
    // HeadFor.
    if (point->GetSceneEventType() != SceneEventType::talk || !IsChangeIdleDepartmentType(point->GetDepartmentType()))
        HeadFor(point);
}

// ---- What comes between ------------------------------------------------------------------------------------------------------

// Left out are those who eat, whom nothing below disturbs (a meal that is broken off is not paid); those who chat, whom only the
// spy leaves alone; and those at the water fountain, who miss only a tap.
bool PatientAI::IsAtLeisure() const
{
    return !patient->IsInCar() && IsIn<Patient_MovingState, Patient_WaitState, Patient_TrashState, Patient_SeatState,
                                      Role_CokeState, Role_WashState, Role_ToiletState, Role_StrollState>();
}

void PatientAI::ClickRole()
{
    // The patient is null until Init has run.
    if (patient && (IsAtLeisure() || IsIn<Role_ChatState>()))
        rootState->ChangeState<Role_ClickRoleState>();
}

// The three questions build on each other: persuading takes those at leisure or drinking, killing
// adds those who chat, and scaring leaves out the Frog department. Somebody chatting can thus be
// killed but not persuaded, and can be scared unless it belongs to Frog.
bool PatientAI::IsCanScary() const
{
    return Data().BelongDepartmentType != DepartmentType::Frog && IsCanKilled();
}

bool PatientAI::IsCanKilled() const
{
    return IsCanPersuade() || IsIn<Role_ChatState>();
}

bool PatientAI::IsCanPersuade() const
{
    return IsAtLeisure() || IsIn<Role_DrinkingState>();
}

bool PatientAI::IsPersuadeState() const
{
    return IsIn<Patient_PersuadeState>();
}

void PatientAI::ChangePersuade(Spy&)
{
    // Guards only against entering the state twice; IsCanPersuade is not asked here.
    if (!IsPersuadeState())
        rootState->ChangeState<Patient_PersuadeState>();
}

// Somebody already thinking does not start over, and the dead are not brought back.
void PatientAI::ChangeThink()
{
    if (!IsThinkState() && !IsGone())
        rootState->ChangeState<Patient_ThinkState>();
}

bool PatientAI::IsThinkState() const
{
    return IsIn<Patient_ThinkState>();
}

void PatientAI::Cower()
{
    // Cowering is not among the states that IsCanKilled accepts, so a second call does not restart
    // it.
    if (IsCanKilled())
        rootState->ChangeState<Patient_CowerState>();
}

void PatientAI::Spare()
{
    // A call that comes late, when the patient is doing something else, breaks nothing off.
    if (IsIn<Patient_CowerState>())
        ChangeThink();
}

// Asks less than IsCanKilled, so a cowering patient can die as well.
void PatientAI::OnKill()
{
    if (!IsGone())
        rootState->ChangeState<Patient_OnKillState>();
}

void PatientAI::BecomeGhost()
{
    // Noted before the patient is recycled, since the ghost has to appear where it died.
    const Vec3 place = Object().Position();
    AnimationTool::PlayEffect(EffectName::Fx_Die, place, 1);
    rootState->ChangeState<Patient_RecycleState>();
    RoleMgr::GetInstance().CreateGhost(place);
}

// Covers both the time when the patient is dying or being recycled and the time after, when
// RoleMgr no longer lists it.
bool PatientAI::IsGone() const
{
    return !RoleMgr::GetInstance().IsRegistered(*patient) || IsIn<Patient_OnKillState, Patient_RecycleState>();
}
