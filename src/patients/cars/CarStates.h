// Driving, parking and driving off: of vehicles that are characters themselves, and of a patient in its car.
#pragma once

#include "patients/PatientWalkStates.h"

// ---- Award car, ambulance, stretcher ---------------------------------------------------------------------------------------

class Car_MovingState : public StateBase
{
public:
    explicit Car_MovingState(RoleAI& ai) : RoleAi(ai) {}
    void Enter() override { StartMove(); }
    Car_MovingState& SetMovingEventBehaviour(RoleEventBehaviour* point); // none keeps the one before

protected:
    virtual void StartMove();
    virtual void MoveFinish(bool finish);
    virtual bool IsTurn() const;
    void DriveOn(); // to the next point of the itinerary, in this same state

    RoleAI& RoleAi;
    Ref<RoleEventBehaviour> roleEventBehaviour;
};

// Parked where it should not be, with a button over it.
class Car_WaitClickState : public StateBase
{
public:
    Car_WaitClickState(RoleAI& ai, Callback<> clickCar) : RoleAi(ai), clickCar(std::move(clickCar)) {}
    void Enter() override;

private:
    RoleAI& RoleAi;
    Callback<> clickCar;
};

class Car_ExitParkingState : public StateBase
{
public:
    explicit Car_ExitParkingState(RoleAI& ai) : RoleAi(ai) {}
    void Enter() override;

private:
    void DriveOff();
    RoleAI& RoleAi;
};

class Car_RecycleState : public StateBase
{
public:
    explicit Car_RecycleState(RoleAI& ai) : RoleAi(ai) {}
    void Enter() override;

private:
    RoleAI& RoleAi;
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
