// Coins or diamonds that spring up in the middle of the screen and fly, one by one, to where they are counted.
#pragma once

#include "core/MoneyData.h"
#include "engine/ui/Widgets.h"
#include "ui/UIBase.h"

class MoneyEffectCell;

struct MoneyEffectData // what the page is shown with
{
    Vec2 target{0}; // in the world
    MoneyType type = MoneyType::Money;
};

class UIMoneyEffect : public UIBase
{
public:
    using Sprite = std::shared_ptr<const SpriteData>;
    const Sprite& MoneySprite() const { return moneySprite; }
    const Sprite& DiamondSprite() const { return diamondSprite; }
    void Return(MoneyEffectCell& burst);

protected:
    void RegisterComponents() override;
    void Refresh() override;

private:
    MoneyEffectCell& TakeBurst();
    std::vector<Ref<MoneyEffectCell>> moneyEffectCellPool, moneyEffectrRunningList; // idle and flying
    Sprite moneySprite, diamondSprite;
    Ref<SceneObject> uIHuoBiTra; // what each burst is a copy of
};

// One burst.
class MoneyEffectCell : public Component
{
public:
    void Play(UIMoneyEffect& page, const MoneyEffectData& data);
    // Unturned, and where and as large as it was inside its parent before, unless it shall begin anew.
    static void SetParent(SceneObject& child, SceneObject* parent, bool resetPosition, bool resetScale);

private:
    void FlyAll();
    void Fly(SceneObject& icon);
    void OnArrived(SceneObject& icon);
    UIMoneyEffect* uiMoneyEffect = nullptr;
    Vec2 m_TargetPosition{0};
    int m_CurPlayCount = 0; // icons that have arrived
};
