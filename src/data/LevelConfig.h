// The player's levels: what each takes to reach, and what leaving it pays.
#pragma once

#include "data/Table.h"

#include <cstdint>

namespace Config
{
struct LevelCell
{
    int64_t exp; // from the level before
    int money;   // times the average pay of a cure
    int diamond;
    int item; // key in ItemConfig
    int system;
};

class LevelConfig : public Table<LevelConfig, LevelCell>
{
public:
    void InitData();
};
} // namespace Config
