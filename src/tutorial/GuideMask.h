// The spotlight: all is dark and deaf but for what the lesson points at.
#pragma once

#include "engine/objects/SceneObject.h"
#include "tutorial/GuideStep.h"

class UiRect;

// Which touches the darkness takes.
class GuidanceEventPenetrate : public Component
{
public:
    void SetTarget(SceneObject* target) { m_target = target; }
    void SetTargetImage(const Component& image) { SetTarget(&image.Object()); }
    bool IsRaycastLocationValid(Vec2 pixels) const; // false: the touch goes through to what lies below
    void OnCreate() override;

private:
    Ref<SceneObject> m_target;
};

// Where the hole is. Its measures are units of the interface, from the middle of the screen.
class GuideMask : public Component
{
public:
    void UpdateTarget(SceneObject* target, GuideMaskType type, bool maskAction); // with the action it closes in from the corners
    void ResetMask();
    // To where the target is now: it may walk, and the window may change. False while there is nothing to be seen there.
    bool Follow();
    bool IsInHole(Vec2 pixels) const;
    bool IsCoveredBy(const UiRect& widget) const;

private:
    Rect Hole() const { return {m_centre - m_targetReach, 2.f * m_targetReach}; } // once it has closed in
    bool Measure();
    void Shrink();
    void Show() const;

    Ref<SceneObject> m_target;
    GuideMaskType m_maskType = GuideMaskType::Circle;
    bool m_showMaskAction = false;
    Vec2 m_centre{0};
    Vec2 m_targetReach{0}, m_currentReach{0}; // half of width and height; both are the radius of a round one
    Vec2 m_shrinkVelocity{0};
};
