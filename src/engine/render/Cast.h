// Who stands still and who moves among all that a camera could see.
#pragma once

#include "engine/render/Drawable.h"
#include "engine/render/View.h"

// What the renderer remembers of a drawable.
struct Drawable::Sight
{
    ShapeList shapes; // as last collected, for an eye in this direction
    Vec3 toEye{0};
    bool isCollected = false;
    uint64_t version = 0;
    Vec4 ball{0};     // holds all of it
    int stillFor = 0; // frames
    int patience = 2; // frames after which it counts as standing still; longer for what moves now and then, like a door
    bool stands = false;
};

class Cast
{
public:
    // Asks everybody on these layers how they are. What began or ceased to stand still since the last call has changed the
    // picture of all that stands.
    void Update(LayerMask layers);

    const std::vector<Drawable*>& Standing() const { return standing; }
    const std::vector<Drawable*>& Moving() const { return moving; }
    const std::vector<Vec4>& Changes() const { return changes; } // balls

    static const ShapeList& ShapesOf(Drawable& drawable, Vec3 toEye);
    static Vec4 BallOf(const Drawable& drawable) { return drawable.sight->ball; }

private:
    std::string scene = "none yet"; // whose things are known
    std::vector<Drawable*> standing, moving;
    std::vector<Vec4> changes;
};
