/*
 * Follows a meal from the order through cook, pass and waiter to the table and the payment.
 * DiningMgr holds the orders, and cooks and waiters take them from it. The tests interrupt this
 * chain by promotions, by diners who leave and by a lack of seats, and then look for what may be
 * left over: plates in the scene, open orders, energy spent or coins paid. One test calls the
 * manager directly, to fix the order of events exactly.
 */
#include "game/staff/StaffedGame.h"

#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/PowerUpMgr.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include "staff/dining/DiningMgr.h"
#include "staff/dining/Waiter.h"

#include <algorithm>

class DiningTest : public StaffedGame
{
protected:
    // Counts the active objects of this name in the whole scene. The walk is a std::function
    // because a lambda cannot call itself by name, and it goes below inactive objects as well.
    static int Shown(std::string_view prop)
    {
        const std::function<int(const SceneObject&)> count = [&](const SceneObject& object)
        {
            int below = object.IsActive() && object.Name() == prop;
            for (const SceneObject* child : object.Children())
                below += count(*child);
            return below;
        };
        int all = 0;
        for (const SceneObject* root : World::Roots())
            all += count(*root);
        return all;
    }
    static int Plates() { return Shown("PanZi_R"); }
    // A meal is recognised by its amount alone, so another reward of exactly the same amount would
    // be counted with it.
    static int Paid(const Heard& coins, int price)
    {
        return int(std::ranges::count_if(coins, [&](const Payload& coin) { return coin.Get(0, 0) == price; }));
    }
    static int Price() { return int(DepartmentMgr::GetInstance().GetDepartmentPayMoney(Dining)); }
};

// Slots 1 and 3 without 2, more diners than cooks, and promotions all the while.
TEST_F(DiningTest, EveryDinerIsServedOnceAndPays)
{
    Open({Dining, Frog, Zombie});
    Furnish(Dining);
    const auto hireOrPromote = [](RoleType role)
    {
        DepartmentMgr::GetInstance().DepartmentRoleTypeSetWork(
            Dining, StaffConfigDataMgr::GetInstance().GetStaffID(Dining, role, 1, 3));
    };
    hireOrPromote(RoleType::Cook);
    hireOrPromote(RoleType::Waiter);
    // Both listeners must exist before the first diner is sent to eat, or early events would be
    // missed.
    const Heard served(GameEvent::RoleStartEatFood), coins(GameEvent::GetCureReward);
    std::vector<RoleBase*> diners;
    for (const RoleType type : {RoleType::Doctor, RoleType::Nurse, RoleType::Reception})
        for (const auto& [id, role] : RoleMgr::GetInstance().GetRoles(type))
        {
            diners.push_back(role.Get());
            Put(*role, "Role_EatState");
        }

    ASSERT_TRUE(PlayUntil([] { return Member(RoleType::Waiter, 3).GetNurseData()->IsHaveFood; }, 90));
    // Promoted with the dish in his hands, and the cook right after him; neither may lose the
    // order or serve it twice.
    hireOrPromote(RoleType::Waiter);
    hireOrPromote(RoleType::Cook);
    ASSERT_TRUE(PlayUntil([&] { return std::ranges::none_of(diners, [](auto* diner) { return IsIn(*diner, "Eat"); }); }, 120));
    Play(11);
    for (const RoleBase* diner : diners)
        EXPECT_EQ(std::ranges::count_if(served, [&](const Payload& dish) { return dish.Object<RoleBase>(0) == diner; }), 1);
    // At least, not exactly, because other visitors may eat and pay during the same time.
    EXPECT_GE(Paid(coins, Price()), int(diners.size()));
}

