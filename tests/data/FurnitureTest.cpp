#include "base/GameEnums.h"
#include "data/FurnitureConfig.h"

#include <gtest/gtest.h>

#include <cstdio>

using namespace Config;

namespace
{
// CRC-32 as in zip files.
void AddToChecksum(uint32_t& checksum, std::string_view text)
{
    checksum = ~checksum;
    for (const unsigned char letter : text)
    {
        checksum ^= letter;
        for (int bit = 0; bit < 8; ++bit)
            checksum = checksum >> 1 ^ (checksum & 1 ? 0xEDB88320u : 0);
    }
    checksum = ~checksum;
}

// One line for a row: the key and all columns with tabs between them.
std::string Line(const std::string& key, const FurnitureLevelupCell& row)
{
    char line[300];
    std::snprintf(line, sizeof line, "%s\t%d\t%d\t%d\t%d\t%s\t%s\t%s\t%s\t%s\t%d\t%g\t%d\t%g\t%d\t%g\t%.0f\t%d\t%d\n", key.c_str(),
        row.hospital, row.department, row.type, row.level, row.img.data(), row.model.data(), row.name.data(), row.desc01.data(),
        row.desc02.data(), row.type01, row.mount01, row.type02, row.mount02, row.type03, row.mount03, row.money, row.diamond,
        row.item);
    return line;
}

struct Total
{
    int rows = 0;
    double money = 0;
    uint32_t checksum = 0;

    void Add(const std::string& key, const FurnitureLevelupCell& row)
    {
        ++rows;
        money += row.money;
        AddToChecksum(checksum, Line(key, row));
    }
};
} // namespace

// A single wrong cell changes the sum of its room.
TEST(Furniture, EveryCellOfEveryRoom)
{
    struct Case
    {
        DepartmentType room;
        int rows;
        double money;
        uint32_t checksum;
    };
    using enum DepartmentType;
    const Case cases[] = {
        {BigHead, 168, 171981000, 0x6f5b6131},
        {Frog, 168, 42993600, 0xe5f7ebb7},
        {Zombie, 168, 85990500, 0x3cdf59c6},
        {CosPlay, 180, 23023800, 0x43f48a44},
        {Poor, 180, 368520000, 0xf81c0253},
        {Ward, 171, 160164000, 0xc5dfb66d},
        {Recovery, 120, 122835000, 0x0d9260cb},
        {Pharmacy, 132, 61419300, 0x3629055d},
        {ToolRoom, 60, 15348900, 0x92a65c45},
        {Toilet, 65, 494700, 0x62942f8b},
        {Reception, 132, 61413900, 0x17db41c5},
        {DeanOffice, 357, 288911800, 0x61a6788a},
        {Lounge, 192, 98269500, 0x50e61776},
        {Dining, 144, 73704000, 0xd6768b51},
        {Casualty, 216, 29180500, 0x509e8a29},
        {GuardRoom, 1, 0, 0xc31b5dec},
    };
    OrderedMap<int, Total> rooms;
    Total all;
    for (const auto& [key, row] : FurnitureLevelupConfig::getInstace().AllData)
    {
        rooms[row.department].Add(key, row);
        all.Add(key, row);
    }
    auto room = rooms.begin();
    for (const Case& expected : cases)
    {
        ASSERT_NE(room, rooms.end());
        EXPECT_EQ(room->first, int(expected.room)) << "order of the rooms";
        EXPECT_EQ(room->second.rows, expected.rows) << NameOf(expected.room);
        EXPECT_EQ(room->second.money, expected.money) << NameOf(expected.room);
        EXPECT_EQ(room->second.checksum, expected.checksum) << NameOf(expected.room);
        ++room;
    }
    EXPECT_EQ(all.rows, 2454);
    EXPECT_EQ(all.checksum, 0x07e92846u);
}
