// Two bearers carry a casualty from the ambulance to the bed that waits for it, and go back.
#pragma once

#include "patients/PatientNavMeshAgent.h"
#include "roles/RoleAI.h"
#include "roles/RoleAnimator.h"

class Patient;
class PatientAI;

class StretcherData : public RoleData
{
public:
    void Init(int configID, RoleBase& role) override; // reserves the bed
    Ref<Patient> StretcherPatient;                    // none once it has been put down
};

class StretcherAnimator : public RoleAnimator
{
public:
    void SetStage(RoleAnimatorState state, Callback<> onDone = {}) override;
};

class StretcherNavMeshAgent : public PatientNavMeshAgent
{
public:
    void DefaultSpeedMaking() override;
    void SetRoleNavMeshAgent() override;
};

class StretcherAI : public RoleAI
{
public:
    void Init(RoleBase& role) override;
    void StartAI() override;
    void CarryTo(RoleEventBehaviour* point);
    StretcherData& Data() const { return static_cast<StretcherData&>(*m_role->GetRoleData()); }
};

class Stretcher : public RoleBase
{
public:
    using RoleBase::Init;
    void Init(int roleID, int configID, Patient& patient);
    void RegisterComponent() override;
    void StartAI() override; // and its patient, when the ambulance has opened
    void SetStretcherPatient(Patient* patient);
    void ClearStretcherPatient() { SetStretcherPatient(nullptr); }
};

// A casualty, from the ambulance until it is on its feet again.
class Patient_Stretcher_LieDown_State : public RoleState<PatientAI>
{
public:
    using RoleState::RoleState;
    void Enter() override;
    void Exit() override;

private:
    bool IsAboutMe(const Payload& payload) const;
    void OnStretcherPutPatient(const Payload& payload);
    void OnCasualtyCureICD(const Payload& payload);
    void PlayShakeAni();
    void OnCasualtyCureFinish(const Payload& payload);

    bool isUp = false;
};
