/*
 * Matches roles who want to chat and keeps one drawn length for each talking pair. Those who wait
 * are held as ids and looked up in RoleMgr when needed; whoever is picked leaves the list and is
 * told by an event. A length is stored under a key that is the same from both sides, and taking it
 * out marks the end of the chat.
 */
#include "roles/idle/ChatMgr.h"

#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "roles/RoleBase.h"
#include "roles/RoleMgr.h"

void ChatMgr::Clear()
{
    CanChatRoleID.clear();
    ChatRoleTime.Clear();
}

// ---- Who waits for a partner ---------------------------------------------------------------------------------------------

void ChatMgr::AddChatList(const RoleBase& role)
{
    if (!IsHaveChatList(role))
        CanChatRoleID.push_back(role.GetID());
}

bool ChatMgr::IsHaveChatList(const RoleBase& role) const
{
    return std::ranges::count(CanChatRoleID, role.GetID()) > 0;
}

void ChatMgr::RomeChatList(const RoleBase& role)
{
    std::erase(CanChatRoleID, role.GetID());
}

RoleBase* ChatMgr::Pick(RoleBase* waiting, RoleBase& asker)
{
    if (!waiting)
        return nullptr;
    // Off the list before the event goes out, so whoever reacts to it does not find the same role
    // still waiting.
    RomeChatList(*waiting);
    Send<GameEvent::FindChatRoleSucceed>(waiting, &asker);
    return waiting;
}

RoleBase* ChatMgr::GetChatRole(RoleBase& asker, RoleType askerType)
{
    // A copy, so that the asker can be left out of the draw while the list itself stays as it is.
    std::vector<int> others = CanChatRoleID;
    std::erase(others, asker.GetID());
    // A drawn id may belong to a role that is gone; Pick then gives null, and the asker is treated
    // as if nobody had been there.
    if (!others.empty() && (askerType == RoleType::Null || askerType == asker.GetRoleType()))
        if (RoleBase* const found = Pick(RoleMgr::GetInstance().GetRole(CSUtils::RandomListItem(others)), asker))
            return found;
    if (askerType != RoleType::Spy)
        AddChatList(asker);
    return nullptr;
}

RoleBase* ChatMgr::FirstWaitingStaff() const
{
    // Ids without a role are passed over but stay in the list.
    for (const int id : CanChatRoleID)
        if (RoleBase* const role = RoleMgr::GetInstance().GetRole(id); role && role->GetRoleType() != RoleType::Patient)
            return role;
    return nullptr;
}

RoleBase* ChatMgr::GetChatStaff(RoleBase& dean)
{
    return Pick(FirstWaitingStaff(), dean);
}

// ---- Pairs ---------------------------------------------------------------------------------------------------------------

bool ChatMgr::IsCanStartChat(const RoleBase* a, const RoleBase* b)
{
    return a && b && a->GetRoleData()->ChatRole == b && b->GetRoleData()->ChatRole == a;
}

uint64_t ChatMgr::GetChatID(const RoleBase& role, const RoleBase* partner)
{
    if (!partner)
        return 0;
    // The larger id goes into the upper half, so 3 with 7 and 7 with 3 both give 7 << 32 | 3.
    // Going through uint32_t keeps a negative id from spilling into the other half.
    const uint64_t a = uint32_t(role.GetID()), b = uint32_t(partner->GetID());
    return std::max(a, b) << 32 | std::min(a, b);
}

float ChatMgr::GetChatTime(const RoleBase& role, const RoleBase* partner)
{
    const uint64_t pair = GetChatID(role, partner);
    // Whichever partner asks first draws the length; the other finds it here and gets the same.
    if (const float* const drawn = ChatRoleTime.Find(pair))
        return *drawn;
    return ChatRoleTime.Set(pair, CSUtils::RandomFloat(GameDefine::ChatTime.first, GameDefine::ChatTime.second));
}

void ChatMgr::ChatFinish(RoleBase& role, RoleBase* partner, bool isBreak)
{
    // Removing succeeds for the first of the two to finish, so the second sends no event.
    if (partner && ChatRoleTime.Remove(GetChatID(role, partner)))
        Send<GameEvent::ChatRoleQuit>(&role, partner, isBreak);
}

void ChatMgr::Release(RoleBase& role)
{
    RomeChatList(role);
    // The partner is cleared before the event is sent, so a listener already sees this role
    // without one.
    ChatFinish(role, std::exchange(role.GetRoleData()->ChatRole, nullptr).Get(), true);
}
