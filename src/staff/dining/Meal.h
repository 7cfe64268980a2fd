// A meal in the dining hall, for patients and cleaners: take a seat, wait for the plate, eat, pay.
#pragma once

#include "roles/Activity.h"

class Role_EatState : public Activity<>
{
public:
    explicit Role_EatState(RoleAI& ai);
    void Enter() override;
    void Exit() override;
};
