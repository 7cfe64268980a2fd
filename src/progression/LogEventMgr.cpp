/*
 * Keeps a limited list of things that happened in the hospital and turns its entries into text.
 * The handlers bound in Init store just a type and a few numbers through AddNewLogEvent; names and
 * sentences are looked up when GetLegEventDesc is asked, in the language then in use. The order of
 * the numbers is therefore an agreement between each handler and the case of the same type in
 * GetLegEventDesc, and both must change together.
 */
#include "progression/LogEventMgr.h"

#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "core/ResourceMgr.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/FurnitureConfigDataMgr.h"
#include "patients/Patient.h"
#include "roles/RoleConfigDataMgr.h"
#include "roles/RoleMgr.h"

#include <algorithm>

namespace
{
// Furniture and staff share the type UpgradeDepart, so the third number of such an entry tells
// which table its second number belongs to.
constexpr int OfFurniture = 0, OfStaff = 1; // what was upgraded

std::string StaffName(int id)
{
    return RoleConfigDataMgr::GetInstance().GetStaffRoleName(id);
}

std::string UpgradedName(DepartmentType department, int what, int kind)
{
    if (kind == OfFurniture)
        return FurnitureConfigDataMgr::GetInstance().GetDepartmentFurnitureName(department, what, 1);
    // A kind that is neither, such as the -1 of an entry with too few numbers, gives an empty
    // name.
    return kind == OfStaff ? StaffName(what) : "";
}

// Where there is no doctor, the first of the nurses answers for the cure.
std::string DoctorName(DepartmentType department)
{
    DepartmentDataMgr& records = DepartmentDataMgr::GetInstance();
    std::vector<int> staff = records.GetDepartmentOtherNurseIDs(department);
    // The order is the rank: doctor, nurse, then the other nurses. With no doctor (0), no nurse
    // (0) and others 0 and 12, the list is 0, 0, 0, 12 and the name is that of 12.
    staff.insert(staff.begin(), {records.GetDepartmentDoctorID(department), records.GetDepartmentNurseID(department)});
    const auto hired = std::ranges::find_if(staff, [](int id) { return id > 0; });
    return hired != staff.end() ? StaffName(*hired) : "";
}
} // namespace

// ---- Reading --------------------------------------------------------------------------------------------------------------

const LogEvtData* LogEventMgr::GetLogEventDataByIndex(int index, bool reverse) const
{
    const int count = GetLogEventCount();
    // New entries are added at the back, so reverse counts from the newest: of 5 entries, index 0
    // gives number 4 and index 4 gives number 0. The pointer leads into the list and ends with the
    // entry when that is dropped.
    return index >= 0 && index < count ? &m_logList[size_t(reverse ? count - 1 - index : index)] : nullptr;
}

const Config::TopInfoCell* LogEventMgr::GetTopInfoCellByType(int type)
{
    // The table has a key other than the type, so the rows are searched and the first match is
    // taken.
    for (const auto& [key, row] : Config::TopInfoConfig::getInstace().AllData)
        if (row.type == type)
            return &row;
    return nullptr;
}

std::shared_ptr<const SpriteData> LogEventMgr::LoadItemSprite(const std::string& icon)
{
    return ResourceMgr::GetInstance().LoadSprite(AtlasType::trophy, icon);
}

std::string LogEventMgr::GetLegEventDesc(const LogEvtData* entry)
{
    // A null entry, or a type without a row in the table, gives an empty text.
    const Config::TopInfoCell* const row = entry ? GetTopInfoCellByType(int(entry->type)) : nullptr;
    if (!row)
        return "";
    LanguageMgr& texts = LanguageMgr::GetInstance();
    const std::string line = texts.GetLanguageText(row->desc);
    // An entry with fewer numbers than its text wants yields -1 instead of a read past the end.
    const auto value = [entry](size_t index) { return index < entry->param.size() ? entry->param[index] : -1; };
    const auto department = DepartmentType(value(0));
    // A function, so that the name is looked up only for types whose first number is a department;
    // for CleanTrash and CatchGhost it is a staff id.
    const auto room = [department] { return DepartmentDataMgr::GetInstance().GetDepartmentName(department); };
    using enum LogEventType;
    switch (entry->type)
    {
    case CleanTrash:
    case CatchGhost:
        return FormatText(line, {StaffName(value(0))});
    case FixEquipment:
        // The text takes the room in two places, so it is passed twice.
        return FormatText(line, {StaffName(value(1)), room(), room()});
    case UnlockDepart:
    {
        const std::string patients = RoleConfigDataMgr::GetInstance().GetDepartmentPatientName(department);
        // Without a patient name the row's title replaces its description as the text; it gets the
        // same two values.
        return FormatText(patients.empty() ? texts.GetLanguageText(row->title) : line, {room(), patients}); // not all rooms cure
    }
    case UpgradeDepart:
        return FormatText(line, {room(), UpgradedName(department, value(1), value(2))});
    case HidePatient:
        return FormatText(line, {room()});
    case MedicalIncident:
    case CureFailed:
        // The name is looked up at reading time, so it is whoever works there now and not
        // necessarily who did when the cure failed.
        return FormatText(line, {room(), DoctorName(department)});
    default:
        return line;
    }
}

