// Everybody who works in the hospital is a nurse at heart: with a place to work, a row in the staff table and energy to spend.
#pragma once

#include "data/StaffConfig.h"
#include "roles/RoleBase.h"
#include "roles/RoleData.h"
#include "roles/RoleNavMeshAgent.h"

class NurseAI;
class RoleEventBehaviour;

class NurseData : public RoleData
{
public:
    void Init(int configID, RoleBase& role) override;
    void ResetPhysical(); // well rested

    const Config::StaffCell* StaffCell = nullptr; // none for the cure doctor
    int Physical = 0;                             // energy; without a lounge it falls below 0
    Ref<RoleEventBehaviour> MoveTargetEventBehaviour;
    Ref<RoleEventBehaviour> RestEventBehaviour; // the spot in the lounge, while it is held
    bool IsHaveFood = false;
};

class NurseNavMeshAgent : public RoleNavMeshAgent
{
public:
    void Init() override;
};

class Nurse : public RoleBase
{
public:
    using RoleBase::Init;
    virtual void Init(int id, int configID, DepartmentType departmentType);
    void RegisterComponent() override; // a kind registers its own components first: they are found here
    void Recycle() override;
    void Rest(); // leaves the hospital for good

    virtual void CallWork(int index); // somebody waits for the member with this slot; below 0: for anybody
    bool IsWorking() const;
    int Type() const; // its slot in the department, from 1: the number of its desk, counter, bed or stove; 0 without a row

    SceneObject* FoodObj(); // a plate in the right hand, made at its first use
    void ShowFood(bool show);

    NurseData* GetNurseData() const { return nurseData; }
    NurseAI* GetNurseAI() const { return nurseAi; }

private:
    Ref<SceneObject> foodObj;
    NurseData* nurseData = nullptr;
    NurseAI* nurseAi = nullptr;
};
