// Whoever walks, drives or floats through the hospital.
#pragma once

#include "base/GameEnums.h"
#include "engine/objects/SceneObject.h"

#include <set>

class RoleData : public Component
{
public:
    int ConfigID = -1; // row of its table
    DepartmentType BelongDepartmentType{};
    std::set<DepartmentType> EnterDepartmentList; // the departments in which it stands
    RoleType GetRoleType() const { return roleType; }
    void SetRoleType(RoleType type) { roleType = type; }

private:
    RoleType roleType{};
};

class RoleBase : public Component
{
public:
    void Init(int roleID, int configID); // begins a new life, on an object that may have had others
    int GetID() const { return ID; }     // never used again
    virtual RoleData* GetRoleData() const { return Get<RoleData>(); }
    virtual void ClickRole() {}

    void EnterDepartment(DepartmentType department) { GetRoleData()->EnterDepartmentList.insert(department); }
    void ExitDepartment(DepartmentType department) { GetRoleData()->EnterDepartmentList.erase(department); }
    bool IsEnterDepartment() const { return !GetRoleData()->EnterDepartmentList.empty(); }

private:
    int ID = -1;
};
