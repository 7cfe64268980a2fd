/*
 * Plays music on one source and effects on a pool of others, all of them components of the
 * manager's own object. PlayMusic starts a clip and a routine that waits for its end, leaves a gap
 * and lets PlayBgMusic choose the next track. PlaySound takes a waiting source or adds one, and
 * either its routine or StopSound hands it back through UsedToUnused. Music and effects share one
 * store of loaded clips, keyed by file name.
 */
#include "core/SoundMgr.h"

#include "app/GameRoot.h"
#include "core/CSUtils.h"
#include "engine/time/Timers.h"
#include "hospital/player/PlayerMgr.h"

#include <algorithm>

namespace
{
constexpr int Tracks = 3;
constexpr float GapBetweenTracks = 3;
} // namespace

SoundMgr* SoundMgr::Inst()
{
    // The instance is set by OnCreate of the added component, not here. Without a root the result
    // is none, so callers have to check it.
    if (!_instance)
        if (GameRoot* root = GameRoot::Inst())
            root->RootObject()->Add<SoundMgr>();
    return _instance.Get();
}

void SoundMgr::OnCreate()
{
    if (!_instance)
        _instance = this;
    musicAudioSource = Object().Add<AudioSource>();
    const Setting& setting = PlayerMgr::GetInstance().GetData().setting;
    musicVolume = setting.musicVol;
    soundVolume = setting.soundVol;
}

SoundMgr::Clip SoundMgr::GetAudioClip(const std::string& name)
{
    // The entry exists before the clip is loaded, so each name is loaded at most once, whatever
    // the loading gives.
    const auto [found, isNew] = bgMusicDict.try_emplace(name);
    if (isNew)
        found->second = Sounds::Load("Audio/" + name);
    return found->second;
}

// ---- Music ----------------------------------------------------------------------------------------------------------------

void SoundMgr::PlayBgMusic()
{
    if (isChangingBgm || isPaused)
        return;
    // The first track is drawn at random, later ones follow in turn: after index 2 comes (2 + 1) %
    // 3 = 0, which is bgm01.
    bgIndex = bgIndex == -1 ? CSUtils::RandomInt(0, Tracks - 1) : (bgIndex + 1) % Tracks;
    PlayMusic("bgm0" + std::to_string(bgIndex + 1), false);
}

void SoundMgr::PlayMusic(const std::string& name, bool loop)
{
    // A request during the gap between tracks is dropped, not kept for later.
    if (!PlayerMgr::GetInstance().IsMusicEnabled() || isChangingBgm)
        return;
    musicAudioSource->SetClip(GetAudioClip(name));
    musicAudioSource->SetVolume(musicVolume);
    musicAudioSource->loop = loop;
    musicAudioSource->Play();

    Routine untilTheNext{Owner(this)};
    // The pause is tested too, because a paused source that no longer counts as playing would
    // otherwise be taken for a finished track.
    untilTheNext.WaitUntil([this] { return !isPaused && !musicAudioSource->IsPlaying(); });
    untilTheNext.Do([this] { isChangingBgm = true; })
        .WaitSeconds(GapBetweenTracks)
        .Do(
            [this]
            {
                // Has to be cleared first: PlayBgMusic and PlayMusic both return at once while it
                // is set.
                isChangingBgm = false;
                PlayBgMusic();
            });
    untilTheNext.Start();
}

void SoundMgr::StopMusic()
{
    musicAudioSource->Stop();
}

void SoundMgr::Pause()
{
    // A second call in a row does nothing. Effects go on, since only the music source is paused.
    if (std::exchange(isPaused, true))
        return;
    musicAudioSource->Pause();
}

void SoundMgr::Resume()
{
    if (std::exchange(isPaused, false))
        musicAudioSource->Resume();
}

// ---- Effects --------------------------------------------------------------------------------------------------------------

void SoundMgr::PlaySound(const std::string& name, bool loop)
{
    if (!PlayerMgr::GetInstance().IsSoundEnabled())
        return;
    Ref<AudioSource> source;
    if (unusedSoundAudioSourceList.empty())
        source = Object().Add<AudioSource>();
    else
    {
        // The source that has waited longest is used first.
        source = unusedSoundAudioSourceList.front();
        unusedSoundAudioSourceList.erase(unusedSoundAudioSourceList.begin());
    }
    usedSoundAudioSourceList.push_back(source);
    source->SetClip(GetAudioClip(name));
    source->SetVolume(soundVolume);
    source->loop = loop;
    source->Play();

    // Numbers the starts of each source. If start 1 is stopped and the source plays again as start
    // 2, the routine of start 1 finds 2 instead of 1 and leaves the source alone.
    const int start = ++starts[source.Get()];
    Routine untilItEnds{Owner(this)};
    // A source that has been removed ends the wait as well, so that no routine waits for it for
    // good.
    untilItEnds.WaitUntil([source] { return !source || !source->IsPlaying(); })
        .Do(
            [this, source, start]
            {
                if (source && starts[source.Get()] == start)
                    UsedToUnused(*source);
            });
    untilItEnds.Start();
}

bool SoundMgr::IsPlayingSound(const std::string& name) const
{
    const auto clip = bgMusicDict.find(name);
    // A name whose clip is null is never playing; without this test it would match any source that
    // has no clip.
    return clip != bgMusicDict.end() && clip->second &&
           std::ranges::any_of(usedSoundAudioSourceList, [&](const auto& source) { return source->Clip() == clip->second; });
}

void SoundMgr::StopSound(const std::string& name)
{
    const auto clip = bgMusicDict.find(name);
    if (clip == bgMusicDict.end())
        return;
    for (const Ref<AudioSource>& source : usedSoundAudioSourceList)
        if (source->Clip() == clip->second)
        {
            source->Pause();
            // Returning here is needed: the call erases from the list that the loop is walking.
            return UsedToUnused(*source);
        }
}

void SoundMgr::UsedToUnused(AudioSource& source)
{
    std::erase(usedSoundAudioSourceList, Ref<AudioSource>(source));
    // A source can be handed back twice, by StopSound and then by its own routine. This test keeps
    // it from waiting twice and serving two sounds at once.
    if (std::ranges::find(unusedSoundAudioSourceList, Ref<AudioSource>(source)) != unusedSoundAudioSourceList.end())
        return;
    if (unusedSoundAudioSourceList.size() < poolCount)
        return unusedSoundAudioSourceList.emplace_back(source), void();
    // The key is an address, so the count goes together with the source, before that address can
    // belong to another.
    starts.erase(&source);
    Object().Remove(source);
}

// ---- Volume ---------------------------------------------------------------------------------------------------------------

void SoundMgr::SetVolume(float volume)
{
    // Values outside 0 to 1 are cut off: 1.4 becomes 1. The two methods below take their value as
    // given and don't pass it on to PlayerMgr.
    musicVolume = soundVolume = std::clamp(volume, 0.f, 1.f);
    musicAudioSource->SetVolume(musicVolume);
    PlayerMgr::GetInstance().SetVolume(musicVolume);
}

void SoundMgr::ChangeMusicVolume(float volume)
{
    musicVolume = volume;
    musicAudioSource->SetVolume(volume);
}

void SoundMgr::ChangeSoundVolume(float volume)
{
    soundVolume = volume;
    for (const auto* list : {&unusedSoundAudioSourceList, &usedSoundAudioSourceList})
        for (const Ref<AudioSource>& source : *list)
            source->SetVolume(volume);
}

void SoundMgr::Play(SoundName name)
{
    if (SoundMgr* const sounds = Inst())
        sounds->PlaySound(name);
}
