// The hospital's departments: what they earn and cost, where they stand in the scene, and what bonuses look like.
#pragma once

#include "data/Table.h"

#include <vector>

namespace Config
{
struct DepartmentCell
{
    int hospital;     // only rows of the current hospital (1) are played
    std::string icon; // in the atlas "trophy"
    std::string img;  // in the atlas "furniture"
    std::string name; // text key
    int type;         // DepartmentType
    int basic_money;  // gold for one treatment, before bonuses
    int money;        // price in gold; 0: open from the start
    int money_unit;
    int diamond;
    int renown;
    std::string desc;       // text key, collection book
    std::string desc02;     // text key, unlock dialog
    std::string cureDevice; // a path below the department's object, or a list of its furniture types
    int patientlimit;       // most patients waiting at its desk
    int powertype;          // PowerUpType that it grants itself once open
    float powermount;
    float unlockScale; // of the effects at its lock
};

class DepartmentConfig : public Table<DepartmentConfig, DepartmentCell>
{
public:
    void InitData();
};

// Which objects of the scene make up a department.
struct SceneInfoCell
{
    int hospital;
    int department;      // DepartmentType
    std::string ObjName; // paths below "scene1", by commas; the first is the department's own root
};

class SceneInfoConfig : public Table<SceneInfoConfig, SceneInfoCell>
{
public:
    void InitData();
};

// How a kind of bonus is shown; the key is the PowerUpType.
struct PowerCell
{
    std::string name;
    std::string icon, miniicon; // in the atlas "main"
    std::string icondesc;       // text key
    int priority;               // place in lists
};

class PowerConfig : public Table<PowerConfig, PowerCell>
{
public:
    void InitData();
};

// The doctor who cures with a kiss.
struct CureDoctorCell
{
    std::string model; // below "Prefab/Role/"
    int sexType;       // RoleSex
    int type;          // DepartmentType
};

class CureDoctorConfig : public Table<CureDoctorConfig, CureDoctorCell>
{
public:
    void InitData();
};

// The small stage on which the unlock dialog and the collection book show a department.
// A row says who stands there and what they do; assets/icons.json ("sets") places them and the devices.
struct IllusDepartRoleCell
{
    int type; // DepartmentType
    std::string name;
    int roletype; // RoleType; 0: no figure
    int role;     // key in PatientConfig or StaffConfig
    std::vector<float> rolepos;
    float rolescale;
    std::vector<int> roledir; // degrees
    int roleaction;           // RoleAnimatorState
    std::vector<float> devpos;
    float devscale;
    std::vector<int> devdir;
};

class IllusDepartRoleConfig : public Table<IllusDepartRoleConfig, IllusDepartRoleCell>
{
public:
    void InitData();
};
} // namespace Config
