#include "progression/collection/IllustrateMgr.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/RedDotMgr.h"

IllustrateData& IllustrateMgr::GetIllustrateData()
{
    auto& data = PlayerMgr::GetInstance().GetData().IllustrateData;
    return data ? *data : data.emplace();
}

bool IllustrateMgr::IsHaveIllustrate(int configID)
{
    const std::vector<int>& known = GetIllustrateData().IllustrateHashSet;
    return std::ranges::find(known, configID) != known.end();
}
bool IllustrateMgr::IsHaveIllustrate(const std::string& configID)
{
    return IsHaveIllustrate(CSUtils::Str2Int(configID));
}

void IllustrateMgr::AddIllustrate(int configID)
{
    if (IsHaveIllustrate(configID))
        return;
    _newConfigIdList.push_back(configID);
    GetIllustrateData().IllustrateHashSet.push_back(configID);
    Send<GameEvent::UpdateRedDotState>(RedDotType::Illustrate, configID);
}
void IllustrateMgr::AddIllustrate(const std::string& configID)
{
    AddIllustrate(CSUtils::Str2Int(configID));
}
