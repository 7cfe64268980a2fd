// The chest that fills while the game is played. So far it stands there closed.
#pragma once

#include "engine/objects/SceneObject.h"

class TimeTuresure : public Component
{
};
