// The clocks of the game. Without a window, or at speed, all of them step by one frame, however long it took to compute.
#pragma once

#include <cstdint>

// Local or universal date-time, counted in ticks of 100 ns since the start of the year 1.
using Ticks = int64_t;

constexpr Ticks TicksPerSecond = 10'000'000;
constexpr Ticks TicksPerDay = 86'400 * TicksPerSecond;

namespace Clock
{
constexpr int FramesPerSecond = 30;

double GameTime(); // seconds of play; stands while the time scale is 0
float FrameTime(); // seconds of play in this frame; at most a third of a second
int64_t Frame();   // frames begun since the start
double RealTime(); // seconds since the start, whatever the time scale
Ticks Now();       // local wall clock
Ticks UtcNow();

float TimeScale();
void SetTimeScale(float scale);

// From now on every clock steps by 1/30 s a frame; the wall clock starts at the given moment (0: now).
void StepFromNow(Ticks start = 0);
bool IsStepped();
void SetNow(Ticks now); // the wall clock jumps, as after a long absence

void BeginFrame(); // called by the frame alone
} // namespace Clock

namespace Calendar
{
struct Date
{
    int year, month, day;
    bool operator==(const Date&) const = default;
};

Ticks FromDate(int year, int month, int day, int hour = 0, int minute = 0, double second = 0);
Date DateOf(Ticks moment);
Ticks Midnight(Ticks moment, int daysOn = 0); // the start of that day, or of one some days on
int WeekDay(Ticks moment);                    // Monday is 0
int DayOfYear(Ticks moment);                  // from 0
int SecondOfDay(Ticks moment);
} // namespace Calendar
