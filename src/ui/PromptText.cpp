#include "ui/PromptText.h"

#include "core/GameTool.h"
#include "core/LanguageMgr.h"
#include "core/ResourceMgr.h"
#include "engine/ui/Widgets.h"
#include "ui/UIManager.h"

using Game::GameTool;

void PromptText::CreatePromptText(const std::string& text)
{
    constexpr float ColorTime = 0.1f, HighStart = 420; // from the top edge
    constexpr float LineHeight = 110;
    PromptText& toasts = GetInstance();
    std::erase_if(toasts.shown, [](const auto& entry) { return !entry.second.life.IsRunning(); });
    if (auto same = toasts.shown.extract(text))
    {
        same.mapped().life.Stop();
        ResourceMgr::GetInstance().Recycle(same.mapped().object.Get());
    }
    SceneObject* const toast = ResourceMgr::GetInstance().LoadPrefabFromRes(PagePath::UiPage + std::string("UITipText"));
    Label* const label = toast ? toast->GetBelow<Label>() : nullptr;
    if (!label)
        return;
    for (auto& [words, older] : toasts.shown)
    {
        older.lift += LineHeight;
        Tweens::LocalMoveTo(older.object->GetBelow<Label>()->Object(), Tweens::Axis::Y, older.lift, 0.15f);
    }
    PlaceInLayer(*toast, PageType::TextTips);
    label->Object().SetLocalPosition(Vec3(0));
    TextExtension::SetText(label, text);
    label->SetAlpha(0);
    const float start = toasts.keepsHigh ? toast->Get<UiRect>()->Size().y / 2 - HighStart : 0;
    toast->SetLocalPosition({0, start, 0});

    Sequence life{Owner(toast)};
    life.Then(GameTool::PlayImgFadeAnimation(*label, 1, ColorTime, Ease::Linear));
    life.Then(Tweens::LocalMoveTo(*toast, Tweens::Axis::Y, start + 150, 1).SetEase(Ease::OutSine));
    life.Wait(1);
    life.Then(Tweens::LocalMoveTo(*toast, Tweens::Axis::Y, start + 250, 0.5f).SetEase(Ease::InSine));
    life.Then(GameTool::PlayImgFadeAnimation(*label, 0, ColorTime, Ease::Linear));
    toasts.shown[text] = {toast, life.Start().OnComplete([toast] { ResourceMgr::GetInstance().Recycle(toast); })};
}
