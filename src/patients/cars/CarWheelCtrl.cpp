/*
 * Animates a car's model and gives it its collision shapes. OnCreate looks up the wheels by
 * configured paths; Run turns them every frame until Stop or disabling ends it, and Click plays a
 * bounce with horn and vibration.
 */
#include "patients/cars/CarWheelCtrl.h"

#include "core/AnimationTools.h"
#include "core/CSUtils.h"
#include "core/GameTool.h"
#include "core/SoundMgr.h"
#include "data/GlobalConfig.h"
#include "engine/animation/Model.h"

namespace
{
constexpr float DegreesASecond = 500;
constexpr int Standing = 0, Bounce = 1; // its clips
} // namespace

void CarWheelCtrl::OnCreate()
{
    InitWheel();
    SetController(GetOrAdd<Collider>());
    if (const Model* const model = Get<Model>()) // the bonnet reaches out of the body
        Object().Add<Collider>().SetBox(Collider::Role::Target, model->Bounds().middle, model->Bounds().size);
}

void CarWheelCtrl::InitWheel()
{
    const auto names = CSUtils::Str2StringArray(Config::GlobalConfig::getInstace().CarWheelPath, ',');
    // Names beyond the fourth are ignored, and wheels without a name stay empty, which Spin allows
    // for.
    for (size_t i = 0; i < std::min(names.size(), wheels.size()); ++i)
        wheels[i] = Object().FindChild(names[i]);
}

void CarWheelCtrl::SetController(Collider& body)
{
    body.SetCapsule(Collider::Role::Body, {0, 0.3f, 0}, 1.5f, 1);
}

void CarWheelCtrl::Run()
{
    // A second Run would otherwise leave two timers turning the wheels at double speed.
    spinning.Cancel();
    spinning = Timers::EveryFrame(Owner(this), [this] { Spin(); });
}

// All four the same way round: the left wheels are not mirrored.
void CarWheelCtrl::Spin()
{
    const Quat step = Turn({DegreesASecond * Clock::FrameTime(), 0, 0});
    // At 0.02 seconds a frame the step is 10 degrees. Normalising keeps rounding errors from
    // building up over many frames.
    for (const Ref<SceneObject>& wheel : wheels)
        if (wheel)
            wheel->SetLocalTurn(glm::normalize(wheel->LocalTurn() * step));
}

void CarWheelCtrl::Stop()
{
    spinning.Cancel();
    if (Animator* const animator = Object().GetBelow<Animator>())
        AnimatorExtend::SetInteger(*animator, Standing);
}

void CarWheelCtrl::Click()
{
    // Returns to the standing clip when the bounce is done.
    if (Animator* const animator = Object().GetBelow<Animator>())
        AnimatorExtend::SetInteger(*animator, Bounce, [animator] { animator->SetAction(Standing); });
    SoundMgr::Play(SoundName::car);
    ShakePhone::ShakeLight();
}
