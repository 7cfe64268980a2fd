/*
 * Reads and changes the department records of the current hospital, which live in the player's
 * data, and joins them with the config tables and the objects of the scene. AddDepartmentTransform
 * has to gather the objects before InitDepartmentDeviceInfo searches them for furniture, and
 * InitHospitalData has to make the records before free furniture can be entered in them. Hiring,
 * buying and unlocking change a record first and then have PowerUpMgr renew the bonuses, from
 * which pay and cure time are worked out. Questions about a department without a record or row get
 * 0, -1, false, null or something empty.
 */
#include "hospital/departments/DepartmentDataMgr.h"

#include "core/LanguageMgr.h"
#include "data/GlobalConfig.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/FurnitureConfigDataMgr.h"
#include "hospital/departments/PowerUpMgr.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/collection/IllustrateMgr.h"
#include "progression/offers/GameEventMgr.h"
#include "services/CrashlyticsMgr.h"

#include <algorithm>

namespace
{
std::string Name(DepartmentType department)
{
    return std::string(NameOf(department));
}

// -1 without the map or the place.
int IDIn(const std::optional<OrderedMap<int, int>>& places, int type)
{
    const int* const id = places ? places->Find(type) : nullptr;
    return id ? *id : -1;
}

std::vector<int> IDsIn(const std::optional<OrderedMap<int, int>>& places)
{
    std::vector<int> ids;
    if (places)
        for (const auto& [type, id] : *places)
            ids.push_back(id);
    return ids;
}

// For writers: the map comes into being with its first entry. IDIn and IDsIn leave an absent map
// absent.
template <class Map> Map& Made(std::optional<Map>& map)
{
    return map ? *map : map.emplace();
}

// Both prices have to be covered. A null row is not affordable, which lets callers pass on the
// result of a lookup beyond the last level.
template <class Row> bool IsAffordable(const Row* row)
{
    const PlayerMgr& player = PlayerMgr::GetInstance();
    return row && row->money <= float(player.Gold()) && row->diamond <= player.Diamond();
}
} // namespace

// ---- Start of the scene ---------------------------------------------------------------------------------------------------

HospitalData& DepartmentDataMgr::HospitalAllData()
{
    // Asked from PlayerMgr each time and not kept, so the answer follows a change of hospital.
    return PlayerMgr::GetInstance().CurrentHospitalData();
}

OrderedMap<DepartmentType, DepartmentData>& DepartmentDataMgr::Departments()
{
    return Made(HospitalAllData().DepartmentDataDic);
}

// A department may consist of several objects; InitDepartmentDeviceInfo searches them in the order
// they were added.
void DepartmentDataMgr::AddDepartmentTransform(DepartmentType department, SceneObject& object)
{
    departmentTransforms[department].push_back(object);
}

void DepartmentDataMgr::InitHospitalData()
{
    // Comes first, because it makes the missing records that the next loop goes through and the
    // keys from which the list of types is built.
    DepartmentTypeCellInit();
    PowerUpMgr& bonuses = PowerUpMgr::GetInstance();
    for (const auto& [department, data] : Departments())
        bonuses.UpdataDepartmentPowerUpDatas(department);
    std::vector<DepartmentType> types;
    for (const auto& [department, key] : departmentTypeCellID)
        types.push_back(department);
    bonuses.InitDepartmentPowerUpTypes(types);

    // Rebuilt from the saved flags, so that no error of a hospital shown before stays behind.
    ErrorDepartment.Clear();
    for (const auto& [department, data] : Departments())
        if (data.IsError)
            ErrorDepartment.Set(department, true);
}

// Notes the config key of each department in the current hospital, makes the records that are
// missing, and opens the departments that cost no money.
void DepartmentDataMgr::DepartmentTypeCellInit()
{
    departmentTypeCellID.Clear();
    auto& departments = Departments();
    for (const auto& [key, row] : Config::DepartmentConfig::getInstace().AllData)
    {
        // Rows of other hospitals would otherwise overwrite the key of a department of the same
        // type.
        if (row.hospital != PlayerMgr::GetInstance().CurrentHospitalID())
            continue;
        const auto department = DepartmentType(row.type);
        departmentTypeCellID.Set(department, key);
        DepartmentData* data = departments.Find(department);
        // A record is left as it is when it is unlocked or its department costs money. What goes
        // on is a missing record, or a locked one whose price is 0. With no record and a price of
        // 500 it is made and stays locked; with a price of 0 it is also unlocked and staffed.
        if (data && (data->UnLock || row.money != 0))
            continue;
        if (!data)
        {
            data = &departments[department];
            data->FurnitureData.emplace(); // a record without it counts as one of the first version
        }
        // Has to be set before SetUnlocked, which hands it to IllustrateMgr.
        data->ConfigID = key;
        if (row.money != 0)
            continue;
        SetUnlocked(department, *data);
        // The record must be in the map by now, since the setters used for hiring look it up
        // again.
        HireFreeStaff(department);
    }
}

