/*
 * Follows patients through whole visits in the running game, from ordinary cures to deaths,
 * breakdowns, a rush and long play under load. A test usually unlocks a clinic, sets the history
 * of cures, brings a patient with Come and polls until the outcome shows. That outcome is read
 * from cures and coins, which the fixture's event handlers fill, and from the state of patient and
 * machine. Several tests end by checking that no point and no place in a queue is still taken.
 */
#include "game/patients/Visit.h"

#include "core/CSUtils.h"
#include "core/MainCameraCtrl.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "hospital/GameMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "patients/PatientAnimator.h"
#include "patients/PatientMoneyItem.h"
#include "staff/scores/TrashMgr.h"
#include "ui/UIManager.h"

using enum DepartmentType;

namespace
{
// Some holdings are legitimate, and Watch::IsExplained decides which. The queues of all five
// clinics must be empty.
void ExpectNothingIsHeld()
{
    const GameSceneEventTarget& points = *GameSceneEventTarget::GetInstance();
    for (const Holding& held : points.Holdings())
        EXPECT_TRUE(Watch::IsExplained(held)) << held.point->Object().Name() << " is still taken";
    for (const DepartmentType clinic : Clinics)
        EXPECT_EQ(points.WaitQueueLength(clinic), 0) << NameOf(clinic);
}
} // namespace

TEST_F(Visit, ANewHospitalRunsByItself)
{
    turnsAwayUninvited = false;
    Start();
    const int gold = PlayerMgr::GetInstance().Gold();
    Play(60);
    // Five to seven in the first minute, or about one every ten seconds.
    EXPECT_NEAR(HistoryMgr::GetInstance().GetHistoryCount(HistoryType::CreatePatient), 6, 1);
    Play(540);
    // Ten minutes have been played by now, 60 seconds and then 540.
    EXPECT_GE(cures.size(), 20u);
    EXPECT_GE(PlayerMgr::GetInstance().Gold() - gold, 15 * Patient::FeeOf(CosPlay));
    EXPECT_GT(PlayerMgr::GetInstance().GetData().playerLv, 1);
}

TEST_F(Visit, EveryClinicCuresFromDoorToDoor)
{
    Start();
    for (const bool byCar : {false, true})
        for (const DepartmentType clinic : Clinics)
        {
            SCOPED_TRACE(std::string(NameOf(clinic)) + (byCar ? " by car" : ""));
            Unlock(clinic);
            ASSERT_TRUE(PlayUntil([] { return TrashMgr::GetInstance().GetTrashCount() == 0; }, 200)); // it puts patients off
            PretendCures(1);
            cures.clear();
            coins.clear();
            // Only the id is kept, because the cured patient may go on as somebody else.
            const int id = Come(clinic, byCar).GetID();
            ASSERT_TRUE(PlayUntilIn("Patient_CureState"));
            Play(2);
            const Animator& machine = *DepartmentMgr::GetInstance().GetDepartmentCureDevice(clinic)->Get<Animator>();
            EXPECT_EQ(machine.Action(), 1);
            // Only a clip of exactly five seconds is compared with the machine's; others need not
            // run in step with it.
            if (Only()->Get<Animator>()->LengthOf(Only()->Get<Animator>()->Action()) == 5)
            {
                EXPECT_FLOAT_EQ(Only()->Get<Animator>()->Seconds(), machine.Seconds());
            }

            ASSERT_TRUE(PlayUntil([&] { return !cures.empty(); }, 6));
            const bool isCured = cures[0].result == CureResultType::Success;
            EXPECT_EQ(cures[0].clinic, clinic);
            // A new id is expected after a successful cure everywhere but at BigHead. After a
            // failure, or at BigHead, it is still the same patient.
            EXPECT_EQ(Only()->GetID() != id, isCured && clinic != BigHead) << "the cured look like everybody";
            EXPECT_EQ(Only()->IsShowAngry(), !isCured);
            EXPECT_EQ(bool(Only()->GetCar()), byCar);
            ASSERT_TRUE(PlayUntilAllHaveLeft(90)) << Watch::Describe(*Only());
            // The bool serves as a number: exactly one coin of the clinic's fee after a cure, none
            // after a failure.
            EXPECT_EQ(std::ranges::count(coins, Patient::FeeOf(clinic)), isCured);
            EXPECT_EQ(machine.Action(), 0);
            ExpectNothingIsHeld();
        }
}

