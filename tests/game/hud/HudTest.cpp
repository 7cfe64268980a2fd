/*
 * Checks what the main screen tells the player and what passing time does: the bar of arriving
 * patients, pay and losses for time away, saving, the announcements, the side panel, lessons and
 * level rewards. The fixture brings up the menu, and the tests then send events, press buttons or
 * move the clock and let game time run. Expected values follow from the seconds run, so a changed
 * wait changes the expected number too. One announcement test plays the full game instead, because
 * it needs cars, a spy and repairs.
 */
#include "game/PlayedGame.h"
#include "game/hospital/HospitalTest.h"

#include "app/GameRoot.h"
#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "engine/device/Window.h"
#include "engine/ui/Fonts.h"
#include "engine/ui/Widgets.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/PowerUpMgr.h"
#include "hospital/player/LevelMgr.h"
#include "hud/UIMoneyGroup.h"
#include "patients/cars/AwardCar.h"
#include "progression/LogEventMgr.h"
#include "roles/RoleMgr.h"
#include "tutorial/GuideMgr.h"
#include "ui/UIManager.h"
#include "visitors/spy/Spy.h"

#include <SDL.h>

namespace
{
// A hospital on its first morning, with the buttons around it.
class HudTest : public HospitalTest
{
protected:
    // Screen size and language are set before the menu is built from them. The test shows the menu
    // alone and then waits until the money bar has appeared along with it.
    HudTest()
    {
        Device::SetScreenSize({540, 960});
        Device::SetLanguage("en");
        player.GetData().gold = 0; // nothing to unlock, nothing to announce
        pages.ShowPage("UIMainMenu");
        EventBus::Register(UIEvent::ClosePage, this, &HudTest::OnClose);
        while (!pages.IsActive("UIMoneyGroup"))
            Frames(1);
        Frames(1);
    }
    // Takes the second value of the event as the page's data, with -1 if there is none. Tests read
    // the pay or the level that a page was showing from it.
    void OnClose(const Payload& payload) { closedWith = payload.Get(1, -1); }

    SceneObject& Find(const char* page, const char* path) { return *pages.GetPage(page)->Root()->Find(path); }
    bool IsSeen(const char* path) { return Find("UIMainMenu", path).IsActive(); }
    static void Press(SceneObject& button)
    {
        button.Get<Button>()->Click();
        Run(0.2f);
    }
    // The share of the way that the next patient has covered, from 0 to 1. It divides the seconds
    // run by the interval: 4.5 of 9 seconds give 0.5.
    float Arrival() { return pages.GetPage<UIMoneyGroup>()->PromoSlider()->Value(); }
    // Takes fractions and negative values, so a test can stay just under a limit or turn the clock
    // back.
    static Ticks Minutes(double minutes) { return Ticks(minutes * 60 * TicksPerSecond); }

    UIManager& pages = UIManager::GetInstance();
    int closedWith = -1; // the data of the page that closed last
};
} // namespace

TEST_F(HudTest, PatientsAreOnTheirWayAgainAndAgain)
{
    auto& bar = *pages.GetPage<UIMoneyGroup>();
    Run(4.5f);
    EXPECT_NEAR(Arrival(), 0.5f, 0.02f);
    Run(9); // nobody came, and the next one is on the way
    EXPECT_NEAR(Arrival(), 0.5f, 0.02f);

    // The interval drops from 9 to 4.5 seconds while a patient is halfway. The half already
    // covered stays, and 1.2 seconds add 1.2 / 4.5, about 0.27.
    player.AddAutoClick(5);
    bar.UpdateAutoCreateRoleInterval();
    Run(1.2f);
    EXPECT_NEAR(Arrival(), 0.5f + 1.2f / 4.5f, 0.02f);

    Send<GameEvent::PauseCreatePatient>();
    Run(10);
    EXPECT_NEAR(Arrival(), 1, 0.01f); // whoever was on the way arrives, nobody follows
    // A new interval during the pause must not send anyone off: the bar stays full until arrivals
    // are allowed again, and then begins at 0 with 9 seconds to go.
    player.StopAutoClick();
    bar.UpdateAutoCreateRoleInterval();
    Run(1);
    EXPECT_NEAR(Arrival(), 1, 0.01f);
    Send<GameEvent::StartCreatePatient>();
    Run(4.5f);
    EXPECT_NEAR(Arrival(), 0.5f, 0.02f);

    // Fills the queue to its limit, whatever that is. Then the bar stays empty and says so, even
    // after more than a full interval.
    while (RoleMgr::GetInstance().IsCanCreatePatient())
        RoleMgr::GetInstance().AddPatientQueueNum();
    Run(10);
    EXPECT_EQ(Arrival(), 0);
    EXPECT_EQ(Find("UIMoneyGroup", "node_top/patient_bg/txt_next").Get<Label>()->Text(), "FULL");
}

