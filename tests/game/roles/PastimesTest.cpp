// What people do while they have nothing to do, to its end and broken off.
#include "game/PlayedGame.h"

#include "core/GameEvent.h"
#include "hospital/GameMgr.h"
#include "patients/Patient.h"
#include "patients/PatientAI.h"
#include "patients/PatientMoneyItem.h"
#include "roles/RoleAI.h"
#include "roles/RoleAnimator.h"
#include "roles/RoleMgr.h"
#include "roles/RoleNavMeshAgent.h"
#include "roles/idle/ChatMgr.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "roles/points/EventWaitCtrl.h"
#include "roles/points/GameSceneEventTarget.h"

#include <algorithm>

class Pastimes : public PlayedGame
{
protected:
    void SetUp() override
    {
        Start();
        StopArrivals();
        for (const DepartmentType room : {DepartmentType::Toilet, DepartmentType::Reception, DepartmentType::DeanOffice})
        {
            Unlock(room);
            Furnish(room);
        }
        RoleMgr::GetInstance().Clear(); // the staff have the same pastimes
        // All three events land in one list that doesn't say which event it was, so a test that
        // counts them must know what else may be ending, or clear the list first.
        for (const GameEvent end : {GameEvent::FinishToilet, GameEvent::FinishDrinkCoKe, GameEvent::ChatRoleQuit})
            EventBus::Register(end, this, &Pastimes::OnEnd);
    }
    static GameSceneEventTarget& Places() { return *GameSceneEventTarget::GetInstance(); }

    Patient& PatientIn(std::string_view pastime)
    {
        Patient& patient = *RoleMgr::GetInstance().CreatePatient(Places().GetRandomSceneEventPos(SceneEventType::stroll), false);
        // With one sex for all patients, nothing that depends on it differs between runs. It is
        // set before the AI starts, so the first decision already sees it.
        patient.GetRoleData()->SetRoleSex(RoleSex::Woman);
        patient.StartAI();
        Play(1.f / Clock::FramesPerSecond); // it has made up its mind, but joined no queue
        patient.GetRoleAI()->RootState().ChangeState(pastime);
        return patient;
    }
    static bool IsIn(const RoleBase& role, std::string_view state)
    {
        // Looks for the name anywhere in the path, so an outer state and a step inside it can both
        // be asked for. A short name also matches a longer one: "Stroll" is found in
        // "Role_StrollState" and in "ChatStroll".
        return role.GetRoleAI()->RootState().CurrentPath().find(state) != std::string::npos;
    }
    bool Reaches(const RoleBase& role, std::string_view state)
    {
        return PlayUntil([&] { return IsIn(role, state); }, 90);
    }
    // Goes through what a pastime can leave behind: a reserved place, a turn in the drinks queue,
    // an entry or partner for a chat, a can, a speech bubble. Queues of other kinds don't count.
    // CokeObjIsNull is asked first, so CokeObj is called just when there is one to look at.
    static bool HoldsAnything(RoleBase& role)
    {
        const auto queuesForADrink = [&](const EventWaitCtrl* queue)
        { return queue->GetRoleEventBehaviour().GetSceneEventType() == SceneEventType::buyCoke && queue->IsHaveQueue(role); };
        return std::ranges::count(Places().Holdings(), role.GetID(), &Holding::roleID) > 0 ||
               std::ranges::any_of(Places().Queues(), queuesForADrink) || ChatMgr::GetInstance().IsHaveChatList(role) ||
               role.GetRoleData()->ChatRole || role.GetRoleData()->RoleCokeState() != RoleCokeStateType::NoHave ||
               (!role.CokeObjIsNull() && role.CokeObj()->IsActiveSelf()) ||
               RoleTitleMgr::GetInstance().GetRoleTalkTransform(role);
    }
    void OnEnd(const Payload& payload) { ends.push_back(payload); }

    std::vector<Payload> ends;
};

TEST_F(Pastimes, EachEndsByItselfOrByATapWithNothingKept)
{
    const std::pair<const char*, const char*> steps[] = {{"Role_ToiletState", "MovingToilet"}, {"Role_ToiletState", "Toileting"},
        {"Role_WashState", "MovingWash"}, {"Role_WashState", "Washing"}, {"Role_CokeState", "Coke_Buy"},
        {"Role_CokeState", "Coke_Drink"}, {"Role_CokeState", "Coke_Throw"}, {"Role_DrinkingState", "Drinking"},
        {"Role_StrollState", "Stroll"}};
    for (const auto& [pastime, step] : steps)
        for (const bool tapped : {false, true})
        {
            Patient& patient = PatientIn(pastime);
            ASSERT_TRUE(Reaches(patient, step)) << step;
            // Half a second inside the step, still in it: the tap then lands in the middle and not
            // on the change of state. The untapped run goes on from the same moment.
            Play(0.5f);
            ASSERT_TRUE(IsIn(patient, step)) << step;
            if (tapped)
                patient.ClickRole();
            ASSERT_TRUE(Reaches(patient, "Think")) << step;
            EXPECT_FALSE(HoldsAnything(patient)) << step << ", tapped: " << tapped;
            // Leaving makes room before the next of the 18 runs, nine steps with and without a
            // tap.
            patient.ExitHospital();
        }
}

