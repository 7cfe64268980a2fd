/*
 * Puts a cleaner together from his AI, data and walking agent, and holds what his jobs work with:
 * tools, a claimed piece of trash and his pace. News of broken machines and taps on the repair
 * button arrive here and either make the AI think again or speed up his walk. The tool methods
 * keep the flags in CleanerData in step with the props, and the AI picks its jobs by those flags.
 * His pace follows the tool room's bonus, and a hurry is worked out afresh from it.
 */
#include "staff/cleaners/Cleaner.h"

#include "core/GameEvent.h"
#include "hospital/departments/PowerUpMgr.h"
#include "roles/RoleAnimator.h"
#include "roles/points/RoleEventBehaviour.h"
#include "staff/cleaners/CleanerAI.h"
#include "staff/scores/TrashMgr.h"

namespace
{
constexpr float Hurry = 1.3f;
constexpr float HurryAfterATap = 2; // seconds
constexpr float FastestSpeed = 5, FastestAcceleration = 50;
} // namespace

void Cleaner::RegisterComponent()
{
    cleanerAi = &Register<CleanerAI>(roleAi);
    cleanerData = &Register<CleanerData>(roleData);
    cleanerNavMeshAgent = &Register<CleanerNavMeshAgent>(roleNavMeshAgent);
    Nurse::RegisterComponent();
    EventBus::Register(GameEvent::DepartmentDeviceError, this, &Cleaner::OnDepartmentDeviceErrorState, Life());
    EventBus::Register(GameEvent::ClickRepairBtn, this, &Cleaner::OnClickRepairBtn, Life());
}

void Cleaner::Recycle()
{
    ShowBesom(false);
    ShowTool(false);
    ShowVacuum(false);
    Nurse::Recycle();
    EventBus::Unregister(GameEvent::DepartmentDeviceError, this, &Cleaner::OnDepartmentDeviceErrorState);
    EventBus::Unregister(GameEvent::ClickRepairBtn, this, &Cleaner::OnClickRepairBtn);
}

// Even out of bed.
void Cleaner::OnDepartmentDeviceErrorState(const Payload& payload)
{
    // While he is repairing, Cleaner_FixState listens to the same event and decides for itself, so
    // thinking again here would only tear him out of his work.
    if (payload.Count() > 0 && !cleanerAi->IsFixState())
        cleanerAi->ChangeThink();
}

void Cleaner::OnClickRepairBtn(const Payload&)
{
    using enum RoleAnimatorState;
    // Changes the animation only if he is repairing and still in the expected one. So when the
    // hurry ends after he has reached the machine, he is in Ani_Fix and keeps working instead of
    // starting to walk on the spot.
    const auto change = [this](RoleAnimatorState from, RoleAnimatorState to)
    {
        const bool applies = cleanerAi->IsFixState() && roleAnimator->GetRoleAnimatorState() == from;
        if (applies)
            roleAnimator->SetStage(to);
        return applies;
    };
    if (change(Ani_Move, Ani_Run))
        cleanerNavMeshAgent->ClickAddMoveSpeed(Owned(Life(), [change] { change(Ani_Run, Ani_Move); }));
}

bool Cleaner::IsCatchingGhost() const
{
    return cleanerAi->IsCatchingGhost();
}

// True only in the tracing step: not while he fetches the vacuum, nor while he is already catching
// one.
bool Cleaner::IsCanCatchGhost() const
{
    return cleanerData->IsHaveVacuum && cleanerAi->IsCanCatchGhost();
}

// ---- Tools --------------------------------------------------------------------------------------------------------------------

void Cleaner::ShowBesom(bool show)
{
    ShowProp(besomObj, BesomProp, show);
    ShowProp(dustpanObj, DustpanProp, show);
    cleanerData->IsHaveBesom = show;
    if (!show)
        return;
    ShowTool(false);
    ShowVacuum(false);
}

// The calls that put the other tools away pass false and return early, which is what keeps the
// three methods from calling each other without end.
void Cleaner::ShowTool(bool show)
{
    ShowProp(toolObj, ToolProp, show);
    cleanerData->IsHaveTool = show;
    if (!show)
        return;
    ShowBesom(false);
    ShowVacuum(false);
}

