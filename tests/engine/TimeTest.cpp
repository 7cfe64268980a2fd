/*
 * Checks when timers, routines, tweens, sequences and events call back, by running frames and
 * looking at what they left behind. Many callbacks add a letter to a shared string, so one
 * comparison shows which of them ran, how often and in what order. Most of the work is tied to an
 * Owner made from a scene object; destroying that object ends its timers and routines, while
 * hiding it does not stop a timer.
 */
#include "EngineTest.h"

#include "engine/events/EventBus.h"
#include "engine/time/Tween.h"

class TimeTest : public EngineTest
{
protected:
    SceneObject& object = World::Create("object");
    std::string order;
};

TEST_F(TimeTest, CallsComeInOrderOfAgeAndNeverInTheFrameThatAsked)
{
    const Owner owner(object);
    Timers::After(0.05f, owner, [&] { order += "a"; }); // due second, asked first
    Timers::After(0.04f, owner, [&] { order += "b"; });
    Timers::NextFrame(owner,
        [&]
        {
            order += "n";
            Timers::NextFrame(Owner(object), [&] { order += "m"; });
            Timers::After(0, Owner(object), [&] { order += "0"; });
        });
    // One frame is about 0.033 seconds, so neither timer is due yet. After the second, at 0.067,
    // both are.
    Frames(1);
    EXPECT_EQ(order, "n");
    Frames(1);
    // Calls for the next frame come before timers, and timers due in the same frame run by age:
    // "a" was asked before "b", and "0" last, though its delay is nothing.
    EXPECT_EQ(order, "nmab0");
}

TEST_F(TimeTest, NextFrameCallsKeepTheOrderInWhichTheyWereAsked)
{
    struct Clicker : Component
    {
        std::function<void()> once;
        void OnFrame() override
        {
            // Emptied before the call, so that later frames do not ask again.
            if (once)
                std::exchange(once, {})();
        }
    };
    const Owner owner(object);
    // The component asks from its OnFrame, ahead of the next-frame calls of the same frame, so "1"
    // is asked before "2".
    object.Add<Clicker>().once = [&] { Timers::NextFrame(owner, [&] { order += "1"; }); };
    Timers::NextFrame(owner, [&] { Timers::NextFrame(owner, [&] { order += "2"; }); }); // asks later in that frame
    Frames(2);
    EXPECT_EQ(order, "12");
}

TEST_F(TimeTest, TimersEndWithTheirOwnerButNotInItsPool)
{
    SceneObject& gone = World::Create("gone");
    Timers::Every(0.1f, Owner(gone), [&] { order += "x"; });
    Timers::After(0.2f, Owner(object), [&] { order += "y"; });
    EXPECT_TRUE(Timers::HasAny(gone));
    gone.Destroy();
    object.SetActive(false); // hidden things go on
    // Long enough for ten calls of the first timer, had it outlived its owner.
    Run(1);
    EXPECT_EQ(order, "y");
}

TEST_F(TimeTest, IntervalsDoNotDriftAndErrorsCostOneCall)
{
    int ticks = 0;
    ExpectErrors(1);
    Timers::Every(0.1f, Owner::Process(),
        [&]
        {
            // Counted before it throws, so the failed call is among the 100.
            if (++ticks == 3)
                throw std::runtime_error("third");
        });
    // The hundredth call is due at 10.0; the rest is room for rounding. Intervals measured from
    // the frame that served the last call could fall behind and give fewer.
    Run(10.02f);
    EXPECT_EQ(ticks, 100);
}

TEST_F(TimeTest, ARoutineReleasesWhatItHeldOnEveryWayOut)
{
    for (const std::string way : {"normal", "cancelled", "error", "destroyed"})
    {
        // The callbacks hold these by reference, so the routine has to end within its round of the
        // loop.
        bool busy = true, normal = false;
        SceneObject& owner = World::Create("owner");
        Routine routine{Owner(owner)};
        routine.WaitSeconds(0.1f).Do(
            [&]
            {
                if (way == "error")
                    throw std::runtime_error(way);
            });
        routine.OnEnd(
            [&](bool ended)
            {
                busy = false;
                normal = ended;
            });
        Subscription running = routine.Start();
        // The wait of 0.1 is still running here, so cancelling and destroying meet a routine
        // halfway.
        Frames(1);
        EXPECT_TRUE(busy);
        if (way == "cancelled")
            running.Cancel();
        if (way == "destroyed")
            owner.Destroy();
        if (way == "error")
            ExpectErrors(1);
        Run(0.2f);
        EXPECT_FALSE(busy) << way;
        EXPECT_EQ(normal, way == "normal") << way;
    }
}

