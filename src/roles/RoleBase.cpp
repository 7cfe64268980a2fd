/*
 * Sets a character up for each new life, empties its hands when it goes back to the pool, and
 * passes what others ask of it to its AI. It also moves the object, by placing it at once or by
 * tweens, and hangs props on the bones of its model. Spoon, switch, phone and medicine go back to
 * their pool when hidden, while pen, note and book are only switched off and stay on their bone.
 */
#include "roles/RoleBase.h"

#include "core/ResourceMgr.h"
#include "data/GlobalConfig.h"
#include "engine/animation/Model.h"
#include "engine/time/Tween.h"
#include "roles/RoleAI.h"
#include "roles/RoleAnimator.h"
#include "roles/RoleMgr.h"
#include "roles/RoleNavMeshAgent.h"
#include "roles/points/RoleEventBehaviour.h"

namespace
{
// Resets turn and scale as well as place, so a caller who wants another size has to set it
// afterwards, as CokeObj does.
void Hang(SceneObject& thing, SceneObject* holder, Vec3 place = Vec3(0))
{
    thing.SetParent(holder, SceneObject::Keep::Local);
    thing.SetLocalPosition(place); // out of its pool it still has the place where it was given back
    thing.SetLocalDegrees(Vec3(0));
    thing.SetLocalScale(Vec3(1));
}

void SetShown(SceneObject* thing, bool shown)
{
    if (thing)
        thing->SetActive(shown);
}

// Height is left out, so the character turns without tilting. A place straight above or below, or
// nearer than 0.001, gives no usable direction, and the present turn is returned instead.
Quat TurnTowards(const SceneObject& object, Vec3 place)
{
    const Vec3 way = (place - object.Position()) * Vec3(1, 0, 1);
    return glm::length(way) > 1e-3f ? Facing(way) : object.WorldTurn();
}
} // namespace

void RoleBase::Init(int roleID, int configID)
{
    // Comes first, so that whatever the components start below belongs to the new life and not to
    // the last one.
    life.Begin();
    ID = roleID;
    TalkType = RoleTalkType::RandomTalk;
    SceneObject& object = Object();
    object.SetLocalScale(Vec3(2));
    object.SetName("role" + std::to_string(ID));
    object.SetLayer(Layers::Named("Role"), true);
    object.SetActive(true);
    RegisterComponent();
    roleData->Init(configID, *this);
    roleAnimator->Init(this);
    roleNavMeshAgent->Init();
    // The AI is last, when data, animator and walker are ready for its states.
    roleAi->Init(*this);
}

// Fills only the slots that are still empty. On an object that had an earlier life they are full
// already, and the same components are kept.
void RoleBase::RegisterComponent()
{
    Register<RoleAnimator>(roleAnimator);
    Register<RoleNavMeshAgent>(roleNavMeshAgent);
    Register<RoleAI>(roleAi);
    Register<RoleData>(roleData);
}

void RoleBase::StartAI()
{
    roleAi->StartAI();
}

void RoleBase::Recycle()
{
    ShowSwitch(false);
    ShowBook(false);
    ShowPhone(false);
    ShowSpoon(false);
    RoleMgr::GetInstance().Recycle(*this);
    // Going idle also hides pen and note, which the calls above leave alone.
    roleAnimator->Recycle();
    roleNavMeshAgent->Recycle();
    Object().SetActive(false);
}

// ---- Where it stands and looks --------------------------------------------------------------------------------------------

void RoleBase::PlaceAt(const RoleEventBehaviour& point)
{
    PlaceAt(point.Pos());
    Object().SetWorldTurn(Facing(point.Orientation()));
}

void RoleBase::PlaceAt(Vec3 place)
{
    // A hop still under way would go on moving the object and carry it off from its new place.
    Tweens::Stop(Object());
    Object().SetPosition(place);
}

Tween RoleBase::TurnToFace(Vec3 place, float seconds)
{
    return Tweens::TurnTo(Object(), TurnTowards(Object(), place), seconds);
}

// ---- Up and down ----------------------------------------------------------------------------------------------------------

void RoleBase::HopTo(const RoleEventBehaviour& point)
{
    // The order matters: this call stops the tweens of the object, and would stop the turn too if
    // that were started first.
    HopTo(point.Pos());
    Tweens::TurnTo(Object(), Facing(point.Orientation()), HopSeconds);
}

void RoleBase::HopTo(Vec3 place)
{
    constexpr Vec3 height(0, 0.7f, 0);
    Tweens::Stop(Object());
    // The path leads over the middle, raised by 0.7. From a floor at height 0 to a bed at height 1
    // it passes 0.5 + 0.7 = 1.2 and then comes down to 1.
    Tweens::Path(Object(), {(Position() + place) / 2.f + height, place}, HopSeconds).SetEase(Ease::Linear);
}

// ---- What others do to it -------------------------------------------------------------------------------------------------

