// The collection book and its stages.

#include "game/PlayedGame.h"

#include "data/PatientConfig.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Model.h"
#include "engine/animation/StageCamera.h"
#include "engine/ui/Widgets.h"
#include "hospital/UI3DModelMgr.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "progression/collection/IllustrateMgr.h"
#include "roles/RoleAnimator.h"
#include "roles/RoleConfigDataMgr.h"
#include "ui/UIManager.h"
#include "ui/VerticalScrollMove.h"

namespace
{
constexpr const char *Book = "UIIllustrate", *Details = "UIIllustrateDetails", *Room = "UIIllustrateDepartmentDetails";

class CollectionTest : public PlayedGame
{
protected:
    void SetUp() override
    {
        Start();
        Play(2);
    }
    static IllustrateMgr& Collection() { return IllustrateMgr::GetInstance(); }
    // The tab's enum value is also the index of its list below Content, so the layout must keep
    // its lists in the order of IllustrateType. The index counts from the top of that list, and a
    // card must exist there.
    static SceneObject& Card(IllustrateType tab, int index)
    {
        const SceneObject& list = *Widget(Book, "scroll_page/Viewport/Content").Child(size_t(tab));
        return *list.Get<VerticalScrollMove>()->GetItemByIndex(index)->gameObject();
    }
    static std::string NameOn(const SceneObject& card) { return card.Find("txt_desc")->Get<Label>()->Text(); }
    static SceneObject& Stage() { return UI3DModelMgr::GetInstance().GetStageCamera()->Object(); }
};
} // namespace

TEST_F(CollectionTest, IdsTellTheirKind)
{
    using enum IllustrateType;
    // The number of digits does not tell the kind: 200 is staff, but 430 is a department like
    // 1000.
    for (const auto& [id, kind] : {std::pair{100002, Patient}, {1000, Department}, {200, Staff}, {430, Department}, {-1, Null}})
        EXPECT_EQ(Collection().GetIllustrateTypeById(id), kind) << id;
}

TEST_F(CollectionTest, ANewPatientComesToTheTopAndIsNewUntilLookedAt)
{
    using enum IllustrateType;
    Press("UIMainMenu", "btn_illustrate");
    // With nothing collected yet, the top card is a blank one, and a tap on it must open no
    // details.
    EXPECT_EQ(NameOn(Card(Patient, 0)), "Not collected");
    Tap(Card(Patient, 0));
    Play(3);
    EXPECT_FALSE(IsOpen(Details));

    Collection().AddIllustrate(100018); // of the first department
    // The card is fetched again while the book stays open, so the list has to put the new patient
    // on top without being reopened.
    const SceneObject& card = Card(Patient, 0);
    EXPECT_TRUE(card.Find("img_dot")->IsActive() && !card.Find("img_unlock")->IsActive());
    EXPECT_TRUE(Widget(Book, "btn_Patient/img_dot").IsActive());
    TakePicture("book-patients");
    Tap(card);
    Play(1);
    // Compared with the card and not with a fixed name, so the check holds in any language.
    EXPECT_EQ(TextOf(Details, "txt_title"), NameOn(card));
    Press(Details, "btn_close");
    // The dot goes out on the card that was fetched before the details were opened.
    EXPECT_FALSE(card.Find("img_dot")->IsActive());

    Press(Book, "btn_Staff");
    TakePicture("book-staff");
    // Chosen last before the book is closed. After reopening, a department card is tapped without
    // pressing a tab first, which works only if the book remembers this one.
    Press(Book, "btn_Department");
    Press(Book, "btn_close");
    Unlock(DepartmentType::Poor);
    Play(3);
    Press("UIMainMenu", "btn_illustrate");
    TakePicture("book-rooms");
    Tap(Card(Department, 0)); // the tab is kept
    Play(1);
    ASSERT_TRUE(IsOpen(Room));
    EXPECT_EQ(TextOf(Room, "txt_title"), DepartmentDataMgr::GetInstance().GetDepartmentName(DepartmentType::Poor));
}

TEST_F(CollectionTest, EveryPatientFitsOnTheStage)
{
    const RoleConfigDataMgr& kinds = RoleConfigDataMgr::GetInstance();
    // Camera size by patient id, gathered in the loop so that two patients can be compared after
    // it.
    std::map<int, float> room; // that the camera leaves
    for (int index = 0; index < kinds.GetAbnormalPatientConfigCount(); ++index)
    {
        const std::string id = kinds.GetAbnormalPatientConfigID(index);
        Collection().ShowPatientDetails(id);
        Play(0.6f);
        // No page is closed between two patients, so exactly one child shows that the previous
        // model was taken off the stage.
        EXPECT_EQ(Stage().Find("Model")->Children().size(), 1u);
        if (Config::PatientConfig::getInstace().getCell(id)->type == int(DepartmentType::Frog))
        {
            // Frog patients must stand or walk in the actions of their own kind.
            const int action = Stage().Find("Model")->GetBelow<Animator>()->Action();
            EXPECT_TRUE(action == RoleAnimatorType::ForgIdle || action == RoleAnimatorType::ForgWalk) << id;
        }
        room[std::stoi(id)] = Stage().GetBelow<Camera>()->size;
        TakePicture("patient-" + id);
    }
    // A larger camera size takes in more of the scene. If 100018 needed a size of 5, 100026 would
    // have to get more than 5.2.
    EXPECT_GT(room[100026], 1.04f * room[100018]) << "a big head";
}

TEST_F(CollectionTest, EveryDepartmentIsShownAtWorkAndLeavesNothingBehind)
{
    for (const DepartmentType department : DepartmentDataMgr::GetInstance().GetAllDepartmentTypes())
    {
        const Config::DepartmentCell& row = *DepartmentDataMgr::GetInstance().GetDepartmentCell(department);
        // The page gets its data straight from the department's row, so no room has to be unlocked
        // first.
        UIManager::GetInstance().ShowPage(Room, IllustrateInfo{row.name, row.desc, row.img});
        Play(1);
        EXPECT_TRUE(Widget(Room, "img_model").IsActive()) << NameOf(department);
        TakePicture("room-" + std::string(NameOf(department)) + "-1");
        Play(5.5f);
        TakePicture("room-" + std::string(NameOf(department)) + "-2");
        Press(Room, "btn_close");
        // The departments share one stage, so a model left here would stand in the next one's
        // picture.
        EXPECT_TRUE(Stage().AllBelow<Model>().empty()) << NameOf(department);
    }
}
