/*
 * Tells callers when an animator's clip ends or sends an event, and runs the small animations of
 * pages, effects and red dots. End listeners live on an AnimatorOverCall component, added to the
 * animator when somebody first listens; its DoOver passes each end on to them. AnimatorExtend
 * builds on this and adds a timer as a second way to the same action. The remaining tools chain
 * tweens and timers, and take their effects from ResourceMgr, which gets them back by Recycle.
 */
#include "core/AnimationTools.h"

#include "core/CSUtils.h"
#include "core/GameTool.h"
#include "core/ResourceMgr.h"
#include "engine/ui/Widgets.h"
#include "ui/UIManager.h"

#include <algorithm>

// ---- Clips that say when they are over ------------------------------------------------------------------------------------

namespace
{
class AnimatorOverCall : public Component // one on each animator that somebody waits for
{
public:
    std::function<void(int)> onOver;
    // The name is only the key for replacing and removing an entry; each call hears the end of
    // whatever clip.
    std::vector<std::pair<std::string, AnimatorOverCallMgr::OverCall>> onOverByStateNameHash;

    static AnimatorOverCall& Of(Animator& animator) { return animator.GetOrAdd<AnimatorOverCall>(); }
    void OnAdded() override // a copy of the object has its own
    {
        Get<Animator>()->ListenToEnds([this](const std::string& clip, int number) { DoOver(clip, number); });
    }

private:
    void DoOver(const std::string& clip, int number)
    {
        // Walks a copy, because a call may add or remove listeners, which would break a walk over
        // the member itself.
        for (const auto& [name, call] : std::vector(onOverByStateNameHash))
            call(0, clip);
        if (const auto call = onOver) // it may ask for the next clip, which replaces it
            call(number);
    }
};
} // namespace

void AnimatorOverCallMgr::AddListener(Animator& animator, std::function<void(int)> call)
{
    AnimatorOverCall::Of(animator).onOver = std::move(call);
}

void AnimatorOverCallMgr::AddListenerByStateNameHash(Animator& animator, const std::string& name, OverCall call)
{
    // An earlier entry of the same name goes first, so that a name is told once per end.
    RemoveListener(animator, name);
    AnimatorOverCall::Of(animator).onOverByStateNameHash.emplace_back(name, std::move(call));
}

void AnimatorOverCallMgr::RemoveListener(Animator& animator, const std::string& name)
{
    // Looks for the component without adding one, so removal leaves an animator that nobody waits
    // for as it was.
    if (auto* over = animator.Get<AnimatorOverCall>())
        std::erase_if(over->onOverByStateNameHash, [&](const auto& known) { return known.first == name; });
}

void AnimatorExtend::SetInteger(Animator& animator, int value, std::function<void()> action)
{
    animator.SetAction(value);
    // Without an action the single listener is cleared, so the end of this clip does not run the
    // action of an earlier listener.
    if (!action)
        return AnimatorOverCallMgr::AddListener(animator, nullptr);
    // The end listener and the timer share this one holder, and whichever comes first empties it.
    // If the clip ends after 2 seconds, the timer finds nothing to run at 5.5.
    const auto waiting = std::make_shared<std::function<void()>>(std::move(action));
    const auto run = [waiting]
    {
        if (const auto call = std::exchange(*waiting, nullptr)) // forgotten before it runs
            call();
    };
    const Ref<Animator> target = animator;
    // Compared again when the timer ends: if the count has changed since the request, the action
    // is left alone.
    const uint32_t use = animator.Object().Uses();
    AnimatorOverCallMgr::AddListener(animator,
        [=](int number)
        {
            // The end of another clip is ignored: after value 3 is chosen, an end with number 1
            // does nothing and one with number 3 runs the action.
            if (target && number == target->Action())
                run();
        });
    Timers::After(ClipFallback, Owner::Process(),
        [=]
        {
            if (target && target->IsActive() && target->Object().Uses() == use)
                run();
        });
}

