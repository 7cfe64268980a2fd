/*
 * Turns game events into lifelong counts that lie in the player's saved data. Init binds each
 * event to a handler, which reads what it needs from the payload and adds to one or more counts
 * through Add. There are three maps: one by HistoryType, and two by department for patients
 * created and cured. Some handlers go on from the new count, to start a lesson, try for an award
 * car or save the game. GetHistoryData must supply the maps, because Add dereferences them
 * unchecked.
 */
#include "progression/HistoryMgr.h"

#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "data/GlobalConfig.h"
#include "data/StaffConfig.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "patients/Patient.h"
#include "roles/RoleMgr.h"
#include "tutorial/GuideMgr.h"

namespace
{
// A count that nobody asked for before begins at 0 and is kept from then on.
template <class Key> int Add(std::optional<OrderedMap<Key, int>>& counts, Key key, int amount)
{
    // The reference leads into the saved map, so the sum written below is both kept and returned.
    // An amount of 0 makes this a plain read.
    int& count = (*counts)[key];
    return count = CSUtils::AddSaturated(count, amount);
}

bool MayStartLesson()
{
    // A lesson does not start while another guide is running.
    return GameDefine::EnableGuideStep && !GuideMgr::GetInstance().IsGuide();
}

void StartLessonAt(DepartmentType department, GuideType lesson)
{
    // Without a room object in the scene the lesson is not started, and nothing is put off for
    // later.
    if (SceneObject* const room = DepartmentMgr::GetInstance().GetDepartmentTransform(department))
        GuideMgr::GetInstance().StartGuideAt(*room, lesson);
}
} // namespace

HistoryData& HistoryMgr::GetHistoryData()
{
    HistoryData& history = PlayerMgr::GetInstance().GetData().achieve;
    // Makes only the maps that are absent. If a save has allAchieve and departCure but no
    // departCreate, just departCreate is made; calling emplace on the others would wipe their
    // counts.
    const auto make = [](auto&... counts) { ((counts ? void() : void(counts.emplace())), ...); };
    make(history.allAchieve, history.departCreate, history.departCure);
    return history;
}

void HistoryMgr::Init()
{
    using enum GameEvent;
    using Mgr = HistoryMgr;
    // Events that only add 1 share CountOne, with the type as template argument; the others have a
    // handler that reads the payload.
    const auto listen = [this](GameEvent event, void (Mgr::*method)(const Payload&)) { EventBus::Register(event, this, method); };
    listen(CreatePatient, &Mgr::OnCreatePatient);
    listen(CurePatient, &Mgr::OnCurePatient);
    listen(RecruitRole, &Mgr::OnRecruitRole);
    listen(PromotePatient, &Mgr::CountOne<HistoryType::PromotePatient>);
    listen(GoldChanged, &Mgr::OnGoldChanged);
    listen(DiamondChanged, &Mgr::OnDiamondChanged);
    listen(GetCureReward, &Mgr::OnGetCureReward);
    listen(DepartmentUpdate, &Mgr::OnDepartmentUpdate);
    listen(StaffUpdate, &Mgr::OnStaffUpdate);
    listen(UnlockDepartment, &Mgr::OnUnlockDepartment);
    listen(DailySignIn, &Mgr::CountOne<HistoryType::SignIn>);
    listen(SlotOnce, &Mgr::CountOne<HistoryType::Slot>);
    listen(PlayVideoComplete, &Mgr::OnPlayVideoComplete);
    listen(DropTrash, &Mgr::CountOne<HistoryType::DropTrash>);
    listen(CleanTrash, &Mgr::CountOne<HistoryType::CleanTrash>);
    listen(DepartmentDeviceError, &Mgr::OnDepartmentDeviceError);
    listen(FinishFixDepartmentDevice, &Mgr::CountOne<HistoryType::FixEquipment>);
    listen(GetClickCarAward, &Mgr::CountOne<HistoryType::GetClickCarAward>);
    listen(CreateGhost, &Mgr::CountOne<HistoryType::CreateGhost>);
    GetHistoryData(); // from now on every saved game has its counts
}

int HistoryMgr::GetHistoryCount(HistoryType type)
{
    return AddHistoryCount(type, 0);
}
int HistoryMgr::AddHistoryCount(HistoryType type, int addCount)
{
    return Add(GetHistoryData().allAchieve, type, addCount);
}
int HistoryMgr::GetCreatePatientsCount(DepartmentType department)
{
    return AddCreatePatientCount(department, 0);
}

int HistoryMgr::GetCurePatientsCount(DepartmentType department)
{
    // All is no key of the map here but stands for the sum over it.
    return department == DepartmentType::All ? GetTotalCurePatientsCount() : AddCurePatientCount(department, 0);
}

int HistoryMgr::AddCreatePatientCount(DepartmentType department, int amount)
{
    return Add(GetHistoryData().departCreate, department, amount);
}

int HistoryMgr::AddCurePatientCount(DepartmentType department, int amount)
{
    return Add(GetHistoryData().departCure, department, amount);
}

int HistoryMgr::GetTotalCurePatientsCount()
{
    int total = 0;
    // With 3 cures in one department and 4 in another this gives 7. A cure whose patient had no
    // data is missing here, though HistoryType::CurePatient includes it.
    for (const auto& [department, count] : *GetHistoryData().departCure)
        total = CSUtils::AddSaturated(total, count);
    return total;
}

// ---- What is counted ------------------------------------------------------------------------------------------------------

