/*
 * Points at targets with fingers that are reused instead of destroyed. ShowFinger takes one from
 * the pool or makes it, files it under its target's name and hands over to GuideFinger, which
 * places itself anew in the late phase until it is stopped. Stopping hides it and moves it from
 * the dictionary back to the pool. Outside a lesson a page that opens stops them all, except for
 * two pages that leave them be.
 */
#include "tutorial/GuideFingerMgr.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "engine/ui/Widgets.h"
#include "tutorial/GuideMgr.h"
#include "ui/UIManager.h"

namespace
{
constexpr int AboveAllPages = 6999;
constexpr int AfterCameraAndTitles = 250; // in the late phase
constexpr float FadeSeconds = 0.3f, SlideSeconds = 0.7f, PauseSeconds = 0.5f;
constexpr float RunUp = 100;     // from where it would touch its target
constexpr float SizeOfBox = 300; // a room, a coin or a piece of trash counts as so large
constexpr float Hair = 0.6f;     // above a body, in units of the world

struct Pose
{
    Vec2 forward;
    float degrees; // the pictures point up
    bool isMirrored;
};

// The mirror makes up for the turn: what is on the left of the picture stays on the left for Up
// and Down, and comes out on top for both Left and Right.
Pose PoseOf(Direction dir)
{
    switch (dir)
    {
    case Direction::Up:
        return {{0, 1}, 0, false};
    case Direction::Down:
        return {{0, -1}, 180, true};
    case Direction::Left:
        return {{-1, 0}, 90, true};
    case Direction::Right:
        return {{1, 0}, -90, false};
    // With no direction the offset in Move is multiplied by zero, so the finger only fades in and
    // out on the target's middle.
    default:
        return {{0, 0}, 0, false};
    }
}
} // namespace

// Fades in, slides to its target, fades out, and waits. It keeps to a target that moves.
class GuideFinger : public Component
{
public:
    // Sets anew what an earlier use may have left, as the finger can come from the pool. The cycle
    // restarts at zero, where the finger is transparent, and the direct call of Move spares it a
    // moment at its old place.
    void Point(SceneObject& newTarget, Direction dir, bool isWidget)
    {
        target = newTarget;
        isUIObj = isWidget;
        pose = PoseOf(dir);
        Object().SetLocalDegrees({0, 0, pose.degrees});
        Object().SetLocalScale({pose.isMirrored ? -1 : 1, 1, 1});
        since = Clock::GameTime();
        pointing.Begin();
        Timers::Late(AfterCameraAndTitles, pointing, [this] { Move(); });
        Move();
    }
    void Stop() { pointing.End(); }

private:
    // Nothing while the target is gone or hidden. For a widget its parent's state counts, so a
    // button that is itself switched off still has a place.
    std::optional<Rect> PlaceOfTarget() const
    {
        if (!target || !(isUIObj && target->Parent() ? *target->Parent() : *target).IsActive())
            return std::nullopt;
        if (!isUIObj)
        {
            const Collider* const collider = target->Get<Collider>();
            const Vec2 size(collider && collider->shape == ColliderShape::Box ? SizeOfBox : 0);
            const bool isBody = collider && collider->shape == ColliderShape::Capsule; // at its feet the finger would hide it
            const Vec3 place = target->ToWorld({0, isBody ? collider->height + Hair : 0, 0});
            return Rect{CSUtils::Convert3DWorldPosToUIPos(place) - size / 2.f, size};
        }
        const UiRect* const rect = target->Get<UiRect>();
        const Rect own = rect ? rect->LocalRect() : Rect();
        const Vec2 middle(Object().Parent()->ToLocal(target->ToWorld(Vec3(own.Middle(), 0))));
        return Rect{middle - own.size / 2.f, own.size};
    }

