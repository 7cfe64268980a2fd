/*
 * Lets a ghost, a spy and a death figure loose in a played hospital and checks which states they
 * pass through, what they do to patients and what they leave behind. The tests create a visitor
 * through RoleMgr, wait with Await or PlayUntil for a named state, and then step in with a tap, by
 * putting the visitor next to a victim or by forcing a state. Counts of history and times of rest
 * are kept by shared managers and carry over between the steps of a test, so their order matters.
 */
#include "game/PlayedGame.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "engine/render/Camera.h"
#include "engine/ui/Widgets.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "patients/Patient.h"
#include "patients/casualty/CasualtyMgr.h"
#include "progression/HistoryMgr.h"
#include "roles/RoleMgr.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "staff/scores/TrashMgr.h"
#include "ui/UIManager.h"
#include "visitors/death/Death.h"
#include "visitors/death/DeathMgr.h"
#include "visitors/ghost/Ghost.h"
#include "visitors/spy/SpyMgr.h"
#include "visitors/spy/Tricks.h"

namespace
{
class VisitorsTest : public PlayedGame
{
protected:
    VisitorsTest() { Start(); }

    static std::string StateOf(const RoleBase& role) { return role.GetRoleAI()->RootState().CurrentPath(); }
    // Gives false if the state has not come within the given seconds, which callers turn into a
    // failure.
    bool Await(const RoleBase& role, const char* state, float seconds = 120)
    {
        return PlayUntil([&] { return IsIn(role, state); }, seconds);
    }
    bool AwaitNo(RoleType type, float seconds)
    {
        return PlayUntil([type] { return !FindRole(type); }, seconds);
    }
    static void TapOn(const RoleBase& role)
    {
        // The camera is moved first and given a frame, so that the point on the screen is worked
        // out from where it now stands.
        LookAt(role.Position(), 10);
        Frames(1);
        Tap(Vec2(Camera::Main()->WorldToScreen(role.Position() + Vec3(0, 2.2f, 0)))); // on its head
    }
    // Taking pictures also plays on: eight with a step of 0.25 use up two seconds. A wait that
    // follows starts that much later.
    void Film(const std::string& name, const RoleBase& role, int pictures, float step)
    {
        for (int i = 0; i < pictures; ++i)
        {
            LookAt(role.Position() + Vec3(0, 1, 0), 4);
            TakePicture(name + std::to_string(i));
            Play(step);
        }
    }
    static Vec3 Hall() { return GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(SceneEventType::stroll)->Pos(); }
    // Somebody on foot in the hall, whom nothing protects.
    RoleBase& AwaitPasserBy()
    {
        RoleBase* found = nullptr;
        const auto isThere = [&]
        {
            // Runs through all patients and keeps the last one that fits. The pointer returned
            // below serves as the condition, null meaning that the game plays on.
            for (const auto& [id, role] : roles.GetRoles(RoleType::Patient))
                if (role->IsCanPersuade() && role->Position().z > 0 && IsIn(*role, "Patient_Moving"))
                    found = role.Get();
            return found;
        };
        PlayUntil(isThere, 300);
        return *Ref(found);
    }
    static void PutOnto(RoleBase& visitor, const RoleBase& victim)
    {
        // Places the visitor 1.2 in front of the victim. It is the navigation agent that is moved,
        // so the visitor finds its way from the new spot.
        visitor.GetNavMeshAgent()->Agent().Warp(victim.Position() + victim.Object().Forward() * 1.2f);
    }

    RoleMgr& roles = RoleMgr::GetInstance();
};
} // namespace

