/*
 * Plays out what stops a patient from outside: two lessons, the spy's talk, the raised scythe and
 * the blow itself. Enter sets the pose and registers what ends the wait, be it an event, a timer
 * or the end of a clip, and the callback hands control back to the PatientAI. The talk with the
 * spy registers no such end, so the patient stays in it until it is sent elsewhere.
 */
#include "patients/PatientReactionStates.h"

#include "core/AnimationTools.h"
#include "core/GameEvent.h"
#include "patients/Patient.h"
#include "patients/PatientAI.h"
#include "patients/PatientNavMeshAgent.h"
#include "roles/idle/Elbowroom.h"
#include "tutorial/GuideMgr.h"

using enum RoleAnimatorState;

// ---- Lessons ---------------------------------------------------------------------------------------------------------------

void Patient_GuideWaitState::Enter()
{
    Listen(GameEvent::GuidePatientGetDownWaitFinish, &Patient_GuideWaitState::OnWaitFinish); // it may come within the send
    ai.SetRoleAnimatorState(Ani_Idle);
    Send<GameEvent::GuidePatientGetDownWait>(&ai.GetPatient());
    ai.GetPatient().GetPatientNavMeshAgent().SetGuideRole();
}

void Patient_GuideWaitState::OnWaitFinish(const Payload&)
{
    ai.HeadFor(ai.Data().GetCurrent());
}

// Step 0 holds the patient, step 1 already lets it go. Patient_WaitDoctorState asks the same
// question before it chooses this state.
bool Patient_WaitGhostGuideState::LessonHolds()
{
    const GuideMgr& guide = GuideMgr::GetInstance();
    return guide.IsCurrentGuideType(GuideType::CatchGhost) && guide.GetCurrentGuideStep() < 1;
}

void Patient_WaitGhostGuideState::Enter()
{
    ai.SetRoleAnimatorState(Ani_Idle);
    Listen(GameEvent::GuideGhostWaitFinish, &Patient_WaitGhostGuideState::OnWaitFinish);
    Check();
    // The cure thus begins within a second of the guide moving on, even when GuideGhostWaitFinish
    // does not come.
    Every(1, [this] { Check(); });
}

void Patient_WaitGhostGuideState::Check()
{
    if (!LessonHolds())
        ai.GotoCure();
}

void Patient_WaitGhostGuideState::OnWaitFinish(const Payload&)
{
    ai.GotoCure();
}

// ---- Visitors --------------------------------------------------------------------------------------------------------------

void Patient_PersuadeState::Enter()
{
    ai.StandStill(Later([this] { ListenToTheSpy(); }));
}

void Patient_PersuadeState::ListenToTheSpy()
{
    if (const auto& spy = ai.Data().ChatRole)
    {
        ai.GetRole().TurnToFace(spy->Position());
        spy->TurnToFace(ai.GetRole().Position()); // he looked at the seat
    }
    ai.SetRoleAnimatorState(Ani_Talk);
}

void Patient_PersuadeState::Exit()
{
    ai.Data().ChatRole = nullptr;
}

void Patient_CowerState::Enter()
{
    // The seat is looked up while the callback is built, before StandStill begins; HoldHead runs
    // later, when the patient may have left it.
    ai.StandStill(Later([this, wasSeated = Elbowroom::SeatOf(ai.GetRole()) != nullptr] { HoldHead(wasSeated); }));
    After(AnimatorExtend::ClipFallback + 1, [this] { ai.ChangeThink(); });
}

void Patient_CowerState::HoldHead(bool wasSeated)
{
    if (wasSeated) // with its back to the seat it would fall onto it
        ai.GetRole().TurnToFace(ai.Object().ToWorld(Vec3(1, 0, 0)));
    ai.SetRoleAnimatorState(Ani_HoldHead);
}

void Patient_OnKillState::Enter()
{
    ai.PlayDeathSound();
    ai.StopMove();
    ai.SetRoleAnimatorState(Ani_Die, Later([this] { ai.BecomeGhost(); }));
}
