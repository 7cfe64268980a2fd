/*
 * Runs the main screen around the hospital: its buttons, badges, buffs, side panel and the flight
 * of its parts into view. RegisterComponents finds the widgets and hands several of them to the
 * managers for the loudspeaker, offers, badges and hints. After that the menu mostly reacts to
 * events, such as lessons that start or end, the upgrade page, and trophies or buffs that change.
 * Lessons have the last word on what is visible, so much of the code asks IsGuide before it shows
 * anything. The side panel keeps two flags, one for where it is heading and one for whether it is
 * still moving.
 */
#include "hud/UIMainMenu.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/GameTool.h"
#include "hospital/player/PlayerMgr.h"
#include "hud/SpeakerMgr.h"
#include "hud/UnaskedPages.h"
#include "patients/Patient.h"
#include "progression/RedDotMgr.h"
#include "progression/offers/GameEventMgr.h"
#include "progression/rewards/TimeTuresure.h"
#include "progression/rewards/UISignIn.h"
#include "tutorial/GuideFingerMgr.h"
#include "tutorial/GuideMgr.h"
#include "tutorial/WeakGuideMgr.h"
#include "ui/PromptText.h"
#include "ui/UIManager.h"
#include "ui/UISkillTips.h"

static const NamedPage<UIMainMenu> page;

namespace
{
constexpr float SlideSeconds = 0.3f;
constexpr float MaskAlpha = 200 / 255.f;
constexpr const char* UpgradePage = "UIFurnitureLevelUp";

bool IsGuide()
{
    return GuideMgr::GetInstance().IsGuide();
}
// The lesson is looked up at the time of the tap, not when the button is registered, so the same
// handlers serve during and after lessons.
void ShowUnlessGuided(const char* pageName)
{
    if (!IsGuide())
        UIManager::GetInstance().ShowPage(pageName);
}

// From where it rests to where it cannot be seen any more.
Vec2 OutOfSight(const UiRect& rect, Direction side)
{
    // The result is an offset to add to the position, just large enough to push the widget past
    // its edge. On a screen 1080 high, a widget whose lower edge is at 900 has to go up by 180;
    // one whose right edge is at 150 has to go left by 150. Pixels are divided by PixelsPerUnit so
    // that the corners can be compared with the canvas size.
    const RootCanvas& canvas = UIManager::GetInstance().GetCanvas();
    const auto corners = rect.WorldCorners();
    const Vec2 screen = canvas.Size(), lowerLeft = canvas.ToPixels(corners[0]) / canvas.PixelsPerUnit(),
               upperRight = canvas.ToPixels(corners[2]) / canvas.PixelsPerUnit();
    switch (side)
    {
    case Direction::Up:
        return {0, screen.y - lowerLeft.y};
    case Direction::Down:
        return {0, -upperRight.y};
    case Direction::Left:
        return {-upperRight.x, 0};
    default:
        return {screen.x - lowerLeft.x, 0};
    }
}
} // namespace

// ---- Start ----------------------------------------------------------------------------------------------------------------

void UIMainMenu::RegisterComponents()
{
    m_maskImg = RegistCompent<Image>("bg_mask");
    m_sideArrow = RegistCompent<Image>("node_left/btn_expand/img_arrow");
    m_sidePanel = RegistCompent<UiRect>("node_left/img_panel");
    m_sidePanelTrans = RegistCompent<UiRect>("node_left");
    // This is where the panel rests when closed. It has to be read before anything slides, because
    // ShowOrHideSidePanel measures both ends of its movement from it.
    m_sidePanelOriginPos = m_sidePanelTrans->AnchoredPosition();
    m_speedCureTime = RegistCompent<Label>("node_bottom/btn_speedup/str_cdTime");
    m_speedBtnName = RegistCompent<Label>("node_bottom/btn_speedup/str_btnName");
    m_leftNode = gameObject->Find("node_left");
    m_rightNode = gameObject->Find("node_right");
    m_bottomNode = gameObject->Find("node_bottom");
    m_logNode = gameObject->Find("node_top/node_info");
    m_btnExpand = gameObject->Find("node_left/btn_expand");
    m_randMission = gameObject->Find("node_randmission");
    RegistCompent<Button>("node_randmission/btn_rewardbox"); // lessons point at it

    // The buttons come before the hints, which look up some of them by name with GetWidget.
    RegisterButtons();
    SpeakerMgr::GetInstance().SetSpeakerComponent(RegistCompent<SpeakerMsg>("node_top/node_speaker"));
    GameEventMgr::GetInstance().SetDoubleBuffObj(gameObject->Find("node_top/buff/buff_double_revenues"));
    AddCompentInChildren<TimeTuresure>("node_right/btn_timeturesure");
    RegisterBadges();
    RegisterWeakGuideWidgets();
    // The resting places are noted here, while the widgets still stand where the layout put them.
    // HideEnterWidgets moves them away at the first show.
    RegisterEnterWidgets();
}

