// What is known of a character: who it is, where it wants to go, and what it holds.
#pragma once

#include "base/GameEnums.h"
#include "engine/objects/SceneObject.h"

#include <set>

class RoleBase;
class RoleEventBehaviour;

enum class RoleCokeStateType : int
{
    NoHave,
    Have,
    Drunk
};

class RoleData : public Component
{
public:
    virtual void Init(int configID, RoleBase& role); // kinds call it first, then say what they are

    int ConfigID = -1; // row of its table
    DepartmentType BelongDepartmentType{};
    RoleType GetRoleType() const { return roleType; }
    void SetRoleType(RoleType type) { roleType = type; }
    RoleSex GetRoleSex() const { return roleSex; }
    void SetRoleSex(RoleSex sex) { roleSex = sex; }

    // ---- Its route ----------------------------------------------------------------------------------------------------------
    std::vector<Ref<RoleEventBehaviour>> RoleEventBehaviourList;
    int Index() const { return index; }
    RoleEventBehaviour* GetCurrent() const; // none without a route
    RoleEventBehaviour* GetNext();          // goes on to it; none at the end
    bool IsEnd() const { return int(RoleEventBehaviourList.size()) == index + 1; }

    // ---- Where it stands ----------------------------------------------------------------------------------------------------
    std::set<DepartmentType> EnterDepartmentList;
    void EnterDepartment(DepartmentType department) { EnterDepartmentList.insert(department); }
    void ExitDepartment(DepartmentType department) { EnterDepartmentList.erase(department); }
    bool IsEnterDepartment() const { return !EnterDepartmentList.empty(); }

    // ---- What it holds ------------------------------------------------------------------------------------------------------
    Ref<RoleBase> ChatRole;
    Ref<RoleEventBehaviour> ToiletEventBehaviour, WashEventBehaviour, BuyCokeEventBehaviour, SeatEventBehaviour,
        TrashEventBehaviour;
    bool IsHaveSpoon = false, IsHaveSwitch = false, IsHavePhone = false, IsHaveBook = false;
    RoleCokeStateType RoleCokeState() const { return roleCokeState; }
    void SetRoleCokeState(RoleCokeStateType state);

    bool IsCureFinish = false; // its job is done

protected:
    RoleBase* roleBase = nullptr;
    int index = 0;
    RoleType roleType{};
    RoleSex roleSex = RoleSex::Null;

private:
    RoleCokeStateType roleCokeState = RoleCokeStateType::NoHave;
};
