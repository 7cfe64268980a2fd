// The full hospital with its widgets, effects and HUD, drawn at 720 x 1280 by whatever draws here. Aims for the software renderer
// on 8 cores: 0.3 s to the first picture, 25 ms a frame while the view rests or moves, 33 ms while it zooms, 250 MB.
#include "FullHospital.h"

#include "core/MainCameraCtrl.h"
#include "engine/time/Waiting.h"

#include <sys/resource.h>

namespace
{
void FirstPicture(benchmark::State& state)
{
    FrameTimes times;
    for (auto _ : state)
        times.Take(
            []
            {
                Waiting::isPretended = true;
                FullHospital::OpenScreen();
                FullHospital::Start();
                for (int i = 0; i < 3; ++i) // the loading page is seen in the third
                    FullHospital::Frame();
            });
    times.Report(state);
}

// There and back, as far as a player zooms in one go.
void Draw(benchmark::State& state, Vec3 step, float growth)
{
    constexpr int Way = 15; // frames
    if (!FullHospital::OpenScreen())
        return state.SkipWithError("nothing to draw with");
    FullHospital::Fill();
    Waiting::isPretended = false;
    for (int i = 0; i < 30; ++i) // the first ones make what is kept
        FullHospital::Frame();
    Waiting::isPretended = true;
    Camera& camera = *MainCameraMgr::GetInstance().MainCamera;
    FrameTimes times;
    int frames = 0;
    for (auto _ : state)
    {
        const float direction = frames++ / Way % 2 ? -1 : 1;
        camera.Object().SetPosition(camera.Object().Position() + step * direction);
        camera.size += growth * direction;
        times.Take(FullHospital::Frame);
    }
    times.Report(state);
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    state.counters["peak MB"] = double(usage.ru_maxrss) / 1024;
}

void OnAllCores(benchmark::internal::Benchmark* measured)
{
    measured->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
}

const Vec3 Pan(0.2f, 0, 0.1f);
} // namespace

BENCHMARK(FirstPicture)->Name("drawing/first picture")->Apply(OnAllCores)->Iterations(1);
BENCHMARK_CAPTURE(Draw, , Vec3(0), 0)->Name("drawing/resting")->Apply(OnAllCores)->Iterations(60);
BENCHMARK_CAPTURE(Draw, , Pan, 0)->Name("drawing/panning")->Apply(OnAllCores)->Iterations(60);
BENCHMARK_CAPTURE(Draw, , Vec3(0), -0.2f)->Name("drawing/zooming")->Apply(OnAllCores)->Iterations(60);
