// What doctors work with. It has kinds, and no rules.
#pragma once

enum class EquipmentType : int
{
    Unkonwn = 0,
    Scalpel = 1,
    Ventilator = 2,
    Desk = 2,
    TrashBin = 3
};

class EquipmentMgr
{
public:
    static EquipmentMgr& GetInstace()
    {
        static EquipmentMgr instance;
        return instance;
    }
};
