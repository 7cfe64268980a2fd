// The end of a visit: some patients drop their litter on the way out, and all leave the scene.
#pragma once

#include "patients/PatientWalkStates.h"

// Entered with a trash spot in hand.
class Patient_TrashState : public Activity<PatientAI>
{
public:
    explicit Patient_TrashState(PatientAI& ai);
    void Enter() override;
    void Exit() override;
};

class Patient_RecycleState : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override;
};
