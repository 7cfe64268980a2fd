// How a page comes and goes: hidden, on its way, there. Most are there at the end of the frame that shows them.
#pragma once

#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "engine/ui/Rect.h"

#include <functional>

class UIView : public Component
{
public:
    enum class State
    {
        Hidden,
        Showing,
        Visible,
        Hiding
    };
    bool isAtOnce = false; // comes and goes inside the call: the lines of a dialogue follow each other without a gap
    // A part of the page that slides in from so far away, and out again.
    void SetSlide(UiRect& newPart, Vec2 newAway, float newSeconds);
    void SetCalls(std::function<void()> shown, std::function<void()> hidden);

    void Show(); // ends a hide first; one that is there tells again that it was shown
    void Hide();
    void HideAtOnce(); // tells nobody
    bool IsVisible() const { return state == State::Visible; }
    bool WasSeen() const { return state != State::Hidden || hiddenIn == Clock::Frame(); } // when the frame began
    bool IsMoving() const { return state == State::Showing || state == State::Hiding; }

    static void UpdateAll(); // late in each frame, after all that may show a page

private:
    void Start(Vec2 goal);
    void Arrive();
    State state = State::Hidden;
    std::function<void()> onShown, onHidden;
    Ref<UiRect> part;
    Vec2 rest{0}, away{0};
    float seconds = 0;
    Tween slide;
    int64_t hiddenIn = 0; // frame
};
