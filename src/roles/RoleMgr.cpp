/*
 * Keeps the register of roles in two views, one map by id and one map for each role type, which
 * Register fills together and Recycle empties together. Init prepares the maps by type and starts
 * the timers that admit queued patients and try for an ambulance. A role needs its id from its own
 * Init before Register can file it. Clear sends home whoever is still registered, then empties the
 * ghost and chat managers.
 */
#include "roles/RoleMgr.h"

#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "core/ResourceMgr.h"
#include "engine/assets/Assets.h"
#include "engine/time/Timers.h"
#include "roles/RoleAI.h"
#include "roles/RoleConfigDataMgr.h"
#include "roles/idle/ChatMgr.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "roles/points/PatientBirthCtrl.h"
#include "staff/Nurse.h"
#include "staff/dining/DiningMgr.h"
#include "staff/scores/TrashMgr.h"
#include "visitors/ghost/GhostMgr.h"

RoleMgr::RoleMgr() = default;
RoleMgr::~RoleMgr() = default;

void RoleMgr::Init()
{
    Timers::NextFrame(Owner::Process(), [this] { sceneIsAwake = true; });
    Timers::Every(GameDefine::CreateRoleInterval, Owner::Process(), [this] { AdmitQueuedPatient(); });
    Timers::Every(1, Owner::Process(),
        [this, tick = 0]() mutable
        {
            if (TryCreateAmbulance(tick++))
                CreateAmbulance(false);
        });
    // Each type needs its map, even an empty one: Register, GetRoles and Recycle use what Find
    // gives without a test for null.
    for (const auto& [type, name] : MembersOf(RoleType{}))
        AllTypeRole.Set(type, {});
}

// ---- Coming -----------------------------------------------------------------------------------------------------------------

SceneObject& RoleMgr::GetRoleParent()
{
    if (!RoleParent)
    {
        RoleParent = World::Create("RoleParent");
        RoleParent->SetLayer(Layers::Named("Role"));
    }
    return *RoleParent;
}

PatientBirthCtrl& RoleMgr::patientBirthCtrl()
{
    if (!m_patientBirthCtrl)
    {
        m_patientBirthCtrl = std::make_unique<PatientBirthCtrl>();
        m_patientBirthCtrl->Init();
    }
    return *m_patientBirthCtrl;
}

std::string RoleMgr::PathOf(int configId, RoleType kind)
{
    return RoleConfigDataMgr::GetInstance().ConfigIDToResPath(configId, kind);
}

SceneObject* RoleMgr::TakeObject(const std::string& path, std::string_view use)
{
    // An empty path ends here as null, which Take passes on, so a factory has nothing to
    // initialise or register.
    return path.empty() ? nullptr : Pools::Take(path, &GetRoleParent(), use);
}

void RoleMgr::Register(RoleBase& role, RoleType type)
{
    AllRole.Set(role.GetID(), role);
    AllTypeRole.Find(type)->Set(role.GetID(), role);
}

// ---- Who is there -----------------------------------------------------------------------------------------------------------

RoleBase* RoleMgr::GetRole(int id) const
{
    const Ref<RoleBase>* const role = AllRole.Find(id);
    return role ? role->Get() : nullptr;
}

bool RoleMgr::IsRegistered(const RoleBase& role) const
{
    // Compares the object and not just the id: once Recycle has removed the id, GetRole gives
    // null, which is nobody's address.
    return GetRole(role.GetID()) == &role;
}

RoleBase* RoleMgr::GetFirstRoleByType(RoleType type) const
{
    // Leaves on its first pass; with an empty map the loop does not run and null follows.
    for (const auto& [id, role] : GetRoles(type))
        return role.Get();
    return nullptr;
}

bool RoleMgr::IsArrivePos(const RoleBase& role, Vec3 pos)
{
    return FlatDistance(role.Position(), pos) <= GameDefine::ArriveDistance;
}

// ---- Going ------------------------------------------------------------------------------------------------------------------

void RoleMgr::Recycle(RoleBase& role)
{
    const int id = role.GetID();
    // What the role holds elsewhere is released only if the id was still registered. The object
    // goes back to its pool in either case.
    if (AllRole.Remove(id))
    {
        if (GameSceneEventTarget* const places = GameSceneEventTarget::GetInstance())
            places->Release(role);
        TrashMgr::GetInstance().ReleaseSpot(std::exchange(role.GetRoleData()->TrashEventBehaviour, nullptr).Get());
        ChatMgr::GetInstance().Release(role);
        DiningMgr::GetInstance().RecycleEatFootEvent(role);
        RoleTitleMgr::GetInstance().RecycleRole(role);
        GhostMgr::GetInstance().RemoGhost(role);
        const DepartmentType department = role.GetRoleData()->BelongDepartmentType;
        if (auto* const staff = DepartmentTypeNurses.Find(department))
            std::erase_if(*staff, [&](const Ref<Nurse>& nurse) { return nurse.Get() == &role; });
        if (role.GetRoleType() == RoleType::Doctor)
            DepartmentTypeDoctors.Remove(department);
        if (role.GetRoleType() == RoleType::CureDoctor)
            DepartmentTypeCureDoctors.Remove(department);
    }
    // The patient is out of both counts before the event goes out, so a listener who asks
    // PatientCount gets the new number.
    if (AllTypeRole.Find(RoleType::Patient)->Remove(id))
        Send<GameEvent::RecyclePatient>();
    for (auto& [type, roles] : AllTypeRole)
        roles.Remove(id);
    // Comes last, since the steps above still read the role and its data.
    ResourceMgr::GetInstance().Recycle(&role.Object());
}

void RoleMgr::Clear()
{
    // Walks a copy, because recycling takes entries out of AllRole during the loop. The test for
    // registration passes over those who went along with an earlier one.
    for (const auto& [id, role] : Roles(AllRole))
        if (role && IsRegistered(*role))
        {
            FSMState& states = role->GetRoleAI()->RootState();
            if (StateBase* const state = states.GetCurrentState())
                state->Exit(); // it gives back what it holds there
            states.Retire();   // or it would go on with its day in the pool
            role->Recycle();
        }
    GhostMgr::GetInstance().Clear();
    ChatMgr::GetInstance().Clear();
}