TEST_F(Visit, ACoinPaysOnceWithTheBuffsThatRun)
{
    Start();
    const Vec3 floor = Points().GetCureFinishMoneyEventBehaviour(CosPlay)->Pos();
    LookAt(floor);
    // The cases build on each other, as no buff is ended between them. A coin of 7 pays 3 under
    // reduced revenues, and 7 again once double revenues are added.
    const struct
    {
        GameEventType starts;
        bool isTapped;
        int pays;
    } cases[]{{GameEventType::Unknown, false, 7}, {GameEventType::Unknown, true, 7}, {GameEventType::ReduceRevenues, true, 3},
        {GameEventType::DoubleRevenues, false, 7}};
    for (const auto& [starts, isTapped, pays] : cases)
    {
        if (starts != GameEventType::Unknown)
            PlayerMgr::GetInstance().AddEventRevenuesInfo(5, starts);
        coins.clear();
        SceneObject& coin = *GameMgr::GetInstance().ThrowMoney(floor, floor, 7);
        PlayerMgr::GetInstance().SaveData(); // what is never picked up is in the file all the same
        EXPECT_EQ(Saved().gold, PlayerMgr::GetInstance().Gold() + pays);
        Play(6);
        if (isTapped)
            Tap(coin);
        // Six seconds in, a tapped coin has paid and an untapped one has not.
        EXPECT_EQ(coins.size(), size_t(isTapped)) << "the last life's ten seconds are not this one's";
        // For the untapped coin this makes 11 seconds in all, past the ten after which it pays by
        // itself. The tapped one gets a second in which it must not pay again.
        Play(isTapped ? 1 : 5);
        EXPECT_EQ(coins, std::vector{pays});
    }
}

// Whatever comes between, at whatever step: the patient is billed at most once, leaves, and keeps nothing.
TEST_F(Visit, NobodyIsStrandedByWhatComesBetween)
{
    Start();
    Unlock(Ward);
    Unlock(Recovery);
    // The void() gives both branches of the conditional the same type; a patient who cannot be
    // persuaded is left alone.
    const std::pair<const char*, std::function<void(Patient&)>> troubles[]{{"tap", &Patient::ClickRole},
        {"death", &Patient::OnKill}, {"spy", [](Patient& patient) { patient.IsCanPersuade() ? patient.ExitHospital() : void(); }},
        {"a scythe that never falls", [](Patient& patient) { patient.GetPatientAI().Cower(); }}};
    for (const auto& [name, trouble] : troubles)
        for (const int seconds : {8, 21, 30, 35, 38, 43, 52, 70})
        {
            SCOPED_TRACE(name + (" after " + std::to_string(seconds)));
            PretendCures(1);
            cures.clear();
            Come(CosPlay, true);
            Play(float(seconds));
            // By the later moments the patient may have left already.
            if (Only())
                trouble(*Only());
            ASSERT_TRUE(PlayUntil(
                []
                {
                    // Checked on every poll and not just at the end, so that a second bill is
                    // noticed even if it is cleared again before the patient leaves.
                    EXPECT_LE(Only() ? Only()->GetPatientData().payMoney : 0, Patient::FeeOf(CosPlay));
                    return !Only();
                },
                200))
                << Watch::Describe(*Only());
            EXPECT_LE(cures.size(), 1u);
            ExpectNothingIsHeld();
        }
}

TEST_F(Visit, WhoIsDiagnosedGoesToTheMachineHoweverTheQueueMoves)
{
    Start();
    Patient& patient = Come(CosPlay);
    // A bill above zero is the sign that the diagnosis has been made.
    ASSERT_TRUE(PlayUntil([&] { return patient.GetPatientData().payMoney > 0; }, 100));
    Play(0.3f);
    // Calls the queue to move up and then taps the patient while it is on its way. It must still
    // reach the machine within 8 seconds, with one fee on its bill.
    Points().NoticeRoleQueueInfo(CosPlay);
    Play(0.3f);
    patient.ClickRole();
    ASSERT_TRUE(PlayUntilIn("Patient_CureState", 8));
    EXPECT_EQ(patient.GetPatientData().payMoney, Patient::FeeOf(CosPlay));
}

