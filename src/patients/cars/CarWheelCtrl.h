// A patient's car, which answers a tap.
#pragma once

#include "engine/objects/SceneObject.h"

class CarWheelCtrl : public Component
{
public:
    void Click();
};
