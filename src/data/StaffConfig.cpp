/*
 * Builds one row for each level of each member of staff. A list of jobs says where somebody works,
 * what the levels cost and what they bring; a second list says who the person is, and the two are
 * joined by key. The loop at the end works out price and bonuses for each level and adds the row,
 * and after it a few rows are corrected in place. Those corrections need the rows to be in the
 * table already, so they have to stay last.
 */
#include "data/StaffConfig.h"

#include "base/GameEnums.h"

#include <algorithm>
#include <array>

// clang-format off

namespace Config
{
namespace
{
// Also the spacing of the keys: a job at 100 fills 100 to 109, so an eleventh level would land on
// the key of the next job at 110. The size of Prices follows from it, and the price lists written
// out below need nine numbers each.
constexpr int LastLevel = 10;

// What levels 2 to 10 cost.
using Prices = std::array<int, LastLevel - 1>;

// Returns the prices of levels 2 to 10, each twice the one before: Doubling(1500) starts at 1500
// for level 2 and reaches 1500 * 256 = 384000 at level 10.
constexpr Prices Doubling(int price)
{
    Prices prices{};
    for (int& next : prices)
    {
        // Stored before it is doubled, so that level 2 costs exactly the price passed in.
        next = price;
        price *= 2;
    }
    return prices;
}

// The lists that follow do not double evenly and so are written out. Cleaning2 is twice Cleaning
// at each level and Welcoming eight times; Serving is four times Cleaning up to level 9 and then
// stops at 100000.
constexpr Prices Cleaning   = { 1000,  1500,  2000,  3000,   5000,  10000,  15000,  20000,   30000};
constexpr Prices Cleaning2  = { 2000,  3000,  4000,  6000,  10000,  20000,  30000,  40000,   60000};
constexpr Prices Serving    = { 4000,  6000,  8000, 12000,  20000,  40000,  60000,  80000,  100000};
constexpr Prices Welcoming  = { 8000, 12000, 16000, 24000,  40000,  80000, 120000, 160000,  240000};
// The first step is five times the price, from 2400 to 12000; after that it doubles.
constexpr Prices Caring     = { 2400, 12000, 24000, 48000,  96000, 192000, 384000, 768000, 1536000};
// Doubles up to level 8 and then stays at 384000.
constexpr Prices Dispensing = { 6000, 12000, 24000, 48000,  96000, 192000, 384000, 384000,  384000};
constexpr Prices InDiamonds = {   20,    30,    50,    80,    120,    160,    200,    300,     500}; // the dean

// What every level adds, growing from level to level.
struct Bonus
{
    // These defaults describe a bonus that is not there: Null as the kind and -1 as the amount. A
    // job with fewer than three bonuses gets them for the rest.
    PowerUpType kind = PowerUpType::Null;
    float first = -1;
    // With 0 the amount is the same at each level, as for the cure speed of a doctor, which is
    // -0.1 throughout.
    float growth = 0;