TEST_F(Visit, ARushAtTheReceptionIsServedToTheLast)
{
    Start();
    HireAll(Reception);
    for (const DepartmentType clinic : Clinics)
        Unlock(clinic);
    PretendCures(1);
    for (int i = 0; i < 28; ++i)
    {
        // 28 patients in under three seconds: six for each of the first three clinics and five for
        // each of the last two.
        Come(Clinics[i % 5]);
        Play(0.1f);
    }
    const auto isAtReception = [](const Patient* patient)
    { return patient->GetPatientData().GetCurrent()->GetDepartmentType() == Reception; };
    EXPECT_TRUE(PlayUntil([&] { return std::ranges::none_of(Patients(), isAtReception); }, 200));
    // At least 25 of the 28, so three may be lost on the way.
    EXPECT_TRUE(PlayUntil([&] { return cures.size() >= 25; }, 400)) << "a few turn back for the litter";
}

TEST_F(Visit, ABrokenMachineKeepsThePatientUntilItIsRepaired)
{
    Start();
    Come(CosPlay);
    ASSERT_TRUE(PlayUntilIn("Patient_WaitDoctorState"));
    // The machine fails only once the patient is waiting for the doctor, so it is already
    // committed to this clinic.
    DepartmentDataMgr::GetInstance().SetDepartmentDeviceError(CosPlay);
    ASSERT_TRUE(PlayUntilIn("Patient_WaitDeviceErrorState", 4));
    // Long enough to show that the patient stays in that state and does not just pass through it.
    Play(2);
    EXPECT_TRUE(IsIn(Only(), "Patient_WaitDeviceErrorState"));
    Repair(CosPlay);
    EXPECT_TRUE(PlayUntilIn("Patient_CureState", 6));
}

TEST_F(Visit, TheCureAfterTheThirtiethKills)
{
    Start();
    // Thirty cures are on record, so the coming one is the thirty-first.
    PretendCures(30);
    Come(CosPlay, true);
    ASSERT_TRUE(PlayUntil([&] { return !cures.empty(); }, 100));
    EXPECT_EQ(cures[0].result, CureResultType::Death);
    EXPECT_TRUE(PlayUntilAllHaveLeft(3));
    EXPECT_EQ(HistoryMgr::GetInstance().GetHistoryCount(HistoryType::CreateGhost), 1);
    // Longer than the ten seconds after which an untapped coin pays by itself, so a coin thrown at
    // the death would show up below.
    Play(11);
    EXPECT_TRUE(coins.empty());
    ExpectNothingIsHeld();
}

// Though the figure that it had on the machine is somebody else at the entrance by then.
TEST_F(Visit, ACureCountsAndItsPraiseRisesOverWhoeverWasCured)
{
    Start();
    const SceneObject& badges = *UIManager::GetInstance().GetPage("UIRoleTitle")->Root()->Find("GoodRate");
    for (const DepartmentType clinic : Clinics)
    {
        SCOPED_TRACE(NameOf(clinic));
        Unlock(clinic);
        ASSERT_TRUE(PlayUntil([] { return TrashMgr::GetInstance().GetTrashCount() == 0; }, 200)); // it puts patients off
        HistoryMgr::GetInstance().GetHistoryData().departCure->Clear();                           // the first cure never fails
        Patient& patient = Come(clinic);
        const int configID = patient.GetPatientData().ConfigID;
        cures.clear();
        // Ends at whichever comes first: the figure goes back to its pool, or the cure is reported
        // while it is still in use.
        ASSERT_TRUE(PlayUntil([&] { return !patient.IsActive() || !cures.empty(); }, 200));
        EXPECT_EQ(patient.IsActive(), clinic == BigHead);
        if (!patient.IsActive())
        {
            Patient& next = *RoleMgr::GetInstance().CreatPatient(configID);
            // The pool must hand out the very same object, or the case that this test is about
            // would not arise.
            ASSERT_EQ(&next, &patient);
            // Gives the reused figure another id and puts it at the entrance before the cure is
            // reported, so praise that followed the object would rise in the wrong place.
            next.Init(9999, configID, PatientCarState::Null);
            next.PlaceAt(*Points().GetBirthEventBehaviour());
        }
        ASSERT_TRUE(PlayUntil([&] { return !cures.empty(); }, 1.1f));
        Play(0.5f);
        EXPECT_EQ(HistoryMgr::GetInstance().GetCurePatientsCount(clinic), 1);
        LookAt(Only()->Position());
        TakePicture("praise-" + std::string(NameOf(clinic)));
        // The last child is taken as the badge just shown.
        const SceneObject& badge = *badges.Children().back();
        ASSERT_TRUE(badge.IsActive());
        const Vec2 away = PixelsOf(badge) - Vec2(MainCameraMgr::GetInstance().MainCamera->WorldToScreen(Only()->Position()));
        // Only the horizontal distance counts, since the badge rises above the patient.
        EXPECT_LT(std::abs(away.x), 20);
        ASSERT_TRUE(PlayUntilAllHaveLeft(90));
    }
}