TEST_F(DiningTest, ADinerMayLeaveAtAnyMoment)
{
    using enum RoleAnimatorState;
    Open({Dining});
    Nurse &diner = Member(RoleType::Reception), &cook = Member(RoleType::Cook), &waiter = Member(RoleType::Waiter);
    // The moments follow the dish from the diner's walk to the eating. Each has its own test for
    // having come, and the diner leaves as soon as it succeeds.
    const std::pair<const char*, std::function<bool()>> moments[] = {
        {"on the way", [&] { return IsIn(diner, "Role_Eat_MoveState"); }},
        {"in the pan", [&] { return Shows(cook, Ani_Cooking); }},
        {"carried to the pass", [&] { return cook.GetNurseData()->IsHaveFood; }},
        {"being set down", [&] { return IsIn(cook, "Cooking") && Shows(cook, Ani_ThrowCoke); }},
        {"on the pass", [&] { return DiningMgr::GetInstance().IsWaitGetFood(); }},
        {"being picked up", [&] { return IsIn(waiter, "GetFood") && Shows(waiter, Ani_ThrowCoke); }},
        {"carried to the table", [&] { return waiter.GetNurseData()->IsHaveFood; }},
        {"being served", [&] { return Shows(waiter, Ani_GiveBack); }},
        {"being eaten", [&] { return Shows(diner, Ani_Eat); }},
    };
    const Heard coins(GameEvent::GetCureReward);
    for (const auto& [name, hasCome] : moments)
    {
        SCOPED_TRACE(name);
        Put(diner, "Role_EatState");
        ASSERT_TRUE(PlayUntil(hasCome, 90));
        // The energy of both is added up before the diner leaves. An order that is dropped must
        // cost neither of them anything, even if a clip ends late.
        const int energy = cook.GetNurseData()->Physical + waiter.GetNurseData()->Physical;
        diner.GetNurseAI()->ChangeThink();
        Play(0.2f);
        EXPECT_FALSE(DiningMgr::GetInstance().IsHaveRoleEat());
        // The plates and the cook's prop must be gone 0.2 seconds after the diner gets up,
        // wherever the dish was.
        EXPECT_EQ(Plates() + Shown("Cook_R"), 0);
        Play(6); // longer than any clip's end can be late
        EXPECT_EQ(Plates(), 0);
        EXPECT_EQ(cook.GetNurseData()->Physical + waiter.GetNurseData()->Physical, energy);
    }
    Play(11);
    // Nine meals were broken off, the last one during the eating, and none may be paid for, not
    // even after a further wait.
    EXPECT_EQ(Paid(coins, Price()), 0);

    Put(diner, "Role_EatState");
    ASSERT_TRUE(PlayUntilIn(diner, "Role_Eat_EatingState", 90));
    EXPECT_EQ(Plates(), 1);
    Play(16);
    // The counter-check: one meal left in peace brings one payment, so the zero above is not due
    // to a price that is not recognised.
    EXPECT_EQ(Paid(coins, Price()), 1);
}

TEST_F(DiningTest, ANewcomerIsNotServedBeforeThoseWhoWait)
{
    Open({Dining});
    HireAll(CosPlay);
    DiningMgr& hall = DiningMgr::GetInstance();
    RoleBase &gone = *FindRole(RoleType::Doctor), &waiting = *FindRole(RoleType::Nurse), &newcomer = Member(RoleType::Reception);
    hall.GetEatFootEvent(gone);
    hall.GetEatFootEvent(waiting);
    // Leaving frees a place ahead of the one who waits. The newcomer may get it, but must not move
    // forward in the queue with it.
    hall.RecycleEatFootEvent(gone);
    hall.GetEatFootEvent(newcomer);
    hall.RoleSitWait(waiting);
    hall.RoleSitWait(newcomer);

    Cook& cook = *Member(RoleType::Cook).Get<Cook>();
    hall.StartCooking(cook);
    EXPECT_TRUE(hall.GetOrders().Find(waiting.GetID())->cook);
    // Both dishes are finished before the waiter asks, so that he has a choice and must take the
    // one of the diner who waited longer. No time is played here, so nobody else can take an order
    // in between.
    hall.CookingFinish(cook, nullptr);
    hall.StartCooking(cook);
    hall.CookingFinish(cook, nullptr);
    hall.StartGetFoot(*Member(RoleType::Waiter).Get<Waiter>());
    EXPECT_TRUE(hall.GetOrders().Find(waiting.GetID())->Waiter);
}

TEST_F(DiningTest, NobodyEatsWithoutAFreeSeat)
{
    Open({});
    HireAll(CosPlay);
    Play(0.2f);
    Nurse& late = Member(RoleType::Reception);
    for (const bool isOpen : {false, true})
    {
        if (isOpen)
        {
            Unlock(Dining); // with one table for two
            Put(Member(RoleType::Doctor), "Role_EatState");
            Put(Member(RoleType::Nurse), "Role_EatState");
        }
        Put(late, "Role_EatState");
        Play(0.5f);
        EXPECT_FALSE(IsIn(late, "Role_EatState"));
        // The one who is turned away must leave no order behind: with the room closed there are
        // none, and with both seats taken just the two of those who sit.
        EXPECT_EQ(DiningMgr::GetInstance().GetOrders().Count(), isOpen ? 2u : 0u);
    }
}

TEST_F(DiningTest, WaitersGetQuickerUpToALimit)
{
    Open({Dining});
    const NavAgent& legs = Member(RoleType::Waiter).GetNavMeshAgent()->Agent();
    for (const auto& [more, speed] : {std::pair{50.f, 3.f}, {150.f, 5.f}})
    {
        PowerUpMgr::GetInstance().SetDepartmentPowerUp(Dining, PowerUpType::AddWaiterMoveSpeed, more);
        // The value is stored first and then announced. The waiter's agent is read straight
        // afterwards, so it must be adjusted while the event is being sent.
        Send<GameEvent::UpdateDepartmentPowerUp>(Dining, PowerUpType::AddWaiterMoveSpeed, more);
        EXPECT_FLOAT_EQ(legs.speed, speed);
        // Acceleration grows with the speed, 30 at speed 3 and 50 at speed 5, so a quicker waiter
        // gets going in the same time.
        EXPECT_FLOAT_EQ(legs.acceleration, 10 * speed);
    }
}
