/*
 * Sends an agent over the navigation mesh by means of two states, moving and idle. Move stores the
 * walk in the moving state and enters it; from then on a poll in the late frame starts the agent,
 * watches for arrival, has the body turned and calls the walk's callback. Stopping takes the
 * callback out, goes idle and then calls it. Init has to come before Move and StopMove, for it
 * makes the agent and the states they use.
 */
#include "roles/RoleNavMeshAgent.h"

#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "engine/physics/Physics.h"
#include "engine/time/Tween.h"

class RoleNavMeshAgent_IdleState : public StateBase
{
public:
    explicit RoleNavMeshAgent_IdleState(NavAgent& agent) : navMeshAgent(agent) {}
    void Enter() override { navMeshAgent.SetStopped(true); }

private:
    NavAgent& navMeshAgent;
};

class RoleNavMeshAgent_MovingState : public StateBase
{
public:
    struct Walk
    {
        Vec3 currentTargetPos{0}, targetOrientation{0};
        Callback<bool> moveFinish;
        bool isTurn = true;
        float arriveDistance = -1;
        float distanceFnish = -1; // above 0: over after this far
    };

    explicit RoleNavMeshAgent_MovingState(NavAgent& agent) : navMeshAgent(agent) {}

    // From this moment nothing of the walk before may end, or the new one's caller would be told.
    void SetWalk(Walk next)
    {
        walk = std::move(next);
        // With isUnderWay cleared, the next poll begins with Start, even if the agent was already
        // driving for the walk before.
        isUnderWay = hasArrived = false;
        poll.Cancel();
        tween.Stop();
    }

    void Enter() override
    {
        poll.Cancel();
        poll = EveryLateFrame([this] { isUnderWay ? LookForArrival() : Start(); });
    }

    // What is left to do: telling the walk's caller whether it was there.
    auto BreakOff()
    {
        // Taking the callback out of the walk means it cannot be told a second time. Whether the
        // agent is there is worked out now, while the walk is still under way, and not when the
        // result is called.
        return [finish = std::exchange(walk.moveFinish, {}), isThere = MoveingFinish()] { finish(isThere); };
    }

    bool HasArrived() const { return hasArrived; }
    Vec3 Target() const { return walk.currentTargetPos; }

private:
    void Start()
    {
        // Off the mesh nothing is given up: the poll goes on and tries again in the next late
        // frame.
        if (!navMeshAgent.IsOnMesh())
            return;
        // A walk limited by distanceFnish is measured from here, where the agent really sets off,
        // and not from where it was ordered.
        startMovePos = Position();
        navMeshAgent.SetDestination(walk.currentTargetPos);
        navMeshAgent.SetStopped(false);
        isUnderWay = true;
    }

    void LookForArrival()
    {
        if (!MoveingFinish())
            return;
        // An agent that passes through keeps driving, so that its callback can send it on without
        // a halt.
        if (!IsPassingThrough())
            navMeshAgent.SetStopped(true);
        poll.Cancel();
        // These walks end without a turn: those over after a distance, those with a wide arrival
        // radius, those that asked for none, and those whose orientation is flat zero and so gives
        // no direction to face.
        if (walk.distanceFnish > 0 || walk.arriveDistance >= GameDefine::PassPathDistance || !walk.isTurn ||
            FlatDistance(walk.targetOrientation, Vec3(0)) == 0)
            return MoveFinish();
        SceneObject& object = navMeshAgent.Object();
        const Quat facing = Facing(walk.targetOrientation);
        const float seconds = CSUtils::GetDOLocalRotateTime(object.WorldTurn(), facing, GameDefine::DOLocalRotateSpeed);
        tween = Tweens::TurnTo(object, facing, seconds).OnComplete(EvenIfLeft([this] { MoveFinish(); }));
    }

    void MoveFinish()
    {
        // The turn's end is bound with EvenIfLeft, so it can come through after the state was
        // left. It is then noted, and no arrival is told.
        if (!IsCurrentState())
            return Errors::Note(navMeshAgent.Object().Name() + " turned after its walk was stopped");
        hasArrived = true;
        // The callback is taken out before it is called, because it may order the next walk and so
        // fill the same member. hasArrived is set earlier for the same reason: SetWalk clears it,
        // and the check below then leaves the new walk alone.
        std::exchange(walk.moveFinish, {})(true);
        if (hasArrived && !IsPassingThrough() && IsCurrentState()) // else it has just been sent on, or stopped
            ChangeState<RoleNavMeshAgent_IdleState>();
    }

    bool MoveingFinish() const
    {
        // Here the target plays no part. With a distanceFnish of 3 the walk is over once the agent
        // is 3 or more from its start in a straight line, however winding the way was.
        if (walk.distanceFnish > 0)
            return isUnderWay && FlatDistance(startMovePos, Position()) >= walk.distanceFnish;
        // A place in a queue may lie just off the mesh: what counts is the nearest that can be reached.
        const Vec3 target = isUnderWay && navMeshAgent.IsEnabled() ? navMeshAgent.Destination() : walk.currentTargetPos;
        // An arriveDistance of 0 or less, such as the default -1, falls back on
        // GameDefine::ArriveDistance.
        return FlatDistance(target, Position()) <= (walk.arriveDistance > 0 ? walk.arriveDistance : GameDefine::ArriveDistance);
    }

