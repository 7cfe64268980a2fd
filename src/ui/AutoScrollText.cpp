/*
 * Moves a text that is too tall for its frame upwards in an endless loop, using two labels with
 * the same text that take turns following each other. Measure decides whether scrolling is needed
 * and works out the limits; it runs on the first frame and again one frame after each SetText.
 * OnFrame and the finger both move the labels through Scroll, which swaps them at the edges, while
 * the touch flags keep the automatic movement out of the finger's way. Release then brings the
 * count of the current round back in line with where the labels stand.
 */
#include "ui/AutoScrollText.h"

#include "core/LanguageMgr.h"
#include "core/SceneClickControl.h"
#include "engine/time/Clock.h"
#include "engine/time/Timers.h"

static const NamedComponent<AutoScrollText> autoScrollText("AutoScrollText");

namespace
{
constexpr double Pause = 2; // seconds to read the beginning
} // namespace

void AutoScrollText::OnCreate()
{
    SceneObject& frame = *Object().Child(0);
    _container = frame.Get<UiRect>();
    for (int text : {0, 1})
        _texts[text] = frame.Child(size_t(text))->Get<Label>();

    EventTriggerListener& ears = EventTriggerListener::Get(frame);
    ears.SetOnDown([this](SceneObject&) { _isTouchDown = true; });
    ears.SetOnLongTouch([this](SceneObject&) { _isLongTouch = true; });
    ears.SetOnDrag(
        [this](const PointerEvent& event)
        {
            // The finger's way is divided by the pixels per unit because the labels are placed in
            // canvas units. After a long touch dragging has no effect until release.
            if (_needScroll && !_isLongTouch)
                Scroll(event.moved.y / RootCanvas::Get()->PixelsPerUnit());
        });
    ears.SetOnUp([this](SceneObject&) { Release(); });
}

void AutoScrollText::SetText(const std::string& key)
{
    for (const Ref<Label>& text : _texts)
        TextExtension::SetText(text.Get(), key);
    // The height is read one frame later, when the labels have taken on the new text.
    Timers::NextFrame(Owner(this), [this] { Measure(); });
}

void AutoScrollText::Measure()
{
    const float height = _texts[0]->PreferredHeight(), room = _container->Size().y;
    _startTime = Clock::GameTime() + Pause;
    _needScroll = height > room;
    _texts[1]->Object().SetActive(_needScroll);
    _curFirstTextIndex = 0;
    _offsetLen = 0;
    // With a height of 300 and room for 100, the limits are 200 and -200, where a label centred on
    // its position has just left the frame. The distance is 340, the start is -100, and the second
    // copy waits at -440.
    _topBound = (height + room) / 2;
    _bottomBound = _topBound - (height + room);
    _distance = height + _interSection;
    _basePosY0 = _needScroll ? (room - height) / 2 : 0; // its top at the frame's top
    SetY(0, _basePosY0);
    PlaceBelow(1, 0);
}

void AutoScrollText::PlaceBelow(int text, int other)
{
    SetY(text, Y(other) - _distance);
}

void AutoScrollText::OnFrame()
{
    if (_needScroll && !_isTouchDown && Clock::GameTime() > _startTime)
        Scroll(_speed);
}

void AutoScrollText::Scroll(float way)
{
    int &first = _curFirstTextIndex, second = 1 - first;
    SetY(first, Y(first) + way);
    SetY(second, Y(second) + way);
    _lastOffset = way;
    _offsetLen += way;
    // In that example the copies swap after 300 units, and at 340 the new first one stands at
    // -100, where the old one began. Setting it there exactly removes any overshoot.
    if (_offsetLen >= _distance) // once round
    {
        _offsetLen = 0;
        if (!_isTouchDown)
            _startTime = Clock::GameTime() + Pause;
        SetY(first, _basePosY0);
        PlaceBelow(second, first);
    }
    if (way > 0 && Y(first) >= _topBound)
    {
        PlaceBelow(first, second);
        first = second;
    }
    else if (way <= 0 && Y(second) <= _bottomBound)
    {
        SetY(second, Y(first) + _distance);
        first = second;
    }
}

void AutoScrollText::Release()
{
    _isTouchDown = _isLongTouch = false;
    // Zero lies in the past, so the text moves on at once, without the usual pause.
    _startTime = 0;
    // After a pull downwards the first copy may be wholly above the frame; then the other one
    // counts as first, and the round is measured from it.
    if (_lastOffset < 0 && Y(_curFirstTextIndex) >= _topBound)
        _curFirstTextIndex = 1 - _curFirstTextIndex;
    _offsetLen = Y(_curFirstTextIndex) - _basePosY0;
}
