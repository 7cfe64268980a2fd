// The state machine behind every character: one state at a time, changed by timers, arrivals, clips and events.
//
// A state never has to ask whether a callback still matters, and never cancels one: what it starts ends when it is left.
//
//     void Cleaner_WipeState::Enter()
//     {
//         Listen(GameEvent::CreateGhost, &Cleaner_WipeState::OnGhost);
//         ai.Move(spot->Position(), spot->Facing(), Later([this](bool arrived) { Wipe(arrived); }));
//         After(5, [this] { ai.ChangeThink(); });
//     }
//
// The few things that must happen though the state was left meanwhile say so (EvenIfLeft, AfterEvenIfLeft). They also run on a
// character that lies in its pool, and end when its next life begins. Other ways to keep a callback do not compile in a state.
#pragma once

#include "base/OrderedMap.h"
#include "base/TypeName.h"
#include "engine/events/EventBus.h"
#include "engine/time/Timers.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class FSMState;

class StateBase : public Living
{
public:
    virtual void Init();
    virtual void ChangeState(std::string_view name);
    template <class State> void ChangeState() { ChangeState(TypeName<State>()); }
    virtual void BackLastState();
    virtual void SetInitAction(std::function<void()> action) { onInit = std::move(action); }
    virtual void SetEnterAction(std::function<void()> action) { onEnter = std::move(action); }
    virtual void SetExitAction(std::function<void()> action) { onExit = std::move(action); }
    virtual void Enter();
    virtual void Exit();

    void SetFSMState(FSMState* machine); // by the machine itself
    std::string_view StateName() const { return TypeName(typeid(*this)); }
    bool IsCurrentState() const; // this very object; false for good once its machine has been retired
    std::string_view GetCurrentStateName() const;

protected:
    // ---- Until the state is left, its Exit included. Asked for by a state that is not current, they do nothing ------------
    template <class Function> Owned<Function> Later(Function function) const { return {stay, std::move(function)}; }
    Subscription NextFrame(::Timers::Call call) const { return ::Timers::NextFrame(stay, std::move(call)); }
    Subscription After(float seconds, ::Timers::Call call) const { return ::Timers::After(seconds, stay, std::move(call)); }
    Subscription Every(float seconds, ::Timers::Call call) const { return ::Timers::Every(seconds, stay, std::move(call)); }
    Subscription EveryFrame(::Timers::Call call) const { return ::Timers::EveryFrame(stay, std::move(call)); }
    Subscription EveryLateFrame(::Timers::Call call) const { return ::Timers::Late(0, stay, std::move(call)); }
    template <class Key, class State> void Listen(Key key, void (State::*method)(const Payload&))
    {
        ::EventBus::Register(key, static_cast<State*>(this), method, stay);
    }

    // ---- Until its machine is retired -------------------------------------------------------------------------------------
    template <class Function> Owned<Function> EvenIfLeft(Function function) { return {*this, std::move(function)}; }
    Subscription AfterEvenIfLeft(float seconds, ::Timers::Call call) { return ::Timers::After(seconds, *this, std::move(call)); }

    // Hide the unguarded ways from every state.
    struct Timers;
    struct Owner;
    struct EventBus;

    Ref<FSMState> fsmState;

private:
    friend class FSMState;
    std::function<void()> onEnter, onExit, onInit;
    Lifetime stay;
    std::vector<Ref<FSMState>> innerMachines;
};

class FSMState : public Living
{
public:
    // A machine inside a state is retired with that state's own machine. Leaving the outer state does not leave the inner one.
    explicit FSMState(StateBase* outer = nullptr);
    ~FSMState() override { Retire(); }
    // For good, and without an Exit: no state is current any more, and no callback of any of them runs.
    void Retire();

    Ref<SceneObject> LifetimeObject; // without it, or once it is destroyed, no Enter runs
    std::function<void(const std::string&)> DebugInfo;

    FSMState& AddState(std::shared_ptr<StateBase> state);
    template <class State, class... Arguments> FSMState& AddState(Arguments&&... arguments)
    {
        return AddState(std::make_shared<State>(std::forward<Arguments>(arguments)...));
    }
    bool IsHaveState(std::string_view name) const { return children.Contains(name); }
    bool IsHaveState(const StateBase& state) const { return IsHaveState(state.StateName()); }
    bool RemoveState(std::string_view name) { return children.Remove(name); }
    bool RemoveState(const StateBase& state) { return RemoveState(state.StateName()); }
    void ClearState();

    // The old state's Exit runs now, the new state's Enter in the next frame, if it is still current then.
    void ChangeState(std::string_view name);
    template <class State> void ChangeState() { ChangeState(TypeName<State>()); }
    void BackLastState();
    template <class State> State* GetState() const { return dynamic_cast<State*>(Registered(TypeName<State>())); }
    template <class State> bool IsCurrentState() const // exactly this class
    {
        return currentState && currentState->StateName() == TypeName<State>();
    }
    void SetChangeStateAction(std::function<void(std::string_view)> action) { ChangeStateAction = std::move(action); }
    StateBase* GetLaseState() const { return lastState.get(); }
    StateBase* GetCurrentState() const { return currentState.get(); }
    std::string CurrentPath() const; // "Outer/Inner", for whoever looks for a fault
    int StateCount() const { return int(children.Count()); }

private:
    friend class StateBase;
    StateBase* Registered(std::string_view name) const; // none is logged
    void MakeCurrent(std::shared_ptr<StateBase> state);

    OrderedMap<std::string, std::shared_ptr<StateBase>> children;
    std::vector<std::shared_ptr<StateBase>> activeChildren; // the current state and nothing else
    std::shared_ptr<StateBase> lastState, currentState;
    std::function<void(std::string_view)> ChangeStateAction;
};

// Carried by characters for whoever looks at them while they run.
class StateDebug : public Component
{
public:
    std::vector<std::string> stateInfo;
    void Clear() { stateInfo.clear(); }
    void SetDebugInfo(const std::string&, const std::string&) {}
};
