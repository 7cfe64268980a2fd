/*
 * Builds the walkable floor from the hospital's plan, without loading the scene, and asks it for
 * ways between points named in that plan. The tests check that places can be reached, that ways
 * are short, that people keep clear of the receptionists and that cars keep to their lane. Points
 * are put at height 0 before they are used, so only their place on the floor counts.
 */
#include "GameTest.h"

#include "app/plan/HospitalNavigation.h"
#include "engine/assets/Assets.h"

#include <set>

namespace
{
class HospitalWalkTest : public GameTest
{
protected:
    HospitalWalkTest() { Navigation::Use(Navigation::Build(HospitalNavigation(hospital))); }

    static Vec3 Place(const Json& point) { return {point["at"][0].AsFloat(), 0, point["at"][2].AsFloat()}; }
    Vec3 PlaceNamed(std::string_view path) const
    {
        for (const Json& point : hospital["points"].Elements())
            if (point["path"].AsText() == path)
                return Place(point);
        // An unknown name fails the test but gives the origin, so the caller goes on and may
        // report further failures caused by it.
        ADD_FAILURE() << "no point " << path;
        return {};
    }

    const Json& hospital = Assets::Document("hospital.json");
    // People may cross every area except this one, the road included. Cars get a mask of the road
    // alone.
    const AreaMask people = ~Navigation::MaskOf({"Not Walkable"});
};
} // namespace

TEST_F(HospitalWalkTest, EveryPlaceLiesOnTheFloorAndCanBeReached)
{
    // Where one is lifted to, or smoke rises.
    const std::set<std::string> above = {
        "DepartmentErrorEffect", "GoToHospitalBed", "StaffRestSleepToBed", "CasualtyCureBed", "Cure"};
    const Vec3 hall = PlaceNamed("Reception_talk_1");
    int places = 0;
    for (const Json& point : hospital["points"].Elements())
        if (const std::string kind = point["kind"].Or(""); !kind.empty() && !above.contains(kind))
        {
            Vec3 found;
            // The floor must lie within 0.1 of the point. A point can pass this and still be cut
            // off from the hall, which the next check finds.
            EXPECT_TRUE(Navigation::Nearest(Place(point), 0.1f, people, found)) << point["path"].AsText();
            EXPECT_TRUE(Navigation::HasCompletePath(hall, Place(point), people)) << point["path"].AsText();
            ++places;
        }
    // Guards against a plan whose points are missing or have lost their kinds, for which the loop
    // would pass without checking anything.
    EXPECT_GT(places, 250);
}

TEST_F(HospitalWalkTest, WaysAreNearlyAsShortAsTheFloorAllows)
{
    struct Walk
    {
        const char *from, *to;
        float length; // measured on a fine grid
    };
    // A way may differ by 8 percent in either direction: for 22.2 anything from about 20.4 to 24.0
    // passes.
    for (const auto& [from, to, length] :
        {Walk{"Way_in_1", "Reception_talk_1", 22.2f}, {"Reception_talk_1", "CosPlay_talk", 12.8f},
            {"Reception_talk_1", "Frog_talk", 18.4f}, {"Reception_talk_1", "Poor_talk", 18.6f},
            {"Frog_talk/PrepareCure", "Way_out_1", 33.0f}, {"Poor_talk/PrepareCure", "Way_out_2", 28.3f},
            {"Ward_bed_1", "Way_out_1", 48.6f}, {"Casualty_bed_1", "Reception_talk_1", 32.9f}})
        EXPECT_NEAR(Navigation::PathLength(PlaceNamed(from), PlaceNamed(to), people), length, length * 0.08f)
            << from << " to " << to;
}

TEST_F(HospitalWalkTest, NobodyWalksThroughAReceptionist)
{
    for (const char* from : {"Reception_talk_1", "Reception_talk_2", "Reception_talk_3"})
        for (const char* to : {"CosPlay_talk", "Frog_talk", "Zombie_talk", "BigHead_talk", "Poor_talk", "Toilet_wash_man"})
        {
            std::vector<Vec3> way;
            ASSERT_TRUE(Navigation::FindWay(PlaceNamed(from), PlaceNamed(to), people, way));
            for (const char* nurse : {"Reception_nurse_1", "Reception_nurse_2", "Reception_nurse_3"})
                for (int step = 0; step < 20 * int(way.size() - 1); ++step)
                {
                    // Each stretch between two corners is tried at 20 places. Step 45 lies on the
                    // stretch from corner 2 to corner 3, a quarter of the way along.
                    const Vec3 place = glm::mix(way[size_t(step / 20)], way[size_t(step / 20) + 1], float(step % 20) / 20);
                    ASSERT_GT(FlatDistance(place, PlaceNamed(nurse)), 0.9f) << from << " to " << to << " through " << nurse;
                }
        }
}

TEST_F(HospitalWalkTest, CarsKeepToTheMiddleOfTheirLane)
{
    const AreaMask road = Navigation::MaskOf({"road"});
    for (const char* place : {"Parking_1", "Parking_4", "Parking_8"})
    {
        std::vector<Vec3> way;
        ASSERT_TRUE(Navigation::FindWay(PlaceNamed("Car_in"), PlaceNamed(place), road, way)) << place;
        // With three points the second is a real corner and not the parking place itself.
        ASSERT_GE(way.size(), 3u);
        // One corner shows both lanes: its z is that of the street the car leaves, its x that of
        // the lane it turns into.
        EXPECT_NEAR(way[1].z, -15.5f, 0.21f) << "along the street";
        EXPECT_NEAR(way[1].x, -20.7f, 0.21f) << "into the car park";
    }
    EXPECT_TRUE(Navigation::HasCompletePath(PlaceNamed("Parking_1"), PlaceNamed("Car_gate"), road));
}
