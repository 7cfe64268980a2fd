// Counts whatever the player does, for life.
#pragma once

#include "base/GameEnums.h"
#include "core/Singleton.h"

class Payload;
struct HistoryData;

// clang-format off
// The names are keys of the saved game.
#define HISTORY_TYPES(X)                                                                                                          \
    X(Unknown, 0) X(SignIn, 1) X(Slot, 2) X(WatchAd, 3) X(CreatePatient, 4) X(CurePatient, 5) X(UnlockDepart, 6)                  \
    X(BuyFurniture, 7) X(UpgradeFurniture, 8) X(EquipmentError, 9) X(FixEquipment, 10) X(EmployStaff, 11) X(UpgradeStaff, 12)     \
    X(EmployDoctor, 13) X(EmployNurse, 14) X(PromotePatient, 15) X(CureGoldMoney, 16) X(GoldMoney, 17) X(CostDiamond, 18)         \
    X(DropTrash, 19) X(CleanTrash, 20) X(SpeedCureBuff, 21) X(ReduceRevenueBuff, 22) X(RandomMission, 23) X(GetClickCarAward, 24) \
    X(CreateGhost, 25)
// clang-format on
NAMED_ENUM(HistoryType, HISTORY_TYPES)

class HistoryMgr : public Singleton<HistoryMgr>
{
public:
    void Init() override;
    // Gives the counts inside PlayerMgr's data and not a copy, so a change made through it changes
    // the saved game.
    HistoryData& GetHistoryData();

    // Not const, because a read is an addition of 0: asking for a type without a count writes a 0
    // for it.
    int GetHistoryCount(HistoryType type);
    int AddHistoryCount(HistoryType type, int addCount); // the new count
    int GetCreatePatientsCount(DepartmentType department);
    int GetCurePatientsCount(DepartmentType department); // All: of all of them
    // Added up anew on each call from the cures of the departments.
    int GetTotalCurePatientsCount();

private:
    // Both return the new count, and the public getters call them with 0.
    int AddCreatePatientCount(DepartmentType department, int amount);
    int AddCurePatientCount(DepartmentType department, int amount);
    // Has to run after a cure was counted, as it goes by the total.
    void CheckUnlockCasualtyDepartmentGuide();

    // The body stands in HistoryMgr.cpp, so other sources cannot instantiate it.
    template <HistoryType Type> void CountOne(const Payload&);
    void OnCreatePatient(const Payload& payload);
    // Unlike OnCreatePatient, it looks at the result first and counts successes only.
    void OnCurePatient(const Payload& payload);
    void OnDepartmentDeviceError(const Payload&);
    void OnRecruitRole(const Payload& payload);
    void OnGoldChanged(const Payload& payload);
    void OnDiamondChanged(const Payload& payload);
    void OnGetCureReward(const Payload& payload);
    void OnDepartmentUpdate(const Payload& payload);
    void OnStaffUpdate(const Payload& payload);
    void OnUnlockDepartment(const Payload& payload);
    void OnPlayVideoComplete(const Payload& payload);
};
