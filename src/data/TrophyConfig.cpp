/*
 * Multiplies a short list of trophies by twenty levels into the rows of the trophy table. The base
 * class Table calls InitData once, on first use. It walks the list in order, asks each trophy's
 * target function for the count that a level takes, and adds rarity and reward, which depend on
 * the level alone, except that the nurse trophy gives no diamonds. Keys come from a running
 * number, so the order of the list is part of the data.
 */
#include "data/TrophyConfig.h"

#include "base/GameEnums.h"

// clang-format off

namespace Config
{
namespace
{
// Ladder and Rarity are sized by this: raising it without extending them leaves their new places
// 0.
constexpr int LevelCount = 20;

// What the level with this number takes, times the trophy's own factor.
constexpr int Ladder[LevelCount] = {  1,   4,   9,  16,   25,   40,   65,  100,  160,  250,
                                    350, 450, 650, 900, 1100, 1300, 1700, 2200, 2600, 3400};

constexpr int Rarity[LevelCount] = {1, 1, 2, 2, 2, 3, 3, 3, 3, 4, 4, 4, 4, 4, 5, 5, 5, 5, 5, 5};
constexpr int Gold[] = {600, 1000, 1700, 2200, 3000}; // then 1000 more each time, from 4000

// Levels start at 1, so level 0 would read before the ladder. The factor is a template argument
// because a trophy holds a plain function pointer, which cannot carry a factor of its own:
// Times<30> at level 3 gives 30 * 9 = 270.
template <int Factor> int Times(int level) { return Factor * Ladder[level - 1]; }

// The ladder alone would ask for 12000 at level 1. Level 20 takes 12000 * 3400 = 40800000, which
// still fits an int.
int GoldEarned(int level) { return level == 1 ? 20000 : Times<12000>(level); }
// Levels 1 and 2 would be 2 and 8 by the ladder; from level 3 on it holds, with 18.
int SignIns(int level) { return level == 1 ? 4 : level == 2 ? 10 : Times<2>(level); }
int Nurses(int level) { return level + 1; }
int RareKinds(int level) { return 4 * level - 2; }
// Gives 6, 14, 24 and so on up to 500 at level 20, far flatter than the ladder.
int Slowly(int level) { return level * (level + 5); }
} // namespace

void TrophyConfig::InitData()
{
    using enum TrophyType;
    using Department = DepartmentType;

    // Counts are saved by kind and department.
    struct Trophy
    {
        TrophyType counts;
        Department department;
        // Shared by the three text keys and independent of the icon's number. It must stay below
        // 100, since Numbered writes two digits.
        int text;
        int (*target)(int level);
        const char *icon, *name;
    };
    constexpr Trophy trophies[] = {
        {CurePatient,        Department::All,      1, Times<20>,  "trophy_001",      "累计治愈"},
        {CurePatient,        Department::Poor,    16, Times<30>,  "trophy_002",      "治愈穷逼"},
        {CurePatient,        Department::Phone,   17, Times<30>,  "trophy_003",      "治愈手机病"},
        {CurePatient,        Department::OCD,     18, Times<30>,  "trophy_004",      "治愈强迫症"},
        {CurePatient,        Department::CosPlay, 19, Times<30>,  "trophy_005",      "治愈动漫"},
        {CurePatient,        Department::BigHead, 20, Times<30>,  "trophy_006",      "治愈大头"},
        {GoldMoney,          Department::All,      2, GoldEarned, "trophy_007",      "累计获得金钱"},
        {FinishEvent,        Department::All,      4, Times<10>,  "trophy_020",      "处理事件"},
        {SignIn,             Department::All,      5, SignIns,    "trophy_009",      "累计签到"},
        {EmployNurse,        Department::All,      7, Nurses,     "trophy_011",      "雇佣护士"},
        {DailyMission,       Department::All,      9, Times<20>,  "trophy_013",      "每日任务"},
        {WeeklyMission,      Department::All,     10, Times<10>,  "trophy_014",      "每周任务"},
        {DailyRewardBox,     Department::All,     11, Times<6>,   "trophy_015",      "每日任务宝箱"},
        {WeeklyRewardBox,    Department::All,     12, Times<4>,   "trophy_016",      "每周任务宝箱"},
        {SlotReward,         Department::All,     13, Times<10>,  "trophy_017",      "累计抽奖"},
        {HidePatientTypeNum, Department::All,     14, RareKinds,  "trophy_018",      "发现稀有病人"},
        {CureHidePatient,    Department::All,     15, Times<30>,  "trophy_019",      "治愈稀有病人"},
        {CurePatient,        Department::Frog,    30, Times<30>,  "trophy_026",      "治愈蛙人"},
        {CurePatient,        Department::Zombie,  31, Times<30>,  "trophy_027",      "治愈丧尸"},
        {OnlineRewardBox,    Department::All,     28, Times<10>,  "trophy_034",      "在线奖励"},
        {WatchAd,            Department::All,     29, Times<10>,  "trophy_031",      "激励视频"},
        {UnlockFurniture,    Department::All,     34, Slowly,     "c_lvup_32",       "解锁装饰"},
        {UpgradeFurniture,   Department::All,     35, Times<6>,   "c_lvup_33",       "升级装饰"},
        {FixEquipment,       Department::All,     36, Slowly,     "qm_lvup_repair",  "维修设备"},
        {CleanTrash,         Department::All,     37, Times<6>,   "c_room_clean",    "清扫垃圾"},
        {CatchGhost,         Department::All,     38, Slowly,     "qm_lvup_ghost",   "捉鬼"},
        {ClickCarAward,      Department::All,     39, Times<10>,  "c_lvup_42",       "违停"},
    };

    // Each trophy takes 20 keys in a row: the first has 100 to 119, the second 120 to 139. A
    // trophy put in anywhere but at the end moves the keys of all that follow.
    int key = 100;
    for (const Trophy& trophy : trophies)
        for (int level = 1; level <= LevelCount; ++level)
        {
            const bool givesDiamonds = level > 5 && trophy.counts != EmployNurse;
            // Gold is read from the list up to level 5 and computed afterwards, so the index stays
            // within its five entries: level 5 pays 3000, level 6 pays 1000 * 4 = 4000, level 20
            // pays 18000.
            Add(key++, {.name = trophy.name,
                        .name_lan = Numbered("h_trophy_name_", trophy.text),
                        .desc_lan = Numbered("h_trophy_desc_", trophy.text),
                        .desc02_lan = Numbered("h_trophy_bala_", trophy.text),
                        .icon = trophy.icon,
                        .logic = int(trophy.counts),
                        .type = int(trophy.department),
                        .level = level,
                        .rare = Rarity[level - 1],
                        .cond01 = trophy.target(level),
                        .cond02 = -1,
                        .cond03 = -1,
                        .money = level <= 5 ? Gold[level - 1] : 1000 * (level - 2),
                        .diamond = !givesDiamonds ? -1 : level <= 10 ? 1 : 2,
                        .item = -1});
        }
}
} // namespace Config
