// Data of features that the game does not have: a pass with levels, surgery, and pay by the length of the time away.
#pragma once

#include "data/Table.h"

namespace Config
{
struct BpMainCell
{
    int need_exp;
    int bpreward_items01, itemmount01;
    int bpreward_items02, itemmount02;
    int bpreward_items03, itemmount03;
};

class BpMainConfig : public Table<BpMainConfig, BpMainCell>
{
public:
    void InitData();
};

struct SurgeryEquipCell
{
    std::string img;
    std::string name; // in Chinese, no text key
    int type;
};

class SurgeryEquipConfig : public Table<SurgeryEquipConfig, SurgeryEquipCell>
{
public:
    void InitData();
};

struct OfflineCell
{
    int min_time, max_time; // minutes
    int revenue_multiple;
};

class OfflineConfig : public Table<OfflineConfig, OfflineCell>
{
public:
    void InitData();
};
} // namespace Config
