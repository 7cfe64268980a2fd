#include "ui/PromptText.h"

#include "core/GameTool.h"
#include "core/LanguageMgr.h"
#include "core/ResourceMgr.h"
#include "engine/ui/Widgets.h"
#include "ui/UIManager.h"

using Game::GameTool;

void PromptText::CreatePromptText(const std::string& text)
{
    constexpr float ColorTime = 0.1f;
    SceneObject* const toast = ResourceMgr::GetInstance().LoadPrefabFromRes(PagePath::UiPage + std::string("UITipText"));
    Label* const label = toast ? toast->GetBelow<Label>() : nullptr;
    if (!label)
        return;
    PlaceInLayer(*toast, PageType::TextTips);
    TextExtension::SetText(label, text);
    label->SetAlpha(0);

    Sequence life{Owner(toast)};
    life.Then(GameTool::PlayImgFadeAnimation(*label, 1, ColorTime, Ease::Linear));
    life.Then(Tweens::LocalMoveTo(*toast, Tweens::Axis::Y, 150, 1).SetEase(Ease::OutSine));
    life.Wait(1);
    life.Then(Tweens::LocalMoveTo(*toast, Tweens::Axis::Y, 250, 0.5f).SetEase(Ease::InSine));
    life.Then(GameTool::PlayImgFadeAnimation(*label, 0, ColorTime, Ease::Linear));
    life.Start().OnComplete([toast] { ResourceMgr::GetInstance().Recycle(toast); });
}
