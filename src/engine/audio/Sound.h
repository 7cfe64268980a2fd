// Sounds last as long as their clip, by the game's clocks, with or without a sound device.
#pragma once

#include "engine/objects/SceneObject.h"

#include <memory>
#include <string>

struct SoundClip; // decoded or streamed; shared

namespace Sounds
{
std::shared_ptr<const SoundClip> Load(const std::string& path); // "Audio/button"; none for a missing one, reported once
float LengthOf(const SoundClip& clip);                          // seconds
void Open();                                                    // the device; without one everything goes on in silence
void Close();
void SetBackground(bool inBackground); // sounds stand still with the game
void Update();                         // called by the frame alone
} // namespace Sounds

class AudioSource : public Component
{
public:
    bool loop = false;
    void SetClip(std::shared_ptr<const SoundClip> newClip);
    const std::shared_ptr<const SoundClip>& Clip() const { return clip; }
    void SetVolume(float newVolume);
    float Volume() const { return volume; }
    void Play();
    void Stop();
    void Pause();
    void Resume();
    bool IsPlaying() const; // true at once after Play; false when stopped, finished or paused

    AudioSource();
    ~AudioSource() override;
    void OnDisable() override;

private:
    friend void Sounds::Update();
    struct Voice;
    std::unique_ptr<Voice> voice;
    std::shared_ptr<const SoundClip> clip;
    float volume = 1;
};
