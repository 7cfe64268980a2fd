// The trophies, one row for every level.
#pragma once

#include "data/Table.h"

namespace Config
{
struct TrophyCell
{
    std::string name;
    std::string name_lan, desc_lan, desc02_lan; // text keys
    std::string icon;                           // in the atlas "trophy"
    int logic;                                  // TrophyType
    int type;                                   // DepartmentType that alone counts, or All
    int level;
    int rare;   // 1 to 5: colour and frame
    int cond01; // the count that this level takes
    int cond02, cond03;
    int money, diamond, item; // the reward; -1: none
};

class TrophyConfig : public Table<TrophyConfig, TrophyCell>
{
public:
    void InitData();
};
} // namespace Config
