#include "roles/RoleMgr.h"

#include "hospital/DepartmentDataMgr.h"
#include "hospital/DepartmentMgr.h"

int RoleMgr::GetMaxPatientsCount() const
{
    int room = 0;
    for (const DepartmentType department : DepartmentMgr::GetInstance().GetUnlockedCureDepartmentList())
        room += DepartmentDataMgr::GetInstance().GetDepartmentPatientsLimit(department);
    return room;
}
