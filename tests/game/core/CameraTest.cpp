/*
 * Checks how the camera answers fingers, mouse and wheel: dragging, gliding, zooming, tapping, and
 * looking at a place and coming back. The fixture loads the hospital on a portrait screen and
 * listens for click events with a counter, so that a test can tell a tap from a drag. Input is
 * queued through Pointer and takes effect in the frames run afterwards, which means that the
 * number of frames between two calls is part of what is tested. Several tests repeat the same
 * movement at 30, 10 and 5 pictures a second, because the result must depend on time and not on
 * frames.
 */
#include "GameTest.h"

#include "app/plan/HospitalPlan.h"
#include "core/GameEvent.h"
#include "core/MainCameraCtrl.h"
#include "engine/ui/Pointer.h"
#include "hospital/GameMgr.h"
#include "hospital/departments/DepartmentBehaviour.h"
#include "ui/UIManager.h"

namespace
{
// Listens to the click events. A tap on nothing still raises the count of ups but leaves the
// reference empty, so a test has to look at both.
struct TapCounter : Component
{
    int downs = 0, ups = 0;
    void Down(const Payload&) { ++downs; }
    Ref<SceneObject> tapped;
    void Up(const Payload& payload)
    {
        ++ups;
        tapped = payload.Object<SceneObject>(0);
    }
};
} // namespace

class CameraTest : public GameTest
{
protected:
    CameraTest()
    {
        // Comes before the scene is loaded, so that camera and pages start with the size on which
        // the pixel positions below rely.
        Device::SetScreenSize({720, 1280});
        RegisterHospitalScene();
        Scenes::Load("test02");
        Run(2); // the buttons fly in
        camera = GameMgr::GetInstance().GetMainCameraCtrl();
        taps = &World::Create("taps").Add<TapCounter>();
        EventBus::Register(SceneEvent::ClickDown, taps, &TapCounter::Down);
        EventBus::Register(SceneEvent::ClickUp, taps, &TapCounter::Up);
    }
    Vec3 Place() const { return camera->Object().Position(); }
    Camera& View() const { return *camera->Get<Camera>(); }
    // Moves by one step a frame and lets go at the last point, so eight steps of -20 carry the
    // finger 160 pixels to the left. With the press and the release it takes two frames more than
    // it has steps.
    void Drag(Vec2 from, Vec2 step, int frames)
    {
        Pointer::Press(0, from);
        Frames(1);
        for (int i = 1; i <= frames; ++i)
        {
            Pointer::Move(0, from + step * float(i));
            Frames(1);
        }
        Pointer::Release(0, from + step * float(frames));
        Frames(1);
    }
    Vec2 PixelsOf(Vec3 point) const { return Vec2(View().WorldToScreen(point)); }
    // Hits the ground layer alone, so rooms and people in the way do not change the answer.
    Vec3 GroundAt(Vec2 pixels) const { return Physics::Cast(View().ScreenRay(pixels), Layers::Mask({"CameraLook"})).point; }
    void ExpectViewInRange() const
    {
        // The view is in range when the rays through all four corners, one pixel inside the
        // screen, meet the collider of the range.
        const Vec2 screen = Device::ScreenSize();
        for (const Vec2 corner : {Vec2(1), Vec2(screen.x - 1, 1), Vec2(1, screen.y - 1), screen - 1.f})
            EXPECT_TRUE(Physics::CastAt(View().ScreenRay(corner), *camera->CameraRange)) << corner.x << " " << corner.y;
    }
    static Vec2 PixelsOfButton(const char* name)
    {
        UIManager& pages = UIManager::GetInstance();
        return pages.GetCanvas().ToPixels(pages.GetWidget("UIMainMenu", name)->Position());
    }
    static SceneObject& AddBox(const char* layer, Vec3 place, Vec3 size)
    {
        SceneObject& box = World::Create("box");
        box.SetPosition(place);
        box.SetLayer(Layers::Named(layer));
        // The centre is raised by half the height, so the box stands on its place instead of being
        // sunk into it.
        box.Add<Collider>().SetBox(Collider::Role::Target, {0, size.y / 2, 0}, size);
        return box;
    }
    MainCameraCtrl* camera = nullptr;
    TapCounter* taps = nullptr;
    const Vec2 floor{360, 700}; // free of buttons
};

