// A lesson takes all input: whatever the player does, there must be a way forward.

#include "game/EarlierRun.h"
#include "game/PlayedGame.h"
#include "game/tutorial/Pupil.h"
#include "game/ui/FitsItsPlace.h"

#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "core/MainCameraCtrl.h"
#include "engine/animation/Model.h"
#include "hospital/GameMgr.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "hud/SpeakerMgr.h"
#include "hud/UnaskedPages.h"
#include "patients/PatientMoneyItem.h"
#include "patients/cars/AwardCar.h"
#include "progression/HistoryMgr.h"
#include "progression/missions/RandMissionMgr.h"
#include "progression/offers/UIGameEvent.h"
#include "roles/RoleAI.h"
#include "roles/RoleBase.h"
#include "roles/RoleMgr.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "services/ThirdPartMgr.h"
#include "staff/scores/TrashMgr.h"
#include "tutorial/GuideFingerMgr.h"
#include "tutorial/GuideMgr.h"

#include <algorithm>
#include <random>

using enum GuideType;

namespace
{
// The lessons that a new player is expected to be led through. TheirSteps below adds up their
// steps in this same order, 47 in all, so a lesson added here needs its number there.
constexpr GuideType Triggered[] = {WelcomeNew, CleanTrash, CuredFirstPatient, RecruitNurse, UnlockDepartCasualty, RandMission,
    ClickAwardCar, UpgradeReception, FixEquipment, LowRankDeBuff, HighRankBuff};
constexpr int TheirSteps = 2 + 6 + 2 + 8 + 8 + 2 + 4 + 4 + 5 + 3 + 3;

GuideMgr& Guide()
{
    return GuideMgr::GetInstance();
}
PlayerMgr& Player()
{
    return PlayerMgr::GetInstance();
}
int Cures()
{
    return HistoryMgr::GetInstance().GetTotalCurePatientsCount();
}
// Gives a step a name such as "CleanTrash_5". The name serves as key in seen, as part of picture
// names and as folder name for the saves, so its form matters in several tests.
std::string StepName()
{
    return std::string(NameOf(Guide().GetCurrentGuideType())) + "_" + std::to_string(Guide().GetCurrentGuideStep());
}
// The comparisons are strict, so rectangles that merely touch do not overlap: one that ends at 10
// and one that starts at 10 are apart.
bool Overlap(const Rect& a, const Rect& b)
{
    return glm::all(glm::lessThan(a.min, b.Max())) && glm::all(glm::lessThan(b.min, a.Max()));
}
} // namespace

// Fixture that plays as an obedient pupil: it presses where the lesson points, and lets a test
// hook in through two callbacks. Tests differ in how the game begins, what the callbacks do and
// which lesson they follow, and most end by checking that the player is free again.
class LessonsTest : public PlayedGame
{
protected:
    std::function<void()> atEachStep; // once, when it has been on the screen for a moment
    std::function<void()> meanwhile;  // before every look at the screen
    // Names of the steps met so far. A name that is new here triggers atEachStep, so a test that
    // repeats a lesson clears the set to have its steps checked again.
    std::set<std::string> seen;

    void StartNew(Options options = {})
    {
        options.isNewPlayer = true;
        Start(options);
    }

    // Takes the lesson out of the player's record, as a lesson that stands there as had is refused
    // when it is started. Guide steps are switched on as well.
    static void Forget(GuideType lesson)
    {
        GameDefine::EnableGuideStep = true;
        Player().GetData().guideDict.Remove(lesson);
    }

    // As a player who has had all lessons but this one.
    void StartWithout(GuideType lesson)
    {
        Start();
        Forget(lesson);
        Play(1);
    }

    // Plays in short rounds until done holds: run meanwhile, wait, call atEachStep for a new step,
    // then tap the place to press. The limit is in game time and is looked at once a round, so a
    // long callback can overrun it. Running out of time adds a failure that names the step and
    // returns false, and the caller has to assert on that.
    [[nodiscard]] bool FollowUntil(const std::function<bool()>& done, float mostSeconds)
    {
        for (const double end = Clock::GameTime() + mostSeconds; !done();)
        {
            if (Clock::GameTime() > end)
                return ADD_FAILURE() << "stuck at " << StepName() << " after " << Cures() << " cures", false;
            if (meanwhile)
                meanwhile();
            // A place counts only if it was there both before and after the wait of one second.
            // With nothing to press, the rounds are shorter, so a new step is noticed soon.
            const bool wasThere = Pupil::WhereToPress().has_value();
            Play(wasThere ? 1 : 0.2f);
            // The wait may have ended the step, parked the lesson or reached the goal. A tap now
            // would land on the game itself and change what the test is about to check.
            if (!wasThere || !Pupil::WhereToPress() || Guide().IsParked() || done())
                continue;
            if (seen.insert(StepName()).second && atEachStep)
                atEachStep();
            // The place is asked for again, since atEachStep may have played on for seconds and
            // the target may have moved or gone.
            if (const auto place = Pupil::WhereToPress())
                Tap(*place);
            Play(0.2f);
        }
        return true;
    }

    [[nodiscard]] bool FollowThrough(GuideType lesson, float mostSeconds = 60)
    {
        return FollowUntil([lesson] { return Guide().IsGuideFinished(lesson); }, mostSeconds);
    }

    // Praise is given a hand: a star takes an hour.
    void FollowEveryLesson()
    {
        // The first lessons come by themselves as the hospital cures patients. The two that depend
        // on praise are brought about below.
        ASSERT_TRUE(FollowUntil([] { return Cures() > 26 && !Guide().IsGuide(); }, 900));
        for (const auto& [lesson, praise] : {std::pair(LowRankDeBuff, 2000), std::pair(HighRankBuff, 10000)})
        {
            // The page of the last lesson's reward must stay open, because a test checks
            // afterwards that the player can still take it.
            closesPages = lesson != HighRankBuff;
            // The previous lesson has to be over and the screen unlocked before praise is moved,
            // so that the two lessons do not get in each other's way.
            ASSERT_TRUE(FollowUntil([] { return !Guide().IsGuide() && !UIManager::IsLocking(); }, 60));
            Player().GetData().happy = 5000;
            // Starting from 5000, praise is lowered by 3000 to 2000 or raised by 5000 to 10000. It
            // goes through the player's own methods, since nothing else here starts the lesson
            // that must follow. The cast gives both branches the type void.
            praise < 5000 ? Player().MinusHappy(5000 - praise, 0) : void(Player().AddHappy(5000, DepartmentType::Unkown));
            ASSERT_TRUE(FollowThrough(lesson));
        }
    }

