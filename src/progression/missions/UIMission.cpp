/*
 * Shows the missions of the day and of the week as two lists, with a bar of points and a countdown
 * for the chosen tab and a red dot for either. The first show builds both lists; later ones renew
 * the rows and keep the tab that was left. While the page is open, events renew single rows or
 * whole lists. A claim starts in a row, which slides away while the page waits to send the event.
 * The data stays in MissionsMgr, and rows read it by index.
 */
#include "progression/missions/UIMission.h"

#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "core/MoneyData.h"
#include "engine/ui/Widgets.h"
#include "progression/missions/MissionExpReward.h"
#include "progression/missions/MissionsMgr.h"
#include "ui/ButtonCtrl.h"
#include "ui/ScrollPage.h"
#include "ui/UIHelp.h"
#include "ui/UIManager.h"
#include "ui/VerticalScrollMove.h"

static const NamedPage<UIMission> page;

using enum MissionType;

namespace
{
constexpr float SwipeUnits = 20;
constexpr float SlideUnits = 1000, SlideSeconds = 0.2f; // of a row that is claimed
constexpr double ArrowRestSeconds = 1.2;                // after "Receive": the next row comes up in the first half of it
constexpr double PauseSeconds = 0.5;                    // after which a tap on the same spot means something else
constexpr const char *ClaimedColour = "95a5a6", *TextColour = "3A3A3A";

MissionsMgr& Missions()
{
    return MissionsMgr::GetInstance();
}

// Up to and including a full day, hours and minutes suffice. With 86400 seconds to a day, 90000
// splits into 1 day and 3600 seconds, which fill the two places of the translated text.
std::string CountdownText(int seconds)
{
    if (seconds <= GameDefine::Day)
        return CSUtils::ChageSecondsToHourMinutes(seconds);
    LanguageMgr& texts = LanguageMgr::GetInstance();
    if (texts.GetSystemLanguage() == LanguageId::English) // the only one that tells one day from several
        return CSUtils::ChageSecondsToDayHourMinutes(seconds);
    return FormatText(texts.GetLanguageText("qm_bonusmission17"),
        {std::to_string(seconds / GameDefine::Day), CSUtils::ChageSecondsToHourMinutes(seconds % GameDefine::Day)});
}
} // namespace

// ---- The page -------------------------------------------------------------------------------------------------------------

void UIMission::RegisterComponents()
{
    UIBase::RegisterComponents();
    RegistBtnAndClick("bgImage/img_top_bg/exp_reward/btn_help",
        [](const std::string&) { UIManager::GetInstance().ShowPage<UIHelp>("Missions"); });
    m_btn_daily = RegistBtnAndClick(
        "bgImage/btn_today", [this](const std::string&) { OnBtnTabDaily(); }, false);
    m_btn_weekly = RegistBtnAndClick(
        "bgImage/btn_week", [this](const std::string&) { OnBtnTabWeekly(); }, false);
    // The layout draws the daily tab as the chosen one, so the two sizes give both heights. They
    // must be read before SwitchToMission first resizes the tabs.
    m_selectTabHeight = m_btn_daily->Get<UiRect>()->Size().y;
    m_normalTabHeight = m_btn_weekly->Get<UiRect>()->Size().y;
    m_txt_cd_desc = RegistCompent<Label>("bgImage/img_top_bg/cd_bg/txt_cd_desc");
    m_txt_cd_time = RegistCompent<Label>("bgImage/img_top_bg/cd_bg/txt_cd_time");
    m_scrollPage = RegistCompent<ScrollPage>("bgImage/img_items_bg/scroll_page");
    m_dailyList = RegistCompent<VerticalScrollMove>("bgImage/img_items_bg/scroll_page/Viewport/Content/mission_scroll");
    // A copy of the daily list under the same parent, made before Refresh puts any rows into
    // either.
    m_weeklyList = m_dailyList->Object().Clone(m_dailyList->Object().Parent()).Get<VerticalScrollMove>();
    m_expReward = RegistCompent<MissionExpReward>("bgImage/img_top_bg/exp_reward");
    m_expReward->Init(*this);
}

void UIMission::RegisterEvents()
{
    EventBus::Register(GameEvent::MissionStateChanged, this, &UIMission::OnMissionStateChanged);
    EventBus::Register(GameEvent::MissionExpChanged, this, &UIMission::UpdateRedDots);
    EventBus::Register(GameEvent::MissionExpRewardBoxAccepted, this, &UIMission::UpdateRedDots);
    EventBus::Register(GameEvent::UpdateRedDotState, this, &UIMission::OnCounted);
}

