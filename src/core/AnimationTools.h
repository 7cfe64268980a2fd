// Clips that say when they are over, rewards that fly, things that wiggle.
#pragma once

#include "core/Singleton.h"
#include "engine/animation/Animator.h"
#include "engine/time/Tween.h"

#include <functional>
#include <string>
#include <vector>

struct SpriteData;
enum class EffectName : int;

// Who is told each time a clip of an animator ends.
struct AnimatorOverCallMgr
{
    using OverCall = std::function<void(int layer, const std::string& clip)>;
    static void AddListener(Animator& animator, std::function<void(int)> call); // one alone, told the clip's number
    static void AddListenerByStateNameHash(Animator& animator, const std::string& name, OverCall call); // any number of them
    static void RemoveListener(Animator& animator, const std::string& name);
};

struct AnimatorExtend
{
    static constexpr float ClipFallback = 5.5f; // seconds

    // Chooses a clip; the action runs once, at the end of the clip that the value chose, or after 5.5 seconds if nothing ended
    // and the object is still there to be seen. A new request replaces the one before.
    static void SetInteger(Animator& animator, int value, std::function<void()> action = {});
    static void AddOverCall(Animator& animater, const std::string& name, AnimatorOverCallMgr::OverCall action)
    {
        AnimatorOverCallMgr::AddListenerByStateNameHash(animater, name, std::move(action));
    }
    static void RemoveOverCall(Animator& animater, const std::string& name)
    {
        AnimatorOverCallMgr::RemoveListener(animater, name);
    }
};

// Hears what its animator's clips say on their way: the hammer hits, the needle goes in.
class AnimatorCallBack : public Component
{
public:
    void SetCallBack(std::function<void(int)> call);
    void AnimatorOverCall(int num); // what the clips call
    static void RegisterAnimatorCallBack(Animator& animator, std::function<void(int)> callback);

private:
    std::function<void(int)> CallBack;
};

class UIAnimationTool : public Singleton<UIAnimationTool>
{
public:
    void Init() override {}
    Tween TopAni(SceneObject& tra, Vec3 scale); // pops in
    // Four pictures burst out at a place of the world and fly to the target one after another.
    void ImageFlyAni(Vec3 pos, SceneObject& target, std::shared_ptr<const SpriteData> sprite, std::function<void()> action = {});
    void PlayPresentSuperAni(SceneObject& tra); // a pulse every two seconds
    void StopPresentSuperAni(SceneObject& tra);

private:
    static constexpr Vec3 vector11{1.1f, 1.1f, 1.1f};
};

struct AnimationTool
{
    // At a place of the world. It goes back to its pool by itself, whatever becomes of whoever asked.
    static void PlayEffect(EffectName name, Vec3 place, float seconds, SceneObject* parent = nullptr);
    static void PlayDepartmentShowAni(SceneObject& tra); // dust and sparkles under new furniture
};

// The wiggle of a red dot; placed in page templates.
class DotShaking : public Component
{
public:
    void OnFirstFrame() override;
};

// Draws the effects below it just above the canvas that holds them.
class EffectAudoOrder : public Component
{
public:
    void SetOrder();
    void SetAdjustSortingOrder(int num) { adjustmentOrder = num; }
    static void Describe(Fields<EffectAudoOrder>& fields) { fields("adjustmentOrder", &EffectAudoOrder::adjustmentOrder); }
    void OnEnable() override;
    void OnFirstFrame() override;

private:
    int adjustmentOrder = 0;
    bool hasStarted = false;
};
