/*
 * Plays the hospital with its cleaners and checks that sweeping and repairing get finished
 * whatever comes between. Breakdowns are reported through the department records, the cleaners'
 * state machines take them up over simulated time, and the tests wait for named states before they
 * interfere. Besides the finished work they check what must be given back afterwards: tools in
 * hand, cleaners counted at a machine, a borrowed walking speed.
 */
#include "game/PlayedGame.h"

#include "core/GameEvent.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "roles/RoleAI.h"
#include "roles/RoleAnimator.h"
#include "roles/RoleMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "staff/cleaners/Cleaner.h"
#include "staff/scores/TrashMgr.h"

using enum DepartmentType;

namespace
{
class CleanersTest : public PlayedGame
{
protected:
    CleanersTest() { Start(); }
    // Takes a pointer to one of the bool flags and adds it up over the cleaners, true counting as
    // 1. Zero after a job means that the tool has been put away by everybody.
    static int CleanersWith(bool CleanerData::*tool)
    {
        int count = 0;
        for (const auto& [id, role] : RoleMgr::GetInstance().GetRoles(RoleType::Cleaners))
            count += role->Get<CleanerData>()->*tool;
        return count;
    }
};
} // namespace

TEST_F(CleanersTest, TrashIsSweptAlsoWhenThePlayerOrABreakdownComesBetween)
{
    TrashMgr& trash = TrashMgr::GetInstance();
    Send<GameEvent::GuideCreateTrash>();
    ASSERT_EQ(trash.GetTrashCount(), 3);
    ASSERT_TRUE(PlayUntil([] { return FindRole(RoleType::Cleaners, "FindTrash"); }, 120));
    Play(0.5f);
    // The player clicks the very piece the cleaner is walking to, so he has to cope with losing
    // his target.
    FindRole(RoleType::Cleaners)->Get<CleanerData>()->GetTrashItem()->Click();
    ASSERT_TRUE(PlayUntil([] { return FindRole(RoleType::Cleaners, "Sweeping"); }, 120));
    Play(1);
    LookAt(FindRole(RoleType::Cleaners)->Position(), 6);
    TakePicture("sweep");
    DepartmentDataMgr::GetInstance().SetDepartmentDeviceError(CosPlay);
    // No time passes after the breakdown is reported, so the sweeper must let go of his piece
    // within that call for it to count as unattended.
    EXPECT_EQ(trash.GetNoCleanerTrashCount(), 2);
    EXPECT_TRUE(PlayUntil([&] { return trash.GetTrashCount() == 0; }, 300));
    EXPECT_TRUE(PlayUntil([] { return CleanersWith(&CleanerData::IsHaveBesom) == 0; }, 60));
}

TEST_F(CleanersTest, ThreeRepairOneMachineTheOthersTheNextThoughItIsReplacedMeanwhile)
{
    auto& records = DepartmentDataMgr::GetInstance();
    const DepartmentMgr& departments = DepartmentMgr::GetInstance();
    HireAll(ToolRoom);
    Unlock(BigHead);
    Play(1);
    records.SetDepartmentDeviceError(CosPlay);
    records.SetDepartmentDeviceError(BigHead);
    Play(1);
    // A machine takes three cleaners at most. The first one reported is filled up first, and the
    // remaining two of the five go to the second.
    EXPECT_EQ(departments.GetDepartmentErrorCleanerCount(CosPlay), 3);
    EXPECT_EQ(departments.GetDepartmentErrorCleanerCount(BigHead), 2);
    ASSERT_TRUE(PlayUntil([] { return FindRole(RoleType::Cleaners, "Fixing"); }, 90));
    Play(3);
    LookAt(FindRole(RoleType::Cleaners, "Fixing")->Position(), 6);
    TakePicture("repair");
    // Both machines are replaced in the middle of the repair. The errors must still be cleared,
    // and the cleaners must not stay tied to the old objects.
    Furnish(CosPlay, 12);
    Furnish(BigHead, 12);
    EXPECT_TRUE(PlayUntil([&] { return records.ErrorDepartmentCount() == 0; }, 90));
    EXPECT_TRUE(PlayUntil([] { return CleanersWith(&CleanerData::IsHaveTool) == 0; }, 60));
    EXPECT_EQ(departments.GetDepartmentErrorCleanerCount(CosPlay) + departments.GetDepartmentErrorCleanerCount(BigHead), 0);
}

