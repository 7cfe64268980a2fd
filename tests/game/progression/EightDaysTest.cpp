// A player who comes back for eight days. Each start of the game is a process of its own, and knows only what was saved.

#include "game/progression/Progress.h"

#include "data/ItemConfig.h"
#include "hospital/player/ItemMgr.h"
#include "progression/collection/IllustrateMgr.h"
#include "progression/offers/GameEventMgr.h"

#include <sys/wait.h>

using enum MissionType;

// Do compares the HUD's badges with the saved data after its tap, so a badge that has gone stale
// shows up at the step that caused it.
class EightDaysTest : public Progress
{
protected:
    // Day 1 is 18 May 2026 and day 7 is Sunday the 24th, so day 8 begins a new week.
    static Ticks Day(int day, int hour, int minute = 0)
    {
        return Calendar::FromDate(2026, 5, 17 + day, hour, minute);
    } // 1: Monday

    // Plays one run of the game in a forked child. What the child changes in memory is lost with
    // it, so the next run again starts from the parent's untouched state plus the save.
    void StartAt(Ticks moment, const std::function<void()>& plays)
    {
        // Output still in the buffers would be copied into the child and printed twice.
        std::fflush(nullptr);
        const pid_t game = fork();
        if (game == 0)
        {
            Guard("the player's day",
                [&]
                {
                    // The clock is set before Begin, so the start of the game already sees the new
                    // date.
                    Clock::StepFromNow(moment);
                    Begin();
                    plays();
                    World::TellQuit();
                });
            std::fflush(nullptr);
            // Leaves without running exit handlers or static destructors, which belong to the
            // parent's test run; hence the flush before it. A failed expectation makes the exit
            // code 1.
            _exit(HasFailure());
        }
        int status = -1;
        waitpid(game, &status, 0);
        // Is also not 0 when the child was killed by a signal, or when waitpid failed and left the
        // -1.
        ASSERT_EQ(status, 0);
    }
    void StayAwayUntil(Ticks moment)
    {
        // The process lives on here, unlike in StartAt. The clock moves while the focus is away,
        // so the game learns of the gap when the focus returns.
        World::TellFocus(false);
        Clock::SetNow(moment);
        World::TellFocus(true);
        Play(6);
    }

