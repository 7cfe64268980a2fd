// Pictures for the pages, made of the world's own shapes: things, models, busts of people, whole departments.
#pragma once

#include "engine/assets/Json.h"
#include "engine/render/Renderer.h"

#include <optional>
#include <string>

namespace Portraits
{
// What stands in for the model of a recipe that allows it: what a table row says, as it is in the player's hospital.
struct Subject
{
    std::string model;
    int level = 1;
    std::string accent = "teal"; // a colour of the palette
};
// A recipe of the icons file that names a "thing", "model", "person" or "set"; none for all others. Aspect: width by height of
// the picture that it is for.
std::optional<Renderer::Portrait> Make(const Json& recipe, const Subject* own = nullptr, float aspect = 1);
} // namespace Portraits

// How far shapes reach to the right and up, as somebody sees them who looks from the side of toEye; without their soft shadows.
Rect ExtentOf(const ShapeList& shapes, Vec3 right, Vec3 up);
