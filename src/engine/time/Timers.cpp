/*
 * Runs calls at set points of the frame and builds step-by-step routines on top. Each request
 * becomes an Entry in one table under a rising number, and the queues refer to it by that number.
 * Taking an entry out of the table is what ends it; the queues find out later, when they ask
 * StillWanted. RunDue, RunLate and RunEndOfFrame each work off their own queues. A routine is a
 * list of steps driven by an every-frame timer.
 */
#include "engine/time/Timers.h"

#include "engine/time/Clock.h"

#include <algorithm>
#include <map>
#include <queue>
#include <unordered_map>

namespace
{
struct Entry
{
    Owner owner;
    Timers::Call call;
    Timers::Condition condition;
    double start = 0, period = 0; // a period of 0: once
    int64_t asked = 0;            // the frame that asked: nothing runs in it
    int64_t ticks = 0;
    // Called by Subscription::Cancel alone: not when the owner dies, nor by EndAll, nor after a
    // single call has run.
    Timers::Call whenCancelled;
};

using Number = uint64_t;
using Due = std::pair<double, Number>;

// Raised before use, so the first number is 1. As numbers are not reused, an old subscription
// cannot hit a newer entry, and sorting by number is sorting by age.
Number lastNumber = 0;
std::unordered_map<Number, std::shared_ptr<Entry>> entries;
std::vector<Number> nextFrame, endOfFrame;
std::map<Number, std::shared_ptr<Entry>> everyFrame; // walked in the order of creation
// The smallest is on top: the earliest moment, and for equal moments the older request.
std::priority_queue<Due, std::vector<Due>, std::greater<>> dues;
std::map<std::pair<int, Number>, std::shared_ptr<Entry>> late;

std::pair<Number, std::shared_ptr<Entry>> Add(const Owner& owner, Timers::Call call, Timers::Condition condition = {})
{
    auto entry = std::make_shared<Entry>(Entry{owner, std::move(call), std::move(condition)});
    entry->asked = Clock::Frame();
    entry->start = Clock::GameTime();
    entries.emplace(++lastNumber, entry);
    return {lastNumber, entry};
}

// Still wanted? A call whose owner is gone ends without a word.
std::shared_ptr<Entry> StillWanted(Number number)
{
    // May erase from the table, so it must not be called while walking over entries.
    const auto found = entries.find(number);
    if (found == entries.end())
        return nullptr;
    if (found->second->owner.IsAlive())
        return found->second;
    entries.erase(found);
    return nullptr;
}

void Run(const Entry& entry)
{
    Guard("timer",
        [&]
        {
            // A false condition skips this turn without putting it off: a single timer is already
            // used up by then, a repeated one asks again after its next period.
            if (!entry.condition || entry.condition())
                entry.call();
        });
}

void RunOnce(std::vector<Number>& list)
{
    // Calls may ask for further calls while this runs. These land in the emptied list and wait for
    // the next round, and the loop walks over a list that nobody changes.
    const auto asked = std::exchange(list, {});
    for (const Number number : asked)
        if (const auto entry = StillWanted(number))
        {
            // Holds for nextFrame alone; what was asked for the end of the frame runs in the same
            // frame.
            if (entry->asked == Clock::Frame() && &list == &nextFrame)
            {
                list.push_back(number);
                continue;
            }
            // Taken out before it runs, so within its own call the subscription is no longer
            // active. The shared pointer keeps the entry alive until the call returns.
            entries.erase(number);
            Run(*entry);
        }
    std::ranges::sort(list); // those put back were asked before those that came meanwhile
}
} // namespace

void Subscription::Cancel()
{
    const auto found = entries.find(number);
    if (found == entries.end())
        return;
    const auto entry = found->second;
    // Erased before whenCancelled is called, so that cancelling again from in there finds nothing
    // and does not go round in circles.
    entries.erase(found);
    if (entry->whenCancelled)
        entry->whenCancelled();
}

void Subscription::OnCancel(std::function<void()> call)
{
    if (const auto entry = StillWanted(number))
        entry->whenCancelled = std::move(call);
}

bool Subscription::IsActive() const
{
    return StillWanted(number) != nullptr;
}

void Subscriptions::Cancel()
{
    // The list is emptied first, as a cancelled call may reach this object again.
    for (Subscription& one : std::exchange(all, {}))
        one.Cancel();
}

Subscription Timers::NextFrame(const Owner& owner, Call call)
{
    Subscription subscription;
    subscription.number = Add(owner, std::move(call)).first;
    nextFrame.push_back(subscription.number);
    return subscription;
}

