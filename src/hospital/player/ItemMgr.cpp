/*
 * Looks items up in the item table and pays them out. GetItemMount works out an amount, PlayerMgr
 * books it, and ShowReward tells the player. GetItemToUserData does this for one item at once;
 * GiveRewards spreads its messages over timers and leaves the item to GetItemToUserData. An
 * unknown id ends in a neutral value or false, without a message.
 */
#include "hospital/player/ItemMgr.h"

#include "base/GameEnums.h"
#include "core/CSUtils.h"
#include "core/LanguageMgr.h"
#include "core/MoneyData.h"
#include "core/ResourceMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "roles/RoleMgr.h"
#include "services/ThirdPartTAEventTool.h"
#include "ui/PromptText.h"

void Reward::Add(const Reward& more)
{
    gold = CSUtils::AddSaturated(gold, more.gold);
    diamonds = CSUtils::AddSaturated(diamonds, more.diamonds);
}

int ItemMgr::GetItemType(int id) const
{
    const Config::ItemCell* const item = GetItemData(id);
    return item ? item->type : int(ItemType::Invalid);
}

bool ItemMgr::IsGoldType(int id) const
{
    const int type = GetItemType(id);
    return type == int(ItemType::GoldMoney) || type == int(ItemType::CureReward);
}

int ItemMgr::GetItemMount(int id) const
{
    const Config::ItemCell* const item = GetItemData(id);
    if (!item)
        return 0;
    // A CureReward is counted in cures: a mount of 10 is worth 500 gold while the average cure
    // pays 50.
    return item->type == int(ItemType::CureReward) ? GoldOfCures(item->mount) : item->mount;
}

int ItemMgr::GoldOfCures(int count)
{
    // Widened before the multiplication, so that a large product reaches Saturated whole.
    return CSUtils::Saturated(int64_t(count) * DepartmentMgr::GetInstance().GetAllUnlockDepartsAverageCurePayMoney());
}

std::string ItemMgr::GetItemName(int id) const
{
    const Config::ItemCell* const item = GetItemData(id);
    return item ? item->name_lang : "";
}

std::shared_ptr<const SpriteData> ItemMgr::GetItemSprite(const std::string& id) const
{
    const Config::ItemCell* const item = GetItemData(id);
    return item ? ResourceMgr::GetInstance().LoadSprite(AtlasType::item, item->icon) : nullptr;
}

bool ItemMgr::GetItemToUserData(int id)
{
    if (!PlayerMgr::GetInstance().GetItemToPlayerData(id, 1))
        return false;
    const int amount = GetItemMount(id);
    // PlayerMgr books nothing for this type, so its patients are created here, one call for each.
    if (GetItemType(id) == int(ItemType::VipPatient))
        for (int patient = 0; patient < amount; ++patient)
            RoleMgr::GetInstance().CreateVIPPatient();
    ShowReward(GetItemName(id), amount);
    return true;
}

void ItemMgr::GetItemToUserData(int id, DiamondEventType source)
{
    // The first call pays, so it has to stand first: only diamonds that were granted are reported.
    if (GetItemToUserData(id) && GetItemType(id) == int(ItemType::Diamond))
        ThirdPartTAEventTool::GetInstance().GetDiamondEvent(source, GetItemMount(id));
}

void ItemMgr::GiveRewards(int gold, int diamonds, int itemId)
{
    // With gold and diamonds the messages come at 0 and 1 seconds and the item at 2; with diamonds
    // alone, at 0 and 1.
    float delay = 0;
    // The player may close the page meanwhile: the rest comes all the same.
    const auto later = [&delay](Timers::Call call) { Timers::After(delay, Owner::Process(), std::move(call)); };
    if (gold >= 1)
    {
        PlayerMgr::GetInstance().AddGold(gold);
        ShowReward("h_item_01", gold);
        delay = 1;
    }
    if (diamonds >= 1)
    {
        PlayerMgr::GetInstance().AddDiamond(diamonds);
        later([diamonds] { ShowReward("h_item_02", diamonds); });
        delay += 1;
    }
    if (itemId >= 1)
        later([itemId] { GetInstance().GetItemToUserData(itemId); });
}

void ItemMgr::ShowReward(const std::string& name, int amount)
{
    const std::string text = LanguageMgr::GetInstance().GetLanguageText(name);
    PromptText::GetInstance().CreatePromptText(text + " x " + MoneyData(amount).GetUnitFormat());
}
