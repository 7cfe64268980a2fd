/*
 * Describes rewards as tiles and lays them out on pages. A RewardTile holds picture, amount and
 * text key; RewardPage keeps a row of widgets, all copied from the first, and fills it from
 * ListRewards on each refresh and whenever the pay for a cure changes. A derived page must call
 * RegisterTiles before its first refresh.
 */
#include "progression/rewards/RewardTiles.h"

#include "core/CSUtils.h"
#include "core/GameTool.h"
#include "core/LanguageMgr.h"
#include "engine/ui/Widgets.h"
#include "hospital/player/ItemMgr.h"
#include "progression/rewards/RewardFlight.h"

namespace
{
constexpr int GoldItem = 203, DiamondItem = 101; // lend their pictures
} // namespace

RewardTile RewardTile::Gold(int amount)
{
    return {GoldItem, amount, "h_eventname_04"};
}

RewardTile RewardTile::Diamonds(int amount)
{
    return {DiamondItem, amount, "h_eventname_05"};
}

RewardTile RewardTile::Item(int itemId, int count)
{
    const ItemMgr& items = ItemMgr::GetInstance();
    // Multiplied in 64 bits and then held to the range of an int: 2,000,000 times 2,000 is
    // 4,000,000,000, which an int would not hold.
    return {itemId, CSUtils::Saturated(int64_t(items.GetItemMount(itemId)) * count), items.GetItemName(itemId)};
}

void RewardTile::ShowOn(const SceneObject& holder, const char* picture, const char* count, const char* caption) const
{
    holder.Find(picture)->Get<Image>()->SetSprite(ItemMgr::GetInstance().GetItemSprite(itemId));
    holder.Find(count)->Get<Label>()->SetText(AmountText());
    if (caption)
        TextExtension::SetText(holder.Find(caption)->Get<Label>(), name);
}

void WiggleWhileWaiting(SceneObject& box, bool waits)
{
    if (waits)
        return Game::GameTool::PLayMissionExpRewardItemAni(box);
    Game::GameTool::StopAllAni(box);
    // The animation can be stopped at any point of its swing, so the size is put back by hand.
    box.SetLocalScale(Vec3(1));
}

void RewardPage::RegisterComponents()
{
    UIBase::RegisterComponents();
    RegistBtnAndClick("bgImage/buttons/btn_ok", [this](const std::string&) { OnBtnOK(); });
}

void RewardPage::RegisterTiles(SceneObject& first, const char* icon, const char* amount, const char* name)
{
    // The list starts with the first tile alone and is never empty afterwards; ShowRewards relies
    // on that when it copies the front one. The names are kept as pointers, so they must outlive
    // the page, as literals do.
    items = {first};
    iconName = icon;
    amountName = amount;
    captionName = name;
}

void RewardPage::Refresh()
{
    UIBase::Refresh();
    ShowRewards();
}

// A purchase may still go through while the page opens: what is shown is what will be paid.
void RewardPage::Tick()
{
    // GoldOfCures(1) serves as the mark of a changed rate. An empty page has nothing that could be
    // out of date.
    if (!shown.empty() && shownPay != ItemMgr::GoldOfCures(1))
        ShowRewards();
}

void RewardPage::ShowRewards()
{
    shownPay = ItemMgr::GoldOfCures(1);
    shown = ListRewards();
    // Tiles are added but never removed. After three rewards, a refresh with one keeps all three
    // widgets and hides the last two, ready for the next time.
    while (items.size() < shown.size())
        items.emplace_back(items.front()->Clone(items.front()->Parent()));
    for (size_t i = 0; i < items.size(); ++i)
    {
        items[i]->SetActive(i < shown.size());
        if (i < shown.size())
            shown[i].ShowOn(*items[i], iconName, amountName, captionName);
    }
}

void RewardPage::FlyRewardsToBar() const
{
    // Tile i shows reward i, and ShowRewards has made at least as many tiles as rewards.
    for (size_t i = 0; i < shown.size(); ++i)
        RewardFlight::Item(shown[i].itemId, *items[i]->Find(iconName));
}
