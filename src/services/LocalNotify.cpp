/*
 * Keeps one reminder ready for the time the player is away. Coming back withdraws what was handed
 * over and builds the next reminder in the bridge's list; leaving hands that list over and stores
 * the time. The stored time decides, at the next building, whether the early or the normal
 * reminder is due. What the device would be told goes to a journal, line by line.
 */
#include "services/LocalNotify.h"

#include "core/LanguageMgr.h"
#include "engine/device/Device.h"
#include "engine/time/Clock.h"
#include "services/CrashlyticsMgr.h"
#include "services/Journal.h"

#include <algorithm>
#include <cstdio>

namespace
{
constexpr const char* LeftAt = "NotificationTime";
constexpr const char* FirstForm = "FirstNotification";
constexpr const char* HandedOver = "local_notifications";
constexpr int FirstFormFinished = 999;

void TellDevice(const char* call, std::initializer_list<Json::Member> arguments = {})
{
    Json line = Json::MakeObject();
    line.Set("call", call);
    for (const auto& [name, value] : arguments)
        line.Set(name, value);
    Journal::Add("notifications.jsonl", line);
}

// Fixed width with leading zeros: second 45296 of the day gives "12:34:56".
std::string TextOf(Ticks moment)
{
    const auto [year, month, day] = Calendar::DateOf(moment);
    const int second = Calendar::SecondOfDay(moment);
    char text[80];
    std::snprintf(
        text, sizeof text, "%04d-%02d-%02d %02d:%02d:%02d", year, month, day, second / 3600, second / 60 % 60, second % 60);
    return text;
}

std::optional<Ticks> MomentOf(const std::string& text) // none unless it is such a text
{
    int year, month, day, hour, minute, second;
    if (std::sscanf(text.c_str(), "%4d-%2d-%2d %2d:%2d:%2d", &year, &month, &day, &hour, &minute, &second) != 6 || year < 1 ||
        month < 1 || month > 12 || day < 1)
        return {};
    // What the scan lets through, such as "2024-1-5 7:00:00" or more text after the seconds, fails
    // here, as TextOf writes leading zeros and nothing behind the seconds.
    const Ticks moment = Calendar::FromDate(year, month, day, hour, minute, second);
    return TextOf(moment) == text ? std::optional(moment) : std::nullopt;
}
} // namespace

// ---- The device -------------------------------------------------------------------------------------------------------------

void AndroidNotifyBridge::ClearAllNotifications()
{
    TellDevice("ClearAllNotifications");
}

void AndroidNotifyBridge::CancelAllNotifications()
{
    constexpr int Most = 64; // a damaged number must not keep the game from starting
    // Ids are given from 0 up, so a stored 1 cancels id 0 alone; a negative number cancels
    // nothing.
    for (int id = 0; id < std::min(Preferences::Number(HandedOver), Most); ++id)
        TellDevice("CancelNotification", {{"id", id}});
}

void AndroidNotifyBridge::RegisterScheduleNotification(
    int delaySeconds, const std::string& content, const std::string& title, const std::string& ticker)
{
    // Content and title change places: the struct has the title first, and as both are strings a
    // wrong order would still compile.
    scheduleNotifications.push_back({delaySeconds, title, content, ticker});
}

void AndroidNotifyBridge::SetScheduleNotification()
{
    int id = 0;
    // The exchange empties the list, so handing over twice without building again schedules
    // nothing and stores 0.
    for (const auto& [delaySeconds, title, content, ticker] : std::exchange(scheduleNotifications, {}))
        TellDevice("ScheduleNotification",
            {{"id", id++}, {"delaySeconds", delaySeconds}, {"title", title}, {"content", content}, {"ticker", ticker}});
    Preferences::Set(HandedOver, id);
}

bool AndroidTool::GetApkInfo(const std::string& packageName)
{
    return std::ranges::count(InstalledApps, packageName) > 0;
}

void AndroidTool::RateToOther(const std::string& appPackage, const std::string& storePackage)
{
    if (GetApkInfo(storePackage))
        TellDevice("OpenInStore", {{"app", appPackage}, {"store", storePackage}});
    else
        TellDevice("OpenStoreOnTheWeb");
}

// ---- Leaving and coming back ------------------------------------------------------------------------------------------------

void LocalNotify::OnCreate()
{
    pluginBridge = std::make_unique<AndroidNotifyBridge>();
    if (Instance)
        return Object().Destroy();
    Instance = this;
    World::Keep(Object());
}

void LocalNotify::ComeBack()
{
    ClearAllNotifications();
    CancelAllNotifications();
    SetNotification();
    isBuilt = true;
}

void LocalNotify::Leave()
{
    ClearAllNotifications();
    CancelAllNotifications();
    if (!std::exchange(isBuilt, false)) // left twice without a return: the reminder that was just cancelled is needed again
        SetNotification();
    SetScheduleNotification();
}

void LocalNotify::SetScheduleNotification()
try
{
    pluginBridge->SetScheduleNotification();
    // Also saves the count of ids that the bridge has just set, so it must come second.
    SaveNotificationData();
}
catch (const std::exception& error)
{
    CrashlyticsMgr::GetInstance().LogException(error);
    throw;
}

void LocalNotify::OnQuit()
{
    // Forces a new build in Leave, even when one from the last return is waiting.
    isBuilt = false;
    Leave();
}

void LocalNotify::SetNotification()
{
    const bool isNormal = IsShowEndFirstNotification();
    LanguageMgr& texts = LanguageMgr::GetInstance();
    const std::string title = texts.GetLanguageText(isNormal ? "h_pushtitle02" : "h_pushtitle01");
    const int delay = isNormal ? normalNotificationTime : firstNotificationTime;
    Errors::Note("the reminder will come " + std::to_string(delay) + " seconds after the player has left");
    // Focus and pause can each bring a return; without this a second one would leave two reminders
    // in the list.
    pluginBridge->ClearAllScheduleNotifications();
    RegisterScheduleNotification(delay, texts.GetLanguageText(isNormal ? "h_tip14" : "h_tip13"), title, title);
}

bool LocalNotify::IsShowEndFirstNotification() const
{
    if (Preferences::Number(FirstForm) > 1)
        return true;
    // Without a readable time the early reminder is due. With the default of four hours, an
    // absence of 14399 seconds keeps it so and one of 14400 ends it.
    const std::optional<Ticks> left = MomentOf(Preferences::Text(LeftAt));
    if (!left || (Clock::UtcNow() - *left) / TicksPerSecond < firstNotificationTime)
        return false;
    // This query writes: 999 passes the first test from now on, so the stored time no longer
    // counts.
    Preferences::Set(FirstForm, FirstFormFinished);
    return true;
}

void LocalNotify::SaveNotificationData()
{
    Preferences::Set(LeftAt, TextOf(Clock::UtcNow()));
    Preferences::Save();
}