template <HistoryType Type> void HistoryMgr::CountOne(const Payload&)
{
    AddHistoryCount(Type, 1);
}

void HistoryMgr::OnCreatePatient(const Payload& payload)
{
    AddHistoryCount(HistoryType::CreatePatient, 1);
    // An event without a department is counted under Unkown, so the patient is not lost from
    // departCreate.
    AddCreatePatientCount(payload.Get(0, DepartmentType::Unkown), 1);
}

void HistoryMgr::OnCurePatient(const Payload& payload)
{
    // A missing result reads as Failed, so only a cure reported as Success is counted.
    if (payload.Get(1, CureResultType::Failed) != CureResultType::Success)
        return;
    AddHistoryCount(HistoryType::CurePatient, 1);
    const Patient* const patient = payload.Object<Patient>(0);
    // The cure is already in the overall count; a missing patient or missing data leaves out only
    // the count of the department.
    if (const RoleData* const data = patient ? patient->GetRoleData() : nullptr)
        AddCurePatientCount(data->BelongDepartmentType, 1);
    // Comes after the counting, because the check compares the total that this cure has just
    // raised.
    CheckUnlockCasualtyDepartmentGuide();
    RoleMgr::GetInstance().TryCreateAwardCar(false);
}

void HistoryMgr::CheckUnlockCasualtyDepartmentGuide()
{
    if (MayStartLesson() && !DepartmentDataMgr::GetInstance().GetDepartmentUnlock(DepartmentType::Casualty) &&
        GetTotalCurePatientsCount() >= Config::GlobalConfig::getInstace().Emer_Guide)
        StartLessonAt(DepartmentType::Casualty, GuideType::UnlockDepartCasualty);
}

void HistoryMgr::OnDepartmentDeviceError(const Payload& payload)
{
    // The count rises with each error, but only the one that takes it from 0 to 1 can start the
    // lesson. If that one is in another department or comes during a guide, later errors do not
    // try again.
    const bool isFirst = AddHistoryCount(HistoryType::EquipmentError, 1) == 1;
    if (isFirst && payload.Get(0, DepartmentType::Unkown) == DepartmentType::CosPlay && MayStartLesson())
        StartLessonAt(DepartmentType::CosPlay, GuideType::FixEquipment);
}

void HistoryMgr::OnRecruitRole(const Payload& payload)
{
    const Config::StaffCell* const staff = Config::StaffConfig::getInstace().getCell(payload.Get(0, 0));
    // An id without a row in the staff table counts as nobody, and the user data is not set
    // either.
    if (!staff)
        return;
    if (staff->roletype == int(RoleType::Nurse))
        AddHistoryCount(HistoryType::EmployNurse, 1);
    if (staff->roletype == int(RoleType::Doctor))
        AddHistoryCount(HistoryType::EmployDoctor, 1);
    // Nurses and doctors are counted twice on purpose of the types: a nurse adds 1 to EmployNurse
    // and 1 to EmployStaff, any other role only to EmployStaff.
    AddHistoryCount(HistoryType::EmployStaff, 1);
    PlayerMgr::GetInstance().SetTaDepartUserData();
}

void HistoryMgr::OnGoldChanged(const Payload& payload)
{
    // Only income counts: changes of 50, -20 and 30 add up to 80, so this is what was ever earned
    // and not what is left.
    if (const int change = payload.Get(0, 0); change > 0)
        AddHistoryCount(HistoryType::GoldMoney, change);
}

void HistoryMgr::OnDiamondChanged(const Payload& payload)
{
    // Only spending counts, and it keeps its sign: changes of -5 and -3 make the count -8.
    if (const int change = payload.Get(0, 0); change < 0)
        AddHistoryCount(HistoryType::CostDiamond, change);
}

void HistoryMgr::OnGetCureReward(const Payload& payload)
{
    AddHistoryCount(HistoryType::CureGoldMoney, payload.Get(0, 0));
}

void HistoryMgr::OnDepartmentUpdate(const Payload& payload)
{
    // A third value of 1 means bought; another value, or none, counts as an upgrade.
    AddHistoryCount(payload.Get(2, 0) == 1 ? HistoryType::BuyFurniture : HistoryType::UpgradeFurniture, 1);
    PlayerMgr::GetInstance().SetTaDepartUserData();
}

void HistoryMgr::OnStaffUpdate(const Payload& payload)
{
    // The staff id is the second value here, whereas OnRecruitRole finds it in the first.
    const Config::StaffCell* const staff = Config::StaffConfig::getInstace().getCell(payload.Get(1, 0));
    if (!staff)
        return;
    // The row belongs to the level just reached, so level 1 is a new employee and a higher one an
    // upgrade.
    AddHistoryCount(staff->level == 1 ? HistoryType::EmployStaff : HistoryType::UpgradeStaff, 1);
    PlayerMgr::GetInstance().SetTaDepartUserData();
}

void HistoryMgr::OnUnlockDepartment(const Payload&)
{
    AddHistoryCount(HistoryType::UnlockDepart, 1);
    // Saving follows the count, so the saved game already contains this department.
    PlayerMgr::GetInstance().SaveData();
}

void HistoryMgr::OnPlayVideoComplete(const Payload&)
{
    AddHistoryCount(HistoryType::WatchAd, 1);
    Timers::EndOfFrame(Owner::Process(), [] { PlayerMgr::GetInstance().SaveData(); }); // when missions and trophies have it, too
}
