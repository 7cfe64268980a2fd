/*
 * Shows whether a department is closed, affordable or open. SetDepartmentLockType is the one place
 * that changes the picture: it switches the mask's parts and replaces the padlock. After the first
 * frame, changes of gold or diamonds lead there too, through UpdateUnLockState, which asks
 * DepartmentMgr for the present state.
 */
#include "hospital/DepartmentLock.h"

#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "core/ResourceMgr.h"
#include "engine/ui/SceneText.h"
#include "hospital/DepartmentDataMgr.h"
#include "hospital/DepartmentMgr.h"

static const NamedComponent<DepartmentLock> departmentLock("DepartmentLock");

DepartmentLock::DepartmentLock() : departmentLockType(DepartmentLockType::Null) {}

void DepartmentLock::OnCreate()
{
    // Taken before a padlock hangs below this object, so the list holds only the parts the scene
    // came with.
    for (SceneObject* child : Object().Children())
        maskObjects.push_back(child);
    textMesh = Object().GetBelow<SceneText>();
    DepartmentMgr::GetInstance().RegisterDepartmentLockMask(_departmentType, *this);
    EventBus::Register(GameEvent::SwitchLanguage, this, &DepartmentLock::OnSwitchLanguage);
    // Called once by hand, since the text would otherwise stay unset until the language changes.
    OnSwitchLanguage({});
}

void DepartmentLock::OnFirstFrame()
{
    EventBus::Register(GameEvent::GoldChanged, this, &DepartmentLock::UpdateUnLockState);
    EventBus::Register(GameEvent::DiamondChanged, this, &DepartmentLock::UpdateUnLockState);
}

void DepartmentLock::SetDepartmentLockType(DepartmentLockType type)
{
    // Gold changes often; without this return each change would reload the padlock and start its
    // effect over.
    if (type == departmentLockType)
        return;
    departmentLockType = type;
    const bool isOpen = type == DepartmentLockType::UnLock;
    for (const Ref<SceneObject>& part : maskObjects)
        part->SetActive(!isOpen);

    ResourceMgr& resources = ResourceMgr::GetInstance();
    resources.Recycle(padlock.Get());
    // Emptied at once, so that neither an open department nor a failed load leaves a reference to
    // the recycled padlock.
    padlock = nullptr;
    if (isOpen)
        return;
    padlock = resources.LoadEffect(type == DepartmentLockType::CanUnLock ? EffectName::Fx_UnLock_1 : EffectName::Fx_UnLock);
    if (!padlock)
        return;
    const Config::DepartmentCell* const row = DepartmentDataMgr::GetInstance().GetDepartmentCell(_departmentType);
    // The parent comes first, because the position, angles and scale below are relative to it.
    padlock->SetParent(&Object());
    padlock->SetLocalPosition(Vec3(0));
    padlock->SetLocalDegrees(Vec3(0));
    padlock->SetLocalScale(Vec3(row ? row->unlockScale : 1));
}

void DepartmentLock::UpdateUnLockState(const Payload&)
{
    const DepartmentLockType now = DepartmentMgr::GetInstance().DepartmentCanUnlock(_departmentType);
    const bool isShown = departmentLockType == DepartmentLockType::Lock || departmentLockType == DepartmentLockType::CanUnLock;
    if (isShown && now != DepartmentLockType::UnLock) // it is opened by the purchase alone
        SetDepartmentLockType(now);
}

void DepartmentLock::OnSwitchLanguage(const Payload&)
{
    if (textMesh)
        textMesh->SetText(LanguageMgr::GetInstance().GetLanguageText("h_name_room01"));
}
