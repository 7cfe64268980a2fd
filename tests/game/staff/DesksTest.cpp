/*
 * Checks the staff who work at a fixed place: receptionists, doctors, ward, recovery and pharmacy
 * nurses, and the one who kisses the frog. Work reaches them as events on the bus, mostly with a
 * department or a slot number, and the tests watch pose, position, speed and energy to see who
 * took it. Several tests fill slots 1 and 3 without 2, so that a slot number cannot pass for a
 * position in a list. Promotions are thrown in at awkward moments, since they go through the same
 * call as hiring.
 */
#include "game/staff/StaffedGame.h"

#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include "patients/Patient.h"
#include "roles/points/GameSceneEventTarget.h"
#include "staff/desks/Doctor.h"

using enum RoleAnimatorState;

class DesksTest : public StaffedGame
{
protected:
    // Looks up the staff ID for the slot and puts it to work. An empty slot is filled this way,
    // and a second call for the same slot promotes whoever holds it.
    static void HireOrPromote(DepartmentType department, RoleType role, int slot)
    {
        DepartmentMgr::GetInstance().DepartmentRoleTypeSetWork(
            department, StaffConfigDataMgr::GetInstance().GetStaffID(department, role, 1, slot));
    }
    // The working flag alone is not enough, as she may still be on her way; she must also have
    // reached her own work point.
    static bool IsAtWork(const Nurse& nurse)
    {
        return nurse.IsWorking() && RoleMgr::IsArrivePos(nurse, nurse.GetNurseAI()->GetWorkEventBehaviour()->Pos());
    }
    static float Speed(const Nurse& nurse) { return nurse.GetNavMeshAgent()->Agent().speed; }
};

TEST_F(DesksTest, StaffWhoHaveWanderedOffRunBackForAPatient)
{
    Open({});
    Nurse &desk = Member(RoleType::Reception), &doctor = Member(RoleType::Doctor);
    ASSERT_TRUE(PlayUntil([&] { return !desk.IsWorking() && !doctor.IsWorking(); }, 30));
    Play(8);
    // Taken after the idle time and before the patient arrives, so that the difference at the end
    // is the price of this one patient.
    const int deskEnergy = desk.GetNurseData()->Physical, doctorEnergy = doctor.GetNurseData()->Physical;
    const Heard cures(GameEvent::PatientCureFinish);
    admitted = RoleMgr::GetInstance().CreateOnePatient()->GetID();

    ASSERT_TRUE(PlayUntilIn(desk, "Nurse_MovingState"));
    Play(0.1f);
    // Called back to work she runs at 4, and at the desk she must be back to 2, or she would keep
    // running on her later walks.
    EXPECT_EQ(Speed(desk), 4);
    ASSERT_TRUE(PlayUntil([&] { return Shows(desk, Ani_JieDai); }, 60));
    EXPECT_TRUE(IsAtWork(desk));
    EXPECT_EQ(Speed(desk), 2);

    const auto consults = [&]
    { return Shows(doctor, Ani_DoctorSitTalk) || Shows(doctor, Ani_DoctorSitNote) || Shows(doctor, Ani_DoctorSitDoubt); };
    ASSERT_TRUE(PlayUntil(consults, 60));
    EXPECT_TRUE(IsAtWork(doctor));
    ASSERT_TRUE(PlayUntil([&] { return !cures.empty(); }, 30));
    // One cure costs the doctor 5 points of energy, while receiving the patient costs the desk
    // nothing.
    EXPECT_EQ(doctor.GetNurseData()->Physical, doctorEnergy - 5);
    EXPECT_EQ(desk.GetNurseData()->Physical, deskEnergy);
}

TEST_F(DesksTest, EachAnswersOnlyWhatIsMeantForHer)
{
    Open({Ward, Recovery, Frog});
    HireOrPromote(Reception, RoleType::Reception, 3);
    HireOrPromote(Ward, RoleType::WardNurse, 3);
    Member(RoleType::Reception).GetNurseAI()->ChangeWorking();
    Play(0.2f);
    Nurse &desk = Member(RoleType::Reception), &ward = Member(RoleType::WardNurse, 3), &gym = Member(RoleType::RecoveryNurse);
    Nurse& doctor = *RoleMgr::GetInstance().GetDepartmentTypeDoctor(Frog);
    // The rows run in order and build on each other: WardFinish can change the pose only because
    // StartWard did so just before. Ward number 3 is meant for the nurse in slot 3, so 1 must
    // leave her unmoved, and so must the recovery event with the right number.
    const std::tuple<GameEvent, Payload, Nurse*, bool> cases[] = {
        {GameEvent::PatientStartReception, {Reception, &Member(RoleType::Reception, 3)}, &desk, false},
        {GameEvent::PatientStartReception, {Reception, &desk}, &desk, true},
        {GameEvent::StartWard, {1}, &ward, false},
        {GameEvent::StartRecovery, {3}, &ward, false},
        {GameEvent::StartWard, {3}, &ward, true},
        {GameEvent::WardFinish, {3}, &ward, true},
        {GameEvent::StartRecovery, {1}, &gym, true},
        {GameEvent::PatientStartTalk, {CosPlay}, &doctor, false},
        {GameEvent::PatientStartTalk, {Frog, 1}, &doctor, false},
        {GameEvent::PatientStartTalk, {Frog}, &doctor, true},
        {GameEvent::PatientStartTalkFinish, {Frog}, &doctor, true},
    };
    for (const auto& [event, payload, member, answers] : cases)
    {
        const RoleAnimatorState before = member->GetAnimator()->GetRoleAnimatorState();
        EventBus::Send(event, payload);
        // No time passes between sending and looking, so an answer is a change of pose made within
        // the handler itself.
        EXPECT_EQ(!Shows(*member, before), answers) << int(event);
    }
}

