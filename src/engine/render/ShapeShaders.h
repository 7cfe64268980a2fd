// How the light falls on the toys of the world.
#pragma once

namespace ShapeShaders
{
extern const char* const corners;      // of everything seen
extern const char* const pixels;       // light, soft shadow, dark foot and edge, gloss, tiles
extern const char* const shadeCorners; // of the soft patches under whatever stands on a floor
extern const char* const shadePixels;
extern const char* const sunCorners; // of what throws a shadow
extern const char* const sunPixels;
} // namespace ShapeShaders