void UIMission::Refresh()
{
    UIBase::Refresh();
    // The reset has to come before the lists are read, or the page would open with missions whose
    // time is over.
    Missions().CheckToResetMissionData();
    Missions().UpdateUncontinuableMissions();
    const bool isFirstShow = m_curMisionType == Unkonwn;
    if (isFirstShow)
    {
        InitMissionItemList(Weekly);
        InitMissionItemList(Daily);
    }
    UpdateAllRows();
    SwitchToMission(isFirstShow ? Daily : m_curMisionType);
    UpdateRedDots();
}

void UIMission::OnLocalize()
{
    if (m_curMisionType != Unkonwn)
        UpdateMissionResetCdTime(m_curMisionType);
}

// ---- Tabs -----------------------------------------------------------------------------------------------------------------

MissionType UIMission::GetDefaultMissionType()
{
    // Weekly wins only when it alone has a dot: with dots on both or on neither the answer is
    // Daily.
    return !Missions().IsNeedShowRedDotTips(Daily) && Missions().IsNeedShowRedDotTips(Weekly) ? Weekly : Daily;
}

// Sets tabs, countdown and bar but leaves the scroll page where it is, so Refresh can call it for
// the tab already in front. The button handlers turn the page themselves.
void UIMission::SwitchToMission(MissionType type)
{
    m_curMisionType = type;
    for (const auto& [tab, isChosen] : {std::pair{m_btn_daily, type == Daily}, std::pair{m_btn_weekly, type == Weekly}})
    {
        // The chosen tab takes no taps, so its handler cannot turn the scroll page a second time.
        tab->SetInteractable(!isChosen);
        UiRect& rect = *tab->Get<UiRect>();
        rect.SetSize({rect.Size().x, isChosen ? m_selectTabHeight : m_normalTabHeight});
    }
    UpdateMissionResetCdTime(type);
    UpdateMissionExpRewardProgress(type);
    HideBubble();
}

void UIMission::UpdateMissionExpRewardProgress(MissionType type)
{
    m_expReward->InitWithMissionType(type);
}

void UIMission::OnBtnTabDaily()
{
    SwitchToMission(Daily);
    m_scrollPage->LastPage();
}

void UIMission::OnBtnTabWeekly()
{
    SwitchToMission(Weekly);
    m_scrollPage->NextPage();
}

// A swipe points at the tab that it wants.
void UIMission::OnEndDrag(const PointerEvent&)
{
    // The sum is taken and cleared in one step. Dividing by the pixels per unit keeps the
    // threshold equal on all screens: at 2 pixels per unit, 60 pixels sideways are 30 units and
    // switch the tab, while 30 pixels are 15 and do not.
    const Vec2 way = std::exchange(m_dragDelta, Vec2(0)) / UIManager::GetInstance().GetCanvas().PixelsPerUnit();
    // This much up or down counts as scrolling the list, however far the finger also went
    // sideways.
    if (std::abs(way.y) >= SwipeUnits)
        return;
    if (way.x < -SwipeUnits && m_curMisionType == Weekly)
        OnBtnTabDaily();
    else if (way.x > SwipeUnits && m_curMisionType == Daily)
        OnBtnTabWeekly();
}

void UIMission::UpdateRedDots(const Payload&)
{
    if (!IsOpen())
        return;
    UpdateDailyRedDots();
    UpdateWeeklyRedDots();
}

void UIMission::UpdateRedDotWithType(MissionType type)
{
    (type == Daily ? m_btn_daily : m_btn_weekly)->Object().Find("img_dot")->SetActive(Missions().IsNeedShowRedDotTips(type));
}

// ---- The countdown --------------------------------------------------------------------------------------------------------

void UIMission::UpdateMissionResetCdTime(MissionType type)
{
    TextExtension::SetText(m_txt_cd_desc.Get(), type == Daily ? "qm_bonusmission14" : "qm_bonusmission15");
    // Forgets the last value, so the text is written again even if the seconds are the same, as
    // after a change of language.
    m_shownSeconds = -1;
    UpdateCdTime();
}

void UIMission::UpdateCdTime()
{
    if (m_curMisionType == Unkonwn)
        return;
    Missions().CheckToResetMissionData();
    const int seconds = MissionsMgr::GetResetMissionCdSeconds(m_curMisionType);
    // The exchange stores the new value and compares the old one, so the label is not rewritten on
    // each tick.
    if (std::exchange(m_shownSeconds, seconds) != seconds)
        TextExtension::SetText(m_txt_cd_time.Get(), CountdownText(seconds));
}

