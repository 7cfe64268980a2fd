// The cure on the department's machine, and what comes of it: coins, anger, or a ghost.
#pragma once

#include "patients/PatientWalkStates.h"

class Patient;
enum class CureResultType : int;

class Patient_CureState : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override;
    void Exit() override;

private:
    void StepOntoMachine();
    void StepOffMachine(); // so that it lands as the cure ends
    void CureFinish();
};

class Patient_CureFinishState : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override;
    static CureResultType GetRandomCureResult(DepartmentType department);

private:
    Patient& Heal(); // whoever goes on: it, or somebody healthy in its place
    SceneObject* ThrowBill(DepartmentType department) const;
    void CureFinishQuit(CureResultType result);
};
