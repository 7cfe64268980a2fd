// Trash, and what moves hygiene and praise.
#include "game/EarlierRun.h"
#include "game/PlayedGame.h"

#include "core/GameEvent.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/PowerUpMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "patients/Patient.h"
#include "roles/RoleMgr.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "staff/scores/TrashMgr.h"
#include "ui/UIManager.h"

#include <algorithm>

// Fixture with a running hospital that has neither arrivals nor staff, so that hygiene and praise
// move through what a test does or leaves lying. Both scores start at 5000, which leaves room for
// a change in either direction, and cleaned counts the CleanTrash events heard since it was last
// set to zero.
class Scores : public PlayedGame
{
protected:
    void SetUp() override
    {
        Start();
        StopArrivals();
        RoleMgr::GetInstance().Clear(); // nobody sweeps, wipes or washes but the test
        Record().clean = Record().happy = 5000;
        EventBus::Register(GameEvent::CleanTrash, this, &Scores::OnCleanTrash);
    }
    static PlayerData& Record() { return PlayerMgr::GetInstance().GetData(); }
    static GameSceneEventTarget& Places() { return *GameSceneEventTarget::GetInstance(); }
    static TrashMgr& Trash() { return TrashMgr::GetInstance(); }
    static Patient& NewPatient() { return *RoleMgr::GetInstance().CreatePatient(Places().GetBirthEventBehaviour(), false); }
    // Drops a piece without a thrower and sends the DropTrash event by hand, so that its listeners
    // hear of it too. A spot must still be free, as the result of GetUseTrash is dereferenced at
    // once.
    static TrashItem& Litter()
    {
        TrashItem& item = *Trash().DropTrash(nullptr, *Places().GetUseTrash());
        Send<GameEvent::DropTrash>(&item);
        return item;
    }
    static int SpotsTaken()
    {
        return int(std::ranges::count(
            Places().Holdings(), SceneEventType::Trash, [](const Holding& held) { return held.point->GetSceneEventType(); }));
    }
    void OnCleanTrash(const Payload&) { ++cleaned; }

    int cleaned = 0;
};

TEST_F(Scores, TrashIsCleanedOnceByATapOnItOrOnItsButton)
{
    const SceneObject& buttons = *UIManager::GetInstance().GetPage("UIRoleTitle")->Root()->Find("CleanTrash");
    for (const bool byButton : {false, true})
    {
        TrashItem& item = Litter();
        RoleTitleMgr::GetInstance().AddCleanTrashClick(item.Object());
        LookAt(item.Object().Position(), 8);
        Play(0.6f);
        cleaned = 0;
        Tap(byButton ? *buttons.Children().back() : item.Object());
        Play(0.6f);
        EXPECT_EQ(cleaned, 1) << byButton;

        RoleTitleMgr::GetInstance().AddCleanTrashClick(item.Object()); // the thrower's clip ends late
        // A second click on a piece that is already gone must not send CleanTrash again, or one
        // piece would count twice.
        item.Click();
        EXPECT_EQ(cleaned, 1);
        EXPECT_FALSE(buttons.Children().back()->IsActive());
        EXPECT_EQ(SpotsTaken(), 0);
    }
}

TEST_F(Scores, OneInFourLittersUntilEightPiecesLie)
{
    int litterers = 0;
    for (int patient = 0; patient < 2000; ++patient)
        if (RoleEventBehaviour* const spot = Trash().RandomDropTrash())
        {
            ++litterers;
            // Giving the spot back keeps the 2000 draws alike: nothing is dropped here, so the
            // limit on pieces does not come into play.
            Trash().ReleaseSpot(spot);
        }
    const float bins = PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::All, PowerUpType::SubtractTrash);
    // A quarter of 2000 is 500, and each point of the power-up takes off 2 more, a tenth of a
    // percent of the patients. The margin of 60 is about three standard deviations.
    EXPECT_NEAR(litterers, 500 - 2 * bins, 60);

    Litter();
    for (int lesson = 0; lesson < 2; ++lesson)
        Send<GameEvent::GuideCreateTrash>();
    EXPECT_EQ(Trash().GetTrashCount(), 3);
    // Three pieces lie already. 200 draws at about one in four would bring some 50 more, so the
    // limit of 8 is certain to be met.
    for (int patient = 0; patient < 200; ++patient)
        if (RoleEventBehaviour* const spot = Trash().RandomDropTrash())
        {
            Trash().DropTrash(nullptr, *spot);
            Trash().ReleaseSpot(spot);
        }
    EXPECT_EQ(Trash().GetTrashCount(), 8);
    EXPECT_EQ(SpotsTaken(), 8);
}

