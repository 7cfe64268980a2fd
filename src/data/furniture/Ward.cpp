// The ward, where cured patients may stay in a bed for a while.
#include "data/furniture/Kinds.h"

namespace Furniture
{
// clang-format off
constexpr Piece pieces[] = {
//   no  kind        text  model           prices                             what each level adds; levels, if not 12
    { 1, Bed,           2, "bingchuang_a", {   0, 6000},                      {{AddDepartmentPay, 30, 10}}},
    { 2, Bed,           2, "bingchuang_b", {   0, 6000},                      {{AddDepartmentPay, 30, 10}}},
    { 3, Bed,           2, "bingchuang_c", {3000},                            {{AddDepartmentPay, 30, 10}}},
    { 4, Bed,           2, "bingchuang_d", {3000},                            {{AddDepartmentPay, 30, 10}}},
    { 5, Partition,    20, "keshi03_04a",  {   0, 5000, 20000, 50000, 80000}, {{AddHappy, 10}, {AddCureSpeed, -0.1}}, 5},
    { 6, Partition,    20, "keshi03_04b",  {   0, 5000, 20000, 50000, 80000}, {{AddHappy, 10}, {AddCureSpeed, -0.1}}, 5},
    { 7, Partition,    20, "keshi03_04d",  {   0, 5000, 20000, 50000, 80000}, {{AddHappy, 10}, {AddCureSpeed, -0.1}}, 5},
    { 8, FileCabinet,   5, "guizi01_a",    {3000},                            {{AddDepartmentPay, 15, 5}, {AddHappy, 5}}},
    { 9, FileCabinet,   5, "guizi01_b",    {3000},                            {{AddDepartmentPay, 15, 5}, {AddHappy, 5}}},
    {10, FileCabinet,   5, "guizi01_c",    {3000},                            {{AddDepartmentPay, 15, 5}, {AddHappy, 5}}},
    {11, FileCabinet,   5, "guizi01_d",    {3000},                            {{AddDepartmentPay, 15, 5}, {AddHappy, 5}}},
    {12, Window,        6, "chuanghu",     {3000},                            {{AddDepartmentPay, 15, 5}, {AddClean, 0.05}}},
    {13, Frame,         1, "picture",      {3000},                            {{AddCureSpeed, -0.05}}},
    {14, Plant,         4, "tree05",       {3000},                            {{AddClean, 0.1}}},
    {15, TrashCan,      6, "lajitong_a",   {3000},                            {{AddDepartmentPay, 15, 5}, {AddClean, 0.05}}},
    {16, Extinguisher,  6, "miehuoqi",     {3000},                            {{AddDepartmentPay, 15, 5}, {AddClean, 0.05}}},
};
// clang-format on

constinit const Room ward = {Ward, pieces};
} // namespace Furniture
