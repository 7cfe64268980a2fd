// The slot machine: three reels that stop one after the other, and the page that hands over the prize.
#pragma once

#include "progression/rewards/SlotMgr.h"
#include "ui/UIBase.h"

#include <array>
#include <optional>

class FlatFigure;
class Image;

class UISlot : public UIBase
{
public:
    void UpdateReward() { DoGetLotteryOnce(); }                              // a spin that costs nothing
    void ShowSlotItems(bool visible, const std::vector<int>& excludedCells); // of all three reels
    bool IsSpinning() const { return isSpinning; }
    void OnQuit() override { SlotMgr::GetInstance().PayAll(); }

protected:
    void RegisterComponents() override;
    void OnFirstShow() override;
    void Refresh() override;

private:
    static constexpr size_t Reels = 3, CellsInView = 3;
    struct Reel
    {
        Ref<SceneObject> content;
        std::vector<Ref<Image>> cells; // from the top
        std::array<SlotMgr::Picture, CellsInView> lastSeen;
    };

    void OnBtnCoinSlot();
    void OnBtnFreeSlot();
    void UpdateFreeButton();
    void EnableButtons(bool enable);
    void DoGetLotteryOnce();
    void RewindReels();
    void ShowLotteryAction(const SlotMgr::Row& result);
    void Finish(const SlotMgr::Row& result);

    Ref<Button> m_btnClose, m_btnCoinSlot, m_btnFreeSlot;
    Ref<SceneObject> m_imgVideoSlot, m_textFreeSlot;
    Ref<FlatFigure> figure;
    std::array<Reel, Reels> reels;
    Vec3 m_originPos{0};
    bool isSpinning = false;
};

// Its data is the row that was won. Every way of leaving it takes the prize.
class UISlotGetReward : public UIBase
{
protected:
    void RegisterComponents() override;
    void Refresh() override;
    void OnBtnClose() override;
    void OnClosed() override;

private:
    void TakePrize();

    std::optional<SlotMgr::Row> prize; // shown and not taken
};
