/*
 * Builds the picture bursts listed in effects.json and moves their pictures from key to key.
 * FindBurst answers a path such as "Effects/Coins" with a maker that creates one child for each
 * picture, named after its entry and posed as at second 0. While the burst plays, OnLateFrame
 * reads the same entries and finds the children again by those names.
 */
#include "engine/ui/ImageBurst.h"

#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/objects/World.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"

#include <algorithm>

namespace
{
const Json& ImagesOf(const std::string& name)
{
    return Assets::Document("effects.json")[name]["images"];
}

// Keys are second, x, y, turn (clockwise), size.
void Pose(const Json::List& keys, float seconds, SceneObject& image)
{
    // Stops at the first key that is not earlier than the time, or at the last one, so there has
    // to be at least one key. With keys at 0, 0.2 and 0.5, second 0.3 lies a third of the way from
    // the second key to the third, before easing.
    size_t next = 0;
    while (next + 1 < keys.size() && keys[next][0].AsFloat() < seconds)
        ++next;
    const Json &from = keys[next > 0 ? next - 1 : 0], &to = keys[next];
    const float start = from[0].AsFloat(), length = to[0].AsFloat() - start;
    // On the first key both ends are the same and the length is 0, which must not be divided by.
    const float share = length > 0 ? Eased(Ease::OutSine, std::clamp((seconds - start) / length, 0.f, 1.f)) : 1;
    const auto value = [&](int column) { return glm::mix(from[column].AsFloat(), to[column].AsFloat(), share); };
    UiRect& rect = *image.Get<UiRect>();
    rect.SetSize(Vec2(value(4)));
    rect.SetAnchoredPosition({value(1), value(2)});
    image.SetLocalDegrees({0, 0, -value(3)});
}

Templates::Make FindBurst(const std::string& path)
{
    constexpr std::string_view folder = "Effects/";
    const std::string name = path.starts_with(folder) ? path.substr(folder.size()) : "";
    if (name.empty() || ImagesOf(name).IsNull())
        return {};
    return [name](SceneObject* parent) -> SceneObject&
    {
        SceneObject& burst = World::Create(name, parent);
        burst.Add<UiRect>().SetSize(Vec2(0));
        burst.Add<Animator>();
        burst.Add<ImageBurst>().name = name;
        for (const auto& [image, keys] : ImagesOf(name).Items())
        {
            SceneObject& child = World::Create(image, &burst);
            child.Add<Image>().takesHits = false;
            Pose(keys.Elements(), 0, child);
        }
        return burst;
    };
}

const bool isKnown = (Templates::AddSource(FindBurst), true);
} // namespace

void ImageBurst::OnLateFrame()
{
    const Animator* animator = Get<Animator>();
    if (!animator || !animator->IsEnabled() || !animator->Flag())
    {
        seconds = -1;
        return;
    }
    // -1 marks a burst at rest, so playing starts at exactly 0, however long that frame took.
    seconds = seconds < 0 ? 0 : seconds + Clock::FrameTime();
    for (const auto& [image, keys] : ImagesOf(name).Items())
        if (SceneObject* child = Object().Find(image))
            Pose(keys.Elements(), seconds, *child);
}