void AnimatorCallBack::SetCallBack(std::function<void(int)> call)
{
    CallBack = std::move(call);
    // The handler reads CallBack when an event comes, so a callback set later is the one that
    // hears it.
    if (Animator* animator = Get<Animator>())
        animator->ListenToEvents([this](int num) { AnimatorOverCall(num); });
}

void AnimatorCallBack::AnimatorOverCall(int num)
{
    if (const auto call = CallBack) // it may put another in its place
        call(num);
}

void AnimatorCallBack::RegisterAnimatorCallBack(Animator& animator, std::function<void(int)> callback)
{
    animator.GetOrAdd<AnimatorCallBack>().SetCallBack(std::move(callback));
}

// ---- Pages ----------------------------------------------------------------------------------------------------------------

Tween UIAnimationTool::TopAni(SceneObject& tra, Vec3 scale)
{
    // Read before the scale is set to 0, or the goal would be 0 too. A factor of 1.2 on a local
    // scale of 0.5 gives 0.6.
    const Vec3 goal = scale * tra.LocalScale();
    tra.SetLocalScale(Vec3(0));
    tra.SetActive(true);
    return Tweens::ScaleTo(tra, goal, 0.2f).SetEase(Ease::OutBack);
}

void UIAnimationTool::ImageFlyAni(
    Vec3 pos, SceneObject& target, std::shared_ptr<const SpriteData> sprite, std::function<void()> action)
{
    constexpr float speed = 1500; // units a second
    SceneObject* const effect = ResourceMgr::GetInstance().LoadEffect(EffectName::effectTreasure_Plural);
    // Without an effect nothing flies and the action is not called.
    if (!effect)
        return;
    effect->SetParent(&target);
    effect->SetPosition(pos);
    effect->SetLocalScale(Vec3(1));
    const Ref<Animator> animator = effect->Get<Animator>();
    const auto play = [animator](bool plays)
    {
        if (animator)
        {
            animator->SetEnabled(plays);
            animator->SetFlag(plays);
        }
    };
    play(true);
    const int order = UIManager::GetShowPageMaxOrder(PageType::Normal);
    // Each picture leaves 0.1 seconds after the one before: at 0.8, 0.9, 1.0 and so on. A child
    // without an Image is skipped and leaves no pause.
    float delay = 0.8f;
    for (SceneObject* child : effect->Children())
    {
        Image* const image = child->Get<Image>();
        if (!image)
            continue;
        child->SetActive(true);
        image->SetSprite(sprite);
        child->GetOrAdd<Canvas>().SetOrder(order + 1);
        Timers::After(delay, Owner(target),
            [=, flies = Ref<SceneObject>(child), burst = Ref<SceneObject>(effect), goal = Ref<SceneObject>(target)]
            {
                // The first picture to leave switches the animator off, which could otherwise go
                // on moving what the tweens move.
                play(false);
                // The effect is a child of the target, so the target's origin, seen from inside
                // the effect, is the negated local position; this relies on the local scale of 1
                // set above. With the effect at (300, -400, 0) the end is (-300, 400, 0), and a
                // picture starting at (0, 0, 0) flies 500 units in a third of a second.
                const Vec3 end = -burst->LocalPosition();
                const float seconds = glm::distance(flies->LocalPosition(), end) / speed;
                UiRect* const rect = flies->Get<UiRect>();
                const Vec2 from = rect->Size(), to = goal->Get<UiRect>()->Size();
                Tweens::Value(
                    Owner(*flies), 0, 1, 0.5f, [rect, from, to](float share) { rect->SetSize(glm::mix(from, to, share)); });
                Tweens::LocalTurnTo(*flies, Vec3(0), seconds).SetEase(Ease::InSine);
                Tweens::LocalMoveTo(*flies, end, seconds)
                    .SetEase(Ease::InSine)
                    .OnComplete(
                        [=]
                        {
                            flies->SetActive(false);
                            // Only the picture of this name finishes the whole: it returns the
                            // effect, then runs the action. The others just hide themselves.
                            if (flies->Name() != "Image3")
                                return;
                            ResourceMgr::GetInstance().Recycle(burst.Get());
                            if (action)
                                action();
                            ShakePhone::ShakeLight();
                        });
            });
        delay += 0.1f;
    }
}

