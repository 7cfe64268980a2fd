/*
 * Turns names of colours into colours. A name is looked up among the slots first and in the
 * palette of shapes.json last; a slot's tint is resolved the same way, so slots can lead to other
 * slots. Such a chain must end in the palette and not run in a circle.
 */
#include "engine/animation/Palette.h"

#include "engine/Errors.h"
#include "engine/assets/Assets.h"

#include <string>
#include <unordered_map>

namespace
{
Vec3 InPalette(std::string_view name)
{
    // Read once; the keys are views into the document and need it to stay loaded.
    static const std::unordered_map<std::string_view, Vec3> colours = []
    {
        std::unordered_map<std::string_view, Vec3> read;
        for (const auto& [known, hex] : Assets::Document("shapes.json")["palette"].Items())
            read.emplace(known, Vec3(Colour::FromHex(hex.AsText()).AsVector()));
        return read;
    }();
    const auto found = colours.find(name);
    if (found != colours.end())
        return found->second;
    Errors::Report("no colour " + std::string(name) + " in the palette, milk stands in");
    return {1, 0.97f, 0.92f};
}
} // namespace

void Slots::Set(std::string_view slot, const Tint& tint)
{
    for (auto& [known, filled] : all)
        if (known == slot)
        {
            filled = tint;
            return;
        }
    all.emplace_back(slot, tint);
}

void Slots::Add(const Json& slots)
{
    for (const auto& [slot, colour] : slots.Items())
        Set(slot, Palette::ReadTint(colour));
}

Vec3 Slots::Named(std::string_view name) const
{
    for (const auto& [slot, tint] : all)
        if (slot == name && tint.name != name) // a slot may bear the name of its own colour
            return Colour(tint);
    return InPalette(name);
}

Vec3 Slots::Colour(const Tint& tint) const
{
    const Vec3 colour = Named(tint.name);
    // The share belongs to the second colour: 0.25 keeps three quarters of the first.
    return tint.other.empty() ? colour : glm::mix(colour, Named(tint.other), tint.share);
}

Tint Palette::ReadTint(const Json& colour)
{
    if (!colour.IsList())
        return {colour.AsText()};
    return {colour[0].AsText(), colour[1].AsText(), colour[2].AsFloat()};
}

Vec3 Palette::Colour(const Tint& tint)
{
    // Empty slots send each name straight to the palette.
    return Slots().Colour(tint);
}
