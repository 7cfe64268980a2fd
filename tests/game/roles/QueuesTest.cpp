// Who stands where, and that every seat, bed and facility comes back.
#include "game/PlayedGame.h"

#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include "patients/Patient.h"
#include "roles/RoleAI.h"
#include "roles/RoleMgr.h"
#include "roles/RoleNavMeshAgent.h"
#include "roles/points/GameSceneEventTarget.h"
#include "roles/points/PatientBirthCtrl.h"

#include <algorithm>

using enum DepartmentType;

class Queues : public PlayedGame
{
protected:
    void SetUp() override
    {
        Start();
        StopArrivals();
    }
    static GameSceneEventTarget& Places() { return *GameSceneEventTarget::GetInstance(); }
    static RoleEventBehaviour& Desk(DepartmentType department) { return *Places().GetTalkDepartmentEvent(department); }

    // Patients who do nothing by themselves.
    static std::vector<Patient*> Patients(int count)
    {
        std::vector<Patient*> patients;
        while (int(patients.size()) < count)
            patients.push_back(RoleMgr::GetInstance().CreatePatient(Places().GetBirthEventBehaviour(), false));
        return patients;
    }
    static std::vector<Patient*> Line(RoleEventBehaviour& desk, int count)
    {
        // They join in order, so an index into the result is also the place in the line, as long
        // as nobody was there before and nobody leaves.
        const auto patients = Patients(count);
        for (Patient* patient : patients)
            Places().QueueAddRole(desk, *patient);
        return patients;
    }
    static bool Sits(RoleEventBehaviour& desk, const Patient& patient)
    {
        return Places().GetWaitEvent(desk, patient)->GetSceneEventType() == SceneEventType::sitWait;
    }
    static int SlotOf(DepartmentType department, const Patient& patient)
    {
        // 0 stands for no slot, as the real ones count from 1.
        const RoleEventBehaviour* const slot = Places().GetDepartmentCure(department, patient);
        return slot ? slot->Index() : 0;
    }
};

TEST_F(Queues, FourStandTwoSitAndTheRestMayIdle)
{
    RoleEventBehaviour& desk = Desk(Reception);
    const auto line = Line(desk, 7);
    const RoleEventBehaviour& start = *Places().GetWaitEvent(desk, *line[0]);
    EXPECT_EQ(Places().GetQueuePos(desk, *line[0]), desk.Pos());
    // Index 0 is at the desk itself and 1 at the waiting point, with 2 and 3 a further 1.5 each
    // behind it. 4 and 5 sit, so 6 stands next in the line, at 4 and not at 7.5.
    for (const auto& [index, back] : {std::pair(1, 0.f), {2, 1.5f}, {3, 3.f}, {6, 4.f}})
        EXPECT_EQ(Places().GetQueuePos(desk, *line[index]), start.Pos() - start.Orientation() * back) << index;
    for (int index = 0; index < 7; ++index)
    {
        EXPECT_EQ(Sits(desk, *line[index]), index == 4 || index == 5) << index;
        EXPECT_EQ(Places().GreaterMaxIdleQueueLenght(Reception, *line[index]), index == 6) << index;
    }
}

TEST_F(Queues, BigHeadsHatsAndSnoutsKeepTheirDistance)
{
    for (const auto& [department, oneHead] : {std::pair(Reception, 1.35f), {BigHead, 1.35f}, {CosPlay, 1.35f}, {Frog, 1.2f}})
    {
        // The places of all desks of the department go into one list, so neighbours in parallel
        // lines are compared as well as those behind one another.
        std::vector<Vec3> places; // of all its lines
        for (const auto& desk : *Places().GetSceneEventPos(SceneEventType::talk))
            if (desk->GetDepartmentType() == department)
                for (const Patient* patient : Line(*desk, 4))
                    places.push_back(Places().GetQueuePos(*desk, *patient));
        // Each place matches itself, hence exactly one. Reception, BigHead and CosPlay need 1.35
        // between two people, Frog 1.2.
        for (const Vec3 place : places)
            EXPECT_EQ(
                std::ranges::count_if(places, [=, apart = oneHead](Vec3 other) { return FlatDistance(place, other) < apart; }), 1)
                << NameOf(department) << " at " << place.x << ", " << place.z;
    }
}

