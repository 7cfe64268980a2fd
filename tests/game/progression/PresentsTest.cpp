// Signing in, the chest and the slot machine.

#include "game/PlayedGame.h"

#include "core/GameEvent.h"
#include "engine/ui/Widgets.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/HistoryMgr.h"
#include "progression/rewards/SlotMgr.h"
#include "progression/rewards/TimeTuresure.h"
#include "tutorial/GuideMgr.h"
#include "ui/UIManager.h"

namespace
{
constexpr const char* Hud = "UIMainMenu";

// Tests here work through the game's own buttons and then compare the player's record and the
// widgets with what should have been paid. SetUp has the game running and new patients paused
// before a test body begins, so amounts are measured as differences from a reading taken inside
// the test.
class PresentsTest : public PlayedGame
{
protected:
    void SetUp() override
    {
        Start();
        Play(2);
        Send<GameEvent::PauseCreatePatient>(); // until the first one has seen the doctor
    }
    static PlayerData& Player() { return PlayerMgr::GetInstance().GetData(); }
    static int Pay() { return DepartmentMgr::GetInstance().GetAllUnlockDepartsAverageCurePayMoney(); }
    static int GoldBesidesCures()
    {
        // Cures that finish during a test pay gold too. Without their total from the history, two
        // readings can be subtracted to give what a present paid.
        return Player().gold - HistoryMgr::GetInstance().GetHistoryCount(HistoryType::CureGoldMoney);
    }
    void OpenFromSidePanel(const char* button)
    {
        Press(Hud, "btn_expand");
        Press(Hud, button);
    }
    static std::vector<std::string> OnTheLine()
    {
        // A cell is on the line when it lies less than one pixel from its reel's own place. A reel
        // resting between two cells adds no name, which is why callers expect exactly three.
        std::vector<std::string> pictures;
        for (const SceneObject* reel : Widget("UISlot", "slot_items").Children())
            for (const Image* cell : reel->Find("node_content")->AllBelow<Image>())
                if (glm::distance(PixelsOf(cell->Object()), PixelsOf(*reel)) < 1)
                    pictures.push_back(cell->SpriteName());
        return pictures;
    }
};
} // namespace

TEST_F(PresentsTest, SigningInGoesRoundAlsoWithDaysMissed)
{
    // Each pair is gold, counted in average cure payments, and diamonds. There are eight for seven
    // cells: the last gives 7 % 7 + 1 = 1, so Item1 must be unticked again and pay its 10 cures
    // once more.
    constexpr std::pair<int, int> presents[] = {{10, 0}, {0, 5}, {10, 0}, {20, 0}, {0, 5}, {20, 0}, {30, 0}, {10, 0}};
    for (int day = 0; const auto& [cures, diamonds] : presents)
    {
        const int gold = GoldBesidesCures(), owned = Player().diamond;
        const std::string cell = "Item" + std::to_string(day++ % 7 + 1) + "/rewardbg/";
        OpenFromSidePanel("btn_signIn");
        EXPECT_FALSE(Widget("UISignIn", cell + "signedInFlag").IsActive()) << day;
        TakePicture("signin-" + std::to_string(day));
        Press("UISignIn", "signInButton");
        TakePicture("signin-reward-" + std::to_string(day));
        Play(0.5f);
        Press("UISignInGetReward", "btn_close");
        // The reward is already taken, so the sums below hold only if this second press pays
        // nothing.
        Press("UISignIn", "signInButton");
        EXPECT_EQ(GoldBesidesCures() - gold, cures * Pay()) << day;
        EXPECT_EQ(Player().diamond - owned, diamonds) << day;
        EXPECT_EQ(TextOf("UISignIn", cell + "num"), "Received");
        EXPECT_GT(Widget("UISignIn", cell + "signedInFlag").Get<UiRect>()->WorldCorners()[0].y,
            Widget("UISignIn", cell + "num").Position().y + 30)
            << "the tick covers the word";
        Press("UISignIn", "btn_close");
        // By now day counts from 1. After the third sign-in the clock moves four days, leaving
        // three without a visit, yet the next round still expects Item4 and its 20 cures.
        SkipTo(Clock::Now() + (day == 3 ? 4 : 1) * TicksPerDay);
    }
}

