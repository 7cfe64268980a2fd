// Sends the spy.
#pragma once

#include "core/Singleton.h"

class SpyMgr : public Singleton<SpyMgr>
{
public:
    void Init() override {}
};
