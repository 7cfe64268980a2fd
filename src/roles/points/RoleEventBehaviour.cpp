#include "roles/points/RoleEventBehaviour.h"

#include "app/GameMgr.h"
#include "core/CSUtils.h"
#include "data/DepartmentConfig.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/DepartmentTransformMono.h"

static const NamedComponent<RoleEventBehaviour> roleEventBehaviour("RoleEventBehaviour");

void RoleEventBehaviour::Describe(Fields<RoleEventBehaviour>& fields)
{
    using Point = RoleEventBehaviour;
    fields("sceneEventType", &Point::sceneEventType)("departmentType", &Point::departmentType)("roleSex", &Point::roleSex)(
        "departmentErrorEffectType", &Point::departmentErrorEffectType)("index", &Point::index)(
        "unLockObjName", &Point::unLockObjName);
}

void RoleEventBehaviour::OnCreate()
{
    pos = Object().Position();
    orientation = Object().Forward();
}

bool RoleEventBehaviour::IsCanUseEvent()
{
    if (!unLockObj && !unLockObjName.empty())
        unLockObj = FindUnLockObj(); // a later level has another name: then the place needs nothing any more
    return !unLockObj || unLockObj->IsActiveSelf();
}

SceneObject* RoleEventBehaviour::FindUnLockObj() const
{
    const DepartmentMgr& departments = DepartmentMgr::GetInstance();
    const DepartmentTransformMono* const department = departments.GetDepartmentByType(departmentType);
    if (!department)
        return nullptr;
    if (SceneObject* const found = department->Object().Find(unLockObjName))
        return found;
    for (const std::string& path : CSUtils::Str2StringArray(departments.GetDepartmentSceneInfoCell(departmentType)->ObjName, ','))
        if (const SceneObject* const root = GameMgr::GetInstance().SceneObj()->Find(path))
            if (SceneObject* const found = root->Find(unLockObjName))
                return found;
    return nullptr;
}