    // Clears both callbacks, so the checks of the lesson do not run on into ordinary play. Then it
    // asks for one more cure, and for two at least: from 0 cures it waits for 2, from 5 for 6.
    void ExpectAHospitalThatWorks()
    {
        meanwhile = atEachStep = {};
        const int wanted = std::max(Cures() + 1, 2);
        ASSERT_TRUE(FollowUntil([&] { return Cures() >= wanted; }, 200));
        ExpectAPlayerWhoIsFree();
    }

    // The buttons are there and can be pressed, and the player has the camera.
    void ExpectAPlayerWhoIsFree()
    {
        UIManager& pages = UIManager::GetInstance();
        // Tried again each round by FollowUntil, so it gives up early while a lesson or a lock is
        // on. Otherwise it closes what is open, waits, and taps the missions button. The camera is
        // read before the tap, so that the page which opens cannot influence the answer.
        const auto opensMissions = [&]
        {
            if (Guide().IsGuide() || UIManager::IsLocking())
                return false;
            pages.CloseAllPages();
            pages.Close("UIFurnitureLevelUp");
            Play(2);
            const bool hasCamera = MainCameraMgr::GetInstance().Controller()->CameraDefault();
            Tap(*pages.GetWidget("UIMainMenu", "btn_task"));
            Play(1);
            return hasCamera && pages.IsActive("UIMission");
        };
        EXPECT_TRUE(FollowUntil(opensMissions, 90));
    }

    // No step was talked past: each lesson that was had has left its purchase.
    static void ExpectAllThatWasBought()
    {
        DepartmentDataMgr& records = DepartmentDataMgr::GetInstance();
        for (const auto& [lesson, department] : {std::pair(RecruitNurse, DepartmentType::CosPlay),
                 {UnlockDepartCasualty, DepartmentType::Casualty}, {FixEquipment, DepartmentType::ToolRoom}})
        {
            // Index 1 is the second member of the department, the one that the lesson has the
            // player hire. Equality is checked both ways: a lesson not yet had must not have left
            // anybody hired either.
            const int second = StaffConfigDataMgr::GetInstance().GetDepartmentRoleIdToIndex(department, 1);
            EXPECT_EQ(records.IsUnlockStaff(second), Guide().IsGuideFinished(lesson)) << NameOf(lesson);
        }
    }

    // The target is lit and in view, the finger is at it, and neither the dialogue nor Mia stands before it.
    static void ExpectAStepThatCanBeRead()
    {
        SCOPED_TRACE(StepName());
        const Label& label = *Pupil::Seen("base/txt_content")->Get<Label>();
        const std::string& line = label.Text();
        // A brace would be a placeholder that was not filled in, and an underscore a text key
        // shown in place of its text, as in "h_labatip_07".
        EXPECT_EQ(line.find_first_of("{_"), line.npos) << line;
        EXPECT_TRUE(FitsItsPlace(label)) << line;
        const auto light = Pupil::Spotlight();
        // A step has a spotlight exactly when its data names a kind of target. A step of pure talk
        // must leave the screen without one, and nothing more is checked for it.
        ASSERT_EQ(light.has_value(), Guide().GetCurrentGuideStepData()->objType != GuideObjType::None);
        if (!light)
            return;
        const SceneObject& target = *Guide().GetCurrentGuideTarget();
        EXPECT_TRUE(light->Contains(PixelsOf(target)));
        EXPECT_TRUE((Rect{{0, 0}, Device::ScreenSize()}.Contains(light->Middle())));
        EXPECT_TRUE(GuideFingerMgr::GetInstance().IsFingerActive(&target));
        // A round light does not reach the corners of its rectangle, so only the middle half is
        // kept: of 200 by 200 pixels, the 100 by 100 around the centre. The dialogue may cut into
        // the dim corners but not into this part.
        const Rect core = Pupil::IsSpotlightRound() ? Rect{light->Middle() - light->size / 4.f, light->size / 2.f} : *light;
        for (const char* part : {"base", "base/role"})
            EXPECT_FALSE(Overlap(core, Pupil::PixelsOf(*Pupil::Seen(part)))) << part;
    }
};

// ---- The first ten minutes --------------------------------------------------------------------------------------------------

struct Screen
{
    std::string language;
    glm::ivec2 size;
    int pictures = Clock::FramesPerSecond; // a second
    // Goes into the picture names, as in "en-5". The rate is part of it because English is played
    // at two rates, and their pictures would otherwise share names.
    std::string Name() const { return language + "-" + std::to_string(pictures); }
    friend void PrintTo(const Screen& screen, std::ostream* out) { *out << screen.Name(); }
};

// Adds a watch on purchases to the lessons. Two listeners note the object just bought, and the
// test's meanwhile callback then checks that it can be seen before the lesson is followed further.
class LessonsOnScreen : public LessonsTest, public testing::WithParamInterface<Screen>
{
protected:
    void ListenToPurchases()
    {
        EventBus::Register(GameEvent::DepartmentUpdate, this, &LessonsOnScreen::OnFurniture);
        EventBus::Register(GameEvent::StaffUpdate, this, &LessonsOnScreen::OnStaff);
    }
    void OnFurniture(const Payload& payload)
    {
        bought = DepartmentMgr::GetInstance().GetFurnitureTransform(payload.Get(0, DepartmentType::Unkown), payload.Get(1, 0));
    }
    // The event carries a staff id and no object, so the role is looked up by its ConfigID among
    // those of the matching type. If nobody there has the id, bought stays as it was.
    void OnStaff(const Payload& payload)
    {
        const int id = payload.Get(1, 0);
        for (const auto& [number, role] : RoleMgr::GetInstance().GetRoles(StaffConfigDataMgr::GetRoleTypeByStaffId(id)))
            if (role->GetRoleData()->ConfigID == id)
                bought = role->Object();
    }

    // Between what Mia says, the notice and the page on which it was bought.
    bool IsBoughtInPlainView() const
    {
        // Projects the middle of the model's bounds to the screen and tests that single point. It
        // must be on the screen and outside the dialogue, Mia, the shop's panel and the text of
        // every toast.
        const Model& model = *bought->GetBelow<Model>();
        const Vec3 middle = model.Object().ToWorld(model.Bounds().middle);
        const Vec2 place(MainCameraMgr::GetInstance().MainCamera->WorldToScreen(middle));
        // A part that is missing or inactive covers nothing, so the check also works when no
        // dialogue is up.
        const auto covers = [place](const SceneObject* part)
        { return part && part->IsActive() && Pupil::PixelsOf(*part).Contains(place); };
        const UIBase* const shop = UIManager::GetInstance().GetPage("UIFurnitureLevelUp");
        const auto& toasts = UIManager::GetInstance().GetUiRoot().Layer(PageType::TextTips)->Children();
        return Rect{{0, 0}, Device::ScreenSize()}.Contains(place) && !covers(Pupil::Seen("base")) &&
               !covers(Pupil::Seen("base/role")) && !covers(shop->Root()->Find("node")) &&
               std::ranges::none_of(
                   toasts, [&](const SceneObject* toast) { return covers(&toast->GetBelow<Label>()->Object()); });
    }

