/*
 * Adds up each department's bonuses from what the player's record says is owned, and turns the
 * sums into lists, texts and icons. UpdataDepartmentPowerUpDatas sets a department's sums to 0,
 * adds furniture, staff and the department's own bonus again, then announces what changed. It has
 * to run before anything is added by SetDepartmentPowerUp, AddStaffPowerUp or
 * InitDepartmentPowerUpTypes, which need existing sums. Lists for a single piece of furniture or
 * member of staff are worked out from the tables and leave the stored sums alone.
 */
#include "hospital/departments/PowerUpMgr.h"

#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "core/ResourceMgr.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/FurnitureConfigDataMgr.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "services/CrashlyticsMgr.h"

#include <cmath>

// Sums are 32-bit floats, added up in the order of what was bought: every rule and every list then shows the same number.

namespace
{
// Levels after the first up to the last; false when one is missing.
bool AddFurniture(PowerUpDic& sums, DepartmentType department, int type, int first, int last)
{
    // First 0 and last 3 add levels 1, 2 and 3; first 2 and last 3 add level 3 alone. With last
    // not above first, nothing is added and the answer is true. Levels added before a missing one
    // stay in the sums.
    for (int level = first + 1; level <= last; ++level)
    {
        const auto* const row = FurnitureConfigDataMgr::GetInstance().GetDepartmentFurnitureLevelupCell(department, type, level);
        if (!row)
            return false;
        PowerUpMgr::AddPowerUpDataDic(row, sums);
    }
    return true;
}

// Only the role and type of the place are read, so its row of any level will do.
bool AddStaff(PowerUpDic& sums, DepartmentType department, const Config::StaffCell& place, int first, int last)
{
    for (int level = first + 1; level <= last; ++level)
    {
        const auto* const row =
            StaffConfigDataMgr::GetInstance().GetStaffCell(department, RoleType(place.roletype), level, place.type);
        if (!row)
            return false;
        PowerUpMgr::AddPowerUpDataDic(row, sums);
    }
    return true;
}
} // namespace

// ---- Sums -----------------------------------------------------------------------------------------------------------------

void DepartmentPowerUpData::Reset()
{
    cachePowerUpDataDic.Clear();
    // Kinds stay in the map with 0 instead of being erased, so that a bonus that is lost is still
    // compared and announced as 0.
    for (auto& [kind, sum] : PowerUpDataDic)
        cachePowerUpDataDic.Set(kind, std::exchange(sum, 0.f));
}

void DepartmentPowerUpData::SendUpdatePowerUp() const
{
    constexpr float SmallestChange = 1e-5f;
    if (cachePowerUpDataDic.Empty())
        return;
    // A kind without an earlier sum counts as changed. The others need a difference above 0.00001,
    // so that float noise raises no event.
    for (const auto& [kind, sum] : PowerUpDataDic)
        if (const float* const before = cachePowerUpDataDic.Find(kind); !before || std::abs(*before - sum) > SmallestChange)
            Send<GameEvent::UpdateDepartmentPowerUp>(departmentType, kind, sum);
}

HospitalData& PowerUpMgr::HospitalAllData()
{
    return PlayerMgr::GetInstance().CurrentHospitalData();
}

void PowerUpMgr::UpdataDepartmentPowerUpDatas(DepartmentType department)
try
{
    const DepartmentData* const owned = DepartmentDataMgr::GetInstance().GetDepartmentData(department);
    if (!owned)
        throw std::logic_error("no such department in the record");
    // The entry has to exist before staff is added, because AddStaffPowerUp gets the sums through
    // SumsOf, which throws without one.
    if (!departmentPowerUpDatas.Contains(department))
        departmentPowerUpDatas.Set(department, DepartmentPowerUpData(department));
    DepartmentPowerUpData& data = *departmentPowerUpDatas.Find(department);
    // Without this the whole record would be added on top of the old sums and count twice.
    data.Reset();

    if (owned->FurnitureData)
        for (const auto& [type, level] : *owned->FurnitureData)
            AddFurniture(data.PowerUpDataDic, department, type, 0, level);
    AddStaffPowerUp(department, owned->DoctorCellID);
    AddStaffPowerUp(department, owned->NurseCellID);
    for (const auto* const places : {&owned->CleanerData, &owned->OtherNurse})
        if (*places)
            for (const auto& [place, id] : **places)
                AddStaffPowerUp(department, id);
    if (owned->RoleDic)
        for (const auto& [role, places] : *owned->RoleDic)
            for (const auto& [place, id] : places)
                AddStaffPowerUp(department, id);
    const auto* const row = DepartmentDataMgr::GetInstance().GetDepartmentCell(department);
    // The department's own bonus counts only while it is unlocked; a power type of 0 or less means
    // it has none.
    if (row && owned->UnLock && row->powertype > 0)
        SetDepartmentPowerUp(department, PowerUpType(row->powertype), row->powermount);
    // Last, so that listeners get finished sums.
    data.SendUpdatePowerUp();
}
catch (const std::exception& error)
{
    CrashlyticsMgr::GetInstance().LogException(error, "departmentType = " + std::string(NameOf(department)));
    throw;
}

