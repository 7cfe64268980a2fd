// Every source of rewards against everything that can go wrong while it is taken: what was shown arrives, once.

#include "game/PlayedGame.h"
#include "game/tutorial/Pupil.h"

#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "engine/ui/Widgets.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/player/ItemMgr.h"
#include "hospital/player/LevelMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/HistoryMgr.h"
#include "progression/missions/RandMissionMgr.h"
#include "progression/offers/GameEventMgr.h"
#include "progression/offers/UIGameEvent.h"
#include "progression/rewards/UISlot.h"
#include "progression/trophies/TrophyMgr.h"
#include "roles/RoleMgr.h"
#include "tutorial/GuideMgr.h"
#include "ui/UIManager.h"

namespace
{
// Puts each source of rewards through each mishap and compares what the player was shown with what
// the live record and the saved file then hold. A Source brings its page up and returns the
// promised Worth; Begin then saves and takes the baseline, the mishap is played, and Gain measures
// the difference. Further tests let levels, prizes, offers, stars and lessons get in each other's
// way and check that pages wait their turn and nothing is lost or paid twice. Begin has to come
// after whatever should not count as gain.
constexpr const char* Hud = "UIMainMenu";

struct Worth
{
    int gold = 0, diamonds = 0, minutes = 0, points = 0, patients = 0; // minutes of any buff, points of missions
    bool operator==(const Worth&) const = default;
    // Patients are counted from the live game and not from a record, so they have to be left out
    // before a gain is compared with the saved file.
    Worth ThatIsSaved() const { return {gold, diamonds, minutes, points}; }
};
// GoogleTest finds this by the type of its argument, so it has to stay in the namespace of Worth.
// Failed comparisons then print amounts instead of bytes.
void PrintTo(const Worth& worth, std::ostream* out)
{
    *out << worth.gold << " gold, " << worth.diamonds << " diamonds, " << worth.minutes << " minutes, " << worth.points
         << " points, " << worth.patients << " patients";
}

// Decides what is due when the button was not pressed: IsPaid gives all that was shown, IsHalved
// half the minutes, and Waits and Lapses nothing. Waits also demands that the record does not mark
// the reward as taken.
enum class Untaken // what becomes of a reward whose button is never pressed
{
    IsPaid,
    IsHalved, // without its video
    Waits,
    Lapses
};
// NameOfCase uses these values as indexes into its list of names, so both have to keep the same
// order.
enum class Mishap
{
    QuickDoubleTap,
    SlowDoubleTap,
    ClosedBefore,
    ClosedAfter,
    QuitBefore,
    QuitAfter,
    Killed // before
};

class PaidOnceGame;
struct Source
{
    const char *name, *page, *button;
    Untaken untaken;
    std::function<Worth(PaidOnceGame&)> bringUp;    // until the button can be pressed; what the player is promised
    // Left empty for sources without a mark in the record. The checks then judge by the gain
    // alone.
    std::function<bool(const PlayerData&)> isTaken; // of those that wait: as the record has it
    bool canBeRepeated = false;                     // a second tap is a second purchase
};

// Keeps the baseline and the counters that separate a reward from ordinary play. The using line
// makes the inherited helpers public, because the functions that bring rewards up stand outside
// the class.
class PaidOnceGame : public PlayedGame, public Living
{
public:
    using PlayedGame::Play, PlayedGame::PlayUntil, PlayedGame::Press, PlayedGame::Widget;
    static PlayerData& Record() { return PlayerMgr::GetInstance().GetData(); }

    void SetUp() override
    {
        Start();
        closesPages = false;
        // Enough for the sources that cost 5 diamonds, so that a missing payment cannot be the
        // result of an empty purse.
        Record().diamond = 100;
        Play(2);
        EventBus::Register(UIEvent::ClickBtn, this, &PaidOnceGame::OnClick);
        EventBus::Register(GameEvent::PromotePatient, this, &PaidOnceGame::OnPromotePatient);
        EventBus::Register(GameEvent::GetCureReward, this, &PaidOnceGame::OnCureReward);
    }
    void Show(const char* page, EventValue data = {})
    {
        UIManager::GetInstance().ShowPage(page, std::move(data));
        Play(1);
    }