void RoleBase::ClickRole()
{
    // A click on an object whose slots are not filled yet does nothing; the calls below need Init
    // to have run.
    if (roleAi)
        roleAi->ClickRole();
}

void RoleBase::CallQueueIndex(RoleEventBehaviour* point, int index)
{
    roleAi->CallQueueIndex(point, index);
}

bool RoleBase::IsCanScary() const
{
    return roleAi->IsCanScary();
}

void RoleBase::ChangeScary(RoleBase& ghost)
{
    roleAi->ChangeScary(ghost);
}

bool RoleBase::IsCanKilled() const
{
    return !IsEnterDepartment() && roleAi->IsCanKilled();
}

bool RoleBase::IsCanPersuade() const
{
    return !IsEnterDepartment() && roleAi->IsCanPersuade();
}

void RoleBase::ChangePersuade(Spy& spy)
{
    roleAi->ChangePersuade(spy);
}

// ---- What it has in its hands ---------------------------------------------------------------------------------------------

SceneObject* RoleBase::BoneOf(const std::string& propName) const
{
    const auto& paths = Config::GlobalConfig::getInstace();
    // The bone is what stands between the first underscore and the next, or the end: "YouXiJi_R"
    // gives "R". Anything but "R" and "Spine" means the left hand. A name without an underscore is
    // taken whole, since npos + 1 is 0.
    const size_t begin = propName.find('_') + 1;
    const std::string side = propName.substr(begin, propName.find('_', begin) - begin);
    Model* const model = Object().GetBelow<Model>();
    if (!model)
        return nullptr;
    return &model->Joint(side == "R" ? paths.RoleRightHandPath : side == "Spine" ? paths.RoleSpinePath : paths.RoleLeftHandPath);
}

SceneObject* RoleBase::CreatHandProp(const std::string& propName)
{
    SceneObject* const prop = ResourceMgr::GetInstance().LoadPrefabFromRes(ResourceMgr::PropResPath + propName);
    if (!prop)
        return nullptr;
    prop->SetName(propName);
    prop->SetLayer(Object().GetLayer(), true); // the stages of pages see characters alone
    Hang(*prop, BoneOf(propName));
    prop->SetActive(false);
    return prop;
}

SceneObject* RoleBase::Prop(Ref<SceneObject>& prop, const char* propName)
{
    // A missing asset leaves the slot empty, so the next call tries to load it again.
    if (!prop)
        prop = CreatHandProp(propName);
    return prop.Get();
}

void RoleBase::ShowProp(Ref<SceneObject>& prop, const char* propName, bool show)
{
    // Hiding a prop that was never made does not make one. The slot is emptied as the prop is
    // given back, so the next showing fetches another.
    if (show)
        SetShown(Prop(prop, propName), true);
    else if (prop)
        ResourceMgr::GetInstance().Recycle(std::exchange(prop, nullptr).Get());
}

SceneObject* RoleBase::CokeObj()
{
    // Size and visibility are set only when the can is made. Later calls return it as it is, shown
    // or hidden.
    if (!cokeObj && Prop(cokeObj, "YinLiao_R"))
    {
        cokeObj->SetLocalScale(Vec3(0.6f));
        cokeObj->SetActive(true);
    }
    return cokeObj.Get();
}

void RoleBase::ShowSpoon(bool show)
{
    ShowProp(spoonObj, "ShaoZi_R", show);
    roleData->IsHaveSpoon = show;
}

void RoleBase::ShowSwitch(bool show)
{
    ShowProp(switchObj, "YouXiJi_R", show);
    roleData->IsHaveSwitch = show;
}

void RoleBase::ShowPhone(bool show)
{
    ShowProp(phoneObj, "DaGeDa_R", show);
    roleData->IsHavePhone = show;
}

void RoleBase::ShowBook(bool show)
{
    // BookObj would make a book merely to hide it, so hiding looks at the slot itself.
    SetShown(show ? BookObj() : bookObj.Get(), show);
    roleData->IsHaveBook = show;
}

void RoleBase::ShowMedicineObj(bool show)
{
    ShowProp(medicineObj, "YaoHe_R", show);
}

void RoleBase::ShowPenNote()
{
    SetShown(PenObj(), true);
    SetShown(NoteObj(), true);
}

void RoleBase::HidePenNote()
{
    SetShown(penObj.Get(), false);
    SetShown(noteObj.Get(), false);
}

void RoleBase::ShowEffectAngry()
{
    if (effectAngry)
        return;
    effectAngry = ResourceMgr::GetInstance().LoadEffect(EffectName::Fx_Angry);
    // The place is local: at the scale of 2 that Init gives the object, a height of 1 is 2 in the
    // world.
    if (effectAngry)
        Hang(*effectAngry, &Object(), {0, 1, 0});
}

void RoleBase::HideEffectAngry()
{
    if (effectAngry)
        ResourceMgr::GetInstance().Recycle(std::exchange(effectAngry, nullptr).Get());
}
