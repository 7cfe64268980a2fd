// Visitors' offers, the buffs and their pages.

#include "game/PlayedGame.h"

#include "core/GameEvent.h"
#include "core/MoneyData.h"
#include "engine/ui/DrawOrder.h"
#include "engine/ui/FlatFigure.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/HistoryMgr.h"
#include "progression/offers/GameEventMgr.h"
#include "progression/offers/UIGameEvent.h"
#include "ui/UIManager.h"

#include <algorithm>

namespace
{
// Plays the game and checks which visitors' buttons stand in the main menu at given seconds, what
// their pages do when tapped, and how buffs, stars and low praise change time left, diamonds and
// praise. The fixture starts a game for each test. A test then moves time on with Play or PlayTo,
// presses buttons by page and name, and reads the outcome from the widgets or from the managers.
// Steps depend on the time already played, so moving one shifts what the later ones see.
constexpr const char* Hud = "UIMainMenu";

class OffersTest : public PlayedGame
{
protected:
    void SetUp() override
    {
        Start();
        closesPages = false;
        Play(2);
        Send<GameEvent::PauseCreatePatient>(); // until the first one has seen the doctor
    }
    static PlayerMgr& Player() { return PlayerMgr::GetInstance(); }
    static GameEventMgr& Offers() { return GameEventMgr::GetInstance(); }
    void Open(const std::string& page, EventValue data = {})
    {
        UIManager::GetInstance().ShowPage(page, std::move(data));
        Play(1);
    }
    // Stops at an absolute second of game time, so it has to lie ahead of the present one. Pages
    // are closed half a second early, which leaves the menu that long to settle before it is read.
    static void PlayTo(double seconds)
    {
        Run(float(seconds - Clock::GameTime()) - 0.5f);
        UIManager::GetInstance().CloseAllPages(); // that of a new level
        Run(0.5f);
    }

    // From the top; each must rest in its own place.
    static std::vector<SceneObject*> Buttons()
    {
        std::vector<SceneObject*> shown = Widget(Hud, "node_evts").Children();
        std::erase_if(shown, [](const SceneObject* button) { return button->LocalPosition().x > 0; });
        std::ranges::sort(shown, {}, [](const SceneObject* button) { return -button->LocalPosition().y; });
        for (size_t i = 0; i < shown.size(); ++i)
            EXPECT_LT(glm::distance(shown[i]->LocalPosition(), Vec3(-85, -185 * float(i), 0)), 0.1f) << i;
        return shown;
    }
    // One digit per button from the top, the last character of its sprite's name. "45" means that
    // icon 4 stands above icon 5.
    static std::string Icons()
    {
        std::string icons;
        for (const SceneObject* button : Buttons())
            icons += button->Get<Image>()->SpriteName().back();
        return icons;
    }
};
} // namespace

TEST_F(OffersTest, ComeByTheirOwnClocksAndTheOldestMakesRoom)
{
    // Three buttons are the most seen at once. At 317 they are 4, 5 and 3; by 374 icon 2 has come,
    // the topmost 4 has gone and the others have moved up, giving "532".
    constexpr std::pair<double, const char*> expected[] = {
        {120, ""}, {137, "4"}, {197, "45"}, {265, "45"}, {317, "453"}, {374, "532"}, {379, "321"}, {384, "215"}};
    for (const auto& [second, icons] : expected)
    {
        PlayTo(second);
        EXPECT_EQ(Icons(), icons) << second;
    }
    TakePicture("offers-hud");
}

TEST_F(OffersTest, ClosingKeepsAnOfferAndDecliningEndsIt)
{
    PlayTo(197);
    Press(Hud, Buttons()[0]->Name());
    Press("UIGameEvent", "btn_close");
    ASSERT_EQ(Icons(), "45");
    // The same offer is opened again, since closing left it at the top. This time it is declined,
    // so 5 moves up into first place.
    Press(Hud, Buttons()[0]->Name());
    EXPECT_FALSE(Widget("UIGameEvent", "btn_diamond").IsActive());
    EXPECT_EQ(TextOf("UIGameEvent", "btn_cancel/txt"), "No");
    Press("UIGameEvent", "btn_cancel");
    ASSERT_EQ(Icons(), "5");

    Press(Hud, Buttons()[0]->Name());
    Press("UIGameEvent", "btn_diamond");
    EXPECT_TRUE(IsOpen("UIGameEvent")) << "without diamonds";
}

