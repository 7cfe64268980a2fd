/*
 * Plays the traffic of the hospital: casualties who come by ambulance and stretcher, badly parked
 * cars that pay a fine, and the pole at the parking lot. Each test starts the game, waits for a
 * vehicle or orders one from RoleMgr, and polls roles and scene objects while time runs. Some of
 * the polled lambdas carry state from one poll to the next, such as the last position or the beds
 * seen so far.
 */
#include "game/PlayedGame.h"

#include "core/GameEvent.h"
#include "engine/animation/Animator.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "patients/cars/AwardCar.h"
#include "patients/casualty/Ambulance.h"
#include "roles/RoleMgr.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "roles/points/GameSceneEventTarget.h"

using VehiclesTest = PlayedGame;

// Six in a row, so that ambulance, stretcher, syringe and paddles all come out of their pools again.
TEST_F(VehiclesTest, CasualtiesAreCarriedInTreatedAndWalkOn)
{
    Start();
    Unlock(DepartmentType::Casualty);
    for (int i = 0; i < 6; ++i)
    {
        const std::string picture = "casualty" + std::to_string(i);
        ASSERT_TRUE(PlayUntil([] { return FindRole(RoleType::Stretcher, "Moving"); }, 200)) << i;
        const RoleBase& stretcher = *FindRole(RoleType::Stretcher);
        // Entry 1 of the roles found from the stretcher down; at() throws if there are fewer than
        // two. The reference is used until the casualty walks, long after the stretcher has gone.
        const RoleBase& casualty = *stretcher.Object().AllBelow<RoleBase>().at(1);
        EXPECT_NEAR(stretcher.Position().y, 0.72f, 0.01f);
        EXPECT_EQ(casualty.Get<Animator>()->Action(), RoleAnimatorType::SleepBase) << "it comes out lying";
        Play(1);
        LookAt(stretcher.Position(), 7);
        TakePicture(picture + "a");
        EXPECT_NEAR(casualty.Object().WorldScale().x, 2, 0.01f);
        EXPECT_LT(glm::length(casualty.Object().LocalPosition()), 0.01f) << i;
        // Plays until isOver holds and checks on each poll that the casualty has moved less than
        // 0.6 since the poll before. The first comparison is with its position at the time of the
        // call.
        const auto follow = [&](const std::function<bool()>& isOver)
        {
            // Mutable, because before is the lambda's own copy and is updated on each poll.
            const auto look = [&, before = casualty.Position()]() mutable
            {
                EXPECT_LT(FlatDistance(before, casualty.Position()), 0.6f) << "into bed and out of it is a hop";
                before = casualty.Position();
                return isOver();
            };
            return PlayUntil(look, 60);
        };
        ASSERT_TRUE(follow([] { return !FindRole(RoleType::Stretcher); }));
        // The result is not asserted: this only brings the pictures to the treatment, and the
        // checks follow below.
        PlayUntil([] { return FindRole(RoleType::CasualtyNurse, "Cureing"); }, 60);
        Play(2);
        LookAt(casualty.Position(), 5);
        TakePicture(picture + "b");
        const auto watches = []
        {
            const RoleBase* const nurse = FindRole(RoleType::CasualtyNurse, "Cureing");
            // The nurse is looked up anew each time and may be missing, hence the null check
            // before her clip is read.
            return nurse && nurse->Get<Animator>()->Action() == RoleAnimatorType::Casualty_Cure_Idle;
        };
        EXPECT_TRUE(PlayUntil(watches, 4)) << "her clip is shorter than the treatment, and she must not freeze";
        ASSERT_TRUE(follow([&] { return IsIn(casualty, "Moving"); }));
        EXPECT_NEAR(casualty.Object().WorldScale().x, 2, 0.01f);
        // On its own feet now, at floor height, where the stretcher held it at 0.72.
        EXPECT_NEAR(casualty.Position().y, 0, 0.01f);
    }
}

TEST_F(VehiclesTest, WhoeverComesByAmbulanceIsCountedAtOnce)
{
    Start();
    StopArrivals();
    DepartmentDataMgr::GetInstance().SetDepartmentUnlock(DepartmentType::Casualty); // without the ambulance that comes with it
    DepartmentMgr::GetInstance().UpdataAllDepartmentUnlock();
    DepartmentMgr::GetInstance().UpdateDepartmentDevice(DepartmentType::Casualty);
    RoleMgr& roles = RoleMgr::GetInstance();
    // Leaves exactly one place free: with a maximum of 10 the loop stops at 9, and the ambulance's
    // casualty has to fill the last.
    while (roles.PatientCount() + 1 < roles.GetMaxPatientsCount())
        ASSERT_TRUE(roles.CreateOnePatient());
    Play(0.1f);
    const std::string most = std::to_string(roles.GetMaxPatientsCount());
    EXPECT_EQ(TextOf("UIMoneyGroup", "patient_bg/txt_next"), "Next Patient");
    ASSERT_TRUE(roles.CreateAmbulance(false));
    // A tenth of a second is too short for anybody to be carried in, so the count must come from
    // the ambulance's creation.
    Play(0.1f);
    EXPECT_EQ(TextOf("UIMoneyGroup", "patient_bg/txt_value"), most + "/" + most);
    EXPECT_EQ(TextOf("UIMoneyGroup", "patient_bg/txt_next"), "FULL");
}

