/*
 * Picks what a member of the staff does next and runs it back to its place of work. Thinking looks
 * for a patient first; if there is one, it stores the target and changes to the moving state,
 * which reads that target and hands over to the working state on arrival. Without a patient, a
 * tired member rests if the lounge has room, and otherwise a roll chooses the pastime.
 */
#include "staff/NurseStates.h"

#include "core/CSUtils.h"
#include "roles/idle/ChatStates.h"
#include "roles/idle/DrinkStates.h"
#include "roles/idle/ToiletStates.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "staff/NurseAI.h"
#include "staff/dean/Scolding.h"
#include "staff/lounge/Rest.h"

constexpr int Tired = 30; // with less energy than this, a member who has nothing to do goes to the lounge
constexpr int HurryEmoji = 14;

// ---- What next? --------------------------------------------------------------------------------------------------------------

void Nurse_ThinkState::Enter()
{
    StateBase::Enter();
    EnterThink();
}

void Nurse_ThinkState::EnterThink()
{
    if (!ai.IsHavePatient())
        return RandomEvent();
    // Stored before the change of state, because the moving state reads the target as soon as it
    // is entered.
    ai.GetNurseData().MoveTargetEventBehaviour = ai.GetWorkEventBehaviour();
    ChangeMoving();
}

void Nurse_ThinkState::RandomEvent()
{
    // Goes round until something fits. A roll of 20 means a chat and 85 a drink; 70 means a
    // scolding, and if none can be had just then, the dice are rolled again.
    while (true)
    {
        const int roll = CSUtils::RandomInt(0, 100);
        if (IsCanRest())
            return ChangeState<Staff_RestState>();
        if (roll < 16)
            return ChangeState<Role_CokeState>();
        if (roll < 32)
            return ChangeState<Role_ChatState>();
        if (roll < 48)
            return ChangeState<Role_ToiletState>();
        if (roll < 64)
            return ChangeState<Role_WashState>();
        if (roll >= 80)
            return ChangeState<Role_DrinkingState>();
        if (StaffScoldedMgr::GetInstance().IsStaffCanScolded())
            return ChangeState<Staff_Scolded_State>();
    }
}

bool Nurse_ThinkState::IsCanRest() const
{
    return ai.GetNurseData().Physical < Tired && RestMgr::GetInstance().IsCanRest();
}

void Nurse_ThinkState::ChangeMoving()
{
    ChangeState<Nurse_MovingState>();
}

// ---- Back to work ------------------------------------------------------------------------------------------------------------

void Nurse_MovingState::Enter()
{
    StateBase::Enter();
    const RoleEventBehaviour& target = *ai.GetNurseData().MoveTargetEventBehaviour;
    ai.StopMove();
    ai.Move(target.Pos(), target.Orientation(), Later([this](bool arrived) { MoveFinish(arrived); }));
    ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Run);
    if (!IsBoundForWork())
        return;
    ai.GetNurse().GetNavMeshAgent()->SpeedUpMaking();
    RoleTitleMgr::GetInstance().AddEmojiEvent(ai.GetNurse(), HurryEmoji);
}

bool Nurse_MovingState::IsBoundForWork() const
{
    // Compared with GetDefault, so a kind that works elsewhere must override it, or its arrival
    // would be reported as an error instead of starting work.
    return ai.GetNurseData().MoveTargetEventBehaviour->GetSceneEventType() == GetDefault();
}

void Nurse_MovingState::MoveFinish(bool arrived)
{
    ai.GetNurse().GetNavMeshAgent()->DefaultSpeedMaking();
    // A run that failed starts no work, since the member is not at its place.
    if (!arrived)
        return;
    if (IsBoundForWork())
        ai.ChangeWorking();
    else
        Errors::Report(" 护士去哪");
}

void Nurse_MovingState::Exit()
{
    StateBase::Exit();
    ai.GetNurse().GetNavMeshAgent()->DefaultSpeedMaking(); // or whoever is turned away on the run would stroll at a run
}
