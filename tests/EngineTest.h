// Every test runs the real engine with a stepped clock, and fails by every error that it did not expect.
#pragma once

#include "engine/objects/World.h"
#include "engine/render/Renderer.h"
#include "engine/time/Clock.h"

#include <gtest/gtest.h>

#include <cstdlib>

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
        DrawAt(Clock::FramesPerSecond);
    }
    void ExpectErrors(int count) { expected += count; }
    static void Frames(int count)
    {
        for (int i = 0; i < count; ++i)
            World::Frame();
    }
    // From now on as on a machine that draws only so many pictures a second.
    static void DrawAt(int pictures) { Clock::SetTimeScale(float(Clock::FramesPerSecond) / float(pictures)); }
    static int FramesIn(float seconds)
    {
        return int(seconds * Clock::FramesPerSecond / std::max(Clock::TimeScale(), 1.f) + 0.5f);
    }
    static void Run(float seconds) { Frames(FramesIn(seconds)); }
    // Pictures for whoever wants to look: written only where PICTURES names a folder for them.
    static const char* PictureFolder() { return std::getenv("PICTURES"); }
    static void KeepPicture(const Pixels& picture, const std::string& name)
    {
        if (PictureFolder())
        {
            EXPECT_TRUE(picture.WritePng(std::string(PictureFolder()) + "/" + name + ".png"));
        }
    }

private:
    int expected = 0;
};
