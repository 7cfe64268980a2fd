/*
 * Answers which departments are open, which could be paid for and what they earn. It keeps no
 * state of its own: each answer is worked out afresh from the records of DepartmentDataMgr and,
 * for prices, the purse in PlayerMgr. InitDepartmentTransform goes the other way and hands the
 * scene's objects to those records.
 */
#include "hospital/DepartmentMgr.h"

#include "app/GameMgr.h"
#include "core/CSUtils.h"
#include "hospital/DepartmentDataMgr.h"
#include "hospital/PlayerMgr.h"

#include <cmath>

void DepartmentMgr::InitDepartmentTransform()
{
    const SceneObject* const scene = GameMgr::GetInstance().SceneObj();
    // A row may name several objects, separated by commas; paths that the scene lacks are skipped,
    // and without a scene nothing is added.
    for (const auto& [key, row] : Config::SceneInfoConfig::getInstace().AllData)
        for (const std::string& path : CSUtils::Str2StringArray(row.ObjName, ','))
            if (SceneObject* object = scene ? scene->Find(path) : nullptr)
                DepartmentDataMgr::GetInstance().AddDepartmentTransform(DepartmentType(row.department), *object);
}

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

bool DepartmentMgr::IsDepartmentUnlock(DepartmentType department) const
{
    return DepartmentDataMgr::GetInstance().GetDepartmentUnlock(department);
}

DepartmentLockType DepartmentMgr::DepartmentCanUnlock(DepartmentType department) const
{
    if (IsDepartmentUnlock(department))
        return DepartmentLockType::UnLock;
    const auto& records = DepartmentDataMgr::GetInstance();
    const PlayerMgr& player = PlayerMgr::GetInstance();
    // A negative diamond price marks a department that can't be bought. With a price of 400 gold
    // and 0 diamonds, a player with 500 gold gets CanUnLock; with -1 diamonds the answer stays
    // Lock, however rich the player is.
    const int diamonds = records.GetDepartmentUnlockDiamond(department);
    const bool payable =
        player.Gold() >= records.GetDepartmentUnlockMoney(department) && diamonds >= 0 && diamonds <= player.Diamond();
    return payable ? DepartmentLockType::CanUnLock : DepartmentLockType::Lock;
}

bool DepartmentMgr::IsAllDepartmentsUnlocked() const
{
    const auto& records = DepartmentDataMgr::GetInstance();
    // Closed departments with a negative diamond price don't count, or the answer could never
    // become true while one exists.
    return std::ranges::none_of(records.GetAllDepartmentTypes(), [&](DepartmentType department)
        { return !IsDepartmentUnlock(department) && records.GetDepartmentUnlockDiamond(department) >= 0; });
}

float DepartmentMgr::GetDepartmentPayMoney(DepartmentType department) const
{
    return DepartmentDataMgr::GetInstance().GetDepartmentPayMoney(department);
}

int DepartmentMgr::GetAllUnlockDepartsAverageCurePayMoney() const
{
    const int curing = GetUnlockedCureDepartmentCount();
    // Guards the division below.
    if (curing == 0)
        return 0;
    float sum = 0;
    // The sum runs over all open departments, the divisor counts only those that cure. If three
    // are open and pay 10, 20 and 30, and two of them cure, the result is 60 / 2 = 30.
    for (const DepartmentType department : Unlocked())
        sum += GetDepartmentPayMoney(department);
    return CSUtils::Saturated(int64_t(std::floor(sum / float(curing))));
}