TEST_F(VehiclesTest, TheBearersPassTheWaitingNursesOnTheirWayToEveryBed)
{
    Start();
    Unlock(DepartmentType::Casualty);
    Furnish(DepartmentType::Casualty);
    std::vector<Vec3> nurses;
    for (const auto& place : *GameSceneEventTarget::GetInstance()->GetSceneEventPos(SceneEventType::NurseIdle))
        nurses.push_back(place->Pos());
    std::set<int> beds;
    const auto look = [&]
    {
        const RoleBase* const stretcher = FindRole(RoleType::Stretcher, "Moving");
        // The number of beds is looked at only between two stretchers, so the last carry is
        // watched to its end as well.
        if (!stretcher)
            return beds.size() == 3;
        // The second stop on the stretcher's route is the bed; the set keeps each index once.
        beds.insert(stretcher->GetRoleData()->RoleEventBehaviourList.at(1)->Index());
        for (const Vec3 nurse : nurses)
            EXPECT_GT(FlatDistance(stretcher->Position(), nurse), 1.1f);
        return HasFailure();
    };
    EXPECT_TRUE(PlayUntil(look, 200));
}

TEST_F(VehiclesTest, ABadlyParkedCarPaysItsFineOnceAndLeaves)
{
    Start();
    StopArrivals(); // the game brings such a car itself after some cures, and a tap might fine both
    // Multiplied before it is divided, and the fraction is dropped: an average of 7 gives a fine
    // of 10.
    const int fine = DepartmentMgr::GetInstance().GetAllUnlockDepartsAverageCurePayMoney() * 3 / 2;
    const int& gold = PlayerMgr::GetInstance().GetData().gold;
    // Adds up what patients pay meanwhile, so that gold less cures changes by fines alone. If gold
    // goes from 100 to 110 through a cure of 10, the difference stays the same.
    struct Paid : Living
    {
        void OnCoin(const Payload& payload) { cures += payload.Get(0, 0); }
        int cures = 0;
    } paid;
    EventBus::Register(GameEvent::GetCureReward, &paid, &Paid::OnCoin);
    for (int i = 0; i < 14; ++i) // more than there are models and parking places
    {
        ASSERT_TRUE(PlayUntil([] { return GameSceneEventTarget::GetInstance()->HaveParking(); }, 300));
        const AwardCar& parker = *RoleMgr::GetInstance().CreateAwardCar();
        ASSERT_TRUE(PlayUntil([&] { return IsIn(parker, "WaitClick"); }, 60)) << i;
        const SceneObject& car = parker.Object();
        // For unit vectors this means the car stands more than about 8 degrees off the direction
        // of its place.
        EXPECT_LT(glm::dot(car.Forward(), parker.GetRoleData()->GetCurrent()->Orientation()), 0.99f) << "what is wrong with it?";
        if (i == 1) // too early by a frame: its button is not there
            parker.GetRoleAI()->ClickRole();
        LookAt(car.Position(), 10);
        Play(0.2f);
        TakePicture("awardcar");
        // Read after the early click above, so the whole fine must still be to come.
        const int before = gold - paid.cures;
        if (i % 2 == 0) // its button pays as its body does
        {
            Tap(*RoleTitleMgr::GetInstance().GetClickAwardCar(car));
            Play(0.3f);
            EXPECT_EQ(gold - paid.cures - before, fine);
        }
        // On even rounds the button has paid already and these three taps may add nothing; on odd
        // ones they must pay a single fine together.
        for (int taps = 0; taps < 3; ++taps)
            Tap(car);
        EXPECT_EQ(gold - paid.cures - before, fine);
        // The id is copied into the lambda because the role itself is what disappears.
        ASSERT_TRUE(PlayUntil([id = parker.GetID()] { return !RoleMgr::GetInstance().GetRole(id); }, 60));
        EXPECT_FALSE(RoleTitleMgr::GetInstance().GetClickAwardCar(car)) << i;
    }
}

TEST_F(VehiclesTest, ThePoleOfTheParkingLotStaysDownForAPassingAmbulance)
{
    Start();
    DepartmentDataMgr::GetInstance().SetDepartmentUnlock(DepartmentType::Casualty); // without the ambulance that comes with it
    DepartmentMgr::GetInstance().UpdataAllDepartmentUnlock();
    DepartmentMgr::GetInstance().UpdateDepartmentDevice(DepartmentType::Casualty);
    const SceneObject& pole = *World::Find("scene1")->Find("doors/car_park_gate/pole");
    const Ambulance& ambulance = *Ref(RoleMgr::GetInstance().CreateAmbulance(false));
    const auto hasMoved = [&, down = pole.LocalTurn()] { return pole.LocalTurn() != down; };
    // Here running out of time is the success: the pole has kept its first rotation for four
    // seconds.
    EXPECT_FALSE(PlayUntil(hasMoved, 4));
    // Shows that the ambulance really got past the pole, without which the check above would prove
    // nothing.
    EXPECT_GT(ambulance.Position().x, pole.Position().x + 10);
}
