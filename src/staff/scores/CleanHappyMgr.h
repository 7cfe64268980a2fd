// Keeps the hospital's hygiene and praise by its rules.
#pragma once

#include "core/Singleton.h"

class CleanHappyMgr : public Singleton<CleanHappyMgr>
{
public:
    void Init() override {}
};
