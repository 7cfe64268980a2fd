// The played game as those tests see it that are about what the player earns.
#pragma once

#include "game/PlayedGame.h"

#include "core/GameEvent.h"
#include "engine/ui/Widgets.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/HistoryMgr.h"
#include "progression/missions/MissionsMgr.h"
#include "progression/trophies/TrophyMgr.h"
#include "ui/UIManager.h"
#include "ui/VerticalScrollMove.h"

// Gives tests short ways to the managers, to rows of scrolling lists and to timed taps. Begin
// comes first, since the other helpers read the running game and its widgets. Gold leaves out what
// cures have paid, so a difference between two readings shows rewards. Rows are looked up anew at
// each call, because a list may be sorted again between two taps.
class Progress : public PlayedGame
{
protected:
    // Until the buttons have flown in. No patients come, so that all that changes is the test's doing.
    void Begin(const Options& options = Options{1, false, "en", {720, 1280}})
    {
        Start(options);
        closesPages = false;
        Send<GameEvent::PauseCreatePatient>();
        Play(2);
    }
    static PlayerMgr& Player() { return PlayerMgr::GetInstance(); }
    static MissionsMgr& Missions() { return MissionsMgr::GetInstance(); }
    static TrophyMgr& Trophies() { return TrophyMgr::GetInstance(); }
    static UIManager& Pages() { return UIManager::GetInstance(); }
    static int Pay() { return DepartmentMgr::GetInstance().GetAllUnlockDepartsAverageCurePayMoney(); }
    static int Gold() { return Player().Gold() - HistoryMgr::GetInstance().GetHistoryCount(HistoryType::CureGoldMoney); }
    static bool IsLit(const std::string& button) { return Widget("UIMainMenu", button + "/img_dot").IsActiveSelf(); }

    static SceneObject& Row(const SceneObject& list, int index, const char* part)
    {
        // The list has no cell for a row that is out of view. The exception names the row and the
        // list instead of letting a null pointer be followed.
        const ItemCell* const row = list.Get<VerticalScrollMove>()->GetItemByIndex(index);
        if (!row)
            throw std::runtime_error("row " + std::to_string(index) + " of " + list.Name() + " is not in view");
        return *row->gameObject()->FindChild(part);
    }
    static SceneObject& MissionRow(MissionType type, int index, const char* part)
    {
        // The first child holds the daily missions, the second serves the other type.
        return Row(*Widget("UIMission", "scroll_page/Viewport/Content").Child(type == MissionType::Daily ? 0 : 1), index, part);
    }
    static SceneObject& TrophyRow(int index, const char* part) { return Row(Widget("UITrophy", "achieve_scroll"), index, part); }
    static std::string Says(const SceneObject& label) { return label.Get<Label>()->Text(); }

    void TapAndWait(const SceneObject& button, float seconds = 0.9f)
    {
        Tap(button);
        Play(seconds);
    }
    void TapTwice(const SceneObject& button, int framesBetween = 4)
    {
        // Worked out once, so the second tap lands on the same spot even if the first has closed
        // the page. That is how tests prove that a reward is paid once.
        const Vec2 place = PixelsOf(button);
        Tap(place);
        Frames(framesBetween);
        Tap(place);
        Play(0.9f);
    }
};
