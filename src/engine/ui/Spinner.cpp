/*
 * Adds each frame's share of a turn and sets the object's angle from the sum.
 */
#include "engine/ui/Spinner.h"

#include "engine/time/Clock.h"

#include <cmath>

void Spinner::OnFrame()
{
    share = std::fmod(share + Clock::FrameTime() / seconds, 1.f);
    Object().SetLocalDegrees({0, 0, -360 * share});
}