TEST_F(CameraTest, TheSceneFollowsTheFingerAndGlidesOn)
{
    const Vec3 begin = Place();
    Drag(floor, {-20, 0}, 8);
    const Vec3 released = Place();
    // The scene goes left with the finger, which means that the camera goes right.
    EXPECT_GT(released.x, begin.x + 2);
    Run(0.5f);
    EXPECT_GT(Place().x, released.x + 0.1f);
    EXPECT_EQ(taps->downs, 1);
    EXPECT_EQ(taps->ups, 0); // no tap
    // After half a second the glide must have ended completely: the next comparison is exact.
    const Vec3 rests = Place();
    Run(0.5f);
    EXPECT_EQ(Place(), rests);
}

TEST_F(CameraTest, NoWayLeadsOutOfTheHospital)
{
    // The widest zoom shows the most ground, so it is the first to look over an edge.
    View().size = 17;
    for (const Vec2 screen : {Vec2(720, 1280), Vec2(2000, 1000), Vec2(3600, 1000), Vec2(180, 320)})
    {
        Device::SetScreenSize(screen);
        ExpectViewInRange(); // at once, though it stood at an edge
        for (const Vec2 way : {Vec2(0, 60), Vec2(0, -60), Vec2(60, 0), Vec2(-60, 0)})
        {
            // Thirty drags of 5 times 60 pixels make 9000 pixels in one direction, meant to press
            // the view against the edge.
            for (int i = 0; i < 30; ++i)
                Drag(floor, way, 5);
            Run(1);
            ExpectViewInRange();
            Drag(screen / 2.f, way * 100.f, 1); // on to the other end of a wide desktop
            Run(1);
            ExpectViewInRange();
        }
    }
}

TEST_F(CameraTest, AQuickDragMovesTheViewHoweverFewPicturesAreDrawn)
{
    const Vec2 way = PixelsOfButton("btn_expand") - floor; // it ends on a button
    // The finger's way in units of the world. The sign is turned because the camera moves against
    // the finger.
    const float wayOfTheFinger = -way.x / View().PixelsPerUnit();
    for (const int pictures : {30, 10, 5}) // with five, all that the finger does lies in the frame of its release
    {
        DrawAt(pictures);
        const Vec3 begin = Place();
        const int frames = FramesIn(0.2f);
        Pointer::Press(0, floor);
        Frames(1);
        // Sends one move less than there are frames; the last stretch comes with the release and
        // must count as well.
        for (int i = 1; i < frames; ++i)
        {
            Pointer::Move(0, floor + way * float(i) / float(frames));
            Frames(1);
        }
        Pointer::Release(0, floor + way);
        Run(1);
        // The view has to cover the whole way of the finger. The glide may add to that, but less
        // than the same way again.
        EXPECT_GT(Place().x, begin.x + wayOfTheFinger) << pictures;
        EXPECT_LT(Place().x, begin.x + 2 * wayOfTheFinger) << pictures;
        // Puts the view back, so that the next rate does not start nearer to the edge.
        camera->Object().SetPosition(begin);
    }
    EXPECT_EQ(taps->ups, 0);
}

TEST_F(CameraTest, AButtonThatIsLeftAndAFingerThatIsLostDragNothing)
{
    DrawAt(5);
    const Vec3 begin = Place();
    // The press belongs to the button, so leaving it and letting go over the floor is neither a
    // drag nor a tap.
    Pointer::Press(0, PixelsOfButton("btn_expand"));
    Frames(1);
    Pointer::Release(0, floor);
    Run(1);
    Pointer::Press(0, floor);
    Frames(1);
    Pointer::Move(0, floor - 200.f);
    // The finger is lost in the same frame in which it moved 200 pixels, and the move must be
    // dropped with it.
    Pointer::Lose(0);
    Run(1);
    EXPECT_EQ(Place(), begin);
    EXPECT_EQ(taps->ups, 0);
}