    // ---- What the player does, by taps -------------------------------------------------------------------------------------
    void Do(const char* page, const char* button)
    {
        ASSERT_TRUE(IsOpen(page)) << page << " for " << button;
        TapAndWait(Widget(page, button), 1.3f); // one page may follow another
        ExpectTrueBadges();
    }
    void TakeOfflineGold()
    {
        // The same 24 times Pay() is expected after each absence, be it nearly 39 hours before day
        // 2 or 11 hours before day 8.
        const int gold = Gold(), earned = 24 * Pay();
        Do("UIOffline", "btn_accept");
        EXPECT_EQ(Gold(), gold + earned);
        Do("UIGameEvent", "btn_close");
    }
    void SignIn(int dayOfRound)
    {
        EXPECT_TRUE(IsLit("btn_signIn"));
        // The item may be gold or diamonds. Adding both purses up lets one check serve for either.
        const int item = Config::DaysLoginConfig::getInstace().getCell(dayOfRound)->itemId, before = Gold() + Player().Diamond();
        Do("UIMainMenu", "btn_expand");
        Do("UIMainMenu", "btn_signIn");
        Do("UISignIn", "signInButton");
        Play(1);
        EXPECT_EQ(Gold() + Player().Diamond(), before + ItemMgr::GetInstance().GetItemMount(item)) << "day " << dayOfRound;
        // Either page may have gone by itself, so each is closed only if it is still open.
        for (const char* page : {"UISignInGetReward", "UISignIn"})
            if (IsOpen(page))
                Do(page, "btn_close");
        EXPECT_FALSE(IsLit("btn_signIn"));
    }
    void OpenChest(int level)
    {
        ASSERT_EQ(Player().TimeTuresure().Level, level);
        for (int tens = 0; tens < 12; ++tens)
            Send<GameEvent::DebugTimeTuresureAddSpeed>();
        Play(6);
        Do("UIMainMenu", "turesure");
        Do("UIGetRewards", "btn_ok");
    }
    void ClaimMissions(MissionType type)
    {
        Do("UIMainMenu", "btn_task");
        Do("UIMission", type == Daily ? "btn_today" : "btn_week");
        // The number is read once, before the first claim. A claimed mission leaves the top, so
        // row 0 holds the next one each time.
        for (int left = Missions().GetAcceptableMissionNum(type); left > 0; --left)
            TapAndWait(MissionRow(type, 0, "btn_accept"));
        for (int box = 0; box < 5; ++box)
            if (Missions().IsExpRewardBoxAcceptable(*Missions().GetExpRewardBoxList(type)->at(size_t(box))))
            {
                Press("UIMission", "item" + std::to_string(box) + "/popbase/box");
                Do("UIGetMissionExpReward", "btn_ok");
            }
        Do("UIMission", "btn_close");
        EXPECT_FALSE(Missions().IsNeedShowRedDotTips(type));
    }
    void ClaimTrophies()
    {
        Do("UIMainMenu", "btn_trophy");
        // The limit of ten ends the loop if the badge does not go out, and the last check then
        // reports it.
        for (int tries = 0; tries < 10 && IsLit("btn_trophy"); ++tries)
        {
            TapAndWait(TrophyRow(0, "btn_bonus"));
            Do("UITrophyRewards", "btn_ok");
        }
        Do("UITrophy", "btn_close");
        EXPECT_FALSE(IsLit("btn_trophy"));
    }
    // The first things of a day on which the chest is opened once.
    void Morning(int day)
    {
        SCOPED_TRACE("day " + std::to_string(day));
        ExpectTrueBadges();
        EXPECT_EQ(Missions().GetUserMissionExp(Daily), 0);
        // Counts the sign-ins of this week before today's: 0 on day 1, 6 on day 7, and 0 again on
        // day 8.
        EXPECT_EQ(Missions().GetSubMissionCompleteNum("200"), (day - 1) % 7);
        // The presents go round in sevens, so day 7 takes the seventh and day 8 the first again.
        SignIn((day - 1) % 7 + 1);
        // The chest must be back at level 1 each morning, also after day 1 went through nine
        // levels.
        OpenChest(1);
        EXPECT_TRUE(IsLit("btn_task"));
        ClaimMissions(Daily);
        EXPECT_GE(Missions().GetUserMissionExp(Daily), 100);
    }

    static void ExpectTrueBadges()
    {
        const PlayerData& saved = Player().GetData();
        const bool hasPresent = saved.signInTimeDay != Calendar::DateOf(Clock::Now()).day;
        EXPECT_EQ(IsLit("btn_signIn"), hasPresent);
        EXPECT_EQ(IsLit("btn_slot"), saved.spinRewardNum > 0);
        // This button unfolds the menu that holds the other two, so its badge stands for both of
        // theirs.
        EXPECT_EQ(IsLit("btn_expand"), hasPresent || saved.spinRewardNum > 0);
        EXPECT_EQ(IsLit("btn_task"), Missions().IsNeedShowRedDotTips(Daily) || Missions().IsNeedShowRedDotTips(Weekly));
        EXPECT_EQ(IsLit("btn_trophy"), Trophies().GetAvailableItemCount() > 0);
        EXPECT_EQ(IsLit("btn_illustrate"), !IllustrateMgr::GetInstance().NewIllustrateIdList().empty());
        EXPECT_EQ(IsLit("btn_speedup"), !GameEventMgr::GetInstance().IsSpeedCureTime());
    }
};

