/*
 * Carries a state's orders to the character's walker, animator and seat, and owns the machine that
 * its states live in. Init has to come first, since the methods work through m_role and rootState.
 * WalkTo starts the walk before it sets the gait, and the arrival comes back later through a
 * callback.
 */
#include "roles/RoleAI.h"

#include "core/SoundMgr.h"
#include "roles/RoleAnimator.h"
#include "roles/RoleNavMeshAgent.h"
#include "roles/idle/ChatMgr.h"
#include "roles/idle/Elbowroom.h"
#include "roles/idle/ShortStates.h"
#include "roles/points/RoleEventBehaviour.h"

void RoleAI::Init(RoleBase& role)
{
    m_role = &role;
    if (rootState)
        rootState->Retire();
    // The machine kept here from the life before is destroyed by this assignment, so a retired one
    // lasts until the following Init.
    retiredState = std::exchange(rootState, std::make_unique<FSMState>());
    rootState->LifetimeObject = Object();
}

void RoleAI::PlayDeathSound()
{
    SoundMgr::Play(m_role->GetRoleData()->GetRoleSex() == RoleSex::Woman ? SoundName::death_woman : SoundName::death_man);
}

void RoleAI::ChangeScary(RoleBase& ghost)
{
    if (!rootState->IsHaveState(TypeName<Role_ScareState>()))
        return;
    // The ghost is handed over before the change, so the state already knows it when it is
    // entered.
    rootState->GetState<Role_ScareState>()->SetGhost(ghost);
    rootState->ChangeState<Role_ScareState>();
}

void RoleAI::Move(Vec3 pos, Vec3 orientation, Callback<bool> finish, bool isTurn, float arriveDistance)
{
    m_role->GetNavMeshAgent()->Move(pos, orientation, std::move(finish), isTurn, arriveDistance, -1);
}

// Turns the walker's yes or no into a call on yes alone. It is bound to the walker's life, not to
// the object, which may become somebody else.
static Callback<bool> IfThere(const RoleBase& walker, Callback<> arrived)
{
    return Owned(walker.Life(),
        [arrived = std::move(arrived)](bool isThere)
        {
            if (isThere)
                arrived();
        });
}

void RoleAI::WalkTo(const Ref<RoleEventBehaviour>& point, Callback<> arrived, RoleAnimatorState gait)
{
    Move(point->Pos(), point->Orientation(), IfThere(*m_role, std::move(arrived)));
    SetRoleAnimatorState(gait);
}

void RoleAI::WalkTo(Vec3 place, Vec3 facing, Callback<> arrived, bool isTurn, float arriveDistance)
{
    Move(place, facing, IfThere(*m_role, std::move(arrived)), isTurn, arriveDistance);
    SetRoleAnimatorState(RoleAnimatorState::Ani_Move);
}

void RoleAI::MoveDistanceFinish(Vec3 pos, Vec3 orientation, Callback<bool> finish, float distance)
{
    m_role->GetNavMeshAgent()->Move(pos, orientation, std::move(finish), false, -1, distance);
}

void RoleAI::StopMove()
{
    m_role->GetNavMeshAgent()->StopMove();
}

void RoleAI::StandStill(Callback<> then)
{
    StopMove();
    const RoleEventBehaviour* const seat = Elbowroom::SeatOf(*m_role);
    // Without a seat "then" runs before this method returns; with one it waits for the hop to end.
    if (!seat)
        return then();
    SetRoleAnimatorState(RoleAnimatorState::Ani_Idle);
    m_role->HopTo(Elbowroom::Before(*seat, *m_role));
    Timers::After(RoleBase::HopSeconds, m_role->Life(), std::move(then));
}

void RoleAI::SetRoleAnimatorState(RoleAnimatorState state, Callback<> onDone)
{
    m_role->GetAnimator()->SetStage(state, std::move(onDone));
}

bool RoleAI::IsCanStartChat() const
{
    return ChatMgr::IsCanStartChat(m_role, m_role->GetRoleData()->ChatRole.Get());
}
