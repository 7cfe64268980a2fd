// Timed offers and the buffs they start. So far it only tells whether a buff runs.
#pragma once

#include "core/Singleton.h"
#include "hospital/player/PlayerMgr.h"

class Button;
class Image;
class Label;

class GameEventMgr : public Singleton<GameEventMgr>
{
public:
    void Init() override {}
    bool IsDoubleRevenues() const { return PlayerMgr::GetInstance().EventRevenuesInfo().DoubleRevenuesTime > 0; }
    bool IsAutoClick() const { return PlayerMgr::GetInstance().EventRevenuesInfo().AutoClickTime > 0; }
    bool IsReduceRevenues() const { return PlayerMgr::GetInstance().EventRevenuesInfo().ReduceRevenuesTime > 0; }
    bool IsSpeedCureTime() const { return PlayerMgr::GetInstance().EventRevenuesInfo().SpeedCureTime > 0; }

    // ---- What it shows around the hospital: each countdown only while its buff runs ----------------------------------------
    void SetDoubleBuffObj(SceneObject* countdown) { Hide(countdown); }
    void SetReduceBuffObj(SceneObject* countdown) { Hide(countdown); }
    void SetCureSpeedBuffObj(SceneObject* countdown) { Hide(countdown); }
    void SetAutoTimeObj(SceneObject* countdown, Image*, Label*) { Hide(countdown); }
    void RegisterEventBtns(const std::vector<Button*>&) {} // the buttons of its offers
    void UpdateEventButtons() {}
    void StartGameEvent() {}

private:
    static void Hide(SceneObject* countdown)
    {
        if (countdown)
            countdown->SetActive(false);
    }
};
