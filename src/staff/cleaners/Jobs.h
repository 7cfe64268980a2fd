// A cleaner's three jobs. Each begins with fetching its tool and ends with putting it back.
#pragma once

#include "roles/Activity.h"
#include "roles/points/GameSceneEventTarget.h"
#include "staff/cleaners/CleanerAI.h"

class Cleaner_SweepState : public Activity<CleanerAI>
{
public:
    explicit Cleaner_SweepState(CleanerAI& ai);
    void Enter() override;
    void Exit() override;
};

class Cleaner_FixState : public Activity<CleanerAI>
{
public:
    explicit Cleaner_FixState(CleanerAI& ai);
    void Enter() override;
    bool IsBackToolState() const;
    static DepartmentType DepartmentFor(const Cleaner& cleaner); // the first broken one with room for him, else Unkown

private:
    void StartFix();
    void OnDepartmentDeviceFix(const Payload& payload);
    void OnDepartmentDeviceError(const Payload& payload);
};

class Cleaner_CatchGhostState : public Activity<CleanerAI>
{
public:
    explicit Cleaner_CatchGhostState(CleanerAI& ai);
    void Enter() override;
    void Exit() override;
    bool IsCanCatchGhost() const;

private:
    void OnStartCatchGhost(const Payload& payload);
};

// Walks to the tool rack and takes a tool or puts it back.
template <bool Takes, void (Cleaner::*Show)(bool), class Next> class Cleaner_ToolStep : public CleanerState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        const auto done = [this]
        {
            (ai.GetCleaner().*Show)(Takes);
            ChangeState<Next>();
        };
        const auto reach = [=, this]
        { ai.SetRoleAnimatorState(Takes ? RoleAnimatorState::Ani_Take : RoleAnimatorState::Ani_GiveBack, Later(done)); };
        ai.WalkTo(GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(SceneEventType::CleanerTool), Later(reach));
    }
};
