#include "game/PlayedGame.h"

#include "core/GameEvent.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "patients/casualty/CasualtyMgr.h"
#include "roles/RoleAI.h"
#include "roles/RoleMgr.h"

using VehiclesTest = PlayedGame;

// Six in a row, so that ambulance, stretcher, syringe and paddles all come out of their pools again.
TEST_F(VehiclesTest, CasualtiesAreCarriedInTreatedAndWalkOn)
{
    Start();
    Send<GameEvent::PauseCreatePatient>();
    Unlock(DepartmentType::Casualty);
    const auto isIn = [](const RoleBase& role, const char* state)
    { return role.GetRoleAI()->RootState().CurrentPath().find(state) != std::string::npos; };
    for (int i = 0; i < 6; ++i)
    {
        const std::string picture = "casualty" + std::to_string(i);
        ASSERT_TRUE(PlayUntil([] { return FindRole(RoleType::Stretcher, "Moving"); }, 200)) << i;
        const RoleBase& stretcher = *FindRole(RoleType::Stretcher);
        const RoleBase& casualty = *stretcher.Object().AllBelow<RoleBase>().at(1);
        EXPECT_NEAR(stretcher.Position().y, 0.72f, 0.01f);
        Play(1);
        LookAt(stretcher.Position(), 7);
        TakePicture(picture + "a");
        EXPECT_NEAR(casualty.Object().WorldScale().x, 2, 0.01f);
        ASSERT_TRUE(PlayUntil([] { return !FindRole(RoleType::Stretcher); }, 60));
        PlayUntil([] { return FindRole(RoleType::CasualtyNurse, "Cureing"); }, 60);
        Play(2);
        LookAt(casualty.Position(), 5);
        TakePicture(picture + "b");
        ASSERT_TRUE(PlayUntil([&] { return isIn(casualty, "Moving"); }, 60));
        EXPECT_NEAR(casualty.Object().WorldScale().x, 2, 0.01f);
        EXPECT_NEAR(casualty.Position().y, 0, 0.01f);
    }
}

TEST_F(VehiclesTest, ABadlyParkedCarPaysItsFineOnceAndLeaves)
{
    Start();
    Send<GameEvent::PauseCreatePatient>();
    const int fine = DepartmentMgr::GetInstance().GetAllUnlockDepartsAverageCurePayMoney() * 3 / 2;
    const int& gold = PlayerMgr::GetInstance().GetData().gold;
    for (int i = 0; i < 14; ++i) // more than there are models and parking places
    {
        RoleMgr::GetInstance().TryCreateAwardCar(true);
        ASSERT_TRUE(PlayUntil([] { return FindRole(RoleType::AwardCar, "WaitClick"); }, 60)) << i;
        const SceneObject& car = FindRole(RoleType::AwardCar)->Object();
        LookAt(car.Position(), 10);
        Play(0.2f);
        TakePicture("awardcar");
        const int before = gold;
        for (int taps = 0; taps < 3; ++taps)
            Tap(car);
        EXPECT_EQ(gold - before, fine);
        ASSERT_TRUE(PlayUntil([] { return !FindRole(RoleType::AwardCar); }, 60));
    }
}
