// Machines that break after a cure, and the cleaners who repair them.

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "data/GlobalConfig.h"
#include "engine/ui/Widgets.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/DepartmentTransformMono.h"
#include "hospital/departments/PowerUpMgr.h"
#include "hud/UnaskedPages.h"
#include "progression/HistoryMgr.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "staff/cleaners/Cleaner.h"
#include "tutorial/GuideMgr.h"

#include <algorithm>

namespace
{
constexpr float SecondsForATap = 2;

// Only the first repair point of the department gets the button. A department without such a point
// gets none, and the breakdown itself still stands.
void AddRepairButton(DepartmentType department)
{
    const auto points = GameSceneEventTarget::GetInstance()->GetDepartmentFixEventBehaviours(department);
    if (!points.empty())
        RoleTitleMgr::GetInstance().AddFixDeviceClick(*points.front());
}

// Compares by ID and passes over references that have gone empty, so that the lambda never asks a
// missing cleaner for its ID.
auto Find(const std::vector<Ref<Cleaner>>& cleaners, const Cleaner& cleaner)
{
    return std::ranges::find_if(cleaners, [&](const auto& other) { return other && other->GetID() == cleaner.GetID(); });
}

// Else the lesson would wait behind a page, and whoever quits meanwhile never had it.
bool MayLessonBeginAtOnce()
{
    const GuideMgr& guide = GuideMgr::GetInstance();
    return !guide.IsGuide() && !guide.IsGuideComing() && !UnaskedPages::GetInstance().IsOpen();
}
} // namespace

// ---- Breaking ------------------------------------------------------------------------------------------------------------

void DepartmentMgr::RandomDepartmentDeviceErrorState(DepartmentType department)
{
    // Works in two stages. Until the history holds an EquipmentError, chance plays no part: only
    // CosPlay can break, and only while no lesson or page is in the way. From then on the first
    // result is overwritten by a draw. A machine that is broken already is left alone.
    const auto& settings = Config::GlobalConfig::getInstace();
    auto& records = DepartmentDataMgr::GetInstance();
    HistoryMgr& history = HistoryMgr::GetInstance();
    const int cures = history.GetTotalCurePatientsCount();
    if (records.GetDepartmentDeviceIsError(department) || cures < settings.Guide_DepartmentError_PatientCount)
        return;
    bool breaks = department == DepartmentType::CosPlay && MayLessonBeginAtOnce(); // the first breakdown of all
    if (history.GetHistoryCount(HistoryType::EquipmentError) > 0)
    {
        // The power-up is added to the setting, so one that lowers the risk has to be negative: 10
        // with -4 gives 6, and a draw from 0 to 100 breaks the machine when it is below 6.
        const float percent = float(settings.Department_Error) +
                              PowerUpMgr::GetInstance().GetDepartmentPowerUp(department, PowerUpType::SubtractDeviceError);
        breaks = cures > settings.Ghost_guidecd && CSUtils::RandomFloat(0, 100) < percent;
    }
    if (breaks)
        records.SetDepartmentDeviceError(department);
}

// IsError and ErrorDepartment say the same thing and must change together, here and in
// DepartmentDeviceFix. The early return keeps a second breakdown from adding another button and
// sending the event again. DepartmentTransformMono hears that event and shows the damage.
void DepartmentDataMgr::SetDepartmentDeviceError(DepartmentType department)
{
    DepartmentData* const data = GetDepartmentData(department);
    if (!data || data->IsError)
        return;
    data->IsError = true;
    ErrorDepartment.Set(department, true);
    AddRepairButton(department);
    Send<GameEvent::DepartmentDeviceError>(department);
}

// Puts back the button and the look of machines that the records already hold as broken. It calls
// SetErrorState directly and sends no event, so listeners don't take an old breakdown for a new
// one.
void DepartmentMgr::UpdateDepartmentDeviceError()
{
    for (const auto& [department, isBroken] : DepartmentDataMgr::GetInstance().GetAllErrorDepartment())
    {
        if (!IsDepartmentUnlock(department))
            continue;
        AddRepairButton(department);
        if (DepartmentTransformMono* const root = GetDepartmentByType(department))
            root->SetErrorState(true);
    }
}

std::vector<DepartmentType> DepartmentMgr::GetDeviceErrorDepeartmentList() const
{
    auto& records = DepartmentDataMgr::GetInstance();
    std::vector<DepartmentType> departments = records.GetAllDepartmentTypes();
    std::erase_if(departments, [&](DepartmentType department) { return !records.GetDepartmentDeviceIsError(department); });
    return departments;
}

std::vector<DepartmentType> DepartmentMgr::GetNoDeviceErrorDepeartmentList() const
{
    // This is a copy, so erasing from it leaves the manager's own list of open departments whole.
    std::vector<DepartmentType> departments = GetAllUnlockedDepartmentTypes();
    std::erase_if(departments,
        [](DepartmentType department) { return DepartmentDataMgr::GetInstance().GetDepartmentDeviceIsError(department); });
    return departments;
}

