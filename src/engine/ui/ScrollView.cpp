/*
 * Moves a content inside a window by fingers, wheel, swing or code, all of it through SetOffset.
 * Pointer events set the offset at once and note what the drag began with; Update then runs once a
 * frame for each enabled view, measures the finger's speed, lets it swing on or pulls it back from
 * beyond an end. Offset is worked out from where the content stands, so moves made elsewhere are
 * noticed too. The awake list holds plain pointers, which OnEnable and OnDisable must keep right.
 */
#include "engine/ui/ScrollView.h"

#include "engine/time/Clock.h"

#include <algorithm>

namespace
{
constexpr float SwingLeft = 0.135f; // of the speed, a second later
constexpr float PullBack = 0.1f;    // seconds in which most of an overshoot is gone
constexpr float Give = 0.55f;       // how willingly it follows beyond its end
constexpr float WheelStep = 160;    // units a notch
constexpr float Still = 1;          // units a second

std::vector<ScrollView*> awake; // gone ones are empty until the round is over

// Beyond its end it follows the finger less and less, and never by more than a window.
float Damped(float beyond, float room)
{
    // In a window of 1000, pulling 100 too far moves it by 52, and 1000 too far by 355.
    return beyond == 0 || room <= 0 ? 0 : std::copysign((1 - 1 / (std::abs(beyond) * Give / room + 1)) * room, beyond);
}
} // namespace

void ScrollView::Describe(Fields<ScrollView>& fields)
{
    fields("window", &ScrollView::window)("content", &ScrollView::content)("horizontal", &ScrollView::horizontal);
    fields("enabled", &ScrollView::enabled);
}

void ScrollView::SetParts(UiRect* newWindow, UiRect* newContent, bool isHorizontal)
{
    window = newWindow;
    content = newContent;
    horizontal = isHorizontal;
}

void ScrollView::SetEnabled(bool value)
{
    enabled = value;
    // Once disabled it no longer handles the end of a drag, so the hold must be dropped here.
    // Update still brings an overshoot back.
    isHeld = false;
    velocity = 0;
}

// ---- Where it stands ------------------------------------------------------------------------------------------------------

float ScrollView::Way() const
{
    if (!window || !content)
        return 0;
    const Vec2 way = content->Size() - window->Size();
    // A content shorter than its window has no way at all, so it is held at 0.
    return std::max(horizontal ? way.x : way.y, 0.f);
}

float ScrollView::Offset() const
{
    if (!window || !content)
        return 0;
    const Rect room = window->LocalRect(), shown = content->LocalRect();
    const Vec2 place(content->Object().LocalPosition());
    // The distance between the left edges, or the upper ones. The content's place is in its
    // parent's space, so this is right when that parent is the window itself.
    return horizontal ? room.min.x - place.x - shown.min.x : place.y + shown.Max().y - room.Max().y;
}

void ScrollView::SetOffset(float offset)
{
    if (!content)
        return;
    // Moves by the difference, so it works with any anchors. It sets no bounds and leaves the
    // speed alone: Update needs both for overshoot and swing.
    const float further = offset - Offset();
    if (further != 0)
        content->SetAnchoredPosition(content->AnchoredPosition() + (horizontal ? Vec2(-further, 0) : Vec2(0, further)));
}

float ScrollView::Position() const
{
    const float way = Way();
    return way > 0 ? Offset() / way : 0;
}

void ScrollView::SetPosition(float position)
{
    velocity = 0;
    SetOffset(position * Way());
}

// ---- Fingers --------------------------------------------------------------------------------------------------------------

bool ScrollView::Handles(PointerKind kind) const
{
    return enabled && (kind == PointerKind::MayDrag || kind == PointerKind::DragBegin || kind == PointerKind::Drag ||
                          kind == PointerKind::DragEnd || kind == PointerKind::Scroll);
}

// How far the finger has pulled towards the end, in units.
float ScrollView::Along(Vec2 pixels) const
{
    const RootCanvas* root = RootCanvas::Get();
    if (!root || !window)
        return 0;
    // Measured in the window's space, which stands still while the content moves under the finger.
    const Vec2 at = window->ToLocal(root->FromPixels(pixels));
    return horizontal ? -at.x : at.y;
}

void ScrollView::Handle(PointerKind kind, const PointerEvent& event)
{
    const float way = Way();
    switch (kind)
    {
    case PointerKind::MayDrag:
        velocity = 0;
        break; // a touch stops the swing
    case PointerKind::DragBegin:
        isHeld = true;
        heldAt = Along(event.at - event.moved); // on a slow machine a flick is over by now
        heldOffset = before = Offset();
        break;
    case PointerKind::Drag:
        if (isHeld)
        {
            // Counted from the start of the drag, not from the last event, so the damping does not
            // add up. With a way of 2000 and a window of 1000, a wanted 2100 becomes 2052.
            const float wanted = heldOffset + Along(event.at) - heldAt, inside = std::clamp(wanted, 0.f, way);
            SetOffset(inside + Damped(wanted - inside, horizontal ? window->Size().x : window->Size().y));
        }
        break;
    case PointerKind::DragEnd:
        isHeld = false;
        break;
    case PointerKind::Scroll:
        velocity = 0;
        // The wheel stops at the ends, without an overshoot.
        SetOffset(std::clamp(Offset() - event.moved.y * WheelStep, 0.f, way));
        break;
    default:
        break;
    }
}

// ---- Swing ----------------------------------------------------------------------------------------------------------------

void ScrollView::OnEnable()
{
    awake.push_back(this);
    isHeld = false;
    velocity = 0;
}

void ScrollView::OnDisable()
{
    // The place is emptied, not erased, because this may happen in the middle of UpdateAll.
    std::ranges::replace(awake, this, nullptr);
}

void ScrollView::Update(float step)
{
    const float offset = Offset(), inside = std::clamp(offset, 0.f, Way());
    // The speed follows the finger smoothly: a step of 0.02 seconds takes over a fifth of the
    // newest speed, one of 0.1 or more all of it.
    if (isHeld && step > 0)
        velocity = glm::mix(velocity, (offset - before) / step, std::min(step * 10, 1.f));
    else if (offset != inside)
    {
        const float next = SmoothDamp(offset, inside, velocity, PullBack, step);
        // Within half a unit it is set exactly on the end; otherwise it would only creep closer.
        const bool isBack = std::abs(next - inside) < 0.5f;
        if (isBack)
            velocity = 0;
        SetOffset(isBack ? inside : next);
    }
    else if (velocity != 0)
    {
        // A power of the step, so the swing does not depend on the frame rate: 1000 units a second
        // are 135 after one second, in however many steps.
        velocity *= std::pow(SwingLeft, step);
        if (std::abs(velocity) < Still)
            velocity = 0;
        SetOffset(offset + velocity * step);
    }
    before = Offset();
    // Compared with what was last told, not with the start of this step, so moves by code or
    // events between frames count as well.
    if (before == told)
        return;
    told = before;
    // A copy, since the call may replace onChange while it runs.
    if (const auto call = onChange)
        Guard("scrolling " + Object().Name(), call);
}

void ScrollView::UpdateAll()
{
    // By index and with the size asked anew, because an update may enable further views and make
    // the list grow.
    for (size_t i = 0; i < awake.size(); ++i)
        if (awake[i])
            awake[i]->Update(Clock::FrameTime());
    std::erase(awake, nullptr);
}
