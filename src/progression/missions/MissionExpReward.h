// The bar that mission points fill, the five boxes along it, a look into one that is locked, and the opening of one that is not.
#pragma once

#include "base/GameEnums.h"
#include "progression/rewards/RewardTiles.h"
#include "ui/ItemCell.h"

class Image;
class Label;
class Slider;
class UIMission;
class VerticalScrollMove;

class MissionExpRewardItem : public Component
{
public:
    void RegisterCompents(UIMission& page);
    void InitWithTypeId(const std::string& id);
    void InitWithTypeId(int id) { InitWithTypeId(std::to_string(id)); }
    void UpdateAccepteState();
    Image* GetboxIcon() const;
    const std::string& GetRewardId() const { return m_id; }

private:
    void ShowEffectNode(bool show);
    void OnBtnBox(UIMission& page);

    Ref<SceneObject> m_popbase, m_btnBox;
    std::string m_id;
};

class BubbleTips : public Component
{
public:
    void InitWithRewardBoxId(const std::string& id);
    void SetFlippedX(bool flippedX); // its tail goes to the other side; what it says reads as before
    void SetVisible(bool visible) { Object().SetActive(visible); }
    const std::string& GetRewardBoxId() const { return m_id; }

private:
    VerticalScrollMove& RewardsList() const;
    void ResetBubbleHeight();
    std::string m_id;
};

class BubbleItemCell : public ItemCell
{
public:
    void updateItem(int index) override;

private:
    void InitWithBoxId(const std::string& id);
};

class MissionExpReward : public Component
{
public:
    void Init(UIMission& page);
    void InitWithMissionType(MissionType type); // a rise within the period that it shows is seen to come; all else jumps
    float CalculateSliderValue(int curNum) const;
    MissionExpRewardItem* GetRewardBoxItem(const std::string& boxId) const;

    void ShowBubble(const std::string& boxId);
    bool UpdateBubblePos(const std::string& boxId); // false, and it is hidden, when there is no such box
    void HideBubble() { m_bubbleTips->SetVisible(false); }
    std::string GetCurrentBuubleBoxId() const { return m_bubbleTips->GetRewardBoxId(); }

private:
    void AniUpdate(MissionType type, float end);
    void AutoAdjustBubbleOutOfWindow();
    void OnMissionGetRewardFinish(const Payload& payload);
    void OnMissionExpRewardBoxAccepted(const Payload& payload);
    void OnMissionExpChanged(const Payload& payload);

    UIMission* m_page = nullptr;
    Ref<Label> m_exp;
    Ref<Slider> m_sliceBar;
    Tween m_sliderTween;
    std::vector<float> m_sliderPointList; // of each box, from the bar's start
    Ref<BubbleTips> m_bubbleTips;
    MissionType m_type = MissionType::Unkonwn;
    std::vector<Ref<MissionExpRewardItem>> m_rewardItems;
};

// Shown with the key of a box. Closed by its cross, it leaves the box shut.
class UIGetMissionExpReward : public RewardPage
{
public:
    const char* WayOut() const override { return "btn_close"; }

protected:
    void RegisterComponents() override;
    void RegisterEvents() override;
    void Refresh() override;
    std::vector<RewardTile> ListRewards() const override;
    void OnBtnOK() override;

private:
    void OnMissionStateChanged(const Payload& payload);
    std::string m_boxId;
};
