/*
 * Drives a single role by hand to check how walking, animation and pooling behave together. The
 * fixture loads the role at the reception desk, and the tests send it between there and the gate
 * or set its animation directly. Walks report into one shared string, which shows who was heard,
 * how it ended and in what order. Recycling the role and loading it again gives the next life, in
 * which nothing asked for in the previous one may be heard.
 */
#include "game/PlayedGame.h"

#include "core/ResourceMgr.h"
#include "engine/animation/Animator.h"
#include "roles/RoleAI.h"
#include "roles/RoleAnimator.h"
#include "roles/RoleMgr.h"
#include "roles/RoleNavMeshAgent.h"
#include "roles/points/GameSceneEventTarget.h"

namespace
{
// Somebody without a will of its own, in the hall.
class RolesTest : public PlayedGame
{
protected:
    RolesTest()
    {
        Start();
        hall = GameSceneEventTarget::GetInstance()->GetReceptionEventBehaviour()->Pos();
        gate = GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(SceneEventType::birth)->Pos();
        Appear();
    }
    void Appear()
    {
        role = &ResourceMgr::GetInstance().LoadPrefabFromRes("Prefab/Role/Npc_12")->GetOrAdd<RoleBase>();
        // The position is set before the agent is, so the agent starts out from the hall.
        role->Object().SetPosition(hall);
        role->Init(-2, -1);
        role->GetNavMeshAgent()->SetRoleNavMeshAgent();
    }
    Callback<bool> Tell(std::string name)
    {
        // The process owns the callback, not the role, so a late report would still be heard after
        // the role is recycled. A plus means arrived, a minus broken off.
        return Owned(Owner::Process(), [=, this](bool arrived) { told += name + (arrived ? "+" : "-"); });
    }

    Vec3 hall{0}, gate{0};
    RoleBase* role = nullptr;
    std::string told;
};
} // namespace

TEST_F(RolesTest, AWalkTellsOnceHoweverItEnds)
{
    RoleAI& ai = *role->GetRoleAI();
    ai.Move(hall, {1, 0, 0}, Tell("replaced"));
    Frames(2);
    ai.Move(gate, {1, 0, 0}, Tell("stopped"));
    Play(1);
    ai.StopMove();
    ai.StopMove();
    // The walk that was replaced says nothing, and the second StopMove adds nothing.
    EXPECT_EQ(std::exchange(told, ""), "stopped-");

    // The arrival callback itself starts the next walk, which must survive the end of the one
    // reporting.
    ai.Move(hall, {1, 0, 0}, Owned(role, [&](bool) { ai.Move(gate, {0, 0, 1}, Tell("sent on")); }));
    EXPECT_TRUE(PlayUntil([&] { return !told.empty(); }, 90));
    EXPECT_EQ(std::exchange(told, ""), "sent on+");
    EXPECT_TRUE(RoleMgr::IsArrivePos(*role, gate));
    EXPECT_NEAR(role->Object().Forward().z, 1, 1e-3f);

    ai.Move(hall, {1, 0, 0}, Tell("passing"), true, 6);
    EXPECT_TRUE(PlayUntil([&] { return !told.empty(); }, 90));
    // With these last arguments the walk reports before its end, still more than 5 from the hall,
    // and then goes on to the target.
    EXPECT_GT(FlatDistance(role->Position(), hall), 5);
    Play(10);
    EXPECT_TRUE(RoleMgr::IsArrivePos(*role, hall));

    ai.Move(gate, {1, 0, 0}, Tell("last life"));
    Play(1);
    role->Recycle();
    Appear();
    Play(2);
    // The string was not emptied after "passing+", so this also shows that the recycled walk
    // stayed silent.
    EXPECT_EQ(told, "passing+");
    EXPECT_TRUE(RoleMgr::IsArrivePos(*role, hall));
}

TEST_F(RolesTest, APropLiesInTheHandInItsSecondLifeToo)
{
    for (int life = 0; life < 2; ++life)
    {
        role->GetAnimator()->SetStage(RoleAnimatorState::Ani_Eat);
        Frames(2);
        const SceneObject& spoon = *role->SpoonObj();
        EXPECT_TRUE(spoon.IsActive());
        EXPECT_LT(glm::distance(spoon.Position(), spoon.Parent()->Position()), 1e-3f) << life;
        role->GetAnimator()->SetStage(RoleAnimatorState::Ani_Idle);
        EXPECT_FALSE(spoon.IsActive());
    }
}

TEST_F(RolesTest, NothingOfOneLifeIsHeardInTheNext)
{
    const RoleBase* const first = role;
    Timers::After(1, role->Life(), [&] { told += "timer"; });
    role->GetAnimator()->SetStage(RoleAnimatorState::Ani_Yawn, Owned(role, [&] { told += "clip"; }));
    role->Recycle();
    Appear();
    // The pool must hand back the same object, or the silence below would prove nothing.
    ASSERT_EQ(role, first);
    Play(6);
    EXPECT_EQ(told, "");
}

TEST_F(RolesTest, FeetKeepStepWithTheGround)
{
    role->GetAnimator()->SetStage(RoleAnimatorState::Ani_Move);
    role->GetRoleAI()->Move(gate, {});
    const auto clipPerFrame = [&](float speed)
    {
        role->GetNavMeshAgent()->SetSpeed(speed);
        const Animator& animator = *role->Get<Animator>();
        Play(0.5f);
        // Waits until the clip is near its beginning, so that the one measured frame can't run
        // over its end and give a negative difference.
        PlayUntil([&] { return animator.Seconds() < 0.2f; }, 1);
        const float before = animator.Seconds();
        Frames(1);
        return animator.Seconds() - before;
    };
    EXPECT_NEAR(clipPerFrame(4) / clipPerFrame(1), 4, 0.01f);
}
