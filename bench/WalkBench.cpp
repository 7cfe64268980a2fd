// People walking between random places of the hospital, through rooms and doors that open for them: a whole frame of the engine
// without drawing. Aim: 0.03 ms a frame for 100 people, and no steeper for more.
#include "app/plan/HospitalNavigation.h"
#include "engine/assets/Assets.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"

#include <benchmark/benchmark.h>

#include <random>

namespace
{
// Filled by Walk, which also puts the navigation into use. Search draws from both and is therefore
// registered after it.
std::vector<Vec3> places;
// Has its default seed, so each process draws the same sequence.
std::minstd_rand chance;
int64_t arrivals = 0, openings = 0;

// Walks to a random place and, once there, picks the next, so the crowd never settles and the load
// stays even.
class Walker : public Component
{
public:
    void OnCreate() override
    {
        agent = &GetOrAdd<NavAgent>();
        agent->speed = 2;
        agent->acceleration = 20;
        // Every area except the one that cannot be walked on.
        agent->areaMask = ~Navigation::MaskOf({"Not Walkable"});
        GetOrAdd<Collider>().SetCapsule(Collider::Role::Body, {0, 0.3f, 0}, 0.3f, 1);
        GoSomewhere();
    }
    void OnLateFrame() override
    {
        // Height is left out, and a small distance counts as arrival, since an agent need not stop
        // exactly on the point.
        if (FlatDistance(Object().Position(), agent->Destination()) > 0.15f)
            return;
        ++arrivals;
        GoSomewhere();
    }

private:
    void GoSomewhere() { agent->SetDestination(places[chance() % places.size()]); }
    NavAgent* agent = nullptr;
};

// Counts who is in its trigger and moves only for the first to enter and the last to leave. With
// two people the count goes 1, 2, 1, 0, and the leaves slide at the first 1 and at 0.
class SlidingDoor : public Component
{
public:
    void OnTriggerEnter(SceneObject&) override
    {
        if (++inside == 1)
            Slide(1);
    }
    void OnTriggerExit(SceneObject&) override
    {
        if (--inside == 0)
            Slide(0);
    }

private:
    void Slide(float open)
    {
        // Closing counts as well, so one person passing alone adds two.
        ++openings;
        for (const float side : {1.f, -1.f})
        {
            SceneObject& leaf = *Object().Child(side > 0 ? 0 : 1);
            // Ends a slide still under way, or two tweens would pull at the same leaf when the
            // door turns back.
            Tweens::Stop(leaf);
            // The leaves rest at 0.5 and -0.5 and stand open at 1.5 and -1.5.
            Tweens::LocalMoveTo(leaf, Tweens::Axis::X, side * (0.5f + open), 0.2f);
        }
    }
    int inside = 0;
};

void MakeVolumes(const Json& hospital)
{
    const auto place = [](const Json& at) { return Vec3(at[0].AsFloat(), at[1].AsFloat(), at[2].AsFloat()); };
    // Sizes have their height last in the document: [4, 6, 3] becomes 4 wide, 3 high and 6 deep.
    const auto upright = [](const Json& size) { return Vec3(size[0].AsFloat(), size[2].AsFloat(), size[1].AsFloat()); };
    for (const Json& department : hospital["departments"].Elements())
    {
        SceneObject& room = World::Create("room");
        room.SetPosition(place(department["tap"]["at"]));
        room.Add<Collider>().SetBox(Collider::Role::Volume, {0, 0, 0}, upright(department["tap"]["size"]));
        for (const Json& plan : department["doors"].Elements())
        {
            SceneObject& door = World::Create("door");
            // Slide finds the leaves by index, so Left has to be made before Right.
            World::Create("Left", &door);
            World::Create("Right", &door);
            door.SetPosition(place(plan["at"]));
            door.SetLocalDegrees({0, plan["yaw"].AsFloat(), 0});
            const Json& trigger = plan["trigger"];
            door.Add<Collider>().SetBox(Collider::Role::Volume, place(trigger["centre"]), upright(trigger["size"]));
            door.Add<SlidingDoor>();
        }
    }
}

void Walk(benchmark::State& state)
{
    const Json& hospital = Assets::Document("hospital.json");
    Clock::StepFromNow();
    Navigation::Use(Navigation::Build(HospitalNavigation(hospital)));
    places.clear();
    // Points at z = -11 or below are left out; the others are put on the ground at height 0.
    for (const Json& point : hospital["points"].Elements())
        if (const Vec3 at(point["at"][0].AsFloat(), 0, point["at"][2].AsFloat()); at.z > -11)
            places.push_back(at);
    // Walk runs for each crowd size, and repeatedly while the library looks for a count of
    // iterations; people left from the run before would add to the load.
    World::ClearScene();
    MakeVolumes(hospital);
    for (int i = 0; i < state.range(0); ++i)
    {
        SceneObject& person = World::Create("person");
        person.SetLocalScale(Vec3(2));
        person.SetPosition(places[chance() % places.size()]);
        person.Add<Walker>();
    }
    for (int i = 0; i < 300; ++i) // until they are on their way
        World::Frame();

    // What happened during the warm-up does not belong to the averages.
    arrivals = openings = 0;
    for (auto _ : state)
        World::Frame();
    // Divided by the iterations: 50 arrivals in 1000 frames show as 0.05.
    state.counters["arrivals"] = benchmark::Counter(double(arrivals), benchmark::Counter::kAvgIterations);
    state.counters["doors"] = benchmark::Counter(double(openings), benchmark::Counter::kAvgIterations);
}
BENCHMARK(Walk)->Arg(100)->Arg(400)->Arg(1600)->Unit(benchmark::kMillisecond);

void Search(benchmark::State& state)
{
    std::vector<Vec3> way;
    for (auto _ : state)
        Navigation::FindWay(places[chance() % places.size()], places[chance() % places.size()], Navigation::AllAreas, way);
}
BENCHMARK(Search)->Unit(benchmark::kMicrosecond);
} // namespace
