#include "progression/trophies/TrophyMgr.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "data/StaffConfig.h"
#include "data/TrophyConfig.h"
#include "hospital/player/PlayerMgr.h"

void TrophyMgr::Init()
{
    EventBus::Register(GameEvent::GoldChanged, this, &TrophyMgr::OnGoldChanged);
    EventBus::Register(GameEvent::DepartmentUpdate, this, &TrophyMgr::OnDepartmentUpdate);
    EventBus::Register(GameEvent::RecruitRole, this, &TrophyMgr::OnRecruitRole);
}

void TrophyMgr::CountBoth(TrophyType type, DepartmentType department)
{
    AddTrophyCount(int(type), int(DepartmentType::All), 1);
    AddTrophyCount(int(type), int(department), 1);
}

void TrophyMgr::OnGoldChanged(const Payload& payload)
{
    AddTrophyCount(int(TrophyType::GoldMoney), int(DepartmentType::All), payload.Get(0, 0));
}

void TrophyMgr::OnDepartmentUpdate(const Payload& payload)
{
    CountBoth(
        payload.Get(2, 0) == 1 ? TrophyType::UnlockFurniture : TrophyType::UpgradeFurniture, DepartmentType(payload.Get(0, 0)));
}

void TrophyMgr::OnRecruitRole(const Payload& payload)
{
    const auto* staff = Config::StaffConfig::getInstace().getCell(payload.Get(0, -1));
    if (staff && staff->roletype == int(RoleType::Nurse))
        CountBoth(TrophyType::EmployNurse, DepartmentType(payload.Get(1, 0)));
}

void TrophyMgr::AddTrophyCount(int type, int subType, int count)
{
    const auto counts = [&](const auto& entry) { return entry.second.logic == type && entry.second.type == subType; };
    if (count <= 0 || std::ranges::none_of(Config::TrophyConfig::getInstace().AllData, counts))
        return;
    TrophyData& trophy = PlayerMgr::GetInstance().GetTrophyItem(std::to_string(type) + "_" + std::to_string(subType));
    trophy.count = CSUtils::AddSaturated(trophy.count, count);
}
