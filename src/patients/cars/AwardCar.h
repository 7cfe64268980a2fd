// A car that parks where it must not. The player's tap is its fine.
#pragma once

#include "roles/RoleAI.h"
#include "roles/RoleAnimator.h"

class AwardCarData : public RoleData
{
public:
    void Init(int configID, RoleBase& role) override; // takes its parking place
};

class AwardCarAnimator : public RoleAnimator
{
public:
    void SetStage(RoleAnimatorState state, Callback<> onDone = {}) override;
};

class AwardCarAI : public RoleAI
{
public:
    void Init(RoleBase& role) override;
    void StartAI() override;
    void ClickRole() override;
    void ClickCar(); // pays once

private:
    void StartPatientAI();

    bool isFined = false;
};

class AwardCar : public RoleBase
{
public:
    void Init(int roleID, int configID) override;
    void RegisterComponent() override;
    void StartAI() override;
};
