/*
 * Sends agents across a small floor plan and compares where they stand with path lengths, walls
 * and areas. The fixture builds the plan anew for every test and makes it the current one before
 * an agent asks for a way. SetDestination finds the path, and running frames moves the agent along
 * it, but a place written by anybody else wins over the agent's own step.
 */
#include "EngineTest.h"

#include "engine/navigation/Navigation.h"
#include "engine/time/Tween.h"

namespace
{
// Two rooms with a door between them, a closed cell behind, a queue before the door, and a street with a narrow lane.
class WalkTest : public EngineTest
{
protected:
    WalkTest()
    {
        Navigation::Plan plan;
        // The road lies within the parking strip and the queue within the first room. The areas
        // share the edge at z 0, and the gap from x 20 to 24 shuts off the cell.
        plan.areas = {{{0, 0}, {20, 10}, "Walkable"}, {{24, 0}, {30, 10}, "Walkable"}, {{0, -4}, {20, 0}, "parking"},
            {{0, -2.2f}, {20, -1.8f}, "road"}, {{6, 3}, {7, 7.5f}, "waiting"}};
        // Sizes are full widths. The second wall is given lying down and turned by 90 degrees, so
        // its 4 runs along z, from 6 to 10.
        plan.obstacles = {{{10, 0, 2}, {0.3f, 4}}, {{10, 0, 8}, {4, 0.3f}, 90}}; // leaves the door from z 4 to 6
        plan.costs = {{"waiting", 5}, {"road", 3}};
        // Lets a mask that names only Walkable cross the queue as well.
        plan.belongsTo = {{"waiting", "Walkable"}};
        Navigation::Use(Navigation::Build(plan));
    }

    static NavAgent& Walker(Vec3 at)
    {
        SceneObject& object = World::Create("walker");
        object.SetPosition(at);
        NavAgent& agent = object.Add<NavAgent>();
        agent.speed = 2;
        agent.acceleration = 20;
        return agent;
    }
};
} // namespace

TEST_F(WalkTest, TheLastStepEndsExactlyOnTheDestination)
{
    struct Mover
    {
        float speed, acceleration;
        bool braking;
    };
    // From a stroll to a run, and one mover that does not brake.
    for (const Mover mover : {Mover{2, 20, true}, Mover{8, 40, true}, Mover{15, 70, false}, Mover{0.7f, 20, true}})
    {
        NavAgent& agent = Walker({1, 0, 1});
        agent.speed = mover.speed;
        agent.acceleration = mover.acceleration;
        agent.braking = mover.braking;
        const Vec3 desk(17.33f, 0, 8.77f);
        ASSERT_TRUE(agent.SetDestination(desk));
        const float length = Navigation::PathLength({1, 0, 1}, desk);
        EXPECT_NEAR(agent.RemainingDistance(), length, 1e-3f);
        // Length over speed is the time without starting and braking, so an agent that is done 0.2
        // before it was too fast. Half a second after it, all must be there: reaching 8 at 40, for
        // one, costs 0.1.
        Run(length / mover.speed - 0.2f);
        EXPECT_TRUE(agent.HasPath()) << "too fast at " << mover.speed;
        Run(0.7f);
        EXPECT_EQ(agent.Object().Position(), desk) << "speed " << mover.speed;
        EXPECT_FALSE(agent.HasPath());
        // Whoever overshot or went on trembling would have left the place by now.
        Run(0.5f);
        EXPECT_EQ(agent.Object().Position(), desk);
    }
}

TEST_F(WalkTest, ItGoesThroughTheDoorAndLooksWhereItGoes)
{
    NavAgent& agent = Walker({8, 0, 9});
    agent.above = 0.7f;
    agent.SetDestination({14, 0, 9});
    while (agent.HasPath())
    {
        const Vec3 before = agent.Object().Position();
        Frames(1);
        const Vec3 now = agent.Object().Position();
        // The wall is 0.3 thick around x 10, and the gap reaches 1 to each side of z 5.
        EXPECT_TRUE(std::abs(now.x - 10) > 0.4f || std::abs(now.z - 5) < 1) << "walked into the wall";
        // Speed 2 at thirty frames a second; a longer step would be a jump.
        EXPECT_LE(FlatDistance(before, now), 2 / 30.f + 1e-4f);
        EXPECT_FLOAT_EQ(now.y, 0.7f);
    }
    EXPECT_NEAR(agent.Object().Forward().x, 0.6f, 0.4f); // away from the door
    agent.SetStopped(true);
    // A stopped agent keeps the new destination and sets off once released, without being told
    // again.
    agent.SetDestination({1, 0, 9});
    Run(1);
    EXPECT_FLOAT_EQ(agent.Object().Position().x, 14);
    agent.SetStopped(false);
    Run(1);
    EXPECT_LT(agent.Object().Position().x, 13);
}

