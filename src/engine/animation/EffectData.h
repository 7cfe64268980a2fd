// Spectacles of small toys that grow and shrink: nothing fades. Where each toy is depends on the time alone.
#pragma once

#include "engine/animation/Clips.h"
#include "engine/animation/ModelData.h"

#include <optional>
#include <string>
#include <vector>

struct EffectPart
{
    ShapeKind kind = Shapes::Ball; // an outline faces the eye
    const ModelData* model = nullptr;
    const ClipData* clip = nullptr;
    bool hasAnimator = false; // the game waits for its clip: a child shows it
    int count = 1;
    float every = 0, after = 0;         // seconds from one to the next, and before the first
    float life = 1e9f, again = 1e9f;    // seconds; when it starts anew
    Vec2 size{0};                       // smallest and largest; of a model its scale
    float growth = 1, shrinking = 0.3f; // how many times as large in the end; share of the life in which it vanishes
    Vec3 at{0}, aside{0}, way{0}, turn{0};
    float ring = 0, tall = 0, away = 0, up = 0;
    float round = 0, spin = 0; // degrees a second
    bool isUpright = false, isRound = false;
    std::vector<Vec3> colours;
    std::optional<Vec3> lastColour;
    float glow = 0, shade = 0;
};

struct EffectData
{
    std::string name;
    float stands = 0, scale = 1, reach = 0;
    bool isOfPages = false; // made of pictures, which the interface shows
    std::vector<EffectPart> parts;

    // The seed makes one differ from the next. After "stopped" nothing new begins.
    void AddTo(ShapeList& shapes, const Mat4& place, float seconds, uint32_t seed, Vec3 toEye, float stopped = 1e9f) const;
};

namespace Effects
{
// None for an unknown one. "roomOpened:rose" is that effect with rose for its colour "accent".
const EffectData* Find(const std::string& name);
} // namespace Effects
