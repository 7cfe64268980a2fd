/*
 * Checks the departments of the hospital in the real scene: opening, furnishing, hiring, breaking
 * and repairing, curing, and the doors and stages that belong to them. Most tests call Start,
 * change something through the department manager and then compare three things that have to
 * agree: the saved records, the people in the role manager and the objects in the scene. Records
 * changed before Start stand for what an earlier game left behind. Effects, repairs and cures need
 * time, so Run stands between an action and its result.
 */
#include "HospitalScene.h"

#include "data/PatientConfig.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Rect.h"
#include "hospital/UI3DModelMgr.h"
#include "hospital/departments/DepartmentTransformMono.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include "roles/RoleConfigDataMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "staff/cleaners/Cleaner.h"
#include "staff/desks/Doctor.h"
#include "ui/UIManager.h"

using enum DepartmentType;

class DepartmentsTest : public HospitalScene
{
protected:
    // "Doctor CosPlay, ...": everybody there is, in the order in which they came.
    static std::string Staff()
    {
        std::string all;
        // Roles are numbered from 0 without a gap, so the first number that finds nobody ends the
        // list.
        for (int id = 0; const RoleBase* role = RoleMgr::GetInstance().GetRole(id); ++id)
        {
            const RoleData& data = *role->GetRoleData();
            all += std::string(NameOf(data.GetRoleType())) + " " + std::string(NameOf(data.BelongDepartmentType)) + ", ";
        }
        return all;
    }
    // Somebody who can be put anywhere.
    static SceneObject& Visitor(Vec3 at)
    {
        SceneObject& visitor = World::Create("visitor");
        visitor.SetPosition(at);
        visitor.Add<RoleBase>().RegisterComponent();
        visitor.Add<Collider>().SetCapsule(Collider::Role::Body, {0, 0.6f, 0}, 0.6f, 2);
        return visitor;
    }
};

TEST_F(DepartmentsTest, AFreshHospitalShowsWhatIsOpen)
{
    Start();
    EXPECT_EQ(Staff(), "Doctor CosPlay, Cleaners ToolRoom, Reception Reception, Dean DeanOffice, ");
    // Number 0 is the doctor, the first in the list above.
    const RoleBase& doctor = *RoleMgr::GetInstance().GetRole(0);
    EXPECT_EQ(doctor.Object().Position(), GameSceneEventTarget::GetInstance()->GetDepartmentDoctorEvent(CosPlay)->Pos());

    int open = 0;
    for (const DepartmentType department : records.GetAllDepartmentTypes())
    {
        SCOPED_TRACE(NameOf(department));
        const SceneObject& root = departments.GetDepartmentByType(department)->Object();
        const bool isOpen = departments.IsDepartmentUnlock(department);
        open += isOpen;
        EXPECT_EQ(root.Find(root.Name() + "_unlock")->IsActive(), isOpen);
        const SceneObject* const locked = root.Find(root.Name() + "_lock");
        // Not all departments have a locked look or a door, so a missing one is accepted.
        EXPECT_TRUE(!locked || locked->IsActive() == !isOpen);
        const SceneObject* const door = scene->Find("doors/door_" + std::string(NameOf(department)) + "_1");
        EXPECT_TRUE(!door || door->IsActive() == isOpen);
        // A piece of furniture can be seen only if its department is open and the piece is owned.
        for (const DepartmentDeviceData& piece : *records.GetDepartmentDeviceData(department))
            EXPECT_EQ(piece.GetDepartmentDevice()->IsActive(),
                isOpen && records.IsHaveDepartmentFurnitureType(department, piece.DeviceType()));
    }
    EXPECT_EQ(open, 5);
    EXPECT_FALSE(World::Find("Fx_Place")); // nothing is new

    // The padlock follows the purse.
    EXPECT_TRUE(IsSeen("masks/mask_Casualty/text") && IsSeen("masks/mask_Casualty/Fx_UnLock"));
    // Now there is enough for Casualty, whose padlock is swapped for the other effect, while Frog
    // is still too dear.
    player.AddGold(1000);
    EXPECT_TRUE(IsSeen("masks/mask_Casualty/Fx_UnLock_1") && !scene->Find("masks/mask_Casualty/Fx_UnLock"));
    EXPECT_TRUE(IsSeen("masks/mask_Frog/Fx_UnLock"));
    // A single coin less closes the padlock again, so the purse held exactly the price.
    player.ConsumeGold(1, false);
    EXPECT_TRUE(IsSeen("masks/mask_Casualty/Fx_UnLock"));
}

