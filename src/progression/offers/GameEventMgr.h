// Visitors drop in with offers, each a button at the right edge; and the clock that ends the buffs, however they began.
#pragma once

#include "base/GameEnums.h"
#include "core/Singleton.h"
#include "engine/time/Tween.h"

#include <deque>
#include <memory>

class Button;
class Image;
class Label;
class Payload;
namespace Config
{
struct EventCell;
}

enum class EventBtnState : int
{
    Show,       // resting in its place
    ShowMoving, // sliding in
    Hide,
    HideScale, // shrinking away
    Null
};

// Its movements belong to it and not to its button, whose bounce would stop them.
struct GameEventInfo : Living
{
    float CreatTime = 0; // seconds of play; -1 once it is leaving
    Ref<Button> Btn;
    ::GameEventType GameEventType = ::GameEventType::Unknown;
    ::EventBtnState EventBtnState = ::EventBtnState::Hide;
    Tween move;

    bool IsLeaving() const { return CreatTime < 0; }
};

class GameEventMgr : public Singleton<GameEventMgr>
{
public:
    void Init() override;
    void StartGameEvent(); // the wait for each kind of offer begins anew
    void StopGameEvent();

    // ---- Offers -------------------------------------------------------------------------------------------------------------
    void RegisterEventBtns(const std::vector<Button*>& buttons);
    void UpdateEventButtons();
    void AddRevenues(int eventID, int num);    // pays that row; the number is the gold of an absence
    int RemoveActiveEvent(GameEventType type); // how many buttons are left, those that still shrink included
    float GetEventBtnPosY(const GameEventInfo& offer) const;

    // ---- Buffs: one runs until the clock has seen its end ---------------------------------------------------------------------
    bool IsDoubleRevenues() const { return IsRunning(GameEventType::DoubleRevenues); }
    bool IsAutoClick() const { return IsRunning(GameEventType::AutoClick); }
    bool IsReduceRevenues() const { return IsRunning(GameEventType::ReduceRevenues); }
    bool IsSpeedCureTime() const { return IsRunning(GameEventType::SpeedCureTime); }
    int SecondsLeft(GameEventType buff) const;

    // Each countdown is seen only while its buff runs.
    void SetDoubleBuffObj(SceneObject* countdown) { Bind(GameEventType::DoubleRevenues, countdown, "txt_value"); }
    void SetReduceBuffObj(SceneObject* countdown) { Bind(GameEventType::ReduceRevenues, countdown, "txt_value"); }
    void SetCureSpeedBuffObj(SceneObject* countdown) { Bind(GameEventType::SpeedCureTime, countdown, "txt_value"); }
    void SetAutoTimeObj(SceneObject* obj, Image* img_speaker_auto, Label* promoteAutoTex);
    void SetSpeakerAutoImageAni(); // the patient of the top bar hops until the buff ends

private:
    void AddActiveEvent(GameEventType type);
    void ShowEventBtn(GameEventInfo& offer);
    void HideEventBtn(GameEventInfo& offer);
    void ForcedUpMove();
    void UpMove(GameEventInfo& offer);
    int GetShowBeforeEventBtnCount(const GameEventInfo& offer) const;
    void EventBtnClick(const std::string& name);
    void OnDoubleOfflineReward(const Payload& payload);
    static int GetGameEventTypeID(GameEventType type); // its row's key; -1 without one
    static const Config::EventCell* GetGameEventTypeEventCell(GameEventType type);

    bool IsRunning(GameEventType buff) const; // false for what is no buff
    void Bind(GameEventType buff, SceneObject* countdown, const char* text);
    void TimeUpdate();
    void ShowCountdown(GameEventType buff);
    void OnStartDoubleRevenues(const Payload&) { ShowCountdown(GameEventType::DoubleRevenues); }
    void OnStartAutoClick(const Payload&);
    void OnStopAutoClick(const Payload&);

    std::vector<std::unique_ptr<GameEventInfo>> m_activeEvts; // the oldest first
    std::deque<Ref<Button>> m_evtBtns;                        // free ones
    OrderedMap<GameEventType, Subscription> eventTimeIDisposable;
    std::deque<GameEventType> AddEventQueue;
    Subscription addEventQueueIDisposable, TimeUpdateIDisposable;
    bool InitGameEvent = false; // the buffs of the saved game have been announced
    Ref<SceneObject> uiMainMenu;

    struct Countdown
    {
        Ref<SceneObject> object;
        Ref<Label> text;
    };
    OrderedMap<GameEventType, Countdown> countdowns;
    Ref<Image> m_img_speaker_auto;
    Ref<Label> m_promoteAutoText;
    Tween tweenSpeakerAuto;
};