void UIMainMenu::RegisterButtons()
{
    constexpr std::pair<const char*, const char*> tips[] = {
        {"node_top/buff/buff_double_revenues", "h_bufftip01"},
        {"node_top/buff/buff_time_cdminus", "h_bufftip03"},
        {"node_top/buff/buff_time_incomeminus", "h_bufftip02"},
    };
    // The handlers run long after this table is gone. They copy the pointer to the tip, which is a
    // literal and stays valid.
    for (const auto& [path, tip] : tips)
        RegistBtnAndClick(
            path, [this, tip](const std::string& name) { UISkillTips::Explain(*GetWidget(name), tip); }, false);

    constexpr std::pair<const char*, const char*> pages[] = {
        {"node_bottom/btn_task", "UIMission"},
        {"node_bottom/btn_illustrate", "UIIllustrate"},
        {"node_bottom/btn_trophy", "UITrophy"},
        {"node_bottom/btn_speedup", "UISpeedUp"},
        {"btn_project", "UIProject"},
    };
    for (const auto& [path, name] : pages)
        RegistBtnAndClick(path, [name](const std::string&) { ShowUnlessGuided(name); });
    RegistBtnAndClick("node_bottom/btn_map", [](const std::string&) {});
    RegistBtnAndClick("node_bottom/btn_surgery",
        [](const std::string&)
        {
            if (!IsGuide())
                PromptText::CreatePromptText("h_tip01");
        });

    RegistBtnAndClick(
        "node_left/btn_expand", [this](const std::string&) { ShowOrHideSidePanel(); }, false);
    constexpr std::pair<const char*, const char*> sidePages[] = {
        {"btn_signIn", "UISignIn"},
        {"btn_slot", "UISlot"},
        {"btn_setting", "UISettings"},
        {"btn_help", "UIHelp"},
    };
    for (const auto& [button, name] : sidePages)
        RegistBtnAndClick(
            std::string("node_left/img_panel/layout/") + button, [this, name](const std::string&) { OpenFromSidePanel(name); });

    GameEventMgr& offers = GameEventMgr::GetInstance();
    offers.SetCureSpeedBuffObj(gameObject->Find("node_top/buff/buff_time_cdminus"));
    offers.SetReduceBuffObj(gameObject->Find("node_top/buff/buff_time_incomeminus"));
    std::vector<Button*> offerButtons;
    // The order counts: the position in the list is the number in the button's name.
    for (const char* button : {"btn_0", "btn_1", "btn_2", "btn_3"})
        offerButtons.push_back(RegistCompent<Button>(std::string("node_right/node_evts/") + button));
    offers.RegisterEventBtns(offerButtons);
}

void UIMainMenu::EnableAllBtns(bool enable)
{
    // These are the last parts of the paths given in RegisterButtons. The result of GetWidget is
    // used unchecked, so a name listed here has to be registered there first.
    for (const char* name : {"btn_expand", "btn_map", "btn_surgery", "btn_illustrate", "btn_trophy", "btn_task", "btn_project",
             "buff_double_revenues", "buff_time_cdminus", "buff_time_incomeminus"})
        GetWidget(name)->Get<Button>()->SetInteractable(enable);
}

void UIMainMenu::OpenSignIn()
{
    // The page opens by itself only if sign-in is not of the same day, the offline page is not in
    // the way and no lesson is running.
    if (!UISignIn::IsSameDay() && !UIManager::GetInstance().IsActive("UIOffline"))
        ShowUnlessGuided("UISignIn");
}

void UIMainMenu::RegisterBadges()
{
    using enum RedDotType;
    // A type may stand for several dots: the first three offer buttons share Event. A button
    // listed here needs a child called img_dot.
    constexpr std::pair<const char*, RedDotType> badges[] = {
        {"node_right/node_evts/btn_0", Event},
        {"node_right/node_evts/btn_1", Event},
        {"node_right/node_evts/btn_2", Event},
        {"node_left/btn_expand", SidePanel},
        {"node_left/img_panel/layout/btn_signIn", SignIn},
        {"node_left/img_panel/layout/btn_slot", Slot},
        {"node_left/img_panel/layout/btn_setting", Setting},
        {"node_left/img_panel/layout/btn_help", Help},
        {"node_bottom/btn_map", Map},
        {"node_bottom/btn_surgery", Surgery},
        {"node_bottom/btn_illustrate", Illustrate},
        {"node_bottom/btn_trophy", Trophy},
        {"node_bottom/btn_task", Mission},
        {"node_bottom/btn_speedup", SpeedUp},
        {"btn_project", Project},
    };
    for (const auto& [button, type] : badges)
        RedDotMgr::GetInstance().RegisterRedDot(type, gameObject->Find(std::string(button) + "/img_dot"));
}

