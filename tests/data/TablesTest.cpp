// All tables at once: how many rows each has, and for the two largest ladders a checksum over every cell.

#include "Checksum.h"
#include "base/GameEnums.h"
#include "data/AnimationEventParameterConfig.h"
#include "data/DepartmentConfig.h"
#include "data/EventConfig.h"
#include "data/ItemConfig.h"
#include "data/LanguageConfig.h"
#include "data/LevelConfig.h"
#include "data/MissionConfig.h"
#include "data/PatientConfig.h"
#include "data/SpareConfig.h"
#include "data/StaffConfig.h"
#include "data/TrophyConfig.h"
#include "data/UnitsConfig.h"

#include <gtest/gtest.h>

using namespace Config;

namespace
{
// What is known of one table: its row count and the keys of its first and last rows. As a plain
// aggregate it can be written and checked in one line per table.
template <class Table> struct Expected
{
    int rows;
    const char *first, *last;

    void Check() const
    {
        const auto& table = Table::getInstace();
        // Names the first key in a failure, since the checks below are the same lines for all
        // tables.
        SCOPED_TRACE(first);
        EXPECT_EQ(table.GetRowNum(), rows);
        EXPECT_EQ(table.AllData.begin()->first, first);
        std::string end;
        // Walks through to the end and keeps the last key seen, so it needs nothing but forward
        // iteration.
        for (const auto& [key, row] : table.AllData)
            end = key;
        EXPECT_EQ(end, last);
        // Other tables use -1 and the empty text for "none", so a lookup with them must find no
        // row.
        EXPECT_EQ(table.getCell(-1), nullptr);
        EXPECT_EQ(table.getCell(""), nullptr);
    }
};
} // namespace

// Where keys run without gaps, the count follows from the two keys: DepartmentConfig goes from
// 1000 to 1017, which makes 18 rows. Others have gaps, such as ItemConfig with 14 rows between 100
// and 204, so the count is checked on its own.
TEST(Tables, HaveAllTheirRowsInOrder)
{
    Expected<AnimationEventParameterConfig>{124, "Npc_02_Idle", "QiChui"}.Check();
    Expected<BpMainConfig>{31, "0", "30"}.Check();
    Expected<CureDoctorConfig>{1, "300001", "300001"}.Check();
    Expected<DaysLoginConfig>{7, "1", "7"}.Check();
    Expected<DepartmentConfig>{18, "1000", "1017"}.Check();
    Expected<EventConfig>{6, "1", "6"}.Check();
    Expected<IllusDepartRoleConfig>{27, "100", "126"}.Check();
    Expected<ItemConfig>{14, "100", "204"}.Check();
    Expected<LevelConfig>{100, "1", "100"}.Check();
    Expected<MissionRewardConfig>{10, "101", "205"}.Check();
    Expected<MissionsConfig>{34, "100", "299"}.Check();
    Expected<MissionsRandomConfig>{6, "100", "105"}.Check();
    Expected<MsgInfoConfig>{13, "103", "115"}.Check();
    Expected<OfflineConfig>{9, "1", "9"}.Check();
    Expected<OnlineConfig>{9, "1", "9"}.Check();
    Expected<PatientConfig>{53, "100002", "100054"}.Check();
    Expected<PlotDialogConfig>{10, "1001", "2005"}.Check();
    Expected<PowerConfig>{35, "1", "35"}.Check();
    Expected<SceneInfoConfig>{16, "200", "215"}.Check();
    Expected<SlotConfig>{12, "100", "110"}.Check();
    Expected<StaffConfig>{373, "100", "472"}.Check();
    Expected<SurgeryEquipConfig>{7, "100", "106"}.Check();
    Expected<TopInfoConfig>{10, "100", "109"}.Check();
    Expected<TrashbonusConfig>{3, "1", "3"}.Check();
    Expected<TrophyConfig>{540, "100", "639"}.Check();
    Expected<UnitsConfig>{785, "0", "784"}.Check();
}

TEST(Tables, StaffAndTrophiesAreExactToTheLastCell)
{
    Checksum staff;
    // The columns must keep this order, because the checksum runs over the joined text. Money is
    // cast to int so that it is written with all its digits: a float goes in with six, and 1234567
    // and 1234568 would both read 1.23457e+06.
    for (const auto& [key, row] : StaffConfig::getInstace().AllData)
        staff.AddLine(key, row.hospital, row.department, row.roletype, row.type, row.level, row.img, row.model, row.name,
            row.desc01, row.desc02, row.sexType, row.type01, row.mount01, row.type02, row.mount02, row.type03, row.mount03,
            int(row.money), row.diamond, row.item);
    // Rows in another order give another value too, even if no cell has changed.
    EXPECT_EQ(staff.Value(), "0xe2d783b9");

    Checksum trophies;
    for (const auto& [key, row] : TrophyConfig::getInstace().AllData)
        trophies.AddLine(key, row.name, row.name_lan, row.desc_lan, row.desc02_lan, row.icon, row.logic, row.type, row.level,
            row.rare, row.cond01, row.cond02, row.cond03, row.money, row.diamond, row.item);
    EXPECT_EQ(trophies.Value(), "0x61a66cb1");
}

