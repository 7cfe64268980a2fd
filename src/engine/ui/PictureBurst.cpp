/*
 * Moves the pictures of a burst along the keys that effects.json gives for them. The source at the
 * end builds a root with an Animator and a PictureBurst, and one child for each entry, which Place
 * later finds by its name. OnEnable puts the pictures at their start; OnFrame lets the time run
 * and places them while the animator is enabled and its flag is set.
 */
#include "engine/ui/PictureBurst.h"

#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/objects/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Widgets.h"

#include <algorithm>

void PictureBurst::OnEnable()
{
    seconds = 0;
    wasPlaying = false;
    Place();
}

void PictureBurst::OnFrame()
{
    const Animator* const animator = Get<Animator>();
    const bool plays = animator && animator->Flag() && animator->IsEnabled();
    // The first frame of playing is second 0 and only the next one adds its time, so each start
    // begins at the first key. At rest the time is 0 too, but nothing is placed and the pictures
    // stay where they are.
    seconds = plays && wasPlaying ? seconds + Clock::FrameTime() : 0;
    wasPlaying = plays;
    if (plays)
        Place();
}

// Place, turn and size, all of them: whoever sends the pictures away leaves them as they arrived.
void PictureBurst::Place()
{
    for (const auto& [name, keys] : pictures.Items())
    {
        // Fields are second, x, y, turn and size. A key past the end is read as the last one,
        // which needs at least one key.
        const auto number = [&](size_t key, int field) { return keys[std::min(key, keys.Count() - 1)][field].AsFloat(); };
        size_t next = 0;
        // Ends at the first key later than now, or one past the last. With keys at 0, 0.2 and 0.6,
        // second 0.3 lies between the second and third: a quarter of the step, which smoothstep
        // makes about 0.16.
        while (next < keys.Count() && number(next, 0) <= seconds)
            ++next;
        const size_t last = next > 0 ? next - 1 : 0;
        const float step = number(next, 0) - number(last, 0);
        // Before the first key and after the last, both ends are the same key and the step is 0.
        // The share is then 0 and the picture holds that key.
        const float share = step > 0 ? glm::smoothstep(0.f, 1.f, (seconds - number(last, 0)) / step) : 0;
        const auto now = [&](int field) { return glm::mix(number(last, field), number(next, field), share); };
        SceneObject* const picture = Object().Find(name);
        UiRect* const rect = picture ? picture->Get<UiRect>() : nullptr;
        // A picture that was removed or renamed is passed over, and the others go on.
        if (!rect)
            continue;
        rect->SetAnchoredPosition({now(1), now(2)});
        rect->SetSize(Vec2(now(4)));
        picture->SetLocalDegrees({0, 0, now(3)});
    }
}

static const bool isSource = (Templates::AddSource(
                                  [](const std::string& path) -> Templates::Make
                                  {
                                      // The name is what follows the last slash. The path's
                                      // beginning is tested only after the lookup, so a foreign
                                      // path may find an entry and still gets an empty answer.
                                      const std::string name = path.substr(path.rfind('/') + 1);
                                      const Json& pictures = Assets::Document("effects.json")[name]["images"];
                                      if (!path.starts_with("Effects/") || pictures.IsNull())
                                          return {};
                                      // The name is copied, but the pictures are a reference into
                                      // the document, which has to stay loaded while this maker is
                                      // in use.
                                      return [&pictures, name](SceneObject* parent) -> SceneObject&
                                      {
                                          SceneObject& burst = World::Create(name, parent);
                                          burst.SetLayer(Layers::Named("UI"));
                                          burst.Add<UiRect>();
                                          burst.Add<Animator>();
                                          burst.Add<PictureBurst>(pictures);
                                          for (const auto& [picture, keys] : pictures.Items())
                                          {
                                              SceneObject& child = World::Create(picture, &burst);
                                              child.SetLayer(Layers::Named("UI"));
                                              child.Add<UiRect>();
                                              // The pictures fly over the page and must not catch
                                              // touches meant for it.
                                              child.Add<Image>().takesHits = false;
                                          }
                                          return burst;
                                      };
                                  }),
    true);