    // Set by the two listeners and cleared once the picture is taken. Null means that there is
    // nothing to look for.
    Ref<SceneObject> bought;
};

TEST_P(LessonsOnScreen, ANewPlayerIsLedThroughEveryLesson)
{
    // The rate is set before the game starts, so that the first lesson too is played at it.
    DrawAt(GetParam().pictures);
    StartNew({.language = GetParam().language, .size = GetParam().size});
    atEachStep = [this]
    {
        Play(1.2f); // the line is typed, the finger is near
        ExpectAStepThatCanBeRead();
        // The step is already in seen here, so the first picture is number 101. With 47 steps the
        // numbers keep three digits, and the files sort in the order of play.
        TakePicture(GetParam().Name() + "-" + std::to_string(100 + seen.size()) + "-" + StepName());
    };
    ListenToPurchases();
    meanwhile = [this]
    {
        if (!bought)
            return;
        // A purchase gets one second to come into plain view, for the camera may still be on its
        // way. It is checked before the next press, which could move the view elsewhere.
        EXPECT_TRUE(PlayUntil([this] { return IsBoughtInPlainView(); }, 1)) << bought->Name() << " before " << StepName();
        TakePicture(GetParam().Name() + "-" + std::to_string(100 + seen.size()) + "-bought");
        bought = nullptr;
    };
    FollowEveryLesson();
    for (const GuideType lesson : Triggered)
        EXPECT_TRUE(Guide().IsGuideFinished(lesson)) << NameOf(lesson);
    // Each step must have been shown once: a step that was skipped makes the set smaller, and an
    // unexpected one makes it larger than 47.
    EXPECT_EQ(seen.size(), TheirSteps);
    ExpectAllThatWasBought();
    // Has to come before the check of the hospital, which closes all pages.
    EXPECT_TRUE(UIManager::GetInstance().IsActive("UIGetBuff")) << "the reward is the player's to take";
    ExpectAHospitalThatWorks();
}

// Covers upright, square, very narrow and wide screens in five languages. The last case draws five
// pictures a second, where each frame is a long step in time.
INSTANTIATE_TEST_SUITE_P(, LessonsOnScreen,
    testing::Values(Screen{"en", {720, 1280}}, Screen{"zh_CN", {900, 900}}, Screen{"zh_TW", {480, 1120}},
        Screen{"ja", {1280, 720}}, Screen{"ko", {720, 1280}}, Screen{"en", {387, 688}, 5}));

class LessonsByChance : public LessonsTest, public testing::WithParamInterface<int>
{
};

// Plays with random input mixed in between the proper presses. The seed feeds both the game and a
// generator of its own, so a failing run can be repeated.
TEST_P(LessonsByChance, AFidgetyPlayerGetsThroughAllTheSame)
{
    StartNew({.seed = uint64_t(GetParam())});
    std::minstd_rand chance{unsigned(GetParam())};
    const auto share = [&] { return std::uniform_real_distribution(0.f, 1.f)(chance); };
    const auto fidget = [&]
    {
        const Vec2 anywhere = Device::ScreenSize() * Vec2(share(), share());
        // Where a lesson points, several kinds of fidgeting aim at that very place, which is more
        // likely to upset the lesson than input elsewhere. Without a lesson, any point will do.
        const Vec2 there = Pupil::WhereToPress().value_or(anywhere);
        // Cases 0 to 4 have one chance in eight each, and the remaining three in eight are taps at
        // random.
        switch (chance() % 8)
        {
        case 0:
            return UIManager::GetInstance().CloseTopPage();
        case 1:
            return Pointer::Wheel(there, 10 * share() - 5);
        case 2:
            // Gives each side between 400 and 1400 whole pixels, so the shape of the screen
            // changes in the middle of a step.
            return Device::SetScreenSize(glm::floor(400.f + 1000.f * Vec2(share(), share())));
        case 3:
            // A drag that begins at the target and ends anywhere, so the press and the release
            // mostly fall on different things.
            Pointer::Press(0, there);
            Pointer::Move(0, anywhere);
            return Pointer::Release(0, anywhere);
        case 4:
            return Tap(there);
        default:
            return Tap(anywhere);
        }
    };
    const bool onlyInLessons = GetParam() % 2; // the others may do what a lesson was to show, and so never get it
    meanwhile = [&]
    {
        // Up to seven actions a round. The condition is looked at before each, so for odd seeds
        // the fidgeting stops as soon as an action has ended the lesson.
        for (int left = int(chance() % 8); left > 0 && (!onlyInLessons || Guide().IsGuide() || UIManager::IsLocking()); --left)
        {
            fidget();
            Frames(int(chance() % 4));
        }
    };
    FollowEveryLesson();
    // Seeds 1 and 3 must have had every lesson. For 2 and 4 this holds in any case, and what
    // counts is that the lessons on praise and the hospital still work.
    for (const GuideType lesson : Triggered)
        EXPECT_TRUE(Guide().IsGuideFinished(lesson) || !onlyInLessons) << NameOf(lesson);
    if (onlyInLessons)
        ExpectAllThatWasBought();
    ExpectAHospitalThatWorks();
}

// Presses again after 1 to 4 frames, without waiting for a line to be read. Steps that are passed
// this way are not entered in seen, so the test checks finished lessons and purchases and not the
// number of steps.
TEST_P(LessonsByChance, AHastyPlayerMissesNothing)
{
    StartNew({.seed = uint64_t(GetParam())});
    meanwhile = [this]
    {
        // The limit of 200 taps keeps a target that does not go away from holding the test here
        // for good. FollowUntil then goes on and can report where it is stuck.
        for (int taps = 0; taps < 200 && Pupil::WhereToPress(); ++taps)
        {
            Tap(*Pupil::WhereToPress());
            Frames(GetParam() % 5);
        }
    };
    FollowEveryLesson();
    for (const GuideType lesson : Triggered)
        EXPECT_TRUE(Guide().IsGuideFinished(lesson)) << NameOf(lesson);
    ExpectAllThatWasBought();
    ExpectAHospitalThatWorks();
}

