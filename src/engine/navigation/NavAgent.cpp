/*
 * Walks agents over the floor along the corners that Navigation::FindWay returns. SetDestination
 * finds the way and enters the agent in a shared list; UpdateAgents then calls Step on each listed
 * agent once a frame and drops those for which it returns false. After its own writes Step
 * remembers place, turn and version of the object, and so notices in the next frame when somebody
 * else has moved or turned it.
 */
#include "engine/navigation/Navigation.h"

#include "engine/time/Clock.h"

#include <algorithm>

struct NavAgent::Walk
{
    std::vector<Vec3> corners; // those from next on lie ahead
    size_t next = 0;
    Vec3 destination{0};
    bool hasDestination = false, isStopped = false, isListed = false;
    bool isLost = false; // somebody moved it: it needs a new way, and waits for one where there is none

    float speed = 0, wayLeft = 0, legLeft = 0;
    Vec3 direction{0}; // of the leg that it walks
    bool isFacing = false;

    // As the agent left its object, to see whether somebody else wrote since.
    uint32_t version = 0;
    Vec3 place{0};
    Quat turn{1, 0, 0, 0};

    void Remember(const SceneObject& object)
    {
        place = object.Position();
        turn = object.LocalTurn();
        version = object.PlaceVersion();
    }
    void BeginLeg()
    {
        const Vec3 ahead(corners[next].x - place.x, 0, corners[next].z - place.z);
        legLeft = glm::length(ahead);
        // A leg of almost no length keeps the former direction, as dividing by its length would
        // give no usable one. The first corner is often the place where the agent already stands.
        if (legLeft > 1e-4f)
        {
            direction = ahead / legLeft;
            isFacing = false;
        }
    }
};

namespace
{
std::vector<NavAgent*> walking; // and some that have just stopped
} // namespace

static const NamedComponent<NavAgent> named("NavAgent");

NavAgent::NavAgent() : walk(std::make_unique<Walk>()) {}

NavAgent::~NavAgent()
{
    // The list holds bare pointers, so a listed agent has to take itself out before it is gone.
    if (walk->isListed)
        std::erase(walking, this);
}

void NavAgent::Describe(Fields<NavAgent>& fields)
{
    fields("speed", &NavAgent::speed)("acceleration", &NavAgent::acceleration)("turningSpeed", &NavAgent::turningSpeed);
    fields("radius", &NavAgent::radius)("height", &NavAgent::height)("above", &NavAgent::above)("braking", &NavAgent::braking);
}

void NavAgent::CopyFrom(const Component& original, const CloneMap& copies)
{
    Component::CopyFrom(original, copies);
    const auto& other = static_cast<const NavAgent&>(original);
    areaMask = other.areaMask;
    enabled = other.enabled;
}

void NavAgent::SetEnabled(bool isOn)
{
    enabled = isOn;
    if (!enabled)
        OnDisable();
}

void NavAgent::OnDisable()
{
    ResetPath();
    walk->isStopped = false;
}

bool NavAgent::CanWalk() const
{
    return enabled && IsActive();
}

bool NavAgent::IsOnMesh() const
{
    Vec3 found;
    return CanWalk() && Navigation::Nearest(Object().Position(), Navigation::Reach, areaMask, found);
}

// True also for a way that leads only part of the distance, since any corner is enough. A stopped
// agent gets its way but stays stopped until SetStopped(false) lists it again.
bool NavAgent::SetDestination(Vec3 point)
{
    ResetPath();
    Vec3 found;
    if (!CanWalk() || !Navigation::Nearest(point, Navigation::Reach, areaMask, found))
        return false;
    walk->destination = found;
    FindWay();
    walk->hasDestination = HasPath(); // there may be no mesh where it stands
    // FindWay marks an agent without a way as lost, which would make Step try again every frame. A
    // refused destination is not to be retried.
    walk->isLost = false;
    GoOn();
    return walk->hasDestination;
}

void NavAgent::FindWay()
{
    Walk& w = *walk;
    w.Remember(Object());
    Navigation::FindWay(w.place, w.destination, areaMask, w.corners);
    w.isLost = w.corners.empty();
    w.next = 0;
    w.wayLeft = 0;
    // The sum starts at the agent, not at the first corner: standing at x = 0 with corners at x =
    // 0, 2 and 5 it is 0 + 2 + 3 = 5.
    for (size_t i = 0; i < w.corners.size(); ++i)
        w.wayLeft += FlatDistance(i ? w.corners[i - 1] : w.place, w.corners[i]);
    if (HasPath())
        w.BeginLeg();
}

