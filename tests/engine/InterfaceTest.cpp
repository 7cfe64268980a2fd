/*
 * Drives the interface as a player would, with presses, moves and frames, and checks layout, hits,
 * events and the widgets built on them. The fixture sets up a screen and a root canvas; Panel puts
 * rectangles under it, Listen writes events into a shared story, and Swipe and Tap play the
 * finger. Story empties that record on reading, so each expectation covers just what happened
 * since the last one. Later tests take real pages, figures and effects from the game's data.
 */
#include "EngineTest.h"

#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/device/Device.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/FlatFigure.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/VectorPicture.h"

#include <algorithm>
#include <set>

namespace
{
class InterfaceTest : public EngineTest
{
protected:
    InterfaceTest()
    {
        Device::SetScreenSize({540, 960}); // half a pixel a unit
        root = &World::Create("UIRoot");
        // Far from the world's origin, so a mix-up of world and canvas coordinates shows; InRoot
        // takes this offset off again.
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
    // Each kind of event is told with the listener's name.
    std::string story;
    // Sets only the kinds asked for, so a second call on the same object adds to the first. The
    // object is held by reference and its name is read when the event comes.
    void Listen(SceneObject& object, std::initializer_list<PointerListener::Call PointerListener::*> kinds)
    {
        static constexpr std::pair<PointerListener::Call PointerListener::*, const char*> names[] = {
            {&PointerListener::onDown, "down"}, {&PointerListener::onUp, "up"}, {&PointerListener::onClick, "click"},
            {&PointerListener::onLongPress, "long"}, {&PointerListener::onDragBegin, "begin"},
            {&PointerListener::onDragEnd, "end"}};
        PointerListener& listener = object.GetOrAdd<PointerListener>();
        for (const auto& [kind, name] : names)
            if (std::ranges::find(kinds, kind) != kinds.end())
                listener.*kind = [this, &object, name](const PointerEvent&) { story += object.Name() + " " + name + ", "; };
    }
    // Hands over the record and leaves it empty for the next step.
    std::string Story() { return std::exchange(story, ""); }
    // One frame a step; the finger goes down at the first place and up at the last.
    void Swipe(std::initializer_list<Vec2> places)
    {
        Pointer::Press(0, *places.begin());
        Frames(1);
        for (const Vec2 place : places)
        {
            Pointer::Move(0, place);
            Frames(1);
        }
        Pointer::Release(0, *(places.end() - 1));
        Frames(1);
    }
    void Tap(const SceneObject& object) { Swipe({PixelsOf(object)}); }

    SceneObject* root;
    RootCanvas* canvas;
};

// Gives the rectangle in canvas units around the middle of the root. Corner 0 is the lower left
// and corner 2 the upper right, so their difference is the size.
Rect InRoot(const SceneObject& object)
{
    const UiRect& rect = *object.Get<UiRect>();
    const auto corners = rect.WorldCorners();
    return {Vec2(corners[0]) - Vec2(-9999, 0), Vec2(corners[2] - corners[0])};
}

// What is read or pressed there has a size, has its place for itself, and is on the canvas or scrolls there. Returns all of it.
std::vector<const SceneObject*> ExpectPlain(const SceneObject& object, const std::string& page)
{
    constexpr float Rim = 12;                                             // the edge of a button that may touch the next one's
    const std::set<std::string> hiddenByCode = {"node_evts", "deco_max"}; // beside the screen, and behind the button to buy
    std::vector<const SceneObject*> parts;
    // What is switched off or shrunk to nothing is left out together with everything below it.
    if (!object.IsActiveSelf() || object.LocalScale().x == 0 || hiddenByCode.contains(object.Name()))
        return parts;
    for (const SceneObject* child : object.Children())
    {
        const auto more = ExpectPlain(*child, page);
        // The parts of one child are compared with those of the children before it and only then
        // added. Overlaps deeper down were found by the call for that child, and an object is not
        // compared with its own children, so a label may lie on its button.
        for (const SceneObject* part : more)
            for (const SceneObject* other : parts)
            {
                const Rect a = InRoot(*part), b = InRoot(*other);
                // The sides of the common area; one is negative when the two are apart. The
                // smaller side decides: an overlap of 100 x 12 passes, one of 100 x 13 does not.
                const Vec2 shared = glm::min(a.Max(), b.Max()) - glm::max(a.min, b.min);
                EXPECT_LE(std::min(shared.x, shared.y), Rim) << page << ": " << part->Name() << " over " << other->Name();
            }
        parts.insert(parts.end(), more.begin(), more.end());
    }
    // Plain containers and pictures don't count themselves, but pass on what was found below them.
    if (!object.Get<Label>() && !object.Get<Button>())
        return parts;
    const Rect place = InRoot(object);
    // The farthest reach from the middle on each axis. The canvas reaches 540 and 960, and one
    // unit is allowed for rounding.
    const Vec2 farthest = glm::max(glm::abs(place.min), glm::abs(place.Max()));
    EXPECT_GT(std::min(place.size.x, place.size.y), 0) << page << ": " << object.Name() << " has no size";
    EXPECT_TRUE((farthest.x <= 541 && farthest.y <= 961) || object.GetInParents<Mask>())
        << page << ": " << object.Name() << " leaves the canvas";
    parts.push_back(&object);
    return parts;
}
} // namespace

TEST_F(InterfaceTest, RectanglesFollowTheirAnchorsAtOnceAndBelowHiddenParents)
{
    SceneObject& panel = Panel("panel", root, {0, 100}, {400, 200});
    // Hidden from the start, and no frame is run in this test: the rectangles have to be right as
    // soon as they are read.
    panel.SetActive(false);
    struct Case
    {
        Vec2 anchorMin, anchorMax, pivot, position, delta;
        Rect before, after; // the panel grows to 600 x 300
    };
    // The panel spans -200 to 200 across and 0 to 200 upwards, and after growing -300 to 300 and
    // -50 to 250. The first child hangs on the lower left corner: -200 + 10 and 0 + 20 give -190,
    // 20, later -290, -30. The third stretches with the panel: 400 - 20 and 200 - 40 give 380 x
    // 160, later 580 x 260.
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
        // The round before left the panel at 600 x 300.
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
        // A copy under the same parent has to land on the very same rectangle.
        EXPECT_EQ(InRoot(child.Clone(&panel)), InRoot(child));
    }
}

