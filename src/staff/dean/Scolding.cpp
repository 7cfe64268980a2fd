/*
 * Sends an idle nurse to the dean's desk to apologise, one at a time. StaffScoldedMgr holds the
 * nurse summoned from the start of the walk until the state is left, and the events sent here
 * bring the dean to his desk, let him shout and announce the end.
 */
#include "staff/dean/Scolding.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "staff/dean/Dean.h"

constexpr float ApologySeconds = 10;

void StaffScoldedMgr::SetDean(Dean& dean)
{
    m_dean = dean;
}

bool StaffScoldedMgr::IsStaffCanScolded() const
{
    return m_dean && !staff && m_dean->IsCanStaffScolded();
}

void StaffScoldedMgr::AddScoldedStaff(Nurse& nurse)
{
    // Set before the event goes out, since the dean's states ask IsScoldedIng once it has called
    // him.
    staff = nurse;
    Send<GameEvent::StartStaffScolded>();
}

void StaffScoldedMgr::StaffScoldedFinish(const Nurse& nurse)
{
    // A nurse turned away in Enter still passes through Exit; without this check she would end the
    // scolding of the colleague who was quicker.
    if (staff != &nurse)
        return;
    staff = nullptr;
    Send<GameEvent::StaffScoldedFinish>();
}

void Staff_Scolded_State::Enter()
{
    StateBase::Enter();
    StaffScoldedMgr& scolding = StaffScoldedMgr::GetInstance();
    if (!scolding.IsStaffCanScolded()) // a colleague was quicker
        return ai.ChangeThink();
    scolding.AddScoldedStaff(ai.GetNurse());
    ai.WalkTo(GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(SceneEventType::StaffScolded),
        Later([this] { StartScolded(); }));
}

void Staff_Scolded_State::StartScolded()
{
    ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Daoqian);
    After(ApologySeconds, [this] { ai.ChangeThink(); });
    RoleTitleMgr::GetInstance().AddStateTitle(
        ai.GetNurse(), AddStateType::AddHappy, CSUtils::RandomInt(30, 100), 0, ApologySeconds);
    Send<GameEvent::DeanCanCurseStaff>();
}

void Staff_Scolded_State::Exit()
{
    StateBase::Exit();
    StaffScoldedMgr::GetInstance().StaffScoldedFinish(ai.GetNurse());
    RoleTitleMgr::GetInstance().RemoveTalkEvent(ai.GetNurse());
}