TEST_F(Scores, TrashHoldsGoldAndNowAndThenDiamonds)
{
    TrashItem& item = Litter();
    const int gold = Record().gold, diamonds = Record().diamond;
    for (int piece = 0; piece < 300; ++piece)
        Trash().GetReward(item);
    // The same piece is paid out 300 times. Between 276 and 300 hundreds of gold pass, so about 92
    // to 100 gold a piece, along with 1 to 29 diamonds.
    EXPECT_NEAR((Record().gold - gold) / 100, 288, 12);
    EXPECT_NEAR(Record().diamond - diamonds, 15, 14);
}

TEST_F(Scores, HygieneDrainsWhileTrashLies)
{
    TrashItem& item = Litter();
    // The drop itself costs 800 at once. Lying there for 39 seconds costs another 400, and 30
    // seconds after the click 800 have come back.
    EXPECT_EQ(Record().clean, 4200);
    Play(39);
    EXPECT_EQ(Record().clean, 3800);
    item.Click();
    Play(30);
    EXPECT_EQ(Record().clean, 4600);
}

TEST_F(Scores, ABrokenMachineCostsPraiseOnlyWhileSomebodyWaits)
{
    DepartmentDataMgr::GetInstance().SetDepartmentDeviceError(DepartmentType::CosPlay);
    Play(11);
    EXPECT_EQ(Record().happy, 5000);
    Places().QueueAddRole(*Places().GetTalkDepartmentEvent(DepartmentType::CosPlay), NewPatient());
    Play(10);
    EXPECT_EQ(Record().happy, 4800);
}

class ScoresOfASavedGame : public Scores
{
protected:
    void SetUp() override
    {
        // The machine breaks in a run of its own, so the second SetUp can know of it only from the
        // save. That SetUp also puts praise back to 5000, from which the test counts.
        InAnEarlierRun(
            [this]
            {
                Scores::SetUp();
                DepartmentDataMgr::GetInstance().SetDepartmentDeviceError(DepartmentType::CosPlay);
            });
        Scores::SetUp();
    }
};

TEST_F(ScoresOfASavedGame, AMachineThatWasBrokenGoesOnCostingPraise)
{
    Places().QueueAddRole(*Places().GetTalkDepartmentEvent(DepartmentType::CosPlay), NewPatient());
    Play(10);
    EXPECT_EQ(Record().happy, 4800);
}

TEST_F(Scores, ACuresPraiseDependsOnHygiene)
{
    const int bonus = int(PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::CosPlay, PowerUpType::AddHappy));
    using enum CureResultType;
    // The hygiene values sit on both sides of each limit: 8000 may pay double where 7999 may not,
    // and 3000 may cost praise where 3001 may not.
    const std::tuple<CureResultType, int, std::set<int>> cases[] = {{Success, 8000, {100 + bonus, 200 + bonus}},
        {Success, 7999, {100 + bonus}}, {Success, 3001, {100 + bonus}}, {Success, 3000, {100 + bonus, -200}},
        {Failed, 5000, {-600}}, {Death, 5000, {-1000}}};
    Patient& patient = NewPatient();
    for (const auto& [result, hygiene, expected] : cases)
    {
        std::set<int> changes;
        // The sets must match exactly, so each possible change has to turn up at least once. Even
        // one with a chance of one in ten would be missed in 80 cures only about once in 4600
        // times.
        for (int cure = 0; cure < 80; ++cure)
        {
            // Both scores are set anew before each cure, since the event changes praise and the
            // next difference is again taken from 5000.
            Record().clean = hygiene;
            Record().happy = 5000;
            Send<GameEvent::CurePatient>(&patient, result, &patient);
            changes.insert(Record().happy - 5000);
        }
        EXPECT_EQ(changes, expected) << int(result) << " at " << hygiene;
    }
}
