// What the pastimes of patients and staff share. Each ends by sending the character back to thinking.
#pragma once

#include "roles/Activity.h"
#include "roles/overhead/RoleTitleMgr.h"

template <class Base> class Pastime : public Base
{
public:
    using Base::Base;

protected:
    RoleBase& Role() const { return this->ai.GetRole(); }
    RoleData& Data() const { return *Role().GetRoleData(); }
    void ShowEmoji(int emoji) const { RoleTitleMgr::GetInstance().AddEmojiEvent(Role(), emoji); }
};

using IdleState = Pastime<RoleState<>>;
using IdleActivity = Pastime<Activity<>>;
