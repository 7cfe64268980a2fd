// What holds for every page that the HUD or a reward opens.

#include "game/PlayedGame.h"

#include "engine/ui/DrawOrder.h"
#include "engine/ui/Widgets.h"
#include "progression/collection/IllustrateMgr.h"
#include "progression/offers/UIGameEvent.h"
#include "progression/rewards/SlotMgr.h"
#include "ui/UIManager.h"

#include <regex>

namespace
{
struct Page
{
    std::string name;
    EventValue data;
    const char* wayOut = "btn_close";
};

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
} // namespace

class EveryPageTest : public PlayedGame, public testing::WithParamInterface<const char*>
{
};

// The layouts' sample texts are English: a player of another language must never see one, not for a frame.
TEST_P(EveryPageTest, SpeaksThePlayersLanguageFromItsFirstFrameAndIsLeftByATap)
{
    Start({.language = GetParam()});
    closesPages = false;
    const std::regex english("(^|[^<#/0-9A-Za-z])[A-Za-z][a-z]{2}|04:12");
    for (const auto& [page, data, wayOut] : Pages())
    {
        UIManager::GetInstance().ShowPage(page, data);
        const auto showsSample = [&]
        {
            const SceneObject* const root = UIManager::GetInstance().GetPage(page)->Root();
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

INSTANTIATE_TEST_SUITE_P(Languages, EveryPageTest, testing::Values("ja", "ko", "zh_CN", "zh_TW"));
