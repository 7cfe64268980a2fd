// All that the player made of code can do to the game: press, drag, turn the wheel, leave, and slip.
#include "game/player/CodedPlayer.h"

#include "game/player/Screen.h"
#include "game/tutorial/Pupil.h"

#include "engine/ui/ScrollView.h"

#include <algorithm>

Vec2 CodedPlayer::Anywhere()
{
    return Device::ScreenSize() * Vec2{Between(0, 1), Between(0, 1)};
}

// The finger stays down for two frames, so that the game sees press and release apart. As this
// goes through Wait, a clumsy player may slip even in between.
void CodedPlayer::Touch(Vec2 pixels, float thenWait)
{
    Pointer::Press(0, pixels);
    Wait(2 * OneFrame);
    Pointer::Release(0, pixels);
    Wait(thenWait);
}

bool CodedPlayer::Push(const SceneObject* button, float thenWait)
{
    const auto place = Screen::PlaceToPress(button);
    if (place)
        Touch(*place, thenWait);
    return place.has_value();
}

bool CodedPlayer::Push(const std::string& page, std::string_view name, float thenWait)
{
    // Stops at the first button that takes the press. The others were looked up before frames were
    // played, and are not touched after that.
    return std::ranges::any_of(Screen::Shown(page, name), [&](const SceneObject* button) { return Push(button, thenWait); });
}

// The nearest button of that name to a dot, a glow or an arrow.
bool CodedPlayer::PushBeside(const std::string& page, std::string_view mark, std::string_view button, float thenWait)
{
    for (const SceneObject* shown : Screen::Shown(page, mark))
        if (const SceneObject* const holder = shown->Parent();
            Push(holder->Name() == button ? holder : holder->Find(button), thenWait))
            return true;
    return false;
}

void CodedPlayer::Drag(Vec2 from, Vec2 to, bool flings)
{
    constexpr int Steps = 6;
    Pointer::Press(0, from);
    Wait(2 * OneFrame);
    for (int step = 1; step <= Steps; ++step)
    {
        Pointer::Move(0, glm::mix(from, to, float(step) / Steps));
        Wait(OneFrame);
    }
    if (!flings) // slowing down before the finger is lifted
    {
        Pointer::Move(0, to + Vec2(1));
        Wait(OneFrame);
    }
    Pointer::Release(0, flings ? to : to + Vec2(1));
    Wait(0.2f);
}

bool CodedPlayer::Scroll(const std::string& page, std::string_view list, float notches)
{
    for (const SceneObject* shown : Screen::Shown(page, list))
    {
        const Vec2 middle = Pupil::PixelsOf(*shown).Middle();
        // Something else may lie over the middle of the list and would get the wheel instead; such
        // a list is passed over.
        if (const SceneObject* const hit = Pointer::HitAt(middle); !hit || !hit->IsBelow(*shown))
            continue;
        const Ref<ScrollView> view = shown->GetBelow<ScrollView>();
        const float before = view->Offset();
        Pointer::Wheel(middle, -notches);
        Wait(0.4f);
        // A move of one unit or less counts as none, and callers take that for the end of the
        // list.
        return std::abs(view->Offset() - before) > 1;
    }
    return false;
}

// The player knows the way to each room, as anybody does who has looked round once.
bool CodedPlayer::BringIntoView(Vec3 place)
{
    for (int drags = 0; drags < 8 && Screen::TopPage().empty(); ++drags)
    {
        // On a screen of 720 by 1280, reach is 144 by 256. A place 200 pixels right of the middle
        // gives way 100, within reach, so it can be tapped if the ground is open. At 600, way is
        // cut to 144 and the drag covers 288.
        const Vec2 middle = Device::ScreenSize() / 2.f, reach = middle * 0.4f, off = Screen::PixelsOf(place) - middle;
        const Vec2 way = glm::clamp(off / 2.f, -reach, reach);
        if (way == off / 2.f && Screen::IsOpenGround(middle + off))
            return true;
        // Shifted a little at random, so that another try may find open ground where this one hits
        // something.
        const Vec2 grip = middle + way + Vec2{Between(-0.2f, 0.2f), Between(-0.2f, 0.2f)} * middle;
        if (Screen::IsOpenGround(grip))
            Drag(grip, grip - 2.f * way);
        // middle + off is where the place lay before the drag. If it has hardly moved, more
        // dragging won't help, and open ground is enough.
        if (const Vec2 now = Screen::PixelsOf(place); glm::distance(now, middle + off) < 5 && Screen::IsOpenGround(now))
            return true; // at the hospital's edge
    }
    return false;
}

void CodedPlayer::GoAway()
{
    // Told of the pause before the clock jumps and of the focus after it, the game has the whole
    // absence in between, and no frame is played meanwhile.
    World::TellPause(true);
    Clock::SetNow(Clock::Now() + AnyAbsence());
    World::TellFocus(true);
    diary->Note(Deed::WentAway);
}

// ---- The clumsy player
// ---------------------------------------------------------------------------------------------------------

// A handful of slips in a row, quicker than any animation.
void CodedPlayer::Fumble()
{
    isFumbling = true;
    for (int slips = int(Between(1, 12)); slips > 0; --slips)
    {
        Slip();
        Wait(OneFrame);
        diary->Note(Deed::Fumbled);
    }
    isFumbling = false;
}

void CodedPlayer::Slip()
{
    // The first size stands twice, so it is drawn twice as often as any other.
    constexpr Vec2 WindowSizes[] = {{720, 1280}, {720, 1280}, {405, 720}, {1080, 2400}, {900, 1200}, {1920, 1080}, {300, 900}};
    const float pause = OneIn(2) ? 0 : Between(0, 0.6f);
    const Vec2 place = Anywhere();
    // One number picks the slip, so each limit is a running total: 30 percent touches, 40 buttons,
    // 8 flings, 4 with two fingers, 5 wheel, 10 Escape, 2 resizing. In the last percent, four
    // times in five nothing happens.
    if (const float percent = Between(0, 100); percent < 30)
        Touch(place, pause);
    else if (percent < 70)
        HitAnyButton(OneIn(3) ? 2 : 1, pause);
    else if (percent < 78)
        Drag(place, Anywhere(), true);
    else if (percent < 82) // with a second finger
    {
        Pointer::Press(1, place);
        const Vec2 from = Anywhere();
        // Half the time the drag begins and ends at the same spot, which makes it a plain touch
        // while the other finger is held down.
        Drag(from, OneIn(2) ? from : Anywhere(), true);
        Pointer::Release(1, place);
    }
    else if (percent < 87)
        Pointer::Wheel(place, Between(-6, 6));
    else if (percent < 97)
        UIManager::GetInstance().CloseTopPage(); // what Escape does
    else if (percent < 99)
        Device::SetScreenSize(AnyOf(WindowSizes));
    else if (OneIn(5))
        GoAway();
}

void CodedPlayer::HitAnyButton(int times, float pause)
{
    const auto buttons = Screen::Buttons();
    // The place is fixed before the first touch, so a second one lands on the same pixels even if
    // the button has gone by then.
    const Vec2 place = buttons.empty() ? Anywhere() : *Screen::PlaceToPress(AnyOf(buttons));
    for (; times > 0; --times)
        Touch(place, pause);
}