// Shared by departments that are free at the start and those unlocked later. It leaves the bonuses
// alone: InitHospitalData renews them for every record afterwards, and SetDepartmentUnlock does so
// itself.
void DepartmentDataMgr::SetUnlocked(DepartmentType department, DepartmentData& data)
{
    data.UnLock = true;
    CrashlyticsMgr::GetInstance().SetCustomKey(Name(department), "True");
    IllustrateMgr::GetInstance().AddIllustrate(data.ConfigID);
    DepartmentMgr::GetInstance().UpdataDepartmentUnlockCount();
}

// A cure department gets its first doctor without a look at the price. Reception, the dean's
// office and the tool room get somebody only when the first row of that role costs no money, and
// other departments start without staff.
void DepartmentDataMgr::HireFreeStaff(DepartmentType department)
{
    const auto& staff = StaffConfigDataMgr::GetInstance();
    if (DepartmentMgr::IsCureDepartment(department))
        return SetDepartmentDoctorID(department, staff.GetStaffID(department, RoleType::Doctor, 1, -1));
    const auto isFree = [&](RoleType role)
    {
        const Config::StaffCell* const row = staff.GetFirstStaffCell(department, role, 1);
        // A role without a row does not count as free, so no id is asked for it.
        return row && row->money <= 0;
    };
    const auto id = [&](RoleType role) { return staff.GetStaffID(department, role, 1, 1); };
    if (department == DepartmentType::Reception && isFree(RoleType::Reception))
        SetDepartmentOtherNurseID(department, 1, id(RoleType::Reception));
    if (department == DepartmentType::DeanOffice && isFree(RoleType::Dean))
        SetDepartmentRoleTypeID(department, RoleType::Dean, 1, id(RoleType::Dean));
    if (department == DepartmentType::ToolRoom && isFree(RoleType::Cleaners))
        SetDepartmentCleanerID(department, 1, id(RoleType::Cleaners));
}

// Looks for the first-level model of each furniture type under the department's objects and
// remembers where it is. Free furniture is entered in the record on the way.
void DepartmentDataMgr::InitDepartmentDeviceInfo()
{
    const auto& furniture = FurnitureConfigDataMgr::GetInstance();
    for (const auto& [department, objects] : departmentTransforms)
        for (const int type : furniture.FurnitureConfigAllTypes(department))
        {
            // Every type listed for a department needs a row for level 1, because the result is
            // used straight away.
            const Config::FurnitureLevelupCell& row = *furniture.GetDepartmentFurnitureLevelupCell(department, type, 1);
            // Does not depend on the department being unlocked, only on it having a record.
            if (DepartmentData* const data = GetDepartmentData(department); data && row.money <= 0)
                Made(data->FurnitureData).Add(type, 1);

            SceneObject* found = nullptr;
            std::string searched;
            for (const Ref<SceneObject>& object : objects)
                if (object)
                {
                    // The first object that has the model wins. The loop still goes through the
                    // rest, so that the report can name each place that was searched.
                    found = found ? found : object->Find(row.model);
                    searched += object->Name() + " | ";
                }
            // A missing model is reported and the other types go on. That type then has no device
            // data, and looking it up gives null.
            if (found)
                SetDepartmentDeviceInfo(department, type, *found);
            else
                Errors::Report("科室：" + Name(department) + "未找到" + searched + "/" + row.model);
        }
}

void DepartmentDataMgr::SetDepartmentDeviceInfo(DepartmentType department, int type, SceneObject& furniture)
{
    // Adds an entry and replaces none, so filling the list a second time without Clear would
    // double the entries.
    departmentDeviceDataDic[department].emplace_back().AddDevice(department, type, furniture);
}