// The hospital goes on meanwhile, so cars park and levels come in the middle of lessons.
TEST_P(LessonsByChance, ASlowReaderFindsEveryTargetStillThere)
{
    StartNew({.seed = uint64_t(GetParam())});
    atEachStep = [this]
    {
        // Seeds 1 to 4 wait 8, 12, 16 and 4 seconds at each new step.
        Play(4.f * float(1 + GetParam() % 4));
        ExpectAStepThatCanBeRead();
    };
    ASSERT_TRUE(FollowThrough(UpgradeReception, 1500));
    // This also holds for lessons that have not come yet: their second member must still be
    // unhired.
    ExpectAllThatWasBought();
    ExpectAHospitalThatWorks();
}

// The end of the range is left out, so the seeds are 1 to 4. Tests above work out delays and odd
// or even cases from them.
INSTANTIATE_TEST_SUITE_P(, LessonsByChance, testing::Range(1, 5));

constexpr int Shares = 4; // of all steps, so that they can be tried side by side

// The parameter is a share, from 0 to Shares - 1. Each one takes every fourth step, so together
// they cover all steps once.
class LessonsInterrupted : public LessonsTest, public testing::WithParamInterface<int>
{
};

// First plays through every lesson and keeps a copy of the save at each step of its share. Then it
// starts the game from each copy and expects a hospital that works.
TEST_P(LessonsInterrupted, AGameThatWasQuitAtAnyStepGoesOn)
{
    const auto saves = folder / "steps";
    InAnEarlierRun(
        [&]
        {
            StartNew();
            atEachStep = [&]
            {
                if (int(seen.size()) % Shares != GetParam())
                    return;
                // The game is saved first, so that the copy holds this very step and not the last
                // regular save.
                Player().SaveData();
                // The parent folder has to be made here too, since copying creates no more than
                // the last level.
                std::filesystem::create_directories(saves / StepName());
                // With no options, copy takes the files directly in the folder and leaves out
                // subfolders. That matters because the copies lie in "steps" within the same
                // folder and would otherwise be copied into themselves.
                std::filesystem::copy(folder, saves / StepName(), std::filesystem::copy_options::none);
            };
            FollowEveryLesson();
        });
    int restarts = 0;
    for (const auto& save : std::filesystem::directory_iterator(saves))
    {
        SCOPED_TRACE(save.path().filename());
        ++restarts;
        InAnEarlierRun(
            [&]
            {
                DataFolder::Set(save.path());
                StartNew();
                ExpectAHospitalThatWorks();
            });
    }
    // Counting from 1 to 47, share 0 gets 11 steps and the others 12, and 47 / 4 gives 11. The
    // check also fails if no saves were made, when the loop would have tested nothing.
    EXPECT_GE(restarts, TheirSteps / Shares);
}

INSTANTIATE_TEST_SUITE_P(, LessonsInterrupted, testing::Range(0, Shares));

// A first hour that is cut short, after this step of a lesson each time, and then played on.
struct Beginning
{
    const char* name;
    // Step names as StepName gives them. The game is quit once for each, in this order, and each
    // run goes on from the save of the one before.
    std::vector<std::string> quitsAt;
    // Time spent at every new step before it is pressed, which makes the player a slow reader.
    float secondsForALine = 0;
    bool isQuick = false;     // the first coin is picked up as it falls
    bool isLaidAside = false; // for six minutes, in a lesson; then every car that parked meanwhile is sent away
    friend void PrintTo(const Beginning& beginning, std::ostream* out) { *out << beginning.name; }
};

class LessonsTakenUpAgain : public LessonsTest, public testing::WithParamInterface<Beginning>
{
protected:
    // Turns the text of the chest into seconds: "1:30" gives 90, as the first stoi stops at the
    // colon. A text without a colon counts as 0, so a chest that is ready is the lowest value.
    static int SecondsOfTheChest()
    {
        const std::string time = TextOf("UIMainMenu", "btn_timeturesure/timebase/txt_time");
        const size_t colon = time.find(':');
        return colon == time.npos ? 0 : 60 * std::stoi(time) + std::stoi(time.substr(colon + 1)); // it says "Claim"
    }
    void FineEveryCar()
    {
        // The lesson is looked at again for each car, since tapping one car may start a lesson in
        // which the next must be left alone.
        for (const auto& [id, car] : RoleMgr::Roles(RoleMgr::GetInstance().GetRoles(RoleType::AwardCar)))
            if (!Guide().IsGuide() && RoleTitleMgr::GetInstance().GetClickAwardCar(car->Object()))
            {
                LookAt(car->Position());
                Play(0.5f);
                Tap(car->Object());
                Play(0.5f);
            }
    }
};

TEST_P(LessonsTakenUpAgain, EveryPresentIsHadAllTheSame)
{
    // Callbacks are set before the runs, so the delays apply to the runs that are quit as well.
    // The case that is laid aside waits 360 seconds at the first step of the Casualty lesson and
    // not at all elsewhere.
    atEachStep = [this]
    { Play(GetParam().isLaidAside && StepName() == "UnlockDepartCasualty_0" ? 360 : GetParam().secondsForALine); };
    if (GetParam().isLaidAside)
        meanwhile = [this] { FineEveryCar(); };
    for (const std::string& step : GetParam().quitsAt)
        InAnEarlierRun(
            [&]
            {
                StartNew();
                // A parked lesson is still waiting for something, so the run is quit only once the
                // step is really going on.
                ASSERT_TRUE(FollowUntil([&] { return StepName() == step && !Guide().IsParked(); }, 1500));
            });
    StartNew();
    if (GetParam().isQuick)
    {
        const auto coin = [] { return GameMgr::GetInstance().MoneyParent().GetBelow<PatientMoneyItem>(false); };
        // The money is looked up again for the tap, as the condition only tells that some is
        // there.
        ASSERT_TRUE(PlayUntil(coin, 200));
        Tap(coin()->Object());
    }
    Play(1); // the chest is there
    int chest = SecondsOfTheChest();
    meanwhile = [&]
    {
        // The time left may fall or stand still from one look to the next. A rise would mean that
        // the countdown had begun anew and the player had lost time already waited. This callback
        // replaces the one that fines cars.
        const int before = std::exchange(chest, SecondsOfTheChest());
        EXPECT_LE(chest, before);
    };
    // Lessons already finished in an earlier run pass at once, so the same list serves every
    // beginning.
    for (const GuideType lesson : {RecruitNurse, UnlockDepartCasualty, UpgradeReception, FixEquipment})
        EXPECT_TRUE(FollowThrough(lesson, 1500)) << NameOf(lesson);
}

