/*
 * Turns queued finger and wheel input into touches and tells the objects of the interface about
 * them. Press, Move, Release, Lose and Wheel merely append to a queue. Once a frame Update ages
 * the touches, ReadInputs applies the queue, HitAt finds what lies under each finger and Tell
 * sends the events. A touch and its finger share one index in two lists, so both must grow and
 * shrink together. Receivers are held as Ref and tested again before they are called, since a
 * handler may destroy objects.
 */
#include "engine/ui/Pointer.h"

#include "engine/time/Clock.h"
#include "engine/ui/DrawOrder.h"

#include <algorithm>

namespace
{
constexpr float DragDistance = 20; // interface units that a finger may tremble
constexpr double LongPressSeconds = 0.5;

// Lives as long as its touch. The press fixes pressed, holder and dragged, which stay the same
// wherever the finger goes, while hit and entered follow it.
struct Finger
{
    int number = 0;
    double pressTime = 0;
    Ref<SceneObject> hit;         // of this frame's test
    Ref<SceneObject> pressed;     // hit when it was pressed
    Ref<SceneObject> holder;      // got the press and gets the release
    Ref<SceneObject> longPressed; // waits for a long press, or has got it
    Ref<SceneObject> dragged, entered;
    bool isDragging = false, isLong = false;
};

struct Input
{
    enum Kind
    {
        Press,
        Move,
        Release,
        Loss,
        Wheel
    } kind;
    int finger;
    Vec2 at;
    float notches = 0;
};

std::vector<Touch> touches;
std::vector<Finger> fingers; // one for each touch
// Filled between frames, and also by handlers while ReadInputs runs.
std::vector<Input> inputs;
Ref<SceneObject> selected;
float wheel = 0;
Vec2 position{0};

bool HandlesAny(const SceneObject& object, std::initializer_list<PointerKind> kinds)
{
    for (const auto& component : object.Components())
        if (const auto* target = dynamic_cast<const PointerTarget*>(component.get()))
            if (std::ranges::any_of(kinds, [&](PointerKind kind) { return target->Handles(kind); }))
                return true;
    return false;
}

// Climbs from the object through its parents. Each object is asked before its keepsEvents counts,
// so a graphic that keeps events can still handle them itself, but nothing above it hears of them.
// An empty start gives null.
SceneObject* Nearest(const Ref<SceneObject>& from, std::initializer_list<PointerKind> kinds)
{
    for (SceneObject* object = from.Get(); object; object = object->Parent())
    {
        if (HandlesAny(*object, kinds))
            return object;
        if (const Graphic* graphic = object->Get<Graphic>(); graphic && graphic->keepsEvents)
            return nullptr;
    }
    return nullptr;
}

void Send(PointerKind kind, const Ref<SceneObject>& to, const PointerEvent& event)
{
    if (!to || !to->IsActive())
        return;
    // Gathered before the first call, because a handler may add or destroy components and upset a
    // walk over the live list.
    std::vector<Ref<PointerTarget>> targets;
    for (const auto& component : to->Components())
        if (auto* target = dynamic_cast<PointerTarget*>(component.get()); target && target->Handles(kind))
            targets.emplace_back(target);
    // Copied, as the object may be gone when a later target is called.
    const std::string name = to->Name();
    for (const Ref<PointerTarget>& target : targets)
        if (target) // one before it may have destroyed them all
            Guard("touch of " + name, [&] { target->Handle(kind, event); });
}

void BeginPress(Finger& finger, const PointerEvent& event)
{
    finger.pressTime = Clock::GameTime();
    finger.pressed = finger.hit;
    finger.dragged = Nearest(finger.pressed, {PointerKind::DragBegin, PointerKind::Drag, PointerKind::DragEnd});
    finger.holder = Nearest(finger.pressed, {PointerKind::Down});
    // Down is searched along with LongPress so that a nearer object that takes presses ends the
    // climb. If that object has no LongPress of its own, nobody waits for one.
    finger.longPressed = Nearest(finger.pressed, {PointerKind::Down, PointerKind::LongPress});
    if (finger.longPressed && !HandlesAny(*finger.longPressed, {PointerKind::LongPress}))
        finger.longPressed = nullptr;
    // A press where nothing can be selected empties the selection, and Send then finds nobody to
    // tell. Pressing the selected object again sends no second Select.
    if (SceneObject* chosen = Nearest(finger.pressed, {PointerKind::Select, PointerKind::UpdateSelected}); selected != chosen)
    {
        selected = chosen;
        Send(PointerKind::Select, selected, event);
    }
    Send(PointerKind::MayDrag, finger.dragged, event);
    Send(PointerKind::Down, finger.holder, event);
}

void GoOn(Finger& finger, const PointerEvent& event)
{
    const RootCanvas* root = RootCanvas::Get();
    // Measured from the place of the press, not from the last frame, so slow movement adds up too.
    // With 2 pixels to a unit, the drag begins beyond 40 pixels. The frame that begins it also
    // sends the first Drag if the finger moved in it.
    if (!finger.isDragging && finger.dragged && root &&
        glm::distance(event.at, event.pressedAt) > DragDistance * root->PixelsPerUnit())
    {
        finger.isDragging = true;
        Send(PointerKind::DragBegin, finger.dragged, event);
    }
    if (finger.isDragging && event.moved != Vec2(0))
        Send(PointerKind::Drag, finger.dragged, event);
}

// Only who was pressed waits for it: holding a button is no long press of its page.
void TestLongPress(Finger& finger, const PointerEvent& event)
{
    if (!finger.longPressed || finger.isLong)
        return;
    if (!finger.hit || !finger.hit->IsBelow(*finger.longPressed))
        finger.longPressed = nullptr; // it has left, coming back does not count
    else if (Clock::GameTime() - finger.pressTime > LongPressSeconds)
    {
        // longPressed stays set, because EndPress compares it with the receiver of the click.
        finger.isLong = true;
        Send(PointerKind::LongPress, finger.longPressed, event);
    }
}

void EndPress(Finger& finger, const PointerEvent& event, bool isLost)
{
    // Found before Up is sent, as its handler may rearrange the objects. The click needs the same
    // nearest receiver under the press and under the release, so sliding off a button cancels it,
    // while sliding between two children of one button does not.
    const Ref<SceneObject> clicked = Nearest(finger.pressed, {PointerKind::Click});
    // A long press uses up the click of its own object alone; another object that takes the click
    // still gets it.
    const bool isClick = clicked && !isLost && !finger.isDragging && !(finger.isLong && clicked == finger.longPressed) &&
                         clicked == Nearest(finger.hit, {PointerKind::Click});
    // The holder gets Up even when the finger is elsewhere by now. If nobody took Down, or the
    // holder is gone, the nearest object above the press that handles Up gets it.
    Send(PointerKind::Up, finger.holder ? finger.holder : Nearest(finger.pressed, {PointerKind::Up}), event);
    if (isClick)
        Send(PointerKind::Click, clicked, event);
    if (finger.isDragging)
        Send(PointerKind::DragEnd, finger.dragged, event);
    Send(PointerKind::Exit, finger.entered, event);
}

void Tell(Finger& finger, const Touch& touch)
{
    const PointerEvent event{touch.finger, touch.at, touch.moved, touch.pressedAt, finger.hit.Get()};
    // An object that handles just one of Enter and Exit counts as well, so that the pair stays
    // matched. The old one hears Exit before the new one hears Enter.
    if (const Ref<SceneObject> over = Nearest(finger.hit, {PointerKind::Enter, PointerKind::Exit}); !(over == finger.entered))
    {
        Send(PointerKind::Exit, finger.entered, event);
        finger.entered = over;
        Send(PointerKind::Enter, over, event);
    }
    if (touch.phase == Touch::Phase::Began)
        BeginPress(finger, event);
    // Comes before EndPress, so that a release that jumps far in its last frame counts as a drag
    // and not as a click.
    GoOn(finger, event);
    if (touch.phase == Touch::Phase::Ended)
        EndPress(finger, event, touch.isLost);
    else
        TestLongPress(finger, event);
}

// A press and its release are never seen in one frame: what comes after the first change of a finger waits for the next.
void ReadInputs()
{
    std::vector<Input> later;
    // The queue is emptied before the walk, so a Scroll handler that adds input does not disturb
    // it. What is added then waits for the next frame.
    for (const Input& input : std::exchange(inputs, {}))
    {
        const auto touch = std::ranges::find(touches, input.finger, &Touch::finger);
        const bool isDown = touch != touches.end();
        const bool isChanged = isDown && (touch->phase == Touch::Phase::Began || touch->phase == Touch::Phase::Ended);
        // Once one input of a finger is put off, its later ones must follow, or they would
        // overtake it. Press, move and release in one frame give Began now; the next frame applies
        // the move and the release together.
        const bool waits = std::ranges::any_of(
            later, [&](const Input& other) { return other.finger == input.finger && other.kind != Input::Wheel; });
        // A loss carries no place, so the last known one stays.
        if (input.kind != Input::Loss)
            position = input.at;
        switch (input.kind)
        {
        case Input::Wheel:
            // The wheel counts for the world only where nothing is hit. Over an object that has no
            // Scroll receiver above it, the notches are dropped.
            if (const Ref<SceneObject> hit = Pointer::HitAt(input.at))
                Send(PointerKind::Scroll, Nearest(hit, {PointerKind::Scroll}),
                    {0, input.at, {0, input.notches}, input.at, nullptr});
            else
                wheel += input.notches;
            break;
        case Input::Press:
            if (waits || isChanged)
                later.push_back(input);
            else if (!isDown)
            {
                touches.push_back({input.finger, input.at, Vec2(0), Touch::Phase::Began, input.at});
                fingers.push_back({input.finger});
            }
            break;
        case Input::Move:
        case Input::Release:
            if (waits || isChanged)
                later.push_back(input);
            else if (isDown)
            {
                // Several moves in one frame add up: 10 and then 5 pixels to the right give 15.
                // Moves of a finger that is not down change nothing but the position.
                touch->moved += input.at - touch->at;
                touch->at = input.at;
                touch->phase = input.kind == Input::Release ? Touch::Phase::Ended : Touch::Phase::Moved;
            }
            break;
        case Input::Loss:
            if (waits || isChanged)
                later.push_back(input);
            else if (isDown)
            {
                touch->phase = Touch::Phase::Ended;
                touch->isLost = true;
            }
            break;
        }
    }
    // Put in front of what handlers have added meanwhile, which keeps the order of arrival.
    inputs.insert(inputs.begin(), later.begin(), later.end());
}
} // namespace

