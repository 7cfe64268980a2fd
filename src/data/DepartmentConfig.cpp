/*
 * Fills four tables when their InitData runs: the departments, their objects in the scene, the
 * bonuses and the doctors for cures. Enum values written as plain numbers tie them together: the
 * department type stands in the rows of the departments, scene objects and doctors, and a
 * department's powertype is the key of a row in PowerConfig. The department rows are joined from
 * two local lists, one with the figures of the game and one with texts and pictures.
 */
#include "data/DepartmentConfig.h"

#include "base/GameEnums.h"

#include <algorithm>

// clang-format off

namespace Config
{
using enum DepartmentType;
using enum PowerUpType;

void DepartmentConfig::InitData()
{
    // The figures that decide how the game plays, apart from the looks, so that they can be
    // compared and tuned in one narrow list.
    struct Department
    {
        // Written out instead of counted, because a stored key has to mean the same department
        // after rows are added or moved.
        int key; // saved
        DepartmentType type;
        int price, pay, patientLimit;
        // A row may stop early and takes the rest from here: CosPlay ends after its queue and so
        // has no bonus and belongs to hospital 1.
        PowerUpType power = Null;
        float amount = -1;
        // The last field, so a row that sets it has to spell out the bonus before it. That is why
        // Phone and OCD carry Null and -1 ahead of their 2.
        int hospital = 1;
    };
    // The two powers used here, AddRoleSpeed and AddAllCureSpeed, are described in PowerConfig as
    // shortening a time, which fits their amounts below zero. The -1 beside Null is no bonus.
    constexpr Department departments[] = {
        //                     price  pay  queue  bonus to itself
        {1000, Poor,         1200000, 300,   5,   AddRoleSpeed,    -0.5f},
        {1001, Phone,              0, 100,   0,   Null, -1, 2},
        {1002, OCD,                0, 130,   0,   Null, -1, 2},
        {1003, CosPlay,            0,  80,  40},
        {1004, BigHead,       300000, 200,   5,   AddRoleSpeed,    -0.4f},
        {1005, Frog,           10000, 100,   5,   AddRoleSpeed,    -0.3f},
        {1006, Zombie,         50000, 150,   5,   AddRoleSpeed,    -0.3f},
        {1007, Ward,          600000, 300,   5,   AddAllCureSpeed, -0.4f},
        {1008, Pharmacy,       30000,  40,   5,   AddAllCureSpeed, -0.2f},
        {1009, Recovery,      600000, 300,   5,   AddAllCureSpeed, -0.4f},
        {1010, Toilet,             0,   0,   0},
        {1011, ToolRoom,           0,   0,   0},
        {1012, Reception,          0,   0,   0},
        {1013, Lounge,        150000, 200,   5,   AddRoleSpeed,    -0.3f},
        {1014, Dining,        150000, 200,   5,   AddRoleSpeed,    -0.3f},
        {1015, Casualty,        3000,  50,   5},
        {1016, DeanOffice,         0,   0,   0},
        {1017, GuardRoom,  999999999,   0,   0}, // never sold
    };

    // What the player sees of a department. The type is the only link to the list above.
    struct Look
    {
        DepartmentType type;
        const char* name;
        // The two numbers are independent of each other and of the order of the rows: Ward has
        // description 9 and unlock text 3, Pharmacy 11 and 2.
        int description, unlockText; // numbers of the texts; 0: the player never unlocks it
        // The device may be one name or several separated by commas, such as "1,2,4"; the text
        // goes into the table as it stands.
        const char *icon, *picture, *cureDevice;
        // Stays 1 unless a row ends with another value: 1.5 for Pharmacy, Recovery, Lounge and
        // Dining, 1.8 for Casualty.
        float unlockScale = 1;
    };
    // Rows are found by type, so their order is free and need not follow the departments.
    constexpr Look looks[] = {
        {Poor,       "h_keshi_01",     1, 1, "trophy_002",       "machine001",    "keshi01_03"},
        {Phone,      "h_keshi_02",     2, 0, "trophy_003",       "machine002",    "keshi02_03"},
        {OCD,        "h_keshi_03",     3, 0, "trophy_004",       "machine003",    "keshi03_02"},
        {CosPlay,    "h_keshi_04",     4, 1, "trophy_005",       "machine004",    "keshi04_01"},
        {BigHead,    "h_keshi_05",     5, 1, "trophy_006",       "machine005",    "keshi05_01"},
        {Frog,       "h_keshi_07",     7, 1, "trophy_026",       "machine007",    "keshi06_02"},
        {Zombie,     "h_keshi_08",     8, 1, "trophy_027",       "machine008",    "keshi07_01"},
        {Ward,       "h_name_room02",  9, 3, "c_room_bed",       "room_bed",      "2"},
        {Pharmacy,   "h_name_room03", 11, 2, "c_room_med",       "room_med",      "1,1",   1.5f},
        {Recovery,   "h_name_room04", 10, 4, "c_room_rehab",     "room_rehab",    "1",     1.5f},
        {Toilet,     "h_name_room05", 12, 0, "c_room_wc",        "room_wc",       "1"},
        {ToolRoom,   "h_name_room06", 13, 0, "c_room_clean",     "room_tool",     "1,2,4"},
        {Reception,  "h_name_room08", 14, 0, "qm_lvup_host",     "room_qiantai",  "qiantai01"},
        {Lounge,     "h_name_room09", 15, 6, "qm_lvup_restroom", "room_rest",     "1",     1.5f},
        {Dining,     "h_name_room10", 16, 5, "c_lvup_eat",       "room_eat",      "1,2,3", 1.5f},
        {Casualty,   "h_name_room11", 17, 8, "c_lvup_emer",      "room_emer",     "1,4,7", 1.8f},
        {DeanOffice, "h_name_room13", 19, 0, "c_lvup_46",        "room_office",   "1"},
        {GuardRoom,  "h_name_room12", 18, 7, "c_lvup_47",        "room_security", "1"},
    };

    for (const Department& department : departments)
    {
        // Each department needs a row in looks. For a type without one the search gives the end of
        // the array, which must not be read. With two rows of one type, the first would count.
        const Look& look = *std::ranges::find(looks, department.type, &Look::type);
        // The fields are named in the order in which the cell declares them, as C++ demands. Price
        // and pay change their names on the way: Frog's price of 10000 becomes money and its pay
        // of 100 becomes basic_money.
        Add(department.key, {.hospital = department.hospital,
                             .icon = look.icon,
                             .img = look.picture,
                             .name = look.name,
                             .type = int(department.type),
                             .basic_money = department.pay,
                             .money = department.price,
                             .desc = Numbered("h_keshi_desc_", look.description),
                             .desc02 = look.unlockText ? Numbered("h_keshi_desc020", look.unlockText) : "",
                             .cureDevice = look.cureDevice,
                             .patientlimit = department.patientLimit,
                             .powertype = int(department.power),
                             .powermount = department.amount,
                             .unlockScale = look.unlockScale});
    }
}

// Phone and OCD, the two departments of hospital 2, have no row here.
void SceneInfoConfig::InitData()
{
    // Keys are counted from 200 in the order of the calls: Poor gets 200, Frog 201, GuardRoom 215.
    // A row put in between shifts all keys after it.
    int key = 200;
    const auto add = [&](DepartmentType department, const char* objects) { Add(key++, {1, int(department), objects}); };
    // The numbers in these names don't follow those of the other table: Poor is keshi05 here,
    // while its name there is h_keshi_01.
    add(Poor,       "keshi05");
    add(Frog,       "keshi02");
    add(Zombie,     "keshi03");
    add(CosPlay,    "keshi01");
    add(BigHead,    "keshi04");
    add(Recovery,   "Rehabilitation center");
    add(Ward,       "Ward");
    add(Pharmacy,   "Pharmacy");
    add(ToolRoom,   "Tool room");
    add(Toilet,     "Washroom");
    // Two objects, separated by a comma. The second, scenes_kj, is listed for DeanOffice as well,
    // so the two departments share it.
    add(Reception,  "scenes_kj/qiantai01,scenes_kj");
    add(Lounge,     "StaffRoom");
    add(Dining,     "diningroom");
    add(Casualty,   "Emergency");
    add(DeanOffice, "office,scenes_kj");
    add(GuardRoom,  "baoanting");
}

// The enum value is the key, so the order of the calls doesn't matter, but a power may appear only
// once.
void PowerConfig::InitData()
{
    // The priority is separate from the key. The rows use each number from 1 to 35 once, so a new
    // power takes 36 or the others have to move.
    const auto add = [&](PowerUpType power, int priority, const char* name, const char* icon, const char* small, int description)
    { Add(int(power), {name, icon, small, Numbered("h_icon_desc", description), priority}); };
    add(AddHappy,                 7, "增加顾客满意度",                     "h_fur_happiness01", "h_fur_icon_add",         6);
    add(AddCureSpeed,             4, "减少治疗耗时",                       "h_fur_time",        "",                       2);
    // Differs from the next power in reach: this one raises the pay of its own department, the
    // next that of all. They share the main icon, and the small one tells them apart.
    add(AddDepartmentPay,         1, "增加当前科室收益",                   "h_fur_money",       "",                       7);
    add(AddAllDepartmentPay,      2, "增加全部科室收益",                   "h_fur_money",       "h_fur_icon_all",         8);
    add(SubtractFail,             9, "降低治疗失败率",                     "h_fur_cure",        "h_fur_icon_add",         4);
    add(AddClean,                 8, "增加环境整洁度",                     "h_fur_cleaness",    "h_fur_icon_add",         5);
    add(SubtractDeviceError,     10, "增加仪器耐久度（不易损坏）",         "h_fur_maintain",    "h_fur_icon_add",         3);
    add(AddMachinePay,            3, "增加自动售货机收益",                 "h_fur_money",       "h_fur_icon_shouhuoji",   9);
    add(AddRoleSpeed,             5, "减少招揽病患耗时",                   "h_fur_timec",       "",                      10);
    // One of the two powers that departments give themselves; the other is AddAllCureSpeed.
    add(AddTriageSpeed,           6, "减少分诊台分诊耗时",                 "h_fur_timeb",       "",                      11);
    add(SubtractTrash,           15, "降低垃圾生成概率",                   "h_fur_cleaness",    "h_fur_icon_reduce",     12);
    add(SubtractTrashPatientOut, 16, "降低垃圾产生的患者离开概率",         "h_fur_cleaness",    "h_fur_icon_reduce",     13);
    add(AddCleanerSweepSpeed,    11, "勤杂工清扫垃圾速度变快",             "h_fur_clean",       "h_fur_icon_add",        14);
    add(AddCleanerFixSpeed,      12, "勤杂工维修仪器速度变快",             "h_fur_repair",      "h_fur_icon_add",        15);
    add(AddCleanerMoveSpeed,     13, "勤杂工移动速度变快",                 "h_fur_move",        "h_fur_icon_add",        16);
    add(AddGhostCount,           14, "勤杂工捉鬼效率提高",                 "h_fur_ghost",       "h_fur_icon_add",        17);
    add(AddTrashMoney,           17, "勤杂工清扫垃圾收益增加",             "h_fur_money",       "h_fur_icon_trash",      18);
    // From here on each name begins with the number of its priority. It is part of the text, so
    // whoever changes one has to change the other.
    add(AddAllCureSpeed,         18, "18 全院治疗耗时减少（仅科室）",      "h_fur_alltime",     "",                      22);
    add(AddCookSpeed,            19, "19 增加做饭熟练度（做饭时间减少）",  "h_fur_eat",         "h_fur_icon_add",        23);
    add(AddWaiterMoveSpeed,      20, "20 服务员移动速度变快",              "h_fur_move",        "h_fur_icon_add",        24);
    add(AddEatSpeed,             21, "21 减少患者吃饭耗时",                "h_fur_eattime",     "",                      25);
    add(AddDiningPay,            22, "22 增加食堂收益",                    "h_fur_money",       "",                      26);
    add(AddRestSpeed,            23, "23 减少员工休息耗时",                "h_fur_time",        "",                      27);
    add(AddStaffPhysical,        24, "24 增加初始员工耐力值",              "h_fur_heart",       "h_fur_icon_add",        28);
    add(AddPharmacyPay,          25, "25 增加药房收益",                    "h_fur_money",       "",                      29);
    add(AddPharmaSpeed,          26, "26 减少找药耗时",                    "h_fur_time",        "",                      30);
    add(AddCasualtyRoleSpeed,    27, "27 减少招揽急诊患者耗时",            "h_fur_ambulance",   "",                      31);
    add(AddCasualtyCureSpeed,    28, "28 减少治疗急诊患者耗时",            "h_fur_time",        "",                      32);
    add(AddCasualtyPay,          29, "29 增加治疗急诊患者收益",            "h_fur_money",       "",                      33);
    add(AddSecurityATK,          30, "30 增加保安攻击力（打间谍用）",      "h_fur_attack",      "h_fur_icon_add",        34);
    add(AddSecurityMediation,    31, "31 保安劝架能力（劝架成功率）",      "h_fur_mouse",       "h_fur_icon_add",        35);
    add(SubtractFightDie,        32, "32 减少打架死亡率",                  "h_fur_aed",         "h_fur_icon_add",        36);
    add(AddSecurityMove,         33, "33 增加保安移动速度",                "h_fur_move",        "h_fur_icon_add",        37);
    // Uses description 6 and both icons of AddHappy, so a change to that text or those pictures
    // shows in both powers.
    add(StaffRestAddComment,     34, "34 增加休息室休息的好评度",          "h_fur_happiness01", "h_fur_icon_add",         6);
    // Shares description 7 and its icon with AddDepartmentPay in the same way.
    add(StaffRestAddMoney,       35, "35 增加休息室收益",                  "h_fur_money",       "",                       7);
}

void CureDoctorConfig::InitData()
{
    // The only row: a woman, Npc_35, for the Frog department. Sex and department are stored as
    // plain numbers, so reordering either enum would change what the row means.
    Add(300001, {"Npc_35", int(RoleSex::Woman), int(Frog)});
}
} // namespace Config
