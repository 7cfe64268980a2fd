// Trophies, the hospital's news, and the pages that pay for a level and for time away.

#include "game/progression/Progress.h"

#include "core/LanguageMgr.h"
#include "core/MoneyData.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "progression/LogEventMgr.h"

using TrophiesTest = Progress;

// Level is the one being worked towards, 0 before the first is reached and 20 at the end. With 180
// counted, level 4 is under way, so a claim pays levels 1 to 3 together, 3300 gold, and leaves 3
// as claimed. If those 3 were claimed before, the same count pays nothing.
TEST_F(TrophiesTest, LevelsAndTheirRewards)
{
    Begin();
    const struct
    {
        int count, claimed;
        int level, percent, gold, diamonds, claimedThen;
    } cases[] = {
        {19, 0, 0, 95, 0, 0, 0},
        {20, 0, 2, 25, 600, 0, 1},
        {180, 0, 4, 56, 3300, 0, 3},
        {180, 3, 4, 56, 0, 0, 3},
        {1300, 4, 8, 65, 12'000, 2, 7},
        {52'000, 18, 20, 100, 35'000, 4, 20},
        {INT_MAX, 20, 20, 100, 0, 0, 20},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.count);
        Player().GetTrophyItem("100_-1") = {c.count - 1, c.claimed};
        // The count is set one short and then raised, so the threshold is crossed by adding. For
        // INT_MAX, adding 5 to INT_MAX - 1 would overflow; the trophy has to stay at level 20 and
        // 100 percent.
        Trophies().AddTrophyCount("100_-1", c.count == INT_MAX ? 5 : 1);
        EXPECT_EQ(Trophies().GetTropyLevel("100_-1"), c.level);
        EXPECT_EQ(Trophies().GetUnifiedTrophyPercent("100_-1"), c.percent);
        EXPECT_EQ(Trophies().IsTrophyRewardAvailable("100_-1"), c.gold > 0);
        const int gold = Gold(), diamonds = Player().Diamond();
        // Both calls must give the same answer, yet the gold and diamonds checked below may arrive
        // only once. The answer depends on the level, not on whether something was paid.
        for (int time = 0; time < 2; ++time)
            EXPECT_EQ(Trophies().ClaimTrophyReward("100_-1"), c.level > 0);
        EXPECT_EQ(std::pair(Gold() - gold, Player().Diamond() - diamonds), std::pair(c.gold, c.diamonds));
        EXPECT_EQ(Trophies().GetTrophyClaimedLevel("100_-1"), c.claimedThen);
    }
}

TEST_F(TrophiesTest, AClaimPaysWhatWasShownThoughTheListIsSortedAgain)
{
    Begin();
    Player().GetTrophyItem("101_-1").count = 19'000; // the reward's own gold raises this one
    Player().GetTrophyItem("113_-1") = {80, 20};
    Player().GetTrophyItem("100_7") = {1300, 6};
    Player().GetTrophyItem("112_-1") = {1700, 9};
    Trophies().AddTrophyCount("100_-1", 100);
    EXPECT_TRUE(IsLit("btn_trophy"));
    Press("UIMainMenu", "btn_trophy");
    TakePicture("trophies");
    EXPECT_EQ(Says(TrophyRow(0, "num_level")) + " " + Says(TrophyRow(0, "num_rate")) + " " + Says(TrophyRow(1, "num_rate")),
        "3 55% Max");

    TapAndWait(TrophyRow(0, "img_bg"));
    Trophies().AddTrophyCount("120_-1", 400); // goes to the top
    TakePicture("trophy-details");
    // The list has been sorted again behind this page, which must keep to the trophy that was
    // tapped. 100 of 180 is also the 55% its row showed, rounded down.
    EXPECT_EQ(TextOf("UITrophyDetails", "num_rate"), "100 / 180");
    Press("UITrophyDetails", "btn_close");

    // The same trophy as before, now one row lower because another went above it.
    TapAndWait(TrophyRow(1, "btn_bonus"));
    TakePicture("trophy-reward");
    EXPECT_EQ(TextOf("UITrophyRewards", "txt_count"), "x1,600");
    // The reward page already shows 1,600, which is 600 for level 1 and 1000 for level 2. The
    // claim has to stop at level 2, although the count now reaches further.
    Trophies().AddTrophyCount("100_-1", 2000); // levels that the page does not show
    const int gold = Gold();
    TapTwice(Widget("UITrophyRewards", "btn_ok"));
    TakePicture("trophy-paid");
    EXPECT_FALSE(IsOpen("UITrophyRewards"));
    EXPECT_EQ(Gold(), gold + 1600);
    EXPECT_EQ(Trophies().GetTrophyClaimedLevel("100_-1"), 2);
    EXPECT_EQ(Trophies().GetAvailableItemCount(), 3);
}

// ---- News ---------------------------------------------------------------------------------------------------------------------

using NewsTest = Progress;

