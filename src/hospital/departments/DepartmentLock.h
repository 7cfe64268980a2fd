// Lies over a department that is not open: a word on the floor, and a padlock that hops as soon as the player can pay.
#pragma once

#include "base/GameEnums.h"
#include "engine/objects/SceneObject.h"

class Payload;
class SceneText;
enum class DepartmentLockType : int;
enum class EffectName : int;

class DepartmentLock : public Component
{
public:
    DepartmentLock();
    void Lock();
    void CanUnLock();
    void UnLock();
    void SetDepartmentLockType(::DepartmentLockType type);
    ::DepartmentLockType DepartmentLockType() const { return departmentLockType; }

    // The padlock, and the one that hops; made when somebody asks for them.
    SceneObject* UnLockObj();
    SceneObject* CanUnLockObj();
    void RecycleUnLockObj();
    void RecycleCanUnLockObj();
    float GetUnLockScale() const;

    void OnCreate() override;
    void OnFirstFrame() override;
    static void Describe(Fields<DepartmentLock>& fields) { fields("_departmentType", &DepartmentLock::_departmentType); }

private:
    void UpdateUnLockState(const Payload&);
    void OnSwitchLanguage(const Payload&);

    SceneObject* Marker(Ref<SceneObject>& marker, EffectName effect);

    DepartmentType _departmentType{};
    ::DepartmentLockType departmentLockType;
    std::vector<Ref<SceneObject>> maskObjects;
    Ref<SceneText> textMesh;
    Ref<SceneObject> unlockObj, canUnLockObj;
};
