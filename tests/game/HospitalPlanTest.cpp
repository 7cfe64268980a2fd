// The hospital's scene holds everything that the game looks up by name, and shows it.

#include "GameTest.h"

#include "app/plan/HospitalPlan.h"
#include "base/GameEnums.h"
#include "core/MainCameraCtrl.h"
#include "data/DepartmentConfig.h"
#include "data/FurnitureConfig.h"
#include "engine/animation/Model.h"
#include "engine/assets/Assets.h"
#include "engine/device/Window.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"

#include <algorithm>
#include <set>
#include <sstream>

namespace
{
class HospitalPlanTest : public GameTest
{
protected:
    HospitalPlanTest()
    {
        RegisterHospitalScene();
        Scenes::Load("test02");
        Frames(1);
        scene = World::Find("scene1");
    }

    // Empty parts in the middle are kept, but a separator at the end adds none: "a,,b," gives "a",
    // "" and "b". An empty text gives no parts.
    static std::vector<std::string> Split(const std::string& text, char at)
    {
        std::vector<std::string> parts;
        std::istringstream stream(text);
        for (std::string part; std::getline(stream, part, at);)
            parts.push_back(part);
        return parts;
    }

    SceneObject* scene = nullptr;
    const Json& plan = Assets::Document("hospital.json");
};
} // namespace

TEST_F(HospitalPlanTest, EveryDepartmentFindsItsPartsByName)
{
    for (const auto& [key, row] : Config::SceneInfoConfig::getInstace().AllData)
    {
        const std::string department(NameOf(DepartmentType(row.department)));
        SCOPED_TRACE(department);
        std::vector<const SceneObject*> roots;
        // A department may be spread over several objects, listed with commas. The first one gives
        // the name for the "_unlock" and "_lock" parts below.
        for (const std::string& path : Split(row.ObjName, ','))
            ASSERT_TRUE(roots.emplace_back(scene->Find(path))) << path;
        const std::string looks = roots[0]->Name();
        EXPECT_TRUE(roots[0]->Find(looks + "_unlock"));

        // Only the first level of each piece is looked up here.
        for (const auto& [number, piece] : Config::FurnitureLevelupConfig::getInstace().AllData)
            if (piece.department == row.department && piece.level == 1)
            {
                const SceneObject* found = nullptr;
                // The first root that has the piece wins, and later ones are not searched.
                for (const SceneObject* root : roots)
                    found = found ? found : root->Find(piece.model);
                ASSERT_TRUE(found) << piece.model;
                EXPECT_TRUE(found->GetBelow<Model>()->Data()) << piece.model;
            }

        const auto& prices = Config::DepartmentConfig::getInstace().AllData;
        // A department has a price when any of its rows costs more than nothing. Those with a
        // price need both a mask and a lock, and those without must have neither.
        const bool hasPrice = std::ranges::any_of(
            prices, [&](const auto& entry) { return entry.second.type == row.department && entry.second.money > 0; });
        EXPECT_EQ(scene->Find("masks/mask_" + department) != nullptr, hasPrice);
        EXPECT_EQ(roots[0]->Find(looks + "_lock") != nullptr, hasPrice);
    }
}

// Kind, department ("cure" and "after": each of those), how many (+: or more), their numbers in this order.
TEST_F(HospitalPlanTest, EveryKindOfPointIsThereInItsOrder)
{
    // "HospitalBed Ward 4 1234" asks for exactly four beds in the ward, whose indexes joined in
    // the order of the plan read 1234. "WalkStepStart Recovery 2 34" shows that indexes need not
    // begin at 1. A dash stands for points of any department, and without numbers the order is
    // free.
    constexpr const char* kinds = R"(
        birth - 3+ | carBirth - 1+ | recycle - 1+ | carExit - 1+ | carRecycle - 1+ | carParking - 8+ | PatientGuideWait - 1+
        stroll - 6+ | Trash - 9+ | DeathAppear - 1+ | talk Reception 3 123 | talk cure 1 | talk after 1 | talk - 11
        NurseIdle cure 1 | NurseIdle Reception 3 123 | NurseIdle Pharmacy 3 123 | NurseIdle Recovery 3 123
        NurseIdle Ward 3 123 | NurseIdle Casualty 3 123 | DoctorSit cure 1 | DoctorSit - 5 | CureDoctorSit Frog 1
        CureDoctorSit - 1 | DepartmentDeviceFix cure 3+ | DepartmentErrorEffect cure 1+
        CreatCleaner ToolRoom 1+ | CleanerTool - 1+ | CleanerWipe - 1+
        DeanSit - 1+ | DeanSofa - 1+ | DeanFind - 1+ | DeanDrinking - 1+ | StaffScolded - 1+
        HospitalBed Ward 4 1234 | RunningMachine Recovery 2 12 | WalkStepStart Recovery 2 34
        BuyMedicine Pharmacy 3 123 | FindMedicine Pharmacy 1+
        buyCoke DeanOffice 4 | TrashBox DeanOffice 4 | Drinking DeanOffice 2 | PublicSit - 4+
        ToiletShit Toilet 6 | ToiletPee Toilet 3 | Wash Toilet 2+
        Cooking Dining 3 123 | CookSetFood Dining 3 123 | GetFood Dining 3 123 | WaiterIdle Dining 3 123 | EatFood Dining 4+
        StaffRestSleep Lounge 4 | StaffRestPlay Lounge 1+ | StaffRestComputer Lounge 1+
        CasualtyCure Casualty 3 | CasualtyNurseFind - 1+ | AmbulanceParking - 1+ | StretcherGetOn - 1+ | StretcherParking - 1+)";
    std::string rows = kinds;
    // Line ends become separators too, so rows on different lines are split like those on one.
    std::ranges::replace(rows, '\n', '|');
    for (const std::string& row : Split(rows, '|'))
    {
        std::string kind, where, count, numbers;
        // A row without numbers also fails to read in full, so only one that has no count either
        // is skipped, such as the blank one before the first line.
        if (!(std::istringstream(row) >> kind >> where >> count >> numbers) && count.empty())
            continue;
        // A group asks the same of each department in it: "DoctorSit cure 1" wants one seat in
        // each of the five, not one among them.
        const std::vector<std::string> places = where == "cure"    ? Split("Poor Frog Zombie CosPlay BigHead", ' ')
                                                : where == "after" ? Split("Ward Pharmacy Recovery", ' ')
                                                                   : std::vector{where};
        for (const std::string& place : places)
        {
            int found = 0;
            std::string order;
            for (const Json& point : plan["points"].Elements())
                if (point["kind"].Or("") == kind && (place == "-" || point["department"].Or("") == place))
                {
                    ++found;
                    // The indexes are joined without a gap, in the order of the plan, to be
                    // compared with the digits of the row.
                    order += std::to_string(point["index"].Or(0));
                }
            // std::stoi stops at the plus, so "3+" is read as 3.
            EXPECT_TRUE(count.ends_with('+') ? found >= std::stoi(count) : found == std::stoi(count)) << row << ", " << place;
            EXPECT_TRUE(numbers.empty() || numbers == order) << row << ", " << place << ": " << order;
        }
    }

    // The scene is held against the plan as well: each point must have an active object at its
    // place, turned the same way.
    for (const Json& point : plan["points"].Elements())
    {
        const SceneObject* const object = scene->Find("points/" + point["path"].AsText());
        ASSERT_TRUE(object && object->IsActive()) << point["path"].AsText();
        const Vec3 at(point["at"][0].AsFloat(), point["at"][1].AsFloat(), point["at"][2].AsFloat());
        EXPECT_LT(glm::distance(object->Position(), at), 1e-3f) << point["path"].AsText();
        const float turn = YawOf(object->Forward()) - point["yaw"].AsFloat();
        // The cosine makes turns that differ by a full circle equal, such as -90 and 270 degrees.
        // The tolerance allows about 0.8 degrees.
        EXPECT_NEAR(std::cos(glm::radians(turn)), 1, 1e-4f) << point["path"].AsText();
    }
}

