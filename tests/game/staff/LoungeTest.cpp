/*
 * Checks when staff go to rest, how they share the spots of the lounge and how a sleeper gets up
 * again. Energy is set by hand, and a finished task or a new thought then decides about the rest.
 * While somebody rests, her data points to the spot she occupies; the tests rely on this pointer
 * to find the bed and require it to be cleared at the end.
 */
#include "game/staff/StaffedGame.h"

#include "hospital/GameMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "patients/PatientMoneyItem.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "staff/lounge/Rest.h"

#include <algorithm>

class LoungeTest : public StaffedGame
{
protected:
    // Going to rest may lead to a spot that is no bed, so she is sent off and put back until she
    // gets one, at most 50 times. The last second lets her lie down before the test goes on.
    Nurse& Sleeper()
    {
        Nurse& nurse = Member(RoleType::Reception);
        for (int tries = 0; tries < 50; ++tries)
        {
            Put(nurse, "Staff_RestState");
            Play(0.1f);
            if (const auto& spot = nurse.GetNurseData()->RestEventBehaviour;
                spot && spot->GetSceneEventType() == SceneEventType::StaffRestSleep)
                break;
            nurse.GetNurseAI()->ChangeThink();
        }
        EXPECT_TRUE(PlayUntilIn(nurse, "Sleep"));
        Play(1);
        return nurse;
    }
};

TEST_F(LoungeTest, EnergyDecidesWhoRests)
{
    Open({});
    Nurse& nurse = Member(RoleType::Reception);
    int& energy = nurse.GetNurseData()->Physical;
    energy = 3;
    EXPECT_FALSE(nurse.GetNurseAI()->SubtractPhysical(5)) << "there is no lounge";
    // The task is charged even without a lounge and may take the energy below zero: 3 - 5 = -2.
    EXPECT_EQ(energy, -2);

    Unlock(Lounge);
    struct Case
    {
        int energy;
        bool afterATask, rests;
    };
    // After a task the limit is 10: 15 - 5 = 10 keeps her at work, 14 - 5 = 9 sends her to rest.
    // When she merely thinks about what to do next it is 30, so 29 rests and 30 does not.
    for (const Case& c : {Case{15, true, false}, {14, true, true}, {30, false, false}, {29, false, true}})
    {
        // Brings her back to work first, or the rest of the case before would count for this one.
        nurse.GetNurseAI()->ChangeWorking();
        Play(0.2f);
        energy = c.energy;
        if (c.afterATask)
            nurse.GetNurseAI()->SubtractPhysical(5);
        else
            nurse.GetNurseAI()->ChangeThink();
        EXPECT_EQ(PlayUntilIn(nurse, "Staff_RestState", 0.1f), c.rests) << c.energy;
    }
}

// The lounge as it is first opened has a spot for each of the four.
TEST_F(LoungeTest, FourRestAtATimeAndEverybodyHasATurn)
{
    Open({Lounge, Frog, Zombie, Pharmacy, Dining});
    std::vector<Nurse*> tired;
    for (const auto& [id, role] : RoleMgr::GetInstance().GetAllRoles())
        if (Nurse* const nurse = role->Get<Nurse>(); nurse && nurse->GetRoleType() != RoleType::Dean)
        {
            nurse->GetNurseData()->Physical = 0;
            tired.push_back(nurse);
        }
    ASSERT_GT(tired.size(), 6u);
    const Heard praise(GameEvent::HappyChanged);

    int most = 0;
    // Called once for each second played, as it does more than ask: it records how many spots are
    // in use and nudges everybody who idles.
    const auto allRested = [&]
    {
        most = std::max(most, RestMgr::GetInstance().GetUseingCount());
        for (Nurse* nurse : tired)
            nurse->CallWork(-1); // whoever idles thinks again; whoever rests is deaf
        return std::ranges::all_of(tired, [](Nurse* nurse) { return nurse->GetNurseData()->Physical >= 100; });
    };
    for (int seconds = 0; seconds < 240 && !allRested(); ++seconds)
        Play(1);
    EXPECT_TRUE(allRested());
    // Exactly four: fewer would mean that a spot was never used, more that one was shared.
    EXPECT_EQ(most, 4);
    EXPECT_EQ(RestMgr::GetInstance().GetUseingCount(), 0);
    EXPECT_GE(std::ranges::count_if(praise, [](const Payload& change) { return change.Get(0, 0) >= 30; }), int(tired.size()));
}

TEST_F(LoungeTest, ASleeperGetsUpBesideTheBedHoweverTheNapEnds)
{
    Open({Lounge});
    for (int nap = 0; nap < 12; ++nap) // one in three leaves a coin
    {
        const bool isWoken = nap % 2;
        Nurse& nurse = Sleeper();
        // Copied now, because the pointer to the spot must be empty once she is up.
        const Vec3 bedside = nurse.GetNurseData()->RestEventBehaviour->Pos();
        ASSERT_GT(nurse.Position().y, 0.3f);
        nurse.GetNurseData()->Physical = 0;
        // The levels 5 and 6 alternate with the naps, so the bed under her is exchanged each time.
        Furnish(Lounge, isWoken ? 6 : 5); // a new bed under her
        if (isWoken)
            nurse.GetNurseAI()->ChangeThink();
        ASSERT_TRUE(PlayUntil([&] { return !IsIn(nurse, "Staff_RestState"); }, 10));
        // This distance includes the height, so standing beside the bed but still at the level of
        // the mattress would fail.
        EXPECT_TRUE(PlayUntil([&] { return glm::distance(nurse.Position(), bedside) < 0.1f; }, 0.5f));
        EXPECT_FALSE(nurse.GetNurseData()->RestEventBehaviour) << "or her next rest would free a colleague's bed";
        EXPECT_FALSE(RoleTitleMgr::GetInstance().GetRoleTalkTransform(nurse));
        EXPECT_TRUE(PlayUntil([&] { return FlatDistance(nurse.Position(), bedside) > 2; }, 10));
        // Her energy was set to 0 in her sleep and must be full even when she was woken early.
        EXPECT_GE(nurse.GetNurseData()->Physical, 100);
        Play(1); // the coin has fallen
        for (const PatientMoneyItem* coin : GameMgr::GetInstance().MoneyParent().AllBelow<PatientMoneyItem>(false))
        {
            const Vec3 place = coin->Object().Position();
            // A coin passes if it lies on the floor or is more than 3 away, where it cannot come
            // from this bed.
            EXPECT_TRUE(place.y < 0.1f || FlatDistance(place, bedside) > 3) << "it floats where she slept";
        }
    }
}
