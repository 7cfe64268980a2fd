#include "roles/overhead/RoleTitleMgr.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/ResourceMgr.h"
#include "engine/render/Camera.h"
#include "engine/ui/Widgets.h"
#include "roles/points/RoleEventBehaviour.h"
#include "tutorial/GuideMgr.h"
#include "ui/ButtonCtrl.h"
#include "ui/PromptText.h"
#include "ui/UIManager.h"

namespace
{
constexpr int AfterTheCamera = 200; // or they would trail a frame behind
constexpr float ButtonHeight = 1.5f, RingHeight = 3;
} // namespace

void RoleTitleMgr::Init()
{
    UIManager& pages = UIManager::GetInstance();
    pages.ShowPage("UIRoleTitle", {}, {}, false);
    uiRoleTitle = pages.GetPage("UIRoleTitle")->Root();
    Timers::Late(AfterTheCamera, Owner::Process(), [this] { PlaceAll(); });
}

SceneObject* RoleTitleMgr::Take(const std::string& path) const
{
    const SceneObject* const pattern = uiRoleTitle ? uiRoleTitle->Find(path) : nullptr;
    SceneObject* const widget = pattern ? PoolMgr::GetInstance().GetObject(*pattern) : nullptr;
    if (!widget)
        return nullptr;
    widget->SetParent(pattern->Parent(), SceneObject::Keep::Local);
    widget->SetLocalScale(Vec3(1));
    widget->SetLocalPosition(Vec3(99999)); // until its place is known
    return widget;
}

// ---- Over broken machines ------------------------------------------------------------------------------------------------

void RoleTitleMgr::AddFixDeviceClick(RoleEventBehaviour& point)
{
    if (fixDeviceClickList.Contains(point.GetDepartmentType()))
        return;
    SceneObject* const button = Take("Repair/RepairClick");
    if (!button)
        return;
    button->SetName(std::string(NameOf(point.GetDepartmentType())));
    ButtonCtrl::GetInstance().RegistBtnAndClick(button, "", [this](const std::string&) { OnClickRepair(); });
    TitleBtnInfo& info = fixDeviceClickList.Set(point.GetDepartmentType(), {point, button});
    info.BtnTween = Tweens::Value(Owner(*button), 0, 0.6f, 0.7f, [&info](float height) { info.bob = height; });
    info.BtnTween.SetLoops(-1, Tween::Loop::ThereAndBack);
}

void RoleTitleMgr::RemoveFixDeviceClickList(DepartmentType department)
{
    TitleBtnInfo* const info = fixDeviceClickList.Find(department);
    if (!info)
        return;
    info->BtnTween.Stop();
    PoolMgr::GetInstance().Recycle(info->ClickBtn.Get());
    fixDeviceClickList.Remove(department);
}

void RoleTitleMgr::OnClickRepair()
{
    if (Clock::GameTime() - LastClickTime > 1)
    {
        PromptText::CreatePromptText("h_tip19");
        LastClickTime = Clock::GameTime();
    }
    Send<GameEvent::ClickRepairBtn>();
}

Image* RoleTitleMgr::AddFixDepartmentTime(SceneObject& device)
{
    Ring& ring = fixDepartmentList[device.Number()];
    if (!ring.widget)
    {
        ring = {device, Take("RoleProgress/Progress")};
        if (!ring.widget)
            return nullptr;
        ring.widget->SetName(device.Name());
        ring.widget->Child(0)->Get<Image>()->fillAmount = 0;
    }
    return ring.widget->Child(0)->Get<Image>();
}

void RoleTitleMgr::RemoveFixDepartmentTime(const SceneObject& device)
{
    if (const Ring* const ring = fixDepartmentList.Find(device.Number()))
        PoolMgr::GetInstance().Recycle(ring->widget.Get());
    fixDepartmentList.Remove(device.Number());
}

// ---- Each frame ----------------------------------------------------------------------------------------------------------

void RoleTitleMgr::PlaceAll()
{
    if (!Camera::Main())
        return;
    const auto place = [](const Ref<SceneObject>& widget, Vec3 anchor)
    { widget->SetLocalPosition(Vec3(CSUtils::Convert3DWorldPosToUIPos(anchor), 0)); };
    for (const auto& [number, ring] : fixDepartmentList)
        place(ring.widget, ring.device->Position() + Vec3(0, RingHeight, 0));
    for (const auto& [department, info] : fixDeviceClickList)
    {
        place(info.ClickBtn, info.point->Pos() + Vec3(0, ButtonHeight + info.bob, 0));
        info.ClickBtn->SetActive(!GuideMgr::GetInstance().IsGuide());
    }
}
