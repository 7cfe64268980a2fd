// What hangs over heads and machines. So far these are the button over a broken machine and the ring that shows its repair.
#pragma once

#include "base/GameEnums.h"
#include "core/Singleton.h"
#include "engine/time/Tween.h"

#include <string>

class Image;
class RoleEventBehaviour;

class RoleTitleMgr : public Singleton<RoleTitleMgr>
{
public:
    void Init() override;
    void Clear() {}

    void AddFixDeviceClick(RoleEventBehaviour& point); // one for each point
    void RemoveFixDeviceClickList(DepartmentType department);
    Image* AddFixDepartmentTime(SceneObject& device); // the ring's picture, to be filled; the one that is there already
    void RemoveFixDepartmentTime(const SceneObject& device);

private:
    struct TitleBtnInfo
    {
        Ref<RoleEventBehaviour> point;
        Ref<SceneObject> ClickBtn;
        Tween BtnTween;
        float bob = 0;
    };
    struct Ring
    {
        Ref<SceneObject> device, widget;
    };
    SceneObject* Take(const std::string& path) const;
    void OnClickRepair();
    void PlaceAll();

    Ref<SceneObject> uiRoleTitle;
    OrderedMap<DepartmentType, TitleBtnInfo> fixDeviceClickList;
    OrderedMap<uint64_t, Ring> fixDepartmentList; // by the device's number
    double LastClickTime = 0;
};
