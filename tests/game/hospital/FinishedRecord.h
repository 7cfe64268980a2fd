// The record of a player who has opened, bought and hired everything.
#pragma once

#include "core/CSUtils.h"
#include "data/StaffConfig.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/FurnitureConfigDataMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "tutorial/GuideMgr.h"

// Writes the hire straight into the department's record, with no look at gold. Doctors and nurses
// have one post per department; for the other roles staff.type picks the post.
inline void RecordHire(int id, const Config::StaffCell& staff)
{
    auto& departments = DepartmentDataMgr::GetInstance();
    const auto department = DepartmentType(staff.department);
    switch (const auto role = RoleType(staff.roletype))
    {
    case RoleType::Doctor:
        return departments.SetDepartmentDoctorID(department, id);
    case RoleType::Nurse:
        return departments.SetDepartmentNurseID(department, id);
    case RoleType::Cleaners:
        return departments.SetDepartmentCleanerID(department, staff.type, id);
    case RoleType::Cook:
    case RoleType::Waiter:
    case RoleType::Dean:
        return departments.SetDepartmentRoleTypeID(department, role, staff.type, id);
    // Any role not named above is kept among the other nurses.
    default:
        return departments.SetDepartmentOtherNurseID(department, staff.type, id);
    }
}

// Needs a department dictionary that is already filled, because it is dereferenced and walked
// without a check.
inline void FinishRecord()
{
    auto& player = PlayerMgr::GetInstance();
    auto& departments = DepartmentDataMgr::GetInstance();
    const auto& furniture = FurnitureConfigDataMgr::GetInstance();
    for (const auto& [department, record] : *player.CurrentHospitalData().DepartmentDataDic) // there may be no scene
    {
        if (department == DepartmentType::GuardRoom) // nobody can open it
            continue;
        departments.SetDepartmentUnlock(department);
        // One purchase raises a type by one level, so a type that starts at nothing needs as many
        // purchases as it has levels. Where a level is owned already, the surplus purchase changes
        // nothing.
        for (const int type : furniture.FurnitureConfigAllTypes(department))
            for (int level = 0; level < furniture.GetDepartmentFurnitureMaxLevel(department, type); ++level)
                departments.BuyDepartmentDevice(department, type);
    }
    for (const auto& [key, staff] : Config::StaffConfig::getInstace().AllData)
        RecordHire(std::stoi(key), staff);
    // Fills the keys "100_-1" to "129_-1". The counts are random, so a test that must be
    // repeatable has to seed CSUtils first.
    for (int trophy = 0; trophy < 30; ++trophy)
        player.GetTrophyItem(std::to_string(100 + trophy) + "_-1") = {CSUtils::RandomInt(0, 100000), 12};
    for (const auto& [guide, name] : MembersOf(GuideType()))
        player.GetData().guideDict.Set(guide, true);
}
