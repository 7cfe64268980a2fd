// The daily and weekly missions with the boxes on their bars, and the single random mission.
#pragma once

#include "data/Table.h"

namespace Config
{
struct MissionsCell
{
    int task_type;          // MissionType
    int task_subtype;       // MissionsSubType
    int complete_condition; // the target; for CureGoldMoney times the average pay of a cure
    std::string task_desc;  // text key
    std::string task_icon;  // in the atlas "trophy"
    int task_exp;           // activity points
};

class MissionsConfig : public Table<MissionsConfig, MissionsCell>
{
public:
    void InitData();
};

struct MissionRewardCell
{
    int reward_type; // MissionType
    int reward_order;
    int active_exp;                                                                     // activity points that open the box
    std::string itemicon;                                                               // in the atlas "main"
    int reward_items01, reward_items02, reward_items03, reward_items04, reward_items05; // keys in ItemConfig; -1: none
};

class MissionRewardConfig : public Table<MissionRewardConfig, MissionRewardCell>
{
public:
    void InitData();
};

struct MissionsRandomCell
{
    int task_subtype;       // RandMissionType
    int complete_condition; // as above
    std::string task_desc;  // text key
    std::string task_icon;  // in the atlas "trophy"
    float bonus_item01;     // gold, times the average pay of a cure
    int bonus_item02;       // diamonds
    int bonus_item03;       // key in ItemConfig
};

class MissionsRandomConfig : public Table<MissionsRandomConfig, MissionsRandomCell>
{
public:
    void InitData();
};
} // namespace Config
