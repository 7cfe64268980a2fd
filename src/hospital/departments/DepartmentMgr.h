// The departments as they stand in the scene: locked or open, with what was bought for them and who was hired.
#pragma once

#include "base/GameEnums.h"
#include "core/Singleton.h"
#include "engine/time/Timers.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class Cleaner;
class DepartmentBehaviour;
class DepartmentLock;
class DepartmentTransformMono;
class DoorCtrl;
class Image;
class Patient;
class Payload;
struct SpriteData;

namespace Config
{
struct SceneInfoCell;
}

enum class DepartmentLockType : int
{
    Lock,
    UnLock,
    CanUnLock, // the player could pay for it now
    Null       // not known yet
};

// Lists are in the order of the scene.
class DepartmentMgr : public Singleton<DepartmentMgr>
{
public:
    void Init() override;

    // ---- Start of the scene, in this order; records come in between, see DepartmentDataMgr -------------------------------
    void InitDepartmentTransform(); // finds each department's objects
    void UpdataAllDepartmentUnlock();
    void AllDepartmentInit();                     // furniture
    void CreateDepartmentNurses();                // everybody who was hired
    void UpdataAllDepartmentBuyFurnitureTips() {} // a department has no sign of its own that there is something to buy
    void UpdateDepartmentDeviceError();           // what broke before
    void Clear();

    // ---- What belongs to a department. None for one that is not in the scene ---------------------------------------------
    void AddDepartmentMono(DepartmentTransformMono& root); // one for each department
    void RegisterDepartmentBehaviour(DepartmentType department, DepartmentBehaviour& volume);
    void RegisterDepartmentLockMask(DepartmentType department, DepartmentLock& mask);
    void RegisterDepartmentDoor(DepartmentType department, DoorCtrl& door);
    DepartmentTransformMono* GetDepartmentByType(DepartmentType department) const;
    DepartmentBehaviour* GetDepartmentBehaviour(DepartmentType department) const;
    DepartmentLock* GetDepartmentLock(DepartmentType department) const;
    SceneObject* GetDepartmentTransform(DepartmentType department) const; // where the camera looks at it
    const Config::SceneInfoCell* GetDepartmentSceneInfoCell(DepartmentType department) const;
    std::shared_ptr<const SpriteData> GetDepartmentSprite(DepartmentType department) const;

    // ---- Locked and open -------------------------------------------------------------------------------------------------
    void ShowDepartmentClickPopup(SceneObject& tapped, DepartmentType department);
    bool IsDepartmentUnlock(DepartmentType department) const;
    DepartmentLockType DepartmentCanUnlock(DepartmentType department) const;
    void DepartmentUnLock(DepartmentType department, DepartmentLockType type); // what the player sees of it
    void SetDoorActive(DepartmentType department, bool isActive);
    void SetDepartmentUnlock(DepartmentType department); // with all that comes along; whoever calls has paid
    bool IsAllDepartmentsUnlocked() const;               // all that can be bought
    int GetTotalDepartmentCount() const;
    int GetAllTpyesUnlockedDepartmentCount() const { return int(Unlocked().size()); }

    static bool IsCureDepartment(DepartmentType department) { return int(department) < 20; }
    static bool IsIdleDepartment(DepartmentType department);                  // a cured patient may go there
    static bool IsCureFinishChangePatientModel(DepartmentType department);    // who is cured there looks like another
    const std::vector<DepartmentType>& GetUnlockedCureDepartmentList() const; // changes with the next unlock
    std::vector<DepartmentType> GetAllUnlockedDepartmentTypes() const { return GetUnlockedCureDepartmentList(); } // a copy
    int GetUnlockedCureDepartmentCount() const { return int(GetUnlockedCureDepartmentList().size()); }
    void UpdataDepartmentUnlockCount(); // counts them anew
    float GetDepartmentPayMoney(DepartmentType department) const;
    // What all departments earn, shared among those that cure: the measure of most rewards.
    int GetAllUnlockDepartsAverageCurePayMoney() const;

    // ---- Staff -----------------------------------------------------------------------------------------------------------
    // Somebody comes when the row's place is free; else whoever has it rises by one level. The row that has the place then.
    // Under all of these names: the row knows what kind of place it is.
    int DepartmentRoleTypeSetWork(DepartmentType department, int staffId);
    int DepartmentDoctorSetWork(DepartmentType department, int id) { return DepartmentRoleTypeSetWork(department, id); }
    int DepartmentNurseSetWork(DepartmentType department, int id) { return DepartmentRoleTypeSetWork(department, id); }
    int DepartmentCleanerSetWork(DepartmentType department, int id) { return DepartmentRoleTypeSetWork(department, id); }
    int DepartmentOtherNurseSetWork(DepartmentType department, int id) { return DepartmentRoleTypeSetWork(department, id); }
    bool DepartmentHaveDoctor(DepartmentType department) const;
    bool DepartmentHaveNurse(DepartmentType department) const;
    void SetDefaultStaff(DepartmentType department); // everybody who costs nothing