TEST_F(TimeTest, TweensEndExactlyAndAlwaysSaySo)
{
    bool complete = false, ended = false;
    Tweens::LocalMoveTo(object, {1, 0.3f, 0}, 0.1f).OnComplete([&] { complete = true; }).OnEnded([&] { ended = true; });
    Run(0.2f);
    EXPECT_EQ(object.LocalPosition(), Vec3(1, 0.3f, 0));
    EXPECT_TRUE(complete && ended);

    complete = ended = false;
    // Stopped at half its time: OnEnded is called and OnComplete is not.
    Tweens::ScaleTo(object, Vec3(5), 1).OnComplete([&] { complete = true; }).OnEnded([&] { ended = true; });
    Run(0.5f);
    Tweens::Stop(object);
    EXPECT_TRUE(!complete && ended);

    Tweens::LocalMoveTo(object, {0, 0, 0}, 0.1f).SetLoops(-1); // each round begins where the first did
    // Half way through the second round from 1 to 0. A round that began where the first ended
    // would stay at 0.
    Run(0.15f);
    EXPECT_GT(object.LocalPosition().x, 0.1f);
    // An endless tween would go on writing the position that the sequence below moves.
    Tweens::Stop(object);

    Sequence sequence{Owner(object)};
    // Called between two moves, so it must see exactly 2: the first move has landed and the second
    // has not begun.
    sequence.Then(Tweens::LocalMoveTo(object, {2, 0, 0}, 0.1f)).Call([&] { order += object.LocalPosition().x == 2 ? "2" : "?"; });
    sequence.Then(Tweens::LocalMoveTo(object, {3, 0, 0}, 0.1f));
    sequence.Start().OnComplete([&] { order += object.LocalPosition().x == 3 ? "3" : "?"; });
    Run(0.3f);
    EXPECT_EQ(order, "23");
}

// A frame's time lies before it, and a page may take long to make.
TEST_F(TimeTest, ALongFrameSkipsNothingThatBeginsInIt)
{
    for (const int pictures : {30, 10, 5, 3})
    {
        DrawAt(pictures);
        object.SetLocalPosition(Vec3(0));
        Timers::NextFrame(Owner(object), [&] { Tweens::LocalMoveTo(object, {1, 0, 0}, 0.2f).SetEase(Ease::Linear); });
        Frames(1);
        // One thirtieth of a second out of 0.2 is a sixth. At 3 pictures a second, a frame is
        // longer than the whole tween, and still it starts with this step.
        EXPECT_NEAR(object.LocalPosition().x, 1 / 6.f, 1e-4f) << pictures;
        Run(0.4f);
        EXPECT_EQ(object.LocalPosition().x, 1) << pictures;
    }
}

// A finger that fades in, moves, and fades out.
TEST_F(TimeTest, EachRoundOfASequenceIsLikeTheFirst)
{
    float alpha = 0;
    const auto fadeTo = [&](float to)
    {
        return Tweens::Value(
            Owner(object), [&] { return alpha; }, to, 0.3f, [&](float a) { alpha = a; });
    };
    Sequence sequence{Owner(object)};
    // The parts last 0.3 + 0.4 + 0.3, one second together, so Run(1) returns to the same point of
    // the next round. There alpha must be rising from 0 again, not from the 0.5 where the last
    // round ended, and x must be back at 0.
    sequence.Then(fadeTo(1)).Then(Tweens::LocalMoveTo(object, {5, 0, 0}, 0.4f)).Then(fadeTo(0.5f)).Call([&] { order += "c"; });
    Tween tween = sequence.Start().SetLoops(-1);
    Frames(3);
    const float early = alpha;
    for (const char* calls : {"c", "cc", "ccc"})
    {
        Run(1);
        EXPECT_NEAR(alpha, early, 0.01f);
        EXPECT_EQ(object.LocalPosition().x, 0);
        EXPECT_EQ(order, calls);
    }
    // The tween loops without end and writes to a local variable, which is gone before the object
    // that owns it.
    tween.Stop();
}

namespace
{
struct Listener : Component
{
    std::string heard;
    std::function<void()> then;
    void Hear(const Payload& payload)
    {
        // The defaults show what could not be read: a missing text gives "-", a missing number or
        // one of another type -1.
        heard += std::to_string(payload.Get(0, -1)) + payload.Get<std::string>(1, "-");
        if (then)
            then();
    }
};
enum class Fruit
{
    // Not 0, so the text proves that the enum's value came through as a number.
    Apple = 7
};
} // namespace

TEST_F(TimeTest, EventsReachWhoListenedWhenTheyWereSent)
{
    auto& first = object.Add<Listener>();
    auto& second = World::Create("second").Add<Listener>();
    EventBus::Register(5, &first, &Listener::Hear);
    EventBus::Register(5, &first, &Listener::Hear); // refused
    EventBus::Register(5, &second, &Listener::Hear);
    EventBus::Send(5, {Fruit::Apple, "pie"});
    EXPECT_EQ(first.heard, "7pie");
    EXPECT_EQ(second.heard, "7pie");
    // The first listener was registered first and so hears first; it removes the second before its
    // turn.
    first.then = [&] { EventBus::Unregister(5, &second, &Listener::Hear); };
    EventBus::Send(5, {size_t(3)}); // a wrong type reads as none
    EXPECT_EQ(first.heard, "7pie-1-");
    EXPECT_EQ(second.heard, "7pie"); // it left while the event was under way
    object.Destroy();
    // Both listeners are gone by now, one with its object and one by Unregister.
    EventBus::Send(5);
}
