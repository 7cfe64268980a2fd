// What holds for every page that the HUD or a reward opens.

#include "game/PlayedGame.h"

#include "core/GameDefine.h"
#include "core/LanguageMgr.h"
#include "engine/assets/Assets.h"
#include "engine/ui/DrawOrder.h"
#include "engine/ui/Widgets.h"
#include "progression/LogEventMgr.h"
#include "progression/collection/IllustrateMgr.h"
#include "progression/offers/UIGameEvent.h"
#include "progression/rewards/SlotMgr.h"
#include "progression/trophies/TrophyMgr.h"
#include "ui/UIManager.h"

#include <regex>

namespace
{
// A page to try: the data that ShowPage hands to it, and the button whose tap must close it.
struct Page
{
    std::string name;
    EventValue data;
    const char* wayOut = "btn_close";
};

// Both tests call this after Start, because the row for UISlotGetReward is read from SlotMgr at
// that moment.
std::vector<Page> Pages()
{
    return {
        {"UIGameEvent", Offer{3}},
        {"UIGetBuff", {}, "btn_claim"},
        {"UIGetDebuff", {}, "btn_ok"},
        {"UISpeedUp"},
        {"UISignIn"},
        {"UISignInGetReward", Config::DaysLoginCell{1, 100}},
        {"UISlot"},
        {"UISlotGetReward", *SlotMgr::GetInstance().getItemData(107)},
        {"UIIllustrate"},
        {"UIIllustrateDetails", IllustrateInfo{"h_patient", "h_tip02", "", "100030", RoleType::Patient}},
        {"UIIllustrateDepartmentDetails", IllustrateInfo{"h_department", "h_tip02", "machine007"}},
        {"UIMission"},
        {"UIGetMissionExpReward", "101"},
        {"UITrophy"},
        {"UITrophyDetails", 0},
        {"UITrophyRewards", 0, "btn_ok"},
        {"UILogInfo"},
        {"UIOffline", 0},
        {"UILevelUpRewards", 2, "btn_ok"},
        {"UIGetRewards", std::vector{100}, "btn_ok"},
        {"UIHelp"},
    };
}

// Must differ from any text that a page can rightly show, since finding it means that nobody
// replaced the layout's sample.
constexpr const char* Sample = "SAMPLE";

// Texts that stand as the layout wrote them get a mark, which only the page's own code can take away.
void MarkSamples(const Json& node, const SceneObject& object)
{
    // An ornament without a language key keeps its text for good, so it gets no mark.
    const bool isOrnament = object.Name().starts_with("deco_") && !node.Has("key");
    // A label whose node has no sample is compared with "?" instead. A label whose text already
    // differs has been written by code and stays as it is.
    if (Label* const label = object.Get<Label>(); label && !isOrnament && label->Text() == node["sample"].Or("?"))
        label->SetText(Sample);
    // Layout and objects are walked side by side by name; a child that the page does not have is
    // passed over.
    for (const Json& child : node["children"].Elements())
        if (const SceneObject* const below = object.Find(child["name"].AsText()))
            MarkSamples(child, *below);
}

// Returns the first mark found as "parent/label", which also serves as the failure message, or an
// empty string. A page whose canvas is still unseen counts as showing none.
std::string SampleInSight(const SceneObject& page)
{
    if (!page.Get<Canvas>()->isUnseen)
        for (const Label* label : page.AllBelow<Label>(false))
            if (label->Text() == Sample)
                return label->Object().Parent()->Name() + "/" + label->Object().Name();
    return "";
}
} // namespace

class EveryPageTest : public PlayedGame, public testing::WithParamInterface<const char*>
{
};