TEST_F(DesksTest, MedicineIsFetchedByTheCountersOwnNurse)
{
    Open({Pharmacy});
    HireOrPromote(Pharmacy, RoleType::PharmacyNurse, 3);
    Play(0.2f);
    Nurse& nurse = Member(RoleType::PharmacyNurse, 3);
    const Heard given(GameEvent::GiveMedicine);
    Send<GameEvent::BuyMedicine>(3);
    ASSERT_TRUE(PlayUntil([&] { return Shows(nurse, Ani_Take); }, 10));
    EXPECT_FALSE(IsIn(Member(RoleType::PharmacyNurse, 1), "Medicine"));
    ASSERT_TRUE(PlayUntil([&] { return Shows(nurse, Ani_Move); }, 8.5f));
    // The promotion comes in the middle of the errand. The box must still be handed over, with
    // counter 3 in the event, and she must be at her own place when it is.
    HireOrPromote(Pharmacy, RoleType::PharmacyNurse, 3); // with the box in her hand
    ASSERT_TRUE(PlayUntil([&] { return !given.empty(); }, 10));
    EXPECT_EQ(given[0].Get(0, 0), 3);
    EXPECT_TRUE(IsAtWork(nurse));
    // Read at the moment of handing over; the 5 points are taken off afterwards, by the time she
    // is back in her working state.
    const int energy = nurse.GetNurseData()->Physical;
    EXPECT_TRUE(PlayUntilIn(nurse, "Nurse_WorkingState", 2));
    EXPECT_EQ(nurse.GetNurseData()->Physical, energy - 5);
}

// The end of a kiss that was broken off must not seat her wherever she stands.
TEST_F(DesksTest, ThePrincessKissesOnlyFromHerSeat)
{
    Open({Frog, Lounge});
    CureDoctor& princess = *RoleMgr::GetInstance().GetDepartmentTypeCureDoctor(Frog);
    const SceneObject& frog = GameSceneEventTarget::GetInstance()->GetCureEventBehaviour(Frog)->Object();
    EXPECT_EQ(princess.GetRoleType(), RoleType::CureDoctor);
    princess.StartCure();
    // From her seat the kiss starts within a tenth of a second, and afterwards she must be found
    // on the seat again.
    ASSERT_TRUE(PlayUntil([&] { return Shows(princess, Ani_KISS); }, 0.1f));
    ASSERT_TRUE(PlayUntil([&] { return IsAtWork(princess); }, 5));

    princess.StartCure();
    Play(0.1f);
    Put(princess, "Staff_RestState");
    Play(0.4f);
    // The kiss was broken off after 0.1 seconds, but its effect still hangs on the frog at 0.5.
    EXPECT_TRUE(frog.Find("Fx_Love"));
    // Asked again while she rests, she must not kiss. Six seconds are enough for the old effect to
    // vanish and for a late ending to show itself by pulling her out of her rest.
    princess.StartCure();
    Play(6);
    EXPECT_FALSE(frog.Find("Fx_Love"));
    EXPECT_TRUE(IsIn(princess, "Staff_RestState"));
}

// The hospital at work, with the second place of every room left empty and somebody promoted every few seconds.
TEST_F(DesksTest, HiredInAnyOrderEverybodyHasWork)
{
    Start();
    const std::pair<DepartmentType, RoleType> jobs[] = {{Reception, RoleType::Reception}, {Pharmacy, RoleType::PharmacyNurse},
        {Ward, RoleType::WardNurse}, {Recovery, RoleType::RecoveryNurse}, {Dining, RoleType::Cook}, {Dining, RoleType::Waiter}};
    for (const DepartmentType department : {CosPlay, Frog, Zombie, BigHead, Poor, ToolRoom, Lounge})
    {
        Unlock(department);
        HireAll(department);
    }
    for (const auto& [department, role] : jobs)
    {
        Unlock(department);
        Furnish(department);
        HireOrPromote(department, role, 3);
    }
    for (int round = 0; round < 5; ++round)
        for (const auto& [department, role] : jobs)
        {
            // Even rounds promote slot 3, odd rounds slot 1. Five rounds of six jobs at 15 seconds
            // make 450 seconds of play.
            HireOrPromote(department, role, round % 2 ? 1 : 3);
            Play(15);
        }

    // Listening begins after the promotions, so work done earlier cannot hide somebody who has
    // stopped working since.
    const Heard received(GameEvent::PatientStartReception), given(GameEvent::GiveMedicine);
    const auto both = [](const Heard& heard, auto slotOf)
    {
        std::set<int> slots;
        for (const Payload& payload : heard)
            slots.insert(slotOf(payload));
        // Equality is stricter than finding 1 and 3: an event for the empty slot 2 fails the test
        // too.
        return slots == std::set{1, 3};
    };
    Play(450);
    // Reception events carry the nurse herself, whose slot comes from Type(); medicine events
    // carry the slot as a plain number.
    EXPECT_TRUE(both(received, [](const Payload& talk) { return talk.Object<Nurse>(1)->Type(); }));
    EXPECT_TRUE(both(given, [](const Payload& box) { return box.Get(0, 0); }));
}
