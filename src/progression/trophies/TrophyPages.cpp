/*
 * Shows the trophies on three pages: a sorted list, one trophy in detail and the reward for newly
 * reached levels. The pages keep no counts of their own and ask TrophyMgr at each redraw. A cell
 * hands its index to the page it opens, which turns it into a TrophyId in Refresh, so that later
 * sorting cannot lead it to another trophy. Events redraw the open list and details, while the
 * reward page fixes its range of levels in Refresh.
 */
#include "progression/trophies/TrophyPages.h"

#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "engine/ui/Widgets.h"
#include "ui/ButtonCtrl.h"
#include "ui/PromptText.h"
#include "ui/UIManager.h"
#include "ui/VerticalScrollMove.h"

static const NamedPage<UITrophy> list;
static const NamedPage<UITrophyDetails> details;
static const NamedPage<UITrophyRewards> rewards;

namespace
{
constexpr float ClaimDelay = 0.5f; // seconds between the button and the reward

// An index outside the list is logged and still returned as an id without an item; TrophyMgr
// answers that with 0, false or empty values.
TrophyId TrophyAt(int index)
{
    const TrophyId trophy(index);
    if (!trophy.item)
        Errors::Warn("无效的成就索引: " + std::to_string(index));
    return trophy;
}

// Page data that holds no int becomes -1, which is no place in the list.
TrophyId TrophyOf(const EventValue& pageData)
{
    const int* const index = pageData.As<int>();
    return TrophyAt(index ? *index : -1);
}

Label* LabelAt(const SceneObject& holder, const char* path)
{
    return holder.Find(path)->Get<Label>();
}

// The picture in its frame and the shield with the level, which all three pages have.
void ShowEmblem(const SceneObject& holder, TrophyId trophy, bool isComplete)
{
    const TrophyMgr& trophies = TrophyMgr::GetInstance();
    holder.Find("icon_bg")->Get<Image>()->SetSprite(trophies.LoadItemBgSprite(trophy, isComplete));
    holder.Find("icon_bg/img_icon")->Get<Image>()->SetSprite(trophies.LoadItemSprite(trophy, isComplete));
    holder.Find("level_icon")->Get<Image>()->SetSprite(trophies.LoadItemLvBgSprite(trophy, isComplete));
    Label& level = *LabelAt(holder, "level_icon/num_level");
    // Before the first level is reached the level is 0, and the shield shows 1 instead.
    level.SetText(std::to_string(std::max(trophies.GetTrophyLevel(trophy, isComplete), 1)));
    level.Object().SetActive(isComplete || !trophies.IsTrophyMaxLevel(trophy));
}

void ShowBar(const SceneObject& holder, TrophyId trophy, float share)
{
    holder.Find("progress")->Get<Slider>()->SetValue(share);
    holder.Find("progress/Fill Area/Fill")->Get<Image>()->SetSprite(TrophyMgr::GetInstance().LoadItemProgressBarSprite(trophy));
}

std::string Format(const char* key, std::initializer_list<std::string> values)
{
    return FormatText(LanguageMgr::GetInstance().GetLanguageText(key), values);
}
} // namespace

// ---- The list -------------------------------------------------------------------------------------------------------------

void UITrophy::RegisterComponents()
{
    UIBase::RegisterComponents();
    m_achieveList = RegistCompent<VerticalScrollMove>("bgImage/achieve_scroll");
}

void UITrophy::RegisterEvents()
{
    EventBus::Register(GameEvent::TrophyAccomplish, this, &UITrophy::OnTrophyChanged);
    EventBus::Register(GameEvent::GetTrophyReward, this, &UITrophy::OnTrophyChanged);
    EventBus::Register(GameEvent::TrophyAddCount, this, &UITrophy::OnTrophyAddCount);
}

void UITrophy::Refresh()
{
    UIBase::Refresh();
    Rebuild();
}

void UITrophy::OnTrophyChanged(const Payload&)
{
    if (IsOpen())
        Rebuild();
}

