/*
 * Lets the dean walk up to a colleague and quarrel. Entering asks ChatMgr for somebody and stores
 * the answer as ChatRole, which the steps then share: the walk leads to the quarrel or straight to
 * the exit, and the quarrel to the exit. However it ends, the outer Exit releases the dean from
 * ChatMgr.
 */
#include "staff/dean/Quarrel.h"

#include "core/GameEvent.h"
#include "roles/idle/ChatMgr.h"
#include "roles/idle/ChatStates.h"

class Dean_FindStaffScolded_MovingState : public Role_MovingChatState
{
public:
    using Role_MovingChatState::Role_MovingChatState;

protected:
    void ChangeFindRoleChat() override;
    void ChangeChating() override;
};

class Dean_FindStaffScolded_ChatingState : public IdleState
{
public:
    using Pastime::Pastime;
    void Enter() override;
    // Also hides the anger when the quarrel is cut short before ChatFinish.
    void Exit() override { Role().HideEffectAngry(); }

private:
    void ChatFinish();
};

class Dean_FindStaffScolded_ExitState : public ExitStep
{
    using ExitStep::ExitStep;
};

Dean_FindStaffScolded_State::Dean_FindStaffScolded_State(RoleAI& ai) : Activity(ai)
{
    AddSteps<Dean_FindStaffScolded_MovingState, Dean_FindStaffScolded_ChatingState, Dean_FindStaffScolded_ExitState>();
}

void Dean_FindStaffScolded_State::Enter()
{
    StateBase::Enter();
    Listen(GameEvent::ChatRoleQuit, &Dean_FindStaffScolded_State::ChatRoleQuit);
    RoleBase* const idler = ChatMgr::GetInstance().GetChatStaff(ai.GetRole());
    if (!idler)
        return ai.ChangeThink();
    // The steps work on ChatRole, so it must be set before the first of them starts.
    ai.GetRole().GetRoleData()->ChatRole = idler;
    steps.ChangeState<Dean_FindStaffScolded_MovingState>();
}

void Dean_FindStaffScolded_MovingState::ChangeFindRoleChat()
{
    ChangeState<Dean_FindStaffScolded_ExitState>();
}

void Dean_FindStaffScolded_MovingState::ChangeChating()
{
    ChangeState<Dean_FindStaffScolded_ChatingState>();
}

void Dean_FindStaffScolded_ChatingState::Enter()
{
    // The walk took time, so whether the chat can start is settled only here; if not, he leaves
    // without getting angry.
    if (!ai.IsCanStartChat())
        return ChangeState<Dean_FindStaffScolded_ExitState>();
    Role().TurnToFace(Data().ChatRole->Position());
    ai.SetRoleAnimatorState(RoleAnimatorState::Ani_ChaoJia);
    After(ChatMgr::GetInstance().GetChatTime(Role(), Data().ChatRole.Get()), [this] { ChatFinish(); });
    Role().ShowEffectAngry();
}

void Dean_FindStaffScolded_ChatingState::ChatFinish()
{
    ChatMgr::GetInstance().ChatFinish(Role(), Data().ChatRole.Get(), false);
    ChangeState<Dean_FindStaffScolded_ExitState>();
}

void Dean_FindStaffScolded_State::ChatRoleQuit(const Payload& payload)
{
    // Others may quit a chat too; he breaks off only if the role at index 1 of the payload is
    // himself.
    if (payload.Object<RoleBase>(1) == &ai.GetRole())
        ai.ChangeThink();
}

void Dean_FindStaffScolded_State::Exit()
{
    Activity::Exit();
    ChatMgr::GetInstance().Release(ai.GetRole());
}
