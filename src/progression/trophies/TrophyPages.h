// The list of trophies, one of them from near, and the reward for its new levels.
#pragma once

#include "progression/rewards/RewardTiles.h"
#include "progression/trophies/TrophyMgr.h"
#include "ui/ItemCell.h"

class VerticalScrollMove;

class UITrophy : public UIBase
{
protected:
    void RegisterComponents() override;
    void RegisterEvents() override;
    void Refresh() override;

private:
    void OnTrophyChanged(const Payload&);
    void OnTrophyAddCount(const Payload& payload);
    void Rebuild();
    Ref<VerticalScrollMove> m_achieveList;
};

class TrophyItemCell : public ItemCell
{
public:
    void Init(SceneObject& go) override;
    void updateItem(int index) override;
    void OnLocalize() override { updateItem(m_index); }

private:
    void UpdateProgress(TrophyId trophy);
};

// Both are shown with the trophy's place in the list, and stay with that trophy wherever it goes.
class UITrophyDetails : public UIBase
{
protected:
    void RegisterEvents() override;
    void Refresh() override;

private:
    void OnTrophyChanged(const Payload&);
    void ShowTrophy();
    TrophyId m_trophy;
};

class UITrophyRewards : public RewardPage
{
protected:
    void RegisterComponents() override;
    void Refresh() override;
    std::vector<RewardTile> ListRewards() const override;
    void OnBtnOK() override;

private:
    TrophyId m_trophy;
    int m_minRewardLv = 0, m_maxRewardLv = 0;
    Ref<Button> m_btn_ok;
};
