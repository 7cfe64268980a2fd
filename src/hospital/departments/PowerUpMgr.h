// Everything bought, hired and opened makes a department better: the sums of all these bonuses.
#pragma once

#include "base/GameEnums.h"
#include "core/Singleton.h"
#include "data/DepartmentConfig.h"

#include <memory>
#include <vector>

struct HospitalData;
struct SpriteData;

// One line of a list of bonuses.
struct PowerUpData
{
    ::PowerUpType PowerUpType;
    float DataNum; // to two decimal places
};

using PowerUpDic = OrderedMap<PowerUpType, float>;

struct DepartmentPowerUpData
{
    explicit DepartmentPowerUpData(DepartmentType department) : departmentType(department) {}
    void Reset();
    void SendUpdatePowerUp() const; // an event for each sum that changed; none the first time

    DepartmentType departmentType;
    PowerUpDic cachePowerUpDataDic; // before the latest change
    PowerUpDic PowerUpDataDic;      // a kind that was there once stays, if only with 0
};

class PowerUpMgr : public Singleton<PowerUpMgr>
{
public:
    void Init() override {}
    void Clear() { departmentPowerUpDatas.Clear(); }
    static HospitalData& HospitalAllData();                       // of the current hospital: what the sums are made of
    void UpdataDepartmentPowerUpDatas(DepartmentType department); // after every change of what it owns
    void InitDepartmentPowerUpTypes(const std::vector<DepartmentType>& departments); // what could be bought shows from the start

    // More for a department whose sums are known: of one kind; of whoever was hired, for each level up to the present one.
    void SetDepartmentPowerUp(DepartmentType department, PowerUpType kind, float amount);
    void AddStaffPowerUp(DepartmentType department, int staffId);

    float GetPowerUp(DepartmentType department, PowerUpType kind) const;
    float GetDepartmentPowerUp(DepartmentType department, PowerUpType kind) const; // All: of the whole hospital
    float GetAllDepartmentPowerUpType(PowerUpType kind) const;

    // ---- Lists for pages ---------------------------------------------------------------------------------------------------
    std::vector<PowerUpData> GetDepartmentAllPowerUp(DepartmentType department) const;
    // What a piece of furniture, or whoever works in a place, adds now; after the next level; or by one level alone.
    std::vector<PowerUpData> GetFurniturePowerUp(DepartmentType department, int type, bool nextLevel, bool onlyNextLevel) const;
    std::vector<PowerUpData> GetStaffPowerUpData(
        DepartmentType department, int staffId, bool nextLevel, bool onlyNextLevel) const;
    std::vector<PowerUpData> GetFurnitureOnlyNextLevelPowerUp(DepartmentType department, int type) const;
    std::vector<PowerUpData> GetStaffOnlyNextLevelPowerUp(DepartmentType department, int staffId) const;
    static std::vector<PowerUpData> PowerUpDataDicToList(const PowerUpDic& sums);
    static void AddPowerUpData(PowerUpDic& sums, PowerUpType kind, float amount) { sums[kind] += amount; }
    template <class Row> static void AddPowerUpDataDic(const Row* row, PowerUpDic& sums) // of furniture or staff, or none
    {
        if (row)
            for (const auto& [kind, amount] :
                {std::pair(row->type01, row->mount01), {row->type02, row->mount02}, {row->type03, row->mount03}})
                if (kind > 0)
                    AddPowerUpData(sums, ::PowerUpType(kind), amount);
    }
    static float Rounded(float amount);       // to two decimal places, as on all pages; never -0
    static std::string Written(float amount); // that number

    static const Config::PowerCell* GetPowerUpConfigCell(PowerUpType kind);
    static std::string GetPowerUpDesc(PowerUpType kind); // text key
    static std::shared_ptr<const SpriteData> GetPowerUpIcon(PowerUpType kind);
    static std::shared_ptr<const SpriteData> GetPowerUpMiniIcon(PowerUpType kind);
    static std::string GetPowerUpUnitName(PowerUpType kind); // seconds, or nothing

private:
    PowerUpDic& SumsOf(DepartmentType department);

    OrderedMap<DepartmentType, DepartmentPowerUpData> departmentPowerUpDatas;
};
