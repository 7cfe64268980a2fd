/*
 * Runs three pages around buffs: one that lights the earned stars, one that announces halved fees,
 * and one that sells faster cures. The first two only close with a result, or without one, and
 * their static methods carry out the effect on the player. The third pays out while it stays open
 * and counts the remaining time each second. Rewards for videos come through callbacks that are
 * tied to the page's object.
 */
#include "progression/offers/BuffPages.h"

#include "core/AnimationTools.h"
#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "core/GameTool.h"
#include "core/ResourceMgr.h"
#include "core/SoundMgr.h"
#include "engine/ui/FlatFigure.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/HistoryMgr.h"
#include "progression/offers/GameEventMgr.h"
#include "services/TAEvents.h"
#include "services/ThirdPartMgr.h"
#include "ui/PromptText.h"
#include "ui/UIManager.h"

static const NamedPage<UIGetBuff> starPage;
static const NamedPage<UIGetDebuff> lowPraisePage;
static const NamedPage<UISpeedUp> speedUpPage;

namespace
{
void DoNothing(const std::string&) {} // a button that is there for a lesson to point at

// The cast drops the fraction: a factor of 1.5 on a cost of 25 gives 37. Label and purchase both
// ask here.
int SpeedUpPrice()
{
    return int(CSUtils::GetCostDiamondScaleFactor() * float(GameDefine::SpeedUpCureCost));
}
} // namespace

// ---- A star -----------------------------------------------------------------------------------------------------------------

void UIGetBuff::RegisterComponents()
{
    for (int star = 1; star <= GameDefine::MaxStarCount; ++star)
        m_badgeIcons.emplace_back(gameObject->Find("bgImage/item_bg/reward0" + std::to_string(star) + "/icon_highlight"));
    RegistBtnAndClick("bgImage/txt_reward_bg", DoNothing, false);
    RegistBtnAndClick("bgImage/item_bg", DoNothing, false);
    RegistBtnAndClick("bgImage/buttons/btn_claim", [this](const std::string&) { CloseMe(); });
    RegistBtnAndClick("bgImage/buttons/btn_double",
        [this](const std::string&)
        {
            // A watched video closes the page with twice the usual minutes as its result, while
            // the plain claim closes it without one.
            ThirdPartMgr::WatchVideo(VideoEventType::SpeedCure_video,
                Owned(Owner(gameObject), [this] { CloseWith(2 * GameDefine::SpeedCureBuffTime); }), "双倍加速视频失败");
        });
}

void UIGetBuff::RegisterEvents()
{
    EventBus::Register(GameEvent::StarChanged, this, &UIGetBuff::OnStarChanged);
}

void UIGetBuff::Refresh()
{
    UIBase::Refresh();
    if (lit.Token()) // shown again while it is open
        UpdateHightIcons();
    else
        PutOutStars();
}

// This page speaks for every star that is earned while it is open.
void UIGetBuff::OnStarChanged(const Payload&)
{
    // Before OnOpened has lit the stars there is no token, and a change then needs no work, as
    // OnOpened reads the current number.
    if (lit.Token())
        UpdateHightIcons();
}

void UIGetBuff::OnOpened()
{
    UIBase::OnOpened();
    UpdateHightIcons();
}

void UIGetBuff::OnClosed()
{
    UIBase::OnClosed();
    PutOutStars();
}

// Ends the lifetime first, so that a burst still waiting for its timer cannot place another
// effect, and then gives back all effects. Scales are reset because a star may be stopped in the
// middle of its pop.
void UIGetBuff::PutOutStars()
{
    lit.End();
    for (const Ref<SceneObject>& effect : std::exchange(m_effectList, {}))
        ResourceMgr::GetInstance().Recycle(effect.Get());
    for (const Ref<SceneObject>& star : m_badgeIcons)
    {
        Tweens::Stop(*star);
        star->SetLocalScale(Vec3(1));
        star->SetActive(false);
    }
}

void UIGetBuff::UpdateHightIcons()
{
    PutOutStars();
    lit.Begin();
    const int stars = PlayerMgr::GetInstance().GetCurrnetStar(); // none when midnight has just taken them
    // Stars before the newest get their lasting effect at once, and the newest pops up and bursts
    // first. With 3 stars, 1 and 2 glow and 3 pops; with 0, all stay hidden.
    for (int number = 1; const Ref<SceneObject>& star : m_badgeIcons)
    {
        star->SetActive(number <= stars);
        if (number < stars)
            PlaceEffect(EffectName::Fx_Ui_GetBuffStar_02, *star);
        else if (number == stars)
            Game::GameTool::PlayScaleAnimale(
                *star, 1.5f, 0.4f, 0.1f, [this, star] { ShowExplodeEffect(*star); }, Ease::OutSine, Ease::InSine);
        ++number;
    }
}

void UIGetBuff::ShowExplodeEffect(SceneObject& star)
{
    SoundMgr::Play(SoundName::right);
    const Ref<SceneObject> burst = PlaceEffect(EffectName::Fx_Ui_GetBuffStar_01, star);
    // After a second the burst gives way to the lasting effect. The timer hangs on the stars'
    // lifetime, so a restart or a closed page drops it, and PutOutStars then takes the burst from
    // the list.
    Timers::After(1, lit,
        [this, &star, burst]
        {
            PlaceEffect(EffectName::Fx_Ui_GetBuffStar_02, star);
            // It has to leave the list before it is recycled, or PutOutStars would recycle it
            // again.
            std::erase(m_effectList, burst);
            ResourceMgr::GetInstance().Recycle(burst.Get());
        });
}

