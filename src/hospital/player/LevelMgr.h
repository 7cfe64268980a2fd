// The player's levels: what the next one takes, and what a level pays.
#pragma once

#include "core/Singleton.h"
#include "data/LevelConfig.h"
#include "hospital/player/ItemMgr.h"

class LevelMgr : public Singleton<LevelMgr>
{
public:
    void Init() override { InitMaxLevel(); }
    void InitMaxLevel() { m_maxLevel = Config::LevelConfig::getInstace().GetRowNum(); }
    int GetMaxLevel() const { return m_maxLevel; }
    const Config::LevelCell* GetLevelConfigCell(int level) const;
    int64_t GetLevelUpExp(int level) const; // from the level before; 0 for the first and beyond the last
    Reward GetReward(int level) const;      // what it pays now
    void ClaimLevelUpReward(int level);

private:
    int m_maxLevel = 0;
};
