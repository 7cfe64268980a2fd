// The player's life and hands. What is done with them stands in Habits.cpp.
#include "game/player/CodedPlayer.h"

#include "game/EarlierRun.h"
#include "game/player/Screen.h"
#include "game/tutorial/Pupil.h"

#include "engine/ui/ScrollView.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/FurnitureConfigDataMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/HistoryMgr.h"
#include "tutorial/GuideMgr.h"

#include <malloc.h>
#include <sys/mman.h>

#include <iomanip>

namespace
{
constexpr double Minute = 60, Hour = 3600;
constexpr double LongestAwayFromHospital = 10 * Minute; // in lessons and on pages
constexpr double LongestWithoutCure = 15 * Minute;
constexpr float OneFrame = 1.f / Clock::FramesPerSecond;

double MegabytesInUse()
{
    const struct mallinfo2 heap = mallinfo2();
    return double(heap.uordblks + heap.hblkhd) / (1 << 20);
}

int CountUpgradesLeft(const std::vector<DepartmentType>& rooms)
{
    const auto& furniture = FurnitureConfigDataMgr::GetInstance();
    int left = 0;
    for (const DepartmentType room : rooms)
        if (room != DepartmentType::GuardRoom)
            for (const int type : furniture.FurnitureConfigAllTypes(room))
                left += furniture.GetDepartmentFurnitureMaxLevel(room, type) -
                        DepartmentDataMgr::GetInstance().GetDepartmentFurnitureTypeLevel(room, type);
    return left;
}

std::string AsTime(double seconds)
{
    std::ostringstream text;
    text << int(seconds / Hour) << ':' << std::setw(2) << std::setfill('0') << int(seconds / Minute) % 60;
    return text.str();
}
} // namespace

// ---- Life and sittings --------------------------------------------------------------------------------------------------------