    // Each amount that is seen, with the picture beside it.
    static Worth Read(const SceneObject& holder)
    {
        Worth worth;
        for (const Label* label : holder.AllBelow<Label>(false))
            if (std::string text = label->Text(); text.starts_with('x') && !label->Object().GetInParents<Button>())
            {
                std::erase(text, ',');
                const int amount = std::stoi(text.substr(1));
                for (const Image* picture : label->Object().Parent()->AllBelow<Image>())
                    for (const auto& [item, sum] : {std::pair{100, &worth.gold}, {101, &worth.diamonds}, {107, &worth.patients}})
                        if (picture->Sprite() == ItemMgr::GetInstance().GetItemSprite(item))
                            *sum += amount;
            }
        return worth;
    }
    static Worth Read(const char* page) { return Read(Widget(page, "bgImage")); }

protected:
    // What a record holds, less what would have come without any reward: the pay for cures and the
    // patients who arrived by promotion. The first four amounts come from the record passed in,
    // but the count of patients is that of the running game even when a saved record is given.
    Worth Owned(const PlayerData& record) const
    {
        Ticks buffs = 0;
        // A record without this data simply has no buffs. Ends that already lie in the past count
        // as zero and so cannot eat up the time of another buff.
        if (const auto& ends = record.EventRevenuesInfo)
            for (const Ticks end : {ends->DoubleRevenuesTime, ends->AutoClickTime, ends->SpeedCureTime})
                buffs += std::max(end - Clock::Now(), Ticks(0));
        // Minutes are rounded up so that the seconds played before the check do not matter: 292
        // seconds left of five minutes give (292 + 59) / 60 = 5.
        return {record.gold - earned, record.diamond, int((buffs / TicksPerSecond + 59) / 60), record.mission.dailyExp,
            RoleMgr::GetInstance().PatientCount() - cameAnyway};
    }
    Worth Gain(const PlayerData& record) const
    {
        const Worth now = Owned(record);
        return {now.gold - before.gold, now.diamonds - before.diamonds, now.minutes - before.minutes, now.points - before.points,
            now.patients - before.patients};
    }
    // Saves first, so that the file and the baseline agree and a later gain in the file can only
    // come from what follows. The clicks made while bringing a page up are forgotten, as the test
    // waits for the next one.
    void Begin()
    {
        PlayerMgr::GetInstance().SaveData();
        before = Owned(Record());
        clicks = 0;
    }
    // Returns at once if no video is open, so it can follow any button.
    void WatchAnyVideo()
    {
        PlayUntil([] { return !IsOpen("UIWaitAd"); }, 8);
    }
    void OnClick(const Payload&) { ++clicks; }
    void OnPromotePatient(const Payload&) { ++cameAnyway; }
    void OnCureReward(const Payload& payload) { earned += payload.Get(0, 0); }

