/*
 * Runs a chest that opens after a wait, one table row after another, and begins again at the first
 * row on a new day. StartTimeTuresure checks the day and hands over to SetTimeTuresure, which
 * loads the wait of the saved level's row into second; Interval counts it down and SetTimeText
 * lights the chest at 0. A click only shows the rewards page: the level rises when GetRewardFinish
 * comes back, and that starts the next wait. While IsCanStart is false, a start only hides the
 * chest.
 */
#include "progression/rewards/TimeTuresure.h"

#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "core/ResourceMgr.h"
#include "data/ItemConfig.h"
#include "engine/ui/Widgets.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/rewards/RewardTiles.h"
#include "tutorial/GuideMgr.h"
#include "ui/ButtonCtrl.h"
#include "ui/UIManager.h"

namespace
{
constexpr const char* RewardsPage = "UIGetRewards";

TimeTuresureData& Record()
{
    return PlayerMgr::GetInstance().TimeTuresure();
}
const Config::OnlineCell* CurrentRow() // none after the last chest of the day
{
    return Config::OnlineConfig::getInstace().getCell(Record().Level);
}
} // namespace

void TimeTuresure::OnCreate()
{
    m_btn = ButtonCtrl::GetInstance().RegistBtnAndClick(&Object(), "bg/turesure", [this](const std::string&) { BtnClick(); });
    m_time = Object().Find("timebase/txt_time")->Get<Label>();
    m_time->SetText("");
    effectObject = Object().Find("bg/img_light_bg");
    EventBus::Register(GameEvent::SwitchLanguage, this, &TimeTuresure::OnSwitchLanguage);
    EventBus::Register(GameEvent::GetRewardFinish, this, &TimeTuresure::OnGetRewardFinish);
    EventBus::Register(GameEvent::StartGuide, this, &TimeTuresure::OnStartGuide);
    EventBus::Register(GameEvent::EndGuide, this, &TimeTuresure::OnEndGuide);
    EventBus::Register(GameEvent::DebugTimeTuresureAddSpeed, this, &TimeTuresure::DebugAddSpeed);
}

void TimeTuresure::OnFirstFrame()
{
    Timers::After(0.1f, Owner(this), [this] { StartTimeTuresure(); });
}

// ---- Filling ----------------------------------------------------------------------------------------------------------------

bool TimeTuresure::IsSameDay()
{
    return CSUtils::IsInSameDay(Record().LastStartTime, Clock::Now());
}

void TimeTuresure::StartTimeTuresure()
{
    Object().SetActive(IsCanStart);
    if (!IsCanStart)
        return;
    if (!IsSameDay())
    {
        // Today's time goes in with the level, so IsSameDay holds again and Interval does not
        // start the day anew every second.
        Record() = {1, Clock::Now()};
        // With the page still up at midnight, the next GetRewardFinish belongs to the old day. The
        // flag makes OnGetRewardFinish swallow it; otherwise today would go on at level 2.
        isYesterdaysOpen = UIManager::GetInstance().IsActive(RewardsPage);
    }
    // Must come before SetTimeTuresure: a row with a wait of 0 lights the chest there at once.
    SetShowEffect(false);
    SetTimeTuresure();
}

void TimeTuresure::SetTimeTuresure()
{
    if (!iDisposable.IsActive()) // after the last chest, too: it sees midnight come
        iDisposable = Timers::Every(1, Owner(this), [this] { Interval(); });
    const Config::OnlineCell* const row = CurrentRow();
    if (!row)
        return Object().SetActive(false);
    m_btn->Get<Image>()->SetSprite(ResourceMgr::GetInstance().LoadSprite(AtlasType::main, row->icon));
    // The wait lives only in this component, so a new one gives the saved level its full time
    // again.
    second = row->time * GameDefine::Minute;
    SetTimeText();
}

void TimeTuresure::Interval()
{
    if (second > 0)
    {
        --second;
        SetTimeText();
    }
    if (!IsSameDay())
        StartTimeTuresure();
}

void TimeTuresure::SetTimeText()
{
    if (second != 0)
        return m_time->SetText(CSUtils::ChageSecondsToMinutes(second));
    TextExtension::SetText(m_time.Get(), "h_timeturesure_01");
    SetShowEffect(true);
}

void TimeTuresure::SetShowEffect(bool show)
{
    effectObject->SetActive(show);
    m_time->Object().Parent()->Get<Image>()->SetStyle(show ? "pill.green" : "pill.ink");
    WiggleWhileWaiting(m_btn->Object(), show);
}

void TimeTuresure::DebugAddSpeed(const Payload&)
{
    // A wait of 700 falls to 100, one of 300 to 5, and Interval counts down the rest.
    second = std::max(5, second - 600);
}

// ---- Opening ----------------------------------------------------------------------------------------------------------------

std::vector<int> TimeTuresure::GetRewardIDs() const
{
    std::vector<int> ids;
    if (const Config::OnlineCell* const row = CurrentRow())
        ids = {row->item_id01, row->item_id02, row->item_id03};
    std::erase_if(ids, [](int id) { return id <= 0; });
    return ids;
}

void TimeTuresure::BtnClick()
{
    if (second != 0 || GuideMgr::GetInstance().IsGuide())
        return;
    // The page opened now is today's, so its end has to raise the level.
    isYesterdaysOpen = false;
    UIManager::GetInstance().ShowPage(RewardsPage, GetRewardIDs());
}

void TimeTuresure::OnGetRewardFinish(const Payload&)
{
    if (std::exchange(isYesterdaysOpen, false))
        return;
    // Loads the wait of the row just opened. If the next level has no row, the second call returns
    // before it touches second, and this value stays.
    SetTimeTuresure();
    Record().Level = CSUtils::AddSaturated(Record().Level, 1);
    StartTimeTuresure();
}

// ---- Lessons ----------------------------------------------------------------------------------------------------------------

void TimeTuresure::OnStartGuide(const Payload& payload)
{
    m_btn->enabled = false;
    if (payload.Get(0, GuideType::None) != GuideType::WelcomeNew)
        return;
    IsCanStart = false;
    Object().SetActive(false); // the welcome may come after its first start
}

void TimeTuresure::OnEndGuide(const Payload& payload)
{
    m_btn->enabled = true;
    // A chest that was not held back gives true here and is not started a second time.
    if (payload.Get(0, GuideType::None) != GuideType::CuredFirstPatient || std::exchange(IsCanStart, true))
        return;
    Timers::After(GameDefine::Minute, Owner(this), [this] { StartTimeTuresure(); });
}
