/*
 * Runs a patient's stay in a room with a queue and several places, and supplies the ward's own
 * steps. Enter puts the patient in line; from there it alternates between finding and waiting
 * until Points() grants it a place. In the ward it then hops into bed, sleeps for the treatment
 * time, gets up, pays and walks on. Other rooms reuse the queue, the fee and the timing by
 * overriding ChangeFind, ChangeWaitState and PatientCureFinish. Places and queue positions are
 * kept by Points(), not here, so a stay has to leave the line and free its place before it ends.
 */
#include "patients/aftercare/WardStates.h"

#include "core/GameEvent.h"
#include "hospital/GameMgr.h"
#include "hospital/departments/PowerUpMgr.h"
#include "patients/Patient.h"
#include "patients/PatientAI.h"
#include "patients/PatientNavMeshAgent.h"
#include "patients/Points.h"
#include "roles/overhead/RoleTitleMgr.h"

using enum RoleAnimatorState;

namespace
{
constexpr float TreatmentSecondsWithoutBonus = 8, PoseSeconds = 4;
constexpr float LookAgainSeconds = 1; // a machine that was bought or a nurse who was hired tells no queue
} // namespace

// ---- The stay as a whole ---------------------------------------------------------------------------------------------------

class Patient_InHospital_ExitState : public ExitStep
{
    using ExitStep::ExitStep;
};

// For rooms that bring their own steps: it adds the exit step alone, and the derived constructor
// must add whatever its ChangeFind and ChangeWaitState switch to.
Patient_InHospitalState::Patient_InHospitalState(PatientAI& ai, DepartmentType room) : Activity(ai), department(room)
{
    AddSteps<Patient_InHospital_ExitState>();
}

Patient_InHospitalState::Patient_InHospitalState(PatientAI& ai) : Patient_InHospitalState(ai, DepartmentType::Ward)
{
    // The sleep step takes the AI and a pointer instead of the stay itself, because it can also be
    // built without a stay.
    steps.AddState<Patient_InHospital_FindBedState>(*this)
        .AddState<Patient_InHospital_WaitState>(*this)
        .AddState<Patient_InHospital_SleepState>(ai, this)
        .AddState<Patient_InHospital_FinishState>(*this);
}

void Patient_InHospitalState::Enter()
{
    Patient& patient = ai.GetPatient();
    patient.StartCollisionMonitor();
    // Joining comes first because it yields the position that the checks below compare with. A
    // patient already standing there skips the walk and looks for a place at once.
    const Vec3 endOfLine = Points().QueueAddRole(Desk(), patient);
    if (ai.GreaterMaxIdleQueue(&Desk()))
        ai.ChangeThink();
    else if (!ai.StandsAt(endOfLine))
        ai.StepTo(endOfLine, Points().GetWaitOrientation(Desk(), patient));
    else
        ChangeFind();
}

void Patient_InHospitalState::Exit()
{
    Activity::Exit();
    // Undoes the switching off in ChangeCureState. Doing it on exit also covers a stay that ends
    // while the patient is still in bed.
    ai.GetPatient().GetPatientNavMeshAgent().SetNavMeshAgentEnabled(true);
    RoleTitleMgr::GetInstance().RemoveTalkEvent(ai.GetPatient());
}

void Patient_InHospitalState::CallQueueIndex()
{
    // The cast also matches wait steps derived from this one, such as the recovery room's. A
    // patient on its way to a place or under treatment is left alone.
    if (dynamic_cast<Patient_InHospital_WaitState*>(steps.GetCurrentState()))
        ChangeFind();
}

void Patient_InHospitalState::ChangeFind()
{
    steps.ChangeState<Patient_InHospital_FindBedState>();
}

void Patient_InHospitalState::ChangeWaitState()
{
    steps.ChangeState<Patient_InHospital_WaitState>();
}

RoleEventBehaviour& Patient_InHospitalState::Desk() const
{
    return *Ref(Points().GetTalkDepartmentEvent(department));
}

RoleEventBehaviour* Patient_InHospitalState::Slot() const
{
    // Nothing is cached: each call asks Points() again. Code that gives the place back must
    // therefore hold on to it first.
    return Points().GetDepartmentCure(department, ai.GetPatient());
}

float Patient_InHospitalState::TreatmentSeconds() const
{
    const float bonus = PowerUpMgr::GetInstance().GetDepartmentPowerUp(department, PowerUpType::AddCureSpeed);
    // The bonus is added to the seconds, so a negative one shortens the treatment: -3 gives 5
    // seconds, and -9 would give -1 but is held at 1. The walk in the recovery room divides by
    // this value, so it must stay above zero.
    return std::max(bonus + TreatmentSecondsWithoutBonus, 1.f);
}

void Patient_InHospitalState::Pay() const
{
    const Vec3 here = ai.Object().Position();
    GameMgr::GetInstance().ThrowMoney(here, here, Patient::FeeOf(department));
}

void Patient_InHospitalState::LeaveQueue() const
{
    Points().QueueRemoveRole(&Desk(), ai.GetPatient());
}

void Patient_InHospitalState::FreeSlot(RoleEventBehaviour& slot) const
{
    Points().RecycleHospitalCure(department, &slot);
}

