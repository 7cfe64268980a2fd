// Things that happen later: next frame, after some seconds, again and again.
#pragma once

#include "engine/objects/Owner.h"
#include "engine/objects/SceneObject.h"

#include <functional>
#include <memory>

// May be cancelled twice, and from inside its own callback. Losing it changes nothing.
class Subscription
{
public:
    Subscription() = default;
    void Cancel();
    bool IsActive() const;
    void OnCancel(std::function<void()> call);

private:
    friend class Timers;
    uint64_t number = 0;
};

// Cancelled together, then ready for new ones.
class Subscriptions
{
public:
    void Add(Subscription subscription) { all.push_back(subscription); }
    void Cancel();

private:
    std::vector<Subscription> all;
};

class Timers
{
public:
    using Call = std::function<void()>;
    using Condition = std::function<bool()>; // tested when it is due; a call that it refuses is lost

    static Subscription NextFrame(const Owner& owner, Call call); // never in the frame that asked
    static Subscription EndOfFrame(const Owner& owner, Call call);
    static Subscription EveryFrame(const Owner& owner, Call call);
    static Subscription After(float seconds, const Owner& owner, Call call, Condition condition = {});
    static Subscription Every(float seconds, const Owner& owner, Call call, Condition condition = {});
    // In the late phase, by order number, then by age: 0 arrivals and queues, 100 the camera, 200 what hangs over heads.
    static Subscription Late(int order, const Owner& owner, Call call);

    static bool HasAny(const Living& owner); // a live one bound to it
    static void EndAll(const Living& owner);
    static int Count(); // of all that still wait

    // Called by the frame alone.
    static void RunDue();
    static void RunLate();
    static void RunEndOfFrame();
};

// Steps over several frames. Each step says what it waits for; the routine ends with its owner.
class Routine
{
public:
    explicit Routine(const Owner& owner);
    Routine& Do(Timers::Call step);
    Routine& WaitFrame();
    Routine& WaitSeconds(float seconds); // of game time
    Routine& WaitEndOfFrame();
    Routine& WaitUntil(Timers::Condition condition); // tested once a frame
    // Runs on every way out: a normal end, a cancelled routine, an error, a destroyed owner.
    Routine& OnEnd(std::function<void(bool normal)> call);
    Subscription Start(); // cancelling it ends the routine

private:
    struct State;
    std::shared_ptr<State> state;
};

// A number that tells its watcher at once when it changes; the watcher may set it again.
template <class T> class Observable
{
public:
    Observable(T value = {}) : value(value) {}
    operator const T&() const { return value; }
    const T& Get() const { return value; }
    void Watch(std::function<void(const T&)> call) { watcher = std::move(call); }
    void Set(T newValue)
    {
        if (newValue == value)
            return;
        value = newValue;
        if (watcher)
            watcher(value);
    }

private:
    T value;
    std::function<void(const T&)> watcher;
};
