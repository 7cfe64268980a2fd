// Everybody who can be hired: one row for every level of every place.
#pragma once

#include "data/Table.h"

namespace Config
{
struct StaffCell
{
    int hospital;
    int department; // DepartmentType
    int roletype;   // RoleType
    int type;       // number of the place among those of this role in the department, from 1
    int level;
    std::string img;                  // in the atlas "trophy"
    std::string model;                // below "Prefab/Role/"
    std::string name, desc01, desc02; // text keys
    int sexType;                      // RoleSex
    int type01;                       // PowerUpType; what this level adds
    float mount01;
    int type02;
    float mount02;
    int type03;
    float mount03;
    float money; // to reach this level; 0: free, -1: costs diamonds
    int diamond;
    int item;
};

class StaffConfig : public Table<StaffConfig, StaffCell>
{
public:
    void InitData();
};
} // namespace Config
