// Every test runs the real engine with a stepped clock, and fails by every error that it did not expect.
#pragma once

#include "engine/objects/World.h"
#include "engine/time/Clock.h"

#include <gtest/gtest.h>

class EngineTest : public testing::Test
{
protected:
    EngineTest()
    {
        Clock::StepFromNow(Calendar::FromDate(2026, 5, 18, 10)); // a Monday
        Errors::SetListener(
            [this](const std::string& text)
            {
                if (expected > 0)
                    --expected;
                else
                    ADD_FAILURE() << "reported: " << text;
            });
    }
    ~EngineTest() override
    {
        EXPECT_EQ(expected, 0) << "an expected error was not reported";
        Errors::SetListener({});
    }
    void ExpectErrors(int count) { expected += count; }
    static void Frames(int count)
    {
        for (int i = 0; i < count; ++i)
            World::Frame();
    }
    static void Run(float seconds) { Frames(int(seconds * Clock::FramesPerSecond + 0.5f)); }

private:
    int expected = 0;
};