// A button's bounce stops whatever else moves it.
TEST_F(OffersTest, AButtonTappedOnItsWayInStillArrives)
{
    // The widget is fetched while it still waits outside, and its x falling below 0 is the first
    // sign that it is coming in. The tap therefore lands in the middle of the movement, and Icons
    // then checks that it reached its resting place.
    SceneObject& button = Widget(Hud, "node_evts/btn_0");
    ASSERT_TRUE(PlayUntil([&] { return button.LocalPosition().x < 0; }, 140));
    Press(Hud, "node_evts/btn_0");
    EXPECT_EQ(Icons(), "4");
    Press("UIGameEvent", "btn_cancel");
    EXPECT_EQ(Icons(), "");
}

TEST_F(OffersTest, EachVisitorShowsItsOwnOffer)
{
    // The fourth visitor's gold depends on the departments unlocked, so it is worked out from the
    // average pay. The first shows the amount handed over in the Offer, while the amounts of the
    // fifth and sixth are fixed.
    const int pay = DepartmentMgr::GetInstance().GetAllUnlockDepartsAverageCurePayMoney();
    const std::tuple<int, const char*, std::string> rows[] = {{1, "nurse", "x12,345"}, {2, "aidehua", ""}, {3, "nurse", ""},
        {4, "landi", "x" + MoneyData(20 * pay).GetUnitFormat()}, {5, "taode", "x3"}, {6, "babala", "x10"}};
    for (const auto& [row, visitor, amount] : rows)
    {
        Open("UIGameEvent", Offer{row, 12345});
        EXPECT_EQ(Widget("UIGameEvent", "man").Get<FlatFigure>()->Shown(), visitor);
        EXPECT_EQ(TextOf("UIGameEvent", "bonus_num"), amount);
        TakePicture("offer-" + std::to_string(row));
    }
}

TEST_F(OffersTest, BuffsCountDownAndEndByTheWallClock)
{
    // Each row pairs the call that starts a buff with the query that tells whether it runs and the
    // text that counts it down, so the same checks serve all four.
    const std::tuple<void (PlayerMgr::*)(float), bool (GameEventMgr::*)() const, const char*, const char*> buffs[] = {
        {&PlayerMgr::AddDoubleRevenues, &GameEventMgr::IsDoubleRevenues, Hud, "buff_double_revenues/txt_value"},
        {&PlayerMgr::AddAutoClick, &GameEventMgr::IsAutoClick, "UIMoneyGroup", "timebase/txt_time"},
        {&PlayerMgr::AddReduceRevenues, &GameEventMgr::IsReduceRevenues, Hud, "buff_time_incomeminus/txt_value"},
        {&PlayerMgr::AddSpeedCureTime, &GameEventMgr::IsSpeedCureTime, Hud, "buff_time_cdminus/txt_value"}};
    for (const auto& [add, runs, page, text] : buffs)
        (Player().*add)(125.5f);
    Play(1.1f);
    TakePicture("buffs");
    for (const auto& [add, runs, page, text] : buffs)
    {
        EXPECT_TRUE(Widget(page, text).IsActive()) << text;
        // The buffs are given in minutes: 125.5 is 125:30, and a little over a second later the
        // text reads 125:2 and some last digit.
        EXPECT_EQ(TextOf(page, text).substr(0, 5), "125:2") << text;
        Press(page, text);
        EXPECT_TRUE(IsOpen("UISkillTips")) << text;
    }
    PlayTo(384);
    EXPECT_EQ(Icons(), "453") << "nobody offers a buff that runs";

    const int left = Offers().SecondsLeft(GameEventType::ReduceRevenues);
    Player().StopSpeedCureTime();
    // The clock goes back an hour, yet the time left must shrink only by the six seconds played.
    // The buff added in between gets its full minute, of which about 54 seconds remain.
    Clock::SetNow(Clock::Now() - 3600 * TicksPerSecond); // summer time is over
    Player().AddSpeedCureTime(1);                        // before the game has noticed it
    Play(6);
    EXPECT_NEAR(Offers().SecondsLeft(GameEventType::ReduceRevenues), left - 6, 6);
    EXPECT_NEAR(Offers().SecondsLeft(GameEventType::SpeedCureTime), 54, 1);

    // Two hours outlast what is left: 125.5 minutes less the more than six already played is under
    // 120.
    Clock::SetNow(Clock::Now() + 2 * 3600 * TicksPerSecond);
    Play(1.1f);
    for (const auto& [add, runs, page, text] : buffs)
        EXPECT_FALSE((Offers().*runs)() || Widget(page, text).IsActive()) << text;
}

