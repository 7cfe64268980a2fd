// A member of the staff who strolls about in search of a chat may get the dean instead.
#pragma once

#include "roles/Activity.h"

class Dean_FindStaffScolded_State : public Activity<>
{
public:
    explicit Dean_FindStaffScolded_State(RoleAI& ai);
    void Enter() override;
    void Exit() override;

private:
    void ChatRoleQuit(const Payload& payload);
};
