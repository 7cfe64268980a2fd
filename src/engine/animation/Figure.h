// A model as it stands at one moment, ready to be drawn.
#pragma once

#include "engine/animation/Pose.h"

struct Look;

struct Figure
{
    const ModelData& model;
    std::vector<Mat4> joints; // in the world, the root first
    Vec3 toEye{0};            // zero: nobody to turn to
    const Look* look = nullptr;
    uint32_t hidden = 0; // joints, by bits; whatever hangs on them is hidden, too
    bool showsBody = true, showsExtras = true;

    // Its people look at the eye, unless the clip turns them as a whole.
    static Figure At(const ModelData& model, Pose pose, const Mat4& place, const ClipData* clip, Vec3 toEye);
    void AddTo(ShapeList& shapes) const;
    // What it is seen with in pictures and on stages; in the hospital the game hands things out itself.
    void AddHeld(ShapeList& shapes, const ClipData* clip) const;
    void AddShade(ShapeList& shapes, const Mat4& place) const;
};

// The soft dark patch that glues a thing to what it stands on.
void AddContactShade(ShapeList& shapes, const Mat4& place, Vec2 footprint, float strength, bool isRound = false);
