// Every test of the game plays with a data folder of its own.
#pragma once

#include "EngineTest.h"

#include "engine/device/Device.h"

#include <unistd.h>

#include <filesystem>

class GameTest : public EngineTest
{
protected:
    GameTest() { DataFolder::Set(folder.string()); }
    ~GameTest() override { std::filesystem::remove_all(folder); }
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / ("game-" + std::to_string(getpid()));
};