    Worth before;
    int clicks = 0, cameAnyway = 0, earned = 0;
};

// The page shows gold, diamonds or patients but neither its price nor the length of a buff; these
// come in through besides. For the first visitor the result is 777 gold and -5 diamonds.
// Everything is captured by value, because the function is called long after this one has
// returned.
std::function<Worth(PaidOnceGame&)> Visitor(int row, Worth besides = {})
{
    return [=](PaidOnceGame& game)
    {
        game.Show("UIGameEvent", Offer{row, 777});
        Worth worth = PaidOnceGame::Read("UIGameEvent");
        worth.diamonds += besides.diamonds;
        worth.minutes = besides.minutes;
        return worth;
    };
}

// For pages whose goods cannot be read from pictures: the comma shows the page first and then
// returns what the caller promised.
std::function<Worth(PaidOnceGame&)> Page(const char* page, Worth promised)
{
    return [=](PaidOnceGame& game) { return game.Show(page), promised; };
}

std::function<Worth(PaidOnceGame&)> Star(int minutes)
{
    return [=](PaidOnceGame& game)
    {
        HistoryMgr::GetInstance().AddHistoryCount(HistoryType::SpeedCureBuff, 1); // or the first one is a lesson
        PlayerMgr::GetInstance().AddStar(1);
        game.Play(1);
        return Worth{.minutes = minutes};
    };
}

// The level is set beforehand so that taking the chest can be recognised: isTaken in the table
// looks for a level other than 9.
Worth Chest(PaidOnceGame& game, int level)
{
    PlayerMgr::GetInstance().TimeTuresure().Level = level;
    Send<GameEvent::DebugTimeTuresureAddSpeed>();
    game.Play(5);
    game.Press(Hud, "turesure");
    return PaidOnceGame::Read("UIGetRewards");
}

// Reads only the cell of the given day, since the page shows the rewards of other days beside it.
Worth SignIn(PaidOnceGame& game, int day)
{
    PaidOnceGame::Record().signInDays = day;
    game.Show("UISignIn");
    return PaidOnceGame::Read(PaidOnceGame::Widget("UISignIn", "Item" + std::to_string(day)));
}

// The reels need about six seconds before the page of the prize is there to be read.
Worth SlotPrize(PaidOnceGame& game)
{
    game.Show("UISlot");
    game.Press("UISlot", "btn_free_slot");
    game.Play(6.5f);
    return PaidOnceGame::Read("UISlotGetReward");
}

// Gives the experience that the next level asks for, so it can be called again and again to climb
// one level at a time. If a level's page is already open, the amount returned is that of the page
// in front, not necessarily of the level just reached.
Worth NewLevel(PaidOnceGame& game)
{
    PlayerMgr::GetInstance().AddExp(LevelMgr::GetInstance().GetLevelUpExp(PaidOnceGame::Record().playerLv + 1));
    game.Play(1);
    return PaidOnceGame::Read("UILevelUpRewards");
}

// The clock is moved between losing and regaining focus, so that the game finds a whole hour
// missing when it comes back.
Worth Absence(PaidOnceGame& game)
{
    World::TellFocus(false);
    Clock::SetNow(Clock::Now() + 3600 * TicksPerSecond);
    World::TellFocus(true);
    game.Play(1);
    return PaidOnceGame::Read("UIOffline");
}

Worth Trophy(PaidOnceGame& game)
{
    TrophyMgr::GetInstance().AddTrophyCount("100_-1", 500);
    game.Press(Hud, "btn_trophy");
    game.Press("UITrophy", "Content/cell/reward_bg/img_light_bg/btn_bonus");
    return PaidOnceGame::Read("UITrophyRewards");
}

Worth Mission(PaidOnceGame& game)
{
    MissionsMgr& missions = MissionsMgr::GetInstance();
    missions.AddSubMissionCompleteNum(missions.GetUserMissionList(MissionType::Daily)->front().id, 1'000'000);
    game.Press(Hud, "btn_task");
    // The points stand in a label without a picture of an item, so they are taken from its text,
    // past the first character.
    return {.points = std::stoi(PaidOnceGame::Widget("UIMission", "Content/cell/count").Get<Label>()->Text().substr(1))};
}

Worth MissionBox(PaidOnceGame& game)
{
    // These points are added before the test calls Begin, so they belong to the baseline and only
    // the contents of the box count as gain.
    MissionsMgr::GetInstance().AddUserMissionExp(MissionType::Daily, 1500);
    game.Press(Hud, "btn_task");
    game.Play(3);
    game.Press("UIMission", "item4/popbase/box");
    return PaidOnceGame::Read("UIGetMissionExpReward");
}

Worth MissionOfTheMoment(PaidOnceGame& game)
{
    RandMissionMgr& missions = RandMissionMgr::GetInstance();
    const auto& row = *missions.GetRandMissionCell(missions.GetCurRandMissionType());
    missions.AddRandMissionCompleteNum(missions.GetCurRandMissionType(), 1000);
    game.Play(1);
    // Nothing is read from a page here: the gold is the row's first bonus times the average pay
    // for a cure, and a negative second bonus means no diamonds.
    return {int(row.bonus_item01) * DepartmentMgr::GetInstance().GetAllUnlockDepartsAverageCurePayMoney(),
        std::max(row.bonus_item02, 0)};
}

// GoogleTest calls this while it registers the tests, before any game has started, and again for
// each name and each case. Building the table must therefore not touch the game; only bringUp and
// isTaken may, once they are called.
std::vector<Source> Sources()
{
    using enum Untaken;
    using Record = const PlayerData&;
    const auto isAccepted = [](const MissionItem& mission) { return mission.state == MissionState::Accepted; };
    // Signs in and takes the plain reward first. That is over before the baseline is taken, so
    // only the second helping, the one for the video, counts as gain.
    const auto signedInOnce = [](PaidOnceGame& game)
    {
        SignIn(game, 4);
        game.Press("UISignIn", "signInButton");
        game.Play(1);
        return PaidOnceGame::Read("UISignInGetReward");
    };
    // clang-format off
    return {
        {"NewLevel",       "UILevelUpRewards",      "btn_ok",       IsPaid,       NewLevel},
        {"SlotPrize",      "UISlotGetReward",       "btn_accept",   IsPaid,       SlotPrize},
        {"Absence",        "UIOffline",             "btn_accept",   IsPaid,       Absence},
        {"AbsenceAgain",   "UIGameEvent",           "btn_diamond",  Lapses,       Visitor(1, {.diamonds = -5})},
        {"DoubleIncome",   "UIGameEvent",           "btn_diamond",  Lapses,       Visitor(2, {.diamonds = -5, .minutes = 5})},
        {"QuickArrivals",  "UIGameEvent",           "btn_video",    Lapses,       Visitor(3, {.minutes = 5})},
        {"VisitorsGold",   "UIGameEvent",           "btn_video",    Lapses,       Visitor(4)},
        {"VisitorsGems",   "UIGameEvent",           "btn_video",    Lapses,       Visitor(5)},
        {"Poster",         "UIGameEvent",           "btn_diamond",  Lapses,       Visitor(6, {.diamonds = -5})},
        {"Star",           "UIGetBuff",             "btn_claim",    IsPaid,       Star(1)},
        {"StarDoubled",    "UIGetBuff",             "btn_double",   IsHalved,     Star(2)},
        {"SpeedUpVideo",   "UISpeedUp",             "btn_video",    Lapses,       Page("UISpeedUp", {.minutes = 5})},
        {"SpeedUpBought",  "UISpeedUp",             "btn_diamond",  Lapses,       Page("UISpeedUp", {.diamonds = -5, .minutes = 5}), {}, true},
        {"SignInDoubled",  "UISignInGetReward",     "btn_double",   Lapses,       signedInOnce},
        {"SignIn",         "UISignIn",              "signInButton", Waits,        [](PaidOnceGame& game) { return SignIn(game, 2); },
            [](Record record) { return record.signInTimeDay != 0 && record.mission.dailyMission.front().count == 1; }},
        {"Chest",          "UIGetRewards",          "btn_ok",       Waits,        [](PaidOnceGame& game) { return Chest(game, 9); },
            [](Record record) { return record.TimeTuresureData->Level != 9; }},
        {"Trophy",         "UITrophyRewards",       "btn_ok",       Waits,        Trophy,
            [](Record record) { return record.trophy->Find("100_-1")->claimedLevel > 0; }},
        {"Mission",        "UIMission",             "Content/cell/btn_accept", Waits, Mission,
            [=](Record record) { return std::ranges::any_of(record.mission.dailyMission, isAccepted); }},
        {"MissionBox",     "UIGetMissionExpReward", "btn_ok",       Waits,        MissionBox,
            [](Record record) { return !record.mission.dailyBoxes.empty(); }},
        {"MissionOfTheMoment", Hud,                 "btn_rewardbox", Waits,       MissionOfTheMoment,
            [](Record record) { return record.randMission.state != MissionState::Acceptable; }},
    };
    // clang-format on
}

using Case = std::tuple<size_t, Mishap>;
class PaidOnceTest : public PaidOnceGame, public testing::WithParamInterface<Case>
{
};

// GoogleTest accepts only letters, digits and underscores here, and each name may occur once, so
// the names in the table have to be unique. An example is Chest_QuitAfter.
std::string NameOfCase(const testing::TestParamInfo<Case>& info)
{
    constexpr const char* mishaps[] = {
        "QuickDoubleTap", "SlowDoubleTap", "ClosedBefore", "ClosedAfter", "QuitBefore", "QuitAfter", "Killed"};
    return std::string(Sources()[std::get<0>(info.param)].name) + "_" + mishaps[int(std::get<1>(info.param))];
}
} // namespace

