/*
 * Lets a patient drop litter on its way and takes it out of the scene at the end. The trash
 * activity walks to the spot, litters, and then sends the patient back to its itinerary. Leaving
 * the activity frees the spot, whether or not the litter was dropped.
 */
#include "patients/PatientLeaveStates.h"

#include "patients/Patient.h"
#include "patients/PatientAI.h"
#include "staff/scores/TrashMgr.h"

// ---- Litter ----------------------------------------------------------------------------------------------------------------

static void TrashFinish(PatientAI& ai)
{
    // Comes first because it may change where the patient goes next, and GetCurrent is read after
    // it.
    ai.TryGoIdleDepartment();
    ai.HeadFor(ai.Data().GetCurrent());
}

class Patient_DropTrashState : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        TrashMgr::GetInstance().Litter(ai, Later([this] { TrashFinish(ai); }));
    }
};

class Patient_MovingTrashState : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        ai.WalkTo(ai.Data().TrashEventBehaviour, Later([this] { ChangeState<Patient_DropTrashState>(); }));
    }
};

class Patient_ExitTrashState : public ExitStep
{
    using ExitStep::ExitStep;
};

Patient_TrashState::Patient_TrashState(PatientAI& ai) : Activity(ai)
{
    AddSteps<Patient_MovingTrashState, Patient_DropTrashState, Patient_ExitTrashState>();
}

void Patient_TrashState::Enter()
{
    if (ai.Data().TrashEventBehaviour)
        steps.ChangeState<Patient_MovingTrashState>();
    else
        TrashFinish(ai);
}

void Patient_TrashState::Exit()
{
    Activity::Exit();
    // The steps are ended before the spot is freed, and the field is emptied so that it is not
    // released twice.
    TrashMgr::GetInstance().ReleaseSpot(std::exchange(ai.Data().TrashEventBehaviour, nullptr).Get());
}

// ---- Gone ------------------------------------------------------------------------------------------------------------------

void Patient_RecycleState::Enter()
{
    // Waits a frame so that the patient is not recycled while its state is still being entered.
    NextFrame([this] { ai.Recycle(); });
}