TEST_F(VisitorsTest, AGhostFaintsUnderTheHammerAndIsCaughtInEveryLife)
{
    // The staff of the tool room do the catching; the hammer alone only makes the ghost faint.
    HireAll(DepartmentType::ToolRoom);
    for (int life = 0; life < 3; ++life)
    {
        Ghost& ghost =
            *roles.CreateGhost(DepartmentMgr::GetInstance().GetDepartmentTransform(DepartmentType::CosPlay)->Position());
        // Checked in each life, since a new ghost must not begin with what the one before had
        // left.
        EXPECT_EQ(ghost.GetGhostData().FlightCount(), 3);
        Play(0.6f);
        ASSERT_TRUE(Await(ghost, "Wander"));
        TapOn(ghost); // inside a room
        ASSERT_TRUE(IsIn(ghost, "ClickRole")) << StateOf(ghost);
        Film("ghost-hit", ghost, 8, 0.25f);
        // While it flashes, a ghost can't be hit again, but it still has to take the tap.
        // Otherwise the furniture behind it would open its page.
        if (PlayUntil([&] { return ghost.IsFlashing() && IsIn(ghost, "Wander"); }, 8)) // unless a vacuum was there first
        {
            TapOn(ghost);
            EXPECT_FALSE(IsIn(ghost, "ClickRole"));
            Play(0.5f);
            EXPECT_FALSE(IsOpen("UIFurnitureLevelUp")) << "the tap went past it";
        }
        ASSERT_TRUE(Await(ghost, "Caught", 400)) << life;
        Film("ghost-caught", ghost, 4, 0.3f);
        ASSERT_TRUE(AwaitNo(RoleType::Ghost, 10));
        ASSERT_TRUE(PlayUntil([] { return !FindRole(RoleType::Cleaners, "Ghost"); }, 60)); // or the next flees at once
    }
}

TEST_F(VisitorsTest, AGhostFrightensWhoPassesAndTheyGoOn)
{
    const RoleBase& patient = AwaitPasserBy();
    // Two units ahead on the patient's way, close enough to frighten within the two seconds
    // allowed.
    const Ghost& ghost = *roles.CreateGhost(patient.Position() + patient.Object().Forward() * 2.f);
    ASSERT_TRUE(Await(patient, "Scare", 2));
    Film("scare", ghost, 4, 0.4f);
    // Any of the patient's own states will do; what counts is that the fright ends.
    EXPECT_TRUE(Await(patient, "Patient_", 30));
}

TEST_F(VisitorsTest, TheSpyPlaysEachTrickToItsEndThoughHeIsTappedAtIt)
{
    // The animation tells when the trick is being played, which is the moment for the tap. isDone
    // is what the trick must still bring about after it.
    struct Case
    {
        SpyTrickType trick;
        RoleAnimatorState act;
        std::function<bool()> isDone;
    };
    // Stays null until the last case sets it. The lambda of that case holds it by reference and so
    // sees the patient found later, and the check for null keeps the first two tricks from moving
    // the spy.
    RoleBase* listener = nullptr;
    const Case cases[] = {
        {SpyTrickType::DropTrash, RoleAnimatorState::Ani_ThrowCoke,
            [] { return HistoryMgr::GetInstance().GetHistoryCount(HistoryType::DropTrash) > 0; }},
        {SpyTrickType::Destroy, RoleAnimatorState::Ani_Destory,
            [] { return DepartmentDataMgr::GetInstance().ErrorDepartmentCount(); }},
        {SpyTrickType::Persuade, RoleAnimatorState::Ani_Persuade, [&] { return !listener->GetRoleAI()->IsPersuadeState(); }},
    };
    Spy& spy = *roles.CreateSpy();
    FSMState& states = spy.GetRoleAI()->RootState();
    for (const auto& [trick, act, isDone] : cases)
    {
        ASSERT_TRUE(Await(spy, "Wander"));
        if (trick == SpyTrickType::Persuade)
            listener = &AwaitPasserBy();
        // Forces the state and gives it a frame, then names the trick, so the test does not depend
        // on which one the spy would choose.
        states.ChangeState<Spy_TrickyState>();
        Frames(1);
        states.GetState<Spy_TrickyState>()->DoTrickAction(trick);
        if (listener)
            PutOnto(spy, *listener);
        // act is copied into the lambda under its own name because it is a structured binding,
        // which not every compiler lets a lambda capture by default.
        ASSERT_TRUE(PlayUntil([&, act = act] { return spy.GetAnimator()->GetRoleAnimatorState() == act; }, 120)) << int(trick);
        Film("trick" + std::to_string(int(trick)), spy, 2, 0.3f);
        TapOn(spy);
        ASSERT_TRUE(IsIn(spy, "ClickRole")) << int(trick);
        Film("blow" + std::to_string(int(trick)), spy, 6, 0.3f);
        EXPECT_TRUE(PlayUntil(isDone, 6)) << int(trick);
    }
    EXPECT_TRUE(AwaitNo(RoleType::Spy, 5)); // that was the third blow
    // The beaten spy leaves a ghost behind, and the time of rest before another spy begins.
    EXPECT_TRUE(FindRole(RoleType::Ghost));
    EXPECT_TRUE(SpyMgr::GetInstance().IsInLastSpyCdTime());

    roles.CreateSpy(); // left alone, the next one leaves after his eighth trick
    EXPECT_TRUE(PlayUntil([] { return FindRole(RoleType::Spy, "Leaving"); }, 1500));
    EXPECT_TRUE(AwaitNo(RoleType::Spy, 90));

    const SceneObject& bar = *RoleTitleMgr::GetInstance().GetSpyHpBar(*roles.CreateSpy()); // once emptied, once hidden
    EXPECT_TRUE(bar.IsActive());
    // Full at 3, one for each blow that he stands, whatever the earlier spies did to the bar.
    EXPECT_EQ(bar.GetBelow<Slider>()->Value(), 3);
}

