#include "EngineTest.h"

#include "engine/device/Device.h"

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>

class SaveStoreTest : public EngineTest
{
protected:
    SaveStoreTest() { DataFolder::Set(folder.string()); }
    ~SaveStoreTest() override { std::filesystem::remove_all(folder); }
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / ("saves-" + std::to_string(getpid()));
};

TEST_F(SaveStoreTest, ARefusedSaveIsKeptAndTheOneBeforeComesBack)
{
    EXPECT_EQ(SaveStore::Read("game"), "");
    EXPECT_TRUE(SaveStore::Write("game", "one"));
    EXPECT_TRUE(SaveStore::Write("game", "two"));
    EXPECT_TRUE(SaveStore::PutAside("game"));
    EXPECT_EQ(SaveStore::Read("game"), "one");
    EXPECT_FALSE(SaveStore::PutAside("game")); // nothing before that
    EXPECT_FALSE(SaveStore::Has("game"));
    int kept = 0;
    for (const auto& file : std::filesystem::directory_iterator(folder))
        kept += file.path().string().find("refused") != std::string::npos;
    EXPECT_EQ(kept, 2);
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
    const std::string even(20000, 'a'), odd(30000, 'b');
    SaveStore::Write("game", even);
    for (int round = 0; round < 20; ++round)
    {
        const pid_t writer = fork();
        if (writer == 0)
            for (int i = 0;; ++i)
                SaveStore::Write("game", i % 2 ? odd : even);
        usleep(useconds_t(500 + round * 397));
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        const std::string read = SaveStore::Read("game");
        ASSERT_TRUE(read == even || read == odd) << read.size();
    }
}
