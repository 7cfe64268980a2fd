// Finds what can be bought for a room: the rows of the furniture table by department, type and level.
#pragma once

#include "base/GameEnums.h"
#include "core/Singleton.h"
#include "data/FurnitureConfig.h"

#include <vector>

class FurnitureConfigDataMgr : public Singleton<FurnitureConfigDataMgr>
{
public:
    void Init() override { InitConfig(); }
    void InitConfig(); // once
    static int HospitalID();
    // A type of 0 or less asks for any furniture, a level of 0 or less for any level.
    bool IsHaveDepartmentFurniture(DepartmentType department, int type, int level) const;
    int GetDepartmentFurnitureLevelupID(DepartmentType department, int type, int level) const; // -1 without such a row
    const Config::FurnitureLevelupCell* GetDepartmentFurnitureLevelupCell(DepartmentType department, int type, int level) const;
    std::string GetDepartmentFurnitureName(DepartmentType department, int type, int level) const; // in the player's language
    int GetDepartmentFurnitureMaxLevel(DepartmentType department, int type) const;

    std::vector<DepartmentType> FurnitureConfigAllDepartmentTypes() const; // those that can be furnished
    const std::vector<int>& FurnitureConfigAllTypes(DepartmentType department) const;
    int GetFurnitureConfigType(DepartmentType department, int index) const;                       // -1 past the end
    const std::vector<int>& GetDepartmentFurnitureFirstConfigID(DepartmentType department) const; // first level of every type
    const Config::FurnitureLevelupCell* GetNextLevelCell(int id) const;

private:
    struct DepartmentFurnitureConfig
    {
        OrderedMap<int, std::vector<int>> TypeIDs; // the row of level 1 first
        std::vector<int> types, firstIds;
    };
    const DepartmentFurnitureConfig& Of(DepartmentType department) const; // an empty one for rooms without furniture

    OrderedMap<int, OrderedMap<DepartmentType, DepartmentFurnitureConfig>> FurnitureConfigDataDic; // by hospital
};
