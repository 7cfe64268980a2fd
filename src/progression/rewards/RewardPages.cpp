/*
 * Fills three reward pages from the data they are opened with and answers their buttons. The
 * offline and level pages only show a reward and let it fly, while the chest page also pays its
 * items when OK is pressed. The latter two build on RewardPage, which asks ListRewards for the
 * tiles. The first two close themselves during a lesson.
 */
#include "progression/rewards/RewardPages.h"

#include "core/GameEvent.h"
#include "core/SoundMgr.h"
#include "engine/ui/FlatFigure.h"
#include "hospital/player/LevelMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/rewards/RewardFlight.h"
#include "services/ThirdPartTAEventTool.h"
#include "tutorial/GuideMgr.h"
#include "ui/PromptText.h"
#include "ui/UIManager.h"

static const NamedPage<UIOffline> offline;
static const NamedPage<UILevelUpRewards> levelUp;
static const NamedPage<UIGetRewards> chestRewards;

// ---- Welcome back ---------------------------------------------------------------------------------------------------------

void UIOffline::RegisterComponents()
{
    UIBase::RegisterComponents();
    RegistBtnAndClick("bgImage/btn_accept", [this](const std::string&) { GetOfflineReward(); });
    m_rewardIcon = RegistCompent<Image>("bgImage/img_reward");
    m_countText = RegistCompent<Label>("bgImage/txt_count");
}

int UIOffline::RewardCount() const
{
    // Without page data the sum is 0: the page then shows "x0", and OnClosed sends nothing.
    const int* const gold = m_pageData.As<int>();
    return gold ? *gold : 0;
}

void UIOffline::Refresh()
{
    UIBase::Refresh();
    m_countText->SetText(RewardTile::Gold(RewardCount()).AmountText());
    if (GuideMgr::GetInstance().IsGuide())
        CloseMe();
}

void UIOffline::GetOfflineReward()
{
    // Before the closing, as the flight starts from where the icon stands.
    RewardFlight::Gold(m_rewardIcon->Object());
    CloseMe([] { ThirdPartTAEventTool::GetInstance().OfflineRewardEvent(); });
}

void UIOffline::OnClosed()
{
    UIBase::OnClosed();
    // Runs however the page was closed, also when Refresh shut it for a lesson. The second test
    // then holds back the event, and the first does so when there was no gold to double.
    if (RewardCount() != 0 && !GuideMgr::GetInstance().IsGuide())
        Send<GameEvent::DoubleOfflineReward>(RewardCount());
}

// ---- A new level ----------------------------------------------------------------------------------------------------------

void UILevelUpRewards::RegisterComponents()
{
    RewardPage::RegisterComponents();
    RegisterTiles(*gameObject->Find("bgImage/Content/item"), "img_icon", "txt_count", "txt_name");
    m_figure = RegistCompent<FlatFigure>("bgImage/man");
}

void UILevelUpRewards::Refresh()
{
    RewardPage::Refresh();
    m_figure->PlayThenIdle("aixin");
    if (GuideMgr::GetInstance().IsGuide())
        CloseMe();
    else
        SoundMgr::Play(SoundName::levelup);
    // Outside the branches above, so the data is saved even when a lesson closes the page.
    PlayerMgr::GetInstance().SaveData();
}

std::vector<RewardTile> UILevelUpRewards::ListRewards() const
{
    std::vector<RewardTile> rewards;
    const int* const level = m_pageData.As<int>();
    // The page is given the level just reached: for 5 it asks for reward 4. Without a level the
    // reward is empty and no tile appears.
    const Reward reward = level ? LevelMgr::GetInstance().GetReward(*level - 1) : Reward();
    // A part that is zero gets no tile, so the page shows from none to three.
    if (reward.gold > 0)
        rewards.push_back(RewardTile::Gold(reward.gold));
    if (reward.diamonds > 0)
        rewards.push_back(RewardTile::Diamonds(reward.diamonds));
    if (reward.item > 0)
        rewards.push_back(RewardTile::Item(reward.item));
    return rewards;
}

void UILevelUpRewards::OnBtnOK()
{
    // The tiles must still be in place when the flight reads their positions.
    FlyRewardsToBar();
    CloseMe();
}

// ---- What was in the chest ------------------------------------------------------------------------------------------------

void UIGetRewards::RegisterComponents()
{
    RewardPage::RegisterComponents();
    RegisterTiles(*gameObject->Find("bgImage/Content/item"), "Image", "Text");
}

void UIGetRewards::Refresh()
{
    // The ids must be taken over before the base refreshes, for that calls ListRewards, which
    // reads them. The other way round the tiles would show the ids of the previous opening.
    const auto* const ids = m_pageData.As<std::vector<int>>();
    rewardIDs = ids ? *ids : std::vector<int>();
    RewardPage::Refresh();
}

std::vector<RewardTile> UIGetRewards::ListRewards() const
{
    std::vector<RewardTile> rewards;
    // One tile for each id, repeats included: the ids 7, 7 give two tiles, and OnBtnOK hands the
    // item out twice, one at a time.
    for (const int id : rewardIDs)
        rewards.push_back(RewardTile::Item(id));
    return rewards;
}

void UIGetRewards::OnBtnOK()
{
    FlyRewardsToBar();
    CloseMe();
    // All the items and the news that the chest was taken fall into one save. The event comes
    // after the items, so whoever hears it finds them already paid.
    PlayerMgr::GetInstance().InOneSave(
        [this]
        {
            for (const int id : rewardIDs)
                PlayerMgr::GetInstance().GetItemToPlayerData(id, 1);
            Send<GameEvent::GetRewardFinish>(RewardType::TimeTuresure);
        });
    PromptText::CreatePromptText("qm_bonusmission40");
    ThirdPartTAEventTool::GetInstance().OnlineRewardEvent();
}
