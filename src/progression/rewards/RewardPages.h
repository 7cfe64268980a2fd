// Three pages that hand over what was earned: by being away, by reaching a level, by waiting for the chest. The first two open by
// themselves, and pay when they close; see hud/UnaskedPages.h.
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

// Shown with the gold that was earned meanwhile.
class UIOffline : public UIBase
{
protected:
    void RegisterComponents() override;
    void Refresh() override;
    void OnClosed() override;
    void OnBtnClose() override { GetOfflineReward(); }

private:
    int RewardCount() const;
    void GetOfflineReward();

    Ref<Image> m_rewardIcon;
    Ref<Label> m_countText;
};

// Shown with the new level and the reward for the one before.
class UILevelUpRewards : public RewardPage
{
protected:
    void RegisterComponents() override;
    void Refresh() override;
    std::vector<RewardTile> ListRewards() const override;
    void OnBtnOK() override;

private:
    Ref<FlatFigure> m_figure;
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
