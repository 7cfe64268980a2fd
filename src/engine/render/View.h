// A look at the world without perspective.
#pragma once

#include "engine/Math.h"

struct View
{
    Vec3 centre{0}, right{1, 0, 0}, up{0, 1, 0}, toEye{0, 0, -1};
    Vec2 half{1}; // of what is seen, in units

    // Upright, from the side of toEye.
    static View From(Vec3 toEye, Vec3 centre, Vec2 half);
    Mat4 ToClip(float deep) const; // what is nearer than "deep" to the centre lands between -1 and 1
    Vec2 OnPlane(Vec3 point) const { return {glm::dot(right, point - centre), glm::dot(up, point - centre)}; }
};
