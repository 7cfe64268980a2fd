// Every text that a page shows fits into its place, in every language, without getting too small to read.

#include "GameTest.h"
#include "game/ui/FitsItsPlace.h"

#include "core/LanguageMgr.h"
#include "data/LanguageConfig.h"
#include "engine/assets/Assets.h"

#include <set>

namespace
{
using Row = Config::LanguageCell;

// Texts that code writes: all keys that begin so, where they are shown, and the longest values that fill them.
struct Place
{
    // The keys are a prefix, the page is named without its "UIPage/", and the path leads from the
    // page's root to the label.
    const char *keys, *page, *path;
    // Used by each row that brings no values of its own.
    std::initializer_list<std::string> values = {"100", "Dietrich", "12"};
};
// A key is measured for each row whose prefix it begins with. So h_missionname_24 is tried in
// UIMainMenu twice, once with the usual values and once with the long name, while h_eventdesc2_
// keys do not fall under h_eventdesc_.
const Place places[] = {
    {"guide_", "UIPlotDialogue", "base/txt_content"},
    {"newguide_", "UIPlotDialogue", "base/txt_content"},
    {"h_icon_desc", "UISkillTips", "bgImage/img/txt"},
    {"h_bufftip", "UISkillTips", "bgImage/img/txt"},
    {"h_tip", "UITipText", "txt"},
    {"h_keshi_desc02", "UIUnlockDepartment", "bgImage/txt_desc"},
    {"h_furniture_0", "UIFurnitureLevelUp", "node/top_bg/item_node/item_name"},
    {"h_furniture_desc_", "UIFurnitureLevelUp", "node/top_bg/item_node/item_desc"},
    {"h_furniture_skill_", "UIFurnitureLevelUp", "node/top_bg/item_node/item_skill_desc"},
    {"h_info_desc", "UILogInfo", "bgImage/log_scroll/cell/txt_desc"},
    {"h_missionname_", "UIMission", "bgImage/img_items_bg/scroll_page/Viewport/Content/mission_scroll/cell/txt_desc"},
    {"h_missionname_", "UIMainMenu", "node_randmission/mission_info/name"},
    {"h_missionname_24", "UIMainMenu", "node_randmission/mission_info/name", {"Perfectionist Clinic"}},
    {"h_eventname_", "UIGameEvent", "bgImage/title"},
    {"h_eventdesc_", "UIGameEvent", "bgImage/Image/Text1"},
    {"h_eventdesc2_", "UIGameEvent", "bgImage/img_bonus/bonus_name"},
    {"h_eventbutton_", "UIGameEvent", "bgImage/buttons/btn_diamond/txt"},
    {"qm_got", "UISignIn", "bgImage/node_items/Item1/rewardbg/num"},
    {"h_timeturesure_", "UIMainMenu", "node_right/btn_timeturesure/timebase/txt_time"},
    {"h_patient_0", "UIIllustrate", "bgImage/scroll_page/Viewport/Content/achieve_scroll/cell/txt_desc"},
    {"h_patient_desc_", "UIIllustrateDetails", "bgImage/base/txt_info"},
    {"h_keshi_desc_", "UIIllustrateDepartmentDetails", "bgImage/base/txt_info"},
};

// A text without a brace has nothing to fill in and is returned as it stands.
std::string Filled(const std::string& text, std::initializer_list<std::string> values)
{
    return text.find('{') == text.npos ? text : FormatText(text, values);
}
} // namespace

class TextsFitTest : public GameTest
{
protected:
    // The pages of both tests are made below this one root.
    TextsFitTest() : root(*Pools::Take("UIRoot")) {}

    void ExpectFits(Label& label, const std::string& key, std::initializer_list<std::string> values)
    {
        // A key that has no row is passed over without a failure; there is no text to measure.
        const Row* row = Config::LanguageConfig::getInstace().getCell(key);
        if (!row)
            return;
        // Each entry pairs the name of a language with a pointer to the member of Row that holds
        // its text, which row->*column reads below.
        for (const auto& [language, column] : Config::Languages)
        {
            // The font has to be set before the fit is judged, since the same label is used for
            // one language after the other.
            label.SetFont(LocalizationMgr::GetFont(FromName<LanguageId>(language).value()));
            label.SetText(Filled(row->*column, values));
            EXPECT_TRUE(FitsItsPlace(label)) << label.Object().Name() << " is too small for " << key << ": " << label.Text();
        }
    }
    SceneObject& root;
};

TEST_F(TextsFitTest, CaptionsOfAllPages)
{
    // Goes down the page's description and the made object side by side, matching children by
    // name. A child that the object lacks is left out with all that lies below it. The lambda
    // receives itself as an argument because it can't name itself.
    const auto walk = [&](const auto& self, const Json& node, const SceneObject& object) -> void
    {
        for (const auto& child : node["children"].Elements())
            if (const SceneObject* below = object.Find(child["name"].Or("")))
                self(self, child, *below);
        // The description decides what is a caption: a label without a "key" is filled by code and
        // belongs to the other test.
        if (Label* label = object.Get<Label>(); label && node.Has("key"))
            ExpectFits(*label, node["key"].AsText(), {"123", "45", "6"});
    };
    // UIRoot is listed among the pages too, but it is what the others hang on.
    for (const auto& [name, page] : Assets::Document("pages.json")["pages"].Items())
        if (name != "UIRoot")
            if (SceneObject* made = Pools::Take("UIPage/" + name, &root))
                walk(walk, page["root"], *made);
}

TEST_F(TextsFitTest, TextsThatCodeWrites)
{
    for (const Place& place : places)
    {
        SceneObject* page = Pools::Take("UIPage/" + std::string(place.page), &root);
        // A missing page or label ends the test here. If it were skipped, a label that was renamed
        // or moved would never be measured again and nobody would notice.
        ASSERT_TRUE(page);
        SceneObject* object = page->Find(place.path);
        Label* label = object ? object->Get<Label>() : nullptr;
        ASSERT_TRUE(label) << place.page << "/" << place.path;
        for (const auto& [key, row] : Config::LanguageConfig::getInstace().AllData)
            if (key.starts_with(place.keys))
                ExpectFits(*label, key, place.values);
    }
}
