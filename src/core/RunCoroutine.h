// Runs routines over several frames for whoever is no component. Nothing in the game uses it.
#pragma once

#include "core/Singleton.h"
#include "engine/time/Timers.h"

class RunCoroutine : public SingletonMonoSelfAdd<RunCoroutine>
{
public:
    // The routine ends with the kept object, which lives as long as the process.
    static Subscription Run(const std::function<void(Routine&)>& steps)
    {
        Routine routine{Owner(GetInstance("RunCoroutine"))};
        steps(routine);
        return routine.Start();
    }
    static void Stop(Subscription routine) { routine.Cancel(); }
};
