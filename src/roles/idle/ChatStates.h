// Small talk: stroll about until somebody else feels like it too, walk up to each other, and chat for a while.
#pragma once

#include "roles/idle/IdleState.h"

class Role_ChatState : public IdleActivity
{
public:
    explicit Role_ChatState(RoleAI& ai);
    void Enter() override;
    void Exit() override;

private:
    void OnChatRoleQuit(const Payload& payload);
};

class Role_FindRoleChatState : public IdleState
{
public:
    using Pastime::Pastime;
    void Enter() override;
};

class Role_ChatStrollState : public IdleState
{
public:
    using Pastime::Pastime;
    void Enter() override;
    void Exit() override;

private:
    void OnFindChatRoleSucceed(const Payload& payload);
};

// Walks up to the partner, who is on the way too.
class Role_MovingChatState : public IdleState
{
public:
    using Pastime::Pastime;
    void Enter() override;

protected:
    virtual void ChangeFindRoleChat(); // the partner has lost interest
    virtual void ChangeChating();      // they have met

private:
    void Approach();
    void ArriveIfNear();
    void Arrive();
    void Stay();

    bool isSteppingAside = false; // for somebody else stands where they met
};

class Role_ChatingState : public IdleState
{
public:
    using Pastime::Pastime;
    void Enter() override;
    void Exit() override;

private:
    void Continue();
    void ChatFinish();
    bool IsFrog() const;
    bool IsScolded() const;
};