// Coins are collected with a mouse that is on its way to the next before the frame is over.
TEST_F(CameraTest, AClickLandsWhereItWasMade)
{
    const Vec2 next = floor + Vec2(150, 0);
    SceneObject& coin = AddBox("Money", GroundAt(floor), {2, 0, 2});
    AddBox("Money", GroundAt(next), {2, 0, 2});
    // With 0 the press, the release and the move to the next coin fall into one frame; with 2 the
    // button is seen held first.
    for (const int heldFrames : {0, 2})
    {
        // Cleared, or the hit of the first round would satisfy the second.
        taps->tapped = nullptr;
        Pointer::Press(0, floor);
        Frames(heldFrames);
        Pointer::Release(0, floor + Vec2(20, 0)); // a hand is never quite still
        // By the time the frame is handled the pointer is over the other coin, so the tap must use
        // the place of the click and not the present one.
        Pointer::Move(0, next);
        Frames(3);
        EXPECT_EQ(taps->tapped.Get(), &coin) << heldFrames;
    }
}

TEST_F(CameraTest, AVisitorIsTappedBeforeItsRoomAndGrassIsNothing)
{
    const auto tapMiddleAt = [this](Vec3 point)
    {
        const Vec2 middle = Device::ScreenSize() / 2.f;
        // Shifts the camera by what lies between the wanted point and the ground now in the
        // middle. If the middle shows (5, 0, 5) and (8, 0, 5) is wanted, the camera moves by (3,
        // 0, 0).
        camera->Object().SetPosition(Place() + point - GroundAt(middle));
        Pointer::Press(0, middle);
        Pointer::Release(0, middle);
        Frames(3);
    };
    const auto rooms = World::Find("scene1")->AllBelow<DepartmentBehaviour>();
    ASSERT_FALSE(rooms.empty());
    for (const DepartmentBehaviour* room : rooms)
    {
        // Sets the height to 0 and keeps the place on the ground.
        const Vec3 inside = room->Object().Position() * Vec3(1, 0, 1);
        SceneObject& ghost = AddBox("Role", inside, Vec3(1.8f));
        tapMiddleAt(inside);
        EXPECT_EQ(taps->tapped.Get(), &ghost) << room->Object().Name();
        // Removed before the next room, where it could otherwise catch the tap.
        ghost.Destroy();
    }
    const int ups = taps->ups;
    tapMiddleAt({60, 0, 60});
    EXPECT_EQ(taps->ups, ups + 1);
    EXPECT_FALSE(taps->tapped);
}

TEST_F(CameraTest, TheWheelZoomsAtThePointerButNotThroughAPage)
{
    const Vec2 pointer(500, 900);
    const Vec3 spot = GroundAt(pointer);
    Pointer::Wheel(pointer, 2);
    Frames(1);
    const float size = View().size;
    EXPECT_LT(size, 12);
    // Zooming must also move the view, so that the ground under the pointer stays there to within
    // a pixel.
    EXPECT_LT(glm::distance(PixelsOf(spot), pointer), 1);

    UIManager::GetInstance().ShowPage("UISettings");
    Run(0.5f);
    Pointer::Wheel(pointer, -2);
    Frames(1);
    EXPECT_EQ(View().size, size);
}

TEST_F(CameraTest, AfterALookBeyondTheRangeTheViewEasesBack)
{
    SceneObject& goal = World::Create("goal");
    goal.SetPosition({-30, 0, -18});
    camera->CameraLookAtTransform(goal, false, [] {});
    Run(2);
    camera->CameraRecoverState();
    // Taken after the call but before a frame, so it is still the place from which the way back
    // begins.
    const Vec3 outside = Place();
    Frames(1);
    const float firstStep = glm::distance(Place(), outside);
    Run(1.5f);
    EXPECT_TRUE(camera->CameraDefault());
    // The first frame may cover less than 30 percent of the whole way; a jump back into the range
    // would cover all of it.
    EXPECT_LT(firstStep, 0.3f * glm::distance(Place(), outside));
    ExpectViewInRange();
}