TEST_F(DepartmentsTest, ADepartmentOpensOnceHoweverOftenItIsAsked)
{
    Start();
    const std::string before = Staff();
    // The second request must change nothing: the staff comes once, and the history counts one
    // opening.
    for (int tap = 0; tap < 2; ++tap)
        departments.SetDepartmentUnlock(Frog);
    EXPECT_EQ(Staff(), before + "CureDoctor Frog, Doctor Frog, ");
    EXPECT_EQ(Config::StaffConfig::getInstace().getCell(records.GetDepartmentDoctorID(Frog))->level, 1);
    EXPECT_EQ(HistoryMgr::GetInstance().GetHistoryCount(HistoryType::UnlockDepart), 1);
    // The opening is in the save at once, without a pause or a quit.
    EXPECT_NE(SaveStore::Read("PlayerData").find("\"UnlockDepart\":1"), std::string::npos);

    EXPECT_TRUE(IsSeen("keshi02/keshi02_unlock") && !IsSeen("keshi02/keshi02_lock") && IsSeen("doors/door_Frog_1"));
    EXPECT_FALSE(IsSeen("masks/mask_Frog/text") || scene->Find("masks/mask_Frog/Fx_UnLock"));
    // A change of the purse refreshes the padlocks and must not bring one back to an open
    // department.
    player.AddGold(1);
    EXPECT_FALSE(scene->Find("masks/mask_Frog/Fx_UnLock_1"));
    Run(0.5f); // the dialog has closed, and all is still to be seen
    EXPECT_TRUE(World::Find("roomOpened") && World::Find("lockOpened") && IsSeen("covered floor/keshi02_lock/sheet_1"));
    Run(4);
    EXPECT_FALSE(
        World::Find("roomOpened") || World::Find("lockOpened") || scene->Find("covered floor") || scene->Find("sheet_1"));

    // Frog's staff has come before, so only the end of the list is compared from here on.
    departments.SetDepartmentUnlock(Casualty);
    EXPECT_TRUE(Staff().ends_with("CasualtyNurse Casualty, Ambulance Unkown, Patient CosPlay, Stretcher Unkown, ")) << Staff();
    departments.SetDepartmentUnlock(Dining);
    EXPECT_TRUE(Staff().ends_with("Cook Dining, Waiter Dining, ")) << Staff();

    EXPECT_FALSE(departments.IsAllDepartmentsUnlocked());
    // Some of these are open already, and asking them again must do no harm. The hospital counts
    // as complete although GuardRoom was not asked here.
    for (const DepartmentType department : records.GetAllDepartmentTypes())
        if (department != GuardRoom)
            departments.SetDepartmentUnlock(department);
    EXPECT_TRUE(departments.IsAllDepartmentsUnlocked());
}

