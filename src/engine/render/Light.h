// Shapes in the light of the look: first what the sun sees, for the shadows, then what the eye sees.
#pragma once

#include "engine/render/ShapeBatch.h"
#include "engine/render/Surface.h"
#include "engine/render/View.h"

#include <optional>

constexpr float ViewDepth = 150; // units before and behind the middle of a view

// What the sun sees. Whatever lies behind it is in shadow.
class SunMap
{
public:
    explicit SunMap(Surface::Kind kind = Surface::Kind::Shadow) : surface(kind) {}

    // So much of the world that every piece of floor in the view knows its shadow.
    static View Over(const View& view, Vec3 toSun, float ground, float margin = 2);
    void Draw(const View& sunView, const ShapeBatch& casters, int size);
    std::optional<View> PartWith(const std::vector<Vec4>& balls) const; // none when it sees none of them
    void DrawAgain(const View& part, const ShapeBatch& casters) const;  // the rest stays
    Mat4 FromWorld() const;                                             // to its pixels, from 0 to 1, and depths
    float Blur() const;                                                 // in the same measure
    bool Covers(const View& sunView) const;                             // already
    float HalfWidth() const { return view.half.x; }
    unsigned Depths() const { return surface.Depths(); }

private:
    void DrawCasters(const ShapeBatch& casters) const;
    Vec2 PlaceOf(Vec3 point) const; // units from the middle

    View view;
    Surface surface;
};

struct Light
{
    Vec3 toSun{0, 1, 0};
    float ground = 0; // the height of the floor
    const SunMap* shadows = nullptr;
    const SunMap* movingShadows = nullptr; // none: everything is in the first
    bool light = false;                    // quicker shadows
    bool sunInAlpha = false;
};

// Holds the ball's shadow on the floor.
Vec4 ShadowOf(Vec4 ball, const Light& light);

// From the pixels and depths of a surface that shows the view to the world.
Mat4 FromPixels(const View& view, glm::ivec2 size);

// Into the surface that was begun last, all of which shows the view. Glass can be left out.
void DrawLit(const ShapeBatches& shapes, const View& view, glm::ivec2 size, const Light& light, bool withGlass = true);

// A picture of its own, with shadows: background, then shapes.
struct LitScene
{
    const ShapeList& shapes;
    View view;
    Vec3 toSun;
    float ground = 0;
    Vec4 background{0};
    int finer = 0; // steps of detail
};
void DrawLitScene(const LitScene& scene, const Surface& into, glm::ivec2 corner, glm::ivec2 size); // with smooth edges