TEST_F(VisitorsTest, TrashCountsAndCanBeTappedThoughItsThrowerDies)
{
    Spy& spy = *roles.CreateSpy();
    // Two blows beforehand make the tap during the throw the third, which is his end.
    for (int blows = 0; blows < 2; ++blows)
    {
        ASSERT_TRUE(Await(spy, "Wander"));
        TapOn(spy);
    }
    ASSERT_TRUE(Await(spy, "Wander"));
    FSMState& states = spy.GetRoleAI()->RootState();
    states.ChangeState<Spy_TrickyState>();
    Frames(1);
    states.GetState<Spy_TrickyState>()->DoTrickAction(SpyTrickType::DropTrash);
    ASSERT_TRUE(PlayUntil([&] { return spy.GetAnimator()->GetRoleAnimatorState() == RoleAnimatorState::Ani_ThrowCoke; }, 120));
    TapOn(spy);
    ASSERT_TRUE(AwaitNo(RoleType::Spy, 6));
    // The can is in the air when he is struck. It must still land and be counted once, without the
    // spy who threw it.
    EXPECT_TRUE(PlayUntil([] { return HistoryMgr::GetInstance().GetHistoryCount(HistoryType::DropTrash) == 1; }, 3));
    // Compares the names of the buttons' objects, so the count is zero if the trash has no button
    // to tap.
    EXPECT_TRUE(std::ranges::count(UIManager::GetInstance().GetPage("UIRoleTitle")->Root()->AllBelow<Button>(false),
        "CleanTrashClick", [](const Button* button) { return button->Object().Name(); }));
}

TEST_F(VisitorsTest, TheSpyLeavesAfterAnEighthTrickThatEndsUnderTheHammer)
{
    SpyAI& spy = *roles.CreateSpy()->Get<SpyAI>();
    ASSERT_TRUE(Await(spy.GetRole(), "Wander"));
    // Seven finished tricks are reported by hand. The eighth report comes while he is in
    // ClickRole, where a change of state could get lost.
    for (int tricks = 0; tricks < 7; ++tricks)
        spy.AfterTrickyFininsh();
    spy.ClickRole();
    spy.AfterTrickyFininsh();
    // Waits for whichever comes first, leaving or going on to observe; the next line accepts only
    // the first.
    EXPECT_TRUE(PlayUntil([&] { return spy.IsLeavingState() || IsIn(spy.GetRole(), "Observe"); }, 60));
    EXPECT_TRUE(spy.IsLeavingState());
}

