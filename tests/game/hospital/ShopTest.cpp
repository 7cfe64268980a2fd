/*
 * Plays the hospital game headless and checks that rooms, staff and furniture bought on screen
 * cost what was shown and end up in the records, the scene and the save. A test first calls Start,
 * which brings the game up and stops other income, then sets the purse with Own. From there it
 * either taps its way through TapRoom, TapCell and Buy or shows a page directly, and compares
 * labels, gold and records. Purchases stay in force within a test, so the later rows of a case
 * table build on the earlier ones.
 */
#include "game/EarlierRun.h"
#include "game/ui/InterfaceGame.h"

#include "app/Game.h"
#include "core/LanguageMgr.h"
#include "core/MainCameraCtrl.h"
#include "engine/animation/Model.h"
#include "engine/assets/Records.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprites.h"
#include "engine/ui/Widgets.h"
#include "hospital/GameMgr.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/FurnitureConfigDataMgr.h"
#include "hospital/departments/PowerUpMgr.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "hospital/shop/FurnitureItemCell.h"
#include "hospital/shop/FurnitureItemLevelUPTipMgr.h"
#include "patients/PatientMoneyItem.h"
#include "ui/VerticalScrollMove.h"

using enum DepartmentType;

namespace
{
constexpr const char *Sheet = "UIFurnitureLevelUp", *Dialog = "UIUnlockDepartment";
constexpr int NurseRow = 1, CabinetRow = 5; // in the first clinic's list, after two places for staff

// The real game, played by its taps alone.
class ShopTest : public InterfaceGame
{
protected:
    // Waits for the money bar as the sign that the hospital is up. The coins are emptied on every
    // frame and not once, so that those which appear later are worth nothing either and sums of
    // gold can be compared exactly.
    void Start()
    {
        GameOptions options;
        options.headless = true;
        options.width = 720;
        options.height = 1280;
        StartGame(options);
        while (!pages.IsActive("UIMoneyGroup"))
            Frames(1);
        Run(2);
        Send<GameEvent::PauseCreatePatient>(); // nobody pays but the player,
        Timers::EveryFrame(Owner::Process(),   // and a drink at the vending machine is free
            []
            {
                for (PatientMoneyItem* coin : GameMgr::GetInstance().MoneyParent().AllBelow<PatientMoneyItem>(false))
                    coin->Money = 0;
            });
    }
    // Adds the difference to what is there, which may be negative: with 100 in hand, Own(40) adds
    // -60. So it can be called again before each case, whatever the last one left.
    void Own(int gold)
    {
        player.AddGold(gold - player.Gold());
        Run(0.1f);
    }
    SceneObject& On(const char* page, const std::string& path) { return *pages.GetPage(page)->Root()->Find(path); }
    const std::string& Text(const char* page, const std::string& path) { return On(page, path).Get<Label>()->Text(); }

    // Looks for the room and taps its floor.
    void TapRoom(DepartmentType department)
    {
        SceneObject& room = *departments.GetDepartmentTransform(department);
        // With the sheet closed the camera is brought to the room and then released. With the
        // sheet open it stays as it is, so the room has to be in view already, as the tool room is
        // beside the first clinic.
        if (!pages.IsActive(Sheet))
        {
            TheCamera().CameraLookAtTransform(room, false, [] {});
            Run(2);
            TheCamera().CameraRecoverState();
            Run(1);
        }
        // Worked out after the camera has come to rest; a point taken earlier would belong to
        // another view and the tap would miss the room.
        const Vec2 at(Camera::Main()->WorldToScreen(room.Position()));
        Pointer::Press(0, at);
        Frames(2);
        Pointer::Release(0, at);
        Run(1.5f);
    }
    // The row must have an object in the list at this moment: GetItemByIndex can return null, and
    // a null is dereferenced here. EverythingInTheHospitalCanBeChosen scrolls first for that
    // reason. A cell of another type makes the cast throw.
    const FurnitureItemCell& Cell(int index)
    {
        return dynamic_cast<const FurnitureItemCell&>(
            *On(Sheet, "node/bottom_bg/item_scroll").Get<VerticalScrollMove>()->GetItemByIndex(index));
    }
    void TapCell(int index)
    {
        Tap(*Cell(index).BgItem());
        Run(1.5f); // the camera arrives
    }
    // Finds whichever of the two buttons is showing. Null means that the chosen row has nothing
    // more to sell, which the tests use as the sign of the last level.
    SceneObject* Button()
    {
        for (const char* name : {"btn_unlock", "btn_upgrade"})
            if (SceneObject* const button = pages.GetWidget(Sheet, name); button->IsActive())
                return button;
        return nullptr;
    }
    // Needs a showing button, since a null from Button is dereferenced. The wait covers the moment
    // between the press and the purchase; a check made right after the tap would still see the old
    // gold.
    void Buy()
    {
        Tap(*Button());
        Run(0.3f);
    }
    static MainCameraCtrl& TheCamera() { return *GameMgr::GetInstance().GetMainCameraCtrl(); }
    // Joins the texts of all toasts on the screen, each followed by a bar, so a test can search
    // for its message even when another toast is still there. Without toasts the result is empty.
    std::string Toasts()
    {
        std::string texts;
        for (const SceneObject* toast : pages.GetUiRoot().Layer(PageType::TextTips)->Children())
            texts += toast->GetBelow<Label>()->Text() + "|";
        return texts;
    }