TEST_F(InterfaceTest, TheRootFitsEveryWindow)
{
    EXPECT_EQ(canvas->Size(), Vec2(1080, 1920));
    SceneObject& corner = Panel("corner", root, {0, 0}, {10, 10});
    corner.Get<UiRect>()->SetAnchors({1, 1}, {1, 1});
    // Pixels count from the lower left, so the upper right corner has the size of the screen.
    EXPECT_EQ(PixelsOf(corner), Vec2(540, 960));
    Device::SetScreenSize({960, 960}); // a wide one: the height is fitted
    EXPECT_EQ(canvas->Size(), Vec2(1920, 1920));
    EXPECT_EQ(PixelsOf(corner), Vec2(960, 960));
    // The corner panel is 10 units wide, 5 pixels here, and reaches 2.5 pixels inwards from 960;
    // 959 is within it.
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
    // Three cells of 100 and two gaps of 10 make 320, so the first middle stands at -160 + 50. The
    // height of 5 that the cell came with is kept.
    EXPECT_EQ(Vec2(cells[0]->LocalPosition()), Vec2(-110, 5));
    cells[1]->SetActive(false);
    // Two cells and one gap make 210: the middles move to -55 and 55.
    EXPECT_EQ(cells[0]->LocalPosition().x, -55);
    EXPECT_EQ(cells[2]->LocalPosition().x, 55);
    // The destroyed cell gives up its place at once, before a frame has run.
    cells[0]->Destroy();
    EXPECT_EQ(cells[2]->LocalPosition().x, 0);
    Frames(1);
    row.Get<StackLayout>()->FitChildren();
    // From here on the row's own size is checked as well: showing a cell makes it 100 + 10 + 100,
    // with no further call to fit it.
    cells[1]->SetActive(true);
    EXPECT_EQ(row.Get<UiRect>()->Size(), Vec2(210, 100));
    cells[1]->Get<UiRect>()->SetSize({300, 50});
    // 300 + 10 + 100 make 410; the last cell's middle is at -205 + 300 + 10 + 50 = 155.
    EXPECT_EQ(row.Get<UiRect>()->Size(), Vec2(410, 100));
    EXPECT_EQ(cells[2]->LocalPosition().x, 155);
}