// Forgets what was gathered for the scene; the records stay in the player's data. Until
// InitHospitalData runs again no config row is found, so names are empty and pay is 0.
// ErrorDepartment is emptied there, not here.
void DepartmentDataMgr::Clear()
{
    departmentTransforms.Clear();
    departmentDeviceDataDic.Clear();
    departmentTypeCellID.Clear();
}

// ---- The department -------------------------------------------------------------------------------------------------------

DepartmentData* DepartmentDataMgr::GetDepartmentData(DepartmentType department)
{
    // Points into the player's data, so a change made through it is a change of the record itself.
    return Departments().Find(department);
}

const Config::DepartmentCell* DepartmentDataMgr::GetDepartmentCell(DepartmentType department) const
{
    // Goes from the department to its key and from there to the row, which gives the row of the
    // current hospital. Null for a department this hospital does not have.
    const std::string* const key = departmentTypeCellID.Find(department);
    return key ? Config::DepartmentConfig::getInstace().getCell(*key) : nullptr;
}

std::string DepartmentDataMgr::GetDepartmentName(DepartmentType department) const
{
    const Config::DepartmentCell* const row = GetDepartmentCell(department);
    return row ? LanguageMgr::GetInstance().GetLanguageText(row->name) : "";
}

DepartmentType DepartmentDataMgr::GetDepartmentTypeWithConfigName(const std::string& name)
{
    // Searches the rows of all hospitals, not just the current one, and takes the first with that
    // name. The name compared is the key of the text, before translation.
    for (const auto& [key, row] : Config::DepartmentConfig::getInstace().AllData)
        if (row.name == name)
            return DepartmentType(row.type);
    return DepartmentType::Unkown;
}

int DepartmentDataMgr::GetDepartmentUnlockMoney(DepartmentType department) const
{
    const Config::DepartmentCell* const row = GetDepartmentCell(department);
    return row ? row->money : 0;
}

int DepartmentDataMgr::GetDepartmentUnlockDiamond(DepartmentType department) const
{
    const Config::DepartmentCell* const row = GetDepartmentCell(department);
    // Without a row this is -1, whereas the money above reads 0, the same as for a department that
    // costs none.
    return row ? row->diamond : -1;
}

int DepartmentDataMgr::GetDepartmentPatientsLimit(DepartmentType department) const
{
    const Config::DepartmentCell* const row = GetDepartmentCell(department);
    return row ? row->patientlimit : 0;
}

std::vector<DepartmentType> DepartmentDataMgr::GetAllDepartmentTypes() const
{
    std::vector<DepartmentType> types;
    // These are the departments with objects in the scene, whether or not they have a record or
    // are unlocked.
    for (const auto& [department, objects] : departmentTransforms)
        types.push_back(department);
    return types;
}

bool DepartmentDataMgr::GetDepartmentUnlock(DepartmentType department)
{
    const DepartmentData* const data = GetDepartmentData(department);
    return data && data->UnLock;
}

// Takes no payment; that is up to the caller. Without a record nothing happens.
void DepartmentDataMgr::SetDepartmentUnlock(DepartmentType department)
{
    DepartmentData* const data = GetDepartmentData(department);
    if (!data)
        return;
    SetUnlocked(department, *data);
    PowerUpMgr::GetInstance().UpdataDepartmentPowerUpDatas(department); // its own bonus counts from now on
}

// ---- Staff ----------------------------------------------------------------------------------------------------------------

int DepartmentDataMgr::GetDepartmentDoctorID(DepartmentType department)
{
    const DepartmentData* const data = GetDepartmentData(department);
    // A missing record gives 0 here and for the nurse, but -1 for the roles kept by place. Test
    // for more than 0 to learn whether somebody is hired, as IsUnlockStaff does.
    return data ? data->DoctorCellID : 0;
}

int DepartmentDataMgr::GetDepartmentNurseID(DepartmentType department)
{
    const DepartmentData* const data = GetDepartmentData(department);
    return data ? data->NurseCellID : 0;
}

int DepartmentDataMgr::GetDepartmentCleanerID(DepartmentType department, int type)
{
    const DepartmentData* const data = GetDepartmentData(department);
    return data ? IDIn(data->CleanerData, type) : -1;
}

int DepartmentDataMgr::GetDepartmentOtherNurseID(DepartmentType department, int type)
{
    const DepartmentData* const data = GetDepartmentData(department);
    return data ? IDIn(data->OtherNurse, type) : -1;
}

