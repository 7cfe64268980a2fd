// What a locked department costs, and what it brings.
#pragma once

#include "ui/UIBase.h"

class UIUnlockDepartment : public UIBase
{
};