TEST_P(PaidOnceTest, WhatWasShownArrivesOnce)
{
    using enum Mishap;
    const auto [index, mishap] = GetParam();
    const Source source = Sources()[index];
    const Worth shown = source.bringUp(*this);
    // A page on which nothing could be read would promise nothing, and a reward that is lost would
    // then pass unnoticed.
    ASSERT_NE(shown, Worth());
    // The place is remembered in pixels because the second tap has to land there even if the page
    // or its button has gone by then.
    const Vec2 button = PixelsOf(Widget(source.page, source.button));
    const bool isOver = mishap == QuitBefore || mishap == Killed;
    const bool isTouched = mishap != ClosedBefore && !isOver;
    // What the player must have in the end. A touched button owes all that was shown; otherwise
    // the source decides. StarDoubled shows two minutes, so closing it untouched leaves 2 / 2 = 1.
    Worth due = isTouched || source.untaken == Untaken::IsPaid ? shown
                : source.untaken == Untaken::IsHalved          ? Worth{.minutes = shown.minutes / 2}
                                                               : Worth();
    if (isOver)
        due.minutes = 0; // they would pass while nobody plays
    Begin();

    // However the game ends, its file holds the price, the goods and the mark that they were taken, or none of them.
    const auto checkSaved = [&](std::optional<bool> mustBePaid)
    {
        const PlayerData saved = Saved();
        const Worth gain = Gain(saved).ThatIsSaved();
        const bool isPaid = mustBePaid.value_or(source.isTaken ? source.isTaken(saved) : gain != Worth());
        EXPECT_EQ(gain, isPaid ? due.ThatIsSaved() : Worth()) << "in the saved game";
        EXPECT_TRUE(!source.isTaken || source.isTaken(saved) == isPaid);
    };
    if (isOver)
    {
        // A star costs praise when it is claimed. If the game ends first, that price must not have
        // reached the file.
        const int praise = Record().happy;
        // A quit is announced to the game, which can still act on it. A killed game gets no such
        // word, so what counts is what an ordinary save contains at that moment.
        mishap == Killed ? PlayerMgr::GetInstance().SaveData() : World::TellQuit();
        EXPECT_EQ(Saved().happy, praise) << "the price of a star that was not had";
        return checkSaved(due.ThatIsSaved() != Worth());
    }
    if (isTouched)
        Tap(button);
    if (mishap == QuickDoubleTap || mishap == SlowDoubleTap)
    {
        // Three frames are meant to catch the button while its first tap is still being handled,
        // eight when the page has moved on a little. A source that sells repeatedly gets no second
        // tap, as it would rightly sell twice.
        Frames(mishap == QuickDoubleTap ? 3 : 8);
        if (!source.canBeRepeated)
            Tap(button);
    }
    // Closing or quitting has to come after the click was reported, not merely after the finger
    // was lifted. With no tap at all this just lets half a second pass.
    PlayUntil([&] { return clicks > 0; }, 0.5f);
    WatchAnyVideo();
    if (mishap == QuitAfter)
    {
        World::TellQuit();
        // A reward that waits may be either taken or still waiting after the quit, as long as mark
        // and goods agree. Any other must be in the file, since its page will not come back.
        return checkSaved(source.untaken == Untaken::Waits ? std::nullopt : std::optional(true));
    }
    if (mishap == ClosedBefore || mishap == ClosedAfter)
        UIManager::GetInstance().CloseAllPages();
    // Leaves time for late arrivals and also for a second payment, which would show up in the
    // exact comparison below.
    Play(8); // patients come one by one
    EXPECT_EQ(Gain(Record()), due);
    EXPECT_TRUE(!source.isTaken || source.isTaken(Record()) == (due != Worth()));
    checkSaved(std::nullopt);
}

