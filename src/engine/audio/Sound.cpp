/*
 * Plays clips through SDL_mixer, but measures them by a clock of its own, so that a sound lasts
 * equally long whether or not it is heard. An AudioSource keeps the state of one sound and asks
 * BeginToHear for a channel; with -1 it runs on in silence. Decodings holds the loaded data of a
 * clip and the sources heard with it, by which equal sounds are limited. Sounds::Update has to run
 * once a frame to move the clock on, and SetInBackground halts both clock and channels.
 */
#include "engine/audio/Sound.h"

#include "engine/assets/Assets.h"
#include "engine/time/Clock.h"

#include <SDL_mixer.h>

#include <algorithm>
#include <fstream>
#include <map>

namespace
{
constexpr float Headroom = 0.7f;   // so that the busiest minute stays clear of clipping
constexpr float StreamedFrom = 20; // seconds; music is played from its file
constexpr double TooCloseTogether = 0.05;
// MusicChannel lies outside the mixer's channels 0 to 31, so one int can stand for a channel, for
// the music stream or, as -1, for nothing.
constexpr int Channels = 32, MusicChannel = 1000;

bool isOpen = false, inBackground = false;
bool hasBeenAway = false;                // since the last frame
std::vector<int> pausedByAbsence;        // channels
double soundClock = 0, lastRealTime = 0; // stands while the game is in the background

struct Heard
{
    Ref<const AudioSource> source;
    double begun;
};
struct Decoded
{
    Mix_Chunk* chunk = nullptr;
    Mix_Music* music = nullptr;
    std::vector<Heard> playing; // those that can be heard
};
// Keyed by address: Sounds::Load holds its clips until the process ends, so the address of one is
// not taken over by another.
std::map<const SoundClip*, Decoded>& Decodings()
{
    static std::map<const SoundClip*, Decoded> all;
    return all;
}

// The length stands in the file: the position of its last sample, over the samples a second.
float LengthOfVorbis(const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    const std::string data{std::istreambuf_iterator<char>(file), {}};
    // The lowest byte comes first in the file, so the loop starts at the highest: the bytes 44 AC
    // 00 00 give 0xAC44, which is 44100.
    const auto number = [&](size_t at, int bytes)
    {
        uint64_t value = 0;
        for (int i = bytes - 1; i >= 0; --i)
            value = value << 8 | static_cast<unsigned char>(data[at + size_t(i)]);
        return value;
    };
    const size_t header = data.find("\x01vorbis"), lastPage = data.rfind("OggS");
    if (header == data.npos || header + 16 > data.size() || lastPage == data.npos || lastPage + 14 > data.size())
        return 0;
    const uint64_t rate = number(header + 12, 4);
    // 882000 samples at 44100 a second are 20 seconds, just long enough to be streamed. With a
    // length of 0, a sound that does not loop counts as finished at once.
    return rate ? float(double(number(lastPage + 6, 8)) / double(rate)) : 0;
}

int MostTogether(const SoundClip& clip)
{
    return Assets::Document("Audio/together.json")[clip.name].Or(2);
}

void SetChannelVolume(int channel, float volume)
{
    // Full volume gives 1 * 0.7 * 128 + 0.5 = 90.1, so level 90; the half rounds to the nearest
    // level.
    const int level = int(std::clamp(volume, 0.f, 1.f) * Headroom * MIX_MAX_VOLUME + 0.5f);
    if (channel == MusicChannel)
        Mix_VolumeMusic(level);
    else if (channel >= 0)
        Mix_Volume(channel, level);
}

// A channel of the device, or -1: what would only be too loud runs on in silence.
int BeginToHear(const AudioSource& source)
{
    if (!isOpen)
        return -1;
    const SoundClip& clip = *source.Clip();
    const int repeats = source.loop ? -1 : 0;
    Decoded& decoded = Decodings()[&clip];
    // Finished and vanished sources leave the list here, before it is counted; nothing else
    // removes a sound that simply ran out.
    std::erase_if(decoded.playing, [](const Heard& heard) { return !heard.source || !heard.source->IsPlaying(); });
    // With a limit of 2 and one sound begun at 10.00, another at 10.03 stays silent, being too
    // close; one at 10.06 is heard, and a third at 10.20 is silent while both still play.
    if (int(decoded.playing.size()) >= MostTogether(clip) ||
        std::ranges::any_of(decoded.playing, [](const Heard& heard) { return soundClock - heard.begun < TooCloseTogether; }))
        return -1;
    decoded.playing.push_back({source, soundClock});
    const std::string file = Assets::File("Audio/" + clip.name + ".ogg");
    if (clip.length >= StreamedFrom)
    {
        if (!decoded.music)
            decoded.music = Mix_LoadMUS(file.c_str());
        SetChannelVolume(MusicChannel, source.Volume());
        return decoded.music && Mix_PlayMusic(decoded.music, repeats) == 0 ? MusicChannel : -1;
    }
    if (!decoded.chunk)
        decoded.chunk = Mix_LoadWAV(file.c_str());
    // The first -1 lets the mixer pick a free channel. When none is free the result is -1 as well,
    // which SetChannelVolume ignores.
    const int channel = decoded.chunk ? Mix_PlayChannel(-1, decoded.chunk, repeats) : -1;
    SetChannelVolume(channel, source.Volume());
    return channel;
}

void MakeRoom(const AudioSource& source) // for another of the same sound
{
    // Looked up with find, since the index operator would add an entry for a clip that was not
    // heard yet, or for no clip at all.
    if (const auto found = Decodings().find(source.Clip().get()); found != Decodings().end())
        std::erase_if(found->second.playing, [&](const Heard& heard) { return heard.source == &source; });
}

void PauseChannel(int channel)
{
    channel == MusicChannel ? Mix_PauseMusic() : Mix_Pause(channel);
}

void ResumeChannel(int channel)
{
    channel == MusicChannel ? Mix_ResumeMusic() : Mix_Resume(channel);
}

std::vector<int> SoundingChannels()
{
    std::vector<int> channels;
    for (int channel = 0; channel < Channels; ++channel)
        if (Mix_Playing(channel) && !Mix_Paused(channel))
            channels.push_back(channel);
    if (Mix_PlayingMusic() && !Mix_PausedMusic())
        channels.push_back(MusicChannel);
    return channels;
}

void StopHearing(int channel)
{
    if (!isOpen)
        return;
    if (channel == MusicChannel)
        Mix_HaltMusic();
    else if (channel >= 0)
        Mix_HaltChannel(channel);
}
} // namespace

