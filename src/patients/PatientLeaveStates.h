// The end of a visit: some patients drop their litter on the way out, and all leave the scene.
#pragma once

#include "patients/PatientWalkStates.h"

// Entered with a trash spot in hand.
class Patient_TrashState : public PatientState
{
public:
    explicit Patient_TrashState(PatientAI& ai);
    void Enter() override;
    void Exit() override;

private:
    void TrashFinish();
    void ExitTrash();
    FSMState rootTrashState{this};
};

class Patient_MovingTrashState : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override;
};

class Patient_DropTrashState : public PatientState
{
public:
    Patient_DropTrashState(PatientAI& ai, Callback<> finish) : RoleState(ai), DropTrashFinish(std::move(finish)) {}
    void Enter() override;

private:
    Callback<> DropTrashFinish;
};

class Patient_ExitTrashState : public StateBase
{
};

class Patient_RecycleState : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override;
};