// Twenty sources times seven mishaps make 140 tests, and a new row in the table adds seven more by
// itself.
INSTANTIATE_TEST_SUITE_P(Rewards, PaidOnceTest,
    testing::Combine(testing::Range(size_t(0), Sources().size()),
        testing::Values(Mishap::QuickDoubleTap, Mishap::SlowDoubleTap, Mishap::ClosedBefore, Mishap::ClosedAfter,
            Mishap::QuitBefore, Mishap::QuitAfter, Mishap::Killed)),
    NameOfCase);

using InterruptedRewardTest = PaidOnceGame;

TEST_F(InterruptedRewardTest, ASecondLevelOrPrizeDoesNotPushOutTheFirst)
{
    // Begin comes before the levels are reached, so the sum holds even if part of a reward is
    // booked before its page is pressed.
    Begin();
    const Worth first = NewLevel(*this);
    NewLevel(*this);
    Press("UILevelUpRewards", "btn_ok");
    Play(1);
    const Worth second = Read("UILevelUpRewards");
    Press("UILevelUpRewards", "btn_ok");
    Play(3);
    EXPECT_EQ(Gain(Record()).gold, first.gold + second.gold);
    EXPECT_EQ(Gain(Record()).diamonds, first.diamonds + second.diamonds);

    Begin();
    SlotMgr& slots = SlotMgr::GetInstance();
    // Two prizes are owed and shown one over the other, yet the button is pressed once. Both have
    // to be paid by it, 15 diamonds together.
    for (const int key : {102, 111})
    {
        slots.Owe(*slots.getItemData(key));
        Show("UISlotGetReward", *slots.getItemData(key));
    }
    Press("UISlotGetReward", "btn_accept");
    EXPECT_EQ(Gain(Record()), Worth{.diamonds = 15});
}

TEST_F(InterruptedRewardTest, AVideoPaysTheOfferForWhichItWasWatched)
{
    Begin();
    Show("UIGameEvent", Offer{5});
    Press("UIGameEvent", "btn_video");
    // Another visitor takes over the page while the video runs. The three diamonds of the fifth
    // must still arrive, and the fourth's offer must stay open and unpaid.
    Show("UIGameEvent", Offer{4});
    WatchAnyVideo();
    EXPECT_EQ(Gain(Record()), Worth{.diamonds = 3});
    EXPECT_TRUE(IsOpen("UIGameEvent"));
}

TEST_F(InterruptedRewardTest, WhoQuitsWhileTheReelsTurnHasThePrize)
{
    Show("UISlot");
    Begin();
    uint64_t seed = 0;
    // Tries seeds until the next draw is the wanted prize. The draw has used up the generator's
    // state, so the seed is set once more, and UpdateReward has to follow directly: any random
    // number taken in between would change the prize.
    do
        CSUtils::Seed(++seed);
    while (SlotMgr::GetInstance().getRandomValidSlotItem().itemId != 202); // five diamonds
    CSUtils::Seed(seed);
    UIManager::GetInstance().GetPage<UISlot>()->UpdateReward();
    // Three seconds are too short for the reels to stop, so the quit comes before the prize has a
    // page.
    Play(3);
    World::TellQuit();
    EXPECT_EQ(Gain(Saved()).ThatIsSaved(), Worth{.diamonds = 5});
}