// A page that opens by itself takes a still picture of the hospital, even under a finger that drags.
TEST_F(CameraTest, TheStillPictureMovesNothing)
{
    const Vec3 place = Place();
    Pointer::Press(0, floor);
    Frames(1);
    camera->CameraOpenRenderTexture();
    // One pixel of dragging moves the view very little, so a shift of 0.1 units or more would come
    // from taking the picture.
    Pointer::Move(0, floor + Vec2(1, 0));
    Frames(1);
    EXPECT_LT(glm::distance(Place(), place), 0.1f);
}

TEST_F(CameraTest, PinchAndWheelZoomWithinTheirBounds)
{
    Pointer::Press(1, {200, 700});
    Pointer::Press(2, {500, 700});
    Frames(2);
    // The fingers start 300 pixels apart and end 520 apart, which zooms in. The size must stop at
    // 10 or above.
    for (int i = 1; i <= 30; ++i)
    {
        Pointer::Move(1, {200.f - 6 * float(i), 700});
        Frames(1);
    }
    EXPECT_LT(View().size, 12);
    EXPECT_GE(View().size, 10);
    Pointer::Release(1, {20, 700});
    Frames(1);
    const Vec3 place = Place();
    Pointer::Release(2, {540, 700}); // the last of a pinch drags nothing
    Frames(2);
    EXPECT_EQ(Place(), place);
    // Far more turns than are needed, so the size has to stop at exactly 17.
    for (int i = 0; i < 40; ++i)
    {
        Pointer::Wheel(floor, -1);
        Frames(1);
    }
    EXPECT_EQ(View().size, 17);
}

// Both begin beside one another. The first is lifted, then the other one.
TEST_F(CameraTest, AZoomTapsNothingButTwoThumbsDo)
{
    struct Case
    {
        const char* name;
        int lead;                // frames by which the finger that is lifted last comes first
        std::vector<float> ways; // how far the other one is from where it began, frame by frame
        int taps;
    };
    // The thumb is never more than 4 pixels from its start, though its steps add up to 108.
    // Judging by the length of the path would take this for a zoom.
    const std::vector<float> trembles{3, -3, 4, -4, 3, -3, 4, -4, 3, -3, 4, -4, 3, -3, 4, -4};
    // In "there and back" the finger ends where it began. That is no tap either, so the greatest
    // distance counts and not the last one.
    for (const Case& c : {Case{"together", 0, {20, 60, 100}, 0}, {"one after the other", 2, {20, 60, 100}, 0},
             {"there and back", 0, {20, 60, 20, 0}, 0}, {"thumbs", 0, {0, 0}, 1}, {"thumbs that tremble", 2, trembles, 1}})
    {
        SCOPED_TRACE(c.name);
        taps->ups = 0;
        const Vec2 other = floor + Vec2(100, 0);
        Pointer::Press(0, floor);
        Frames(c.lead);
        Pointer::Press(1, other);
        Frames(1);
        for (const float way : c.ways)
        {
            Pointer::Move(1, other + Vec2(way, 0));
            Frames(1);
        }
        Pointer::Release(1, other + Vec2(c.ways.back(), 0));
        Frames(3);
        // The finger that stayed is lifted three frames later and must not add a tap of its own,
        // even though it never moved.
        Pointer::Release(0, floor);
        Frames(2);
        EXPECT_EQ(taps->ups, c.taps);
    }
}

