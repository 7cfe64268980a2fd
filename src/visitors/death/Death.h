// The death figure: walks the halls and takes whom it touches there, three at most. Each tap saves one of them.
#pragma once

#include "engine/time/Clock.h"
#include "roles/RoleAI.h"
#include "roles/RoleAnimator.h"

class DeathData : public RoleData
{
public:
    void Init(int configID, RoleBase& role) override;

    Ticks LastKillTime = 0; // until then it kills nobody
    int CanKillCount = 0;
};

// The values of its "Action".
namespace DeathAnimatorType
{
enum : int
{
    IdleWalk,
    Attack,
    Laugh,
    Appear,
    Disappear
};
}

class DeathAnimator : public RoleAnimator
{
public:
    void SetStage(RoleAnimatorState state, Callback<> onDone = {}) override;
};

class Death : public RoleBase
{
public:
    void RegisterComponent() override;
    DeathData& GetDeathData() const { return static_cast<DeathData&>(*roleData); }

private:
    static void OnAttackingCallback(int moment);
};

class DeathAI : public RoleAI
{
public:
    void Init(RoleBase& role) override;
    void StartAI() override;
    void ClickRole() override;
    void ChangeThink() override;
    bool IsThinkState() const override;

    Death& GetDeath() const { return static_cast<Death&>(*m_role); }
    void MinusCanKillCount();
    void KillPatientFinish();
    void StandAskew();
    void Leave();

private:
    void StartDeathAI();
    void AddKillCount();
    void OnAttackSphere(RoleBase& role);
};