TEST_F(HudTest, WhatIsBoughtBringsPatientsAtOnce)
{
    // Measures the interval from outside. Ten seconds of pause let whoever was on the way arrive,
    // so the next one starts from 0; after one second the bar shows 1 / interval, and its inverse
    // is the interval in seconds.
    const auto secondsForOne = [&]
    {
        Send<GameEvent::PauseCreatePatient>();
        Run(10);
        Send<GameEvent::StartCreatePatient>();
        Run(1);
        return 1 / Arrival();
    };
    const auto bonus = []
    { return PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::All, PowerUpType::AddRoleSpeed); };
    for (const int type : furniture.FurnitureConfigAllTypes(DepartmentType::Reception))
        for (int level = 0; level < 3; ++level)
            departments.BuyDepartmentDevice(DepartmentType::Reception, type);
    // The bonus is a negative number of seconds. It must exceed the tolerance of 0.05 clearly, or
    // the next check would pass without any effect.
    ASSERT_LT(bonus(), -0.1f);
    EXPECT_NEAR(secondsForOne(), 9 + bonus(), 0.05f);

    while (RoleMgr::GetInstance().IsCanCreatePatient())
        RoleMgr::GetInstance().AddPatientQueueNum();
    Run(10);
    // With the queue full the bar stood at 0. Opening a room makes space, so the next patient must
    // set off with the event itself: one second later the bar has to show one second's share. The
    // room is unlocked before the event, so that listeners find it open.
    departments.SetDepartmentUnlock(DepartmentType::Frog);
    Send<GameEvent::UnlockDepartment>(DepartmentType::Frog);
    Run(1);
    EXPECT_NEAR(1 / Arrival(), 9 + bonus(), 0.05f);
}

TEST_F(HudTest, TimeAwayHasItsPayAndItsPrice)
{
    struct Case
    {
        double minutes;
        int units, praise, hygiene; // paid and lost
    };
    // The unit in which time away is paid. At 0 every expected pay below would be 0 and the cases
    // would prove nothing.
    const int pay = DepartmentMgr::GetInstance().GetAllUnlockDepartsAverageCurePayMoney();
    ASSERT_GT(pay, 0);
    // Full ten minutes give 2 units and cost 100 hygiene, full twenty cost 100 praise: 130 minutes
    // lose 600 and 1300. The pay stops at 24 units, where 130 minutes would make 26, and the
    // losses stop at 5000. A time 40 minutes in the future pays nothing but still costs the praise
    // of 40 minutes.
    for (const Case& c :
        {Case{9.98, 0, 0, 0}, {10, 2, 0, 100}, {20, 4, 100, 200}, {130, 24, 600, 1300}, {-40, 0, 200, 0}, {1e9, 24, 5000, 5000}})
    {
        SCOPED_TRACE(c.minutes);
        PlayerData& data = player.GetData();
        data.happy = data.clean = 10000;
        // Moves the stored time and not the clock, so that each case starts from the same present.
        data.lastOffLineTime = Clock::Now() - Minutes(c.minutes);
        // Cleared because a case without pay may close no such page, and the value of the case
        // before would otherwise be compared.
        closedWith = 0;
        Send<GameEvent::ApplicationFocus>();
        EXPECT_EQ(data.happy, 10000 - c.praise);
        EXPECT_EQ(data.clean, 10000 - c.hygiene);
        Run(0.5f);
        pages.Close("UIOffline");
        Run(0.5f);
        EXPECT_EQ(closedWith, c.units * pay);
        pages.CloseAllPages(); // the offer to double it
        Run(0.5f);
    }
}

