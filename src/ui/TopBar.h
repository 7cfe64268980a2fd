// The one page that rides on top of whichever other page asks for it. What it shows is the game's business.
#pragma once

#include "ui/UIBase.h"

class TopBar : public UIBase
{
public:
    static constexpr const char* PageName = "UIMoneyGroup";

    virtual bool AttachToPage(const std::string& pageName) = 0; // false when there is no such page, or it does not want the bar
    virtual void DetachFromPage(const std::string& pageName) = 0;
};
