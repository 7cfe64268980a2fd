// Drawing the hospital with eighty people in one view, at 720 x 1280, with whatever draws here: while the view rests, moves and
// changes its size. Aim for the software renderer on 8 cores: 33 ms while it rests. When frames keep coming late the picture
// becomes less fine, as in the game.
#include "BusyHospital.h"

#include "engine/device/Window.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"

#include <benchmark/benchmark.h>

namespace
{
void Draw(benchmark::State& state, Vec3 step, float growth)
{
    static const bool canDraw = Window::OpenHidden({720, 1280}) && Renderer::Open();
    if (!canDraw)
        return state.SkipWithError("nothing to draw with");
    OpenBusyHospital();
    const auto frame = []
    {
        World::Frame(Renderer::DrawFrame);
        Window::Show();
    };
    for (int i = 0; i < 100; ++i) // the first ones make what is kept, and find the effort that this machine can bear
        frame();
    Camera& camera = *Camera::Main();
    const Vec3 place = camera.Object().Position();
    const float size = camera.size;
    int frames = 0;
    for (auto _ : state)
    {
        const float way = float(++frames % 60 < 30 ? frames % 30 : 30 - frames % 30); // there and back
        camera.Object().SetPosition(place + step * way);
        camera.size = size + growth * way;
        frame();
    }
    camera.Object().SetPosition(place);
    camera.size = size;
}
} // namespace

BENCHMARK_CAPTURE(Draw, resting view, Vec3(0), 0)->Unit(benchmark::kMillisecond)->UseRealTime()->MinTime(2);
BENCHMARK_CAPTURE(Draw, moving view, Vec3(0.2f, 0, 0.1f), 0)->Unit(benchmark::kMillisecond)->UseRealTime()->MinTime(2);
BENCHMARK_CAPTURE(Draw, growing view, Vec3(0), 0.1f)->Unit(benchmark::kMillisecond)->UseRealTime()->MinTime(2);
