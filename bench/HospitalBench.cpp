// The full hospital without drawing. Aims: 0.1 ms a frame, in the twelfth hour as in the first, and no frame over 5 ms.
#include "FullHospital.h"

#include "engine/time/Waiting.h"
#include "hospital/player/PlayerMgr.h"

namespace
{
constexpr int Hour = 3600 * Clock::FramesPerSecond;

void Play()
{
    FullHospital::Frame();
    // Once per second of play, as in Fill, or pages that open by themselves would pile up.
    if (Clock::Frame() % Clock::FramesPerSecond == 0)
        FullHospital::ClosePages();
}

void FrameOfHour(benchmark::State& state, int hour)
{
    FullHospital::Fill();
    // Clock::Frame counts from the start of the process, so Fill and earlier measurements are part
    // of the way: hour 12 plays on to frame 11 * Hour, while hour 1 has a limit of 0 and plays
    // nothing here.
    while (Clock::Frame() < (hour - 1) * Hour)
        Play();
    Waiting::isPretended = true;
    FrameTimes times;
    for (auto _ : state)
        times.Take(Play);
    Waiting::isPretended = false;
    times.Report(state);
    state.counters["people"] = FullHospital::People();
}

void Record(benchmark::State& state, void (PlayerMgr::*work)())
{
    FullHospital::Fill();
    // Gives the loading measurement a record of the full hospital to read.
    PlayerMgr::GetInstance().SaveData();
    for (auto _ : state)
        (PlayerMgr::GetInstance().*work)();
}
} // namespace

// The fixed count makes the measured stretch exactly one hour of play.
BENCHMARK_CAPTURE(FrameOfHour, , 1)->Name("playing/first hour")->Iterations(Hour)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(FrameOfHour, , 12)->Name("playing/twelfth hour")->Iterations(Hour)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Record, , &PlayerMgr::SaveData)->Name("playing/saving")->Iterations(50)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Record, , &PlayerMgr::InitOrLoadData)->Name("playing/loading")->Iterations(50)->Unit(benchmark::kMillisecond);
