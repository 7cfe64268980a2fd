/*
 * Checks when a source counts as playing, first by the clock and then against the channels of
 * SDL_mixer. MixerTest opens the mixer on SDL's dummy driver and asks it directly how much would
 * be heard, beside what the engine says. Its Play helper gives a new looping source per call,
 * which the tests then pause, stop or send to the background.
 */
#include "EngineTest.h"

#include "engine/audio/Sound.h"

#include <SDL_mixer.h>

class SoundTest : public EngineTest
{
};

TEST_F(SoundTest, AClipLastsItsLengthWithoutADevice)
{
    auto& source = World::Create("speaker").Add<AudioSource>();
    source.SetClip(Sounds::Load("Audio/toliet_flush"));
    ASSERT_NEAR(source.Clip()->length, 2.3f, 0.2f);
    source.Play();
    EXPECT_TRUE(source.IsPlaying()); // at once
    Clock::SetTimeScale(0);          // an advertisement does not slow sounds down
    Run(1);
    source.Pause();
    Run(5);
    EXPECT_FALSE(source.IsPlaying());
    source.Resume();
    Sounds::SetInBackground(true);
    Run(5);
    Sounds::SetInBackground(false);
    EXPECT_TRUE(source.IsPlaying());
    // One second was played before the pause, so about 1.3 of 2.3 are left; paused and background
    // time did not count.
    Run(1.5f);
    EXPECT_FALSE(source.IsPlaying());
    Clock::SetTimeScale(1);
    ExpectErrors(1);
    source.SetClip(Sounds::Load("Audio/nothing"));
    source.Play();
    EXPECT_FALSE(source.IsPlaying());
}

// With the mixer of a device that nobody hears.
class MixerTest : public SoundTest
{
protected:
    MixerTest()
    {
        // Must come before Open, as SDL reads the driver's name when audio starts.
        setenv("SDL_AUDIODRIVER", "dummy", true);
        Sounds::Open();
    }
    ~MixerTest() override { Sounds::Close(); }
    static AudioSource& Play(const std::string& name)
    {
        auto& source = World::Create(name).Add<AudioSource>();
        source.SetClip(Sounds::Load("Audio/" + name));
        source.loop = true; // however long the test takes
        source.Play();
        return source;
    }
    // Mix_Playing counts paused channels too, so they are taken off.
    static int EffectsHeard() { return Mix_Playing(-1) - Mix_Paused(-1); }
    static bool IsMusicHeard() { return Mix_PlayingMusic() && !Mix_PausedMusic(); }
};

TEST_F(MixerTest, AReturnResumesOnlyWhatTheAbsencePaused)
{
    AudioSource& music = Play("bgm01");
    Play("ghost");
    Play("eat").Pause();
    for (const bool hasMusic : {true, false})
    {
        if (!hasMusic)
            music.Pause();
        // True comes twice: a second notice of the same absence must not forget what the first one
        // paused.
        for (const bool isAway : {false, true, true, false})
        {
            Sounds::SetInBackground(isAway);
            EXPECT_EQ(EffectsHeard(), isAway ? 0 : 1);
            EXPECT_EQ(IsMusicHeard(), hasMusic && !isAway);
        }
    }
}

TEST_F(MixerTest, TimeAwayDoesNotEndATrack)
{
    AudioSource& music = Play("bgm01");
    music.loop = false;
    Sounds::SetInBackground(true);
    // The clock moves on by 200 seconds while the music stays paused.
    for (int i = 0; i < 200 * Clock::FramesPerSecond; ++i) // time passes, and no frame runs
        Clock::BeginFrame();
    Sounds::SetInBackground(false);
    Frames(2);
    EXPECT_TRUE(music.IsPlaying());
    music.Stop();
    EXPECT_FALSE(IsMusicHeard());
}

TEST_F(MixerTest, OneEaterIsHeardAsLongAsAnybodyEats)
{
    Play("eat").Pause();
    Run(0.4f);
    AudioSource& second = Play("eat");
    EXPECT_EQ(EffectsHeard(), 1);
    Run(10);
    Play("eat");
    Run(1);
    EXPECT_EQ(EffectsHeard(), 1);
    // The first source is paused, so the third alone keeps the sound going.
    second.Stop();
    Frames(1);
    EXPECT_EQ(EffectsHeard(), 1);
}