// The layouts' sample texts are English: a player of another language must never see one, not for a frame.
TEST_P(EveryPageTest, SpeaksThePlayersLanguageFromItsFirstFrameAndIsLeftByATap)
{
    Start({.language = GetParam()});
    // The pages have to stay open until the tap that is under test closes them.
    closesPages = false;
    // Finds a word that starts with a letter and two small letters, or the sample time 04:12.
    // "Level" and "<size=20>Gold" match; the tag name in "<color" or "</color" does not, because
    // of the sign before it, and "Lv" is too short.
    const std::regex english("(^|[^<#/0-9A-Za-z])[A-Za-z][a-z]{2}|04:12");
    for (const auto& [page, data, wayOut] : Pages())
    {
        UIManager::GetInstance().ShowPage(page, data);
        // Serves as PlayUntil's condition, so the labels are looked at again and again while the
        // page opens. It returns HasFailure, which ends the wait at the first English text.
        const auto showsSample = [&]
        {
            const SceneObject* const root = UIManager::GetInstance().GetPage(page)->Root();
            // Goes through what is really drawn and keeps the labels below this page, so texts of
            // the HUD or of other pages do not count.
            for (const Shown& shown : ShownInOrder())
                if (const auto* label = dynamic_cast<const Label*>(shown.graphic); label && root && shown.object->IsBelow(*root))
                {
                    EXPECT_FALSE(std::regex_search(label->Text(), english)) << page << ": " << label->Text();
                }
            return HasFailure();
        };
        ASSERT_FALSE(PlayUntil(showsSample, 1));
        TakePicture(GetParam() + ("-" + page));
        Press(page, wayOut);
        ASSERT_FALSE(IsOpen(page)) << page;
        UIManager::GetInstance().CloseAllPages(); // a new level may have come meanwhile
        Play(0.5f);
    }
}

// The search for Latin words works only with languages written in other scripts, so English is not
// among them.
INSTANTIATE_TEST_SUITE_P(Languages, EveryPageTest, testing::Values("ja", "ko", "zh_CN", "zh_TW"));

TEST_F(PlayedGame, NoPageKeepsASampleNumberOrLacksAWayOut)
{
    GameDefine::SlotCost = GameDefine::SpeedUpCureCost = 7; // not what the samples say
    Start({.language = "ja"});
    closesPages = false;
    Play(2);
    // Gives the trophy and log pages something of their own to show.
    TrophyMgr::GetInstance().AddTrophyCount("100_-1", 1300);
    TrophyMgr::GetInstance().ResortTrophys();
    LogEventMgr::GetInstance().AddNewLogEvent(LogEventType::DropTrash);
    std::vector<Page> pages = Pages();
    // Pages that are tried for leftover samples and a way out, but not in the language test above.
    pages.insert(
        pages.end(), {{"UIFurnitureLevelUp", DepartmentType::CosPlay}, {"UIUnlockDepartment", DepartmentType::Frog, "btn_cancel"},
                         {"UISettings"}, {"UIChangeLanConfirm", LanguageId::Korean, "btn_cancel"}, {"UIProject"}});
    const Json& layouts = Assets::Document("pages.json")["pages"];
    for (const auto& [page, data, wayOut] : pages)
    {
        SCOPED_TRACE(page);
        // Stays null until ShowPage hands over the page, so the condition below has to ask for it
        // first.
        const SceneObject* root = nullptr;
        UIManager::GetInstance().ShowPage(
            page, data, [&](UIBase& shown) { MarkSamples(layouts[shown.GetPageName()]["root"], *(root = shown.Root())); });
        // The message is built only on failure. The condition was true then, so root is set.
        EXPECT_FALSE(PlayUntil([&] { return root && !SampleInSight(*root).empty(); }, 1)) << SampleInSight(*root);
        Play(0.5f);
        ASSERT_TRUE(IsOpen(page));
        Press(page, wayOut);
        ASSERT_FALSE(IsOpen(page));
        UIManager::GetInstance().CloseAllPages();
        Play(0.5f);
    }

    // Those that stay all day, or go by themselves.
    const std::set<std::string> others = {"UIMoneyGroup", "UIMainMenu", "UIRoleTitle", "UICameraRenderTexture", "UILoading",
        "UITipText", "UISkillTips", "UIWaitAd", "UIVideoNotice", "UIPlotDialogue", "UIBgLayer", "UIRoot"};
    // A layout passes if it is marked as not opened, is excused above, or has a page from this
    // run. A page added to pages.json therefore fails here until it joins one of the lists.
    for (const auto& [name, layout] : layouts.Items())
        EXPECT_TRUE(layout.Has("neverOpened") || others.contains(name) || UIManager::GetInstance().GetPage(name))
            << name << " was not tried";
}
