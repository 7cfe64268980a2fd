/*
 * Darkens and clears the image behind one page. Show and Hide both go through Fade, which holds
 * the running tween in fade and stops it before starting the next.
 */
#include "ui/UIBgLayer.h"

#include "core/GameTool.h"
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
    // Starts from clear, so a repeated Show darkens from nothing again.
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
    fade = Game::GameTool::PlayImgFadeAnimation(*image, alpha, 0.3f, Ease::Linear, std::move(callback));
}

void UIBgLayer::SetOrder(int order)
{
    gameObject->GetOrAdd<Canvas>().SetOrder(order);
}
