// The reception, where patients arrive: its furniture raises the pay of every department.
#include "data/furniture/Kinds.h"

namespace Furniture
{
// The last levels of two laptops are cheaper than the doubling would make them.
constexpr Prices SecondLaptop = {3000, 6000, 12000, 24000, 48000, 96000, 192000, 384000, 768000, 1536000, 3072000, 4608000};
constexpr Prices ThirdLaptop = {6000, 12000, 24000, 48000, 96000, 192000, 384000, 768000, 1536000, 3072000, 4608000, 6144000};

// clang-format off
constexpr Piece pieces[] = {
//   no  kind            text  model        prices              what each level adds
    { 1, Chair,            22, "yizi_01a",  {1500},             {{AddRoleSpeed, -0.05}, {AddAllDepartmentPay, 2, 2}}},
    { 2, Chair,            22, "yizi_01b",  {1500},             {{AddRoleSpeed, -0.05}, {AddAllDepartmentPay, 2, 2}}},
    { 3, Laptop,           23, "diannao_a", {   0, 1500},       {{AddTriageSpeed, -0.05}, {AddAllDepartmentPay, 0, 2}}},
    { 4, Laptop,           23, "diannao_b", SecondLaptop,       {{AddTriageSpeed, -0.05}, {AddAllDepartmentPay, 2, 2}}},
    { 5, Laptop,           23, "diannao_c", ThirdLaptop,        {{AddTriageSpeed, -0.05}, {AddAllDepartmentPay, 4, 2}}},
    { 6, DeskPlant,        21, "tree09",    { 300,  600, 3000}, {{AddAllDepartmentPay, 2, 2}}},
    { 7, RegistrationForm, 21, "book",      { 300,  600, 3000}, {{AddAllDepartmentPay, 2, 2}}},
    { 8, Vase,             21, "pz_a",      { 300,  600, 3000}, {{AddAllDepartmentPay, 2, 2}}},
    { 9, Vase,             21, "pz_b",      { 300,  600, 3000}, {{AddAllDepartmentPay, 2, 2}}},
    {10, HallPlant,        21, "zs_01a",    { 300,  600, 3000}, {{AddAllDepartmentPay, 2, 2}}},
    {11, HallPlant,        21, "zs_01b",    { 300,  600, 3000}, {{AddAllDepartmentPay, 2, 2}}},
};
// clang-format on

constinit const Room reception = {Reception, pieces, 3, 11};
} // namespace Furniture