// Whatever the window system tells of it: the keys lost and found, the window put away and back.
TEST_F(HudTest, OneAbsenceIsPaidForOnce)
{
    World::Create("root").Add<GameRoot>();
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_EVENTS), 0);
    // Queues all the events first and handles them in one go, as when losing the keys and being
    // minimized arrive together.
    const auto tell = [](std::initializer_list<SDL_WindowEventID> events)
    {
        for (const SDL_WindowEventID id : events)
        {
            SDL_Event event{};
            event.type = SDL_WINDOWEVENT;
            event.window.event = id;
            SDL_PushEvent(&event);
        }
        Window::HandleEvents();
    };
    Run(16);
    PlayerData& data = player.GetData();
    data.happy = 8000;
    tell({SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_MINIMIZED});
    Clock::SetNow(Clock::Now() + Minutes(21));
    tell({SDL_WINDOWEVENT_RESTORED, SDL_WINDOWEVENT_FOCUS_GAINED});
    // 21 minutes hold one full twenty, so 100 of 8000 are lost. Two events on leaving and two on
    // return still make one absence.
    EXPECT_EQ(data.happy, 7900);
}

TEST_F(HudTest, WhoeverClosesTheLidWasAwayToo)
{
    PlayerData& data = player.GetData();
    // Jumps the clock without any window event, so the game can notice the gap only from the time
    // itself. Returns the praise lost.
    const auto passes = [&](double minutes) // with the game in front
    {
        data.happy = 8000;
        Clock::SetNow(Clock::Now() + Minutes(minutes));
        // Saving writes the time of last presence as well. If this save took over the new time
        // unchecked, the gap would vanish before it was counted.
        player.SaveData(); // before the game has noticed it
        Run(6);
        return 8000 - data.happy;
    };
    EXPECT_EQ(passes(21), 100);
    EXPECT_TRUE(pages.IsActive("UIOffline"));
    // Unlike a stored time in the future, which costs praise on the return to the game, a clock
    // set back while the game is running costs nothing.
    EXPECT_EQ(passes(-60), 0) << "the clock was only set";
}

TEST_F(HudTest, ANewDayBeginsWithTheNextLookAtTheClock)
{
    // Ten seconds before midnight: after 8 it is still the old day, after 16 the new one is six
    // seconds old.
    Clock::SetNow(Calendar::FromDate(2026, 5, 18, 23, 59, 50));
    int& stars = player.CurrentHospitalData().Star = 2;
    Run(8);
    EXPECT_EQ(stars, 2);
    Run(8);
    EXPECT_EQ(stars, 0);
    // Stars earned on the new day must stay, so the reset may happen once and not at each later
    // look at the clock.
    stars = 1;
    Run(20);
    EXPECT_EQ(stars, 1);
}

TEST_F(HudTest, TheGameIsSavedEveryMinute)
{
    // Reads the time of the last save from the store itself, 0 when nothing has been saved yet.
    const auto saved = []
    {
        const std::string file = SaveStore::Read("PlayerData");
        return file.empty() ? 0 : Json::Parse(file)["lastOffLineTime"].AsInt64();
    };
    const Ticks start = Clock::Now();
    for (int minute = 1; minute <= 3; ++minute)
    {
        // Just before the minute is full the file must still be older: in the second round its
        // time lies below 1.9 minutes. Three tenths later it must be within 0.2 seconds of the
        // full minute.
        Run(59.7f);
        EXPECT_LT(saved(), start + Minutes(minute - 0.1));
        Run(0.3f);
        EXPECT_NEAR(double(saved() - start) / double(TicksPerSecond), minute * 60, 0.2) << minute;
    }
}

// One announcement at a time, one of each kind in the queue, and others pass those that were heard a short while ago.
TEST_F(HudTest, TheLoudspeakerSaysOneThingAfterTheOther)
{
    const Label& text = *Find("UIMainMenu", "node_top/node_speaker/img_mask/txt_content").Get<Label>();
    // The flag is set before the event, so that whoever reacts to it finds the department broken.
    const auto breakDown = [this](DepartmentType department)
    {
        departments.GetDepartmentData(department)->IsError = true;
        Send<GameEvent::DepartmentDeviceError>(department);
    };
    Run(5);
    breakDown(DepartmentType::CosPlay);
    breakDown(DepartmentType::Poor);
    breakDown(DepartmentType::Zombie);              // three breakdowns are a mission, and its reward something to tell of
    std::vector<std::pair<std::string, int>> heard; // and when it began
    for (int second = 0; second < 240; ++second)
    {
        Run(1);
        // Notes a text when it differs from the one before, so an announcement that passes through
        // twice counts once and silence between two is left out.
        if (!text.Text().empty() && (heard.empty() || heard.back().first != text.Text()))
            heard.emplace_back(text.Text(), second);
    }
    // Of the three breakdowns two are heard in these 240 seconds, with the mission's reward
    // between them. The third has to wait its turn beyond the end of the test.
    ASSERT_EQ(heard.size(), 3u);
    EXPECT_NE(heard[0].first.find(departments.GetDepartmentName(DepartmentType::CosPlay)), std::string::npos) << heard[0].first;
    EXPECT_NE(heard[2].first.find(departments.GetDepartmentName(DepartmentType::Poor)), std::string::npos) << heard[2].first;
    EXPECT_EQ(heard[0].second, 0);
    EXPECT_NEAR(heard[1].second, 28, 4);       // twice through the window, five seconds' rest, and its turn
    EXPECT_NEAR(heard[2].second, 20 + 180, 4); // three minutes after the first
}

