// Follows Mia as a new player does: by what the screen shows, without asking the lesson what it wants.
#pragma once

#include "engine/ui/Widgets.h"
#include "ui/UIManager.h"

#include <optional>

namespace Pupil
{
// A part of Mia's page ("base" is the dialogue), while it is on the screen.
inline const SceneObject* Seen(std::string_view path)
{
    const UIBase* const page = UIManager::GetInstance().GetPage("UIPlotDialogue");
    const SceneObject* const part = page && page->IsActive() ? page->Root()->Find(path) : nullptr;
    return part && part->IsActive() ? part : nullptr;
}

inline Rect PixelsOf(const SceneObject& widget)
{
    const auto corners = widget.Get<UiRect>()->WorldCorners();
    const Vec2 one = RootCanvas::Get()->ToPixels(corners[0]), other = RootCanvas::Get()->ToPixels(corners[2]);
    return {glm::min(one, other), glm::abs(other - one)};
}

inline bool IsSpotlightRound()
{
    return Seen("img_black_mask")->Get<Image>()->Material().ends_with("CircleGuidanceMat");
}

// In pixels, as it is drawn: it may still be closing in.
inline std::optional<Rect> Spotlight()
{
    const SceneObject* const dark = Seen("img_black_mask");
    if (!dark)
        return std::nullopt;
    const auto drawn = [dark](const char* name) { return *dark->Get<Image>()->Parameter(name); };
    const Vec2 units = IsSpotlightRound() ? Vec2(drawn("_Slider").x) : Vec2(drawn("_SliderX").x, drawn("_SliderY").x);
    const Vec2 reach = units * RootCanvas::Get()->PixelsPerUnit();
    return Rect{RootCanvas::Get()->ToPixels(dark->ToWorld(Vec3(drawn("_Center")))) - reach, 2.f * reach};
}

// The middle of the spotlight, else the dialogue; none while Mia is away. A line that is still being typed takes two presses.
inline std::optional<Vec2> WhereToPress()
{
    if (const auto light = Spotlight())
        return light->Middle();
    const SceneObject* const dialogue = Seen("base");
    return dialogue ? std::optional(PixelsOf(*dialogue).Middle()) : std::nullopt;
}
} // namespace Pupil
