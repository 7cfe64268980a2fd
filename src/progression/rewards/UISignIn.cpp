#include "progression/rewards/UISignIn.h"

#include "hospital/player/PlayerMgr.h"
#include "ui/UIManager.h"

static const NamedPage<UISignIn> page;

bool UISignIn::IsSameDay()
{
    return PlayerMgr::GetInstance().GetData().signInTimeDay == Calendar::DateOf(Clock::Now()).day; // 0: never
}
