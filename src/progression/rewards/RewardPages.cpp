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

void UIOffline::Refresh()
{
    UIBase::Refresh();
    UpdateRewardCount();
    m_isOwed = !GuideMgr::GetInstance().IsGuide();
    if (m_isOwed)
        return;
    m_rewardCount = 0;
    CloseMe();
}

void UIOffline::UpdateRewardCount()
{
    const int* const amount = m_pageData.As<int>();
    m_rewardCount = amount ? *amount : 0;
    m_countText->SetText(RewardTile::Gold(m_rewardCount).AmountText());
}

void UIOffline::GetOfflineReward()
{
    RewardFlight::Gold(m_rewardIcon->Object());
    CloseMe([] { ThirdPartTAEventTool::GetInstance().OfflineRewardEvent(); });
}

void UIOffline::Pay()
{
    if (!std::exchange(m_isOwed, false))
        return;
    PlayerMgr::GetInstance().AddGold(m_rewardCount);
    PlayerMgr::GetInstance().GetData().lastOffLineTime = Clock::Now(); // or a look aside before the next save would pay again
}

// The last save ends the absence, so it would never be offered again.
void UIOffline::OnQuit()
{
    Pay();
}

void UIOffline::OnClosed()
{
    Pay();
    UIBase::OnClosed();
    if (m_rewardCount != 0 && !GuideMgr::GetInstance().IsGuide())
        Send<GameEvent::DoubleOfflineReward>(m_rewardCount);
}

// ---- A new level ----------------------------------------------------------------------------------------------------------

void UILevelUpRewards::RegisterComponents()
{
    RewardPage::RegisterComponents();
    RegisterTiles(*gameObject->Find("bgImage/Content/item"), "img_icon", "txt_count", "txt_name");
    m_figure = RegistCompent<FlatFigure>("bgImage/man");
}

int UILevelUpRewards::ShownLevel() const
{
    const int* const level = m_pageData.As<int>();
    return level ? *level : 0;
}

void UILevelUpRewards::Refresh()
{
    if (m_rewardLevel > 0 && m_rewardLevel != ShownLevel()) // another level has come while it was open
        GetLevelUpRewards();
    m_rewardLevel = ShownLevel();
    RewardPage::Refresh();
    m_figure->PlayThenIdle("aixin");
    if (GuideMgr::GetInstance().IsGuide())
        CloseMe();
    else
        SoundMgr::Play(SoundName::levelup);
    PlayerMgr::GetInstance().SaveData();
}

std::vector<RewardTile> UILevelUpRewards::ListRewards() const
{
    std::vector<RewardTile> rewards;
    const Config::LevelCell* const row = LevelMgr::GetInstance().GetLevelConfigCell(ShownLevel() - 1);
    if (!row)
        return rewards;
    if (row->money > 0)
        rewards.push_back(RewardTile::Gold(LevelMgr::GetRewardGold(*row)));
    if (row->diamond > 0)
        rewards.push_back(RewardTile::Diamonds(row->diamond));
    if (row->item > 0)
        rewards.push_back(RewardTile::Item(row->item));
    return rewards;
}

void UILevelUpRewards::OnBtnOK()
{
    FlyRewardsToBar();
    CloseMe();
}

void UILevelUpRewards::GetLevelUpRewards()
{
    const int level = m_rewardLevel > 0 ? m_rewardLevel : ShownLevel();
    m_rewardLevel = 0;
    LevelMgr::GetInstance().ClaimLevelUpReward(level - 1);
}

void UILevelUpRewards::OnClosed()
{
    GetLevelUpRewards();
    UIBase::OnClosed();
}

void UILevelUpRewards::OnQuit()
{
    GetLevelUpRewards();
    m_pageData = {};
}

// ---- What was in the chest ------------------------------------------------------------------------------------------------

void UIGetRewards::RegisterComponents()
{
    RewardPage::RegisterComponents();
    RegisterTiles(*gameObject->Find("bgImage/Content/item"), "Image", "Text");
}

void UIGetRewards::Refresh()
{
    const auto* const ids = m_pageData.As<std::vector<int>>();
    rewardIDs = ids ? *ids : std::vector<int>();
    RewardPage::Refresh();
}

std::vector<RewardTile> UIGetRewards::ListRewards() const
{
    std::vector<RewardTile> rewards;
    for (const int id : rewardIDs)
        rewards.push_back(RewardTile::Item(id));
    return rewards;
}

void UIGetRewards::OnBtnOK()
{
    FlyRewardsToBar();
    CloseMe();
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
