// The music that goes on all day, and every sound of the hospital.
#pragma once

#include "base/NamedEnum.h"
#include "engine/audio/Sound.h"

#include <map>
#include <string>
#include <vector>

// The members' names are the names of the files.
// clang-format off
#define SOUND_NAMES(X)                                                                                                            \
    X(bgm01, 0) X(bgm02, 1) X(bgm03, 2) X(burp, 3) X(button, 4) X(button02, 5) X(buygun, 6) X(car, 7) X(collectcoin, 8)           \
    X(death_man, 9) X(death_woman, 10) X(eat, 11) X(fitin, 12) X(ghost, 13) X(hammerground, 14) X(levelup, 15) X(lose, 16)        \
    X(mapcoin, 17) X(merge_gun, 18) X(merge_gun02, 19) X(right, 20) X(swordswing, 21) X(toliet_flush, 22) X(ui_get_reward, 23)    \
    X(unlock_gun, 24) X(win, 25) X(wind, 26) X(wrong, 27)
// clang-format on
NAMED_ENUM(SoundName, SOUND_NAMES)

class SoundMgr : public Component
{
public:
    static SoundMgr* Inst(); // on the root that is kept; none before it exists

    static void Play(SoundName name); // once; nothing before the manager exists

    void PlayBgMusic(); // the next of three tracks, with a pause between them
    void PlayMusic(const std::string& name, bool loop);
    void StopMusic();
    void Pause();
    void Resume();

    void PlaySound(const std::string& name, bool loop = false);
    void PlaySound(SoundName name, bool loop = false) { PlaySound(std::string(NameOf(name)), loop); }
    bool IsPlayingSound(const std::string& name) const;
    bool IsPlayingSound(SoundName name) const { return IsPlayingSound(std::string(NameOf(name))); }
    void StopSound(const std::string& name); // the first that plays it; others go on
    void StopSound(SoundName name) { StopSound(std::string(NameOf(name))); }

    void SetVolume(float volume); // of music at once, of effects from their next start; kept with the settings
    float GetVolume() const { return musicVolume; }
    void ChangeMusicVolume(float volume);
    void ChangeSoundVolume(float volume);

    void OnCreate() override;

private:
    using Clip = std::shared_ptr<const SoundClip>;
    Clip GetAudioClip(const std::string& name);
    void UsedToUnused(AudioSource& source);

    static constexpr size_t poolCount = 8; // most sources that wait for their next sound
    inline static Ref<SoundMgr> _instance;
    Ref<AudioSource> musicAudioSource;
    std::vector<Ref<AudioSource>> unusedSoundAudioSourceList, usedSoundAudioSourceList;
    std::map<std::string, Clip> bgMusicDict;
    std::map<const AudioSource*, int> starts; // so that the end of one sound never ends the next on the same source
    float musicVolume = 1, soundVolume = 1;
    int bgIndex = -1;
    bool isChangingBgm = false, isPaused = false;
};
