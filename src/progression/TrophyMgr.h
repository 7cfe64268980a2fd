// Long-term achievements. So far only their counts are kept.
#pragma once

#include "core/Singleton.h"

class TrophyMgr : public Singleton<TrophyMgr>
{
public:
    void Init() override {}
    // TrophyType, and the DepartmentType that alone counts or All; ignored when there is no such trophy.
    void AddTrophyCount(int type, int subType, int count);
    int GetAvailableItemCount() const { return 0; } // rewards that can be claimed
};
