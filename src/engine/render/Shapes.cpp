/*
 * Turns shape names into numbers and numbers back into outlines. Solids come first; outlines from
 * shapes.json follow from FirstOutline on, and those of the icons are appended when one is first
 * asked for.
 */
#include "engine/render/Shapes.h"

#include "engine/assets/Assets.h"

#include <algorithm>
#include <string>

namespace
{
struct Outline
{
    std::string name;
    std::vector<Vec2> points;
};

void ReadOutlines(std::vector<Outline>& into, const std::string& file, const std::string& prefix)
{
    for (const auto& [name, list] : Assets::Document(file)["outlines"].Items())
    {
        Outline& outline = into.emplace_back(prefix + name);
        for (const Json& point : list.Elements())
            outline.points.emplace_back(point[0].AsFloat(), point[1].AsFloat());
    }
}

std::vector<Outline>& Outlines()
{
    static std::vector<Outline> all = []
    {
        std::vector<Outline> read;
        Guard("outlines of the world", [&] { ReadOutlines(read, "shapes.json", ""); });
        return read;
    }();
    return all;
}

// The position in this list is the number of the kind, so the order must agree with ShapeKind.
constexpr std::string_view solids[] = {"box", "cyl", "cap", "ball", "ring", "arc", "flat"};

int Find(std::string_view name)
{
    if (const auto solid = std::ranges::find(solids, name); solid != std::end(solids))
        return int(solid - solids);
    const auto outline = std::ranges::find(Outlines(), name, &Outline::name);
    return outline == Outlines().end() ? -1 : Shapes::FirstOutline + int(outline - Outlines().begin());
}
} // namespace

ShapeKind Shapes::Named(std::string_view name)
{
    if (const int found = Find(name); found >= 0)
        return ShapeKind(found);
    Errors::Report("no shape " + std::string(name) + ", drawing a box");
    return Box;
}

ShapeKind Shapes::NamedOfIcons(std::string_view name)
{
    const std::string prefix = "icons/";
    // Runs once. Appending leaves earlier numbers valid, but the list may move, so a reference
    // from OutlineOf should not be held across it.
    [[maybe_unused]] static const bool read =
        Guard("outlines of the icons", [&] { ReadOutlines(Outlines(), "icons.json", prefix); });
    const int found = Find(prefix + std::string(name));
    // An unknown icon falls back to a shape of the world by the same name, and then to a box.
    return found >= 0 ? ShapeKind(found) : Named(name);
}

const std::vector<Vec2>& Shapes::OutlineOf(ShapeKind kind)
{
    // For solids only at() stands in the way: their numbers lie before FirstOutline, and it
    // throws.
    return Outlines().at(kind - FirstOutline).points;
}

float RadiusOf(const ShapeInstance& shape)
{
    const Vec3 scale(glm::length(shape.place[0]), glm::length(shape.place[1]), glm::length(shape.place[2]));
    // Half sizes of 3, 4 and 0 give 5, and a taper.x of 2 makes that 10. Narrowing never makes the
    // radius smaller, because the other end keeps its full width.
    return glm::length(scale * Vec3(shape.size)) * std::max({1.f, shape.taper.x, shape.taper.w >= 2 ? 1 : shape.taper.y});
}