void UIMainMenu::RegisterWeakGuideWidgets()
{
    WeakGuideMgr& hints = WeakGuideMgr::GetInstance();
    hints.RegisterWeakObject(WeakGuideType::SidePanel, m_btnExpand.Get());
    hints.RegisterWeakObject(WeakGuideType::MissionBtn, GetWidget("btn_task"));
    hints.RegisterWeakObject(WeakGuideType::TrophyBtn, GetWidget("btn_trophy"));
    hints.RegisterWeakObject(WeakGuideType::SpeedUpBtn, GetWidget("btn_speedup"));
    hints.RegisterWeakObject(WeakGuideType::RandMission, m_randMission.Get());
}

void UIMainMenu::RegisterEvents()
{
    RedDotMgr::GetInstance().RegisterSystemEvent();
    using Menu = UIMainMenu;
    // The event is a generic parameter because two different enums are used below, UIEvent and
    // GameEvent.
    const auto listen = [this](auto event, void (Menu::*method)(const Payload&)) { EventBus::Register(event, this, method); };
    listen(UIEvent::UIViewOpened, &Menu::OnPageOpened);
    listen(UIEvent::UIViewClosed, &Menu::OnPageClosed);
    using enum GameEvent;
    listen(StartGuide, &Menu::OnStartGuide);
    listen(EndGuide, &Menu::OnEndGuide);
    listen(PlayerLevelUp, &Menu::OnPlayerLevelUp);
    listen(ApplicationFocus, &Menu::OnApplicationFocus);
    listen(GuidePatientGetDownWait, &Menu::OnGuidePatientGetDownWait);
    listen(TrophyAccomplish, &Menu::OnTrophyChanged);
    listen(GetTrophyReward, &Menu::OnTrophyChanged);
    listen(StartSpeedCureTime, &Menu::OnSpeedCureChanged);
    listen(StopSpeedCureTime, &Menu::OnSpeedCureChanged);
}

void UIMainMenu::OnFirstShow()
{
    UIBase::OnFirstShow();
    m_maskImg->Object().SetActive(false);
    m_sidePanel->Object().SetActive(false);
    // The parts have to be out of sight before the page has opened, otherwise they would be seen
    // in place and then jump away to fly in.
    HideEnterWidgets();
    HandleOfflineEffect();
    PlayerMgr::GetInstance().SetTaDepartUserData();
    StartFiveSecondTimer();
}

void UIMainMenu::Refresh()
{
    UIBase::Refresh();
    RedDotMgr::GetInstance().UpdateAllRedDots();
    GameEventMgr::GetInstance().UpdateEventButtons();
    GameEventMgr::GetInstance().StartGameEvent();
    // The buff may already be running when the page is refreshed, without a start event that the
    // menu could have heard.
    UpdateSpeedUpButton();
}

// ---- Its parts fly in from the edges of the screen --------------------------------------------------------------------------

void UIMainMenu::RegisterEnterWidgets()
{
    using enum Direction;
    // The buttons at the bottom are listed one by one because btn_map leaves to the left and the
    // others go down. Of node_left only the button is moved: the node itself belongs to the
    // sliding of the side panel, and two animations would fight over its position.
    constexpr std::pair<const char*, Direction> widgets[] = {
        {"node_top", Up},
        {"node_bottom/btn_surgery", Down},
        {"node_bottom/btn_illustrate", Down},
        {"node_bottom/btn_trophy", Down},
        {"node_bottom/btn_task", Down},
        {"node_bottom/btn_speedup", Down},
        {"node_left/btn_expand", Left},
        {"node_bottom/btn_map", Left},
        {"btn_project", Left},
        {"node_randmission", Left},
        {"node_right", Right},
    };
    for (const auto& [path, side] : widgets)
        if (UiRect* rect = RegistCompent<UiRect>(path))
            m_enterWidgets.push_back({side, rect, rect->AnchoredPosition()});
}

void UIMainMenu::HideEnterWidgets()
{
    // The offset is measured from where the widget is now, so hiding twice does no harm: one that
    // already sits just above a screen of 1080 has its lower edge at 1080 and moves by 0.
    for (const EnterWidget& widget : m_enterWidgets)
        widget.rect->SetAnchoredPosition(widget.rect->AnchoredPosition() + OutOfSight(*widget.rect, widget.side));
}

