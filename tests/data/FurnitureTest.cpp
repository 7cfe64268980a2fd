/*
 * Guards two furniture tables against unnoticed changes. The rows of the first are gathered by
 * department into a row count, a sum of money and a checksum, which must equal the totals written
 * down here, and its texts must exist in LanguageConfig. The second table is compared with the
 * first key by key in the columns that both must share, and then has totals of its own. The
 * checksums depend on the order of the rows, so both tests add them as AllData lists them.
 */
#include "base/GameEnums.h"
#include "data/Checksum.h"
#include "data/FurnitureConfig.h"
#include "data/LanguageConfig.h"

#include <gtest/gtest.h>

#include <tuple>

using namespace Config;

namespace
{
struct Total
{
    int rows = 0;
    int64_t money = 0;
    Checksum checksum;

    void Add(const std::string& key, const FurnitureLevelupCell& row)
    {
        ++rows;
        // The cast keeps the sum in whole numbers, whatever type the column has.
        money += int64_t(row.money);
        checksum.AddLine(key, row.hospital, row.department, row.type, row.level, row.img, row.model, row.name, row.desc01,
            row.desc02, row.type01, row.mount01, row.type02, row.mount02, row.type03, row.mount03, int64_t(row.money),
            row.diamond, row.item);
    }
};

struct RoomTotal
{
    DepartmentType room;
    int rows;
    int64_t money;
    std::string checksum;
    bool operator==(const RoomTotal&) const = default;
    // GoogleTest finds this friend by itself when a comparison fails, and prints the found totals
    // in the form of the entries in the list below.
    friend void PrintTo(const RoomTotal& total, std::ostream* out) // ready to be pasted
    {
        *out << "{" << NameOf(total.room) << ", " << total.rows << ", " << total.money << ", \"" << total.checksum << "\"},";
    }
};
} // namespace

// A single wrong cell changes the sum of its room. Keys count on from room to room, so a new row changes all sums after it.
TEST(Furniture, EveryCellOfEveryRoom)
{
    using enum DepartmentType;
    // The order matters: it is the one in which the departments first appear in the table.
    const RoomTotal totals[] = {
        {BigHead, 168, 171981000, "0x6f5b6131"},
        {Frog, 168, 42993600, "0xe5f7ebb7"},
        {Zombie, 168, 85990500, "0x3cdf59c6"},
        {CosPlay, 180, 23023800, "0x43f48a44"},
        {Poor, 180, 368520000, "0xf81c0253"},
        {Ward, 171, 160164000, "0xc5dfb66d"},
        {Recovery, 120, 122835000, "0x0d9260cb"},
        {Pharmacy, 132, 61419300, "0x3629055d"},
        {ToolRoom, 60, 15348900, "0x92a65c45"},
        {Toilet, 65, 494700, "0x62942f8b"},
        {Reception, 132, 61413900, "0x17db41c5"},
        {DeanOffice, 357, 288911800, "0x61a6788a"},
        {Lounge, 192, 98269500, "0x50e61776"},
        {Dining, 144, 73704000, "0xd6768b51"},
        {Casualty, 216, 29180500, "0x509e8a29"},
        {GuardRoom, 1, 0, "0xc31b5dec"},
    };
    // An entry is made when its department first appears, and as none is removed, the map lists
    // them in that order.
    OrderedMap<int, Total> rooms;
    Total all;
    for (const auto& [key, row] : FurnitureLevelupConfig::getInstace().AllData)
    {
        rooms[row.department].Add(key, row);
        all.Add(key, row);
        for (const FixedText text : {row.name, row.desc01, row.desc02})
            EXPECT_TRUE(text.empty() || LanguageConfig::getInstace().getCell(text)) << "no such text: " << text;
    }
    auto room = rooms.begin();
    for (const RoomTotal& expected : totals)
    {
        // Stops before an end iterator is read when the table has fewer departments than the list.
        ASSERT_NE(room, rooms.end());
        const auto& [type, found] = *room;
        EXPECT_EQ((RoomTotal{DepartmentType(type), found.rows, found.money, found.checksum.Value()}), expected);
        ++room;
    }
    // The row counts in the list add up to 2454 as well, so a department that the list does not
    // name shows up here.
    EXPECT_EQ(all.rows, 2454);
    EXPECT_EQ(all.checksum.Value(), "0x07e92846");
}

// Both tables speak of the same pieces under the same keys.
TEST(Furniture, OtherBalanceIsOfTheSameFurniture)
{
    // A tuple of references into the row, not copies. Columns that are not named, such as money
    // and the mounts, may differ between the two tables.
    const auto identity = [](const FurnitureLevelupCell& row)
    { return std::tie(row.department, row.type, row.level, row.name, row.desc01, row.desc02, row.diamond, row.item); };
    Total all;
    for (const auto& [key, row] : FurnitureLevelup02Config::getInstace().AllData)
    {
        const FurnitureLevelupCell* sold = FurnitureLevelupConfig::getInstace().getCell(key);
        ASSERT_NE(sold, nullptr) << key;
        EXPECT_EQ(identity(row), identity(*sold)) << key;
        all.Add(key, row);
    }
    // One row fewer than in the first table. The loop goes from this table to the other, so a key
    // that only the first one has is no failure.
    EXPECT_EQ(all.rows, 2453);
    EXPECT_EQ(all.money, 112039999);
    EXPECT_EQ(all.checksum.Value(), "0x7ec85986");
}
