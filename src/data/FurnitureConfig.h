// Everything that can be bought for a room: one row for every level of every piece of furniture.
#pragma once

#include "data/FixedText.h"
#include "data/Table.h"

namespace Config
{
struct FurnitureLevelupCell
{
    int hospital;
    int department; // DepartmentType
    int type;       // of the piece, within its department
    int level;
    FixedText img, model, name, desc01, desc02;
    int type01; // PowerUpType; what this level adds to the department
    float mount01;
    int type02;
    float mount02;
    int type03;
    float mount03;
    float money; // 0: free
    int diamond;
    int item;
};

class FurnitureLevelupConfig : public Table<FurnitureLevelupConfig, FurnitureLevelupCell>
{
public:
    void InitData();
};

using FurnitureLevelup02Cell = FurnitureLevelupCell;

class FurnitureLevelup02Config : public Table<FurnitureLevelup02Config, FurnitureLevelup02Cell>
{
public:
    void InitData();
};
} // namespace Config