// On a slow machine the next finger is there in the frame in which the last one of the zoom is lifted.
TEST_F(CameraTest, ATapRightAfterAZoomCounts)
{
    const Vec2 other = floor + Vec2(100, 0);
    Pointer::Press(0, floor);
    Pointer::Press(1, other);
    Frames(1);
    // Spreading by 60 pixels makes this a zoom, so the one tap counted at the end can only come
    // from the new press.
    Pointer::Move(1, other + Vec2(60, 0));
    Frames(1);
    Pointer::Release(0, floor);
    Frames(1);
    Pointer::Release(1, other + Vec2(60, 0));
    Pointer::Press(0, floor);
    Frames(1);
    Pointer::Release(0, floor);
    Frames(2);
    EXPECT_EQ(taps->ups, 1);
}

TEST_F(CameraTest, TheFingerThatIsLeftOfAZoomDragsOn)
{
    Pointer::Press(0, floor);
    Pointer::Press(1, floor + Vec2(100, 0));
    Frames(1);
    Pointer::Move(1, floor + Vec2(200, 0));
    Frames(1);
    Pointer::Release(1, floor + Vec2(200, 0));
    Frames(2);
    // Measured after the second finger has gone, so whatever the zoom moved does not count as
    // dragging.
    const Vec3 place = Place();
    Pointer::Move(0, floor + Vec2(100, 0));
    Frames(1);
    EXPECT_LT(Place().x, place.x - 1);
}

TEST_F(CameraTest, TheWayTakesNoLongerWhereFewPicturesAreDrawn)
{
    SceneObject& goal = World::Create("goal");
    goal.SetPosition({-12, 0, 16});
    for (const int pictures : {30, 10, 5})
    {
        DrawAt(pictures);
        const Vec3 begin = Place();
        camera->CameraLookAtTransform(goal, true, [] {});
        // The touches must be free again within 0.8 seconds, and the way back be done within 1.2,
        // at any of the three rates. A move counted in frames would take six times as long at 5
        // pictures as at 30.
        Run(0.8f);
        EXPECT_FALSE(UIManager::IsLocking()) << pictures;
        camera->CameraRecoverState();
        Run(1.2f);
        EXPECT_TRUE(camera->CameraDefault()) << pictures;
        camera->Object().SetPosition(begin);
    }
}

TEST_F(CameraTest, ALookThatFindsNoGroundFreesTheTouchesAndTheViewComesBack)
{
    SceneObject& goal = World::Create("goal");
    // So far off that the ray of the view meets no ground. The look cannot work out its way; it
    // must give up its lock within a frame and return without being told to.
    camera->Object().SetPosition(Place() + Vec3(1000, 0, 0));
    camera->CameraLookAtTransform(goal, false, [] {});
    Frames(1);
    EXPECT_FALSE(UIManager::IsLocking());
    Run(3);
    EXPECT_TRUE(camera->CameraDefault());
    ExpectViewInRange();
}

TEST_F(CameraTest, LookingAtSomethingLocksThePagesUntilItArrives)
{
    SceneObject& goal = World::Create("goal");
    goal.SetPosition({-12, 0, 16});
    bool arrived = false;
    camera->CameraLookAtTransform(goal, true, [&] { arrived = true; });
    EXPECT_TRUE(UIManager::IsLocking());
    Run(3);
    EXPECT_TRUE(arrived);
    EXPECT_FALSE(UIManager::IsLocking());
    // Half of 720 is 360, and two thirds of 1280 are 853.3, which the tolerance of 3 pixels
    // covers.
    EXPECT_NEAR(View().WorldToScreen(goal.Position()).x, 360, 3);
    EXPECT_NEAR(View().WorldToScreen(goal.Position()).y, 853, 3); // two thirds up: pages rise from below
    camera->CameraRecoverState();
    Run(2);
    EXPECT_TRUE(camera->CameraDefault());

    // This callback would set the flag back to false. That it stays true shows that the
    // interrupted look never reports an arrival.
    camera->CameraLookAtTransform(World::Create("far"), true, [&] { arrived = false; });
    camera->CameraRecoverState(); // in mid-move: its callback never comes, and no button stays dead
    Run(1);
    EXPECT_TRUE(arrived);
    EXPECT_FALSE(UIManager::IsLocking());
}
