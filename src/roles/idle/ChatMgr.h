// Brings together those who feel like a chat, and knows how long each pair talks.
#pragma once

#include "base/GameEnums.h"
#include "core/Singleton.h"

#include <vector>

class RoleBase;

class ChatMgr : public Singleton<ChatMgr>
{
public:
    void Init() override {}
    void Clear();

    // ---- Who waits for a partner -------------------------------------------------------------------------------------------
    void AddChatList(const RoleBase& role);
    bool IsHaveChatList(const RoleBase& role) const;
    void RomeChatList(const RoleBase& role);
    bool IsHaveChatStaff() const { return FirstWaitingStaff(); }

    // Whoever is picked hears of it by FindChatRoleSucceed. An asker who finds nobody waits too, unless it asks as a spy.
    RoleBase* GetChatRole(RoleBase& asker, RoleType askerType = RoleType::Null);
    RoleBase* GetChatPatient(RoleBase& asker) { return GetChatRole(asker, RoleType::Patient); }
    RoleBase* GetChatStaff(RoleBase& dean);

    // ---- Pairs, in either order. The partner may be none ---------------------------------------------------------------------
    static bool IsCanStartChat(const RoleBase* a, const RoleBase* b); // they have chosen each other
    float GetChatTime(const RoleBase& role, const RoleBase* partner); // drawn once for each chat
    void ChatFinish(RoleBase& role, RoleBase* partner, bool isBreak); // ChatRoleQuit, once, for a chat that had begun
    void Release(RoleBase& role); // it neither waits nor has a partner any more; a chat is broken off

private:
    static uint64_t GetChatID(const RoleBase& role, const RoleBase* partner);
    RoleBase* FirstWaitingStaff() const;
    RoleBase* Pick(RoleBase* waiting, RoleBase& asker);

    std::vector<int> CanChatRoleID;
    OrderedMap<uint64_t, float> ChatRoleTime;
};