TEST_F(NewsTest, TheButtonComesWithTheFirstNewsAndThePageKeepsTwenty)
{
    Begin();
    LogEventMgr& log = LogEventMgr::GetInstance();
    const SceneObject& button = Widget("UIMainMenu", "node_info");
    // Closing a page shows the hidden buttons again. The news button must stay away all the same
    // as long as there is no news.
    Pages().ShowPage("UIFurnitureLevelUp", DepartmentType::CosPlay);
    Play(1);
    Pages().Close("UIFurnitureLevelUp"); // which brings all buttons back
    Play(1);
    Send<GameEvent::CleanTrash>(); // by the player's own hand
    EXPECT_FALSE(button.IsActive());

    for (int piece = 0; piece < 10; ++piece)
        Send<GameEvent::DepartmentUpdate>(DepartmentType::CosPlay, 1, 2);
    Grow();
    LocalizationMgr::SwitchLanguage(LanguageId::Japanese);
    EXPECT_TRUE(button.IsActive() && IsLit("node_info"));
    const int cleaner = DepartmentDataMgr::GetInstance().GetDepartmentCleanerIDs(DepartmentType::ToolRoom).front();
    const int frog = int(DepartmentType::Frog);
    using enum LogEventType;
    log.AddNewLogEvent(HidePatient, {frog, 0});
    log.AddNewLogEvent(MedicalIncident, {frog, 0});
    log.AddNewLogEvent(CureFailed, {int(DepartmentType::Casualty), 0});
    log.AddNewLogEvent(UnlockDepart, {frog});
    log.AddNewLogEvent(UnlockDepart, {int(DepartmentType::Casualty)});
    Send<GameEvent::FinishFixDepartmentDevice>(DepartmentType::Frog, cleaner);
    Send<GameEvent::CleanTrash>(cleaner);
    EXPECT_EQ(log.GetLogEventCount(), 20);
    // With twenty entries the valid indices run from 0 to 19, and the first one beyond gives null.
    EXPECT_EQ(log.GetLogEventDataByIndex(20, true), nullptr);

    Press("UIMainMenu", "btn_log");
    TakePicture("news");
    // The newest entry stands in the top row.
    EXPECT_EQ(Says(Row(Widget("UILogInfo", "log_scroll"), 0, "txt_desc")), log.GetLegEventDesc(log.GetLatestEventData()));
    for (const LanguageId language : {LanguageId::English, LanguageId::Korean})
    {
        LocalizationMgr::SwitchLanguage(language);
        for (int index = 0; index < 20; ++index)
        {
            // The sentence is put together again in the current language for old entries too. A
            // brace left over would be a placeholder that was not filled, and an empty colour tag
            // a name that was not found.
            const std::string line = log.GetLegEventDesc(log.GetLogEventDataByIndex(index, false));
            EXPECT_TRUE(line.find('{') == line.npos && line.find("></color>") == line.npos) << line;
        }
    }
    // It was lit before the page was opened; opening the page counts as having read the news.
    EXPECT_FALSE(IsLit("node_info"));
}

// ---- Levels and time away -----------------------------------------------------------------------------------------------------

using RewardPagesTest = Progress;

TEST_F(RewardPagesTest, ALevelPaysWhatItsPageShowsHoweverThePageEnds)
{
    Begin();
    const char* const page = "UILevelUpRewards";
    const int gold = Gold();
    Player().AddExp(10);
    Play(1);
    TakePicture("level-up");
    EXPECT_EQ(TextOf(page, "txt_count"), "x" + MoneyData(5 * Pay()).GetUnitFormat());
    TapTwice(Widget(page, "btn_ok"));
    TakePicture("level-paid");
    EXPECT_EQ(Gold(), gold + 5 * Pay());

    for (const int level : {3, 4, 5}) // the last two wait for their turn
        Send<GameEvent::PlayerLevelUp>(level);
    Play(1);
    World::TellQuit();
    // The first page paid 5 cures through its button. Quitting pays the three still open or
    // waiting, 6, 7 and 8, which makes 26 in all.
    EXPECT_EQ(Gold(), gold + (5 + 6 + 7 + 8) * Pay());
    // Loading the record again shows that the diamonds were saved and not just held in memory.
    Player().InitOrLoadData();
    EXPECT_EQ(Player().Diamond(), 2);
}

// Three hours away, an eighth of a day, are worth 24 cures. A second absence before the first is
// paid raises the offer to 48, and the total must be 48, not 24 and 48 together. Quitting with the
// page open pays the same as either button.
TEST_F(RewardPagesTest, TimeAwayPaysByEitherButtonAndIsOfferedOnceMore)
{
    Begin();
    for (const std::string end : {"btn_accept", "btn_close", "quit"})
    {
        SCOPED_TRACE(end);
        const int gold = Gold();
        Play(15);
        for (const int cures : {24, 48}) // a glance in between does not end the first absence unpaid
        {
            World::TellFocus(false);
            Clock::SetNow(Clock::Now() + TicksPerDay / 8);
            World::TellFocus(true);
            Play(1);
            EXPECT_EQ(TextOf("UIOffline", "txt_count"), "x" + MoneyData(cures * Pay()).GetUnitFormat());
        }
        TakePicture("offline");
        end == "quit" ? World::TellQuit() : TapTwice(Widget("UIOffline", end));
        EXPECT_EQ(Gold(), gold + 48 * Pay());
        // Either button leads on to this page, but quitting does not. It is closed so that the
        // next round does not start underneath it.
        EXPECT_EQ(IsOpen("UIGameEvent"), end != "quit");
        Pages().Close("UIGameEvent");
    }
}
