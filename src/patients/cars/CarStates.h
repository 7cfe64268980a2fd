// Driving, parking and driving off: of vehicles that are characters themselves, and of a patient in its car.
#pragma once

#include "patients/PatientWalkStates.h"

// ---- Award car, ambulance, stretcher ---------------------------------------------------------------------------------------

class Car_MovingState : public RoleState<>
{
public:
    using RoleState::RoleState;
    void Enter() override { StartMove(); }
    Car_MovingState& SetMovingEventBehaviour(RoleEventBehaviour* point); // none keeps the one before
    void DriveTo(RoleEventBehaviour* point);                             // from whichever state the vehicle is in
    void DriveOn();                                                      // to the next point of its itinerary

protected:
    virtual void StartMove();
    virtual void MoveFinish(bool finish);
    virtual bool IsTurn() const;

    Ref<RoleEventBehaviour> roleEventBehaviour;
};

// Parked where it should not be, with a button over it.
class Car_WaitClickState : public RoleState<>
{
public:
    Car_WaitClickState(RoleAI& ai, Callback<> clickCar) : RoleState(ai), clickCar(std::move(clickCar)) {}
    void Enter() override;

private:
    Callback<> clickCar;
};

class Car_ExitParkingState : public RoleState<>
{
public:
    using RoleState::RoleState;
    void Enter() override;

private:
    void DriveOff();
};

class Car_RecycleState : public RoleState<>
{
public:
    using RoleState::RoleState;
    void Enter() override;
};

// ---- A patient's car, at the parking place that its cursor stands on -------------------------------------------------------

class Patient_GetDownCar : public PatientState
{
public:
    static constexpr float BehindTheCar = 1.3f; // where it gets out and in
    using RoleState::RoleState;
    void Enter() override;
};

class Patient_GetOnCar : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override;

private:
    void DriveOff();
};
