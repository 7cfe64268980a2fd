/*
 * Takes a patient through a visit to a desk. Patient_TalkState first settles its place in the
 * queue, then looks for the staff and either talks, waits in Patient_TalkWaitState or gives up in
 * Patient_CureFailState. A talk at the reception ends the queueing there and moves the patient's
 * route on; a talk with a doctor leads to Patient_WaitDoctorState, which times the diagnosis, adds
 * the fee and passes on to the cure, the ghost lesson or the wait for a repair. The desk has to be
 * set before Patient_TalkState or Patient_TalkWaitState is entered.
 */
#include "patients/PatientTalkStates.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "data/GlobalConfig.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/PowerUpMgr.h"
#include "patients/Patient.h"
#include "patients/PatientAI.h"
#include "patients/PatientReactionStates.h"
#include "patients/Points.h"
#include "progression/HistoryMgr.h"
#include "progression/offers/GameEventMgr.h"
#include "roles/RoleMgr.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "staff/desks/Doctor.h"
#include "staff/scores/TrashMgr.h"
#include "tutorial/GuideMgr.h"

namespace
{
constexpr float LookForStaffSeconds = 0.5f;
constexpr int UnservedEmoji = 14;

bool NobodyWasCured() // the first visit of a game is a quick one
{
    return HistoryMgr::GetInstance().GetTotalCurePatientsCount() == 0;
}

// Null when nobody belongs to the desk. The reception is looked up by the desk's index, while
// elsewhere the patient's own doctor counts, whichever desk is passed in.
Nurse* StaffAt(const RoleEventBehaviour& desk, const Patient& patient)
{
    if (desk.GetDepartmentType() == DepartmentType::Reception)
        return RoleMgr::GetInstance().GetDepartmentTypeNurse(DepartmentType::Reception, desk.Index());
    return patient.GetDoctor();
}

// In the lesson about the first cured patient no talk begins once a cure has been counted, even if
// the staff is at work.
bool CanTalkTo(const Nurse& staff)
{
    const bool lessonHolds = GuideMgr::GetInstance().IsCurrentGuideType(GuideType::CuredFirstPatient) &&
                             HistoryMgr::GetInstance().GetCurePatientsCount(DepartmentType::All) > 0;
    return !lessonHolds && staff.IsWorking();
}

float TriageSeconds()
{
    const float bonus = PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::Reception, PowerUpType::AddTriageSpeed);
    const float factor = GameEventMgr::GetInstance().IsSpeedCureTime() || NobodyWasCured() ? 0.5f : 1;
    // With CD_admit at 6 and a bonus of -2 the talk lasts 4 seconds, or 2 when halved. Both
    // reasons for halving together still halve it once. A bonus of -8 would give -2, which is
    // raised to 0.
    return std::max((bonus + float(Config::GlobalConfig::getInstace().CD_admit)) * factor, 0.f);
}

bool IsPutOffByTrash()
{
    const float chance =
        Config::GlobalConfig::getInstace().Patient_leave_rate * 100 * float(TrashMgr::GetInstance().GetTrashCount()) +
        PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::All, PowerUpType::SubtractTrashPatientOut);
    // The chance is in percent: a rate of 0.01 and 5 pieces of trash give 5, and a power-up of -2
    // leaves 3, so the rolls 0, 1 and 2 drive the patient off. The comparison is strict, so that a
    // chance of 0 drives nobody off even on a roll of 0.
    return chance > float(CSUtils::RandomInt(0, 100));
}
} // namespace

// ---- At a desk -------------------------------------------------------------------------------------------------------------

Patient_TalkState& Patient_TalkState::SetTalkEventBehaviour(RoleEventBehaviour& point)
{
    talkEventBehaviour = point;
    return *this;
}

bool Patient_TalkState::IsReception() const
{
    return talkEventBehaviour->GetDepartmentType() == DepartmentType::Reception;
}

