/*
 * Computes the rows for levels 1 to 100 from rules instead of listing them.
 */
#include "data/LevelConfig.h"

namespace Config
{
void LevelConfig::InitData()
{
    constexpr int HighestLevel = 100;
    constexpr int FirstSteps[] = {0, 10, 15, 20, 30, 40, 50, 70, 90, 120, 150, 200, 250, 300}; // then 100 more each time
    constexpr int MorePatients = 107;

    for (int level = 1; level <= HighestLevel; ++level)
    {
        const bool even = level % 2 == 0;
        // The table ends at level 14 with 300 and the formula goes on at level 15 with 100 * (15 -
        // 11) = 400. From level 22 on, odd levels pay 2 diamonds as well as the item; below that
        // they pay the item without diamonds.
        Add(level, {.exp = level <= 14 ? FirstSteps[level - 1] : 100 * (level - 11),
                       .money = level <= 4   ? 4 + level
                                : level < 15 ? 10
                                : level < 30 ? 20
                                             : 30,
                       .diamond = level >= 22  ? 2
                                  : !even      ? 0
                                  : level <= 6 ? 1
                                               : 2,
                       .item = even ? -1 : MorePatients,
                       .system = -1});
    }
}
} // namespace Config
