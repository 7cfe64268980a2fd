// What a character does: a machine of states, built anew for each of its lives.
#pragma once

#include "core/FSMState.h"
#include "roles/RoleBase.h"

class RoleAI : public Component
{
public:
    virtual void Init(RoleBase& role); // retires the last life's machine and makes an empty one; kinds then add their states
    virtual void StartAI() {}
    virtual void CallQueueIndex(RoleEventBehaviour* /*point*/, int /*index*/) {}
    virtual void Recycle() { m_role->Recycle(); }
    virtual void PlayDeathSound();
    virtual void ClickRole() {}
    virtual bool IsCanScary() const { return false; }
    virtual void ChangeScary(RoleBase& ghost); // nothing for who has no state of fright
    virtual bool IsCanKilled() const { return false; }
    virtual bool IsCanPersuade() const { return false; }
    virtual bool IsPersuadeState() const { return false; }
    virtual void ChangePersuade(Spy&) {}
    virtual void ChangeThink() {}
    virtual bool IsThinkState() const { return false; }

    // ---- For its states -------------------------------------------------------------------------------------------------------
    // See RoleNavMeshAgent::Move.
    void Move(Vec3 pos, Vec3 orientation, Callback<bool> finish = {}, bool isTurn = true, float arriveDistance = -1);
    // Goes there and turns the way the point faces. A walk that is cut short tells nobody; a point that is none throws.
    void WalkTo(const Ref<RoleEventBehaviour>& point, Callback<> arrived, RoleAnimatorState gait = RoleAnimatorState::Ani_Move);
    void WalkTo(Vec3 place, Vec3 facing, Callback<> arrived, bool isTurn = true, float arriveDistance = -1);
    void MoveDistanceFinish(Vec3 pos, Vec3 orientation, Callback<bool> finish, float distance); // over after that far
    void StopMove();
    void StandStill(Callback<> then); // off its seat first, if it sits on one: it would stand up in the middle of it
    void SetRoleAnimatorState(RoleAnimatorState state, Callback<> onDone = {});
    RoleBase& GetRole() const { return *m_role; }
    FSMState& RootState() const { return *rootState; }
    bool IsCanStartChat() const; // it and its partner have chosen each other

protected:
    template <class... States, class AI> void AddStates(AI& ai) { (rootState->AddState<States>(ai), ...); }
    template <class... States> bool IsIn() const { return (rootState->IsCurrentState<States>() || ...); }
    template <class State> void ChangeUnlessIn()
    {
        if (!IsIn<State>())
            rootState->ChangeState<State>();
    }

    std::unique_ptr<FSMState> rootState;
    RoleBase* m_role = nullptr;

private:
    std::unique_ptr<FSMState> retiredState; // one of its states may be the very caller of Init
};

// A state of a character of some kind:  AddStates<Cleaner_WipeState>(*this)
template <class AI = RoleAI> class RoleState : public StateBase
{
public:
    explicit RoleState(AI& ai) : ai(ai) {}

protected:
    AI& ai;
};
