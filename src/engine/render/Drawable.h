// Whatever shows shapes in the world: people, furniture, effects, walls.
#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/render/Shapes.h"

#include <memory>

class Drawable : public Component
{
public:
    Drawable();
    ~Drawable() override;

    // Adds what it looks like now, in world units. Called while the object is active, and only after the version has changed.
    virtual void Collect(ShapeList& shapes, Vec3 toEye) = 0;
    // Another number whenever Collect would add something else than before: a new place, pose, level, colour or switch. Asked in
    // every frame, so it must be cheap. What keeps its number counts as standing still and is hardly drawn again.
    virtual uint64_t ShapesVersion() = 0;
    // A ball that holds all of it: its middle in the world and, as w, its radius. Outside the view nothing is collected.
    virtual Vec4 Reach() const = 0;

    // Whether it is expected to stay as it is when a scene begins. All others have to prove it.
    virtual bool StandsStill() const { return false; }

    static const std::vector<Drawable*>& All(); // active or not

private:
    friend class Cast;
    struct Sight;
    std::unique_ptr<Sight> sight; // what the renderer remembers of it
};