    // ---- Furniture -------------------------------------------------------------------------------------------------------
    void DepartmentBuyDevice(DepartmentType department, int type); // the next level; whoever calls has paid
    void UpdateDepartmentDevice(DepartmentType department);
    bool IsHaveDepartmentFurniture(DepartmentType department, int type) const;
    SceneObject* GetFurnitureTransform(DepartmentType department, int type) const;
    bool IsAnyDepartmentCanUpgrade() const;
    DepartmentType GetRandomCanUpgradeDepartment() const; // Unkown, when there is none

    // The furniture chosen on a page pulses, and an arrow floats over it.
    void ShowBuyFurnitureFlash(DepartmentType department, int type);
    void ShowFurnitureLevelUpFlash(DepartmentType department, int type);
    void HideBuyFurnitureFlash(DepartmentType department);
    void HideFurnitureLevelUpFlash(DepartmentType department);
    void HideAllFlash(DepartmentType department);
    // A copy that stands where the furniture stands, without its effects, and wears the material.
    static SceneObject& CopyFurniture(const SceneObject& furniture, const std::string& material);

    // ---- The machine -----------------------------------------------------------------------------------------------------
    SceneObject* GetDepartmentCureDevice(DepartmentType department) const;
    std::vector<SceneObject*> CreateDepartmentCureDevice(DepartmentType department) const; // copies for a page's stage
    void DepartmentPlayCureAni(DepartmentType department, float speed, std::function<void()> action);
    void DepartmentStopCureAni(DepartmentType department);
    void AddCurePatient(DepartmentType department, const Patient& patient);
    bool IsHaveCurePatient(DepartmentType department) const { return departmentCureRole.Contains(department); }
    void RomeCurePatient(DepartmentType department) { departmentCureRole.Remove(department); }

    // ---- Broken machines -------------------------------------------------------------------------------------------------
    void RandomDepartmentDeviceErrorState(DepartmentType department); // after a cure
    std::vector<DepartmentType> GetDeviceErrorDepeartmentList() const;
    std::vector<DepartmentType> GetNoDeviceErrorDepeartmentList() const; // that cure
    bool IsAllDepartmentDeviceError() const;

    void AddDepartmentErrorCleaner(DepartmentType department, Cleaner& cleaner); // on the way there
    void RemoveDepartmentErrorCleaner(DepartmentType department, const Cleaner& cleaner);
    int GetDepartmentErrorCleanerCount(DepartmentType department) const;
    int GetDepartmentErrorCleanerIndex(DepartmentType department, const Cleaner& cleaner) const; // -1: not among them
    void StartFixDepartment(DepartmentType department, Cleaner& cleaner);                        // the more of them, the faster

private:
    struct Repair
    {
        float seconds = 0; // of work done
        Ref<Image> ring;   // that shows it
        Subscription timer;
    };
    std::vector<DepartmentType> Unlocked() const; // of all kinds
    void CreateStaff(DepartmentType department, int staffId);
    void Fix(DepartmentType department, SceneObject& device);
    void OnClickRepairBtn(const Payload&);

    OrderedMap<DepartmentType, Ref<DepartmentTransformMono>> departmentTransformDic;
    OrderedMap<DepartmentType, Ref<DepartmentBehaviour>> departmentBehaviourDic;
    OrderedMap<DepartmentType, Ref<DepartmentLock>> departmentLockMaskDictionary;
    OrderedMap<DepartmentType, std::vector<Ref<DoorCtrl>>> departmentDoorDic;
    OrderedMap<DepartmentType, const Config::SceneInfoCell*> departmentSceneInfoCells;
    OrderedMap<DepartmentType, int> departmentCureRole;                              // role ids
    OrderedMap<DepartmentType, std::vector<Ref<Cleaner>>> departmentErrorCleaners;   // who shall repair
    OrderedMap<DepartmentType, std::vector<Ref<Cleaner>>> departmentFixCleanerCount; // who does, the first one first
    OrderedMap<DepartmentType, Repair> repairs;
    mutable std::vector<DepartmentType> m_unlockCureDepartmentList;
    mutable int unLockDepartmentCount = -1; // of that list; up to 0: it has to be made anew
};