TEST_F(Visit, TheFirstPatientWaitsForNoLessonThatWillNotCome)
{
    turnsAwayUninvited = false;
    Start();
    const Patient& patient = *RoleMgr::GetInstance().CreateCameraFollowPatient();
    const Vec3 place = patient.Position();
    Play(2);
    // More than 6 units in two seconds, so it must average over 3 a second.
    EXPECT_GT(FlatDistance(patient.Position(), place), 6) << "it hurries";
}

TEST_F(Visit, EachAilmentMovesInItsOwnWay)
{
    using enum RoleAnimatorState;
    namespace Clip = RoleAnimatorType;
    // Neither model nor ailment settles the clip alone: Npc_33 and Npc_44 both have Zombie, yet
    // they talk with ZombieTalk and Talk.
    const struct
    {
        const char* model;
        DepartmentType ailment;
        RoleAnimatorState state;
        int clip;
    } cases[]{{"Npc_16", Poor, Ani_Move, Clip::PoorWalk}, {"Npc_16", Poor, Ani_Cure, Clip::PoorCure},
        {"Npc_22", CosPlay, Ani_Idle, Clip::CosIdle1}, {"Npc_22", CosPlay, Ani_Yawn, Clip::Yawn},
        {"Npc_33", Zombie, Ani_Talk, Clip::ZombieTalk}, {"Npc_44", Zombie, Ani_Move, Clip::JiangShiTiao},
        {"Npc_44", Zombie, Ani_Talk, Clip::Talk}, {"Npc_QingWa_01", Frog, Ani_Talk, Clip::ForgIdle},
        {"Npc_QingWa_01", Frog, Ani_Die, Clip::ForgDie}, {"Npc_QingWa_01", Frog, Ani_BaseSleep, Clip::SleepBase}};
    Start();
    for (const auto& [model, ailment, state, clip] : cases)
    {
        SceneObject& figure = *Pools::Take(std::string("Prefab/Role/") + model);
        auto& animator = figure.Add<PatientAnimator>();
        animator.Init(nullptr);
        // Set before SetStage, because the choice of clip depends on the ailment.
        animator.PatientDepartmentType = ailment;
        animator.SetStage(state);
        EXPECT_EQ(figure.Get<Animator>()->Action(), clip) << model << " " << NameOf(state);
    }
}

// MINUTES=60 makes a soak of it.
TEST_F(Visit, AGrownHospitalCuresOnUnderTapsAndPurchases)
{
    turnsAwayUninvited = false;
    Start();
    Grow();
    const auto departments = DepartmentDataMgr::GetInstance().GetAllDepartmentTypes();
    const int minutes = std::getenv("MINUTES") ? std::atoi(std::getenv("MINUTES")) : 12;
    for (int second = 0; second < minutes * 60; ++second)
    {
        // Only the last six minutes count: with 12 minutes the list is emptied at second 360, with
        // 60 at second 3240. Below six minutes it is never emptied.
        if (second == (minutes - 6) * 60)
            cures.clear();
        if (second % 6 == 0)
            RoleMgr::GetInstance().AddPatientQueueNum();
        if (Patient* const patient = CSUtils::RandomListItem(Patients()))
            patient->ClickRole();
        if (auto* const coin = GameMgr::GetInstance().MoneyParent().GetBelow<PatientMoneyItem>(false); coin && second % 3 == 0)
            coin->Click();
        // Every 20 seconds one department is drawn, and nothing is bought if it is GuardRoom. The
        // level rises every two minutes by integer division: second 700 gives 1 + 5 = 6.
        if (const DepartmentType department = CSUtils::RandomListItem(departments); second % 20 == 0 && department != GuardRoom)
            Furnish(department, 1 + second / 120);
        Play(1);
    }
    // Each clinic must still be curing at the end, with at least three cures since the list was
    // emptied.
    for (const DepartmentType clinic : Clinics)
        EXPECT_GE(std::ranges::count(cures, clinic, &Cure::clinic), 3) << NameOf(clinic);
}
