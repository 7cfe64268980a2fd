/*
 * Moves a patient between its treatments and fills the time in between. Patient_ThinkState picks
 * the next step from the cure progress and the length of the queue: the cure, its finish, a walk
 * to the current stop or a pastime. Patient_MovingState walks there and, on arrival, starts the
 * state that fits the kind of point. Patient_WaitState counts the seconds in line and shows
 * impatience, and Patient_SeatState borrows a public seat that it must hand back on leaving.
 * Targets are passed in through the setters, so these must be called before the state is entered.
 */
#include "patients/PatientWalkStates.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "patients/Patient.h"
#include "patients/PatientAI.h"
#include "patients/PatientCureStates.h"
#include "patients/PatientLeaveStates.h"
#include "patients/Points.h"
#include "patients/cars/CarStates.h"
#include "roles/idle/ChatStates.h"
#include "roles/idle/DrinkStates.h"
#include "roles/idle/ShortStates.h"
#include "roles/idle/ToiletStates.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "staff/dining/DiningMgr.h"
#include "staff/dining/Meal.h"

using enum RoleAnimatorState;

namespace
{
constexpr float EmojiSeconds = 3, PatienceSeconds = 4, SittingSeconds = 5;
constexpr int TrashQuitEmoji = 25, YawnEmoji = 16, ImpatientEmoji = 12;
} // namespace

// ---- Walking ---------------------------------------------------------------------------------------------------------------

Patient_MovingState& Patient_MovingState::SetMovingEventBehaviour(RoleEventBehaviour* point)
{
    roleEventBehaviour = point;
    return *this;
}

Patient_MovingState& Patient_MovingState::SetArriveDistance(float distance)
{
    arriveDistance = distance;
    return *this;
}

Patient_MovingState& Patient_MovingState::SetMoveTarget(Vec3 place)
{
    moveTarget = place;
    return *this;
}

Patient_MovingState& Patient_MovingState::SetMoveOrientation(Vec3 facing)
{
    moveOrientation = facing;
    return *this;
}

void Patient_MovingState::Enter()
{
    StartMove(false);
    emojis.Cancel();
    if (MayShowEmoji())
        emojis = Every(EmojiSeconds, [this] { ShowEmoji(); });
}

// Serves both the start of a walk and a change of place in the queue on the way. In the second
// case the moving clip is already running and is not set again. A point, if there is one, takes
// precedence over the place and facing given by the setters.
void Patient_MovingState::StartMove(bool changeTarget)
{
    using enum SceneEventType;
    Patient& patient = ai.GetPatient();
    RoleEventBehaviour* const point = roleEventBehaviour.Get();
    Vec3 place = point ? point->Pos() : moveTarget;
    Vec3 facing = point ? point->Orientation() : moveOrientation;
    const auto is = [point](SceneEventType type) { return point && point->GetSceneEventType() == type; };
    if (is(talk))
    {
        // The patient joins the queue when it sets out, not when it arrives, and walks to the
        // place this gives it. At index 0 it keeps the desk's own orientation; from index 1 on it
        // faces the way its waiting place asks for.
        place = Points().QueueAddRole(*point, patient);
        if (Points().GetRoleIndex(*point, patient) > 0)
            facing = Points().GetWaitOrientation(*point, patient);
    }
    // On foot it stops short of the parking place, where the car stands. Exit puts the distance
    // back, so the next walk is not cut short as well.
    if (is(carParking) && !patient.IsInCar())
        arriveDistance = Patient_GetDownCar::BehindTheCar;
    // Patient_ThinkState puts the same question to the AI and, while the line is too long, chooses
    // a pastime instead of this walk.
    if (ai.GreaterMaxIdleQueue(point))
        return ai.ChangeThink();

    const bool turns = !is(Cure) && !is(PrepareCure) && !is(CureFinish);
    ai.Move(place, facing, Later([this](bool arrived) { MoveFinish(arrived); }), turns, arriveDistance);
    if (!changeTarget)
        ai.SetRoleAnimatorState(Ani_Move);
}

void Patient_MovingState::MoveFinish(bool arrived)
{
    if (!arrived)
        Errors::Note("move finish fail -= " + ai.Object().Name());
    else if (roleEventBehaviour)
        Reach(*roleEventBehaviour);
    else
        BackLastState();
}

