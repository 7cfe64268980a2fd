// Shapes on their way to the graphics side, sorted by the mesh that draws them.
#pragma once

#include "engine/render/Mesh.h"

class ShapeBatch
{
public:
    // Each shape gets the detail that it deserves at so many pixels a unit; see Meshes::DetailOf.
    void Fill(const std::vector<ShapeInstance>& shapes, float pixelsPerUnit, int finer = 0);
    void Draw() const;

private:
    struct Run // shapes that share a mesh
    {
        size_t mesh, first, count;
    };
    std::vector<Run> runs;
    unsigned buffer = 0;
};
