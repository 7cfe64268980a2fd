// Looks around the hospital and has the loudspeaker say what the player should see to.
#pragma once

#include "base/GameEnums.h"
#include "core/Singleton.h"
#include "engine/events/EventBus.h"
#include "hud/SpeakerMsg.h"

#include <optional>

struct SpeakerMsgData
{
    SpeakerMsgType type;
    std::optional<DepartmentType> param; // which department it is about
};

// One announcement at a time, with a pause after each and a longer one before the same kind comes again. Silent during lessons.
class SpeakerMgr : public Singleton<SpeakerMgr>
{
public:
    void Init() override;
    void SetSpeakerComponent(SpeakerMsg* speaker);
    // At once when the loudspeaker is free; else it waits its turn, one of each kind.
    void ShowSpeakerMsg(SpeakerMsgType type, std::optional<DepartmentType> param = {});
    bool IsRunningMsg() const { return m_msgRunning; }

private:
    void OnUIViewOpened(const Payload& payload) { ShowBeside(payload, false); }
    void OnUIViewClosed(const Payload& payload) { ShowBeside(payload, true); }
    void ShowBeside(const Payload& page, bool show);
    void OnSpeakerMsgFinished(const Payload&);
    void OnDepartmentDeviceError(const Payload& payload);
    void OnCreateSpy(const Payload&);

    void CheckAll();
    template <SpeakerMsgType Type> void CheckFor();
    void CheckUnlock();
    void FilterQueue();
    void ShowNext();

    bool IsFree() const;
    bool IsCoolingDown(SpeakerMsgType type) const;
    bool IsValid(const SpeakerMsgData& msg) const;
    void Start(const SpeakerMsgData& msg);

    Ref<SpeakerMsg> m_speaker;
    std::vector<SpeakerMsgData> m_msgQueue; // the oldest first
    SpeakerMsgType m_curMsgType = SpeakerMsgType::Unknown;
    bool m_msgRunning = false;
    bool updateFinish = true; // nobody is looking around now
    // Seconds since the start of the game, whatever the game's own time does. 0: never.
    double m_lastMsgTime = 0;
    OrderedMap<SpeakerMsgType, double> m_lastMsgDict;
};
