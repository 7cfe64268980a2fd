// Movements by name: for each joint the places through which it flows.
#pragma once

#include "engine/Math.h"

#include <array>
#include <optional>
#include <string>
#include <vector>

struct ModelData;

struct ClipData
{
    enum Channel
    {
        Turn,
        Place,
        Size
    }; // in degrees, in hundredths, as factors
    struct Key
    {
        float time; // share of the length
        Vec3 value, slope;
    };
    using Track = std::vector<Key>;

    std::string name, of; // of: the beginning of the names of those who play it; "people" for all people
    int action = -1;
    bool loops = false, isForWomen = false;
    float length = 1;                              // in seconds
    float pace = 0;                                // of a walk: units a second at which the feet do not slide
    std::vector<std::pair<float, int>> events;     // second and number
    std::optional<std::vector<std::string>> holds; // props seen in it, in place of those that its people always hold
    std::vector<Track> tracks;
    std::vector<std::array<int16_t, 3>> byJoint; // by joint number and channel: its track, or -1

    const Track* Find(int joint, Channel channel) const
    {
        const int track = joint < int(byJoint.size()) ? byJoint[joint][channel] : -1;
        return track < 0 ? nullptr : &tracks[track];
    }
    float ShareAt(float seconds) const; // 0 to 1
    static Vec3 Sample(const Track& track, float share);
};

namespace Clips
{
const ClipData* Named(const std::string& name); // none, and a report, when there is no such clip
// The clip that an action means for a model, its own before that of all people.
const ClipData* ForAction(const ModelData& model, int action);
const ClipData* Ending(const ModelData& model, const std::string& ending); // "_Broken"
} // namespace Clips
