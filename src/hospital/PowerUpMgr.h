// Everything bought, hired and opened makes a department better: the sums of all these bonuses.
#pragma once

#include "base/GameEnums.h"
#include "core/Singleton.h"
#include "data/DepartmentConfig.h"

#include <memory>
#include <vector>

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
    PowerUpDic cachePowerUpDataDic; // before the latest change
    PowerUpDic PowerUpDataDic;      // a kind that was there once stays, if only with 0

    void Reset();
    void SendUpdatePowerUp(DepartmentType department) const; // an event for each sum that changed; none the first time
};

class PowerUpMgr : public Singleton<PowerUpMgr>
{
public:
    void Init() override {}
    void UpdataDepartmentPowerUpDatas(DepartmentType department); // after every change of what it owns
    void InitDepartmentPowerUpTypes(const std::vector<DepartmentType>& departments); // what could be bought shows from the start

    float GetPowerUp(DepartmentType department, PowerUpType kind) const;
    float GetDepartmentPowerUp(DepartmentType department, PowerUpType kind) const; // All: of the whole hospital

    // ---- Lists for pages ---------------------------------------------------------------------------------------------------
    std::vector<PowerUpData> GetDepartmentAllPowerUp(DepartmentType department) const;
    // What a piece of furniture, or whoever works in a place, adds now; after the next level; or by one level alone.
    std::vector<PowerUpData> GetFurniturePowerUp(DepartmentType department, int type, bool nextLevel, bool onlyNextLevel) const;
    std::vector<PowerUpData> GetStaffPowerUpData(DepartmentType department, int staffId, bool nextLevel, bool onlyNextLevel) const;
    static std::vector<PowerUpData> PowerUpDataDicToList(const PowerUpDic& sums);
    static float Rounded(float amount);       // to two decimal places, as on all pages; never -0
    static std::string Written(float amount); // that number

    static const Config::PowerCell* GetPowerUpConfigCell(PowerUpType kind);
    static std::string GetPowerUpDesc(PowerUpType kind); // text key
    static std::shared_ptr<const SpriteData> GetPowerUpIcon(PowerUpType kind);
    static std::shared_ptr<const SpriteData> GetPowerUpMiniIcon(PowerUpType kind);
    static std::string GetPowerUpUnitName(PowerUpType kind); // seconds, or nothing

private:
    static void AddStaffPowerUp(PowerUpDic& sums, int staffId);

    OrderedMap<DepartmentType, DepartmentPowerUpData> departmentPowerUpDatas;
};