TEST_F(HospitalPlanTest, TapsReachTheRoomsAndTheCameraReachesTheGround)
{
    const auto& control = *Camera::Main()->Get<MainCameraCtrl>();
    EXPECT_TRUE(control.CameraRange && control.CameraRange2);
    const Vec3 down = Camera::Main()->Object().Forward();
    for (const Json& department : plan["departments"].Elements())
    {
        const std::string tap = department["tap"]["name"].AsText();
        // Starts 50 units back from the tap object against the camera's view and runs through it,
        // as a tap on its middle would.
        const Ray ray{scene->Find("taps/" + tap)->Position() - down * 50.f, down};
        // Door triggers and ghosts are left out, so anything else in front of the tap object shows
        // up by its name.
        const Physics::Hit room = Physics::Cast(ray, ~Layers::Mask({"DoorBox", "Ghost"}));
        EXPECT_EQ(room ? room.object->Name() : "nothing", tap);
        // The same ray must also meet the two layers asked for alone here, whatever lies in front
        // of them.
        EXPECT_TRUE(Physics::Cast(ray, Layers::Mask({"Department"})));
        EXPECT_TRUE(Physics::Cast(ray, Layers::Mask({"CameraLook"})));
    }
    for (const SceneObject* door : scene->Find("doors")->Children())
        if (const SceneObject* trigger = door->Find("trigger"))
        {
            EXPECT_EQ(trigger->GetLayer(), Layers::Named("DoorBox"));
            EXPECT_TRUE(door->Find("Left") && door->Find("Right"));
        }
    for (const char* pole : {"doors/car_park_gate", "Pharmacy/Pharmacy_unlock/pole"}) // they get their triggers from the game
        EXPECT_EQ(scene->Find(pole)->GetLayer(), Layers::Named("DoorBox"));
}

// With PICTURES, to hold against the design.
TEST_F(HospitalPlanTest, IsDrawnFromTheStreetToTheGarden)
{
    // Unlike the other tests here this one needs a renderer even when no pictures are kept, since
    // it judges the pixels.
    ASSERT_TRUE(Window::OpenHidden({720, 1280}) && Renderer::Open());
    Camera& camera = *Camera::Main();
    const Vec3 start = camera.Object().Position();
    // Each view is an offset from where the camera began, not from the view before, so the order
    // does not matter.
    for (const auto& [name, aside, size] : {std::tuple("start", Vec3(0), 13.f), std::tuple("yard", Vec3(-19, 0, -16.5f), 13.f),
             std::tuple("casualty", Vec3(18, 0, -13.5f), 13.f), std::tuple("site", Vec3(0), 50.f)})
    {
        camera.Object().SetPosition(start + aside);
        camera.size = size;
        Renderer::DrawFrame();
        const Pixels pixels = Renderer::ReadScreen();
        KeepPicture(pixels, std::string("hospital-") + name);
        std::set<uint32_t> colours;
        // Packs the first three of every four bytes into one number, so 1, 2, 3 becomes 66051. The
        // fourth byte is ignored.
        for (size_t i = 0; i + 2 < pixels.data.size(); i += 4)
            colours.insert(pixels.data[i] << 16 | pixels.data[i + 1] << 8 | pixels.data[i + 2]);
        // An empty picture or one of a few flat colours stays far below this.
        EXPECT_GT(colours.size(), 5000u) << name;
    }
}
