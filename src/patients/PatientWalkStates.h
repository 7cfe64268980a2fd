// A patient between its treatments: it walks to the next place, stands in line, or finds something to do while the line is long.
#pragma once

#include "roles/Activity.h"
#include "roles/points/RoleEventBehaviour.h"

class PatientAI;
using PatientState = RoleState<PatientAI>;

// To a point, and on to what that point is for. Without a point: to a place, and back to the state that sent it there.
class Patient_MovingState : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override;
    void Exit() override;

    Patient_MovingState& SetMovingEventBehaviour(RoleEventBehaviour* point);
    Patient_MovingState& SetArriveDistance(float distance);
    Patient_MovingState& SetMoveTarget(Vec3 place);
    Patient_MovingState& SetMoveOrientation(Vec3 facing);
    void ChangeMoveTarget() { StartMove(true); } // its place in the queue is another now

private:
    void StartMove(bool changeTarget);
    void MoveFinish(bool arrived);
    void Reach(RoleEventBehaviour& point);
    bool MayShowEmoji() const;
    void ShowEmoji();

    Ref<RoleEventBehaviour> roleEventBehaviour;
    Vec3 moveTarget{0}, moveOrientation{0};
    float arriveDistance = -1;
    Subscription emojis;
};

// Standing or sitting in a queue, and losing patience; begins anew whenever the line moves. Whoever waits at a drink machine does
// the same. The first in a line waits at the desk itself, in Patient_TalkWaitState.
class Patient_WaitState : public StateBase
{
public:
    explicit Patient_WaitState(RoleAI& ai);
    void Enter() override;

    Patient_WaitState& SetTalkEventBehaviour(RoleEventBehaviour* point);
    Patient_WaitState& SetWaitEventBehaviour(RoleEventBehaviour* point);
    void CallQueueIndex(int index);

protected:
    virtual void StartWait();
    virtual void SetWaitAni();
    virtual void PlayImpatient(float waited);
    virtual void PlayImpatientFinish();
    void StartWaitTime();
    static RoleAnimatorState GetRandomAnimator();
    void PlayEmoji(RoleAnimatorState state) const;
    DepartmentType GetWaitDepartmentType() const;

    RoleAI& RoleAi;
    PatientAI* patientAi; // the same, for a patient
    Ref<RoleEventBehaviour> waitEventBehaviour, talkEventBehaviour;
    float waitTime = 0; // seconds since it last showed its impatience, over all its waits

private:
    bool IsSeated() const;
    Subscription counting;
};

class Patient_ThinkState : public PatientState
{
public:
    using RoleState::RoleState;
    void Enter() override;

private:
    void PassTheTime();
};

// ---- A rest on a public seat -----------------------------------------------------------------------------------------------

class Patient_SeatState : public Activity<PatientAI>
{
public:
    explicit Patient_SeatState(PatientAI& ai);
    void Enter() override;
    void Exit() override;
};
