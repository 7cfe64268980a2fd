#include "app/GameRoot.h"

#include "core/GameEvent.h"
#include "engine/objects/World.h"
#include "engine/time/Clock.h"
#include "hospital/player/PlayerMgr.h"
#include "hud/UnaskedPages.h"
#include "ui/UIManager.h"

#include <iterator>

namespace
{
constexpr double ShortestGameWorthSaving = 15; // seconds of play
} // namespace

GameRoot* GameRoot::Inst()
{
    if (!_instance)
    {
        std::vector<GameRoot*> found;
        for (SceneObject* root : World::Roots())
            std::ranges::copy(root->AllBelow<GameRoot>(false), std::back_inserter(found));
        if (found.size() > 1)
            Errors::Report("不该出现多个GameRoot");
        if (!found.empty())
            _instance = found.front();
    }
    return _instance.Get();
}

void GameRoot::OnCreate()
{
    World::Keep(Object());
    if (!_instance)
        _instance = this;
    _rootObject = Object();
    PlayerMgr::GetInstance().InitOrLoadData();
    PlayerMgr::GetInstance().BeginAbsence(); // until the HUD has settled the time since the last game
}

void GameRoot::ComeBack()
{
    Send<GameEvent::ApplicationFocus>();
}

void GameRoot::Leave()
{
    Send<GameEvent::ApplicationPause>();
    PlayerMgr& player = PlayerMgr::GetInstance();
    player.StampPresence(); // also without a save, or the return would charge the absence before this one again
    player.BeginAbsence();
    if (Clock::GameTime() > ShortestGameWorthSaving)
        player.SaveData();
}

void GameRoot::OnFocus(bool focused)
{
    focused ? ComeBack() : Leave();
}
void GameRoot::OnPause(bool paused)
{
    paused ? Leave() : ComeBack();
}
void GameRoot::OnQuit()
{
    PlayerMgr::GetInstance().InOneSave( // the end may come by force between two payments
        []
        {
            UIManager::GetInstance().OnQuit();
            UnaskedPages::GetInstance().PayAll();
            PlayerMgr::GetInstance().SaveData();
        });
}