// ---- Lists. While the page is closed they rest: every show brings them up to date ---------------------------------------------

void UIMission::InitMissionItemList(MissionType type)
{
    // The cell class carries the mission type, so a list filled with the other class would show
    // the wrong missions.
    const int count = int(Missions().GetUserMissionList(type)->size());
    if (type == Daily)
        m_dailyList->InitListData<DailyMissionItemCell>(count);
    else
        m_weeklyList->InitListData<WeeklyMissionItemCell>(count);
}

// A mission was claimed and leaves a gap, or one is done and stands at the top now.
void UIMission::UpdateMissionItemList(MissionType type)
{
    // An index of 0 or more is the place of a claimed row, and the list closes up from there.
    // Otherwise the order may have changed, and the list is built anew.
    if (const int gap = Missions().GetAcceptIndex(type); gap >= 0)
        return ListOf(type).UpdateMovePos(gap);
    ListOf(type).RemoveAllItems();
    InitMissionItemList(type);
}

void UIMission::UpdateRow(const std::string& id)
{
    // Unkonwn must be sorted out here, since ListOf would take it for Weekly. A mission that has
    // no row at the moment is skipped.
    const MissionType type = MissionsMgr::GetMissionType(id);
    if (type != Unkonwn)
        if (ItemCell* const row = ListOf(type).GetItemByIndex(Missions().GetUserMissionItemIndexWithID(type, id)))
            row->updateItem(row->index());
}

void UIMission::UpdateAllRows()
{
    for (const MissionType type : {Daily, Weekly})
        if (ListOf(type).GetCount() > 0)
            InitMissionItemList(type); // stays where it was scrolled to
}

void UIMission::OnMissionStateChanged(const Payload& payload)
{
    if (!IsOpen() || m_curMisionType == Unkonwn)
        return;
    const std::string id = payload.Get(0, std::string());
    Guard("missionId = " + id,
        [&]
        {
            if (id.empty())
                UpdateAllRows();
            else if (Missions().IsMissionFinished(id))
                UpdateMissionItemList(MissionsMgr::GetMissionType(id));
            else
                UpdateRow(id);
        });
}

// The mission of doing all others is done without a word of its own.
void UIMission::OnCounted(const Payload&)
{
    if (!IsOpen())
        return;
    for (const MissionType type : {Daily, Weekly})
        if (Missions().IsAllMissionsFinished(type))
            UpdateRow(Missions().GetSubMissionIdWithType(type, MissionsSubType::CompleteAll));
    UpdateRedDots();
}

// By a timer of the page: the row that slides may get another mission, or be gone, before its way is over.
void UIMission::ClaimAfter(float seconds, const std::string& id)
{
    // The id is copied into both functions, because the caller passes the row's own m_id, which
    // changes with its mission. The second function is the condition: a mission that can no longer
    // be claimed sends nothing.
    Timers::After(
        seconds, Owner(gameObject), [id] { Send<GameEvent::MissionGetRewardFinish>(id); },
        [id] { return Missions().IsMissionAcceptable(id); });
}

// ---- What is in a box -----------------------------------------------------------------------------------------------------

void UIMission::ShowBubble(const std::string& boxId)
{
    m_expReward->ShowBubble(boxId);
}

void UIMission::HideBubble()
{
    m_expReward->HideBubble();
}

std::string UIMission::GetBuubleRewardBoxId() const
{
    return m_expReward->GetCurrentBuubleBoxId();
}

Vec3 UIMission::GetScrollPagePos() const
{
    return m_scrollPage->Object().Position();
}

// ---- One mission ----------------------------------------------------------------------------------------------------------

void MissionItemCell::updateItem(int index)
{
    ItemCell::updateItem(index);
    const MissionItem* const mission = Missions().GetUserMissionItemWithIndex(m_type, index);
    // Without a mission or its config the row's contents are left as they were. The calls below
    // rely on this check and dereference the config.
    if (!mission || !MissionsMgr::GetMissionConfigData(mission->id))
        return Errors::Report("无效的任务id: " + (mission ? mission->id : m_id));
    // The id goes first, because the two calls after it look up their config by m_id.
    InitMissionId(mission->id);
    InitBasicMissionInfo(*mission);
    InitMissionStatus(*mission);
}

