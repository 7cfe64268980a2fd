#include "roles/points/GameSceneEventTarget.h"

#include "core/CSUtils.h"

static const NamedComponent<GameSceneEventTarget> gameSceneEventTarget("GameSceneEventTarget");

void GameSceneEventTarget::OnCreate()
{
    SingletonMono::OnCreate();
    for (RoleEventBehaviour* point : Object().AllBelow<RoleEventBehaviour>(false))
        if (point->GetSceneEventType() != SceneEventType::wait) // those belong to their desk
            sceneEventTarget[point->GetSceneEventType()].push_back(point);
}

RoleEventBehaviour* GameSceneEventTarget::GetRandomSceneEventPos(
    SceneEventType type, const RoleEventBehaviour* exclude, bool ignoreIsCan)
{
    const Points* const points = GetSceneEventPos(type);
    if (!points)
        return nullptr;
    if (points->size() == 1)
        return points->front().Get();
    RoleEventBehaviour* picked = nullptr;
    for (int tries = 0; tries < 10; ++tries)
    {
        picked = CSUtils::RandomListItem(*points).Get();
        if (picked != exclude && (ignoreIsCan || picked->IsCanUseEvent()))
            break;
    }
    return picked;
}

GameSceneEventTarget::Points GameSceneEventTarget::Of(SceneEventType type, DepartmentType department) const
{
    const Points* const all = sceneEventTarget.Find(type);
    Points own = all ? *all : Points();
    std::erase_if(own, [=](const auto& point) { return point->GetDepartmentType() != department; });
    return own;
}

RoleEventBehaviour* GameSceneEventTarget::GetDepartmentNursEvent(DepartmentType department, int index) const
{
    const Points points = Of(SceneEventType::NurseIdle, department);
    if (points.size() == 1)
        return points.front().Get();
    RoleEventBehaviour* found = nullptr;
    for (const auto& point : points)
        if (point->Index() == index)
            found = point.Get();
    return found;
}

RoleEventBehaviour* GameSceneEventTarget::GetDepartmentDoctorEvent(DepartmentType department) const
{
    const Points points = Of(SceneEventType::DoctorSit, department);
    return points.empty() ? nullptr : points.front().Get();
}

RoleEventBehaviour* GameSceneEventTarget::GetDepartmentCureDoctorEvent(DepartmentType department) const
{
    const Points points = Of(SceneEventType::CureDoctorSit, department);
    return points.empty() ? nullptr : points.front().Get();
}

GameSceneEventTarget::Points GameSceneEventTarget::GetDepartmentFixEventBehaviours(DepartmentType department) const
{
    return Of(SceneEventType::DepartmentDeviceFix, department);
}

GameSceneEventTarget::Points GameSceneEventTarget::GetDepartmentErrorEffectEventBehaviours(DepartmentType department) const
{
    return Of(SceneEventType::DepartmentErrorEffect, department);
}
