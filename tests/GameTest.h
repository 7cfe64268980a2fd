// Every test of the game plays with a data folder of its own.
#pragma once

#include "EngineTest.h"
#include "NewFolder.h"

#include "core/GameDefine.h"
#include "engine/device/Device.h"

#include <stdexcept>

class GameTest : public EngineTest
{
protected:
    GameTest()
    {
        static bool hasBegun = false;
        if (std::exchange(hasBegun, true))
            throw std::logic_error("the game's managers live as long as the process: run each test by itself, as ctest does");
        DataFolder::Set(folder.string());
        GameDefine::EnableGuideStep = false; // every lesson is behind the player, unless a test wants a new one
    }
    ~GameTest() override { std::filesystem::remove_all(folder); }
    // In memory where there is such a place: saving waits for the disk.
    const std::filesystem::path folder = std::filesystem::exists("/dev/shm") ? NewFolder("/dev/shm") : NewFolder();
};