// Runs only after a successful arrival at a point; what happens next depends on the kind of point
// and, at the parking place, on the car.
void Patient_MovingState::Reach(RoleEventBehaviour& point)
{
    using enum SceneEventType;
    const PatientCarState car = ai.Data().patientCarState;
    switch (point.GetSceneEventType())
    {
    case talk:
        return ai.GotoTalk(point);
    case recycle:
    case carRecycle:
        return ChangeState<Patient_RecycleState>();
    case carParking:
        // The state of the car tells which way the patient is going: one still in the car has just
        // driven in and gets out, one who got out earlier has come back on foot and gets in.
        if (car == PatientCarState::GetOn)
            ChangeState<Patient_GetDownCar>();
        else if (car == PatientCarState::GetDown)
            ChangeState<Patient_GetOnCar>();
        return;
    case carExit:
        return ai.WalkOn();
    case Cure:
    case PrepareCure:
        return ChangeState<Patient_CureState>();
    case CureFinish:
        return ChangeState<Patient_CureFinishState>();
    case BuyMedicine:
    case RunningMachine:
    case WalkStepStart:
    case HospitalBed:
        ai.IsChangeIdleDepartmentType(point.GetDepartmentType());
        return;
    default:
        Errors::Report(ai.Object().Name() + " has nothing to do at " + std::string(NameOf(point.GetSceneEventType())));
    }
}

void Patient_MovingState::Exit()
{
    // A point left here would win over the place set for the next walk, since StartMove looks at
    // the point first.
    roleEventBehaviour = nullptr;
    arriveDistance = -1;
}

bool Patient_MovingState::MayShowEmoji() const
{
    const Patient& patient = ai.GetPatient();
    return !ai.Data().IsHealing && !patient.IsInCar() && !patient.IsShowAngry();
}

void Patient_MovingState::ShowEmoji()
{
    static const std::vector randomEmoji{3, 10, 15, 24};
    // Asked again at each turn, because the patient may have become angry or begun its healing
    // since the walk started.
    if (MayShowEmoji())
        RoleTitleMgr::GetInstance().AddEmojiEvent(
            ai.GetPatient(), ai.Data().TrashQuit ? TrashQuitEmoji : CSUtils::RandomArrayItem(randomEmoji));
}

// ---- Standing in line ------------------------------------------------------------------------------------------------------

Patient_WaitState::Patient_WaitState(RoleAI& ai) : RoleAi(ai), patientAi(dynamic_cast<PatientAI*>(&ai)) {}

Patient_WaitState& Patient_WaitState::SetTalkEventBehaviour(RoleEventBehaviour* point)
{
    talkEventBehaviour = point;
    return *this;
}

Patient_WaitState& Patient_WaitState::SetWaitEventBehaviour(RoleEventBehaviour* point)
{
    waitEventBehaviour = point;
    return *this;
}

// The waiting is set up first, since WaitCheckFront may find the place ahead free and call the
// patient on at once.
void Patient_WaitState::Enter()
{
    StartWait();
    Points().WaitCheckFront(*waitEventBehaviour, RoleAi.GetRole());
}

void Patient_WaitState::StartWait()
{
    RoleAi.StopMove(); // it may have been passing its place when it was called
    SetWaitAni();
    RoleAi.Object().SetWorldTurn(Facing(waitEventBehaviour->Orientation()));
    StartWaitTime();
    Send<GameEvent::StartDepartQueue>(GetWaitDepartmentType(), Points().GetRoleIndex(*talkEventBehaviour, RoleAi.GetRole()));
}

void Patient_WaitState::StartWaitTime()
{
    // StartWait can run again when the line moves; without this, two timers could count the same
    // seconds.
    counting.Cancel();
    counting = Every(1,
        [this]
        {
            // The count is not reset on Enter: a patient that had waited 3 seconds when the line
            // moved loses patience after 1 more second at its new place, not after 4.
            if (++waitTime >= PatienceSeconds)
                PlayImpatient(waitTime);
        });
}

// A department set for the wait takes precedence over the one the role belongs to. Roles other
// than patients have no patientAi and use their own. An unknown department is reported but still
// returned.
DepartmentType Patient_WaitState::GetWaitDepartmentType() const
{
    DepartmentType department = RoleAi.GetRole().GetRoleData()->BelongDepartmentType;
    if (patientAi && patientAi->Data().WaitDepartmentType != DepartmentType::Unkown)
        department = patientAi->Data().WaitDepartmentType;
    if (department == DepartmentType::Unkown)
        Errors::Report(RoleAi.Object().Name() + " waits for department 0");
    return department;
}

bool Patient_WaitState::IsSeated() const
{
    return waitEventBehaviour->GetSceneEventType() == SceneEventType::sitWait;
}

void Patient_WaitState::SetWaitAni()
{
    RoleAi.SetRoleAnimatorState(IsSeated() ? Ani_Sit : Ani_Idle);
}

void Patient_WaitState::PlayImpatient(float)
{
    // Reset for the seated too, who show nothing: they start over at 0 and come back here after
    // another 4 seconds.
    waitTime = 0;
    if (IsSeated())
        return;
    const RoleAnimatorState state = GetRandomAnimator();
    RoleAi.SetRoleAnimatorState(state, Later([this] { PlayImpatientFinish(); }));
    PlayEmoji(state);
}