void UIMainMenu::PlayEnterAction()
{
    for (const auto& [side, rect, place] : m_enterWidgets)
    {
        // The flight starts wherever the widget is and ends at the stored place, so interrupted
        // flights do not add up to a shift. Both ends are copied into the lambda, which runs over
        // many later frames. In Random mode each part waits 0.2 to 0.8 seconds of its own;
        // otherwise they set off together.
        const Vec2 from = rect->AnchoredPosition();
        const auto move = [rect, from, place](float share) { rect->SetAnchoredPosition(glm::mix(from, place, share)); };
        const float delay = m_enterType == EnterActionType::Random ? CSUtils::RandomFloat(0.2f, 0.8f) : 0;
        Tweens::Value(Owner(rect), 0, 1, SlideSeconds, move).SetEase(Ease::OutSine).SetDelay(delay);
    }
}

void UIMainMenu::OnOpened()
{
    UIBase::OnOpened();
    // The page may be closed again within this half second, so the timer also looks at whether it
    // is still active.
    Timers::After(
        0.5f, Owner(gameObject), [this] { PlayEnterAction(); }, [this] { return gameObject->IsActive(); });
}

void UIMainMenu::OnClosed()
{
    UIBase::OnClosed();
    // Puts the parts back outside, ready for the flight at the next opening.
    HideEnterWidgets();
}

// ---- The panel at the left --------------------------------------------------------------------------------------------------

bool UIMainMenu::IsSidePanelActive() const
{
    return m_sidePanel && m_sidePanel->Object().IsActiveSelf();
}

void UIMainMenu::OnTouchUp(SceneObject&)
{
    if (m_isExpand)
        ShowOrHideSidePanel();
}

void UIMainMenu::OpenFromSidePanel(const char* page)
{
    UIManager::GetInstance().ShowPage(page);
    ShowOrHideSidePanel();
}

void UIMainMenu::ShowOrHideSidePanel()
{
    // A tap during the slide is ignored. Turning round halfway would start a second tween on the
    // same position.
    if (m_isOnExpandAction)
        return;
    // From here on m_isExpand tells where the panel is heading, not where it is;
    // m_isOnExpandAction covers the time between.
    m_isExpand = !m_isExpand;
    m_isOnExpandAction = true;
    if (m_isExpand)
    {
        GuideFingerMgr::GetInstance().StopAllFingers();
        m_maskImg->Object().SetActive(true);
        // The mask is made transparent first, so that it fades in from nothing and does not start
        // with the colour of its last use.
        m_maskImg->colour = Colour(0, 0, 0, 0);
        m_sidePanel->Object().SetActive(true);
    }
    Game::GameTool::PlayImgFadeAnimation(*m_maskImg, m_isExpand ? MaskAlpha : 0, SlideSeconds, Ease::Linear);
    // The panel moves by its own width: closed at x 0 with a width of 300, it is open at x 300.
    // The height stays that of the resting place.
    const float closed = m_sidePanelOriginPos.x, open = closed + m_sidePanel->Size().x;
    const auto move = [this](float x) { m_sidePanelTrans->SetAnchoredPosition({x, m_sidePanelOriginPos.y}); };
    Tweens::Value(Owner(m_sidePanelTrans), m_isExpand ? closed : open, m_isExpand ? open : closed, SlideSeconds, move)
        .OnComplete([this] { OnSidePanelMoved(); });
}

void UIMainMenu::OnSidePanelMoved()
{
    // Has to be cleared first, as the call at the end would otherwise return at once.
    m_isOnExpandAction = false;
    m_sideArrow->Object().SetLocalScale({m_isExpand ? -1 : 1, 1, 1});
    // Switched off only now, so that panel and mask stay visible while they slide and fade out.
    // For opening they were switched on before the movement.
    m_sidePanel->Object().SetActive(m_isExpand);
    m_maskImg->Object().SetActive(m_isExpand);
    // OnStartGuide asks for the panel to close, but that call is ignored while the panel moves. It
    // is made up for here.
    if (m_isExpand && IsGuide()) // a lesson has begun while it opened
        ShowOrHideSidePanel();
}

// ---- What is seen during lessons and beside other pages -----------------------------------------------------------------------

