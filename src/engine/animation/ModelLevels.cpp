/*
 * Works out the shapes that a piece gains with its levels, and how a shape changes when its model
 * is stretched. LevelPieces lets Gains append rows group by group. Each call of Add names the
 * first level that has the row and is skipped below it, so gains pile up, while some colours and
 * sizes also depend on the level reached. Places and sizes are in hundredths, and level 1 yields
 * no rows.
 */
#include "engine/animation/ModelLevels.h"

#include <algorithm>
#include <tuple>

namespace
{
// What a piece has gained by a level.
class Gains
{
public:
    Gains(const Anchors& anchors, int level) : anchors(anchors), level(level) {}

    void AddBands()
    {
        const Vec3 body = anchors.body, size = anchors.size;
        const bool own = anchors.hasOwn;
        const Tint colour{level < 7 ? "accent" : "trim"};
        if (size.y > 15)
        {
            // The upper band sits below the top, by 14 on pieces taller than 60 and by 5.5 on
            // lower ones: a height of 100 puts it 36 above the middle. The plinth is 8 high with
            // its centre 4 above the bottom, so the lower edges meet.
            const float edge = size.y / 2 - (size.y > 60 ? 14 : 5.5f);
            Add(own ? 4 : 2, Band(), body + Vec3(0, edge, 0), {size.x + 5, 5, size.z + 5}, colour, 2.5f);
            Add(own ? 5 : 3, Band(), body + Vec3(0, 4 - size.y / 2, 0), {size.x + 8, 8, size.z + 8}, {"plinth"}, 3);
        }
        else if (!own) // too flat for bands: a rim, then a wider one below it
        {
            Add(2, Band(), body - Vec3(0, 0.3f, 0), {size.x + 8, std::min(size.y, 6.f) - 0.6f, size.z + 8}, colour, 2);
            // Half its height is 1.3, so the limit keeps it from sinking below 0.
            Add(3, Band(), {body.x, std::max(1.3f, body.y - size.y / 2 - 1), body.z}, {size.x + 15, 2.6f, size.z + 15},
                {level < 10 ? "plinth" : "deep"}, 1.5f);
        }
    }

    void AddKnobs() // lamps in the end
    {
        for (const Vec3 knob : anchors.knobs)
            Add(11, Shapes::Cylinder, knob - Vec3(0, 6, 0) * Size(), Vec3(19, 5, 19) * Size(), {"trim"}, 1);
        for (const Vec3 knob : anchors.knobs)
            Add(5, Shapes::Ball, knob, Vec3(level < 11 ? 13 : 16) * Size(), {level < 11 ? "knob" : "bulb"}, 0,
                level < 11 ? 0 : 0.8f);
    }

    // A carpet, where there is room for one; else a foot that stays within the piece's own place, or a plate on the wall.
    void AddGround()
    {
        if (anchors.carpet)
        {
            const auto layer = [&](int from, float narrower, float top, const Tint& colour)
            {
                // carpet.x and carpet.y are its extents, carpet.z its place along z. The layers
                // start at 0 but end at 1, 1.15 and 1.3, so the narrower ones show on top.
                const Vec3 carpet = *anchors.carpet;
                Add(from, anchors.roundCarpet ? Shapes::Cylinder : Shapes::Box, {0, top / 2, carpet.z},
                    {carpet.x - narrower, top, carpet.y - narrower}, colour, anchors.roundCarpet ? 0.3f : 14);
            };
            layer(8, 0, 1, {level < 10 ? "accent" : "deep"});
            layer(9, 16, 1.15f, {level < 11 ? "milk" : "gold"});
            layer(9, 26, 1.3f, {"milk", "accent", 0.8f});
            return;
        }
        const Vec3 body = anchors.body, size = anchors.size;
        const float foot = std::min(5.f, (body.y + size.y / 2) / 4); // it stays below what is flat itself
        for (const auto& [from, wider, thick, colour] : {std::tuple(8, 8.f, foot, "deep"), {9, 14.f, foot / 2, "plinth"}})
            if (anchors.hangs)
                Add(from, Shapes::Box, body - Vec3(0, 0, size.z / 2 - 2 + wider / 10), {size.x + wider, size.y + wider, 1},
                    {colour}, 8);
            else
                Add(from, anchors.roundCarpet ? Shapes::Cylinder : Shapes::Box, {0, thick / 2, 0},
                    {anchors.footprint.x + wider - 12, thick, anchors.footprint.y + wider - 12}, {colour}, 2);
    }

    void AddCrest() // a heart, a star in the end
    {
        const bool isStar = level >= 12;
        const float side = (isStar ? 44 : 28) * Size();
        // Add returns null below level 6, and its pointer holds only until the next Add, which may
        // move the rows.
        if (ShapeRow* const crest =
                Add(6, Shapes::Named(isStar ? "star" : "heart"), anchors.crest + Vec3(0, 0.45f * side, 0), {side, side, side / 6},
                    {isStar          ? "sun"
                        : level < 10 ? "coral"
                                     : "gold"},
                    0, 0.3f))
            crest->facesEye = true;
    }

    std::vector<ShapeRow> pieces;

private:
    ShapeRow* Add(int from, ShapeKind kind, Vec3 at, Vec3 size, const Tint& colour, float radius, float glow = 0)
    {
        if (level < from)
            return nullptr;
        return &pieces.emplace_back(
            ShapeRow{.kind = kind, .at = at, .size = size, .radius = radius, .glow = glow, .colour = colour});
    }
    ShapeKind Band() const { return anchors.roundBands ? Shapes::Cylinder : Shapes::Box; }
    // Ornaments go by the size of the piece: a bin must not outshine the machine.
    float Size() const
    {
        // What hangs is measured by its width and height. An extent of 200 gives 1, one of 98
        // gives 0.7, and below 50 it stays at 0.5.
        const Vec2 extent = anchors.hangs ? Vec2(anchors.size) : anchors.footprint;
        return std::clamp(std::sqrt(std::max(extent.x, extent.y) / 200), 0.5f, 1.15f);
    }

    const Anchors& anchors;
    const int level;
};
} // namespace

std::vector<ShapeRow> LevelPieces(const Anchors& anchors, int level)
{
    Gains gains(anchors, level);
    gains.AddBands();
    gains.AddKnobs();
    gains.AddGround();
    gains.AddCrest();
    // A plain return would copy the member, so it is moved out.
    return std::move(gains.pieces);
}

ShapeRow Stretched(ShapeRow shape, Vec3 by)
{
    const Vec3 turn = glm::abs(shape.turn), size = shape.size;
    const float least = std::min({by.x, by.y, by.z});
    // Outlines and true balls take the least factor on all axes, so a ball stays round.
    const bool keepsForm =
        shape.kind >= Shapes::FirstOutline || (shape.kind == Shapes::Ball && size.x == size.y && size.y == size.z);
    // size is in the shape's own axes, by in the model's. A shape lying on its side swaps two
    // factors: with by {1, 2, 1} and a turn of 90 about x, its own z stands upright and takes the
    // 2.
    const Vec3 along = std::abs(turn.x - 90) < 30   ? Vec3(by.x, by.z, by.y)
                       : std::abs(turn.z - 90) < 30 ? Vec3(by.y, by.x, by.z)
                                                    : by;
    shape.at *= by;
    shape.size *= keepsForm ? Vec3(least) : along;
    shape.radius *= std::clamp(least, 0.6f, 1.2f);
    return shape;
}
