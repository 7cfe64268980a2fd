/*
 * Shows the mission that RandMissionMgr keeps and turns a tap into a trip to the right place or
 * into a claim. It holds no progress of its own: RandMissionStateChanged makes it read the record
 * again and redraw buttons, text and bar. A claim goes to RandMissionMgr::GetCurMissionReward,
 * whose events come back here to count it and to show the next mission. It also starts or resumes
 * the lessons for newcomers, so several taps and counts depend on which lesson is running.
 */
#include "progression/missions/RandMissionCtrl.h"

#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "core/MainCameraCtrl.h"
#include "core/MoneyData.h"
#include "hospital/GameMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "progression/HistoryMgr.h"
#include "progression/missions/RandMissionMgr.h"
#include "progression/rewards/RewardFlight.h"
#include "progression/rewards/RewardTiles.h"
#include "tutorial/GuideMgr.h"
#include "ui/ButtonCtrl.h"
#include "ui/TweenSlider.h"
#include "ui/UIManager.h"

static const NamedComponent<RandMissionCtrl> randMissionCtrl("RandMissionCtrl");

namespace
{
constexpr float FillSeconds = 0.2f;
constexpr int CarsOfANewcomer = 8; // whoever has sent away as many needs no lesson on them. Five may park before it begins

// False during the RandMission lesson too, so the way to an upgrade stays open in that lesson.
bool IsAnotherLessonOn()
{
    const GuideMgr& guide = GuideMgr::GetInstance();
    return guide.IsGuide() && !guide.IsCurrentGuideType(GuideType::RandMission);
}

void GoUpgrade(DepartmentType department)
{
    SceneObject* const room = DepartmentMgr::GetInstance().GetDepartmentTransform(department);
    MainCameraCtrl* const camera = GameMgr::GetInstance().GetMainCameraCtrl();
    if (room && camera)
        camera->CameraLookAtTransform(
            *room, false, [department] { UIManager::GetInstance().ShowPage("UIFurnitureLevelUp", department); });
}
} // namespace

void RandMissionCtrl::OnFirstFrame()
{
    // The components come first because the updates use them. The last call sets the bar without
    // the animation that UpdateMissionInfo may have begun.
    InitComponents();
    RegisterEvents();
    UpdateMissionInfo();
    UpdateMissionProgress(0);
}

void RandMissionCtrl::InitComponents()
{
    SceneObject& widget = Object();
    m_btnMission = widget.Find("btn_curmission");
    m_btnAccept = widget.Find("btn_rewardbox");
    img_rewardBox = widget.Find("btn_rewardbox/img_rewardBox");
    m_icon = widget.Find("mission_info/icon")->Get<Image>();
    m_txtName = widget.Find("mission_info/name")->Get<Label>();
    m_curSlider = widget.Find("mission_info/slider_promo")->Get<TweenSlider>();
    m_txtProgress = widget.Find("mission_info/slider_promo/txt_progress")->Get<Label>();

    UIBase* const hud = UIManager::GetInstance().GetPage("UIMainMenu");
    ButtonCtrl& buttons = ButtonCtrl::GetInstance();
    buttons.RegistBtnAndClick(
        &widget, "btn_curmission", [this](const std::string&) { OnBtnCurMission(); }, hud);
    buttons.RegistBtnAndClick(
        &widget, "btn_rewardbox", [this](const std::string&) { OnBtnAccept(); }, hud);
}

void RandMissionCtrl::RegisterEvents()
{
    // Sent for a counted step as well as for a new mission, so the widget need not poll.
    EventBus::Register(GameEvent::RandMissionStateChanged, this, &RandMissionCtrl::UpdateMissionInfo);
    EventBus::Register(GameEvent::GetRandMissionReward, this, &RandMissionCtrl::OnGetRandMissionReward);
    EventBus::Register(GameEvent::AddClickAwardCar, this, &RandMissionCtrl::OnAddClickAwardCar);
    EventBus::Register(GameEvent::SwitchLanguage, this, &RandMissionCtrl::UpdateMissionBasicInfo);
}

// ---- What it shows --------------------------------------------------------------------------------------------------------

void RandMissionCtrl::UpdateMissionInfo(const Payload&)
{
    UpdateMissionStatus();
    UpdateMissionBasicInfo();
    UpdateMissionProgress(IsActive() ? FillSeconds : 0);
}

