// A coin that lies about until somebody picks it up.
#pragma once

#include "engine/objects/SceneObject.h"

class PatientMoneyItem : public Component
{
public:
    int Money = 0;
    void Click();
};
