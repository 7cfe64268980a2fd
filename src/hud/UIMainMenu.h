// The buttons around the hospital, open all day, and the clock by which days begin and games are saved.
#pragma once

#include "ui/UIBase.h"

#include <vector>

class Image;
class Label;
enum class Direction;

class UIMainMenu : public UIBase
{
public:
    bool IsSidePanelActive() const;
    void EnableAllBtns(bool enable); // but for the side panel's and the offers
    void OnBtnSetting() { OpenFromSidePanel("UISettings"); }
    void OpenSignIn();                                  // once a day
    void LoginGameMainMenu() { HandleOfflineEffect(); } // the player is back
    const char* WayOut() const override { return m_isExpand ? "btn_expand" : ""; }

protected:
    void RegisterComponents() override;
    void RegisterEvents() override;
    void OnFirstShow() override;
    void Refresh() override;
    void OnOpened() override;
    void OnClosed() override;
    void OnTouchUp(SceneObject&) override;

private:
    void RegisterButtons();
    void RegisterBadges();
    void RegisterWeakGuideWidgets();

    // ---- Its parts fly in from the edges of the screen -------------------------------------------------------------------
    struct EnterWidget
    {
        Direction side;
        Ref<UiRect> rect;
        Vec2 place; // where it rests, from its anchors: that stays right when the window changes its shape
    };
    enum class EnterActionType
    {
        Random, // one by one
        Synchronize
    };
    void RegisterEnterWidgets();
    void HideEnterWidgets();
    void PlayEnterAction();

    // ---- The panel at the left -------------------------------------------------------------------------------------------
    void OpenFromSidePanel(const char* page);
    void ShowOrHideSidePanel();
    void OnSidePanelMoved();

    // ---- What is seen during lessons and beside other pages ----------------------------------------------------------------
    void OnStartGuide(const Payload& payload);
    void OnEndGuide(const Payload& payload);
    void OnPageOpened(const Payload& payload);
    void OnPageClosed(const Payload& payload);
    void ShowSideWidgets(bool show);
    void OnGuidePatientGetDownWait(const Payload& payload);

    void OnPlayerLevelUp(const Payload& payload);
    void OnTrophyChanged(const Payload&);
    void OnSpeedCureChanged(const Payload&);
    void UpdateSpeedUpButton();
    void UpdateSpeedUpTime();

    // ---- By the clock on the wall; see UIMainMenuClock.cpp ------------------------------------------------------------------
    void StartFiveSecondTimer();
    void OnFiveSecondTimer(int tick);
    void UpdateCrossDaySignInTips();
    void NoticeSleep();
    void UpdateAutoSaveUserData(int tick);
    void OnApplicationFocus(const Payload&);
    void HandleOfflineEffect();
    void HandleOfflineReward(float minutes);
    void HandleOfflineDecreseHappyRate(float minutes);
    void HandleOfflineDecreseCleanRate(float minutes);

    Ref<Image> m_maskImg, m_sideArrow;
    Ref<UiRect> m_sidePanel, m_sidePanelTrans; // the panel, and what slides with it
    Ref<SceneObject> m_leftNode, m_rightNode, m_bottomNode, m_logNode, m_btnExpand, m_randMission;
    Ref<Label> m_speedCureTime, m_speedBtnName;
    std::vector<EnterWidget> m_enterWidgets;
    EnterActionType m_enterType = EnterActionType::Random;
    Vec2 m_sidePanelOriginPos{0};
    bool m_isExpand = false, m_isOnExpandAction = false; // where the panel is or goes; it is on its way
    Subscription m_speedBtnDisposal;
    int m_fiveSecondTicks = 0;
    int64_t m_today = 0; // the midnight before the latest tick
};
