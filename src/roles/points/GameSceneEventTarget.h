// Knows all places where somebody stands, sits, waits or works. Nobody waits yet.
#pragma once

#include "core/Singleton.h"
#include "roles/points/RoleEventBehaviour.h"

#include <vector>

class GameSceneEventTarget : public SingletonMono<GameSceneEventTarget>
{
public:
    using Points = std::vector<Ref<RoleEventBehaviour>>; // in the order of the scene

    void OnCreate() override;
    Points* GetSceneEventPos(SceneEventType type) { return sceneEventTarget.Find(type); } // none of that kind: none
    // One that can be used, unless ten tries find none. An only one is given whatever its state.
    RoleEventBehaviour* GetRandomSceneEventPos(
        SceneEventType type, const RoleEventBehaviour* exclude = nullptr, bool ignoreIsCan = false);

    RoleEventBehaviour* GetDepartmentNursEvent(DepartmentType department, int index) const; // an only one serves every index
    RoleEventBehaviour* GetDepartmentDoctorEvent(DepartmentType department) const;
    RoleEventBehaviour* GetDepartmentCureDoctorEvent(DepartmentType department) const;
    Points GetDepartmentFixEventBehaviours(DepartmentType department) const;
    Points GetDepartmentErrorEffectEventBehaviours(DepartmentType department) const;

    bool HaveParking() const { return false; }
    int QueueLength(const RoleEventBehaviour*) const { return 0; }
    int WaitQueueLength(DepartmentType) const { return 0; } // at the department's first desk

private:
    Points Of(SceneEventType type, DepartmentType department) const;
    OrderedMap<SceneEventType, Points> sceneEventTarget;
};
