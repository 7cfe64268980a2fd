// Sounds last as long as their clip, by the game's clocks, with or without a sound device.
#pragma once

#include "engine/objects/SceneObject.h"

#include <memory>
#include <string>

// A sound file. It is decoded when it is first heard; long ones are played from the file.
struct SoundClip
{
    std::string name; // of the file, without folder and ending
    float length = 0; // seconds
};

namespace Sounds
{
std::shared_ptr<const SoundClip> Load(const std::string& path); // "Audio/button"; none for a missing one, reported once
void Open();                                                    // the device; without one everything goes on in silence
void Close();
void SetInBackground(bool inBackground); // sounds stand still with the game
void Update();                           // called by the frame alone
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

    void OnFrame() override;
    void OnDestroy() override { Stop(); }

private:
    std::shared_ptr<const SoundClip> clip;
    float volume = 1;
    bool started = false, paused = false;
    double begun = 0, pausedAt = 0; // by the clock of the sounds
    int channel = -1;               // of the device; none for what cannot be heard
};