// The name becomes part of the test's name, so it must be unique and consist of letters and
// digits.
INSTANTIATE_TEST_SUITE_P(, LessonsTakenUpAgain,
    testing::Values(Beginning{"coin", {"CuredFirstPatient_0"}},
        Beginning{"coins", {"CuredFirstPatient_0", "CuredFirstPatient_1"}, 4}, Beginning{"quick", {"CleanTrash_5"}, 0, true},
        Beginning{"car", {"ClickAwardCar_1"}}, Beginning{"reception", {"UpgradeReception_0"}},
        Beginning{"cars", {"UpgradeReception_0"}, 0, false, true}),
    [](const auto& beginning) { return beginning.param.name; });

TEST_F(LessonsTest, OnlyTheCoinThatMiaShowsWaitsForATap)
{
    Start();
    ASSERT_TRUE(PlayUntil([] { return FindRole(RoleType::Patient); }, 20));
    Forget(CuredFirstPatient);
    const Vec3 hall = DepartmentMgr::GetInstance().GetDepartmentTransform(DepartmentType::Reception)->Position();
    SceneObject* const shown = GameMgr::GetInstance().ThrowMoney(hall, hall, 1);
    const SceneObject* const other = GameMgr::GetInstance().ThrowMoney(hall, hall + Vec3(3, 0, 0), 1);
    // The coin is set before the lesson starts, so that the lesson has its target from the first
    // step. The other coin falls at the same moment, 3 units away, and must be collected by itself
    // within the 12 seconds.
    Guide().SetCurrentGuideItem(shown);
    Guide().StartGuide(CuredFirstPatient);
    Play(12);
    EXPECT_TRUE(shown->IsActive());
    EXPECT_FALSE(other->IsActive());
}

TEST_F(LessonsTest, NoSaveHoldsTheEndOfALessonWithoutThePresentThatFollows)
{
    StartNew();
    ASSERT_TRUE(FollowThrough(CuredFirstPatient, 120));
    EXPECT_TRUE(Saved().guideDict.Contains(CuredFirstPatient));
    // The next lesson brings 6000 gold. If the end of this one were saved without it, quitting
    // here would cost the player that gold, so both must be in the same save.
    EXPECT_GE(Saved().gold, 6000);
}

// Whoever comes back finds "Welcome back" and leaves it open: Mia does not wait until it is too late for the lesson.
TEST_F(LessonsTest, APageThatStaysOpenCostsNoPresent)
{
    for (const auto& [quitsAt, next] : {std::pair(CuredFirstPatient, RecruitNurse), {UnlockDepartCasualty, RandMission}})
        InAnEarlierRun(
            [&]
            {
                // The inner run quits in the first lesson of the pair. The outer one comes back
                // two hours later, 7200 seconds, and leaves the page open while the next lesson
                // must still come and finish within 150.
                InAnEarlierRun(
                    [&]
                    {
                        StartNew();
                        ASSERT_TRUE(FollowUntil([&] { return Guide().IsCurrentGuideType(quitsAt); }, 200));
                    });
                Clock::StepFromNow(Clock::Now() + 7200 * TicksPerSecond);
                StartNew();
                ASSERT_TRUE(PlayUntil([] { return IsOpen("UIOffline"); }, 5));
                EXPECT_TRUE(FollowThrough(next, 150)) << NameOf(next);
                // Removes the save, so that the second pair begins as a new player again.
                std::filesystem::remove_all(folder);
            });
}

