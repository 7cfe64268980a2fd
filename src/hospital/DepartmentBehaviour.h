// The place of a department that can be tapped.
#pragma once

#include "base/GameEnums.h"
#include "engine/objects/SceneObject.h"

class DepartmentBehaviour : public Component
{
public:
    DepartmentType GetDepartmentType() const { return _departmentType; }
    static void Describe(Fields<DepartmentBehaviour>& fields) { fields("_departmentType", &DepartmentBehaviour::_departmentType); }

private:
    DepartmentType _departmentType{};
};