using Loudspeaker = PlayedGame;

// What ends while it says something else is not told afterwards.
TEST_F(Loudspeaker, TellsOfNothingThatIsOver)
{
    using enum DepartmentType;
    Start();
    StopArrivals();
    Unlock(Poor);
    PlayerMgr& player = PlayerMgr::GetInstance();
    RoleMgr& roles = RoleMgr::GetInstance();
    std::set<std::string> heard;
    const auto listen = [&](int seconds)
    {
        for (; seconds > 0; --seconds)
        {
            // Set again each second, because the game being played here can earn money in between.
            player.GetData().gold = 0; // nothing to unlock
            Play(1);
            heard.insert(TextOf("UIMainMenu", "node_speaker/img_mask/txt_content"));
        }
    };
    const char* const trophies[] = {"100_-1", "113_-1"};
    for (const DepartmentType clinic : {CosPlay, Poor})
        DepartmentDataMgr::GetInstance().SetDepartmentDeviceError(clinic);
    for (const char* const trophy : trophies)
        player.GetTrophyItem(trophy) = {100, 0};
    for (int car = 0; car < 3; ++car)
        ASSERT_TRUE(roles.CreateAwardCar());
    // Clinics, trophies, cars and a spy all ask to be announced at once. In the first eight
    // seconds one of them gets its turn, and the rest are ended while it is being told.
    Spy& spy = *roles.CreateSpy();
    listen(8);
    for (const char* const trophy : trophies)
        player.GetTrophyItem(trophy) = {};
    // Recycle must take the car out of the list that this loop asks, or it would not end.
    while (AwardCar* const car = roles.GetFirstAWardCar())
        car->Recycle();
    spy.Recycle();
    listen(220); // the machines are repaired long before it may speak of another one
    heard.erase("");
    // The set keeps each text once, so one entry means that the first clinic was the one thing
    // spoken of in all that time.
    ASSERT_EQ(heard.size(), 1u) << testing::PrintToString(heard);
    EXPECT_NE(heard.begin()->find(DepartmentDataMgr::GetInstance().GetDepartmentName(CosPlay)), std::string::npos);
}

TEST_F(HudTest, TheSidePanelOpensAndCloses)
{
    Run(2);
    SceneObject& expand = Find("UIMainMenu", "node_left/btn_expand");
    Press(expand);
    // If this press counted, it would close the panel again and the check below would find it
    // gone.
    Press(expand); // on its way it does not listen
    Run(0.3f);
    EXPECT_TRUE(IsSeen("node_left/img_panel"));
    Pointer::Press(0, {400, 500});
    Frames(1);
    Pointer::Release(0, {400, 500}); // beside it
    Run(0.5f);
    EXPECT_FALSE(IsSeen("node_left/img_panel"));
    EXPECT_FALSE(IsSeen("bg_mask"));

    Press(expand);
    // The first call closes the panel. The second comes with the panel already shut and must leave
    // it so.
    for (int escapes = 0; escapes < 2; ++escapes) // the second opens nothing
    {
        Run(0.3f);
        pages.CloseTopPage();
        Run(0.6f);
        EXPECT_FALSE(IsSeen("node_left/img_panel"));
    }

    Press(expand);
    Run(0.3f);
    // The bar of money goes with the page that wants it, and comes back.
    const UIBase &bar = *pages.GetPage("UIMoneyGroup"), &menu = *pages.GetPage("UIMainMenu");
    Press(Find("UIMainMenu", "node_left/img_panel/layout/btn_slot"));
    // The bar has moved when it no longer shares its parent with the menu. Looking at that very
    // frame is what would catch a flash at full strength.
    while (bar.Root()->Parent() == menu.Root()->Parent())
        Frames(1);
    EXPECT_LT(bar.Root()->Get<Group>()->alpha, 0.2f); // it fades in, without a flash before
    Run(0.5f);
    EXPECT_FALSE(IsSeen("node_left/img_panel"));
    EXPECT_TRUE(pages.IsActive("UISlot"));
    // While the slot page is open the bar lies on its level; after closing it returns to the
    // menu's parent and above the menu.
    EXPECT_EQ(bar.GetSortingOrder(), pages.GetPage("UISlot")->GetSortingOrder());
    pages.Close("UISlot");
    Run(0.5f);
    EXPECT_GT(bar.GetSortingOrder(), menu.GetSortingOrder());
    EXPECT_EQ(bar.Root()->Parent(), menu.Root()->Parent());
}