void Patient_TalkState::Enter()
{
    Listen(GameEvent::EndRoleTalk, &Patient_TalkState::OnEndRoleTalk);
    // True means that CheckQueue has already started another state, so nothing more may be done
    // here.
    if (CheckQueue())
        return;
    Patient& patient = ai.GetPatient();
    ai.StopMove();
    Points().QueueAddRole(*talkEventBehaviour, patient);
    staff = StaffAt(*talkEventBehaviour, patient);
    if (IsReception() && HistoryMgr::GetInstance().GetCurePatientsCount(DepartmentType::BigHead) == 0)
        Send<GameEvent::StartCreatePatient>();

    // The queue has been joined by now, which is why Patient_CureFailState takes the patient out
    // again. A doctor's talk gets 0 seconds because Patient_WaitDoctorState does the timing.
    if (!staff)
        ChangeState<Patient_CureFailState>();
    else if (CanTalkTo(*staff))
        StartTalk(IsReception() ? TriageSeconds() : 0);
    else
    {
        // The wait state keeps its own reference to the desk. This state's reference outlives
        // Exit, which clears only the staff, so the way back needs no new call of
        // SetTalkEventBehaviour.
        fsmState->GetState<Patient_TalkWaitState>()->SetTalkEventBehaviour(*talkEventBehaviour);
        ChangeState<Patient_TalkWaitState>();
    }
}

// Decides whether the patient may stay at the desk. With an empty queue it may, and Enter then
// adds it.
bool Patient_TalkState::CheckQueue()
{
    Patient& patient = ai.GetPatient();
    RoleEventBehaviour& desk = *talkEventBehaviour;
    if (Points().QueueLength(desk) < 1)
        return false;
    const Vec3 place = Points().GetQueuePos(desk, patient);
    const bool isFirst = Points().IsHaveQueue(desk, patient) && Points().IsQueueFirst(desk, patient);
    // Someone second in line who already stands at a doctor's desk stays there, but at the
    // reception only the first may.
    if (ai.StandsAt(desk.Pos()) && (isFirst || !IsReception()))
        return false;

    // The first in line walks up to the desk, and on arrival Patient_MovingState leads back to
    // this state. Others go to their own place, and only when they stand on it does the waiting
    // begin.
    if (isFirst)
        ai.HeadFor(&desk);
    else if (!ai.StandsAt(place))
        ai.StepTo(place, Points().GetWaitOrientation(desk, patient));
    else
    {
        fsmState->GetState<Patient_WaitState>()->SetTalkEventBehaviour(&desk).SetWaitEventBehaviour(
            Points().GetWaitEvent(desk, patient));
        ChangeState<Patient_WaitState>();
    }
    return true;
}

void Patient_TalkState::StartTalk(float seconds)
{
    const bool isReceived = staff->GetRoleData()->GetRoleType() == RoleType::Reception;
    const DepartmentType department = staff->GetRoleData()->BelongDepartmentType;
    // At 0 seconds there is no time to show, so the title and the start event are left out, but
    // the end still goes through After and TalkFinish.
    if (seconds > 0)
    {
        RoleTitleMgr::GetInstance().AddCureTime(ai.GetPatient(), seconds);
        if (isReceived)
            Send<GameEvent::PatientStartReception>(department, staff.Get());
    }
    After(seconds,
        [=, this]
        {
            if (isReceived)
                Send<GameEvent::PatientStartReceptionFinish>(department, staff.Get());
            TalkFinish();
        });
    ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Talk);
}

// Ends a reception talk before its time is up. The first value names the patient, so the others
// who are listening ignore it.
void Patient_TalkState::OnEndRoleTalk(const Payload& payload)
{
    if (payload.Count() >= 2 && IsReception() && payload.Get(0, -1) == ai.GetPatient().GetID())
        TalkFinish();
}

void Patient_TalkState::TalkFinish()
{
    RoleTitleMgr::GetInstance().RemoveTalkEvent(ai.GetPatient());
    RoleTitleMgr::GetInstance().RemoveTalkEvent(*staff);
    if (IsReception())
        LeaveReception();
    else // it stays first in the queue until its cure is over
        ChangeState<Patient_WaitDoctorState>();
}

