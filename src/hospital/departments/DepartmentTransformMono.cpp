/*
 * Shows one department's room: locked or open, its machine at rest, at work or broken, and the
 * scene that plays when the room is bought. Init makes the room known to DepartmentMgr, and the
 * first frame collects the animator and the effects that the cure methods then drive. Cures are
 * started and stopped by calls, while breakdowns and repairs arrive as events and end in
 * SetErrorState. PlayUnlockAni changes no state: it only plays over a room that has been opened
 * before.
 */
#include "hospital/departments/DepartmentTransformMono.h"

#include "core/AnimationTools.h"
#include "core/GameEvent.h"
#include "core/ResourceMgr.h"
#include "core/SoundMgr.h"
#include "engine/animation/Model.h"
#include "engine/animation/ModelLibrary.h"
#include "engine/physics/Physics.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentLock.h"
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
// A room opens, in seconds from its purchase: the dialog closes, the padlock rattles and springs, then all else happens.
constexpr float LockSprings = 0.9f, SheetSeconds = 0.5f, FloorSeconds = 0.45f, FurnitureBegins = LockSprings + 0.3f;
constexpr float FurnitureSpacing = 0.08f; // from one piece to the next
constexpr float SheetHeight = 3.5f, OverRugs = 0.012f;

// The part before a colon names the object, while the effect gets the whole text: "roomOpened:x"
// makes an object called "roomOpened". Without a colon, find gives npos and substr keeps
// everything. The object destroys itself once the effect's time is up.
void ShowOnce(const std::string& effect, Vec3 at)
{
    SceneObject& shown = World::Create(effect.substr(0, effect.find(':')));
    shown.SetPosition(at);
    shown.Add<Effect>().Show(effect);
    Timers::After(shown.Get<Effect>()->Stands(), Owner(&shown), [&shown] { shown.Destroy(); });
}

// The room is open already; a copy of its locked look covers it until the padlock has sprung.
void LiftCovers(const SceneObject& lockedLook, Vec3 middle, SceneObject* parent)
{
    // The floor object stands in the middle of the room and carries the covers, so that scaling it
    // later draws them in towards that middle.
    SceneObject& floor = World::Create("covered floor", parent);
    floor.SetPosition(middle);
    SceneObject& covers = lockedLook.Clone(&floor);
    covers.SetPosition(lockedLook.Position() + Vec3(0, OverRugs, 0));
    // The original may be hidden by now, since the room is open, so the copy is switched on
    // explicitly.
    covers.SetActive(true);
    Timers::After(LockSprings, Owner(&floor),
        [&floor, &covers, parent]
        {
            // Walks over a copy of the children, because SetParent takes each one out of the list.
            // Off the floor object, they rise without being squeezed along with it. They are gone
            // at 0.9 + 0.5 = 1.4 seconds.
            for (SceneObject* thing : std::vector(covers.Children()))
            {
                thing->SetParent(parent);
                Tweens::MoveTo(*thing, thing->Position() + Vec3(0, SheetHeight, 0), SheetSeconds);
                Tweens::ScaleTo(*thing, Vec3(0), SheetSeconds).SetEase(Ease::InSine).OnComplete([thing] { thing->Destroy(); });
            }
            Tweens::ScaleTo(floor, Vec3(0, 1, 0), FloorSeconds).SetEase(Ease::InSine).OnComplete([&floor] { floor.Destroy(); });
        });
}

// Those who came with the room.
void DropInPeople(const Collider& room, float delay)
{
    // Goes through everything drawn in the scene and keeps the visible people inside the room. The
    // point tested lies 1 above the model's position, so that somebody standing right on the
    // collider's lower edge is still found.
    for (Drawable* drawable : Drawable::All())
        if (Model* const model = dynamic_cast<Model*>(drawable);
            model && model->IsActive() && ModelLibrary::IsPerson(model->Shown()))
            if (room.Contains(model->Object().Position() + Vec3(0, 1, 0)))
                model->DropIn(delay);
}
} // namespace

void DepartmentTransformMono::OnCreate()
{
    // The children are found by name, the object's own with "_lock" or "_unlock" behind it.
    // Renaming one breaks the link: without lockObj, Lock hides every child and PlayUnlockAni does
    // nothing.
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

// Looked up when first needed and kept. While there is none, each call asks again, so a machine
// that is placed later is still found.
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
    const DepartmentMgr& departments = DepartmentMgr::GetInstance();
    const SceneObject* const room = departments.GetDepartmentTransform(MDepartmentType);
    const DepartmentLock* const mask = departments.GetDepartmentLock(MDepartmentType);
    if (!room || !mask || !lockObj)
        return;
    const Vec3 middle(room->Position().x, 0, room->Position().z);
    LiftCovers(*lockObj, middle, Object().Parent());
    ShowOnce("lockOpened", mask->Object().Position());
    ShowOnce("roomOpened:" + ModelLibrary::AccentOf(std::string(NameOf(MDepartmentType))), middle);

    // The room's own models drop in at 1.2 seconds, then the furniture piece by piece. Three
    // visible pieces come at 1.28, 1.36 and 1.44, and the people at 1.52.
    float delay = FurnitureBegins;
    for (Model* model : unlockObj ? unlockObj->AllBelow<Model>() : std::vector<Model*>())
        model->DropIn(delay);
    if (const auto* furniture = DepartmentDataMgr::GetInstance().GetDepartmentDeviceData(MDepartmentType))
        for (const DepartmentDeviceData& piece : *furniture)
            if (piece.GetDepartmentDevice() && piece.GetDepartmentDevice()->IsActive())
                piece.DropIn(delay += FurnitureSpacing);
    DropInPeople(*room->Get<Collider>(), delay + FurnitureSpacing);

    Timers::After(LockSprings, Owner(this), [] { SoundMgr::Play(SoundName::unlock_gun); });
}

// ---- The machine ---------------------------------------------------------------------------------------------------------

void DepartmentTransformMono::SetInteger(int actionID, float speed, std::function<void()> action)
{
    // Without an animator the action still has to come, or whoever waits for the end of a cure
    // would wait forever. It then comes after 5 seconds, whatever the speed. A call without an
    // action does nothing in that case.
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

// The caller's action runs first, and only then does the machine go back to rest at normal speed.
// For Zombie that step is left to StopCureAni. The effects end in either case.
void DepartmentTransformMono::PlayCureAni(float speed, std::function<void()> action)
{
    SetInteger(Cure, speed,
        [this, action = std::move(action)]
        {
            if (action)
                action();
            if (MDepartmentType != DepartmentType::Zombie) // that machine stays open until the patient has left it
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
    // Every room hears the events of all departments and picks out its own by the first value.
    if (payload.Get(0, DepartmentType::Unkown) == MDepartmentType)
        SetErrorState(true);
}

void DepartmentTransformMono::OnFinishFixDepartmentDevice(const Payload& payload)
{
    if (payload.Get(0, DepartmentType::Unkown) == MDepartmentType)
        SetErrorState(false);
}

// May be called again for the same state: the smoke and sparks are added only while
// errorEffectList is empty. Without a machine nothing is shown.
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
        // These effects come from ResourceMgr and go back to it instead of being destroyed.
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
            // They hang beside this object and not below it, so Lock and Unlock, which switch its
            // children, leave them alone. That is why they need a list of their own.
            effect->SetParent(Object().Parent());
            effect->SetPosition(point->Pos());
            effect->SetLocalScale(Vec3(1));
            errorEffectList.push_back(effect);
        }
}
