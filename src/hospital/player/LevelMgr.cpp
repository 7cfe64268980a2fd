/*
 * Reads the level table within the bounds that InitMaxLevel sets; before that call m_maxLevel is 0
 * and each lookup gives null, which becomes 0 experience or an empty reward.
 */
#include "hospital/player/LevelMgr.h"

const Config::LevelCell* LevelMgr::GetLevelConfigCell(int level) const
{
    return level >= 1 && level <= m_maxLevel ? Config::LevelConfig::getInstace().getCell(level) : nullptr;
}

int64_t LevelMgr::GetLevelUpExp(int level) const
{
    const Config::LevelCell* const row = level >= 2 ? GetLevelConfigCell(level) : nullptr;
    return row ? row->exp : 0;
}

Reward LevelMgr::GetReward(int level) const
{
    const Config::LevelCell* const row = GetLevelConfigCell(level);
    // The row holds its gold as a number of cures: 5 at an average pay of 40 make 200.
    return row ? Reward{ItemMgr::GoldOfCures(row->money), row->diamond, row->item} : Reward();
}

void LevelMgr::ClaimLevelUpReward(int level)
{
    const Reward reward = GetReward(level);
    ItemMgr::GiveRewards(reward.gold, reward.diamonds, reward.item);
}