void Patient_TalkState::LeaveReception()
{
    Patient& patient = ai.GetPatient();
    PatientData& data = ai.Data();
    Points().QueueRemoveRole(talkEventBehaviour.Get(), patient);
    // The route moves on before the trash is considered. A patient put off by it then gets the
    // exit data instead, and the HeadFor below serves both cases.
    data.GetNext();
    if (IsPutOffByTrash())
    {
        data.TrashQuit = true;
        data.SetExitHospitalData();
        // A roll of 3 gives the key t_trash_p_03.
        const std::string complaint = "t_trash_p_0" + std::to_string(CSUtils::RandomInt(1, 5));
        RoleTitleMgr::GetInstance().AddRoleSelfTalk(patient, LanguageMgr::GetInstance().GetLanguageText(complaint));
    }
    ai.HeadFor(data.GetCurrent());
}

// ---- Nobody is there -------------------------------------------------------------------------------------------------------

Patient_TalkWaitState& Patient_TalkWaitState::SetTalkEventBehaviour(RoleEventBehaviour& point)
{
    talkEventBehaviour = point;
    return *this;
}

void Patient_TalkWaitState::Enter()
{
    ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Idle);
    Every(LookForStaffSeconds,
        [this]
        {
            const Nurse* const staff = StaffAt(*talkEventBehaviour, ai.GetPatient());
            // A missing member of staff also ends the wait: Patient_TalkState looks again, finds
            // nobody and lets the patient go unserved. The patient keeps its place in the queue
            // meanwhile.
            if (!staff || CanTalkTo(*staff))
                ChangeState<Patient_TalkState>();
        });
}

void Patient_CureFailState::Enter()
{
    Patient& patient = ai.GetPatient();
    RoleTitleMgr::GetInstance().RemoveTalkEvent(patient);
    Points().QueueRemoveRole(ai.Data().GetCurrent(), patient);
    ai.WalkOn();
    RoleTitleMgr::GetInstance().AddEmojiEvent(patient, UnservedEmoji);
}

// ---- The diagnosis ---------------------------------------------------------------------------------------------------------

void Patient_WaitDoctorState::Enter()
{
    const float seconds = ai.Data().GetDoctorTalkTime() * (NobodyWasCured() ? 0.5f : 1);
    Send<GameEvent::PatientStartTalk>(ai.Data().BelongDepartmentType);
    // The time is shown over the doctor, not over the patient as at the reception, so Exit has to
    // remove it there. A doctor must be assigned at this point.
    RoleTitleMgr::GetInstance().AddCureTime(*Ref(ai.GetPatient().GetDoctor()), seconds);
    After(seconds, [this] { DoctorTalkFinish(); });
}

void Patient_WaitDoctorState::DoctorTalkFinish()
{
    PatientData& data = ai.Data();
    Send<GameEvent::PatientStartTalkFinish>(data.BelongDepartmentType);
    const DepartmentType department = data.GetCurrent()->GetDepartmentType();
    data.AddPay(Patient::FeeOf(department));
    // Set before any change of state, so that a patient interrupted while it waits for the lesson
    // or the repair is sent to its cure by Patient_ThinkState, not back to the queue for a second
    // diagnosis and fee.
    data.cureProgress = CureProgress::Diagnosed;
    if (Patient_WaitGhostGuideState::LessonHolds())
        ChangeState<Patient_WaitGhostGuideState>();
    else if (DepartmentDataMgr::GetInstance().GetDepartmentDeviceIsError(department))
        ChangeState<Patient_WaitDeviceErrorState>();
    else
        ai.GotoCure();
}

void Patient_WaitDoctorState::Exit()
{
    if (Doctor* const doctor = ai.GetPatient().GetDoctor())
        RoleTitleMgr::GetInstance().RemoveTalkEvent(*doctor);
}

void Patient_WaitDeviceErrorState::Enter()
{
    // The repair is announced by a single event and is not polled, so one finished before the
    // patient got here must be noticed now.
    if (!DepartmentDataMgr::GetInstance().GetDepartmentDeviceIsError(ai.Data().BelongDepartmentType))
        return ai.GotoCure();
    ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Idle);
    Listen(GameEvent::FinishFixDepartmentDevice, &Patient_WaitDeviceErrorState::OnFinishFixDepartmentDevice);
}

void Patient_WaitDeviceErrorState::OnFinishFixDepartmentDevice(const Payload& payload)
{
    // Repairs in other departments are announced to this patient too; only the one at its current
    // stop lets it go on.
    if (payload.Get(0, DepartmentType::Unkown) == ai.Data().GetCurrent()->GetDepartmentType())
        ai.GotoCure();
}
