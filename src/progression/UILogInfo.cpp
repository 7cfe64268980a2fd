/*
 * Shows the hospital's news: a button with a dot for unseen entries, and a page that lists them.
 * Both listen for NewLogEvent and read the entries from LogEventMgr, keeping no copy. The button
 * uses up NewLogFlag when it lights its dot, and stands still during a lesson, leaving the flag
 * for later.
 */
#include "progression/UILogInfo.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "engine/ui/Widgets.h"
#include "progression/LogEventMgr.h"
#include "tutorial/GuideMgr.h"
#include "ui/ButtonCtrl.h"
#include "ui/UIManager.h"
#include "ui/VerticalScrollMove.h"

static const NamedComponent<LogEventCtrl> logButton("LogEventCtrl");
static const NamedPage<UILogInfo> page;

// ---- The button -----------------------------------------------------------------------------------------------------------

void LogEventCtrl::OnFirstFrame()
{
    UIBase* const hud = UIManager::GetInstance().GetPage("UIMainMenu");
    ButtonCtrl::GetInstance().RegistBtnAndClick(
        &Object(), "btn_log", [this](const std::string&) { OnBtnLog(); }, hud);
    // The dot must be found before Update runs, which uses it without a check. OnEnable tests for
    // it because it can be called before the first frame.
    m_imgDot = Object().Find("img_dot");
    m_imgDot->SetActive(false);
    EventBus::Register(GameEvent::NewLogEvent, this, &LogEventCtrl::Update);
    Update();
}

// The buttons around the hospital come back all together, after a lesson or a page, whether there is news or not.
void LogEventCtrl::OnEnable()
{
    if (!m_imgDot || GuideMgr::GetInstance().IsGuide())
        return;
    // With entries but no fresh flag, Update is skipped, because it would put out a dot nobody has
    // answered yet. Example: one entry lights the dot and clears the flag; when the button comes
    // back, count is 1 and the flag false, so the dot stays lit.
    const LogEventMgr& log = LogEventMgr::GetInstance();
    if (log.GetLogEventCount() == 0 || log.NewLogFlag)
        Update();
}

void LogEventCtrl::Update(const Payload&)
{
    if (GuideMgr::GetInstance().IsGuide())
        return;
    LogEventMgr& log = LogEventMgr::GetInstance();
    // Reads and clears the flag in one step, before the button is switched on. If that switches
    // OnEnable in, it finds the flag false and the count above zero, and does not call Update
    // again.
    m_imgDot->SetActive(std::exchange(log.NewLogFlag, false));
    Object().SetActive(log.GetLogEventCount() > 0);
}

void LogEventCtrl::OnBtnLog()
{
    if (GuideMgr::GetInstance().IsGuide())
        return;
    m_imgDot->SetActive(false);
    UIManager::GetInstance().ShowPage<UILogInfo>();
}

// ---- The page -------------------------------------------------------------------------------------------------------------

void UILogInfo::RegisterComponents()
{
    UIBase::RegisterComponents();
    m_logList = RegistCompent<VerticalScrollMove>("bgImage/log_scroll");
}

void UILogInfo::RegisterEvents()
{
    EventBus::Register(GameEvent::NewLogEvent, this, &UILogInfo::OnNewLogEvent);
}

void UILogInfo::Refresh()
{
    UIBase::Refresh();
    // An opened page starts over with an empty list, while news arriving on an open page only
    // refills it.
    m_logList->RemoveAllItems();
    Fill();
}

// Whoever reads further down is not thrown back to the top by every piece of litter.
void UILogInfo::OnNewLogEvent(const Payload&)
{
    if (IsOpen())
        Fill();
}

void UILogInfo::Fill()
{
    m_logList->InitListData<LogItemCell>(LogEventMgr::GetInstance().GetLogEventCount());
}

void LogItemCell::updateItem(int index)
{
    ItemCell::updateItem(index);
    const LogEvtData* const entry = LogEventMgr::GetInstance().GetLogEventDataByIndex(index, true);
    // Index 0 is the newest entry. Without an entry, or without a table row for its type, the
    // texts and icon are left as they were.
    const Config::TopInfoCell* const row = entry ? LogEventMgr::GetTopInfoCellByType(int(entry->type)) : nullptr;
    if (!row)
        return;
    TextExtension::SetText(GetCompent<Label>("txt_desc"), LogEventMgr::GetLegEventDesc(entry));
    GetCompent<Label>("txt_time")->SetText(CSUtils::ChageSecondsToHourMinutes(Calendar::SecondOfDay(entry->timestamp)));
    GetCompent<Image>("icon_log")->SetSprite(LogEventMgr::LoadItemSprite(row->icon));
}
