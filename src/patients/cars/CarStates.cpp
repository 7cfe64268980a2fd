/*
 * Moves vehicles between the points of their route and lets a patient get out of and into its car.
 * Car_MovingState drives to one point, and the type of that point decides what follows: drive on,
 * wait for a tap, or be recycled. Leaving a parking place means giving it back, reversing straight
 * out and then heading for the next point. The route and its cursor live in the role data, so the
 * parking place has to be read before GetNext moves on.
 */
#include "patients/cars/CarStates.h"

#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "core/GameTool.h"
#include "engine/time/Tween.h"
#include "patients/Patient.h"
#include "patients/PatientAI.h"
#include "patients/cars/AwardCar.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "roles/points/GameSceneEventTarget.h"

namespace
{
constexpr float RollThrough = GameDefine::PassPathDistance; // a gate counts as reached from so far that nobody brakes for it
constexpr float BackOutDistance = 3.5f, BackOutSeconds = 1.5f;
constexpr float Askew = 12; // degrees: over both lines of its place, and just clear of its neighbours

// Gates are merely passed: a vehicle neither turns to their heading nor has to come close.
bool IsGate(const RoleEventBehaviour& point)
{
    return point.GetSceneEventType() == SceneEventType::carExit;
}

Tween BackOut(SceneObject& car, const RoleEventBehaviour& parking)
{
    // Goes straight back along the parking direction: from (10, 0, 5) facing (0, 0, 1) the car
    // ends at (10, 0, 1.5).
    return Tweens::MoveTo(car, parking.Pos() - BackOutDistance * parking.Orientation(), BackOutSeconds).SetEase(Ease::InOutQuint);
}
} // namespace

// ---- Award car, ambulance, stretcher ---------------------------------------------------------------------------------------

Car_MovingState& Car_MovingState::SetMovingEventBehaviour(RoleEventBehaviour* point)
{
    // Null keeps the previous target, so at least one real point must be set before StartMove,
    // which uses it unchecked.
    if (point)
        roleEventBehaviour = point;
    return *this;
}

void Car_MovingState::StartMove()
{
    Vec3 place = roleEventBehaviour->Pos(), heading = roleEventBehaviour->Orientation();
    if (roleEventBehaviour->GetSceneEventType() == SceneEventType::carParking) // only who parks badly comes here
    {
        heading = Turn({0, Askew, 0}) * heading;
        // Keeps the spot one unit ahead of the car's origin where straight parking would have it,
        // as place plus heading still equals position plus orientation. At 12 degrees the origin
        // moves about 0.21 sideways and 0.02 forward. It needs the turned heading from the line
        // above.
        place += roleEventBehaviour->Orientation() - heading; // its middle stands where it should
    }
    ai.Move(place, heading, Later([this](bool finish) { MoveFinish(finish); }), IsTurn(),
        IsGate(*roleEventBehaviour) ? RollThrough : -1);
}

bool Car_MovingState::IsTurn() const
{
    return !IsGate(*roleEventBehaviour);
}

void Car_MovingState::MoveFinish(bool finish)
{
    // A move that was broken off must not trigger what belongs to arriving. Point types not listed
    // below leave the vehicle where it is; a derived state can handle them first, as the
    // ambulance's does.
    if (!finish)
        return;
    const SceneEventType type = roleEventBehaviour->GetSceneEventType();
    if (type == SceneEventType::carExit)
        DriveOn();
    else if (type == SceneEventType::carRecycle)
        ChangeState<Car_RecycleState>();
    else if (type == SceneEventType::carParking)
        ChangeState<Car_WaitClickState>();
}

void Car_MovingState::DriveTo(RoleEventBehaviour* point)
{
    // The point has to be set first, because entering the state starts the move. Changing by the
    // state's own name lets a derived state enter itself again instead of this class.
    SetMovingEventBehaviour(point);
    ChangeState(StateName());
}

void Car_MovingState::DriveOn()
{
    DriveTo(ai.GetRole().GetRoleData()->GetNext());
}

void Car_WaitClickState::Enter()
{
    RoleTitleMgr::GetInstance().AddClickAwardCar(ai.Object(), Later(
                                                                  [this](const std::string&)
                                                                  {
                                                                      ShakePhone::ShakeLight();
                                                                      // Leads to AwardCarAI::ClickCar, which later changes
                                                                      // the state; nothing in here ends the wait by
                                                                      // itself.
                                                                      clickCar();
                                                                  }));
    Send<GameEvent::AddClickAwardCar>(ai.Get<AwardCar>());
}

void Car_ExitParkingState::Enter()
{
    // Held from here on, because GetNext in DriveOff moves the cursor away from it.
    const Ref<RoleEventBehaviour> parking = ai.GetRole().GetRoleData()->GetCurrent();
    GameSceneEventTarget::GetInstance()->RecycleParking(parking.Get());
    // Takes out the slant of the parked car in the same 1.5 seconds that it reverses, so it is
    // straight when it drives off.
    Tweens::TurnTo(ai.Object(), Facing(parking->Orientation()), BackOutSeconds);
    // The extra frame lets the tween finish completely before a new move takes hold of the same
    // object.
    BackOut(ai.Object(), *parking).OnComplete(Later([this] { NextFrame([this] { DriveOff(); }); }));
}

void Car_ExitParkingState::DriveOff()
{
    // With no further point on the route the car stays where it backed out to.
    if (RoleEventBehaviour* const next = ai.GetRole().GetRoleData()->GetNext())
        fsmState->GetState<Car_MovingState>()->DriveTo(next);
}

void Car_RecycleState::Enter()
{
    // Recycling straight from Enter would take the vehicle away while its state change is still
    // running.
    NextFrame([this] { ai.Recycle(); });
}

// ---- A patient's car -------------------------------------------------------------------------------------------------------

void Patient_GetDownCar::Enter()
{
    const RoleEventBehaviour& parking = *ai.Data().GetCurrent();
    ai.GetPatient().SetPatientCarState(PatientCarState::GetDown);
    ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Idle);
    ai.Object().SetWorldTurn(Facing(parking.Orientation()));
    // Puts the patient behind the car on its centre line: for a place at the origin facing (0, 0,
    // 1) that is (0, 0, -1.3).
    ai.Object().SetPosition(parking.Pos() - BehindTheCar * parking.Orientation());
    ai.WalkOn();
}

void Patient_GetOnCar::Enter()
{
    const RoleEventBehaviour& parking = *ai.Data().GetCurrent();
    ai.GetPatient().SetPatientCarState(PatientCarState::GetOn);
    ai.Object().SetWorldTurn(Facing(parking.Orientation()));
    // Given back before the car has left, so the point itself is fetched first; backing out still
    // measures from it.
    ai.Data().ReturnParking();
    BackOut(ai.Object(), parking).OnComplete(Later([this] { NextFrame([this] { DriveOff(); }); }));
}

void Patient_GetOnCar::DriveOff()
{
    const Ref<RoleEventBehaviour> next = ai.Data().GetNext();
    // Passes a gate with the same wide reach as the other vehicles, so the car does not brake
    // there.
    ai.HeadFor(next.Get(), IsGate(*next) ? RollThrough : -1);
}
