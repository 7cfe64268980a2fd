// A member of the staff who strolls about in search of a chat may get the dean instead.
#pragma once

#include "roles/RoleAI.h"

class Dean_FindStaffScolded_State : public RoleState<>
{
public:
    explicit Dean_FindStaffScolded_State(RoleAI& ai);
    void Enter() override;
    void Exit() override;

private:
    void ChatRoleQuit(const Payload& payload);
    void ChatFinish();

    FSMState rootChatState{this};
};
