/*
 * Runs the dean's day as a loop of states. Thinking draws a pastime at random; the pastime checks
 * whether he is at its place and, if not, stores the place in MoveTargetEventBehaviour and hands
 * over to the walk, whose end picks the state again from the kind of place reached. A pastime
 * elsewhere is thus entered twice, first to set off and then to act. A summons cuts in by event:
 * he goes to his desk, shouts once the culprit is there, and thinks again when StaffScoldedMgr
 * holds nobody any more.
 */
#include "staff/dean/Dean.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "roles/RoleMgr.h"
#include "roles/idle/ChatMgr.h"
#include "roles/idle/ShortStates.h"
#include "roles/points/GameSceneEventTarget.h"
#include "staff/NurseStates.h"
#include "staff/dean/Quarrel.h"
#include "staff/dean/Scolding.h"

using enum RoleAnimatorState;

class Dean_ThinkState : public StaffState
{
public:
    using RoleState::RoleState;
    void Enter() override;
};

class Dean_MovingState : public StaffState
{
public:
    using RoleState::RoleState;
    void Enter() override;

private:
    void MoveFinish();
};

// Something that he does at a place of his office. The walk there leads back into the same state.
class DeanActivity : public StaffState
{
public:
    using RoleState::RoleState;

protected:
    bool IsAt(const Ref<RoleEventBehaviour>& place); // else he sets off
    bool IsAtAUsable(SceneEventType kind);           // else he sets off, or thinks of something else
    Callback<> ThenThink()
    {
        return Later([this] { ai.ChangeThink(); });
    }
};

class Dean_WorkingState : public DeanActivity
{
public:
    using DeanActivity::DeanActivity;
    void Enter() override;

private:
    void PlayRandomAni() { ai.SetRoleAnimatorState(CSUtils::RandomInt(0, 1) == 1 ? Ani_SitCallPhone : Ani_Book); }
};

class Dean_Sofa_State : public DeanActivity
{
public:
    using DeanActivity::DeanActivity;
    void Enter() override;
};

class Dean_Drinking_State : public DeanActivity
{
public:
    using DeanActivity::DeanActivity;
    void Enter() override;
};

class Dean_Find_State : public DeanActivity
{
public:
    using DeanActivity::DeanActivity;
    void Enter() override;
};

class Dean_StaffScolded_State : public DeanActivity
{
public:
    // AwaitCulprit and CalmDown are declared in DeanAI, so the state keeps a reference of that
    // type beside the inherited ai.
    explicit Dean_StaffScolded_State(DeanAI& ai) : DeanActivity(ai), deanAi(ai) {}
    void Enter() override;
    void Exit() override;

private:
    DeanAI& deanAi;
};

// ---- The dean ----------------------------------------------------------------------------------------------------------------

void Dean::Init(int id, int configID, DepartmentType departmentType)
{
    Nurse::Init(id, configID, departmentType);
    // SetDean replaces the dean held before, so a figure with a negative id must not get there.
    if (id >= 0)
        StaffScoldedMgr::GetInstance().SetDean(*this);
}

void Dean::RegisterComponent()
{
    Register<DeanAI>(roleAi);
    Nurse::RegisterComponent();
}

bool Dean::IsCanStaffScolded() const
{
    return Get<DeanAI>()->IsCanStaffScolded();
}

void DeanAI::StateInit()
{
    AddWorkLoop<Dean_ThinkState, Dean_MovingState, Dean_WorkingState>();
    AddStates<Dean_Sofa_State, Dean_Drinking_State, Dean_Find_State>(*this);
    AddStates<Dean_StaffScolded_State, Dean_FindStaffScolded_State, Role_ClickRoleState>(*this);
    rootState->AddState<Nurse_RecycleState>();
    // Nothing listens for the culprit until AwaitCulprit begins the temper.
    temper.End();
    // Tied to his whole life and not to a state, so the summons reaches him in whichever pastime
    // he is.
    if (GetNurse().GetID() >= 0)
        EventBus::Register(GameEvent::StartStaffScolded, this, &DeanAI::OnStartStaffScolded, GetNurse().Life());
}

bool DeanAI::IsCanStaffScolded() const
{
    // Walking, thinking, quarrelling and a scolding under way are left out, so nobody is summoned
    // during them.
    return IsIn<Dean_WorkingState, Dean_Drinking_State, Dean_Find_State, Dean_Sofa_State>();
}

RoleEventBehaviour* DeanAI::GetWorkEventBehaviour() const
{
    return GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(SceneEventType::DeanSit);
}

void DeanAI::ClickRole()
{
    if (IsIn<Dean_MovingState>())
        rootState->ChangeState<Role_ClickRoleState>();
}

bool DeanAI::IsCanScary() const
{
    return IsIn<Dean_MovingState>();
}

// ---- What next, and the way there --------------------------------------------------------------------------------------------

void Dean_ThinkState::Enter()
{
    StateBase::Enter();
    // Only case 4 can fail to return: its break leaves the switch, not the loop, so he draws
    // again. A 4 while nobody chats, followed by a 2, sends him to drink.
    while (true)
        switch (CSUtils::RandomInt(1, 5))
        {
        case 1:
            return ChangeState<Dean_Sofa_State>();
        case 2:
            return ChangeState<Dean_Drinking_State>();
        case 3:
            return ChangeState<Dean_Find_State>();
        case 4:
            if (ChatMgr::GetInstance().IsHaveChatStaff())
                return ChangeState<Dean_FindStaffScolded_State>();
            break;
        default:
            return ChangeState<Dean_WorkingState>();
        }
}

