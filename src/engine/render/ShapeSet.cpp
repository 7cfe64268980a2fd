/*
 * Holds finished shapes in the object's units and adds them, moved to the world, to whatever list
 * is being drawn. Set measures a sphere around them once, and Reach carries it along with the
 * object.
 */
#include "engine/render/ShapeSet.h"

#include <algorithm>

void ShapeSet::Set(ShapeList newShapes)
{
    shapes = std::make_shared<ShapeList>(std::move(newShapes));
    // Starts inside out, so that without any shape least stays above most and the reach becomes
    // zero.
    Vec3 least(1e9f), most(-1e9f);
    for (const auto& layer : shapes->layers)
        for (const ShapeInstance& shape : layer)
        {
            const float radius = RadiusOf(shape);
            least = glm::min(least, Vec3(shape.place[3]) - radius);
            most = glm::max(most, Vec3(shape.place[3]) + radius);
        }
    reach = least.x > most.x ? Vec4(0) : Vec4((least + most) / 2.f, glm::distance(least, most) / 2);
    ++version;
}

void ShapeSet::Collect(ShapeList& into, Vec3)
{
    const Mat4& place = Object().WorldMatrix();
    for (size_t layer = 0; layer < std::size(shapes->layers); ++layer)
        for (const ShapeInstance& shape : shapes->layers[layer])
            into.layers[layer].emplace_back(shape).place = place * shape.place;
}

uint64_t ShapeSet::ShapesVersion()
{
    Object().WorldMatrix(); // only a place that was asked for counts its changes
    // The set's own count fills the upper half, so new shapes and a new place both change the
    // number.
    return uint64_t(version) << 32 | Object().PlaceVersion();
}

Vec4 ShapeSet::Reach() const
{
    const Vec3 scale = Object().WorldScale();
    // The largest scale keeps the sphere big enough when the object is stretched unevenly.
    return Vec4(Object().ToWorld(Vec3(reach)), reach.w * std::max({scale.x, scale.y, scale.z}));
}

void ShapeSet::CopyFrom(const Component& original, const CloneMap& copies)
{
    Component::CopyFrom(original, copies);
    const auto& set = static_cast<const ShapeSet&>(original);
    // Sharing works because Set puts a new list in place and never changes the old one.
    shapes = set.shapes;
    reach = set.reach;
    ++version;
}
