/*
 * Keeps states by name and makes one of them current at a time. A change takes the old state off
 * the stack, runs its Exit, makes the target current and leaves its Enter to a timer. MakeCurrent
 * ends the stay of the old state and begins that of the new one, which is what bounds the
 * callbacks a state has asked for. Machines built inside a state register with it, so that
 * retiring the outer machine reaches them too.
 */
#include "core/FSMState.h"

void StateBase::Init()
{
    if (onInit)
        onInit();
}
void StateBase::Enter()
{
    if (onEnter)
        onEnter();
}
void StateBase::Exit()
{
    if (onExit)
        onExit();
}
void StateBase::ChangeState(std::string_view name)
{
    if (fsmState)
        fsmState->ChangeState(name);
}
void StateBase::BackLastState()
{
    if (fsmState)
        fsmState->BackLastState();
}

void StateBase::SetFSMState(FSMState* machine)
{
    fsmState = machine;
}

bool StateBase::IsCurrentState() const
{
    return fsmState && fsmState->currentState.get() == this;
}

std::string_view StateBase::GetCurrentStateName() const
{
    return fsmState && fsmState->currentState ? fsmState->currentState->StateName() : "";
}

FSMState::FSMState(StateBase* outer)
{
    if (outer)
        outer->innerMachines.emplace_back(this);
}

void FSMState::Retire()
{
    // Comes first: from here on ChangeState returns at once, so nothing below can make a state
    // current again.
    Expire();
    MakeCurrent(nullptr);
    activeChildren.clear();
    for (const auto& [name, state] : children)
    {
        state->Expire();
        for (const Ref<FSMState>& inner : state->innerMachines)
            if (inner)
                inner->Retire();
    }
}

void FSMState::MakeCurrent(std::shared_ptr<StateBase> state)
{
    if (state == currentState)
        return;
    // The stay ends before the assignment, which may drop the last reference to the old state.
    if (currentState)
        currentState->stay.End();
    currentState = std::move(state);
    if (currentState)
        currentState->stay.Begin();
}

FSMState& FSMState::AddState(std::shared_ptr<StateBase> state)
{
    const std::string name(state->StateName());
    // The first state under a name stays; the newcomer gets neither a machine nor its Init.
    if (children.Contains(name))
    {
        Errors::Report(name + " 状态已存在 ");
        return *this;
    }
    state->SetFSMState(this);
    state->Init(); // before it can be found
    children.Add(name, std::move(state));
    return *this;
}

StateBase* FSMState::Registered(std::string_view name) const
{
    if (const auto* state = children.Find(name))
        return state->get();
    Errors::Report(std::string(name) + " 不存在");
    return nullptr;
}

void FSMState::ClearState()
{
    children.Clear();
    // Emptied before Exit runs, so a ClearState called from that Exit finds nothing to leave a
    // second time.
    const auto active = std::exchange(activeChildren, {});
    if (!active.empty())
        active.back()->Exit();
    MakeCurrent(nullptr);
}

void FSMState::ChangeState(std::string_view name)
{
    if (!Ref(this)) // retired
        return;
    const auto* const found = children.Find(name);
    if (!found)
    {
        Errors::Report("Tried to change to state \"" + std::string(name) + "\", but it is not in the list of children.");
        return;
    }
    // A copy, because found points into children, and the Exit or the action below may remove the
    // state from there.
    const auto target = *found;
    if (!activeChildren.empty())
    {
        // Off the stack before its Exit runs, while it still counts as current: both are relied on.
        lastState = activeChildren.back();
        activeChildren.pop_back();
        // The temporary copy keeps the state alive if its Exit changes state and so overwrites
        // lastState. Changing to the state that is already current skips Exit and keeps its stay,
        // yet Enter runs again.
        if (lastState != target)
            std::shared_ptr(lastState)->Exit();
    }
    if (DebugInfo)
        DebugInfo("FSMState " + std::string(name) + "  lastState = " + std::string(lastState ? lastState->StateName() : ""));
    if (ChangeStateAction)
        ChangeStateAction(name);
    activeChildren.push_back(target);
    MakeCurrent(target);
    Timers::NextFrame(LifetimeObject,
        [target]
        {
            // After A to B to C within one frame, only C enters. B has had its Exit without an
            // Enter, so an Exit must not count on what Enter sets up.
            if (target->IsCurrentState())
                target->Enter();
        });
}

void FSMState::BackLastState()
{
    // The change stores the state being left as lastState, so going back twice from B returns to A
    // and then to B.
    if (lastState)
        ChangeState(std::string(lastState->StateName()));
    else
        Errors::Report("lastState == null");
}

std::string FSMState::CurrentPath() const
{
    if (!currentState)
        return "";
    std::string path(currentState->StateName());
    for (const Ref<FSMState>& inner : currentState->innerMachines)
        if (inner && inner->currentState)
            path += "/" + inner->CurrentPath();
    return path;
}
