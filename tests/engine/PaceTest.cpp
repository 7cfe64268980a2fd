/*
 * Feeds a Pace with frame times and with whether the view rests, and checks the Effort it answers
 * with. Pace remembers earlier frames, so the steps within a test build on one another and their
 * order matters.
 */
#include "engine/render/Pace.h"

#include <gtest/gtest.h>

using namespace std::chrono_literals;

namespace
{
constexpr auto InTime = 33ms, Late = 60ms;
constexpr bool Resting = true, Moving = false;
constexpr Effort Finest, Hurried{.hurry = true};

// Gives the answer to the last of the frames; those before it merely add to what the pace
// remembers.
Effort After(Pace& pace, int frames, std::chrono::milliseconds each, bool viewRests)
{
    Effort effort;
    while (frames-- > 0)
        effort = pace.Next(each, viewRests);
    return effort;
}
} // namespace

TEST(Pace, LateFramesInARowHurryAMovingViewButCostItNoFineness)
{
    Pace pace(false);
    for (int hitch = 0; hitch < 10; ++hitch)
    {
        // Two late frames followed by one in time never make three in a row, however often this
        // happens.
        EXPECT_EQ(After(pace, 2, Late, Moving), Finest);
        EXPECT_EQ(After(pace, 1, InTime, Moving), Finest);
    }
    EXPECT_EQ(After(pace, 3, Late, Moving), Hurried);
    EXPECT_EQ(After(pace, 200, Late, Moving), Hurried);
    EXPECT_EQ(After(pace, 300, InTime, Resting), Hurried) << "the next zoom would stumble again";
    EXPECT_EQ(After(pace, 1800, InTime, Resting), Finest);
}

TEST(Pace, AProcessorHurriesFromTheFirstFrameOfAMoveUntilTheViewHasSettled)
{
    Pace pace(true);
    EXPECT_EQ(After(pace, 1, InTime, Resting), Finest);
    EXPECT_EQ(After(pace, 1, InTime, Moving), Hurried);
    // After 10 resting frames, about 0.3 s, the hurry must still last; 60 more, about 2 s, must
    // end it.
    EXPECT_EQ(After(pace, 10, InTime, Resting), Hurried);
    EXPECT_EQ(After(pace, 60, InTime, Resting), Finest);
}

TEST(Pace, AMachineTooSlowForARestingViewGivesUpFinenessAndGetsItBack)
{
    Pace pace(false);
    EXPECT_EQ(After(pace, 30, Late, Resting), (Effort{.hurry = true, .lightShadows = true}));
    EXPECT_EQ(After(pace, 300, Late, Resting), (Effort{.hurry = true, .lightShadows = true, .roughEdges = true}));
    EXPECT_TRUE(After(pace, 300, InTime, Resting).roughEdges) << "it would flicker between the two";
    EXPECT_EQ(After(pace, 3000, InTime, Resting), Finest);
}
