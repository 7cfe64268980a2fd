// Numbers and switches that the whole game shares.
#pragma once

#include <utility>

// The constexpr members are fixed when the program is built. The inline ones at the end are single
// variables shared by every file that includes this header, so an assignment anywhere changes what
// all later reads see. They have no lock: write them on the thread that reads them.
struct GameDefine
{
    static constexpr const char* Version = "1.0";
    static constexpr const char* GooglePlayPackName = "com.android.vending";
    static constexpr const char* PlayerDataSaveName = "PlayerData";
    static constexpr const char* AnimatorParameterName = "Action";
    // Each follows from the one before: 60 * 60 = 3600, * 24 = 86400, * 7 = 604800. As an int, a
    // product with Week fits up to 3550 weeks.
    static constexpr int Minute = 60, Hour = 3600, Day = 86400, Week = 604800; // seconds
    static constexpr int CurePaientExp = 1;
    static constexpr int MaxLogEventNum = 20;
    // Multiply by Minute before comparing with seconds: 120 becomes 7200. Both limits are whole
    // multiples of the unit, 2 and 24 of them.
    static constexpr int MinOfflineRewardTime = 10, MaxOfflineRewardTime = 120, OfflineUnitTime = 5; // minutes
    static constexpr int MaxShowEventCount = 3;
    static constexpr int MaxStarCount = 3;
    // 12 is no multiple of 5: two steps give 10 and a third would give 15.
    static constexpr int SpeedCureBuffTime = 1, BtnSpeedCureBuffTime = 5, MaxBtnSpeedCureBuffTime = 12; // minutes
    static constexpr int ReduceRevenuesBuffTime = 1;
    static constexpr float ArriveDistance = 0.15f;
    static constexpr int AddRolePromotCount = 3;
    static constexpr float CreateRoleInterval = 0.6f;
    static constexpr int CarResCount = 12;
    static constexpr int MaxIdleQueueLenght = 3;
    static constexpr int StartCreatSpecialPatientCount = 50;
    static constexpr float openDoorTime = 0.2f;
    static constexpr float GetDownCarDistance = 1.3f, BackCarDistance = 3.5f;
    // A duration in spite of its name, so a larger value means a slower move.
    static constexpr float BackCarSpeed = 1.5f; // seconds
    static constexpr float PassPathDistance = 6;
    // A half turn takes 180 / 150 = 1.2 seconds.
    static constexpr float DOLocalRotateSpeed = 150; // degrees a second
    static constexpr float CurePathDistance = 0.3f;
    static constexpr float ChatDistance = 2, MaxQueueDistance = 1;
    static constexpr float RoleTitleOffset = 1.5f;
    static constexpr float CleanerSweepTime = 5.1f;
    static constexpr float GetPatientMoneyTime = 10;
    static constexpr float CureTime = 5;
    // The text goes in place of {0}; the last two digits of the colour are its alpha, here opaque.
    static constexpr const char* RedText = "<color=#ff0000ff>{0}</color>";
    static constexpr int DepartmentFixCleanerMaxCount = 3;
    static constexpr int MaxClean = 10000;
    static constexpr float InHospitalTime = 8, RecoveryTime = 8;
    static constexpr float CarWheelSpeed = 500;

    // Switches, read while the game runs.
    inline static bool EnableGuideStep = true;
    inline static bool EnableDiamondShop = false;
    inline static bool Only_Support_MopubAds = false;
    inline static bool Only_Support_TTAds = true;
    inline static int SlotCost = 5;
    inline static int SpeedUpCureCost = 5;
    inline static int SlotActItemNum = 30;
    inline static int SlotActionTime = 5;
    inline static std::pair<float, float> ChatTime = {10.f, 25.f};
};