TEST_F(DepartmentsTest, FurnitureShowsEveryLevelInItsPlace)
{
    Start();
    const auto& furniture = FurnitureConfigDataMgr::GetInstance();
    for (const DepartmentType department : {CosPlay, Casualty, DeanOffice})
        for (const int type : furniture.FurnitureConfigAllTypes(department))
        {
            const auto& piece = *records.GetDepartmentDeviceData(department, type);
            SCOPED_TRACE(piece.GetDepartmentDevice()->Name());
            // What must stay the same through all levels is noted before the first purchase.
            const SceneObject* const parent = piece.GetDepartmentDevice()->Parent();
            const Vec3 at = piece.GetDepartmentDevice()->Position();
            const std::string accent = piece.GetDepartmentDevice()->GetBelow<Model>()->Accent();
            const size_t pieces = piece.GetDepartmentDevice()->AllBelow<Model>().size();
            const int last = furniture.GetDepartmentFurnitureMaxLevel(department, type);
            // Goes from the present level to the last. A piece that is not owned yet is bought in
            // the first round and raised in those after it.
            while (records.GetDepartmentFurnitureTypeLevel(department, type) < last)
            {
                const bool isOwned = records.IsHaveDepartmentFurnitureType(department, type);
                isOwned ? departments.ShowFurnitureLevelUpFlash(department, type) // as the page does
                        : departments.ShowBuyFurnitureFlash(department, type);
                departments.DepartmentBuyDevice(department, type);
                const int level = records.GetDepartmentFurnitureTypeLevel(department, type);
                // The object is asked for anew after each purchase instead of being kept, so the
                // checks look at what stands for the piece now.
                const SceneObject& shown = *piece.GetDepartmentDevice();
                EXPECT_TRUE(shown.IsActive() && shown.Parent() == parent && shown.Position() == at);
                EXPECT_EQ(shown.AllBelow<Model>().size(), pieces);
                // Besides level and accent this checks visibility: the flash shown just before
                // must not leave the real piece hidden after the purchase.
                for (const Model* model : shown.AllBelow<Model>())
                    EXPECT_TRUE(model->Level() == level && model->Accent() == accent && model->IsVisible()) << level;
            }
            Run(1.5f); // until the dust has settled
        }
    EXPECT_TRUE(scene->Find("scenes_kj/yizi02_12group")->Find("yizi02_12"));
    EXPECT_TRUE(scene->Find("keshi01/keshi04_01")); // the machine is always the same

    // The loop above has brought the piece to its last level, so there is no higher one to show,
    // and the highlight appears at level 12.
    departments.ShowFurnitureLevelUpFlash(CosPlay, 1);
    const SceneObject& piece = *departments.GetFurnitureTransform(CosPlay, 1);
    // The highlight is a separate object beside the piece, found by the piece's name with a word
    // added.
    const SceneObject* const highlight = piece.Parent()->Find(piece.Name() + " highlight");
    EXPECT_TRUE(highlight->IsActive() && highlight->GetBelow<Model>()->Level() == 12);
    // Hiding the flash has two halves: the highlight goes, and the piece it covered is seen again.
    departments.HideAllFlash(CosPlay);
    EXPECT_TRUE(!highlight->IsActive() && piece.IsActive() && piece.GetBelow<Model>()->IsVisible());
}

TEST_F(DepartmentsTest, AChosenMachineIsSeenAtWork)
{
    Start();
    for (const DepartmentType clinic : {CosPlay, Poor, BigHead, Frog, Zombie})
    {
        SCOPED_TRACE(NameOf(clinic));
        departments.SetDepartmentUnlock(clinic);
        const SceneObject& machine = *departments.GetDepartmentCureDevice(clinic);
        // The flash is asked for by type of device, so the type is looked up through the machine's
        // object.
        for (const DepartmentDeviceData& piece : *records.GetDepartmentDeviceData(clinic))
            if (piece.GetDepartmentDevice() == &machine)
                departments.ShowFurnitureLevelUpFlash(clinic, piece.DeviceType());
        // While the flash is on, the highlight is seen in place of the machine. Both must be in
        // the same clip at the same second, or the player would watch a machine that stands still.
        const Animator& hidden = *machine.Get<Animator>();
        const Animator& seen = *machine.Parent()->Find(machine.Name() + " highlight")->Get<Animator>();
        // For CosPlay a cure takes 5 seconds at speed 1, so at speed 2 it takes 2.5. The checks
        // after 1 and after 3 seconds lie on either side of that.
        departments.DepartmentPlayCureAni(clinic, 2, {});
        for (const float seconds : {1.f, 2.f}) // during the cure, and after it
        {
            Run(seconds);
            EXPECT_GT(hidden.Seconds(), 0);
            EXPECT_EQ(std::pair(seen.Clip(), seen.Seconds()), std::pair(hidden.Clip(), hidden.Seconds()));
        }
    }
}

TEST_F(DepartmentsTest, HiringFillsAPlaceAndThenRaisesWhoeverHasIt)
{
    Start();
    const auto& staff = StaffConfigDataMgr::GetInstance();
    // The worker of level 1 for the second place; the first place is already filled in a fresh
    // hospital.
    const int second = staff.GetStaffID(Reception, RoleType::Reception, 1, 2);
    const std::string before = Staff();
    EXPECT_EQ(departments.DepartmentRoleTypeSetWork(Reception, second), second);
    EXPECT_EQ(Staff(), before + "Reception Reception, ");
    int id = second;
    // Eleven calls with the same number as the first time, not with the one returned. Nine of them
    // raise the worker from level 1 to 10, and the last two change nothing.
    for (int level = 2; level <= 12; ++level) // there are ten
        id = departments.DepartmentRoleTypeSetWork(Reception, second);
    EXPECT_EQ(id, staff.GetStaffID(Reception, RoleType::Reception, 10, 2));
    EXPECT_EQ(records.GetDepartmentOtherNurseID(Reception, 2), id);
    // Raising changes the person who is there and adds nobody.
    EXPECT_EQ(Staff(), before + "Reception Reception, ");
}

