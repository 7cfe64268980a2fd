// Up to three cleaners fetch their wrenches and work at a broken machine, each at a spot of his own, until it runs again.

#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "staff/cleaners/Jobs.h"

class Cleaner_FixExitState : public ExitStep
{
    using ExitStep::ExitStep;
};

class Cleaner_BackToolState : public Cleaner_ToolStep<false, &Cleaner::ShowTool, Cleaner_FixExitState>
{
    using Cleaner_ToolStep::Cleaner_ToolStep;
};

// Lasts until the machine is repaired: the department counts the seconds.
class Cleaner_FixingState : public CleanerState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        const DepartmentType department = ai.GetCleanerData().FixErrorDepartmentType;
        // Others may have finished the machine while he was walking, and then he only has his
        // wrench to take back.
        if (!DepartmentDataMgr::GetInstance().GetDepartmentDeviceIsError(department))
            return ChangeState<Cleaner_BackToolState>();
        ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Fix);
        // No callback or timer follows: OnDepartmentDeviceFix takes him out of this step when the
        // machine is reported repaired.
        DepartmentMgr::GetInstance().StartFixDepartment(department, ai.GetCleaner());
        Send<GameEvent::StartFixDepartmentDevice>(department);
    }
};

class Cleaner_FindErrorDepartmentState : public CleanerState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        const DepartmentType department = ai.GetCleanerData().FixErrorDepartmentType;
        // His place in the department's list of cleaners, which StartFix put him on; it is
        // negative if he is not there.
        const int index = DepartmentMgr::GetInstance().GetDepartmentErrorCleanerIndex(department, ai.GetCleaner());
        const auto& spots = GameSceneEventTarget::GetInstance()->GetDepartmentFixEventBehaviours(department);
        if (index < 0 || spots.empty())
            return ChangeState<Cleaner_FixExitState>();
        // With fewer spots than cleaners the count starts over: at two spots, the cleaner with
        // index 2 goes to spot 0. The check above also keeps this from dividing by zero.
        ai.WalkTo(spots[size_t(index) % spots.size()], Later([this] { ChangeState<Cleaner_FixingState>(); }));
    }
};

class Cleaner_GetToolState : public Cleaner_ToolStep<true, &Cleaner::ShowTool, Cleaner_FindErrorDepartmentState>
{
    using Cleaner_ToolStep::Cleaner_ToolStep;
};

Cleaner_FixState::Cleaner_FixState(CleanerAI& ai) : Activity(ai)
{
    AddSteps<Cleaner_GetToolState, Cleaner_FindErrorDepartmentState, Cleaner_FixingState, Cleaner_BackToolState,
        Cleaner_FixExitState>();
}

void Cleaner_FixState::Enter()
{
    Listen(GameEvent::FinishFixDepartmentDevice, &Cleaner_FixState::OnDepartmentDeviceFix);
    Listen(GameEvent::DepartmentDeviceError, &Cleaner_FixState::OnDepartmentDeviceError);
    StartFix();
}

// Takes the first that fits, in the order the broken departments are listed. A full one still
// counts if he is on its list himself, so a cleaner who was called away can return to the machine
// he had joined.
DepartmentType Cleaner_FixState::DepartmentFor(const Cleaner& cleaner)
{
    const DepartmentMgr& departments = DepartmentMgr::GetInstance();
    for (const auto& [department, isBroken] : DepartmentDataMgr::GetInstance().GetAllErrorDepartment())
        if (departments.GetDepartmentErrorCleanerCount(department) < GameDefine::DepartmentFixCleanerMaxCount ||
            departments.GetDepartmentErrorCleanerIndex(department, cleaner) >= 0)
            return department;
    return DepartmentType::Unkown;
}

// Run on entering, after each finished machine and on a new breakdown while he has none. With
// nothing to repair he puts the wrench away, or thinks again if he holds none.
void Cleaner_FixState::StartFix()
{
    CleanerData& data = ai.GetCleanerData();
    data.FixErrorDepartmentType = DepartmentFor(ai.GetCleaner());
    if (data.FixErrorDepartmentType == DepartmentType::Unkown)
        return data.IsHaveTool ? steps.ChangeState<Cleaner_BackToolState>() : ai.ChangeThink();
    // Must come before the steps, because Cleaner_FindErrorDepartmentState chooses his spot by his
    // place on this list.
    DepartmentMgr::GetInstance().AddDepartmentErrorCleaner(data.FixErrorDepartmentType, ai.GetCleaner());
    steps.ChangeState<Cleaner_FixExitState>(); // he may be at the very step that follows, on the way to another machine
    // With the wrench still in hand he goes straight to the next machine and skips the rack.
    data.IsHaveTool ? steps.ChangeState<Cleaner_FindErrorDepartmentState>() : steps.ChangeState<Cleaner_GetToolState>();
}

void Cleaner_FixState::OnDepartmentDeviceFix(const Payload& payload)
{
    const DepartmentType* const department = payload.Get<DepartmentType>(0);
    // Another team's machine is no concern of his; he stays at his own.
    if (!department || *department != ai.GetCleanerData().FixErrorDepartmentType)
        return;
    // He leaves this list before looking for the next machine, so his old place cannot count as a
    // reason to choose the same one.
    DepartmentMgr::GetInstance().RemoveDepartmentErrorCleaner(*department, ai.GetCleaner());
    StartFix();
}

void Cleaner_FixState::OnDepartmentDeviceError(const Payload& payload)
{
    // Matters when he is on his way to put the wrench back: he turns round for the new machine.
    // With a machine of his own he carries on, and StartFix looks for others once that one is
    // done.
    if (payload.Count() > 0 && ai.GetCleanerData().FixErrorDepartmentType == DepartmentType::Unkown)
        StartFix();
}

// CleanerAI::OnCreateGhost asks this to tell a repair that must go on from one that is already
// over.
bool Cleaner_FixState::IsBackToolState() const
{
    return steps.IsCurrentState<Cleaner_BackToolState>();
}
