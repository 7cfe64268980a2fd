/*
 * Shows videos for a reward and tells the asker whether it was earned. A request stores its
 * callback and opens a waiting page; a video at hand is shown at once, otherwise one is loaded and
 * shown when cached, provided the page is still open. When the video ends, ShowAdFinish lets the
 * game go on, answers the callback and loads the next one ahead. These steps share the callback,
 * the ad and isOnScreen, so the order in which they change matters.
 */
#include "services/ThirdPartTTAds.h"

#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "core/SoundMgr.h"
#include "engine/device/Device.h"
#include "services/ThirdPartMgr.h"
#include "services/ThirdPartTAEventTool.h"
#include "ui/PromptText.h"
#include "ui/UIManager.h"

static const NamedPage<UIWaitAd> page;

namespace
{
constexpr float LongestWait = 5;      // seconds of play
constexpr double InterstitialGap = 5; // the same

UIWaitAd* OpenWaitPage()
{
    auto* const wait = UIManager::GetInstance().GetPage<UIWaitAd>();
    return wait && wait->IsActive() ? wait : nullptr;
}

void StopTheGame(bool stop)
{
    Clock::SetTimeScale(stop ? 0 : 1);
    if (SoundMgr* const sounds = SoundMgr::Inst())
        stop ? sounds->Pause() : sounds->Resume();
}
} // namespace

// ---- Asking ---------------------------------------------------------------------------------------------------------------

void ThirdPartMgr::ShowRewardedAd(Callback<bool> callback)
{
    Errors::Note("ShowRewardedAd Linux");
    if (GameDefine::Only_Support_TTAds)
        ThirdPartTTAds::ShowRewardedAd(std::move(callback));
}

void ThirdPartMgr::WatchVideo(VideoEventType kind, Callback<> reward, const char* logOnFailure)
{
    ThirdPartTAEventTool::GetInstance().StartVideoEvent(kind);
    // logOnFailure is kept as a pointer until the answer comes, so the text must outlive this
    // call, as a literal does.
    ShowRewardedAd(Owned(Owner::Process(),
        [=](bool earned)
        {
            if (!earned)
                return Errors::Note(logOnFailure);
            ThirdPartTAEventTool::GetInstance().EndVideoEvent(kind);
            reward();
        }));
}

void ThirdPartMgr::ShowInterstitialAd(Callback<bool> onAdClose)
{
    // The last time begins at 0, so the first five seconds are too soon as well. After one at 12,
    // a call at 16 is dropped without telling its callback, and one at 17 goes through.
    if (Clock::GameTime() - LastPlayInterstitialAdTime < InterstitialGap)
        return;
    LastPlayInterstitialAdTime = Clock::GameTime();
    Errors::Note("no video between the pages, the game goes on");
    if (!GameDefine::Only_Support_TTAds && !GameDefine::Only_Support_MopubAds)
        onAdClose(true);
}

void ThirdPartTTAds::ShowRewardedAd(Callback<bool> callback)
{
    GetInstance().RewardAdBack = std::move(callback);
    GetInstance().ShowExpressRewardAd();
}

void ThirdPartTTAds::ShowRewardAd()
{
    // Without closing first, ShowADWait would find the page open and keep the old timer.
    CloseADWait();
    ShowExpressRewardAd();
}

void ThirdPartTTAds::ShowExpressRewardAd()
{
    // Readiness is asked before isOnScreen is set: a video still loading must not claim the
    // screen, and just gets the waiting page.
    if (!rewardAd)
    {
        Errors::Warn("请先加载广告");
        LoadExpressRewardAd();
    }
    else if (rewardAd->isReady && !std::exchange(isOnScreen, true)) // two loads under way both say that it is ready
    {
        isCanGive = false;
        rewardAd->Show();
    }
    ShowADWait();
}

// ---- Showing --------------------------------------------------------------------------------------------------------------

struct ThirdPartTTAds::RewardAdInteractionListener : RewardedAd::Listener
{
    explicit RewardAdInteractionListener(ThirdPartTTAds& example) : example(example) {}
    void OnAdShow() override { StopTheGame(true); }
    // One yes is enough; a later no does not take it back. It must come before the video closes,
    // when the verdict is passed on.
    void OnRewardVerify(bool verified) override { example.isCanGive |= verified; }
    void OnAdClose() override { example.ShowAdFinish(example.isCanGive); }
    void OnVideoError() override
    {
        Errors::Warn("the video broke off, the game goes on");
        example.ShowAdFinish(example.isCanGive);
    }
    ThirdPartTTAds& example;
};