bool DeanActivity::IsAt(const Ref<RoleEventBehaviour>& place)
{
    if (RoleMgr::IsArrivePos(ai.GetNurse(), place->Pos()))
        return true;
    // Must be set before the change of state, since Dean_MovingState::Enter reads it.
    ai.GetNurseData().MoveTargetEventBehaviour = place;
    ChangeState<Dean_MovingState>();
    return false;
}

// False means that he is off, walking or thinking, and the caller must not start its animation or
// timer. A missing place and one that cannot be used are treated alike.
bool DeanActivity::IsAtAUsable(SceneEventType kind)
{
    RoleEventBehaviour* const place = GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(kind);
    if (place && place->IsCanUseEvent())
        return IsAt(place);
    ai.ChangeThink();
    return false;
}

void Dean_MovingState::Enter()
{
    StateBase::Enter();
    ai.WalkTo(ai.GetNurseData().MoveTargetEventBehaviour, Later([this] { MoveFinish(); }));
}

void Dean_MovingState::MoveFinish()
{
    switch (const SceneEventType kind = ai.GetNurseData().MoveTargetEventBehaviour->GetSceneEventType())
    {
    case SceneEventType::DeanSit:
        // The desk serves two ends: a scolding if somebody is still summoned, else ordinary work.
        return StaffScoldedMgr::GetInstance().IsScoldedIng() ? ChangeState<Dean_StaffScolded_State>() : ai.ChangeWorking();
    case SceneEventType::DeanSofa:
        return ChangeState<Dean_Sofa_State>();
    case SceneEventType::DeanFind:
        return ChangeState<Dean_Find_State>();
    case SceneEventType::DeanDrinking:
        return ChangeState<Dean_Drinking_State>();
    default:
        Errors::Report("the dean has nothing to do at a point of kind " + std::string(NameOf(kind)));
    }
}

// ---- His pastimes ------------------------------------------------------------------------------------------------------------

void Dean_WorkingState::Enter()
{
    constexpr float WorkSeconds = 20, PoseSeconds = 6;
    StateBase::Enter();
    ai.GetNurse().HideEffectAngry(); // the culprit may have left before he was back
    if (IsAt(ai.GetWorkEventBehaviour()))
    {
        PlayRandomAni();
        After(WorkSeconds, [this] { ai.ChangeThink(); });
    }
    // Runs on even when he has only set off for the desk, hence the check inside. With a walk of 4
    // seconds, the timer of the first entry fires 2 seconds after he sits down and that of the
    // second 6 seconds after, so the pose is drawn anew twice before the 20 seconds are up.
    AfterEvenIfLeft(PoseSeconds,
        [this]
        {
            if (IsCurrentState())
                PlayRandomAni();
        });
}

void Dean_Sofa_State::Enter()
{
    constexpr float SofaSeconds = 10;
    StateBase::Enter();
    if (!IsAtAUsable(SceneEventType::DeanSofa))
        return;
    ai.SetRoleAnimatorState(Ani_DefaultSit);
    // The sitting pose is ended by this timer, whereas drinking and taking lead on to thinking
    // when their animation calls back.
    After(SofaSeconds, [this] { ai.ChangeThink(); });
}

void Dean_Drinking_State::Enter()
{
    StateBase::Enter();
    if (IsAtAUsable(SceneEventType::DeanDrinking))
        ai.SetRoleAnimatorState(Ani_DrinkWater, ThenThink());
}

void Dean_Find_State::Enter()
{
    StateBase::Enter();
    if (IsAtAUsable(SceneEventType::DeanFind))
        ai.SetRoleAnimatorState(Ani_Take, ThenThink());
}

// ---- A scolding --------------------------------------------------------------------------------------------------------------

void DeanAI::OnStartStaffScolded(const Payload&)
{
    rootState->ChangeState<Dean_StaffScolded_State>();
}

void Dean_StaffScolded_State::Enter()
{
    StateBase::Enter();
    if (IsAt(ai.GetWorkEventBehaviour()))
    {
        ai.SetRoleAnimatorState(Ani_DefaultSit);
        // Asks each second whether the culprit has left, so he may stay seated for up to about a
        // second longer.
        Every(1,
            [this]
            {
                if (!StaffScoldedMgr::GetInstance().IsScoldedIng())
                    ai.ChangeThink();
            });
    }
    // Comes last, and also when he has only set off: leaving this state runs Exit, whose CalmDown
    // would end a temper begun before the walk.
    deanAi.AwaitCulprit();
}

void DeanAI::AwaitCulprit()
{
    temper.Begin();
    // Bound to the temper, so that CalmDown stops the listening by ending it.
    EventBus::Register(GameEvent::DeanCanCurseStaff, this, &DeanAI::OnDeanCanCurseStaff, temper);
}

void DeanAI::OnDeanCanCurseStaff(const Payload&)
{
    GetNurse().ShowEffectAngry();
    SetRoleAnimatorState(Ani_Shout);
}

void Dean_StaffScolded_State::Exit()
{
    StateBase::Exit();
    deanAi.CalmDown();
}

void DeanAI::CalmDown()
{
    temper.End();
    GetNurse().HideEffectAngry();
}
