#include "ui/ButtonCtrl.h"

#include "core/GameEvent.h"
#include "engine/time/Clock.h"
#include "engine/ui/Widgets.h"

bool ButtonCtrl::TryClick()
{
    if (Clock::GameTime() - lastClick < clickSpacing)
        return false;
    lastClick = Clock::GameTime();
    return true;
}

Button* ButtonCtrl::RegistBtnAndClick(
    SceneObject* root, const std::string& path, UIBase::Click onClick, UIBase* page, bool, bool, bool)
{
    if (!root)
        return nullptr;
    SceneObject* const target = path.find_first_not_of(" \t\n") == path.npos ? root : root->Find(path);
    if (!target)
    {
        Errors::Warn("no button at " + path + " below " + root->Name());
        return nullptr;
    }
    Button* const button = target->Get<Button>();
    if (!button)
        return nullptr;
    if (page)
        page->AddToWidgetsDict(*target);
    button->SetOnClick(
        [this, page, onClick = std::move(onClick), name = target->Name()]
        {
            if (!TryClick() || (page && page->IsPlayViewAni()))
                return;
            onClick(name);
            Send<UIEvent::ClickBtn>(name);
        });
    return button;
}
