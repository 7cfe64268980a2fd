/*
 * Checks that the scene's camera is off while full pages cover it and comes back once the last of
 * them has closed. The fixture starts a headless game of 540 x 960 with a fixed seed; the tests
 * let it play for four seconds, open and close pages, and then look at Camera::Main(), which is
 * null while the scene stands still.
 */
#include "InterfaceGame.h"

#include "app/Game.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Widgets.h"

namespace
{
class SceneBehindPagesTest : public InterfaceGame
{
protected:
    SceneBehindPagesTest()
    {
        GameOptions options;
        options.headless = true;
        options.seed = 1;
        options.width = 540;
        options.height = 960;
        StartGame(options);
    }
};
} // namespace

// The hospital stands still behind full pages, and never longer than that.
TEST_F(SceneBehindPagesTest, TheCameraComesBackHoweverAPageCloses)
{
    Run(4);
    for (int framesOpen = 1; framesOpen < 8; ++framesOpen) // the first time the still picture's own page has yet to be made
    {
        SCOPED_TRACE(framesOpen);
        pages.ShowPage("UIHelp");
        // Waits until the page is active, ten frames at most, so that framesOpen counts from there
        // and the close falls on a different frame in each round.
        for (int i = 0; i < 10 && !pages.IsActive("UIHelp"); ++i)
            Frames(1);
        Frames(framesOpen - 1);
        pages.Close("UIHelp");
        Run(0.5f);
        // A camera that still had a target would draw into the picture and not onto the screen.
        EXPECT_TRUE(Camera::Main() && !Camera::Main()->Target());
    }
    Open("UIHelp");
    Open("UIProject");
    EXPECT_FALSE(Camera::Main());
    pages.Close("UIHelp");
    Run(0.5f);
    EXPECT_FALSE(Camera::Main());
    pages.Close("UIProject");
    pages.ShowPage("UIHelp"); // the next one at once
    Run(0.5f);
    EXPECT_FALSE(Camera::Main());
    pages.Close("UIHelp");
    Run(0.5f);
    EXPECT_TRUE(Camera::Main());
}

TEST_F(SceneBehindPagesTest, TheStillPictureHasTheShapeOfTheView)
{
    Run(4);
    Open("UIHelp");
    const RawImage& still = *pages.GetPage("UICameraRenderTexture")->Root()->GetBelow<RawImage>();
    for (const Vec2 view : {Vec2(540, 960), Vec2(960, 700), Vec2(1200, 500)})
    {
        Device::SetScreenSize(view);
        Frames(3);
        // The picture has half the size of the view in both directions, 270 x 480 for 540 x 960,
        // and is stretched to the full width on the page.
        EXPECT_EQ(Vec2(still.picture->width, still.picture->height), view / 2.f);
        EXPECT_NEAR(still.Get<UiRect>()->Size().x * pages.GetCanvas().PixelsPerUnit(), view.x, 0.1f);
        EXPECT_FALSE(Camera::Main());
    }
}