// What was broken when the player left is broken still, and can be repaired.
TEST_F(DepartmentsTest, ABrokenMachineWaitsForItsRepair)
{
    // Done before Start, so that the scene is built from records in which the machines are already
    // broken. Frog has to be unlocked as well.
    records.InitHospitalData();
    records.GetDepartmentData(CosPlay)->IsError = true;
    records.GetDepartmentData(Frog)->IsError = records.GetDepartmentData(Frog)->UnLock = true;
    Start();
    SceneObject* const button = UIManager::GetInstance().GetPage("UIRoleTitle")->Root()->Find("Repair/CosPlay");
    ASSERT_TRUE(button && button->IsActive());
    EXPECT_TRUE(IsSeen("Fx_HeiYan") || IsSeen("Fx_XiuLi"));
    // Finding a machine broken is not a new failure, so the history must not count it.
    EXPECT_EQ(HistoryMgr::GetInstance().GetHistoryCount(HistoryType::EquipmentError), 0);
    records.SetDepartmentDeviceError(CosPlay); // it cannot break twice
    EXPECT_EQ(HistoryMgr::GetInstance().GetHistoryCount(HistoryType::EquipmentError), 0);

    Cleaner& first = *World::FindComponent<Cleaner>();
    Cleaner& second = *RoleMgr::GetInstance().CreateCleaner(
        GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(SceneEventType::CreatCleaner), first.GetRoleData()->ConfigID);
    // The second cleaner is sent twice but must be listed once, at index 1 after the first.
    for (Cleaner* cleaner : {&first, &second, &second})
    {
        departments.AddDepartmentErrorCleaner(CosPlay, *cleaner);
        departments.StartFixDepartment(CosPlay, *cleaner);
    }
    EXPECT_EQ(departments.GetDepartmentErrorCleanerIndex(CosPlay, second), 1);
    departments.StartFixDepartment(Frog, first);
    Run(20); // 40 seconds of work there, 20 here
    EXPECT_TRUE(records.GetDepartmentDeviceIsError(CosPlay));

    // Two opposite corners give the middle of the button, which is then turned from canvas units
    // into pixels.
    const auto corners = button->Get<UiRect>()->WorldCorners();
    const Vec2 at = UIManager::GetInstance().GetCanvas().ToPixels((corners[0] + corners[2]) / 2.f);
    for (int tap = 0; tap < 7; ++tap) // two more seconds each, for both
    {
        // Press and release lie in different frames, and nine more frames separate one tap from
        // the next.
        Pointer::Press(0, at);
        Frames(1);
        Pointer::Release(0, at);
        Frames(9);
    }
    // Still broken after the seventh tap and repaired a second later, which limits the time that
    // the taps save from both sides.
    EXPECT_TRUE(records.GetDepartmentDeviceIsError(CosPlay));
    Run(1);
    EXPECT_EQ(departments.GetDeviceErrorDepeartmentList(), std::vector{Frog});
    EXPECT_FALSE(button->IsActive());
    // Two cleaners have worked on it, but it is one repair.
    EXPECT_EQ(HistoryMgr::GetInstance().GetHistoryCount(HistoryType::FixEquipment), 1);
    first.Rest(); // or they would go and help there
    second.Rest();
    // The repair of Frog goes on by itself and ends between 22 and 24 seconds from here.
    Run(22);
    EXPECT_EQ(records.ErrorDepartmentCount(), 1);
    Run(2);
    EXPECT_EQ(records.ErrorDepartmentCount(), 0);
    EXPECT_FALSE(IsSeen("Fx_HeiYan") || IsSeen("Fx_XiuLi"));
}