// Throws instead of creating an entry, because an addition before the first calculation would pass
// for a complete sum.
PowerUpDic& PowerUpMgr::SumsOf(DepartmentType department)
{
    if (DepartmentPowerUpData* const data = departmentPowerUpDatas.Find(department))
        return data->PowerUpDataDic;
    throw std::logic_error("the bonuses of " + std::string(NameOf(department)) + " were never added up");
}

// Adds to the sum and does not replace it. The addition lasts until the next
// UpdataDepartmentPowerUpDatas, which starts again from 0 and the record.
void PowerUpMgr::SetDepartmentPowerUp(DepartmentType department, PowerUpType kind, float amount)
{
    AddPowerUpData(SumsOf(department), kind, amount);
}

// The id is that of the level reached, and lower levels count too: somebody at level 3 brings the
// bonuses of levels 1, 2 and 3. An id of 0 or less, or one without a row, adds nothing. A missing
// level is reported, and what was added before it stays.
void PowerUpMgr::AddStaffPowerUp(DepartmentType department, int staffId)
try
{
    const Config::StaffCell* const staff = staffId > 0 ? Config::StaffConfig::getInstace().getCell(staffId) : nullptr;
    if (staff && !AddStaff(SumsOf(department), department, *staff, 0, staff->level))
        Errors::Report("id = " + std::to_string(staffId));
}
catch (const std::exception& error)
{
    CrashlyticsMgr::GetInstance().LogException(
        error, "departmentType = " + std::string(NameOf(department)) + " id = " + std::to_string(staffId));
    throw;
}

// Ends at the first number that no furniture has, so two rooms show some kinds only when they are bought.
void PowerUpMgr::InitDepartmentPowerUpTypes(const std::vector<DepartmentType>& departments)
{
    const auto& furniture = FurnitureConfigDataMgr::GetInstance();
    for (const DepartmentType department : departments)
        for (int type = 1; const int levels = furniture.GetDepartmentFurnitureMaxLevel(department, type); ++type)
        {
            // A throwaway map, filled only to learn which kinds the levels bring. Adding 0 then
            // creates the kind in the real sums and leaves an existing sum as it is.
            PowerUpDic possible;
            AddFurniture(possible, department, type, 0, levels);
            for (const auto& [kind, sum] : possible)
                SetDepartmentPowerUp(department, kind, 0);
        }
}

float PowerUpMgr::GetPowerUp(DepartmentType department, PowerUpType kind) const
{
    const DepartmentPowerUpData* const data = departmentPowerUpDatas.Find(department);
    const float* const sum = data ? data->PowerUpDataDic.Find(kind) : nullptr;
    return sum ? *sum : 0;
}

float PowerUpMgr::GetDepartmentPowerUp(DepartmentType department, PowerUpType kind) const
{
    return department == DepartmentType::All ? GetAllDepartmentPowerUpType(kind) : GetPowerUp(department, kind);
}

float PowerUpMgr::GetAllDepartmentPowerUpType(PowerUpType kind) const
{
    float sum = 0;
    // Covers the departments calculated since the last Clear; others add nothing.
    for (const auto& [one, data] : departmentPowerUpDatas)
        sum += GetPowerUp(one, kind);
    return sum;
}

// ---- Lists ----------------------------------------------------------------------------------------------------------------

std::vector<PowerUpData> PowerUpMgr::PowerUpDataDicToList(const PowerUpDic& sums)
{
    std::vector<PowerUpData> list;
    for (const auto& [kind, sum] : sums)
        list.push_back({kind, Rounded(sum)});
    return list;
}

float PowerUpMgr::Rounded(float amount)
{
    // Halves go to the even neighbour in the default rounding mode: 0.125 becomes 12.5, then 12,
    // then 0.12. Adding 0 turns -0 into 0, which -0.001 would otherwise give.
    return float(std::nearbyint(double(amount) * 100) / 100) + 0.f;
}

std::string PowerUpMgr::Written(float amount)
{
    char text[32];
    // Seven significant digits hide the float's tail, and %g drops trailing zeros: 2.50 is written
    // 2.5 and 3.00 is written 3. From ten million on, the number gets an exponent.
    std::snprintf(text, sizeof text, "%.7g", double(Rounded(amount)));
    return text;
}

std::vector<PowerUpData> PowerUpMgr::GetDepartmentAllPowerUp(DepartmentType department) const
{
    const DepartmentPowerUpData* const data = departmentPowerUpDatas.Find(department);
    return data ? PowerUpDataDicToList(data->PowerUpDataDic) : std::vector<PowerUpData>();
}

std::vector<PowerUpData> PowerUpMgr::GetFurniturePowerUp(
    DepartmentType department, int type, bool nextLevel, bool onlyNextLevel) const
