// What each department owns, who works there, and what follows from it: its pay and the time of a cure.
#pragma once

#include "core/Singleton.h"
#include "data/DepartmentConfig.h"
#include "data/FurnitureConfig.h"
#include "data/StaffConfig.h"
#include "hospital/departments/DepartmentDeviceData.h"
#include "hospital/player/PlayerData.h"

class Cleaner;

// Questions about a department without a record, a place without anybody or a type that is not owned: false, 0, -1 or none.
class DepartmentDataMgr : public Singleton<DepartmentDataMgr>
{
public:
    void Init() override {}

    // ---- Start of the scene, in this order --------------------------------------------------------------------------------
    void AddDepartmentTransform(DepartmentType department, SceneObject& object); // its own root first
    void InitHospitalData();         // records, free departments with their free staff, bonuses
    void InitDepartmentDeviceInfo(); // furniture in the scene, free furniture
    void SetDepartmentDeviceInfo(DepartmentType department, int type, SceneObject& furniture);
    void Clear();

    // ---- The department ---------------------------------------------------------------------------------------------------
    static HospitalData& HospitalAllData(); // of the current hospital
    DepartmentData* GetDepartmentData(DepartmentType department);
    const Config::DepartmentCell* GetDepartmentCell(DepartmentType department) const;
    std::string GetDepartmentName(DepartmentType department) const;                 // in the player's language
    static DepartmentType GetDepartmentTypeWithConfigName(const std::string& name); // of a text key
    int GetDepartmentUnlockMoney(DepartmentType department) const;
    int GetDepartmentUnlockDiamond(DepartmentType department) const; // -1 when it cannot be bought
    int GetDepartmentPatientsLimit(DepartmentType department) const;
    std::vector<DepartmentType> GetAllDepartmentTypes() const; // those in the scene, in its order
    bool GetDepartmentUnlock(DepartmentType department);
    void SetDepartmentUnlock(DepartmentType department); // of the record alone; see DepartmentMgr

    // ---- Staff: keys in StaffConfig; 0 or -1 for nobody ---------------------------------------------------------------------
    int GetDepartmentDoctorID(DepartmentType department);
    int GetDepartmentNurseID(DepartmentType department);
    int GetDepartmentCleanerID(DepartmentType department, int type);
    int GetDepartmentOtherNurseID(DepartmentType department, int type);
    int GetDepartmentRoleTypeID(DepartmentType department, RoleType role, int type);
    int GetHiredStaffID(const Config::StaffCell& place); // whoever has the place of this row, at whatever level
    void SetHiredStaffID(const Config::StaffCell& place, int id);
    std::vector<int> GetDepartmentCleanerIDs(DepartmentType department);
    std::vector<int> GetDepartmentOtherNurseIDs(DepartmentType department);
    const OrderedMap<RoleType, OrderedMap<int, int>>* GetDepartmentAllRoleTypeIDs(DepartmentType department);
    void SetDepartmentDoctorID(DepartmentType department, int id);
    void SetDepartmentNurseID(DepartmentType department, int id);
    void SetDepartmentCleanerID(DepartmentType department, int type, int id);
    void SetDepartmentOtherNurseID(DepartmentType department, int type, int id);
    void SetDepartmentRoleTypeID(DepartmentType department, RoleType role, int type, int id);
    bool IsUnlockStaff(int staffId); // somebody has that place

    // ---- Furniture ----------------------------------------------------------------------------------------------------------
    void BuyDepartmentDevice(DepartmentType department, int type); // the next level; whoever calls has paid
    int GetDepartmentFurnitureTypeLevel(DepartmentType department, int type);
    bool IsHaveDepartmentFurnitureType(DepartmentType department, int type);
    std::vector<DepartmentDeviceData>* GetDepartmentDeviceData(DepartmentType department);
    DepartmentDeviceData* GetDepartmentDeviceData(DepartmentType department, int type);

    // ---- What the player could pay for now ------------------------------------------------------------------------------------
    bool IsHaveDepartmentFurnitureCanUpgrade(DepartmentType department, int type);
    bool IsHaveDepartmentCanUpgrade(DepartmentType department); // staff
    bool IsDepartmentCanUpgrade(DepartmentType department);     // either, while it is open
    std::vector<DepartmentType> GetCanLevelUpDepartmentTypes();

    // ---- What it earns, how long it takes ----------------------------------------------------------------------------------
    float GetDepartmentPayMoney(DepartmentType department) const;      // for a cure; not rounded
    float GetDepartmentBasicPayMoney(DepartmentType department) const; // without bonuses
    float GetDepartmentCureTime(DepartmentType department) const;      // seconds
    float GetDepartmentTalkTime(DepartmentType department) const;

    // ---- Broken devices ----------------------------------------------------------------------------------------------------
    void SetDepartmentDeviceError(DepartmentType department); // it breaks, unless it is broken
    void DepartmentDeviceFix(DepartmentType department, const Cleaner& cleaner);
    bool GetDepartmentDeviceIsError(DepartmentType department);
    const OrderedMap<DepartmentType, bool>& GetAllErrorDepartment() const { return ErrorDepartment; }
    int ErrorDepartmentCount() const { return int(ErrorDepartment.Count()); }

private:
    OrderedMap<DepartmentType, DepartmentData>& Departments(); // the records
    void DepartmentTypeCellInit();
    void HireFreeStaff(DepartmentType department);
    void SetUnlocked(DepartmentType department, DepartmentData& data);

    OrderedMap<DepartmentType, std::vector<Ref<SceneObject>>> departmentTransforms;
    OrderedMap<DepartmentType, std::vector<DepartmentDeviceData>> departmentDeviceDataDic;
    OrderedMap<DepartmentType, std::string> departmentTypeCellID; // key in DepartmentConfig
    OrderedMap<DepartmentType, bool> ErrorDepartment;             // a set
};
