// The whole hospital with people in it: a frame without drawing, and with it at normal zoom on whatever draws here.
#include "../tests/Crowd.h"

#include "app/HospitalPlan.h"
#include "engine/device/Device.h"
#include "engine/device/Window.h"
#include "engine/render/Renderer.h"
#include "engine/time/Clock.h"

#include <benchmark/benchmark.h>

namespace
{
void OpenHospital()
{
    static const bool open = []
    {
        Clock::StepFromNow(Calendar::FromDate(2026, 5, 18, 10));
        DataFolder::Set("/tmp/sunny-ward-bench");
        Device::SetScreenSize({720, 1280});
        RegisterHospitalScene();
        Scenes::Load("test02");
        for (int i = 0; i < 60; ++i)
            World::Frame();
        InviteCrowd(80, {{0, 0, 10}, {14, 0, 24}}); // in view, at first
        return true;
    }();
    benchmark::DoNotOptimize(open);
}

void Frame(benchmark::State& state)
{
    OpenHospital();
    for (auto _ : state)
        World::Frame();
}
BENCHMARK(Frame)->Unit(benchmark::kMicrosecond);

void DrawnFrame(benchmark::State& state)
{
    if (!Window::OpenHidden({720, 1280}) || !Renderer::Open())
        return state.SkipWithError("nothing to draw with");
    OpenHospital();
    for (auto _ : state)
    {
        World::Frame(Renderer::DrawFrame);
        Window::Show();
    }
}
BENCHMARK(DrawnFrame)->Unit(benchmark::kMillisecond)->UseRealTime();
} // namespace
