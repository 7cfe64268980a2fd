#include "hospital/player/LevelMgr.h"

#include "hospital/player/ItemMgr.h"

const Config::LevelCell* LevelMgr::GetLevelConfigCell(int level) const
{
    return level >= 1 && level <= m_maxLevel ? Config::LevelConfig::getInstace().getCell(level) : nullptr;
}

int64_t LevelMgr::GetLevelUpExp(int level) const
{
    const Config::LevelCell* const row = level >= 2 ? GetLevelConfigCell(level) : nullptr;
    return row ? row->exp : 0;
}

int LevelMgr::GetRewardGold(const Config::LevelCell& row)
{
    return ItemMgr::GoldOfCures(row.money);
}

void LevelMgr::ClaimLevelUpReward(int level)
{
    if (const Config::LevelCell* const row = GetLevelConfigCell(level))
        ItemMgr::GiveRewards(GetRewardGold(*row), row->diamond, row->item);
}
