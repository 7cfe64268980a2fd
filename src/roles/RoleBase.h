// Whoever walks, drives or floats through the hospital.
#pragma once

#include "base/GameEnums.h"
#include "engine/objects/SceneObject.h"

class RoleData : public Component
{
public:
    int RoleID = -1;   // never used again
    int ConfigID = -1; // row of its table
    DepartmentType BelongDepartmentType{};
    RoleType GetRoleType() const { return roleType; }
    void SetRoleType(RoleType type) { roleType = type; }

private:
    RoleType roleType{};
};

class RoleBase : public Component
{
public:
    virtual RoleData* GetRoleData() const { return Get<RoleData>(); }
    virtual void ClickRole() {}
};