// Whoever reaches a level while the reels turn first sees what was spun.
TEST_F(InterruptedRewardTest, ANewLevelWaitsForTheReelsAndTheirPrize)
{
    UIManager& pages = UIManager::GetInstance();
    SlotMgr& slots = SlotMgr::GetInstance();
    Record().slotNum = 1; // the first spin never misses
    struct Case
    {
        const char* name;
        bool wins;
        std::function<void()> leave; // the page of the prize
    };
    for (const Case& c : {Case{"miss", false, [] {}}, {"accepted", true, [&] { Press("UISlotGetReward", "btn_accept"); }},
             {"closed", true, [&] { pages.CloseAllPages(); }}})
    {
        SCOPED_TRACE(c.name);
        Show("UISlot");
        uint64_t seed = 0;
        do
            CSUtils::Seed(++seed);
        while (SlotMgr::IsMiss(slots.getRandomItem()) == c.wins);
        CSUtils::Seed(seed);
        pages.GetPage<UISlot>()->UpdateReward();
        PlayerMgr::GetInstance().AddExp(LevelMgr::GetInstance().GetLevelUpExp(Record().playerLv + 1));
        // After a win the level has to wait as long as the page of the prize is open, hence ten
        // seconds. After a miss only the turning reels hold it back, so the check ends at 5.9
        // seconds and the level may come in the second after that.
        EXPECT_FALSE(PlayUntil([] { return IsOpen("UILevelUpRewards"); }, c.wins ? 10 : 5.9f));
        EXPECT_EQ(IsOpen("UISlotGetReward"), c.wins);
        c.leave();
        Play(1);
        EXPECT_TRUE(IsOpen("UILevelUpRewards"));
        Press("UILevelUpRewards", "btn_ok");
    }
}

// It may be reached just before Mia's break begins, or the player is away meanwhile.
TEST_F(InterruptedRewardTest, ANewLevelWaitsForASpinThatIsPaidWithAVideo)
{
    Record().spinRewardNum = 0;
    Show("UISlot");
    Tap(Widget("UISlot", "btn_free_slot"));
    PlayerMgr::GetInstance().AddExp(LevelMgr::GetInstance().GetLevelUpExp(Record().playerLv + 1));
    // Thirteen seconds take in the video as well as the reels. The prize must be on show by then,
    // since its button is pressed next.
    EXPECT_FALSE(PlayUntil([] { return IsOpen("UILevelUpRewards"); }, 13));
    Press("UISlotGetReward", "btn_accept");
    EXPECT_TRUE(IsOpen("UILevelUpRewards"));
}

TEST_F(InterruptedRewardTest, WhoQuitsWithSeveralLevelsWaitingHasThemAll)
{
    Begin();
    Worth promised;
    for (int level = 1; level <= 4; ++level)
    {
        NewLevel(*this);
        // Rewards are numbered from the level that is left behind: number 1 belongs to the
        // experience for level 2. The sum is taken from the table, as only the first of the four
        // pages is on show.
        const Reward reward = LevelMgr::GetInstance().GetReward(level);
        promised.gold += reward.gold;
        promised.diamonds += reward.diamonds;
    }
    Tap(Widget("UILevelUpRewards", "btn_ok"));
    Play(0.4f); // between two pages
    World::TellQuit();
    EXPECT_EQ(Gain(Saved()).ThatIsSaved(), promised);
}

// An hour under a page that nobody presses.
TEST_F(InterruptedRewardTest, StarsAndComplaintsThatPileUpComeOnce)
{
    PlayerMgr& player = PlayerMgr::GetInstance();
    for (const HistoryType known : {HistoryType::SpeedCureBuff, HistoryType::ReduceRevenueBuff}) // or the first are lessons
        HistoryMgr::GetInstance().AddHistoryCount(known, 1);
    NewLevel(*this);
    for (const int star : {1, 2, 3})
    {
        // Praise is emptied and filled again, and each filling brings one star. The page of the
        // new level stays in front meanwhile, so three stars gather behind it.
        player.MinusHappy(10000, 0);
        player.AddHappy(10000, DepartmentType::All);
        ASSERT_EQ(player.GetCurrnetStar(), star);
    }
    Begin();
    Tap(Widget("UILevelUpRewards", "btn_ok"));
    // More stars arrive in each of the frames in which the page of the stars is about to open.
    // They must neither open it a second time nor add to the price.
    for (int frames = 0; frames < 30; ++frames) // also while their page opens for the first time
    {
        player.AddStar(1);
        Frames(1);
    }
    EXPECT_TRUE(Widget("UIGetBuff", "reward03/icon_highlight").IsActive());
    Press("UIGetBuff", "btn_claim");
    EXPECT_EQ(Gain(Record()).minutes, 1);
    // Three stars cost 2000 + 3 * 1000, which leaves about 5000 of the full 10000.
    EXPECT_NEAR(Record().happy, 5000, 100);
    Play(2);
    EXPECT_FALSE(IsOpen("UIGetBuff") || IsOpen("UIGetDebuff")) << "praise is high again, and all stars were shown";

    NewLevel(*this);
    // Praise is raised before each fall, so that it really drops three times. One complaint must
    // come of it, with a buff of at most one minute instead of three.
    for (int falls = 0; falls < 3; ++falls)
    {
        player.AddHappy(5000, DepartmentType::All);
        player.MinusHappy(10000, 0);
    }
    Press("UILevelUpRewards", "btn_ok");
    Press("UIGetDebuff", "btn_ok");
    EXPECT_LE(GameEventMgr::GetInstance().SecondsLeft(GameEventType::ReduceRevenues), 60);
    EXPECT_FALSE(IsOpen("UIGetDebuff"));
}

