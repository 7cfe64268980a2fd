/*
 * Registers the space of a department with DepartmentMgr, and passes entering and leaving on to
 * objects that carry a RoleBase; other objects are ignored.
 */
#include "hospital/departments/DepartmentBehaviour.h"

#include "hospital/departments/DepartmentMgr.h"
#include "roles/RoleBase.h"

static const NamedComponent<DepartmentBehaviour> departmentBehaviour("DepartmentBehaviour");

void DepartmentBehaviour::OnCreate()
{
    // Fetched before registering, so that DepartmentClickBox already answers when DepartmentMgr
    // gets to know this object.
    box = Get<Collider>();
    DepartmentMgr::GetInstance().RegisterDepartmentBehaviour(_departmentType, *this);
}

void DepartmentBehaviour::OnTriggerEnter(SceneObject& other)
{
    if (auto* const role = other.Get<RoleBase>())
        role->EnterDepartment(_departmentType);
}

void DepartmentBehaviour::OnTriggerExit(SceneObject& other)
{
    if (auto* const role = other.Get<RoleBase>())
        role->ExitDepartment(_departmentType);
}
