// Fingers that show the player where to tap. There are none yet.
#pragma once

#include "core/Singleton.h"

class GuideFingerMgr : public Singleton<GuideFingerMgr>
{
public:
    void Init() override {}
    void StopAllFingers() {}
};
