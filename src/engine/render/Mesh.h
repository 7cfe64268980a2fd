// The triangles of the unit shapes, from a few for what is far away to many for portraits.
#pragma once

#include "engine/render/Shapes.h"

// A point lies at core * (half size - r) + normal * r, so one mesh serves every size and every edge radius r.
struct MeshPoint
{
    Vec3 core, normal;
};

struct Mesh
{
    std::vector<MeshPoint> points;
    std::vector<uint16_t> corners; // three for each triangle
};

namespace Meshes
{
constexpr int Details = 8, Finest = 6, Double = 7; // the last is a plain one that throws the shadow in a shape's place
Mesh Make(ShapeKind kind, int detail);
// Which detail a shape deserves that is shown at so many pixels a unit. "Finer" adds steps for what is looked at closely.
int DetailOf(const ShapeInstance& shape, float pixelsPerUnit, int finer = 0);
} // namespace Meshes
