// The world is drawn without a display, and screen points lead back to where they came from.

#include "EngineTest.h"

#include "engine/device/Device.h"
#include "engine/device/Window.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/render/ShapeSet.h"
#include "engine/render/View.h"

class RenderTest : public EngineTest
{
protected:
    // Stands 60 units behind the point it looks at, against its own direction, so that point falls
    // on the middle of the screen at depth 60. The turn has to be set first, because Forward
    // depends on it. The green ground is what the tests recognise as "nothing here".
    static Camera& AddCamera(Vec3 lookingAt)
    {
        SceneObject& object = World::Create("camera");
        object.SetLocalDegrees({50, 0, 0});
        object.SetLocalPosition(lookingAt - 60.f * object.Forward());
        Camera& camera = object.Add<Camera>();
        camera.isMain = true;
        camera.background = {0, 1, 0, 1};
        return camera;
    }
    // The last column of the place is the position. Tests that look at shading set the light to
    // zero afterwards.
    static ShapeInstance Ball(Vec3 at, Colour colour)
    {
        ShapeInstance ball{.size{1, 1, 1, 9}, .colour = colour.AsVector(), .light{1, 0, 0, 0}, .kind = Shapes::Ball};
        ball.place[3] = Vec4(at, 1);
        return ball;
    }
    static Colour ColourAt(const Pixels& pixels, Vec2 screen) // counted from the lower left
    {
        // Pixels are stored from the top row down, so y is turned over: in a picture 320 high, y =
        // 0 reads row 319.
        const auto* p = &pixels.data[(size_t(pixels.height - 1 - int(screen.y)) * pixels.width + int(screen.x)) * 4];
        return {p[0] / 255.f, p[1] / 255.f, p[2] / 255.f, p[3] / 255.f};
    }
};

TEST_F(RenderTest, ScreenPointsAndWorldPointsMatch)
{
    Device::SetScreenSize({720, 1280});
    Camera& camera = AddCamera({3, 0, 13.5f});
    const Vec3 middle = camera.WorldToScreen({3, 0, 13.5f});
    // Half of 720 by 1280, and the 60 units between the camera and the point.
    EXPECT_NEAR(glm::distance(middle, Vec3(360, 640, 60)), 0, 0.01f);
    EXPECT_GT(camera.WorldToScreen({4, 0, 13.5f}).x, middle.x); // right
    EXPECT_GT(camera.WorldToScreen({3, 0, 14.5f}).y, middle.y); // away is up
    const Vec3 point(-2, 1.5f, 20);
    EXPECT_NEAR(glm::distance(camera.ScreenToWorld(camera.WorldToScreen(point)), point), 0, 0.001f);
    const Ray ray = camera.ScreenRay(Vec2(camera.WorldToScreen(point)));
    // The cross product vanishes when the point lies on the line of the ray, however far along it.
    EXPECT_NEAR(glm::length(glm::cross(point - ray.origin, ray.direction)), 0, 0.001f);

    EXPECT_TRUE(camera.IsInView(camera.ScreenToWorld({0, 1280, 5})));
    // The upper left corner is still in view, one pixel further left is not.
    EXPECT_FALSE(camera.IsInView(camera.ScreenToWorld({-1, 1280, 5})));
    Device::SetScreenSize({3000, 1000}); // the view fills a window of any shape
    EXPECT_TRUE(camera.IsInView(camera.ScreenToWorld({1, 500, 5})));

    EXPECT_EQ(Camera::Main(), &camera);
    camera.SetEnabled(false);
    EXPECT_EQ(Camera::Main(), nullptr);
    // A camera that is switched off is no longer the main one but still reckons with the present
    // screen, 3000 wide, whose middle is 1500.
    EXPECT_NEAR(camera.WorldToScreen({3, 0, 13.5f}).x, 1500, 0.01f); // still answers
}

// What stands still is drawn once and kept; the picture must not show it any longer than it is there.
TEST_F(RenderTest, PictureFollowsWhatMovesStopsAndGoes)
{
    ASSERT_TRUE(Window::OpenHidden({180, 320}) && Renderer::Open());
    Camera& camera = AddCamera({0, 0, 0});
    SceneObject& object = World::Create("ball");
    ShapeList shapes;
    shapes[ShapeLayer::Solid].push_back(Ball({0, 1, 0}, {1, 0, 0, 1}));
    object.Add<ShapeSet>().Set(shapes);
    // Draws a frame and tells whether the pixel at this point of the world is red, from the ball,
    // or green, from the ground. Each look is thus also one more frame in which things stand
    // still.
    const auto look = [&](Vec3 at)
    {
        World::Frame(Renderer::DrawFrame);
        const Colour seen = ColourAt(Renderer::ReadScreen(), Vec2(camera.WorldToScreen(at)));
        return std::pair(seen.r > 0.9f, seen.g > 0.9f);
    };
    const std::pair isRed(true, false), isGreen(false, true);
    EXPECT_EQ(look({0, 1, 0}), isRed);
    EXPECT_EQ(look({3, 1, 3}), isGreen);
    object.SetPosition({3, 0, 3});
    EXPECT_EQ(look({3, 1, 3}), isRed);
    EXPECT_EQ(look({0, 1, 0}), isGreen);
    for (int i = 0; i < 10; ++i) // long enough to be kept again
        EXPECT_EQ(look({3, 1, 3}), isRed);
    camera.Object().SetPosition(camera.Object().Position() + Vec3(-2, 0, 5)); // beyond the pieces drawn so far
    EXPECT_EQ(look({3, 1, 3}), isRed);
    object.Destroy();
    // Completes the destruction without drawing, so the next look is the first picture without the
    // ball.
    World::Frame();
    EXPECT_EQ(look({3, 1, 3}), isGreen);
}

