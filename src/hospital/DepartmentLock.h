// Lies over a department that is not open: a word on the floor, and a padlock that hops as soon as the player can pay.
#pragma once

#include "base/GameEnums.h"
#include "engine/objects/SceneObject.h"

class Payload;
class SceneText;
enum class DepartmentLockType : int;

class DepartmentLock : public Component
{
public:
    DepartmentLock();
    void SetDepartmentLockType(DepartmentLockType type);

    void OnCreate() override;
    void OnFirstFrame() override;
    static void Describe(Fields<DepartmentLock>& fields) { fields("_departmentType", &DepartmentLock::_departmentType); }

private:
    void UpdateUnLockState(const Payload&);
    void OnSwitchLanguage(const Payload&);

    DepartmentType _departmentType{};
    DepartmentLockType departmentLockType;
    std::vector<Ref<SceneObject>> maskObjects;
    Ref<SceneText> textMesh;
    Ref<SceneObject> padlock;
};