TEST_F(Queues, AFreeSeatIsKeptForWhoeverIsNext)
{
    RoleEventBehaviour& desk = Desk(CosPlay);
    const auto line = Line(desk, 12);
    // With the first gone, line[4] is fourth and has to stand, which frees a seat. Asking for a
    // place also settles it, so the order of the calls matters: line[11] asks before those nearer
    // the desk and must not get that seat.
    Places().QueueRemoveRole(&desk, *line[0]);
    Places().GetQueuePos(desk, *line[4]);  // called up, and leaves its seat
    Places().GetQueuePos(desk, *line[11]); // the last one asks first
    std::vector<Vec3> places;
    for (int index = 1; index <= 8; ++index)
        places.push_back(Places().GetQueuePos(desk, *line[index]));
    for (const Vec3 place : places)
        EXPECT_EQ(std::ranges::count_if(places, [=](Vec3 other) { return FlatDistance(place, other) < 0.85f; }), 1);
}

TEST_F(Queues, ASeatComesBackWhenItsHolderMissesItsCallOrLeaves)
{
    RoleEventBehaviour& desk = Desk(Reception);
    const auto line = Line(desk, 10);
    // Four leave at once, so line[4] goes from its seat straight to the desk without having been
    // called to a standing place. Its seat must be released all the same, like that of line[5],
    // which is recycled while seated.
    for (int served = 0; served < 4; ++served)
        Places().QueueRemoveRole(&desk, *line[served]);
    EXPECT_EQ(Places().GetQueuePos(desk, *line[4]), desk.Pos());
    line[5]->Recycle();
    for (const Patient* gone : {line[4], line[5]})
        EXPECT_EQ(std::ranges::count(Places().Holdings(), gone->GetID(), &Holding::roleID), 0);

    // The line is now 4, 6, 7, 8, 9, so line[9] has the first sitting place.
    Places().GetQueuePos(desk, *line[9]); // the fifth now
    EXPECT_TRUE(Sits(desk, *line[9]));
}

TEST_F(Queues, WhoIsTappedOnItsSeatSitsDownThereAgain)
{
    RoleEventBehaviour& desk = Desk(Reception);
    RoleMgr::GetInstance().Clear(); // nobody serves
    // The fifth in line is the first who sits, and with nobody served it doesn't move up during
    // the test.
    Patient& patient = *Line(desk, 5).back();
    patient.StartAI();
    // Asks for the waiting place anew each time, so going to a different one than before would
    // also count; the distance is to whatever place the patient holds now.
    const auto fromItsSeat = [&] { return FlatDistance(patient.Position(), Places().GetWaitEvent(desk, patient)->Pos()); };
    const auto sits = [&] { return IsIn(patient, "WaitState") && fromItsSeat() < 0.2f; };
    ASSERT_TRUE(PlayUntil(sits, 60));
    patient.ClickRole();
    Play(0.5f);
    EXPECT_GT(fromItsSeat(), 0.8f);
    EXPECT_TRUE(PlayUntil(sits, 10));
}

TEST_F(Queues, OnlyWhoHasStrayedIsOvertaken)
{
    RoleEventBehaviour& desk = Desk(CosPlay);
    const auto line = Line(desk, 2);
    // The limit lies between 1.9 and 2.1 from the desk. The far case has to come last, because it
    // swaps the two and the line stays swapped.
    for (const auto& [away, index] : {std::pair(1.9f, 1), {2.1f, 0}})
    {
        line[0]->Object().SetPosition(desk.Pos() + Vec3(away, 0, 0));
        Places().WaitCheckFront(desk, *line[1]);
        EXPECT_EQ(Places().GetRoleIndex(desk, *line[1]), index) << away;
    }
}

// They never idle, so there must be floor in the hall for all whom a poster brings.
TEST_F(Queues, TheSideDesksHaveRoomForTen)
{
    Grow();
    for (const int number : {2, 3})
    {
        RoleEventBehaviour& desk = *Places().GetSceneEventToIndex(SceneEventType::talk, number);
        for (Patient* patient : Line(desk, 10))
        {
            const Vec3 place = Places().GetQueuePos(desk, *patient);
            // The agent is set up before the warp that relies on it. If the patient then stands
            // within 0.1 of the place asked for, there is floor to walk on there.
            patient->GetNavMeshAgent()->SetRoleNavMeshAgent();
            patient->GetNavMeshAgent()->Agent().Warp(place);
            EXPECT_LT(FlatDistance(patient->Position(), place), 0.1f) << number << " at " << place.z;
            // The hall is taken as everything beyond z 6.5 and, nearer than that, a strip 2.5 wide
            // to each side of the middle.
            EXPECT_TRUE(place.z > 6.5f || std::abs(place.x) < 2.5f) << "inside a room: " << number << " at " << place.z;
        }
    }
}

TEST_F(Queues, TheShortestStaffedDeskIsChosen)
{
    Line(Desk(Reception), 1);
    // The second desk is empty but has no staff yet, so the first is chosen in spite of its
    // patient. Once all are hired the shorter line decides.
    EXPECT_EQ(Places().GetReceptionEventBehaviour()->Index(), 1);
    HireAll(Reception);
    EXPECT_EQ(Places().GetReceptionEventBehaviour()->Index(), 2);
}

