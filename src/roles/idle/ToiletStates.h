// A visit to the toilet, and washing hands: walk to a free one for one's own sex, use it, leave it to the next.
#pragma once

#include "roles/idle/IdleState.h"

class Role_ToiletState : public IdleActivity
{
public:
    explicit Role_ToiletState(RoleAI& ai);
    void Enter() override;
    void Exit() override;
};

class Role_WashState : public IdleActivity
{
public:
    explicit Role_WashState(RoleAI& ai);
    void Enter() override;
    void Exit() override;
};
