/*
 * Sorts the furniture table once by hospital, department and type, and answers lookups from that
 * index. Lookups by department use the player's current hospital at the moment of the call, so the
 * same question can get another answer after a change of hospital. The index keeps no level
 * numbers: a row's position in its list stands for its level. InitConfig must have run, or nothing
 * is found.
 */
#include "hospital/departments/FurnitureConfigDataMgr.h"

#include "core/LanguageMgr.h"
#include "hospital/player/PlayerMgr.h"

void FurnitureConfigDataMgr::InitConfig()
{
    if (!FurnitureConfigDataDic.Empty())
        return;
    for (const auto& [key, furniture] : Config::FurnitureLevelupConfig::getInstace().AllData)
    {
        const int id = std::stoi(key);
        auto& department = FurnitureConfigDataDic[furniture.hospital][DepartmentType(furniture.department)];
        std::vector<int>& levels = department.TypeIDs[furniture.type];
        // A type seen for the first time goes into both lists together, so types[i] and
        // firstIds[i] belong to the same furniture.
        if (levels.empty())
        {
            department.types.push_back(furniture.type);
            department.firstIds.push_back(id);
        }
        // The level in the row is not looked at. The table has to list a type's levels upwards
        // from 1 without gaps, since the first row pushed is taken as level 1.
        levels.push_back(id);
    }
}

int FurnitureConfigDataMgr::HospitalID()
{
    return PlayerMgr::GetInstance().CurrentHospitalID();
}

const FurnitureConfigDataMgr::DepartmentFurnitureConfig& FurnitureConfigDataMgr::Of(DepartmentType department) const
{
    // Static because callers get references into it, which have to outlive this call.
    static const DepartmentFurnitureConfig none;
    const auto* const hospital = FurnitureConfigDataDic.Find(HospitalID());
    const auto* const found = hospital ? hospital->Find(department) : nullptr;
    return found ? *found : none;
}

bool FurnitureConfigDataMgr::IsHaveDepartmentFurniture(DepartmentType department, int type, int level) const
{
    const auto& types = Of(department).TypeIDs;
    if (type <= 0)
        return !types.Empty();
    const std::vector<int>* const levels = types.Find(type);
    return levels && level <= int(levels->size());
}

int FurnitureConfigDataMgr::GetDepartmentFurnitureLevelupID(DepartmentType department, int type, int level) const
{
    // IsHaveDepartmentFurniture also says yes to a type or level of 0 or less, which names no
    // single row, so these are turned away first. With the ids {11, 12, 13}, level 2 gives index 1
    // and so 12; level 4 gives -1.
    if (type <= 0 || level <= 0 || !IsHaveDepartmentFurniture(department, type, level))
        return -1;
    return (*Of(department).TypeIDs.Find(type))[size_t(level) - 1];
}

const Config::FurnitureLevelupCell* FurnitureConfigDataMgr::GetDepartmentFurnitureLevelupCell(
    DepartmentType department, int type, int level) const
{
    return Config::FurnitureLevelupConfig::getInstace().getCell(GetDepartmentFurnitureLevelupID(department, type, level));
}

std::string FurnitureConfigDataMgr::GetDepartmentFurnitureName(DepartmentType department, int type, int level) const
{
    const auto* const furniture = GetDepartmentFurnitureLevelupCell(department, type, level);
    return furniture ? LanguageMgr::GetInstance().GetLanguageText(furniture->name) : "";
}

int FurnitureConfigDataMgr::GetDepartmentFurnitureMaxLevel(DepartmentType department, int type) const
{
    const std::vector<int>* const levels = Of(department).TypeIDs.Find(type);
    return levels ? int(levels->size()) : 0;
}

std::vector<DepartmentType> FurnitureConfigDataMgr::FurnitureConfigAllDepartmentTypes() const
{
    std::vector<DepartmentType> departments;
    if (const auto* const hospital = FurnitureConfigDataDic.Find(HospitalID()))
        for (const auto& [department, furniture] : *hospital)
            departments.push_back(department);
    return departments;
}

const std::vector<int>& FurnitureConfigDataMgr::FurnitureConfigAllTypes(DepartmentType department) const
{
    return Of(department).types;
}

int FurnitureConfigDataMgr::GetFurnitureConfigType(DepartmentType department, int index) const
{
    const std::vector<int>& types = Of(department).types;
    return index >= 0 && index < int(types.size()) ? types[size_t(index)] : -1;
}

const std::vector<int>& FurnitureConfigDataMgr::GetDepartmentFurnitureFirstConfigID(DepartmentType department) const
{
    return Of(department).firstIds;
}

const Config::FurnitureLevelupCell* FurnitureConfigDataMgr::GetNextLevelCell(int id) const
{
    const auto* const row = Config::FurnitureLevelupConfig::getInstace().getCell(id);
    // Looked up in the current hospital, whichever one the row belongs to.
    return row ? GetDepartmentFurnitureLevelupCell(DepartmentType(row->department), row->type, row->level + 1) : nullptr;
}
