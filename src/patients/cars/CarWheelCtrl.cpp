#include "patients/cars/CarWheelCtrl.h"

#include "core/AnimationTools.h"
#include "core/GameTool.h"
#include "core/SoundMgr.h"

void CarWheelCtrl::Click()
{
    if (Animator* animator = Object().GetBelow<Animator>())
        AnimatorExtend::SetInteger(*animator, 1, [idle = Ref<Animator>(animator)] { idle->SetAction(0); });
    if (SoundMgr* sounds = SoundMgr::Inst())
        sounds->PlaySound(SoundName::car);
    ShakePhone::ShakeLight();
}