// The buttons get their meaning anew, so that a tap that was meant for the mission before is forgotten.
void MissionItemCell::InitMissionId(const std::string& id)
{
    // For the same id the handlers stay, so a mere refresh does not disturb a tap that is under
    // way.
    if (std::exchange(m_id, id) == id)
        return;
    UIBase* const missionPage = UIManager::GetInstance().GetPage<UIMission>();
    ButtonCtrl& buttons = ButtonCtrl::GetInstance();
    buttons.RegistBtnAndClick(
        _go.Get(), "btn_goto", [this](const std::string&) { OnBtnGoto(); }, missionPage);
    buttons.RegistBtnAndClick(
        _go.Get(), "btn_accept", [this](const std::string&) { OnBtnAccept(); }, missionPage);
}

void MissionItemCell::InitBasicMissionInfo(const MissionItem& mission)
{
    const Config::MissionsCell& row = *MissionsMgr::GetMissionConfigData(m_id);
    GetCompent<Image>("iconbg/icon")->SetSprite(MissionsMgr::LoadMissionItemSprite(m_id));
    TextExtension::SetText(GetCompent<Label>("txt_desc"), row.task_desc, MoneyData(mission.condition).GetUnitFormat());
    GetCompent<Label>("count")->SetText("x" + std::to_string(row.task_exp));
}

void MissionItemCell::InitMissionStatus(const MissionItem& mission)
{
    // The mission of doing all others shows 0/1 or 1/1 by its state. For the rest the count is
    // capped, so 7 of 5 reads 5/5.
    const bool isOfAll = MissionsMgr::GetMissionConfigData(m_id)->task_subtype == int(MissionsSubType::CompleteAll);
    const int target = isOfAll ? 1 : mission.condition;
    const int count = isOfAll ? int(mission.state != MissionState::UnFinished) : std::min(mission.count, target);
    GetCompent<Label>("txt_progress")
        ->SetText("(" + MoneyData(count).GetUnitFormat() + "/" + MoneyData(target).GetUnitFormat() + ")");
    UpdateButtonState(mission);
}

void MissionItemCell::UpdateButtonState(const MissionItem& mission)
{
    // The parts are switched off as well as on, because a row is used again for other missions.
    const bool isDone = mission.state == MissionState::Acceptable, isAccepted = mission.state == MissionState::Accepted;
    _go->Find("btn_goto")->SetActive(mission.state == MissionState::UnFinished);
    _go->Find("btn_accept")->SetActive(isDone);
    // At the limit of points the mission can still be claimed, but gets no dot.
    _go->Find("img_dot")->SetActive(isDone && !Missions().IsUserMissionExpUpToLimit(m_type));
    for (const char* mark : {"txt_accepted", "iconbg/mask", "mask1"})
        _go->Find(mark)->SetActive(isAccepted);
    for (const char* text : {"txt_desc", "txt_progress"})
        GetCompent<Label>(text)->colour = CSUtils::ColorFromHex(isAccepted ? ClaimedColour : TextColour);
    UpdateRewardCountTxtColor(isAccepted);
}

void MissionItemCell::UpdateRewardCountTxtColor(bool isAccepted)
{
    Label& points = *GetCompent<Label>("count");
    points.colour = CSUtils::ColorFromHex(isAccepted ? ClaimedColour : "ffffff");
    Colour outline = points.Outline();
    outline.a = isAccepted ? 0 : 1;
    points.SetOutline(outline, points.OutlineWidth());
}

// One tap too many on "Receive" falls on the arrow that has come up in its place.
void MissionItemCell::OnBtnGoto()
{
    // A swallowed tap moves the end of the rest to half a second after itself. After a claim at
    // second 10 the rest lasts until 11.2; a tap at 10.9 moves that to 11.4, one at 11.3 to 11.8,
    // and one at 12 goes through.
    if (Clock::GameTime() >= m_arrowRestsUntil)
        return Missions().GotoSubMission(m_id);
    m_arrowRestsUntil = Clock::GameTime() + PauseSeconds;
}

void MissionItemCell::OnBtnAccept()
{
    if (!Missions().IsMissionAcceptable(m_id))
        return;
    m_arrowRestsUntil = Clock::GameTime() + ArrowRestSeconds;
    // An earlier movement has to end first, or two tweens would set the row's x at once.
    Tweens::Stop(*_go);
    Tweens::LocalMoveTo(*_go, Tweens::Axis::X, _go->LocalPosition().x - SlideUnits, SlideSeconds).SetEase(Ease::InSine);
    // The same time as the slide, so the claim goes out only when the row has left its place.
    UIManager::GetInstance().GetPage<UIMission>()->ClaimAfter(SlideSeconds, m_id);
}