TEST_F(RenderTest, PortraitHoldsItsShapesOnClearGround)
{
    ASSERT_TRUE(Window::OpenHidden({90, 160}) && Renderer::Open());
    Renderer::Portrait portrait;
    for (const auto name :
        {"box", "cyl", "cap", "ball", "ring", "arc", "heart", "star", "leaf", "bolt", "half", "blade", "spark"})
    {
        // The number of shapes so far gives the place in a grid of four columns, one unit apart.
        const int i = int(portrait.shapes[ShapeLayer::Solid].size());
        ShapeInstance shape{.size{0.4f, 0.4f, 0.4f, 0.1f}, .colour{1, 0.5f, 0.2f, 1}, .kind = Shapes::Named(name)};
        shape.place[3] = Vec4(i % 4 - 1.5f, 1.5f - i / 4, 0, 1);
        portrait.shapes[ShapeLayer::Solid].push_back(shape);
    }
    portrait.toEye = glm::normalize(Vec3(0, 0.1f, -1));
    portrait.toSun = {-0.42f, 0.72f, -0.62f};
    portrait.halfHeight = 2;
    Picture picture(256, 256);
    Renderer::DrawPortrait(portrait, picture);
    const Pixels pixels = Renderer::Read(picture);
    // The picture shows 4 units in 256 pixels, so a cell is 64 wide and the first centre lies at
    // 32. Number 5 stands at (-0.5, 0.5) and is read at (96, 160). The arc leaves its own centre
    // open; for that its place in the list above must equal Shapes::Arc.
    for (int i = 0; i < 13; ++i)
        EXPECT_EQ(ColourAt(pixels, {32 + i % 4 * 64, 224 - i / 4 * 64}).a, i == Shapes::Arc ? 0 : 1) << i;
    // The last cell of the grid got no shape and must be clear.
    EXPECT_EQ(ColourAt(pixels, {224, 32}).a, 0);
}

// Icons are seen almost from the side: the floor behind them is far away, and they must not leave what the sun sees.
TEST_F(RenderTest, NothingStainsAPortraitAboveTheFloor)
{
    ASSERT_TRUE(Window::OpenHidden({90, 160}) && Renderer::Open());
    for (const float slope : {0.f, 0.1f, 0.2f, 0.8f})
    {
        Pixels onFloor;
        // Height 0 must come first, as its picture is the one the others are compared with.
        for (const float height : {0.f, 0.5f, 0.75f, 1.f})
        {
            Renderer::Portrait portrait{.toEye = glm::normalize(Vec3(0, slope, -1)), .toSun = {-0.42f, 0.72f, -0.62f}};
            portrait.shapes[ShapeLayer::Solid].push_back(Ball({0, height, 0}, {1, 0.5f, 0, 1}));
            portrait.shapes[ShapeLayer::Solid].back().light = Vec4(0);
            // Moves the view up with the ball, so that it covers the same pixels at every height
            // and any difference comes from the ground or the shading. Seen level, at slope 0, the
            // whole height counts.
            portrait.middle.y = height * View::From(portrait.toEye, Vec3(0), Vec2(1)).up.y;
            Picture picture(64, 64);
            Renderer::DrawPortrait(portrait, picture);
            const Pixels pixels = Renderer::Read(picture);
            if (height == 0)
                onFloor = pixels;
            int most = 0;
            // Compares colours and alpha alike, so a faint shadow on the clear ground is noticed
            // as well.
            for (size_t i = 0; i < pixels.data.size(); ++i)
                most = std::max(most, std::abs(pixels.data[i] - onFloor.data[i]));
            EXPECT_LT(most, 12) << "slope " << slope << ", height " << height;
        }
    }
}

// Only the part of the sun's map is drawn again where something began or ceased to stand.
TEST_F(RenderTest, WhatMovesIsShadedByWhatStandsAsLongAsThatIsThere)
{
    ASSERT_TRUE(Window::OpenHidden({180, 320}) && Renderer::Open());
    Camera& camera = AddCamera({0, 0, 0});
    const auto add = [](Vec3 at) -> SceneObject&
    {
        ShapeList shapes;
        shapes[ShapeLayer::Solid].push_back(Ball({0, 0, 0}, {0.6f, 0.6f, 0.6f, 1}));
        shapes[ShapeLayer::Solid].back().light = Vec4(0);
        SceneObject& object = World::Create("ball");
        object.Add<ShapeSet>().Set(shapes);
        object.SetPosition(at);
        return object;
    };
    camera.toSun = {0, 1, 0.01f};
    SceneObject& walker = add({0, 1, 0});
    // The walker shifts by a thousandth in each frame, so it keeps counting as moving while what
    // is above it stands. It ends at x = 0.004 every time, which lets the results be compared
    // exactly.
    const auto light = [&]
    {
        for (int i = 0; i < 5; ++i)
        {
            walker.SetPosition({i * 0.001f, 1, 0});
            World::Frame(Renderer::DrawFrame);
        }
        return ColourAt(Renderer::ReadScreen(), Vec2(camera.WorldToScreen({0, 2, 0}))).g;
    };
    const float sunny = light();
    SceneObject& roof = add({0, 6, 0});
    const float shaded = light();
    EXPECT_LT(shaded, sunny - 0.1f);
    // Stands beside the roof and does not shade the point that is read. When it comes or goes, the
    // part of the map around it is drawn again, and the roof's shadow there must not be lost.
    SceneObject& neighbour = add({1.6f, 8, 0});
    EXPECT_EQ(light(), shaded);
    neighbour.Destroy();
    EXPECT_EQ(light(), shaded);
    roof.Destroy();
    EXPECT_EQ(light(), sunny);
}