try
{
    const DepartmentData* const owned = DepartmentDataMgr::GetInstance().GetDepartmentData(department);
    if (!owned)
        return {};
    const int* const level = owned->FurnitureData ? owned->FurnitureData->Find(type) : nullptr;
    // An owned level of 2 gives top 2, or 3 with nextLevel; onlyNextLevel starts at top - 1, so
    // just the level at top is added. Past the last level AddFurniture stops early: the full list
    // keeps the present levels, and the one-level list is empty.
    const int top = (level ? *level : 0) + (nextLevel ? 1 : 0);
    PowerUpDic sums;
    AddFurniture(sums, department, type, onlyNextLevel ? top - 1 : 0, top);
    return PowerUpDataDicToList(sums);
}
catch (const std::exception& error)
{
    const auto word = [](bool yes) { return yes ? "True" : "False"; };
    CrashlyticsMgr::GetInstance().LogException(error, "departmentType = " + std::string(NameOf(department)) +
                                                          " type = " + std::to_string(type) + "  nextLevel = " + word(nextLevel) +
                                                          " onlyNextLevel = " + word(onlyNextLevel));
    throw;
}

std::vector<PowerUpData> PowerUpMgr::GetStaffPowerUpData(
    DepartmentType department, int staffId, bool nextLevel, bool onlyNextLevel) const
{
    const Config::StaffCell* const place = Config::StaffConfig::getInstace().getCell(staffId);
    if (!place || !DepartmentDataMgr::GetInstance().GetDepartmentData(department))
        return {};
    const auto& staff = StaffConfigDataMgr::GetInstance();
    // staffId only names the place; the level that counts is that of whoever is hired there.
    const int hiredId = DepartmentDataMgr::GetInstance().GetHiredStaffID(*place);
    const Config::StaffCell* const hired = Config::StaffConfig::getInstace().getCell(hiredId);

    int top = hired ? hired->level : 0;
    if (nextLevel)
    {
        const Config::StaffCell* const next = hired ? staff.GetNextLevelStaffCell(hiredId)
                                                    : staff.GetFirstStaffCell(department, RoleType(place->roletype), place->type);
        // With nobody hired, the first level is the next one. For somebody at the last level, -1
        // leaves no level from 1 up in the range, so the list is empty even without onlyNextLevel,
        // while furniture keeps its total in that case.
        top = next ? next->level : hired ? -1 : 0;
    }
    PowerUpDic sums;
    AddStaff(sums, department, *place, onlyNextLevel ? top - 1 : 0, top);
    return PowerUpDataDicToList(sums);
}

std::vector<PowerUpData> PowerUpMgr::GetFurnitureOnlyNextLevelPowerUp(DepartmentType department, int type) const
{
    return GetFurniturePowerUp(department, type, true, true);
}

std::vector<PowerUpData> PowerUpMgr::GetStaffOnlyNextLevelPowerUp(DepartmentType department, int staffId) const
{
    return GetStaffPowerUpData(department, staffId, true, true);
}

// ---- How they are shown ---------------------------------------------------------------------------------------------------

const Config::PowerCell* PowerUpMgr::GetPowerUpConfigCell(PowerUpType kind)
{
    return Config::PowerConfig::getInstace().getCell(int(kind));
}

std::string PowerUpMgr::GetPowerUpDesc(PowerUpType kind)
{
    const Config::PowerCell* const row = GetPowerUpConfigCell(kind);
    return row ? row->icondesc : "";
}

std::shared_ptr<const SpriteData> PowerUpMgr::GetPowerUpIcon(PowerUpType kind)
{
    const Config::PowerCell* const row = GetPowerUpConfigCell(kind);
    return row ? ResourceMgr::GetInstance().LoadSprite(AtlasType::main, row->icon) : nullptr;
}

std::shared_ptr<const SpriteData> PowerUpMgr::GetPowerUpMiniIcon(PowerUpType kind)
{
    const Config::PowerCell* const row = GetPowerUpConfigCell(kind);
    const bool hasOne = row && !row->miniicon.empty();
    return hasOne ? ResourceMgr::GetInstance().LoadSprite(AtlasType::main, row->miniicon) : nullptr;
}

std::string PowerUpMgr::GetPowerUpUnitName(PowerUpType kind)
{
    using enum PowerUpType;
    switch (kind)
    {
    // Kinds shown in seconds. A new one has to be listed here, or it appears without a unit.
    case AddCureSpeed:
    case AddRoleSpeed:
    case AddTriageSpeed:
    case AddAllCureSpeed:
    case AddEatSpeed:
    case AddRestSpeed:
    case AddPharmaSpeed:
    case AddCasualtyRoleSpeed:
    case AddCasualtyCureSpeed:
        return CSUtils::IsCurrentChineseLanguage() ? "秒" : "s";
    default:
        return "";
    }
}
