/*
 * Runs a chat as steps of one activity: look for a partner, stroll while none is found, walk up
 * and talk. Both partners go through the steps on their own, tied by the ChatRole that points from
 * one to the other, and the walking and talking steps check that tie before they go on. ChatMgr
 * passes word between them: FindChatRoleSucceed reaches the one who was picked, ChatRoleQuit the
 * one whose partner ended the chat. Leaving the activity releases the role whatever step it was
 * at.
 */
#include "roles/idle/ChatStates.h"

#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "roles/RoleNavMeshAgent.h"
#include "roles/idle/ChatMgr.h"
#include "roles/idle/Elbowroom.h"
#include "roles/points/GameSceneEventTarget.h"

namespace
{
using enum RoleAnimatorState;

// The walk is aimed anew every 0.4 seconds, but nearness is looked at every 0.1, so two who
// approach each other do not run past the meeting point.
constexpr float RetargetSeconds = 0.4f, LookSeconds = 0.1f;
constexpr float FrogMoodSeconds = 3.5f; // a frog's clips tell no end
constexpr int GreetingEmoji = 18;

// A clip and the emojis that suit it; one of them is drawn each time the clip is played, so the
// list must not be empty.
struct Mood
{
    RoleAnimatorState clip;
    std::vector<int> emojis;
};
const std::vector<Mood> Moods = {{Ani_Doubt, {21}}, {Ani_Scratched, {5}}, {Ani_Yawn, {24}}, {Ani_Talk, {6, 8, 9, 10, 19, 20, 22}},
    {Ani_Terrify, {1}}, {Ani_Risus, {13}}, {Ani_Excited, {7}}, {Ani_Impatient, {12}}};
} // namespace

class Role_ChatExitState : public ExitStep
{
    using ExitStep::ExitStep;
};

Role_ChatState::Role_ChatState(RoleAI& ai) : IdleActivity(ai)
{
    AddSteps<Role_FindRoleChatState, Role_ChatStrollState, Role_MovingChatState, Role_ChatingState, Role_ChatExitState>();
}

void Role_ChatState::Enter()
{
    steps.ChangeState<Role_FindRoleChatState>();
    Listen(GameEvent::ChatRoleQuit, &Role_ChatState::OnChatRoleQuit);
}

void Role_ChatState::OnChatRoleQuit(const Payload& payload)
{
    // Entry 1 is the partner of the one who ended the chat. The one who ended it is entry 0 and
    // sees to its own next step.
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
    // A role that comes from strolling because it was picked has its partner already; if the tie
    // holds both ways, nobody new is looked for.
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
    // Listening starts before the role is put on the list, so it cannot be picked while nobody
    // would hear it.
    Listen(GameEvent::FindChatRoleSucceed, &Role_ChatStrollState::OnFindChatRoleSucceed);
    ChatMgr::GetInstance().AddChatList(Role());
    const RoleEventBehaviour& spot = *GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(SceneEventType::stroll);
    // A stroll that ends without a pick leads back to the search, which strolls again if it finds
    // nobody.
    ai.WalkTo(Elbowroom::Near(spot.Pos(), Role()), spot.Orientation(), Later([this] { ChangeState<Role_FindRoleChatState>(); }));
}

void Role_ChatStrollState::OnFindChatRoleSucceed(const Payload& payload)
{
    // The event reaches every stroller: entry 0 is the one who was picked, entry 1 the asker.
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
    // The step may be entered again for another partner, and a flag left over from the last one
    // would keep Approach from walking.
    isSteppingAside = false;
    Every(RetargetSeconds, [this] { Approach(); });
    Every(LookSeconds, [this] { ArriveIfNear(); });
    Approach();
}

void Role_MovingChatState::Approach()
{
    if (!ai.IsCanStartChat())
        return ChangeFindRoleChat();
    // The way to the free place must not be replaced by a new walk towards the partner.
    if (isSteppingAside)
        return;
    const Vec3 partner = Data().ChatRole->Position();
    const auto arrive = [this] { Arrive(); };
    ai.WalkTo(partner, partner - Role().Position(), Later(arrive), false);
}

void Role_MovingChatState::ArriveIfNear()
{
    if (isSteppingAside || !ai.IsCanStartChat())
        return;
    const Vec3 here = Role().Position(), partner = Data().ChatRole->Position();
    // Both must hold: a short way over the mesh, and nothing between the two that Elbowroom
    // objects to.
    if (CSUtils::NavMeshDistance(here, partner) < GameDefine::ChatDistance && Elbowroom::IsOpenBetween(here, partner))
        Arrive();
}

void Role_MovingChatState::Arrive()
{
    // If the tie is broken it stays as well: the chatting step checks again on entry and goes back
    // to the search.
    if (!ai.IsCanStartChat() || Elbowroom::IsFree(Role().Position(), Role()))
        return Stay();
    isSteppingAside = true;
    // The orientation runs from the new place to the partner: from a place at x 1 to a partner at
    // x 3 it is 2 along x, so the role ends up facing the partner.
    const Vec3 partner = Elbowroom::PlaceOf(*Data().ChatRole, Role()), place = Elbowroom::Near(partner, Role());
    ai.WalkTo(place, partner - place, Later([this] { Stay(); }), false);
}

void Role_MovingChatState::Stay()
{
    // The step is changed before the walk is stopped, because stopping can tell the walk's
    // callback, and Arrive must not run again from there.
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
    Role().TurnToFace(Data().ChatRole->Position());
    if (!Data().ChatRole->GetNavMeshAgent()->IsOnItsWay()) // it came first, and looks where this one was then
        Data().ChatRole->TurnToFace(Role().Position());
    ShowEmoji(GreetingEmoji);
    // A frog is driven on by a timer. For the others the end of one clip calls Continue, which
    // starts the next.
    if (IsFrog())
    {
        ai.SetRoleAnimatorState(Ani_Talk);
        Every(FrogMoodSeconds, [this] { Continue(); });
    }
    else
        ai.SetRoleAnimatorState(IsScolded() ? Ani_Daoqian : Ani_Talk, Later([this] { Continue(); }));
    // Both partners get the same length, but each counts from its own entry. Whoever is through
    // first ends the chat for both.
    After(ChatMgr::GetInstance().GetChatTime(Role(), Data().ChatRole.Get()), [this] { ChatFinish(); });
}

void Role_ChatingState::Continue()
{
    if (!ai.IsCanStartChat())
        return ChatFinish();
    if (IsScolded())
    {
        ai.SetRoleAnimatorState(Ani_Idle); // so that the bow begins anew
        NextFrame([this] { ai.SetRoleAnimatorState(Ani_Daoqian, Later([this] { Continue(); })); });
        return;
    }
    const Mood mood = CSUtils::RandomListItem(Moods);
    // No callback for a frog: its timer from Enter is still running, and a second source would
    // call Continue twice over.
    if (IsFrog())
        ai.SetRoleAnimatorState(mood.clip);
    else
        ai.SetRoleAnimatorState(mood.clip, Later([this] { Continue(); }));
    ShowEmoji(CSUtils::RandomListItem(mood.emojis));
}

void Role_ChatingState::ChatFinish()
{
    // This takes the pair's length out and reports an end that is no break. The Release in Exit
    // then finds nothing to remove and does not report the same chat as broken off.
    ChatMgr::GetInstance().ChatFinish(Role(), Data().ChatRole.Get(), false);
    ai.ChangeThink();
}

void Role_ChatingState::Exit()
{
    ChatMgr::GetInstance().Release(Role());
}
