// The mission of the moment: there is always one, and the next begins as soon as its reward is taken.
#pragma once

#include "progression/missions/MissionsMgr.h"

class RandMissionMgr : public Singleton<RandMissionMgr>
{
public:
    void Init() override;

    RandMissionData& GetCurRandMissionData(); // begins the first one of a game
    MissionState GetCurRandMissionStatus() { return GetCurRandMissionData().state; }
    RandMissionType GetCurRandMissionType() { return GetCurRandMissionData().type; }
    bool IsCurMissionCompleted() { return GetCurRandMissionStatus() == MissionState::Acceptable; }
    static DepartmentType GetCurRandMissionDepartment(); // that is to be upgraded, or Unkown
    const Config::MissionsRandomCell* GetRandMissionCell(RandMissionType type) const;
    std::shared_ptr<const SpriteData> GetCurRandMissionIconSprite();
    std::string GetCurRandMissionDesc(); // in the player's language

    void AddRandMissionCompleteNum(RandMissionType type, int count, DepartmentType depart = DepartmentType::All);
    void GetCurMissionReward(); // when it is done; then the next one
    void ClaimCurRandMissionReward();

    void UpdateNextRandMission();
    RandMissionType GetNextRandMissionType();
    RandMissionType GetRandMissionTypeExcludeUpgradeDepart() const;
    static DepartmentType GetUpgradeTargetDepartment();

private:
    void InitRandMissionCells();
    RandMissionType DrawAnotherType();
    template <RandMissionType Type> void CountOne(const Payload&) { AddRandMissionCompleteNum(Type, 1); }
    void OnCurePatient(const Payload& payload);
    void OnGetCureReward(const Payload& payload);
    void OnDepartmentUpdate(const Payload& payload); // its furniture or its staff

    OrderedMap<RandMissionType, const Config::MissionsRandomCell*> m_randMissionDict;
    std::vector<RandMissionType> m_missionTypesExludeUpgradDepart;
    RandMissionType m_lastRandMisson = RandMissionType::Unkonwn; // drawn since the game was started
};