const PointerListener::Call* PointerListener::CallOf(PointerKind kind) const
{
    switch (kind)
    {
    case PointerKind::Down:
        return &onDown;
    case PointerKind::Up:
        return &onUp;
    case PointerKind::Click:
        return &onClick;
    case PointerKind::Enter:
        return &onEnter;
    case PointerKind::Exit:
        return &onExit;
    case PointerKind::Select:
        return &onSelect;
    case PointerKind::UpdateSelected:
        return &onUpdateSelected;
    case PointerKind::DragBegin:
        return &onDragBegin;
    case PointerKind::Drag:
        return &onDrag;
    case PointerKind::DragEnd:
        return &onDragEnd;
    case PointerKind::LongPress:
        return &onLongPress;
    case PointerKind::Scroll:
        return &onScroll;
    case PointerKind::MayDrag:
        break;
    }
    return nullptr;
}

bool PointerListener::Handles(PointerKind kind) const
{
    const Call* call = CallOf(kind);
    return call && *call;
}

// Needs a kind that Handles accepts, since the result of CallOf is used unchecked. Send asks
// Handles first, and MayDrag, which has no call here, never passes.
void PointerListener::Handle(PointerKind kind, const PointerEvent& event)
{
    const Call call = *CallOf(kind); // it may set another one
    call(event);
}