Subscription Timers::EndOfFrame(const Owner& owner, Call call)
{
    Subscription subscription;
    subscription.number = Add(owner, std::move(call)).first;
    endOfFrame.push_back(subscription.number);
    return subscription;
}

Subscription Timers::EveryFrame(const Owner& owner, Call call)
{
    Subscription subscription;
    const auto [number, entry] = Add(owner, std::move(call));
    everyFrame.emplace(number, entry);
    subscription.number = number;
    return subscription;
}

Subscription Timers::After(float seconds, const Owner& owner, Call call, Condition condition)
{
    Subscription subscription;
    const auto [number, entry] = Add(owner, std::move(call), std::move(condition));
    // With 0 seconds or fewer it is due at once, but RunDue still holds it back until the frame
    // after the request.
    dues.emplace(entry->start + seconds, number);
    subscription.number = number;
    return subscription;
}

Subscription Timers::Every(float seconds, const Owner& owner, Call call, Condition condition)
{
    Subscription subscription;
    const auto [number, entry] = Add(owner, std::move(call), std::move(condition));
    // The lower limit also keeps the period above 0, which would mean a single call.
    entry->period = std::max<double>(seconds, 1e-6); // at most once a frame in any case
    dues.emplace(entry->start + entry->period, number);
    subscription.number = number;
    return subscription;
}

Subscription Timers::Late(int order, const Owner& owner, Call call)
{
    Subscription subscription;
    const auto [number, entry] = Add(owner, std::move(call));
    // Runs in each RunLate until it ends, lower orders first and older requests first among
    // equals. The frame of the request is not checked, so it can run in that same frame.
    late.emplace(std::pair(order, number), entry);
    subscription.number = number;
    return subscription;
}

bool Timers::HasAny(const Living& owner)
{
    return std::ranges::any_of(entries, [&](const auto& entry) { return entry.second->owner.Get() == &owner; });
}

void Timers::EndAll(const Living& owner)
{
    // Ends them without calling whenCancelled. The numbers left in the queues are dropped when
    // their turn comes.
    std::erase_if(entries, [&](const auto& entry) { return entry.second->owner.Get() == &owner; });
}

int Timers::Count()
{
    return int(std::ranges::count_if(entries, [](const auto& entry) { return entry.second->owner.IsAlive(); }));
}

// What is due fires by age, not by the moment at which it was due: later code relies on who asked first.
void Timers::RunDue()
{
    RunOnce(nextFrame);

    std::vector<Number> now;
    std::vector<Due> later;
    while (!dues.empty() && dues.top().first <= Clock::GameTime())
    {
        const Due due = dues.top();
        dues.pop();
        // Those asked for in this frame are set aside until the loop is over; put back at once,
        // they would be on top again and the loop would not end.
        if (const auto entry = StillWanted(due.second))
            entry->asked == Clock::Frame() ? later.push_back(due) : now.push_back(due.second);
    }
    for (const Due& due : later)
        dues.push(due);
    for (auto each = everyFrame.begin(); each != everyFrame.end();)
        if (StillWanted(each->first))
        {
            // Timers and every-frame calls go into one list, so that the sorting below mixes them
            // by age.
            if (each->second->asked != Clock::Frame())
                now.push_back(each->first);
            ++each;
        }
        else
            each = everyFrame.erase(each);
    std::ranges::sort(now);

    for (const Number number : now)
        if (const auto entry = StillWanted(number))
        {
            // Counted from the start: with start 10 and period 0.5 the first call is due at 10.5
            // and the next at 10 + 2 * 0.5 = 11, even if the first came late. After a stall,
            // missed calls are made up for one a frame, as the new moment is queued after the dues
            // were collected.
            if (entry->period > 0)
                dues.emplace(entry->start + double(++entry->ticks + 1) * entry->period, number); // no drift
            else if (!everyFrame.contains(number))
                entries.erase(number);
            Run(*entry);
        }
}

void Timers::RunLate()
{
    // A copy, since the calls may add to the map while the others still have to run. Each is asked
    // for again before its turn, as an earlier one may have ended it.
    std::vector<std::pair<Number, std::shared_ptr<Entry>>> now;
    for (auto each = late.begin(); each != late.end();)
        if (StillWanted(each->first.second))
        {
            now.emplace_back(each->first.second, each->second);
            ++each;
        }
        else
            each = late.erase(each);
    for (const auto& [number, entry] : now)
        if (StillWanted(number))
            Run(*entry);
}

void Timers::RunEndOfFrame()
{
    RunOnce(endOfFrame);
}

// ---- Routines -------------------------------------------------------------------------------------------------------------

