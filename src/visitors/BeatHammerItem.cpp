/*
 * Hangs a hammer effect on its object when enabled and plays the clip. Moments in the clip come in
 * through HammerCallBack, which passes them to the two callbacks, so these have to be set before
 * the clip gets there.
 */
#include "visitors/BeatHammerItem.h"

#include "core/AnimationTools.h"
#include "core/GameTool.h"
#include "core/ResourceMgr.h"
#include "core/SoundMgr.h"

constexpr int Hits = 100, ReachesGround = 101; // what its clip says on the way

void BeatHammerItem::ShowHammer()
{
    // Enabled again while the effect is still there, it keeps the running one.
    if (effectHammer)
        return;
    effectHammer = ResourceMgr::GetInstance().LoadEffect(EffectName::QiChui);
    effectHammer->SetParent(&Object());
    effectHammer->SetLocalPosition({0, 1, 0});
    effectHammer->SetLocalScale(Vec3(1));
    hammerAnimator = effectHammer->GetBelow<Animator>();
    AnimatorExtend::SetInteger(*hammerAnimator, 0, Owned(this, [this] { AnimatorFinish(); }));
    AnimatorCallBack::RegisterAnimatorCallBack(*hammerAnimator, Owned(this, [this](int moment) { HammerCallBack(moment); }));
}

void BeatHammerItem::HammerCallBack(int moment)
{
    if (moment == Hits)
        m_beatingCallback();
    if (moment != ReachesGround)
        return;
    AnimationTool::PlayEffect(EffectName::Fx_ChuiJi, Object().Position(), 0.5f);
    ShakePhone::ShakeLight();
    SoundMgr::Play(SoundName::hammerground);
    m_beatGroundCallback();
}

void BeatHammerItem::AnimatorFinish()
{
    hammerAnimator->SetAction(-1);
    // The effect is a child of this object, so it is handed back before the object is destroyed.
    ResourceMgr::GetInstance().Recycle(std::exchange(effectHammer, nullptr).Get());
    Object().Destroy();
}
