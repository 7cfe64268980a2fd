// Whether somebody waits for the next frame. Then it is better in time than complete: the picture may be finished later, and so
// may a save. With stepped clocks nobody does, and what a frame leaves behind does not depend on how quick the machine is.
#pragma once

#include "engine/time/Clock.h"

namespace Waiting
{
inline bool isPretended = false; // for measurements: a player for whom no frame is late

inline bool ForFrames()
{
    return !Clock::IsStepped() || isPretended;
}
} // namespace Waiting
