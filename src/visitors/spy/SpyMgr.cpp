/*
 * Rolls for a spy after each successful cure. The handler set up by Init leads to TryToCreateSpy,
 * which wants the hospital ripe, room under the limit, no cool-down and a lucky draw.
 * SetLastSpyTime starts that cool-down in the current hospital's data.
 */
#include "visitors/spy/SpyMgr.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "data/GlobalConfig.h"
#include "hospital/player/PlayerMgr.h"
#include "patients/Patient.h"
#include "roles/RoleMgr.h"
#include "visitors/Visitor.h"

static const Config::GlobalConfig& rules = Config::GlobalConfig::getInstace();

void SpyMgr::Init()
{
    EventBus::Register(GameEvent::CurePatient, this, &SpyMgr::OnCurePatient);
}

void SpyMgr::OnCurePatient(const Payload& payload)
{
    if (payload.Get(1, CureResultType::Failed) == CureResultType::Success)
        TryToCreateSpy();
}

void SpyMgr::TryToCreateSpy()
{
    if (IsCanCreateSpy() && !IsMaxSpyCount() && !IsInLastSpyCdTime() && CSUtils::RandomInt(0, 100) < GetCurrentSpyRate())
        RoleMgr::GetInstance().CreateSpy();
}

bool SpyMgr::IsCanCreateSpy() const
{
    return Visitor::IsHospitalRipe(rules.Unlock_spy_department, rules.Unlock_spy_cure);
}

bool SpyMgr::IsMaxSpyCount() const
{
    return RoleMgr::GetInstance().GetSpyCount() >= rules.Spy_limit;
}

// Happiness and cleanliness each raise the rate in whole steps, and a score below its base adds
// nothing. With a base of 60 and a Spy_standard_mount of 10, a score of 7550 gives 75 - 60 = 15,
// so one Spy_each_rate.
int SpyMgr::GetCurrentSpyRate() const
{
    const auto above = [](int score, int base)
    { return rules.Spy_each_rate * (std::max(score / 100 - base, 0) / rules.Spy_standard_mount); };
    const PlayerData& player = PlayerMgr::GetInstance().GetData();
    return rules.Spy_rate + above(player.happy, rules.Spy_comment_baserate) + above(player.clean, rules.Spy_clean_baserate);
}

bool SpyMgr::IsInLastSpyCdTime() const
{
    return Visitor::IsCoolingDown(PlayerMgr::GetInstance().CurrentHospitalData().LastSpyTime);
}

void SpyMgr::SetLastSpyTime()
{
    Visitor::StartCoolDown(PlayerMgr::GetInstance().CurrentHospitalData().LastSpyTime, rules.Spy_time);
}