TEST_F(VisitorsTest, TheDeathFigureKillsUnlessItIsTappedAway)
{
    // The second round makes sure that a new figure is not held back by the end of the one before.
    for (int life = 0; life < 2; ++life)
    {
        Death& death = *roles.CreateDeath();
        for (const bool isTapped : {true, false})
        {
            ASSERT_TRUE(Await(death, "Wander"));
            RoleBase& victim = AwaitPasserBy();
            // The number is kept because the role may be gone at the check below. A spared victim
            // is still found by it, a killed one is not.
            const int id = victim.GetID();
            PutOnto(death, victim);
            ASSERT_TRUE(Await(death, "Kill", 1));
            Play(0.2f);
            if (isTapped)
                TapOn(death);
            Film(isTapped ? "spared" : "killed", victim, 8, 0.3f);
            Play(6);
            EXPECT_EQ(bool(roles.GetRole(id)), isTapped);
        }
        // The stored time lies ahead of the clock while the figure rests, so the difference is
        // what remains of the rest. With the clock set back a day it would grow by a day if
        // nothing corrected it; five seconds of tolerance are allowed.
        const auto rest = [&] { return death.GetDeathData().LastKillTime - Clock::Now(); };
        const Ticks before = rest();
        SkipTo(Clock::Now() - TicksPerDay);
        EXPECT_LE(rest(), before + 5 * TicksPerSecond) << "a clock that is set back must not keep it harmless";
        TapOn(death); // its last
        EXPECT_TRUE(AwaitNo(RoleType::Death, 3));
        EXPECT_TRUE(DeathMgr::GetInstance().IsInLastDeathCdTime());
        // In spite of its name this time, too, lies in the future just after the figure has gone.
        EXPECT_GT(PlayerMgr::GetInstance().CurrentHospitalData().LastDeathTime, Clock::Now());
    }
}

TEST_F(VisitorsTest, WhomTheDeathFigureTouchesDiesOnTheSpot)
{
    Death& death = *roles.CreateDeath();
    EXPECT_LT(death.Object().Forward().z, -0.5f) << "it shows its face when it rises";
    ASSERT_TRUE(Await(death, "Wander"));
    RoleBase& victim = AwaitPasserBy();
    PutOnto(death, victim);
    ASSERT_TRUE(Await(death, "Kill", 1));
    const Vec3 spot = victim.Position();
    // A tap normally sends a role into another state. Here it must leave the victim cowering, or
    // it could walk off before it is struck.
    victim.ClickRole(); // in the frame between the touch and the scythe
    EXPECT_TRUE(IsIn(victim, "Cower")) << StateOf(victim);
    ASSERT_TRUE(Await(victim, "OnKill", 6));
    EXPECT_LT(FlatDistance(victim.Position(), spot), 0.5f);
}

TEST_F(VisitorsTest, TheBetterTheHospitalsNameTheSoonerTheSpy)
{
    PlayerData& player = PlayerMgr::GetInstance().GetData();
    // Both values count together: 6999 with 5000 gives 3, although clean is lower than in the row
    // before.
    for (const auto [happy, clean, rate] : {std::array{0, 0, 2}, {5999, 5999, 2}, {6999, 5000, 3}, {10000, 10000, 12}})
    {
        player.happy = happy;
        player.clean = clean;
        EXPECT_EQ(SpyMgr::GetInstance().GetCurrentSpyRate(), rate) << happy;
    }
    // Even the highest rate does not by itself allow a spy.
    EXPECT_FALSE(SpyMgr::GetInstance().IsCanCreateSpy());
}

