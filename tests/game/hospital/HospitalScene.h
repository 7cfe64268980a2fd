// The whole hospital, as it stands when the game has started.
#pragma once

#include "GameTest.h"

#include "app/plan/HospitalPlan.h"
#include "core/GameEvent.h"
#include "engine/animation/Model.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/FurnitureConfigDataMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/HistoryMgr.h"
#include "roles/RoleMgr.h"

// Language, screen size and scene registration are settled in the constructor, but nothing is
// loaded until a test calls Start().
class HospitalScene : public GameTest
{
protected:
    HospitalScene()
    {
        Device::SetLanguage("en");
        Device::SetScreenSize({720, 1280});
        RegisterHospitalScene();
    }
    void Start()
    {
        Scenes::Load("test02");
        // The frames run before the lookup, so scene is taken from a world that has already been
        // updated.
        Frames(3);
        scene = World::Find("scene1");
    }
    // False for a path that does not exist as well as for an inactive object. Needs Start() first,
    // as scene is null until then.
    bool IsSeen(const std::string& path) const
    {
        const SceneObject* const object = scene->Find(path);
        return object && object->IsActive();
    }
    SceneObject* scene = nullptr;
    PlayerMgr& player = PlayerMgr::GetInstance();
    DepartmentMgr& departments = DepartmentMgr::GetInstance();
    DepartmentDataMgr& records = DepartmentDataMgr::GetInstance();
};
