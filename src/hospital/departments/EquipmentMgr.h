// What doctors work with. Nothing is known of it yet but its kinds.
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
