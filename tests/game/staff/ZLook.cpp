/*
 * Takes series of pictures of staff at work, at rest and at table, for a person to look at, and
 * runs a long random game that prints statistics. Most tests open and furnish rooms, push a member
 * into a state where needed, and let At wait for an animation clip before Row and Shot take the
 * pictures. Few things are asserted, as many waits go on to the picture even if they time out.
 * Full and Soak read environment variables for the hospital's level and the random seed.
 */
#include "game/staff/StaffedGame.h"
#include "hospital/departments/DepartmentMgr.h"
#include "roles/idle/ChatMgr.h"
#include "staff/dean/Scolding.h"
#include "staff/desks/Doctor.h"
#include "staff/dining/DiningMgr.h"
using enum RoleAnimatorState;
struct ZLook : StaffedGame
{
    int n = 0;
    // Aims 0.8 above the given point, so that a figure's body and not its feet is in the middle.
    // The number n runs on through the whole test, so rows that share a name do not overwrite each
    // other: "d_00", "d_01" and so on.
    void Shot(const char* name, Vec3 at, float size = 5)
    {
        LookAt(at + Vec3(0, 0.8f, 0), size);
        char b[99];
        sprintf(b, "%s_%02d", name, n++);
        TakePicture(b);
    }
    // Asks for the position again before each picture, so somebody who walks stays in view. The
    // gap is also played after the last picture, which moves the game on for the next row.
    void Row(const char* name, const RoleBase& who, int count, float gap, float size = 5)
    {
        for (int i = 0; i < count; ++i)
        {
            Shot(name, who.Position(), size);
            Play(gap);
        }
    }
    // Waits up to 400 seconds for the clip. If it does not come, the test is marked as failed but
    // the pictures are still taken. The 0.2 seconds let the new clip get under way.
    void At(const char* name, const RoleBase& who, RoleAnimatorState s, int count, float gap, float size = 5)
    {
        EXPECT_TRUE(PlayUntil([&] { return Shows(who, s); }, 400)) << name << int(s);
        Play(0.2f);
        Row(name, who, count, gap, size);
    }
};
TEST_F(ZLook, Dining)
{
    Open({Dining});
    Furnish(Dining);
    Nurse &diner = Member(RoleType::Reception), &cook = Member(RoleType::Cook), &waiter = Member(RoleType::Waiter);
    // Two eaters are sent to the dining room by hand, so that cook and waiter have orders without
    // waiting for anyone to get hungry.
    Put(diner, "Role_EatState");
    Put(Member(RoleType::Doctor), "Role_EatState");
    At("d", cook, Ani_Cooking, 3, 0.5f);
    PlayUntil([&] { return cook.GetNurseData()->IsHaveFood; }, 9);
    Play(0.2f);
    Row("d", cook, 2, 0.3f);
    At("d", cook, Ani_ThrowCoke, 5, 0.25f);
    At("d", waiter, Ani_ThrowCoke, 5, 0.25f);
    Row("d", waiter, 3, 0.7f);
    At("d", waiter, Ani_GiveBack, 4, 0.25f);
    Row("d", waiter, 2, 1);
    Shot("all", {20, 0, 35}, 11);
}
TEST_F(ZLook, Lounge)
{
    Open({Lounge, Frog, Zombie});
    Furnish(Lounge);
    HireAll(CosPlay);
    HireAll(Frog);
    // With no strength left, doctors and nurses have a reason to go to the lounge.
    for (auto t : {RoleType::Doctor, RoleType::Nurse})
        for (const auto& [id, role] : RoleMgr::GetInstance().GetRoles(t))
            role->Get<NurseData>()->Physical = 0;
    for (const char* s : {"Sleep_State", "Play_State", "Computer_State"})
    {
        RoleBase* who = nullptr;
        // Up to 30 rounds of 30 seconds, 900 in all, for each kind of rest. Each round tires one
        // nurse again, as those who have rested would otherwise not come back. The condition
        // itself sets who, and leaves it null when nobody is found.
        for (int i = 0; i < 30 && !who; ++i)
        {
            Member(RoleType::Nurse).GetNurseData()->Physical = 0;
            PlayUntil(
                [&]
                {
                    for (auto t : {RoleType::Doctor, RoleType::Nurse})
                        if ((who = FindRole(t, s)))
                            return true;
                    return false;
                },
                30);
        }
        ASSERT_TRUE(who);
        Play(0.3f);
        Row("l", *who, 6, 1.7f);
    }
}
TEST_F(ZLook, Dean)
{
    Open({DeanOffice});
    Furnish(DeanOffice);
    Nurse& dean = Member(RoleType::Dean);
    for (auto s : {Ani_SitCallPhone, Ani_Book, Ani_DrinkWater, Ani_Take})
        At("n", dean, s, 2, 0.5f);
    At("n", dean, Ani_Shout, 6, 0.4f);
    PlayUntil([&] { return IsIn(dean, "Sofa") && Shows(dean, Ani_DefaultSit); }, 900);
    Play(0.5f);
    Row("n", dean, 1, 1);
    Put(Member(RoleType::Reception), "Role_ChatState");
    // Somebody has to be chatting before the dean is sent to find staff to scold.
    PlayUntil([] { return ChatMgr::GetInstance().IsHaveChatStaff(); }, 300);
    Put(dean, "Dean_FindStaffScolded_State");
    At("n", dean, Ani_ChaoJia, 3, 0.5f);
}
TEST_F(ZLook, Desks)
{
    // Uses Start and not Open, whose timer would send home the patients that the desks are there
    // to serve.
    Start();
    Unlock(Frog);
    HireAll(CosPlay);
    Unlock(Pharmacy);
    Unlock(Ward);
    Furnish(Pharmacy);
    Play(1);
    At("k", Member(RoleType::Reception), Ani_JieDai, 3, 0.4f);
    At("k", Member(RoleType::Doctor), Ani_DoctorSitNote, 2, 0.4f);
    At("k", Member(RoleType::Doctor), Ani_DoctorSitTalk, 1, 0.4f);
    At("k", Member(RoleType::Nurse), Ani_Operate, 2, 0.4f);
    At("k", *RoleMgr::GetInstance().GetDepartmentTypeCureDoctor(Frog), Ani_KISS, 6, 0.3f);
    At("k", Member(RoleType::PharmacyNurse), Ani_Take, 2, 0.4f);
    At("k", Member(RoleType::PharmacyNurse), Ani_Move, 1, 0.1f);
    At("k", Member(RoleType::PharmacyNurse), Ani_GiveBack, 5, 0.4f);
    At("k", Member(RoleType::WardNurse), Ani_Notebook, 2, 1.5f);
}

