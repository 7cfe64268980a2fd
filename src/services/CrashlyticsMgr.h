// Crash reports: every error, and what the player did before, as lines in "crashes.jsonl" of the data folder.
#pragma once

#include "core/Singleton.h"
#include "engine/assets/Json.h"

#include <string>
#include <vector>

class CrashlyticsMgr : public Singleton<CrashlyticsMgr>
{
public:
    void Init() override { index = 0; }
    void Start(const std::string& userId);                               // from now on errors are written down
    void SetCustomKey(const std::string& key, const std::string& value); // goes with all later reports

    void Log(const std::string&) {} // too much for a report: nothing of it is kept

    // Whoever caught it may throw it on: it is not reported again on its way.
    void LogException(const std::exception& error, const std::string& context = "");

    // The last eleven buttons and pages go with the reports once this is switched on.
    void InitFinish();
    bool CrashlyticsInitFinish() const { return _initFinish; }
    void ClickButton(const std::string& name);
    void ShowPage(const std::string& name);

private:
    using Trail = std::vector<std::string>; // the oldest first
    void Leave(Trail& trail, const std::string& key, const std::string& name);

    bool _initFinish = false;
    Trail buttonList, openPage;
    int index = 0; // of the exceptions reported since the switch
    Json customKeys = Json::MakeObject();
};
