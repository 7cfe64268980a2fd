// What furniture gains with its levels, and how decoration is stretched.
#pragma once

#include "engine/animation/ModelData.h"

// Where a piece takes its additions, in hundredths.
struct Anchors
{
    Vec3 body{0}, size{0}, crest{0};
    std::vector<Vec3> knobs;
    Vec2 footprint{0};
    std::optional<Vec3> carpet; // width, depth and how far forward it lies; only for large pieces with room around them
    bool roundBands = false, roundCarpet = false;
    bool hangs = false;  // on a wall
    bool hasOwn = false; // pieces of its own take the place of the first bands
};

// Everything gained up to a level; nothing is ever taken away. The crest comes last.
std::vector<ShapeRow> LevelPieces(const Anchors& anchors, int level);
// A shape that changes with its model. One that lies or leans a quarter turn changes on other axes; outlines and round balls
// keep their form.
ShapeRow Stretched(ShapeRow shape, Vec3 by);
