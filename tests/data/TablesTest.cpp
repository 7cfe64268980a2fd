// All tables by their size and a checksum over every cell, so that no price, name or bonus changes unseen.

#include "Checksum.h"
#include "data/StaffConfig.h"

#include <gtest/gtest.h>

using namespace Config;

TEST(Tables, Staff)
{
    Checksum sum;
    for (const auto& [key, row] : StaffConfig::getInstace().AllData)
        sum.AddLine(key, row.hospital, row.department, row.roletype, row.type, row.level, row.img, row.model, row.name, row.desc01,
            row.desc02, row.sexType, row.type01, row.mount01, row.type02, row.mount02, row.type03, row.mount03, int(row.money),
            row.diamond, row.item);
    EXPECT_EQ(sum.Value(), 0xe2d783b9);
}
