// Chooses where the next newcomer appears: on foot or by car, and out of the player's sight where it can.
#pragma once

#include "roles/points/RoleEventBehaviour.h"

#include <vector>

// None, where the scene has no such place.
class PatientBirthCtrl
{
public:
    void Init(); // once the scene is there; again does nothing
    void Clear();

    RoleEventBehaviour* GetBirthEventBehaviour(); // of the next patient: every third comes by car, while there is room to park
    RoleEventBehaviour* GetPatientBirthEvent();   // the hidden ones in turn
    RoleEventBehaviour* GetCarBirthEvent();       // the same one, until the player looks at it

private:
    size_t patientBirthIndex = 0, carBirthIndex = 0;
    int creatNum = 0;
    bool sorted = false;
};
