// The five rooms where patients are cured: the same furniture in each, dearer and better paid from room to room.
#include "data/furniture/Kinds.h"

#include <array>

namespace Furniture
{
namespace
{
struct CureRoom
{
    int price1, price2, price3; // of levels 1 to 3, doubling from there
    float pay;                  // of the fire extinguisher at level 1; the large cabinets pay double
    float bestDecorPay;         // of window, lamp and frame at level 12
    Amounts deskPay;            // of chair and desk
    FixedText cureDevice, description;
    bool secondMonitor = false; // without it the room has no piece 15
};

constexpr std::array<Piece, 15> Furnish(const CureRoom& room)
{
    const Prices free = {0, room.price2, room.price3};
    const Prices paid = {room.price1, room.price2, room.price3};
    const Effect cabinetPay = {AddDepartmentPay, 2 * room.pay, 10};
    const Effect pay = {AddDepartmentPay, room.pay, 5};
    const Effect deskPay = {AddDepartmentPay, room.deskPay};
    Effect decorPay = pay;
    decorPay.amounts.byLevel[MaxLevel - 1] = room.bestDecorPay;
    const Effect faster = {AddCureSpeed, -0.05};
    const Effect safer = {SubtractFail, -0.05};
    const FixedText monitor = room.secondMonitor ? "TV_a" : "TV";
    const FixedText secondMonitor = room.secondMonitor ? "TV_b" : "";
    const Kind cureDevice = {"h_furniture_11", room.description, "qm_lvup_main"};

    // clang-format off
    return {{
    //   no  kind          text  model            price what each level adds
        { 1, cureDevice,     11, room.cureDevice, free, {{SubtractFail, -0.1}, {SubtractDeviceError, -0.1}}},
        { 2, LargeCabinet,    2, "guizi03",       paid, {cabinetPay}},
        { 3, Bookcase,        2, "shugui",        paid, {cabinetPay}},
        { 4, RecordsCabinet,  1, "guizi02",       paid, {{AddCureSpeed, -0.1}}},
        { 5, FileCabinet,     3, "guizi01",       paid, {MorePraise}},
        { 6, TrashCan,        4, "lajitong",      paid, {{AddClean, 0.1}}},
        { 7, Plant,           4, "tree05",        paid, {{AddClean, 0.1}}},
        { 8, Extinguisher,    5, "miehuoqi",      paid, {pay, {AddHappy, 5}}},
        { 9, Window,          6, "chuanghu",      paid, {decorPay, {AddClean, 0.05}}},
        {10, Instruments,     7, monitor,         paid, {safer, {SubtractDeviceError, -0.05}, faster}},
        {15, Instruments,     7, secondMonitor,   paid, {safer, {SubtractDeviceError, -0.05}, faster}},
        {11, Chair,           8, "yizi",          free, {faster, safer, deskPay}},
        {12, Desk,            8, "bangongzhuo",   free, {faster, safer, deskPay}},
        {13, Lamp,            6, "taideng",       paid, {decorPay, {AddClean, 0.05}}},
        {14, Frame,           5, "picture",       paid, {decorPay, {AddHappy, 5}}},
    }};
    // clang-format on
}

constexpr Amounts ZombieDeskPay = {0, 10, 15, 20, 20, 25, 30, 30, 35, 40, 40, 45};

// clang-format off
//                                      prices, levels 1-3  pay decor desk            cure device   its description     monitor 2
constexpr auto bigHeadPieces = Furnish({3000,  6000, 12000, 20, 106,  Amounts(15, 5), "keshi05_01", "h_keshi_desc_05b"});
constexpr auto frogPieces    = Furnish({ 600,  1500,  3000, 10,  65,  Amounts( 0, 5), "keshi06_02", "h_keshi_desc_07b"});
constexpr auto zombiePieces  = Furnish({1500,  3000,  6000, 15,  70,  ZombieDeskPay,  "keshi07_01", "h_keshi_desc_08b"});
constexpr auto cosPlayPieces = Furnish({ 150,   300,  1500,  5,  60,  Amounts( 0, 3), "keshi04_01", "h_keshi_desc_04b", true});
constexpr auto poorPieces    = Furnish({5000, 12000, 24000, 25,  80,  Amounts(15, 5), "keshi01_03", "h_keshi_desc_01b", true});
// clang-format on
} // namespace

constinit const Room bigHead = {BigHead, bigHeadPieces};
constinit const Room frog = {Frog, frogPieces};
constinit const Room zombie = {Zombie, zombiePieces};
constinit const Room cosPlay = {CosPlay, cosPlayPieces};
constinit const Room poor = {Poor, poorPieces};
} // namespace Furniture