void UIAnimationTool::PlayPresentSuperAni(SceneObject& tra)
{
    Timers::Every(2, Owner(tra),
        [item = Ref<SceneObject>(tra)]
        {
            // A hidden object skips its beat while the timer goes on. Growing and shrinking take
            // 0.6 seconds together, so a pulse is over before the next begins.
            if (item->IsActive())
                Tweens::ScaleTo(*item, vector11, 0.3f)
                    .SetEase(Ease::InSine)
                    .OnComplete([item] { Tweens::ScaleTo(*item, Vec3(1), 0.3f).SetEase(Ease::OutSine); });
        });
}

void UIAnimationTool::StopPresentSuperAni(SceneObject& tra)
{
    // Given the object alone, so this is not limited to the pulse's timer.
    Timers::EndAll(tra);
}

void AnimationTool::PlayEffect(EffectName name, Vec3 place, float seconds, SceneObject* parent)
{
    SceneObject* const effect = ResourceMgr::GetInstance().LoadEffect(name);
    if (!effect)
        return;
    if (parent)
        effect->SetParent(parent);
    effect->SetPosition(place);
    effect->SetLocalScale(Vec3(1));
    // The timer belongs to the effect and not to the asker or the parent.
    Timers::After(seconds, Owner(effect), [effect] { ResourceMgr::GetInstance().Recycle(effect); });
}

void AnimationTool::PlayDepartmentShowAni(SceneObject& tra)
{
    PlayEffect(EffectName::Fx_Place, tra.Position(), 1.2f);
}

static const NamedComponent<DotShaking> dotShaking("DotShaking");

void DotShaking::OnFirstFrame()
{
    // A random start keeps several dots on one page from wiggling in step.
    Timers::After(CSUtils::RandomFloat(0, 2), Owner(this),
        [this]
        {
            SceneObject& dot = Object();
            const auto turn = [&](float degrees, float seconds) {
                return Tweens::LocalTurnTo(dot, {0, 0, degrees}, seconds).SetEase(Ease::Linear);
            };
            // One round takes 2.85 seconds: 0.25 for the swelling, 0.2 of rest, 0.4 for the turns
            // and 2 of rest. The middle turn covers 60 degrees and so gets twice the time of the
            // others.
            Sequence wiggle{Owner(this)};
            wiggle.Then(Tweens::ScaleTo(dot, Vec3(1.25f), 0.15f).SetEase(Ease::Linear));
            wiggle.Then(Tweens::ScaleTo(dot, Vec3(1), 0.1f).SetEase(Ease::Linear)).Wait(0.2f);
            wiggle.Then(turn(30, 0.1f)).Then(turn(-30, 0.2f)).Then(turn(0, 0.1f)).Wait(2);
            wiggle.Start().SetLoops(-1);
        });
}

void EffectAudoOrder::OnFirstFrame()
{
    hasStarted = true;
    SetOrder();
}

void EffectAudoOrder::OnEnable()
{
    // Being enabled before the first frame does nothing here, since OnFirstFrame sets the order
    // itself.
    if (hasStarted)
        Timers::NextFrame(Owner(this), [this] { SetOrder(); });
}

void EffectAudoOrder::SetOrder()
{
    // With the parent's order at 10 and an adjustment of 2 this gives 13. Without a parent nothing
    // changes. SetAdjustSortingOrder only stores its number, which counts from the next call of
    // this method.
    if (SceneObject* above = Object().Parent())
        GetOrAdd<Canvas>().SetOrder(Canvas::OrderOf(*above) + adjustmentOrder + 1);
}
