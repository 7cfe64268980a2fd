// The recovery room, where cured patients learn to walk and run again.
#include "data/furniture/Kinds.h"

namespace Furniture
{
// clang-format off
constexpr Piece pieces[] = {
//   no  kind            text model prices what each level adds
    { 1, WalkingMachine, 2, "kfzx_04a", { 0, 6000}, {{AddDepartmentPay, 30, 10}}},
    { 2, WalkingMachine, 2, "kfzx_04b", { 0, 6000}, {{AddDepartmentPay, 30, 10}}},
    { 3, WalkingStairs,  2, "kfzx_02",  { 0, 6000}, {{AddDepartmentPay, 30, 10}}},
    { 4, WalkingPath,    2, "kfzx_03",  { 0, 6000}, {{AddDepartmentPay, 30, 10}}},
    { 5, RestBench,      3, "kfzx_05",  { 0, 6000}, {MorePraise}},
    {12, Window,         6, "chuanghu", {3000}, {{AddDepartmentPay, 15, 5}, {AddClean, 0.05}}},
    {13, Frame,          1, "picture",  {3000}, {{AddCureSpeed, -0.05}}},
    {14, Plant,          4, "tree05",   {3000}, {{AddClean, 0.1}}},
    {15, TrashCan,       6, "lajitong", {3000}, {{AddDepartmentPay, 15, 5}, {AddClean, 0.05}}},
    {16, Extinguisher,   6, "miehuoqi", {3000}, {{AddDepartmentPay, 15, 5}, {AddClean, 0.05}}},
};
// clang-format on

constinit const Room recovery = {Recovery, pieces};
} // namespace Furniture
