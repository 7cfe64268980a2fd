// After the cure: the patient queues at a room with several places, takes a free one, pays and walks on.
// In the ward that is a nap in a bed; pharmacy and recovery room go the same way with steps of their own.
#pragma once

#include "patients/PatientWalkStates.h"

class Patient_InHospitalState : public Activity<PatientAI>
{
public:
    explicit Patient_InHospitalState(PatientAI& ai);
    void Enter() override;
    void Exit() override;

    DepartmentType GetDepartmentType() const { return department; }
    void CallQueueIndex(); // whoever waits in line looks again for a place
    virtual void ChangeFind();
    virtual void ChangeWaitState();
    virtual void PatientCureFinish(); // gives the place back and walks on

    // ---- For its steps ------------------------------------------------------------------------------------------------------
    PatientAI& AI() const { return ai; }
    RoleEventBehaviour& Desk() const;
    RoleEventBehaviour* Slot() const; // the place that it holds, or is given now; none while it has to wait
    float TreatmentSeconds() const;
    void Pay() const;

protected:
    Patient_InHospitalState(PatientAI& ai, DepartmentType room); // without the room's steps
    void LeaveQueue() const;
    void FreeSlot(RoleEventBehaviour& slot) const;

private:
    DepartmentType department;
};

// One step of such a stay.
class AftercareStep : public PatientState
{
public:
    explicit AftercareStep(Patient_InHospitalState& stop) : RoleState(stop.AI()), stop(stop) {}

protected:
    Patient_InHospitalState& stop;
};

class Patient_InHospital_FindBedState : public AftercareStep
{
public:
    using AftercareStep::AftercareStep;
    void Enter() override;

protected:
    virtual void ChangeCureState(RoleEventBehaviour& slot); // it has arrived there
};

class Patient_InHospital_WaitState : public AftercareStep
{
public:
    using AftercareStep::AftercareStep;
    void Enter() override;

private:
    void Stand();
};

// Out of the pharmacy and the recovery room it is on its way before the coin flies.
class LeaveAndPayStep : public AftercareStep
{
public:
    using AftercareStep::AftercareStep;
    void Enter() override;
};

// Staff who rest in the lounge sleep in the same way.
class Patient_InHospital_SleepState : public StateBase
{
public:
    explicit Patient_InHospital_SleepState(RoleAI& ai, Patient_InHospitalState* stop = nullptr) : roleAi(ai), stop(stop) {}
    void Enter() override { StartSleep(); }

protected:
    virtual void StartSleep();
    void StartPoses(); // the first one in the next frame, another every four seconds, until the state is left
    RoleAI& roleAi;

private:
    void RandomSleep();
    void GetUp();
    void WakeUp();
    Patient_InHospitalState* stop;
    Subscription poses;
    size_t index = 0; // of the next pose
};

class Patient_InHospital_FinishState : public AftercareStep
{
public:
    using AftercareStep::AftercareStep;
    void Enter() override;
};