TEST_F(Pastimes, WhoIsDisturbedOnASeatHopsOffIt)
{
    // The visitor's AI is not started, so it stays where each case puts it.
    RoleBase& visitor = *RoleMgr::GetInstance().CreatePatient(Places().GetRandomSceneEventPos(SceneEventType::stroll), false);
    const auto isTapped = [](Patient& patient) { patient.ClickRole(); };
    const auto seesAGhost = [&](Patient& patient) { patient.ChangeScary(visitor); };
    const auto meetsTheSpy = [](Patient& patient) { patient.GetRoleAI()->RootState().ChangeState("Patient_PersuadeState"); };
    const auto isSeized = [](Patient& patient) { patient.GetPatientAI().Cower(); };
    struct Disturbance
    {
        const char *pastime, *step;
        float visitorAhead; // on a bench in the way, in a toilet not
        std::function<void(Patient&)> disturb;
    };
    // The first entry names its type so that the list can be deduced; the others are built from
    // bare braces.
    for (const auto& [pastime, step, visitorAhead, disturb] : {Disturbance{"Patient_SeatState", "Seating", 0.8f, isTapped},
             {"Patient_SeatState", "Seating", 0.8f, seesAGhost}, {"Patient_SeatState", "Seating", 0.8f, meetsTheSpy},
             {"Patient_SeatState", "Seating", 0.8f, isSeized}, {"Role_ToiletState", "Toileting", 3, isTapped}})
    {
        Patient& patient = PatientIn(pastime);
        ASSERT_TRUE(Reaches(patient, step));
        Play(0.5f);
        const Vec3 seat = patient.Position();
        // On a bench the visitor stands 0.8 ahead of the seat, where someone getting up would
        // step. The patient must end up both off the seat and more than 0.7 from the visitor, so
        // hopping straight ahead is not enough.
        visitor.Object().SetPosition(seat + patient.Object().Forward() * visitorAhead);
        disturb(patient);
        Play(0.5f);
        const std::string now = patient.GetRoleAI()->RootState().CurrentPath();
        EXPECT_GT(FlatDistance(patient.Position(), seat), 0.8f) << now;
        EXPECT_GT(FlatDistance(patient.Position(), visitor.Position()), 0.7f) << now;
        EXPECT_EQ(std::ranges::count(Places().Holdings(), patient.GetID(), &Holding::roleID), 0) << now;
        patient.ExitHospital();
    }
}

TEST_F(Pastimes, AllInTheLineGetTheirCanAndPayForIt)
{
    std::vector<Patient*> thirsty;
    for (int count = 0; count < 8; ++count)
        thirsty.push_back(&PatientIn("Role_CokeState"));
    std::set<uint64_t> coins;
    bool somebodyWaited = false;
    // This condition also gathers evidence: every time it is asked it notes whether somebody waits
    // and which coins lie there. Coins picked up between the start and the end of the wait would
    // be missed by one look at the end.
    const auto allDone = [&]
    {
        somebodyWaited |= bool(FindRole(RoleType::Patient, "Coke_Wait"));
        // The object's number goes above the low 16 bits and its count of uses into them, so a
        // coin object that is used again counts as another coin.
        for (const PatientMoneyItem* coin : GameMgr::GetInstance().MoneyParent().AllBelow<PatientMoneyItem>(false))
            coins.insert(coin->Object().Number() << 16 | coin->Object().Uses());
        return !FindRole(RoleType::Patient, "Coke_Buy") && !FindRole(RoleType::Patient, "Coke_Wait");
    };
    // Gives the eight time to take up buying or waiting. Asked too early, the condition could hold
    // because nobody had begun.
    Play(0.5f);
    ASSERT_TRUE(PlayUntil(allDone, 60));
    EXPECT_TRUE(somebodyWaited);
    EXPECT_GE(coins.size(), thirsty.size());
    EXPECT_TRUE(PlayUntil([&] { return ends.size() >= thirsty.size(); }, 90));
}

TEST_F(Pastimes, NobodyChatsThroughAWall)
{
    constexpr float Wall = -9.5f; // between the frog clinic and the passage
    Patient& first = PatientIn("Role_ChatState");
    ASSERT_TRUE(Reaches(first, "ChatStroll"));
    Play(0.1f);
    Patient& second = PatientIn("Role_ChatState");
    // The two stand 1.6 apart in a straight line but on opposite sides of the wall. Nearness alone
    // would let them chat here; the walking distance checked below must be under 2.5 once they do.
    first.Get<NavAgent>()->Warp({Wall - 0.8f, 0, 20});
    second.Get<NavAgent>()->Warp({Wall + 0.8f, 0, 20});
    ASSERT_TRUE(Reaches(first, "Chating"));
    EXPECT_LT(Navigation::PathLength(first.Position(), second.Position()), 2.5f);
}