// ---- Writing --------------------------------------------------------------------------------------------------------------

void LogEventMgr::Init()
{
    using enum GameEvent;
    using Mgr = LogEventMgr;
    const auto listen = [this](GameEvent event, void (Mgr::*method)(const Payload&)) { EventBus::Register(event, this, method); };
    listen(CleanTrash, &Mgr::OnCleanTrash);
    listen(FinishFixDepartmentDevice, &Mgr::OnFinishFixDepartmentDevice);
    listen(RemoveGhost, &Mgr::OnRemoveGhost);
    listen(UnlockDepartment, &Mgr::OnUnlockDepartment);
    listen(DepartmentUpdate, &Mgr::OnDepartmentUpdate);
    listen(StaffUpdate, &Mgr::OnStaffUpdate);
    listen(CreatePatient, &Mgr::OnCreatePatient);
    listen(CurePatient, &Mgr::OnCurePatient);
    listen(DropTrash, &Mgr::Note<LogEventType::DropTrash>);
    listen(AddClickAwardCar, &Mgr::Note<LogEventType::IllegalParking>);
}

void LogEventMgr::AddNewLogEvent(LogEventType type, std::vector<int> params)
{
    m_logList.push_back({Clock::Now(), type, std::move(params)});
    // One entry is added per call, so dropping one is enough. With a limit of 50, the 51st entry
    // pushes out the oldest.
    if (GetLogEventCount() > GameDefine::MaxLogEventNum)
        m_logList.pop_front();
    NewLogFlag = true;
    // Sent last, so that a listener finds the list and the flag already up to date.
    Send<GameEvent::NewLogEvent>();
}

void LogEventMgr::OnCleanTrash(const Payload& payload)
{
    // Without a cleaner there is no entry, as the text would have nobody to name.
    if (const int* const cleaner = payload.Get<int>(0))
        AddNewLogEvent(LogEventType::CleanTrash, {*cleaner});
}

void LogEventMgr::OnFinishFixDepartmentDevice(const Payload& payload)
{
    // Department first, then staff: GetLegEventDesc takes the name from the second number.
    AddNewLogEvent(LogEventType::FixEquipment, {payload.Get(0, 0), payload.Get(1, -1)});
}

void LogEventMgr::OnRemoveGhost(const Payload& payload)
{
    // The event carries the role itself, and the entry keeps only its ConfigID, so it does not
    // depend on the role living on.
    if (const RoleBase* const cleaner = payload.Object<RoleBase>(0))
        AddNewLogEvent(LogEventType::CatchGhost, {cleaner->GetRoleData()->ConfigID});
}

void LogEventMgr::OnUnlockDepartment(const Payload& payload)
{
    AddNewLogEvent(LogEventType::UnlockDepart, {payload.Get(0, 0)});
}

void LogEventMgr::OnDepartmentUpdate(const Payload& payload)
{
    AddNewLogEvent(LogEventType::UpgradeDepart, {payload.Get(0, 0), payload.Get(1, 0), OfFurniture});
}

void LogEventMgr::OnStaffUpdate(const Payload& payload)
{
    AddNewLogEvent(LogEventType::UpgradeDepart, {payload.Get(0, 0), payload.Get(1, -1), OfStaff});
}

void LogEventMgr::OnCreatePatient(const Payload& payload)
{
    // Ordinary patients leave no entry. The id is stored with the department, but the text uses
    // only the department.
    if (const int id = payload.Get(1, -1); RoleMgr::IsHidePatient(id))
        AddNewLogEvent(LogEventType::HidePatient, {payload.Get(0, 0), id});
}

void LogEventMgr::OnCurePatient(const Payload& payload)
{
    const Patient* const patient = payload.Object<Patient>(0);
    // A missing result reads as Success here, so such an event is not logged as a failure.
    const CureResultType result = payload.Get(1, CureResultType::Success);
    if (patient && result != CureResultType::Success)
        AddNewLogEvent(result == CureResultType::Death ? LogEventType::MedicalIncident : LogEventType::CureFailed,
            {int(patient->GetRoleData()->BelongDepartmentType), patient->GetRoleData()->ConfigID});
}
