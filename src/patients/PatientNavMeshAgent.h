// How fast a patient walks and drives, and where. Ambulance, stretcher and award car move by the same settings.
#pragma once

#include "roles/RoleNavMeshAgent.h"

class PatientNavMeshAgent : public RoleNavMeshAgent
{
public:
    void SetPatientInfo(float speed); // on foot
    void DefaultSpeedMaking() override;
    void SetGuideRole(); // the first lesson does not keep the player waiting
    void SetRecoveryWlakNavMeshAgent(float speed);

    void SetCarInfo(); // on the road, with the body of a car
    void SetCarNavMeshAgent();
    void SetGuideCar();

    virtual void SetSkinnedMeshRenderer(bool show); // of a person; a vehicle stays in sight

protected:
    float defaultSpeed = 2;
};