TEST_F(InterfaceTest, TheTopmostThatTakesATouchIsHit)
{
    SceneObject& below = Panel("below", root, {0, 0}, {400, 400});
    SceneObject& page = Panel("page", root, {0, 900}, {10, 10});
    // The offsets of 900 cancel out, so this panel covers the same place as the one below, though
    // its parent lies elsewhere.
    SceneObject& above = Panel("above", &page, {0, -900}, {400, 400});
    const Vec2 middle = PixelsOf(below);
    EXPECT_EQ(Pointer::HitAt(middle), &above); // the later one
    below.Add<Canvas>().SetOrder(5);
    EXPECT_EQ(Pointer::HitAt(middle), &below); // the order counts over the whole interface
    // The order set on the page carries the panel inside it above the order 5 of the other.
    page.Add<Canvas>().SetOrder(6);
    EXPECT_EQ(Pointer::HitAt(middle), &above);
    // The filter takes only touches left of the middle; those it refuses fall through to what lies
    // beneath.
    above.Get<Image>()->filter = [&](Vec2 at) { return at.x < middle.x; };
    EXPECT_EQ(Pointer::HitAt(middle), &below);
    EXPECT_EQ(Pointer::HitAt(middle - Vec2(1, 0)), &above);
    // A group that takes no hits speaks for everything under it, so the panel inside is passed
    // over too.
    page.Add<Group>().takesHits = false;
    EXPECT_EQ(Pointer::HitAt(middle - Vec2(1, 0)), &below);
    SceneObject& hole = Panel("hole", root, {500, 0}, {100, 100});
    hole.Add<Mask>();
    below.SetParent(&hole); // nothing is hit outside a mask
    EXPECT_EQ(Pointer::HitAt(middle), nullptr);
}

TEST_F(InterfaceTest, EachEventGoesToTheNearestThatHandlesIt)
{
    using L = PointerListener;
    SceneObject& page = Panel("page", root, {0, 0}, {1000, 1000});
    SceneObject& panel = Panel("panel", &page, {0, 0}, {600, 600});
    SceneObject& button = Panel("button", &panel, {0, 200}, {200, 100});
    // The page has no ears for a press or a click, and the panel between has none at all; this
    // shows how far each event climbs.
    Listen(page, {&L::onUp, &L::onDragBegin, &L::onDragEnd, &L::onLongPress});
    int clicks = 0;
    button.Add<Button>().SetOnClick([&] { ++clicks; });
    Listen(button, {&L::onDown, &L::onUp, &L::onClick});

    EXPECT_FALSE(Pointer::IsOverInterface());
    Tap(button);
    EXPECT_EQ(Story(), "button down, button up, button click, ");
    EXPECT_EQ(clicks, 1);
    // A release away from the button is no click, so the story lacks one, and the drag climbs to
    // the page because nothing nearer listens for it.
    Swipe({PixelsOf(button), PixelsOf(page)}); // slides off, dragging the page; the release stays with the button
    EXPECT_EQ(Story(), "button down, page begin, button up, page end, ");
    Tap(panel); // no ears for a press anywhere: the page hears the release
    EXPECT_EQ(Story(), "page up, ");
    // The same tap now stops at the panel, and the page no longer hears the release.
    panel.Get<Image>()->keepsEvents = true;
    Tap(panel);
    EXPECT_EQ(Story(), "");

    Pointer::Press(3, PixelsOf(button)); // a finger, not the mouse
    Run(0.7f);
    EXPECT_TRUE(Pointer::IsOverInterface());
    Pointer::Release(3, PixelsOf(button));
    Frames(1);
    // A lifted finger is still listed for one frame as ended, and is gone in the next.
    EXPECT_EQ(Pointer::Touches().front().phase, Touch::Phase::Ended);
    EXPECT_EQ(Story(), "button down, button up, button click, "); // the page's long press is not meant
    Frames(1);
    EXPECT_TRUE(Pointer::Touches().empty());
    // Comes on top of the three kinds set before. Now that the button itself wants the long press,
    // holding it takes the place of the click, and the count stays at 2.
    Listen(button, {&L::onLongPress});
    Pointer::Press(0, PixelsOf(button));
    Run(0.7f);
    Pointer::Release(0, PixelsOf(button));
    Frames(2);
    EXPECT_EQ(Story(), "button down, button long, button up, ");
    EXPECT_EQ(clicks, 2);
    button.Get<Button>()->SetInteractable(false);
    Tap(button);
    EXPECT_EQ(clicks, 2);

    // Both in one frame: neither is lost, and a click that fails costs only itself.
    button.Get<Button>()->SetInteractable(true);
    button.Get<Button>()->SetOnClick(
        [&]
        {
            button.Destroy();
            throw std::runtime_error("broken button");
        });
    // Throws away what the tap on the disabled button may have told.
    Story();
    ExpectErrors(1);
    Pointer::Press(0, PixelsOf(button));
    Pointer::Release(0, PixelsOf(button));
    Frames(3);
    // The handler removed its own button and then threw, so the listener's click is not told after
    // it.
    EXPECT_EQ(Story(), "button down, button up, ");
}

