/*
 * Follows missions from the happening that counts towards them to the tap that pays, along with
 * the boxes for points and the single mission of the moment. The tests raise counts through game
 * events or Finish, then tap rows on UIMission and compare the page with the managers and the
 * purse. A weekly mission for the same happening has the daily one's id plus 100. Where resets
 * matter, the clock is moved first, and either CheckToResetMissionData or some seconds of play
 * then makes the game notice the new date.
 */
#include "game/progression/Progress.h"

#include "core/CSUtils.h"
#include "core/LanguageMgr.h"
#include "core/MoneyData.h"
#include "engine/ui/ScrollView.h"
#include "game/EarlierRun.h"
#include "game/hospital/FinishedRecord.h"
#include "progression/missions/RandMissionMgr.h"
#include "progression/rewards/RewardPages.h"
#include "roles/RoleMgr.h"

using enum MissionType;

class MissionsTest : public Progress
{
protected:
    // Adds each mission's full condition to its count, so it is complete whatever it had before.
    // The ids must be in the player's present list. The event at the end brings the badges up to
    // date.
    static void Finish(std::initializer_list<const char*> ids)
    {
        for (const std::string id : ids)
            Missions().AddSubMissionCompleteNum(id, Missions().GetUserMissionItem(id)->condition);
        Send<GameEvent::UpdateRedDotState>();
    }
    static std::string Points() { return TextOf("UIMission", "txt_exp"); }
};

TEST_F(MissionsTest, WhatHappensCountsForTheDayAndTheWeek)
{
    Begin();
    using enum GameEvent;
    const auto room = DepartmentType::CosPlay;
    // The cases run in one game, so count is the total after the case and not its growth, and
    // their order matters. Mission 105 stands at 0 after the first DepartmentUpdate and at 1 after
    // the second, though both raise a trophy. A null trophy means that none is looked at.
    const struct
    {
        std::function<void()> happens;
        int mission, count;
        const char* trophy;
    } cases[] = {
        {[] { Send<DailySignIn>(); }, 100, 1, "104_-1"},
        {[] { Send<SlotOnce>(""); }, 101, 1, "112_-1"},
        {[] { Send<PlayVideoComplete>(""); }, 102, 1, "115_-1"},
        {[&] { Send<DepartmentUpdate>(room, 1, 1); }, 105, 0, "117_-1"},
        {[&] { Send<DepartmentUpdate>(room, 1, 2); }, 105, 1, "118_-1"},
        {[&] { Send<FinishFixDepartmentDevice>(room, 0); }, 107, 0, "119_-1"},
        {[&] { Send<DepartmentDeviceError>(room); }, 107, 1, nullptr},
        {[] { Send<GetCureReward>(70); }, 108, 70, nullptr},
        {[] { Send<ProcessGameEvent>(4); }, 112, 1, "103_-1"},
        {[] { Send<GetRewardFinish>(RewardType::Null); }, 113, 0, nullptr},
        {[] { Send<GetRewardFinish>(RewardType::TimeTuresure); }, 113, 1, "116_-1"},
        {[] { Send<CleanTrash>(); }, 114, 1, "120_-1"},
        {[] { EventBus::Send(GetClickCarAward); }, 115, 1, "123_-1"},
    };
    for (const auto& [happens, mission, count, trophy] : cases)
    {
        // Trophies are compared by growth, missions by their total.
        const int before = trophy ? Trophies().GetTrophyCount(trophy) : 0;
        happens();
        // Mission 100 is checked as 100 for the day and as 200 for the week.
        for (const int id : {mission, mission + 100})
            EXPECT_EQ(Missions().GetSubMissionCompleteNum(std::to_string(id)), count) << id;
        EXPECT_TRUE(!trophy || Trophies().GetTrophyCount(trophy) == before + 1) << trophy;
    }
}

