// The player's life, sitting by sitting. What fills it stands in Habits.cpp, how that is done in Hands.cpp.
#include "game/player/CodedPlayer.h"

#include "game/EarlierRun.h"
#include "game/player/Screen.h"

#include "tutorial/GuideMgr.h"
#include "ui/UIManager.h"

#include <sys/mman.h>

namespace
{
constexpr double LongestAwayFromHospital = 10 * Minute; // in lessons and on pages
constexpr double LongestWithoutCure = 15 * Minute;
// A limit has to be exceeded, so the sixteenth visit or the sixth press in vain in a row ends the
// sitting.
constexpr int MostVisitsInVain = 15, MostPressesInVain = 5; // in a row
} // namespace

// The diary lies in a shared mapping because sittings run in processes of their own: on the
// ordinary heap, what a sitting writes would be lost with its process.
CodedPlayer::CodedPlayer()
    : diary(new (mmap(nullptr, sizeof(Diary), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) Diary)
{
    closesPages = false;
}

CodedPlayer::~CodedPlayer()
{
    // No destructor is run first; the diary holds only numbers and arrays of them, so there is
    // nothing else to release.
    munmap(diary, sizeof(Diary));
}

const Diary& CodedPlayer::Live(const Manner& as)
{
    manner = as;
    whim.seed(manner.seed);
    *diary = {.leftAt = Clock::Now()};
    std::filesystem::remove_all(folder);
    const double end = manner.hours * Hour;
    while (diary->played < end - 1 && !HasFailure())
    {
        // Short at first, so that the lessons are cut off anywhere.
        const double wanted = Between(10, float(std::min(2 * Minute + diary->played, Hour))), left = end - diary->played;
        // After 30 minutes of play a sitting may last up to 32, and never more than an hour. Once
        // quitsUntil is past, a single sitting takes all that is left.
        const double seconds = diary->played < manner.quitsUntil * Hour ? std::min(wanted, left) : left;
        const Ticks absence = AnyAbsence();
        // Drawn out here, because whatever a sitting draws from its own copy of whim does not come
        // back to the calling process.
        const uint64_t seed = whim();
        InAnEarlierRun(
            [&]
            {
                Clock::StepFromNow(diary->leftAt + absence);
                whim.seed(seed);
                Sit(seconds);
            });
    }
    return *diary;
}

void CodedPlayer::Sit(double seconds)
{
    SCOPED_TRACE("seed " + std::to_string(manner.seed) + ", in the sitting that began after " + AsTime(diary->played));
    playedBefore = diary->played;
    quitAt = playedBefore + seconds;
    Start({.seed = whim(), .isNewPlayer = true});
    if (playedBefore > 0)
        diary->ExpectNothingLost();
    rooms = Screen::Rooms();
    lastFree = Played();
    nextAbsence = Played() + Between(0, Hour / 2);
    try
    {
        // Left only by TimeIsUp, which Wait or GiveUp throws from however deep inside a deed.
        for (;;)
            Act();
    }
    catch (const TimeIsUp&)
    {
        TakePicture("player_" + std::to_string(manner.seed));
    }
    Play(0); // asks whether the game can be loaded again
    diary->Keep(Played());
    diary->Note(Deed::Quit);
}

void CodedPlayer::Wait(float seconds)
{
    constexpr int FramesBetweenEntries = 10 * Clock::FramesPerSecond, FramesBetweenFumbles = 150;
    // Even a wait of nothing plays one frame, so a turn that finds nothing to do still moves on
    // towards quitAt.
    for (int frames = std::max(int(seconds * Clock::FramesPerSecond), 1); frames > 0; --frames)
    {
        PlayUntil([] { return true; }, OneFrame);
        if (Clock::Frame() % FramesBetweenEntries == 0)
        {
            // Keep goes first, since it renews lastCure, which GiveUpIfStuck then reads.
            diary->Keep(Played());
            GiveUpIfStuck();
        }
        if (Played() >= quitAt)
            throw TimeIsUp();
        // Slips wait too and so come back here; without isFumbling one fumble could start another
        // inside itself.
        if (manner.isClumsy && !isFumbling && OneIn(FramesBetweenFumbles))
            Fumble();
    }
}

void CodedPlayer::GiveUpIfStuck()
{
    if (Played() - lastFree > LongestAwayFromHospital)
        GiveUp("there is no way back to the hospital");
    // This one is kept in the diary and runs on across sittings, whereas lastFree begins anew with
    // each.
    if (Played() - diary->lastCure > LongestWithoutCure)
        GiveUp("nobody is cured any more");
    if (visitsInVain > MostVisitsInVain)
        GiveUp("no room can be reached and tapped");
    if (pressesInVain > MostPressesInVain)
        GiveUp("what is lit does nothing");
    if (HasFailure())
        GiveUp("see above");
}

void CodedPlayer::GiveUp(const char* why)
{
    const GuideMgr& guide = GuideMgr::GetInstance();
    ADD_FAILURE() << "gave up after " << AsTime(Played()) << ": " << why << "; page \"" << Screen::TopPage() << "\", lesson "
                  << NameOf(guide.GetCurrentGuideType()) << " at " << guide.GetCurrentGuideStep()
                  << (UIManager::IsLocking() ? ", touches locked" : "");
    throw TimeIsUp();
}

double CodedPlayer::Played() const
{
    // Counted in frames, not by the clock, which GoAway pushes forward by up to days.
    return playedBefore + double(Clock::Frame()) / Clock::FramesPerSecond;
}

bool CodedPlayer::Did(Deed deed, bool isDone)
{
    if (isDone)
        diary->Note(deed);
    return isDone;
}

Ticks CodedPlayer::AnyAbsence()
{
    // One absence in five lasts from 1 to 60 hours, the others from a second to 20 minutes, cut to
    // whole seconds before they become ticks.
    return Ticks(OneIn(5) ? Between(Hour, 60 * Hour) : Between(1, 20 * Minute)) * TicksPerSecond;
}