const std::vector<Touch>& Pointer::Touches()
{
    return touches;
}
Vec2 Pointer::Position()
{
    return position;
}
float Pointer::WheelThisFrame()
{
    return wheel;
}

bool Pointer::IsOverInterface()
{
    return !fingers.empty() && fingers.front().hit;
}

SceneObject* Pointer::HitAt(Vec2 pixels)
{
    const RootCanvas* root = RootCanvas::Get();
    if (!root)
        return nullptr;
    const Vec3 world = root->FromPixels(pixels);
    const Vec2 point(root->Object().ToLocal(world));
    const std::vector<Shown> all = ShownInOrder();
    // Walks from the last drawn to the first, so that the topmost object wins.
    for (auto shown = all.rbegin(); shown != all.rend(); ++shown)
    {
        const Graphic* graphic = shown->graphic;
        if (!graphic || !graphic->takesHits || !shown->takesHits || (shown->isClipped && !shown->clip.Contains(point)))
            continue;
        // Tested in the rectangle's own space, so turned and scaled objects are hit where they are
        // seen. The clip above is compared in the space of the root canvas instead.
        const UiRect& rect = *shown->object->Get<UiRect>();
        if (!rect.LocalRect().Contains(rect.ToLocal(world)))
            continue;
        bool takes = true;
        if (graphic->filter)
            Guard("touch filter of " + shown->object->Name(), [&] { takes = graphic->filter(pixels); });
        if (takes)
            return shown->object;
    }
    return nullptr;
}