void ThirdPartTTAds::ShowAdFinish(bool earned)
{
    StopTheGame(false);
    CloseADWait();
    // Both are cleared before the callback runs, so a request made in it starts a load rather than
    // touching the finished video.
    isOnScreen = false;
    rewardAd = nullptr;
    const Callback<bool> callback = std::exchange(RewardAdBack, {}); // it may ask for the next video
    Guard("reward of a video", [&] { callback(earned); });
    LoadExpressRewardAd();
    if (earned)
        Send<GameEvent::PlayVideoComplete>("");
}

// ---- Loading --------------------------------------------------------------------------------------------------------------

struct ThirdPartTTAds::RewardVideoAdListener : AdLoader::Listener
{
    explicit RewardVideoAdListener(ThirdPartTTAds& example) : example(example) {}
    void OnError(const std::string& message) override
    {
        Errors::Warn("OnRewardError: " + message);
        if (UIWaitAd* const wait = OpenWaitPage())
            wait->HideAndShowText();
    }
    void OnLoaded(std::shared_ptr<RewardedAd> ad) override
    {
        ad->listener = std::make_shared<RewardAdInteractionListener>(example);
        example.rewardAd = std::move(ad);
    }
    void OnCached() override
    {
        if (!example.rewardAd)
            return;
        example.rewardAd->isReady = true;
        example.OnLoadFinish();
    }
    ThirdPartTTAds& example;
};

struct ThirdPartTTAds::ExpressRewardVideoAdListener : RewardVideoAdListener
{
    using RewardVideoAdListener::RewardVideoAdListener;
    void OnCached() override { Errors::Note("an express video is cached, and is not shown by itself"); }
};

void ThirdPartTTAds::LoadExpressRewardAd()
{
    // Warns that a video is already loaded: no other is fetched while one is held.
    if (rewardAd)
        return Errors::Warn("广告已经加载");
    const AdSlot slot{.codeId = Preferences::Text("AdSlotId"), .userId = ThirdPartTAEventTool::GetInstance().GetDeviceId()};
    AdNative().LoadRewardedVideo(slot, std::make_shared<RewardVideoAdListener>(*this));
}

void ThirdPartTTAds::OnLoadFinish()
{
    // A request that has waited too long has lost its page, so the video is kept for the next one
    // instead of bursting into play.
    if (RewardAdBack && OpenWaitPage())
        ShowExpressRewardAd();
}

// ---- Waiting --------------------------------------------------------------------------------------------------------------

void ThirdPartTTAds::ShowADWait()
{
    if (OpenWaitPage())
        return;
    UIManager::GetInstance().ShowPage<UIWaitAd>({}, {}, false); // at once: no answer may come before it can be closed
    // A page closed by HideAndShowText leaves its timer running. After a failure at second 1 and a
    // new request at 3, the old timer would end the new wait at 5, after two seconds.
    idDisposable.Cancel();
    idDisposable = Timers::After(LongestWait, Owner::Process(), [this] { OnWaitOver(); });
}

void ThirdPartTTAds::OnWaitOver()
{
    UIWaitAd* const wait = OpenWaitPage();
    // While a video is on screen the page stays, and ShowAdFinish closes it. With nobody to
    // answer, it closes without the message.
    if (wait && !isOnScreen)
        RewardAdBack ? wait->HideAndShowText() : wait->CloseMe();
}

void ThirdPartTTAds::CloseADWait()
{
    UIManager::GetInstance().Close<UIWaitAd>();
    idDisposable.Cancel();
}

// It stands in the way from this very frame on, or a double tap would ask for a second video.
void UIWaitAd::OnOpened()
{
    UIBase::OnOpened();
    SetOrder();
    gameObject->Get<Canvas>()->isUnseen = false;
}

void UIWaitAd::HideAndShowText()
{
    // The stored callback is left alone; a new request replaces it.
    CloseMe();
    PromptText::CreatePromptText("AD_Fail");
}
