#include "roles/RoleAnimator.h"

#include "core/AnimationTools.h"

#include <array>

void RoleAnimator::SetStage(RoleAnimatorState state, std::function<void()> onDone)
{
    constexpr int NoClip = 0; // other kinds of characters act these out
    constexpr std::array clips{
        2, 1, 23, 10, 10, 3, 4, 6, 7, 5,                                        // Ani_Move
        8, 9, 12, 13, 14, NoClip, 34, 31, 32, 35,                               // Ani_Excited
        41, 33, 46, 42, 43, 44, 45, 47, 48, 49,                                 // Ani_Wash
        50, 51, 53, 59, NoClip, NoClip, 62, NoClip, 63, 64,                     // Ani_OutPocket
        NoClip, NoClip, NoClip, NoClip, NoClip, NoClip, NoClip, NoClip, NoClip, // Ani_Phone
        NoClip, 89, 92, 90, 94, 95, 96, 97, 66, NoClip, NoClip,                 // Ani_Attack
        NoClip, NoClip, 100, 101, 102, 103, -1,                                 // Ani_Awake
    };
    static_assert(clips.size() == size_t(RoleAnimatorState::Null) + 1);
    if (const int clip = clips.at(size_t(state)); clip != NoClip)
        SetInteger(clip, std::move(onDone));
}

void RoleAnimator::SetInteger(int actionID, std::function<void()> onDone)
{
    if (Animator* const animator = Get<Animator>())
        AnimatorExtend::SetInteger(*animator, actionID, std::move(onDone));
}
