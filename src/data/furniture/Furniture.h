// How furniture is written down: one line for each piece, with what it looks like, costs and adds at every level.
#pragma once

#include "base/GameEnums.h"
#include "data/FixedText.h"

#include <algorithm>
#include <initializer_list>
#include <span>

namespace Furniture
{
using enum DepartmentType;
using enum PowerUpType;

constexpr int MaxLevel = 12;

// What all pieces of a kind share, whatever room they stand in.
struct Kind
{
    FixedText name, description; // text keys
    FixedText icon;              // on the department's page
    FixedText laterModel;        // from level 2 on, "##" is the level; empty: the first model stays
    int looks = MaxLevel;        // higher levels keep the last look
};

// The prices of the first levels. After the last one given, each level costs twice the one before.
struct Prices
{
    int byLevel[MaxLevel];

    constexpr Prices(std::initializer_list<int> given)
    {
        for (int i = 0; i < MaxLevel; ++i)
            byLevel[i] = i < int(given.size()) ? given.begin()[i] : 2 * byLevel[i - 1];
    }
};

// What each level adds to the levels below it.
struct Amounts
{
    float byLevel[MaxLevel] = {};

    constexpr Amounts(float atLevel1 = 0, float moreEachLevel = 0)
    {
        for (int i = 0; i < MaxLevel; ++i)
            byLevel[i] = atLevel1 + moreEachLevel * float(i);
    }
    constexpr Amounts(std::initializer_list<float> given) { std::copy(given.begin(), given.end(), byLevel); }
};

struct Effect
{
    PowerUpType kind = Null;
    Amounts amounts;

    constexpr Effect() = default;
    constexpr Effect(PowerUpType kind, float atLevel1, float moreEachLevel = 0) : kind(kind), amounts(atLevel1, moreEachLevel) {}
    constexpr Effect(PowerUpType kind, const Amounts& amounts) : kind(kind), amounts(amounts) {}
};

// {1, Bed, 2, "bingchuang_a", {0, 6000}, {{AddDepartmentPay, 30, 10}}} is a bed that the hospital has from the start.
// Level 2 costs 6000 and raises the pay by 40, level 3 costs 12000 and raises it by 50 more. The 30 belong to level 1,
// but a free level adds nothing.
struct Piece
{
    int type; // its number in the room, by which saved games know it
    Kind kind;
    int skill;       // which text tells what it is good for: h_furniture_skill_##
    FixedText model; // at level 1; also the name of the object that stands in the hospital
    Prices prices;
    Effect effects[3];
    int levels = MaxLevel;
    int skillFrom = 1; // the first level that shows the text
};

struct Room
{
    DepartmentType department;
    std::span<const Piece> pieces;
    // These pieces have the diamond price -1, all others 0. Both mean that only gold buys them.
    int firstWithoutDiamonds = 0, lastWithoutDiamonds = -1;
};

extern const Room bigHead, frog, zombie, cosPlay, poor; // where patients are cured
extern const Room ward, recovery, pharmacy;             // where they go afterwards
extern const Room toolRoom, toilet, reception, deanOffice, lounge, dining, casualty, guardRoom;
} // namespace Furniture
