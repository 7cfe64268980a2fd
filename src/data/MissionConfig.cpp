/*
 * Fills three tables: the missions of the day and week, the boxes that their activity points open,
 * and the random missions. Daily and weekly missions come from one list, so an edit to it changes
 * both. Targets grow for the week but points do not, which is why the daily and weekly boxes can
 * ask for the same points.
 */
#include "data/MissionConfig.h"

#include "base/GameEnums.h"

// clang-format off

namespace Config
{
void MissionsConfig::InitData()
{
    using enum MissionsSubType;
    struct Mission
    {
        // The daily key; the weekly one is 100 higher. Keys must stay within 100 to 199, or a
        // daily mission would meet a weekly one.
        int key; // saved
        MissionsSubType counts;
        int target; // of a day
        int activity;
        int text;
        const char* icon;
    };
    // The points add up to 1800 with mission 199 included, and the last box opens at 1500, so a
    // player can leave some missions undone and still open it.
    constexpr Mission missions[] = {
        //                        target  points  text  icon
        {100, SignIn,              1,     100,     1,   "trophy_009"},
        {101, Slot,                4,     100,     2,   "trophy_017"},
        {102, WatchAd,             6,     200,     3,   "trophy_031"},
        {103, CurePatient,        30,     100,     4,   "trophy_001"},
        {104, UpgradeStaff,        1,     100,    27,   "trophy_010"},
        {105, UpgradeFurniture,    1,     100,     6,   "c_lvup_33"},
        {106, WardRoomPatient,     5,      50,    26,   "c_room_bed"},
        {107, FixEquipment,        3,     100,    25,   "qm_lvup_repair"},
        {108, CureGoldMoney,      60,     100,     9,   "trophy_007"},
        {109, CurePatientCos,     20,     100,    16,   "trophy_005"},
        {110, CurePatientFrog,    10,     100,    22,   "trophy_026"},
        {111, CurePatientZombie,   5,      50,    23,   "trophy_027"},
        {112, FinishEvent,         6,     150,    20,   "trophy_020"},
        {113, OnlineRewardBox,     4,     150,    19,   "trophy_034"},
        {114, CleanTrash,          5,     100,    21,   "trophy_033"},
        {115, ClickCarAward,      15,     100,    28,   "c_lvup_42"},
        {199, CompleteAll,        11,     100,    11,   "trophy_030"},
    };
    // Every mission comes for the day and, six times as long, for the week.
    for (const Mission& mission : missions)
        Add(mission.key, {int(MissionType::Daily), int(mission.counts), mission.target,
                          Numbered("h_missionname_", mission.text), mission.icon, mission.activity});
    // Only key, type and target differ from the daily row: mission 103 asks for 30 and pays 100
    // points, and its weekly twin 203 asks for 180 and also pays 100.
    for (const Mission& mission : missions)
        Add(mission.key + 100, {int(MissionType::Weekly), int(mission.counts), mission.target * 6,
                                Numbered("h_missionname_", mission.text), mission.icon, mission.activity});
}

// The first digit of the key tells daily (1) from weekly (2) and the last is the place of the box.
// Points are totals to reach, not steps: the second box opens at 600, which is 300 after the
// first.
void MissionRewardConfig::InitData()
{
    constexpr int Daily = int(MissionType::Daily), Weekly = int(MissionType::Weekly);
    //              place  points  box                items
    Add(101, {Daily,  1,   300,  "qm_projectbox01",  100,  -1,  -1, -1, -1});
    Add(102, {Daily,  2,   600,  "qm_projectbox01",  100, 100,  -1, -1, -1});
    Add(103, {Daily,  3,   900,  "qm_projectbox02",  100, 100, 203, -1, -1});
    Add(104, {Daily,  4,   1200, "qm_projectbox02",  100, 100, 107, -1, -1});
    Add(105, {Daily,  5,   1500, "qm_projectbox03",  100, 100, 107, -1, -1});
    Add(201, {Weekly, 1,   300,  "qm_projectbox01",  203,  -1,  -1, -1, -1});
    Add(202, {Weekly, 2,   600,  "qm_projectbox01",  203, 203,  -1, -1, -1});
    Add(203, {Weekly, 3,   900,  "qm_projectbox02",  203, 203, 204, -1, -1});
    Add(204, {Weekly, 4,   1200, "qm_projectbox02",  203, 203, 107, -1, -1});
    Add(205, {Weekly, 5,   1500, "qm_projectbox03",  203, 203, 202, -1, -1});
}

// Each row pays either gold or diamonds and has -1 for the other. The types come from
// RandMissionType, not from the MissionsSubType of the lists above, so the stored numbers of the
// two tables must not be compared.
void MissionsRandomConfig::InitData()
{
    using enum RandMissionType;
    //                           target  text                icon       gold  diamonds  item
    Add(100, {int(UpgradeDepart),  1,  "h_missionname_24", "c_lvup_33",  15,    -1,     -1});
    Add(101, {int(Slot),           2,  "h_missionname_02", "trophy_017",  8,    -1,     -1});
    Add(102, {int(WatchAd),        3,  "h_missionname_03", "trophy_031", -1,     2,     -1});
    Add(103, {int(CurePatient),   15,  "h_missionname_04", "trophy_001", 10,    -1,     -1});
    Add(104, {int(CureGoldMoney), 20,  "h_missionname_09", "trophy_007",  8,    -1,     -1});
    Add(105, {int(ClickCarAward),  3,  "h_missionname_28", "c_lvup_42",   8,    -1,     -1});
}
} // namespace Config
