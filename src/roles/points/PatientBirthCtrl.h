// Where the next one appears: every third patient in a car, and nobody before the player's eyes if it can be helped.
#pragma once

#include "roles/points/GameSceneEventTarget.h"

class PatientBirthCtrl
{
public:
    void Init();
    RoleEventBehaviour* GetBirthEventBehaviour(); // of the next patient
    RoleEventBehaviour* GetPatientBirthEvent();   // each in turn
    RoleEventBehaviour* GetCarBirthEvent();       // the same one until it is seen
    void Clear();

private:
    GameSceneEventTarget::Points PatientBirthEventBehaviour, CarBirthEventBehaviour; // nearest to the reception first
    size_t m_patientBirthIndex = 0, m_carBirthIndex = 0;
    int creatNum = 0;
};
