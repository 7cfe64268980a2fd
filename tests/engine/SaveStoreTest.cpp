/*
 * Checks that a save survives refusal, missing rights, a failing disk, writing in the background
 * and a killed process. Each test has a new folder of its own, removed at the end. The tests write
 * texts under one name and then ask which of them comes back and how many refused files were put
 * aside.
 */
#include "EngineTest.h"
#include "NewFolder.h"

#include "engine/device/Device.h"
#include "engine/device/SaveBehind.h"
#include "engine/time/Waiting.h"

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>

class SaveStoreTest : public EngineTest
{
protected:
    SaveStoreTest() { DataFolder::Set(folder.string()); }
    ~SaveStoreTest() override { std::filesystem::remove_all(folder); }
    // Load offers a text and the function accepts or refuses it; after a refusal the save before
    // it is offered, if there is one.
    static bool Finds(const std::string& wanted) // and refuses any other text
    {
        bool found = false;
        SaveStore::Load("game", [&](const std::string& text) { return found = text == wanted; });
        return found;
    }
    int Kept() const
    {
        int kept = 0;
        for (const auto& file : std::filesystem::directory_iterator(folder))
            kept += file.path().string().find("refused") != std::string::npos;
        return kept;
    }
    const std::filesystem::path folder = NewFolder();
};

TEST_F(SaveStoreTest, ARefusedSaveIsKeptAndTheOneBeforeComesBack)
{
    EXPECT_EQ(SaveStore::Read("game"), "");
    EXPECT_TRUE(SaveStore::Write("game", "one"));
    EXPECT_TRUE(SaveStore::Write("game", "two"));
    EXPECT_TRUE(Finds("one"));
    EXPECT_EQ(SaveStore::Read("game"), "one");
    EXPECT_FALSE(Finds("nothing before that"));
    EXPECT_FALSE(SaveStore::Has("game"));
    // "two" was refused in the first search and "one" in the second, and both files are still
    // there.
    EXPECT_EQ(Kept(), 2);
}

TEST_F(SaveStoreTest, WhatCannotBeReadOrMovedIsNeverWrittenOver)
{
    using enum std::filesystem::perms;
    const uid_t user = geteuid(), player = user == 0 ? 65534 : user; // the administrator may do everything
    // The folder must change hands first, as the right to give it away is gone once the user is
    // changed.
    ASSERT_TRUE(chown(folder.c_str(), player, gid_t(-1)) == 0 && seteuid(player) == 0);
    SaveStore::Write("game", "good");
    SaveStore::Write("game", "cut");
    // Without the right to write, files in the folder can be read but not renamed. "cut" is
    // refused yet cannot be put aside, so the next write must fail and not replace it.
    std::filesystem::permissions(folder, owner_read | owner_exec);
    EXPECT_TRUE(Finds("good"));
    ExpectErrors(1);
    EXPECT_FALSE(SaveStore::Write("game", "newer"));
    std::filesystem::permissions(folder, owner_all);
    EXPECT_TRUE(SaveStore::Write("game", "newer"));
    EXPECT_EQ(Kept(), 1);

    for (const char* name : {"game.json", "game.before.json"})
        std::filesystem::permissions(folder / name, none);
    EXPECT_FALSE(Finds("newer"));
    EXPECT_TRUE(SaveStore::Write("game", "a new game"));
    // Neither file could be read, so both were put aside before the new game was written: 1 + 2 =
    // 3.
    EXPECT_EQ(Kept(), 3);
    ASSERT_EQ(seteuid(user), 0);
}

TEST_F(SaveStoreTest, WhatIsWrittenBehindKeepsItsTurnAndTellsHowItWent)
{
    Waiting::isPretended = true;
    std::vector<bool> told;
    const auto tell = [&](bool worked) { told.push_back(worked); };
    SaveBehind::Write("game", std::string(1 << 22, 'x'), tell); // takes its time
    EXPECT_TRUE(told.empty());
    // Has to wait for the 4 MiB still being written, or those would land on top of the newer text.
    EXPECT_TRUE(SaveStore::Write("game", "later"));
    EXPECT_EQ(SaveStore::Read("game"), "later");
    SaveBehind::Write("game", "last", tell);
    EXPECT_TRUE(Finds("last"));

    std::filesystem::create_directories(folder / "game.json.new"); // stands for a disk that refuses
    ExpectErrors(1);
    SaveBehind::Write("game", "lost", tell);
    // The results are told during frames, in the order of the writes.
    while (told.size() < 3)
        Frames(1);
    EXPECT_EQ(told, std::vector({true, true, false}));
    EXPECT_EQ(SaveStore::Read("game"), "last");

    ExpectErrors(1);
    std::filesystem::create_directories(folder / "game.json.new");
    SaveBehind::Write("game", "lost at the end", tell);
    // No frame follows any more, so quitting itself must finish the write and tell its result.
    World::TellQuit();
    EXPECT_EQ(told, std::vector({true, true, false, false}));
}

TEST_F(SaveStoreTest, AFullDiskLeavesTheOldSave)
{
    EXPECT_TRUE(SaveStore::Write("game", "old"));
    std::filesystem::create_directories(folder / "game.json.new"); // stands for a disk that refuses
    ExpectErrors(1);
    EXPECT_FALSE(SaveStore::Write("game", "new"));
    EXPECT_EQ(SaveStore::Read("game"), "old");
}

TEST_F(SaveStoreTest, KilledAtAnyMomentLeavesAWholeSave)
{
    // Different letters and lengths make a cut or mixed file easy to recognise.
    const std::string even(20000, 'a'), odd(30000, 'b');
    SaveStore::Write("game", even);
    for (int round = 0; round < 20; ++round)
    {
        const pid_t writer = fork();
        if (writer == 0)
            for (int i = 0;; ++i)
                SaveStore::Write("game", i % 2 ? odd : even);
        // The moment of the kill moves from 500 to 8043 microseconds over the 20 rounds, to hit
        // different steps of a write.
        usleep(useconds_t(500 + round * 397));
        kill(writer, SIGKILL);
        // Waits until the writer is really gone, so that nothing is written while the save is
        // read.
        waitpid(writer, nullptr, 0);
        const std::string read = SaveStore::Read("game");
        ASSERT_TRUE(read == even || read == odd) << read.size();
    }
}
