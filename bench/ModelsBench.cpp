// What 80 walking people cost: their clips alone, as in runs that nobody watches, and their shapes as the renderer takes them.
// Aim: a few microseconds for the clips, 0.2 ms for the shapes.

#include "engine/animation/Animator.h"
#include "engine/animation/Model.h"
#include "engine/assets/Assets.h"
#include "engine/objects/World.h"
#include "engine/time/Clock.h"

#include <benchmark/benchmark.h>

namespace
{
std::vector<Model*> crowd;

void InviteCrowd(const benchmark::State&)
{
    Clock::StepFromNow();
    for (int i = 0; i < 80; ++i)
    {
        SceneObject& person = *Pools::Take("Prefab/Role/Npc_" + std::to_string(12 + i % 20));
        person.Get<Animator>()->SetAction(2);
        crowd.push_back(person.Get<Model>());
    }
}

void SendCrowdHome(const benchmark::State&) // or the next measurement would pay for them
{
    for (Model* model : std::exchange(crowd, {}))
        Pools::Return(&model->Object());
}

void ClipsOfCrowd(benchmark::State& state)
{
    for (auto _ : state)
        World::Frame();
}

void ShapesOfCrowd(benchmark::State& state)
{
    ShapeList shapes;
    for (auto _ : state)
    {
        Animator::UpdateAll();
        shapes.Clear();
        for (Model* model : crowd)
            model->Collect(shapes, {0, 0.766f, -0.643f});
    }
}
} // namespace

BENCHMARK(ClipsOfCrowd)->Setup(InviteCrowd)->Teardown(SendCrowdHome)->Name("clips of 80 people")->Unit(benchmark::kMicrosecond);
BENCHMARK(ShapesOfCrowd)->Setup(InviteCrowd)->Teardown(SendCrowdHome)->Name("shapes of 80 people")->Unit(benchmark::kMicrosecond);
