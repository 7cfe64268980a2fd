// The guard room: a picture on the wall, and nothing to buy.
#include "data/furniture/Kinds.h"

namespace Furniture
{
// clang-format off
constexpr Piece pieces[] = {
//   no kind  text model          price  what it adds; levels, if not 12
    {1, Frame, 3, "s01_baoanting02", {0}, {}, 1},
};
// clang-format on

constinit const Room guardRoom = {GuardRoom, pieces, 1, 1};
} // namespace Furniture
