#include "progression/rewards/RewardTiles.h"

#include "core/CSUtils.h"
#include "core/LanguageMgr.h"
#include "engine/ui/Widgets.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/player/ItemMgr.h"
#include "progression/rewards/RewardFlight.h"

namespace
{
constexpr int GoldItem = 203, DiamondItem = 101; // lend their pictures

int AveragePay()
{
    return DepartmentMgr::GetInstance().GetAllUnlockDepartsAverageCurePayMoney();
}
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
    return {itemId, CSUtils::Saturated(int64_t(items.GetItemMount(itemId)) * count), items.GetItemName(itemId)};
}

void RewardPage::RegisterComponents()
{
    UIBase::RegisterComponents();
    RegistBtnAndClick("bgImage/buttons/btn_ok", [this](const std::string&) { OnBtnOK(); });
}

void RewardPage::RegisterTiles(SceneObject& first, const char* icon, const char* amount, const char* name)
{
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

// A buff may begin or end while the page is open: what is shown is what will be paid.
void RewardPage::Tick()
{
    if (!shown.empty() && shownPay != AveragePay())
        ShowRewards();
}

void RewardPage::ShowRewards()
{
    shownPay = AveragePay();
    shown = ListRewards();
    while (items.size() < shown.size())
        items.emplace_back(items.front()->Clone(items.front()->Parent()));
    for (size_t i = 0; i < items.size(); ++i)
    {
        SceneObject& tile = *items[i];
        tile.SetActive(i < shown.size());
        if (i >= shown.size())
            continue;
        tile.Find(iconName)->Get<Image>()->SetSprite(ItemMgr::GetInstance().GetItemSprite(shown[i].itemId));
        tile.Find(amountName)->Get<Label>()->SetText(shown[i].AmountText());
        if (captionName)
            TextExtension::SetText(tile.Find(captionName)->Get<Label>(), shown[i].name);
    }
}

void RewardPage::FlyRewardsToBar() const
{
    for (size_t i = 0; i < shown.size(); ++i)
        RewardFlight::Item(shown[i].itemId, *items[i]->Find(iconName));
}