void RandMissionCtrl::UpdateMissionStatus()
{
    const bool isDone = RandMissionMgr::GetInstance().IsCurMissionCompleted();
    m_btnMission->SetActive(!isDone);
    m_btnAccept->SetActive(isDone);
    WiggleWhileWaiting(*img_rewardBox, isDone);
}

void RandMissionCtrl::UpdateMissionBasicInfo(const Payload&)
{
    RandMissionMgr& missions = RandMissionMgr::GetInstance();
    m_icon->SetSprite(missions.GetCurRandMissionIconSprite());
    TextExtension::SetText(m_txtName.Get(), missions.GetCurRandMissionDesc());
}

void RandMissionCtrl::UpdateMissionProgress(float seconds)
{
    const RandMissionData& mission = RandMissionMgr::GetInstance().GetCurRandMissionData();
    // The max keeps a condition of 0 from dividing by zero. A count of 3 out of 8 gives 0.375.
    const float share = float(mission.count) / float(std::max(mission.condition, 1));
    // An empty bar is set at once, so a new mission does not show the old progress running
    // backwards.
    m_curSlider->SetValue(share, {}, share > 0 ? seconds : 0);
    m_txtProgress->SetText(MoneyData(mission.count).GetUnitFormat() + "/" + MoneyData(mission.condition).GetUnitFormat());
}

// ---- Its buttons ----------------------------------------------------------------------------------------------------------

void RandMissionCtrl::OnBtnAccept()
{
    RandMissionMgr& missions = RandMissionMgr::GetInstance();
    // While this lesson is the current one a tap claims nothing, and the mission stays done in the
    // record.
    const bool isSavedForNextLesson = GuideMgr::GetInstance().IsCurrentGuideType(GuideType::RandMission);
    if (!missions.IsCurMissionCompleted() || isSavedForNextLesson)
        return;
    // The row is read and the flights start before the claim, because GetCurMissionReward puts the
    // next mission in place and the type would then be a different one.
    const Config::MissionsRandomCell& row = *missions.GetRandMissionCell(missions.GetCurRandMissionType());
    if (row.bonus_item01 > 0)
        RewardFlight::Gold(*img_rewardBox);
    if (row.bonus_item02 > 0)
        RewardFlight::Diamonds(*img_rewardBox);
    missions.GetCurMissionReward();
}

void RandMissionCtrl::OnBtnCurMission()
{
    GotoMission(RandMissionMgr::GetInstance().GetCurRandMissionType());
}

// Types without a branch here have no place to lead to, and a tap on them does nothing. The car
// park waits until no lesson at all is on, an upgrade gives way only to lessons other than
// RandMission, and the slot page opens regardless.
void RandMissionCtrl::GotoMission(RandMissionType type)
{
    if (type == RandMissionType::ClickCarAward && !GuideMgr::GetInstance().IsGuide())
        MissionsMgr::LookAtCarPark();
    else if (type == RandMissionType::UpgradeDepart && !IsAnotherLessonOn())
        GoUpgrade(RandMissionMgr::GetCurRandMissionDepartment());
    else if (type == RandMissionType::Slot)
        UIManager::GetInstance().ShowPage("UISlot");
}

void RandMissionCtrl::OnGetRandMissionReward(const Payload&)
{
    // RandMissionMgr::GetUpgradeTargetDepartment reads this count to tell a beginner, so claims
    // during another lesson do not use up that time.
    if (!IsAnotherLessonOn())
        HistoryMgr::GetInstance().AddHistoryCount(HistoryType::RandomMission, 1);
}

// Three lessons, each of which leads to the next. Where a newcomer quit in between, the next car takes them up again.
void RandMissionCtrl::OnAddClickAwardCar(const Payload&)
{
    using enum GuideType;
    GuideMgr& guide = GuideMgr::GetInstance();
    if (!guide.IsGuideFinished(RandMission))
        return guide.StartGuide(RandMission); // at once: one on its way may wait long for a page to close
    if (guide.IsGuide() || guide.IsGuideComing() ||
        HistoryMgr::GetInstance().GetHistoryCount(HistoryType::GetClickCarAward) >= CarsOfANewcomer)
        return;
    // LeadOnFrom is given the lesson already finished, not the one to begin. With the first two
    // finished, the third open and 7 cars counted, it gets ClickAwardCar; at 8 cars the check
    // above has already returned.
    if (!guide.IsGuideFinished(ClickAwardCar))
        guide.LeadOnFrom(RandMission);
    else if (!guide.IsGuideFinished(UpgradeReception))
        guide.LeadOnFrom(ClickAwardCar);
}
