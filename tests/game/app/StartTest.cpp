/*
 * Plays the start of the game and checks which scene and page are up, when progress reaches the
 * save, and how an absence is stamped and charged. The fixture starts the game in its constructor;
 * after that time passes through Run or Frames, while pause, focus and quit are told to the World
 * by hand. How far the loading has come therefore depends on the seconds run so far, and several
 * tests change the player's data on purpose before the hospital is reached. One test goes through
 * real window events instead, and the last needs no running game.
 */
#include "game/PlayedGame.h"

#include "app/Game.h"
#include "app/SceneManager.h"
#include "core/MainCameraCtrl.h"
#include "engine/device/Window.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "hud/UILoading.h"
#include "hud/UIMainMenu.h"
#include "ui/UIManager.h"

#include <SDL.h>

class StartTest : public GameTest
{
protected:
    StartTest() { StartGame({.headless = true, .seed = 7, .language = "en"}); }
    // Asks only whether a record exists, not what is in it, so once true it says nothing about
    // later saves.
    static bool IsSaved() { return SaveStore::Has("PlayerData"); }
    UIManager& pages = UIManager::GetInstance();
};

TEST_F(StartTest, TheLoadingPageGivesWayToTheHospital)
{
    Run(1);
    EXPECT_EQ(Scenes::ActiveName(), "Login");
    EXPECT_TRUE(pages.IsActive<UILoading>());
    Run(3);
    EXPECT_EQ(Scenes::ActiveName(), "test02");
    EXPECT_FALSE(pages.IsActive<UILoading>());
    EXPECT_TRUE(pages.IsActive<UIMainMenu>());
    EXPECT_EQ(SceneManager::GetInstance().GetCurSceneName(), "test02");
    EXPECT_EQ(SceneManager::GetInstance().GetPreSceneName(), "Login");
}

TEST_F(StartTest, AShortLookIsNotWorthSavingQuittingAlwaysIs)
{
    // Ten seconds of play are too few for a save and sixteen are enough. The ten at time scale 0
    // must add nothing: if they counted, there would be 20 and the second pause would already
    // save.
    Run(10);
    World::TellPause(true);
    EXPECT_FALSE(IsSaved());
    Clock::SetTimeScale(0); // an advertisement does not count
    Run(10);
    Clock::SetTimeScale(1);
    World::TellPause(true);
    EXPECT_FALSE(IsSaved());
    Run(6);
    World::TellPause(true);
    EXPECT_TRUE(IsSaved());
    // Without the old record, the last check can only pass if quitting writes a new one.
    std::filesystem::remove_all(folder);
    World::TellQuit();
    EXPECT_TRUE(IsSaved());
}

// Ended on the loading page, or from the task bar in the morning: the next start still finds the whole absence.
TEST_F(StartTest, EndingTheGameDoesNotEndAnAbsence)
{
    // Reads the stamp back from the stored record, since the next start will see that and not the
    // data in memory.
    const auto stampAfterQuit = []
    {
        World::TellQuit();
        return Json::Parse(SaveStore::Read("PlayerData"))["lastOffLineTime"].AsInt64();
    };
    Run(1);
    // One second in, the loading page is still up, so the absence of a minute has not been
    // settled. Neither pause, focus nor quit may replace the old stamp yet.
    const Ticks lastGame = PlayerMgr::GetInstance().GetData().lastOffLineTime = Clock::Now() - 60 * TicksPerSecond;
    World::TellPause(true);
    World::TellFocus(true);
    EXPECT_EQ(stampAfterQuit(), lastGame);
    Run(4);
    EXPECT_EQ(stampAfterQuit(), Clock::Now());
    Run(1);
    const Ticks left = Clock::Now();
    World::TellPause(true);
    // Half a day passes while the game is paused. The stamp must stay at the moment of leaving, or
    // those twelve hours would be lost.
    Clock::SetNow(left + TicksPerDay / 2);
    EXPECT_EQ(stampAfterQuit(), left);
}

TEST_F(StartTest, AChangeOfWindowDoesNotChargeTheLastAbsenceAgain)
{
    Run(1);
    PlayerData& data = PlayerMgr::GetInstance().GetData();
    // Set before the hospital opens, so that the next three seconds charge it. The 130 minutes
    // cost 600 of 10000; the same charge a second time would leave 8800.
    data.lastOffLineTime = Clock::Now() - 130 * 60 * TicksPerSecond;
    data.happy = 10000;
    Run(3);
    EXPECT_EQ(data.happy, 9400);
    World::TellPause(true);
    World::TellFocus(true);
    EXPECT_EQ(data.happy, 9400);
}