TEST_F(HudTest, LessonsHaveTheScreenForThemselves)
{
    // Gives the lesson a mission to be about, whose node has to stay visible while everything
    // around it is hidden.
    LogEventMgr::GetInstance().AddNewLogEvent(LogEventType::DropTrash);
    Send<GameEvent::StartGuide>(GuideType::RandMission);
    EXPECT_FALSE(IsSeen("node_bottom") || IsSeen("node_right") || IsSeen("node_left/btn_expand"));
    EXPECT_TRUE(IsSeen("node_randmission"));
    // The end of the lesson has to bring this panel back too, although it was not the lesson that
    // hid it.
    Find("UIMainMenu", "node_left").SetActive(false); // the upgrade page was open when the lesson began
    Send<GameEvent::EndGuide>(GuideType::RandMission);
    for (const char* path : {"node_bottom", "node_right", "node_left/btn_expand", "node_randmission", "node_top/node_info"})
        EXPECT_TRUE(IsSeen(path)) << path;
}

TEST_F(HudTest, AtTheTopLevelNoExperienceIsAskedFor)
{
    // No further level exists whose experience could be shown, so the hint needs a text of its
    // own.
    player.GetData().playerLv = LevelMgr::GetInstance().GetMaxLevel();
    Press(Find("UIMoneyGroup", "node_top/lv_bg"));
    EXPECT_EQ(Find("UISkillTips", "bgImage/img/txt").Get<Label>()->Text(), "The highest level is reached");
}

TEST_F(HudTest, EveryNewLevelHasItsRewardPage)
{
    // Both events come without a frame between them. The second must wait behind the first and not
    // replace it: closing the page for 2 brings up the page for 3, and after that none is left.
    Send<GameEvent::PlayerLevelUp>(2);
    Send<GameEvent::PlayerLevelUp>(3);
    for (int level : {2, 3})
    {
        Run(0.5f);
        pages.Close("UILevelUpRewards");
        Run(0.5f);
        EXPECT_EQ(closedWith, level);
    }
    EXPECT_FALSE(pages.IsActive("UILevelUpRewards"));
}

TEST_F(HudTest, TextsWithoutAFaceFollowTheLanguage)
{
    const Label& ticker = *Find("UIMainMenu", "node_top/node_speaker/img_mask/txt_content").Get<Label>();
    for (const auto& [language, face] : {std::pair(LanguageId::Japanese, "JP"), {LanguageId::Korean, "KR"}})
    {
        LocalizationMgr::SwitchLanguage(language);
        // Compared right after the switch, with the label that existed before it, so texts already
        // on screen must change their font too.
        EXPECT_EQ(Fonts::FaceOf(ticker.Font()), Fonts::FaceOf(face));
    }
}

TEST_F(HudTest, PraiseHasConsequencesWhereItCrossesALine)
{
    PlayerData& data = player.GetData();
    player.CurrentHospitalData().Star = 1;
    data.happy = 9950;
    // Three gains of 100 from 9950 go over the top together, yet the star rises by one, from 1 to
    // 2, and not with each gain.
    for (int i = 0; i < 3; ++i)
        player.AddHappy(100, DepartmentType::Unkown);
    EXPECT_EQ(player.GetCurrnetStar(), 2);

    HistoryMgr::GetInstance().AddHistoryCount(HistoryType::ReduceRevenueBuff, 1);
    data.happy = 2100;
    // From 2100 to 2099 the page appears. The 99 that follow lead from 2099 to 2000, further below
    // the same line, and must not bring it up again.
    player.MinusHappy(1, 0);
    Run(0.5f);
    EXPECT_TRUE(pages.IsActive("UIGetDebuff"));
    pages.Close("UIGetDebuff");
    Run(0.5f);
    player.MinusHappy(99, 0);
    Run(0.5f);
    EXPECT_FALSE(pages.IsActive("UIGetDebuff"));
}
