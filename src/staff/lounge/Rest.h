// The lounge: a tired member of the staff sleeps, plays or sits at a computer there, and comes back with new energy.
#pragma once

#include "core/Singleton.h"
#include "roles/Activity.h"
#include "staff/NurseStates.h"

class RestMgr : public Singleton<RestMgr>
{
public:
    void Init() override {}
    void AddRoleEventBehaviour(RoleEventBehaviour& point); // ignores what is no part of the lounge

    bool IsCanRest() const; // the lounge is open and has room
    int GetUseingCount() const;
    RoleEventBehaviour* GetRestEvent(); // takes a spot by chance; none without room, or without luck
    void RecycleRestEvent(RoleEventBehaviour* point);

private:
    using Spots = std::vector<Ref<RoleEventBehaviour>>;
    bool IsHaveCanRestEventBehaviour() const;

    OrderedMap<SceneEventType, Spots> restBehavioursDic, useingRestBehavioursDic; // free, in use
};

class Staff_RestState : public Activity<NurseAI>
{
public:
    explicit Staff_RestState(NurseAI& ai);
    void Enter() override;
    void Exit() override;
};
