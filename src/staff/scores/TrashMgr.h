// What lies about in the hospital. Nobody drops anything yet.
#pragma once

#include "core/Singleton.h"

class TrashMgr : public Singleton<TrashMgr>
{
public:
    void Init() override {}
    int GetTrashCount() const { return 0; }
};
