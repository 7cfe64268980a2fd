// The toy hammer that comes down on a tapped visitor, and is gone when it has struck.
#pragma once

#include "engine/objects/Owner.h"
#include "engine/objects/SceneObject.h"

class Animator;

class BeatHammerItem : public Component
{
public:
    void SetBeatCallBack(Callback<> call) { m_beatingCallback = std::move(call); }
    void SetBeatGroundCallBack(Callback<> call) { m_beatGroundCallback = std::move(call); }
    void OnEnable() override { ShowHammer(); }

private:
    void ShowHammer();
    void HammerCallBack(int moment);
    void AnimatorFinish();

    Ref<SceneObject> effectHammer;
    Ref<Animator> hammerAnimator;
    Callback<> m_beatingCallback, m_beatGroundCallback;
};
