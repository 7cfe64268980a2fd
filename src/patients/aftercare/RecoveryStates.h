// A cured patient gets back on its feet in the recovery room: it runs on a machine, or walks a track there and back.
#pragma once

#include "patients/aftercare/WardStates.h"

class Patient_RecoveryState : public Patient_InHospitalState
{
public:
    explicit Patient_RecoveryState(PatientAI& ai);
    void ChangeFind() override;
    void ChangeWaitState() override;
    void PatientCureFinish() override;
};

class Patient_Recovery_WaitState : public Patient_InHospital_WaitState
{
    using Patient_InHospital_WaitState::Patient_InHospital_WaitState;
};

class Patient_Recovery_FindCureState : public Patient_InHospital_FindBedState
{
public:
    using Patient_InHospital_FindBedState::Patient_InHospital_FindBedState;

private:
    void ChangeCureState(RoleEventBehaviour& slot) override;
};

class Patient_Recovery_Run_State : public AftercareStep
{
public:
    using AftercareStep::AftercareStep;
    void Enter() override;
};

class Patient_Recovery_Walk_State : public AftercareStep
{
public:
    using AftercareStep::AftercareStep;
    void Enter() override;
    void Exit() override;

private:
    void WalkBack();
    RoleEventBehaviour& TrackPoint(const char* name) const;
};

class Patient_Recovery_FinishState : public LeaveAndPayStep
{
    using LeaveAndPayStep::LeaveAndPayStep;
};