void Patient_WaitState::PlayImpatientFinish()
{
    // The timer went on counting during the clip. Starting again from 0 gives the full patience
    // after its end, not after its beginning.
    waitTime = 0;
    SetWaitAni();
}

RoleAnimatorState Patient_WaitState::GetRandomAnimator()
{
    return CSUtils::RandomInt(0, 100) <= 50 ? Ani_Yawn : Ani_Impatient;
}

void Patient_WaitState::PlayEmoji(RoleAnimatorState state) const
{
    if (state == Ani_Yawn || state == Ani_Impatient)
        RoleTitleMgr::GetInstance().AddEmojiEvent(RoleAi.GetRole(), state == Ani_Yawn ? YawnEmoji : ImpatientEmoji);
}

// Only for patients, since patientAi is null for other roles. The index is not needed:
// Patient_TalkState works out the place in the queue itself and sends the patient to the desk or
// back into this wait.
void Patient_WaitState::CallQueueIndex(int)
{
    patientAi->GotoTalk(*talkEventBehaviour);
}

// ---- What now? -------------------------------------------------------------------------------------------------------------

void Patient_ThinkState::Enter()
{
    PatientData& data = ai.Data();
    // The progress is looked at before the queue, so a patient interrupted after its diagnosis or
    // treatment carries on from there and does not line up again.
    if (data.cureProgress == CureProgress::Diagnosed)
        ai.GotoCure();
    else if (data.cureProgress == CureProgress::Treated)
        ChangeState<Patient_CureFinishState>();
    else if (ai.GreaterMaxIdleQueue(data.GetCurrent()))
        PassTheTime();
    else
        ai.HeadFor(data.GetCurrent());
}

void Patient_ThinkState::PassTheTime()
{
    if (ai.Data().BelongDepartmentType == DepartmentType::Frog) // left out of the others, for which it has no clips
        return CSUtils::RandomInt(0, 100) < 50 ? ChangeState<Role_ChatState>() : ChangeState<Patient_SeatState>();

    // All pastimes. Each takes twelve of the rolls from 0 to 100, the last one all that are left.
    const std::string_view pastimes[]{TypeName<Role_CokeState>(), TypeName<Role_StrollState>(), TypeName<Role_ChatState>(),
        TypeName<Role_WashState>(), TypeName<Role_ToiletState>(), TypeName<Patient_SeatState>(), TypeName<Role_EatState>(),
        TypeName<Role_DrinkingState>()};
    // A roll of 30 gives 30 / 12 = 2, the chat. Rolls from 96 give 8, one past the end, and are
    // brought down to 7, the drink. Eating, at 72 to 83, is rolled again while the dining room
    // cannot serve, so the other pastimes share its part.
    std::string_view chosen;
    do
        chosen = pastimes[std::min(size_t(CSUtils::RandomInt(0, 100) / 12), std::size(pastimes) - 1)];
    while (chosen == TypeName<Role_EatState>() && !DiningMgr::GetInstance().IsCanEat());
    ChangeState(chosen);
}

// ---- A rest on a public seat -----------------------------------------------------------------------------------------------

class Patient_Seat_SeatingState : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        ai.SetRoleAnimatorState(Ani_Sit);
        After(SittingSeconds,
            [this]
            {
                ai.ChangeThink();
                Send<GameEvent::FinishSitting>();
            });
    }
};

class Patient_Seat_MovingState : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        // The seat must already be in the patient's data; Patient_SeatState puts it there before
        // it starts this step.
        ai.WalkTo(ai.Data().SeatEventBehaviour, Later([this] { ChangeState<Patient_Seat_SeatingState>(); }));
    }
};

class Patient_Seat_ExitState : public ExitStep
{
    using ExitStep::ExitStep;
};

Patient_SeatState::Patient_SeatState(PatientAI& ai) : Activity(ai)
{
    AddSteps<Patient_Seat_MovingState, Patient_Seat_SeatingState, Patient_Seat_ExitState>();
}

void Patient_SeatState::Enter()
{
    Ref<RoleEventBehaviour>& seat = ai.Data().SeatEventBehaviour;
    if (seat)
        return;
    // Null means that no seat could be had. The patient then thinks again and may roll another
    // pastime.
    seat = Points().GetUseSeat(&ai.GetPatient());
    if (seat)
        steps.ChangeState<Patient_Seat_MovingState>();
    else
        ai.ChangeThink();
}

void Patient_SeatState::Exit()
{
    Activity::Exit();
    // The exchange empties the patient's field before the seat is given back, so the next visit
    // looks for a new one. RecycleSeat also gets null here when Enter found no seat.
    Points().RecycleSeat(std::exchange(ai.Data().SeatEventBehaviour, nullptr).Get());
}
