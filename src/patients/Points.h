// The hospital's places and queues, which a patient asks at every step.
#pragma once

#include "roles/points/GameSceneEventTarget.h"

inline GameSceneEventTarget& Points()
{
    return *GameSceneEventTarget::GetInstance();
}
