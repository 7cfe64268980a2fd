/*
 * Makes the highlighted copy of a piece of furniture and lets it pulse. CopyFurniture returns the
 * copy inactive, so a caller has to activate it; the pulse then runs from OnEnable until
 * OnDisable.
 */
#include "hospital/DepartmentFlash.h"

#include "engine/animation/Model.h"
#include "engine/time/Tween.h"

SceneObject& DepartmentFlash::CopyFurniture(const SceneObject& furniture, const std::string& look)
{
    SceneObject& copy = furniture.Clone(furniture.Parent());
    copy.SetName(furniture.Name() + " highlight"); // whoever looks for the furniture must not find this
    copy.SetActive(false);
    for (Effect* effect : copy.AllBelow<Effect>())
        effect->Object().Destroy();
    const std::shared_ptr<Look> worn = Look::Load(look);
    for (Model* model : copy.AllBelow<Model>())
    {
        // The clone takes over the state of its source, so models that are hidden there have to be
        // shown here.
        model->SetVisible(true);
        model->SetLook(worn);
    }
    copy.Add<DepartmentFlash>().look = worn;
    return copy;
}

void DepartmentFlash::OnEnable()
{
    // Alpha climbs from 0 to 0.25 in 0.7 seconds and falls back in the same time, 1.4 seconds a
    // round.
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
