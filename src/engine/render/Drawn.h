// Whatever the renderer shows of the world for as long as it is active: models, effects, signs.
#pragma once

#include "engine/objects/SceneObject.h"

struct ShapeList; // see Shapes.h

class Drawn : public Component
{
public:
    // Adds what it looks like now. Heads and sparkles turn to the eye.
    virtual void Collect(ShapeList& shapes, Vec3 toEye) = 0;
    // While it stays the same, Collect would add the same shapes as the last time.
    virtual uint32_t Version() = 0;
    // A ball in the world that holds all of it: its middle and, as w, its radius.
    virtual Vec4 Reach() const = 0;

    void OnEnable() override;
    void OnDisable() override;
    static const std::vector<Drawn*>& All(); // the active ones, in no order

private:
    size_t index = 0; // in that list
};
