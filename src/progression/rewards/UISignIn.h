// A present for each day on which the game is played, seven in a round; a video doubles it.
#pragma once

#include "ui/UIBase.h"

class Image;
class Label;
namespace Config
{
struct DaysLoginCell;
}

// One day of the round.
class SignInItem : public Component
{
public:
    void Init(const Config::DaysLoginCell& row);
    void UpdateRewardsInfo();
    const SceneObject& Icon() const;

private:
    const Config::DaysLoginCell* m_rewardData = nullptr;
    Ref<Label> m_dayTxt, m_numTxt;
    Ref<Image> m_rewardImg, m_iconImg;
    Ref<SceneObject> m_signedInImgObj;
};

class UISignIn : public UIBase
{
public:
    static bool IsSameDay(); // today's present has been taken
    void OnLocalize() override;

protected:
    void RegisterComponents() override;
    void Refresh() override;
    void Tick() override;

private:
    void RefreshUI();
    void CheckState();
    void CheckShowDoubleReward();

    Ref<Button> m_btnSignIn, m_btnDouble;
    Ref<SceneObject> m_redDot;
    std::vector<Ref<SignInItem>> m_signItems;
    const Config::DaysLoginCell* m_curDayData = nullptr; // what signing in gives now
    bool m_canSignIn = false;
};

// Shows the present, which the player has by now, and offers it once more. Its data is the day's row.
class UISignInGetReward : public UIBase
{
protected:
    void RegisterComponents() override;
    void Refresh() override;

private:
    void OnBtnDouble();

    int itemId = -1;
};
