// The buttons around the hospital, open all day.
#pragma once

#include "ui/UIBase.h"

class UIMainMenu : public UIBase
{
};