TEST_F(LessonsTest, MiaBringsTheMoneyForWhatSheAsks)
{
    // The lesson on recruiting adds 6000 to 9000. The last two kinds add 2000 only if the player
    // has less than that: 1999 becomes 3999, while 2000 stays as it is.
    const struct
    {
        GuideType lesson;
        int before, atItsStart;
    } cases[] = {{RecruitNurse, 9000, 15'000}, {UnlockDepartCasualty, 0, 6000}, {UpgradeReception, 1999, 3999},
        {UpgradeReception, 2000, 2000}, {FixEquipment, 1999, 3999}, {FixEquipment, 2000, 2000}};
    Start();
    for (const auto& [lesson, before, atItsStart] : cases)
    {
        Forget(lesson);
        // Adds the difference, which may be negative, so the purse holds exactly the wanted amount
        // whatever the previous case left.
        Player().AddGold(before - Player().Gold());
        ASSERT_EQ(Player().Gold(), before);
        Guide().StartGuide(lesson);
        // Read without any time played in between: the money must be there as soon as the lesson
        // starts.
        EXPECT_EQ(Player().Gold(), atItsStart) << NameOf(lesson);
        // Ends the lesson at once, so that the next case can start its own.
        Send<GameEvent::EndGuide>(lesson);
    }
}

// Before: what the player has. Neither lesson brings what the second purchase costs.
TEST_F(LessonsTest, WhatCannotBePaidIsNeitherAskedForNorPraised)
{
    // The expected steps leave out the second purchase and what belongs to it. Recruiting goes
    // from step 3 straight to 7, and the reception's lesson ends after step 1 of its four.
    const struct
    {
        GuideType lesson;
        int gold;
        std::set<int> steps;
    } cases[] = {{RecruitNurse, 0, {0, 1, 2, 3, 7}}, {UpgradeReception, 2000, {0, 1}}};
    StartWithout(UpgradeReception);
    // Both rooms are furnished well ahead first, which is what puts the second purchase out of
    // reach of the gold in the cases.
    Furnish(DepartmentType::Reception, 9);
    Furnish(DepartmentType::CosPlay, 9);
    for (const auto& [lesson, gold, steps] : cases)
    {
        Forget(lesson);
        Player().AddGold(gold - Player().Gold());
        // The set is compared as a whole below, so steps of the case before must not remain in it.
        seen.clear();
        Guide().StartGuide(lesson);
        ASSERT_TRUE(FollowThrough(lesson));
        std::set<std::string> expected;
        for (const int step : steps)
            expected.insert(std::string(NameOf(lesson)) + "_" + std::to_string(step));
        EXPECT_EQ(seen, expected);
        EXPECT_FALSE(UIManager::GetInstance().IsActive("UIFurnitureLevelUp"));
        ExpectAPlayerWhoIsFree();
    }
}

TEST_F(LessonsTest, MiaExplainsTheFirstBreakdownOnlyWhereSheCanShowIt)
{
    StartWithout(FixEquipment);
    Unlock(DepartmentType::Frog);
    // Frog comes first on purpose: a breakdown that goes unexplained must not use up the lesson,
    // which CosPlay has to bring right after.
    for (const auto& [room, isExplained] : {std::pair(DepartmentType::Frog, false), {DepartmentType::CosPlay, true}})
    {
        // With the entry gone, each of the two breakdowns counts as the first.
        Player().GetData().achieve.allAchieve->Remove(HistoryType::EquipmentError);
        DepartmentDataMgr::GetInstance().SetDepartmentDeviceError(room);
        EXPECT_EQ(PlayUntil([] { return Guide().IsGuide(); }, 6), isExplained) << NameOf(room);
    }
}

// Whoever quits while a lesson waits behind a page never has it.
TEST_F(LessonsTest, TheFirstMachineBreaksWhenMiaCanExplainItAtOnce)
{
    StartWithout(FixEquipment);
    closesPages = false;
    // Enough cures for the machine to be due, so that a refusal below can come only from an open
    // page or a lesson.
    HistoryMgr::GetInstance().GetHistoryData().departCure->Set(DepartmentType::CosPlay, 25);
    // Tries to break the machine and tells whether it is broken. It has an effect, so the order
    // matters: the three tries that must fail come before the one that succeeds.
    const auto breaks = []
    {
        DepartmentMgr::GetInstance().RandomDepartmentDeviceErrorState(DepartmentType::CosPlay);
        return DepartmentDataMgr::GetInstance().GetDepartmentDeviceIsError(DepartmentType::CosPlay);
    };
    UnaskedPages::GetInstance().Add("UILevelUpRewards", 2);
    ASSERT_TRUE(PlayUntil([] { return IsOpen("UILevelUpRewards"); }, 5));
    EXPECT_FALSE(breaks());
    Press("UILevelUpRewards", "btn_ok");
    Guide().StartGuide(HighRankBuff);
    EXPECT_FALSE(breaks());
    ASSERT_TRUE(FollowThrough(HighRankBuff));
    EXPECT_FALSE(breaks()) << "the star's page is still open";
    // With pages closed again, two seconds are enough for the star's page to go, and the very next
    // try has to succeed.
    closesPages = true;
    Play(2);
    EXPECT_TRUE(breaks());
    EXPECT_TRUE(PlayUntil([] { return Guide().IsCurrentGuideType(FixEquipment); }, 6));
}

// ---- When something is missing ----------------------------------------------------------------------------------------------

TEST_F(LessonsTest, TheFirstPatientStandsStillUntilMiaHasShownHim)
{
    StartNew();
    ASSERT_TRUE(FollowUntil([] { return FindRole(RoleType::Patient, "GuideWait"); }, 120));
    const RoleBase& patient = *FindRole(RoleType::Patient);
    const Vec3 place = patient.Position();
    Play(10);
    // Exact equality is meant, since somebody who stands still does not move by even a fraction.
    // Afterwards he must get more than 6 units away while the lessons are followed.
    EXPECT_EQ(patient.Position(), place);
    EXPECT_TRUE(FollowUntil([&] { return FlatDistance(patient.Position(), place) > 6; }, 30));
}

// The player was away for two hours, and is back before anything can be pressed.
TEST_F(LessonsTest, GoldForTheTimeAwayWaitsUntilItCanBeTaken)
{
    StartNew();
    ASSERT_TRUE(FollowUntil([] { return FindRole(RoleType::Patient, "Talk") && !Guide().IsGuide(); }, 120));
    // Focus is lost, the clock moves on by 7200 seconds and focus comes back, as when the player
    // puts the game aside for two hours.
    World::TellFocus(false);
    Clock::SetNow(Clock::Now() + 7200 * TicksPerSecond);
    World::TellFocus(true);
    // Checked before each look at the screen: the page must not be open while input is locked,
    // when its gold could not be taken.
    meanwhile = [] { EXPECT_FALSE(UIManager::IsLocking() && IsOpen("UIOffline")); };
    ASSERT_TRUE(FollowUntil([] { return IsOpen("UIOffline"); }, 200));
    Guide().StartGuideAt(*DepartmentMgr::GetInstance().GetDepartmentTransform(DepartmentType::Reception), LowRankDeBuff);
    Play(3);
    EXPECT_TRUE(IsOpen("UIOffline") && !UIManager::IsLocking()) << "the camera waits for it";
    const int gold = Player().Gold();
    // Started without a place for the camera, the lesson does not wait and closes the page. The
    // gold must be paid all the same, so it is compared before and after.
    Guide().StartGuide(LowRankDeBuff);
    Play(0.5f); // the page closes
    EXPECT_GT(Player().Gold(), gold);
    ASSERT_TRUE(FollowThrough(LowRankDeBuff));
    // Focus goes and comes with no time in between, so there is nothing to pay and no page may
    // open.
    World::TellFocus(false);
    World::TellFocus(true);
    Play(1);
    EXPECT_FALSE(IsOpen("UIOffline"));
}

TEST_F(LessonsTest, TheLoudspeakerKnowsThatTheTrashIsGone)
{
    StartNew();
    ASSERT_TRUE(FollowUntil([] { return Guide().IsCurrentGuideType(CleanTrash); }, 30));
    SpeakerMgr::GetInstance().ShowSpeakerMsg(SpeakerMsgType::TooManyTrash); // as when it looks round between the two lessons
    ASSERT_TRUE(FollowThrough(CleanTrash));
    const std::string complaint = LanguageMgr::GetInstance().GetLanguageText("h_labatip_07");
    // Searches every label of the main menu for the exact text of the complaint, so the test does
    // not depend on which one the loudspeaker uses.
    const auto complains = [&]
    {
        return std::ranges::any_of(UIManager::GetInstance().GetPage("UIMainMenu")->Root()->AllBelow<Label>(false),
            [&](const Label* label) { return label->Text() == complaint; });
    };
    EXPECT_FALSE(PlayUntil(complains, 10));
}

TEST_F(LessonsTest, TrashThatIsGoneHoldsNobodyUp)
{
    StartNew();
    ASSERT_TRUE(FollowUntil([] { return Guide().IsCurrentGuideType(CleanTrash); }, 30));
    // Each click takes a piece away, so the loop ends when none is left. The lesson then has no
    // target and must still finish within 20 seconds.
    while (TrashItem* const trash = TrashMgr::GetInstance().GetFirstTrashItem())
        trash->Click();
    ASSERT_TRUE(FollowThrough(CleanTrash, 20));
    ExpectAHospitalThatWorks();
}

TEST_F(LessonsTest, WithoutTheFirstCoinThePlayerIsFreeAllTheSame)
{
    StartNew();
    ASSERT_TRUE(FollowThrough(CleanTrash));
    Player().GetData().guideDict.Set(CuredFirstPatient, true); // so its start is refused
    Guide().StartGuide(LowRankDeBuff);
    EXPECT_FALSE(Guide().IsGuide()) << "nobody could tap it";
    // The first cure must release the lock on input by itself within four seconds, since the
    // lesson that would have done so was refused.
    ASSERT_TRUE(PlayUntil([] { return Cures() == 1; }, 90));
    EXPECT_TRUE(PlayUntil([] { return !UIManager::IsLocking(); }, 4));
    ExpectAHospitalThatWorks();
}

TEST_F(LessonsTest, ALessonWaitsForABusyCameraAndClosesWhatOpensLate)
{
    StartWithout(UpgradeReception);
    DepartmentMgr& departments = DepartmentMgr::GetInstance();
    // Sends the camera off to another room first, so that the lesson asked for next finds it busy
    // and has to wait its turn.
    MainCameraMgr::GetInstance().Controller()->CameraLookAtTransform(
        *departments.GetDepartmentTransform(DepartmentType::Casualty), false, [] {});
    Guide().StartGuideAt(*departments.GetDepartmentTransform(DepartmentType::Reception), UpgradeReception);
    ASSERT_TRUE(PlayUntil([] { return Guide().IsGuide(); }, 5));
    // A page that opens after the lesson has begun must be closed again within a second, or it
    // would stand before what is being shown.
    UIManager::GetInstance().ShowPage("UISettings");
    Play(1);
    EXPECT_FALSE(UIManager::GetInstance().IsActive("UISettings"));
    atEachStep = ExpectAStepThatCanBeRead;
    EXPECT_TRUE(FollowThrough(UpgradeReception));
}

TEST_F(LessonsTest, ALessonThatComesFirstGivesTheCameraBack)
{
    StartWithout(FixEquipment);
    Forget(HighRankBuff);
    Guide().StartGuideAt(*DepartmentMgr::GetInstance().GetDepartmentTransform(DepartmentType::Casualty), FixEquipment);
    // Two frames are enough for the camera to set off for the first lesson but not to arrive. The
    // second lesson needs no camera and overtakes it, after which the player must be able to move
    // the view again.
    Frames(2);
    Guide().StartGuide(HighRankBuff);
    ASSERT_TRUE(FollowThrough(HighRankBuff));
    ExpectAHospitalThatWorks();
}

TEST_F(LessonsTest, AStarHasItsPageThoughTheFirstRewardWasNeverTaken)
{
    StartWithout(UpgradeReception);
    closesPages = false;
    Player().AddStar(1);
    Play(1);
    EXPECT_TRUE(UIManager::GetInstance().IsActive("UIGetBuff"));
}

TEST_F(LessonsTest, WhatCannotGetBetterIsTalkedPast)
{
    StartWithout(UpgradeReception);
    // Asks for far more than there is to buy, so the lesson finds nothing left to improve.
    Furnish(DepartmentType::Reception, 99);
    Guide().StartGuide(UpgradeReception);
    ASSERT_TRUE(FollowThrough(UpgradeReception));
    ExpectAHospitalThatWorks();
}

TEST_F(LessonsTest, AFullHospitalWaitsForItsAmbulance)
{
    Start();
    // Fills the hospital until no further patient can be created. Meanwhile then replaces each one
    // who leaves, so that no room appears for the ambulance before the test wants it.
    while (RoleMgr::GetInstance().CreateOnePatient())
        Play(2);
    Forget(UnlockDepartCasualty);
    Guide().StartGuide(UnlockDepartCasualty);
    meanwhile = [] { RoleMgr::GetInstance().CreateOnePatient(); };
    // Step 5 is parked as long as the hospital is full, and the line after it checks that no
    // ambulance exists yet.
    ASSERT_TRUE(FollowUntil([] { return Guide().GetCurrentGuideStep() == 5 && Guide().IsParked(); }, 60));
    ASSERT_FALSE(FindRole(RoleType::Ambulance));
    // The refilling has to stop first, or the places cleared below would be taken again at once.
    meanwhile = {};
    while (RoleMgr::GetInstance().PatientCount() > RoleMgr::GetInstance().GetMaxPatientsCount() / 2)
        FindRole(RoleType::Patient)->Recycle();
    atEachStep = ExpectAStepThatCanBeRead;
    EXPECT_TRUE(FollowThrough(UnlockDepartCasualty, 90));
}

// ---- When the player is elsewhere -------------------------------------------------------------------------------------------

class LessonsThatIntrude : public LessonsTest, public testing::WithParamInterface<GuideType>
{
};

TEST_P(LessonsThatIntrude, WhateverIsOpenOrOpeningMakesWay)
{
    StartWithout(GetParam());
    closesPages = false;
    UIManager& pages = UIManager::GetInstance();
    int videosWatched = 0;
    const auto spin = [&]
    {
        Player().AddDiamond(GameDefine::SlotCost);
        pages.ShowPage("UISlot");
        Play(1);
        Tap(Widget("UISlot", "btn_coin_slot"));
    };
    const std::pair<const char*, std::function<void()>> pursuits[] = {
        {"an offer", [&] { pages.ShowPage("UIGameEvent", Offer{3}); }},
        {"a spin", spin},
        {"a new level", [] { Send<GameEvent::PlayerLevelUp>(2); }},
        {"the chest", [&] { pages.ShowPage("UIGetRewards", std::vector{100}); }},
        {"a star", [&] { pages.ShowPage("UIGetBuff"); }},
        {"a shop", [&] { pages.ShowPage("UIFurnitureLevelUp", DepartmentType::Reception); }},
        {"the side panel", [&] { Tap(*pages.GetWidget("UIMainMenu", "btn_expand")); }},
        {"a video",
            [&] { ThirdPartMgr::ShowRewardedAd(Owned(Owner::Process(), [&](bool earned) { videosWatched += earned; })); }},
    };
    for (const auto& [pursuit, begin] : pursuits)
        for (const float headStart : {0.f, 0.7f})
        {
            SCOPED_TRACE(pursuit + std::string(headStart > 0 ? " is open" : " is opening"));
            // Plenty of gold, so that no purchase in a lesson or a pursuit fails for want of
            // money.
            Player().AddGold(100'000);
            Forget(GetParam());
            // Without this, the steps would count as known after the first round and the checks of
            // later rounds would not run.
            seen.clear();
            begin();
            Play(headStart);
            // Repairs are explained at the machine, so this lesson starts with the camera moving
            // there, while the other starts on the spot. That is why the pages below need a press
            // in one case only.
            if (GetParam() == FixEquipment)
                Guide().StartGuideAt(*DepartmentMgr::GetInstance().GetDepartmentTransform(DepartmentType::CosPlay), FixEquipment);
            else
                Guide().StartGuide(GetParam());
            for (const auto& [page, button] : {std::pair("UILevelUpRewards", "btn_ok"), {"UIGetBuff", "btn_claim"}})
                if (GetParam() == FixEquipment && IsOpen(page)) // the camera waits until it is taken
                    Press(page, button);
            ASSERT_TRUE(PlayUntil([] { return Guide().IsGuide() && !IsOpen("UIVideoNotice"); }, 10));
            atEachStep = ExpectAStepThatCanBeRead;
            ASSERT_TRUE(FollowThrough(GetParam(), 20));
            ExpectAPlayerWhoIsFree();
            pages.CloseAllPages();
            Play(1);
        }
    // The video is begun twice, once for each head start. Both must be paid out, although a lesson
    // started in between.
    EXPECT_EQ(videosWatched, 2);
}

INSTANTIATE_TEST_SUITE_P(, LessonsThatIntrude, testing::Values(FixEquipment, HighRankBuff),
    [](const auto& lesson) { return std::string(NameOf(lesson.param)); });

// The first car often parks during another lesson, and the player finds it before Mia does.
TEST_F(LessonsTest, MiaPromisesOnlyARewardThatIsThere)
{
    Start();
    RandMissionMgr& missions = RandMissionMgr::GetInstance();
    for (const bool isClaimed : {false, true})
    {
        SCOPED_TRACE(isClaimed ? "the reward was taken" : "the reward waits");
        // Clears the missions, so the second round does not start with the reward of the first.
        Player().GetData().randMission = {};
        // Two cars wait and the earlier one is clicked, so the lesson has to choose the one that
        // can still be tapped.
        AwardCar* const early = RoleMgr::GetInstance().CreateAwardCar();
        ASSERT_TRUE(PlayUntil([=] { return IsIn(*early, "WaitClick"); }, 60));
        AwardCar* const late = RoleMgr::GetInstance().CreateAwardCar();
        ASSERT_TRUE(PlayUntil([=] { return IsIn(*late, "WaitClick"); }, 60));
        early->GetRoleAI()->ClickRole();
        ASSERT_TRUE(missions.IsCurMissionCompleted());
        if (isClaimed)
            missions.GetCurMissionReward();
        for (const GuideType lesson : {RandMission, ClickAwardCar})
            Forget(lesson);
        seen.clear();
        Guide().StartGuide(RandMission);
        // The two checks read as "if it is this step, then": the first step must point at the
        // later car, and step 2 may come only while a reward is there.
        atEachStep = [&]
        {
            ExpectAStepThatCanBeRead();
            EXPECT_TRUE(StepName() != "ClickAwardCar_0" || Guide().GetCurrentGuideTarget() == &late->Object());
            EXPECT_TRUE(StepName() != "ClickAwardCar_2" || missions.IsCurMissionCompleted());
        };
        ASSERT_TRUE(FollowThrough(ClickAwardCar));
        // The step that speaks of the reward must be shown if it waits and be left out if it was
        // taken.
        EXPECT_EQ(seen.contains("ClickAwardCar_2"), !isClaimed);
        ExpectAPlayerWhoIsFree();
        UIManager::GetInstance().CloseAllPages();
    }
}

// ---- Those that nothing starts ----------------------------------------------------------------------------------------------

TEST_F(LessonsTest, SpareLessonsRunWhenTheyAreStarted)
{
    StartWithout(UpgradeReception);
    ASSERT_TRUE(PlayUntil([] { return FindRole(RoleType::Patient, "Wait"); }, 60));
    Player().AddGold(1'000'000);
    for (const GuideType lesson : {NewDiseases, HidePatient, CatchGhost, UnlockDepartFrog, UpgradeDepart})
    {
        Forget(lesson);
        // Each lesson is given a patient as its item, whether it needs one or not, and the item is
        // set before the start.
        Guide().SetCurrentGuideItem(&FindRole(RoleType::Patient)->Object());
        Guide().StartGuide(lesson);
        ASSERT_TRUE(FollowThrough(lesson));
        Play(1);
    }
    // Checks that the Frog lesson led to a real purchase and did not just run through its lines.
    EXPECT_TRUE(DepartmentMgr::GetInstance().IsDepartmentUnlock(DepartmentType::Frog));
    const int cures = Cures();
    // The lesson on the reception was left open at the start and must now come by itself, no more
    // than five cures later.
    ASSERT_TRUE(PlayUntil([] { return Guide().IsCurrentGuideType(UpgradeReception); }, 300));
    EXPECT_LE(Cures(), cures + 5);
}

// ---- Hints ------------------------------------------------------------------------------------------------------------------

TEST_F(LessonsTest, AnIdlePlayerIsShownWhatWaits)
{
    Start();
    UIManager& pages = UIManager::GetInstance();
    const auto isPointedAt = [&](const char* widget)
    { return GuideFingerMgr::GetInstance().IsFingerActive(pages.GetWidget("UIMainMenu", widget)); };
    pages.ShowPage("UISettings");
    // Settings stay open for 15 seconds, longer than the hint needs. If that time counted, the
    // finger would be there 9.5 seconds after closing. It must appear between 9.5 and 11.5
    // seconds.
    Play(15);
    pages.Close("UISettings");
    Play(9.5f);
    EXPECT_FALSE(isPointedAt("btn_expand")) << "time on a page is not idle";
    Play(2);
    EXPECT_TRUE(isPointedAt("btn_expand")) << "today's gift lies there";
    Play(0.4f);
    TakePicture("hint");
    Tap(*pages.GetWidget("UIMoneyGroup", "gold_bg"));
    Play(5);
    // A tap counts as being busy, so the finger goes and must still be away five seconds later.
    EXPECT_FALSE(isPointedAt("btn_expand"));

    pages.Close("UISkillTips");
    // Completes a daily mission by hand, so that something waits behind the missions button and
    // the finger moves there.
    MissionsMgr::GetInstance().SetSubMisssionAutoComplete(MissionType::Daily, MissionsSubType::Slot);
    ASSERT_TRUE(PlayUntil([&] { return isPointedAt("btn_task"); }, 12));
    const SceneObject& finger = *GuideFingerMgr::GetInstance().GetFingerObjByTransform(pages.GetWidget("UIMainMenu", "btn_task"));
    const SceneObject& missionAbove = Widget("UIMainMenu", "node_randmission");
    // Compares the upper edge of the finger with the lower edge of the mission above it. The
    // finger moves, so the check runs for two seconds and not on a single frame.
    const auto hidesIt = [&]
    { return finger.Get<UiRect>()->WorldCorners()[1].y > missionAbove.Get<UiRect>()->WorldCorners()[0].y; };
    EXPECT_FALSE(PlayUntil(hidesIt, 2));
}
