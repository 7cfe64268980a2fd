// The whole hospital with people in it: a frame without drawing. Aim: 0.2 ms.
#include "BusyHospital.h"

#include <benchmark/benchmark.h>

namespace
{
void Frame(benchmark::State& state)
{
    OpenBusyHospital();
    for (auto _ : state)
        World::Frame();
}
} // namespace

BENCHMARK(Frame)->Name("frame of the hospital")->Unit(benchmark::kMicrosecond);