void NavAgent::GoOn()
{
    if (!walk->isListed && !walk->isStopped)
    {
        walk->isListed = true;
        walking.push_back(this);
    }
}

Vec3 NavAgent::Destination() const
{
    return walk->hasDestination ? walk->destination : Object().Position();
}

bool NavAgent::HasPath() const
{
    return walk->next < walk->corners.size();
}

void NavAgent::SetStopped(bool stopped)
{
    if (!CanWalk())
        return;
    walk->isStopped = stopped;
    GoOn();
}

bool NavAgent::IsStopped() const
{
    return walk->isStopped;
}

void NavAgent::ResetPath()
{
    walk->corners.clear();
    walk->next = 0;
    walk->wayLeft = 0;
    walk->hasDestination = walk->isLost = false;
}

void NavAgent::Warp(Vec3 point)
{
    Vec3 found;
    if (!Navigation::Nearest(point, Navigation::Reach, areaMask, found))
        return;
    ResetPath();
    Object().SetPosition(found + Vec3(0, above, 0));
}

Vec3 NavAgent::Velocity() const
{
    return HasPath() && !walk->isStopped ? walk->direction * walk->speed : Vec3(0);
}

float NavAgent::RemainingDistance() const
{
    return walk->wayLeft;
}

// Returns whether the agent stays listed. isListed has to change together with that answer, or
// GoOn would list an agent twice or not at all.
bool NavAgent::Step(float seconds)
{
    Walk& w = *walk;
    if ((!HasPath() && !w.isLost) || w.isStopped)
    {
        w.speed = 0;
        return w.isListed = false;
    }
    SceneObject& object = Object();
    bool mayTurn = true;
    if (object.PlaceVersion() != w.version)
    {
        const Vec3 place = w.place;
        const Quat turn = w.turn;
        w.Remember(object);
        // If somebody else turned the object, that turn stands for this frame, and the agent turns
        // back towards its leg from the next one on.
        mayTurn = w.turn == turn;
        w.isFacing &= mayTurn;
        if (w.place != place)
        {
            w.isLost = true;
            return true; // whoever moves it wins; it walks on once it is let go
        }
    }
    if (w.isLost)
    {
        // Reached once the place has stayed the same for a frame. Where no way is found the agent
        // remains listed and asks again in the next frame.
        FindWay();
        if (w.isLost)
            return true;
    }

    w.speed = std::min(speed, w.speed + acceleration * seconds);
    // Braking to rest within the way left allows a speed of sqrt(2 * acceleration * wayLeft): with
    // acceleration 8 and 1 left that is 4, so a speed of 5 drops to 4. The lower bound of
    // acceleration * seconds keeps the agent from creeping ever slower without arriving.
    if (braking && w.speed * w.speed > 2 * acceleration * w.wayLeft)
        w.speed = std::min(w.speed, std::max(std::sqrt(2 * acceleration * std::max(w.wayLeft, 0.f)), acceleration * seconds));
    float step = w.speed * seconds;
    w.wayLeft -= step;
    // One step can pass several corners. With a step of 0.5 and 0.2 left of the leg, 0.3 goes into
    // the next leg. At the last corner the rest is dropped, so the agent ends exactly there.
    while (step >= w.legLeft)
    {
        step -= w.legLeft;
        w.place = w.corners[w.next++];
        if (!HasPath())
        {
            w.wayLeft = step = 0;
            break;
        }
        w.BeginLeg();
    }
    w.legLeft -= step;
    w.place += w.direction * step;
    object.SetPosition({w.place.x, above, w.place.z});
    if (!w.isFacing && mayTurn)
        Turn(seconds);
    w.Remember(object);
    return true;
}

void NavAgent::Turn(float seconds)
{
    const float yaw = YawOf(Object().Forward()), wanted = YawOf(walk->direction);
    // The remainder picks the shorter way round: from 350 to 10 degrees it gives 20, not -340. If
    // at most 5 are allowed in this frame, the agent turns to 355.
    const float most = turningSpeed * seconds, turn = std::remainder(wanted - yaw, 360.f);
    walk->isFacing = std::abs(turn) <= most;
    Object().SetWorldTurn(::Turn({0, walk->isFacing ? wanted : yaw + std::copysign(most, turn), 0}));
}

void Navigation::UpdateAgents()
{
    const float seconds = Clock::FrameTime();
    if (seconds > 0)
        std::erase_if(walking, [seconds](NavAgent* agent) { return !agent->Step(seconds); });
}
