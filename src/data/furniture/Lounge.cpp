// The lounge, where tired staff get their strength back.
#include "data/furniture/Kinds.h"

namespace Furniture
{
// clang-format off
constexpr Piece pieces[] = {
//   no  kind          text  model                 prices        what each level adds
    { 1, LoungeSofas,    29, "s01_shafa02",        {   0, 3000}, {{AddRestSpeed, -0.5}}},
    { 2, BunkBed,        30, "StaffRoom_bed01",    {   0, 3000}, {{AddStaffPhysical, 2}}},
    { 3, BunkBed,        30, "StaffRoom_bed02",    {1500},       {{AddStaffPhysical, 2}}},
    { 4, BunkBed,        30, "StaffRoom_bed03",    {1500},       {{AddStaffPhysical, 2}}},
    { 5, BunkBed,        30, "StaffRoom_bed04",    {1500},       {{AddStaffPhysical, 2}}},
    { 6, Wardrobe,       31, "StaffRoom_wj03",     {1500},       {{AddRestSpeed, -0.03}, {AddStaffPhysical, 1}}},
    { 7, Television,     46, "s01_TV",             {   0, 3000}, {{StaffRestAddComment, 5}}},
    { 8, Desk,           31, "bangongzhuo_a",      {   0, 3000}, {{AddRestSpeed, -0.03}, {AddStaffPhysical, 1}}},
    { 9, Desk,           31, "bangongzhuo_b",      {   0, 3000}, {{AddRestSpeed, -0.03}, {AddStaffPhysical, 1}}},
    {10, Chair,          47, "yizi_a",             {   0, 3000}, {{StaffRestAddMoney, 30, 10}}},
    {11, Chair,          47, "yizi_b",             {   0, 3000}, {{StaffRestAddMoney, 30, 10}}},
    {12, Plant,          31, "tree05_a",           {1500},       {{AddRestSpeed, -0.03}, {AddStaffPhysical, 1}}},
    {13, Plant,          31, "tree05_b",           {1500},       {{AddRestSpeed, -0.03}, {AddStaffPhysical, 1}}},
    {14, AirConditioner, 46, "StaffRoom_kongtiao", {1500},       {{StaffRestAddComment, 5}}},
    {15, Window,         31, "chuanghu",           {1500},       {{AddRestSpeed, -0.03}, {AddStaffPhysical, 1}}},
    {16, ArtFrame,       46, "office_huakuang",    {1500},       {{StaffRestAddComment, 5}}},
};
// clang-format on

constinit const Room lounge = {Lounge, pieces};
} // namespace Furniture
