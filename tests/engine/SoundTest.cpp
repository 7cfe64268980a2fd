#include "EngineTest.h"

#include "engine/audio/Sound.h"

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
    Run(1.5f);
    EXPECT_FALSE(source.IsPlaying());
    Clock::SetTimeScale(1);
    ExpectErrors(1);
    source.SetClip(Sounds::Load("Audio/nothing"));
    source.Play();
    EXPECT_FALSE(source.IsPlaying());
}
