/*
 * Judges a loaded game without changing it and answers only with true or false. IsOldPlayerData
 * looks through the rooms of four departments for missing furniture data or a piece under key 0.
 * IsPossible goes from the outside in: the player's own numbers, the counts, each hospital, then
 * each department with its furniture and staff, which are held against the config tables. The
 * first test that fails ends the check.
 */
#include "hospital/player/SavedGameCheck.h"

#include "core/GameDefine.h"
#include "data/DepartmentConfig.h"
#include "hospital/departments/FurnitureConfigDataMgr.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include "hospital/player/LevelMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/HistoryMgr.h"

#include <algorithm>

namespace
{
// A collection that is absent passes, and so does an empty one. Whoever needs it to be there must
// ask for that separately, as IsPossibleDepartment does with FurnitureData.
template <class Collection, class Test> bool AllOf(const std::optional<Collection>& all, Test test)
{
    return !all || std::ranges::all_of(*all, test);
}

// What is owned has a level, and whoever is hired is somebody for that very place.
bool IsPossibleDepartment(DepartmentType type, const DepartmentData& department)
{
    using Places = std::optional<OrderedMap<int, int>>;
    // Ids 0 and -1 stand for an empty place and pass. Any other id needs a staff row that agrees
    // in department, place and role: somebody whose row has type 2 fails in place 1.
    const auto fits = [type](int id, int place, auto isRole)
    {
        const Config::StaffCell* const staff = Config::StaffConfig::getInstace().getCell(id);
        return id == 0 || id == -1 ||
               (staff && staff->department == int(type) && staff->type == place && isRole(RoleType(staff->roletype)));
    };
    const auto allFit = [&](const Places& places, auto isRole)
    { return AllOf(places, [&](const auto& hired) { return fits(hired.second, hired.first, isRole); }); };
    const auto is = [](RoleType role) { return [role](RoleType other) { return other == role; }; };

    // The row must be of the type under which the department is saved, so data that landed under
    // another key fails here.
    const Config::DepartmentCell* const row = Config::DepartmentConfig::getInstace().getCell(department.ConfigID);
    if (!row || row->type != int(type) || !department.FurnitureData)
        return false;
    for (const auto& [piece, level] : *department.FurnitureData)
        if (level < 1 || level > FurnitureConfigDataMgr::GetInstance().GetDepartmentFurnitureMaxLevel(type, piece))
            return false;
    if (department.RoleDic)
        for (const auto& [role, places] : *department.RoleDic)
            if (!allFit(places, is(role)))
                return false;
    // Doctor and nurse are saved as single ids and count as place 1, while the two maps bring
    // their own place numbers.
    return fits(department.DoctorCellID, 1, is(RoleType::Doctor)) && fits(department.NurseCellID, 1, is(RoleType::Nurse)) &&
           allFit(department.CleanerData, is(RoleType::Cleaners)) && allFit(department.OtherNurse, StaffConfigDataMgr::IsNurse);
}

bool IsPossibleHospital(const HospitalData& hospital)
{
    return hospital.Star >= 0 && hospital.Star <= GameDefine::MaxStarCount &&
           AllOf(hospital.DepartmentDataDic, [](const auto& each) { return IsPossibleDepartment(each.first, each.second); });
}

bool AreCountsPossible(const PlayerData& data)
{
    const auto isCount = [](const auto& counted) { return counted.second >= 0; };
    const HistoryData& history = data.achieve;
    // A CostDiamond entry of -50 passes; the same number under another history type fails.
    return AllOf(history.allAchieve, [&](const auto& counted)
               { return counted.first == HistoryType::CostDiamond || isCount(counted); }) && // that one counts down
           AllOf(history.departCreate, isCount) &&
           AllOf(history.departCure, isCount) &&
           AllOf(data.trophy, [](const auto& trophy) { return trophy.second.count >= 0 && trophy.second.claimedLevel >= 0; }) &&
           (!data.IllustrateData || std::ranges::all_of(data.IllustrateData->IllustrateHashSet, [](int id) { return id >= 0; }));
}
} // namespace

// Rooms of the first version had no furniture types of their own; what was bought there cannot be told apart any more.
bool IsOldPlayerData(const PlayerData& data)
{
    using enum DepartmentType;
    if (data.HospitalAllData)
        for (const auto& [id, hospital] : *data.HospitalAllData)
            for (const DepartmentType type : {Poor, CosPlay, BigHead, Frog})
                if (const auto* department = hospital.DepartmentDataDic ? hospital.DepartmentDataDic->Find(type) : nullptr)
                    if (!department->FurnitureData || department->FurnitureData->Contains(0))
                        return true;
    return false;
}

bool IsPossible(const PlayerData& data)
{
    // The bounds take the type of the value before they are compared. A NaN fails, since both
    // comparisons are false for it.
    const auto isWithin = [](auto value, int least, int most)
    { return value >= decltype(value)(least) && value <= decltype(value)(most); };
    // No hospitals at all is possible, but once there are some, number 1 must be among them,
    // because the current hospital has to be 1.
    const bool hasHospital = !data.HospitalAllData || data.HospitalAllData->Empty() || data.HospitalAllData->Contains(1);
    return isWithin(data.playerLv, 1, LevelMgr::GetInstance().GetMaxLevel()) && data.playerExp >= 0 &&
           std::min({data.gold, data.diamond, data.honor}) >= 0 && isWithin(data.clean, 0, GameDefine::MaxClean) &&
           isWithin(data.happy, 0, PlayerMgr::MostHappy) && isWithin(data.setting.musicVol, 0, 1) &&
           isWithin(data.setting.soundVol, 0, 1) && AreCountsPossible(data) && data.CurrentHospitalID == 1 && hasHospital &&
           AllOf(data.HospitalAllData, [](const auto& hospital) { return IsPossibleHospital(hospital.second); });
}