    PlayerMgr& player = PlayerMgr::GetInstance();
    DepartmentMgr& departments = DepartmentMgr::GetInstance();
    DepartmentDataMgr& records = DepartmentDataMgr::GetInstance();
};
} // namespace

// The first run buys twelve levels of a cabinet, hires and promotes a nurse and opens a room; the
// second run starts anew and must find all of it. The prices are summed outside the lambda because
// both runs compare against them.
TEST_F(ShopTest, WhatWasBoughtIsThereWhenThePlayerComesBack)
{
    const auto& furniture = FurnitureConfigDataMgr::GetInstance();
    // The list on the sheet begins with two staff places, the furniture configuration does not:
    // row 5 is entry 3 there.
    const int type = furniture.GetFurnitureConfigType(CosPlay, CabinetRow - 2), levels = 12, fortune = 5'000'000;
    // Each level's price is rounded up by itself, so 10.2 would cost 11. Rounding the sum instead
    // could come out lower than what the player pays.
    const auto priceOf = [&](int level)
    { return int(std::ceil(furniture.GetDepartmentFurnitureLevelupCell(CosPlay, type, level)->money)); };
    int spent = 0;
    for (int level = 1; level <= levels; ++level)
        spent += priceOf(level);
    const int hired = 6000, promoted = 12000, opened = 3000;

    // Returns nothing, as the ASSERT macros need; a failing one leaves this lambda and not the
    // whole test.
    const auto play = [&]
    {
        Start();
        Own(fortune);
        TapRoom(CosPlay);
        ASSERT_TRUE(pages.IsActive(Sheet));
        EXPECT_EQ(Text(Sheet, "node/top_bg/txt_depName"), "Anime Clinic");

        TapCell(CabinetRow);
        EXPECT_EQ(Cell(CabinetRow).BgItem()->Get<Image>()->SpriteName(), "h_fur_chosen");
        // Level 1 is the purchase of the cabinet itself, and priceOf(level) is what it takes to
        // reach that level. So the icon, the price and the record after buying all carry the same
        // number.
        for (int level = 1; level <= levels; ++level)
        {
            SCOPED_TRACE(level);
            ASSERT_TRUE(Button());
            EXPECT_EQ(On(Sheet, "node/top_bg/item_node/icon_item").Get<Image>()->Sprite()->own->level, level); // what is on sale
            const int before = player.Gold();
            Buy();
            EXPECT_EQ(player.Gold(), before - priceOf(level));
            EXPECT_EQ(records.GetDepartmentFurnitureTypeLevel(CosPlay, type), level);
        }
        EXPECT_FALSE(Button());

        // The same button first hires for 6,000 and then promotes for 12,000, so 18,000 are gone
        // after the second press.
        TapCell(NurseRow);
        Buy();
        EXPECT_EQ(player.Gold(), fortune - spent - hired);
        Buy();
        EXPECT_EQ(player.Gold(), fortune - spent - hired - promoted);
        Tap(*pages.GetWidget(Sheet, "btn_close"));
        Run(1);
        EXPECT_FALSE(pages.IsActive(Sheet));

        // This room is still locked, so the tap on its floor brings up the dialog and not the
        // sheet.
        TapRoom(Casualty);
        ASSERT_TRUE(pages.IsActive(Dialog));
        Tap(*pages.GetWidget(Dialog, "btn_ok"));
        Frames(2);
        Tap(*pages.GetWidget(Dialog, "btn_ok")); // as many people do
        Run(1);
        EXPECT_FALSE(pages.IsActive(Dialog));
    };
    InAnEarlierRun(play);

    Start();
    // Of 5,000,000 there remain 5,000,000 - spent - 21,000. The 3,000 for the room are taken off
    // once, so this also shows that the double tap on the dialog did not pay twice.
    EXPECT_EQ(player.Gold(), fortune - spent - hired - promoted - opened);
    EXPECT_EQ(records.GetDepartmentFurnitureTypeLevel(CosPlay, type), levels);
    // The record alone is not enough: the model standing in the room must have been built at the
    // saved level too.
    EXPECT_EQ(departments.GetFurnitureTransform(CosPlay, type)->GetBelow<Model>()->Level(), levels);
    EXPECT_EQ(
        records.GetDepartmentNurseID(CosPlay), StaffConfigDataMgr::GetInstance().GetStaffID(CosPlay, RoleType::Nurse, 2, 1));
    EXPECT_TRUE(departments.IsDepartmentUnlock(Casualty));
}

