// Red dots on buttons: something waits there.
#pragma once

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
