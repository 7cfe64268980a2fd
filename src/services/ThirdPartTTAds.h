// Keeps one video ready, stops the game while it is shown, and tells whoever asked how it went.
#pragma once

#include "core/Singleton.h"
#include "engine/time/Timers.h"
#include "services/VideoNotice.h"

class ThirdPartTTAds : public Singleton<ThirdPartTTAds>
{
public:
    void Init() override {}
    static void ShowRewardedAd(Callback<bool> callback); // in place of the request before, which is never answered
    void LoadExpressRewardAd();                          // unless one is held
    void LoadRewardAd() { LoadExpressRewardAd(); }
    void ShowRewardAd(); // for the request that is pending, with a wait that begins anew
    void ShowAdFinish(bool earned);
    void ShowADWait();
    void CloseADWait();
    bool IsCanGive() const { return isCanGive; }
    AdLoader& AdNative() { return adNative; }

private:
    struct RewardVideoAdListener;
    struct ExpressRewardVideoAdListener;
    struct RewardAdInteractionListener;
    void ShowExpressRewardAd();
    void OnLoadFinish();
    void OnWaitOver();

    AdLoader adNative;
    std::shared_ptr<RewardedAd> rewardAd;
    Callback<bool> RewardAdBack;
    Subscription idDisposable; // the end of the wait
    bool isCanGive = false, isOnScreen = false;
};

// A turning wheel that takes all touches until the video is there.
class UIWaitAd : public UIBase
{
public:
    void HideAndShowText();

protected:
    void RegisterComponents() override { m_uiView->isAtOnce = true; }
    void OnOpened() override;
};
