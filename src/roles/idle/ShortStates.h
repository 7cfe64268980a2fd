// Three short scenes: a stroll through the hall, the fright of a ghost, and the start that a tap gives.
#pragma once

#include "roles/idle/IdleState.h"

class Role_StrollState : public IdleState
{
public:
    using Pastime::Pastime;
    void Enter() override;
};

class Role_ScareState : public IdleState
{
public:
    using Pastime::Pastime;
    void SetGhost(RoleBase& frightening) { ghost = frightening; }
    void Enter() override;
    void Exit() override;

private:
    void TakeFright();
    void Escape();
    void RunTo(Vec3 refuge);
    void StopRunning();
    void HoldHead();

    Ref<RoleBase> ghost;
    bool isMove = false;
};

class Role_ClickRoleState : public IdleState
{
public:
    using Pastime::Pastime;
    void Enter() override;

private:
    void Start();
};
