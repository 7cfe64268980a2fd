// Three pages that hand over what was earned: by being away, by reaching a level, by waiting for the chest.
#pragma once

#include "progression/rewards/RewardTiles.h"

class FlatFigure;
class Image;
class Label;

enum class RewardType : int
{
    TimeTuresure,
    Null
};

// Shown with the gold that was earned meanwhile, and pays it when it closes, whatever closes it.
class UIOffline : public UIBase
{
public:
    void OnQuit() override;

protected:
    void RegisterComponents() override;
    void Refresh() override;
    void OnClosed() override;
    void OnBtnClose() override { GetOfflineReward(); }

private:
    void UpdateRewardCount();
    void GetOfflineReward();
    void Pay();

    Ref<Image> m_rewardIcon;
    Ref<Label> m_countText;
    int m_rewardCount = 0;
    bool m_isOwed = false;
};

// Shown with the new level; pays for the one before when it closes, whatever closes it.
class UILevelUpRewards : public RewardPage
{
public:
    void OnQuit() override;

protected:
    void RegisterComponents() override;
    void Refresh() override;
    void OnClosed() override;
    std::vector<RewardTile> ListRewards() const override;
    void OnBtnOK() override;

private:
    int ShownLevel() const;
    void GetLevelUpRewards();

    Ref<FlatFigure> m_figure;
    int m_rewardLevel = 0; // whose rewards are owed; 0: none
};

// Shown with the ids of the chest's items, a std::vector<int>. Closed without its button, it leaves them in the chest.
class UIGetRewards : public RewardPage
{
protected:
    void RegisterComponents() override;
    void Refresh() override;
    std::vector<RewardTile> ListRewards() const override;
    void OnBtnOK() override;

private:
    std::vector<int> rewardIDs;
};