TEST_F(Queues, BedsGoOutInOrderAndComeBackWhenTheSleeperLeaves)
{
    Unlock(Ward);
    const auto line = Line(Desk(Ward), 8);
    EXPECT_EQ(SlotOf(Ward, *line[0]), 1);
    // Unlocking alone brings fewer than four beds; the same patient gets the fourth after Furnish.
    EXPECT_EQ(SlotOf(Ward, *line[3]), 0) << "that bed is not bought";
    EXPECT_EQ(SlotOf(Ward, *Patients(1)[0]), 0) << "not in the queue";

    Furnish(Ward);
    for (int index = 0; index < 8; ++index)
    {
        // Four beds go to the first four in order. The next three wait without one, and the eighth
        // may idle.
        EXPECT_EQ(SlotOf(Ward, *line[index]), index < 4 ? index + 1 : 0);
        EXPECT_EQ(Places().GreaterMaxIdleQueueLenght(Ward, *line[index]), index == 7);
    }
    Places().QueueRemoveRole(*line[1]);
    // The fifth gets the bed that came free, number 2, and the lookup by bed number must agree
    // with the lookup by patient.
    EXPECT_EQ(SlotOf(Ward, *line[4]), 2);
    EXPECT_EQ(Places().GetCureEventRole(Ward, 2), line[4]);
}

TEST_F(Queues, ACounterOpensWithItsOwnNurse)
{
    Unlock(Pharmacy);
    Furnish(Pharmacy);
    // Index 2 belongs to counter 3, so counters 1 and 3 are open and 2 is passed over. The third
    // patient finds none.
    DepartmentMgr::GetInstance().DepartmentRoleTypeSetWork(
        Pharmacy, StaffConfigDataMgr::GetInstance().GetDepartmentRoleIdToIndex(Pharmacy, 2));
    const auto line = Line(Desk(Pharmacy), 3);
    EXPECT_EQ(SlotOf(Pharmacy, *line[0]), 1);
    EXPECT_EQ(SlotOf(Pharmacy, *line[1]), 3);
    EXPECT_EQ(SlotOf(Pharmacy, *line[2]), 0);
}

TEST_F(Queues, WhatIsGivenBackTwiceIsThereOnce)
{
    RoleEventBehaviour* const first = Places().GetUseParking();
    Places().RecycleParking(first);
    Places().RecycleParking(first);
    std::vector<RoleEventBehaviour*> places;
    // Empties the whole stock, which shows both that the place is in it once and that a returned
    // place goes to the back.
    while (Places().HaveParking())
        places.push_back(Places().GetUseParking());
    EXPECT_EQ(std::ranges::count(places, first), 1);
    EXPECT_EQ(places.back(), first);

    EXPECT_TRUE(Places().GetGuideUseTrash(-1).empty());
    // More trash than there is can be asked for; the answer then holds all of it.
    EXPECT_EQ(Places().GetGuideUseTrash(999).size(), Places().GetSceneEventPos(SceneEventType::Trash)->size());
    EXPECT_FALSE(Places().GetUseToilet(RoleSex::Unisex));
}

TEST_F(Queues, EveryThirdComesByCarAndNobodyAppearsInSight)
{
    PatientBirthCtrl births;
    births.Init();
    // Births 3 and 6 come by car. The counter starts with this controller, which is the test's
    // own.
    for (int birth = 1; birth <= 6; ++birth)
        EXPECT_EQ(births.GetBirthEventBehaviour()->GetSceneEventType() == SceneEventType::carBirth, birth % 3 == 0);

    const Vec3 seen = births.GetPatientBirthEvent()->Pos();
    // The camera looks at a place the controller has just offered, so the following six must fall
    // on others, more than 3 away from it.
    LookAt(seen, 5);
    for (int birth = 0; birth < 6; ++birth)
        EXPECT_GT(FlatDistance(births.GetPatientBirthEvent()->Pos(), seen), 3);
}

TEST_F(Queues, APlaceOpensWithItsFurnitureAndStaysOpenThroughEveryUpgrade)
{
    const auto closed = []
    {
        const auto points = GameSceneEventTarget::GetInstance()->Object().AllBelow<RoleEventBehaviour>();
        return std::ranges::count(points, false, &RoleEventBehaviour::IsCanUseEvent);
    };
    // Shows that there are closed points to begin with; otherwise the zeros below would hold
    // without any furniture doing its work.
    EXPECT_GT(closed(), 10);
    for (int level = 1; level <= 12; ++level)
    {
        Grow(level);
        Play(4);
        EXPECT_EQ(closed(), 0) << level;
    }
}