// Whatever somebody is at, each way of being disturbed that the rules allow then is tried on it a few times.
TEST_F(VisitorsTest, NobodyIsStrandedByADisturbanceInAnyState)
{
    Grow();
    Ghost& ghost = *roles.CreateGhost(Hall());
    const auto persuade = [&](RoleBase& role)
    {
        // No spy takes part who could end the talk, so a timer sends the patient out after five
        // seconds. It is tied to the life of the role, to which it holds a reference.
        role.GetRoleAI()->RootState().ChangeState("Patient_PersuadeState");
        Timers::After(5, role.Life(), [&role] { static_cast<Patient&>(role).ExitHospital(); });
    };
    // A name, a test whether the rules allow it now, and the act itself. The casts to Patient need
    // IsCanPersuade and IsCanKilled to be true for patients alone.
    const std::tuple<const char*, bool (*)(const RoleBase&), std::function<void(RoleBase&)>> disturbances[] = {
        {"tap", [](const RoleBase& role) { return int(role.GetRoleType()) <= int(RoleType::Patient); }, &RoleBase::ClickRole},
        {"fright", [](const RoleBase& role) { return role.IsCanScary(); }, [&](RoleBase& role) { role.ChangeScary(ghost); }},
        {"talk", [](const RoleBase& role) { return role.IsCanPersuade(); }, persuade},
        {"death", [](const RoleBase& role) { return role.IsCanKilled(); },
            [](RoleBase& role) { static_cast<Patient&>(role).OnKill(); }},
    };
    constexpr int Tries = 3;
    std::map<std::string, int> tried;
    for (int round = 0; round < 2000; ++round)
    {
        if (roles.IsCanCreatePatient() && round % 8 == 0)
            roles.AddPatientQueueNum();
        Play(CSUtils::RandomFloat(0.1f, 0.8f));
        for (const auto& [id, role] : RoleMgr::Roles(roles.GetAllRoles()))
        {
            const auto& [name, isAllowed, disturb] = disturbances[CSUtils::RandomInt(0, 3)];
            // Counts by kind of role, state and disturbance, and each such combination is tried
            // three times at most. The count is touched only if the disturbance is allowed, so the
            // number of entries below tells how many combinations really occurred.
            if (isAllowed(*role) && tried[std::string(NameOf(role->GetRoleType())) + StateOf(*role) + name]++ < Tries)
                disturb(*role);
        }
    }
    EXPECT_GT(tried.size(), 150u);
    const int cures = HistoryMgr::GetInstance().GetTotalCurePatientsCount();
    // Disturbing has stopped. If roles were stuck and blocked the rest, the cures would dry up, so
    // more than ten new ones are demanded.
    Play(330); // longer than the watch lets anybody stand
    EXPECT_GT(HistoryMgr::GetInstance().GetTotalCurePatientsCount(), cures + 10);
}

TEST_F(VisitorsTest, WhoIsClearedAwayKeepsNothingAndStaysAway)
{
    Grow();
    Play(100);
    roles.CreateGhost(Hall());
    roles.CreateSpy();
    roles.CreateAwardCar();
    // Waits for the moment when the award car can be tapped while an ambulance and a stretcher are
    // at work, so that Clear() meets all of them in the middle of something.
    const auto isBusy = [] {
        return FindRole(RoleType::AwardCar, "WaitClick") && FindRole(RoleType::Ambulance, "Moving") &&
               FindRole(RoleType::Stretcher);
    };
    ASSERT_TRUE(PlayUntil(isBusy, 200));
    Death& death = *roles.CreateDeath();
    // Its end is begun and awaited before the clearing, so that anything still planned for it
    // would show later by waking it.
    death.ClickRole();
    ASSERT_TRUE(PlayUntil([&] { return !death.IsActive(); }, 6));

    // Taken before Clear(), since no award car can be found afterwards and its button is looked up
    // by this object.
    const SceneObject& car = FindRole(RoleType::AwardCar)->Object();
    roles.Clear();
    EXPECT_EQ(roles.GetRoleCount(), 0);
    EXPECT_FALSE(CasualtyMgr::GetInstance().IsHavePatient());
    EXPECT_FALSE(RoleTitleMgr::GetInstance().GetClickAwardCar(car));
    // Gives delayed actions twenty seconds to fire; none may bring the cleared figure back.
    Play(20);
    EXPECT_FALSE(death.IsActive());
}
