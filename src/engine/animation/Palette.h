// The colours of the world by name. Models name slots ("accent", "trim"), which departments, levels and clothes fill.
#pragma once

#include "engine/Math.h"
#include "engine/assets/Json.h"

#include <string_view>
#include <utility>
#include <vector>

// A name, or a second one mixed into it. Names are those of an asset file, or literals: they are not copied.
struct Tint
{
    std::string_view name, other = {};
    float share = 0; // of the other
};

// What a slot stands for: a colour of the palette, a mix, or another slot.
class Slots
{
public:
    void Set(std::string_view slot, const Tint& tint);
    void Add(const Json& slots); // those that are there already change
    Vec3 Colour(const Tint& tint) const;
    const std::vector<std::pair<std::string_view, Tint>>& All() const { return all; }

private:
    Vec3 Named(std::string_view name) const;
    std::vector<std::pair<std::string_view, Tint>> all;
};

namespace Palette
{
Tint ReadTint(const Json& colour); // "milk" or ["milk", "accent", 0.5]
Vec3 Colour(const Tint& tint);     // without slots; milk, and a report, for an unknown name
} // namespace Palette
