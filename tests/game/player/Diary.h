// What is written down about a coded player's life. It is the tester's, who may look behind the screen: the player never reads
// it.
#pragma once

#include "base/GameEnums.h"
#include "engine/time/Clock.h"

#include <array>
#include <iosfwd>
#include <string>

// clang-format off
#define DEEDS(X) \
    X(FollowedMia, 0) X(TookCoin, 1) X(TookTrash, 2) X(PressedOverThing, 3) X(HitVisitor, 4) X(Claimed, 5) X(Bought, 6) \
    X(OpenedRoom, 7) X(TookOffer, 8) X(WatchedVideo, 9) X(Browsed, 10) X(WentAway, 11) X(Quit, 12) X(Fumbled, 13)
// clang-format on
NAMED_ENUM(Deed, DEEDS)
#undef DEEDS

constexpr double Minute = 60, Hour = 3600;
std::string AsTime(double seconds); // 1:05

// Times are seconds of play, over all sittings. It lies in memory that their processes share, and so holds no pointer.
struct Diary
{
    void Note(Deed deed) { ++deeds[size_t(deed)]; }
    int Count(Deed deed) const { return deeds[size_t(deed)]; }
    double OpenedAt(DepartmentType room) const { return int(room) > 0 ? openedAt[size_t(room)] : 0; } // 0: still locked
    void Keep(double now);          // writes down how the running game stands
    void ExpectNothingLost() const; // by a game that has just been started again

    double played = 0, lastLesson = 0, lastCure = 0, lastUpgrade = 0;
    Ticks leftAt = 0;
    int level = 0, gold = 0, diamonds = 0, cures = 0, upgradesLeft = 0;
    std::array<int, MembersOf(Deed()).size()> deeds{};
    std::array<double, size_t(DepartmentType::DeanOffice) + 1> openedAt{};
    std::array<double, 100> megabytes{}; // of the heap, in use after each hour
};

std::ostream& operator<<(std::ostream& out, const Diary& diary);
