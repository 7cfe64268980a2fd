/*
 * Points a finger at a registered button once the player has been idle for a while. A timer asks
 * once a second, and the first reason whose button is visible wins. Opening a page or clicking a
 * button outside a lesson takes the fingers away and starts the count again. The page of missions
 * asks separately for its reward boxes, and GuideFingerMgr keeps the fingers themselves.
 */
#include "tutorial/WeakGuideMgr.h"

#include "core/GameEvent.h"
#include "hud/UIMainMenu.h"
#include "progression/RedDotMgr.h"
#include "progression/missions/MissionsMgr.h"
#include "progression/missions/RandMissionMgr.h"
#include "progression/trophies/TrophyMgr.h"
#include "roles/RoleMgr.h"
#include "tutorial/GuideFingerMgr.h"
#include "tutorial/GuideMgr.h"
#include "ui/UIManager.h"

namespace
{
constexpr float Patience = 10; // idle seconds without a hint
constexpr int TrophiesWorthAHint = 3;
} // namespace

void WeakGuideMgr::Init()
{
    EventBus::Register(UIEvent::OpenPage, this, &WeakGuideMgr::OnPlayerActs);
    EventBus::Register(UIEvent::ClickBtn, this, &WeakGuideMgr::OnPlayerActs);
    Timers::Every(1, Owner::Process(), [this] { UpdateWeakGuideFingers(); });
}

void WeakGuideMgr::OnPlayerActs(const Payload&)
{
    if (!GuideMgr::GetInstance().IsGuide())
        CloseWeakGuide();
}

// ---- When, and at what ------------------------------------------------------------------------------------------------------

bool WeakGuideMgr::IsPlayerIdle() const
{
    const UIManager& pages = UIManager::GetInstance();
    const auto* const hud = pages.GetPage<UIMainMenu>();
    const bool isOnPage = (hud && hud->IsSidePanelActive()) || pages.IsAnyPageActive(PageType::PopUp) ||
                          pages.IsAnyPageActive(PageType::Normal) || pages.IsActive("UIFurnitureLevelUp");
    return !isOnPage && !GuideMgr::GetInstance().IsGuide() && !UIManager::IsLocking();
}

void WeakGuideMgr::UpdateWeakGuideFingers()
{
    // The count stands last, so a second in which an earlier test fails neither adds to it nor
    // resets it. With a patience of 10, the eleventh idle second is the first that may bring a
    // hint. The count then stays above the limit, so a reason that arises later is pointed at on
    // the next tick.
    if (IsWeakGuideShow() || !IsPlayerIdle() || !RoleMgr::GetInstance().IsCanCreatePatient() || ++m_clickButtonElapse <= Patience)
        return;
    using enum WeakGuideType;
    // A reason whose button cannot be seen falls through to the next one.
    if (MissionsMgr::GetInstance().GetAcceptableMissionWeakGuide() && Hint(MissionBtn, Direction::Up))
        return;
    if (RandMissionMgr::GetInstance().GetCurRandMissionStatus() == MissionState::Acceptable && Hint(RandMission, Direction::Down))
        return;
    if (TrophyMgr::GetInstance().GetAvailableItemCount() >= TrophiesWorthAHint && Hint(TrophyBtn, Direction::Up))
        return;
    // Remembered only if the finger was really shown, and forgotten in CloseWeakGuide, so this
    // hint comes once between two actions of the player.
    if (!m_hasExpandGuide && RedDotMgr::GetInstance().GetRedDotResult(RedDotType::SidePanel))
        m_hasExpandGuide = Hint(SidePanel, Direction::Left);
}

bool WeakGuideMgr::Hint(WeakGuideType type, Direction dir)
{
    const Ref<SceneObject>* const widget = m_weakGuideDict.Find(type);
    // The button may not be registered, may be gone, or may be hidden.
    if (!widget || !*widget || !(*widget)->IsActive())
        return false;
    PlayWeakGuide(widget->Get(), dir);
    return true;
}

void WeakGuideMgr::IsShowMissionsBoxGuide(MissionType type, SceneObject* box, const std::string& boxId)
{
    MissionsMgr& missions = MissionsMgr::GetInstance();
    if (!UIManager::GetInstance().IsActive("UIMission") || IsWeakGuideShow() || missions.GetAcceptableMissionNum(type) > 0)
        return;
    // The first box that can be taken decides. If two can, the call for the first points at it,
    // and the call for the second passes no widget. If none can, the finger at this box is
    // stopped.
    if (const MissionsMgr::Boxes* const boxes = missions.GetExpRewardBoxList(type))
        for (const Config::MissionRewardCell* const each : *boxes)
            if (missions.IsExpRewardBoxAcceptable(*each))
                return PlayWeakGuide(MissionsMgr::GetExpRewardBoxId(*each) == boxId ? box : nullptr, Direction::Up);
    CloseWeakGuide(box);
}

// ---- The fingers ------------------------------------------------------------------------------------------------------------

void WeakGuideMgr::PlayWeakGuide(SceneObject* widget, Direction dir)
{
    GuideFingerMgr::GetInstance().ShowFinger(widget, dir, true, false);
}

void WeakGuideMgr::CloseWeakGuide(const SceneObject* widget)
{
    GuideFingerMgr::GetInstance().StopFinger(widget);
}

void WeakGuideMgr::CloseWeakGuide()
{
    for (const auto& [type, widget] : m_weakGuideDict)
        CloseWeakGuide(widget.Get());
    m_hasExpandGuide = false;
    m_clickButtonElapse = 0;
}

bool WeakGuideMgr::IsWeakGuideShow() const
{
    // Only registered widgets are asked about, so a finger at some other widget does not hold back
    // a hint.
    for (const auto& [type, widget] : m_weakGuideDict)
        if (GuideFingerMgr::GetInstance().IsFingerActive(widget.Get()))
            return true;
    return false;
}
