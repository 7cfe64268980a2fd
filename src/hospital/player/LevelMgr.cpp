#include "hospital/player/LevelMgr.h"

#include "core/CSUtils.h"
#include "engine/time/Timers.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/player/ItemMgr.h"
#include "hospital/player/PlayerMgr.h"

const Config::LevelCell* LevelMgr::GetLevelConfigCell(int level) const
{
    return level >= 1 && level <= m_maxLevel ? Config::LevelConfig::getInstace().getCell(level) : nullptr;
}

int64_t LevelMgr::GetLevelUpExp(int level) const
{
    const Config::LevelCell* const row = level >= 2 ? GetLevelConfigCell(level) : nullptr;
    return row ? row->exp : 0;
}

void LevelMgr::ClaimLevelUpReward(int level)
{
    const Config::LevelCell* const row = GetLevelConfigCell(level);
    if (!row)
        return;
    float delay = 0;
    // The player may close the page meanwhile: the rest comes all the same.
    const auto later = [&delay](Timers::Call call) { Timers::After(delay, Owner::Process(), std::move(call)); };
    if (row->money >= 1)
    {
        const int pay = DepartmentMgr::GetInstance().GetAllUnlockDepartsAverageCurePayMoney();
        const int gold = CSUtils::Saturated(int64_t(pay) * row->money);
        PlayerMgr::GetInstance().AddGold(gold);
        ItemMgr::ShowReward("h_item_01", gold);
        delay = 1;
    }
    if (row->diamond >= 1)
    {
        PlayerMgr::GetInstance().AddDiamond(row->diamond);
        later([row] { ItemMgr::ShowReward("h_item_02", row->diamond); });
        delay += 1;
    }
    if (row->item >= 1)
        later([row] { ItemMgr::GetInstance().GetItemToUserData(row->item); });
}
