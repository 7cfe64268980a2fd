// The whole game from its first tap on, played by code. For longer runs, and to play a fault again:
//     PLAYER_SEED=7 PLAYER_HOURS=24 build/play/test-game --gtest_filter=WholeGame.IsPlayedForHours

#include "game/player/CodedPlayer.h"

#include "core/GameDefine.h"

#include <algorithm>

namespace
{
#if defined(__OPTIMIZE__) && !defined(__SANITIZE_ADDRESS__)
constexpr bool IsQuickBuild = true;
#else
constexpr bool IsQuickBuild = false;
#endif

double Setting(const char* name, double otherwise)
{
    const char* const value = std::getenv(name);
    return value ? std::stod(value) : otherwise;
}
} // namespace

class WholeGame : public CodedPlayer
{
protected:
    const Diary& PlayAs(Manner usual)
    {
        constexpr double ShortWhile = 0.15;
        usual.seed = uint64_t(Setting("PLAYER_SEED", double(usual.seed)));
        usual.hours = Setting("PLAYER_HOURS", IsQuickBuild ? usual.hours : ShortWhile);
        const Diary& lived = Live(usual);
        std::cout << "seed " << usual.seed << ": " << lived << std::endl;
        return lived;
    }
};

TEST_F(WholeGame, IsPlayedForHours)
{
    const Diary& lived = PlayAs({.seed = 1, .hours = 3, .quitsUntil = 0.25});
    if (lived.played < 2 * Hour)
        return;
    for (const auto& [deed, name] : MembersOf(Deed()))
        EXPECT_EQ(lived.Count(deed) > 0, deed != Deed::Fumbled) << name;
    for (const DepartmentType room : {DepartmentType::Casualty, DepartmentType::Frog, DepartmentType::Pharmacy})
        EXPECT_GT(lived.OpenedAt(room), 0) << NameOf(room) << " is out of reach";
}

TEST_F(WholeGame, IsPlayedInManySittings)
{
    PlayAs({.seed = 2, .hours = 2, .quitsUntil = INFINITY});
}

TEST_F(WholeGame, BearsAClumsyPlayer)
{
    PlayAs({.seed = 3, .hours = 2, .quitsUntil = 0.5, .isClumsy = true});
}

// So that every fault can be played again.
TEST_F(WholeGame, TheSameSeedDateAndInputGiveTheSameSave)
{
    const auto savedGame = [this]
    {
        PlayAs({.seed = 4, .hours = 0.75, .quitsUntil = 0.1, .isClumsy = true});
        return SaveStore::Read(GameDefine::PlayerDataSaveName);
    };
    const std::string first = savedGame();

    // Holes in the heap, so that whatever goes by addresses comes in another order.
    std::mt19937 chance;
    std::vector<std::string> litter(100'000);
    for (std::string& piece : litter)
        piece.resize(chance() % 600);
    std::ranges::shuffle(litter, chance);
    litter.resize(litter.size() / 2);

    EXPECT_NE(first, "");
    EXPECT_EQ(savedGame(), first);
}
