/*
 * Follows the dean through his two ways of scolding, staff who are sent to him and idlers he seeks
 * out himself, and through the pastimes of his office. The tests put people into a state, wait
 * until the manager or the chat partner shows that a pair was formed, and then end the scene in
 * different ways. Each ending must release the dean and take away his angry sign.
 */
#include "game/staff/StaffedGame.h"

#include "core/ResourceMgr.h"
#include "roles/idle/ChatMgr.h"
#include "staff/dean/Dean.h"
#include "staff/dean/Scolding.h"

using enum RoleAnimatorState;

class DeanTest : public StaffedGame
{
protected:
    static bool IsFree() { return StaffScoldedMgr::GetInstance().IsStaffCanScolded(); }
};

TEST_F(DeanTest, OneIsScoldedAtATimeUntilWorkCalls)
{
    Open({DeanOffice});
    Nurse &dean = Member(RoleType::Dean), &first = Member(RoleType::Reception), &second = Member(RoleType::Doctor);

    // The dean of the collection's page must not take the real one's place.
    const auto* const row = dean.GetNurseData()->StaffCell;
    SceneObject& figure = *ResourceMgr::GetInstance().LoadPrefabFromRes(ResourceMgr::RoleResPath + row->model);
    // A second Dean component is set up while the real one is on duty. Had it taken his place, the
    // anger checked below would appear on the figure.
    figure.GetOrAdd<Dean>().Init(-1, dean.GetNurseData()->ConfigID, Unkown);

    for (const bool isCalledBack : {false, true})
    {
        do // he may be just setting off, and then has no time
        {
            ASSERT_TRUE(PlayUntil(IsFree, 120));
            Put(first, "Staff_Scolded_State");
            Put(second, "Staff_Scolded_State");
            Play(0.1f);
        } while (!StaffScoldedMgr::GetInstance().IsScoldedIng());
        ASSERT_TRUE(PlayUntil([&] { return dean.IsShowAngry(); }, 60));
        EXPECT_TRUE(Shows(dean, Ani_Shout));
        // Two bools that differ mean that exactly one of the two is being scolded. Which one is
        // left open, so the culprit is looked up afterwards.
        EXPECT_NE(IsIn(first, "Scolded"), IsIn(second, "Scolded"));
        Nurse& culprit = IsIn(first, "Scolded") ? first : second;
        EXPECT_TRUE(Shows(culprit, Ani_Daoqian));
        EXPECT_FALSE(figure.Get<Dean>()->IsShowAngry());

        // Left alone, the scolding still goes on after 9.5 seconds and is over by 11.2. A call
        // after 2 seconds must end it within the same 1.7.
        Play(isCalledBack ? 2 : 9.5f);
        EXPECT_TRUE(IsIn(culprit, "Scolded"));
        if (isCalledBack)
            culprit.CallWork(1);
        EXPECT_TRUE(PlayUntil([&] { return !IsIn(dean, "Dean_StaffScolded_State"); }, 1.7f));
        EXPECT_FALSE(dean.IsShowAngry());
    }
}

TEST_F(DeanTest, AQuarrelEndsForBothWhoeverEndsIt)
{
    Open({DeanOffice});
    Nurse& dean = Member(RoleType::Dean);
    for (const char* ending : {"by itself", "called on the way", "called while he shouts"})
    {
        SCOPED_TRACE(ending);
        // The partner is set once the dean has found an idler, so the loop repeats until there is
        // one to dereference below.
        while (!dean.GetRoleData()->ChatRole) // two who idle may find each other first
        {
            ASSERT_TRUE(PlayUntil([] { return IsFree() && ChatMgr::GetInstance().IsHaveChatStaff(); }, 600));
            Put(dean, "Dean_FindStaffScolded_State");
            Play(0.2f);
        }
        Nurse& idler = *dean.GetRoleData()->ChatRole->Get<Nurse>();
        // The string object makes this compare text; two char pointers would compare addresses.
        // Skipping the wait lets the call arrive before the quarrel has begun.
        if (ending != std::string("called on the way"))
        {
            ASSERT_TRUE(PlayUntil([&] { return Shows(dean, Ani_ChaoJia) && Shows(idler, Ani_Daoqian); }, 60));
            EXPECT_TRUE(dean.IsShowAngry());
        }
        if (ending != std::string("by itself"))
            idler.CallWork(-1);
        // The limit is chosen after the call: 25 seconds if the idler is still in the chat, 1 if
        // he has already left it.
        EXPECT_TRUE(PlayUntil([&] { return !IsIn(dean, "FindStaffScolded"); }, IsIn(idler, "Chat") ? 25 : 1));
        EXPECT_FALSE(dean.IsShowAngry());
        // He may have found another partner by now, so only the dean is ruled out.
        EXPECT_NE(idler.GetRoleData()->ChatRole, &dean);
    }
}

TEST_F(DeanTest, HeUsesHisWholeOffice)
{
    Open({DeanOffice});
    Furnish(DeanOffice);
    const Nurse& dean = Member(RoleType::Dean);
    std::set unseen{Ani_SitCallPhone, Ani_Book, Ani_DefaultSit, Ani_DrinkWater, Ani_Take, Ani_Shout};
    // Strikes the current pose off the set at each check and then asks whether it is empty, so the
    // poses may come in whatever order chance brings.
    EXPECT_TRUE(PlayUntil([&] { return unseen.erase(dean.GetAnimator()->GetRoleAnimatorState()), unseen.empty(); }, 1500));
}
