/*
 * Brings an ambulance to its parking place, unloads a stretcher and drives it away again. The
 * moving state hands over to a waiting state on arrival, by way of an extra pause if a lesson is
 * running. Waiting opens the doors, then releases the stretcher, and lasts until the AmbulanceOut
 * event closes the doors and sends the vehicle to the exit. The stretcher is held in the
 * ambulance's data and must be set before it parks.
 */
#include "patients/casualty/Ambulance.h"

#include "core/GameEvent.h"
#include "engine/time/Tween.h"
#include "patients/PatientNavMeshAgent.h"
#include "patients/cars/CarStates.h"
#include "patients/casualty/LessonWaitState.h"
#include "patients/casualty/Stretcher.h"
#include "roles/points/GameSceneEventTarget.h"

class Ambulance_WaitState : public RoleState<AmbulanceAI>
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        // Unloading hangs on the end of the door swing, so the stretcher does not come through
        // closed doors.
        Doors().SetStage(AmbulanceAnimatorState::OpenDoor, Later([this] { Unload(); }));
        Listen(GameEvent::AmbulanceOut, &Ambulance_WaitState::OnAmbulanceOut);
    }

private:
    AmbulanceAnimator& Doors() const { return *ai.Get<AmbulanceAnimator>(); }
    Ambulance& GetAmbulance() const { return static_cast<Ambulance&>(ai.GetRole()); }

    void Unload()
    {
        Send<GameEvent::AmbulanceParking>(&GetAmbulance());
        const Ref<Stretcher> stretcher = GetAmbulance().GetStretcher();
        // Lined up with the ambulance while still inactive, then shown, and only then set going.
        stretcher->Object().SetWorldTurn(ai.Object().WorldTurn());
        stretcher->Object().SetActive(true);
        stretcher->StartAI();
    }
    void OnAmbulanceOut(const Payload&)
    {
        const auto leave = [this]
        {
            RoleData& data = *ai.GetRole().GetRoleData();
            ai.DriveTo(data.GetNext());
            data.IsCureFinish = true;
        };
        // Driving off waits for the doors to close. GetNext then moves the route on from the
        // parking place to the exit.
        Doors().SetStage(AmbulanceAnimatorState::Idle, Later(leave));
    }
};

class Ambulance_GuideWaitState : public LessonWaitState
{
public:
    Ambulance_GuideWaitState() : LessonWaitState(6) {}

private:
    void GoOn() override { ChangeState<Ambulance_WaitState>(); }
};

class Ambulance_MovingState : public Car_MovingState
{
public:
    using Car_MovingState::Car_MovingState;

private:
    void MoveFinish(bool finish) override
    {
        // Just a completed arrival at the ambulance's own parking place is handled here;
        // broken-off moves, the exit and the recycling point follow the common rules.
        if (!finish || roleEventBehaviour->GetSceneEventType() != SceneEventType::AmbulanceParking)
            return Car_MovingState::MoveFinish(finish);
        LessonWaitState::IsLessonRunning() ? ChangeState<Ambulance_GuideWaitState>() : ChangeState<Ambulance_WaitState>();
    }
};

void AmbulanceAI::Init(RoleBase& role)
{
    RoleAI::Init(role);
    AddStates<Ambulance_MovingState, Ambulance_WaitState, Car_RecycleState>(*this);
    rootState->AddState<Ambulance_GuideWaitState>();
}

void AmbulanceAI::StartAI()
{
    // A frame later Ambulance::StartAI has also applied the car settings to the agent.
    Timers::NextFrame(m_role->Life(), [this] { DriveTo(m_role->GetRoleData()->GetCurrent()); });
}

void AmbulanceAI::DriveTo(RoleEventBehaviour* point)
{
    rootState->GetState<Ambulance_MovingState>()->DriveTo(point);
}

// ---- What it is made of -------------------------------------------------------------------------------------------------------

void Ambulance::Init(int roleID, int configID)
{
    RoleBase::Init(roleID, configID);
    Object().SetLocalScale(Vec3(1));
}

void Ambulance::RegisterComponent()
{
    Register<AmbulanceAI>(roleAi);
    Register<AmbulanceData>(roleData);
    Register<PatientNavMeshAgent>(roleNavMeshAgent);
    Register<AmbulanceAnimator>(roleAnimator);
}

void Ambulance::StartAI()
{
    RoleBase::StartAI();
    Get<PatientNavMeshAgent>()->SetCarInfo();
}

void Ambulance::SetStretcher(Stretcher* stretcher)
{
    Get<AmbulanceData>()->stretcher = stretcher;
}

Stretcher* Ambulance::GetStretcher() const
{
    return Get<AmbulanceData>()->stretcher.Get();
}

void AmbulanceData::Init(int configID, RoleBase& role)
{
    using enum SceneEventType;
    RoleData::Init(configID, role);
    roleType = RoleType::Ambulance;
    // The order is the route: park, leave by the exit, be recycled.
    for (const SceneEventType stop : {AmbulanceParking, carExit, carRecycle})
        RoleEventBehaviourList.emplace_back(GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(stop));
}

void AmbulanceAnimator::Init(RoleBase* role)
{
    RoleAnimator::Init(role);
    SetStage(AmbulanceAnimatorState::Idle);
}

void AmbulanceAnimator::SetStage(AmbulanceAnimatorState state, Callback<> onDone)
{
    constexpr float SwingSeconds = 0.5f;
    const auto swing = [&](const char* name, float openYaw)
    {
        SceneObject& door = *Ref(Object().Find(name));
        // A swing still under way has to end first, or two tweens would pull at the same door.
        Tweens::Stop(door);
        // Closed is 180 for both doors. The open headings, -90 (the same as 270) and 90, lie a
        // quarter turn to either side of it.
        return Tweens::LocalTurnTo(door, {0, state == AmbulanceAnimatorState::OpenDoor ? openYaw : 180, 0}, SwingSeconds);
    };
    swing("men_L", -90);
    // Both doors take the same half second, so one callback is enough to report the pair.
    swing("men_R", 90).OnComplete(std::move(onDone));
}
