// The dean's office, and with it all that stands in the halls: drinks, trash cans, plants and benches.
#include "data/furniture/Kinds.h"

namespace Furniture
{
// Written out because no start and step give this row: {0, 2} would yield the same 2, 4, 6 up to
// 22 from level 2 on, but 0 at level 1. Bench 30 costs 1200 at level 1, so that level is not free
// and its 1 counts. Each number is added to the levels below: level 3 brings the bench to 1 + 2 +
// 4 = 7, level 12 to 133. There must be no more than MaxLevel numbers, or the copy in Amounts runs
// past its array and the constant does not compile; with fewer, the remaining levels add 0.
constexpr Effect PayOfBench30 = {AddAllDepartmentPay, {1, 2, 4, 6, 8, 10, 12, 14, 16, 18, 20, 22}};

// clang-format off
constexpr Piece pieces[] = {
//   no  kind          text  model             prices                 what each level adds; levels, if not 12
    { 1, DeanSofas,      44, "s01_shafa",      {    0,  2400, 12000}, {{AddAllCureSpeed, -0.05}}},
    { 2, Desk,           44, "bangongzhuo",    {    0,  1500},        {{AddAllCureSpeed, -0.05}}},
    { 3, Chair,          45, "yizi",           {    0,  1500},        {{AddAllCureSpeed, -0.02}, {AddAllDepartmentPay, 0, 2}}},
    { 4, Bookcase,       21, "shugui",         { 1000,  1500},        {{AddAllDepartmentPay, 2, 2}}},
    { 5, Plant,          21, "tree05",         { 1000,  1500},        {{AddAllDepartmentPay, 2, 2}}},

    { 6, WaterDispenser,  3, "yinshuiji_01a",  { 1000,  1500},        {{AddHappy, 1}}},
    { 7, WaterDispenser,  3, "yinshuiji_01b",  { 1000,  1500},        {{AddHappy, 1}}},
    { 8, VendingMachine, 24, "Machine_01a",    {    0,  1500},        {{AddMachinePay, 10, 10}}},
    { 9, VendingMachine, 24, "Machine_01b",    { 1000,  1500},        {{AddMachinePay, 10, 10}}},
    {10, VendingMachine, 24, "Machine_01e",    { 1000,  1500},        {{AddMachinePay, 10, 10}}},
    {11, VendingMachine, 24, "Machine_01f",    { 1000,  1500},        {{AddMachinePay, 10, 10}}},
    {12, HallTrashCan,   28, "lajitong02_01b", {    0,  1500},        {{SubtractTrash, 3}}},
    {13, HallTrashCan,   28, "lajitong02_01a", {    0,  1500},        {{SubtractTrash, 3}}},
    {14, HallTrashCan,   28, "lajitong02_01c", { 1000,  1500},        {{SubtractTrash, 3}}},
    {15, HallTrashCan,   28, "lajitong02_01d", { 1000,  1500},        {{SubtractTrash, 3}}},

    {16, BigPlant,       21, "tree06_01a",     {    0,  2000,  3000}, {{AddAllDepartmentPay, 2, 2}}, 3},
    {17, BigPlant,       21, "tree06_01b",     { 1000,  2000,  3000}, {{AddAllDepartmentPay, 2, 2}}, 3},
    {18, BigPlant,       21, "tree06_01c",     { 2000,  3000,  4000}, {{AddAllDepartmentPay, 2, 2}}, 3},
    {19, BigPlant,       21, "tree06_01d",     { 3000,  4000,  6000}, {{AddAllDepartmentPay, 4, 2}}, 3},
    {20, BigPlant,       21, "tree06_01e",     { 4000,  6000, 10000}, {{AddAllDepartmentPay, 6, 2}}, 3},
    {21, BigPlant,       21, "tree06_01f",     { 6000, 10000, 14000}, {{AddAllDepartmentPay, 8, 2}}, 3},
    {22, BigPlant,       21, "tree06_01g",     { 6000, 10000, 14000}, {{AddAllDepartmentPay, 8, 2}}, 3},
    {23, BigPlant,       21, "tree06_01h",     {10000, 14000, 20000}, {{AddAllDepartmentPay, 10, 2}}, 3},
    {24, BigPlant,       21, "tree06_01i",     {10000, 14000, 20000}, {{AddAllDepartmentPay, 10, 2}}, 3},
    {25, BigPlant,       21, "tree06_01j",     {10000, 14000, 20000}, {{AddAllDepartmentPay, 10, 2}}, 3},
    {26, BigPlant,       21, "tree06_01k",     {10000, 14000, 20000}, {{AddAllDepartmentPay, 10, 2}}, 3},

    {27, Bench,          25, "yizi02_01a",     {    0,  6000},        {{AddHappy, 1}, {AddAllDepartmentPay, 2, 2}}},
    {28, Bench,          25, "yizi02_group_c", {    0, 12000},        {{AddHappy, 1}, {AddAllDepartmentPay, 4, 2}}},
    {29, Bench,          25, "yizi02_01d",     {    0,  6000},        {{AddHappy, 1}, {AddAllDepartmentPay, 2, 2}}},
    {30, Bench,          25, "yizi02_01e",     { 1200,  2400, 12000}, {{AddHappy, 1}, PayOfBench30}},
    {31, Bench,          25, "yizi02_group_a", {    0, 24000},        {{AddHappy, 1}, {AddAllDepartmentPay, 6, 2}}},
    {32, Bench,          25, "yizi02_group_e", { 2400,  4800, 24000}, {{AddHappy, 1}, {AddAllDepartmentPay, 2, 2}}},
    {33, Bench,          25, "yizi02_group_f", { 2400,  4800, 24000}, {{AddHappy, 1}, {AddAllDepartmentPay, 2, 2}}},
    {34, Bench,          25, "yizi02_01r",     {    0,  2400, 12000}, {{AddHappy, 1}, {AddAllDepartmentPay, 0, 2}}},
    {35, Bench,          25, "yizi02_group_d", { 6000},               {{AddHappy, 1}, {AddAllDepartmentPay, 4, 2}}},
    {36, Bench,          25, "yizi02_01u",     {    0,  6000},        {{AddHappy, 1}, {AddAllDepartmentPay, 2, 2}}},
    {37, Bench,          25, "yizi02_01v",     {    0,  6000},        {{AddHappy, 1}, {AddAllDepartmentPay, 2, 2}}},
    {38, Bench,          25, "yizi02_01w",     {    0,  6000},        {{AddHappy, 1}, {AddAllDepartmentPay, 2, 2}}},
};
// clang-format on

constinit const Room deanOffice = {DeanOffice, pieces, 6, 38};
} // namespace Furniture