void UITrophy::OnTrophyAddCount(const Payload& payload)
{
    // The payload's first value is the place in the list, -1 if it is missing. This handler does
    // not sort, so the cell keeps its place even if the new count would move it.
    if (ItemCell* const cell = IsOpen() ? m_achieveList->GetItemByIndex(payload.Get(0, -1)) : nullptr)
        cell->updateItem(cell->index());
}

void UITrophy::Rebuild()
{
    TrophyMgr& trophies = TrophyMgr::GetInstance();
    // The old cells go before the sorting because cells find their trophy by index, and after it
    // the same index may mean another trophy.
    m_achieveList->RemoveAllItems();
    trophies.ResortTrophys();
    m_achieveList->InitListData<TrophyItemCell>(trophies.GetShowTrophyCount());
}

void TrophyItemCell::Init(SceneObject& go)
{
    ItemCell::Init(go);
    UIManager& pages = UIManager::GetInstance();
    ButtonCtrl& buttons = ButtonCtrl::GetInstance();
    UIBase* const page = pages.GetPage<UITrophy>();
    // Both handlers read m_index at the click and not here, so a cell that has moved to another
    // row opens the trophy that it shows by then.
    buttons.RegistBtnAndClick(
        &go, "img_bg", [this, &pages](const std::string&) { pages.ShowPage<UITrophyDetails>(m_index); }, page, false);
    buttons.RegistBtnAndClick(
        &go, "reward_bg/img_light_bg/btn_bonus", [this, &pages](const std::string&) { pages.ShowPage<UITrophyRewards>(m_index); },
        page);
}

void TrophyItemCell::updateItem(int index)
{
    ItemCell::updateItem(index);
    const TrophyMgr& trophies = TrophyMgr::GetInstance();
    const TrophyId trophy = TrophyAt(index);
    Label* const name = GetCompent<Label>("txt_name");
    TextExtension::SetText(name, trophies.GetTrophyName(trophy));
    name->colour = trophies.GetItemTitleTxtColor(trophy);
    ShowEmblem(*_go, trophy, false);
    UpdateProgress(trophy);
    // The box carries the first level still to be collected: with 3 claimed it shows 4.
    GetCompent<Label>("reward_bg/img_light_bg/btn_bonus/level_bg/box_level")
        ->SetText(std::to_string(trophies.GetTrophyClaimedLevel(trophy) + 1));
    _go->Find("reward_bg")->SetActive(trophies.IsTrophyRewardAvailable(trophy));
}

void TrophyItemCell::UpdateProgress(TrophyId trophy)
{
    const TrophyMgr& trophies = TrophyMgr::GetInstance();
    const int percent = trophies.GetUnifiedTrophyPercent(trophy);
    // Dividing as int would give 0 for everything below 100 percent.
    ShowBar(*_go, trophy, float(percent) / 100);
    GetCompent<Label>("num_rate")->SetText(trophies.IsTrophyMaxLevel(trophy) ? "Max" : std::to_string(percent) + "%");
}

// ---- One from near --------------------------------------------------------------------------------------------------------

void UITrophyDetails::RegisterEvents()
{
    EventBus::Register(GameEvent::TrophyAccomplish, this, &UITrophyDetails::OnTrophyChanged);
    EventBus::Register(GameEvent::TrophyAddCount, this, &UITrophyDetails::OnTrophyChanged);
}

void UITrophyDetails::Refresh()
{
    UIBase::Refresh();
    m_trophy = TrophyOf(m_pageData);
    ShowTrophy();
}

void UITrophyDetails::OnTrophyChanged(const Payload&)
{
    if (IsOpen())
        ShowTrophy();
}

