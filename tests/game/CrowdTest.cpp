/*
 * Lets a hundred visitors live in the hospital scene for a minute and requires that each has
 * rested at least once.
 */
#include "Crowd.h"
#include "GameTest.h"

#include "app/plan/HospitalPlan.h"
#include "engine/device/Window.h"
#include "engine/render/Renderer.h"

class CrowdTest : public GameTest
{
};

// CROWD=file.png keeps a picture of them.
TEST_F(CrowdTest, AHundredPeopleWalkSitTalkAndPassDoors)
{
    const char* const picture = std::getenv("CROWD");
    Device::SetScreenSize({720, 1280});
    // Without CROWD the short circuit leaves window and renderer closed, so the walk runs undrawn.
    ASSERT_TRUE(!picture || (Window::OpenHidden({720, 1280}) && Renderer::Open()));
    RegisterHospitalScene();
    Scenes::Load("test02");
    Frames(2);
    const auto crowd = InviteCrowd(100, {{0, 0, 8}, {30, 0, 30}});
    Run(60);
    for (const Visitor* visitor : crowd)
        EXPECT_GE(visitor->rests, 1) << visitor->Object().Name();
    if (picture)
    {
        World::Frame(Renderer::DrawFrame);
        EXPECT_TRUE(Renderer::ReadScreen().WritePng(picture));
    }
}
