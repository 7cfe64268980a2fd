#include "roles/RoleMgr.h"

#include "base/TypeName.h"
#include "data/StaffConfig.h"
#include "engine/assets/Assets.h"
#include "engine/time/Timers.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include "patients/casualty/Ambulance.h"
#include "roles/RoleAnimator.h"
#include "roles/RoleConfigDataMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "staff/desks/Nurse.h"

void RoleMgr::Init()
{
    Timers::NextFrame(Owner::Process(), [this] { sceneIsAwake = true; });
}

// ---- Staff ---------------------------------------------------------------------------------------------------------------

template <class Role, class... Department>
Role* RoleMgr::Create(int configId, RoleType type, const RoleEventBehaviour* point, Department... department)
{
    if (!point)
    {
        Errors::Report("no place for id " + std::to_string(configId) + ", nobody comes");
        return nullptr;
    }
    if (!RoleParent)
        RoleParent = World::Create("RoleParent");
    const std::string path = RoleConfigDataMgr::GetInstance().ConfigIDToResPath(configId, type);
    // Nurses of several kinds share their models, and none may find the habits of another on hers.
    SceneObject* const object = path.empty() ? nullptr : Pools::Take(path, RoleParent.Get(), TypeName<Role>());
    if (!object)
        return nullptr;
    Role& role = object->GetOrAdd<Role>();
    role.Init(roleID++, configId, department...);
    object->SetPosition(point->Pos());
    object->SetWorldTurn(Facing(point->Orientation()));
    role.GetRoleData()->SetRoleType(type);
    if (const auto place = point->GetSceneEventType(); place == SceneEventType::DoctorSit || place == SceneEventType::DeanSit)
        role.template Get<RoleAnimator>()->SetStage(RoleAnimatorState::Ani_DefaultSit);
    AllRole.Set(role.GetID(), role);
    return &role;
}

Nurse* RoleMgr::CreateNurse(DepartmentType department, int configId)
{
    const Config::StaffCell* const row = Config::StaffConfig::getInstace().getCell(configId);
    const RoleType type = row ? RoleType(row->roletype) : RoleType::Nurse; // she may receive, hand out medicine ...
    const auto* const point = GameSceneEventTarget::GetInstance()->GetDepartmentNursEvent(department, row ? row->type : 0);
    if (department == DepartmentType::Casualty)
        return Create<CasualtyNurse>(configId, type, point, department);
    return Create<Nurse>(configId, type, point, department);
}

Doctor* RoleMgr::CreateDoctor(DepartmentType department, int configId)
{
    const auto* const point = GameSceneEventTarget::GetInstance()->GetDepartmentDoctorEvent(department);
    return Create<Doctor>(configId, RoleType::Doctor, point, department);
}

CureDoctor* RoleMgr::CreateCureDoctor(DepartmentType department)
{
    const int configId = RoleConfigDataMgr::GetInstance().GetCureDoctorID(department);
    if (configId <= 0 || GetDepartmentTypeCureDoctor(department))
        return nullptr;
    const auto* const point = GameSceneEventTarget::GetInstance()->GetDepartmentCureDoctorEvent(department);
    CureDoctor* const doctor = Create<CureDoctor>(configId, RoleType::CureDoctor, point, department);
    DepartmentTypeCureDoctors.Set(department, doctor);
    return doctor;
}

Cleaner* RoleMgr::CreateCleaner(RoleEventBehaviour* point, int configId)
{
    return Create<Cleaner>(configId, RoleType::Cleaners, point, DepartmentType::ToolRoom);
}

Nurse* RoleMgr::CreateCookOrWaiter(DepartmentType department, int configId)
{
    const Config::StaffCell* const row = Config::StaffConfig::getInstace().getCell(configId);
    const bool cooks = row && RoleType(row->roletype) == RoleType::Cook;
    const RoleEventBehaviour* place = nullptr;
    if (const auto* points =
            GameSceneEventTarget::GetInstance()->GetSceneEventPos(cooks ? SceneEventType::Cooking : SceneEventType::WaiterIdle))
        for (const auto& point : *points)
            if (row && point->Index() == row->type)
                place = point.Get();
    if (cooks)
        return Create<Cook>(configId, RoleType::Cook, place, department);
    return Create<Waiter>(configId, RoleType::Waiter, place, department);
}

Dean* RoleMgr::CreateDean(DepartmentType department, int configId)
{
    const auto* const point = GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(SceneEventType::DeanSit);
    return Create<Dean>(configId, RoleType::Dean, point, department);
}

Ambulance* RoleMgr::CreateAmbulance(bool isGuideAmbulance)
{
    const auto place = isGuideAmbulance ? SceneEventType::AmbulanceParking : SceneEventType::carBirth;
    const int configId = StaffConfigDataMgr::GetInstance().GetStaffID(DepartmentType::Unkown, RoleType::Ambulance, 1, -1);
    return Create<Ambulance>(configId, RoleType::Ambulance, GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(place));
}

RoleBase* RoleMgr::GetRole(int id) const
{
    const Ref<RoleBase>* const role = AllRole.Find(id);
    return role ? role->Get() : nullptr;
}

CureDoctor* RoleMgr::GetDepartmentTypeCureDoctor(DepartmentType department) const
{
    const Ref<CureDoctor>* const doctor = DepartmentTypeCureDoctors.Find(department);
    return doctor ? doctor->Get() : nullptr;
}

// ---- Patients ------------------------------------------------------------------------------------------------------------

int RoleMgr::GetMaxPatientsCount() const
{
    int room = 0;
    for (const DepartmentType department : DepartmentMgr::GetInstance().GetUnlockedCureDepartmentList())
        room += DepartmentDataMgr::GetInstance().GetDepartmentPatientsLimit(department);
    return room;
}
