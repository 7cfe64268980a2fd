// Brings somebody who cannot walk: parks, opens its doors, waits for its stretcher to come back, and drives off.
#pragma once

#include "roles/RoleAI.h"
#include "roles/RoleAnimator.h"

class Stretcher;

enum class AmbulanceAnimatorState : int
{
    Idle,
    OpenDoor
};

class AmbulanceData : public RoleData
{
public:
    void Init(int configID, RoleBase& role) override;
    Ref<Stretcher> stretcher;
};

class AmbulanceAnimator : public RoleAnimator
{
public:
    void Init(RoleBase* role) override;
    using RoleAnimator::SetStage;
    void SetStage(AmbulanceAnimatorState state, Callback<> onDone = {}); // swings its rear doors
};

class AmbulanceAI : public RoleAI
{
public:
    void Init(RoleBase& role) override;
    void StartAI() override;
    void DriveTo(RoleEventBehaviour* point);
};

class Ambulance : public RoleBase
{
public:
    void Init(int roleID, int configID) override;
    void RegisterComponent() override;
    void StartAI() override;
    void SetStretcher(Stretcher* stretcher);
    void ClearStretcher() { SetStretcher(nullptr); }
    Stretcher* GetStretcher() const;
};
