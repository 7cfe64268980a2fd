// Videos that a player watches for a reward. There are none yet.
#pragma once

#include "core/Singleton.h"

class ThirdPartTTAds : public Singleton<ThirdPartTTAds>
{
public:
    void Init() override {}
    void LoadExpressRewardAd() {}
};
