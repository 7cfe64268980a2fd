// Where buffs are had: for a star, against low praise, and for diamonds or a video. The first two open by themselves, and take
// effect when they close; see hud/UnaskedPages.h.
#pragma once

#include "ui/UIBase.h"

class FlatFigure;
class Label;
class Slider;
enum class EffectName : int;

// Praise has reached the top: a star lights up, and cures run faster at the price of some praise.
class UIGetBuff : public UIBase
{
public:
    static void GetSpeedCureReward(int minutes);

protected:
    void RegisterComponents() override;
    void RegisterEvents() override;
    void Refresh() override;
    void OnOpened() override;
    void OnClosed() override;

private:
    void OnStarChanged(const Payload& payload);
    void UpdateHightIcons();
    void ShowExplodeEffect(SceneObject& star);
    SceneObject* PlaceEffect(EffectName name, SceneObject& star);
    void PutOutStars();

    std::vector<Ref<SceneObject>> m_badgeIcons, m_effectList;
    Lifetime lit; // of the stars
};

// Praise is low: fees are halved for a while, unless the player watches a video. Some praise comes back either way.
class UIGetDebuff : public UIBase
{
public:
    static void ApplyDebuffEffect(bool debuff);

protected:
    void RegisterComponents() override;
};

// Sells more minutes of faster cures.
class UISpeedUp : public UIBase
{
protected:
    void RegisterComponents() override;
    void Refresh() override;
    void OnClosed() override;

private:
    void UpdateCdTime();
    void OnBtnDiamond();
    void OnBtnVideo();
    void GetSpeedCureReward();

    Ref<Slider> bar;
    Ref<Label> time;
    Ref<FlatFigure> figure;
    Subscription m_speedDisposal;
};
