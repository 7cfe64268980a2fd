// An underlined text that can be pressed. For page files: on an object with a child "Text" and perhaps a button "Icon".
#pragma once

#include "engine/ui/Widgets.h"

class LinkButton : public Component
{
public:
    void SetButtonCallback(std::function<void()> callback) { _btnCb = std::move(callback); }
    void OnFirstFrame() override;

private:
    void Underline();
    Ref<Label> linkText, underline;
    std::function<void()> _btnCb;
};
