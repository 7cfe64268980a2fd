// What the player is about to get, laid out as tiles with a picture and an amount.
#pragma once

#include "core/MoneyData.h"
#include "ui/UIBase.h"

#include <vector>

struct RewardTile
{
    static RewardTile Gold(int amount);
    static RewardTile Diamonds(int amount);
    static RewardTile Item(int itemId, int count = 1); // what it is worth now

    int itemId; // whose picture it has
    int amount;
    std::string name; // text key

    std::string AmountText() const { return "x" + MoneyData(amount).GetUnitFormat(); }
    // Into the widgets at these paths below the holder; one that has no caption gives none.
    void ShowOn(const SceneObject& holder, const char* picture, const char* count, const char* caption) const;
};

void WiggleWhileWaiting(SceneObject& box, bool waits); // a box or chest that wants to be opened

// A page that lays out what the player gets, and has one button to take it.
class RewardPage : public UIBase
{
public:
    const char* WayOut() const override { return "btn_ok"; }

protected:
    // The first tile, of which all others are copies, and the names of its parts.
    void RegisterTiles(SceneObject& first, const char* icon, const char* amount, const char* name = nullptr);
    void RegisterComponents() override;
    void Refresh() override;
    void Tick() override;

    virtual std::vector<RewardTile> ListRewards() const = 0;
    virtual void OnBtnOK() = 0;
    void ShowRewards();
    void FlyRewardsToBar() const;

private:
    std::vector<Ref<SceneObject>> items;
    std::vector<RewardTile> shown;
    const char *iconName = nullptr, *amountName = nullptr, *captionName = nullptr;
    int shownPay = 0; // of a cure: most rewards are so many times that
};
