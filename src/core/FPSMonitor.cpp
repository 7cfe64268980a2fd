/*
 * Smooths the frame time while a run is on and adds up the time spent at a low rate. Start sets a
 * timer that ends in Finish, which sends the warning and starts the next run only if enough slow
 * time has gathered. QualityMgr smooths in the same way, but late in the frame and without judging
 * the result.
 */
#include "core/FPSMonitor.h"

#include "core/GameEvent.h"
#include "engine/time/Clock.h"

#include <climits>
#include <cmath>

void FPSMonitor::Init()
{
    Timers::EveryFrame(Owner::Process(),
        [this]
        {
            if (runing)
                Update();
        });
}

void FPSMonitor::Start()
{
    runing = true;
    startTime = Clock::GameTime();
    iDisposable = Timers::After(5, Owner::Process(), [this] { Finish(); });
}

void FPSMonitor::Stop()
{
    runing = false;
    iDisposable.Cancel();
}

int FPSMonitor::FPS() const
{
    const float rate = std::floor(1 / deltaTime); // endless while time stands
    return rate < float(INT_MAX) ? int(rate) : INT_MAX;
}

void FPSMonitor::Update()
{
    // Moves a tenth of the way to the newest frame: from 0, with frames of 0.05 s, it becomes
    // 0.005, then 0.0095.
    deltaTime += (Clock::FrameTime() - deltaTime) * 0.1f;
    // The rate is rounded down, so 24.9 still counts as slow.
    if (FPS() <= 24)
        lowFPSTime += Clock::FrameTime();
}

void FPSMonitor::Finish()
{
    // With monitorTime at 3, more than 1.8 slow seconds are needed.
    if (lowFPSTime / monitorTime <= 0.6f)
        return;
    Send<GameEvent::LowFpsWarning>();
    Start();
}

void QualityMgr::Init()
{
    Timers::Late(0, Owner::Process(),
        [this]
        {
            if (monitoring)
                Monitoring();
        });
}

void QualityMgr::Monitoring()
{
    deltaTime += (Clock::FrameTime() - deltaTime) * 0.1f;
    fps = 1 / deltaTime;
}
