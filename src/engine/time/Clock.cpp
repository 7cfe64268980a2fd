/*
 * Holds the clocks in statics that BeginFrame moves on once a frame, so game time, real time and
 * frame number stand still within a frame. The wall clock is read from the system at each call,
 * unless the clocks are stepped; then it too moves in BeginFrame alone. Calendar is plain
 * arithmetic on ticks and touches none of this state.
 */
#include "engine/time/Clock.h"

#include <algorithm>
#include <chrono>
#include <ctime>

namespace
{
using std::chrono::steady_clock;

constexpr Ticks TicksAt1970 = 719'162 * TicksPerDay;
constexpr float LongestFrame = 1 / 3.f; // after a stall the game goes on as if it had been short

int64_t frame = 0;
double gameTime = 0, realTime = 0;
float frameTime = 0, timeScale = 1;
bool stepped = false;
Ticks steppedNow = 0, jumped = 0; // jumped: how far the wall clock was set from the system's
const steady_clock::time_point begin = steady_clock::now();

Ticks SystemUtc()
{
    const auto since1970 = std::chrono::system_clock::now().time_since_epoch();
    return TicksAt1970 + std::chrono::duration_cast<std::chrono::nanoseconds>(since1970).count() / 100;
}

Ticks LocalOffset(Ticks utc)
{
    // The offset is looked up for this very moment, since summer time changes it over the year.
    const std::time_t seconds = (utc - TicksAt1970) / TicksPerSecond;
    std::tm local{};
    localtime_r(&seconds, &local);
    return local.tm_gmtoff * TicksPerSecond;
}
} // namespace

double Clock::GameTime()
{
    return gameTime;
}
float Clock::FrameTime()
{
    return frameTime;
}
int64_t Clock::Frame()
{
    return frame;
}
double Clock::RealTime()
{
    return realTime;
}
float Clock::TimeScale()
{
    return timeScale;
}
void Clock::SetTimeScale(float scale)
{
    timeScale = scale;
}
bool Clock::IsStepped()
{
    return stepped;
}

Ticks Clock::Now()
{
    if (stepped)
        return steppedNow;
    const Ticks utc = SystemUtc();
    return utc + LocalOffset(utc) + jumped;
}

Ticks Clock::UtcNow()
{
    const Ticks now = Now();
    return now - LocalOffset(now);
}

void Clock::SetNow(Ticks now)
{
    if (stepped)
        steppedNow = now;
    else
        jumped += now - Now();
}

void Clock::StepFromNow(Ticks start)
{
    // Now() must be read before stepped is set, or it would return steppedNow itself.
    steppedNow = start ? start : Now();
    stepped = true;
}

void Clock::BeginFrame()
{
    ++frame;
    const double before = realTime;
    if (stepped)
    {
        realTime += 1. / FramesPerSecond;
        steppedNow += TicksPerSecond / FramesPerSecond;
    }
    else
        realTime = std::chrono::duration<double>(steady_clock::now() - begin).count();
    // The limit comes before the scale: a stall of 2 s counts as 1/3 s, and at scale 2 as 2/3 s.
    // Real time keeps the full 2 s.
    frameTime = std::min(float(realTime - before), LongestFrame) * timeScale;
    gameTime += frameTime;
}

Ticks Calendar::FromDate(int year, int month, int day, int hour, int minute, double second)
{
    using namespace std::chrono;
    const sys_days days = std::chrono::year(year) / std::chrono::month(month) / std::chrono::day(day);
    return TicksAt1970 + days.time_since_epoch().count() * TicksPerDay + (hour * 3600 + minute * 60) * TicksPerSecond +
           Ticks(second * double(TicksPerSecond));
}

Calendar::Date Calendar::DateOf(Ticks moment)
{
    using namespace std::chrono;
    // Going back to midnight first makes the division exact, so days before 1970 are not rounded
    // towards it.
    const year_month_day date = sys_days(days((Midnight(moment) - TicksAt1970) / TicksPerDay));
    return {int(date.year()), int(unsigned(date.month())), int(unsigned(date.day()))};
}

Ticks Calendar::Midnight(Ticks moment, int daysOn)
{
    return moment - moment % TicksPerDay + daysOn * TicksPerDay;
}

int Calendar::WeekDay(Ticks moment)
{
    // 1 January 1970 is day 719,162; the remainder by 7 is 3, a Thursday.
    return int(moment / TicksPerDay % 7); // the first day of the year 1 was a Monday
}

int Calendar::DayOfYear(Ticks moment)
{
    return int((Midnight(moment) - FromDate(DateOf(moment).year, 1, 1)) / TicksPerDay);
}

int Calendar::SecondOfDay(Ticks moment)
{
    return int(moment % TicksPerDay / TicksPerSecond);
}