void LeaveAndPayStep::Enter()
{
    // This call is virtual, so the room decides how its place is given back. Pay still uses the
    // stay afterwards, which therefore has to outlive the call.
    stop.PatientCureFinish();
    stop.Pay();
}

// ---- Finding a place -------------------------------------------------------------------------------------------------------

void Patient_InHospital_FindBedState::Enter()
{
    const Ref<RoleEventBehaviour> slot = stop.Slot();
    // Without a place the patient waits, and the wait step comes back here through ChangeFind as
    // soon as one is granted. On arrival the virtual ChangeCureState starts the room's own
    // treatment.
    if (!slot)
        return stop.ChangeWaitState();
    ai.WalkTo(slot, Later([this, slot] { ChangeCureState(*slot); }));
}

void Patient_InHospital_WaitState::Enter()
{
    Patient& patient = ai.GetPatient();
    const Vec3 place = Points().GetQueuePos(stop.Desk(), patient);
    ai.Move(place, Points().GetWaitOrientation(stop.Desk(), patient),
        Later(
            [this](bool arrived)
            {
                if (arrived)
                    Stand();
            }));
    // Somebody who already stands in the right spot must not walk in place.
    if (!ai.StandsAt(place))
        ai.SetRoleAnimatorState(Ani_Move);
}

void Patient_InHospital_WaitState::Stand()
{
    // Looks once right away, so that a free place costs no idle second; after that the timer below
    // repeats the question. ChangeFind leads to a step that asks for the slot again and walks
    // there.
    if (stop.Slot())
        return stop.ChangeFind();
    ai.SetRoleAnimatorState(Ani_Idle);
    Points().WaitCheckFront(stop.Desk(), ai.GetPatient());
    Every(LookAgainSeconds,
        [this]
        {
            if (stop.Slot())
                stop.ChangeFind();
        });
}

// ---- The ward --------------------------------------------------------------------------------------------------------------

void Patient_InHospital_FindBedState::ChangeCureState(RoleEventBehaviour& bed)
{
    Patient& patient = ai.GetPatient();
    // The bed is reached by a hop, not by walking, so the agent has to let go of the body first.
    // Exit switches it on again.
    patient.GetPatientNavMeshAgent().SetNavMeshAgentEnabled(false);
    // The lying point is the first child of the bed object, so the order of children in the scene
    // matters.
    patient.HopTo(*bed.Object().Child(0)->Get<RoleEventBehaviour>());
    ai.SetRoleAnimatorState(Ani_BaseSleep); // it never stands on the bed
    ChangeState<Patient_InHospital_SleepState>();
}

// Needs a stay: with the default null pointer a derived class has to override this. Getting up
// begins one hop before the end, so that the patient lands on the floor just as WakeUp runs. With
// 8 seconds of treatment that is at 8 minus HopSeconds.
void Patient_InHospital_SleepState::StartSleep()
{
    StartPoses();
    const float seconds = stop->TreatmentSeconds();
    After(seconds - Patient::HopSeconds, [this] { GetUp(); });
    After(seconds, [this] { WakeUp(); });
    Send<GameEvent::StartWard>(Ref(stop->Slot())->Index());
    RoleTitleMgr::GetInstance().AddCureTime(roleAi.GetRole(), seconds);
}

void Patient_InHospital_SleepState::StartPoses()
{
    index = 0;
    // Kept as a subscription because GetUp has to end it before the state is left.
    poses = Every(PoseSeconds, [this] { RandomSleep(); });
    NextFrame([this] { RandomSleep(); });
}

void Patient_InHospital_SleepState::RandomSleep()
{
    constexpr RoleAnimatorState animatorStates[]{Ani_Sleep, Ani_Sleep, Ani_SleepSide};
    // A fixed cycle, not a draw: index 0 and 1 give Ani_Sleep, 2 gives Ani_SleepSide, and 3 starts
    // over.
    roleAi.SetRoleAnimatorState(animatorStates[index++ % std::size(animatorStates)]);
}

void Patient_InHospital_SleepState::GetUp()
{
    // Otherwise the next tick could lay the patient down again in the middle of its hop.
    poses.Cancel();
    roleAi.SetRoleAnimatorState(Ani_Idle);
    stop->AI().GetPatient().HopTo(Ref(stop->Slot())->Pos());
}

void Patient_InHospital_SleepState::WakeUp()
{
    Send<GameEvent::PatientSleepFinish>(&stop->AI().GetPatient());
    ChangeState<Patient_InHospital_FinishState>();
    RoleTitleMgr::GetInstance().RemoveTalkEvent(roleAi.GetRole());
}

void Patient_InHospital_FinishState::Enter()
{
    // Paid before leaving, the other way round from LeaveAndPayStep, so the coin appears where the
    // patient still stands by its bed.
    stop.Pay();
    stop.PatientCureFinish();
}

void Patient_InHospitalState::PatientCureFinish()
{
    // Taken before LeaveQueue, since a later Slot() could answer differently. The event goes out
    // while the place is still held, and walking on comes last because it takes the patient to its
    // next stop.
    const Ref<RoleEventBehaviour> bed = Slot();
    ai.GetPatient().PlaceAt(bed->Pos()); // with its back to the bed, as it landed
    LeaveQueue();
    Send<GameEvent::WardFinish>(bed->Index());
    FreeSlot(*bed);
    ai.WalkOn();
}
