/*
 * Flattens the tree under the root canvas into a list of graphics and effects to draw. The walk
 * goes depth first and passes its state by value, so the alpha, clip, button and order that one
 * branch gathers never reach its siblings. The closing sort is stable: entries of equal order keep
 * the order of the tree.
 */
#include "engine/ui/DrawOrder.h"

#include "engine/render/Drawable.h"

#include <algorithm>

namespace
{
constexpr float Parked = 20000; // units from the root: pages wait out there until they may be seen

Rect BoundsIn(const SceneObject& root, const UiRect& rect)
{
    Vec2 low(1e9f), high(-1e9f);
    for (const Vec3 corner : rect.WorldCorners())
    {
        // A turned rectangle gives the upright box around its four corners, so a turned mask clips
        // to more than its own shape.
        const Vec2 point(root.ToLocal(corner));
        low = glm::min(low, point);
        high = glm::max(high, point);
    }
    return {low, high - low};
}

Rect Common(const Rect& a, const Rect& b)
{
    const Vec2 low = glm::max(a.min, b.min);
    // Rectangles that do not meet give a size of zero, never a negative one.
    return {low, glm::max(glm::min(a.Max(), b.Max()) - low, Vec2(0))};
}

// What an object hands down to all below it is in "shown" already.
void Collect(const SceneObject& root, SceneObject& object, Shown shown, std::vector<Shown>& all)
{
    if (!object.IsActiveSelf())
        return;
    shown.object = &object;
    const UiRect* const rect = object.Get<UiRect>();
    if (rect)
    {
        const Vec3 away = glm::abs(object.Position() - root.Position());
        if (std::max(away.x, away.y) > Parked)
            return;
        const UiRect::Parts& parts = rect->parts;
        if (const Canvas* canvas = parts.canvas.Get())
        {
            if (canvas->isUnseen)
                return;
            if (canvas->HasOrder())
                shown.order = canvas->Order();
        }
        if (const Group* group = parts.group.Get())
        {
            // Nested groups multiply: 0.5 within 0.5 gives 0.25.
            shown.alpha *= group->alpha;
            shown.takesHits = shown.takesHits && group->takesHits;
        }
        if (const Button* button = parts.button.Get())
            shown.button = button;
        if (Graphic* graphic = parts.graphic.Get())
        {
            // Stored before the mask below is applied, so a mask does not clip its own graphic,
            // only what comes after it.
            all.push_back(shown);
            all.back().graphic = graphic;
        }
        if (parts.mask)
        {
            const Rect bounds = BoundsIn(root, *rect);
            shown.clip = shown.isClipped ? Common(shown.clip, bounds) : bounds;
            shown.isClipped = true;
        }
    }
    if (Drawable* effect = rect && !rect->parts.canvas ? nullptr : object.Get<Drawable>()) // a canvas brings a rectangle along
    {
        all.push_back(shown);
        all.back().effect = effect;
        // Only the stored copy is raised; the children go on with the order as it was.
        all.back().order += rect ? 0 : 1; // its own canvas has said where it lies
    }
    for (SceneObject* child : object.Children())
        Collect(root, *child, shown, all);
}
} // namespace

std::vector<Shown> ShownInOrder()
{
    std::vector<Shown> all;
    if (const RootCanvas* root = RootCanvas::Get(); root && root->IsActive())
        Collect(root->Object(), root->Object(), {}, all);
    std::ranges::stable_sort(all, {}, &Shown::order);
    return all;
}
