// The pharmacy, where cured patients buy their medicine.
#include "data/furniture/Kinds.h"

namespace Furniture
{
// clang-format off
constexpr Piece pieces[] = {
//   no  kind        text  model           prices              what each level adds
    { 1, DrugCabinet,   2, "Pharmacy_01a", {   0, 3000},       {{AddPharmacyPay, 20, 10}}},
    { 3, DrugCabinet,   2, "Pharmacy_01c", {1500},             {{AddPharmacyPay, 20, 10}}},
    { 4, Laptop,       12, "diannao_a",    {   0, 3000},       {{AddPharmaSpeed, -0.02}, {AddPharmacyPay, 10, 5}}},
    { 5, Laptop,       12, "diannao_b",    {1500},             {{AddPharmaSpeed, -0.02}, {AddPharmacyPay, 10, 5}}},
    { 6, Laptop,       12, "diannao_c",    {1500},             {{AddPharmaSpeed, -0.02}, {AddPharmacyPay, 10, 5}}},
    { 7, Window,        6, "chuanghu_a",   {1500},             {{AddPharmacyPay, 10, 5}, {AddClean, 0.1}}},
    { 8, Window,        6, "chuanghu_b",   {1500},             {{AddPharmacyPay, 10, 5}, {AddClean, 0.1}}},
    { 9, Frame,         1, "picture",      { 300,  600, 3000}, {{AddPharmaSpeed, -0.05}}},
    {10, Plant,         4, "tree05",       { 300,  600, 3000}, {{AddClean, 0.2}}},
    {11, TrashCan,      6, "lajitong",     {1500},             {{AddPharmacyPay, 10, 5}, {AddClean, 0.1}}},
    {12, Extinguisher,  6, "miehuoqi",     {1500},             {{AddPharmacyPay, 10, 5}, {AddClean, 0.1}}},
};
// clang-format on

constinit const Room pharmacy = {Pharmacy, pieces};
} // namespace Furniture
