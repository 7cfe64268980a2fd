#include "roles/RoleBase.h"

#include "roles/RoleAnimator.h"

void RoleBase::Init(int roleID, int configID)
{
    ID = roleID;
    SceneObject& object = Object();
    object.SetLocalScale(Vec3(2));
    object.SetName("role" + std::to_string(ID));
    object.SetLayer(Layers::Named("Role"), true);
    object.SetActive(true);
    auto& data = GetOrAdd<RoleData>();
    data.ConfigID = configID;
    data.EnterDepartmentList.clear();
    GetOrAdd<RoleAnimator>().SetStage(RoleAnimatorState::Ani_Idle);
}
