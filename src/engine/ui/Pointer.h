// Fingers on the interface: one hit test a touch and frame, and who is told what.
#pragma once

#include "engine/ui/Rect.h"

#include <functional>
#include <vector>

struct Touch
{
    enum class Phase { Began, Moved, Stationary, Ended };
    int finger = 0; // the mouse is 0 while its button is held
    Vec2 at{0};     // pixels from the lower left; still read in the frame of the release
    Vec2 moved{0};  // since the frame before
    Phase phase = Phase::Began;
};

struct PointerEvent
{
    int finger = 0;
    Vec2 at{0}, moved{0}, pressedAt{0}; // pixels
    SceneObject* hit = nullptr;         // on top, under the finger
};

// An object's ears. Each event goes to the nearest object upwards that handles that kind, so a drag on a button scrolls its list.
class PointerListener : public Component
{
public:
    using Call = std::function<void(const PointerEvent&)>;
    // One call each, a new one replaces it. Who got the press gets the release, wherever it happens.
    Call onDown, onUp, onClick, onEnter, onExit, onSelect, onUpdateSelected, onDragBegin, onDrag, onDragEnd;
    Call onLongPress; // once, after half a second; the click after it is left out
    Call onScroll;    // the wheel; "moved" says how far
};

class Pointer
{
public:
    static const std::vector<Touch>& Touches();
    static bool IsOverInterface(int finger = 0); // from this frame's hit test; false before there is a touch
    static SceneObject* HitAt(Vec2 pixels);      // topmost object that takes hits there, or none
    static float WheelThisFrame();               // notches, away from the player positive

    // Fed by the window, by tests and by scripts; handled in the next frame's first phase.
    static void Press(int finger, Vec2 pixels);
    static void Move(int finger, Vec2 pixels);
    static void Release(int finger, Vec2 pixels);
    static void Wheel(Vec2 pixels, float notches);

    static void Update(); // called by the frame alone
};