TEST_F(InterfaceTest, ListsFollowTheFingerSwingOnAndComeBackFromBeyondTheirEnds)
{
    SceneObject& list = Panel("list", root, {0, 0}, {400, 500});
    SceneObject& content = Panel("content", &list, {0, 0}, {400, 1500});
    UiRect& rect = *content.Get<UiRect>();
    // Hung by its top edge, so the anchored height equals the offset: 0 shows the top, and 1500 -
    // 500 = 1000 the bottom.
    rect.SetAnchors({0.5f, 1}, {0.5f, 1});
    rect.SetPivot({0.5f, 1});
    ScrollView& view = list.Add<ScrollView>();
    view.SetParts(list.Get<UiRect>(), &rect);
    int changes = 0;
    view.SetOnChange([&] { ++changes; });
    // Fills the whole content, so that every swipe below starts on a button and could be mistaken
    // for a click.
    SceneObject& button = Panel("button", &content, {0, 0}, {400, 1500});
    int clicks = 0;
    button.Add<Button>().SetOnClick([&] { ++clicks; });

    view.SetPosition(0.25f);
    EXPECT_EQ(view.Offset(), 250);
    EXPECT_EQ(rect.AnchoredPosition(), Vec2(0, 250));
    Frames(2);
    // Setting the position tells of the change once, not again in each frame.
    EXPECT_EQ(changes, 1);
    const Vec2 at = PixelsOf(list);
    Swipe({at, at + Vec2(0, 20), at + Vec2(0, 60), at + Vec2(0, 100)}); // half a pixel a unit
    const float released = view.Offset();
    // The finger went 100 pixels, which are 200 units; the margin leaves room for the start of the
    // drag and the swing.
    EXPECT_NEAR(released, 250 + 200, 60);
    Run(3);
    EXPECT_GT(view.Offset(), released + 50);
    view.SetPosition(0.25f);
    // The whole way is made in a single move, and still has to count in full.
    Swipe({at, at + Vec2(0, 100)}); // a flick, or a slow machine
    EXPECT_GE(view.Offset(), 250 + 200);

    view.SetPosition(1);
    Pointer::Press(0, at);
    Frames(1);
    for (int i = 1; i <= 20; ++i)
    {
        Pointer::Move(0, at + Vec2(0, 5 * i));
        Frames(1);
    }
    EXPECT_GT(view.Position(), 1);
    // The finger pulls 200 units past the end, but the list gives way by less than 150.
    EXPECT_LT(view.Offset(), 1000 + 150);
    Frames(10); // held still
    Pointer::Release(0, at + Vec2(0, 100));
    Run(1);
    // Compared exactly: the list must come to rest on its end, not merely near it.
    EXPECT_EQ(view.Position(), 1);
    EXPECT_EQ(clicks, 0); // a drag is no click
    Pointer::Wheel(at, 1);
    Frames(1);
    EXPECT_LT(view.Position(), 1);
    EXPECT_EQ(Pointer::WheelThisFrame(), 0);
    view.SetEnabled(false);
    const float before = view.Offset();
    Swipe({at, at + Vec2(0, 50), at + Vec2(0, 100)});
    EXPECT_EQ(view.Offset(), before);
}