// The player leaves with the button held on a room, and lets it go elsewhere.
TEST_F(PlayedGame, WhatWasHeldBeforeAnAbsenceIsNotHeldAfterIt)
{
    Start();
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_EVENTS), 0);
    const SceneObject& view = MainCameraMgr::GetInstance().MainCamera->Object();
    const Vec3 place = view.Position();
    const Vec2 room = PixelsOf(*DepartmentMgr::GetInstance().GetDepartmentTransform(DepartmentType::Reception));
    Pointer::Press(0, room);
    Play(0.1f);
    // Both events wait in the queue and are handled by one call, loss before gain, with no release
    // of the button between them.
    for (const SDL_WindowEventID id : {SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_FOCUS_GAINED})
    {
        SDL_Event event{.type = SDL_WINDOWEVENT};
        event.window.event = id;
        SDL_PushEvent(&event);
    }
    Window::HandleEvents();
    // If the press still counted, this move would drag the view.
    Pointer::Move(0, room + 100.f);
    Play(1);
    EXPECT_EQ(view.Position(), place);
    EXPECT_FALSE(IsOpen("UIFurnitureLevelUp"));
    // A new press has to work, so forgetting the old one must not leave the input dead.
    Press("UIMainMenu", "btn_task");
    EXPECT_TRUE(IsOpen("UIMission"));
}

TEST_F(StartTest, ThePlayerIsToldOnceWhenTheDiskRefusesTheGame)
{
    Run(4);
    const auto toasts = [&] { return pages.GetUiRoot().Layer(PageType::TextTips)->Children().size(); };
    World::TellQuit();
    // A directory that is not empty takes the name of the file to be written, so the two quits
    // that follow fail and log an error each, but show one toast between them. The save from the
    // first quit must survive.
    std::filesystem::create_directories(folder / "PlayerData.json.new" / "full"); // stands for a disk that refuses
    ExpectErrors(2);
    World::TellQuit();
    World::TellQuit();
    EXPECT_EQ(toasts(), 1u);
    EXPECT_TRUE(IsSaved());
}

TEST_F(StartTest, OneLoadAtATimeAndABadNameBlocksNothing)
{
    Run(4);
    int loads = 0;
    Scenes::Register("other", {{}, [] { World::Create("somebody"); }});
    SceneManager::LoadScene("test02", [&] { ++loads; }); // the present one: ignored
    ExpectErrors(1);
    SceneManager::LoadScene("nowhere", [&] { ++loads; });
    Frames(3);
    EXPECT_EQ(loads, 0);
    std::vector<std::string> seen;
    SceneManager::LoadScene("other", LoadSceneType::LoadingScene, [&] { ++loads; });
    // Had this request been accepted, its callback would bring the count to 101 instead of 1.
    SceneManager::LoadScene("other", [&] { loads += 100; }); // one is under way
    for (int i = 0; i < 30; ++i)
    {
        // Notes a name only when it changes, so thirty frames shrink to the order of the scenes.
        if (seen.empty() || seen.back() != Scenes::ActiveName())
            seen.push_back(Scenes::ActiveName());
        Frames(1);
    }
    EXPECT_EQ(seen, (std::vector<std::string>{"test02", "Login", "other"}));
    EXPECT_EQ(loads, 1);
}

TEST(Options, AreUnderstoodOrRefused)
{
    const auto read = [](std::vector<std::string> words)
    {
        // The first entry stands in the place of the program's name, and options begin after it.
        std::vector<char*> pointers = {nullptr};
        for (std::string& word : words)
            pointers.push_back(word.data());
        return ReadOptions(int(pointers.size()), pointers.data());
    };
    const GameOptions options = read({"--headless", "--for", "1.5", "--size", "400x800", "--date", "2026-05-18T23:59:50"});
    EXPECT_TRUE(options.headless && options.seconds == 1.5 && options.width == 400 && options.height == 800);
    EXPECT_EQ(options.date, Calendar::FromDate(2026, 5, 18, 23, 59, 50));
    // Some of these look valid at first: "nan" can be read as a number, and 30 February has the
    // right form but is no day.
    for (const std::vector<std::string>& wrong : {std::vector<std::string>{"--for"}, {"--for", "x"}, {"--for", "nan"},
             {"--date", "2026-02-30"}, {"--date", "2026-05-18T-1:-1:-1"}, {"--size", "400"}, {"--seed", "-1"},
             {"--speed", "1001"}, {"--data-dir", ""}, {"something", "else"}})
        EXPECT_THROW(read(wrong), std::invalid_argument) << wrong.front() << " " << wrong.back();
}