void UIMainMenu::OnStartGuide(const Payload& payload)
{
    const auto guide = payload.Get(0, GuideType::None);
    // Only these two lessons leave the info node and the random mission on screen; others hide
    // both.
    const bool isAboutThem = guide == GuideType::RandMission || guide == GuideType::ClickAwardCar;
    // The button is hidden but node_left stays active, so a panel that is open can still slide
    // shut below.
    for (const auto& widget : {m_rightNode, m_bottomNode, m_btnExpand})
        widget->SetActive(false);
    for (const auto& widget : {m_logNode, m_randMission})
        widget->SetActive(isAboutThem);
    if (m_isExpand)
        ShowOrHideSidePanel();
}

void UIMainMenu::OnEndGuide(const Payload& payload)
{
    const auto guide = payload.Get(0, GuideType::None);
    // If another lesson is already running, the widgets are left as it arranged them.
    if (IsGuide() || guide == GuideType::CleanTrash)
        return;
    using enum GuideType;
    const bool isEarly =
        guide == WelcomeNew || guide == CuredFirstPatient || guide == UnlockDepartCasualty || guide == RecruitNurse;
    for (const auto& widget : {m_leftNode, m_rightNode, m_bottomNode, m_btnExpand})
        widget->SetActive(true);
    // After an early lesson these two stay hidden until the lesson RandMission is done. After
    // WelcomeNew, for example, they appear only for a player who has finished RandMission; after a
    // later lesson they appear in any case.
    for (const auto& widget : {m_logNode, m_randMission})
        widget->SetActive(!isEarly || GuideMgr::GetInstance().IsGuideFinished(RandMission));
}

void UIMainMenu::OnPageOpened(const Payload& payload)
{
    if (payload.Get(0, std::string()) == UpgradePage)
        ShowSideWidgets(false);
}

void UIMainMenu::OnPageClosed(const Payload& payload)
{
    if (payload.Get(0, std::string()) == UpgradePage)
        ShowSideWidgets(true);
}

void UIMainMenu::ShowSideWidgets(bool show)
{
    // Without this, closing the upgrade page during a lesson would bring back what the lesson had
    // hidden.
    if (IsGuide())
        return;
    for (const auto& widget : {m_leftNode, m_rightNode, m_bottomNode, m_logNode})
        widget->SetActive(show);
    // Since m_logNode was just shown with the others, only the mission is held back until its
    // lesson is done.
    if (show && !GuideMgr::GetInstance().IsGuideFinished(GuideType::RandMission))
        m_randMission->SetActive(false);
}

// The lesson itself looks after a patient who comes in costume.
void UIMainMenu::OnGuidePatientGetDownWait(const Payload& payload)
{
    const Patient* const patient = payload.Object<Patient>(0);
    // The lesson waits for an answer, and for other patients the menu gives it at once. Without a
    // patient in the payload nothing is sent.
    if (patient && patient->GetRoleData()->BelongDepartmentType != DepartmentType::CosPlay)
        Send<GameEvent::GuidePatientGetDownWaitFinish>("");
}

// ---- Rewards and buffs --------------------------------------------------------------------------------------------------------

void UIMainMenu::OnPlayerLevelUp(const Payload& payload)
{
    // The page is handed over to wait there instead of being opened on the spot. The first value
    // of the event goes along, or 0 if it has none.
    UnaskedPages::GetInstance().Add("UILevelUpRewards", payload.Get(0, 0));
}

void UIMainMenu::OnTrophyChanged(const Payload&)
{
    // Reaching a trophy and collecting its reward both change the badge, so both events lead here.
    RedDotMgr::GetInstance().UpdateRedDot(RedDotType::Trophy);
}

void UIMainMenu::OnSpeedCureChanged(const Payload&)
{
    UpdateSpeedUpButton();
    RedDotMgr::GetInstance().UpdateRedDot(RedDotType::SpeedUp);
}

void UIMainMenu::UpdateSpeedUpButton()
{
    const bool isRunning = GameEventMgr::GetInstance().IsSpeedCureTime();
    m_speedCureTime->Object().SetActive(isRunning);
    m_speedBtnName->Object().SetActive(!isRunning);
    // This is called from Refresh as well as from both buff events, so a timer that is already
    // running is kept and not joined by a second one.
    if (!isRunning)
        m_speedBtnDisposal.Cancel();
    else if (!m_speedBtnDisposal.IsActive())
        m_speedBtnDisposal = Timers::Every(1, Owner(gameObject), [this] { UpdateSpeedUpTime(); });
    // Called directly too, as the timer's first tick comes a second later and the label would show
    // an old time until then.
    UpdateSpeedUpTime();
}

void UIMainMenu::UpdateSpeedUpTime()
{
    const int seconds = GameEventMgr::GetInstance().SecondsLeft(GameEventType::SpeedCureTime);
    m_speedCureTime->SetText(CSUtils::ChageSecondsToMinutes(seconds));
}