TEST_F(CleanersTest, TheWrenchNeverCoversTheRingThatShowsHowFarARepairIs)
{
    // Wrench and ring are treated as circles that touch when their centres are closer than the sum
    // of their radii. The view is taken from afar, where a gap in the scene covers fewer pixels.
    constexpr float ZoomedOut = 17, BothRadii = 76; // pixels
    auto& records = DepartmentDataMgr::GetInstance();
    HireAll(ToolRoom);
    for (const DepartmentType clinic : {CosPlay, Frog, Zombie, BigHead, Poor})
    {
        Unlock(clinic);
        records.SetDepartmentDeviceError(clinic);
        ASSERT_TRUE(PlayUntil([] { return FindRole(RoleType::Cleaners, "Fixing"); }, 90));
        const SceneObject& machine = *DepartmentMgr::GetInstance().GetDepartmentCureDevice(clinic);
        LookAt(machine.Position(), ZoomedOut);
        const auto isCovered = [&]
        {
            const Vec2 wrench = PixelsOf(Widget("UIRoleTitle", "Repair/" + std::string(NameOf(clinic)) + "/deco_icon"));
            return glm::distance(wrench, PixelsOf(Widget("UIRoleTitle", "RoleProgress/" + machine.Name()))) < BothRadii;
        };
        Play(0.1f);
        // PlayUntil succeeds as soon as the condition holds once, so expecting false demands a
        // clear ring for the full 1.5 seconds. A single look could miss the worst point of the
        // movement.
        EXPECT_FALSE(PlayUntil(isCovered, 1.5f)) << NameOf(clinic); // it bobs
        // The next clinic may break down only after this repair, or the search for "Fixing" could
        // find a cleaner still busy at the previous machine.
        ASSERT_TRUE(PlayUntil([&] { return records.ErrorDepartmentCount() == 0; }, 90));
    }
}

// Twice, so that button, ring and wrench come out of their pools again.
TEST_F(CleanersTest, TheRepairButtonHurriesWhoWalksAndWhoRepairs)
{
    auto& records = DepartmentDataMgr::GetInstance();
    const RoleBase& cleaner = *FindRole(RoleType::Cleaners);
    // A reference, so it follows the agent as it changes; "usual" and "hurried" below are copies
    // taken at one moment.
    const float& speed = cleaner.Get<NavAgent>()->speed;
    const auto gait = [&] { return cleaner.GetAnimator()->GetRoleAnimatorState(); };
    // Pressing takes half a second of play: 0.1 for the view to settle and 0.4 for the press to
    // take effect.
    const auto pressButton = [this]
    {
        LookAt(GameSceneEventTarget::GetInstance()->GetDepartmentFixEventBehaviours(CosPlay).front()->Pos());
        Play(0.1f);
        Tap(Widget("UIRoleTitle", "Repair/CosPlay"));
        Play(0.4f);
    };
    for (const bool isPromoted : {false, true})
    {
        SCOPED_TRACE(isPromoted);
        records.SetDepartmentDeviceError(CosPlay);
        ASSERT_TRUE(PlayUntil([&] { return IsIn(cleaner, "FindErrorDepartment"); }, 60));
        const float usual = speed;
        pressButton();
        EXPECT_EQ(gait(), RoleAnimatorState::Ani_Run);
        EXPECT_FLOAT_EQ(speed, usual * 1.3f);
        if (isPromoted)
            DepartmentMgr::GetInstance().DepartmentRoleTypeSetWork(ToolRoom, cleaner.GetRoleData()->ConfigID);
        // Read after the promotion, which may change the speed itself. When the hurry wears off,
        // the factor 1.3 must come off this new speed, not bring back the old one.
        const float hurried = speed;
        Play(2);
        EXPECT_EQ(gait(), RoleAnimatorState::Ani_Move);
        EXPECT_FLOAT_EQ(speed * 1.3f, hurried);

        ASSERT_TRUE(PlayUntil([&] { return IsIn(cleaner, "Fixing"); }, 60));
        int presses = 0;
        for (; presses < 30 && records.ErrorDepartmentCount() > 0; ++presses)
            pressButton();
        // One press is worth 2 + 0.5 = 2.5 seconds, so 60 seconds need at most 24 presses, fewer
        // by what was repaired before the first. The cap of 30 ends the loop if pressing has no
        // effect.
        EXPECT_NEAR(presses, 23, 2) << "each takes two of the sixty seconds, and half a second passes";
        ASSERT_TRUE(PlayUntil([&] { return !IsIn(cleaner, "Cleaner_FixState"); }, 60));
    }
}

TEST_F(CleanersTest, WhoIsHiredDuringARepairLendsAHand)
{
    DepartmentDataMgr::GetInstance().SetDepartmentDeviceError(CosPlay);
    ASSERT_TRUE(PlayUntil([] { return FindRole(RoleType::Cleaners, "Fixing"); }, 60));
    HireAll(ToolRoom);
    // One cleaner alone needs sixty seconds, so a limit of forty can be met only if the newly
    // hired join the repair already under way.
    EXPECT_TRUE(PlayUntil([] { return DepartmentDataMgr::GetInstance().ErrorDepartmentCount() == 0; }, 40));
    EXPECT_EQ(CleanersWith(&CleanerData::IsHaveTool), 3);
}

TEST_F(CleanersTest, NobodyWipesOnTheMove)
{
    ASSERT_TRUE(PlayUntil([] { return FindRole(RoleType::Cleaners, "Cleaner_Moving"); }, 900));
    const RoleBase& cleaner = *FindRole(RoleType::Cleaners, "Cleaner_Moving");
    Play(0.5f);
    // Wiping is forced on him in mid-walk. If the state left his path running, he would slide on
    // and the two positions would differ.
    cleaner.GetRoleAI()->RootState().ChangeState("Cleaner_WipeState");
    Play(0.3f);
    const Vec3 place = cleaner.Position();
    Play(0.5f);
    EXPECT_LT(FlatDistance(place, cleaner.Position()), 0.01f);
}