TEST_F(PresentsTest, TheChestRunsThroughItsLevelsAndBeginsAgainAtMidnight)
{
    const SceneObject& chest = Widget(Hud, "btn_timeturesure");
    const auto time = [] { return TextOf(Hud, "btn_timeturesure/timebase/txt_time"); };
    Press(Hud, "turesure");
    EXPECT_FALSE(IsOpen("UIGetRewards"));
    EXPECT_FALSE(PlayUntil([&] { return time() == "Claim"; }, 50));
    // Each number is the wait in minutes that follows the claim of that round. The first round
    // claims the one-minute chest and the ninth the one that took 120 minutes; 0 means that none
    // follows and the button vanishes.
    for (const int minutes : {2, 3, 5, 10, 15, 30, 60, 120, 0})
    {
        for (int skip = 0; skip < 12; ++skip)
            Send<GameEvent::DebugTimeTuresureAddSpeed>();
        ASSERT_TRUE(PlayUntil([&] { return time() == "Claim"; }, 6));
        EXPECT_TRUE(chest.Find("bg/img_light_bg")->IsActive());
        TakePicture("chest-" + std::to_string(minutes));
        Press(Hud, minutes % 2 ? "turesure" : "btn_timeturesure/timebase"); // what says "Claim" is a button too
        Press("UIGetRewards", "btn_ok");
        ASSERT_EQ(chest.IsActive(), minutes > 0);
        EXPECT_FALSE(chest.Find("bg/img_light_bg")->IsActive());
        if (minutes > 0)
        {
            // stoi stops at the colon. After the claim that starts 2 minutes it reads 2, or 1 once
            // a second has passed, and 1.5 with a tolerance of 0.5 accepts both.
            EXPECT_NEAR(std::stoi(time()), minutes - 0.5, 0.5);
        }
    }
    Clock::SetNow(Calendar::Midnight(Clock::Now(), 1));
    ASSERT_TRUE(PlayUntil([&] { return chest.IsActive(); }, 1.1f));
    EXPECT_EQ(time(), "01:00");
    EXPECT_EQ(chest.Get<TimeTuresure>()->GetRewardIDs(), std::vector{100});
}

using NextDay = PlayedGame;

// Uses PlayedGame directly because the level must be saved before Start, which PresentsTest
// already calls in SetUp. Level 10 is one past the last wait, so the day has no chest left.
TEST_F(NextDay, BringsTheChestAlsoToAGameThatBeganWithoutOne)
{
    PlayerMgr::GetInstance().TimeTuresure().Level = 10;
    PlayerMgr::GetInstance().SaveData();
    Start();
    Play(2);
    const SceneObject& chest = Widget(Hud, "btn_timeturesure");
    EXPECT_FALSE(chest.IsActive());
    Clock::SetNow(Calendar::Midnight(Clock::Now(), 1));
    EXPECT_TRUE(PlayUntil([&] { return chest.IsActive(); }, 1.1f));
    EXPECT_EQ(TextOf(Hud, "btn_timeturesure/timebase/txt_time"), "01:00");
}

TEST_F(PresentsTest, MidnightUnderAnOpenPageTakesNothingFromTheNewDay)
{
    const auto passMidnight = [this]
    {
        SkipTo(Calendar::Midnight(Clock::Now(), 1));
        Play(1.1f);
    };
    Player().signInDays = 2;
    OpenFromSidePanel("btn_signIn");
    Press("UISignIn", "signInButton");
    Play(1);
    Press("UISignInGetReward", "btn_close");
    passMidnight();
    Press("UISignIn", "signInButton");
    // 2 at first, 3 after the press before midnight, 4 after the press on the same open page: the
    // new day can still be signed.
    EXPECT_EQ(Player().signInDays, 4);
    Play(1);
    UIManager::GetInstance().CloseAllPages();

    Player().TimeTuresureData->Level = 9;
    Send<GameEvent::DebugTimeTuresureAddSpeed>();
    Play(6);
    Press(Hud, "turesure");
    const int diamonds = Player().diamond;
    passMidnight();
    // This page was opened before midnight. It still pays the old chest's 5 diamonds, but must not
    // move the new day's chest on to level 2.
    Press("UIGetRewards", "btn_ok");
    EXPECT_EQ(Player().diamond, diamonds + 5);
    EXPECT_EQ(Player().TimeTuresureData->Level, 1);
}

