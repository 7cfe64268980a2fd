// Who is hired comes to the place of work, and is found there by whoever needs somebody.

#include "data/StaffConfig.h"
#include "roles/RoleConfigDataMgr.h"
#include "roles/RoleMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "staff/casualty/CasualtyNurse.h"
#include "staff/cleaners/Cleaner.h"
#include "staff/dean/Dean.h"
#include "staff/desks/Doctor.h"
#include "staff/dining/DiningMgr.h"
#include "staff/dining/Waiter.h"

// The steps shared by all who are hired. It does not start the role: callers first enter it in the
// lists of its department, where it has any, and then call StartAI.
template <class Role> Role* RoleMgr::Hire(int configId, RoleType kind, const RoleEventBehaviour* point, DepartmentType department)
{
    if (!point)
    {
        Errors::Report("  departmentType = " + std::string(NameOf(department)));
        return nullptr;
    }
    Role* const role = Take<Role>(configId, kind);
    if (!role)
        return nullptr;
    // An id is used up only once there is an object, so a failed hiring leaves no gap.
    role->Init(roleID++, configId, department);
    role->PlaceAt(*point);
    // Filed under the type the role itself reports after Init; the kind passed in only chose the
    // model.
    Register(*role, role->GetRoleType());
    return role;
}

Nurse* RoleMgr::StartWork(Nurse* nurse, DepartmentType department)
{
    // Takes null, so that callers can pass on the result of Hire untested.
    if (!nurse)
        return nullptr;
    if (!DepartmentTypeNurses.Contains(department))
        DepartmentTypeNurses.Set(department, {});
    // Appended, so the earliest hired who is still there stays in front, and that is whom
    // GetDepartmentTypeNurse falls back on.
    DepartmentTypeNurses.Find(department)->emplace_back(nurse);
    nurse->StartAI();
    return nurse;
}

Nurse* RoleMgr::CreateNurse(DepartmentType department, int configId)
{
    const Config::StaffCell* const row = Config::StaffConfig::getInstace().getCell(configId);
    // A missing row asks for type 0 here. The hiring still comes to nothing, since such an id has
    // no model path.
    const auto* const point = GameSceneEventTarget::GetInstance()->GetDepartmentNursEvent(department, row ? row->type : 0);
    // The department in the row decides the class, while the argument decides the place and the
    // list.
    if (row && DepartmentType(row->department) == DepartmentType::Casualty)
        return StartWork(Hire<CasualtyNurse>(configId, RoleType::Nurse, point, department), department);
    return StartWork(Hire<Nurse>(configId, RoleType::Nurse, point, department), department);
}

Doctor* RoleMgr::CreateDoctor(DepartmentType department, int configId)
{
    // One doctor for each department. The entry is set below and goes again in Recycle, after
    // which the post can be filled anew.
    if (GetDepartmentTypeDoctor(department))
    {
        Errors::Report(std::string(NameOf(department)) + " has a doctor already, no second one comes");
        return nullptr;
    }
    const auto* const point = GameSceneEventTarget::GetInstance()->GetDepartmentDoctorEvent(department);
    Doctor* const doctor = Hire<Doctor>(configId, RoleType::Doctor, point, department);
    if (!doctor)
        return nullptr;
    DepartmentTypeDoctors.Set(department, doctor);
    doctor->StartAI();
    return doctor;
}

CureDoctor* RoleMgr::CreateCureDoctor(DepartmentType department)
{
    const int configId = RoleConfigDataMgr::GetInstance().GetCureDoctorID(department);
    // Refuses 0 as well as the -1 that stands for no fitting row, and does so without a report,
    // unlike CreateDoctor.
    if (configId <= 0 || GetDepartmentTypeCureDoctor(department))
        return nullptr;
    const auto* const point = GameSceneEventTarget::GetInstance()->GetDepartmentCureDoctorEvent(department);
    CureDoctor* const doctor = Hire<CureDoctor>(configId, RoleType::CureDoctor, point, department);
    if (!doctor)
        return nullptr;
    DepartmentTypeCureDoctors.Set(department, doctor);
    doctor->StartAI();
    return doctor;
}

