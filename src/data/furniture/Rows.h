// Turns pieces of furniture into the rows of a table.
#pragma once

#include "data/FurnitureConfig.h"
#include "data/furniture/Furniture.h"

namespace Furniture
{
using Rows = OrderedMap<std::string, Config::FurnitureLevelupCell>;

// Adds a row for each level of the piece. Below the first level with effects nothing is added to the department.
void AddPiece(Rows& rows, const Room& room, const Piece& piece, int firstWithEffects);
} // namespace Furniture
