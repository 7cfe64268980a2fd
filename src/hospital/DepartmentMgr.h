// The departments in the scene. So far it knows which ones cure, and what a cure pays on average.
#pragma once

#include "base/GameEnums.h"
#include "core/Singleton.h"

#include <vector>

enum class DepartmentLockType : int
{
    Lock,
    UnLock,
    CanUnLock // the player could pay for it now
};

class DepartmentMgr : public Singleton<DepartmentMgr>
{
public:
    void Init() override {}

    // ---- Start of the scene, in this order; records come in between, see DepartmentDataMgr -----------------------------------
    void InitDepartmentTransform(); // finds each department's objects
    void UpdataAllDepartmentUnlock() {}
    void AllDepartmentInit() {}
    void CreateDepartmentNurses() {}
    void UpdataAllDepartmentBuyFurnitureTips() {}
    void UpdateDepartmentDeviceError() {}
    void Clear() {}

    void ShowDepartmentClickPopup(SceneObject&, DepartmentType) {}
    SceneObject* GetDepartmentTransform(DepartmentType) const { return nullptr; }

    // ---- Departments that are open --------------------------------------------------------------------------------------------
    static bool IsCureDepartment(DepartmentType department) { return int(department) < 20; }
    std::vector<DepartmentType> GetUnlockedCureDepartmentList() const;
    int GetUnlockedCureDepartmentCount() const { return int(GetUnlockedCureDepartmentList().size()); }
    int GetAllTpyesUnlockedDepartmentCount() const { return int(Unlocked().size()); }
    bool IsDepartmentUnlock(DepartmentType department) const;
    DepartmentLockType DepartmentCanUnlock(DepartmentType department) const;
    bool IsAllDepartmentsUnlocked() const; // all that can be bought
    float GetDepartmentPayMoney(DepartmentType department) const;
    // What all departments earn, shared among those that cure: the measure of most rewards.
    int GetAllUnlockDepartsAverageCurePayMoney() const;

private:
    std::vector<DepartmentType> Unlocked() const; // of all kinds, in the order of the scene
};
