// Values that move from where they are to where they shall be.
#pragma once

#include "engine/time/Timers.h"

enum class Ease
{
    Linear,
    InSine,
    OutSine,
    InOutSine,
    OutQuad, // where none is named
    InOutQuint,
    OutBack,
    InElastic
};
float Eased(Ease ease, float share);

// A running tween or sequence. Values change in the tween phase of each frame, also while the object is hidden.
class Tween
{
public:
    Tween() = default;
    Tween& SetEase(Ease ease);
    Tween& SetDelay(float seconds);
    enum class Loop
    {
        Restart,
        ThereAndBack
    };
    Tween& SetLoops(int rounds, Loop loop = Loop::Restart); // -1: for ever
    Tween& OnComplete(std::function<void()> call);
    Tween& OnEnded(std::function<void()> call); // however it ended: complete, stopped, or its object destroyed
    void Stop();                                // completes nothing, leaves the value where it is
    bool IsRunning() const;

private:
    friend class Tweens;
    friend class Sequence;
    explicit Tween(uint64_t number) : number(number) {}
    uint64_t number = 0;
};

class Tweens
{
public:
    static Tween MoveTo(SceneObject& object, Vec3 position, float seconds); // in the world
    static Tween LocalMoveTo(SceneObject& object, Vec3 position, float seconds);
    enum class Axis
    {
        X,
        Y,
        Z
    };
    static Tween LocalMoveTo(SceneObject& object, Axis axis, float value, float seconds);
    enum class Way
    {
        Shortest,
        Free
    }; // free: the angles as given, beyond a full turn too
    static Tween LocalTurnTo(SceneObject& object, Vec3 degrees, float seconds, Way way = Way::Shortest);
    static Tween TurnTo(SceneObject& object, const Quat& worldTurn, float seconds);
    static Tween ScaleTo(SceneObject& object, Vec3 scale, float seconds);
    static Tween ScaleTo(SceneObject& object, Axis axis, float scale, float seconds);
    // Smoothly through all points, from the present place; the ease runs over the whole path.
    static Tween Path(SceneObject& object, std::vector<Vec3> points, float seconds);
    static Tween PunchScale(SceneObject& object, Vec3 strength, float seconds, int vibrations = 10, float elasticity = 1);

    // Any value: read when the tween begins, written at each step. It belongs to the owner given.
    static Tween Value(
        const Owner& owner, std::function<float()> read, float to, float seconds, std::function<void(float)> write);
    static Tween Value(const Owner& owner, float from, float to, float seconds, std::function<void(float)> write);

    static void Stop(SceneObject& object);      // all of this object
    static void StopBelow(SceneObject& object); // and of all below it
    static void Update();                       // called by the frame alone
};

// One step after another.
class Sequence
{
public:
    explicit Sequence(const Owner& owner);
    Sequence& Then(Tween tween); // taken out of its own run; begins when its turn comes
    Sequence& With(Tween tween); // beside the step before
    Sequence& Wait(float seconds);
    Sequence& Call(std::function<void()> call);
    Tween Start(); // loops, completion and end are set on the result

private:
    uint64_t number = 0;
};
