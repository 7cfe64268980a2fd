/*
 * Runs the same two tests for the ward, the pharmacy and the recovery room, each described by a
 * Room. The first follows one patient at a time from each clinic and compares gown with position
 * on every poll; the second sends nine together and records who is treated and where. Both
 * recognise a treatment by its name within the patient's state path.
 */
#include "game/patients/Visit.h"

#include "engine/animation/Model.h"

using enum DepartmentType;

namespace
{
constexpr float Threshold = 30.8f; // of the three rooms, along the upper corridor

struct Room
{
    DepartmentType type;
    std::vector<std::string> treatments; // states
    size_t places;                       // when all is bought and everybody hired
};

// GoogleTest finds this by the argument's type and prints the department's name for the parameter.
void PrintTo(const Room& room, std::ostream* text)
{
    *text << NameOf(room.type);
}

class Aftercare : public Visit, public testing::WithParamInterface<Room>
{
};

bool WearsGown(const Patient& patient)
{
    return patient.Get<Model>()->Shown().find("BingHao") != std::string::npos;
}
} // namespace

// All five ways to the room: some of them brush past its own door, or those of the other two.
TEST_P(Aftercare, FromEveryClinicTheGownIsWornInsideAndNowhereElse)
{
    const auto& [room, treatments, mostPlaces] = GetParam();
    Start();
    Unlock(room);
    for (const DepartmentType clinic : Clinics)
    {
        SCOPED_TRACE(NameOf(clinic));
        Unlock(clinic);
        bool wasTreated = false;
        // Another patient comes until one is seen in treatment; the fourth failure ends the test.
        for (int tries = 0; !wasTreated; ++tries) // cures may fail
        {
            ASSERT_LT(tries, 4);
            PretendCures(1);
            coins.clear();
            // Recovery wants an odd id, the other two an even one. Id 7 for the ward gives 1 != 0,
            // so that patient is recycled and the next one is taken.
            if (Patient& patient = Come(clinic); patient.GetID() % 2 != (room == Recovery))
            {
                patient.Recycle();
                Come(clinic);
            }
            const auto isOver = [&]
            {
                const Patient* const patient = Only();
                if (!patient)
                    return true;
                // Within half a unit of the threshold either look is accepted: 31.0 is not
                // checked, 31.4 must wear the gown.
                if (std::abs(patient->Position().z - Threshold) > 0.5f)
                {
                    EXPECT_EQ(WearsGown(*patient), patient->Position().z > Threshold) << Watch::Describe(*patient);
                }
                wasTreated |= std::ranges::any_of(treatments, [=](const std::string& state) { return IsIn(patient, state); });
                return HasFailure();
            };
            ASSERT_TRUE(PlayUntil(isOver, 200)) << Watch::Describe(*Only());
            ASSERT_FALSE(HasFailure());
        }
        EXPECT_TRUE(std::ranges::count(coins, Patient::FeeOf(room)));
    }
}

TEST_P(Aftercare, MoreComeThanThereArePlacesAndAllHaveTheirTurn)
{
    const auto& [room, treatments, mostPlaces] = GetParam();
    Start();
    Unlock(room);
    std::set<int> treated;
    std::set<float> places;
    for (int i = 0; i < 9; ++i)
    {
        PatientData& data = Come(CosPlay).GetPatientData();
        data.IsHealing = true;
        // The braced list is built before it is assigned, so back() still reads the old route and
        // its last stop is kept.
        data.RoleEventBehaviourList = {Points().GetTalkDepartmentEvent(room), data.RoleEventBehaviourList.back()};
    }
    const auto look = [&]
    {
        for (const Patient* patient : Patients())
            if (std::ranges::any_of(treatments, [=](const std::string& state) { return IsIn(patient, state); }))
            {
                treated.insert(patient->GetID());
                // Places are told apart by x alone, so no two in a room may share it.
                places.insert(Points().GetDepartmentCure(room, *patient)->Pos().x);
            }
        return Patients().empty();
    };
    const std::string waitsInLine = std::string(room == Ward ? "InHospital" : NameOf(room)) + "_WaitState";
    // look() stands first so that treatments are recorded on each poll, also while the line is
    // still forming.
    PlayUntil([&] { return look() || FindRole(RoleType::Patient, waitsInLine); }, 90);
    HireAll(room); // while they wait
    Furnish(room, 2);
    ASSERT_TRUE(PlayUntil(look, 400)) << Watch::Describe(*Only());
    EXPECT_EQ(treated.size(), 9u);
    EXPECT_EQ(places.size(), mostPlaces);
}

INSTANTIATE_TEST_SUITE_P(Rooms, Aftercare,
    testing::Values(Room{Ward, {"SleepState"}, 4}, Room{Pharmacy, {"Pharmacy_BuyState"}, 3},
        Room{Recovery, {"Recovery_Run_State", "Recovery_Walk_State"}, 4}));