TEST_F(InterruptedRewardTest, ANewLevelWaitsForTheSecondOfTwoOffers)
{
    StopArrivals();
    Absence(*this);
    Show("UIGameEvent", Offer{4}); // the player looks at another visitor's offer
    // Accepting the pay for the absence brings up an offer of its own, which has to wait until the
    // visitor's page in front is closed. That makes two offers in a row.
    Press("UIOffline", "btn_accept");
    Press("UIGameEvent", "btn_close");
    ASSERT_TRUE(PlayUntil([] { return IsOpen("UIGameEvent"); }, 2));
    // The level is reached while the second offer is open, so closing the first must not have been
    // taken for the end of the waiting.
    PlayerMgr::GetInstance().AddExp(LevelMgr::GetInstance().GetLevelUpExp(Record().playerLv + 1));
    Play(1);
    EXPECT_FALSE(IsOpen("UILevelUpRewards"));
    Press("UIGameEvent", "btn_close");
    EXPECT_TRUE(IsOpen("UILevelUpRewards"));
}

TEST_F(InterruptedRewardTest, NoPageOpensUnderAHeldButton)
{
    const Vec2 missions = PixelsOf(Widget(Hud, "btn_task"));
    Pointer::Press(0, missions);
    Frames(1);
    // The finger is down when the level is reached. If its page opened at once, the release would
    // no longer reach the button; both pages being open in the end shows that the tap counted and
    // the level was only put off.
    PlayerMgr::GetInstance().AddExp(LevelMgr::GetInstance().GetLevelUpExp(Record().playerLv + 1));
    Play(0.3f);
    Pointer::Release(0, missions);
    Play(1);
    EXPECT_TRUE(IsOpen("UIMission"));
    EXPECT_TRUE(IsOpen("UILevelUpRewards"));
}

// ---- Pages that open by themselves ------------------------------------------------------------------------------------------

namespace
{
// The values index the names in NameOfOrder, as do those of Ending, so the lists have to keep the
// same order.
enum class Moment // at which a level is reached, and a long absence ends
{
    AtLeisure,
    InALesson,
    BetweenTwoLessons,
    WithTheCameraOnItsWay
};
enum class Ending // of the first page
{
    ByItsButton,
    ByALesson,
    ByQuitting
};

using Order = std::tuple<Moment, Ending>;
std::string NameOfOrder(const testing::TestParamInfo<Order>& info)
{
    constexpr const char* moments[] = {"AtLeisure", "InALesson", "BetweenTwoLessons", "WithTheCameraOnItsWay"};
    constexpr const char* endings[] = {"ByItsButton", "ByALesson", "ByQuitting"};
    return std::string(moments[int(std::get<0>(info.param))]) + "_" + endings[int(std::get<1>(info.param))];
}
// Drives lessons and pages that come up on their own, one action at a time. The sum of everything
// due is kept in promised, and the saved file is held against it after each step.
class UnaskedPagesTest : public PaidOnceGame, public testing::WithParamInterface<Order>
{
protected:
    static void Teach(GuideType lesson, bool isLedTo = false)
    {
        GameDefine::EnableGuideStep = true;
        // A lesson that is noted as learnt is forgotten again, so that it can be started at any
        // moment a test needs it. When it is led to, the camera first travels to the reception.
        Record().guideDict.Remove(lesson);
        GuideMgr& guide = GuideMgr::GetInstance();
        isLedTo ? guide.StartGuideAt(*DepartmentMgr::GetInstance().GetDepartmentTransform(DepartmentType::Reception), lesson)
                : guide.StartGuide(lesson);
    }
    // Presses what there is to press: Mia's words, or the button of a page.
    void Act()
    {
        constexpr std::pair<const char*, const char*> buttons[] = {{"UILevelUpRewards", "btn_ok"}, {"UIOffline", "btn_accept"},
            {"UIGameEvent", "btn_close"}, {"UIGetBuff", "btn_claim"}, {"UIGetDebuff", "btn_ok"}};
        // Mia's words come first, and pages are pressed only when no lesson runs. At most one
        // thing is pressed per call, the first open page in the order of the list; if there is
        // nothing to press, the call just lets 0.4 seconds pass.
        if (const auto words = Pupil::WhereToPress())
            Tap(*words);
        else if (!GuideMgr::GetInstance().IsGuide())
            for (const auto& [page, button] : buttons)
                if (IsOpen(page))
                {
                    EXPECT_FALSE(UIManager::IsLocking()) << page;
                    Tap(Widget(page, button));
                    break;
                }
        Play(0.4f);
    }
    // Whatever ends the game now, its file has all that was promised, once.
    void ExpectThePurseOfTheNextStart()
    {
        PlayerMgr::GetInstance().SaveData();
        const Worth gain = Gain(Saved());
        EXPECT_EQ(gain.gold, promised.gold);
        EXPECT_EQ(gain.diamonds, promised.diamonds);
    }
    Worth promised;
};
} // namespace