TEST_F(EightDaysTest, EverythingComesRoundAndNothingIsLost)
{
    StartAt(Day(1, 9),
        [&]
        {
            Player().GetData().playerLv = 90; // no new level gets in the way
            Morning(1);
            // Morning has opened level 1, so the day ends with nine chests opened, and the button
            // goes away after the last.
            for (int level = 2; level <= 9; ++level)
                OpenChest(level);
            EXPECT_FALSE(Widget("UIMainMenu", "btn_timeturesure").IsActive());
            Do("UIMainMenu", "btn_expand");
            Do("UIMainMenu", "btn_slot");
            Do("UISlot", "btn_free_slot");
            Play(8);
            // The free turn may or may not win something that has a page of its own.
            if (IsOpen("UISlotGetReward"))
                Do("UISlotGetReward", "btn_accept");
            Do("UISlot", "btn_close");
            Do("UIMainMenu", "btn_speedup"); // for the last chest's diamonds
            Do("UISpeedUp", "btn_diamond");
            EXPECT_FALSE(IsLit("btn_speedup"));
        });
    StartAt(Day(1, 9, 4), // at once again: nothing is to be had twice
        [&]
        {
            ExpectTrueBadges();
            EXPECT_FALSE(IsOpen("UIOffline") || IsLit("btn_expand") || IsLit("btn_speedup"));
            EXPECT_FALSE(Widget("UIMainMenu", "btn_timeturesure").IsActive());
            // What was claimed in the run before must still be claimed after a restart.
            EXPECT_EQ(Missions().GetUserMissionItem("100")->state, MissionState::Accepted);
            Missions().AddSubMissionCompleteNum(MissionsSubType::CleanTrash, 5);
            ClaimMissions(Daily);
            EXPECT_TRUE(Missions().IsExpRewardBoxAccepted("101"));
        });
    StartAt(Day(2, 23, 55),
        [&]
        {
            EXPECT_TRUE(IsLit("btn_speedup")); // the buff has ended meanwhile
            TakeOfflineGold();
            EXPECT_FALSE(Missions().IsExpRewardBoxAccepted("101"));
            Morning(2);
            // The game runs on across midnight without a restart or a loss of focus, so the new
            // day has to be noticed during play.
            Clock::SetNow(Day(3, 0) - TicksPerSecond); // and plays on past midnight
            Play(7);
            Morning(3);
            StayAwayUntil(Day(4, 8));
            TakeOfflineGold();
            Morning(4);
            EXPECT_TRUE(Trophies().IsTrophyRewardAvailable("104_-1"));
        });
    for (const int day : {5, 6, 7})
        StartAt(Day(day, 20),
            [&]
            {
                TakeOfflineGold();
                Morning(day);
                // Morning has already signed in, so the count is 5 on day 5 and 6 on day 6, when
                // the weekly mission is full.
                EXPECT_EQ(Missions().IsMissionFinished("200"), day >= 6);
                ClaimMissions(Weekly);
                ClaimTrophies();
                // Claimed on day 5. It stays at 1 on days 6 and 7, so the next stage asks for more
                // than seven sign-ins.
                EXPECT_EQ(Trophies().GetTrophyClaimedLevel("104_-1"), 1);
            });
    StartAt(Day(8, 7),
        [&]
        {
            TakeOfflineGold();
            // Sunday's points are gone before anything is done on Monday.
            EXPECT_EQ(Missions().GetUserMissionExp(Weekly), 0);
            Morning(8);
            EXPECT_EQ(Trophies().GetTrophyCount("104_-1"), 8);
            // Nine chests on day 1 and one on each of the seven days after it make 16.
            EXPECT_EQ(Trophies().GetTrophyCount("116_-1"), 9 + 7);
            EXPECT_EQ(HistoryMgr::GetInstance().GetHistoryCount(HistoryType::Slot), 1);
            EXPECT_FALSE(IsLit("btn_slot"));
        });
}