SceneObject* UIGetBuff::PlaceEffect(EffectName name, SceneObject& star)
{
    SceneObject* const effect = ResourceMgr::GetInstance().LoadEffect(name);
    if (!effect)
        return nullptr;
    // Placed beside the star and not under it, so the star's changing scale does not distort the
    // effect.
    effect->SetParent(star.Parent());
    effect->GetOrAdd<EffectAudoOrder>().SetOrder();
    effect->SetLocalPosition(star.LocalPosition());
    effect->SetLocalScale(Vec3(1));
    m_effectList.emplace_back(effect);
    return effect;
}

void UIGetBuff::GetSpeedCureReward(int minutes)
{
    PlayerMgr& player = PlayerMgr::GetInstance();
    player.AddSpeedCureTime(float(minutes));
    // The price grows with the stars: 1 star costs 3000 praise, 3 stars cost 5000.
    player.MinusHappy(player.GetCurrnetStar() * 1000 + 2000, 0);
}

// ---- Low praise -------------------------------------------------------------------------------------------------------------

void UIGetDebuff::RegisterComponents()
{
    RegistBtnAndClick("bgImage/txt_debuff_bg", DoNothing, false);
    RegistBtnAndClick("bgImage/buttons/btn_ok", [this](const std::string&) { CloseMe(); });
    RegistBtnAndClick("bgImage/buttons/btn_cancel",
        [this](const std::string&)
        {
            ThirdPartMgr::WatchVideo(
                VideoEventType::CancelDebuff_video, Owned(Owner(gameObject), [this] { CloseWith(false); }), "加载视频失败");
        });
}

void UIGetDebuff::ApplyDebuffEffect(bool debuff)
{
    constexpr int FirstPraise = 2000, MoreEachTime = 1000, TimesThatCount = 2; // of a day
    PlayerMgr& player = PlayerMgr::GetInstance();
    if (debuff)
        player.AddReduceRevenues(GameDefine::ReduceRevenuesBuffTime);
    else
        HistoryMgr::GetInstance().AddHistoryCount(HistoryType::ReduceRevenueBuff, 1);
    // Read before the count goes up at the end: the first time gives 2000 praise, the second 3000,
    // and the third and later ones 4000.
    const int timesBefore = std::clamp(player.GetReduceRevenuesCount(), 0, TimesThatCount);
    player.AddHappy(FirstPraise + timesBefore * MoreEachTime, DepartmentType::All);
    player.AddReduceRevenuesCount();
}

// ---- Speeding up ------------------------------------------------------------------------------------------------------------

void UISpeedUp::RegisterComponents()
{
    UIBase::RegisterComponents();
    bar = RegistCompent<Slider>("bgImage/slider_time");
    time = RegistCompent<Label>("bgImage/slider_time/txt_time");
    figure = RegistCompent<FlatFigure>("bgImage/man");
    RegistCompent<Label>("bgImage/buttons/btn_diamond/num")->SetText("x" + std::to_string(SpeedUpPrice()));
    RegistBtnAndClick("bgImage/buttons/btn_diamond", [this](const std::string&) { OnBtnDiamond(); });
    RegistBtnAndClick("bgImage/buttons/btn_video", [this](const std::string&) { OnBtnVideo(); });
}

void UISpeedUp::Refresh()
{
    UIBase::Refresh();
    UpdateCdTime();
    // The page may be shown again without closing, and two timers would then run side by side.
    m_speedDisposal.Cancel();
    m_speedDisposal = Timers::Every(1, Owner(gameObject), [this] { UpdateCdTime(); });
    figure->PlayThenIdle("aixin");
}

void UISpeedUp::OnClosed()
{
    UIBase::OnClosed();
    m_speedDisposal.Cancel();
}

void UISpeedUp::UpdateCdTime()
{
    const int seconds = GameEventMgr::GetInstance().SecondsLeft(GameEventType::SpeedCureTime);
    time->SetText(CSUtils::ChageSecondsToMinutes(seconds));
    // The maximum is in minutes and is turned into seconds, so half of it left fills half the bar.
    bar->SetValue(float(seconds) / (GameDefine::MaxBtnSpeedCureBuffTime * GameDefine::Minute));
}

void UISpeedUp::OnBtnDiamond()
{
    // Payment and reward run inside one InOneSave call, and the minutes are added only if the
    // diamonds could be taken.
    PlayerMgr::GetInstance().InOneSave(
        [this]
        {
            if (PlayerMgr::GetInstance().ConsumeDiamond(SpeedUpPrice()))
                GetSpeedCureReward();
        });
}

void UISpeedUp::OnBtnVideo()
{
    const auto reward = [this]
    {
        GetSpeedCureReward();
        SoundMgr::Play(SoundName::ui_get_reward);
    };
    ThirdPartMgr::WatchVideo(VideoEventType::BtnSpeedCure_video, Owned(Owner(gameObject), reward), "观看免费领取加速视频失败");
}

void UISpeedUp::GetSpeedCureReward()
{
    PlayerMgr::GetInstance().AddSpeedCureTime(GameDefine::BtnSpeedCureBuffTime);
    PromptText::CreatePromptText("qm_tip10");
    UpdateCdTime();
}
