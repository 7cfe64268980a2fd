// A bubble beside a button that says what the button's picture means. The next touch anywhere closes it.
#pragma once

#include "ui/UIBase.h"

class Label;

struct TipInfo
{
    std::string TipData; // key of the text
    Vec3 Pos{0};         // in the world: where the button stands
    Vec3 Offset{0};
};

class UISkillTips : public UIBase
{
public:
    static void Explain(const SceneObject& button, const std::string& text);
    void Hide() override;

protected:
    void RegisterComponents() override;
    void RegisterEvents() override;
    void Refresh() override;

private:
    void PopIn();
    Vec3 ScaleTowardsTheScreen() const;
    Ref<UiRect> m_tipImg;
    Ref<Label> m_tipText;
    Tween m_tween;
};