TEST_F(ZLook, Bench)
{
    Start();
    Grow();
    Play(1);
    for (auto d : {CosPlay, Frog, Zombie, BigHead, Poor})
        At("b", *RoleMgr::GetInstance().GetDepartmentTypeNurse(d, 1), Ani_Operate, 1, 0.1f, 9);
    At("b", Member(RoleType::WardNurse), Ani_Notebook, 1, 1.5f, 7);
    At("b", Member(RoleType::RecoveryNurse), Ani_Notebook, 1, 1.5f, 7);
}
TEST_F(ZLook, Full)
{
    Start();
    // LV chooses how far the hospital is grown, 1 if it is not set.
    Grow(getenv("LV") ? atoi(getenv("LV")) : 1);
    Play(1);
    for (int i = 0; i < 6; ++i)
    {
        PlayUntil(
            [] { return DiningMgr::GetInstance().GetOrders().Count() > 3 && FindRole(RoleType::Patient, "EatingState"); }, 200);
        Play(1);
        Shot("f", {21, 0, 34.5}, 11);
        Play(5);
    }
}

#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/FurnitureConfigDataMgr.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include <random>
TEST_F(ZLook, Soak)
{
    // SEED must be set, since it is read without a fallback. Seed 1 plays a grown hospital left to
    // itself, while higher seeds unlock, staff, furnish and click at random.
    const int seed = atoi(getenv("SEED"));
    Start({.seed = uint64_t(seed)});
    std::mt19937 r(seed);
    if (seed == 1)
        Grow();
    std::map<std::string, int> entered;
    std::map<int, std::string> last;
    std::set<std::string> spots;
    std::map<int, int> since;
    std::map<std::string, int> longest;
    int frame = 0, shoutWalk = 0;
    const Heard cures(GameEvent::CurePatient), meals(GameEvent::RoleStartEatFood);
    const auto all = DepartmentDataMgr::GetInstance().GetAllDepartmentTypes();
    // 1440 steps of 5 seconds are two hours of play, so step 720 ends the first.
    for (int step = 0; step < 1440; ++step)
    {
        if (step == 720)
            printf("first hour: %zu cures %zu meals\n", cures.size(), meals.size());
        if (auto d = *std::next(all.begin(), r() % all.size()); seed > 1 && d != GuardRoom)
        {
            Unlock(d);
            auto& staff = StaffConfigDataMgr::GetInstance();
            // A department without staff is passed over, as the remainder by zero below would be
            // undefined.
            if (int n = staff.GetDepartmentAllRoleCount(d))
                DepartmentMgr::GetInstance().DepartmentRoleTypeSetWork(d, staff.GetDepartmentRoleIdToIndex(d, r() % n));
            if (r() % 8 == 0)
                Furnish(d, 1 + step / 150);
            auto& roles = RoleMgr::GetInstance().GetAllRoles();
            for (int i = 0; i < 4; ++i)
                std::next(roles.begin(), r() % roles.Count())->second->ClickRole();
        }
        // The condition returns false throughout, so the full 5 seconds are played and it serves
        // as a hook that looks at every role each time it is asked.
        PlayUntil(
            [&]
            {
                ++frame;
                for (auto& [id, role] : RoleMgr::GetInstance().GetAllRoles())
                    if (auto* d = role->Get<NurseData>())
                    {
                        auto s = role->GetRoleAI()->RootState().CurrentPath();
                        if (Shows(*role, Ani_Shout) && role->GetNavMeshAgent()->IsOnItsWay())
                            ++shoutWalk;
                        // A role seen for the first time has an empty last state, so its first
                        // state counts as entered too. Someone who enters at frame 100 and is
                        // still there at 250 brings longest to at least 150, printed as 5 seconds.
                        if (last[id] != s)
                        {
                            last[id] = s;
                            ++entered[s];
                            since[id] = frame;
                        }
                        longest[s] = std::max(longest[s], frame - since[id]);
                        if (d->RestEventBehaviour)
                            spots.insert(d->RestEventBehaviour->Object().Name());
                    }
                for (auto& [id, o] : DiningMgr::GetInstance().GetOrders())
                    spots.insert(o.EatRoleEventBehaviour->Object().Name());
                return false;
            },
            5);
    }
    printf("%zu cures %zu meals %zu spots shoutwalk %d\n", cures.size(), meals.size(), spots.size(), shoutWalk);
    if (seed < 3)
        for (auto& [s, c] : entered)
            if (s.find("Role_") != 0 || longest[s] > 3000)
                printf("%6d %5ds %s\n", c, longest[s] / 30, s.c_str());
}
