/*
 * Shows notices and keeps track of those still on screen. CreatePromptText forgets finished
 * entries, drops the one with the same text, pushes the others up or drops them, and then starts
 * the new one's sequence. An object goes back to ResourceMgr by one of two ways: through Drop when
 * it is cut short, or when its sequence completes.
 */
#include "ui/PromptText.h"

#include "core/GameTool.h"
#include "core/LanguageMgr.h"
#include "core/ResourceMgr.h"
#include "engine/ui/Widgets.h"
#include "ui/UIManager.h"

using Game::GameTool;

void PromptText::Toast::Drop()
{
    life.Stop();
    ResourceMgr::GetInstance().Recycle(object.Get());
}

void PromptText::CreatePromptText(const std::string& text)
{
    constexpr float ColorTime = 0.1f, Rise = 150, LastRise = 100;
    constexpr float HighestStart = 550; // from the top edge: ends its rise right below the top bar
    constexpr float SheetStart = 1020;  // from the bottom edge: rests between the shop and what was bought
    constexpr float LineHeight = 110;
    PromptText& toasts = GetInstance();
    // These have already been recycled by their own sequence, so they are only forgotten here;
    // Drop would give the object back a second time.
    std::erase_if(toasts.shown, [](const auto& entry) { return !entry.second.life.IsRunning(); });
    if (auto same = toasts.shown.extract(text))
        same.mapped().Drop();
    SceneObject* const toast = ResourceMgr::GetInstance().LoadPrefabFromRes(PagePath::UiPage + std::string("UITipText"));
    Label* const label = toast ? toast->GetBelow<Label>() : nullptr;
    if (!label)
        return;
    PlaceInLayer(*toast, PageType::TextTips);
    // Positions count from the middle of the layer: at a height of 1920, edge is 960, highest is
    // 410 and the sheet start is 60.
    const float edge = toast->Get<UiRect>()->Size().y / 2, highest = edge - HighestStart;
    const float start = toasts.place == Place::AboveSheet ? SheetStart - edge : toasts.place == Place::BelowTopBar ? highest : 0;
    for (auto entry = toasts.shown.begin(); entry != toasts.shown.end();)
    {
        Toast& older = entry->second;
        older.lift += LineHeight;
        // With highest at 410, one that started at 0 survives lifts of 110, 220 and 330 and is
        // dropped at 440.
        if (toasts.place != Place::Middle || older.start + older.lift > highest)
        {
            older.Drop();
            entry = toasts.shown.erase(entry);
            continue;
        }
        // The lift moves the label inside the toast while the sequence moves the toast itself, so
        // the two tweens do not fight over one position.
        Tweens::LocalMoveTo(older.object->GetBelow<Label>()->Object(), Tweens::Axis::Y, older.lift, 0.15f);
        ++entry;
    }
    label->Object().SetLocalPosition(Vec3(0));
    TextExtension::SetText(label, text);
    label->SetAlpha(0);
    toast->SetLocalPosition({0, start, 0});

    Sequence life{Owner(toast)};
    life.Then(GameTool::PlayImgFadeAnimation(*label, 1, ColorTime, Ease::Linear));
    life.Then(Tweens::LocalMoveTo(*toast, Tweens::Axis::Y, start + Rise, 1).SetEase(Ease::OutSine));
    life.Wait(1);
    life.Then(Tweens::LocalMoveTo(*toast, Tweens::Axis::Y, start + Rise + LastRise, 0.5f).SetEase(Ease::InSine));
    life.Then(GameTool::PlayImgFadeAnimation(*label, 0, ColorTime, Ease::Linear));
    toasts.shown[text] = {toast, life.Start().OnComplete([toast] { ResourceMgr::GetInstance().Recycle(toast); }), start};
}
