/*
 * Shows whether a closed department can be paid for, and clears its cover away once it is open.
 * The mask registers with DepartmentMgr, which sets its first state; from then on changes of gold
 * or diamonds move it between locked and payable. Each change of state goes through
 * SetDepartmentLockType, which switches the parts of the mask and exchanges the padlocks.
 */
#include "hospital/departments/DepartmentLock.h"

#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "core/ResourceMgr.h"
#include "engine/ui/SceneText.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"

static const NamedComponent<DepartmentLock> departmentLock("DepartmentLock");

// Null equals none of the states that are shown, so the first real state is not skipped as
// unchanged, and news of money is ignored until then.
DepartmentLock::DepartmentLock() : departmentLockType(DepartmentLockType::Null) {}

void DepartmentLock::OnCreate()
{
    // Collected before a padlock exists: padlocks become children too, but are recycled instead of
    // being switched with the mask.
    for (SceneObject* child : Object().Children())
        maskObjects.push_back(child);
    textMesh = Object().GetBelow<SceneText>();
    DepartmentMgr::GetInstance().RegisterDepartmentLockMask(_departmentType, *this);
    EventBus::Register(GameEvent::SwitchLanguage, this, &DepartmentLock::OnSwitchLanguage);
    OnSwitchLanguage({});
}

void DepartmentLock::OnFirstFrame()
{
    EventBus::Register(GameEvent::GoldChanged, this, &DepartmentLock::UpdateUnLockState);
    EventBus::Register(GameEvent::DiamondChanged, this, &DepartmentLock::UpdateUnLockState);
}

void DepartmentLock::Lock()
{
    SetDepartmentLockType(DepartmentLockType::Lock);
}
void DepartmentLock::CanUnLock()
{
    SetDepartmentLockType(DepartmentLockType::CanUnLock);
}
void DepartmentLock::UnLock()
{
    SetDepartmentLockType(DepartmentLockType::UnLock);
}

void DepartmentLock::SetDepartmentLockType(::DepartmentLockType type)
{
    if (type == departmentLockType)
        return;
    departmentLockType = type;
    for (const Ref<SceneObject>& part : maskObjects)
        part->SetActive(type != DepartmentLockType::UnLock);
    // Both go before one is made, so the two padlocks never overlap.
    RecycleUnLockObj();
    RecycleCanUnLockObj();
    if (type == DepartmentLockType::Lock)
        UnLockObj();
    else if (type == DepartmentLockType::CanUnLock)
        CanUnLockObj();
}

// ---- Padlocks -------------------------------------------------------------------------------------------------------------

SceneObject* DepartmentLock::UnLockObj()
{
    return Marker(unlockObj, EffectName::Fx_UnLock);
}
SceneObject* DepartmentLock::CanUnLockObj()
{
    return Marker(canUnLockObj, EffectName::Fx_UnLock_1);
}

SceneObject* DepartmentLock::Marker(Ref<SceneObject>& marker, EffectName effect)
{
    // Asking twice gives the same padlock; null means that the effect could not be loaded.
    if (marker)
        return marker.Get();
    marker = ResourceMgr::GetInstance().LoadEffect(effect);
    if (!marker)
        return nullptr;
    marker->SetParent(&Object());
    marker->SetLocalPosition(Vec3(0));
    marker->SetLocalDegrees(Vec3(0));
    marker->SetLocalScale(Vec3(GetUnLockScale()));
    return marker.Get();
}

void DepartmentLock::RecycleUnLockObj()
{
    ResourceMgr::GetInstance().Recycle(unlockObj.Get());
    // Forgotten along with the recycling, or Marker would hand out an object that is back with
    // ResourceMgr.
    unlockObj = nullptr;
}
void DepartmentLock::RecycleCanUnLockObj()
{
    ResourceMgr::GetInstance().Recycle(canUnLockObj.Get());
    canUnLockObj = nullptr;
}

float DepartmentLock::GetUnLockScale() const
{
    const Config::DepartmentCell* const row = DepartmentDataMgr::GetInstance().GetDepartmentCell(_departmentType);
    return row ? row->unlockScale : 1;
}

// ---- What happens elsewhere -----------------------------------------------------------------------------------------------

void DepartmentLock::UpdateUnLockState(const Payload&)
{
    // Works both ways: at a price of 500 gold and no diamonds, going from 400 to 600 gold makes
    // the padlock hop, and spending 200 locks it again.
    const auto now = DepartmentMgr::GetInstance().DepartmentCanUnlock(_departmentType);
    const bool isShown = departmentLockType == DepartmentLockType::Lock || departmentLockType == DepartmentLockType::CanUnLock;
    if (isShown && now != DepartmentLockType::UnLock) // it is opened by the purchase alone
        SetDepartmentLockType(now);
}

void DepartmentLock::OnSwitchLanguage(const Payload&)
{
    if (textMesh)
        textMesh->SetText(LanguageMgr::GetInstance().GetLanguageText("h_name_room01"));
}
