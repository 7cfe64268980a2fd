/*
 * Gives a member of the staff its table row, energy and plate, and passes calls for work or rest
 * on to its AI. RegisterComponent fills the two pointers that the other methods use unchecked, so
 * it has to run before them. The row decides which calls concern the member, and without one its
 * slot counts as 0.
 */
#include "staff/Nurse.h"

#include "core/CSUtils.h"
#include "hospital/departments/PowerUpMgr.h"
#include "roles/points/RoleEventBehaviour.h"
#include "staff/NurseAI.h"

#include <cmath>

void NurseData::Init(int configID, RoleBase& role)
{
    RoleData::Init(configID, role);
    StaffCell = Config::StaffConfig::getInstace().getCell(configID);
    if (StaffCell)
    {
        roleType = RoleType(StaffCell->roletype);
        roleSex = RoleSex(StaffCell->sexType);
    }
    IsHaveFood = false;
    ResetPhysical();
}

void NurseData::ResetPhysical()
{
    const float bonus = PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::Lounge, PowerUpType::AddStaffPhysical);
    // The lounge's bonus is rounded up, so 4.2 adds 5 to the roll.
    Physical = CSUtils::RandomInt(100, 200) + int(std::ceil(bonus));
}

void NurseNavMeshAgent::Init()
{
    RoleNavMeshAgent::Init();
    SetRoleController();
}

void Nurse::Init(int id, int configID, DepartmentType departmentType)
{
    RoleBase::Init(id, configID);
    nurseData->BelongDepartmentType = departmentType;
}

void Nurse::RegisterComponent()
{
    nurseAi = &Register<NurseAI>(roleAi);
    nurseData = &Register<NurseData>(roleData);
    Register<NurseNavMeshAgent>(roleNavMeshAgent);
    RoleBase::RegisterComponent();
}

void Nurse::Recycle()
{
    ShowFood(false);
    RoleBase::Recycle();
}

void Nurse::Rest()
{
    nurseAi->Rest();
}

void Nurse::CallWork(int index)
{
    if (index < 0 || index == Type())
        nurseAi->CallWork();
}

bool Nurse::IsWorking() const
{
    return nurseAi->IsWorking();
}

int Nurse::Type() const
{
    return nurseData->StaffCell ? nurseData->StaffCell->type : 0;
}

constexpr const char* PlateProp = "PanZi_R";

SceneObject* Nurse::FoodObj()
{
    if (!foodObj && Prop(foodObj, PlateProp))
        foodObj->SetLocalScale(Vec3(0.5f));
    return foodObj.Get();
}

void Nurse::ShowFood(bool show)
{
    nurseData->IsHaveFood = show;
    // Hiding stops at the left of the &&, so no plate is made just to be hidden.
    ShowProp(foodObj, PlateProp, show && FoodObj());
}
