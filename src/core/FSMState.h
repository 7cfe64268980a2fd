// The state machine behind every character: one state at a time, changed by timers, arrivals, clips and events.
#pragma once

#include "base/OrderedMap.h"
#include "base/TypeName.h"
#include "engine/time/Timers.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class FSMState;

class StateBase : public Living, public std::enable_shared_from_this<StateBase>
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
    bool IsCurrentState() const; // this very object; false for good once its machine has been replaced
    std::string_view GetCurrentStateName() const;

    // A callback that keeps this state alive, so that a late one can still ask whether the state is current.
    template <class Call> auto Later(Call call)
    {
        return [self = shared_from_this(), call = std::move(call)]<class... Arguments>(Arguments&&... arguments) mutable
        { return call(std::forward<Arguments>(arguments)...); };
    }

protected:
    Ref<FSMState> fsmState;

private:
    friend class FSMState;
    std::function<void()> onEnter, onExit, onInit;
};

class FSMState : public Living
{
public:
    // A machine inside a state counts only while that state's own machine does.
    explicit FSMState(StateBase* outer = nullptr) : outer(outer) {}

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
    int StateCount() const { return int(children.Count()); }

private:
    friend class StateBase;
    StateBase* Registered(std::string_view name) const; // none is logged
    bool IsRetired() const;

    OrderedMap<std::string, std::shared_ptr<StateBase>> children;
    std::vector<std::shared_ptr<StateBase>> activeChildren; // the current state and nothing else
    std::shared_ptr<StateBase> lastState, currentState;
    std::function<void(std::string_view)> ChangeStateAction;
    Ref<StateBase> outer;
    bool hasOuter = bool(outer);
};

// Carried by characters for whoever looks at them while they run.
class StateDebug : public Component
{
public:
    std::vector<std::string> stateInfo;
    void Clear() { stateInfo.clear(); }
    void SetDebugInfo(const std::string&, const std::string&) {}
};
