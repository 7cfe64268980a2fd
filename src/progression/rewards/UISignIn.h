// The page of daily presents, one for each day on which the game is played. So far it has nothing to give.
#pragma once

#include "ui/UIBase.h"

class UISignIn : public UIBase
{
public:
    static bool IsSameDay(); // today's present has been taken
};
