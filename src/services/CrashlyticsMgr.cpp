/*
 * Adds a report to crashes.jsonl for each error that Errors passes to the listener, with the
 * custom keys as they stand at that moment. Recent buttons, pages and the contexts of logged
 * exceptions are kept in those keys, but are gathered only after InitFinish.
 */
#include "services/CrashlyticsMgr.h"

#include "core/CSUtils.h"
#include "engine/Errors.h"
#include "services/Journal.h"

namespace
{
bool IsBlank(const std::string& text)
{
    return text.find_first_not_of(" \t\r\n") == text.npos;
}
} // namespace

void CrashlyticsMgr::Start(const std::string& userId)
{
    // The listener keeps a pointer to this object, which must therefore outlive it; the user ID is
    // a copy.
    Errors::AddListener(
        [this, userId](const std::string& error)
        {
            Json report = Json::MakeObject();
            report.Set("time", CSUtils::GetNowTimeToString());
            report.Set("user", userId);
            report.Set("error", error);
            report.Set("keys", customKeys);
            Journal::Add("crashes.jsonl", report);
        });
}

void CrashlyticsMgr::SetCustomKey(const std::string& key, const std::string& value)
{
    customKeys.Set(key, value);
}

void CrashlyticsMgr::LogException(const std::exception& error, const std::string& context)
{
    if (_initFinish)
    {
        if (!IsBlank(context))
            SetCustomKey("Error" + std::to_string(index), context);
        // Moves on for a blank context too, so a gap in the Error keys stands for an exception
        // without one.
        ++index;
    }
    if (std::current_exception())
        Errors::ReportCurrent(context);
    else // made up to be reported
        Errors::Report(context.empty() ? error.what() : context + ": " + error.what());
}

void CrashlyticsMgr::InitFinish()
{
    _initFinish = true;
    Errors::Note("crash reports keep the last buttons and pages");
}

void CrashlyticsMgr::ClickButton(const std::string& name)
{
    if (!IsBlank(name))
        Leave(buttonList, "Button", name);
}

void CrashlyticsMgr::ShowPage(const std::string& name)
{
    Leave(openPage, "openPage", name);
}

void CrashlyticsMgr::Leave(Trail& trail, const std::string& key, const std::string& name)
{
    constexpr size_t Longest = 11;
    if (!_initFinish)
        return;
    const bool full = trail.size() == Longest;
    if (full)
        trail.erase(trail.begin());
    trail.push_back(name);
    // Until the trail is full only the new place is written. The twelfth name pushes out the
    // oldest and shifts the rest, so places 0 to 10 are all written again, with the newest at 10.
    for (size_t place = full ? 0 : trail.size() - 1; place < trail.size(); ++place)
        SetCustomKey(key + std::to_string(place), trail[place]);
}