    // Narrower than the test that skips the turn: with PassPathDistance at 6, an arriveDistance of
    // 8 ends without turning but still stops the agent, while 6 lets it drive on.
    bool IsPassingThrough() const { return std::abs(walk.arriveDistance - GameDefine::PassPathDistance) <= 0.05f; }
    Vec3 Position() const { return navMeshAgent.Object().Position(); }

    NavAgent& navMeshAgent;
    Walk walk;
    Vec3 startMovePos{0};
    bool isUnderWay = false, hasArrived = false;
    Subscription poll;
    Tween tween;
};

void RoleNavMeshAgent::Init()
{
    // May be called again on the same object: agent, collider and states are made when missing and
    // otherwise kept.
    navMeshAgent = &GetOrAdd<NavAgent>();
    if (!characterController)
    {
        characterController = &Object().Add<Collider>();
        // Named with its class, the call goes to this version even where a derived class overrides
        // it.
        RoleNavMeshAgent::SetRoleController();
    }
    if (!rootState)
        StateInit();
}

void RoleNavMeshAgent::StateInit()
{
    rootState = std::make_unique<FSMState>();
    rootState->AddState<RoleNavMeshAgent_MovingState>(*navMeshAgent).AddState<RoleNavMeshAgent_IdleState>(*navMeshAgent);
    rootState->LifetimeObject = Object();
}

void RoleNavMeshAgent::SetRoleNavMeshAgent()
{
    SetAreaMask();
    RoleNavMeshAgent::DefaultSpeedMaking();
    navMeshAgent->turningSpeed = 800;
    navMeshAgent->radius = 0.02f;
    navMeshAgent->height = 0.13f;
    navMeshAgent->SetEnabled(true);
}

void RoleNavMeshAgent::SetRoleController()
{
    characterController->SetCapsule(Collider::Role::Body, {0, 0.3f, 0}, 0.3f, 1);
}

void RoleNavMeshAgent::SetAreaMask()
{
    navMeshAgent->areaMask = Navigation::AllAreas & ~Navigation::MaskOf({"Not Walkable"});
}

void RoleNavMeshAgent::SetNoMoveParking()
{
    // Takes a bit out of the mask as it stands. SetAreaMask assigns the whole mask and would bring
    // parking back, so this has to come after it.
    navMeshAgent->areaMask &= ~Navigation::MaskOf({"parking"});
}

void RoleNavMeshAgent::SetPace(float speed, float acceleration)
{
    navMeshAgent->speed = speed;
    navMeshAgent->acceleration = acceleration;
}

void RoleNavMeshAgent::DefaultSpeedMaking()
{
    SetPace(2, 20);
}

void RoleNavMeshAgent::SpeedUpMaking()
{
    SetPace(4, 50);
}

void RoleNavMeshAgent::Move(
    Vec3 pos, Vec3 orientation, Callback<bool> finish, bool isTurn, float arriveDistance, float distanceFinish)
{
    // The walk must be in place before the state is entered, since the poll set up there reads it.
    rootState->GetState<RoleNavMeshAgent_MovingState>()->SetWalk(
        {pos, orientation, std::move(finish), isTurn, arriveDistance, distanceFinish});
    rootState->ChangeState<RoleNavMeshAgent_MovingState>();
}

void RoleNavMeshAgent::StopMove()
{
    if (rootState->IsCurrentState<RoleNavMeshAgent_IdleState>())
        return;
    // Told once the agent is idle, so that a walk which the caller orders then is not stopped with the old one.
    const auto tell = rootState->GetState<RoleNavMeshAgent_MovingState>()->BreakOff();
    rootState->ChangeState<RoleNavMeshAgent_IdleState>();
    tell();
}

void RoleNavMeshAgent::Recycle()
{
    navMeshAgent->SetEnabled(false);
    if (!rootState)
        return;
    // An empty walk replaces the old one first, so the StopMove below has no caller left to tell.
    rootState->GetState<RoleNavMeshAgent_MovingState>()->SetWalk({});
    RoleNavMeshAgent::StopMove();
}

bool RoleNavMeshAgent::IsCanMovePos(Vec3 pos) const
{
    return Navigation::HasCompletePath(Object().Position(), pos, navMeshAgent->areaMask);
}

bool RoleNavMeshAgent::IsOnItsWay() const
{
    // Having arrived does not end the moving state for an agent that passes through, so HasArrived
    // is asked as well.
    return rootState && rootState->IsCurrentState<RoleNavMeshAgent_MovingState>() &&
           !rootState->GetState<RoleNavMeshAgent_MovingState>()->HasArrived();
}

Vec3 RoleNavMeshAgent::Goal() const
{
    return IsOnItsWay() ? rootState->GetState<RoleNavMeshAgent_MovingState>()->Target() : Object().Position();
}
