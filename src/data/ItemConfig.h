// What rewards consist of, and the rewards of signing in, the slot machine, the online chest and sweeping.
#pragma once

#include "data/Table.h"

namespace Config
{
struct ItemCell
{
    std::string name;
    std::string icon;      // in the atlas "item"
    std::string name_lang; // text key
    std::string desc_lang;
    int type;  // ItemType
    int mount; // for CureReward times the average pay of a cure
    int mount_num;
};

class ItemConfig : public Table<ItemConfig, ItemCell>
{
public:
    void InitData();
};

struct DaysLoginCell
{
    int day;
    int itemId;
};

class DaysLoginConfig : public Table<DaysLoginConfig, DaysLoginCell>
{
public:
    void InitData();
};

struct SlotCell
{
    std::string name;
    int itemId; // -1: nothing won
    int num;
    int weight; // 0: never drawn
};

class SlotConfig : public Table<SlotConfig, SlotCell>
{
public:
    void InitData();
};

// The key is the step that the player has reached.
struct OnlineCell
{
    int time;         // minutes until the chest opens
    std::string icon; // in the atlas "main"
    int item_id01, item_id02, item_id03;
};

class OnlineConfig : public Table<OnlineConfig, OnlineCell>
{
public:
    void InitData();
};

// What lies in a piece of trash: gold, diamonds or an item, -1 for what is not there.
struct TrashbonusCell
{
    int rate; // out of 1000
    float bonus_item01;
    int bonus_item02;
    int bonus_item03;
};

class TrashbonusConfig : public Table<TrashbonusConfig, TrashbonusCell>
{
public:
    void InitData();
};
} // namespace Config
