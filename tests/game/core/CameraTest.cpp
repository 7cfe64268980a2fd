#include "GameTest.h"

#include "app/GameMgr.h"
#include "app/plan/HospitalPlan.h"
#include "core/GameEvent.h"
#include "core/MainCameraCtrl.h"
#include "engine/ui/Pointer.h"
#include "ui/UIManager.h"

namespace
{
struct TapCounter : Component
{
    int downs = 0, ups = 0;
    void Down(const Payload&) { ++downs; }
    void Up(const Payload&) { ++ups; }
};
} // namespace

class CameraTest : public GameTest
{
protected:
    CameraTest()
    {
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
    MainCameraCtrl* camera = nullptr;
    TapCounter* taps = nullptr;
    const Vec2 floor{360, 700}; // free of buttons
};

TEST_F(CameraTest, TheSceneFollowsTheFingerAndGlidesOn)
{
    const Vec3 begin = Place();
    Drag(floor, {-20, 0}, 8);
    const Vec3 released = Place();
    EXPECT_GT(released.x, begin.x + 2);
    Run(0.5f);
    EXPECT_GT(Place().x, released.x + 0.1f);
    EXPECT_EQ(taps->downs, 1);
    EXPECT_EQ(taps->ups, 0); // no tap
    const Vec3 rests = Place();
    Run(0.5f);
    EXPECT_EQ(Place(), rests);
}

TEST_F(CameraTest, NoWayLeadsOutOfTheHospital)
{
    for (const auto& [screen, size] :
        {std::pair(Vec2(720, 1280), 13.f), std::pair(Vec2(2000, 1000), 17.f)}) // the second is too wide
    {
        Device::SetScreenSize(screen);
        View().size = size;
        for (const Vec2 way : {Vec2(60, 0), Vec2(-60, 0), Vec2(0, 60), Vec2(0, -60)})
        {
            for (int i = 0; i < 30; ++i)
                Drag(floor, way, 5);
            Run(1);
            const Rect seen = View().ViewRect();
            for (const Vec2 corner : {seen.min, seen.Max(), Vec2(seen.min.x, seen.Max().y), Vec2(seen.Max().x, seen.min.y)})
                EXPECT_TRUE(Physics::CastAt(View().ScreenRay(corner), *camera->CameraRange)) << corner.x << " " << corner.y;
        }
    }
}

// A page that opens by itself takes a still picture of the hospital, even under a finger that drags.
TEST_F(CameraTest, TheStillPictureMovesNothing)
{
    const Vec3 place = Place();
    Pointer::Press(0, floor);
    Frames(1);
    camera->CameraOpenRenderTexture();
    Pointer::Move(0, floor + Vec2(1, 0));
    Frames(1);
    EXPECT_LT(glm::distance(Place(), place), 0.1f);
}

TEST_F(CameraTest, PinchAndWheelZoomWithinTheirBounds)
{
    Pointer::Press(1, {200, 700});
    Pointer::Press(2, {500, 700});
    Frames(2);
    for (int i = 1; i <= 30; ++i)
    {
        Pointer::Move(1, {200.f - 6 * float(i), 700});
        Frames(1);
    }
    EXPECT_LT(View().size, 12);
    EXPECT_GE(View().size, 10);
    Pointer::Release(1, {20, 700});
    Pointer::Release(2, {500, 700});
    Frames(2);
    for (int i = 0; i < 40; ++i)
    {
        Pointer::Wheel(floor, -1);
        Frames(1);
    }
    EXPECT_EQ(View().size, 17);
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
    EXPECT_NEAR(View().WorldToScreen(goal.Position()).x, 360, 3);
    EXPECT_NEAR(View().WorldToScreen(goal.Position()).y, 853, 3); // two thirds up: pages rise from below
    camera->CameraRecoverState();
    Run(2);
    EXPECT_TRUE(camera->CameraDefault());

    camera->CameraLookAtTransform(World::Create("far"), true, [&] { arrived = false; });
    camera->CameraRecoverState(); // in mid-move: its callback never comes, and no button stays dead
    Run(1);
    EXPECT_TRUE(arrived);
    EXPECT_FALSE(UIManager::IsLocking());
}
