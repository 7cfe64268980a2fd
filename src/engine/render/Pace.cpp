#include "engine/render/Pace.h"

#include <algorithm>

namespace
{
constexpr std::chrono::milliseconds Late(37);
constexpr int LateBeforeHurry = 3, LateBeforeSaving = 30; // frames in a row
constexpr int HurriedFrames = 1800;                       // so that a slow machine does not stumble at the start of every zoom
constexpr int SettlingFrames = 45;                        // enough to smooth a whole view bit by bit
} // namespace

Effort Pace::Next(std::chrono::nanoseconds sinceLastFrame, bool viewRests)
{
    const bool isLate = sinceLastFrame > Late;
    stumbled = isLate ? stumbled + 1 : 0;
    hurried = stumbled >= LateBeforeHurry ? HurriedFrames : std::max(hurried - 1, 0);
    settling = viewRests ? std::max(settling - 1, 0) : SettlingFrames;
    late = isLate && viewRests ? late + 1 : 0;
    inTime = isLate ? 0 : inTime + 1;
    if (late == LateBeforeSaving && saved < 2)
    {
        ++saved;
        late = 0;
        patience *= 2;
    }
    else if (inTime == patience && saved > 0)
    {
        --saved;
        inTime = 0;
    }
    return {.hurry = hurried > 0 || (drawsWithProcessor && settling > 0), .lightShadows = saved > 0, .roughEdges = saved > 1};
}