// Compares two counts and not the departments themselves. With no open department that cures, 0 >=
// 0 holds and the answer is true.
bool DepartmentMgr::IsAllDepartmentDeviceError() const
{
    return DepartmentDataMgr::GetInstance().ErrorDepartmentCount() >= GetUnlockedCureDepartmentCount();
}

// ---- Cleaners on their way -----------------------------------------------------------------------------------------------

void DepartmentMgr::AddDepartmentErrorCleaner(DepartmentType department, Cleaner& cleaner)
{
    auto& cleaners = departmentErrorCleaners[department];
    if (Find(cleaners, cleaner) == cleaners.end())
        cleaners.push_back(cleaner);
}

// Looks the list up without creating one. Whoever stood behind the removed cleaner moves up, so an
// index from GetDepartmentErrorCleanerIndex holds only until the next removal.
void DepartmentMgr::RemoveDepartmentErrorCleaner(DepartmentType department, const Cleaner& cleaner)
{
    if (auto* const cleaners = departmentErrorCleaners.Find(department))
        std::erase(*cleaners, &cleaner);
}

int DepartmentMgr::GetDepartmentErrorCleanerCount(DepartmentType department) const
{
    const auto* const cleaners = departmentErrorCleaners.Find(department);
    return cleaners ? int(cleaners->size()) : 0;
}

int DepartmentMgr::GetDepartmentErrorCleanerIndex(DepartmentType department, const Cleaner& cleaner) const
{
    const auto* const cleaners = departmentErrorCleaners.Find(department);
    // The empty iterator only gives both branches one type. It must not be compared with anything,
    // which is why the next line tests cleaners first.
    const auto found = cleaners ? Find(*cleaners, cleaner) : std::vector<Ref<Cleaner>>::const_iterator();
    return cleaners && found != cleaners->end() ? int(found - cleaners->begin()) : -1;
}

// ---- Repairing -----------------------------------------------------------------------------------------------------------

void DepartmentMgr::StartFixDepartment(DepartmentType department, Cleaner& cleaner)
{
    // The first cleaner starts the ring and the timer. Later ones are only added to the list,
    // whose size Fix reads anew in each frame, so their help counts from the next frame on.
    auto& cleaners = departmentFixCleanerCount[department];
    if (Find(cleaners, cleaner) != cleaners.end())
        return;
    cleaners.push_back(cleaner);
    SceneObject* const device = GetDepartmentCureDevice(department);
    if (cleaners.size() > 1 || !device)
        return; // one more helps
    Repair& repair = repairs[department];
    repair.ring = RoleTitleMgr::GetInstance().AddFixDepartmentTime(*device);
    // The device pointer is copied, as this call is long over when the timer runs. The
    // subscription is kept in the repair so that Fix can cancel it.
    repair.timer = Timers::EveryFrame(Owner::Process(), [=, this] { Fix(department, *device); });
}

void DepartmentMgr::Fix(DepartmentType department, SceneObject& device)
{
    Repair& repair = repairs[department];
    const auto& cleaners = departmentFixCleanerCount[department];
    const float help = PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::ToolRoom, PowerUpType::AddCleanerFixSpeed);
    // Each cleaner does one second of work per second, and the power-up adds its percentage of one
    // cleaner. Two cleaners with a help of 50 do 2.5 seconds of work per second, so a
    // Department_Fix_Time of 10 is over after 4 seconds.
    repair.seconds += Clock::FrameTime() * (help / 100 + float(cleaners.size()));
    const float share = repair.seconds / Config::GlobalConfig::getInstace().Department_Fix_Time;
    if (repair.ring)
        repair.ring->fillAmount = share;
    // The work goes on only while its ring is there and shown. Without one the repair is finished
    // in this frame, whatever the share is.
    if (repair.ring && repair.ring->IsActive() && share < 1)
        return;
    // The entries go last: repair and cleaners refer into the two maps, and the first cleaner, who
    // gets the credit, is read from the list just before.
    repair.timer.Cancel();
    RoleTitleMgr::GetInstance().RemoveFixDepartmentTime(device);
    DepartmentDataMgr::GetInstance().DepartmentDeviceFix(department, *cleaners.front());
    repairs.Remove(department);
    departmentFixCleanerCount.Remove(department);
}

// Adds work to every repair under way. Nothing finishes here; the next Fix of each department sees
// the new sum.
void DepartmentMgr::OnClickRepairBtn(const Payload&)
{
    for (auto& [department, repair] : repairs) // the tap does not say which one was meant
        repair.seconds += SecondsForATap;
}

void DepartmentDataMgr::DepartmentDeviceFix(DepartmentType department, const Cleaner& cleaner)
{
    DepartmentData* const data = GetDepartmentData(department);
    if (!data)
        return;
    // The records and the button are settled before the event goes out, so its listeners already
    // find the machine working.
    data->IsError = false;
    ErrorDepartment.Remove(department);
    RoleTitleMgr::GetInstance().RemoveFixDeviceClickList(department);
    Send<GameEvent::FinishFixDepartmentDevice>(department, cleaner.GetRoleData()->ConfigID);
}
