/*
 * Chooses the config row that a new character is made from, and turns the id of a row into a model
 * path or a translated name. Init has to run before the random choices, because it sorts the
 * patient table into the lists they draw from, by department, sex or kind. Where a department or
 * sex has nobody to offer, the answer is -1 instead of an id.
 */
#include "roles/RoleConfigDataMgr.h"

#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "core/LanguageMgr.h"
#include "core/ResourceMgr.h"
#include "data/DepartmentConfig.h"
#include "data/PatientConfig.h"
#include "data/StaffConfig.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include "progression/HistoryMgr.h"
#include "progression/collection/IllustrateMgr.h"

namespace
{
const Config::PatientCell* PatientRow(int id)
{
    return Config::PatientConfig::getInstace().getCell(id);
}

// Takes the result of Find as it comes: no list at all and an empty list both give -1.
int AnyOf(const std::vector<int>* ids)
{
    return ids && !ids->empty() ? CSUtils::RandomListItem(*ids) : -1;
}
} // namespace

void RoleConfigDataMgr::Init()
{
    InitPatientConfigs();
    for (const auto& [key, row] : Config::PatientConfig::getInstace().AllData)
    {
        PatientConfigIDs.push_back(key);
        // Takes in each row that has a department, the hidden ones too, unlike the department
        // lists, which leave those out.
        if (row.type != 0)
            AbnormalPatientConfigIDs.push_back(key);
    }
}

void RoleConfigDataMgr::InitPatientConfigs()
{
    for (const auto& [key, row] : Config::PatientConfig::getInstace().AllData)
    {
        const int id = CSUtils::Str2Int(key);
        const auto department = DepartmentType(row.type);
        // Tested before the department, so a hidden patient never gets into the ordinary list and
        // can turn up only through its own roll.
        if (row.hide == 1)
            DepartmentSpecialPatientConfigID.Set(department, id);
        else if (row.type != 0)
            DepartmentPatientConfigIDs[department].push_back(id);
        else
            switch (PatientType(row.patientType))
            {
            case PatientType::NormalPatient:
                NormalPatientConfigIDs[RoleSex(row.sexType)].push_back(id);
                break;
            case PatientType::PatientGown:
                PatientGownConfigIDs[RoleSex(row.sexType)].push_back(id);
                break;
            case PatientType::GhostPatient:
                PatientGhostIDs.push_back(id);
                break;
            case PatientType::CommercialSpy:
                CommercialSpyIDs.push_back(id);
                break;
            case PatientType::DeathGod:
                DeathGodIDs.push_back(id);
                break;
            // Other kinds are in no list for random choice, but can still be looked up by their
            // id.
            default:
                break;
            }
    }
}

// ---- Somebody at random --------------------------------------------------------------------------------------------------

int RoleConfigDataMgr::GetDepartmentPatientConfigID(DepartmentType department, RoleSex sex) const
{
    const Ids* const patients = DepartmentPatientConfigIDs.Find(department);
    if (!patients)
        return -1;
    // Asking for a sex passes over the rare patient altogether. The filter works on a copy, so the
    // department's list stays whole, and if nobody fits the answer is -1.
    if (sex != RoleSex::Null)
    {
        Ids fitting = *patients;
        std::erase_if(fitting, [=](int id) { return PatientRow(id)->sexType != int(sex); });
        return AnyOf(&fitting);
    }
    const int* const rare = DepartmentSpecialPatientConfigID.Find(department);
    // The rare patient has a chance only once the department's count is above the threshold; a
    // count equal to it is not enough.
    if (rare && HistoryMgr::GetInstance().GetCreatePatientsCount(department) > GameDefine::StartCreatSpecialPatientCount)
    {
        const Config::PatientCell& row = *PatientRow(*rare);
        // The chance depends on whether this patient already has its illustrate.
        const float rate = IllustrateMgr::GetInstance().IsHaveIllustrate(*rare) ? row.hide_rate_1 : row.hide_rate_0;
        const float percent = 100 * rate; // 100 x 0.2 is 20 in 32 bits, and a little more in 64
        // The comparison is strict: at a rate of 0.2 a draw of 19 brings the rare patient and a
        // draw of 20 does not. A rate of 0 never does, as the lowest draw is 1.
        if (percent > float(CSUtils::RandomInt(1, 100)))
            return *rare;
    }
    return AnyOf(patients);
}