void UITrophyDetails::ShowTrophy()
{
    const TrophyMgr& trophies = TrophyMgr::GetInstance();
    const SceneObject& panel = *gameObject->Find("bgImage");
    const TrophyItem* const item = m_trophy.item;
    // The count is capped at the target, so 130 of 100 becomes 100: the bar ends at full and the
    // text turns to MAX.
    const int target = trophies.GetTrophyCondition(m_trophy), count = std::min(trophies.GetTrophyCount(m_trophy), target);
    const std::string targetText = MoneyData(target).GetUnitFormat();
    TextExtension::SetText(LabelAt(panel, "txt_title"), trophies.GetTrophyName(m_trophy));
    TextExtension::SetText(LabelAt(panel, "txt_info"), item ? item->desc : "", targetText);
    TextExtension::SetText(LabelAt(panel, "txt_desc"), item ? item->desc2 : "");
    ShowEmblem(panel, m_trophy, false);
    // Without a trophy the target is 0, and the test for the item keeps it from being a divisor.
    ShowBar(panel, m_trophy, item ? float(count) / float(target) : 0);
    const std::string progress = count < target ? MoneyData(count).GetUnitFormat() + " / " + targetText : "MAX";
    LabelAt(panel, "progress/num_rate")->SetText(item ? progress : "");
}

// ---- The reward -----------------------------------------------------------------------------------------------------------

void UITrophyRewards::RegisterComponents()
{
    RewardPage::RegisterComponents();
    RegisterTiles(*gameObject->Find("bgImage/Content/item"), "img_icon", "txt_count");
    m_btn_ok = RegistCompent<Button>("bgImage/buttons/btn_ok");
}

void UITrophyRewards::Refresh()
{
    const TrophyMgr& trophies = TrophyMgr::GetInstance();
    m_trophy = TrophyOf(m_pageData);
    const int reached = trophies.GetTrophyLevel(m_trophy, true);
    const bool waits = trophies.IsTrophyRewardAvailable(m_trophy);
    // The range starts after the last claimed level: with 3 claimed and 5 reached it is 4 to 5. If
    // nothing waits both ends are 0, which OnBtnOK takes as nothing to claim. ListRewards reads
    // the range, so it is set before the base page refreshes.
    m_minRewardLv = waits ? trophies.GetTrophyClaimedLevel(m_trophy) + 1 : 0;
    m_maxRewardLv = waits ? reached : 0;
    RewardPage::Refresh();

    const SceneObject& panel = *gameObject->Find("bgImage");
    TextExtension::SetText(LabelAt(panel, "txt_reward_desc"),
        Format("h_trophy_txt_01", {std::to_string(reached), trophies.GetTrophyName(m_trophy)}));
    ShowEmblem(panel, m_trophy, true);
    // OnBtnOK switches the button off, and the page may be shown again after that.
    m_btn_ok->SetInteractable(true);
}

std::vector<RewardTile> UITrophyRewards::ListRewards() const
{
    const TrophyReward reward = TrophyMgr::GetInstance().GetRewardOfLevels(m_trophy, m_minRewardLv, m_maxRewardLv);
    std::vector<RewardTile> tiles;
    if (reward.gold > 0)
        tiles.push_back(RewardTile::Gold(reward.gold));
    if (reward.diamonds > 0)
        tiles.push_back(RewardTile::Diamonds(reward.diamonds));
    for (const int item : reward.items)
        tiles.push_back(RewardTile::Item(item));
    return tiles;
}

void UITrophyRewards::OnBtnOK()
{
    if (m_maxRewardLv == 0)
        return CloseMe();
    // A second press during ClaimDelay would start another flight and another claim.
    if (!m_btn_ok->IsInteractable())
        return;
    m_btn_ok->SetInteractable(false);
    // Both ends count: levels 4 to 5 are two. The prompt names the trophy and level for a single
    // level, and only the number of levels for several.
    const int levels = m_maxRewardLv - m_minRewardLv + 1;
    const std::string name = TrophyMgr::GetInstance().GetTrophyName(m_trophy);
    PromptText::CreatePromptText(
        levels == 1 ? Format("h_tip23", {std::to_string(m_maxRewardLv), name}) : Format("h_tip24", {std::to_string(levels)}));
    FlyRewardsToBar();
    // Trophy and level are copied, since the page may show another trophy before the time is up. A
    // level reached in the meantime stays out of this claim, and only a page still on the same
    // trophy is closed.
    Timers::After(ClaimDelay, Owner(gameObject),
        [this, trophy = m_trophy, lastLevel = m_maxRewardLv]
        {
            TrophyMgr::GetInstance().ClaimTrophyReward(trophy, lastLevel);
            if (trophy == m_trophy)
                CloseMe();
        });
}
