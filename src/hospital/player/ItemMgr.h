// Turns the items of rewards into gold, diamonds, honour or patients.
#pragma once

#include "core/Singleton.h"
#include "data/ItemConfig.h"

#include <memory>

struct SpriteData;
enum class DiamondEventType : int;

struct Reward
{
    int gold = 0, diamonds = 0;
    int item = -1;                // below 1: none
    void Add(const Reward& more); // its gold and diamonds
};

class ItemMgr : public Singleton<ItemMgr>
{
public:
    void Init() override {}
    const Config::ItemCell* GetItemData(const std::string& id) const { return Config::ItemConfig::getInstace().getCell(id); }
    const Config::ItemCell* GetItemData(int id) const { return Config::ItemConfig::getInstace().getCell(id); }
    int GetItemType(int id) const; // an ItemType; Invalid when there is no such item
    bool IsGoldType(int id) const;
    int GetItemMount(int id) const;        // what it is worth today: some grow with what a cure pays
    std::string GetItemName(int id) const; // text key
    std::shared_ptr<const SpriteData> GetItemSprite(const std::string& id) const;
    std::shared_ptr<const SpriteData> GetItemSprite(int id) const { return GetItemSprite(std::to_string(id)); }
    bool GetItemToUserData(int id);                          // with a message; false when there is no such item
    void GetItemToUserData(int id, DiamondEventType source); // and the analytics hear where diamonds came from

    static int GoldOfCures(int count); // what so many pay today, on average: the measure of most rewards
    // Gold and diamonds at once, their messages and the item a second apart. Below 1: none of that.
    static void GiveRewards(int gold, int diamonds, int itemId = -1);
    static void ShowReward(const std::string& name, int amount); // "Gold x 1,200"
};
