/*
 * Fills the reward tables with fixed rows. ItemConfig defines the items, and the rows for signing
 * in, the slot machine and the online chest name them by its keys, so a key that changes there
 * must change in the other tables too. In those tables -1 stands for no item.
 */
#include "data/ItemConfig.h"

#include "base/GameEnums.h"

// clang-format off

namespace Config
{
void ItemConfig::InitData()
{
    using enum ItemType;
    // Picture and text are only numbers here and become names through Numbered, so items can share
    // them: 200 and 201 differ in nothing but their amount.
    const auto add = [&](int key, ItemType type, int amount, int picture, int text, const char* name)
    { Add(key, {name, Numbered("item0", picture), Numbered("h_item_", text), "", int(type), amount, 0}); };
    add(100, CureReward,         10,   7, 10, "少量金钱");
    add(101, Diamond,            10,   8,  2, "钻石x10");
    add(102, Hornor,             1,    3,  3, "声望x1");
    add(103, RecuitCoin,         1,    6,  4, "招募卷x1");
    add(104, BasicDoctorPack,    1,    3,  5, "低级医生礼包x1");
    add(105, NormalDoctorPack,   1,    4,  6, "中级医生礼包x1");
    add(106, AdvancedDoctorPack, 1,    5,  7, "高级医生礼包x1");
    add(107, NormalPatient,      5,    1,  8, "普通病人x5");
    add(108, VipPatient,         1,    2,  9, "VIP病人x1");
    add(200, GoldMoney,          1000, 7,  1, "金钱x1000");
    add(201, GoldMoney,          2000, 7,  1, "金钱x2000");
    add(202, Diamond,            5,    8,  2, "钻石x5");
    add(203, CureReward,         20,   7, 11, "一些金钱");
    add(204, CureReward,         30,   7, 12, "大量金钱");
}

void DaysLoginConfig::InitData()
{
    int day = 1;
    // The place in the list is the day: item 100 on day 1, item 204 on day 7.
    for (const int item : {100, 202, 100, 203, 202, 203, 204})
    {
        Add(day, {day, item});
        ++day;
    }
}

// Slot keys are not item keys: slot 102 pays item 202, while item 102 belongs to slot 109. The
// weights add up to 4350, so by weight slot 101 has 1500 of 4350, about 34 percent.
void SlotConfig::InitData()
{
    //         name              item  count  weight
    Add(100, {"抓空",            -1,  -1, 1000});
    Add(101, {"少量金钱",        100,  1, 1500});
    Add(102, {"钻石x5",          202,  1,  200});
    Add(103, {"一些金钱",        203,  1,  800});
    Add(111, {"钻石x10",         101,  1,   50});
    Add(104, {"低级医生礼包x1",  104,  1,    0});
    Add(105, {"中级医生礼包x1",  105,  1,    0});
    Add(106, {"高级医生礼包x1",  106,  1,    0});
    Add(107, {"普通病人x5",      107,  1,  800});
    Add(108, {"VIP病人x1",       108,  1,    0});
    Add(109, {"声望x1",          102,  1,    0});
    Add(110, {"招募卷x1",        103,  1,    0});
}

void OnlineConfig::InitData()
{
    //   minutes  picture             items
    Add(1, {1,   "h_timeturesure_01", 100,  -1,  -1});
    Add(2, {2,   "h_timeturesure_01", 100, 100,  -1});
    Add(3, {3,   "h_timeturesure_01", 107,  -1,  -1});
    Add(4, {5,   "h_timeturesure_02", 100, 100, 100});
    Add(5, {10,  "h_timeturesure_02", 107, 100,  -1});
    Add(6, {15,  "h_timeturesure_02", 203,  -1,  -1});
    Add(7, {30,  "h_timeturesure_03", 203, 100,  -1});
    Add(8, {60,  "h_timeturesure_03", 204,  -1,  -1});
    Add(9, {120, "h_timeturesure_03", 202, 107,  -1});
}

// The three weights add up to 1000, the whole that rate is measured against, so raising one means
// lowering another.
void TrashbonusConfig::InitData()
{
    //   weight  gold  diamonds  item
    Add(1, {960, 100,     -1,     -1});
    Add(2, { 30,  -1,      1,     -1});
    Add(3, { 10,  -1,      2,     -1});
}
} // namespace Config
