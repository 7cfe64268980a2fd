#include "EngineTest.h"

#include "engine/device/Device.h"
#include "engine/ui/Widgets.h"

namespace
{
class InterfaceTest : public EngineTest
{
protected:
    InterfaceTest()
    {
        Device::SetScreenSize({540, 960}); // half a pixel a unit
        root = &World::Create("UIRoot");
        root->SetPosition({-9999, 0, 0});
        canvas = &root->Add<RootCanvas>();
    }
    // Its middle stands at "at", counted from the middle of its parent.
    static SceneObject& Panel(const char* name, SceneObject* parent, Vec2 at, Vec2 size)
    {
        SceneObject& object = World::Create(name, parent);
        UiRect& rect = object.Add<UiRect>();
        rect.SetSize(size);
        rect.SetAnchoredPosition(at);
        object.Add<Image>();
        return object;
    }
    Vec2 PixelsOf(const SceneObject& object) const { return canvas->ToPixels(object.Position()); }

    SceneObject* root;
    RootCanvas* canvas;
};

Rect InRoot(const SceneObject& object)
{
    const UiRect& rect = *object.Get<UiRect>();
    const auto corners = rect.WorldCorners();
    return {Vec2(corners[0]) - Vec2(-9999, 0), Vec2(corners[2] - corners[0])};
}
} // namespace

TEST_F(InterfaceTest, RectanglesFollowTheirAnchorsAtOnceAndBelowHiddenParents)
{
    SceneObject& panel = Panel("panel", root, {0, 100}, {400, 200});
    panel.SetActive(false);
    struct Case
    {
        Vec2 anchorMin, anchorMax, pivot, position, delta;
        Rect before, after; // the panel grows to 600 x 300
    };
    const Case cases[] = {
        {{0, 0}, {0, 0}, {0, 0}, {10, 20}, {50, 60}, {{-190, 20}, {50, 60}}, {{-290, -30}, {50, 60}}},
        {{1, 1}, {1, 1}, {0.5f, 0.5f}, {-36, -30}, {112, 112}, {{108, 114}, {112, 112}}, {{208, 164}, {112, 112}}},
        {{0, 0}, {1, 1}, {0.5f, 0.5f}, {5, 0}, {-20, -40}, {{-185, 20}, {380, 160}}, {{-285, -30}, {580, 260}}},
        {{0, 1}, {1, 1}, {0.5f, 1}, {0, 30}, {0, 80}, {{-200, 150}, {400, 80}}, {{-300, 200}, {600, 80}}},
    };
    for (const Case& c : cases)
    {
        SceneObject& child = World::Create("child", &panel);
        UiRect& rect = child.Add<UiRect>();
        panel.Get<UiRect>()->SetSize({400, 200});
        rect.SetAnchors(c.anchorMin, c.anchorMax);
        rect.SetPivot(c.pivot);
        rect.SetAnchoredPosition(c.position);
        rect.SetSizeDelta(c.delta);
        EXPECT_EQ(InRoot(child), c.before);
        panel.Get<UiRect>()->SetSize({600, 300});
        EXPECT_EQ(InRoot(child), c.after);
        child.SetPosition(child.Position() + Vec3(7, 0, 0)); // written from outside: the anchored position follows
        EXPECT_EQ(rect.AnchoredPosition(), c.position + Vec2(7, 0));
        EXPECT_EQ(InRoot(child.Clone(&panel)), InRoot(child));
    }
}

TEST_F(InterfaceTest, TheRootFitsEveryWindow)
{
    EXPECT_EQ(canvas->Size(), Vec2(1080, 1920));
    SceneObject& corner = Panel("corner", root, {0, 0}, {10, 10});
    corner.Get<UiRect>()->SetAnchors({1, 1}, {1, 1});
    EXPECT_EQ(PixelsOf(corner), Vec2(540, 960));
    Device::SetScreenSize({960, 960}); // a wide one: the height is fitted
    EXPECT_EQ(canvas->Size(), Vec2(1920, 1920));
    EXPECT_EQ(PixelsOf(corner), Vec2(960, 960));
    EXPECT_TRUE(corner.Get<UiRect>()->ContainsScreenPoint({959, 959}));
    EXPECT_EQ(canvas->ToPixels(canvas->FromPixels({12, 34})), Vec2(12, 34));
}

TEST_F(InterfaceTest, StacksCloseTheGapOfWhatIsHiddenOrGone)
{
    SceneObject& row = Panel("row", root, {0, 0}, {500, 100});
    row.Add<StackLayout>().Set(false, 10, true);
    SceneObject* cells[3];
    for (SceneObject*& cell : cells)
        cell = &Panel("cell", &row, {0, 5}, {100, 50});
    EXPECT_EQ(Vec2(cells[0]->LocalPosition()), Vec2(-110, 5));
    cells[1]->SetActive(false);
    EXPECT_EQ(cells[0]->LocalPosition().x, -55);
    EXPECT_EQ(cells[2]->LocalPosition().x, 55);
    cells[0]->Destroy();
    EXPECT_EQ(cells[2]->LocalPosition().x, 0);
    row.Get<StackLayout>()->FitChildren();
    cells[1]->SetActive(true);
    EXPECT_EQ(row.Get<UiRect>()->Size(), Vec2(210, 100));
    cells[1]->Get<UiRect>()->SetSize({300, 50});
    EXPECT_EQ(row.Get<UiRect>()->Size(), Vec2(410, 100));
    EXPECT_EQ(cells[2]->LocalPosition().x, 155);
}
