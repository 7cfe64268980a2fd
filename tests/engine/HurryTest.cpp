/*
 * Checks how Pace turns frame times and a resting or moving view into an Effort, and how Zoom
 * serves a gliding scale from a few drawn ones. Both remember earlier calls, so the steps within a
 * test build on each other and can't be reordered.
 */
#include "engine/render/Pace.h"
#include "engine/render/Zoom.h"

#include <gtest/gtest.h>

#include <set>

using namespace std::chrono_literals;

namespace
{
constexpr auto InTime = 33ms, Late = 60ms;
constexpr bool Resting = true, Moving = false;
constexpr Effort Finest, Hurried{.hurry = true};

// Feeds the same frame several times and returns the effort of the last one; the pace keeps its
// state for the next call.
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
    // Twenty late frames in all, but no three in a row, so the effort stays at its finest.
    for (int hitch = 0; hitch < 10; ++hitch)
    {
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
    // Ten resting frames are too few to count as settled; the sixty after them are enough.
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

// As the camera does it: a fifth of the way in every frame, for ever.
TEST(Zoom, FewScalesServeAHurriedZoomAndItEndsSharp)
{
    for (const auto& [from, to] : {std::pair(50.f, 100.f), {100.f, 50.f}})
    {
        Zoom zoom;
        float wanted = from;
        // Lets the zoom settle on its first scale before the glide begins.
        for (int frame = 0; frame < 3; ++frame)
            zoom.Next(wanted, true);
        std::set<float> scales;
        for (int frame = 0; frame < 60; ++frame)
        {
            // From 50 to 100 this gives 60, 68, 74.4 and so on, so the target is approached but
            // not met.
            wanted += (to - wanted) / 5;
            const float stretch = zoom.Next(wanted, true);
            EXPECT_NEAR(stretch * zoom.Scale(), wanted, 0.1f);
            EXPECT_TRUE(stretch >= 1 && stretch < 1.3f) << stretch;
            scales.insert(zoom.Scale());
        }
        EXPECT_LE(scales.size(), 12u);
        // The glide is within a thousandth of its target by now; asking for the exact value ends
        // it.
        EXPECT_EQ(zoom.Next(to, true), 1);
        EXPECT_FALSE(zoom.IsUnderWay());
        EXPECT_EQ(zoom.Next(from, true), 1) << "a notch of the wheel is drawn sharp at once";
        EXPECT_EQ(zoom.Next(from * 0.9f, false), 1);
    }
}
