/*
 * Rolls for a death figure after each successful cure and answers whether one may come or kill.
 * Init subscribes to the cure event; its handler leads to TryToCreateDeath, where unlocking, head
 * count, cool-down and chance must all agree. The cool-down lives in the current hospital's data,
 * started by SetLastDeathTime.
 */
#include "visitors/death/DeathMgr.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "data/GlobalConfig.h"
#include "hospital/player/PlayerMgr.h"
#include "patients/Patient.h"
#include "roles/RoleMgr.h"
#include "visitors/Visitor.h"
#include "visitors/death/Death.h"

static const Config::GlobalConfig& rules = Config::GlobalConfig::getInstace();

void DeathMgr::Init()
{
    EventBus::Register(GameEvent::CurePatient, this, &DeathMgr::OnCurePatient);
}

void DeathMgr::OnCurePatient(const Payload& payload)
{
    if (payload.Get(1, CureResultType::Failed) == CureResultType::Success)
        TryToCreateDeath();
}

void DeathMgr::TryToCreateDeath()
{
    // Cheap refusals come first, so the dice are rolled only when a new figure is allowed.
    if (IsCanCreateDeath() && !IsMaxDeathCount() && !IsInLastDeathCdTime() && CSUtils::RandomInt(0, 100) < GetCurrentDeathRate())
        RoleMgr::GetInstance().CreateDeath();
}

bool DeathMgr::IsCanCreateDeath() const
{
    return Visitor::IsHospitalRipe(rules.Unlock_death_department, rules.Unlock_death_cure);
}

bool DeathMgr::IsMaxDeathCount() const
{
    return RoleMgr::GetInstance().GetDeathCount() >= rules.Death_limit;
}

// Integer division makes the rate climb in steps: with a Death_standard_mount of 10, 19 patients
// add Death_each_rate once and 20 add it twice.
int DeathMgr::GetCurrentDeathRate() const
{
    return rules.Death_rate + rules.Death_each_rate * (RoleMgr::GetInstance().PatientCount() / rules.Death_standard_mount);
}

bool DeathMgr::IsInLastDeathCdTime() const
{
    return Visitor::IsCoolingDown(PlayerMgr::GetInstance().CurrentHospitalData().LastDeathTime);
}

void DeathMgr::SetLastDeathTime()
{
    Visitor::StartCoolDown(PlayerMgr::GetInstance().CurrentHospitalData().LastDeathTime, rules.Death_time);
}

bool DeathMgr::IsDeathCanContinueToKill(const Death& death)
{
    return death.GetDeathData().CanKillCount > 0;
}

bool DeathMgr::IsInLastKillPatientCdTime(const Death& death)
{
    return Visitor::IsCoolingDown(death.GetDeathData().LastKillTime);
}
