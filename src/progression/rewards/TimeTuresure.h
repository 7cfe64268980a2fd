// The chest at the right edge fills while the game is played: nine times a day, each time more slowly.
#pragma once

#include "engine/time/Timers.h"

#include <vector>

class Button;
class Label;
class Payload;

class TimeTuresure : public Component
{
public:
    void OnCreate() override;
    void OnFirstFrame() override;
    std::vector<int> GetRewardIDs() const; // the items in it

private:
    void StartTimeTuresure();
    static bool IsSameDay();
    void SetTimeTuresure();
    void SetTimeText();
    void SetShowEffect(bool show);
    void Interval();
    void BtnClick();
    void OnGetRewardFinish(const Payload&);
    void OnStartGuide(const Payload& payload);
    void OnEndGuide(const Payload& payload);
    void OnSwitchLanguage(const Payload&) { SetTimeText(); }
    void DebugAddSpeed(const Payload&);

    Ref<Button> m_btn;
    Ref<Label> m_time;
    Ref<SceneObject> effectObject; // the light behind it, which turns by itself
    int second = 9999;             // until it opens
    bool IsCanStart = true;        // false during a new player's first lessons
    bool isYesterdaysOpen = false; // midnight came while its page was up: today's first chest is still to come
    Subscription iDisposable;
};