struct Routine::State
{
    struct Step
    {
        enum Kind
        {
            Do,
            Frame,
            Seconds,
            EndOfFrame,
            Until
        } kind;
        float seconds = 0;
        Timers::Call call;
        Timers::Condition condition;
    };
    Owner owner;
    std::vector<Step> steps;
    std::function<void(bool)> onEnd;
    // The step in progress; steps.size() or more means the routine is over.
    size_t at = 0;
    double waitsSince = 0;
    bool isWaiting = false, endOfFrameCame = false;
    Subscription pulse;

    void Finish(bool normal)
    {
        // Taken out before the call, so the end is reported at most once, however many ways lead
        // here.
        if (const auto end = std::exchange(onEnd, nullptr))
            Guard("end of a routine", [&] { end(normal); });
    }

    // Goes on until a step has to wait. False when there is nothing left to do.
    bool Advance(const std::shared_ptr<State>& self)
    {
        while (at < steps.size())
        {
            // The reference is good only as long as steps does not grow, so a running step must
            // not add further ones to its routine.
            Step& step = steps[at];
            // True on the first visit to a step; isWaiting falls back to false when the step is
            // over.
            const bool first = !std::exchange(isWaiting, true);
            bool over = false;
            switch (step.kind)
            {
            case Step::Do:
                over = true;
                // A failed step leaves "at" where it is, by which Pulse tells that the end was not
                // a normal one.
                if (!Guard("routine", step.call))
                    return false;
                break;
            case Step::Frame:
                over = !first;
                break;
            case Step::Seconds:
                if (first)
                    waitsSince = Clock::GameTime();
                // Takes at least until the next pulse, even for 0 seconds.
                over = !first && Clock::GameTime() - waitsSince >= step.seconds;
                break;
            case Step::EndOfFrame:
                if (first)
                {
                    endOfFrameCame = false;
                    // The call holds the state, so it lives until then even if the routine is
                    // cancelled meanwhile; Pulse then finds nothing to do. A wait that begins
                    // during the end of a frame lasts until the end of the next.
                    Timers::EndOfFrame(Owner::Process(),
                        [self]
                        {
                            self->endOfFrameCame = true;
                            self->Pulse(self);
                        });
                }
                over = endOfFrameCame;
                break;
            case Step::Until:
                // Checked on the first visit too, so a condition that already holds costs no
                // frame.
                if (!Guard("routine", [&] { over = step.condition(); }))
                    return false;
                break;
            }
            if (!over)
                return true;
            isWaiting = false;
            // A step may cancel its own routine, which sets "at" to the end; this then goes one
            // beyond, so the end is tested with >= and not ==.
            ++at;
        }
        return false;
    }

    void Pulse(const std::shared_ptr<State>& self)
    {
        if (!onEnd && at >= steps.size())
            return;
        if (owner.IsAlive() && Advance(self))
            return;
        // Also false when the owner has died with steps left.
        const bool normal = at >= steps.size();
        at = steps.size();
        // Must come before the pulse is cancelled: cancelling calls Finish(false), which finds
        // onEnd already gone.
        Finish(normal);
        pulse.Cancel();
    }
};

Routine::Routine(const Owner& owner) : state(new State{owner}) {}

Routine& Routine::Do(Timers::Call step)
{
    state->steps.push_back({State::Step::Do, 0, std::move(step)});
    return *this;
}
Routine& Routine::WaitFrame()
{
    state->steps.push_back({State::Step::Frame});
    return *this;
}
Routine& Routine::WaitSeconds(float seconds)
{
    state->steps.push_back({State::Step::Seconds, seconds});
    return *this;
}
Routine& Routine::WaitEndOfFrame()
{
    state->steps.push_back({State::Step::EndOfFrame});
    return *this;
}
Routine& Routine::WaitUntil(Timers::Condition condition)
{
    state->steps.push_back({State::Step::Until, 0, {}, std::move(condition)});
    return *this;
}
Routine& Routine::OnEnd(std::function<void(bool)> call)
{
    state->onEnd = std::move(call);
    return *this;
}

Subscription Routine::Start()
{
    const auto self = state;
    // The pulse belongs to the process and not to the routine's owner. It thus outlives that
    // owner, and the next Pulse can still report the end.
    self->pulse = Timers::EveryFrame(Owner::Process(), [self] { self->Pulse(self); });
    self->pulse.OnCancel(
        [self]
        {
            self->at = self->steps.size();
            self->Finish(false);
        });
    const Subscription result = self->pulse;
    // A routine without waits is over when this returns, and the subscription handed back is then
    // no longer active.
    self->Pulse(self); // the first steps run at once
    return result;
}