CodedPlayer::CodedPlayer()
    : diary(new (mmap(nullptr, sizeof(Diary), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) Diary)
{
    closesPages = false;
}

CodedPlayer::~CodedPlayer()
{
    munmap(diary, sizeof(Diary));
}

const CodedPlayer::Diary& CodedPlayer::Live(const Habits& as)
{
    habits = as;
    whim.seed(habits.seed);
    *diary = {.leftAt = Clock::Now()};
    std::filesystem::remove_all(folder);
    const double end = habits.hours * Hour;
    while (diary->played < end - 1 && !HasFailure())
    {
        // Short at first, so that the lessons are cut off anywhere.
        const double wanted = Between(10, float(std::min(2 * Minute + diary->played, Hour)));
        const double left = end - diary->played,
                     seconds = diary->played < habits.quitsUntil * Hour ? std::min(wanted, left) : left;
        const Ticks pause = Ticks(OneIn(4) ? Between(Hour, 60 * Hour) : Between(5, 20 * Minute)) * TicksPerSecond;
        const uint64_t seed = whim();
        InAnEarlierRun(
            [&]
            {
                Clock::StepFromNow(diary->leftAt + pause);
                whim.seed(seed);
                Sit(seconds);
            });
    }
    return *diary;
}

void CodedPlayer::Sit(double seconds)
{
    SCOPED_TRACE("seed " + std::to_string(habits.seed) + ", in the sitting that began after " + AsTime(diary->played));
    playedBefore = diary->played;
    quitAt = playedBefore + seconds;
    Start({.seed = whim(), .isNewPlayer = true});
    ExpectNothingLost();
    for (const DepartmentType room : DepartmentDataMgr::GetInstance().GetAllDepartmentTypes())
        if (DepartmentMgr::GetInstance().GetDepartmentBehaviour(room))
            rooms.push_back(room);
    lastFree = lastCure = Played();
    nextAbsence = Played() + Between(0, Hour / 2);
    try
    {
        for (;;)
            Act();
    }
    catch (const TimeIsUp&)
    {
        TakePicture("player_" + std::to_string(habits.seed));
    }
    Play(0); // asks whether the game can be loaded again
    KeepDiary();
    diary->upgradesLeft = CountUpgradesLeft(rooms);
    Note(Deed::Quit);
}

void CodedPlayer::ExpectNothingLost() const
{
    PlayerMgr& player = PlayerMgr::GetInstance();
    EXPECT_GE(player.GetData().playerLv, diary->level);
    EXPECT_GE(player.Gold(), diary->gold);
    EXPECT_GE(player.Diamond(), diary->diamonds);
    EXPECT_EQ(HistoryMgr::GetInstance().GetTotalCurePatientsCount(), diary->cures);
    for (const auto& [room, name] : MembersOf(DepartmentType()))
        EXPECT_TRUE(int(room) < 0 || !diary->openedAt[size_t(room)] || !Screen::HasPadlock(room)) << name << " is locked again";
}

double CodedPlayer::Played() const
{
    return playedBefore + double(Clock::Frame()) / Clock::FramesPerSecond;
}

void CodedPlayer::Wait(float seconds)
{
    constexpr int FramesBetweenEntries = 5 * Clock::FramesPerSecond, FramesBetweenFumbles = 150;
    for (int frames = std::max(int(seconds * Clock::FramesPerSecond), 1); frames > 0; --frames)
    {
        PlayUntil([] { return true; }, OneFrame);
        if (Clock::Frame() % FramesBetweenEntries == 0)
            KeepDiary();
        if (Played() >= quitAt)
            throw TimeIsUp();
        if (habits.isClumsy && !isFumbling && OneIn(FramesBetweenFumbles))
            Fumble();
    }
}

// The diary is the tester's, who may look behind the screen: the player never reads it.
void CodedPlayer::KeepDiary()
{
    PlayerMgr& player = PlayerMgr::GetInstance();
    const int cures = HistoryMgr::GetInstance().GetTotalCurePatientsCount();
    diary->played = Played();
    diary->leftAt = Clock::Now();
    diary->level = player.GetData().playerLv;
    diary->gold = player.Gold();
    diary->diamonds = player.Diamond();
    if (std::exchange(diary->cures, cures) != cures)
        lastCure = Played();
    if (GuideMgr::GetInstance().IsGuide())
        diary->lessonsUntil = Played();
    for (const DepartmentType room : rooms)
        if (double& opened = diary->openedAt[size_t(room)]; !opened && !Screen::HasPadlock(room))
            opened = Played();
    if (const auto hour = size_t((Played() + Minute) / Hour); hour < diary->megabytes.size() && !diary->megabytes[hour])
        diary->megabytes[hour] = MegabytesInUse();

    if (Played() - lastFree > LongestAwayFromHospital)
        GiveUp("there is no way back to the hospital");
    else if (Played() - lastCure > LongestWithoutCure)
        GiveUp("nobody is cured any more");
    else if (HasFailure())
        GiveUp("see above");
}

void CodedPlayer::GiveUp(const std::string& why)
{
    if (Played() >= quitAt)
        return;
    const GuideMgr& guide = GuideMgr::GetInstance();
    ADD_FAILURE() << "gave up after " << AsTime(Played()) << ": " << why << "; page \"" << Screen::TopPage() << "\", lesson "
                  << NameOf(guide.GetCurrentGuideType()) << " at " << guide.GetCurrentGuideStep()
                  << (UIManager::IsLocking() ? ", touches locked" : "");
    quitAt = 0;
}

void CodedPlayer::PrintDiary() const
{
    std::cout << "seed " << habits.seed << ": played " << AsTime(diary->played) << ", level " << diary->level << ", "
              << diary->cures << " cured, " << diary->gold << " gold, " << diary->diamonds << " diamonds, last lesson "
              << AsTime(diary->lessonsUntil) << ", last purchase " << AsTime(diary->lastPurchase) << ", " << diary->upgradesLeft
              << " furniture levels left\n  deeds:";
    for (const auto& [deed, name] : MembersOf(Deed()))
        std::cout << ' ' << name << ' ' << diary->Count(deed);
    std::cout << "\n  rooms:";
    for (const auto& [room, name] : MembersOf(DepartmentType()))
        if (int(room) > 0 && diary->openedAt[size_t(room)])
            std::cout << ' ' << name << ' ' << AsTime(diary->openedAt[size_t(room)]);
    std::cout << "\n  megabytes by the hour:" << std::fixed << std::setprecision(1);
    for (size_t hour = 1; hour < diary->megabytes.size() && diary->megabytes[hour]; ++hour)
        std::cout << ' ' << diary->megabytes[hour];
    std::cout << std::defaultfloat << std::endl;
}

// ---- Hands --------------------------------------------------------------------------------------------------------------------

Vec2 CodedPlayer::Anywhere()
{
    return Device::ScreenSize() * Vec2{Between(0, 1), Between(0, 1)};
}

void CodedPlayer::Touch(Vec2 pixels, float thenWait)
{
    Pointer::Press(0, pixels);
    Wait(2 * OneFrame);
    Pointer::Release(0, pixels);
    Wait(thenWait);
}

bool CodedPlayer::Push(const SceneObject* button, float thenWait)
{
    const auto place = Screen::PlaceToPress(button);
    if (place)
        Touch(*place, thenWait);
    return place.has_value();
}

bool CodedPlayer::Push(const std::string& page, std::string_view name, float thenWait)
{
    return std::ranges::any_of(Screen::Shown(page, name), [&](const SceneObject* button) { return Push(button, thenWait); });
}

// The nearest button of that name to a dot, a glow or an arrow.
bool CodedPlayer::PushBeside(const std::string& page, std::string_view mark, std::string_view button, float thenWait)
{
    for (const SceneObject* shown : Screen::Shown(page, mark))
        if (const SceneObject* const holder = shown->Parent();
            Push(holder->Name() == button ? holder : holder->Find(button), thenWait))
            return true;
    return false;
}

void CodedPlayer::Drag(Vec2 from, Vec2 to, bool flings)
{
    constexpr int Steps = 6;
    Pointer::Press(0, from);
    Wait(2 * OneFrame);
    for (int step = 1; step <= Steps; ++step)
    {
        Pointer::Move(0, glm::mix(from, to, float(step) / Steps));
        Wait(OneFrame);
    }
    if (!flings) // slowing down before the finger is lifted
    {
        Pointer::Move(0, to + Vec2(1));
        Wait(OneFrame);
    }
    Pointer::Release(0, flings ? to : to + Vec2(1));
    Wait(0.2f);
}

bool CodedPlayer::Scroll(const std::string& page, std::string_view list, float notches)
{
    for (const SceneObject* shown : Screen::Shown(page, list))
    {
        const Vec2 middle = Pupil::PixelsOf(*shown).Middle();
        if (const SceneObject* const hit = Pointer::HitAt(middle); !hit || !hit->IsBelow(*shown))
            continue;
        const Ref<ScrollView> view = shown->GetBelow<ScrollView>();
        const float before = view->Offset();
        Pointer::Wheel(middle, -notches);
        Wait(0.4f);
        return std::abs(view->Offset() - before) > 1;
    }
    return false;
}

// The player knows the way to each room, as anybody does who has looked round once.
bool CodedPlayer::BringIntoView(Vec3 place)
{
    for (int drags = 0; drags < 8 && Screen::TopPage().empty(); ++drags)
    {
        const Vec2 middle = Device::ScreenSize() / 2.f, reach = middle * 0.4f, off = Screen::PixelsOf(place) - middle;
        const Vec2 way = glm::clamp(off / 2.f, -reach, reach);
        if (way == off / 2.f && Screen::IsOpenGround(middle + off))
            return true;
        const Vec2 grip = middle + way + Vec2{Between(-0.2f, 0.2f), Between(-0.2f, 0.2f)} * middle;
        if (Screen::IsOpenGround(grip))
            Drag(grip, grip - 2.f * way);
        if (const Vec2 now = Screen::PixelsOf(place); glm::distance(now, middle + off) < 5 && Screen::IsOpenGround(now))
            return true; // at the hospital's edge
    }
    return false;
}

void CodedPlayer::GoAway()
{
    World::TellPause(true);
    Clock::SetNow(Clock::Now() + Ticks(OneIn(5) ? Between(Hour, 30 * Hour) : Between(1, 20 * Minute)) * TicksPerSecond);
    World::TellFocus(true);
    Note(Deed::WentAway);
}

// A handful of slips in a row, quicker than any animation.
void CodedPlayer::Fumble()
{
    constexpr Vec2 Sizes[] = {{720, 1280}, {720, 1280}, {405, 720}, {1080, 2400}, {900, 1200}, {1920, 1080}, {300, 900}};
    isFumbling = true;
    for (int slips = int(Between(1, 12)); slips > 0; --slips)
    {
        const float pause = OneIn(2) ? 0 : Between(0, 0.6f);
        const Vec2 place = Anywhere();
        if (const unsigned slip = unsigned(whim() % 100); slip < 30)
            Touch(place, pause);
        else if (const auto buttons = slip < 70 ? Screen::Buttons() : std::vector<SceneObject*>(); !buttons.empty())
        {
            const Vec2 button = *Screen::PlaceToPress(AnyOf(buttons));
            for (int taps = OneIn(3) ? 2 : 1; taps > 0; --taps)
                Touch(button, pause);
        }
        else if (slip < 78)
            Drag(place, Anywhere(), true);
        else if (slip < 82) // with a second finger
        {
            Pointer::Press(1, place);
            const Vec2 from = Anywhere();
            Drag(from, OneIn(2) ? from : Anywhere(), true);
            Pointer::Release(1, place);
        }
        else if (slip < 87)
            Pointer::Wheel(place, Between(-6, 6));
        else if (slip < 97)
            UIManager::GetInstance().CloseTopPage(); // Escape
        else if (slip < 99)
            Device::SetScreenSize(AnyOf(Sizes));
        else if (OneIn(5))
            GoAway();
        Wait(0);
        Note(Deed::Fumbled);
    }
    isFumbling = false;
}