TEST_F(MissionsTest, RealCuresReachStatisticsMissionsAndTrophiesAlike)
{
    Start();
    Grow();
    HistoryMgr& history = HistoryMgr::GetInstance();
    // The counters are compared with each other and not with 10, since more than one cure may be
    // counted before the wait ends.
    ASSERT_TRUE(PlayUntil([&] { return history.GetTotalCurePatientsCount() >= 10; }, 400));
    EXPECT_EQ(Missions().GetSubMissionCompleteNum("203"), history.GetTotalCurePatientsCount());
    EXPECT_EQ(Trophies().GetTrophyCount("100_-1"), history.GetTotalCurePatientsCount());
    using enum DepartmentType;
    // The trophy that ends in _-1 counts cures in all rooms; the one that ends in a room's number
    // counts that room alone.
    for (const auto& [room, mission] : {std::pair{CosPlay, "209"}, {Frog, "210"}, {Zombie, "211"}})
    {
        EXPECT_EQ(Missions().GetSubMissionCompleteNum(mission), history.GetCurePatientsCount(room));
        EXPECT_EQ(Trophies().GetTrophyCount("100_" + std::to_string(int(room))), history.GetCurePatientsCount(room));
    }
}

TEST_F(MissionsTest, ADoubleTapClaimsOneMissionAndTheBarFillsAfterIt)
{
    Begin();
    EXPECT_FALSE(IsLit("btn_task"));
    Finish({"100", "101", "102", "103", "104", "105", "106"});
    EXPECT_TRUE(IsLit("btn_task"));
    Press("UIMainMenu", "btn_task");
    TakePicture("missions-done");
    for (int claimed = 1; claimed <= 4; ++claimed)
    {
        // The gap between the two taps grows by two with each round: 1, 3, 5, 7. The second tap
        // must not claim the mission that moves up into row 0.
        TapTwice(MissionRow(Daily, 0, "btn_accept"), 2 * claimed - 1); // 0.1 to 0.3 seconds apart
        // One claim for each double tap leaves 6, 5, 4 and 3. Two claims would leave 5 after the
        // first round.
        ASSERT_EQ(Missions().GetAcceptableMissionNum(Daily), 7 - claimed);
        EXPECT_EQ(Trophies().GetTrophyCount("108_-1"), claimed);
        EXPECT_TRUE(claimed > 1 || Points() == "0"); // its stars are still on their way
    }
    TakePicture("missions-stars");
    Play(3);
    EXPECT_EQ(Points(), "500");
    // Four claims gave 500 points, a third of the bar's 1500. That is enough for the first box but
    // not for the second.
    EXPECT_NEAR(Widget("UIMission", "slider_exp").Get<Slider>()->Value(), 500 / 1500.f, 0.001f);
    EXPECT_TRUE(Widget("UIMission", "item0/popbase/node_effect").IsActive());
    EXPECT_FALSE(Widget("UIMission", "item1/popbase/node_effect").IsActive());

    // A claim survives that its row is rebuilt on the way, and one in a scrolled list leaves the rows in view.
    Tap(MissionRow(Daily, 0, "btn_accept"));
    // Long enough for the claim to be under way, but not done, when Finish changes the list.
    // Missions 100 to 103 are claimed, so the row that was tapped is 104.
    Play(0.25f);
    Finish({"107"});
    Play(1);
    EXPECT_EQ(Missions().GetUserMissionItem("104")->state, MissionState::Accepted);
    ScrollView& scroll = *Widget("UIMission", "mission_scroll").Get<ScrollView>();
    scroll.SetOffset(200);
    Play(0.1f);
    // Rows 0 to 2 now hold 105, 106 and 107. The place of row 2 is noted to show that the list
    // does not jump when 107 is claimed from the middle of it.
    const Vec2 place = PixelsOf(MissionRow(Daily, 2, "btn_accept"));
    TapAndWait(MissionRow(Daily, 2, "btn_accept"));
    EXPECT_EQ(Missions().GetUserMissionItem("107")->state, MissionState::Accepted);
    EXPECT_LT(glm::distance(PixelsOf(MissionRow(Daily, 2, "btn_goto")), place), 1);
    scroll.SetPosition(1);
    Play(3);
    // Row 16 is the last of the 17 daily missions, 100 to 115 and 199. Claimed ones sink to the
    // end.
    EXPECT_TRUE(MissionRow(Daily, 16, "txt_accepted").IsActive());
    TakePicture("missions-claimed");
}

