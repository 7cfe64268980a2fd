#include "data/DepartmentConfig.h"

#include "base/GameEnums.h"

// clang-format off

namespace Config
{
using enum DepartmentType;
using enum PowerUpType;

void DepartmentConfig::InitData()
{
    struct Row
    {
        int key;
        DepartmentType type;
        int price, pay, patientLimit;
        PowerUpType power;
        float powerMount;
        const char* name;
        int description, unlockText; // numbers of the texts; 0: never unlocked by the player
        const char *icon, *picture, *cureDevice;
        float unlockScale = 1;
        int hospital = 1;
    };
    constexpr Row rows[] = {
        //                     price  pay  queue  own bonus                name            texts   icon                picture          device
        {1000, Poor,         1200000, 300,  5, AddRoleSpeed,    -0.5f, "h_keshi_01",      1, 1, "trophy_002",       "machine001",   "keshi01_03"},
        {1001, Phone,              0, 100,  0, Null,               -1, "h_keshi_02",      2, 0, "trophy_003",       "machine002",   "keshi02_03", 1, 2},
        {1002, OCD,                0, 130,  0, Null,               -1, "h_keshi_03",      3, 0, "trophy_004",       "machine003",   "keshi03_02", 1, 2},
        {1003, CosPlay,            0,  80, 40, Null,               -1, "h_keshi_04",      4, 1, "trophy_005",       "machine004",   "keshi04_01"},
        {1004, BigHead,       300000, 200,  5, AddRoleSpeed,    -0.4f, "h_keshi_05",      5, 1, "trophy_006",       "machine005",   "keshi05_01"},
        {1005, Frog,           10000, 100,  5, AddRoleSpeed,    -0.3f, "h_keshi_07",      7, 1, "trophy_026",       "machine007",   "keshi06_02"},
        {1006, Zombie,         50000, 150,  5, AddRoleSpeed,    -0.3f, "h_keshi_08",      8, 1, "trophy_027",       "machine008",   "keshi07_01"},
        {1007, Ward,          600000, 300,  5, AddAllCureSpeed, -0.4f, "h_name_room02",   9, 3, "c_room_bed",       "room_bed",     "2"},
        {1008, Pharmacy,       30000,  40,  5, AddAllCureSpeed, -0.2f, "h_name_room03",  11, 2, "c_room_med",       "room_med",     "1,1",        1.5f},
        {1009, Recovery,      600000, 300,  5, AddAllCureSpeed, -0.4f, "h_name_room04",  10, 4, "c_room_rehab",     "room_rehab",   "1",          1.5f},
        {1010, Toilet,             0,   0,  0, Null,               -1, "h_name_room05",  12, 0, "c_room_wc",        "room_wc",      "1"},
        {1011, ToolRoom,           0,   0,  0, Null,               -1, "h_name_room06",  13, 0, "c_room_clean",     "room_tool",    "1,2,4"},
        {1012, Reception,          0,   0,  0, Null,               -1, "h_name_room08",  14, 0, "qm_lvup_host",     "room_qiantai", "qiantai01"},
        {1013, Lounge,        150000, 200,  5, AddRoleSpeed,    -0.3f, "h_name_room09",  15, 6, "qm_lvup_restroom", "room_rest",    "1",          1.5f},
        {1014, Dining,        150000, 200,  5, AddRoleSpeed,    -0.3f, "h_name_room10",  16, 5, "c_lvup_eat",       "room_eat",     "1,2,3",      1.5f},
        {1015, Casualty,        3000,  50,  5, Null,               -1, "h_name_room11",  17, 8, "c_lvup_emer",      "room_emer",    "1,4,7",      1.8f},
        {1016, DeanOffice,         0,   0,  0, Null,               -1, "h_name_room13",  19, 0, "c_lvup_46",        "room_office",  "1"},
        {1017, GuardRoom,  999999999,   0,  0, Null,               -1, "h_name_room12",  18, 7, "c_lvup_47",        "room_security", "1"}, // never sold
    };
    for (const Row& row : rows)
        Add(row.key, {.hospital = row.hospital,
                      .icon = row.icon,
                      .img = row.picture,
                      .name = row.name,
                      .type = int(row.type),
                      .basic_money = row.pay,
                      .money = row.price,
                      .desc = Numbered("h_keshi_desc_", row.description),
                      .desc02 = row.unlockText ? Numbered("h_keshi_desc020", row.unlockText) : "",
                      .cureDevice = row.cureDevice,
                      .patientlimit = row.patientLimit,
                      .powertype = int(row.power),
                      .powermount = row.powerMount,
                      .unlockScale = row.unlockScale});
}

void SceneInfoConfig::InitData()
{
    int key = 200;
    const auto add = [&](DepartmentType department, const char* objects) { Add(key++, {1, int(department), objects}); };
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
    add(Reception,  "scenes_kj/qiantai01,scenes_kj");
    add(Lounge,     "StaffRoom");
    add(Dining,     "diningroom");
    add(Casualty,   "Emergency");
    add(DeanOffice, "office,scenes_kj");
    add(GuardRoom,  "baoanting");
}

void PowerConfig::InitData()
{
    const auto add = [&](PowerUpType power, int priority, const char* name, const char* icon, const char* small, int description)
    { Add(int(power), {name, icon, small, Numbered("h_icon_desc", description), priority}); };
    add(AddHappy,                 7, "增加顾客满意度",                     "h_fur_happiness01", "h_fur_icon_add",         6);
    add(AddCureSpeed,             4, "减少治疗耗时",                       "h_fur_time",        "",                       2);
    add(AddDepartmentPay,         1, "增加当前科室收益",                   "h_fur_money",       "",                       7);
    add(AddAllDepartmentPay,      2, "增加全部科室收益",                   "h_fur_money",       "h_fur_icon_all",         8);
    add(SubtractFail,             9, "降低治疗失败率",                     "h_fur_cure",        "h_fur_icon_add",         4);
    add(AddClean,                 8, "增加环境整洁度",                     "h_fur_cleaness",    "h_fur_icon_add",         5);
    add(SubtractDeviceError,     10, "增加仪器耐久度（不易损坏）",         "h_fur_maintain",    "h_fur_icon_add",         3);
    add(AddMachinePay,            3, "增加自动售货机收益",                 "h_fur_money",       "h_fur_icon_shouhuoji",   9);
    add(AddRoleSpeed,             5, "减少招揽病患耗时",                   "h_fur_timec",       "",                      10);
    add(AddTriageSpeed,           6, "减少分诊台分诊耗时",                 "h_fur_timeb",       "",                      11);
    add(SubtractTrash,           15, "降低垃圾生成概率",                   "h_fur_cleaness",    "h_fur_icon_reduce",     12);
    add(SubtractTrashPatientOut, 16, "降低垃圾产生的患者离开概率",         "h_fur_cleaness",    "h_fur_icon_reduce",     13);
    add(AddCleanerSweepSpeed,    11, "勤杂工清扫垃圾速度变快",             "h_fur_clean",       "h_fur_icon_add",        14);
    add(AddCleanerFixSpeed,      12, "勤杂工维修仪器速度变快",             "h_fur_repair",      "h_fur_icon_add",        15);
    add(AddCleanerMoveSpeed,     13, "勤杂工移动速度变快",                 "h_fur_move",        "h_fur_icon_add",        16);
    add(AddGhostCount,           14, "勤杂工捉鬼效率提高",                 "h_fur_ghost",       "h_fur_icon_add",        17);
    add(AddTrashMoney,           17, "勤杂工清扫垃圾收益增加",             "h_fur_money",       "h_fur_icon_trash",      18);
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
    add(StaffRestAddComment,     34, "34 增加休息室休息的好评度",          "h_fur_happiness01", "h_fur_icon_add",         6);
    add(StaffRestAddMoney,       35, "35 增加休息室收益",                  "h_fur_money",       "",                       7);
}

void CureDoctorConfig::InitData()
{
    Add(300001, {"Npc_35", int(RoleSex::Woman), int(Frog)});
}

void IllusDepartRoleConfig::InitData()
{
    using enum RoleAnimatorState;
    using Role = RoleType;
    struct Figure
    {
        Role role;
        int id; // key of the patient or staff member
        std::vector<float> position;
        float scale;
        std::vector<int> direction;
        RoleAnimatorState action;
    };
    struct Device
    {
        std::vector<float> position;
        float scale;
        std::vector<int> direction;
    };
    const Figure nobody{Role::Unkonwn, -1, {0}, 0, {0}, Ani_Move};
    const Device nothing{{0}, 0, {0}};

    int key = 100;
    const auto add = [&](DepartmentType department, const char* name, const Figure& who, const Device& what)
    {
        Add(key++, {int(department), name, int(who.role), who.id, who.position, who.scale, who.direction, int(who.action),
                    what.position, what.scale, what.direction});
    };
    add(Poor,     "装穷科",   {Role::Patient, 100018, {0.66f, 0.7f, 0.68f}, 2, {0, 0, 0}, Ani_Cure},       {{1.75f, 0.35f, -0.45f}, 1, {180, 180, 180}});
    add(Phone,    "手机分离", {Role::Patient, 100020, {-0.16f, 0.45f, 1.13f}, 2.5f, {0, 180, 0}, Ani_Cure}, {{0.3f, 0.35f, 0}, 1, {180, 180, 180}});
    add(OCD,      "强迫症",   {Role::Patient, 100022, {0, 0, 0}, 2, {0, 0, 0}, Ani_Cure},                  {{0, 0.35f, 0}, 1, {180, 180, 180}});
    add(CosPlay,  "CosPlay",  {Role::Patient, 100024, {-0.16f, 0.45f, 1.13f}, 2.5f, {0, 180, 0}, Ani_Cure}, {{0.3f, 0.35f, 0}, 1, {180, 180, 180}});
    add(BigHead,  "大头科",   {Role::Patient, 100026, {-0.28f, 0.56f, 0.7f}, 2.5f, {0, 90, 0}, Ani_Cure},  {{0.5f, 0.35f, 0.3f}, 1.3f, {180, 180, 180}});
    add(Frog,     "青蛙",     {Role::Patient, 100030, {0.54f, 0.53f, 1.81f}, 2, {0, 180, 0}, Ani_Cure},    {{0.49f, 0.35f, 1}, 1.2f, {180, 180, 180}});
    add(Zombie,   "僵尸病",   {Role::Patient, 100041, {0.12f, 0.41f, -1.18f}, 2.5f, {0, 0, 0}, Ani_Cure},  {{0.21f, 0.35f, 0.65f}, 1.3f, {180, 180, 180}});
    add(Recovery, "康复中心", {Role::Patient, 100017, {0.56f, 0.66f, 0.75f}, 3, {0, 180, 0}, Ani_Run},     {{0.52f, 0.41f, 0.49f}, 1.5f, {180, 180, 180}});
    add(Ward,     "病房",     {Role::Patient, 100016, {0.54f, 0.77f, 0.7f}, 2.3f, {0, 0, 0}, Ani_Sleep},   {{0.45f, 0.35f, 0.64f}, 1.5f, {0, 270, 0}});
    add(Pharmacy, "药店",     {Role::Nurse, 250, {0, 0, 0}, 2, {0, 180, 0}, Ani_Take},                     {{0, 0.35f, -0.66f}, 1, {180, 180, 180}});
    add(Pharmacy, "药店",     nobody,                                                                      {{0, 0.35f, 1.1f}, 1, {180, 180, 180}});
    add(ToolRoom, "工具间",   {Role::Cleaners, 200, {0.62f, 0.15f, 1.1f}, 2, {0, 180, 0}, Ani_Take},       {{0.56f, 0.35f, 0.28f}, 1.3f, {0, 90, 0}});
    add(ToolRoom, "工具间",   nobody,                                                                      {{-0.85f, 0.35f, 1.82f}, 1.3f, {0, 0, 0}});
    add(ToolRoom, "工具间",   nobody,                                                                      {{2.77f, 0.35f, 1.22f}, 1.3f, {0, 0, 0}});
    add(Toilet,   "洗手间",   {Role::Patient, 100011, {0.76f, 0.74f, 1.53f}, 2.5f, {0, 90, 0}, Ani_Toilet}, {{1.08f, 0.35f, 1.04f}, 1.8f, {0, 0, 0}});
    add(Lounge,   "休息室",   {Role::Nurse, 250, {-0.88f, -0.3f, -0.28f}, 2, {0, 90, 0}, Ani_PlayGame},    {{0, 0, 0}, 1.4f, {0, -180, 0}});
    add(Dining,   "食堂",     {Role::Cook, 370, {2.14f, 0.1f, -0.7f}, 2, {0, 0, 0}, Ani_Cooking},          {{0, 0, -1.7f}, 1, {0, 0, 0}});
    add(Dining,   "食堂",     nobody,                                                                      {{0, 0, 0}, 1, {0, 0, 0}});
    add(Dining,   "食堂",     nobody,                                                                      {{0, 0, 1.6f}, 1, {0, 0, 0}});
    add(Casualty, "急诊",     {Role::CasualtyNurse, 250, {-1.17f, 0.1f, -0.1f}, 2, {0, 90, 0}, Ani_Cure},  {{0, 0, 0}, 1, {0, 0, 0}});
    add(Casualty, "急诊",     {Role::Patient, 100017, {0.095f, 0.035f, 0.13f}, 2, {0, 0, 0}, Ani_BaseSleep}, {{1.26f, 0.35f, -0.454f}, 1, {0, 0, 0}});
    add(Casualty, "急诊",     nobody,                                                                      {{-2.38f, 0.35f, 0.42f}, 1, {0, 180, 0}});
    add(Reception, "前台",    {Role::Reception, 250, {0, 0, 0}, 1.8f, {0, 90, 0}, Ani_Talk},               {{0, 0, 0}, 0.7f, {0, 0, 0}});
    add(Reception, "前台",    {Role::Patient, 100017, {2, 0, 0}, 1.8f, {0, 270, 0}, Ani_Talk},             nothing);
    add(DeanOffice, "院长室", {Role::Dean, 430, {0, -0.2f, 0}, 2, {0, 0, 0}, Ani_Fuck},                    {{0, 0, 0}, 1.4f, {0, 90, 0}});
    add(DeanOffice, "院长室", {Role::Nurse, 250, {0, 0, 2}, 2, {0, 180, 0}, Ani_Daoqian},                  nothing);
    add(GuardRoom, "保安室",  {Role::Nurse, 472, {1.3f, 0, 1.3f}, 2, {0, -135, 0}, Ani_Impatient},         {{0, 0, 0}, 1, {0, -45, 0}});
}
} // namespace Config
