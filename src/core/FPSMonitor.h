// Notices when the game has been slow for a while.
#pragma once

#include "core/Singleton.h"
#include "engine/time/Timers.h"

class FPSMonitor : public Singleton<FPSMonitor>
{
public:
    void Init() override;
    void Start(); // and looks back after 5 seconds
    void Stop();
    int FPS() const;

private:
    void Update();
    void Finish();

    float deltaTime = 0; // smoothed
    float monitorTime = 3;
    double startTime = 0;
    bool runing = false;
    float lowFPSTime = 0; // seconds at 24 frames or less, over the whole run
    Subscription iDisposable;
};

// A smoothed meter that can be switched on.
class QualityMgr : public Singleton<QualityMgr>
{
public:
    void Init() override;
    void StartMonitoring() { monitoring = true; }
    void StopMonitoring() { monitoring = false; }

private:
    void Monitoring();
    float deltaTime = 0, fps = 0;
    bool monitoring = false;
};
