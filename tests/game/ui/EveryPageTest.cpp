/*
 * Opens pages one after another in a running game, and checks that none shows a text left over
 * from its layout and that a press on its way out closes it. When a page is shown, labels that
 * still hold the layout's sample are overwritten with a mark; the game then plays on, and a mark
 * that comes into sight is a failure. At the end the list of layouts is compared with the pages
 * tried, so a new page can't be forgotten.
 */
#include "game/PlayedGame.h"

#include "core/GameDefine.h"
#include "core/LanguageMgr.h"
#include "engine/assets/Assets.h"
#include "engine/ui/Widgets.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/LogEventMgr.h"
#include "progression/collection/IllustrateMgr.h"
#include "progression/offers/UIGameEvent.h"
#include "progression/rewards/SlotMgr.h"
#include "progression/trophies/TrophyMgr.h"
#include "ui/UIManager.h"

namespace
{
constexpr const char* Sample = "SAMPLE";

// Texts that stand as the layout wrote them get a mark, which only the page's own code can take away.
void MarkSamples(const Json& node, const SceneObject& object)
{
    // An ornament with a text key isn't exempt, as its text has to be looked up.
    const bool isOrnament = object.Name().starts_with("deco_") && !node.Has("key");
    // A label whose node has no sample is compared with "?", so one that shows just that is marked
    // too.
    if (Label* const label = object.Get<Label>(); label && !isOrnament && label->Text() == node["sample"].Or("?"))
        label->SetText(Sample);
    // Follows the layout, not the object: what a page's code has added under other names stays
    // unmarked, and a child that is gone is skipped with all below it.
    for (const Json& child : node["children"].Elements())
        if (const SceneObject* const below = object.Find(child["name"].AsText()))
            MarkSamples(child, *below);
}

std::string SampleInSight(const SceneObject& page)
{
    if (!page.Get<Canvas>()->isUnseen)
        for (const Label* label : page.AllBelow<Label>(false))
            if (label->Text() == Sample)
                return label->Object().Parent()->Name() + "/" + label->Object().Name();
    return "";
}
} // namespace

TEST_F(PlayedGame, EveryPageShowsNoSampleAndIsLeftByATap)
{
    // A right text that equals its sample would be marked like a forgotten one if the page wrote
    // it before the marking, so the costs must differ from the samples.
    GameDefine::SlotCost = GameDefine::SpeedUpCureCost = 7; // not what the samples say
    Start({.language = "ja"});
    closesPages = false;
    Play(2);
    PlayerMgr::GetInstance().AddStar(1);
    TrophyMgr::GetInstance().AddTrophyCount("100_-1", 1300);
    TrophyMgr::GetInstance().ResortTrophys();
    LogEventMgr::GetInstance().AddNewLogEvent(LogEventType::DropTrash);
    const IllustrateInfo entry{"h_patient", "h_patient", "machine007", "", RoleType::Patient};
    const struct
    {
        std::string page, wayOut;
        // Left out for pages that are opened without an argument, which then get an empty
        // EventValue.
        EventValue data;
    } pages[] = {
        {"UIFurnitureLevelUp", "btn_close", DepartmentType::CosPlay},
        {"UIUnlockDepartment", "btn_cancel", DepartmentType::Frog},
        {"UIMission", "btn_close"},
        {"UIGetMissionExpReward", "btn_close", "104"},
        {"UITrophy", "btn_close"},
        {"UITrophyDetails", "btn_close", 0},
        {"UITrophyRewards", "btn_ok", 0},
        {"UILogInfo", "btn_close"},
        {"UIIllustrate", "btn_close"},
        {"UIIllustrateDetails", "btn_close", entry},
        {"UIIllustrateDepartmentDetails", "btn_close", entry},
        {"UISignIn", "btn_close"},
        {"UISignInGetReward", "btn_close", *Config::DaysLoginConfig::getInstace().getCell(1)},
        {"UISlot", "btn_close"},
        {"UISlotGetReward", "btn_accept", *Config::SlotConfig::getInstace().getCell(101)},
        {"UIOffline", "btn_accept", 0},
        {"UILevelUpRewards", "btn_ok", 24},
        {"UIGetRewards", "btn_ok", std::vector{100, 107, 202}},
        {"UIGameEvent", "btn_close", Offer{1, 500}},
        {"UIGetBuff", "btn_claim"},
        {"UIGetDebuff", "btn_ok"},
        {"UISpeedUp", "btn_close"},
        {"UISettings", "btn_close"},
        {"UIChangeLanConfirm", "btn_cancel", LanguageId::Korean},
        {"UIHelp", "btn_close"},
        {"UIProject", "btn_close"},
    };
    const Json& layouts = Assets::Document("pages.json")["pages"];
    for (const auto& [page, wayOut, data] : pages)
    {
        SCOPED_TRACE(page);
        const SceneObject* root = nullptr;
        UIManager::GetInstance().ShowPage(
            page, data, [&](UIBase& shown) { MarkSamples(layouts[shown.GetPageName()]["root"], *(root = shown.Root())); });
        // Stops at the first mark in sight, even a brief one. The root is null until the page has
        // been shown, hence the test; the message is built only on failure, when the root is known
        // to be set.
        EXPECT_FALSE(PlayUntil([&] { return root && !SampleInSight(*root).empty(); }, 1)) << SampleInSight(*root);
        Play(0.5f);
        // Ends the whole test, as does the check after the press: a page that is missing or stays
        // open would spoil the turns of those after it.
        ASSERT_TRUE(IsOpen(page));
        TakePicture("page-" + page);
        Press(page, wayOut);
        ASSERT_FALSE(IsOpen(page));
    }

    // Those that stay all day, or go by themselves.
    const std::set<std::string> others = {"UIMoneyGroup", "UIMainMenu", "UIRoleTitle", "UICameraRenderTexture", "UILoading",
        "UITipText", "UISkillTips", "UIWaitAd", "UIVideoNotice", "UIPlotDialogue", "UIBgLayer", "UIRoot"};
    // Relies on GetPage still finding a page that has been closed, as all those in the table are
    // by now. A new layout fails here until it is added to the table or to the others, or is
    // marked neverOpened.
    for (const auto& [name, layout] : layouts.Items())
        EXPECT_TRUE(layout.Has("neverOpened") || others.contains(name) || UIManager::GetInstance().GetPage(name))
            << name << " was not tried";
}
