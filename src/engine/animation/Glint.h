// Sparks on the gold star of furniture at its highest level. They belong to the piece: nobody stops them, as effects can be.
#pragma once

#include "engine/render/Drawable.h"

class Glint : public Drawable
{
public:
    void Collect(ShapeList& shapes, Vec3 toEye) override;
    uint64_t ShapesVersion() override;
    Vec4 Reach() const override;
};