// The rows move up, so whoever taps on the same spot finds an arrow there in the end.
TEST_F(MissionsTest, ATapTooManyOnReceiveLeavesThePageOpen)
{
    Begin();
    for (const int framesBetween : {3, 8, 12, 13})
    {
        SCOPED_TRACE(framesBetween);
        // Each round starts from a fresh day, so the claims of the round before do not count.
        Missions().ResetUserMissionData(Daily);
        Finish({"104", "105"});
        Press("UIMainMenu", "btn_task");
        const Vec2 place = PixelsOf(MissionRow(Daily, 0, "btn_accept"));
        // Taps on for 90 frames, far longer than the two claims need: 30 taps when they are 3
        // frames apart, 7 when they are 13 apart.
        for (int frames = 0; frames < 90; frames += framesBetween)
        {
            Tap(place);
            // The 2 frames taken off are those that the tap itself uses up.
            Frames(framesBetween - 2);
        }
        EXPECT_EQ(Missions().GetAcceptableMissionNum(Daily), 0);
        ASSERT_TRUE(IsOpen("UIMission"));
        // Fills the pause since the last tap up to 15 frames. A gap of 13 must still be ignored,
        // and one of 15 must work.
        Frames(15 - framesBetween);
        Tap(place);
        Play(1);
        // Missions 104 and 105 are claimed, so row 0 is mission 100, whose arrow leads to the
        // sign-in page.
        EXPECT_TRUE(IsOpen("UISignIn") && !IsOpen("UIMission")) << "half a second later it is meant";
        Press("UISignIn", "btn_close");
    }
}

TEST_F(MissionsTest, ABoxShowsWhatItHoldsAndPaysThatOnce)
{
    Begin();
    // Enough points for the fourth box, item3, but not for the fifth, item4.
    Missions().AddUserMissionExp(Daily, 1200);
    Press("UIMainMenu", "btn_task");
    Press("UIMission", "item4/popbase/box");
    const SceneObject& bubble = Widget("UIMission", "bubble");
    ASSERT_TRUE(bubble.IsActive());
    // The last box stands near the right edge, so its bubble must be kept from running over 720
    // pixels.
    for (const Vec3 corner : bubble.Get<UiRect>()->WorldCorners())
        EXPECT_LE(Pages().GetCanvas().ToPixels(corner).x, 720);
    EXPECT_EQ(Says(Row(*bubble.Find("content_scroll"), 2, "count")), "x5");
    TakePicture("box-locked");
    // Box ids start at 101, so item4 is 105. The manager refuses it as well, not just the page.
    EXPECT_FALSE(Missions().AcceptExpBoxRewards("105"));

    Press("UIMission", "item3/popbase/box");
    // A tap on another box takes the bubble away.
    EXPECT_FALSE(bubble.IsActive());
    Press("UIGetMissionExpReward", "btn_close");
    // Closing the page without accepting must leave the box to be had, so it opens a second time.
    Press("UIMission", "item3/popbase/box");
    TakePicture("box-open");
    EXPECT_EQ(TextOf("UIGetMissionExpReward", "Text"), "x" + MoneyData(10 * Pay()).GetUnitFormat());
    const int gold = Gold();
    // The double tap must pay once, which the gold and the trophy's count of 1 both show.
    TapTwice(Widget("UIGetMissionExpReward", "btn_ok"));
    TakePicture("box-paid");
    EXPECT_EQ(Gold(), gold + 20 * Pay());
    EXPECT_EQ(Trophies().GetTrophyCount("110_-1"), 1);
    EXPECT_TRUE(Widget("UIMission", "item3/popbase/popgot").IsActive());
    Press("UIMission", "item3/popbase/box");
    EXPECT_FALSE(IsOpen("UIGetMissionExpReward"));
    EXPECT_TRUE(PlayUntil([] { return RoleMgr::GetInstance().PatientCount() >= 5; }, 20));
}