// Whoever reads a row by number and by text must get the same row: rows are told apart by their address.
TEST(Tables, GiveTheSameRowForNumberAndText)
{
    const DepartmentConfig& departments = DepartmentConfig::getInstace();
    // Without this, two lookups that both find nothing would pass as equal in the next check.
    ASSERT_NE(departments.getCell(1000), nullptr);
    // Compares the addresses, not the contents.
    EXPECT_EQ(departments.getCell(1000), departments.getCell("1000"));
    // A text key must match letter for letter; it is not turned into a number first.
    EXPECT_EQ(departments.getCell("01000"), nullptr);
}

// Every staff member, patient and item that another table names exists.
TEST(Tables, NameOnlyRowsThatExist)
{
    // A column with -1 names no item and passes; any other number, 0 included, needs a row in
    // ItemConfig.
    const auto isItem = [](int key) { return key == -1 || ItemConfig::getInstace().getCell(key); };
    for (const auto& [key, row] : LevelConfig::getInstace().AllData)
        EXPECT_TRUE(isItem(row.item)) << key;
    for (const auto& [key, row] : OnlineConfig::getInstace().AllData)
        EXPECT_TRUE(isItem(row.item_id01) && isItem(row.item_id02) && isItem(row.item_id03)) << key;
    for (const auto& [key, row] : MissionRewardConfig::getInstace().AllData)
        for (const int item :
            {row.reward_items01, row.reward_items02, row.reward_items03, row.reward_items04, row.reward_items05})
            EXPECT_TRUE(isItem(item)) << key;
    // The role may be a patient or a member of the staff, so a row in either table is enough, and
    // -1 stands for nobody.
    for (const auto& [key, row] : IllusDepartRoleConfig::getInstace().AllData)
        EXPECT_TRUE(
            row.role == -1 || PatientConfig::getInstace().getCell(row.role) || StaffConfig::getInstace().getCell(row.role))
            << key;
}

// A text without a row shows its key to the player.
TEST(Tables, NameOnlyTextsThatExist)
{
    // Takes a table and pointers to the text columns of its rows. The pack expands to a braced
    // list of those cells, so the columns named in one call must share one type. Empty texts pass.
    const auto expectTexts = [](const auto& table, auto... columns)
    {
        // The table passed in serves only to name its type; the rows come from getInstace.
        for (const auto& [key, row] : table.getInstace().AllData)
            for (const std::string& text : {row.*columns...})
                EXPECT_TRUE(text.empty() || LanguageConfig::getInstace().getCell(text)) << key << ": " << text;
    };
    // A new text column is not checked until its pointer is added to the call for its table.
    expectTexts(DepartmentConfig(), &DepartmentCell::name, &DepartmentCell::desc, &DepartmentCell::desc02);
    expectTexts(PowerConfig(), &PowerCell::icondesc);
    expectTexts(PatientConfig(), &PatientCell::name, &PatientCell::desc);
    expectTexts(StaffConfig(), &StaffCell::name, &StaffCell::desc01, &StaffCell::desc02);
    expectTexts(ItemConfig(), &ItemCell::name_lang);
    expectTexts(TrophyConfig(), &TrophyCell::name_lan, &TrophyCell::desc_lan, &TrophyCell::desc02_lan);
    expectTexts(MissionsConfig(), &MissionsCell::task_desc);
    expectTexts(MissionsRandomConfig(), &MissionsRandomCell::task_desc);
    expectTexts(EventConfig(), &EventCell::name_lan, &EventCell::desc_lan, &EventCell::eventdesc, &EventCell::buttondesc01,
        &EventCell::buttondesc02);
    expectTexts(MsgInfoConfig(), &MsgInfoCell::desc);
    expectTexts(TopInfoConfig(), &TopInfoCell::title, &TopInfoCell::desc);
    expectTexts(PlotDialogConfig(), &PlotDialogCell::content);
}

// Saved games and assets spell members by name, and one of them cannot be spelt in C++.
TEST(Enums, AreFoundByTheirNames)
{
    // NULL is a macro in C++, so the member is called Null in code while its name in data stays
    // NULL. The next check goes the other way, from the name to the member.
    EXPECT_EQ(NameOf(PowerUpType::Null), "NULL");
    EXPECT_EQ(FromName<RoleType>("NULL"), RoleType::Null);
    EXPECT_EQ(FromName<DepartmentType>("Casualty"), DepartmentType::Casualty);
    // Names are matched with their capitals, and an unknown one gives an empty optional instead of
    // some default member.
    EXPECT_EQ(FromName<DepartmentType>("casualty"), std::nullopt);
}
