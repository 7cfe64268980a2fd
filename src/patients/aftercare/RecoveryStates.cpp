/*
 * Takes a patient through its stay in the recovery room, on top of the queueing that the ward's
 * base class provides. The finding step walks to a place and then picks running or walking by the
 * kind of place it reached. Both exercises lead to the finish step, which has PatientCureFinish
 * give the place back and send the patient on, and then pays. ChangeFind and ChangeWaitState are
 * the hooks through which the shared steps reach this room's own ones.
 */
#include "patients/aftercare/RecoveryStates.h"

#include "core/GameEvent.h"
#include "patients/Patient.h"
#include "patients/PatientAI.h"
#include "patients/PatientNavMeshAgent.h"
#include "roles/overhead/RoleTitleMgr.h"

namespace
{
constexpr float TrackLength = 8; // there and back
constexpr float TurnBackWithin = 1;
} // namespace

Patient_RecoveryState::Patient_RecoveryState(PatientAI& ai) : Patient_InHospitalState(ai, DepartmentType::Recovery)
{
    // The base constructor used here adds just the exit step. The wait step derives from the
    // ward's, which is how CallQueueIndex recognises it.
    steps.AddState<Patient_Recovery_FindCureState>(*this)
        .AddState<Patient_Recovery_WaitState>(*this)
        .AddState<Patient_Recovery_Run_State>(*this)
        .AddState<Patient_Recovery_Walk_State>(*this)
        .AddState<Patient_Recovery_FinishState>(*this);
}

void Patient_RecoveryState::ChangeFind()
{
    steps.ChangeState<Patient_Recovery_FindCureState>();
}

void Patient_RecoveryState::ChangeWaitState()
{
    steps.ChangeState<Patient_Recovery_WaitState>();
}

void Patient_Recovery_FindCureState::ChangeCureState(RoleEventBehaviour& slot)
{
    const SceneEventType type = slot.GetSceneEventType();
    if (type == SceneEventType::WalkStepStart)
        ChangeState<Patient_Recovery_Walk_State>();
    else if (type == SceneEventType::RunningMachine)
        ChangeState<Patient_Recovery_Run_State>();
    else
        Errors::Report("未知的康复事件点" + std::string(NameOf(type)));
}

// ---- On a machine ----------------------------------------------------------------------------------------------------------

void Patient_Recovery_Run_State::Enter()
{
    const float seconds = stop.TreatmentSeconds();
    ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Run);
    // A machine has no end to arrive at, so a timer finishes the run.
    After(seconds, [this] { ChangeState<Patient_Recovery_FinishState>(); });
    Send<GameEvent::StartRecovery>(Ref(stop.Slot())->Index());
    RoleTitleMgr::GetInstance().AddCureTime(ai.GetPatient(), seconds);
}

// ---- On a track ------------------------------------------------------------------------------------------------------------

RoleEventBehaviour& Patient_Recovery_Walk_State::TrackPoint(const char* name) const
{
    return *Ref(Ref(stop.Slot())->Object().Find(name))->Get<RoleEventBehaviour>();
}

void Patient_Recovery_Walk_State::Enter()
{
    const RoleEventBehaviour& farEnd = TrackPoint("1");
    // Length over time gives the speed: 8 units in 8 seconds make 1 a second, in 5 seconds 1.6.
    // Exit puts the ordinary agent settings back.
    ai.GetPatient().GetPatientNavMeshAgent().SetRecoveryWlakNavMeshAgent(TrackLength / stop.TreatmentSeconds());
    ai.SetRoleAnimatorState(RoleAnimatorState::Ani_RecoveryWalk);
    // The way back starts whatever the result of this leg, and a frame later, so that the new move
    // does not begin inside the callback of the old one.
    ai.Move(
        farEnd.Pos(), farEnd.Orientation(), Later([this](bool) { NextFrame([this] { WalkBack(); }); }), false, TurnBackWithin);
    Send<GameEvent::StartRecovery>(stop.Slot()->Index());
}

void Patient_Recovery_Walk_State::WalkBack()
{
    const RoleEventBehaviour& nearEnd = TrackPoint("2");
    ai.Move(nearEnd.Pos(), nearEnd.Orientation(),
        Later(
            [this](bool arrived)
            {
                // Arrival ends the walk, not a timer, and a move that was broken off must not
                // finish the stay.
                if (arrived)
                    ChangeState<Patient_Recovery_FinishState>();
            }));
}

void Patient_Recovery_Walk_State::Exit()
{
    ai.GetPatient().GetPatientNavMeshAgent().SetRoleNavMeshAgent();
}

// ---- Leaving ---------------------------------------------------------------------------------------------------------------

void Patient_RecoveryState::PatientCureFinish()
{
    // Slot() can hand out a place, so it is asked once, before the patient leaves the line. The
    // event and the release then concern the same place.
    const Ref<RoleEventBehaviour> slot = Slot();
    LeaveQueue();
    Send<GameEvent::RecoveryFinish>(slot->Index());
    FreeSlot(*slot);
    ai.WalkOn();
}