TEST_F(InterfaceTest, SlidersKeepTheirRangeAndTellEveryChange)
{
    SceneObject& object = Panel("volume", root, {0, 0}, {400, 100});
    SceneObject& handle = Panel("handle", &object, {0, 0}, {50, 50});
    Slider& slider = object.Add<Slider>();
    // The slider has to work with a handle alone, its other part being absent.
    slider.SetParts(nullptr, handle.Get<UiRect>());
    slider.draggable = true;
    std::vector<float> told;
    slider.SetOnChange([&](float value) { told.push_back(value); });
    slider.SetRange(0, 3);
    slider.SetValue(0.3f);
    slider.SetValue(0.3f);
    slider.SetValue(7);
    // The repeated 0.3 is not told again, and 7 is cut to the upper end before it is told.
    EXPECT_EQ(told, (std::vector<float>{0.3f, 3}));
    EXPECT_EQ(handle.LocalPosition().x, 200);
    Swipe({PixelsOf(object), PixelsOf(object) - Vec2(50, 0)});
    // 50 pixels are 100 units, so the finger ends a quarter of the way along 400 units, and a
    // quarter of 3 is 0.75.
    EXPECT_NEAR(slider.Value(), 0.75f, 1e-4f);
}

TEST_F(InterfaceTest, EveryPageOfTheFileCanBeMadeAndCopied)
{
    // The root from the data takes the place of the fixture's own; InRoot needs it moved to the
    // same spot.
    root->Destroy();
    SceneObject* made = Pools::Take("UIRoot");
    ASSERT_TRUE(made);
    made->SetPosition({-9999, 0, 0});
    for (const auto& [name, page] : Assets::Document("pages.json")["pages"].Items())
        if (name != "UIRoot")
        {
            // A page that names no layer, or one other than PopUp, goes under Normal.
            SceneObject* instance =
                Pools::Take("UIPage/" + name, made->Find(page["layer"].Or("") == "PopUp" ? "PopUp" : "Normal"));
            ASSERT_TRUE(instance) << name;
            if (name != "UIRoleTitle") // its widgets hang over heads
                ExpectPlain(*instance, name);
            EXPECT_EQ(instance->Clone(made).Children().size(), instance->Children().size());
            instance->SetActive(false);
        }
    Frames(2);
}

TEST_F(InterfaceTest, TheListOfLanguagesOpensChoosesAndCloses)
{
    SceneObject* page = Pools::Take("UIPage/UISettings", root);
    SceneObject& field = *page->Find("bgImage/dp_langs");
    Dropdown& languages = *field.Get<Dropdown>();
    int chosen = -1;
    languages.SetOnChange([&](int value) { chosen = value; });
    Tap(field);
    const SceneObject& list = *field.Find("Template");
    ASSERT_TRUE(list.IsActive());
    Tap(*list.Children().back()); // the last entry
    EXPECT_EQ(chosen, 4);
    EXPECT_EQ(field.Find("Label")->Get<Label>()->Text(), "한국어");
    EXPECT_FALSE(list.IsActive());
    Tap(field);
    // A tap in the corner of the screen, outside the list, closes it and leaves the choice alone.
    Swipe({{5, 5}});
    EXPECT_FALSE(list.IsActive());
    EXPECT_EQ(languages.Value(), 4);

    // Measured once, before the number of entries changes, as the mark for every length below.
    const float foot = list.Get<UiRect>()->WorldCorners()[0].y;
    for (const size_t count : {3, 5, 6})
    {
        languages.SetOptions(std::vector<std::string>(count, "name"));
        Tap(field);
        const auto frame = list.Get<UiRect>()->WorldCorners();
        // The entries begin at child 1. With any number of them, 20 units have to stay free above
        // the first and below the last.
        const auto first = list.Child(1)->Get<UiRect>()->WorldCorners(),
                   last = list.Children().back()->Get<UiRect>()->WorldCorners();
        EXPECT_NEAR(last[0].y - frame[0].y, 20, 0.1f) << count;
        EXPECT_NEAR(frame[1].y - first[1].y, 20, 0.1f) << count;
        EXPECT_NEAR(frame[0].y, foot, 0.1f) << "it grows upwards";
        languages.Close();
        Frames(1);
    }
}

