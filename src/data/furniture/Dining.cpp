// The dining hall, where cooks cook, waiters carry and everybody eats.
#include "data/furniture/Kinds.h"

namespace Furniture
{
// The serving table tells what it is good for only from level 2 on.
// clang-format off
constexpr Piece pieces[] = {
//   no  kind          text  model                 prices        what each level adds
    { 1, KitchenCounter, 32, "diningroom_02",      {   0, 3000}, {{AddCookSpeed, 5}}},
    { 2, WorkBench,      36, "diningroom_03",      {   0, 3000}, {{AddCookSpeed, 3}, {AddDiningPay, 15, 5}}},
    { 3, ServingTable,   36, "diningroom_04",      {   0, 3000}, {{AddCookSpeed, 3}, {AddDiningPay, 15, 5}}, 12, 2},
    { 4, DiningSet,      37, "diningroom_01a",     {   0, 3000}, {{AddEatSpeed, -0.03}, {AddDiningPay, 15, 5}}},
    { 5, DiningSet,      37, "diningroom_01b",     {1500},       {{AddEatSpeed, -0.03}, {AddDiningPay, 15, 5}}},
    { 6, DiningSet,      37, "diningroom_01c",     {1500},       {{AddEatSpeed, -0.03}, {AddDiningPay, 15, 5}}},
    { 7, DiningSet,      37, "diningroom_01d",     {1500},       {{AddEatSpeed, -0.03}, {AddDiningPay, 15, 5}}},
    { 8, Window,         38, "chuanghu",           {1500},       {{AddCookSpeed, -0.03}, {AddEatSpeed, -0.03}}},
    { 9, AirConditioner, 38, "StaffRoom_kongtiao", {1500},       {{AddCookSpeed, -0.03}, {AddEatSpeed, -0.03}}},
    {10, Plant,          33, "tree05_a",           {1500},       {{AddDiningPay, 20, 10}}},
    {11, Plant,          33, "tree05_b",           {1500},       {{AddDiningPay, 20, 10}}},
    {12, Extinguisher,   39, "miehuoqi",           {1500},       {{AddDiningPay, 10, 5}, {AddWaiterMoveSpeed, 5}}},
};
// clang-format on

constinit const Room dining = {Dining, pieces};
} // namespace Furniture
