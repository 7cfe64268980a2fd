// A piece of furniture as it stands in the scene.
#pragma once

#include "base/GameEnums.h"
#include "engine/objects/SceneObject.h"

struct DepartmentDeviceData
{
    Ref<SceneObject> _deviceObj;
    int _type;      // of the furniture, within its department
    int _level = 1; // that is shown
    DepartmentType _departmentType;
};
