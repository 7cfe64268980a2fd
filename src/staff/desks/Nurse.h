// Everybody who works in the hospital. So far they only stand at their places.
#pragma once

#include "data/StaffConfig.h"
#include "roles/RoleBase.h"

// Gives a staff member its department and role type on Init, on top of what RoleBase::Init sets
// up; the classes below it only tell the kinds of staff apart.
class Nurse : public RoleBase
{
public:
    void Init(int roleID, int configID, DepartmentType department)
    {
        RoleBase::Init(roleID, configID);
        GetRoleData()->BelongDepartmentType = department;
        // An id without a row in the staff table still gets a role type, CureDoctor.
        const auto* row = Config::StaffConfig::getInstace().getCell(configID);
        GetRoleData()->SetRoleType(row ? RoleType(row->roletype) : RoleType::CureDoctor);
    }
    int Type() const { return 0; }
    virtual void CallWork(int) {}
};

class CasualtyNurse : public Nurse
{
};
class Doctor : public Nurse
{
};
class CureDoctor : public Nurse
{
public:
    void StartCure() {}
};
class Cleaner : public Nurse
{
};
class Cook : public Nurse
{
};
class Waiter : public Nurse
{
};
class Dean : public Nurse
{
};
