/*
 * Turns rows of the shapes file into shapes for drawing. ReadShape fills a row and leaves absent
 * fields at their defaults; it does not read joint, isExtra or facesEye, so those are left to its
 * caller. MakeShape then converts the row from hundredths to units, relative to its joint's pivot,
 * while BoundsOf measures the same row in hundredths.
 */
#include "engine/animation/ModelData.h"

#include <algorithm>
#include <unordered_map>

int JointNumber(std::string_view name)
{
    static std::unordered_map<std::string, int> numbers;
    // A new name gets the count of names so far: 0, 1, 2 and on. A known one keeps its number, and
    // nothing is removed, so numbers stay unique during a run.
    return numbers.try_emplace(std::string(name), int(numbers.size())).first->second;
}

int ModelData::JointOf(std::string_view joint) const
{
    const auto found = std::ranges::find(*joints, joint, &ModelJoint::name);
    return found == joints->end() ? -1 : int(found - joints->begin());
}

namespace
{
Vec3 ReadVector(const Json& list)
{
    return list.IsNull() ? Vec3(0) : Vec3(list[0].AsFloat(), list[1].AsFloat(), list[2].AsFloat());
}
} // namespace

ShapeRow ReadShape(const Json& shape, ShapeKind (*kindOf)(std::string_view))
{
    ShapeRow row;
    for (const auto& [field, value] : shape.Items()) // one pass: there are thousands of shapes
        if (field == "s")
            row.kind = kindOf(value.AsText());
        else if (field == "p")
            row.at = ReadVector(value);
        else if (field == "z")
            row.size = ReadVector(value);
        else if (field == "t")
            row.turn = ReadVector(value);
        else if (field == "r")
            row.radius = value.AsFloat();
        else if (field == "c")
            row.colour = Palette::ReadTint(value);
        else if (field == "k")
            row.top = value.IsList() ? Vec2(value[0].AsFloat(), value[1].AsFloat()) : Vec2(value.AsFloat());
        else if (field == "a")
            row.alpha = value.AsFloat();
        else if (field == "e")
            row.glow = value.AsFloat();
        else if (field == "gl")
            row.gloss = value.AsFloat();
        else if (field == "from")
            row.from = uint8_t(value.AsInt());
        else if (field == "f")
            row.portraitOnly = value.AsBool();
    return row;
}

ModelShape MakeShape(const ShapeRow& row, Vec3 pivot, const Slots& slots, float foot, float edge)
{
    // Sizes are halved; the lower limit gives a shape of size 0 a thickness of 0.005.
    const Vec3 half = glm::max(row.size * Hundredth / 2.f, 0.0025f);
    // A capsule is as round as its thinner side allows: 10 by 40 by 6 gets a radius of 0.03.
    const float radius = row.kind == Shapes::Ball      ? 1e9f
                         : row.kind == Shapes::Capsule ? std::min(half.x, half.z)
                                                       : row.radius * Hundredth;
    return {.drawn = {.place = PlaceMatrix((row.at - pivot) * Hundredth, Turn(row.turn), Vec3(1)),
                .size = Vec4(half, radius),
                .colour = Vec4(slots.Colour(row.colour), row.alpha),
                .light = {row.glow, foot, edge, row.gloss},
                .taper = {row.top, 0, 0},
                .kind = row.kind},
        .layer = row.alpha < 1 ? ShapeLayer::Glass : ShapeLayer::Solid,
        .joint = row.joint,
        .isExtra = row.isExtra,
        .portraitOnly = row.portraitOnly,
        .facesEye = row.facesEye};
}

Box BoundsOf(const ShapeRow& row)
{
    const glm::mat3 turn = glm::mat3_cast(Turn(row.turn));
    // Adds up how far the turned edges reach along each axis: {100, 20, 20} turned by 90 about z
    // measures {20, 100, 20}.
    const Vec3 size = glm::abs(turn[0]) * row.size.x + glm::abs(turn[1]) * row.size.y + glm::abs(turn[2]) * row.size.z;
    return {row.at, size};
}