TEST_F(DepartmentsTest, TheFirstMachineToBreakIsTheActorsOne)
{
    Start();
    auto& cures = *HistoryMgr::GetInstance().GetHistoryData().departCure;
    // Sets how many cures CosPlay has behind it, then lets chance decide about the given
    // department. The answer is its state, so a machine that is already broken counts as broken
    // too.
    const auto breaks = [&](int before, DepartmentType department)
    {
        cures.Set(CosPlay, before);
        departments.RandomDepartmentDeviceErrorState(department);
        return records.GetDepartmentDeviceIsError(department);
    };
    // With 24 cures nothing breaks, and with 25 it is CosPlay that breaks for certain, not Frog.
    EXPECT_FALSE(breaks(24, CosPlay));
    EXPECT_FALSE(breaks(25, Frog));
    EXPECT_TRUE(breaks(25, CosPlay));
    EXPECT_TRUE(IsSeen("Fx_HeiYan") || IsSeen("Fx_XiuLi"));
    int broken = 0;
    for (int cure = 0; cure < 2000; ++cure)
    {
        EXPECT_FALSE(breaks(30, Frog));
        broken += breaks(31, Frog);
        // Repaired by hand after each round, or one failure would be counted in all the rounds
        // that follow.
        records.GetDepartmentData(Frog)->IsError = false;
    }
    // 2000 rounds at two in a hundred give 40 on average, with a standard deviation of about 6, so
    // 25 either way is wide enough.
    EXPECT_NEAR(broken, 40, 25); // two in a hundred
}

// A door is open while somebody stands in it, whoever that is, and a department knows who is inside.
TEST_F(DepartmentsTest, DoorsAndBarriersOpenForEverybody)
{
    Start();
    departments.SetDepartmentUnlock(Pharmacy);
    Frames(2);
    // Takes place and turn together, so a leaf that slides and one that swings are checked alike.
    const auto pose = [&](const std::string& leaf)
    {
        const SceneObject& object = *scene->Find(leaf);
        return std::pair(object.LocalPosition(), object.LocalTurn());
    };
    constexpr Vec3 outside(0, 0, -60);
    struct Case
    {
        const char *leaf, *before; // whose place is the way through
        Vec3 aside;                // from there, in its own directions
    };
    for (const auto& [leaf, before, aside] : {Case{"doors/door_CosPlay_1/Left", "doors/door_CosPlay_1", {}},
             Case{"doors/door_CosPlay_1/Right", "doors/door_CosPlay_1", {}},
             Case{"Pharmacy/Pharmacy_unlock/pole", "Pharmacy/Pharmacy_unlock/pole", {0, -1, 0.5f}},
             Case{"doors/car_park_gate/pole", "doors/car_park_gate", {0, 0, 3.5f}}})
    {
        SCOPED_TRACE(leaf);
        // The offset is given in the object's own directions, so it holds however the door is
        // turned in the scene.
        const Vec3 way = scene->Find(before)->ToWorld(aside);
        const auto closed = pose(leaf);
        // Two stand in the way, so that the door can be seen to stay open when just one of them
        // leaves.
        SceneObject &one = Visitor(way), &other = Visitor(way);
        Run(0.5f);
        const auto open = pose(leaf);
        EXPECT_NE(open, closed);
        one.SetPosition(outside);
        Run(0.5f);
        EXPECT_EQ(pose(leaf), open);
        // The other one disappears without walking out, and that must close the door too. A door
        // that waits for somebody to leave would stay open for good.
        other.Destroy();
        Run(0.5f);
        const auto [position, turn] = pose(leaf);
        EXPECT_LT(glm::distance(position, closed.first), 1e-4f);
        // A quaternion and its negative describe the same turn, so the dot product may be 1 or -1.
        EXPECT_NEAR(std::abs(glm::dot(turn, closed.second)), 1, 1e-4f);
    }

    SceneObject& guest = Visitor(scene->Find("taps/tap_CosPlay")->Position());
    Frames(2);
    EXPECT_TRUE(guest.Get<RoleBase>()->IsEnterDepartment());
    guest.SetPosition(outside);
    Frames(2);
    EXPECT_FALSE(guest.Get<RoleBase>()->IsEnterDepartment());
}

