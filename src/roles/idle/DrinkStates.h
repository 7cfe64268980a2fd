// Something to drink: a can from the machine, drunk by the seats and thrown into a bin; or a sip at the water fountain.
#pragma once

#include "roles/idle/IdleState.h"

class Role_CokeState : public IdleActivity
{
public:
    explicit Role_CokeState(RoleAI& ai);
    void Enter() override;
    void Exit() override;
    void CallBuyCokeQueueIndex(int index); // the line at the machine has moved

private:
    void ChooseMachine();
    void LeaveMachine();
};

class Role_DrinkingState : public IdleState
{
public:
    using Pastime::Pastime;
    void Enter() override;
    void Exit() override;

private:
    Ref<RoleEventBehaviour> drinkingEventBehaviour;
};
