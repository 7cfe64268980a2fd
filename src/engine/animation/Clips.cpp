/*
 * Reads all clips once from a document and answers which one a model should play and where a joint
 * is at a moment. ReadTracks turns each list of keys into a track, and FindSlopes gives its keys
 * the slopes that Sample later needs for a smooth curve. The lookups return pointers into one list
 * that stays unchanged for the rest of the program, so callers may keep them.
 */
#include "engine/animation/Clips.h"

#include "engine/Errors.h"
#include "engine/animation/ModelData.h"
#include "engine/assets/Assets.h"

#include <algorithm>

namespace
{
// A value flows through its keys and rests only where it turns back; a loop goes on at its other end.
void FindSlopes(ClipData::Track& track, bool loops)
{
    // Keys must rise strictly in time, as each rate is divided by the time between two of them.
    const int last = int(track.size()) - 1;
    const auto rate = [&](int i) { // of the step that ends at a key
        // Beyond the ends a single movement has rate 0 and so starts and stops softly. A loop
        // takes the last step before its first key and the first step after its last, which fits
        // when both keys hold the same value.
        if (i < 1 || i > last)
            i = !loops ? 0 : i < 1 ? last : std::min(1, last);
        return i == 0 ? Vec3(0) : (track[i].value - track[i - 1].value) / (track[i].time - track[i - 1].time);
    };
    for (int i = 0; i <= last; ++i)
    {
        const Vec3 before = rate(i), after = rate(i + 1), both = before * after;
        // The harmonic mean leans to the slower side, which keeps the curve from overshooting:
        // rates 2 and 6 give 3, while 2 and -6 turn back and give 0.
        for (int axis = 0; axis < 3; ++axis)
            track[i].slope[axis] = both[axis] > 0 ? 2 * both[axis] / (before[axis] + after[axis]) : 0;
    }
}

void ReadTracks(ClipData& clip, const Json& keys)
{
    for (const auto& [name, list] : keys.Items())
    {
        const size_t dot = name.find('.');
        const int joint = JointNumber(std::string_view(name).substr(0, dot));
        // A bare joint name means its turn, ".p" after it its place, and another ending its size.
        const ClipData::Channel channel = dot == name.npos       ? ClipData::Turn
                                          : name[dot + 1] == 'p' ? ClipData::Place
                                                                 : ClipData::Size;
        if (joint >= int(clip.byJoint.size()))
            clip.byJoint.resize(joint + 1, {-1, -1, -1});
        clip.byJoint[joint][channel] = int16_t(clip.tracks.size());
        ClipData::Track& track = clip.tracks.emplace_back();
        for (const Json& key : list.Elements())
            track.push_back({key[0].AsFloat(), {key[1].AsFloat(), key[2].AsFloat(), key[3].AsFloat()}, Vec3(0)});
        FindSlopes(track, clip.loops);
    }
}

const std::vector<ClipData>& All()
{
    static const std::vector<ClipData> all = []
    {
        const Json& file = Assets::Document("clips.json")["clips"];
        std::vector<ClipData> read;
        read.reserve(file.Count());
        for (const auto& [name, json] : file.Items())
            Guard("clip " + name,
                [&]
                {
                    ClipData& clip = read.emplace_back();
                    clip.name = name;
                    clip.of = json["of"].AsText();
                    clip.action = json["action"].Or(-1);
                    clip.length = json["len"].AsFloat();
                    clip.pace = json["pace"].Or(0.f);
                    clip.loops = json["loop"].Or(false);
                    clip.isForWomen = json["woman"].Or(false);
                    for (const Json& event : json["events"].Elements())
                        clip.events.emplace_back(event[0].AsFloat(), event[1].AsInt());
                    // An empty list differs from none: with it the clip shows no props, without it
                    // the usual ones stay.
                    if (json.Has("holds"))
                        clip.holds.emplace();
                    for (const Json& prop : json["holds"].Elements())
                        clip.holds->push_back(prop.AsText());
                    // Comes after "loops" is read, because the slopes at both ends depend on it.
                    ReadTracks(clip, json["keys"]);
                });
        return read;
    }();
    return all;
}

// Their own clips go before those of all people, and women's before those of everybody.
template <class Fits> const ClipData* Best(const ModelData& model, Fits fits)
{
    const ClipData* best = nullptr;
    int bestRank = 0;
    for (const ClipData& clip : All())
    {
        const int rank = model.name.starts_with(clip.of)          ? 3
                         : !model.isPerson || clip.of != "people" ? 0
                         : clip.isForWomen                        ? (model.isWoman ? 2 : 0)
                                                                  : 1;
        // Rank 0 never wins, and among equals the first in the document stays.
        if (rank > bestRank && fits(clip))
        {
            best = &clip;
            bestRank = rank;
        }
    }
    return best;
}
} // namespace

float ClipData::ShareAt(float seconds) const
{
    // At 2.5 s a clip of 2 s has played 1.25 rounds: a loop stands at 0.25, a single movement
    // stays at 1.
    const float rounds = seconds / length;
    return loops ? rounds - std::floor(rounds) : std::min(rounds, 1.f);
}

Vec3 ClipData::Sample(const Track& track, float share)
{
    const auto next = std::ranges::find_if(track, [share](const Key& key) { return key.time > share; });
    // Before the first key and after the last the value is held. The track needs at least one key.
    if (next == track.begin())
        return track.front().value;
    if (next == track.end())
        return track.back().value;
    const Key &from = next[-1], &to = *next;
    const float step = to.time - from.time, u = (share - from.time) / step;
    // A cubic curve through both values with the slopes stored at its ends; halfway it is their
    // mean plus an eighth of the step times the difference of the slopes.
    return glm::mix(from.value, to.value, u * u * (3 - 2 * u)) + step * u * (1 - u) * ((1 - u) * from.slope - u * to.slope);
}

const ClipData* Clips::Named(const std::string& name)
{
    const auto found = std::ranges::find(All(), name, &ClipData::name);
    if (found != All().end())
        return &*found;
    Errors::Report("no clip " + name + ", nothing moves");
    return nullptr;
}

const ClipData* Clips::ForAction(const ModelData& model, int action)
{
    // Clips without an action carry -1 themselves, so a negative number would otherwise find one
    // of them.
    return action < 0 ? nullptr : Best(model, [action](const ClipData& clip) { return clip.action == action; });
}

const ClipData* Clips::Ending(const ModelData& model, const std::string& ending)
{
    return Best(model, [&](const ClipData& clip) { return clip.name.ends_with(ending); });
}
