// Finds who can be hired: the rows of the staff table by department, role, place and level.
#pragma once

#include "base/GameEnums.h"
#include "core/Singleton.h"
#include "data/StaffConfig.h"

// A place is one that somebody can be hired for. Without such a row: -1, 0 or none.
class StaffConfigDataMgr : public Singleton<StaffConfigDataMgr>
{
public:
    using LevelStaffConfig = OrderedMap<int, int>;                 // level, key in StaffConfig
    using TypeStaffConfigData = OrderedMap<int, LevelStaffConfig>; // number of the place
    using DepartmentStaffConfig = OrderedMap<RoleType, TypeStaffConfigData>;
    using HospitalStaffConfigData = OrderedMap<DepartmentType, DepartmentStaffConfig>;

    void Init() override { InitStaffConfig(); }
    void InitStaffConfig(); // once
    static int HospitalID();
    const DepartmentStaffConfig* GetDepartmentStaffConfig(DepartmentType department) const;
    int GetDepartmentAllRoleCount(DepartmentType department) const;             // places in the department
    int GetHospitalAllStaffCount() const;                                       // places in the hospital
    int GetDepartmentRoleIdToIndex(DepartmentType department, int index) const; // first level of a place, counted role by role

    const TypeStaffConfigData* GetTypeStaffConfigData(DepartmentType department, RoleType role) const;
    std::vector<int> GetDepartmentRoleAllType(DepartmentType department, RoleType role) const; // numbers of its places

    // A negative type means the first place of the role.
    const LevelStaffConfig* GetLevelStaffConfig(DepartmentType department, RoleType role, int type) const;
    int GetMaxLevel(DepartmentType department, RoleType role, int type) const;
    int GetStaffID(DepartmentType department, RoleType role, int level, int type) const;
    const Config::StaffCell* GetStaffCell(DepartmentType department, RoleType role, int level, int type) const;
    const Config::StaffCell* GetFirstStaffCell(DepartmentType department, RoleType role, int type) const;
    int GetStaffNextLevelID(int id) const;
    const Config::StaffCell* GetNextLevelStaffCell(int id) const;

    static RoleType GetRoleTypeByStaffId(int id);
    static bool IsNurse(RoleType role);
    static const char* GetJob(RoleType role); // text keys
    static const char* GetJobTitle(RoleType role);
    static const char* GetJobDesc(RoleType role);

private:
    OrderedMap<int, HospitalStaffConfigData> StaffConfigDic;
};
