// Keeps the hospital clean and its machines running.
#pragma once

#include "staff/Nurse.h"

class Cleaner : public Nurse
{
public:
    void StartAI() override {}
};
