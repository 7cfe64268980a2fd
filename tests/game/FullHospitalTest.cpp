// Hours of a hospital with every room open, with its troubles.

#include "game/PlayedGame.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/FurnitureConfigDataMgr.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/HistoryMgr.h"
#include "roles/RoleBase.h"
#include "roles/RoleMgr.h"
#include "roles/points/GameSceneEventTarget.h"

namespace
{
#ifdef __SANITIZE_ADDRESS__
constexpr bool PlaysItOut = false; // ten times slower: a look at the beginning
#else
constexpr bool PlaysItOut = true;
#endif
// Seconds of play in one call of PlayAnHour. With the short value both tests stop before they
// judge the cures.
constexpr int Hour = PlaysItOut ? 3600 : 300;

// Open has to come first, since it starts the game and begins the count of caught ghosts that
// ExpectTroublesCameAndWent reads.
class FullHospital : public PlayedGame, public Living
{
protected:
    void Open(uint64_t seed)
    {
        Start({.seed = seed});
        EventBus::Register(GameEvent::RemoveGhost, this, &FullHospital::OnGhostCaught);
    }

    // The cures of that hour.
    int PlayAnHour(const std::function<void()>& eachSecond)
    {
        // The history counts from the start of the game, so the difference leaves only the cures
        // of this call.
        const int before = history().GetTotalCurePatientsCount();
        for (int second = 0; second < Hour; ++second)
        {
            Play(1);
            eachSecond();
        }
        return history().GetTotalCurePatientsCount() - before;
    }

    void ExpectTroublesCameAndWent() const
    {
        const HospitalData& hospital = PlayerMgr::GetInstance().CurrentHospitalData();
        EXPECT_GT(ghostsCaught, 0);
        // Ghosts may be about at the end, but they must not pile up.
        EXPECT_LT(RoleMgr::GetInstance().GetRoles(RoleType::Ghost).Count(), 8u);
        EXPECT_GT(history().GetHistoryCount(HistoryType::FixEquipment), 0);
        EXPECT_LE(DepartmentDataMgr::GetInstance().ErrorDepartmentCount(), 2);
        // These are copies, taken before the record is saved and loaded again, so that the loaded
        // values are compared with the earlier ones and not with themselves.
        const std::pair coolDowns(hospital.LastSpyTime, hospital.LastDeathTime);
        // Both must have been set, or the comparison below would only find two untouched values
        // equal.
        EXPECT_TRUE(coolDowns.first > 0 && coolDowns.second > 0);
        PlayerMgr::GetInstance().SaveData();
        PlayerMgr::GetInstance().InitOrLoadData();
        const HospitalData& loaded = PlayerMgr::GetInstance().CurrentHospitalData();
        EXPECT_EQ(std::pair(loaded.LastSpyTime, loaded.LastDeathTime), coolDowns);
    }

    static HistoryMgr& history() { return HistoryMgr::GetInstance(); }

private:
    void OnGhostCaught(const Payload&) { ++ghostsCaught; }
    int ghostsCaught = 0;
};

class GrowingHospital : public FullHospital, public testing::WithParamInterface<int>
{
};
} // namespace

TEST_F(FullHospital, LeftAloneItUsesAllItHasAndCuresOn)
{
    using enum SceneEventType;
    Open(1);
    Grow();
    // Begins with every place of these kinds. Each second those with somebody at them are struck
    // out, so what remains was never seen in use.
    GameSceneEventTarget::Points unused;
    for (const SceneEventType kind : {HospitalBed, BuyMedicine, RunningMachine, WalkStepStart, EatFood, StaffRestSleep,
             StaffRestPlay, StaffRestComputer, CasualtyCure})
        std::ranges::copy(*GameSceneEventTarget::GetInstance()->GetSceneEventPos(kind), std::back_inserter(unused));
    // A place counts as used when any role stands at its own spot or at one below it.
    const auto isInUse = [](const Ref<RoleEventBehaviour>& place)
    {
        for (const RoleEventBehaviour* spot : place->Object().AllBelow<RoleEventBehaviour>())
            for (const auto& [id, role] : RoleMgr::GetInstance().GetAllRoles())
                if (RoleMgr::IsArrivePos(*role, spot->Pos()))
                    return true;
        return false;
    };
    const auto look = [&] { std::erase_if(unused, isInUse); };
    const int first = PlayAnHour(look), second = PlayAnHour(look);
    if (!PlaysItOut)
        return;
    // A tenth fewer cures is allowed for chance: after 100 in the first hour the second needs at
    // least 91.
    EXPECT_GT(second, first * 9 / 10);
    for (const auto& place : unused)
        ADD_FAILURE() << "nobody used " << place->Object().Name();
    ExpectTroublesCameAndWent();
}

TEST_P(GrowingHospital, BoughtInAnyOrderWithVisitorsTappedAtAnyMoment)
{
    Open(uint64_t(GetParam()));
    auto& records = DepartmentDataMgr::GetInstance();
    auto& departments = DepartmentMgr::GetInstance();
    // Unlocks a random department, perhaps hires there, and buys one step of a random piece of
    // furniture unless it is at its highest level.
    const auto buySomething = [&]
    {
        const DepartmentType department = CSUtils::RandomArrayItem(records.GetAllDepartmentTypes());
        if (department == DepartmentType::GuardRoom)
            return;
        Unlock(department);
        const auto& staff = StaffConfigDataMgr::GetInstance();
        // The number of places is tested first, so the draw of an index never gets an empty range.
        // With both bounds included, 0 to 3 means one time in four.
        if (const int places = staff.GetDepartmentAllRoleCount(department); places > 0 && CSUtils::RandomInt(0, 3) == 0)
            departments.DepartmentRoleTypeSetWork(
                department, staff.GetDepartmentRoleIdToIndex(department, CSUtils::RandomInt(0, places - 1)));
        const auto& furniture = FurnitureConfigDataMgr::GetInstance();
        const int type = CSUtils::RandomArrayItem(furniture.FurnitureConfigAllTypes(department));
        if (records.GetDepartmentFurnitureTypeLevel(department, type) <
            furniture.GetDepartmentFurnitureMaxLevel(department, type))
            departments.DepartmentBuyDevice(department, type);
    };
    const auto play = [&]
    {
        // One second in five brings a purchase, about 720 in a full hour.
        if (CSUtils::RandomInt(0, 4) == 0)
            buySomething();
        // At most one visitor of each type is tapped in a second, with a chance of 1 in 21, so
        // they are met at varied moments of their stay.
        for (const RoleType type : {RoleType::Ghost, RoleType::Spy, RoleType::Death})
            if (RoleBase* const visitor = FindRole(type); visitor && CSUtils::RandomInt(0, 20) == 0)
                visitor->ClickRole();
    };
    const int first = PlayAnHour(play), second = PlayAnHour(play);
    if (!PlaysItOut)
        return;
    // This hospital keeps growing, so unlike the one left alone it must cure more in the second
    // hour.
    EXPECT_GT(second, first);
    ExpectTroublesCameAndWent();
}

INSTANTIATE_TEST_SUITE_P(Seeds, GrowingHospital, testing::Values(2, 3));
