// Looks at the world without perspective.
#pragma once

#include "engine/Math.h"

struct View
{
    Vec3 centre{0}, right{1, 0, 0}, up{0, 1, 0}, toEye{0, 0, -1};
    Vec2 half{1}; // of what is seen, in units

    // Upright, from the side of toEye.
    static View From(Vec3 toEye, Vec3 centre, Vec2 half);
    Mat4 ToClip(float deep) const; // what is nearer than "deep" to the centre lands between -1 and 1
    bool Sees(Vec4 ball) const;    // a piece of it, at least
};

// The world as one endless picture, of which a camera that does not turn sees now this part and now that one. The middle of the
// world lies at the lower left corner of pixel (0, 0).
struct Sheet
{
    Vec3 right{1, 0, 0}, up{0, 1, 0}, toEye{0, 0, -1};
    float pixelsPerUnit = 1;

    struct Part
    {
        glm::ivec2 corner{0}, size{0};
        glm::ivec2 End() const { return corner + size; }
        bool operator==(const Part&) const = default;
    };
    Part Around(Vec3 centre, glm::ivec2 size) const;
    Part Of(Vec4 ball) const;
    View ViewOf(const Part& part) const;
    bool operator==(const Sheet&) const = default;
};
