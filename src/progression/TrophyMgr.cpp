/*
 * Adds to the player's count for a trophy, provided the trophy table has one with this type and
 * subType.
 */
#include "progression/TrophyMgr.h"

#include "core/CSUtils.h"
#include "data/TrophyConfig.h"
#include "hospital/PlayerMgr.h"

void TrophyMgr::AddTrophyCount(int type, int subType, int count)
{
    const auto counts = [&](const auto& entry) { return entry.second.logic == type && entry.second.type == subType; };
    if (count <= 0 || std::ranges::none_of(Config::TrophyConfig::getInstace().AllData, counts))
        return;
    // Both numbers make up the key: type 3 with subType 7 is counted under "3_7".
    TrophyData& trophy = PlayerMgr::GetInstance().GetTrophyItem(std::to_string(type) + "_" + std::to_string(subType));
    trophy.count = CSUtils::AddSaturated(trophy.count, count);
}
