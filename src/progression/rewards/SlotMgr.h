// What the slot machine gives, how often, and what it still owes the player.
#pragma once

#include "core/Singleton.h"
#include "data/ItemConfig.h"

#include <memory>
#include <vector>

struct Reward;
struct SpriteData;

class SlotMgr : public Singleton<SlotMgr>
{
public:
    using Row = Config::SlotCell;
    using Picture = std::shared_ptr<const SpriteData>;
    static bool IsMiss(const Row& row) { return row.itemId == -1; }

    void Init() override;
    const Row* getItemData(int key) const { return Config::SlotConfig::getInstace().getCell(key); }
    const Row* getSlotCellItem(int itemId) const; // the first that gives it
    std::string GetSlotBonusNameWithType(int itemId) const;

    // ---- Draws --------------------------------------------------------------------------------------------------------------
    const Row& RowOfDraw(int draw) const; // from 0 to the sum of all weights, both included
    const Row& getRandomItem() const;
    const Row& getRandomValidSlotItem() const; // no miss
    const Row& GetRandomSlotResultItem();      // of a spin, and counts it: neither the first nor a third in a row misses

    Picture getSlotSpriteFrame(const Row* row) const;
    Picture getRandomSlotSpriteFrame() const { return getSlotSpriteFrame(&getRandomValidSlotItem()); }
    std::vector<Picture> getRandValidSlotSpriteFrames(int count) const; // of as many different rows

    // ---- A prize is the player's from the start of its spin; who quits before taking it is paid then --------------------------
    void Owe(const Row& prize);
    bool Pay(const Row& prize); // false when it is not owed
    void PayAll();
    Reward Owed() const; // in gold and diamonds
    bool OwesAny() const { return !owed.empty(); }

private:
    int continueSlotEmptyNum = 0; // misses in a row
    std::vector<const Row*> m_itemArray, owed;
    std::vector<Picture> _slotImgArray;
    int totalWeights = 0;
};

// The free spin. A new player has one; nothing asks for RefreshTime, so it stays the only one.
struct SpinMgr
{
    static constexpr int maxLuckDrawNum = 1;

    static void ReduceRewardNum();
    static void ForceUpdateNextResetTime(); // the coming midnight
    static void UpdateNextResetTime();      // unless there is one
    static void RefreshTime();              // gives it back once that has passed
};
