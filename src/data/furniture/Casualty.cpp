// The casualty department, where ambulances bring their patients.
#include "data/furniture/Kinds.h"

namespace Furniture
{
// clang-format off
constexpr Piece pieces[] = {
//   no  kind        text  model               prices             what each level adds
    { 1, EmergencyBed, 40, "Emergency_bc01_a", {  0, 1000, 1500}, {{AddCasualtyPay, 10, 10}}},
    { 2, EmergencyBed, 40, "Emergency_bc01_b", {500, 1000, 1500}, {{AddCasualtyPay, 10, 10}}},
    { 3, EmergencyBed, 40, "Emergency_bc01_c", {500, 1000, 1500}, {{AddCasualtyPay, 10, 10}}},
    { 4, HeartMonitor, 41, "Emergency_yiqi_a", {  0, 1000, 1500}, {{AddCasualtyCureSpeed, -0.03}, {AddCasualtyPay, 0, 5}}},
    { 5, HeartMonitor, 41, "Emergency_yiqi_b", {500, 1000, 1500}, {{AddCasualtyCureSpeed, -0.03}, {AddCasualtyPay, 5, 5}}},
    { 6, HeartMonitor, 41, "Emergency_yiqi_c", {500, 1000, 1500}, {{AddCasualtyCureSpeed, -0.03}, {AddCasualtyPay, 5, 5}}},
    { 7, Partition,    42, "pingfeng_a",       {  0, 1000, 1500}, {{AddCasualtyRoleSpeed, -0.03}, {AddCasualtyPay, 5, 5}}},
    { 8, Partition,    42, "pingfeng_group_a", {500, 1000, 1500}, {{AddCasualtyRoleSpeed, -0.03}, {AddCasualtyPay, 5, 5}}},
    { 9, Partition,    42, "pingfeng_group_b", {500, 1000, 1500}, {{AddCasualtyRoleSpeed, -0.03}, {AddCasualtyPay, 5, 5}}},
    {10, RowOfChairs,  40, "yizi_group",       {  0, 1000, 1500}, {{AddCasualtyPay, 10, 10}}},
    {11, DrugCabinet,  43, "Pharmacy_01c",     {  0, 1500},       {{AddCasualtyRoleSpeed, -0.03}, {AddCasualtyCureSpeed, -0.03}}},
    {12, Window,       40, "chuanghu_a",       {500, 1000, 1500}, {{AddCasualtyPay, 10, 10}}},
    {13, Window,       40, "chuanghu_b",       {500, 1000, 1500}, {{AddCasualtyPay, 10, 10}}},
    {14, Extinguisher,  5, "miehuoqi_group",   {500, 1000, 1500}, {{AddCasualtyPay, 5, 5}, {AddHappy, 5}}},
    {15, TrashCan,      5, "lajitong",         {500, 1000, 1500}, {{AddCasualtyPay, 5, 5}, {AddHappy, 5}}},
    {16, Plant,         5, "tree05",           {500, 1000, 1500}, {{AddCasualtyPay, 5, 5}, {AddHappy, 5}}},
    {17, HallTrashCan,  5, "lajitong_out",     {500, 1000, 1500}, {{AddCasualtyPay, 5, 5}, {AddHappy, 5}}},
    {18, Frame,         3, "picture",          {500, 1000, 1500}, {MorePraise}},
};
// clang-format on

constinit const Room casualty = {Casualty, pieces, 17, 17};
} // namespace Furniture
