/*
 * Saves, loads and damages the player's record and compares it as text before and after. Tests
 * place PlayerData.json, and often PlayerData.before.json, in the test folder, then call
 * InitOrLoadData, which takes the first, or puts it aside and falls back on the second. Text()
 * shows which record came out, and Refused() how many files were put aside. Random changes and
 * damage are seeded, so a failing run can be repeated.
 */
#include "FinishedRecord.h"
#include "HospitalTest.h"

#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include "tutorial/GuideMgr.h"

#include <chrono>
#include <fstream>
#include <regex>

namespace
{
const std::string Key = GameDefine::PlayerDataSaveName;
} // namespace

class SavedGameTest : public HospitalTest
{
protected:
    // Comparing the whole text covers every member that is written, without naming any of them
    // here.
    static std::string Text() { return Records::ToText(PlayerMgr::GetInstance().GetData()); }
    // The stream is a temporary that closes at the end of the statement, so the file is complete
    // before the next load.
    void WriteFile(const std::string& name, const std::string& text) const { std::ofstream(folder / name) << text; }
    // Counts every file put aside so far, so callers compare the number before and after a load.
    // The whole path is searched, which means that the folder's own name must not contain the
    // word.
    int Refused() const
    {
        const auto isRefused = [](const auto& file) { return file.path().string().find("refused") != std::string::npos; };
        return int(std::ranges::count_if(std::filesystem::directory_iterator(folder), isRefused));
    }

    // Makes one random change. Both ends of RandomInt can come up, so 15 falls to the default
    // case.
    void ChangeSomething()
    {
        using CSUtils::RandomInt;
        PlayerData& data = player.GetData();
        const auto department = CSUtils::RandomListItem(departments.GetAllDepartmentTypes());
        switch (RandomInt(0, 15))
        {
        case 0:
            // Amounts this large soon reach the limit, so the round trip also depends on AddGold
            // stopping at INT_MAX.
            return player.AddGold(RandomInt(0, INT_MAX));
        case 1:
            // A saved honor below zero is refused on loading, so a loss must not take it there.
            return player.AddHonor(RandomInt(-5, 50));
        case 2:
            return player.AddExp(RandomInt(1, 1000));
        case 3:
            return player.MinusHappy(RandomInt(1, 500), 0);
        case 4:
            return player.AddClean(RandomInt(1, 500));
        case 5:
            return player.AddSpeedCureTime(CSUtils::RandomFloat(0, 10));
        case 6:
            return player.SetVolume(CSUtils::RandomFloat(0, 1));
        case 7:
            return departments.SetDepartmentUnlock(department);
        case 8:
        {
            const int type = CSUtils::RandomListItem(furniture.FurnitureConfigAllTypes(department));
            return departments.BuyDepartmentDevice(department, type);
        }
        case 9:
        {
            // The cell is dereferenced unchecked, so every id from 100 to 472 has to be in the
            // staff table.
            const int id = RandomInt(100, 472);
            return RecordHire(id, *Config::StaffConfig::getInstace().getCell(id));
        }
        case 10:
            player.TimeTuresure().Level += 1;
            return;
        case 11:
            player.GetTrophyItem(std::to_string(RandomInt(100, 123)) + "_-1").count += 1;
            return;
        case 12:
            data.guideDict.Set(GuideType(RandomInt(0, 17)), RandomInt(0, 1) == 1);
            return;
        case 13:
            data.randMission = {1, 0, RandMissionType::UpgradeDepart, int(department), MissionState(2)};
            return;
        case 14:
            // The list only grows here and ids may repeat, so order and duplicates have to survive
            // a save.
            data.mission.dailyMission.push_back({std::to_string(RandomInt(0, 99)), 3, 1, MissionState(1)});
            return;
        default:
            // Characters outside ASCII, a quote, a backslash and a line break all have to survive
            // being written and read as JSON.
            data.playerName = "名前 \"\\\n" + std::to_string(RandomInt(0, 9));
            return;
        }
    }
};

