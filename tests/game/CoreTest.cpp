/*
 * Drives state machines, singletons and the small text, date and chance helpers, and compares what
 * they do with written expectations. The states and callbacks add words to one shared string, and
 * the state tests take and empty it to see what happened since the last look. Frames and Run move
 * the world on, because entering a state and timed work wait for it.
 */
#include "EngineTest.h"

#include "core/AnimationTools.h"
#include "core/CSUtils.h"
#include "core/FSMState.h"
#include "core/GameEvent.h"
#include "core/ResourceMgr.h"
#include "core/Singleton.h"

#include <climits>

namespace
{
std::string story;

template <char Name> struct Letter : StateBase
{
    void Enter() override { story += std::string("+") + Name; }
    void Exit() override { story += std::string("-") + Name; }
};
using A = Letter<'a'>;
using B = Letter<'b'>;
using C = Letter<'c'>;

class StatesTest : public EngineTest
{
protected:
    StatesTest()
    {
        // The string outlives a test, so words left by an earlier one would otherwise show up
        // here.
        story.clear();
        machine->LifetimeObject = object;
        machine->AddState(a).AddState<B>().AddState<C>();
    }
    static std::string Story() { return std::exchange(story, ""); }
    SceneObject& object = World::Create("somebody");
    std::unique_ptr<FSMState> machine = std::make_unique<FSMState>();
    std::shared_ptr<A> a = std::make_shared<A>();
};
} // namespace

TEST_F(StatesTest, ExitRunsAtOnceEnterNextFrameIfStillCurrent)
{
    struct Case
    {
        std::vector<std::string> changes;
        std::string now, next;
    };
    const std::string toA(TypeName<A>()), toB(TypeName<B>()), toC(TypeName<C>());
    // The machine carries over from case to case. Changing to the current state enters it again
    // without an exit, so two such changes give "+a+a". From a, the changes to B and C run "-a-b"
    // at once, but b is no longer current at the next frame and only "+c" follows. In the last
    // case the two waiting entries of c both run, and that of b is dropped.
    for (const Case& one : {Case{{toA}, "", "+a"}, Case{{toA}, "", "+a"}, Case{{toA, toA}, "", "+a+a"},
             Case{{toB, toC}, "-a-b", "+c"}, Case{{toB, toC}, "-c-b", "+c"}, Case{{toC, toB, toC}, "-c-b", "+c+c"}})
    {
        for (const std::string& name : one.changes)
            machine->ChangeState(name);
        EXPECT_EQ(Story(), one.now);
        Frames(1);
        EXPECT_EQ(Story(), one.next);
    }
    // An unknown name is reported once and leaves the current state as it was.
    ExpectErrors(1);
    machine->ChangeState("Nobody");
    EXPECT_TRUE(machine->IsCurrentState<C>());
}

namespace
{
// Starts one of each kind of work on entering: a listener, a repeating timer, a delay that
// outlasts the state and a callback for others to call.
struct Busy : StateBase
{
    void Enter() override
    {
        Listen(GameEvent::WipeFinish, &Busy::OnNews);
        Every(1, [] { story += "tick "; });
        AfterEvenIfLeft(1.5f, [] { story += "owed "; });
        arrived = Later([](bool) { story += "arrived "; });
    }
    void OnNews(const Payload&) { story += "news "; }
    Callback<bool> arrived;
};
static_assert(!std::is_convertible_v<decltype([] {}), Callback<>>, "a callback without an owner");
} // namespace

TEST_F(StatesTest, WhatAStateStartsEndsWithItsStayOrWithItsMachine)
{
    struct Case
    {
        const char* what;
        std::function<void()> happens;
        std::string heard;
    };
    const auto leave = [&] { machine->ChangeState<A>(); };
    // Staying hears everything: the news and the callback at once, one tick after a second and the
    // owed word at 1.5, all within the 1.7 seconds run. Leaving silences all but the owed word,
    // which ends only with the machine.
    for (const Case& one : {Case{"stays", [] {}, "news arrived tick owed "}, Case{"left", leave, "+aowed "},
             Case{"retired", [&] { machine->Retire(); }, ""}, Case{"replaced", [&] { machine = nullptr; }, ""}})
    {
        machine = std::make_unique<FSMState>();
        machine->LifetimeObject = object;
        machine->AddState<A>().AddState<Busy>().ChangeState<Busy>();
        Frames(1);
        // The copy can still be called after the machine is gone, when the state can no longer be
        // reached through it.
        const Callback<bool> arrived = machine->GetState<Busy>()->arrived;
        one.happens();
        Send<GameEvent::WipeFinish>();
        arrived(true);
        Run(1.7f);
        EXPECT_EQ(Story(), one.heard) << one.what;
    }
}

