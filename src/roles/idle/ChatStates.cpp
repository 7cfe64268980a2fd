#include "roles/idle/ChatStates.h"

#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "roles/idle/ChatMgr.h"
#include "roles/points/GameSceneEventTarget.h"

namespace
{
using enum RoleAnimatorState;

constexpr float RetargetSeconds = 0.4f, LookSeconds = 0.1f;
constexpr float FrogMoodSeconds = 3.5f; // a frog's clips tell no end
constexpr int GreetingEmoji = 18;

struct Mood
{
    RoleAnimatorState clip;
    std::vector<int> emojis;
};
const std::vector<Mood> Moods = {{Ani_Doubt, {21}}, {Ani_Scratched, {5}}, {Ani_Yawn, {24}}, {Ani_Talk, {6, 8, 9, 10, 19, 20, 22}},
    {Ani_Terrify, {1}}, {Ani_Risus, {13}}, {Ani_Excited, {7}}, {Ani_Impatient, {12}}};
} // namespace

Role_ChatState::Role_ChatState(RoleAI& ai) : IdleActivity(ai)
{
    steps.AddState<Role_FindRoleChatState>(ai).AddState<Role_ChatStrollState>(ai);
    steps.AddState<Role_MovingChatState>(ai).AddState<Role_ChatingState>(ai);
}

void Role_ChatState::Enter()
{
    steps.ChangeState<Role_FindRoleChatState>();
    Listen(GameEvent::ChatRoleQuit, &Role_ChatState::OnChatRoleQuit);
}

void Role_ChatState::OnChatRoleQuit(const Payload& payload)
{
    if (payload.Object<RoleBase>(1) == &Role())
        ai.ChangeThink();
}

void Role_ChatState::Exit()
{
    IdleActivity::Exit();
    ChatMgr::GetInstance().Release(Role()); // at every step, or the partner would talk to somebody who has gone
}

// ---- Finding a partner ---------------------------------------------------------------------------------------------------

void Role_FindRoleChatState::Enter()
{
    if (!ai.IsCanStartChat())
        Data().ChatRole = ChatMgr::GetInstance().GetChatRole(Role());
    ChatMgr::GetInstance().RomeChatList(Role()); // only while it strolls does it hear that it was picked
    if (Data().ChatRole)
        ChangeState<Role_MovingChatState>();
    else
        ChangeState<Role_ChatStrollState>();
}

void Role_ChatStrollState::Enter()
{
    Listen(GameEvent::FindChatRoleSucceed, &Role_ChatStrollState::OnFindChatRoleSucceed);
    ChatMgr::GetInstance().AddChatList(Role());
    WalkTo(*GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(SceneEventType::stroll),
        [this] { ChangeState<Role_FindRoleChatState>(); });
}

void Role_ChatStrollState::OnFindChatRoleSucceed(const Payload& payload)
{
    if (payload.Object<RoleBase>(0) != &Role())
        return;
    Data().ChatRole = payload.Object<RoleBase>(1);
    ChangeState<Role_FindRoleChatState>();
}

void Role_ChatStrollState::Exit()
{
    ChatMgr::GetInstance().RomeChatList(Role());
}

// ---- Walking up to each other --------------------------------------------------------------------------------------------

void Role_MovingChatState::Enter()
{
    Every(RetargetSeconds, [this] { Approach(); });
    Every(LookSeconds, [this] { ArriveIfNear(); });
    Approach();
}

void Role_MovingChatState::Approach()
{
    if (!ai.IsCanStartChat())
        return ChangeFindRoleChat();
    const Vec3 partner = Data().ChatRole->Position();
    const auto arrive = [this] { Arrive(); };
    WalkTo(partner, partner - Role().Position(), arrive, false, GameDefine::ChatDistance);
}

void Role_MovingChatState::ArriveIfNear()
{
    if (ai.IsCanStartChat() &&
        CSUtils::NavMeshDistance(Role().Position(), Data().ChatRole->Position()) < GameDefine::ChatDistance)
        Arrive();
}

void Role_MovingChatState::Arrive()
{
    ChangeChating();
    ai.StopMove();
}

void Role_MovingChatState::ChangeFindRoleChat()
{
    ChangeState<Role_FindRoleChatState>();
}

void Role_MovingChatState::ChangeChating()
{
    ChangeState<Role_ChatingState>();
}

// ---- Chatting ------------------------------------------------------------------------------------------------------------

bool Role_ChatingState::IsFrog() const
{
    return Role().GetRoleType() == RoleType::Patient && Data().BelongDepartmentType == DepartmentType::Frog;
}

bool Role_ChatingState::IsScolded() const
{
    return Data().ChatRole->GetRoleType() == RoleType::Dean;
}

void Role_ChatingState::Enter()
{
    if (!ai.IsCanStartChat())
        return ChangeState<Role_FindRoleChatState>();
    Face(Data().ChatRole->Position() - Role().Position());
    ShowEmoji(GreetingEmoji);
    if (IsFrog())
    {
        ai.SetRoleAnimatorState(Ani_Talk);
        Every(FrogMoodSeconds, [this] { Continue(); });
    }
    else
        Play(IsScolded() ? Ani_Daoqian : Ani_Talk, [this] { Continue(); });
    After(ChatMgr::GetInstance().GetChatTime(Role(), Data().ChatRole.Get()), [this] { ChatFinish(); });
}

void Role_ChatingState::Continue()
{
    if (!ai.IsCanStartChat())
        return ChatFinish();
    if (IsScolded())
    {
        ai.SetRoleAnimatorState(Ani_Idle); // so that the bow begins anew
        NextFrame([this] { Play(Ani_Daoqian, [this] { Continue(); }); });
        return;
    }
    const Mood mood = CSUtils::RandomListItem(Moods);
    if (IsFrog())
        ai.SetRoleAnimatorState(mood.clip);
    else
        Play(mood.clip, [this] { Continue(); });
    ShowEmoji(CSUtils::RandomListItem(mood.emojis));
}

void Role_ChatingState::ChatFinish()
{
    ChatMgr::GetInstance().ChatFinish(Role(), Data().ChatRole.Get(), false);
    ai.ChangeThink();
}

void Role_ChatingState::Exit()
{
    ChatMgr::GetInstance().Release(Role());
}