TEST_F(Pastimes, NobodyStopsInSomebodyElse)
{
    std::vector<const Patient*> crowd;
    // Of the 24, the 16 whose number is not a multiple of three chat and the other 8 stroll.
    for (int count = 0; count < 24; ++count)
        crowd.push_back(&PatientIn(count % 3 ? "Role_ChatState" : "Role_StrollState"));
    int stops = 0, clashes = 0;
    for (int second = 0; second < 60; ++second)
    {
        Play(1);
        std::vector<Vec3> standing;
        // People on their way may pass close by one another; just those who chat or stroll and
        // have come to a halt are compared.
        for (const Patient* patient : crowd)
            if ((IsIn(*patient, "Chating") || IsIn(*patient, "Role_StrollState")) && !patient->GetNavMeshAgent()->IsOnItsWay())
                standing.push_back(patient->Position());
        // Each place also finds itself at distance 0, so a clash needs a count above one. Two
        // people too close add two clashes.
        for (const Vec3 place : standing)
            clashes += std::ranges::count_if(standing, [=](Vec3 other) { return FlatDistance(place, other) < 0.6f; }) > 1;
        stops += int(standing.size());
    }
    // Without enough halts the zero below would prove nothing. The most possible is 24 people
    // times 60 seconds, 1440.
    EXPECT_GT(stops, 150);
    EXPECT_EQ(clashes, 0);
}

TEST_F(Pastimes, AChatEndsForBoth)
{
    // An empty name means no tap: the chat runs to its own end. The number is how many end events
    // the pair must send: one once they have talked, none if broken off on the way there.
    for (const auto& [tappedIn, events] : {std::pair("", 1), {"Chating", 1}, {"MovingChat", 0}})
    {
        Patient& first = PatientIn("Role_ChatState");
        ASSERT_TRUE(Reaches(first, "ChatStroll"));
        Play(0.1f);
        Patient& second = PatientIn("Role_ChatState");
        ASSERT_TRUE(Reaches(first, *tappedIn ? tappedIn : "Chating"));
        ASSERT_EQ(first.GetRoleData()->ChatRole, &second);
        ends.clear();
        if (events)
        {
            ASSERT_TRUE(Reaches(second, "Chating")); // it may have to step aside first
            Play(1);
            const Vec3 between = second.Position() - first.Position();
            // With the line drawn from first to second, the first looks along it and the second
            // against it. A product of 0.9 allows about 26 degrees to either side.
            EXPECT_GT(glm::dot(first.Object().Forward(), glm::normalize(between)), 0.9f);
            EXPECT_LT(glm::dot(second.Object().Forward(), glm::normalize(between)), -0.9f);
        }
        if (*tappedIn)
            first.ClickRole();
        else
            ASSERT_TRUE(Reaches(first, "Think"));
        Play(1);
        // The tap or the natural end concerns the first, yet the second must have let go of its
        // partner within the second played.
        EXPECT_FALSE(second.GetRoleData()->ChatRole) << tappedIn;
        ASSERT_EQ(int(ends.size()), events) << tappedIn;
        if (events)
        {
            // The third value of the event tells whether the chat was broken off: true after a
            // tap, false after its own end.
            EXPECT_EQ(ends[0].Get(2, false), *tappedIn != 0);
        }
        first.ExitHospital();
        second.ExitHospital();
    }
}

TEST_F(Pastimes, WhoChatsShowsMoreThanOneMood)
{
    Patient& first = PatientIn("Role_ChatState");
    ASSERT_TRUE(Reaches(first, "ChatStroll"));
    Play(0.1f);
    PatientIn("Role_ChatState");
    ASSERT_TRUE(Reaches(first, "Chating"));
    std::set<RoleAnimatorState> moods;
    // The comma runs the insert on every check and then answers whether the chat is over, so the
    // set collects each state seen on the way. Thirty seconds is the limit, and reaching it is no
    // failure here.
    PlayUntil([&] { return moods.insert(first.GetAnimator()->GetRoleAnimatorState()), !IsIn(first, "Chating"); }, 30);
    EXPECT_GT(moods.size(), 2u);
}

TEST_F(Pastimes, WhoSeesAGhostRunsAwayAndCalmsDown)
{
    Patient &scared = PatientIn("Role_StrollState"), &ghost = PatientIn("Role_ClickRoleState");
    const Vec3 start(0, 0, 15);
    scared.GetNavMeshAgent()->Agent().Warp(start);
    // The ghost stands one step towards positive x, so running away means a smaller x: at least
    // 1.5 below the start, checked once the patient thinks again.
    ghost.GetNavMeshAgent()->Agent().Warp(start + Vec3(1, 0, 0));
    scared.ChangeScary(ghost);
    Play(0.5f);
    EXPECT_TRUE(RoleTitleMgr::GetInstance().GetRoleTalkTransform(scared));
    ASSERT_TRUE(Reaches(scared, "Think"));
    EXPECT_LT(scared.Position().x, start.x - 1.5f);
    EXPECT_LT(scared.GetNavMeshAgent()->Agent().speed, 4);
}
