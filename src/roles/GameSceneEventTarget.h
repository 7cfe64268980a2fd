// All places where somebody stands, sits, waits or works. Nobody waits yet.
#pragma once

#include "base/GameEnums.h"
#include "core/Singleton.h"

class GameSceneEventTarget : public SingletonMono<GameSceneEventTarget>
{
public:
    int WaitQueueLength(DepartmentType) const { return 0; } // at the department's first desk
};
