// All buttons of all pages: how a press becomes a click, and what every click does.
#pragma once

#include "ui/UIBase.h"

class ButtonCtrl
{
public:
    static ButtonCtrl& GetInstance()
    {
        static ButtonCtrl instance;
        return instance;
    }
    bool TryClick(); // one click in a tenth of a second, whatever was pressed

    // The button at the path, or the root's own for an empty one; none, with a warning, where there is no such object. Replaces
    // what the button did before. With the bounce the click counts when that has ended, unless "sync" is set.
    Button* RegistBtnAndClick(SceneObject* root, const std::string& path, UIBase::Click onClick, UIBase* page = nullptr,
        bool isScaleAnim = true, bool sync = false, bool enableSound = true);
    // The same without a bounce, and nobody else is told of the click.
    Button* RegistViewBtnAndClick(SceneObject* root, const std::string& path, UIBase::Click onClick, UIBase& page);

private:
    struct Registration;
    static Button* Find(SceneObject* root, const std::string& path, UIBase* page);
    void Press(const std::shared_ptr<Registration>& click);

    double lastClick = 0;
    static constexpr double clickSpacing = 0.1; // seconds of play
};
