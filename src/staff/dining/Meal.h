// A meal in the dining hall, for patients and cleaners: take a seat, wait for the plate, eat, pay.
#pragma once

#include "roles/RoleAI.h"

class Role_EatState : public RoleState<>
{
public:
    explicit Role_EatState(RoleAI& ai);
    void Enter() override;
    void Exit() override;

private:
    void EatFinsh();

    FSMState rootEatState{this};
};
