// What a player does before this process begins its game, in one of its own that ends with the game.
#pragma once

#include "engine/objects/World.h"

#include <gtest/gtest.h>

#include <sys/wait.h>
#include <unistd.h>

inline void InAnEarlierRun(const std::function<void()>& play)
{
    std::fflush(nullptr);
    const pid_t run = fork();
    if (run == 0)
    {
        EXPECT_NO_THROW(play());
        World::TellQuit();
        std::fflush(nullptr);
        std::_Exit(testing::Test::HasFailure());
    }
    int status = 0;
    waitpid(run, &status, 0);
    ASSERT_EQ(status, 0) << "the earlier run failed";
}
