// Draws shapes in the light of the look: first what the sun sees, for the shadows, then what the eye sees.
#pragma once

#include "engine/render/ShapeBatch.h"
#include "engine/render/Surface.h"
#include "engine/render/View.h"

class WorldPainter
{
public:
    struct Scene
    {
        const ShapeList& shapes;
        View view;
        Vec3 toSun;
        Vec4 background;  // colours are multiplied with its alpha
        float ground = 0; // height of the floor
        int finer = 0;    // steps of detail
    };
    static void Paint(const Scene& scene, const Surface& into);
};
