// The bar of gold, diamonds and scores along the top of the screen, lent to the page that wants it.
#pragma once

#include "ui/UIBase.h"

class UIMoneyGroup : public UIBase
{
public:
    void AttachToPage(const std::string&) {}
    void DetachFromPage(const std::string&) {}
};