TEST_F(MissionsTest, DoingAllOthersIsAMissionToo)
{
    Begin();
    Press("UIMainMenu", "btn_task");
    // Leaves out mission 100, so 199, which asks for all the others, is one short until the
    // sign-in below.
    for (int id = 101; id <= 115; ++id)
        Finish({std::to_string(id).c_str()});
    EXPECT_FALSE(Missions().IsMissionFinished("199"));
    Send<GameEvent::DailySignIn>();
    Widget("UIMission", "mission_scroll").Get<ScrollView>()->SetPosition(1);
    Play(0.1f);
    // Mission 199 stands last, and its count has moved without the page being opened anew.
    EXPECT_EQ(Says(MissionRow(Daily, 16, "txt_progress")), "(1/1)");
    EXPECT_FALSE(Missions().IsMissionFinished("299"));

    Missions().AddUserMissionExp(Daily, 1500); // there is nothing more to be had for points
    // The badge must be lit before each box is taken, the fifth included.
    for (const char* box : {"101", "102", "103", "104", "105"})
        EXPECT_TRUE(IsLit("btn_task") && Missions().AcceptExpBoxRewards(box));
    // The missions themselves are still unclaimed, but with all points reached and all boxes taken
    // they no longer light the badge.
    EXPECT_FALSE(IsLit("btn_task"));
}

TEST_F(MissionsTest, MidnightResetsOnceAlsoUnderTheOpenPage)
{
    Begin();
    // The midnight that follows ends both the day and the week.
    SkipTo(Calendar::FromDate(2026, 5, 24, 23, 59, 55)); // Sunday
    // Settles the reset due for the skipped days first; otherwise it could come later and wipe
    // what Finish adds.
    Missions().CheckToResetMissionData();
    Finish({"100", "200"});
    Press("UIMainMenu", "btn_task");
    // At 00:00:00 the old day still holds, so its mission can be claimed until the reset.
    PlayUntil([] { return TextOf("UIMission", "txt_cd_time") == "00:00:00"; }, 5);
    EXPECT_TRUE(Missions().IsMissionAcceptable("100"));
    Play(1.2f);
    EXPECT_EQ(Missions().GetTotalAcceptableMissionNum(), 0);
    EXPECT_TRUE(MissionRow(Daily, 0, "btn_goto").IsActive());
    // Counted after the reset and read after six more seconds: a second reset would have put it
    // back to 0.
    Send<GameEvent::SlotOnce>("");
    Play(6);
    EXPECT_EQ(Says(MissionRow(Daily, 1, "txt_progress")), "(1/4)");

    Press("UIMission", "btn_close");
    // Sent while the page is closed, so the next opening has to show a count that it did not see
    // change.
    Send<GameEvent::SlotOnce>("");
    Press("UIMainMenu", "btn_task");
    EXPECT_EQ(Says(MissionRow(Daily, 1, "txt_progress")), "(2/4)");
    TapAndWait(MissionRow(Daily, 1, "btn_goto"));
    EXPECT_TRUE(IsOpen("UISlot") && !IsOpen("UIMission"));
}

TEST_F(MissionsTest, ABoxThatMidnightLocksPromisesNothingAnyMore)
{
    Begin();
    for (const auto& [type, box, staysOpen] : {std::tuple{MissionType::Daily, "101", false}, {MissionType::Weekly, "201", true}})
    {
        // Starts at a Monday so that the next midnight leads to Tuesday. That resets the daily
        // points and locks box 101, while the week goes on and box 201 stays open.
        Clock::SetNow(MissionsMgr::GetNextMondayDate());
        Missions().CheckToResetMissionData();
        // More than the first box asks for, so it can be claimed when its page opens.
        Missions().AddUserMissionExp(type, 300);
        Pages().ShowPage("UIGetMissionExpReward", box);
        Play(1);
        Clock::SetNow(Calendar::Midnight(Clock::Now(), 1));
        Play(6);
        EXPECT_EQ(IsOpen("UIGetMissionExpReward"), staysOpen) << box;
    }
}