TEST_F(GameTest, ANewGameIsWrittenAsItAlwaysWas)
{
    PlayerMgr& player = PlayerMgr::GetInstance();
    // Asking for the data creates the record but does not write it; only SaveData does.
    player.GetData();
    EXPECT_FALSE(SaveStore::Has(Key));
    player.SaveData();
    const std::string now = std::to_string(Clock::Now());
    // Compared character by character, so the order of members and forms such as 1.0 or null
    // count. The test builds on GameTest, without any departments, which is why HospitalAllData is
    // null.
    EXPECT_EQ(SaveStore::Read(Key),
        R"({"playerId":"---","playerName":"---","playerLv":1,"playerExp":0,"honor":0,"diamond":0,"gold":2000,"clean":5000,)"
        R"("happy":5000,"guide":-1,"signInDays":1,"signInTimeDay":0,"slotNum":0,"spinRewardNum":1,"nextSpinResetTime":0,)"
        R"("achieve":{"allAchieve":null,"departCreate":null,"departCure":null},"lastOffLineTime":)" +
            now + R"(,"curLanguage":42,"mission":{"lastResetTime":)" + now +
            R"(,"dailyExp":0,"dailyBoxes":[],"dailyMission":[],"weeklyExp":0,"weeklyBoxes":[],"weeklyMission":[]},)"
            R"("randMission":{"condition":0,"count":0,"type":0,"param":null,"state":0},"bank":{"diamond":0,"cdTime":0,"lastTime":0},)"
            R"("setting":{"isPlaySound":true,"isPlayMusic":true,"isShake":true,"musicVol":1.0,"soundVol":1.0},"guideDict":{},)"
            R"("trophy":{},"HospitalAllData":null,"CurrentHospitalID":1,"IsSubscribe":false,"IsNoAD":false,"IsFristPay":true,)"
            R"("IsScoreFinish":false,"IllustrateData":null,"TimeTuresureData":null,"EventRevenuesInfo":null})");
}

TEST_F(SavedGameTest, WhateverThePlayerDidIsThereAgain)
{
    CSUtils::Seed(7);
    for (int change = 0; change < 1000; ++change)
    {
        ChangeSomething();
        // Only multiples of 50 go on, from 0 to 950, which makes twenty round trips. Later changes
        // build on the record just loaded.
        if (change % 50)
            continue;
        player.SaveData();
        const std::string before = Text();
        player.InitOrLoadData();
        ASSERT_EQ(Text(), before) << "after " << change << " changes";
    }
}

TEST_F(SavedGameTest, ReadsWhatOtherVersionsWrote)
{
    // Keys may be names or numbers: "5" is read as ClickAwardCar. Members that are absent, such as
    // happy, keep the value of a new game, and the unknown department 4000 must not cause a
    // refusal.
    WriteFile("PlayerData.json", R"({"gold": 7, "guideDict": {"CleanTrash": true, "5": true},
        "trophy": null, "achieve": {"allAchieve": {"CurePatient": 30, "Slot": 4}, "departCure": {"CosPlay": 29, "4000": 1}}})");
    player.InitOrLoadData();
    const PlayerData& data = player.GetData();
    EXPECT_EQ(data.gold, 7);
    EXPECT_EQ(data.happy, 5000);
    EXPECT_TRUE(data.guideDict.Contains(GuideType::CleanTrash) && data.guideDict.Contains(GuideType::ClickAwardCar));
    // There were no trophies yet: what was achieved counts.
    EXPECT_EQ(player.GetTrophyItem("100_-1").count, 30);
    // The 29 cures of CosPlay land under its number, 4, while counts for no single department end
    // in -1.
    EXPECT_EQ(player.GetTrophyItem("100_4").count, 29);
    EXPECT_EQ(player.GetTrophyItem("112_-1").count, 4);

    player.AddDiamond(5);
    player.ConsumeDiamond(2); // counted downwards
    const std::string present = Text();
    // substr(1) drops the opening brace, so the unknown member is spliced in at the front. Loading
    // has to ignore it and give the same text as before.
    WriteFile("PlayerData.json", R"({"fromTheFuture":[1],)" + present.substr(1));
    player.InitOrLoadData();
    EXPECT_EQ(Text(), present);
    EXPECT_EQ(Refused(), 0);
}

