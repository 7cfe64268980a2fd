// Where pages ask for the video that earns a reward.
#pragma once

#include "engine/objects/Owner.h"

enum class VideoEventType : int;

class ThirdPartMgr
{
public:
    // Told once whether the reward was earned, when the game runs again. Never told when there was no video to show, or when
    // somebody else asked meanwhile.
    static void ShowRewardedAd(Callback<bool> callback);
    // The same as most pages want it: the analytics hear of its start and end, and a video that earns nothing leaves a line in
    // the log.
    static void WatchVideo(VideoEventType kind, Callback<> reward, const char* logOnFailure);
    static void ShowInterstitialAd(Callback<bool> onAdClose); // there are none: at most every five seconds it says so

private:
    inline static double LastPlayInterstitialAdTime = 0;
};