    void Move()
    {
        Image& image = *Get<Image>();
        const auto place = PlaceOfTarget();
        if (!place)
            return image.SetAlpha(0);
        // One cycle lasts 2 * 0.3 + 0.7 + 0.5 = 1.8 seconds: fading in until 0.3, sliding until
        // 1.0, fading out until 1.3, then unseen. It runs on while the target is hidden.
        const auto seconds = float(std::fmod(Clock::GameTime() - since, 2 * FadeSeconds + SlideSeconds + PauseSeconds));
        const auto share = [seconds](Ease ease, float from, float length)
        { return Eased(ease, std::clamp((seconds - from) / length, 0.f, 1.f)); };
        image.SetAlpha(share(Ease::InSine, 0, FadeSeconds) - share(Ease::InSine, FadeSeconds + SlideSeconds, FadeSeconds));

        const Vec2 axis = glm::abs(pose.forward);
        const float thickness = glm::dot(place->size, axis), length = glm::dot(Get<UiRect>()->Size(), axis);
        // Distance between the two middles, along the axis of pointing. With a target 300 thick
        // and a finger 200 long it starts at 250 + 100 = 350 and slides by 100 + 100 = 200, which
        // leaves the tip 100 inside the target.
        const float start = (thickness + length) / 2 + RunUp;
        float reach = thickness / 3; // of its tip into the target
        // Where the back of the finger ends up. Pointing up at such a target around -400, on a
        // screen 1080 high, the tail is at -550 + 100 - 200 = -650 and the edge at -540. The
        // missing 110 is more than the limit, so the reach grows by 100: it can double at most.
        const float tail = glm::dot(place->Middle(), pose.forward) - thickness / 2 + reach - length;
        const float edge = -glm::dot(UIManager::GetInstance().GetUISize(), axis) / 2;
        reach += std::clamp(edge - tail, 0.f, reach); // at the edge of the screen one would see a fingertip, not a hand
        const float slid = (reach + RunUp) * share(Ease::OutSine, FadeSeconds, SlideSeconds);
        Get<UiRect>()->SetAnchoredPosition(place->Middle() - pose.forward * (start - slid));
    }

    Ref<SceneObject> target;
    bool isUIObj = false;
    Pose pose{};
    double since = 0;
    Lifetime pointing;
};

void GuideFingerMgr::Init()
{
    EventBus::Register(UIEvent::OpenPage, this, &GuideFingerMgr::OnOpenPage);
}

void GuideFingerMgr::ShowFinger(SceneObject* target, Direction dir, bool isUIObj, bool isArrowImg)
{
    if (!target || target->Name().empty() || IsFingerActive(target))
        return;
    SceneObject& finger = TakeFinger();
    Image& image = *finger.Get<Image>();
    image.SetSprite("main", isArrowImg ? "h_guide_arrow" : "img_guide_finger");
    // Must come before Point, because Move takes the finger's length from its rectangle.
    image.SetNativeSize();
    finger.SetActive(true);
    m_fingerDict.Set(target->Name(), finger);
    finger.Get<GuideFinger>()->Point(*target, dir, isUIObj);
}

SceneObject& GuideFingerMgr::TakeFinger()
{
    if (!m_fingerPool.empty())
    {
        SceneObject& used = *m_fingerPool.back();
        m_fingerPool.pop_back();
        return used;
    }
    SceneObject& finger =
        World::Create("guide_finger" + std::to_string(m_index++), UIManager::GetInstance().GetUiRoot().Layer(PageType::Guide));
    finger.SetLayer(Layers::Named("UI"));
    finger.Add<UiRect>();
    finger.Add<Image>().takesHits = false;
    finger.Add<Canvas>().SetOrder(AboveAllPages);
    finger.Add<GuideFinger>();
    return finger;
}

void GuideFingerMgr::StopFinger(const SceneObject* target)
{
    if (target)
        StopFinger(target->Name());
}

bool GuideFingerMgr::StopFinger(const std::string& targetName)
{
    const Ref<SceneObject>* const found = m_fingerDict.Find(targetName);
    if (!found)
        return false;
    SceneObject& finger = **found;
    finger.Get<GuideFinger>()->Stop();
    finger.SetActive(false);
    m_fingerPool.emplace_back(finger);
    return m_fingerDict.Remove(targetName);
}

void GuideFingerMgr::StopAllFingers()
{
    while (!m_fingerDict.Empty())
    {
        const auto& [name, finger] = *m_fingerDict.begin();
        // A copy, because Remove destroys the entry with its key while StopFinger still holds a
        // reference to the name.
        StopFinger(std::string(name));
    }
}

SceneObject* GuideFingerMgr::GetFingerObjByTransform(const SceneObject* target) const
{
    const Ref<SceneObject>* const found = target ? m_fingerDict.Find(target->Name()) : nullptr;
    return found ? found->Get() : nullptr;
}

bool GuideFingerMgr::IsOnFinger(const SceneObject* target, Vec2 pixels) const
{
    // The finger counts where the slide has it now, even in the pause, when it is transparent but
    // still active.
    const SceneObject* const finger = GetFingerObjByTransform(target);
    return finger && finger->Get<UiRect>()->ContainsScreenPoint(pixels);
}

// During a lesson the steps alone say what is pointed at: a page that opens unasked is closed again at once.
void GuideFingerMgr::OnOpenPage(const Payload& payload)
{
    const std::string page = payload.Get(0, std::string());
    if (page != "UIPlotDialogue" && page != "UIMoneyEffect" && !GuideMgr::GetInstance().IsGuide())
        StopAllFingers();
}
