// The world is drawn without a display, and screen points lead back to where they came from.

#include "EngineTest.h"

#include "engine/device/Device.h"
#include "engine/device/Window.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"

class RenderTest : public EngineTest
{
};

TEST_F(RenderTest, PortraitHoldsItsShapesAndNothingElse)
{
    ASSERT_TRUE(Window::OpenHidden({90, 160}) && Renderer::Open());
    Renderer::Portrait portrait;
    for (const auto name :
        {"box", "cyl", "cap", "ball", "ring", "arc", "heart", "star", "leaf", "bolt", "half", "blade", "spark"})
    {
        const int i = int(portrait.shapes[ShapeLayer::Solid].size());
        ShapeInstance shape{.size{0.4f, 0.4f, 0.4f, 0.1f}, .colour{1, 0.5f, 0.2f, 1}, .kind = Shapes::Named(name)};
        shape.place[3] = Vec4(i % 4 - 1.5f, 1.5f - i / 4, 0, 1);
        portrait.shapes[ShapeLayer::Solid].push_back(shape);
    }
    portrait.toEye = glm::normalize(Vec3(0.2f, 0.4f, -1));
    portrait.toSun = {-0.42f, 0.72f, -0.62f};
    portrait.halfHeight = 2;
    Picture picture(256, 256);
    Renderer::DrawPortrait(portrait, picture);
    const Pixels pixels = Renderer::Read(picture);
    pixels.WritePng(testing::TempDir() + "shapes.png");
    const auto alpha = [&](int x, int y) { return pixels.data[(size_t(y) * 256 + x) * 4 + 3]; };
    EXPECT_EQ(alpha(32, 32), 255);
    EXPECT_EQ(alpha(255, 255), 0);
}
