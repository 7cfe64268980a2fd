// The dimmer behind a page.
#pragma once

#include "engine/time/Tween.h"
#include "ui/UIBase.h"

class Image;

class UIBgLayer
{
public:
    UIBgLayer(SceneObject& root, PageType layer);
    void Show(UIBase::Closed callback); // at the end of the fade
    void Hide();
    void SetOrder(int order);

private:
    static constexpr float m_colorAniScale = 200 / 255.f; // how dark it gets
    void Fade(float alpha, UIBase::Closed callback);

    Ref<SceneObject> gameObject;
    Ref<UIView> m_uiView;
    Ref<Image> image;
    Tween fade;
};
