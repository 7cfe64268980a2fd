// The space of a department: the player taps it, and everybody in it is told where they are.
#pragma once

#include "base/GameEnums.h"
#include "engine/physics/Physics.h"

class DepartmentBehaviour : public Component
{
public:
    DepartmentType GetDepartmentType() const { return _departmentType; }
    Collider* DepartmentClickBox() const { return box.Get(); }

    void OnCreate() override;
    void OnTriggerEnter(SceneObject& other) override;
    void OnTriggerExit(SceneObject& other) override;
    static void Describe(Fields<DepartmentBehaviour>& fields)
    {
        fields("_departmentType", &DepartmentBehaviour::_departmentType);
    }

private:
    Ref<Collider> box;
    DepartmentType _departmentType{};
};