void Pointer::Press(int finger, Vec2 pixels)
{
    inputs.push_back({Input::Press, finger, pixels});
}
void Pointer::Move(int finger, Vec2 pixels)
{
    inputs.push_back({Input::Move, finger, pixels});
}
void Pointer::Release(int finger, Vec2 pixels)
{
    inputs.push_back({Input::Release, finger, pixels});
}
void Pointer::Lose(int finger)
{
    inputs.push_back({Input::Loss, finger, {}});
}
void Pointer::Wheel(Vec2 pixels, float notches)
{
    inputs.push_back({Input::Wheel, 0, pixels, notches});
}

void Pointer::Update()
{
    wheel = 0;
    // Fingers go first, because the test looks up their touches, which the next step removes. An
    // ended touch has thus stayed readable for the whole frame of its release.
    std::erase_if(fingers, [](const Finger& finger)
        { return std::ranges::find(touches, finger.number, &Touch::finger)->phase == Touch::Phase::Ended; });
    std::erase_if(touches, [](const Touch& touch) { return touch.phase == Touch::Phase::Ended; });
    // ReadInputs overwrites this for fingers that have news; the others rest.
    for (Touch& touch : touches)
    {
        touch.moved = Vec2(0);
        touch.phase = Touch::Phase::Stationary;
    }
    ReadInputs();
    // All fingers are tested before any is told, so handlers that ask IsOverInterface see this
    // frame's result, and an object that moves during one finger's event does not change what
    // another has hit.
    for (size_t i = 0; i < touches.size(); ++i)
    {
        SceneObject* hit = HitAt(touches[i].at); // its filters still read the result before
        fingers[i].hit = hit;
    }
    for (size_t i = 0; i < touches.size(); ++i)
        Tell(fingers[i], touches[i]);
    // Sent without a finger or place, after all touches, so a new selection gets its first update
    // in the frame of its press.
    if (selected)
        Send(PointerKind::UpdateSelected, selected, {});
}