int RoleConfigDataMgr::GetNormalPatientConfigID(RoleSex sex) const
{
    return AnyOf(NormalPatientConfigIDs.Find(sex));
}
int RoleConfigDataMgr::GetPatientGownConfigID(RoleSex sex) const
{
    return AnyOf(PatientGownConfigIDs.Find(sex));
}
int RoleConfigDataMgr::GetPatientGhostID() const
{
    return CSUtils::RandomListItem(PatientGhostIDs);
}
int RoleConfigDataMgr::GetSpyID() const
{
    return CSUtils::RandomListItem(CommercialSpyIDs);
}
int RoleConfigDataMgr::GetDeathGodID() const
{
    return CSUtils::RandomListItem(DeathGodIDs);
}

int RoleConfigDataMgr::GetCureDoctorID(DepartmentType department) const
{
    // The first row of the department in the order of the table wins; further ones are not looked
    // at.
    for (const auto& [key, row] : Config::CureDoctorConfig::getInstace().AllData)
        if (row.type == int(department))
            return CSUtils::Str2Int(key);
    return -1;
}

// ---- Models and names ----------------------------------------------------------------------------------------------------

std::string RoleConfigDataMgr::ConfigIDToResPath(int id, RoleType roleType) const
{
    std::string model;
    switch (roleType)
    {
    case RoleType::Patient:
    case RoleType::Ghost:
    case RoleType::Spy:
    case RoleType::Death:
        if (const Config::PatientCell* const row = PatientRow(id))
            model = CSUtils::RandomArrayItem(CSUtils::Str2StringArray(row->model, ','));
        break;
    case RoleType::CureDoctor:
        if (const Config::CureDoctorCell* const row = Config::CureDoctorConfig::getInstace().getCell(id))
            model = row->model;
        break;
    // These types have no model in the tables used here, so asking for one throws, while an id
    // that is not found is only reported and gives an empty path.
    case RoleType::Unkonwn:
    case RoleType::AwardCar:
    case RoleType::Null:
        throw std::out_of_range("roleType");
    default:
        if (const Config::StaffCell* const row = Config::StaffConfig::getInstace().getCell(id))
            model = StaffConfigDataMgr::GetInstance()
                        .GetFirstStaffCell(DepartmentType(row->department), RoleType(row->roletype), row->type)
                        ->model;
        break;
    }
    if (!model.empty())
        return ResourceMgr::RoleResPath + model;
    Errors::Report("id = " + std::to_string(id));
    return {};
}

std::string RoleConfigDataMgr::GetDepartmentPatientName(DepartmentType department) const
{
    // Naming a sex keeps the rare patient out, so the name is that of an ordinary patient. A
    // department without a man gives an empty name.
    const Config::PatientCell* const row = PatientRow(GetDepartmentPatientConfigID(department, RoleSex::Man));
    return row ? LanguageMgr::GetInstance().GetLanguageText(row->name) : "";
}

std::string RoleConfigDataMgr::GetStaffRoleName(int staffId) const
{
    const Config::StaffCell* const row = Config::StaffConfig::getInstace().getCell(staffId);
    return row ? LanguageMgr::GetInstance().GetLanguageText(row->name) : "";
}

void RoleConfigDataMgr::ResortAbnormalPatientList()
{
    // Pairs compare by their first part, and false comes before true, so patients with an
    // illustrate lead, whatever their type: one of type 5 that has it stands before one of type 2
    // that has not. Within each group the lower type is first.
    const auto rank = [](const std::string& key)
    { return std::pair(!IllustrateMgr::GetInstance().IsHaveIllustrate(key), PatientRow(CSUtils::Str2Int(key))->type); };
    // Stable, so patients of equal rank keep the order they had and the list does not jump about
    // when it is sorted again.
    std::ranges::stable_sort(AbnormalPatientConfigIDs, {}, rank);
}
