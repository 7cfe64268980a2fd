// Daily and weekly missions.
#pragma once

#include "core/Singleton.h"

class MissionsMgr : public Singleton<MissionsMgr>
{
public:
    void Init() override {}
    void CheckToResetMissionData() {}
    void UpdateUncontinuableMissions() {} // those that can go no further count as done
};
