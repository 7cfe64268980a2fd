/*
 * Gives one present a day out of a round of seven and offers the same present again for a video.
 * The saved signInDays is the next day to take, and signInTimeDay the day of the month on which
 * one was last taken. CheckState turns them into m_canSignIn, the row to pay and the state of the
 * buttons, and the cards draw themselves from the same two values. CheckShowDoubleReward moves
 * both on, redraws, pays and later opens the second page with the row as its data.
 */
#include "progression/rewards/UISignIn.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "core/ResourceMgr.h"
#include "core/SoundMgr.h"
#include "engine/ui/Widgets.h"
#include "hospital/player/ItemMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/RedDotMgr.h"
#include "progression/rewards/RewardFlight.h"
#include "progression/rewards/RewardTiles.h"
#include "services/ThirdPartFB.h"
#include "services/ThirdPartMgr.h"
#include "services/ThirdPartTAEventTool.h"
#include "tutorial/GuideMgr.h"
#include "ui/UIManager.h"

static const NamedPage<UISignIn> page;
static const NamedPage<UISignInGetReward> rewardPage;
static const NamedComponent<SignInItem> signInItem("SignInItem");

namespace
{
constexpr int Days = 7;

struct DayLook
{
    const char *outline, *background, *amount;
};
constexpr DayLook Received{"b1b8cd", "h_loginbase04", "7f8c8d"};
constexpr DayLook Todays{"789e0d", "h_loginbase02", "3A3A3A"};
constexpr DayLook Later{"7b8ca8", "h_loginbase03", "3A3A3A"};

PlayerData& Player()
{
    return PlayerMgr::GetInstance().GetData();
}
int DayOfMonth()
{
    return Calendar::DateOf(Clock::Now()).day;
}

void GetSignInRewardResult(int itemId, const SceneObject& picture)
{
    ItemMgr::GetInstance().GetItemToUserData(itemId, DiamondEventType::get_SignInReward);
    SoundMgr::Play(SoundName::ui_get_reward);
    RewardFlight::Item(itemId, picture);
}
} // namespace

// ---- A day ------------------------------------------------------------------------------------------------------------------

void SignInItem::Init(const Config::DaysLoginCell& row)
{
    m_rewardData = &row;
    const SceneObject& card = *Object().Find("rewardbg");
    m_rewardImg = card.Get<Image>();
    m_dayTxt = card.Find("dayTxt")->Get<Label>();
    m_numTxt = card.Find("num")->Get<Label>();
    m_iconImg = card.Find("icon")->Get<Image>();
    m_signedInImgObj = card.Find("signedInFlag");
    UpdateRewardsInfo();
}

const SceneObject& SignInItem::Icon() const
{
    return m_iconImg->Object();
}

void SignInItem::UpdateRewardsInfo()
{
    // The binding takes the fields of the row in their order, so a field added to DaysLoginCell
    // has to be added here too.
    const auto [day, itemId] = *m_rewardData;
    const bool isReceived = day < Player().signInDays;
    // With signInDays at 3 and nothing taken today, days 1 and 2 are Received, 3 is Todays and 4
    // to 7 are Later. Once day 3 is taken, signInDays is 4 but IsSameDay holds, so day 4 stays
    // Later until tomorrow.
    const DayLook& look = isReceived ? Received : day == Player().signInDays && !UISignIn::IsSameDay() ? Todays : Later;
    TextExtension::SetText(m_dayTxt.Get(), "dayIndex", std::to_string(day));
    m_dayTxt->SetOutline(CSUtils::ColorFromHex(look.outline), m_dayTxt->OutlineWidth());
    TextExtension::SetText(m_numTxt.Get(), isReceived ? "qm_got" : RewardTile::Item(itemId).AmountText());
    m_numTxt->colour = CSUtils::ColorFromHex(look.amount);
    m_iconImg->SetSprite(ItemMgr::GetInstance().GetItemSprite(itemId));
    if (day < Days) // the last one has a card of its own
        m_rewardImg->SetSprite(ResourceMgr::GetInstance().LoadSprite(AtlasType::main, look.background));
    m_signedInImgObj->SetActive(isReceived);
}

// ---- The round --------------------------------------------------------------------------------------------------------------

bool UISignIn::IsSameDay()
{
    return Player().signInTimeDay == DayOfMonth(); // 0: never
}

