/*
 * Answers a request for a video a frame later with an ad object, and one second after that says
 * that it can be shown. Showing it opens a page that counts five seconds of real time, then
 * reports the reward and the close to the ad's listener. The page counts only while it holds a
 * listener, so taking the listener away ends the showing.
 */
#include "services/VideoNotice.h"

#include "engine/ui/FlatFigure.h"
#include "ui/UIManager.h"

#include <cmath>

static const NamedPage<UIVideoNotice> page;

namespace
{
constexpr float CachingSeconds = 1;
constexpr int AboveEverything = 7001; // lessons and the lock on all touches included
constexpr float RaysDegreesPerSecond = 36;
} // namespace

void AdLoader::LoadRewardedVideo(const AdSlot& slot, std::shared_ptr<Listener> listener) const
{
    // The lambda holds copies, so a trouble set afterwards does not change a request already made.
    Timers::NextFrame(Owner::Process(),
        [listener, trouble = trouble, code = slot.codeId]
        {
            if (trouble == Trouble::LoadError)
                return listener->OnError("no video for the slot \"" + code + "\"");
            const auto ad = std::make_shared<RewardedAd>();
            ad->breaksOff = trouble == Trouble::VideoError;
            listener->OnLoaded(ad);
            if (trouble != Trouble::NeverCached)
                Timers::After(CachingSeconds, Owner::Process(), [listener] { listener->OnCached(); });
        });
}

void RewardedAd::Show() const
{
    if (breaksOff)
        Timers::NextFrame(Owner::Process(), [told = listener] { told->OnVideoError(); });
    else
        UIManager::GetInstance().ShowPage<UIVideoNotice>(listener, {}, false);
}

void UIVideoNotice::RegisterComponents()
{
    m_uiView->isAtOnce = true;
    mia = RegistCompent<FlatFigure>("card/man");
    ring = RegistCompent<Image>("card/ring/fill");
    secondsLeft = RegistCompent<Label>("card/ring/txt_seconds");
    rays = gameObject->Find("card/rays");
    RegistCompent<Button>("btn_close")->SetOnClick([this] { End(false); });
}

void UIVideoNotice::SetOrder()
{
    gameObject->GetOrAdd<Canvas>().SetOrder(AboveEverything);
}

void UIVideoNotice::Refresh()
{
    UIBase::Refresh();
    const auto* const told = m_pageData.As<std::shared_ptr<RewardedAd::Listener>>();
    if (!told)
        return;
    listener = *told;
    start = lastTick = Clock::RealTime();
    mia->Play("aixin", true);
    ShowTime(0);
    listener->OnAdShow();
}

void UIVideoNotice::Tick()
{
    if (!listener)
        return;
    const double now = Clock::RealTime();
    // The figure is moved by hand, by the real seconds since the last tick.
    mia->Advance(float(now - std::exchange(lastTick, now)));
    ShowTime(std::min(now - start, Seconds));
    if (now - start >= Seconds)
        End(true);
}

void UIVideoNotice::ShowTime(double passed)
{
    ring->fillAmount = float(passed / Seconds);
    // Rounded up and held at 1: with 0 s passed it reads 5, with 4.2 s it reads 1, and at the full
    // 5 s still 1 instead of 0.
    secondsLeft->SetText(std::to_string(std::max(int(std::ceil(Seconds - passed)), 1)));
    rays->SetLocalDegrees({0, 0, -RaysDegreesPerSecond * float(passed)});
}

void UIVideoNotice::End(bool watched)
{
    // Emptied before anybody is told, so a further call finds no listener and the close is not
    // reported twice.
    const auto told = std::exchange(listener, nullptr);
    m_pageData = {};
    CloseMe();
    if (!told)
        return;
    if (watched)
        told->OnRewardVerify(true);
    told->OnAdClose();
}
