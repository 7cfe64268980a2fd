// Pictures of the pages: found by atlas and name, described by the icons file, each drawn once.
#pragma once

#include "engine/Math.h"
#include "engine/assets/Json.h"

#include <memory>
#include <string>

struct SpriteData
{
    std::string name;
    Vec2 size{128};     // native, in interface units
    const Json* recipe; // what it is made of, in the icons file
};

namespace Sprites
{
// "UIAtlas/main" or "main". None for a missing one, reported once.
std::shared_ptr<const SpriteData> Find(const std::string& atlas, const std::string& name);
} // namespace Sprites
