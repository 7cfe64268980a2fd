// What is drawn of the world: unit shapes with a place, a size and a colour.
#pragma once

#include "engine/Math.h"

#include <string_view>
#include <vector>

// One mesh of a kind serves every size and every edge radius. Outlines (heart, star ...) follow the named ones.
using ShapeKind = uint8_t;
namespace Shapes
{
constexpr ShapeKind Box = 0, Cylinder = 1, Capsule = 2, Ball = 3, Ring = 4, Arc = 5, Flat = 6, FirstOutline = 7;
ShapeKind Named(std::string_view name); // "box", "cyl", "cap", "ball", "ring", "arc", "flat", or an outline of the shapes file
ShapeKind NamedOfIcons(std::string_view name);      // the same, but the outlines of the icons file go before
const std::vector<Vec2>& OutlineOf(ShapeKind kind); // from -1 to 1
} // namespace Shapes

struct ShapeInstance
{
    Mat4 place{1};
    Vec4 size{0}; // half the size on each axis, edge radius
    Vec4 colour{1};
    Vec4 light{0, 1, 1, 0}; // glow; share of the dark foot and of the dark edge; gloss
    Vec4 taper{1, 1, 0, 0}; // size of the top compared with the bottom: x, z; of floors (w: the pattern, 2 to 5) the second tone
    ShapeKind kind = Shapes::Box;
};
float RadiusOf(const ShapeInstance& shape); // of a ball about its middle that holds all of it

// Drawn one after the other. Only solid things throw a shadow.
enum class ShapeLayer : uint8_t
{
    Floors,
    Solid,
    Toys,
    Shades,
    Glass
};

struct ShapeList
{
    std::vector<ShapeInstance> layers[5];
    bool isCloseUp = false; // a portrait: small things count, the lights in the eyes too
    std::vector<ShapeInstance>& operator[](ShapeLayer layer) { return layers[size_t(layer)]; }
    const std::vector<ShapeInstance>& operator[](ShapeLayer layer) const { return layers[size_t(layer)]; }
    void Clear()
    {
        for (auto& layer : layers)
            layer.clear();
    }
};