TEST_F(WalkTest, WhoeverWritesAPlaceOrTurnWins)
{
    NavAgent& agent = Walker({1, 0, 1});
    SceneObject& walker = agent.Object();
    agent.SetDestination({18, 0, 1});
    Run(1);
    walker.SetPosition({15, 0, 8}); // carried through the wall: it goes on from there
    Frames(1);
    // Exactly where it was put: the agent adds no step of its own in this frame.
    EXPECT_EQ(walker.Position(), Vec3(15, 0, 8));
    Tweens::MoveTo(walker, {15, 0.5f, 9}, 1).SetEase(Ease::Linear);
    Run(0.5f);
    EXPECT_NEAR(walker.Position().x, 15, 1e-5f);
    EXPECT_NEAR(walker.Position().z, 8.5f, 0.05f);
    // The tween ends after half a second. About 8.5 are left to walk, some 4.3 seconds at speed 2,
    // to the destination given before it was carried.
    Run(6);
    EXPECT_EQ(walker.Position(), Vec3(18, 0, 1));

    walker.SetPosition({18.5f, 0.9f, 1}); // to bed
    walker.SetLocalDegrees({0, 123, 0});
    // With no path left, the agent touches neither place, height nor turn.
    Run(1);
    EXPECT_EQ(walker.Position(), Vec3(18.5f, 0.9f, 1));
    EXPECT_NEAR(walker.LocalDegrees().y, 123, 1e-3f);
    EXPECT_TRUE(agent.SetDestination({12, 0, 1}));
    Run(1);
    EXPECT_LT(walker.Position().x, 17);
    EXPECT_EQ(walker.Position().y, 0);
}

TEST_F(WalkTest, MasksAndCostsChooseTheWay)
{
    const AreaMask people = ~Navigation::MaskOf({"Not Walkable"}), cars = Navigation::MaskOf({"road"});
    const AreaMask indoors = Navigation::MaskOf({"Walkable"});
    EXPECT_TRUE(Navigation::HasCompletePath({5, 0, -3.5f}, {5, 0, 5}, people));
    EXPECT_TRUE(Navigation::HasCompletePath({6.5f, 0, 5}, {2, 0, 5}, indoors)) << "a queue is part of the floor";
    EXPECT_FALSE(Navigation::HasCompletePath({5, 0, 5}, {27, 0, 5}, people)) << "no way into the closed cell";
    Vec3 found;
    // The room begins at z 0, which is 3.9 away and beyond the reach of 2.
    EXPECT_FALSE(Navigation::Nearest({5, 0, -3.9f}, 2, indoors, found));
    ASSERT_TRUE(Navigation::Nearest({5, 0, -3.5f}, 2, cars, found));
    EXPECT_NEAR(found.z, -2.2f, 0.11f);

    std::vector<Vec3> way;
    ASSERT_TRUE(Navigation::FindWay({2, 0, 5}, {9, 0, 5}, people, way));
    // Straight on costs 6 + 1 * 5 = 11, as the queue is 1 wide and counts five times. Around its
    // corners at z 3 it is about 8.3, and the bends add points to the way.
    EXPECT_GT(way.size(), 2u) << "straight through the queue";
    // Both ends lie beside the road, so they too are moved onto it.
    ASSERT_TRUE(Navigation::FindWay({1, 0, -1}, {19, 0, -1}, cars, way));
    for (const Vec3& corner : way)
        EXPECT_NEAR(corner.z, -2, 0.3f);

    NavAgent& agent = Walker({5, 0, 5});
    EXPECT_TRUE(agent.SetDestination({26, 0, 5})); // as near as one gets, and never there
    Run(15);
    // The edge of the first floor; the destination stays 6 away in the cell.
    EXPECT_NEAR(agent.Object().Position().x, 20, 0.2f);
    EXPECT_GT(FlatDistance(agent.Object().Position(), agent.Destination()), 5);
}

TEST_F(WalkTest, SwitchedOffHiddenOrFarAboveItDoesNothing)
{
    NavAgent& agent = Walker({2, 0, 2});
    SceneObject& walker = agent.Object();
    agent.SetDestination({8, 0, 2});
    agent.SetEnabled(false);
    Run(0.5f);
    EXPECT_FALSE(agent.SetDestination({8, 0, 2}));
    // Neither switching on nor showing again takes up the old walk.
    agent.SetEnabled(true);
    walker.SetActive(false);
    EXPECT_FALSE(agent.SetDestination({8, 0, 2}));
    walker.SetActive(true);
    Run(0.5f);
    EXPECT_EQ(walker.Position(), Vec3(2, 0, 2));

    agent.SetDestination({8, 0, 2});
    // The refusal also drops the way accepted a line before, so the walker stays.
    EXPECT_FALSE(agent.SetDestination({50, 0, 50})) << "nowhere near the floor, whatever it was told before";
    Run(0.5f);
    EXPECT_EQ(walker.Position(), Vec3(2, 0, 2));

    walker.SetPosition({0, 9999, 0});
    EXPECT_FALSE(agent.IsOnMesh());
    EXPECT_FALSE(agent.SetDestination({8, 0, 2}));
    // Puts the agent back on the floor, where it can find ways again.
    agent.Warp({8, 0, 2});
    EXPECT_TRUE(agent.IsOnMesh());
    agent.SetDestination({2, 0, 2});
    walker.Destroy();
    Run(0.5f); // nobody walks on in a destroyed object
    // Without a plan there is no way to find; the next test's fixture puts in its own.
    Navigation::Use(nullptr);
    EXPECT_FALSE(Walker({2, 0, 2}).SetDestination({8, 0, 2}));
}