TEST_F(StatesTest, AMachineWithinAStateEndsWithTheMachineAround)
{
    struct Outer : StateBase
    {
        FSMState inner{this};
    };
    const auto outer = std::make_shared<Outer>();
    machine->AddState(outer).ChangeState<Outer>();
    outer->inner.LifetimeObject = object;
    outer->inner.AddState<B>().ChangeState<B>();
    // The inner state is still waiting to be entered here. The test holds the outer state itself,
    // so the silence comes from the end of the outer machine, not from the inner one being
    // destroyed.
    machine = std::make_unique<FSMState>();
    Frames(1);
    EXPECT_EQ(Story(), "");
}

TEST_F(StatesTest, ACopyHearsTheEndsOfItsOwnClips)
{
    SceneObject& machineOfARoom = *ResourceMgr::GetInstance().LoadPrefabFromRes("Prefab/Scene/keshi04_01");
    const auto cure = [](SceneObject& device, const char* name)
    {
        device.Get<Animator>()->SetSpeed(5); // done in a second
        AnimatorExtend::SetInteger(*device.Get<Animator>(), 1, [name] { story += name; });
    };
    cure(machineOfARoom, "original ");
    // The clone is taken after the original has its callback, so a callback shared between them
    // would be heard with the wrong name.
    cure(machineOfARoom.Clone(), "copy ");
    Run(1.5f);
    EXPECT_EQ(Story(), "original copy ");
}

namespace
{
struct First : Singleton<First>
{
    int inits = 0;
    void Init() override;
};
struct Second : Singleton<Second>
{
    int inits = 0;
    void Init() override
    {
        ++inits;
        First::GetInstance();
    }
};
// Each asks for the other while starting, and First also for itself. An instance must therefore be
// findable before its Init has finished, or this would recurse or start one twice.
void First::Init()
{
    ++inits;
    Second::GetInstance();
    First::GetInstance();
}
} // namespace

TEST(Managers, MayAskForEachOtherWhileTheyStart)
{
    EXPECT_EQ(First::GetInstance().inits + Second::GetInstance().inits, 2);
}

TEST(Utilities, WeeksDaysAndTexts)
{
    const auto week = [](int year, int month, int day)
    { return CSUtils::GetWeekOfYear(Calendar::FromDate(year, month, day, 23)); };
    // Weeks begin on Monday and the count starts again on 1 January, so these two neighbouring
    // days of one calendar week get 53 and 1.
    EXPECT_EQ(week(2024, 12, 31), 53); // a Tuesday
    EXPECT_EQ(week(2025, 1, 1), 1);
    EXPECT_EQ(week(2026, 5, 18), week(2026, 5, 24));
    EXPECT_NE(week(2026, 5, 24), week(2026, 5, 25));
    EXPECT_EQ(CSUtils::ChageSecondsToMinutes(3600), "60:00");
    EXPECT_EQ(CSUtils::ChageSecondsToDayHourMinutes(172799), "1 day 23:59:59");
    EXPECT_EQ(CSUtils::ChageSecondsToDayHourMinutes(172800), "2 days 00:00:00");
    // The two parsers differ on an empty item: this one reads it as 0, the next one throws.
    EXPECT_EQ(CSUtils::Str2IntList("1,,3", ','), (std::vector{1, 0, 3}));
    EXPECT_THROW(CSUtils::StringToIntArray("1,,3"), std::invalid_argument);
    EXPECT_FALSE(CSUtils::StringToStringArray(""));
    EXPECT_EQ(CSUtils::PathToFileName("a\\b/name"), "name");
    EXPECT_EQ(CSUtils::ColorFromHex("fff"), (Colour{0, 0, 0, 1}));
}

TEST(Utilities, ChanceKeepsItsBounds)
{
    bool seen[3] = {};
    for (int i = 0; i < 200; ++i)
        seen[CSUtils::RandomInt(0, 2)] = true;
    // Both bounds can be drawn. The chance of missing one of three values in 200 draws is about 1
    // in 10^34.
    EXPECT_TRUE(seen[0] && seen[1] && seen[2]);
    EXPECT_EQ(CSUtils::RandomInt(0, -1), 0);
    // This range holds 2^32 values, more than an int can count.
    EXPECT_NO_THROW(CSUtils::RandomInt(INT_MIN, INT_MAX));
    EXPECT_EQ(CSUtils::RandomArrayItem(std::vector<int>()), 0);
    EXPECT_EQ(CSUtils::randomArrayItems(std::vector{1, 2, 3}, 5).size(), 3u);
}
