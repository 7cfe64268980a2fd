// Everything that is kept of a player's game. Names of fields, odd ones too, are those of the saved text.
#pragma once

#include "base/GameEnums.h"
#include "engine/assets/Records.h"
#include "engine/time/Clock.h"

enum class GuideType : int;    // see tutorial/GuideMgr.h
enum class HistoryType : int;  // see progression/HistoryMgr.h
enum class MissionState : int; // see progression/missions/MissionsMgr.h

// ---- What the player has done ---------------------------------------------------------------------------------------------

struct HistoryData
{
    std::optional<OrderedMap<HistoryType, int>> allAchieve;
    std::optional<OrderedMap<DepartmentType, int>> departCreate, departCure; // patients who came, patients who were cured
    SAVED_FIELDS(allAchieve, departCreate, departCure)
};

struct MissionItem
{
    std::string id;
    int condition = 0, count = 0;
    MissionState state = MissionState();
    SAVED_FIELDS(id, condition, count, state)
};

struct MissionData
{
    Ticks lastResetTime = Clock::Now();
    int dailyExp = 0;
    std::vector<std::string> dailyBoxes;
    std::vector<MissionItem> dailyMission;
    int weeklyExp = 0;
    std::vector<std::string> weeklyBoxes;
    std::vector<MissionItem> weeklyMission;
    SAVED_FIELDS(lastResetTime, dailyExp, dailyBoxes, dailyMission, weeklyExp, weeklyBoxes, weeklyMission)
};

struct RandMissionData
{
    int condition = 0, count = 0;
    RandMissionType type = RandMissionType::Unkonwn;
    std::optional<int> param; // the department to upgrade
    MissionState state = MissionState();
    SAVED_FIELDS(condition, count, type, param, state)
};

struct TrophyData
{
    int count = 0, claimedLevel = 0;
    SAVED_FIELDS(count, claimedLevel)
};

struct IllustrateData
{
    std::vector<int> IllustrateHashSet; // ids of all that was met, each once
    SAVED_FIELDS(IllustrateHashSet)
};

struct TimeTuresureData
{
    int Level = 1;
    Ticks LastStartTime = Clock::Now();
    SAVED_FIELDS(Level, LastStartTime)
};

// ---- What the player owns -------------------------------------------------------------------------------------------------

struct DepartmentData
{
    std::string ConfigID;                              // key in DepartmentConfig
    std::optional<OrderedMap<int, int>> FurnitureData; // furniture type, level
    bool UnLock = false;
    int DoctorCellID = 0, NurseCellID = 0;                       // keys in StaffConfig; 0 or -1: nobody
    bool IsError = false;                                        // a device is broken
    std::optional<OrderedMap<int, int>> CleanerData, OtherNurse; // place, key in StaffConfig
    std::optional<OrderedMap<RoleType, OrderedMap<int, int>>> RoleDic;
    SAVED_FIELDS(ConfigID, FurnitureData, UnLock, DoctorCellID, NurseCellID, IsError, CleanerData, OtherNurse, RoleDic)
};

struct HospitalData
{
    std::optional<OrderedMap<DepartmentType, DepartmentData>> DepartmentDataDic;
    int Star = 0, ReduceRevenuesCount = 0; // of today
    Ticks LastSpyTime = 0, LastDeathTime = 0;
    SAVED_FIELDS(DepartmentDataDic, Star, ReduceRevenuesCount, LastSpyTime, LastDeathTime)
};

// When each buff ends; 0 while it is off.
struct EventRevenuesInfo
{
    Ticks DoubleRevenuesTime = 0, AutoClickTime = 0, ReduceRevenuesTime = 0, SpeedCureTime = 0;
    SAVED_FIELDS(DoubleRevenuesTime, AutoClickTime, ReduceRevenuesTime, SpeedCureTime)
};

// Of a bank that is closed: seconds before it may be emptied, and when they were last counted down, in seconds since 1970.
struct BankInfo
{
    int diamond = 0, cdTime = 0, lastTime = 0;
    SAVED_FIELDS(diamond, cdTime, lastTime)
};

// ---- The player -----------------------------------------------------------------------------------------------------------

struct Setting
{
    bool isPlaySound = true, isPlayMusic = true, isShake = true;
    float musicVol = 1, soundVol = 1;
    SAVED_FIELDS(isPlaySound, isPlayMusic, isShake, musicVol, soundVol)
};

struct PlayerData
{
    std::string playerId = "---", playerName = "---";
    int playerLv = 1;
    int64_t playerExp = 0;
    int honor = 0, diamond = 0, gold = 2000;
    int clean = 5000, happy = 5000; // up to 10000
    GuideType guide = GuideType(-1);
    int signInDays = 1, signInTimeDay = 0;
    int slotNum = 0, spinRewardNum = 1;
    Ticks nextSpinResetTime = 0;
    HistoryData achieve;
    Ticks lastOffLineTime = Clock::Now();
    int curLanguage = 42; // a LanguageId; none chosen yet
    MissionData mission;
    RandMissionData randMission;
    BankInfo bank;
    Setting setting;
    OrderedMap<GuideType, bool> guideDict;                                    // lessons that are over
    std::optional<OrderedMap<std::string, TrophyData>> trophy{std::in_place}; // none: to be made up from what was achieved
    std::optional<OrderedMap<int, HospitalData>> HospitalAllData;
    int CurrentHospitalID = 1;
    bool IsSubscribe = false, IsNoAD = false, IsFristPay = true, IsScoreFinish = false;
    std::optional<::IllustrateData> IllustrateData;
    std::optional<::TimeTuresureData> TimeTuresureData;
    std::optional<::EventRevenuesInfo> EventRevenuesInfo;
    SAVED_FIELDS(playerId, playerName, playerLv, playerExp, honor, diamond, gold, clean, happy, guide, signInDays, signInTimeDay,
        slotNum, spinRewardNum, nextSpinResetTime, achieve, lastOffLineTime, curLanguage, mission, randMission, bank, setting,
        guideDict, trophy, HospitalAllData, CurrentHospitalID, IsSubscribe, IsNoAD, IsFristPay, IsScoreFinish, IllustrateData,
        TimeTuresureData, EventRevenuesInfo)
};
