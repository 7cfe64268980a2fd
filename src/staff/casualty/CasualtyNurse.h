// Treats whoever the ambulance brings.
#pragma once

#include "staff/Nurse.h"

class CasualtyNurse : public Nurse
{
public:
    void StartAI() override {}
};
