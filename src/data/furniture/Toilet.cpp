// The toilet: the better it is, the cleaner the hospital and the happier whoever has been there.
#include "data/furniture/Kinds.h"

namespace Furniture
{
// clang-format off
constexpr Piece pieces[] = {
//   no  kind       text  model            prices        what each level adds; levels, if not 12
    { 1, FlushToilet, 13, "xishoujian02c", {   0, 2500}, {{AddClean, 0.3}}, 5},
    { 2, FlushToilet, 13, "xishoujian02a", {1200, 2500}, {{AddClean, 0.3}}, 5},
    { 3, FlushToilet, 13, "xishoujian02b", {1200, 2500}, {{AddClean, 0.3}}, 5},
    { 4, FlushToilet, 13, "xishoujian03c", {   0, 2500}, {{AddClean, 0.3}}, 5},
    { 5, FlushToilet, 13, "xishoujian03a", {1200, 2500}, {{AddClean, 0.3}}, 5},
    { 6, FlushToilet, 13, "xishoujian03b", {1200, 2500}, {{AddClean, 0.3}}, 5},
    { 7, Urinal,      13, "xishoujian04c", {   0, 2500}, {{AddClean, 0.2}}, 5},
    { 8, Urinal,      13, "xishoujian04b", {1200, 2500}, {{AddClean, 0.2}}, 5},
    { 9, Urinal,      13, "xishoujian04a", {1200, 2500}, {{AddClean, 0.2}}, 5},
    {10, HandDryer,   14, "xishoujian06a", {   0, 2500}, {{AddHappy, {0, 5, 7, 10, 15}}}, 5},
    {11, HandDryer,   14, "xishoujian06b", {   0, 2500}, {{AddHappy, {0, 5, 7, 10, 15}}}, 5},
    {12, Sink,        14, "xishoujian05a", {   0, 2500}, {{AddHappy, {0, 5, 7, 10, 15}}}, 5},
    {13, Sink,        14, "xishoujian05b", {   0, 2500}, {{AddHappy, {0, 5, 7, 10, 15}}}, 5},
};
// clang-format on

constinit const Room toilet = {Toilet, pieces};
} // namespace Furniture
