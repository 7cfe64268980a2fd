// A hospital without walls: every department with all its furniture, as the records need it.
#pragma once

#include "GameTest.h"

#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/FurnitureConfigDataMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/HistoryMgr.h"

class HospitalTest : public GameTest
{
protected:
    // The members below are initialised before this body runs, so it can already use departments
    // and furniture.
    HospitalTest()
    {
        // Called only so that the instance exists before the records are set up.
        HistoryMgr::GetInstance();
        for (const auto& [key, row] : Config::SceneInfoConfig::getInstace().AllData)
        {
            const auto department = DepartmentType(row.department);
            SceneObject& root = World::Create(row.ObjName);
            // Each furniture type is represented by its first-level model, hung under the root of
            // its department.
            for (const int type : furniture.FurnitureConfigAllTypes(department))
                World::Create(furniture.GetDepartmentFurnitureLevelupCell(department, type, 1)->model).SetParent(&root);
            departments.AddDepartmentTransform(department, root);
        }
        // Runs after the loop, when every department has its transform; the records come first,
        // then the devices.
        departments.InitHospitalData();
        departments.InitDepartmentDeviceInfo();
    }
    PlayerMgr& player = PlayerMgr::GetInstance();
    DepartmentDataMgr& departments = DepartmentDataMgr::GetInstance();
    const FurnitureConfigDataMgr& furniture = FurnitureConfigDataMgr::GetInstance();
};
