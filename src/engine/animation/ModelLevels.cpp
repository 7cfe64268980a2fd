#include "engine/animation/ModelLevels.h"

#include <algorithm>

std::vector<ShapeRow> LevelPieces(const Anchors& anchors, int level)
{
    const Vec3 body = anchors.body, size = anchors.size;
    const bool hangs = anchors.hangs, own = anchors.hasOwn, thick = size.y > 15;
    // On narrow pieces crest and knobs shrink, the star less than the rest.
    const float small = hangs ? 1 : std::clamp(std::max(anchors.footprint.x, anchors.footprint.y) / 75, 0.55f, 1.f);
    const float starSize = std::max(small, 0.8f);
    const ShapeKind band = anchors.roundBands ? Shapes::Cylinder : Shapes::Box;
    const Tint bandColour = level < 7 ? Tint{"accent"} : Tint{"trim"};

    std::vector<ShapeRow> pieces;
    const auto add = [&](int from, ShapeKind kind, Vec3 at, Vec3 extent, const Tint& colour, float radius, float glow = 0)
    {
        if (level >= from)
            pieces.push_back({.kind = kind, .at = at, .size = extent, .radius = radius, .glow = glow, .colour = colour});
    };
    // A carpet below it; what hangs gets a plate on the wall behind it instead.
    const auto addCarpet = [&](int from, float wider, float height, const Tint& colour)
    {
        if (hangs)
            add(from, Shapes::Box, body + Vec3(0, 0, height - size.z / 2), {size.x + wider, size.y + wider, 1}, colour, 8);
        else
            add(from, anchors.roundCarpet ? Shapes::Cylinder : Shapes::Box, {0, height, 0},
                {anchors.footprint.x + wider, 2 * height, anchors.footprint.y + wider}, colour, anchors.roundCarpet ? 1 : 8);
    };

    if (thick)
    {
        const float edge = size.y / 2 - (size.y > 60 ? 14 : 5.5f);
        add(own ? 4 : 2, band, body + Vec3(0, edge, 0), {size.x + 6, 6, size.z + 6}, bandColour, 2.5f);
        add(own ? 5 : 3, band, body + Vec3(0, 4 - size.y / 2, 0), {size.x + 9, 8, size.z + 9}, {"accent"}, 3);
    }
    else if (!own) // too flat for bands: a rim, then a wider one below it
    {
        add(2, band, body - Vec3(0, 0.3f, 0), {size.x + 10, std::min(size.y, 6.f) - 0.6f, size.z + 10}, bandColour, 2);
        add(3, band, {body.x, std::max(1.3f, body.y - size.y / 2 - 1), body.z}, {size.x + 20, 2.6f, size.z + 20},
            {"milk", "accent", 0.4f}, 1.5f);
    }
    for (const Vec3 knob : anchors.knobs) // lamps in the end
        add(5, Shapes::Ball, knob, Vec3(19) * small, {level < 11 ? "trim" : "bulb"}, 0, level < 11 ? 0 : 0.8f);
    if (level < 12)
        add(6, Shapes::Named("heart"), anchors.crest + Vec3(0, 16, 0) * small, Vec3(38, 38, 8) * small,
            {level < 10 ? "accent" : "gold"}, 0);
    addCarpet(8, 36, 1.1f, {"accent"});
    addCarpet(9, 26, 1.3f, {"milk"});
    addCarpet(9, 12, 1.5f, {level < 12 ? "accent" : "milk"});
    addCarpet(11, 48, 0.8f, {"gold"});
    add(12, Shapes::Named("star"), anchors.crest + Vec3(0, 22, 0) * starSize, Vec3(58, 58, 10) * starSize, {"gold"}, 0, 0.25f);
    return pieces;
}

ShapeRow Stretched(ShapeRow shape, Vec3 by)
{
    const Vec3 turn = glm::abs(shape.turn), size = shape.size;
    const float least = std::min({by.x, by.y, by.z});
    const bool keepsForm =
        shape.kind >= Shapes::FirstOutline || (shape.kind == Shapes::Ball && size.x == size.y && size.y == size.z);
    const Vec3 along = std::abs(turn.x - 90) < 30   ? Vec3(by.x, by.z, by.y)
                       : std::abs(turn.z - 90) < 30 ? Vec3(by.y, by.x, by.z)
                                                    : by;
    shape.at *= by;
    shape.size *= keepsForm ? Vec3(least) : along;
    shape.radius *= std::clamp(least, 0.6f, 1.2f);
    return shape;
}
