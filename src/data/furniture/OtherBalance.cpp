// The same furniture at other prices and with other bonuses. The hospital does not sell by this table.
#include "data/furniture/Rows.h"

#include <array>
#include <stdexcept>

namespace Furniture
{
namespace
{
// Most pieces grow dearer like this from level 2 on, some at a multiple of it.
constexpr Prices Ladder(int level1, int times)
{
    // Level 1 stands apart from the rest, so it can cost more than level 2: Ladder(4000, 2) gives
    // 4000, 2000, 3000, 4000, 6000 and ends at 80000. As t is a multiple of 1000, t * 3 / 2 loses
    // nothing to integer division.
    const int t = 1000 * times;
    return {level1, t, t * 3 / 2, 2 * t, 3 * t, 5 * t, 10 * t, 15 * t, 20 * t, 25 * t, 30 * t, 40 * t};
}

// A flat climb of 500 gold a level from level 2 on. The first level is set apart here too:
// SmallSteps(2000) asks 2000 and then 1000.
constexpr Prices SmallSteps(int level1)
{
    return {level1, 1000, 1500, 2000, 2500, 3000, 3500, 4000, 4500, 5000, 5500, 6000};
}

// Bonuses that rise at levels 2, 7 and 12: Steps(5) adds 5, 10, 15 and 20.
constexpr Amounts Steps(float step)
{
    // Levels 2 to 6 share one amount and levels 7 to 11 another, so going from level 3 to 4 costs
    // more gold without raising the bonus.
    const float low = 2 * step, high = 3 * step;
    return {step, low, low, low, low, low, high, high, high, high, high, 4 * step};
}

// Steps cannot make this row, because nothing rises at level 2: 15 holds up to level 6, then come
// 23 and, at level 12, 30.
constexpr Amounts LaptopPay = {15, 15, 15, 15, 15, 15, 23, 23, 23, 23, 23, 30};
// From level 3 on these are the prices of Ladder with times 4. Level 2 differs, 12000 where the
// ladder has 4000, so the row is written out.
constexpr Prices LastLaptop = {8000, 12000, 6000, 8000, 12000, 20000, 40000, 60000, 80000, 100000, 120000, 160000};

// What replaces a piece's own prices and bonuses in this table. Names, descriptions, level counts
// and, with one exception in AddRoom, the kinds of the bonuses still come from the piece itself.
struct Terms
{
    DepartmentType room;
    // Both ends belong to the range, and the numbers are those of Piece::type, not places in the
    // list.
    int first, last; // the pieces that have them
    Prices prices;
    // Matched by place with the three effects of the piece. Where the piece's effect there is
    // Null, AddPiece writes -1 whatever amount stands here.
    Amounts amounts[3];
    // Set it where the price of level 1 would give the wrong answer: Reception's piece 3 is free
    // at level 1 but works from there, while Lounge's piece 14 costs 500 and works from level 2.
    int firstWithEffects = 0; // 0: level 1 if it costs gold, else level 2
};

// The rooms where patients are cured differ by one factor.
constexpr std::array<Terms, 12> CureTerms(DepartmentType room, int times)
{
    // Both ladders agree from level 2 on and differ in the first level: with times 4 a free piece
    // starts at 0, a paid one at 8000, and both ask 4000 for level 2.
    const Prices free = Ladder(0, times);
    const Prices paid = Ladder(2000 * times, times);
    // Bonuses built from pay or times grow with the room, the plain numbers below do not: with
    // times 2, Steps(pay) gives 10, 20, 30 and 40, while piece 5 keeps Steps(5).
    const float pay = 5 * float(times);
    // clang-format off
    return {{
        {room,  1,  1, free, {-0.1, -0.1}},
        {room,  2,  3, paid, {Steps(pay)}},
        {room,  4,  4, free, {-0.1}},
        {room,  5,  5, paid, {Steps(5)}},
        {room,  6,  7, free, {0.1}},
        {room,  8,  8, free, {pay, 5}},
        {room,  9,  9, paid, {pay, 0.05}},
        {room, 10, 10, paid, {-0.05, -0.05, -0.05}},
        {room, 11, 12, free, {-0.05, -0.05, 3 * float(times)}},
        {room, 13, 13, paid, {pay, 0.05}},
        {room, 14, 14, free, {pay, 5}},
        {room, 15, 15, paid, {-0.05, -0.05, -0.05}},
    }};
    // clang-format on
}

// clang-format off
constexpr Terms terms[] = {
//   room        pieces  prices                                 what each level adds
    {Ward,         1,  1, Ladder(0, 1),                         {Steps(5)}},
    {Ward,         2,  2, Ladder(0, 2),                         {Steps(10)}},
    {Ward,         3,  4, Ladder(8000, 4),                      {Steps(20)}},
    {Ward,         5,  7, {0, 5000, 20000, 50000, 80000},       {10, -0.1}},
    {Ward,         8,  8, Ladder(0, 1),                         {5, 5}},
    {Ward,         9, 11, Ladder(4000, 2),                      {10, 5}},
    {Ward,        12, 12, Ladder(0, 2),                         {10, 0.05}},
    {Ward,        13, 13, Ladder(0, 2),                         {-0.05}},
    {Ward,        14, 14, Ladder(0, 2),                         {0.1}},
    {Ward,        15, 16, Ladder(0, 1),                         {5, 0.05}},

    {Recovery,     1,  1, Ladder(0, 2),                         {Steps(10)}},
    {Recovery,     2,  4, Ladder(0, 4),                         {Steps(20)}},
    {Recovery,     5,  5, Ladder(0, 2),                         {Steps(5)}},
    {Recovery,    12, 12, Ladder(0, 4),                         {10, 0.05}},
    {Recovery,    13, 13, Ladder(0, 4),                         {-0.05}},
    {Recovery,    14, 14, Ladder(0, 4),                         {0.1}},
    {Recovery,    15, 16, Ladder(0, 2),                         {10, 0.05}},

    {Pharmacy,     1,  3, Ladder(0, 3),                         {Steps(15)}},
    {Pharmacy,     4,  4, Ladder(0, 3),                         {-0.02, LaptopPay}},
    {Pharmacy,     5,  6, Ladder(4500, 3),                      {-0.02, LaptopPay}},
    {Pharmacy,     7,  8, Ladder(0, 4),                         {20, 0.1}},
    {Pharmacy,     9,  9, Ladder(0, 4),                         {-0.05}},
    {Pharmacy,    10, 10, Ladder(0, 4),                         {0.2}},
    {Pharmacy,    11, 12, Ladder(0, 2),                         {10, 0.1}},

    {ToolRoom,     1,  3, Ladder(0, 2),                         {10, 5}},
    {ToolRoom,     4,  4, Ladder(0, 2),                         {5, 5, 5}},
    {ToolRoom,     5,  5, Ladder(0, 2),                         {10, 10}},

    {Toilet,       1,  1, {0,    10000, 15000, 20000, 30000},   {0.3}},
    {Toilet,       2,  3, {5000, 10000, 15000, 20000, 30000},   {0.3}},
    {Toilet,       4,  4, {0,    10000, 15000, 20000, 30000},   {0.3}},
    {Toilet,       5,  6, {5000, 10000, 15000, 20000, 30000},   {0.3}},
    {Toilet,       7,  7, {0,     5000,  7500, 10000, 15000},   {0.2}},
    {Toilet,       8,  9, {2500,  5000,  7500, 10000, 15000},   {0.2}},
    {Toilet,      10, 13, {0,     5000,  7500, 10000, 15000},   {{0, 5, 7, 10, 15}}},

    {Reception,    1,  1, Ladder(1000, 2),                      {-0.05, 2}},
    {Reception,    2,  2, Ladder(4000, 2),                      {-0.05, 2}},
    {Reception,    3,  3, Ladder(0, 1),                         {-0.05, 1}, 1},
    {Reception,    4,  4, Ladder(4000, 2),                      {-0.05, 2}},
    {Reception,    5,  5, LastLaptop,                           {-0.05, 4}},
    {Reception,    6, 11, Ladder(2000, 1),                      {1}},

    {DeanOffice,   1,  1, Ladder(0, 2),                         {-0.05}},
    {DeanOffice,   2,  2, Ladder(0, 1),                         {-0.05}},
    {DeanOffice,   3,  3, Ladder(0, 1),                         {-0.02, 1}},
    {DeanOffice,   4,  4, Ladder(2000, 1),                      {1}},
    {DeanOffice,   5,  5, Ladder(500, 1),                       {1}},
    {DeanOffice,   6,  7, Ladder(2000, 1),                      {1}},
    {DeanOffice,   8,  8, SmallSteps(0),                        {1}},
    {DeanOffice,   9, 11, SmallSteps(2000),                     {1}},
    {DeanOffice,  12, 13, Ladder(0, 1),                         {3}},
    {DeanOffice,  14, 14, Ladder(1000, 1),                      {3}},
    {DeanOffice,  15, 15, Ladder(2000, 1),                      {3}},
    {DeanOffice,  16, 16, {0,    1000,  1500},                  {1}},
    {DeanOffice,  17, 17, {500,  1000,  1500},                  {1}},
    {DeanOffice,  18, 18, {1000, 1500,  2000},                  {1}},
    {DeanOffice,  19, 19, {1500, 2000,  3000},                  {1}},
    {DeanOffice,  20, 20, {2000, 3000,  5000},                  {1}},
    {DeanOffice,  21, 22, {3000, 5000,  7000},                  {2}},
    {DeanOffice,  23, 26, {5000, 7000, 10000},                  {3}},
    {DeanOffice,  27, 27, Ladder(0, 4),                         {1, 1}},
    {DeanOffice,  28, 28, Ladder(0, 8),                         {1, 2}},
    {DeanOffice,  29, 29, Ladder(0, 4),                         {1, 1}},
    {DeanOffice,  30, 30, Ladder(8000, 4),                      {1, 1}},
    {DeanOffice,  31, 31, Ladder(-1, 16),                       {1, 4}},
    {DeanOffice,  32, 33, Ladder(16000, 8),                     {1, 2}},
    {DeanOffice,  34, 34, Ladder(0, 4),                         {1, 1}},
    {DeanOffice,  35, 35, Ladder(16000, 8),                     {1, 2}},
    {DeanOffice,  36, 38, Ladder(0, 4),                         {1, 1}},

    {Lounge,       1,  1, Ladder(0, 2),                         {-0.1}},
    {Lounge,       2,  2, Ladder(0, 2),                         {2}},
    {Lounge,       3,  5, Ladder(1000, 2),                      {2}},
    {Lounge,       6,  6, Ladder(1000, 2),                      {-0.05, 1}},
    {Lounge,       7,  7, Ladder(0, 2),                         {5}},
    {Lounge,       8,  9, Ladder(0, 1),                         {-0.05, 1}},
    {Lounge,      10, 11, Ladder(0, 1),                         {Steps(5)}},
    {Lounge,      12, 13, Ladder(500, 1),                       {-0.05, 1}},
    {Lounge,      14, 14, Ladder(500, 1),                       {5}, 2},
    {Lounge,      15, 15, Ladder(2000, 1),                      {-0.05, 1}},
    {Lounge,      16, 16, Ladder(500, 1),                       {5}, 2},

    {Dining,       1,  1, Ladder(0, 1),                         {-0.1}},
    {Dining,       2,  4, Ladder(0, 1),                         {-0.05, 5}},
    {Dining,       5,  7, Ladder(500, 1),                       {-0.05, 5}},
    {Dining,       8,  8, Ladder(2000, 1),                      {-0.05, -0.05}},
    {Dining,       9,  9, Ladder(0, 1),                         {-0.05, -0.05}, 1},
    {Dining,      10, 11, Ladder(0, 1),                         {Steps(5)}},
    {Dining,      12, 12, Ladder(0, 1),                         {5, 5}},

    {Casualty,     1,  1, Ladder(0, 1),                         {Steps(5)}},
    {Casualty,     2,  3, Ladder(500, 1),                       {Steps(5)}},
    {Casualty,     4,  4, Ladder(0, 1),                         {-0.05, 5}},
    {Casualty,     5,  6, Ladder(500, 1),                       {-0.05, 5}},
    {Casualty,     7,  7, Ladder(0, 1),                         {-0.05, 5}},
    {Casualty,     8,  9, Ladder(500, 1),                       {-0.05, 5}},
    {Casualty,    10, 10, Ladder(0, 1),                         {Steps(5)}},
    {Casualty,    11, 11, Ladder(0, 3),                         {-0.05, -0.05}},
    {Casualty,    12, 13, Ladder(2000, 1),                      {Steps(5)}},
    {Casualty,    14, 17, Ladder(500, 1),                       {5, 5}},
    {Casualty,    18, 18, Ladder(500, 1),                       {Steps(5)}},
};
// clang-format on

// Pieces that look different here.
struct Look
{
    DepartmentType room;
    // The number of the piece, compared with Piece::type.
    int type;
    // The first is for level 1, the second for the levels above it, where AddPiece puts the level
    // in place of ##. With an empty laterModel the first serves at every level.
    FixedText model, laterModel;
};

// A piece without a row here keeps its own model. Keep to one row for each piece: AddRoom goes
// through the whole list, so a later match would overwrite an earlier one.
constexpr Look looks[] = {
    {Frog, 7, "tree05", ""},
    {Zombie, 7, "tree05", ""},
    {CosPlay, 7, "tree05", ""},
    {Poor, 7, "tree05", ""},
    {Ward, 14, "tree05", ""},
    {Recovery, 14, "tree05", ""},
    {Pharmacy, 10, "tree05", ""},
    {ToolRoom, 5, "tree05", ""},
    {DeanOffice, 1, "s01_shafa", "s01_shafa_##"},
    {DeanOffice, 3, "yizi_a", "yizi_##"},
    {DeanOffice, 5, "tree05_a", "tree05_##"},
    {Lounge, 1, "s01_shafa", "s01_shafa_##"},
    {Lounge, 7, "s01_TV", "s01_TV##"},
    {Casualty, 10, "yizi_group", ""},
    {Casualty, 14, "miehuoqi_group", ""},
};

// Searches in order and takes the first range that holds the piece: Ward's piece 10 gets the row
// for 9 to 11. The result refers into the list that was passed in, so that list has to outlive its
// use.
const Terms& TermsOf(const Piece& piece, DepartmentType room, std::span<const Terms> among)
{
    for (const Terms& found : among)
        if (found.room == room && piece.type >= found.first && piece.type <= found.last)
            return found;
    // A piece without terms stops the building of the table instead of slipping in with the prices
    // of the other one. Whoever adds a piece to a room must therefore give it terms here as well.
    throw std::logic_error("no other terms for piece " + std::to_string(piece.type) + " of " + std::string(NameOf(room)));
}

// Dresses a copy of each piece in its other terms and looks, then leaves the making of rows to
// AddPiece. The changes must all be done before that call, since AddPiece writes the rows at once.
void AddRoom(Rows& rows, const Room& room, std::span<const Terms> among)
{
    // Taken by value on purpose: the room's pieces are constants that FurnitureLevelupConfig reads
    // too.
    for (Piece piece : room.pieces)
    {
        // This comes before AddPiece can skip a piece with an empty model, so even such a piece
        // needs terms.
        const Terms& here = TermsOf(piece, room.department, among);
        piece.prices = here.prices;
        // Amounts change and kinds stay: the Lounge wardrobe still adds AddRestSpeed and
        // AddStaffPhysical, but the first goes from -0.03 to -0.05.
        for (int i = 0; i < 3; ++i)
            piece.effects[i].amounts = here.amounts[i];
        // LaptopPay is the second amount of these three pieces, so the second effect is the one to
        // turn from AddPharmacyPay into AddDepartmentPay. The room's other pieces keep their
        // kinds.
        if (room.department == Pharmacy && piece.type >= 4 && piece.type <= 6) // the laptops
            piece.effects[1].kind = AddDepartmentPay;
        // AddPiece copies the icon into img, so these rows get an empty one.
        if (room.department == Casualty && piece.type <= 10)
            piece.kind.icon = "";
        for (const Look& look : looks)
            if (look.room == room.department && look.type == piece.type)
            {
                piece.model = look.model;
                piece.kind.laterModel = look.laterModel;
                // AddPiece stops counting models at looks. Raising it to MaxLevel keeps a lower
                // limit of the piece's own from holding back the numbers of the new laterModel.
                piece.kind.looks = MaxLevel;
            }
        // The same rule as in FurnitureLevelupConfig, applied to the new price. A first price of
        // -1, as in DeanOffice's piece 31, counts as not paid and gives 2.
        const int firstPaid = here.prices.byLevel[0] > 0 ? 1 : 2;
        AddPiece(rows, room, piece, here.firstWithEffects ? here.firstWithEffects : firstPaid);
    }
}
} // namespace
} // namespace Furniture

// Fills the table room by room. AddPiece numbers the rows as they come, so the order of the rooms
// and of their pieces decides the keys. The guard room of the first table has no terms and is left
// out.
void Config::FurnitureLevelup02Config::InitData()
{
    using namespace Furniture;
    AllData.Reserve(2453);
    // Doubles after each room, giving 1, 2, 4, 8 and 16. The order of the list below therefore
    // sets prices as well as keys: moving a room changes what its furniture costs.
    int times = 1;
    for (const Room* room : {&bigHead, &frog, &zombie, &cosPlay, &poor})
    {
        // The array from CureTerms lives until this call ends, which is enough, because AddRoom
        // copies the values it needs.
        AddRoom(AllData, *room, CureTerms(room->department, times));
        times *= 2;
    }
    for (const Room* room :
        {&ward, &recovery, &pharmacy, &toolRoom, &toilet, &reception, &deanOffice, &lounge, &dining, &casualty})
        AddRoom(AllData, *room, terms);
}