TEST_F(PresentsTest, TheChestWaitsForTheFirstLessons)
{
    const SceneObject& chest = Widget(Hud, "btn_timeturesure");
    Send<GameEvent::StartGuide>(GuideType::WelcomeNew);
    EXPECT_FALSE(PlayUntil([&] { return chest.IsActiveSelf(); }, 70));
    Send<GameEvent::EndGuide>(GuideType::CuredFirstPatient);
    // Not within 59 seconds but within the next 2: the chest comes about a minute after the lesson
    // ends, and then with its whole first wait ahead.
    EXPECT_FALSE(PlayUntil([&] { return chest.IsActiveSelf(); }, 59));
    EXPECT_TRUE(PlayUntil([&] { return chest.IsActiveSelf(); }, 2));
    EXPECT_EQ(TextOf(Hud, "btn_timeturesure/timebase/txt_time"), "01:00");
}

TEST_F(PresentsTest, DrawsFollowTheWeightsAndNeverMissThrice)
{
    SlotMgr& slots = SlotMgr::GetInstance();
    // The pairs test the edges of rows: 1000 still belongs to 100, 1001 to 101. Addresses are
    // compared, so RowOfDraw has to return the table's own row and not a copy.
    for (const auto& [draw, key] :
        {std::pair{0, 100}, {1000, 100}, {1001, 101}, {2700, 102}, {3500, 103}, {3501, 107}, {4301, 111}, {4350, 111}})
        EXPECT_EQ(&slots.RowOfDraw(draw), slots.getItemData(key)) << draw;
    int inARow = 0, most = 0;
    for (int spin = 0; spin < 1000; ++spin)
    {
        inARow = SlotMgr::IsMiss(slots.GetRandomSlotResultItem()) ? inARow + 1 : 0;
        most = std::max(most, inARow);
    }
    // Equality rather than an upper limit: two misses in a row must turn up among the 1000 spins,
    // three must not.
    EXPECT_EQ(most, 2);
    for (int spin = 0; spin < 50; ++spin)
    {
        Player().slotNum = 0;
        EXPECT_FALSE(SlotMgr::IsMiss(slots.GetRandomSlotResultItem())) << "the first ever";
    }
}

TEST_F(PresentsTest, ReelsStopOnWhatIsWon)
{
    OpenFromSidePanel("btn_slot");
    TakePicture("slot");
    int misses = 0;
    for (int spin = 0; spin < 12; ++spin)
    {
        // Exactly the price of one paid spin, which therefore ends at 0, while the free first spin
        // leaves the 5 alone.
        Player().diamond = 5;
        Press("UISlot", spin == 0 ? "btn_free_slot" : "btn_coin_slot");
        EXPECT_EQ(Player().diamond, spin == 0 ? 5 : 0);
        for (int second = 1; second < 6 && spin == 0; ++second, Play(0.95f))
            TakePicture("slot-" + std::to_string(second));
        // The close button works again once the spin is over. The second played after it lets a
        // prize page open before the line is read.
        ASSERT_TRUE(PlayUntil([] { return Widget("UISlot", "btn_close").Get<Button>()->IsInteractable(); }, 6));
        Play(1);
        const std::vector<std::string> line = OnTheLine();
        ASSERT_EQ(line.size(), 3u);
        ASSERT_EQ(IsOpen("UISlotGetReward"), line[0] == line[1] && line[1] == line[2]);
        if (!IsOpen("UISlotGetReward"))
        {
            ++misses;
            continue;
        }
        EXPECT_EQ(Widget("UISlotGetReward", "img_bonus").Get<Image>()->SpriteName(), line[0]);
        TakePicture("slot-prize");
        Press("UISlotGetReward", spin % 2 ? "btn_accept" : "btn_close");
    }
    EXPECT_GT(misses, 0);
    EXPECT_TRUE(Widget("UISlot", "img_video_slot").IsActive()) << "the free spin is gone";
    Press("UISlot", "btn_close");
    EXPECT_FALSE(IsOpen("UISlot"));
}

TEST_F(PresentsTest, ASpinGoesOnBehindAClosedPageAndNoSecondBegins)
{
    // Enough for a paid spin, so the second press is refused because the first is still running
    // and not for want of diamonds.
    Player().diamond = 5;
    OpenFromSidePanel("btn_slot");
    Press("UISlot", "btn_free_slot");
    UIManager::GetInstance().Close("UISlot");
    Play(0.5f);
    OpenFromSidePanel("btn_slot");
    Press("UISlot", "btn_coin_slot");
    EXPECT_EQ(Player().slotNum, 1);
    // Waiting for a prize is sound because the first spin ever cannot miss.
    ASSERT_TRUE(PlayUntil([] { return IsOpen("UISlotGetReward"); }, 3));
    EXPECT_EQ(OnTheLine().size(), 3u);
}
