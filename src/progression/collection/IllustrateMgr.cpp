/*
 * Keeps which patients and departments the player has met, and opens their detail pages. A new id
 * goes into two lists: the one in the player's data and _newConfigIdList, which lives only in
 * memory and feeds the red dots. An UpdateRedDotState event then tells the listeners to look
 * again.
 */
#include "progression/collection/IllustrateMgr.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "data/DepartmentConfig.h"
#include "data/PatientConfig.h"
#include "data/StaffConfig.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/RedDotMgr.h"
#include "ui/UIManager.h"

namespace
{
constexpr const char* DetailsPage = "UIIllustrateDetails";
} // namespace

IllustrateData& IllustrateMgr::GetIllustrateData()
{
    // The player's data may have no collection yet; the first access, even a mere question,
    // creates an empty one.
    auto& data = PlayerMgr::GetInstance().GetData().IllustrateData;
    return data ? *data : data.emplace();
}

bool IllustrateMgr::IsHaveIllustrate(int configID)
{
    // Despite its name this is a vector, searched from the front, so AddIllustrate has to keep
    // duplicates out itself.
    const std::vector<int>& known = GetIllustrateData().IllustrateHashSet;
    return std::ranges::find(known, configID) != known.end();
}
bool IllustrateMgr::IsHaveIllustrate(const std::string& configID)
{
    return IsHaveIllustrate(CSUtils::Str2Int(configID));
}

void IllustrateMgr::AddIllustrate(int configID)
{
    if (configID < 0 || IsHaveIllustrate(configID)) // somebody without a row would spoil the saved game
        return;
    _newConfigIdList.push_back(configID);
    GetIllustrateData().IllustrateHashSet.push_back(configID);
    // Sent after both lists have changed, since listeners work out their dots from them during the
    // event.
    Send<GameEvent::UpdateRedDotState>(RedDotType::Illustrate, configID);
}
void IllustrateMgr::AddIllustrate(const std::string& configID)
{
    AddIllustrate(CSUtils::Str2Int(configID));
}

IllustrateType IllustrateMgr::GetIllustrateTypeById(int id) const
{
    constexpr int FirstPatientId = 100000;
    // The order of tests matters: -1 is Null, 100000 and above is a patient without any lookup,
    // and 99999 is still looked up among the staff. An id without a staff row becomes Unkonwn and
    // so ends as Department.
    if (id == -1)
        return IllustrateType::Null;
    if (id >= FirstPatientId)
        return IllustrateType::Patient;
    const Config::StaffCell* const staff = Config::StaffConfig::getInstace().getCell(id);
    switch (staff ? RoleType(staff->roletype) : RoleType::Unkonwn)
    {
    case RoleType::Doctor:
    case RoleType::Nurse:
    case RoleType::Cleaners:
    case RoleType::Reception:
        return IllustrateType::Staff;
    case RoleType::Patient:
        return IllustrateType::Patient;
    default:
        return IllustrateType::Department;
    }
}

bool IllustrateMgr::ContainsIllustrateTypeRedDot(IllustrateType type) const
{
    return std::ranges::any_of(_newConfigIdList, [&](int id) { return GetIllustrateTypeById(id) == type; });
}

std::vector<const Config::IllusDepartRoleCell*> IllustrateMgr::GetIllusDepartRoleCell(DepartmentType departType) const
{
    std::vector<const Config::IllusDepartRoleCell*> rows;
    // The result points into the config table and owns nothing. It is empty when no row has this
    // department.
    for (const auto& [key, row] : Config::IllusDepartRoleConfig::getInstace().AllData)
        if (row.type == int(departType))
            rows.push_back(&row);
    return rows;
}

void IllustrateMgr::ShowPatientDetails(const std::string& patientId) const
{
    const Config::PatientCell* const row = Config::PatientConfig::getInstace().getCell(patientId);
    if (!row)
        return Errors::Report("the collection has no patient " + patientId + ", showing nothing");
    UIManager::GetInstance().ShowPage(
        DetailsPage, IllustrateInfo{row->name, row->desc, "", patientId, RoleType::Patient, RoleSex(row->sexType)});
}

void IllustrateMgr::ShowDoctorDetails(int doctorId) const
{
    // The texts stay empty and the role Unkonwn, so the details page has only the id to go by: 12
    // is passed as "12" for the model and as 12 for the staff.
    UIManager::GetInstance().ShowPage(
        DetailsPage, IllustrateInfo{.ModelConfigID = std::to_string(doctorId), .StaffConfigID = doctorId});
}
void IllustrateMgr::ShowDoctorDetails(const std::string& doctorId) const
{
    ShowDoctorDetails(CSUtils::Str2Int(doctorId));
}
