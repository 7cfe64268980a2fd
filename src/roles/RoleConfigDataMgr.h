// Chooses who comes: the kinds of patients and visitors by what they are, and the model that each of them wears.
#pragma once

#include "base/GameEnums.h"
#include "core/Singleton.h"

#include <string>
#include <vector>

// Ids are keys of the patient, staff and cure doctor tables. Without a fitting row: -1.
class RoleConfigDataMgr : public Singleton<RoleConfigDataMgr>
{
public:
    void Init() override;

    // ---- Somebody at random ---------------------------------------------------------------------------------------------
    // Of either sex (Null) the department's rare patient may come, once 50 others came before.
    int GetDepartmentPatientConfigID(DepartmentType department, RoleSex sex) const;
    int GetNormalPatientConfigID(RoleSex sex) const;
    int GetPatientGownConfigID(RoleSex sex) const;
    int GetPatientGhostID() const;
    int GetSpyID() const;
    int GetDeathGodID() const;
    int GetCureDoctorID(DepartmentType department) const; // always the same one

    // The template of somebody's model; empty, and a report, without such a row. Staff look the same at all levels.
    std::string ConfigIDToResPath(int id, RoleType roleType) const;
    std::string GetDepartmentPatientName(DepartmentType department) const; // of any of its men, in the player's language
    std::string GetStaffRoleName(int staffId) const;

    const std::string& GetPatientConfigID(int index) const { return PatientConfigIDs.at(size_t(index)); } // of everybody

    // ---- The collection book: patients of the departments, as last sorted ------------------------------------------------
    int GetAbnormalPatientConfigCount() const { return int(AbnormalPatientConfigIDs.size()); }
    const std::string& GetAbnormalPatientConfigID(int index) const { return AbnormalPatientConfigIDs.at(size_t(index)); }
    void ResortAbnormalPatientList(); // those already met first, then by department

private:
    void InitPatientConfigs();
    using Ids = std::vector<int>;
    OrderedMap<DepartmentType, Ids> DepartmentPatientConfigIDs;
    OrderedMap<RoleSex, Ids> PatientGownConfigIDs, NormalPatientConfigIDs;
    Ids PatientGhostIDs, CommercialSpyIDs, DeathGodIDs;
    OrderedMap<DepartmentType, int> DepartmentSpecialPatientConfigID; // the rare one
    std::vector<std::string> PatientConfigIDs, AbnormalPatientConfigIDs;
};
