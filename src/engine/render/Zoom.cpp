#include "engine/render/Zoom.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace
{
constexpr float Unnoticed = 0.0005f; // less than half a pixel at the edge of the screen
constexpr float FramesServed = 4;    // by a new scale, at the speed of the moment
constexpr float MostRoom = 0.17f;    // share by which it is smaller than the wanted one
constexpr float Leeway = 1.5f;       // so that a zoom that slows down keeps it
} // namespace

float Zoom::Next(float wantedScale, bool hurry)
{
    const float change = wantedScale / std::exchange(wantedBefore, wantedScale) - 1;
    const float speed = std::min(std::abs(change), std::exchange(speedBefore, std::abs(change))); // a single leap is no zoom
    const float room = std::min(FramesServed * speed, MostRoom), stretch = wantedScale / scale;
    isUnderWay = hurry && room > Unnoticed;
    if (std::abs(stretch - 1) < Unnoticed)
        return 1;
    if (!isUnderWay)
        scale = wantedScale;
    else if (stretch < 1 || stretch > 1 + Leeway * room)
        scale = change < 0 ? wantedScale / (1 + room) : wantedScale;
    return wantedScale / scale;
}
