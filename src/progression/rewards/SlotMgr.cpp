/*
 * Draws the slot machine's prizes by weight, keeps those won until they are paid, and counts the
 * free spins. Init must come first, as it reads the rows and sums their weights for the draws. A
 * drawn prize is put on the owed list by Owe and leaves it through Pay or PayAll, which hand it to
 * ItemMgr. SpinMgr keeps its count and its reset time in the player's data.
 */
#include "progression/rewards/SlotMgr.h"

#include "core/CSUtils.h"
#include "hospital/player/ItemMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "services/TAEvents.h"

namespace
{
constexpr int FirstKey = 100, MostMissesInARow = 2;

PlayerData& Player()
{
    return PlayerMgr::GetInstance().GetData();
}
} // namespace

void SlotMgr::Init()
{
    // Keys must run without a gap from 100: eight rows mean 100 to 107. Each row is read at once,
    // so a missing key would break here. RowOfDraw later walks the rows in this order.
    for (int key = FirstKey; key < FirstKey + Config::SlotConfig::getInstace().GetRowNum(); ++key) // not the table's own order
    {
        const Row* const row = m_itemArray.emplace_back(getItemData(key));
        totalWeights += row->weight;
        // Misses add to the weights but lend no picture to the reels.
        if (!IsMiss(*row))
            _slotImgArray.push_back(getSlotSpriteFrame(row));
    }
}

const SlotMgr::Row* SlotMgr::getSlotCellItem(int itemId) const
{
    const auto found = std::ranges::find(m_itemArray, itemId, &Row::itemId);
    return found == m_itemArray.end() ? nullptr : *found;
}

std::string SlotMgr::GetSlotBonusNameWithType(int itemId) const
{
    const Row* const row = getSlotCellItem(itemId);
    return row ? row->name : "";
}

// ---- Draws ------------------------------------------------------------------------------------------------------------------

const SlotMgr::Row& SlotMgr::RowOfDraw(int draw) const
{
    // Takes weights off the draw until nothing is left. With weights 10, 20 and 70, a draw of 10
    // ends at the first row; 11 leaves 1 after it and ends at the second; 31 ends at the third. A
    // draw beyond the sum falls to the last row.
    for (const Row* row : m_itemArray)
        if ((draw -= row->weight) <= 0)
            return *row;
    return *m_itemArray.back();
}

const SlotMgr::Row& SlotMgr::getRandomItem() const
{
    return RowOfDraw(CSUtils::RandomInt(0, totalWeights));
}

const SlotMgr::Row& SlotMgr::getRandomValidSlotItem() const
{
    // Drawing again instead of picking anew keeps the prizes' odds relative to each other. The
    // table needs at least one prize that can be drawn, or this would not end.
    while (true)
        if (const Row& row = getRandomItem(); !IsMiss(row))
            return row;
}

const SlotMgr::Row& SlotMgr::GetRandomSlotResultItem()
{
    int& spins = Player().slotNum;
    // The very first spin cannot miss, nor can one that follows two misses: miss, miss, then a
    // sure prize, which sets the count back to 0. The spins are read here before they are raised
    // below.
    const Row& row = spins == 0 || continueSlotEmptyNum >= MostMissesInARow ? getRandomValidSlotItem() : getRandomItem();
    continueSlotEmptyNum = IsMiss(row) ? continueSlotEmptyNum + 1 : 0;
    // Stops at the greatest int; wrapping round could bring the count back to 0, which means a
    // first spin.
    spins = CSUtils::AddSaturated(spins, 1);
    return row;
}

SlotMgr::Picture SlotMgr::getSlotSpriteFrame(const Row* row) const
{
    return row ? ItemMgr::GetInstance().GetItemSprite(row->itemId) : nullptr;
}

std::vector<SlotMgr::Picture> SlotMgr::getRandValidSlotSpriteFrames(int count) const
{
    return CSUtils::randomArrayItems(_slotImgArray, count);
}

// ---- Prizes -----------------------------------------------------------------------------------------------------------------

void SlotMgr::Owe(const Row& prize)
{
    if (!IsMiss(prize))
        owed.push_back(&prize);
}

bool SlotMgr::Pay(const Row& prize)
{
    // Looks for the item and not for the very row, and settles one debt per call. Without a debt
    // it returns false and gives nothing, so a prize cannot be paid twice for one win.
    const auto debt = std::ranges::find(owed, prize.itemId, &Row::itemId);
    if (debt == owed.end())
        return false;
    // Struck off before the item is given. The prize stays valid, even when it came from the front
    // of this list, because the list holds pointers to rows and not the rows.
    owed.erase(debt);
    ItemMgr::GetInstance().GetItemToUserData(prize.itemId, DiamondEventType::get_SlotGetReward);
    return true;
}

void SlotMgr::PayAll()
{
    // Ends because each call finds the front prize and removes one entry.
    while (!owed.empty())
        Pay(*owed.front());
}

Reward SlotMgr::Owed() const
{
    const ItemMgr& items = ItemMgr::GetInstance();
    Reward sum;
    // Adds up without paying. Only gold and diamonds count; other prizes stay owed but are not in
    // the sum.
    for (const Row* prize : owed)
        if (const int id = prize->itemId; items.IsGoldType(id))
            sum.Add({.gold = items.GetItemMount(id)});
        else if (items.GetItemType(id) == int(ItemType::Diamond))
            sum.Add({.diamonds = items.GetItemMount(id)});
    return sum;
}

// ---- The free spin ----------------------------------------------------------------------------------------------------------

void SpinMgr::ReduceRewardNum()
{
    // Never falls below zero: 3 becomes 2, 1 becomes 0, and 0 is first lifted to 1 and stays 0.
    Player().spinRewardNum = std::max(Player().spinRewardNum, 1) - 1;
}

void SpinMgr::ForceUpdateNextResetTime()
{
    Player().nextSpinResetTime = Calendar::Midnight(Clock::Now(), 1);
}

void SpinMgr::UpdateNextResetTime()
{
    // Zero means that no time was ever set. One that is already running is left alone, or each
    // call would push it further away.
    if (Player().nextSpinResetTime == 0)
        ForceUpdateNextResetTime();
}

void SpinMgr::RefreshTime()
{
    PlayerData& player = Player();
    // Refills only when a time was set, has come, and no spin is left. Unused spins are not added
    // to; the passed time then stands, and the first call after the last spin is used fills them
    // up.
    if (player.nextSpinResetTime == 0 || player.nextSpinResetTime > Clock::Now() || player.spinRewardNum > 0)
        return;
    player.spinRewardNum = maxLuckDrawNum;
    // Without a new time the old one would still count as passed, and the spins would come back as
    // soon as they were used.
    ForceUpdateNextResetTime();
}
