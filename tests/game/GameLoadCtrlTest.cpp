/*
 * Writes tiny binary tables into a folder of its own and loads them through the game's loaders,
 * which answer some frames later. It checks that a bad table, a missing one or a gap in the list
 * does not hold up the rest, and that a table being loaded is refused a second time. A last test
 * covers the closed bank and its countdown.
 */
#include "GameTest.h"

#include "core/GameLoadCtrl.h"
#include "data/packed/ConfigManager.h"
#include "engine/assets/Assets.h"
#include "hospital/player/BankMgr.h"

#include <filesystem>
#include <fstream>

namespace
{
class PackedLoadingTest : public GameTest
{
protected:
    PackedLoadingTest()
    {
        Assets::SetFolder(folder);
        std::filesystem::create_directories(AssetbundleLoadMgr::GetStreamingAssets());
    }
    ~PackedLoadingTest() override { std::filesystem::remove_all(folder); }
    static void Write(const std::string& table, std::string packet)
    {
        std::ofstream file(AssetbundleLoadMgr::GetStreamingAssets() + "/" + table + ".bytes", std::ios::binary);
        // The length is one byte followed by three zeros, so a packet must stay below 256 bytes.
        file << char(packet.size()) << std::string(3, '\0') << packet;
    }
    static std::string Row(char id, const std::string& name)
    {
        const std::string zeros(3, '\0');
        return id + zeros + char(name.size()) + zeros + name;
    }
    const std::string folder = NewFolder();
};
} // namespace

// One bad table used to lock itself for good, and a gap in the list stopped all that came behind it.
TEST_F(PackedLoadingTest, ABadTableOrAGapStopsNobody)
{
    using namespace std::string_literals;
    // Four rows with the ids 0, 1, 3 and 4, so 2 is the gap. The s suffix keeps the zero bytes, at
    // which a plain literal would end.
    Write("assetbundleinfo", "\4\0\0\0"s + Row(0, "Publicity") + Row(1, "Secrets") + Row(3, "Nurse") + Row(4, "Publicity"));
    // Announces 255 rows and holds none.
    Write("publicity", "\xFF\0\0\0"s);
    Write("nurse", "\1\0\0\0\7\0\0\0"s);
    ExpectErrors(3); // publicity twice, no table of secrets
    GameLoadCtrl::GetInstance().LoadAllAssetBundle();
    EXPECT_FALSE(GameLoadCtrl::GetInstance().Finsh());
    Frames(10);
    EXPECT_TRUE(GameLoadCtrl::GetInstance().Finsh());
    EXPECT_NE(NurseCfgMgr::Instance().GetDataBylevel(7), nullptr);
}

TEST_F(PackedLoadingTest, ATableIsNotLoadedTwiceAtOnce)
{
    using namespace std::string_literals;
    Write("nurse", "\0\0\0\0"s);
    std::string answers;
    const auto answer = [&](bool succeed) { answers += succeed ? '+' : '-'; };
    AssetbundleLoadMgr::GetInstance().LoadGameConfig("Nurse", answer);
    AssetbundleLoadMgr::GetInstance().LoadGameConfig("Nurse", answer);
    // The second request is refused at once while the first still waits. The first succeeds after
    // the frames and the third, asked afterwards, does too, which makes "-++".
    EXPECT_EQ(answers, "-");
    Frames(2);
    AssetbundleLoadMgr::GetInstance().LoadGameConfig("Nurse", answer);
    Frames(2);
    EXPECT_EQ(answers, "-++");
}

TEST_F(GameTest, TheBankIsClosedAndOpensAtMidnight)
{
    BankMgr& bank = BankMgr::getInstace();
    EXPECT_EQ(bank.GetCurrentBankGem(), 0);
    EXPECT_FALSE(bank.IsReachOpacityLimit() || bank.UpdateCdTime());
    Clock::SetNow(Calendar::FromDate(2026, 5, 18, 18));
    // From 18:00 to the third midnight after it, which is 54 hours or 194400 seconds.
    EXPECT_EQ(BankMgr::GetResetCDSeconds(), 3 * 86400 - 18 * 3600);
}