void Cleaner::ShowVacuum(bool show)
{
    ShowProp(vacuumObj, VacuumProp, show);
    ShowProp(vacuumObj2, "XiChenQiBeiBao_Spine", show);
    // Switched off both ways, so the vacuum comes to hand with its suction still;
    // Cleaner_CatchingState turns it on.
    ShowVacuumEffect(false);
    cleanerData->IsHaveVacuum = show;
    if (!show)
        return;
    ShowBesom(false);
    ShowTool(false);
}

void Cleaner::ShowVacuumEffect(bool show)
{
    if (SceneObject* const suction = vacuumObj ? vacuumObj->Child(0) : nullptr)
        suction->SetActive(show);
}

// ---- What he knows ------------------------------------------------------------------------------------------------------------

void CleanerData::Init(int configID, RoleBase& role)
{
    NurseData::Init(configID, role);
    roleType = RoleType::Cleaners;
    FixErrorDepartmentType = DepartmentType::Unkown;
    WipeTargetEventBehaviour = CleanerTrashEventBehaviour = nullptr;
}

TrashItem* CleanerData::GetTrashItem() const
{
    return TrashMgr::GetInstance().GetTrashItem(CleanerTrashEventBehaviour.Get());
}

// A claim he already holds is kept and only marked with his name again. The result says whether he
// has a place to go to, not whether a TrashItem was found there.
bool CleanerData::UpdateTrashEventBehaviour()
{
    if (!CleanerTrashEventBehaviour)
        CleanerTrashEventBehaviour = TrashMgr::GetInstance().GetNoCleanerTrashRoleEventBehaviour();
    if (TrashItem* const trash = GetTrashItem())
        trash->SetCleaner(roleBase);
    return bool(CleanerTrashEventBehaviour);
}

void CleanerData::CleanFinish()
{
    // The item is looked up through CleanerTrashEventBehaviour, so it must be released before that
    // is cleared.
    if (TrashItem* const trash = GetTrashItem())
        trash->SetCleaner(nullptr);
    CleanerTrashEventBehaviour = nullptr;
}

// ---- How fast he is -----------------------------------------------------------------------------------------------------------

void CleanerNavMeshAgent::Init()
{
    NurseNavMeshAgent::Init();
    DefaultSpeedMaking();
    EventBus::Register(
        GameEvent::UpdateDepartmentPowerUp, this, &CleanerNavMeshAgent::OnUpdateDepartmentPowerUp, Get<Cleaner>()->Life());
}

void CleanerNavMeshAgent::SetRoleNavMeshAgent()
{
    NurseNavMeshAgent::SetRoleNavMeshAgent();
    DefaultSpeedMaking();
}

void CleanerNavMeshAgent::DefaultSpeedMaking()
{
    const float bonus =
        PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::ToolRoom, PowerUpType::AddCleanerMoveSpeed);
    // A bonus of 50 gives speed 3 and acceleration 30. Both limits are reached at 150, with 5 and
    // 50.
    SetPace(std::min(bonus / 100 * 2 + 2, FastestSpeed), std::min(bonus / 100 * 20 + 20, FastestAcceleration));
    IsCatchGhostSpeed = false;
}

void CleanerNavMeshAgent::CatchGhostSpeed()
{
    // Starting from the default keeps the factor from piling up: at speed 3 a second call gives
    // 3.9 again, not 5.07. The limits hold before the factor, so the fastest hurry is 6.5. The
    // flag is set last because DefaultSpeedMaking clears it.
    DefaultSpeedMaking();
    SetPace(navMeshAgent->speed * Hurry, navMeshAgent->acceleration * Hurry);
    IsCatchGhostSpeed = true;
}

void CleanerNavMeshAgent::ClickAddMoveSpeed(Callback<> over)
{
    // Here over is not called; during an earlier tap's hurry, that tap's timer still ends it.
    if (IsCatchGhostSpeed)
        return;
    CatchGhostSpeed();
    Timers::After(HurryAfterATap, Get<Cleaner>()->Life(),
        [this, over]
        {
            DefaultSpeedMaking();
            over();
        });
}

void CleanerNavMeshAgent::OnUpdateDepartmentPowerUp(const Payload& payload)
{
    // Worked out anew in the mode he is in, so an upgrade in mid-hurry does not slow him down.
    if (payload.Count() > 2 && payload.Get(0, DepartmentType::Unkown) == DepartmentType::ToolRoom &&
        payload.Get(1, PowerUpType::Null) == PowerUpType::AddCleanerMoveSpeed)
        IsCatchGhostSpeed ? CatchGhostSpeed() : DefaultSpeedMaking();
}
