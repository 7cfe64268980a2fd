#include "ui/UIBgLayer.h"

#include "engine/ui/Widgets.h"

UIBgLayer::UIBgLayer(SceneObject& root, PageType layer)
    : gameObject(root), m_uiView(root.GetOrAdd<UIView>()), image(root.Get<Image>())
{
    PlaceInLayer(root, layer);
}

void UIBgLayer::Show(UIBase::Closed callback)
{
    m_uiView->Show();
    if (!image)
        return;
    image->colour = Colour(0, 0, 0, 0);
    Fade(m_colorAniScale, std::move(callback));
}

void UIBgLayer::Hide()
{
    Fade(0, [view = m_uiView] { view->HideAtOnce(); });
}

void UIBgLayer::Fade(float alpha, UIBase::Closed callback)
{
    fade.Stop(); // one that still darkens would win over it
    if (!image)
        return;
    const auto write = [dimmer = image](float value) { dimmer->SetAlpha(value); };
    fade = Tweens::Value(Owner(image), image->colour.a, alpha, 0.3f, write);
    fade.SetEase(Ease::Linear).OnComplete(std::move(callback));
}

void UIBgLayer::SetOrder(int order)
{
    gameObject->GetOrAdd<Canvas>().SetOrder(order);
}
