/*
 * Fills three unrelated tables: the levels of a pass with their rewards, a list of surgical tools,
 * and multiples by minutes away. The first two count their keys up while they walk through a list,
 * so the order of the entries decides the keys.
 */
#include "data/SpareConfig.h"

// clang-format off

namespace Config
{
void BpMainConfig::InitData()
{
    // Three items for each level, each with its amount.
    constexpr int rewards[][6] = {
        {3,  1,  5,  5,  8,   5},
        {4,  3,  5,  5,  4,  20},
        {3,  2,  8,  2,  3,  50},
        {3,  3,  4, 10,  5,   3},
        {5,  1,  7,  1,  3,  50},
        {3,  5,  6,  4,  4,  10},
        {6,  1,  8,  2,  3,  50},
        {3,  7,  4, 15,  5,   3},
        {8,  1,  7,  1,  3,  60},
        {3, 10,  6,  6,  5,   3},
        {4,  3,  5,  3,  4,  15},
        {3, 15,  8,  2,  3,  70},
        {3, 25,  4, 20,  5,   3},
        {3, 30,  7,  1,  3,  80},
        {3, 30,  6,  8,  5,   3},
        {5,  1,  5,  4,  4,  20},
        {3, 30,  8,  2,  5,   3},
        {6,  2,  4, 20,  5,   3},
        {3, 30,  7,  2,  3,  90},
        {3, 30,  6, 10,  5,   3},
        {6,  2,  5,  4,  4,  20},
        {3, 30,  8,  2,  5,   3},
        {6,  3,  4, 20,  5,   3},
        {3, 30,  7,  2,  3, 100},
        {3, 30,  6, 10,  5,   3},
        {7,  1,  5,  4,  4,  20},
        {3, 30,  8,  2,  5,   3},
        {3, 30,  4, 20,  5,   3},
        {5,  1,  7,  2,  3, 110},
        {3, 30,  6, 10,  5,   5},
        {4,  5,  5, 10,  4,  20},
    };
    int level = 0;
    // Levels start at 0, which needs no points; the 31st row is level 30 and needs 350 * 30 =
    // 10500.
    for (const auto& [item1, amount1, item2, amount2, item3, amount3] : rewards)
    {
        Add(level, {350 * level, item1, amount1, item2, amount2, item3, amount3});
        ++level;
    }
}

void SurgeryEquipConfig::InitData()
{
    int type = 1;
    for (const char* name : {"棉签", "手术刀", "锯子", "绷带", "胶布", "止血钳", "缝合线"})
    {
        // Types run from 1 to 7 and keys from 100 to 106.
        Add(99 + type, {Numbered("", type), name, type});
        ++type;
    }
}

// Each range starts where the one before ends, so 60 minutes touches both row 1 and row 2. The
// last range ends at 1440 minutes, one day.
void OfflineConfig::InitData()
{
    Add(1, {  0,   60, 50});
    Add(2, { 60,  120, 30});
    Add(3, {120,  180, 20});
    Add(4, {180,  240, 15});
    Add(5, {240,  300, 10});
    Add(6, {300,  360,  5});
    Add(7, {360,  420,  3});
    Add(8, {420,  480,  2});
    Add(9, {480, 1440,  1});
}
} // namespace Config
