// Red dots on buttons: something waits there. So far nothing does.
#pragma once

#include "core/Singleton.h"

enum class RedDotType : int
{
    Unkonwn,
    SidePanel,
    SignIn,
    Slot,
    Setting,
    Help,
    Event,
    Map,
    Promotion,
    Surgery,
    Illustrate,
    Trophy,
    Mission,
    Project,
    SpeedUp
};

class RedDotMgr : public Singleton<RedDotMgr>
{
public:
    void Init() override {}
    void RegisterSystemEvent() {}
    void RegisterRedDot(RedDotType, SceneObject*) {} // several for Event, one for every other type
    void UpdateRedDot(RedDotType) {}
    void UpdateAllRedDots() {}
    bool GetRedDotResult(RedDotType) const { return false; }
};
