// The tool room: what makes the cleaners sweep, repair and walk faster.
#include "data/furniture/Kinds.h"

namespace Furniture
{
constexpr Effect GoldInTrash = {AddTrashMoney, {1, 2, 4, 7, 11, 16, 22, 29, 37, 46, 56, 79}};

// clang-format off
constexpr Piece pieces[] = {
//   no kind         text  model              prices            what each level adds
    {1, Shelf,         15, "gongjujian04_01", {  0, 600, 3000}, {{AddGhostCount, 10}, {AddCleanerMoveSpeed, 5}}},
    {2, Ladder,        16, "gongjujian03_01", {300, 600, 3000}, {{AddCleanerFixSpeed, 10}, {AddCleanerMoveSpeed, 5}}},
    {3, CleaningTools, 17, "gongjujian01_01", {300, 600, 3000}, {{AddCleanerSweepSpeed, 10}, {AddCleanerMoveSpeed, 5}}},
    {4, SundryTools,   18, "gongjujian02_01", {  0, 600, 3000},
        {{AddCleanerSweepSpeed, 5}, {AddCleanerFixSpeed, 5}, {AddGhostCount, 5}}},
    {5, Plant,         19, "tree05",          {300, 600, 3000}, {{AddCleanerSweepSpeed, 10}, GoldInTrash}},
};
// clang-format on

constinit const Room toolRoom = {ToolRoom, pieces};
} // namespace Furniture
