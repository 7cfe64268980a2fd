// Everybody who works in the departments: who is hired, who rises, and who is there again when the game starts.

#include "core/GameEvent.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include "roles/RoleMgr.h"
#include "roles/points/GameSceneEventTarget.h"

// An ID without a row creates nobody, so callers may hand over whatever the records hold, even for
// a place that was never filled.
void DepartmentMgr::CreateStaff(DepartmentType department, int staffId)
{
    const Config::StaffCell* const row = Config::StaffConfig::getInstace().getCell(staffId);
    if (!row)
        return; // nobody has that place
    RoleMgr& roles = RoleMgr::GetInstance();
    switch (RoleType(row->roletype))
    {
    case RoleType::Doctor:
        roles.CreateDoctor(department, staffId);
        break;
    case RoleType::Cleaners:
        // A cleaner appears at the point chosen by the row's type, not at one of the department.
        roles.CreateCleaner(
            GameSceneEventTarget::GetInstance()->GetSceneEventToIndex(SceneEventType::CreatCleaner, row->type), staffId);
        break;
    case RoleType::Cook:
    case RoleType::Waiter:
        roles.CreateCookOrWaiter(department, staffId);
        break;
    case RoleType::Dean:
        roles.CreateDean(department, staffId);
        break;
    // Every role not named above becomes a nurse, so a new role that needs its own kind of figure
    // needs its own case.
    default:
        roles.CreateNurse(department, staffId);
        break;
    }
}

// The ID given only tells which place is meant; the level comes from the records. If 101 is asked
// for and the place is free, somebody is created and 101 recorded. Asked again, with 102 as the
// next level, it records and returns 102 and creates nobody. At the highest level the ID stays as
// it is.
int DepartmentMgr::DepartmentRoleTypeSetWork(DepartmentType department, int staffId)
{
    auto& records = DepartmentDataMgr::GetInstance();
    const Config::StaffCell* const place = Config::StaffConfig::getInstace().getCell(staffId);
    if (!place)
        return -1;
    int id = records.GetHiredStaffID(*place);
    if (id <= 0)
    {
        id = staffId;
        CreateStaff(department, id);
        // Sent before the hire is recorded, so listeners should take the ID from the event and not
        // from the records.
        Send<GameEvent::RecruitRole>(id, department);
    }
    else if (const int next = StaffConfigDataMgr::GetInstance().GetStaffNextLevelID(id); next > 0)
        id = next;
    records.SetHiredStaffID(*place, id);
    return id;
}

bool DepartmentMgr::DepartmentHaveDoctor(DepartmentType department) const
{
    return DepartmentDataMgr::GetInstance().GetDepartmentDoctorID(department) > 0;
}

bool DepartmentMgr::DepartmentHaveNurse(DepartmentType department) const
{
    return DepartmentDataMgr::GetInstance().GetDepartmentNurseID(department) > 0;
}

// Tries each role with each place number; combinations without a row are skipped. It is meant for
// a department whose places are still free: for one already taken, DepartmentRoleTypeSetWork would
// raise the level instead of hiring.
void DepartmentMgr::SetDefaultStaff(DepartmentType department)
{
    constexpr int MostPlaces = 4; // of a role in one department
    const auto& staff = StaffConfigDataMgr::GetInstance();
    for (const auto& [role, name] : MembersOf(RoleType{}))
        for (int place = 1; place <= MostPlaces; ++place)
            if (const Config::StaffCell* const row = staff.GetFirstStaffCell(department, role, place); row && row->money <= 0)
                DepartmentRoleTypeSetWork(department, staff.GetStaffID(department, role, 1, place));
}

// Creates people straight from the recorded IDs. Going through DepartmentRoleTypeSetWork would
// raise everybody by a level at each start.
void DepartmentMgr::CreateDepartmentNurses()
{
    auto& records = DepartmentDataMgr::GetInstance();
    for (const auto& [department, volume] : departmentBehaviourDic)
    {
        if (!IsDepartmentUnlock(department))
            continue;
        CreateStaff(department, records.GetDepartmentDoctorID(department));
        CreateStaff(department, records.GetDepartmentNurseID(department));
        if (GameSceneEventTarget::GetInstance()->GetDepartmentCureDoctorEvent(department))
            RoleMgr::GetInstance().CreateCureDoctor(department);
        for (const int id : records.GetDepartmentCleanerIDs(department))
            CreateStaff(department, id);
        for (const int id : records.GetDepartmentOtherNurseIDs(department))
            CreateStaff(department, id);
        // Sorted by role, then by the number of the place. A department may have no such record at
        // all.
        if (const auto* const roles = records.GetDepartmentAllRoleTypeIDs(department))
            for (const auto& [role, ids] : *roles)
                for (const auto& [number, id] : ids)
                    CreateStaff(department, id);
    }
}
