#include "hospital/DepartmentMgr.h"

#include "core/CSUtils.h"
#include "hospital/DepartmentDataMgr.h"

#include <cmath>

std::vector<DepartmentType> DepartmentMgr::Unlocked() const
{
    auto& records = DepartmentDataMgr::GetInstance();
    std::vector<DepartmentType> departments = records.GetAllDepartmentTypes();
    std::erase_if(departments, [&](DepartmentType department) { return !records.GetDepartmentUnlock(department); });
    return departments;
}

std::vector<DepartmentType> DepartmentMgr::GetUnlockedCureDepartmentList() const
{
    std::vector<DepartmentType> departments = Unlocked();
    std::erase_if(departments, [](DepartmentType department) { return !IsCureDepartment(department); });
    return departments;
}

float DepartmentMgr::GetDepartmentPayMoney(DepartmentType department) const
{
    return DepartmentDataMgr::GetInstance().GetDepartmentPayMoney(department);
}

int DepartmentMgr::GetAllUnlockDepartsAverageCurePayMoney() const
{
    const int curing = GetUnlockedCureDepartmentCount();
    if (curing == 0)
        return 0;
    float sum = 0;
    for (const DepartmentType department : Unlocked())
        sum += GetDepartmentPayMoney(department);
    return CSUtils::Saturated(int64_t(std::floor(sum / float(curing))));
}
