#include "patients/PatientLeaveStates.h"

#include "core/GameEvent.h"
#include "patients/Patient.h"
#include "patients/PatientAI.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "staff/scores/TrashItem.h"
#include "staff/scores/TrashMgr.h"

// ---- Litter ----------------------------------------------------------------------------------------------------------------

Patient_TrashState::Patient_TrashState(PatientAI& ai) : RoleState(ai)
{
    rootTrashState.LifetimeObject = ai.Object();
    rootTrashState.AddState<Patient_MovingTrashState>(ai)
        .AddState<Patient_DropTrashState>(ai, EvenIfLeft([this] { TrashFinish(); }))
        .AddState<Patient_ExitTrashState>();
}

void Patient_TrashState::Enter()
{
    if (ai.Data().TrashEventBehaviour)
        rootTrashState.ChangeState<Patient_MovingTrashState>();
    else
        TrashFinish();
}

void Patient_MovingTrashState::Enter()
{
    const RoleEventBehaviour& spot = *ai.Data().TrashEventBehaviour;
    ai.Move(spot.Pos(), spot.Orientation(),
        Later(
            [this](bool arrived)
            {
                if (arrived)
                    ChangeState<Patient_DropTrashState>();
            }));
    ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Move);
}

void Patient_DropTrashState::Enter()
{
    Ref<RoleEventBehaviour>& spot = ai.Data().TrashEventBehaviour;
    const Ref<TrashItem> item = TrashMgr::GetInstance().DropTrash(&ai.GetPatient(), *spot);
    spot = nullptr; // it belongs to what lies on it
    ai.SetRoleAnimatorState(RoleAnimatorState::Ani_ThrowCoke,
        EvenIfLeft(
            [this, item, use = item ? item->Object().Uses() : 0]
            {
                if (IsCurrentState())
                    DropTrashFinish();
                if (!item)
                    return;
                Send<GameEvent::DropTrash>(item.Get());
                if (item->IsActive() && item->Object().Uses() == use) // the player may have been faster
                    RoleTitleMgr::GetInstance().AddCleanTrashClick(item->Object());
            }));
}

void Patient_TrashState::TrashFinish()
{
    ExitTrash();
    ai.TryGoIdleDepartment();
    ai.WalkTo(ai.Data().GetCurrent());
}

void Patient_TrashState::ExitTrash()
{
    if (!rootTrashState.IsCurrentState<Patient_ExitTrashState>())
        rootTrashState.ChangeState<Patient_ExitTrashState>();
}

void Patient_TrashState::Exit()
{
    ExitTrash();
    TrashMgr::GetInstance().ReleaseSpot(std::exchange(ai.Data().TrashEventBehaviour, nullptr).Get());
}

// ---- Gone ------------------------------------------------------------------------------------------------------------------

void Patient_RecycleState::Enter()
{
    NextFrame([this] { ai.Recycle(); });
}
