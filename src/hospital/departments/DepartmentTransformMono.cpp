#include "hospital/departments/DepartmentTransformMono.h"

#include "core/AnimationTools.h"
#include "core/GameEvent.h"
#include "core/ResourceMgr.h"
#include "core/SoundMgr.h"
#include "engine/animation/Model.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "roles/points/GameSceneEventTarget.h"

namespace
{
enum MachineAction : int
{
    Idle,
    Cure
};
constexpr float CureWithoutMachine = 5; // seconds
constexpr float SheetSeconds = 0.5f, SheetHeight = 3.5f;
constexpr float FurnitureSpacing = 0.08f; // seconds from one piece to the next
} // namespace

void DepartmentTransformMono::OnCreate()
{
    lockObj = Object().Find(Object().Name() + "_lock");
    unlockObj = Object().Find(Object().Name() + "_unlock");
    EventBus::Register(GameEvent::DepartmentDeviceError, this, &DepartmentTransformMono::OnDepartmentDeviceError);
    EventBus::Register(GameEvent::FinishFixDepartmentDevice, this, &DepartmentTransformMono::OnFinishFixDepartmentDevice);
}

void DepartmentTransformMono::Init()
{
    DepartmentMgr::GetInstance().AddDepartmentMono(*this);
}

void DepartmentTransformMono::OnFirstFrame()
{
    if (SceneObject* const device = CureDevice())
        animator = device->Get<Animator>();
    for (Effect* effect : Object().AllBelow<Effect>())
        particleSystems.push_back(effect);
    SetPlayEffect(false);
    SetInteger(Idle, 1);
}

SceneObject* DepartmentTransformMono::CureDevice()
{
    if (!cureDevice)
        cureDevice = DepartmentMgr::GetInstance().GetDepartmentCureDevice(MDepartmentType);
    return cureDevice.Get();
}

// ---- Locked and open -----------------------------------------------------------------------------------------------------

void DepartmentTransformMono::Lock()
{
    for (SceneObject* child : Object().Children())
        child->SetActive(lockObj == child);
}

void DepartmentTransformMono::Unlock()
{
    for (SceneObject* child : Object().Children())
        child->SetActive(lockObj != child);
}

void DepartmentTransformMono::PlayUnlockAni()
{
    for (Model* model : lockObj ? lockObj->AllBelow<Model>() : std::vector<Model*>())
        if (model->Shown() == "dust sheet")
        {
            SceneObject& sheet = model->Object().Clone(Object().Parent());
            const Vec3 from = model->Object().Position();
            sheet.SetPosition(from);
            Tweens::MoveTo(sheet, from + Vec3(0, SheetHeight, 0), SheetSeconds);
            Tweens::ScaleTo(sheet, Vec3(0), SheetSeconds).SetEase(Ease::InSine).OnComplete([&sheet] { sheet.Destroy(); });
        }

    float delay = 0;
    if (const auto* furniture = DepartmentDataMgr::GetInstance().GetDepartmentDeviceData(MDepartmentType))
        for (const DepartmentDeviceData& piece : *furniture)
            if (piece.GetDepartmentDevice() && piece.GetDepartmentDevice()->IsActive())
                piece.DropIn(delay += FurnitureSpacing);

    const SceneObject* const room = DepartmentMgr::GetInstance().GetDepartmentTransform(MDepartmentType);
    if (SceneObject* const sparkles = room ? ResourceMgr::GetInstance().LoadPrefabFromRes("Effects/roomOpened") : nullptr)
    {
        sparkles->SetPosition({room->Position().x, 0, room->Position().z});
        Timers::After(sparkles->Get<Effect>()->Stands(), Owner::Process(),
            [shown = Ref<SceneObject>(sparkles)] { ResourceMgr::GetInstance().Recycle(shown.Get()); });
    }
    if (SoundMgr* const sounds = SoundMgr::Inst())
        sounds->PlaySound(SoundName::unlock_gun);
}

// ---- The machine ---------------------------------------------------------------------------------------------------------

void DepartmentTransformMono::SetInteger(int actionID, float speed, std::function<void()> action)
{
    if (animator)
    {
        animator->SetSpeed(speed);
        AnimatorExtend::SetInteger(*animator, actionID, std::move(action));
    }
    else if (action)
        Timers::After(CureWithoutMachine, Owner(this), std::move(action));
}

void DepartmentTransformMono::SetPlayEffect(bool plays)
{
    for (const Ref<Effect>& effect : particleSystems)
        if (effect) // some went with the furniture that they belonged to
            effect->Object().SetActive(plays);
}

void DepartmentTransformMono::SetEffectPlaySpeed(float speed)
{
    for (const Ref<Effect>& effect : particleSystems)
        if (effect)
            effect->SetSpeed(speed);
}

void DepartmentTransformMono::PlayCureAni(float speed, std::function<void()> action)
{
    SetInteger(Cure, speed,
        [this, action = std::move(action)]
        {
            if (action)
                action();
            if (MDepartmentType != DepartmentType::Zombie) // that machine runs until the patient has hopped off
                SetInteger(Idle, 1);
            SetPlayEffect(false);
        });
    SetPlayEffect(true);
}

void DepartmentTransformMono::StopCureAni()
{
    SetInteger(Idle, 1);
    SetPlayEffect(false);
}

void DepartmentTransformMono::OnDepartmentDeviceError(const Payload& payload)
{
    if (payload.Get(0, DepartmentType::Unkown) == MDepartmentType)
        SetErrorState(true);
}

void DepartmentTransformMono::OnFinishFixDepartmentDevice(const Payload& payload)
{
    if (payload.Get(0, DepartmentType::Unkown) == MDepartmentType)
        SetErrorState(false);
}

void DepartmentTransformMono::SetErrorState(bool isBroken)
{
    SceneObject* const device = CureDevice();
    if (!device)
        return;
    if (Animator* const machine = device->Get<Animator>())
        machine->SetOverlay(isBroken ? "_Broken" : "");
    ResourceMgr& resources = ResourceMgr::GetInstance();
    if (!isBroken)
    {
        for (const Ref<SceneObject>& effect : errorEffectList)
            resources.Recycle(effect.Get());
        errorEffectList.clear();
    }
    else if (errorEffectList.empty())
        for (const auto& point : GameSceneEventTarget::GetInstance()->GetDepartmentErrorEffectEventBehaviours(MDepartmentType))
        {
            const bool smokes = point->DepartmentErrorEffectType() == DepartmentErrorEffectType::Fog;
            SceneObject* const effect = resources.LoadEffect(smokes ? EffectName::Fx_HeiYan : EffectName::Fx_XiuLi);
            if (!effect)
                continue;
            effect->SetParent(Object().Parent());
            effect->SetPosition(point->Pos());
            effect->SetLocalScale(Vec3(1));
            errorEffectList.push_back(effect);
        }
}
