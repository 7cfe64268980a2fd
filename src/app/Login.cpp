/*
 * Registers the first scene, which needs no preparing step and is built from four objects with one
 * component each. GameStat brings up the event tool when it is created and passes its device id to
 * crash reporting on the first frame; Login puts up the loading page.
 */
#include "app/Login.h"

#include "app/GameRoot.h"
#include "core/GameDefine.h"
#include "engine/objects/World.h"
#include "hud/UILoading.h"
#include "services/CrashlyticsMgr.h"
#include "services/LocalNotify.h"
#include "services/ThirdPartTAEventTool.h"
#include "services/ThirdPartTTAds.h"
#include "ui/UIManager.h"

void GameStat::OnCreate()
{
    ThirdPartTAEventTool::GetInstance();
}

void GameStat::OnFirstFrame()
{
    if (GameDefine::Only_Support_TTAds)
        ThirdPartTTAds::GetInstance().LoadExpressRewardAd();
    CrashlyticsMgr::GetInstance().Start(ThirdPartTAEventTool::GetInstance().GetDeviceId());
}

void Login::OnCreate()
{
    // The base registers events and components, so overrides of those run before the page is
    // shown.
    SceneBase::OnCreate();
    Init();
}

void Login::Init()
{
    UIManager::GetInstance().ShowPage<UILoading>();
}

void RegisterLoginScene()
{
    Scenes::Register("Login", {{}, []
                                  {
                                      World::Create("GameRoot").Add<GameRoot>(); // first: nobody reads a record that is replaced
                                      World::Create("GameStat").Add<GameStat>();
                                      World::Create("LocalNotify").Add<LocalNotify>();
                                      World::Create("Login").Add<Login>();
                                  }});
}
