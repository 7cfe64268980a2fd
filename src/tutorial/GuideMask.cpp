/*
 * Turns the lesson's target into a hole in the dark image and decides which touches that image
 * takes. UpdateTarget gives both components the same target and measures it; Follow then measures
 * again, moves the hole on and passes it to the image. What kind of target it is comes from
 * GuideMgr's current step, not from the caller, so that step must already be the one that belongs
 * to the target.
 */
#include "tutorial/GuideMask.h"

#include "core/CSUtils.h"
#include "engine/render/Camera.h"
#include "engine/ui/Widgets.h"
#include "tutorial/GuideFingerMgr.h"
#include "tutorial/GuideMgr.h"
#include "ui/UIManager.h"

static const NamedComponent<GuideMask> guideMask("GuideMask");
static const NamedComponent<GuidanceEventPenetrate> guidanceEventPenetrate("GuidanceEventPenetrate");

namespace
{
constexpr float ShrinkTime = 0.08f;
constexpr float LongestRay = 100;
constexpr float PatientRadii = 3, StretcherRadii = 8; // side of the square about them that is lit

GuideObjType CurrentKind()
{
    const GuideStepData* const step = GuideMgr::GetInstance().GetCurrentGuideStepData();
    return step ? step->objType : GuideObjType::None;
}

// A level square at half the body's height.
CSUtils::Corners CornersOfBody(const Collider& body, float radii)
{
    // With a radius of 0.5 and 3 radii the side is 1.5, so half of it is 0.75. The corners go
    // round in order, because Measure takes numbers 0 and 2 for opposite ones.
    const float half = body.radius * radii / 2, height = body.height / 2;
    CSUtils::Corners corners = {
        Vec3(half, height, half), Vec3(-half, height, half), Vec3(-half, height, -half), Vec3(half, height, -half)};
    for (Vec3& corner : corners)
        corner = RootCanvas::Get()->FromPixels(CSUtils::Convert3DWorldPosToScreenPos(body.Object().ToWorld(corner)));
    return corners;
}

// On the interface's plane. A hidden button has them too: its twin may stand in its place.
std::optional<CSUtils::Corners> CornersOf(const SceneObject& target, GuideObjType kind)
{
    if (!GuideMgr::IsSceneObj(kind))
    {
        const UiRect* const rect = target.Get<UiRect>();
        const bool isOnScreen = rect && target.Parent() && target.Parent()->IsActive();
        return isOnScreen ? std::optional(rect->WorldCorners()) : std::nullopt;
    }
    const Collider* const collider = target.Get<Collider>();
    if (!collider || !target.IsActive() || !Camera::Main())
        return std::nullopt;
    switch (kind)
    {
    case GuideObjType::Ghost:
        return CSUtils::GetSphereColliderVertex2DCameraPositions(*collider);
    case GuideObjType::Patient:
        return CornersOfBody(*collider, PatientRadii);
    case GuideObjType::Stretcher:
        return CornersOfBody(*collider, StretcherRadii);
    default:
        return CSUtils::GetBoxColliderVertex2DCameraPositions(*collider);
    }
}

Vec2 OnCanvas(Vec3 world)
{
    return RootCanvas::Get()->Object().Get<UiRect>()->ToLocal(world);
}

// Critically damped: gently off, gently in, and never past the goal.
float Smoothed(float value, float goal, float& velocity)
{
    // ShrinkTime sets the pace and is not the whole duration: from rest, roughly two fifths of the
    // way is still left after 0.08 seconds. The polynomial stands for exp(x), which keeps long
    // frames stable. Once the value reaches or crosses the goal it stays there and the velocity is
    // cleared.
    const float dt = Clock::FrameTime(), w = 2 / ShrinkTime, x = w * dt;
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    const float left = value - goal, pull = (velocity + w * left) * dt;
    velocity = (velocity - w * pull) * decay;
    const float next = goal + (left + pull) * decay;
    if ((next - goal) * left > 0)
        return next;
    velocity = 0;
    return goal;
}
} // namespace

// ---- Touches ----------------------------------------------------------------------------------------------------------------

void GuidanceEventPenetrate::OnCreate()
{
    Get<Image>()->filter = [this](Vec2 pixels) { return IsRaycastLocationValid(pixels); };
}

