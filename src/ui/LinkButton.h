// An underlined text that can be pressed. No page of the game has one. For page files: on an object with a child "Text" and
// perhaps a button "Icon".
#pragma once

#include "engine/ui/Widgets.h"

class LinkButton : public Component
{
public:
    void SetButtonCallback(std::function<void()> callback) { _btnCb = std::move(callback); }
    void Underline(); // in the next frame, when the text has its length; again after it has changed
    void OnFirstFrame() override;

private:
    void SizeUnderline();
    Ref<Label> linkText, underline;
    std::function<void()> _btnCb;
};