TEST_F(InterfaceTest, FiguresTellTheEndOfEachClip)
{
    SceneObject& object = World::Create("man", root);
    FlatFigure& figure = object.Add<FlatFigure>();
    EXPECT_TRUE(figure.Show("hushi/hushi_SkeletonData"));
    EXPECT_EQ(figure.Shown(), "nurse");
    std::string told;
    // The listener starts the next clip from inside the call, so the figure must allow Play there.
    // A repeated clip tells its end after each round, which is why idle appears twice.
    figure.ListenToEnds(
        [&](const std::string& clip)
        {
            told += clip + " ";
            if (clip != "idle")
                figure.Play("idle", true);
        });
    figure.Play("aixin", false);
    Run(8);
    EXPECT_EQ(told, "aixin idle idle ");
    figure.Show("Hero/Npc_01_SkeletonData"); // who it is, his clip says
    figure.Play("taode_shuo", false);
    EXPECT_EQ(figure.Shown(), "taode");
    ExpectErrors(1);
    told.clear();
    figure.Play("nonsense", true);
    Frames(2);
    // A clip that doesn't exist reports its end as well, even when asked to repeat, so whoever
    // waits for it goes on.
    EXPECT_EQ(told, "nonsense ");
}

// Mia must not smile over a broken machine while the player still reads what she said.
TEST_F(InterfaceTest, FiguresStaySadAfterBadNewsUntilTheySaySomethingElse)
{
    FlatFigure& figure = World::Create("mia", root).Add<FlatFigure>();
    figure.Show("nurse");
    for (const auto& [clip, isSad] : {std::pair("zhuli_shengqi", true), {"jiangshu", false}, {"chijing_shuo", true},
             {"chijing", false}, {"zhuli_shengqi", true}, {"aixin_shuohua", false}})
    {
        // Starts each clip from the set-up pose, so that a mouth turned by the clip before can't
        // pass for this one's.
        figure.SetUpPose();
        figure.PlayThenIdle(clip);
        // Looks at once, after three seconds and after six, to cover the clip itself and the
        // idling that follows.
        for (const float seconds : {0.f, 3.f, 3.f})
        {
            Run(seconds);
            const auto mouth = std::ranges::find(figure.Parts(), "mouth", &FlatFigure::Part::name);
            EXPECT_EQ(mouth->degrees, isSad ? 180 : 0) << clip << ", then " << figure.Clip();
        }
    }
}

TEST_F(InterfaceTest, RewardPicturesSpringOutAfreshAtEachUse)
{
    SceneObject* burst = Pools::Take("Effects/effectTreasure_Plural", root);
    ASSERT_EQ(burst->Children().size(), 4u);
    SceneObject& last = *burst->Child(3);
    // The second use begins with the wrong size and place left by the first, and must still start
    // at 40.
    for (int use = 0; use < 2; ++use)
    {
        burst->Get<Animator>()->SetFlag(true);
        Frames(1);
        EXPECT_EQ(last.Get<UiRect>()->Size(), Vec2(40));
        Run(0.8f);
        EXPECT_EQ(last.Get<UiRect>()->Size(), Vec2(110));
        burst->Get<Animator>()->SetFlag(false);
        last.SetLocalPosition({500, 500, 0}); // on its way, nobody holds it back
        last.Get<UiRect>()->SetSize({7, 7});
        Frames(1);
        // With the flag off the animator has to leave the place alone, or it would pull back a
        // picture that other code is moving.
        EXPECT_EQ(last.LocalPosition(), Vec3(500, 500, 0));
    }
}

TEST_F(InterfaceTest, PartsOfAPictureFadeTowardsItsEdge)
{
    // Drawn at twice its size, the picture has 200 x 100 pixels. Full strength lasts to 0.4 of the
    // way from the middle to the edge, then falls evenly: pixel 170 is 0.7 of the way, halfway
    // down, so about 128.
    const Json parts = Json::Parse(R"([{"d":"M0 0L100 0L100 50L0 50Z","fill":"#FFFFFF","fade":0.4}])");
    const VectorPicture picture = VectorPicture::Draw(parts.Elements(), {100, 50}, 2);
    // Four bytes a pixel, row by row, with the alpha last.
    const auto alpha = [&](int x, int y) { return picture.pixels[size_t(y * picture.size.x + x) * 4 + 3]; };
    for (const auto& [x, expected] : {std::pair(100, 255), {139, 255}, {170, 128}, {199, 0}, {30, 128}, {0, 0}})
        EXPECT_NEAR(alpha(x, 50), expected, 8) << x;
    EXPECT_NEAR(alpha(100, 84), 128, 8);
    EXPECT_EQ(alpha(199, 99), 0);
}
