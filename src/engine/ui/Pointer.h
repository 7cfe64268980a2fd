// Fingers on the interface: one hit test a touch and frame, and who is told what.
#pragma once

#include "engine/ui/Rect.h"

#include <functional>
#include <vector>

struct Touch
{
    enum class Phase
    {
        Began,
        Moved,
        Stationary,
        Ended
    };
    int finger = 0; // the mouse is 0 while its button is held
    Vec2 at{0};     // pixels from the lower left; still read in the frame of the release
    Vec2 moved{0};  // since the frame before
    Phase phase = Phase::Began;
    Vec2 pressedAt{0};
    bool isLost = false; // ended, though nobody lifted it here: neither click nor tap
};

struct PointerEvent
{
    int finger = 0;
    Vec2 at{0}, moved{0}, pressedAt{0}; // pixels
    SceneObject* hit = nullptr;         // on top, under the finger
};

enum class PointerKind
{
    Down,
    Up,
    Click,
    Enter,
    Exit,
    Select,         // by a press; ends when another is selected
    UpdateSelected, // each frame
    MayDrag,        // a press from which a drag may come
    DragBegin,
    Drag,
    DragEnd,
    LongPress,
    Scroll // the wheel; "moved" says how far
};

// Takes part in what fingers do. Each event goes to the nearest object upwards that handles that kind, so a drag on a button
// scrolls its list. Who got the press gets the release, wherever it happens.
class PointerTarget : public Component
{
public:
    virtual bool Handles(PointerKind kind) const = 0;
    virtual void Handle(PointerKind kind, const PointerEvent& event) = 0;
};

// An object's ears. One call each, a new one replaces it; it handles only the kinds that it has calls for.
class PointerListener : public PointerTarget
{
public:
    using Call = std::function<void(const PointerEvent&)>;
    Call onDown, onUp, onClick, onEnter, onExit, onSelect, onUpdateSelected, onDragBegin, onDrag, onDragEnd;
    Call onLongPress; // once, after half a second; the click after it is left out
    Call onScroll;

    bool Handles(PointerKind kind) const override;
    void Handle(PointerKind kind, const PointerEvent& event) override;

private:
    const Call* CallOf(PointerKind kind) const;
};

class Pointer
{
public:
    static const std::vector<Touch>& Touches();
    static bool IsOverInterface();          // the first touch, by this frame's hit test; false without one
    static SceneObject* HitAt(Vec2 pixels); // topmost object that takes hits there, or none
    static Vec2 Position();                 // where the last finger or the mouse was
    static float WheelThisFrame();          // notches beside the interface, away from the player positive

    // Fed by the window, by tests and by scripts; handled in the next frame's first phase.
    static void Press(int finger, Vec2 pixels);
    static void Move(int finger, Vec2 pixels);
    static void Release(int finger, Vec2 pixels);
    static void Lose(int finger); // it will be lifted elsewhere
    static void Wheel(Vec2 pixels, float notches);

    static void Update(); // called by the frame alone
};
