// What hangs over heads: bars, moods, talk, floating amounts.
#pragma once

#include "core/Singleton.h"

class RoleTitleMgr : public Singleton<RoleTitleMgr>
{
public:
    void Init() override {}
    void Clear() {}
};
