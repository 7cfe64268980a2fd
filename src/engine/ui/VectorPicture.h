// Flat signs and figures: filled outlines of the icons file, drawn smoothly at any size.
#pragma once

#include "engine/Math.h"
#include "engine/assets/Json.h"

#include <span>
#include <vector>

struct VectorPicture
{
    glm::ivec2 corner{0}, size{0};     // lower left of what is painted, from that of the box, in pixels
    std::vector<unsigned char> pixels; // rows from the bottom; colours are multiplied with their alpha

    // "scale": pixels for each length of the file. Nothing is painted outside the box.
    static VectorPicture Draw(std::span<const Json> parts, Vec2 box, float scale);
};
