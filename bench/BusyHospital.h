// The whole hospital, and eighty people more than usual, all of them in view at first.
#pragma once

#include "../tests/Crowd.h"

#include "app/plan/HospitalPlan.h"
#include "engine/device/Device.h"

#include <filesystem>

inline void OpenBusyHospital()
{
    static bool isOpen = false;
    if (std::exchange(isOpen, true))
        return;
    DataFolder::Set((std::filesystem::temp_directory_path() / "sunny-ward-bench").string());
    Device::SetScreenSize({720, 1280});
    RegisterHospitalScene();
    Scenes::Load("test02");
    while (Scenes::ActiveName() != "test02") // prepared in the background
        World::Frame();
    World::Frame();
    InviteCrowd(80, {{0, 0, 10}, {14, 0, 24}});
}
