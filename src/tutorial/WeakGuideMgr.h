// Points at a button when the player has not known for a while what to do. So far it only could.
#pragma once

#include "core/Singleton.h"

enum class WeakGuideType : int
{
    Unknown,
    SidePanel,
    Promotion,
    MissionBtn,
    TrophyBtn,
    SpeedUpBtn,
    RandMission
};

class WeakGuideMgr : public Singleton<WeakGuideMgr>
{
public:
    void Init() override {}
    void RegisterWeakObject(WeakGuideType, SceneObject*) {} // the first one of a type stays
};