TEST_F(MissionsTest, WhichDatesBeginANewDayOrWeek)
{
    Begin();
    const auto at = [](int year, int month, int day) { return Calendar::FromDate(year, month, day, 12); };
    // Weeks run from Monday to Sunday, also across New Year: Thursday 31 December 2026 and Friday
    // 1 January 2027 share one. Any other date counts as a new day, even an earlier one. The last
    // case shows that the number of the week alone is not enough.
    const struct
    {
        Ticks last, now;
        bool isNewDay, isNewWeek;
    } cases[] = {
        {at(2026, 5, 19), at(2026, 5, 19) + 1000, false, false}, {at(2026, 5, 19), at(2026, 5, 24), true, false},
        {at(2026, 5, 24), at(2026, 5, 25), true, true}, {at(2026, 5, 20), at(2026, 5, 19), true, false}, // the clock was set back
        {at(2026, 12, 31), at(2027, 1, 1), true, false}, {at(2027, 1, 3), at(2027, 1, 4), true, true},
        {at(2026, 3, 4), at(2027, 3, 3), true, true}, // week 10 both times
    };
    for (const auto& [last, now, isNewDay, isNewWeek] : cases)
    {
        MissionData& saved = Player().GetMissionData();
        // A value other than 0 in both, so that a 0 afterwards can come only from a reset.
        saved.dailyExp = saved.weeklyExp = 100;
        saved.lastResetTime = last;
        Clock::SetNow(now);
        Missions().CheckToResetMissionData();
        EXPECT_EQ(std::pair(saved.dailyExp == 0, saved.weeklyExp == 0), std::pair(isNewDay, isNewWeek))
            << CSUtils::TimeToString(now);
    }
    Clock::SetNow(Calendar::FromDate(2026, 5, 24, 23));
    // One hour is left of Sunday.
    EXPECT_EQ(MissionsMgr::GetResetMissionCdSeconds(Weekly), 3600);
    Clock::SetNow(Calendar::FromDate(2026, 5, 25, 0, 0, 0.5));
    // A week has 604,800 seconds. Half a second into Monday 604,799.5 are left, and the fraction
    // is cut off.
    EXPECT_EQ(MissionsMgr::GetResetMissionCdSeconds(Weekly), 604'799);
}

TEST_F(MissionsTest, AMissionOfAnotherVersionIsDropped)
{
    // An id that the game does not have, and mission 101 at 3 of 4. It is saved before Begin, so
    // the game finds it when it loads.
    Player().GetMissionData().dailyMission = {{"new", 1, 0, MissionState::UnFinished}, {"101", 4, 3, MissionState::UnFinished}};
    Player().SaveData();
    Begin();
    // Brings 101 from 3 to 4, which shows that dropping its neighbour did not touch its progress.
    Send<GameEvent::SlotOnce>("");
    Press("UIMainMenu", "btn_task");
    EXPECT_EQ(Missions().GetUserMissionList(Daily)->size(), 1u);
    EXPECT_TRUE(MissionRow(Daily, 0, "btn_accept").IsActive());
}

TEST_F(MissionsTest, TheWeekHasItsOwnTabInEveryLanguage)
{
    Begin();
    Finish({"200", "201"});
    Missions().AddUserMissionExp(Weekly, 650);
    Press("UIMainMenu", "btn_task");
    // The page opens on the daily tab, which must not show the week's 650 points.
    EXPECT_EQ(Points(), "0");
    Press("UIMission", "btn_week");
    Play(1);
    EXPECT_EQ(Points(), "650");
    using enum LanguageId;
    for (const auto& [language, days] : {std::pair{Japanese, "6日 "}, {Korean, "6일 "}, {ChineseSimplified, "6天 "},
             {ChineseTraditional, "6天 "}, {English, "6 days "}})
    {
        // Switched while the page is open, so the countdown and the rows must change their
        // language on the spot.
        LocalizationMgr::SwitchLanguage(language);
        TakePicture("missions-week-" + std::string(NameOf(language)));
        EXPECT_TRUE(TextOf("UIMission", "txt_cd_time").starts_with(days));
        EXPECT_EQ(Says(MissionRow(Weekly, 1, "txt_desc")),
            FormatText(LanguageMgr::GetInstance().GetLanguageText("h_missionname_02"), {"24"}));
    }
    TapAndWait(MissionRow(Weekly, 0, "btn_accept"), 3);
    // The claim adds 100 to the 650, and nothing to the daily points.
    EXPECT_EQ(Points(), "750");
    EXPECT_EQ(Missions().GetUserMissionExp(Daily), 0);
}

// ---- The mission of the moment ------------------------------------------------------------------------------------------------

TEST_F(MissionsTest, OneMissionOfTheMomentFollowsAnother)
{
    Begin();
    RandMissionMgr& moment = RandMissionMgr::GetInstance();
    using Type = RandMissionType;
    EXPECT_EQ(TextOf("UIMainMenu", "txt_progress"), "0/1");
    EventBus::Send(GameEvent::GetClickCarAward);
    // One too many: the progress must stop at 1/1.
    EventBus::Send(GameEvent::GetClickCarAward);
    Play(1);
    TakePicture("moment-done");
    EXPECT_EQ(TextOf("UIMainMenu", "txt_progress"), "1/1");
    const int gold = Gold();
    Press("UIMainMenu", "btn_rewardbox");
    TakePicture("moment-paid");
    EXPECT_EQ(Gold(), gold + 8 * Pay());

    ASSERT_EQ(moment.GetCurRandMissionDepartment(), DepartmentType::CosPlay);
    // Asking for the reward too early must neither pay nor move on to the next mission; the count
    // of 31 at the end would be higher otherwise.
    moment.GetCurMissionReward();
    // An upgrade in another department does not count for the one that is asked for.
    Send<GameEvent::DepartmentUpdate>(DepartmentType::Reception, 1, 2);
    EXPECT_FALSE(moment.IsCurMissionCompleted());
    Press("UIMainMenu", "btn_curmission");
    EXPECT_TRUE(PlayUntil([] { return IsOpen("UIFurnitureLevelUp"); }, 3));

    // Gold enough that the upgrade missions do not fail for want of it.
    Player().AddGold(1'000'000);
    Type drawn = Type::ClickCarAward;
    for (int round = 0; round < 30; ++round)
    {
        // Upgrades and other kinds take turns, starting with the upgrade mission that is still
        // open from above.
        ASSERT_EQ(moment.GetCurRandMissionType() == Type::UpgradeDepart, round % 2 == 0);
        if (round % 2 == 1)
        {
            // drawn holds the last kind that was no upgrade, at first the car award. Two such
            // missions in a row must not be of the same kind, even with an upgrade between them.
            EXPECT_NE(std::exchange(drawn, moment.GetCurRandMissionType()), moment.GetCurRandMissionType());
        }
        // Completes the mission whatever its condition is, and must not overflow the count.
        moment.AddRandMissionCompleteNum(moment.GetCurRandMissionType(), INT_MAX, moment.GetCurRandMissionDepartment());
        moment.GetCurMissionReward();
    }
    // The car award and the 30 rounds.
    EXPECT_EQ(HistoryMgr::GetInstance().GetHistoryCount(HistoryType::RandomMission), 31);
}

TEST_F(MissionsTest, NoMissionOfTheMomentAsksForMoreThanTheTopLevel)
{
    using enum DepartmentType;
    using Type = RandMissionType;
    // An unfinished upgrade mission for CosPlay, saved before the game starts.
    Player().GetData().randMission = {1, 0, Type::UpgradeDepart, int(CosPlay), MissionState::UnFinished};
    Player().GetData().gold = 0;
    Player().SaveData();
    InAnEarlierRun(
        [&]
        {
            Begin();
            // An empty purse is no reason to replace the mission; a department at its top level
            // is.
            EXPECT_EQ(RandMissionMgr::GetInstance().GetCurRandMissionType(), Type::UpgradeDepart) << "gold will come";
            Furnish(CosPlay, INT_MAX);
            for (const auto& [id, staff] : Config::StaffConfig::getInstace().AllData) // the top level is the last
                if (staff.department == int(CosPlay))
                    RecordHire(std::stoi(id), staff);
        });
    Begin();
    RandMissionMgr& moment = RandMissionMgr::GetInstance();
    // The second run finds CosPlay fully upgraded, so the saved mission has been replaced at the
    // start.
    const Type instead = moment.GetCurRandMissionType();
    EXPECT_NE(instead, Type::UpgradeDepart);
    TakePicture("moment-instead");
    // With gold in hand, the next mission can be an upgrade again.
    Player().AddGold(1'000'000);
    moment.AddRandMissionCompleteNum(instead, INT_MAX);
    Play(1);
    Press("UIMainMenu", "btn_rewardbox");
    TakePicture("moment-elsewhere");
    EXPECT_EQ(moment.GetCurRandMissionType(), Type::UpgradeDepart);
    // The turn goes back to upgrades, but to a department that still has a level to gain.
    EXPECT_NE(moment.GetCurRandMissionDepartment(), CosPlay);
}
