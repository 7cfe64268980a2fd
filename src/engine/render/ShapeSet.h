// Ready shapes that an object wears: walls, floors, texts that stand in the scene, decoration.
#pragma once

#include "engine/render/Drawable.h"
#include "engine/render/Shapes.h"

#include <memory>

class ShapeSet : public Drawable
{
public:
    void Set(ShapeList newShapes); // in the object's own units
    const ShapeList& Shapes() const { return *shapes; }

    void Collect(ShapeList& into, Vec3 toEye) override;
    uint64_t ShapesVersion() override;
    Vec4 Reach() const override;
    bool StandsStill() const override { return true; }
    void CopyFrom(const Component& original, const CloneMap& copies) override;

private:
    std::shared_ptr<const ShapeList> shapes = std::make_shared<ShapeList>(); // copies of the object share it
    Vec4 reach{0};                                                           // in the object's own units
    uint32_t version = 0;
};
