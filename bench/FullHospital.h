// The real game with every room, all furniture at its last level, all staff and as many patients as come.
#pragma once

#include <benchmark/benchmark.h>

#include <vector>

namespace FullHospital
{
bool OpenScreen(); // 720 x 1280, with whatever draws here; before anything is drawn
void Start();      // the program's first steps
void Load();       // from there until the loading page has gone
void Fill();       // all of that, and ten minutes of play; once in a process

void Frame(); // drawn to its last pixel when there is a screen
void ClosePages();
int People();
} // namespace FullHospital

// The times of single frames. On a busy machine those of the processor say more than the clock's.
class FrameTimes
{
public:
    void Take(void (*frame)());
    void Report(benchmark::State& state) const; // in milliseconds

private:
    int frames = 0;
    // Seconds. Own: the work of the game's thread; all: that of all threads; else by the clock, with all waiting.
    double own = 0, slowestOwn = 0, slowestAll = 0, slowest = 0;
};
