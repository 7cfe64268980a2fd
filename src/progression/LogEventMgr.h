// The hospital's news: the last twenty things that happened since the game was started.
#pragma once

#include "base/GameEnums.h"
#include "core/Singleton.h"
#include "data/EventConfig.h"
#include "engine/time/Clock.h"

#include <deque>
#include <memory>
#include <vector>

class Payload;
struct SpriteData;

struct LogEvtData
{
    Ticks timestamp;
    LogEventType type;
    std::vector<int> param; // ids and departments, by its type: names are looked up when it is read, in the language of then
};

class LogEventMgr : public Singleton<LogEventMgr>
{
public:
    bool NewLogFlag = false; // something has happened since the button last looked

    void Init() override;
    void AddNewLogEvent(LogEventType type, std::vector<int> params = {});
    int GetLogEventCount() const { return int(m_logList.size()); }
    const LogEvtData* GetLatestEventData() const { return GetLogEventDataByIndex(0, true); }
    const LogEvtData* GetLogEventDataByIndex(int index, bool reverse) const; // reverse: from the newest

    static const Config::TopInfoCell* GetTopInfoCellByType(int type);
    static std::string GetLegEventDesc(const LogEvtData* entry);
    static std::shared_ptr<const SpriteData> LoadItemSprite(const std::string& icon);

private:
    template <LogEventType Type> void Note(const Payload&) { AddNewLogEvent(Type); }
    void OnCleanTrash(const Payload& payload);
    void OnFinishFixDepartmentDevice(const Payload& payload);
    void OnRemoveGhost(const Payload& payload);
    void OnUnlockDepartment(const Payload& payload);
    void OnDepartmentUpdate(const Payload& payload);
    void OnStaffUpdate(const Payload& payload);
    void OnCreatePatient(const Payload& payload);
    void OnCurePatient(const Payload& payload);

    std::deque<LogEvtData> m_logList; // the oldest first
};