// Looks through the roles, then the places of the role, then the one place. A gap at any step
// gives -1, and asking creates no entry.
int DepartmentDataMgr::GetDepartmentRoleTypeID(DepartmentType department, RoleType role, int type)
{
    const auto* const roles = GetDepartmentAllRoleTypeIDs(department);
    const auto* const places = roles ? roles->Find(role) : nullptr;
    const int* const id = places ? places->Find(type) : nullptr;
    return id ? *id : -1;
}

// The row only says which place is meant, by department, role and type. The id returned may
// therefore belong to a row of another level than the one passed in.
int DepartmentDataMgr::GetHiredStaffID(const Config::StaffCell& place)
{
    const auto department = DepartmentType(place.department);
    // Keep these cases in step with SetHiredStaffID, or somebody is stored where nobody looks.
    // Doctor and nurse have a single place in a department, so the type plays no part for them.
    switch (const auto role = RoleType(place.roletype))
    {
    case RoleType::Doctor:
        return GetDepartmentDoctorID(department);
    case RoleType::Nurse:
        return GetDepartmentNurseID(department);
    case RoleType::Cleaners:
        return GetDepartmentCleanerID(department, place.type);
    case RoleType::Cook:
    case RoleType::Waiter:
    case RoleType::Dean:
        return GetDepartmentRoleTypeID(department, role, place.type);
    default:
        return StaffConfigDataMgr::IsNurse(role) ? GetDepartmentOtherNurseID(department, place.type) : -1;
    }
}

std::vector<int> DepartmentDataMgr::GetDepartmentCleanerIDs(DepartmentType department)
{
    const DepartmentData* const data = GetDepartmentData(department);
    return data ? IDsIn(data->CleanerData) : std::vector<int>();
}

std::vector<int> DepartmentDataMgr::GetDepartmentOtherNurseIDs(DepartmentType department)
{
    const DepartmentData* const data = GetDepartmentData(department);
    return data ? IDsIn(data->OtherNurse) : std::vector<int>();
}

// Points into the record. Null both without a record and before the first hire of such a role.
const OrderedMap<RoleType, OrderedMap<int, int>>* DepartmentDataMgr::GetDepartmentAllRoleTypeIDs(DepartmentType department)
{
    const DepartmentData* const data = GetDepartmentData(department);
    return data && data->RoleDic ? &*data->RoleDic : nullptr;
}

namespace
{
// Changes the record, if there is one, and then what follows from it.
template <class Change> void Employ(DepartmentType department, Change change)
{
    DepartmentData* const data = DepartmentDataMgr::GetInstance().GetDepartmentData(department);
    if (!data)
        return;
    change(*data);
    // Has to follow the change, so that pay and times asked for from now on include the new
    // employee.
    PowerUpMgr::GetInstance().UpdataDepartmentPowerUpDatas(department);
}
} // namespace

void DepartmentDataMgr::SetDepartmentDoctorID(DepartmentType department, int id)
{
    // Only reported: the -1 is stored all the same, and then reads as nobody hired.
    if (id == -1)
        Errors::Report("doctorID = -1");
    Employ(department, [=](DepartmentData& data) { data.DoctorCellID = id; });
}

void DepartmentDataMgr::SetDepartmentNurseID(DepartmentType department, int id)
{
    Employ(department, [=](DepartmentData& data) { data.NurseCellID = id; });
}

void DepartmentDataMgr::SetDepartmentCleanerID(DepartmentType department, int type, int id)
{
    Employ(department, [=](DepartmentData& data) { Made(data.CleanerData).Set(type, id); });
}

void DepartmentDataMgr::SetDepartmentOtherNurseID(DepartmentType department, int type, int id)
{
    Employ(department, [=](DepartmentData& data) { Made(data.OtherNurse).Set(type, id); });
}

void DepartmentDataMgr::SetDepartmentRoleTypeID(DepartmentType department, RoleType role, int type, int id)
{
    // The first hire of a role also creates its map of places.
    Employ(department, [=](DepartmentData& data) { Made(data.RoleDic)[role].Set(type, id); });
}

