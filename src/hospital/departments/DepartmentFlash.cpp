/*
 * While the copy is enabled, fades the alpha of its look from 0 to 0.25 and back every 1.4
 * seconds, and on late frames makes its Animator imitate the active machine.
 */
#include "hospital/departments/DepartmentFlash.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Model.h"
#include "engine/time/Tween.h"

void DepartmentFlash::OnEnable()
{
    constexpr float Whiter = 0.25f, Seconds = 0.7f;
    if (look) // all that wear it pulse together
        Tweens::Value(Owner(this), 0, Whiter, Seconds, [shared = look](float share) { shared->colour.a = share; })
            .SetEase(Ease::Linear)
            .SetLoops(-1, Tween::Loop::ThereAndBack);
}

void DepartmentFlash::OnDisable()
{
    Tweens::Stop(Object());
}

void DepartmentFlash::OnLateFrame()
{
    if (machine && machine->IsActive())
        Get<Animator>()->Imitate(*machine);
}
