// The game as a whole: how it starts and how long it runs.
#pragma once

#include "engine/time/Clock.h"

#include <cstdint>
#include <optional>
#include <string>

struct GameOptions
{
    bool headless = false, verbose = false;
    std::optional<double> seconds; // of play; else until somebody ends it
    int speed = 1;                 // above 1 all clocks step in a window too, at most so often for each picture
    Ticks date = 0;                // of the wall clock at the start; 0: now
    std::optional<uint64_t> seed;
    std::string language, dataFolder, picture;
    int width = 720, height = 1280;
    bool hasSize = false; // else a window shrinks to fit its display
};

// Throws std::invalid_argument for what it does not understand.
GameOptions ReadOptions(int count, char** words);

void StartGame(const GameOptions& options); // loads the first scene; the first frame wakes it
int RunGame(const GameOptions& options);    // the whole life of the process; returns its exit code
