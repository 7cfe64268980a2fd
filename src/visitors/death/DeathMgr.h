// Sends the death figure.
#pragma once

#include "core/Singleton.h"

class DeathMgr : public Singleton<DeathMgr>
{
public:
    void Init() override {}
};