    // Levels count from 1, so level 1 gives first itself. {AddDepartmentPay, 10, 5} gives 10 at
    // level 1, 15 at level 2 and 55 at level 10.
    float At(int level) const { return first + growth * float(level - 1); }
};

// The icon depends on the role alone, not on the person. The default serves the various nurses and
// also the stretcher; a new role gets that icon too unless it has a case here.
const char* IconOf(RoleType role)
{
    switch (role)
    {
    case RoleType::Doctor:    return "trophy_010";
    case RoleType::Cleaners:  return "qm_lvup_cleaner";
    case RoleType::Reception: return "qm_lvup_host";
    case RoleType::Cook:      return "c_lvup_48";
    case RoleType::Waiter:    return "c_lvup_49";
    case RoleType::Dean:      return "c_lvup_46";
    case RoleType::Ambulance: return "c_lvup_61";
    default:                  return "trophy_011";
    }
}
} // namespace

// Jobs and people are local lists, read only while the table is filled. Strings are built anew for
// each row, so the levels of one person repeat the same name, model and texts.
void StaffConfig::InitData()
{
    using enum DepartmentType;
    using enum PowerUpType;
    using Role = RoleType;
    constexpr RoleSex Man = RoleSex::Man, Woman = RoleSex::Woman;

    struct Job
    {
        int key; // of level 1; staff ids are saved, so they never shift
        DepartmentType department;
        Role role;
        int place;
        // In gold for each role, the dean included, whose diamonds begin with level 2.
        int hiring; // price of level 1; who comes free brings nothing before level 2
        Prices prices;
        // Amounts start at level 1 even for staff who come free. Doctor 100 therefore never shows
        // the 10 of his department pay: his first row with a bonus is level 2, with 15.
        Bonus bonuses[3];
        // With 1 the loop makes a single row and never reads prices, which is why the last three
        // jobs can leave them empty and have keys only one apart.
        int levels = LastLevel;
    };
    const Job jobs[] = {
        //            place  hiring  higher levels     what the first level adds, and how much more each further one
        {100, BigHead, Role::Doctor, 1,     0, Doubling(1500),  {{AddCureSpeed, -0.1f}, {AddDepartmentPay, 10, 5}}},
        {110, BigHead, Role::Nurse,  1,   500, Doubling(1500),  {{AddHappy,        10}, {AddDepartmentPay, 10, 5}}},
        {120, CosPlay, Role::Doctor, 1,     0, Doubling(12000), {{AddCureSpeed, -0.1f}, {AddDepartmentPay, 25, 5}}},
        {130, CosPlay, Role::Nurse,  1,  6000, Doubling(12000), {{AddHappy,        10}, {AddDepartmentPay, 25, 5}}},
        {140, Poor,    Role::Doctor, 1,     0, Doubling(24000), {{AddCureSpeed, -0.1f}, {AddDepartmentPay, 30, 5}}},
        {150, Poor,    Role::Nurse,  1, 12000, Doubling(24000), {{AddHappy,        10}, {AddDepartmentPay, 30, 5}}},
        {160, Frog,    Role::Doctor, 1,     0, Doubling(3000),  {{AddCureSpeed, -0.1f}, {AddDepartmentPay, 15, 5}}},
        {170, Frog,    Role::Nurse,  1,  1500, Doubling(3000),  {{AddHappy,        10}, {AddDepartmentPay, 15, 5}}},
        {180, Zombie,  Role::Doctor, 1,     0, Doubling(6000),  {{AddCureSpeed, -0.1f}, {AddDepartmentPay, 20, 5}}},
        {190, Zombie,  Role::Nurse,  1,  3000, Doubling(6000),  {{AddHappy,        10}, {AddDepartmentPay, 20, 5}}},

        {200, ToolRoom,  Role::Cleaners,  1,     0, Cleaning,  {{AddCleanerSweepSpeed,    10}, {AddCleanerMoveSpeed,     5}}},
        {210, ToolRoom,  Role::Cleaners,  2,  2000, Cleaning2, {{AddCleanerFixSpeed,      10}, {AddCleanerMoveSpeed,     5}}},
        {220, ToolRoom,  Role::Cleaners,  3,  5000, Cleaning2, {{AddGhostCount,           10}, {AddCleanerMoveSpeed,     5}}},
        {230, ToolRoom,  Role::Cleaners,  4,  5000, Cleaning2, {{AddCleanerSweepSpeed,     5}, {AddCleanerFixSpeed,      5},
                                                               {AddGhostCount,            5}}},
        {240, ToolRoom,  Role::Cleaners,  5, 10000, Cleaning2, {{AddCleanerSweepSpeed,    10}, {AddTrashMoney,       15, 5}}},
        {250, Reception, Role::Reception, 1,     0, Caring,    {{AddRoleSpeed,         -0.1f}, {AddTriageSpeed,      -0.1f}}},

        {260, Pharmacy, Role::PharmacyNurse, 1,    0, Dispensing,     {{AddPharmaSpeed, -0.02f}, {AddPharmacyPay,   20, 5}}},
        {270, Pharmacy, Role::PharmacyNurse, 2, 3000, Doubling(6000), {{AddPharmaSpeed, -0.02f}, {AddPharmacyPay,   20, 5}}},
        {280, Pharmacy, Role::PharmacyNurse, 3, 3000, Doubling(6000), {{AddPharmaSpeed, -0.02f}, {AddPharmacyPay,   20, 5}}},
        {290, Recovery, Role::RecoveryNurse, 1,    0, Caring,         {{AddCureSpeed,    -0.1f}, {AddDepartmentPay, 20, 5}}},
        {300, Recovery, Role::RecoveryNurse, 2, 1200, Caring,         {{AddCureSpeed,    -0.1f}, {AddDepartmentPay, 20, 5}}},
        {310, Recovery, Role::RecoveryNurse, 3, 1200, Caring,         {{AddCureSpeed,    -0.1f}, {AddDepartmentPay, 20, 5}}},
        {320, Ward,     Role::WardNurse,     1,    0, Caring,         {{AddCureSpeed,    -0.1f}, {AddDepartmentPay, 20, 5}}},
        {330, Ward,     Role::WardNurse,     2, 1200, Caring,         {{AddCureSpeed,    -0.1f}, {AddDepartmentPay, 20, 5}}},
        {340, Ward,     Role::WardNurse,     3, 1200, Caring,         {{AddCureSpeed,    -0.1f}, {AddDepartmentPay, 20, 5}}},

        {350, Reception, Role::Reception, 2, 8000, Welcoming, {{AddRoleSpeed, -0.01f}, {AddTriageSpeed, -0.01f}}},
        {360, Reception, Role::Reception, 3, 8000, Welcoming, {{AddRoleSpeed, -0.01f}, {AddTriageSpeed, -0.01f}}},

        {370, Dining, Role::Cook,   1,    0, Doubling(6000), {{AddCookSpeed, -0.05f}, {AddDiningPay, 20, 5}}},
        {380, Dining, Role::Cook,   2, 3000, Doubling(6000), {{AddCookSpeed, -0.05f}, {AddDiningPay, 20, 5}}},
        {390, Dining, Role::Cook,   3, 3000, Doubling(6000), {{AddCookSpeed, -0.05f}, {AddDiningPay, 20, 5}}},
        {400, Dining, Role::Waiter, 1,    0, Serving,        {{AddEatSpeed,  -0.05f}, {AddDiningPay, 15, 5}}},
        {410, Dining, Role::Waiter, 2, 4000, Serving,        {{AddEatSpeed,  -0.05f}, {AddDiningPay, 20, 5}}},
        {420, Dining, Role::Waiter, 3, 8000, Serving,        {{AddEatSpeed,  -0.05f}, {AddDiningPay, 20, 5}}},

        {430, DeanOffice, Role::Dean, 1, 0, InDiamonds, {{AddAllCureSpeed, -0.05f}}},

        {440, Casualty, Role::CasualtyNurse, 1,    0, Doubling(1500), {{AddCasualtyCureSpeed, -0.05f}, {AddCasualtyPay, 10, 5}}},
        {450, Casualty, Role::CasualtyNurse, 2, 3000, Doubling(1500), {{AddCasualtyCureSpeed, -0.05f}, {AddCasualtyPay, 20, 5}}},
        {460, Casualty, Role::CasualtyNurse, 3, 3000, Doubling(1500), {{AddCasualtyCureSpeed, -0.05f}, {AddCasualtyPay, 20, 5}}},

        {470, Unkown,    Role::Ambulance, 1, 0, {}, {}, 1},
        {471, Unkown,    Role::Stretcher, 1, 0, {}, {}, 1},
        {472, GuardRoom, Role::Nurse,     1, 0, {}, {}, 1},
    };

    // Holds what stays the same through the levels of a job. Several people can share a model, as
    // the three cooks do, and tell themselves apart by name and text.
    struct Person
    {
        // The same key as in the job. Each job needs a person here; the order of the two lists
        // does not matter, since people are searched by key.
        int key;
        RoleSex sex;
        const char *model, *name, *text;
        int skill; // number of the text that praises the next level
    };
    constexpr Person people[] = {
        {100, Man,   "Npc_YiSheng_01", "man_13",   "doctor_03",     12},
        {110, Woman, "Npc_HuShi_01",   "woman_06", "nurse_07",       5},
        {120, Man,   "Npc_YiSheng_02", "man_01",   "doctor_01",     12},
        {130, Woman, "Npc_HuShi_02",   "woman_01", "nurse_01",       5},
        {140, Man,   "Npc_YiSheng_03", "man_02",   "doctor_02",     12},
        {150, Woman, "Npc_HuShi_03",   "woman_02", "nurse_02",       5},
        {160, Man,   "Npc_YiSheng_04", "man_03",   "doctor_04",     12},
        {170, Woman, "Npc_HuShi_04",   "woman_03", "nurse_04",       5},
        {180, Man,   "Npc_YiSheng_05", "man_04",   "doctor_05",     12},
        {190, Woman, "Npc_HuShi_05",   "woman_04", "nurse_05",       5},
        {200, Man,   "Npc_BaoJie_03",  "man_17",   "cleaner_01",    17},
        {210, Woman, "Npc_BaoJie_01",  "woman_05", "cleaner_02",    16},
        {220, Man,   "Npc_BaoJie_04",  "man_07",   "cleaner_03",    15},
        {230, Woman, "Npc_BaoJie_02",  "woman_07", "cleaner_04",    18},
        {240, Man,   "Npc_BaoJie_05",  "man_09",   "cleaner_05",    19},
        {250, Woman, "Npc_HuShi_04",   "woman_26", "frontdesc_01",  26},
        {260, Woman, "Npc_HuShi_01",   "woman_09", "nurse_08",      12},
        {270, Woman, "Npc_HuShi_02",   "woman_10", "nurse_09",      12},
        {280, Woman, "Npc_HuShi_03",   "woman_11", "nurse_10",      12},
        {290, Woman, "Npc_HuShi_04",   "woman_12", "nurse_11",      12},
        {300, Woman, "Npc_HuShi_05",   "woman_13", "nurse_12",      12},
        {310, Woman, "Npc_HuShi_06",   "woman_14", "nurse_13",      12},
        {320, Woman, "Npc_HuShi_07",   "woman_15", "nurse_14",      12},
        {330, Woman, "Npc_HuShi_08",   "woman_16", "nurse_15",      12},
        {340, Woman, "Npc_HuShi_09",   "woman_17", "nurse_16",      12},
        {350, Woman, "Npc_HuShi_05",   "woman_24", "frontdesc_02",  26},
        {360, Woman, "Npc_HuShi_06",   "woman_25", "frontdesc_03",  26},
        {370, Man,   "Npc_39",         "man_18",   "cook_01",       36},
        {380, Man,   "Npc_39",         "man_19",   "cook_02",       36},
        {390, Man,   "Npc_39",         "man_20",   "cook_03",       36},
        {400, Woman, "Npc_40",         "woman_18", "serve_01",      37},
        {410, Woman, "Npc_40",         "woman_19", "serve_02",      37},
        {420, Woman, "Npc_40",         "woman_20", "serve_03",      37},
        {430, Man,   "Npc_41",         "man_05",   "director",      44},
        {440, Woman, "Npc_HuShi_01",   "woman_21", "emer-nurse_01", 41},
        {450, Woman, "Npc_HuShi_02",   "woman_22", "emer-nurse_02", 12},
        {460, Woman, "Npc_HuShi_03",   "woman_23", "emer-nurse_03", 12},
        {470, Man,   "Ambulance",      "man_13",   "doctor_03",     12},
        {471, Man,   "Npc_TuiChe",     "man_13",   "doctor_03",     12},
        {472, Man,   "Npc_37",         "man_13",   "doctor_03",     12},
    };

    for (const Job& job : jobs)
    {
        // The result is dereferenced without a check, so a job added without its person would read
        // past the end of the list.
        const Person& person = *std::ranges::find(people, job.key, &Person::key);
        // Applies from level 2 on: row 430 has 0 gold and no diamonds, while row 431 has -1 for
        // gold and costs 20 diamonds.
        const bool costsDiamonds = job.role == Role::Dean;
        for (int level = 1; level <= job.levels; ++level)
        {
            // The prices begin with level 2, hence the shift by two. Nurse 110 costs 500 to hire,
            // then prices[0] = 1500 for level 2 and prices[1] = 3000 for level 3.
            const int price = level == 1 ? job.hiring : job.prices[level - 2];
            // Starts without bonuses, with -1 in the three pairs, and the condition below fills
            // them in. Exactly one of money and diamond holds the price and the other is -1; a
            // price of 0 is still a price. Designated initializers must keep the order in which
            // StaffCell declares its members.
            StaffCell row{
                .hospital = 1,
                .department = int(job.department),
                .roletype = int(job.role),
                .type = job.place,
                .level = level,
                .img = IconOf(job.role),
                .model = person.model,
                .name = std::string("h_name_") + person.name,
                .desc01 = std::string("h_desc_") + person.text,
                .desc02 = Numbered("h_furniture_skill_", person.skill),
                .sexType = int(person.sex),
                .type01 = -1, .mount01 = -1,
                .type02 = -1, .mount02 = -1,
                .type03 = -1, .mount03 = -1,
                .money = float(costsDiamonds && level > 1 ? -1 : price),
                .diamond = costsDiamonds && level > 1 ? price : -1,
                .item = -1,
            };
            // Level 1 has bonuses only if it was paid for, and at the reception not even then.
            // Nurse 110, hired for 500, brings 10 and 10 at once; doctor 100 is free and
            // receptionist 350 costs 8000, yet both begin with nothing.
            if (level > 1 || (price > 0 && job.role != Role::Reception))
            {
                // Unpacks exactly three bonuses, so another size of the array would need changes
                // here and in the row. One the job lacks is written as Null with -1, as in the
                // second pair of the dean.
                const auto& [first, second, third] = job.bonuses;
                row.type01 = int(first.kind), row.mount01 = first.At(level);
                row.type02 = int(second.kind), row.mount02 = second.At(level);
                row.type03 = int(third.kind), row.mount03 = third.At(level);
            }
            // The key is the job's key plus the levels above the first: level 3 of job 110 is 112.
            // The row is moved because it is not used again.
            Add(job.key + level - 1, std::move(row));
        }
    }

    // Where somebody differs from the rules above.
    const auto change = [&](int key) -> StaffCell& { return *AllData.Find(std::to_string(key)); };
    // By the rule level 1 would have 15. Level 2 keeps its computed 20, so the first upgrade
    // lowers this amount from 50.
    change(240).mount02 = 50; // the fifth cleaner finds most when new
    // These are the level 1 rows only; from 431 and 441 on, the sex is the one from the list of
    // people.
    for (const int key : {430, 440}) // the dean and the first casualty nurse, as they come
        change(key).sexType = int(RoleSex::Null);
    // Levels 8 to 10 of the first casualty nurse. Her lower levels keep text 41, and these take
    // text 12, as the other two casualty nurses have.
    for (const int key : {447, 448, 449})
        change(key).desc02 = "h_furniture_skill_12";
}
} // namespace Config
