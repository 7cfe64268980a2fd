#include "engine/render/Shapes.h"

#include <array>
#include <string>

namespace
{
constexpr std::array<std::string_view, Shapes::FirstOutline> Simple = {"box", "cyl", "cap", "ball", "ring", "arc", "flat"};

struct Outline
{
    std::string name;
    std::vector<Vec2> points;
};
std::vector<Outline>& Outlines()
{
    static std::vector<Outline> all;
    return all;
}
} // namespace

ShapeKind Shapes::Named(std::string_view name)
{
    for (size_t i = 0; i < Simple.size(); ++i)
        if (Simple[i] == name)
            return ShapeKind(i);
    for (size_t i = 0; i < Outlines().size(); ++i)
        if (Outlines()[i].name == name)
            return ShapeKind(FirstOutline + i);
    throw std::invalid_argument("unknown shape " + std::string(name));
}

size_t Shapes::Count()
{
    return FirstOutline + Outlines().size();
}

const std::vector<Vec2>& Shapes::OutlineOf(ShapeKind kind)
{
    return Outlines().at(kind - FirstOutline).points;
}

void Shapes::AddOutline(std::string_view name, std::vector<Vec2> points)
{
    Outlines().push_back({std::string(name), std::move(points)});
}
