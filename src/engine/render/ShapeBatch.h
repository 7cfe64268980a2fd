// Shapes on their way to the graphics side, sorted by the mesh that draws them.
#pragma once

#include "engine/render/Mesh.h"

class ShapeBatch
{
public:
    // Each shape gets the detail that it deserves at so many pixels a unit; see Meshes::DetailOf.
    void Fill(const std::vector<ShapeInstance>& shapes, float pixelsPerUnit, int finer = 0);
    void FillDoubles(const std::vector<ShapeInstance>& shapes); // plain ones, of those that throw a shadow
    static bool ThrowsShadow(const ShapeInstance& shape);       // when it is large enough
    void Draw() const;
    bool IsEmpty() const { return runs.empty(); }

private:
    struct Run // shapes that share a mesh
    {
        size_t mesh, first, count;
    };
    using Order = std::vector<std::pair<uint16_t, uint32_t>>; // mesh, shape
    void Load(const std::vector<ShapeInstance>& shapes, Order& order);
    std::vector<Run> runs;
    unsigned buffer = 0;
};

struct ShapeBatches
{
    ShapeBatch layers[5];
    const ShapeBatch& operator[](ShapeLayer layer) const { return layers[size_t(layer)]; }
    void Fill(const ShapeList& shapes, float pixelsPerUnit, int finer = 0)
    {
        for (size_t i = 0; i < std::size(layers); ++i)
            layers[i].Fill(shapes.layers[i], pixelsPerUnit, finer);
    }
};