TEST_F(SavedGameTest, AnOldOrDamagedGameIsKeptAsideAndTheOneBeforeComesBack)
{
    // Plants the values that the patterns below look for: a count of 3, Slot 4 and Frog 6.
    player.AddGold(5);
    player.GetTrophyItem("100_-1").count = 3;
    HistoryMgr::GetInstance().AddHistoryCount(HistoryType::Slot, 4);
    player.GetData().achieve.departCure->Set(DepartmentType::Frog, 6);
    player.SaveData();
    const std::string good = Text();
    // Changes the first match only. A pattern that matches nothing would leave the good text,
    // which is not refused, and so fail the count below.
    const auto with = [&](const std::string& pattern, const std::string& damage)
    { return std::regex_replace(good, std::regex(pattern), damage, std::regex_constants::format_first_only); };
    // Keeps the room's ConfigID as $1 and replaces everything after it, up to the first
    // "RoleDic":null, with the given members. Passing "" leaves a room with nothing but its
    // ConfigID.
    const auto withRoom = [&](const std::string& room, const std::string& members)
    { return with("\"" + room + R"(":\{("ConfigID":"\d+")[^]*?"RoleDic":null\})", "\"" + room + "\":{$1" + members + "}"); };
    // In a replacement $& is the match itself, so "$&-" puts a minus in front of the value: 2005
    // gold becomes -2005.
    for (const std::string& refused : {
             // of the first version
             withRoom("Frog", R"(,"FurnitureData":null)"),
             withRoom("Poor", R"(,"FurnitureData":{"0":3})"),
             // no record, or damaged names
             std::string("[]"),
             std::string("null"),
             std::string(),
             with("gold", "gole"),
             with("DepartmentDataDic", "DepartmentDataic"),
             with(R"("gold":)", R"("gold":1,"gold":)"),
             // null for what is always there
             with(R"("gold":\d+)", R"("gold":null)"),
             with(R"("UnLock":true)", R"("UnLock":null)"),
             with(R"("Slot":4)", R"("Slot":null)"),
             with(R"(HashSet":\[)", R"(HashSet":[null,)"),
             with(R"("Dining":\{[^]*?"RoleDic":null\})", R"("Dining":null)"),
             withRoom("Ward", R"(,"FurnitureData":{},"OtherNurse":{"1":null})"),
             // a room that is not itself
             with(R"("Dining":\{[^]*?"RoleDic":null\})", R"("Dining":{})"),
             with(R"("ConfigID":"\d+")", R"("ConfigID":"9")"),
             withRoom("Ward", ""),
             withRoom("Ward", R"(,"FurnitureData":{"1":99})"),
             withRoom("Ward", R"(,"FurnitureData":{},"OtherNurse":{"1":520})"),
             withRoom("Ward", R"(,"FurnitureData":{},"DoctorCellID":120)"),
             withRoom("Ward", R"(,"FurnitureData":{},"NurseCellID":-2)"),
             // numbers that no game reaches
             with(R"("Star":0)", R"("Star":2147483647)"),
             with(R"("gold":)", "$&-"),
             with(R"("diamond":0)", R"("diamond":-731)"),
             with(R"("honor":0)", R"("honor":-1)"),
             with(R"("clean":)", "$&-"),
             with(R"("happy":)", "$&-"),
             with(R"("count":3)", R"("count":-3)"),
             with(R"(HashSet":\[)", "$&-"),
             with(R"("Slot":)", "$&-"),
             with(R"("Frog":6)", R"("Frog":-6)"),
         })
    {
        WriteFile("PlayerData.before.json", good);
        WriteFile("PlayerData.json", refused);
        const int kept = Refused();
        // An empty file is put aside like the others, but without an error. The number has to be
        // announced before the load.
        ExpectErrors(refused.empty() ? 0 : 1);
        player.InitOrLoadData();
        EXPECT_EQ(Text(), good) << refused;
        EXPECT_EQ(Refused(), kept + 1);
    }
    // -1 is a valid nurse, unlike the -2 refused above, so no error is announced for this load.
    WriteFile("PlayerData.json", withRoom("Ward", R"(,"FurnitureData":{},"NurseCellID":-1)")); // nothing wrong with this one
    player.InitOrLoadData();
    WriteFile("PlayerData.json", "{");
    ExpectErrors(1);
    player.InitOrLoadData();
    EXPECT_EQ(player.Gold(), 2000); // a new game, when there is no other
}

// Each damaged text is either refused, or all that is left in it is in the record.
TEST_F(SavedGameTest, NoDamageCostsMoreThanItDestroyed)
{
    // Seeded before FinishRecord, which draws the trophy counts at random.
    CSUtils::Seed(11);
    FinishRecord();
    player.SaveData();
    const std::string good = Text();
    // How many rounds end in a refusal is not known beforehand, so errors cannot be announced one
    // by one as elsewhere.
    Errors::SetListener({}); // every refusal is one
    int refusals = 0;
    for (int round = 0; round < 1000; ++round)
    {
        std::string text = good;
        size_t place = size_t(CSUtils::RandomInt(0, int(text.size()) - 1));
        // Takes the first colon from place on, or the first of the text if none follows, and
        // replaces up to the next comma or closing brace. In an array that is just the first
        // element: with true, "a":[1,2] becomes "a":true,2], which breaks the structure as well.
        const auto replaceValue = [&](const std::string& value)
        {
            place = text.find(':', place) == text.npos ? text.find(':') : text.find(':', place);
            text.replace(place + 1, text.find_first_of(",}", place) - place - 1, value);
        };
        const std::vector<std::string> others = {"\"text\"", "[1,2]", "true", "1.5"};
        // Numbers at or past the limits: 2147483647 is the largest int, the long one the largest
        // int64_t.
        const std::vector<std::string> huge = {"99999999999", "-1e30", "9223372036854775807", "2147483647"};
        // Each kind of damage gets 250 rounds: cut short, one bit flipped, a value of another
        // kind, a huge number.
        switch (round % 4)
        {
        case 0:
            text.resize(place);
            break;
        case 1:
            text[place] = char(text[place] ^ (1 << CSUtils::RandomInt(0, 7)));
            break;
        case 2:
            replaceValue(CSUtils::RandomListItem(others));
            break;
        case 3:
            replaceValue(CSUtils::RandomListItem(huge));
            break;
        }
        WriteFile("PlayerData.before.json", good);
        WriteFile("PlayerData.json", text);
        const int kept = Refused();
        player.InitOrLoadData();
        departments.InitHospitalData(); // nothing in it may stop the game
        if (Refused() > kept)
        {
            ++refusals;
            ASSERT_EQ(Text(), good);
        }
        else
        {
            // A flipped bit can turn a 0 into a space, which the reader may skip and the writer
            // does not produce.
            std::erase(text, ' ');
            const std::string loaded = Text();
            // First position where the two differ. If they are equal it is the full length, and
            // both pieces below are empty.
            const size_t same = size_t(std::ranges::mismatch(loaded, text).in1 - loaded.begin());
            ASSERT_EQ(loaded.substr(same, 80), text.substr(same, 80)) << "after " << same;
        }
        // Starts the next round with an empty folder, so that no earlier file can be loaded or
        // counted.
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
    }
    // Guards the test itself: if most damage were accepted, the branch for refusals would hardly
    // be tried.
    EXPECT_GT(refusals, 500);
}
