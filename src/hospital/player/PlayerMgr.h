// Keeps the player's game, and changes everything that can be earned, spent or lost.
#pragma once

#include "core/Singleton.h"
#include "hospital/player/PlayerData.h"

#include <functional>
#include <memory>

// Each change is sent as an event after it happened. Only diamonds save the game at once.
class PlayerMgr : public Singleton<PlayerMgr>
{
public:
    static constexpr int MostHappy = 10000;
    void Init() override {}

    // ---- The record: one object for the whole process, loaded when it is first needed --------------------------------------
    PlayerData& GetData();
    void InitOrLoadData();
    void InitPlayerData(); // a new game
    void SaveData();
    bool LastSaveWorked() const { return m_lastSaveWorked; }
    // Saves that are asked for meanwhile become one at the end, so that no file holds a payment without its goods.
    void InOneSave(const std::function<void()>& changes);
    // Time away counts from the last stamp, which every save renews; but not while an absence has still to be settled.
    void StampPresence();
    void BeginAbsence() { m_isAway = true; }
    Ticks EndAbsence(); // returns the last stamp
    bool HasSlept();    // the lid was closed with the game in front, and that has still to be settled

    int CurrentHospitalID() const { return m_playerData ? m_playerData->CurrentHospitalID : 1; }
    HospitalData& CurrentHospitalData();
    ::TimeTuresureData& TimeTuresure();
    ::EventRevenuesInfo& EventRevenuesInfo();
    MissionData& GetMissionData() { return GetData().mission; }
    OrderedMap<std::string, TrophyData>& GetTrophyData();
    TrophyData& GetTrophyItem(const std::string& key) { return GetTrophyData()[key]; }

    bool IsSoundEnabled() { return GetData().setting.isPlaySound; }
    bool IsMusicEnabled() { return GetData().setting.isPlayMusic; }
    bool IsShakeEnabled() { return GetData().setting.isShake; }
    void SetVolume(float volume);
    bool IsNewPlayer(); // no patient came yet
    // Of the record's own "guide", which stays at none; lessons keep what is over in "guideDict".
    bool IsInGuide();
    bool IsGuideFinished();
    bool IsInGuideSetp(GuideType guide);

    // ---- What is told of the player ------------------------------------------------------------------------------------------
    void SetDefaultUserData();
    void SetTaDepartUserData();
    void SendDataLog();

    // ---- Money -------------------------------------------------------------------------------------------------------------
    int Gold() const { return m_playerData ? m_playerData->gold : 0; }
    int Diamond() const { return m_playerData ? m_playerData->diamond : 0; }
    void AddGold(int amount);
    bool ConsumeGold(int amount, bool autoTips); // false, with a toast if asked for, when there is less
    void AddDiamond(int amount);
    bool ConsumeDiamond(int amount);
    void AddHonor(int amount);
    bool ConsumeHonor(int amount);
    bool GetItemToPlayerData(int itemId, int count); // without a toast; false when there is no such item

    // ---- Experience and scores ---------------------------------------------------------------------------------------------
    void AddExp(int64_t amount); // one level at most; what is left counts next time
    bool IsMaxLevel();
    // With what the department adds. What was to be added is returned, also when praise is full; 0 while lessons about it run.
    int AddHappy(int amount, DepartmentType department);
    void MinusHappy(int amount, int limit); // not below the limit
    void AddClean(int amount);
    void MinusClean(int amount, int limit);
    int AddStar(int amount); // how many there are now
    int GetCurrnetStar() { return CurrentHospitalData().Star; }
    void AddReduceRevenuesCount();
    int GetReduceRevenuesCount() { return CurrentHospitalData().ReduceRevenuesCount; }
    void ResetStarAndDebufCount();

    // ---- Buffs: more minutes for a running one are added to what is left of it -----------------------------------------------
    void AddEventRevenuesInfo(float minutes, GameEventType kind);
    void AddDoubleRevenues(float minutes);
    void AddAutoClick(float minutes);
    void AddReduceRevenues(float minutes);
    void AddSpeedCureTime(float minutes);
    void StopDoubleRevenues();
    void StopAutoClick();
    void StopReduceRevenues();
    void StopSpeedCureTime();
    Ticks GetAutoClickLeftTime() { return EventRevenuesInfo().AutoClickTime; } // when it ends

private:
    bool Load(const std::string& text);
    void InitTrophyWithHistoryData();
    void MoveEndsBack(Ticks by);

    std::unique_ptr<PlayerData> m_playerData;
    bool m_lastSaveWorked = true, m_isAway = false;
    bool m_holdsSaves = false, m_isSaveHeld = false;
};