bool GuidanceEventPenetrate::IsRaycastLocationValid(Vec2 pixels) const
{
    // Without a target or a lesson the darkness takes no touch, so the game stays playable.
    if (!m_target || !GuideMgr::GetInstance().IsGuide())
        return false;
    const GuideObjType kind = CurrentKind();
    if (!GuideMgr::IsSceneObj(kind))
    {
        const UiRect* const rect = m_target->Get<UiRect>();
        // A target without a rectangle cannot be hit, so every touch is taken.
        return !rect || !rect->ContainsScreenPoint(pixels);
    }
    const Camera* const camera = Camera::Main();
    if (camera && m_target == Physics::Cast(camera->ScreenRay(pixels), GuideMgr::GetLayerMask(kind), LongestRay).object)
        return false;
    // A touch on the finger passes as well, since the finger may cover the target or stand beside
    // it.
    return !(UIManager::IsTouchedUI() && GuideFingerMgr::GetInstance().IsOnFinger(m_target.Get(), pixels));
}

// ---- The hole ---------------------------------------------------------------------------------------------------------------

void GuideMask::UpdateTarget(SceneObject* target, GuideMaskType type, bool maskAction)
{
    m_target = target;
    m_maskType = type;
    m_showMaskAction = maskAction;
    GetOrAdd<GuidanceEventPenetrate>().SetTarget(target);
    if (type != GuideMaskType::None)
        Get<Image>()->SetMaterial(
            type == GuideMaskType::Rect ? "Shader/GuideMask/RectGuidanceMat" : "Shader/GuideMask/CircleGuidanceMat");
    Measure();
    // The start must light the whole screen wherever the centre is. On a canvas of 1920 by 1080
    // with the centre at (300, -100) the corner is (1260, 640) away, which gives a radius of about
    // 1413.
    const Vec2 toFarthestCorner = RootCanvas::Get()->Size() / 2.f + glm::abs(m_centre);
    m_currentReach = maskAction ? Vec2(glm::length(toFarthestCorner)) : m_targetReach;
    Show();
}

void GuideMask::ResetMask()
{
    // Target, centre and shape stay, so the next Follow that can measure the target opens the hole
    // again.
    m_targetReach = m_currentReach = Vec2(0);
    Show();
}

bool GuideMask::Follow()
{
    if (!Measure())
        return false;
    Shrink();
    Show();
    return true;
}

bool GuideMask::Measure()
{
    const auto corners = m_target ? CornersOf(*m_target, CurrentKind()) : std::nullopt;
    if (!corners)
        return false;
    const Vec2 first = OnCanvas((*corners)[0]), opposite = OnCanvas((*corners)[2]);
    m_centre = (first + opposite) / 2.f;
    // For a target of 80 by 60 the rectangle reaches (40, 30), while the circle gets half the
    // diagonal, 50, and so takes in the corners too.
    m_targetReach =
        m_maskType == GuideMaskType::Rect ? glm::abs(opposite - first) / 2.f : Vec2(glm::distance(first, opposite) / 2);
    return true;
}

void GuideMask::Shrink()
{
    for (int axis : {0, 1})
        m_currentReach[axis] =
            m_showMaskAction ? Smoothed(m_currentReach[axis], m_targetReach[axis], m_shrinkVelocity[axis]) : m_targetReach[axis];
}

void GuideMask::Show() const
{
    Image& image = *Get<Image>();
    image.SetParameter("_Center", Vec4(m_centre, 0, 0));
    image.SetParameter("_Slider", Vec4(m_currentReach.x));
    image.SetParameter("_SliderX", Vec4(m_currentReach.x));
    image.SetParameter("_SliderY", Vec4(m_currentReach.y));
}

bool GuideMask::IsInHole(Vec2 pixels) const
{
    // Goes by the final size, so a touch is judged the same while the hole is still closing in.
    const Vec2 point = OnCanvas(RootCanvas::Get()->FromPixels(pixels));
    return m_maskType == GuideMaskType::Rect ? Hole().Contains(point) : glm::distance(point, m_centre) <= m_targetReach.x;
}

bool GuideMask::IsCoveredBy(const UiRect& widget) const
{
    // Any overlap is enough, but edges that merely touch are not: with a hole from (0, 0) to (100,
    // 100), a widget that begins at (90, 90) counts and one that begins at x = 100 does not. A
    // round hole is treated as the square about it.
    const auto corners = widget.WorldCorners();
    return glm::all(glm::lessThan(OnCanvas(corners[0]), Hole().Max())) &&
           glm::all(glm::lessThan(Hole().min, OnCanvas(corners[2])));
}