void UISignIn::RegisterComponents()
{
    UIBase::RegisterComponents();
    m_btnSignIn = RegistBtnAndClick("bgImage/bottom_btns/signInButton", [this](const std::string&) { CheckShowDoubleReward(); });
    m_btnDouble = RegistBtnAndClick("bgImage/bottom_btns/doubleButton", [this](const std::string&) { CloseMe(); });
    m_redDot = gameObject->Find("bgImage/bottom_btns/signInButton/dot");
    // Card n lands at index n - 1, which CheckShowDoubleReward relies on. The table needs a row
    // for each of these days, as the result of getCell is dereferenced.
    for (int day = 1; day <= Days; ++day)
        m_signItems.emplace_back(RegistCompent<SignInItem>("bgImage/node_items/Item" + std::to_string(day)))
            ->Init(*Config::DaysLoginConfig::getInstace().getCell(day));
}

void UISignIn::Refresh()
{
    UIBase::Refresh();
    RefreshUI();
}

void UISignIn::Tick()
{
    // m_canSignIn is the opposite of IsSameDay as of the last CheckState, so equal values mean
    // that it is out of date.
    if (m_canSignIn == IsSameDay()) // the day has changed under the open page
        RefreshUI();
}

void UISignIn::OnLocalize()
{
    for (const Ref<SignInItem>& item : m_signItems)
        item->UpdateRewardsInfo();
}

void UISignIn::RefreshUI()
{
    CheckState();
    for (const Ref<SignInItem>& item : m_signItems)
        item->UpdateRewardsInfo();
}

void UISignIn::CheckState()
{
    m_canSignIn = !IsSameDay();
    // day refers to the saved value, so the reset lasts. The seventh present leaves it at 8, and
    // it stays there for the rest of that day, which shows all seven cards as received; on the
    // next day it becomes 1.
    if (int& day = Player().signInDays; m_canSignIn)
    {
        if (day < 1 || day > Days)
            day = 1;
        // Set only while a present can be taken, so m_canSignIn has to be tested before this
        // pointer is read.
        m_curDayData = Config::DaysLoginConfig::getInstace().getCell(day);
    }
    m_btnSignIn->SetInteractable(m_canSignIn);
    m_btnDouble->SetInteractable(m_canSignIn);
    m_redDot->SetActive(m_canSignIn);
}

void UISignIn::CheckShowDoubleReward()
{
    if (!m_canSignIn)
        return;
    // A copy, because the delayed call below needs the row after this method has returned.
    const Config::DaysLoginCell today = *m_curDayData;
    PlayerMgr::GetInstance().InOneSave( // diamonds save the game, and the missions hear of the day only after them
        [&]
        {
            // Both values change before RefreshUI, so that it switches the button off and draws
            // the card as received. A second click then stops at m_canSignIn.
            ++Player().signInDays;
            Player().signInTimeDay = DayOfMonth();
            RefreshUI();
            GetSignInRewardResult(today.itemId, m_signItems[size_t(today.day - 1)]->Icon());
            Send<GameEvent::DailySignIn>();
        });
    Send<GameEvent::UpdateRedDotState>(RedDotType::SignIn);
    Send<GameEvent::UpdateRedDotState>(RedDotType::SidePanel);
    Timers::After(
        0.5f, Owner(gameObject), [today] { UIManager::GetInstance().ShowPage<UISignInGetReward>(today); },
        [] { return !GuideMgr::GetInstance().IsGuide(); });
    ThirdPartTAEventTool::GetInstance().SignInEvent();
    ThirdPartFB::SignInEvent();
}

// ---- Once more for a video --------------------------------------------------------------------------------------------------

void UISignInGetReward::RegisterComponents()
{
    UIBase::RegisterComponents();
    RegistBtnAndClick("bgImage/btn_double", [this](const std::string&) { OnBtnDouble(); });
}

void UISignInGetReward::Refresh()
{
    UIBase::Refresh();
    const auto* const curDayData = m_pageData.As<Config::DaysLoginCell>();
    // Without a row the id falls back to -1 instead of keeping the one from an earlier showing.
    itemId = curDayData ? curDayData->itemId : -1;
    RewardTile::Item(itemId).ShowOn(*gameObject->Find("bgImage"), "img_bonus", "bonus_num", "bonus_name");
}

void UISignInGetReward::OnBtnDouble()
{
    const auto reward = [this]
    {
        // Given before CloseMe, since the flight takes its picture from this page.
        GetSignInRewardResult(itemId, *gameObject->Find("bgImage/img_bonus"));
        CloseMe();
    };
    ThirdPartMgr::WatchVideo(VideoEventType::login_video, Owned(Owner(gameObject), reward), "观看免费领取加速视频失败");
}
