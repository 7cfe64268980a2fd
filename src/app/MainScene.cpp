/*
 * Brings up the hospital's managers in a fixed order when the scene's component is created, then
 * passes on taps. The base OnCreate calls RegisterEvents, so the handlers are registered before
 * Init runs. A tap reaches OnSceneClickUp, which asks the guide for leave and then tries
 * department, coin and trash in turn. What none of them takes closes the furniture page and goes
 * on to roles and cars. A change of language only switches the gate signs.
 */
#include "app/MainScene.h"

#include "core/GameEvent.h"
#include "core/GameTool.h"
#include "core/LanguageMgr.h"
#include "core/SoundMgr.h"
#include "data/GlobalConfig.h"
#include "hospital/GameMgr.h"
#include "hospital/departments/DepartmentBehaviour.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include "hospital/shop/UIFurnitureLevelUp.h"
#include "hud/UIMainMenu.h"
#include "hud/UnaskedPages.h"
#include "patients/PatientMoneyItem.h"
#include "patients/cars/CarWheelCtrl.h"
#include "progression/HistoryMgr.h"
#include "progression/missions/MissionsMgr.h"
#include "progression/trophies/TrophyMgr.h"
#include "roles/RoleBase.h"
#include "staff/scores/TrashItem.h"
#include "staff/scores/TrashMgr.h"
#include "tutorial/GuideMgr.h"
#include "ui/UIManager.h"
#include "visitors/death/DeathMgr.h"
#include "visitors/spy/SpyMgr.h"

// Makes the class known under the name that the hospital's Build passes to AddComponent; the two
// strings must agree.
static const NamedComponent<MainScene> mainScene("MainScene");

void MainScene::OnCreate()
{
    SceneBase::OnCreate();
    Init();
}

void MainScene::RegisterEvents()
{
    EventBus::Register(SceneEvent::ClickDown, this, &MainScene::OnSceneClickDown);
    EventBus::Register(SceneEvent::ClickUp, this, &MainScene::OnSceneClickUp);
    EventBus::Register(GameEvent::SwitchLanguage, this, &MainScene::OnSwitchLanguage);
}

void MainScene::Init()
{
    // Where the result of GetInstance is dropped, the call is made for its effect: the manager is
    // there from this point on, not from its first use.
    GameMgr::GetInstance();
    HistoryMgr::GetInstance();
    TrophyMgr::GetInstance();
    auto& departments = DepartmentMgr::GetInstance();
    departments.InitDepartmentTransform();
    DepartmentDataMgr::GetInstance().InitHospitalData();
    DepartmentDataMgr::GetInstance().InitDepartmentDeviceInfo();
    departments.UpdataAllDepartmentUnlock();
    departments.AllDepartmentInit();
    departments.CreateDepartmentNurses();
    departments.UpdataAllDepartmentBuyFurnitureTips();
    departments.UpdateDepartmentDeviceError();
    InitGateTitleLanguage();
    StaffConfigDataMgr::GetInstance();
    SpyMgr::GetInstance();
    DeathMgr::GetInstance();
    MissionsMgr::GetInstance().CheckToResetMissionData();
    GuideMgr::GetInstance(); // both must listen before the buttons do, which start the first lesson
    TrashMgr::GetInstance();
    UnaskedPages::GetInstance();
    UIManager::GetInstance().ShowPage<UIMainMenu>();
}

void MainScene::OnFirstFrame()
{
    SceneBase::OnFirstFrame();
    // Inst may give null, and then the scene simply starts without music.
    if (SoundMgr* sounds = SoundMgr::Inst())
        sounds->PlayBgMusic();
}

void MainScene::InitGateTitleLanguage()
{
    // Simplified Chinese alone shows the "_cn" signs; every other language gets "_en".
    const bool chinese = LanguageMgr::GetInstance().GetSystemLanguage() == LanguageId::ChineseSimplified;
    const SceneObject* scene = World::Find("scene1");
    if (!scene)
        return;
    // Each name stands for a pair, so "gate" would mean the children "gate_cn" and "gate_en", of
    // which one is switched on and the other off. A missing half is skipped without touching its
    // partner.
    for (const std::string name : Config::GlobalConfig::getInstace().Gates_title_node)
    {
        if (SceneObject* sign = scene->Find(name + "_cn"))
            sign->SetActive(chinese);
        if (SceneObject* sign = scene->Find(name + "_en"))
            sign->SetActive(!chinese);
    }
}

// ---- Taps -----------------------------------------------------------------------------------------------------------------

void MainScene::OnSceneClickUp(const Payload& payload)
{
    // May be null. The lookups below allow for that, and such a tap ends by closing the furniture
    // page, since OnSceneClickRole returns at once.
    SceneObject* const obj = payload.Object<SceneObject>(0);
    if (!GuideMgr::GetInstance().AllowsTapOn(obj))
        return;
    if (auto* department = obj ? obj->Get<DepartmentBehaviour>() : nullptr)
    {
        const DepartmentType type = department->GetDepartmentType();
        // When the guide's jump applies, no popup opens and control leaves the chain, so the tap
        // still goes through the two calls at the end.
        if (!CheckGuideJump(type))
            return DepartmentMgr::GetInstance().ShowDepartmentClickPopup(*obj, type);
    }
    else if (auto* coin = obj ? obj->Get<PatientMoneyItem>() : nullptr)
        return coin->Click();
    else if (auto* trash = obj ? obj->Get<TrashItem>() : nullptr)
    {
        if (!GuideMgr::GetInstance().IsGuide())
            return trash->Click();
        Timers::NextFrame(Owner(trash), [trash] { trash->Click(); }); // until then it is the lesson's target
        return;
    }
    OnSceneClickNothing();
    OnSceneClickRole(obj);
}

// The lesson on repairs leads from the broken machine to the tool room, not into the clinic's shop.
bool MainScene::CheckGuideJump(DepartmentType type)
{
    const GuideMgr& guide = GuideMgr::GetInstance();
    // All three conditions must hold: in the same lesson at step 1, a tap on this department opens
    // its popup as usual.
    return guide.IsCurrentGuideType(GuideType::FixEquipment) && guide.GetCurrentGuideStep() == 0 &&
           type == DepartmentType::CosPlay;
}

void MainScene::OnSceneClickNothing()
{
    // The page stays open only while the current lesson step is about it. With no step at all it
    // is closed.
    const GuideStepData* step = GuideMgr::GetInstance().GetCurrentGuideStepData();
    if (!step || step->uiName != "UIFurnitureLevelUp")
        UIManager::GetInstance().Close<UIFurnitureLevelUp>();
}

void MainScene::OnSceneClickRole(SceneObject* obj)
{
    if (!obj)
        return;
    // The object's own role comes first, then a car, and last a role on the direct parent, so that
    // a tap on a part of a figure counts for the figure. The search goes no further up, and the
    // phone shakes only for a role hit directly.
    if (auto* role = obj->Get<RoleBase>())
    {
        role->ClickRole();
        ShakePhone::ShakeLight();
    }
    else if (auto* car = obj->Get<CarWheelCtrl>())
        car->Click();
    else if (RoleBase* above = obj->Parent() ? obj->Parent()->Get<RoleBase>() : nullptr)
        above->ClickRole();
}