CureDoctor* RoleMgr::CreateCureDoctor(int configId)
{
    // The bare object: it gets no id, is not registered and is not started. It therefore does not
    // occupy the post of its department.
    return Take<CureDoctor>(configId, RoleType::CureDoctor);
}

Cleaner* RoleMgr::CreateCleaner(RoleEventBehaviour* point, int configId)
{
    // Cleaners belong to the tool room wherever their point is. They skip StartWork, so they are
    // in no department's list and DepartmentQueueCallNurseOrDoctor does not reach them.
    Cleaner* const cleaner = Hire<Cleaner>(configId, RoleType::Cleaners, point, DepartmentType::ToolRoom);
    if (cleaner)
        cleaner->StartAI();
    return cleaner;
}

Nurse* RoleMgr::CreateCookOrWaiter(DepartmentType department, int configId)
{
    const Config::StaffCell* const row = Config::StaffConfig::getInstace().getCell(configId);
    // Whatever is not a cook in the table is treated as a waiter, a missing row included; that one
    // then fails in Hire.
    const bool cooks = row && RoleType(row->roletype) == RoleType::Cook;
    const SceneEventType post = cooks ? SceneEventType::Cooking : SceneEventType::WaiterIdle;
    const RoleEventBehaviour* const place = DiningMgr::GetInstance().GetEventBehaviours(post, row ? row->type : 0);
    if (cooks)
        return StartWork(Hire<Cook>(configId, RoleType::Cook, place, department), department);
    return StartWork(Hire<Waiter>(configId, RoleType::Waiter, place, department), department);
}

Dean* RoleMgr::CreateDean(DepartmentType department, int configId)
{
    const auto* const point = GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(SceneEventType::DeanSit);
    Dean* const dean = Hire<Dean>(configId, RoleType::Dean, point, department);
    // The result is dropped because it is only a Nurse pointer. A dean goes into the same list as
    // the nurses, and so is found and called like one of them.
    StartWork(dean, department);
    return dean;
}

// ---- Finding them -----------------------------------------------------------------------------------------------------------

Nurse* RoleMgr::GetDepartmentTypeNurse(DepartmentType department, int type) const
{
    const auto* const staff = DepartmentTypeNurses.Find(department);
    if (!staff || staff->empty())
        return nullptr;
    // The fallback, if no type is asked for (0 or less) or nobody has it.
    Nurse* found = staff->front().Get();
    // Runs to the end, so the last match wins. With types 1, 2, 2 in the list, asking for 2 gives
    // the third, and asking for 0 or 3 gives the first.
    for (const Ref<Nurse>& nurse : *staff)
        if (type > 0 && nurse->Type() == type)
            found = nurse.Get();
    return found;
}

Doctor* RoleMgr::GetDepartmentTypeDoctor(DepartmentType department) const
{
    const Ref<Doctor>* const doctor = DepartmentTypeDoctors.Find(department);
    return doctor ? doctor->Get() : nullptr;
}

CureDoctor* RoleMgr::GetDepartmentTypeCureDoctor(DepartmentType department) const
{
    const Ref<CureDoctor>* const doctor = DepartmentTypeCureDoctors.Find(department);
    return doctor ? doctor->Get() : nullptr;
}

void RoleMgr::DepartmentQueueCallNurseOrDoctor(DepartmentType department, int index)
{
    // Everybody in the department gets the same index. CallWork must not hire or recycle staff of
    // this department at once, as that would change the list during the loop.
    if (const auto* const staff = DepartmentTypeNurses.Find(department))
        for (const Ref<Nurse>& nurse : *staff)
            nurse->CallWork(index);
    if (Doctor* const doctor = GetDepartmentTypeDoctor(department))
        doctor->CallWork(index);
    if (CureDoctor* const doctor = GetDepartmentTypeCureDoctor(department))
        doctor->CallWork(index);
}