// Any row of the place will do as the first argument; the id is that of the employee who takes it,
// for example at the next level.
void DepartmentDataMgr::SetHiredStaffID(const Config::StaffCell& place, int id)
{
    const auto department = DepartmentType(place.department);
    switch (const auto role = RoleType(place.roletype))
    {
    case RoleType::Doctor:
        return SetDepartmentDoctorID(department, id);
    case RoleType::Nurse:
        return SetDepartmentNurseID(department, id);
    case RoleType::Cleaners:
        return SetDepartmentCleanerID(department, place.type, id);
    case RoleType::Cook:
    case RoleType::Waiter:
    case RoleType::Dean:
        return SetDepartmentRoleTypeID(department, role, place.type, id);
    default:
        return SetDepartmentOtherNurseID(department, place.type, id);
    }
}

bool DepartmentDataMgr::IsUnlockStaff(int staffId)
{
    const Config::StaffCell* const place = Config::StaffConfig::getInstace().getCell(staffId);
    // True as soon as somebody holds the place this row describes, at whatever level. Both 0 and
    // -1 mean that it is vacant.
    return place && GetHiredStaffID(*place) > 0;
}

// ---- Furniture ------------------------------------------------------------------------------------------------------------

void DepartmentDataMgr::BuyDepartmentDevice(DepartmentType department, int type)
{
    DepartmentData* const data = GetDepartmentData(department);
    const int lastLevel = FurnitureConfigDataMgr::GetInstance().GetDepartmentFurnitureMaxLevel(department, type);
    // Checked before the record is touched. The lookup below creates an entry, and
    // IsHaveDepartmentFurnitureType would take even one of level 0 for owned furniture.
    if (!data || lastLevel == 0)
    {
        Errors::Report(Name(department) + " has no furniture type " + std::to_string(type) + ", nothing is bought");
        return;
    }
    int& level = Made(data->FurnitureData)[type];
    if (level < lastLevel)
    {
        ++level;
        CrashlyticsMgr::GetInstance().SetCustomKey(Name(department) + " type " + std::to_string(type), std::to_string(level));
    }
    PowerUpMgr::GetInstance().UpdataDepartmentPowerUpDatas(department);
}

// Gives -1 both for furniture not owned and for a missing record, but only the missing record is
// logged.
int DepartmentDataMgr::GetDepartmentFurnitureTypeLevel(DepartmentType department, int type)
{
    const DepartmentData* const data = GetDepartmentData(department);
    if (!data || !data->FurnitureData)
    {
        CrashlyticsMgr::GetInstance().LogException(
            std::logic_error("no furniture record"), "DepartmentType = " + Name(department) + " type = " + std::to_string(type));
        return -1;
    }
    return IDIn(data->FurnitureData, type);
}

bool DepartmentDataMgr::IsHaveDepartmentFurnitureType(DepartmentType department, int type)
{
    const DepartmentData* const data = GetDepartmentData(department);
    // Only asks whether there is an entry; its level is not looked at.
    return data && data->FurnitureData && data->FurnitureData->Contains(type);
}

std::vector<DepartmentDeviceData>* DepartmentDataMgr::GetDepartmentDeviceData(DepartmentType department)
{
    // Use the pointer at once: adding another device may move the entries of the list. The same
    // goes for the single entry found below.
    return departmentDeviceDataDic.Find(department);
}

DepartmentDeviceData* DepartmentDataMgr::GetDepartmentDeviceData(DepartmentType department, int type)
{
    if (auto* const devices = GetDepartmentDeviceData(department))
        for (DepartmentDeviceData& device : *devices)
            if (device.DeviceType() == type)
                return &device;
    return nullptr;
}

// ---- What the player could pay for now --------------------------------------------------------------------------------------

bool DepartmentDataMgr::IsHaveDepartmentFurnitureCanUpgrade(DepartmentType department, int type)
{
    const DepartmentData* const data = GetDepartmentData(department);
    if (!data)
        return false;
    // Furniture not owned reads -1 and is raised to 0, so the row asked for is level 1. At level 2
    // it is the row of level 3.
    const int owned = std::max(IDIn(data->FurnitureData, type), 0);
    return IsAffordable(FurnitureConfigDataMgr::GetInstance().GetDepartmentFurnitureLevelupCell(department, type, owned + 1));
}

// Looks at staff alone. One affordable hire or promotion is enough, and the search ends there.
bool DepartmentDataMgr::IsHaveDepartmentCanUpgrade(DepartmentType department)
{
    const auto& staff = StaffConfigDataMgr::GetInstance();
    const int places = GetDepartmentData(department) ? staff.GetDepartmentAllRoleCount(department) : 0;
    for (int index = 0; index < places; ++index)
    {
        const auto* row = Config::StaffConfig::getInstace().getCell(staff.GetDepartmentRoleIdToIndex(department, index));
        // For a vacant place the row itself holds the price of hiring. For a taken one it is
        // replaced by the row of the next level, counted from whoever is there now.
        if (const int hired = row ? GetHiredStaffID(*row) : 0; hired > 0)
            row = staff.GetNextLevelStaffCell(hired);
        if (IsAffordable(row))
            return true;
    }
    return false;
}

