// Long-term achievements: each counts one thing, rises through twenty levels, and pays for every level that it has reached.
#pragma once

#include "base/GameEnums.h"
#include "core/Singleton.h"

#include <memory>
#include <string>
#include <vector>

class Payload;
struct SpriteData;

struct TrophyLevelItem
{
    int level, rare;
    int condition;            // the count that it takes
    int money, diamond, item; // below 1: none
};

struct TrophyItem
{
    int type, subType;                   // TrophyType, and the DepartmentType that alone counts or All
    std::string name, icon, desc, desc2; // text keys, but for the icon
    std::vector<TrophyLevelItem> levelList;

    std::string Key() const; // "100_-1"
};

struct TrophyReward // of several levels together
{
    int gold = 0, diamonds = 0;
    std::vector<int> items;
};

// A trophy, named by its key or by its present place in the list. It stays the same trophy when the list is sorted again.
struct TrophyId
{
    TrophyId() = default;
    TrophyId(int index);
    TrophyId(const std::string& key);
    TrophyId(const char* key) : TrophyId(std::string(key)) {}
    bool operator==(const TrophyId&) const = default;

    const TrophyItem* item = nullptr; // none: there is no such trophy
};

// Of a trophy that does not exist: 0, false, an empty text or none.
class TrophyMgr : public Singleton<TrophyMgr>
{
public:
    using Sprite = std::shared_ptr<const SpriteData>;
    void Init() override;

    // ---- The list -----------------------------------------------------------------------------------------------------------
    int GetShowTrophyCount() const { return int(m_trophyKeys.size()); }
    bool IsValidTrophyItemKey(const std::string& key) const { return m_trophyDict.Contains(key); }
    const TrophyItem* GetTrophyDictItem(TrophyId trophy) const { return trophy.item; }
    void ResortTrophys();              // what can be claimed first, then what is nearly done
    int GetAvailableItemCount() const; // rewards that wait

    // ---- Counts and levels --------------------------------------------------------------------------------------------------
    void AddTrophyCount(int type, int subType, int count);
    void AddTrophyCount(const std::string& key, int count);
    int GetTrophyCount(TrophyId trophy) const;
    // The level that is being worked for: 0 before the first is reached, and the top one from the last but one on.
    int GetTrophyLevelWithCount(TrophyId trophy, int count) const;
    int GetTropyLevel(TrophyId trophy) const { return GetTrophyLevelWithCount(trophy, GetTrophyCount(trophy)); }
    int GetTrophyLevel(TrophyId trophy, bool isComplete) const; // complete: the one that was reached
    int GetTrophyMaxLevel(TrophyId trophy) const { return trophy.item ? int(trophy.item->levelList.size()) : 0; }
    bool IsTrophyMaxLevel(TrophyId trophy) const { return trophy.item && GetTropyLevel(trophy) >= GetTrophyMaxLevel(trophy); }
    int GetTrophyCondition(TrophyId trophy) const; // the count that is being worked for
    int GetUnifiedTrophyPercent(TrophyId trophy) const;
    int GetTrophyRare(TrophyId trophy, bool isComplete) const;

    // ---- Rewards ------------------------------------------------------------------------------------------------------------
    int GetTrophyClaimedLevel(TrophyId trophy) const;
    bool IsTrophyRewardAvailable(TrophyId trophy) const;
    TrophyReward GetRewardOfLevels(TrophyId trophy, int first, int last) const;
    bool ClaimTrophyReward(TrophyId trophy) { return ClaimTrophyReward(trophy, GetTrophyLevel(trophy, true)); }
    bool ClaimTrophyReward(TrophyId trophy, int lastLevel); // what was reached beyond it waits for the next claim

    // ---- Looks --------------------------------------------------------------------------------------------------------------
    std::string GetTrophyName(TrophyId trophy) const; // in the player's language
    Colour GetItemTitleTxtColor(TrophyId trophy) const;
    static Sprite LoadItemSprite(const std::string& icon);
    static Sprite LoadItemSprite(TrophyId trophy, bool isComplete);
    Sprite LoadItemBgSprite(TrophyId trophy, bool isComplete) const;
    Sprite LoadItemLvBgSprite(TrophyId trophy, bool isComplete) const;
    Sprite LoadItemProgressBarSprite(TrophyId trophy) const;

private:
    friend struct TrophyId;
    void RegisterEvents();
    void BuildTrophies();
    void PayLevels(TrophyId trophy, int lastLevel);
    Sprite LoadByRarity(const char* stem, TrophyId trophy, bool isComplete) const;

    void Count(TrophyType type) { AddTrophyCount(int(type), int(DepartmentType::All), 1); }
    void CountBoth(TrophyType type, DepartmentType department); // of the whole hospital and of this department
    template <TrophyType Type> void CountOne(const Payload&) { Count(Type); }
    void OnCurePatient(const Payload& payload);
    void OnRecruitRole(const Payload& payload);
    void OnPromotePatient(const Payload& payload);
    void OnNewIllustrate(const Payload& payload);
    void OnGoldChanged(const Payload& payload);
    void OnDepartmentUpdate(const Payload& payload);
    void OnMissionGetRewardFinish(const Payload& payload);
    void OnMissionExpRewardBoxAccepted(const Payload& payload);
    void OnGetRewardFinish(const Payload& payload);

    OrderedMap<std::string, TrophyItem> m_trophyDict;
    std::vector<std::string> m_trophyKeys; // in the order of the list
};
