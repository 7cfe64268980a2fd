// Turns the lists of furniture into the table that the game reads.
#include "data/furniture/Rows.h"

#include <array>

namespace Furniture
{
constexpr int FirstKey = 101; // the others follow in the order of the rows

// "yizi_##" is "yizi_07" at level 7. Each text is made once; all rows share it.
static FixedText WithNumber(FixedText pattern, int number)
{
    if (!pattern.ends_with("##"))
        return pattern;
    // The keys are views of the patterns, so a pattern has to live as long as the program, as a
    // literal does. The number is an unchecked index and must stay between 0 and 47.
    static OrderedMap<std::string_view, std::array<std::string, 48>> made;
    std::string& text = made[pattern][number];
    if (text.empty())
        text = Config::Numbered(pattern.substr(0, pattern.size() - 2), number);
    return text.c_str();
}

void AddPiece(Rows& rows, const Room& room, const Piece& piece, int firstWithEffects)
{
    if (piece.model.empty()) // the second monitor of a room that has only one
        return;
    const bool withoutDiamonds = piece.type >= room.firstWithoutDiamonds && piece.type <= room.lastWithoutDiamonds;
    const FixedText skill = WithNumber("h_furniture_skill_##", piece.skill);

    for (int level = 1; level <= piece.levels; ++level)
    {
        Config::FurnitureLevelupCell row;
        row.hospital = 1;
        row.department = int(room.department);
        row.type = piece.type;
        row.level = level;
        row.img = piece.kind.icon;
        row.model = piece.model;
        // Level 1 keeps the plain model. With looks at 7, levels 7 and above all get number 07.
        if (level > 1 && !piece.kind.laterModel.empty())
            row.model = WithNumber(piece.kind.laterModel, std::min(level, piece.kind.looks));
        row.name = piece.kind.name;
        row.desc01 = piece.kind.description;
        row.desc02 = level >= piece.skillFrom ? skill : "";
        const auto put = [&](const Effect& effect, int& type, float& mount)
        {
            // Below the first level with effects a row looks as if the piece had none: type Null
            // and mount -1.
            const bool none = effect.kind == Null || level < firstWithEffects;
            type = int(none ? Null : effect.kind);
            mount = none ? -1 : effect.amounts.byLevel[level - 1];
        };
        put(piece.effects[0], row.type01, row.mount01);
        put(piece.effects[1], row.type02, row.mount02);
        put(piece.effects[2], row.type03, row.mount03);
        row.money = float(piece.prices.byLevel[level - 1]);
        row.diamond = row.item = withoutDiamonds ? -1 : 0;
        // The key comes from the number of rows so far: 101, then 102. Rows must start empty, and
        // a piece put in the middle shifts every key after it.
        rows.Add(std::to_string(FirstKey + int(rows.Count())), row);
    }
}
} // namespace Furniture

void Config::FurnitureLevelupConfig::InitData()
{
    using namespace Furniture;
    AllData.Reserve(2454);
    // A piece whose first level costs gold works from level 1, a free one from level 2.
    for (const Room* room : {&bigHead, &frog, &zombie, &cosPlay, &poor, &ward, &recovery, &pharmacy, &toolRoom, &toilet,
             &reception, &deanOffice, &lounge, &dining, &casualty, &guardRoom})
        for (const Piece& piece : room->pieces)
            AddPiece(AllData, *room, piece, piece.prices.byLevel[0] > 0 ? 1 : 2);
}
