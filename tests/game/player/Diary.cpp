/*
 * Copies the state of the running game into a record that outlives it, and holds a restarted game
 * against that record. Keep is called again and again during a sitting and once more at its end;
 * ExpectNothingLost, called after the next start, compares with that last entry. Upgrades are
 * counted afresh from the furniture tables both times, so the two figures can be compared
 * directly.
 */
#include "game/player/Diary.h"

#include "game/player/Screen.h"

#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/FurnitureConfigDataMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/HistoryMgr.h"
#include "tutorial/GuideMgr.h"

#include <gtest/gtest.h>

#include <malloc.h>

#include <iomanip>

namespace
{
double MegabytesInUse()
{
    const struct mallinfo2 heap = mallinfo2();
    return double(heap.uordblks + heap.hblkhd) / (1 << 20);
}

int CountUpgradesLeft()
{
    // Adds up the levels still missing: a type at level 2 of 5 counts 3. Each upgrade therefore
    // changes the sum, whichever room it is in.
    const auto& furniture = FurnitureConfigDataMgr::GetInstance();
    int left = 0;
    for (const DepartmentType room : Screen::Rooms())
        if (room != DepartmentType::GuardRoom) // never sold
            for (const int type : furniture.FurnitureConfigAllTypes(room))
                left += furniture.GetDepartmentFurnitureMaxLevel(room, type) -
                        DepartmentDataMgr::GetInstance().GetDepartmentFurnitureTypeLevel(room, type);
    return left;
}
} // namespace

std::string AsTime(double seconds)
{
    std::ostringstream text;
    text << int(seconds / Hour) << ':' << std::setw(2) << std::setfill('0') << int(seconds / Minute) % 60;
    return text.str();
}

void Diary::Keep(double now)
{
    PlayerMgr& player = PlayerMgr::GetInstance();
    played = now;
    leftAt = Clock::Now();
    level = player.GetData().playerLv;
    gold = player.Gold();
    diamonds = player.Diamond();
    // The exchange stores the new count and hands back the old, so the time moves only when the
    // count has changed.
    if (const int count = HistoryMgr::GetInstance().GetTotalCurePatientsCount(); std::exchange(cures, count) != count)
        lastCure = now;
    if (const int count = CountUpgradesLeft(); std::exchange(upgradesLeft, count) != count)
        lastUpgrade = now;
    if (GuideMgr::GetInstance().IsGuide())
        lastLesson = now;
    // Only the first sight of a room without its padlock is written down; later entries leave that
    // time alone.
    for (const DepartmentType room : Screen::Rooms())
        if (!OpenedAt(room) && !Screen::HasPadlock(room))
            openedAt[size_t(room)] = now;
    // Counted a minute early, so that a life of exactly one hour still gets its first figure: from
    // 3540 seconds on, hour is 1. A slot once filled is not measured again.
    if (const auto hour = size_t((now + Minute) / Hour); hour < megabytes.size() && !megabytes[hour])
        megabytes[hour] = MegabytesInUse();
}

void Diary::ExpectNothingLost() const
{
    // Level, gold and diamonds may have grown since the last entry but not shrunk; cures and
    // upgrades must match exactly.
    PlayerMgr& player = PlayerMgr::GetInstance();
    EXPECT_GE(player.GetData().playerLv, level);
    EXPECT_GE(player.Gold(), gold);
    EXPECT_GE(player.Diamond(), diamonds);
    EXPECT_EQ(HistoryMgr::GetInstance().GetTotalCurePatientsCount(), cures);
    EXPECT_EQ(CountUpgradesLeft(), upgradesLeft);
    for (const DepartmentType room : Screen::Rooms())
        EXPECT_FALSE(OpenedAt(room) && Screen::HasPadlock(room)) << NameOf(room) << " is locked again";
}

std::ostream& operator<<(std::ostream& out, const Diary& diary)
{
    out << "played " << AsTime(diary.played) << ", level " << diary.level << ", " << diary.cures << " cured, " << diary.gold
        << " gold, " << diary.diamonds << " diamonds, last lesson " << AsTime(diary.lastLesson) << ", last upgrade "
        << AsTime(diary.lastUpgrade) << ", " << diary.upgradesLeft << " left\n  deeds:";
    for (const auto& [deed, name] : MembersOf(Deed()))
        out << ' ' << name << ' ' << diary.Count(deed);
    out << "\n  rooms:";
    for (const auto& [room, name] : MembersOf(DepartmentType()))
        if (diary.OpenedAt(room))
            out << ' ' << name << ' ' << AsTime(diary.OpenedAt(room));
    out << "\n  megabytes by the hour:";
    // Slot 0, filled at the very start, is left out, and the list ends at the first hour without a
    // figure.
    for (size_t hour = 1; hour < diary.megabytes.size() && diary.megabytes[hour]; ++hour)
        out << ' ' << std::round(diary.megabytes[hour] * 10) / 10;
    return out;
}
