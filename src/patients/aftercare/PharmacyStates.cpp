/*
 * Serves a patient at a pharmacy counter, as a chain of steps that share the counter through their
 * stop. Once a counter is found, the patient orders if a nurse is working there, or else looks for
 * her every half second. The order goes out as BuyMedicine with the index of the counter, and
 * GiveMedicine with the same index answers it. PatientCureFinish then frees the counter and sends
 * the patient on.
 */
#include "patients/aftercare/PharmacyStates.h"

#include "core/GameEvent.h"
#include "patients/Patient.h"
#include "patients/PatientAI.h"
#include "roles/RoleMgr.h"
#include "staff/Nurse.h"

namespace
{
constexpr float LookForNurseSeconds = 0.5f;

bool IsServed(const RoleEventBehaviour& counter)
{
    const Nurse* const nurse = RoleMgr::GetInstance().GetDepartmentTypeNurse(DepartmentType::Pharmacy, counter.Index());
    return nurse && nurse->IsWorking();
}
} // namespace

Patient_PharmacyState::Patient_PharmacyState(PatientAI& ai) : Patient_InHospitalState(ai, DepartmentType::Pharmacy)
{
    steps.AddState<Patient_Pharmacy_FindState>(*this)
        .AddState<Patient_Pharmacy_WaitState>(*this)
        .AddState<Patient_Pharmacy_WaitNurseState>(*this)
        .AddState<Patient_Pharmacy_BuyState>(*this)
        .AddState<Patient_Pharmacy_FinishState>(*this);
}

void Patient_PharmacyState::ChangeFind()
{
    steps.ChangeState<Patient_Pharmacy_FindState>();
}

void Patient_PharmacyState::ChangeWaitState()
{
    steps.ChangeState<Patient_Pharmacy_WaitState>();
}

// Overrides the choice made once a counter has been found: having the counter is not enough, a
// nurse must be at work there too.
void Patient_Pharmacy_FindState::ChangeCureState(RoleEventBehaviour& counter)
{
    if (IsServed(counter))
        ChangeState<Patient_Pharmacy_BuyState>();
    else
        ChangeState<Patient_Pharmacy_WaitNurseState>();
}

void Patient_Pharmacy_WaitNurseState::Enter()
{
    ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Idle);
    Every(LookForNurseSeconds,
        [this]
        {
            if (IsServed(*Ref(stop.Slot())))
                ChangeState<Patient_Pharmacy_BuyState>();
        });
}

void Patient_Pharmacy_BuyState::Enter()
{
    const Ref<RoleEventBehaviour> counter = stop.Slot();
    if (!IsServed(*counter)) // she has left this very moment, and it asks only once
        return ChangeState<Patient_Pharmacy_WaitNurseState>();
    counterIndex = counter->Index();
    // The index is stored and the listener registered before the order goes out, so an answer
    // given within the Send is not missed.
    Listen(GameEvent::GiveMedicine, &Patient_Pharmacy_BuyState::OnGiveMedicine);
    ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Idle);
    Send<GameEvent::BuyMedicine>(counterIndex);
}

void Patient_Pharmacy_BuyState::OnGiveMedicine(const Payload& payload)
{
    // Buyers at other counters hear this event too: one at counter 2 ignores the medicine for
    // counter 1.
    if (payload.Get(0, -1) != counterIndex)
        return;
    ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Wash, Later(
                                                             [this]
                                                             {
                                                                 ai.GetPatient().ShowMedicineObj(true);
                                                                 ChangeState<Patient_Pharmacy_FinishState>();
                                                             }));
}

void Patient_PharmacyState::PatientCureFinish()
{
    const Ref<RoleEventBehaviour> counter = Slot();
    LeaveQueue();
    FreeSlot(*counter);
    // Has to come before WalkOn, so that a stay in the ward or the recovery room is on the route
    // when the next stop is chosen.
    ai.Data().AddWardOrRecovery(true);
    ai.WalkOn();
}
