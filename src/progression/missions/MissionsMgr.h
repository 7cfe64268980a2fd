// The missions of the day and of the week. Each pays points when it is claimed, and the points open five boxes.
#pragma once

#include "core/Singleton.h"
#include "data/MissionConfig.h"
#include "hospital/player/PlayerData.h"

#include <memory>

class Payload;
struct SpriteData;

enum class MissionState : int // in the order of the lists
{
    Acceptable = 1,
    UnFinished = 2,
    Accepted = 3
};

// Only Daily and Weekly have lists. Of another period, or an id without a row: none, 0 or false.
// A mission is handed out where it lies in the record, and moves with the next count, claim or reset.
class MissionsMgr : public Singleton<MissionsMgr>
{
public:
    struct RewordInfo
    {
        int itemId, count;
    };
    using Id = const std::string&;
    using Sprite = std::shared_ptr<const SpriteData>;
    using Boxes = std::vector<const Config::MissionRewardCell*>;

    void Init() override;

    // ---- The table ----------------------------------------------------------------------------------------------------------
    static const Config::MissionsCell* GetMissionConfigData(Id id) { return Config::MissionsConfig::getInstace().getCell(id); }
    static const Config::MissionsCell* GetMissionConfigData(int id) { return GetMissionConfigData(std::to_string(id)); }
    static MissionType GetMissionType(Id id);
    static int GetMissionCompleteMount(Id id); // the target that it would get now
    static Sprite LoadMissionItemSprite(Id id);

    // ---- The player's lists -------------------------------------------------------------------------------------------------
    void InitUserMissionData(); // fills those that are empty
    std::vector<MissionItem>* GetUserMissionList(MissionType type);
    MissionItem* GetUserMissionItem(Id id);
    MissionItem* GetUserMissionItemWithIndex(MissionType type, int index);
    int GetUserMissionItemIndexWithID(MissionType type, Id id); // 0 when it is not there
    std::string GetSubMissionIdWithType(MissionType type, MissionsSubType subType);
    int GetSubMissionCompleteNum(Id id);
    bool IsMissionFinished(Id id);
    bool IsMissionAcceptable(Id id);
    bool IsAllMissionsFinished(MissionType type); // but for the one that asks for just that
    int GetAcceptableMissionNum(MissionType type);
    std::pair<int, int> GetAcceptableMissionCount(); // of the day, of the week
    int GetTotalAcceptableMissionNum();
    void ReSortMissionList(MissionType type);
    static int MissionCompare(const MissionItem& x, const MissionItem& y);

    // ---- Counting -----------------------------------------------------------------------------------------------------------
    void AddSubMissionCompleteNum(MissionsSubType subType, int count); // for the day and for the week
    void AddSubMissionCompleteNum(std::string id, int count);
    void UpdateCompleteAllSubMissions(MissionType type);
    void UpdateUncontinuableMissions(); // those that can go no further count as done
    void SetSubMisssionAutoComplete(MissionType type, MissionsSubType subType);

    // ---- Points -------------------------------------------------------------------------------------------------------------
    void AcceptSubMissionRewards(std::string id, bool playAcceptAni); // only one that is done, and only once
    int GetUserMissionExp(MissionType type);
    int AddUserMissionExp(MissionType type, int exp); // how many there are now
    int GetTotalRewardExpNum(MissionType type) const; // that open the last box
    bool IsUserMissionExpUpToLimit(MissionType type) { return GetUserMissionExp(type) >= GetTotalRewardExpNum(type); }
    // Where the mission stood that is being claimed, for the list that closes the gap; -1: none is.
    void SetAcceptIndex(MissionType type, int num)
    {
        (type == MissionType::Daily ? m_DailyAcceptIndex : m_WeeklyAcceptIndex) = num;
    }
    int GetAcceptIndex(MissionType type) const { return type == MissionType::Daily ? m_DailyAcceptIndex : m_WeeklyAcceptIndex; }

    // ---- Boxes --------------------------------------------------------------------------------------------------------------
    static const Config::MissionRewardCell* GetExpRewardBoxConfigData(Id id);
    static std::string GetExpRewardBoxId(const Config::MissionRewardCell& box);
    const Boxes& GetDailyExpRewardBoxList() const { return m_dailyRewardBoxList; }
    const Boxes& GetWeeklyExpRewardBoxList() const { return m_weeklyRewardBoxList; }
    const Boxes* GetExpRewardBoxList(MissionType type) const;
    static std::vector<RewordInfo> GetExpBoxRewardsList(Id id);
    static std::optional<RewordInfo> GetExpBoxRewardWithIndex(Id id, int index);
    std::vector<std::string>* GetUserAcceptedRewardBoxes(MissionType type);
    bool IsExpRewardBoxAccepted(Id id);
    bool IsExpRewardBoxAccepted(const Config::MissionRewardCell& box) { return IsExpRewardBoxAccepted(GetExpRewardBoxId(box)); }
    bool IsExpRewardBoxAcceptable(Id id);
    bool IsExpRewardBoxAcceptable(const Config::MissionRewardCell& box)
    {
        return IsExpRewardBoxAcceptable(GetExpRewardBoxId(box));
    }
    int GetUserAcceptableRewardBoxNum(MissionType type);
    bool AcceptExpBoxRewards(Id boxId); // false, and nothing is paid, when it is locked or open already
    void SetExpBoxAcceptedState(Id id);
    void SetUserRewardBoxAccepted(MissionType type, Id id);
    static void GetGiftReward(int id, int num);
    static Sprite LoadRewardBoxSprite(Id id);
    Sprite LoadRewardBoxBgSprite(Id id);

    // ---- A new day, a new week ----------------------------------------------------------------------------------------------
    void CheckToResetMissionData();
    void ResetUserMissionData(MissionType type);
    static int GetResetMissionCdSeconds(MissionType type); // -1 for no period
    static Ticks GetNextMondayDate();                      // at this time of day

    // ---- Leading the player there -------------------------------------------------------------------------------------------
    bool IsNeedShowRedDotTips(MissionType type);
    bool GetAcceptableMissionWeakGuide() const;
    void GotoSubMission(Id id);
    static void LookAtCarPark();

private:
    static void InitExpRewardBoxList(Boxes& list, MissionType type);

    // ---- What is counted; see MissionCounting.cpp ---------------------------------------------------------------------------
    void RegisterEvents();
    template <MissionsSubType Kind> void CountOne(const Payload&) { AddSubMissionCompleteNum(Kind, 1); }
    void OnCurePatient(const Payload& payload);
    void OnRecruitRole(const Payload& payload);
    void OnStaffUpdate(const Payload& payload);
    void OnGoldChanged(const Payload& payload);
    void OnGetCureReward(const Payload& payload);
    void OnDiamondChanged(const Payload& payload);
    void OnDepartmentUpdate(const Payload& payload);
    void OnGetRewardFinish(const Payload& payload);

    int m_DailyAcceptIndex = -1, m_WeeklyAcceptIndex = -1;
    Boxes m_dailyRewardBoxList, m_weeklyRewardBoxList;
};
