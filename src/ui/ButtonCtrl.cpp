/*
 * Turns presses into clicks on behalf of the pages. Both Regist methods look up the button with
 * Find and replace its handler. A press must first get past TryClick, whose clock is shared by all
 * buttons, and its page must be open and at rest. Press then plays the sound, notes the click for
 * Crashlytics and runs the callback, either at once or when the bounce has ended.
 */
#include "ui/ButtonCtrl.h"

#include "core/GameEvent.h"
#include "core/GameTool.h"
#include "core/SoundMgr.h"
#include "engine/time/Clock.h"
#include "engine/ui/Widgets.h"
#include "services/CrashlyticsMgr.h"

namespace
{
void PlayClick()
{
    if (SoundMgr* sounds = SoundMgr::Inst())
        sounds->PlaySound(SoundName::button);
}
bool IsOpenAndStill(const UIBase& page)
{
    return page.IsOpen() && !page.IsPlayViewAni();
}
} // namespace

// All that a click needs later, when the bounce is over. The target is a Ref that is tested before
// use, but the page is a plain pointer and must outlive the button's handler.
struct ButtonCtrl::Registration
{
    UIBase::Click onClick;
    Ref<SceneObject> target;
    std::string root;
    UIBase* page;
    bool isScaleAnim, sync, enableSound;

    bool IsTaken() const { return target && (!page || IsOpenAndStill(*page)); }
    void Run() const
    {
        const std::string name = target->Name(); // the button may not outlive its own click
        try
        {
            onClick(name);
        }
        catch (const std::exception& error)
        {
            // A callback that throws is logged with button and root, and ClickBtn is then not
            // sent. Only exceptions derived from std::exception stop here.
            return CrashlyticsMgr::GetInstance().LogException(error, "click on " + name + " | " + root + " | ");
        }
        Send<UIEvent::ClickBtn>(name);
    }
};

// A refused press does not restart the interval: after a click at 5.00 one at 5.05 is refused, and
// one at 5.12 counts.
bool ButtonCtrl::TryClick()
{
    const double now = Clock::GameTime();
    if (now - lastClick < clickSpacing)
        return false;
    lastClick = now;
    return true;
}

Button* ButtonCtrl::Find(SceneObject* root, const std::string& path, UIBase* page)
{
    if (!root)
        return nullptr;
    // A path that is empty or only blanks means the root itself.
    SceneObject* const target = path.find_first_not_of(" \t\r\n") == path.npos ? root : root->Find(path);
    if (!target)
    {
        Errors::Warn("no button at " + path + " below " + root->Name());
        return nullptr;
    }
    Button* const button = target->Get<Button>();
    // An object without a Button yields null with no warning, and is not entered in the page's
    // widgets.
    if (button && page)
        page->AddToWidgetsDict(*target);
    return button;
}

Button* ButtonCtrl::RegistBtnAndClick(SceneObject* root, const std::string& path, UIBase::Click onClick, UIBase* page,
    bool isScaleAnim, bool sync, bool enableSound)
{
    Button* const button = Find(root, path, page);
    if (!button)
        return nullptr;
    const auto click = std::make_shared<Registration>(
        Registration{std::move(onClick), button->Object(), root->Name(), page, isScaleAnim, sync, enableSound});
    // The handler holds the registration, and the bounce keeps only a weak pointer. Replacing the
    // handler therefore lets a pending click expire.
    button->SetOnClick([this, click] { Press(click); });
    return button;
}

Button* ButtonCtrl::RegistViewBtnAndClick(SceneObject* root, const std::string& path, UIBase::Click onClick, UIBase& page)
{
    Button* const button = Find(root, path, &page);
    if (!button)
        return nullptr;
    button->SetOnClick(
        [this, button, &page, onClick = std::move(onClick)]
        {
            // TryClick comes first, so even a press on a page that is still moving uses up the
            // interval.
            if (!TryClick() || !IsOpenAndStill(page))
                return;
            PlayClick();
            onClick(button->Object().Name());
        });
    return button;
}

void ButtonCtrl::Press(const std::shared_ptr<Registration>& click)
{
    if (!TryClick() || !click->IsTaken())
        return;
    if (click->enableSound)
        PlayClick();
    CrashlyticsMgr::GetInstance().ClickButton(click->target->Name() + " " + (click->page ? click->page->GetPageName() : ""));
    // With a bounce and no sync nothing runs yet; the callback waits for the end of the animation.
    // With sync it runs here, and the bounce is only for show.
    if (!click->isScaleAnim || click->sync)
        click->Run();
    // The callback may just have destroyed the button, so the target is tested again before it is
    // animated.
    if (!click->isScaleAnim || !click->target)
        return;
    // Asked again at the end, or a double tap pays twice. A button that has got another meaning by then forgets this click.
    UI::Util::UGUIUtil::BtnScaleAnim(*click->target, 1.1f, 0.95f,
        [late = std::weak_ptr(click)]
        {
            const auto click = late.lock();
            if (click && !click->sync && click->IsTaken())
                click->Run();
        });
}
