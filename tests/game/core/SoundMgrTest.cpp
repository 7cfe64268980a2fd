/*
 * Checks the order of the music tracks and how sources for effects are shared. Whether music plays
 * is read from the audio sources themselves, so the tests see what would be heard and not what the
 * manager believes.
 */
#include "GameTest.h"

#include "app/GameRoot.h"
#include "core/SoundMgr.h"
#include "hospital/player/PlayerMgr.h"

class SoundMgrTest : public GameTest
{
protected:
    std::string Track() const // that plays now
    {
        for (const auto& component : sounds.Object().Components())
            if (auto* source = dynamic_cast<AudioSource*>(component.get());
                source && source->IsPlaying() && source->Clip()->length > 60)
                return source->Clip()->name;
        return "";
    }
    int Sources() const { return int(sounds.Object().AllBelow<AudioSource>().size()); }
    // The root is added first, because the manager is fetched through Inst only after that.
    SoundMgr& sounds = (World::Create("root").Add<GameRoot>(), *SoundMgr::Inst());
};

TEST_F(SoundMgrTest, TracksFollowEachOtherAfterAPauseAndOutlastVideos)
{
    sounds.PlayBgMusic();
    const std::string first = Track();
    ASSERT_TRUE(first.starts_with("bgm0"));
    sounds.Pause();
    Run(5);
    sounds.Resume();
    float length = 0;
    // Counts the time after the pause only; the limit ends the loop if the track never stops.
    while (Track() == first && length < 200)
    {
        Run(0.1f);
        length += 0.1f;
    }
    EXPECT_GT(length, 85);
    EXPECT_EQ(Track(), "");
    sounds.PlayBgMusic(); // in the gap: ignored
    EXPECT_EQ(Track(), "");
    Run(3.2f);
    // The digit goes round from 1 to 3: 1 leads to 2, and 3 back to 1.
    EXPECT_EQ(Track(), "bgm0" + std::to_string((first.back() - '0') % 3 + 1));
}

TEST_F(SoundMgrTest, EffectsUseSourcesAgainAndAStoppedOneStopsNobodyElse)
{
    const int before = Sources();
    for (int i = 0; i < 10; ++i)
        sounds.PlaySound(SoundName::button);
    EXPECT_EQ(Sources(), before + 10);
    Run(1);
    EXPECT_EQ(Sources(), before + 8);

    sounds.PlaySound(SoundName::eat, true);
    sounds.PlaySound(SoundName::eat, true);
    // Two of the same sound are playing, and stopping it ends one of them.
    sounds.StopSound(SoundName::eat);
    Run(1);
    EXPECT_TRUE(sounds.IsPlayingSound(SoundName::eat));
    sounds.PlaySound(SoundName::toliet_flush); // on the source that was stopped
    Run(0.5f);
    EXPECT_TRUE(sounds.IsPlayingSound(SoundName::toliet_flush));

    PlayerMgr::GetInstance().GetData().setting.isPlaySound = false;
    sounds.PlaySound(SoundName::car);
    EXPECT_FALSE(sounds.IsPlayingSound(SoundName::car));
}