TEST_F(DepartmentsTest, AMachineTellsWhenACureIsOver)
{
    Start();
    departments.SetDepartmentUnlock(Zombie);
    Frames(2);
    struct Case
    {
        DepartmentType department;
        float speed, seconds;
        int actionAfterwards;
    };
    // At speed 2.5 the 5 seconds shrink to 2. Ward has no machine, shown by -1, yet its cure must
    // end and report all the same.
    for (const auto& [department, speed, seconds, after] :
        {Case{CosPlay, 1, 5, 0}, Case{CosPlay, 2.5f, 2, 0}, Case{Zombie, 1, 5, 1}, Case{Ward, 1, 5, -1}})
    {
        SCOPED_TRACE(NameOf(department));
        int cured = 0;
        departments.DepartmentPlayCureAni(department, speed, [&] { ++cured; });
        // The end is looked for within 0.2 seconds on either side, and the callback must come
        // exactly once.
        Run(seconds - 0.2f);
        EXPECT_EQ(cured, 0);
        Run(0.4f);
        EXPECT_EQ(cured, 1);
        const SceneObject* const device = departments.GetDepartmentCureDevice(department);
        EXPECT_EQ(device ? device->Get<Animator>()->Action() : -1, after);
    }
    // Zombie's machine stays in action 1 after the cure and returns to 0 when it is stopped.
    departments.DepartmentStopCureAni(Zombie);
    EXPECT_EQ(departments.GetDepartmentCureDevice(Zombie)->Get<Animator>()->Action(), 0);
}

TEST_F(DepartmentsTest, AStageShowsMachinesAndPeople)
{
    Start();
    auto& stages = UI3DModelMgr::GetInstance();
    const auto names = [&](DepartmentType department)
    {
        std::string all;
        for (const auto& device : stages.ShowDepartmentCureDevice3DModel(department))
            all += device->Name() + " ";
        return all;
    };
    EXPECT_EQ(names(ToolRoom), "gongjujian04_01 gongjujian03_01 gongjujian02_01 ");
    // A stage that is already up keeps its machines, whichever department is asked for, so Hide
    // has to come before a change.
    EXPECT_EQ(names(Frog), "gongjujian04_01 gongjujian03_01 gongjujian02_01 "); // until they are hidden
    stages.Hide();
    EXPECT_EQ(names(Frog), "keshi06_02 ");
    EXPECT_TRUE(World::Find("Depart3DModel") && !World::Find("3DModel"));
    // A patient needs no Hide first: the department's stage is gone as soon as the patient's is
    // shown.
    EXPECT_TRUE(stages.ShowPatient3DModel(100026)); // with a big head
    EXPECT_TRUE(World::Find("HeadMax") && !World::Find("Head") && !World::Find("Depart3DModel"));
    // No patient has this number, and the result is empty instead of a failure.
    EXPECT_FALSE(stages.ShowPatient3DModel(1));
    stages.Hide();
    stages.Show3DModel_deprecated(std::stoi(records.GetDepartmentData(Frog)->ConfigID));
    EXPECT_TRUE(World::Find("3DModel")->Find("ModelCamera/Model/keshi06_02"));
    stages.Hide();
    EXPECT_FALSE(World::Find("3DModel"));
}

TEST_F(DepartmentsTest, RarePatientsComeToWellKnownDepartments)
{
    const auto& roles = RoleConfigDataMgr::GetInstance();
    const auto rare = [&](int cameBefore)
    {
        // Pretends that so many patients of this kind have come before; rare ones begin to appear
        // after the fiftieth.
        HistoryMgr::GetInstance().GetHistoryData().departCreate->Set(Frog, cameBefore);
        int count = 0;
        for (int i = 0; i < 5000; ++i)
        {
            const int id = roles.GetDepartmentPatientConfigID(Frog, RoleSex::Null);
            // Counts those whose configuration is marked as hidden.
            count += Config::PatientConfig::getInstace().getCell(id)->hide == 1;
        }
        return count;
    };
    EXPECT_EQ(rare(50), 0);
    // 5000 draws at two in a hundred give 100 on average, with a standard deviation of about 10,
    // so 50 either way leaves ample room.
    EXPECT_NEAR(rare(51), 100, 50); // two in a hundred
    // Where no patient fits, the answer is -1, which callers must check before they look up a
    // cell.
    EXPECT_EQ(roles.GetDepartmentPatientConfigID(Ward, RoleSex::Null), -1);
    EXPECT_EQ(roles.GetNormalPatientConfigID(RoleSex::Unisex), -1);

    const auto& staff = StaffConfigDataMgr::GetInstance();
    const auto path = [&](int level)
    { return roles.ConfigIDToResPath(staff.GetStaffID(Ward, RoleType::WardNurse, level, 2), RoleType::WardNurse); };
    // Nurses of level 1 and level 7 share one model.
    EXPECT_EQ(path(7), path(1));
    ExpectErrors(1);
    // An unknown number gives an empty path and logs one error, which has to be announced
    // beforehand.
    EXPECT_EQ(roles.ConfigIDToResPath(5, RoleType::Patient), "");
}
