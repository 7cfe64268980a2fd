/*
 * Indexes the staff table once by hospital, department, role, place and level, and finds rows
 * through these nested maps. Lookups start from the player's current hospital at the time of the
 * call and go down map by map, from GetDepartmentStaffConfig to GetStaffID. What they find is a
 * key, which is then turned into a row of the table. The last part picks text keys by role alone
 * and needs no index.
 */
#include "hospital/departments/StaffConfigDataMgr.h"

#include "hospital/player/PlayerMgr.h"

void StaffConfigDataMgr::InitStaffConfig()
{
    if (!StaffConfigDic.Empty())
        return;
    for (const auto& [key, staff] : Config::StaffConfig::getInstace().AllData)
    {
        const auto department = DepartmentType(staff.department);
        const auto role = RoleType(staff.roletype);
        // The [] steps create the maps on the way and Add fills in the level, so no stored map of
        // places or levels is empty; later code takes begin() without a check. Two rows for the
        // same level of a place stop the load, as only one could be found.
        if (!StaffConfigDic[staff.hospital][department][role][staff.type].Add(staff.level, std::stoi(key)))
            throw std::logic_error("hospitalID = " + std::to_string(staff.hospital) + "  departmentType = " +
                                   std::string(NameOf(department)) + "  roleType = " + std::string(NameOf(role)) +
                                   "  type = " + std::to_string(staff.type) + "  level = " + std::to_string(staff.level));
    }
}

int StaffConfigDataMgr::HospitalID()
{
    return PlayerMgr::GetInstance().CurrentHospitalID();
}

const StaffConfigDataMgr::DepartmentStaffConfig* StaffConfigDataMgr::GetDepartmentStaffConfig(DepartmentType department) const
{
    const HospitalStaffConfigData* const hospital = StaffConfigDic.Find(HospitalID());
    return hospital ? hospital->Find(department) : nullptr;
}

int StaffConfigDataMgr::GetDepartmentAllRoleCount(DepartmentType department) const
{
    // Counts places, not people or levels: a role with 2 places and another with 1 make 3.
    int places = 0;
    if (const DepartmentStaffConfig* const roles = GetDepartmentStaffConfig(department))
        for (const auto& [role, types] : *roles)
            places += int(types.Count());
    return places;
}

int StaffConfigDataMgr::GetHospitalAllStaffCount() const
{
    int places = 0;
    if (const HospitalStaffConfigData* const hospital = StaffConfigDic.Find(HospitalID()))
        for (const auto& [department, roles] : *hospital)
            places += GetDepartmentAllRoleCount(department);
    return places;
}

int StaffConfigDataMgr::GetDepartmentRoleIdToIndex(DepartmentType department, int index) const
{
    if (const DepartmentStaffConfig* const roles = GetDepartmentStaffConfig(department))
        for (const auto& [role, types] : *roles)
            for (const auto& [type, levels] : types)
                if (index-- == 0)
                    return levels.begin()->second;
    return 0;
}

const StaffConfigDataMgr::TypeStaffConfigData* StaffConfigDataMgr::GetTypeStaffConfigData(
    DepartmentType department, RoleType role) const
{
    const DepartmentStaffConfig* const roles = GetDepartmentStaffConfig(department);
    return roles ? roles->Find(role) : nullptr;
}

std::vector<int> StaffConfigDataMgr::GetDepartmentRoleAllType(DepartmentType department, RoleType role) const
{
    std::vector<int> numbers;
    if (const TypeStaffConfigData* const types = GetTypeStaffConfigData(department, role))
        for (const auto& [type, levels] : *types)
            numbers.push_back(type);
    return numbers;
}

const StaffConfigDataMgr::LevelStaffConfig* StaffConfigDataMgr::GetLevelStaffConfig(
    DepartmentType department, RoleType role, int type) const
{
    const TypeStaffConfigData* const types = GetTypeStaffConfigData(department, role);
    if (!types)
        return nullptr;
    // Place 0 is looked up like any other number; only negative ones mean the first. begin() is
    // valid because a role is stored with at least one place.
    return type < 0 ? &types->begin()->second : types->Find(type);
}

