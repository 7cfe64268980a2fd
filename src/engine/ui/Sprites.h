// Pictures of the pages: found by atlas and name, described by the icons file, each drawn once.
#pragma once

#include "engine/animation/Portraits.h"

#include <memory>
#include <string>

struct SpriteData
{
    std::string name;
    Vec2 size{128};                        // native, in interface units
    const Json* recipe = nullptr;          // what it is made of, in the icons file
    std::optional<Portraits::Subject> own; // in place of the model that the recipe names
};

namespace Sprites
{
// "UIAtlas/main" or "main". None for a missing one, reported once. The same for everybody who asks for the same.
std::shared_ptr<const SpriteData> Find(
    const std::string& atlas, const std::string& name, const Portraits::Subject* own = nullptr);
} // namespace Sprites
