// What the clock on the wall does: a new day begins, the game is saved, and time away has its price and its pay.

#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "data/GlobalConfig.h"
#include "hospital/player/ItemMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "hud/UIMainMenu.h"
#include "hud/UnaskedPages.h"
#include "progression/missions/MissionsMgr.h"
#include "tutorial/GuideMgr.h"

namespace
{
constexpr int TicksPerSave = 12; // a minute

// Whole steps of so many minutes. Whoever was never away before comes from the year 1, which no int could hold.
int StepsIn(float minutes, int each)
{
    return int(std::clamp(minutes / float(each), -1e6f, 1e6f));
}
} // namespace

void UIMainMenu::StartFiveSecondTimer()
{
    m_today = Calendar::Midnight(Clock::Now());
    Timers::Every(5, Owner(gameObject), [this] { OnFiveSecondTimer(m_fiveSecondTicks++); });
}

void UIMainMenu::OnFiveSecondTimer(int tick)
{
    UpdateCrossDaySignInTips();
    NoticeSleep();
    UpdateAutoSaveUserData(tick);
}

void UIMainMenu::UpdateCrossDaySignInTips()
{
    const Ticks today = Calendar::Midnight(Clock::Now());
    if (std::exchange(m_today, today) == today)
        return;
    MissionsMgr::GetInstance().CheckToResetMissionData();
    MissionsMgr::GetInstance().UpdateUncontinuableMissions();
    PlayerMgr::GetInstance().ResetStarAndDebufCount();
    Send<GameEvent::UpdateRedDotState>();
}

void UIMainMenu::UpdateAutoSaveUserData(int tick)
{
    if ((tick + 1) % TicksPerSave == 0)
        PlayerMgr::GetInstance().SaveData();
}

// Whoever closed the lid with the game in front was away, too.
void UIMainMenu::NoticeSleep()
{
    PlayerMgr& player = PlayerMgr::GetInstance();
    player.HasSlept() ? HandleOfflineEffect() : player.StampPresence();
}

void UIMainMenu::OnApplicationFocus(const Payload&)
{
    Send<GameEvent::UpdateRedDotState>();
    HandleOfflineEffect();
}

void UIMainMenu::HandleOfflineEffect()
{
    const Ticks last = PlayerMgr::GetInstance().EndAbsence(), now = Clock::Now();
    const auto minutes = float(double(now - last) / TicksPerSecond / 60); // so that full minutes come out full
    HandleOfflineReward(minutes);
    HandleOfflineDecreseHappyRate(minutes);
    HandleOfflineDecreseCleanRate(minutes);
    if (!CSUtils::IsInSameDay(last, now))
        PlayerMgr::GetInstance().ResetStarAndDebufCount();
}

void UIMainMenu::HandleOfflineReward(float minutes)
{
    if (GuideMgr::GetInstance().IsGuide() || minutes < GameDefine::MinOfflineRewardTime)
        return;
    const int units = int(std::min(minutes, float(GameDefine::MaxOfflineRewardTime))) / GameDefine::OfflineUnitTime;
    UnaskedPages::GetInstance().AddTimeAway(ItemMgr::GoldOfCures(units));
}

// A clock that was set back costs praise, but no hygiene.
void UIMainMenu::HandleOfflineDecreseHappyRate(float minutes)
{
    const auto& rules = Config::GlobalConfig::getInstace();
    const int loss = std::abs(rules.Comment_reduce_offlinemount * StepsIn(minutes, rules.Comment_reduce_offlinetime));
    if (loss >= 1)
        PlayerMgr::GetInstance().MinusHappy(loss, rules.Comment_reduce_offlinelimit);
}

void UIMainMenu::HandleOfflineDecreseCleanRate(float minutes)
{
    const auto& rules = Config::GlobalConfig::getInstace();
    const int loss = std::abs(rules.Hygienism_reduce_offlinemount) * StepsIn(minutes, rules.Hygienism_reduce_offlinetime);
    if (loss >= 1)
        PlayerMgr::GetInstance().MinusClean(loss, rules.Hygienism_reduce_offlinelimit);
}