TEST_P(UnaskedPagesTest, PayOnceWheneverTheyComeAndHoweverTheyEnd)
{
    const auto [moment, ending] = GetParam();
    StopArrivals();
    if (moment == Moment::InALesson || moment == Moment::BetweenTwoLessons)
        Teach(GuideType::LowRankDeBuff);
    if (moment == Moment::WithTheCameraOnItsWay)
        Teach(GuideType::LowRankDeBuff, true);
    Play(0.2f);
    // Plays the first lesson to its end before the baseline is taken. The second starts only after
    // the levels and absences, which therefore fall into the gap between the two.
    if (moment == Moment::BetweenTwoLessons)
        PlayUntil([this] { return Act(), !GuideMgr::GetInstance().IsGuide(); }, 30);
    Begin();

    for (const int level : {1, 2})
    {
        const Reward reward = LevelMgr::GetInstance().GetReward(level);
        PlayerMgr::GetInstance().AddExp(LevelMgr::GetInstance().GetLevelUpExp(level + 1));
        promised = {promised.gold + reward.gold, promised.diamonds + reward.diamonds};
    }
    // Two absences of two hours each, every one worth the gold of 24 cures. The file must hold the
    // pay as soon as the player is back, before any page was pressed.
    for (int absences = moment == Moment::InALesson ? 0 : 2; absences > 0; --absences) // in lessons there is no pay for them
    {
        World::TellFocus(false);
        Clock::SetNow(Clock::Now() + 7200 * TicksPerSecond);
        World::TellFocus(true);
        promised.gold += ItemMgr::GoldOfCures(24);
        ExpectThePurseOfTheNextStart();
    }
    if (moment == Moment::BetweenTwoLessons)
        Teach(GuideType::HighRankBuff, true);

    // The test for the page stands before Act, so that the page of the level is found open and not
    // pressed away. Whatever else is in front, words or other pages, is dealt with on the way.
    ASSERT_TRUE(PlayUntil([this] { return IsOpen("UILevelUpRewards") || (Act(), false); }, 60));
    ExpectThePurseOfTheNextStart();
    if (ending == Ending::ByALesson)
        Teach(GuideType::HighRankBuff);
    if (ending == Ending::ByQuitting)
    {
        World::TellQuit();
        EXPECT_EQ(Gain(Saved()).gold, promised.gold);
        EXPECT_EQ(Gain(Saved()).diamonds, promised.diamonds);
        return;
    }
    // Forty actions at 0.4 seconds or more give every waiting page its turn. A reward booked twice
    // or dropped between two pages shows up at the very step where it happens.
    for (int actions = 0; actions < 40; ++actions)
    {
        Act();
        ExpectThePurseOfTheNextStart();
    }
    // Until now only the file was compared. At the end the live record must have the same gold,
    // and no page may be left over that still holds some of it.
    EXPECT_EQ(Gain(Record()).gold, promised.gold) << "all of it was taken";
    const UIBase* const left = UIManager::GetInstance().GetMaxSortingOrder(PageType::PopUp);
    // The name is read only when the check fails, that is, when there is a page, so the null
    // pointer of a good run is not followed.
    EXPECT_FALSE(left) << left->GetPageName();
}

// Four moments times three endings make twelve tests.
INSTANTIATE_TEST_SUITE_P(, UnaskedPagesTest,
    testing::Combine(
        testing::Values(Moment::AtLeisure, Moment::InALesson, Moment::BetweenTwoLessons, Moment::WithTheCameraOnItsWay),
        testing::Values(Ending::ByItsButton, Ending::ByALesson, Ending::ByQuitting)),
    NameOfOrder);