TEST_F(OffersTest, StarsLightUpAndCostPraise)
{
    // Counts the effects among what is drawn now, so a burst left over from an earlier opening
    // would be counted too.
    const auto sparkles = [] { return std::ranges::count_if(ShownInOrder(), [](const Shown& shown) { return shown.effect; }); };
    for (const int stars : {0, 1, 3})
    {
        Player().CurrentHospitalData().Star = stars;
        Player().GetData().happy = 10000;
        Open("UIGetBuff");
        TakePicture("star-burst-" + std::to_string(stars));
        Play(1);
        EXPECT_EQ(sparkles(), stars);
        EXPECT_EQ(Widget("UIGetBuff", "reward02/icon_highlight").IsActive(), stars >= 2);
        TakePicture("star-" + std::to_string(stars));
        Press("UIGetBuff", "btn_claim");
        // Claiming takes 2000 praise and another 1000 for each star: from 10000, three stars leave
        // 5000.
        EXPECT_EQ(Player().GetData().happy, 8000 - 1000 * stars);
    }
    Player().CurrentHospitalData().Star = 1;
    Open("UIGetBuff");
    Press("UIGetBuff", "btn_claim"); // while the burst is on
    Player().CurrentHospitalData().Star = 0;
    Open("UIGetBuff");
    EXPECT_EQ(sparkles(), 0);
}

TEST_F(OffersTest, LowPraiseComesBackInGrowingSteps)
{
    // The steps are 2000, 3000 and 4000, and the fourth time stays at 4000. They grow with each
    // complaint, whichever button answers it, but only btn_ok starts the buff that reduces
    // revenues.
    for (const auto& [button, praise] : {std::pair{"btn_cancel", 2000}, {"btn_ok", 3000}, {"btn_ok", 4000}, {"btn_cancel", 4000}})
    {
        // The buff of the previous round would otherwise still run and spoil the check after a
        // refusal.
        Player().StopReduceRevenues();
        Player().GetData().happy = 0;
        Open("UIGetDebuff");
        TakePicture("debuff");
        Press("UIGetDebuff", button);
        ASSERT_TRUE(PlayUntil([] { return !IsOpen("UIGetDebuff"); }, 6));
        Play(0.3f);
        EXPECT_NEAR(Player().GetData().happy, praise, 50);
        EXPECT_EQ(Offers().IsReduceRevenues(), button == std::string("btn_ok"));
    }
    EXPECT_EQ(HistoryMgr::GetInstance().GetHistoryCount(HistoryType::ReduceRevenueBuff), 4);
}

TEST_F(OffersTest, SpeedingUpAddsToWhatIsLeft)
{
    Player().AddDiamond(14);
    Press(Hud, "btn_speedup");
    EXPECT_EQ(TextOf("UISpeedUp", "txt_time"), "00:00");
    // A purchase costs 5 diamonds, so 14 pay for two and the third press changes nothing. Two
    // times five minutes add up to ten, shown as 09:5 and a digit once some seconds have passed.
    for (int purchase = 0; purchase < 3; ++purchase)
        Press("UISpeedUp", "btn_diamond");
    EXPECT_EQ(Player().Diamond(), 4);
    EXPECT_EQ(TextOf("UISpeedUp", "txt_time").substr(0, 4), "09:5");
    EXPECT_NEAR(Widget("UISpeedUp", "slider_time").Get<Slider>()->Value(), 10 / 12.f, 0.01f);
    Play(2);
    TakePicture("speedup");
}