TEST_F(ShopTest, ARoomGivesWhatWasShownWhenItWasSold)
{
    Start();
    departments.DepartmentBuyDevice(DeanOffice, 4); // every room earns two more, but a break is no treatment
    // Read anew on each call, once before the purchase and once after it, so the difference is
    // what the room itself brought.
    const auto sooner = [] { return PowerUpMgr::GetInstance().GetDepartmentPowerUp(All, PowerUpType::AddRoleSpeed); };
    for (const auto& [room, pay] : {std::pair(Lounge, "200"), {Dining, "202"}})
    {
        SCOPED_TRACE(NameOf(room));
        Own(150'000);
        pages.ShowPage(Dialog, room);
        Run(1);
        EXPECT_EQ(Text(Dialog, "bgImage/node_power/power01/num"), pay);
        // The promise is taken from the label before the tap. stof reads the leading number and
        // stops at a unit, so a text like -0.1s would give -0.1.
        const float expected = sooner() + std::stof(Text(Dialog, "bgImage/node_power/power02/num"));
        Tap(*pages.GetWidget(Dialog, "btn_ok"));
        Run(1);
        EXPECT_FLOAT_EQ(sooner(), expected);
    }
}

TEST_F(ShopTest, WhatCannotBePaidSaysWhy)
{
    struct Case
    {
        DepartmentType room;
        int row, gold, diamonds;
        const char *price, *answer;
        int hired; // afterwards, by level
    };
    Start();
    // The cases follow on from each other. One gold short hires nobody, 6,000 hires the nurse; 19
    // diamonds leave the dean at the level 1 he already has, and 20 promote him to level 2. The
    // price is red exactly in the two cases that fail.
    for (const auto& [room, row, gold, diamonds, price, answer, hired] :
        {Case{CosPlay, NurseRow, 5999, 0, "<color=#ff0000ff>6,000</color>", "h_tip07", 0},
            Case{CosPlay, NurseRow, 6000, 0, "6,000", "h_tip08", 1},
            Case{DeanOffice, 0, 6000, 19, "<color=#ff0000ff>20</color>", "Diamonds_insufficient", 1},
            Case{DeanOffice, 0, 0, 20, "20", "h_tip08", 2}})
    {
        SCOPED_TRACE(std::string(NameOf(room)) + " " + price);
        pages.ShowPage(Sheet, room);
        Run(1.5f);
        // Row 0 is not tapped, so the dean's cases also rely on the sheet opening with its first
        // row chosen.
        if (row != 0)
            TapCell(row);
        Own(gold);
        player.AddDiamond(diamonds - player.Diamond());
        // No frame passes after AddDiamond, so the marks must follow the purse at once. The plus
        // belongs to someone who can be hired now, the arrow to someone who can be promoted now.
        EXPECT_EQ(Cell(row).gameObject()->Find("img_add")->IsActive(), room == CosPlay && gold == 6000);
        EXPECT_EQ(Cell(row).gameObject()->Find("node_lv/levelUp")->IsActive(), diamonds == 20);
        const SceneObject& button = *Button();
        EXPECT_EQ(button.Find("cost/txt_price")->Get<Label>()->Text(), price);
        Buy();
        const bool isBought = std::string(answer) == "h_tip08";
        // A purchase takes the whole purse in its currency: 6000 gold or 20 diamonds become 0. A
        // refusal leaves both amounts as they were, 5999 and 0 or 6000 and 19.
        EXPECT_EQ(std::pair(player.Gold(), player.Diamond()),
            isBought ? std::pair(room == CosPlay ? 0 : gold, 0) : std::pair(gold, diamonds));
        // An id above 0 names the person now in that place, and the level comes from that person's
        // configuration. Nobody hired counts as level 0.
        const int id = records.GetHiredStaffID(*Config::StaffConfig::getInstace().getCell(Cell(row).ItemId()));
        EXPECT_EQ(id > 0 ? Config::StaffConfig::getInstace().getCell(id)->level : 0, hired);
        const std::string text = LanguageMgr::GetInstance().GetLanguageText(answer);
        // Looks for the part behind the last placeholder, because the toast has a value in its
        // place. Without a brace rfind gives npos, and npos + 1 is 0, so the whole text is
        // searched.
        EXPECT_TRUE(Toasts().find(text.substr(text.rfind('}') + 1)) != std::string::npos) << Toasts();
        EXPECT_EQ(FurnitureItemLevelUPTipMgr::GetInstance().TipObj()->IsActive(), hired > 0) << "the marker over who is meant";
        EXPECT_GT(pages.GetUiRoot().Layer(PageType::TextTips)->Child(0)->LocalPosition().y, 300) << "clear of the sheet";
        Run(3); // the toast goes
    }
    // The promoted dean must already be in the stored data, with no further save asked for.
    const std::string dean = std::to_string(StaffConfigDataMgr::GetInstance().GetStaffID(DeanOffice, RoleType::Dean, 2, 1));
    EXPECT_NE(SaveStore::Read("PlayerData").find(dean), std::string::npos) << "paid in diamonds, and lost";
    // With the newest file gone, loading has to turn to the save before it. That one must date
    // from before the payment and still hold the diamonds; a save between payment and promotion
    // would hold neither diamonds nor the new dean.
    std::filesystem::remove(folder / "PlayerData.json");
    player.InitOrLoadData();
    EXPECT_GT(player.Diamond(), 0) << "the save before holds the payment without the goods";
}

// The button answers a moment after it was pressed. By then something else may be chosen.
TEST_F(ShopTest, APressBuysWhatWasChosenThenAndOnlyOnce)
{
    Start();
    Own(1'000'000);
    pages.ShowPage(Sheet, CosPlay);
    Run(1.5f);
    TapCell(CabinetRow);
    Tap(*Button());
    Frames(2);
    // The other row is chosen two frames after the press, before the purchase has gone through.
    // TapCell then waits 1.5 seconds, long enough for a purchase still pending to show in the
    // gold.
    TapCell(CabinetRow + 1);
    EXPECT_EQ(pages.GetPage<UIFurnitureLevelUp>()->GetSelectedIndex(), CabinetRow + 1);
    // Nothing was paid, neither for the row that was left nor for the one chosen since.
    EXPECT_EQ(player.Gold(), 1'000'000);

    // Two presses in a row must give level 1 and not level 2.
    for (int tap = 0; tap < 2; ++tap)
        Tap(*Button());
    Run(1);
    EXPECT_EQ(Cell(CabinetRow + 1).gameObject()->Find("node_lv/levelUp/num")->Get<Label>()->Text(), "1");
}

// Whatever ends it, the furniture stands there again instead of its highlight, and the player can move the view.
TEST_F(ShopTest, NothingStaysBehindWhenThePlayerTurnsAway)
{
    Start();
    Own(1'000'000);
    const int type = FurnitureConfigDataMgr::GetInstance().GetFurnitureConfigType(CosPlay, CabinetRow - 2);
    // False for a cabinet not yet bought, whose object is inactive, and also for a chosen one,
    // whose model is hidden while the highlight stands in for it.
    const auto isSeen = [&]
    {
        const SceneObject& cabinet = *departments.GetFurnitureTransform(CosPlay, type);
        return cabinet.IsActive() && cabinet.GetBelow<Model>()->IsVisible();
    };
    for (const std::string end : {"another room", "a room at once", "its own button", "Escape", "a lesson"})
    {
        SCOPED_TRACE(end);
        TapRoom(CosPlay);
        TapCell(CabinetRow);
        // Needed in the first round; the cabinet stays bought, and later rounds find it standing.
        if (!departments.GetFurnitureTransform(CosPlay, type)->IsActive())
            Buy();
        EXPECT_FALSE(isSeen());
        EXPECT_FALSE(TheCamera().CameraDefault());
        if (end == "another room")
        {
            TapRoom(ToolRoom); // next door
            EXPECT_EQ(Text(Sheet, "node/top_bg/txt_depName"), "Tool Room");
            EXPECT_TRUE(isSeen());
            // The sheet is left open on the other room, so the next round's TapRoom goes straight
            // to the floor without moving the camera.
            continue;
        }
        if (end == "a room at once")
        {
            Tap(*Button());
            // Goes on frame by frame until the gold changes, so that the next room is asked for
            // right when the payment happens. It would not end if the upgrade could not be paid,
            // hence the million at the start.
            for (const int gold = player.Gold(); player.Gold() == gold;)
                Frames(1);
            pages.ShowPage(Sheet, ToolRoom);
            Run(1);
            EXPECT_TRUE(isSeen());
            continue;
        }
        if (end == "its own button")
            Tap(*pages.GetWidget(Sheet, "btn_close"));
        else if (end == "Escape")
            pages.CloseTopPage();
        else
        {
            // A choice whose camera is still moving, then the closing, then another choice on the
            // closing page: neither may leave a highlight behind or hold the camera.
            Tap(*Cell(0).BgItem());
            pages.Close(Sheet);            // before the camera has arrived
            Cell(CabinetRow).SelectItem(); // by a tap on the page as it slides away
        }
        Run(2);
        EXPECT_FALSE(pages.IsActive(Sheet));
        EXPECT_TRUE(isSeen());
        EXPECT_TRUE(TheCamera().CameraDefault());
    }
}

TEST_F(ShopTest, TheCameraShowsWhatWasChosenLast)
{
    Start();
    pages.ShowPage(Sheet, CosPlay);
    Run(1.5f);
    TapCell(CabinetRow);
    const Vec3 atCabinet = TheCamera().Object().Position();
    TapCell(0);
    // Shows that another row really has another view. Without it, a camera that never moves would
    // pass the last check.
    EXPECT_GT(glm::distance(TheCamera().Object().Position(), atCabinet), 1);
    for (const int row : {NurseRow, CabinetRow + 4, CabinetRow}) // faster than any camera
    {
        Tap(*Cell(row).BgItem());
        Frames(2);
    }
    // Three choices came within a few frames, the cabinet last. The camera must come to rest there
    // and not where an earlier, overtaken move was heading.
    Run(2);
    EXPECT_LT(glm::distance(TheCamera().Object().Position(), atCabinet), 0.1f);
}

// What a room is worth, and in green what the chosen row would add.
TEST_F(ShopTest, TheNumbersOfARoomAndOfWhatIsChosen)
{
    struct Case
    {
        DepartmentType room;
        int row, bought; // levels, before it is looked at
        const char *roomLines, *itemLines;
    };
    Start();
    // Joins the numbers of the visible lines, each followed by a space, and skips hidden ones, so
    // a room may show fewer than asked for. The green tags become brackets, told apart by length,
    // 15 characters against 8: 80<color=#00ff00>+30</color> reads 80[+30].
    const auto lines = [this](const std::string& panel, int count)
    {
        std::string all;
        for (int i = 1; i <= count; ++i)
            if (const SceneObject& line = On(Sheet, panel + "/power0" + std::to_string(i)); line.IsActive())
                all += line.Find("num")->Get<Label>()->Text() + " ";
        for (const std::string_view tag : {"<color=#00ff00>", "</color>"})
            for (size_t at; (at = all.find(tag)) != all.npos;)
                all.replace(at, tag.size(), tag.size() > 8 ? "[" : "]");
        return all;
    };
    // Purchases add up from case to case. Three levels of row 2 raise 100 to 130 by tens, twelve
    // of the cabinet bring 8s down to 6.8s, and nine in the dean's office give 9 x -0.05s =
    // -0.45s. Where no bracket follows, the chosen row adds nothing more to that line.
    for (const auto& [room, row, bought, roomLines, itemLines] : {
             Case{CosPlay, 0, 0, "80[+30] 8[-0.1s] 100 0 100 100 ", "8s[-0.1s] 80[+30] "},
             Case{CosPlay, NurseRow, 1, "105[+30] 8s 110[+10] 0 100 100 ", "110[+10] 105[+30] "},
             Case{CosPlay, 2, 3, "105 8s 110 0 130[+10] 130[+10] ", "130[+10] 130[+10] "}, // it fails and breaks less
             Case{CosPlay, CabinetRow, 12, "105 6.8s 110 0 130 130 ", "6.8s "},
             Case{DeanOffice, 0, 0, "0 10 100 0 0[-0.05s] ", "[-0.05s] "},
             Case{DeanOffice, 0, 9, "0 10 100 0 -0.45s ", "-0.45s "},
             Case{ToolRoom, 3, 0, "100[+5] 100[+5] 100 100[+5] 100 ", "100[+5] 100[+5] 100[+5] "},
         })
    {
        SCOPED_TRACE(std::string(NameOf(room)) + " " + std::to_string(row));
        pages.ShowPage(Sheet, room);
        Run(1.5f);
        Cell(row).SelectItem();
        for (int level = 0; level < bought; ++level)
        {
            // Filled up before each purchase, in both currencies, since the dean is paid in
            // diamonds and the other rows in gold.
            Own(100'000'000);
            player.AddDiamond(1000);
            Buy();
        }
        EXPECT_EQ(lines("node/top_bg/depart_power", 6), roomLines);
        EXPECT_EQ(lines("node/top_bg/node_power", 3), itemLines);
    }
}

// Every room has a way in, and nothing in it is missing.
TEST_F(ShopTest, EverythingInTheHospitalCanBeChosen)
{
    Start();
    Own(2'000'000);
    for (const DepartmentType room : records.GetAllDepartmentTypes())
    {
        SCOPED_TRACE(NameOf(room));
        if (!departments.IsDepartmentUnlock(room))
        {
            Open(Dialog, room);
            EXPECT_TRUE(On(Dialog, "bgImage/img_preview/img_model").IsActive());
            Tap(*pages.GetWidget(Dialog, "btn_ok"));
            Run(1);
            // The guard room is the exception: it shows question marks for a price, and pressing
            // the button neither opens it nor closes the dialog. Its sheet is still looked through
            // below.
            EXPECT_EQ(pages.IsActive(Dialog), room == GuardRoom);
            EXPECT_EQ(departments.IsDepartmentUnlock(room), room != GuardRoom);
            EXPECT_EQ(Text(Dialog, "bgImage/buttons/btn_ok/money_num") == "?????", room == GuardRoom);
            Own(2'000'000);
        }
        Open(Sheet, room);
        auto& list = *On(Sheet, "node/bottom_bg/item_scroll").Get<VerticalScrollMove>();
        // The number of staff places differs from room to room, so the first furniture row is
        // worked out here and not taken as 2.
        const int places = StaffConfigDataMgr::GetInstance().GetDepartmentAllRoleCount(room);
        const auto& furniture = FurnitureConfigDataMgr::GetInstance();
        const int rows = places + int(furniture.FurnitureConfigAllTypes(room).size());
        EXPECT_GT(rows, 0);
        for (int row = 0; row < rows; ++row)
        {
            // A row out of view may have no object yet. One jump to the end of the list must bring
            // it up; a list too long for two views would leave Cell with a null.
            if (!list.GetItemByIndex(row))
            {
                list.Get<ScrollView>()->SetPosition(1);
                Frames(2);
            }
            Cell(row).SelectItem();
            EXPECT_NE(Text(Sheet, "node/top_bg/item_node/item_name"), "");
            if (row >= places)
            {
                const SceneObject& piece =
                    *departments.GetFurnitureTransform(room, furniture.GetFurnitureConfigType(room, row - places));
                // The picture on the sheet and the model in the room must share their accent,
                // which shows that the row stands for the very piece it is meant to sell.
                EXPECT_EQ(On(Sheet, "node/top_bg/item_node/icon_item").Get<Image>()->Sprite()->own->accent,
                    piece.GetBelow<Model>()->Accent())
                    << piece.Name();
            }
            Frames(1);
        }
    }
}
