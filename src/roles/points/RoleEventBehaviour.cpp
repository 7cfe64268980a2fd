/*
 * Binds a place's settings to named fields, notes where it stands, and answers whether it is
 * staffed and can be used. The furniture it depends on is looked up by name when first asked
 * about, not on creation, and the result is kept in mutable fields, so that later questions need
 * no new search.
 */
#include "roles/points/RoleEventBehaviour.h"

#include "core/CSUtils.h"
#include "data/DepartmentConfig.h"
#include "hospital/GameMgr.h"
#include "hospital/departments/DepartmentDataMgr.h"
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

bool RoleEventBehaviour::IsStaffed(DepartmentType department) const
{
    // The place's number is matched with the type in the nurse's staff row, not with her ID. A
    // nurse without a row is passed over.
    for (const int nurse : DepartmentDataMgr::GetInstance().GetDepartmentOtherNurseIDs(department))
        if (const auto* const row = Config::StaffConfig::getInstace().getCell(nurse); row && row->type == index)
            return true;
    return false;
}

bool RoleEventBehaviour::IsCanUseEvent() const
{
    // While the department is missing nothing is settled: the place counts as usable, and the next
    // call searches again.
    if (!unLockObj && !unLockObjIsGone && !unLockObjName.empty())
        if (const DepartmentTransformMono* const department = DepartmentMgr::GetInstance().GetDepartmentByType(departmentType))
        {
            unLockObj = FindUnLockObj(department->Object());
            unLockObjIsGone = !unLockObj; // a later level has another name: the place needs nothing any more
        }
    return !unLockObj || unLockObj->IsActiveSelf();
}

SceneObject* RoleEventBehaviour::FindUnLockObj(const SceneObject& department) const
{
    // The department's own object comes first, then the roots listed in ObjName, in that order. A
    // root that is not in the scene is skipped.
    if (SceneObject* const found = department.Find(unLockObjName))
        return found;
    const DepartmentMgr& departments = DepartmentMgr::GetInstance();
    for (const std::string& path : CSUtils::Str2StringArray(departments.GetDepartmentSceneInfoCell(departmentType)->ObjName, ','))
        if (const SceneObject* const root = GameMgr::GetInstance().SceneObj()->Find(path))
            if (SceneObject* const found = root->Find(unLockObjName))
                return found;
    return nullptr;
}
