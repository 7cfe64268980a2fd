// The whole hospital with people in it: a frame without drawing. Aim: 0.2 ms.
#include "BusyHospital.h"

#include "../tests/game/hospital/FinishedRecord.h"

#include <benchmark/benchmark.h>

namespace
{
void Frame(benchmark::State& state)
{
    OpenBusyHospital();
    for (auto _ : state)
        World::Frame();
}

void Load(benchmark::State& state)
{
    OpenBusyHospital();
    FinishRecord();
    PlayerMgr::GetInstance().SaveData();
    for (auto _ : state)
        PlayerMgr::GetInstance().InitOrLoadData();
}
} // namespace

BENCHMARK(Frame)->Name("frame of the hospital")->Unit(benchmark::kMicrosecond);
BENCHMARK(Load)->Name("loading a finished hospital")->Unit(benchmark::kMicrosecond);
