// The mission of the moment, beside the buttons of the hospital: how far it is, a way there, and at last a present.
#pragma once

#include "base/GameEnums.h"
#include "engine/events/EventBus.h"

class Image;
class Label;
class TweenSlider;

class RandMissionCtrl : public Component
{
public:
    void OnFirstFrame() override;

private:
    void InitComponents();
    void RegisterEvents();

    void UpdateMissionInfo(const Payload& = {});
    void UpdateMissionStatus();
    void UpdateMissionBasicInfo(const Payload& = {});
    void UpdateMissionProgress(float seconds);

    void OnBtnAccept();
    void OnBtnCurMission();
    static void GotoMission(RandMissionType type);
    void OnGetRandMissionReward(const Payload&);
    void OnAddClickAwardCar(const Payload&);

    Ref<SceneObject> m_btnMission, m_btnAccept, img_rewardBox;
    Ref<Image> m_icon;
    Ref<Label> m_txtName, m_txtProgress;
    Ref<TweenSlider> m_curSlider;
};
