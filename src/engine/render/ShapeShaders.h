// How the light falls on the toys of the world.
#pragma once

#include "engine/render/Shader.h"

namespace ShapeShaders
{
// Full sun is brighter than white. What is kept is darker by this, or shadows on it would come out wrong.
constexpr float KeptShare = 0.875f;
constexpr float ShadeReach = 0.28f; // how far a soft patch goes beyond its footprint, in units

// Variants of the main one; they are added up.
enum Variant
{
    Plain = 0,
    Tiled = 1,        // floors
    SunInAlpha = 2,   // the alpha of a pixel says how much of its light comes from the sun
    TwoShadows = 4,   // one from what stands still, one from what moves
    LightShadows = 8, // one reading in place of four
    Count = 16
};
const Shader& ForShapes(int variant);
const Shader& ForShades(); // soft patches under whatever stands on a floor
const Shader& ForSun();    // depth alone

// For the screen: the kept picture of what stands still, with shadows of what moves, and that itself; see LivePicture.
const Shader& ForKept(bool shadowed, bool light);
const Shader& ForLive();
} // namespace ShapeShaders
