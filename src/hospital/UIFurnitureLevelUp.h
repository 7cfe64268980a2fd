// What a department offers: furniture and staff to buy and to improve.
#pragma once

#include "ui/UIBase.h"

class UIFurnitureLevelUp : public UIBase
{
};