std::shared_ptr<const SoundClip> Sounds::Load(const std::string& path)
{
    static std::map<std::string, std::shared_ptr<const SoundClip>> clips;
    // The entry is made even when the file is missing; later calls find the empty pointer and do
    // not report again.
    const auto [found, isNew] = clips.try_emplace(path);
    if (isNew)
    {
        if (Assets::HasFile(path + ".ogg"))
            found->second = std::make_shared<SoundClip>(
                SoundClip{path.substr(path.rfind('/') + 1), LengthOfVorbis(Assets::File(path + ".ogg"))});
        else
            Errors::Report("asset missing: " + path + ".ogg, nothing is heard");
    }
    return found->second;
}

void Sounds::Open()
{
    isOpen = Mix_OpenAudio(44100, AUDIO_F32SYS, 2, 1024) == 0;
    if (!isOpen)
        return Errors::Warn(std::string("no sound device (") + Mix_GetError() + "), the game is silent");
    Mix_AllocateChannels(Channels);
}

void Sounds::Close()
{
    if (std::exchange(isOpen, false))
        Mix_CloseAudio();
}

void Sounds::SetInBackground(bool nowInBackground)
{
    // A repeated call must stop here: a second one in the background would find no sounding
    // channels, and the list of those to resume would be lost.
    if (std::exchange(inBackground, nowInBackground) == nowInBackground)
        return;
    hasBeenAway = true;
    if (!isOpen)
        return;
    if (inBackground)
        pausedByAbsence = SoundingChannels();
    std::ranges::for_each(pausedByAbsence, inBackground ? PauseChannel : ResumeChannel);
}

void Sounds::Update()
{
    if (!std::exchange(hasBeenAway, false) && !inBackground) // the first frame back spans the whole absence
        soundClock += Clock::RealTime() - lastRealTime;
    lastRealTime = Clock::RealTime();
}

void AudioSource::SetClip(std::shared_ptr<const SoundClip> newClip)
{
    // Stop comes first, because MakeRoom finds the list by the old clip.
    Stop();
    clip = std::move(newClip);
}

void AudioSource::SetVolume(float newVolume)
{
    volume = newVolume;
    // The channel of a finished sound may meanwhile belong to another one, whose volume must not
    // change.
    if (IsPlaying())
        SetChannelVolume(channel, volume);
}

void AudioSource::Play()
{
    Stop();
    if (!clip) // a missing one counts as finished
        return;
    started = true;
    begun = soundClock;
    channel = BeginToHear(*this);
}

void AudioSource::OnFrame()
{
    // A sound that does not loop is not tried again, as it would start late and from its
    // beginning.
    if (loop && channel < 0 && IsPlaying()) // it began beside too many of its kind
        channel = BeginToHear(*this);
}

void AudioSource::Stop()
{
    // Asked before the flags are cleared. A finished sound leaves its channel alone, which the
    // mixer may have given to another.
    if (IsPlaying() || paused)
        StopHearing(channel);
    MakeRoom(*this);
    started = paused = false;
    channel = -1;
}

void AudioSource::Pause()
{
    if (!IsPlaying())
        return;
    paused = true;
    pausedAt = soundClock;
    MakeRoom(*this);
    if (isOpen && channel >= 0)
        PauseChannel(channel);
}

void AudioSource::Resume()
{
    if (!paused)
        return;
    paused = false;
    // The pause is taken out of the age: begun at 10, paused at 12 and resumed at 15, it now
    // counts as begun at 13, with 2 seconds played.
    begun += soundClock - pausedAt;
    if (!isOpen || channel < 0)
        return;
    Decodings()[clip.get()].playing.push_back({this, begun});
    ResumeChannel(channel);
}

bool AudioSource::IsPlaying() const
{
    // The clip is there whenever started is true: Play returns without one, and SetClip stops
    // first.
    return started && !paused && (loop || soundClock - begun < clip->length);
}