bool DepartmentDataMgr::IsDepartmentCanUpgrade(DepartmentType department)
{
    if (!GetDepartmentUnlock(department))
        return false;
    const std::vector<int>& types = FurnitureConfigDataMgr::GetInstance().FurnitureConfigAllTypes(department);
    // Staff is only looked at when no furniture is affordable.
    return std::ranges::any_of(types, [&](int type) { return IsHaveDepartmentFurnitureCanUpgrade(department, type); }) ||
           IsHaveDepartmentCanUpgrade(department);
}

// Worked out anew on each call, since the answer changes with the player's gold and diamonds.
std::vector<DepartmentType> DepartmentDataMgr::GetCanLevelUpDepartmentTypes()
{
    std::vector<DepartmentType> types;
    for (const auto& [department, data] : Departments())
        if (IsDepartmentCanUpgrade(department))
            types.push_back(department);
    return types;
}

// ---- What it earns, how long it takes -----------------------------------------------------------------------------------------

// All in 32-bit floats and in this order: the coins on the floor and the numbers on the pages come out alike.
float DepartmentDataMgr::GetDepartmentPayMoney(DepartmentType department) const
{
    using enum PowerUpType;
    if (!GetDepartmentCell(department))
        return 0;
    const auto bonus = [](DepartmentType of, PowerUpType kind)
    { return PowerUpMgr::GetInstance().GetDepartmentPowerUp(of, kind); };
    const float base = GetDepartmentBasicPayMoney(department);
    // Casualty gets its own bonus only; the one for all departments does not reach it.
    if (department == DepartmentType::Casualty)
        return std::max(0.f, base + bonus(department, AddCasualtyPay));
    const float medicine = department == DepartmentType::Pharmacy ? bonus(department, AddPharmacyPay) : 0;
    const float pay = base + bonus(department, AddDepartmentPay) + bonus(DepartmentType::All, AddAllDepartmentPay) + medicine;
    // The dining bonus is asked for in every department and so counts wherever there is one. A
    // base of 20 with 5 for the department and 2 for all comes to 27. Negative bonuses cannot push
    // the pay below 0.
    return std::max(0.f, bonus(department, AddDiningPay) + pay);
}

float DepartmentDataMgr::GetDepartmentBasicPayMoney(DepartmentType department) const
{
    const Config::DepartmentCell* const row = GetDepartmentCell(department);
    return row ? float(row->basic_money) : 0;
}

float DepartmentDataMgr::GetDepartmentCureTime(DepartmentType department) const
{
    const PowerUpMgr& bonuses = PowerUpMgr::GetInstance();
    // These bonuses are added to the seconds, so a faster cure needs a negative sum: 10 seconds
    // and -3 make 7.
    const float faster = bonuses.GetDepartmentPowerUp(department, PowerUpType::AddCureSpeed) +
                         bonuses.GetDepartmentPowerUp(DepartmentType::All, PowerUpType::AddAllCureSpeed);
    const float seconds = float(Config::GlobalConfig::getInstace().CD_cure) + faster;
    // The halving comes before the lower limit, so 1.5 seconds become 0.75 and then 1. A cure
    // never takes less than a second.
    return std::max(1.f, GameEventMgr::GetInstance().IsSpeedCureTime() ? seconds / 2 : seconds);
}

// The same for each department: no bonus shortens the talk, only the event halves it, and there is
// no lower limit.
float DepartmentDataMgr::GetDepartmentTalkTime(DepartmentType) const
{
    const float seconds = float(Config::GlobalConfig::getInstace().CD_diagnose);
    return GameEventMgr::GetInstance().IsSpeedCureTime() ? seconds / 2 : seconds;
}

bool DepartmentDataMgr::GetDepartmentDeviceIsError(DepartmentType department)
{
    const DepartmentData* const data = GetDepartmentData(department);
    // Read from the saved record, not from ErrorDepartment, which InitHospitalData fills from the
    // same flags.
    return data && data->IsError;
}
