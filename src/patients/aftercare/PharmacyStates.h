// A cured patient fetches its medicine at a counter of the pharmacy, and may go on to the ward or the recovery room.
#pragma once

#include "patients/aftercare/WardStates.h"

class Patient_PharmacyState : public Patient_InHospitalState
{
public:
    explicit Patient_PharmacyState(PatientAI& ai);
    void ChangeFind() override;
    void ChangeWaitState() override;
    void PatientCureFinish() override;
};

class Patient_Pharmacy_WaitState : public Patient_InHospital_WaitState
{
    using Patient_InHospital_WaitState::Patient_InHospital_WaitState;
};

class Patient_Pharmacy_FindState : public Patient_InHospital_FindBedState
{
public:
    using Patient_InHospital_FindBedState::Patient_InHospital_FindBedState;

private:
    void ChangeCureState(RoleEventBehaviour& counter) override;
};

class Patient_Pharmacy_WaitNurseState : public AftercareStep
{
public:
    using AftercareStep::AftercareStep;
    void Enter() override;
};

class Patient_Pharmacy_BuyState : public AftercareStep
{
public:
    using AftercareStep::AftercareStep;
    void Enter() override;

private:
    void OnGiveMedicine(const Payload& payload);
    int counterIndex = 0;
};

class Patient_Pharmacy_FinishState : public LeaveAndPayStep
{
    using LeaveAndPayStep::LeaveAndPayStep;
};