int StaffConfigDataMgr::GetMaxLevel(DepartmentType department, RoleType role, int type) const
{
    const LevelStaffConfig* const levels = GetLevelStaffConfig(department, role, type);
    // The number of rows, which equals the highest level as long as levels run from 1 without
    // gaps.
    return levels ? int(levels->Count()) : 0;
}

int StaffConfigDataMgr::GetStaffID(DepartmentType department, RoleType role, int level, int type) const
{
    const LevelStaffConfig* const levels = GetLevelStaffConfig(department, role, type);
    // Found by the level itself and not by position, so a gap in the table gives -1 for that level
    // alone.
    const int* const id = levels ? levels->Find(level) : nullptr;
    return id ? *id : -1;
}

const Config::StaffCell* StaffConfigDataMgr::GetStaffCell(DepartmentType department, RoleType role, int level, int type) const
{
    return Config::StaffConfig::getInstace().getCell(GetStaffID(department, role, level, type));
}

const Config::StaffCell* StaffConfigDataMgr::GetFirstStaffCell(DepartmentType department, RoleType role, int type) const
{
    return GetStaffCell(department, role, 1, type);
}

int StaffConfigDataMgr::GetStaffNextLevelID(int id) const
{
    const Config::StaffCell* const staff = Config::StaffConfig::getInstace().getCell(id);
    // Department, role and place come from the row, and just the level goes up by one. After the
    // last level there is no such row, so the result is -1.
    return staff ? GetStaffID(DepartmentType(staff->department), RoleType(staff->roletype), staff->level + 1, staff->type) : -1;
}

const Config::StaffCell* StaffConfigDataMgr::GetNextLevelStaffCell(int id) const
{
    return Config::StaffConfig::getInstace().getCell(GetStaffNextLevelID(id));
}

RoleType StaffConfigDataMgr::GetRoleTypeByStaffId(int id)
{
    const Config::StaffCell* const staff = Config::StaffConfig::getInstace().getCell(id);
    return staff ? RoleType(staff->roletype) : RoleType::Unkonwn;
}

// JobOf asks this before its switch, so a role added here also gets the nurses' texts.
bool StaffConfigDataMgr::IsNurse(RoleType role)
{
    using enum RoleType;
    return role == Nurse || role == Reception || role == PharmacyNurse || role == RecoveryNurse || role == WardNurse ||
           role == CasualtyNurse;
}

// ---- What they are called -------------------------------------------------------------------------------------------------

namespace
{
struct Job
{
    const char *name, *title, *description;
};

Job JobOf(RoleType role)
{
    if (StaffConfigDataMgr::IsNurse(role))
        return {"h_staff_text02", "h_dec_desc_04", "h_dec_desc_06"};
    switch (role)
    {
    case RoleType::Cleaners:
        return {"h_name_room07", "h_dec_desc_07", "h_dec_desc_10"};
    case RoleType::Cook:
        return {"h_staff_text03", "h_dec_desc_11", "h_dec_desc_14"};
    case RoleType::Waiter:
        return {"h_staff_text04", "h_dec_desc_12", "h_dec_desc_15"};
    case RoleType::Dean:
        return {"h_staff_text05", "h_dec_desc_03", "h_dec_desc_05"};
    // Roles not named above land here. The Dean shares this title and description and differs only
    // in the name.
    default:
        return {"h_staff_text01", "h_dec_desc_03", "h_dec_desc_05"}; // doctors
    }
}
} // namespace

const char* StaffConfigDataMgr::GetJob(RoleType role)
{
    // The Job is a temporary, but its pointers lead to string literals, which stay valid and must
    // not be freed.
    return JobOf(role).name;
}
const char* StaffConfigDataMgr::GetJobTitle(RoleType role)
{
    return JobOf(role).title;
}
const char* StaffConfigDataMgr::GetJobDesc(RoleType role)
{
    return JobOf(role).description;
}
