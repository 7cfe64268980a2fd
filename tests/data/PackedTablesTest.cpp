// Packed tables are read from files that somebody else wrote, so a damaged one must end in a clear error.

#include "NewFolder.h"

#include "data/packed/ConfigManager.h"

#include <gtest/gtest.h>

#include <climits>
#include <fstream>

namespace
{
// Four bytes, the low one first, whatever the machine: 258 becomes 02 01 00 00, and -1 becomes
// four bytes of FF.
std::string Number(int number)
{
    std::string bytes;
    for (int byte = 0; byte < 4; ++byte)
        bytes += char(number >> (8 * byte));
    return bytes;
}

// Two rows: number 4 with a name of three letters, and number 1 with an empty name.
const std::string Bundles = Number(2) + Number(4) + Number(3) + "abc" + Number(1) + Number(0);
// Three rows of which the first and the last share level 5, so two levels remain.
const std::string Nurses = Number(3) + Number(5) + Number(2) + Number(5);
const std::string Publicity = Number(1) + Number(1) + std::string("\0\0\xC0\x3F", 4);

std::string WithLength(const std::string& packet)
{
    return Number(int(packet.size())) + packet;
}

class PackedTables : public testing::Test
{
protected:
    void Load(const std::string& content)
    {
        // The stream is a temporary, closed at the end of this statement, so the content is in the
        // file before LoadConfig opens it.
        std::ofstream(path, std::ios::binary) << content;
        ConfigManager::LoadConfig(path);
    }
    ~PackedTables() override { std::filesystem::remove_all(folder); }
    // Must stay above path, which is built from it: members are initialised in the order of their
    // declaration.
    const std::filesystem::path folder = NewFolder();
    const std::string path = folder / "packed";
};
} // namespace

TEST_F(PackedTables, AreReadInOrderAndMayBeReadAgain)
{
    // Holds only as long as nothing has been loaded in this process.
    EXPECT_EQ(NurseCfgMgr::Instance().GetMaxID(), -1);
    for (int time = 0; time < 2; ++time)
    {
        // The word at the end lies beyond the stated length and must not disturb the loading. In
        // the second round the counts must stay the same, so loading replaces the rows.
        Load(WithLength(Bundles + Nurses + Publicity) + "more");
        EXPECT_EQ(AssetBundleInfoCfgMgr::Instance().GetDataByid(4)->name, "abc");
        EXPECT_EQ(AssetBundleInfoCfgMgr::Instance().GetDataByid(1)->name, "");
        EXPECT_EQ(NurseCfgMgr::Instance().GetCount(), 2);
        EXPECT_EQ(NurseCfgMgr::Instance().GetMaxID(), 2) << "the last new one, not the largest";
        EXPECT_EQ(NurseCfgMgr::Instance().GetDataBylevel(3), nullptr);
        EXPECT_EQ(PublicityCfgMgr::Instance().GetDataBylevel(1)->roleNum, 1.5f);
    }
}

TEST_F(PackedTables, RefuseWhatIsDamaged)
{
    // The cut after 13 bytes keeps the count, the first number, the length of the name and the
    // letter a. The huge counts and lengths must end in a PacketError as well, not in an attempt
    // to find memory for them.
    const std::pair<const char*, std::string> cases[] = {
        {"empty", ""},
        {"shorter than it says", Number(1000) + Bundles},
        {"negative length", Number(-1) + Bundles},
        {"a table is missing", WithLength(Bundles + Nurses)},
        {"cut off within a row", WithLength(Bundles.substr(0, 13))},
        {"more rows than there can be", WithLength(Number(INT_MAX) + Bundles)},
        {"a name of negative length", WithLength(Number(1) + Number(1) + Number(-5))},
        {"a name longer than the file", WithLength(Number(1) + Number(1) + Number(INT_MAX))},
    };
    for (const auto& [fault, content] : cases)
        EXPECT_THROW(Load(content), PacketError) << fault;
    EXPECT_THROW(ConfigManager::LoadConfig(path + "-missing"), PacketError);
}
