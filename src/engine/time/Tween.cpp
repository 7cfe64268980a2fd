/*
 * Moves values over time: Update advances a table of running tweens once per call. A tween
 * consists mainly of two closures, one that reads the start value and one that writes an eased mix
 * of start and target. The handle outside holds a number that is looked up again on each call, so
 * it does nothing once its tween has ended. A sequence is itself a tween, whose write step hands
 * its time on to parts that have left the table. Its steps must be added before Start, which
 * closes the list.
 */
#include "engine/time/Tween.h"

#include "engine/time/Clock.h"

#include <algorithm>
#include <map>
#include <ranges>

namespace
{
constexpr float Pi = 3.14159265f;

struct Running
{
    Owner owner = Owner::Process();
    Ref<SceneObject> object; // for stopping all tweens of an object
    float duration = 0, delay = 0;
    Ease ease = Ease::OutQuad;
    int rounds = 1;
    Tween::Loop loop = Tween::Loop::Restart;
    std::function<void()> begin;      // reads the start value; once, so that each round starts from the same
    std::function<void(float)> apply; // share from 0 to 1, eased
    std::function<void()> rewind;     // of a sequence: takes its steps back
    std::function<void()> onComplete, onEnded;
    // Seconds since creation, the delay included; for a part of a sequence, set afresh from the
    // sequence's time.
    double elapsed = 0;
    int64_t madeIn = Clock::Frame();
    bool hasBegun = false, isPart = false; // part: its sequence moves it
    bool hasEnded = false;
    int round = 0;

    void Begin()
    {
        if (!std::exchange(hasBegun, true) && begin)
            begin();
    }
    void Apply(float share)
    {
        Begin();
        // From 1 on the curve is left out, so that its rounding cannot keep the value beside the
        // target.
        if (apply)
            apply(share >= 1 ? 1 : Eased(ease, std::max(share, 0.f)));
    }
};

std::map<uint64_t, std::shared_ptr<Running>> running; // in the order of creation: the later of two on one value wins
uint64_t lastNumber = 0;

Running* Find(uint64_t number)
{
    const auto found = running.find(number);
    return found == running.end() ? nullptr : found->second.get();
}

// A frame's time lies before it: what begins now gets no more of a long one than of any other.
float TimeFor(const Running& tween)
{
    constexpr float OrdinaryFrame = 1.f / Clock::FramesPerSecond;
    return tween.madeIn == Clock::Frame() ? std::min(Clock::FrameTime(), OrdinaryFrame) : Clock::FrameTime();
}

uint64_t Add(Running tween)
{
    running.emplace(++lastNumber, std::make_shared<Running>(std::move(tween)));
    return lastNumber;
}

// Taken out of the table first, then the callbacks: they may start tweens or stop this one again,
// and the second stop finds nothing. OnComplete comes before OnEnded, and is left out without a
// completion.
void End(uint64_t number, bool complete)
{
    const auto found = running.find(number);
    if (found == running.end())
        return;
    const auto tween = found->second;
    running.erase(found);
    tween->hasEnded = true;
    if (complete && tween->onComplete)
        Guard("end of a tween", tween->onComplete);
    if (tween->onEnded)
        Guard("end of a tween", tween->onEnded);
}

// Moves a tween on and says whether all its rounds are over.
bool Advance(Running& tween, double seconds)
{
    tween.elapsed += seconds;
    // With a delay of 1, a duration of 2 and three rounds, 3.5 elapsed gives a time of 2.5: round
    // 1, share 0.25, written as 0.75 when it goes there and back. At 7 the rounds are over.
    double time = tween.elapsed - tween.delay;
    // While the delay lasts not even the start value is read, so it may still change.
    if (time < 0)
        return false;
    // Keeps a duration of 0 from dividing by zero: such a tween is over as soon as a little time
    // has passed.
    const double length = std::max(tween.duration, 1e-5f);
    const int rounds = int(std::min(time / length, 1e9));
    const bool over = tween.rounds >= 0 && rounds >= tween.rounds;
    const int round = over ? tween.rounds - 1 : rounds;
    const float share = over ? 1 : float(time / length - rounds);
    const bool back = tween.loop == Tween::Loop::ThereAndBack && round % 2 == 1;
    // A sequence that enters a new round is first played to its end, so that steps left open by a
    // long frame still happen, and then taken back. Plain tweens have no rewind: they start over
    // from the value read at the beginning.
    if (std::exchange(tween.round, round) < round && tween.rewind && tween.loop == Tween::Loop::Restart)
    {
        tween.Apply(1); // what was still open of the round before
        // The steps just run may have stopped this tween or destroyed its owner; then nothing more
        // may be written.
        if (tween.hasEnded || !tween.owner.IsAlive())
            return false;
        tween.rewind();
    }
    tween.Apply(back ? 1 - share : share);
    if (back && over && tween.apply)
        tween.apply(0); // exactly where it began
    return over;
}

SceneObject* ObjectOf(const Owner& owner)
{
    if (auto* component = dynamic_cast<Component*>(owner.Get()))
        return &component->Object();
    return dynamic_cast<SceneObject*>(owner.Get());
}

// A quaternion and its negative are the same turn. Taking the sign nearer to the start keeps the
// way to at most half a circle.
Quat Towards(const Quat& from, const Quat& to, float share)
{
    return glm::slerp(from, glm::dot(from, to) < 0 ? -to : to, share);
}
} // namespace

// The curves run from 0 to 1, but not all stay between: OutBack gives about 1.09 at 0.5, InElastic
// about -0.35 at 0.85. Whatever takes the result must bear that.
float Eased(Ease ease, float t)
{
    switch (ease)
    {
    case Ease::Linear:
        return t;
    case Ease::InSine:
        return 1 - std::cos(t * Pi / 2);
    case Ease::OutSine:
        return std::sin(t * Pi / 2);
    case Ease::InOutSine:
        return (1 - std::cos(t * Pi)) / 2;
    case Ease::OutQuad:
        return t * (2 - t);
    case Ease::InOutQuint:
        return t < 0.5f ? 16 * t * t * t * t * t : 1 + 16 * std::pow(t - 1, 5.f);
    case Ease::OutBack:
        return 1 + 2.70158f * std::pow(t - 1, 3.f) + 1.70158f * std::pow(t - 1, 2.f);
    case Ease::InElastic:
        return t <= 0 ? 0 : t >= 1 ? 1 : -std::pow(2.f, 10 * (t - 1)) * std::sin((t - 1 - 0.075f) * 2 * Pi / 0.3f);
    }
    return t;
}

// Settings reach a tween while it stands in the table. Once a sequence has taken it, its number
// finds nothing and the call is ignored, so ease, delay, loops and callbacks belong before With or
// Then.
Tween& Tween::SetEase(Ease ease)
{
    if (Running* tween = Find(number))
        tween->ease = ease;
    return *this;
}
Tween& Tween::SetDelay(float seconds)
{
    if (Running* tween = Find(number))
        tween->delay = seconds;
    return *this;
}
Tween& Tween::SetLoops(int rounds, Loop loop)
{
    if (Running* tween = Find(number))
    {
        tween->rounds = rounds;
        tween->loop = loop;
    }
    return *this;
}
Tween& Tween::OnComplete(std::function<void()> call)
{
    if (Running* tween = Find(number))
        tween->onComplete = std::move(call);
    return *this;
}
Tween& Tween::OnEnded(std::function<void()> call)
{
    if (Running* tween = Find(number))
        tween->onEnded = std::move(call);
    return *this;
}
void Tween::Stop()
{
    End(number, false);
}
bool Tween::IsRunning() const
{
    return Find(number) != nullptr;
}

// ---- What can move --------------------------------------------------------------------------------------------------------

namespace
{
// A value of an object: read when the tween begins, written at each step.
template <class Value, class Read, class Write>
Running OfObject(SceneObject& object, Value to, float seconds, Read read, Write write)
{
    Running tween;
    // The closures hold a bare pointer to the object. As it owns the tween, Update ends the tween
    // before that pointer is used on a destroyed object.
    tween.owner = Owner(object);
    tween.object = object;
    tween.duration = seconds;
    const auto from = std::make_shared<Value>();
    tween.begin = [from, read, target = &object] { *from = read(*target); };
    tween.apply = [from, to, write, target = &object](float share)
    {
        if constexpr (std::is_same_v<Value, Quat>)
            write(*target, Towards(*from, to, share));
        else
            write(*target, glm::mix(*from, to, share));
    };
    return tween;
}

constexpr auto ReadPlace = [](SceneObject& object) { return object.LocalPosition(); };
constexpr auto WritePlace = [](SceneObject& object, Vec3 place) { object.SetLocalPosition(place); };
constexpr auto ReadScale = [](SceneObject& object) { return object.LocalScale(); };
constexpr auto WriteScale = [](SceneObject& object, Vec3 scale) { object.SetLocalScale(scale); };

template <class Read, class Write>
Running OfAxis(SceneObject& object, Tweens::Axis axis, float to, float seconds, Read read, Write write)
{
    const int i = int(axis);
    return OfObject(
        object, to, seconds, [=](SceneObject& target) { return read(target)[i]; },
        [=](SceneObject& target, float value)
        {
            // The whole vector is read anew at each step and one part replaced, so tweens on the
            // other axes can run beside this one.
            Vec3 all = read(target);
            all[i] = value;
            write(target, all);
        });
}
} // namespace

Tween Tweens::MoveTo(SceneObject& object, Vec3 position, float seconds)
{
    return Tween(Add(OfObject(
        object, position, seconds, [](SceneObject& target) { return target.Position(); },
        [](SceneObject& target, Vec3 place) { target.SetPosition(place); })));
}
Tween Tweens::LocalMoveTo(SceneObject& object, Vec3 position, float seconds)
{
    return Tween(Add(OfObject(object, position, seconds, ReadPlace, WritePlace)));
}
Tween Tweens::LocalMoveTo(SceneObject& object, Axis axis, float value, float seconds)
{
    return Tween(Add(OfAxis(object, axis, value, seconds, ReadPlace, WritePlace)));
}
Tween Tweens::ScaleTo(SceneObject& object, Vec3 scale, float seconds)
{
    return Tween(Add(OfObject(object, scale, seconds, ReadScale, WriteScale)));
}
Tween Tweens::ScaleTo(SceneObject& object, Axis axis, float scale, float seconds)
{
    return Tween(Add(OfAxis(object, axis, scale, seconds, ReadScale, WriteScale)));
}
Tween Tweens::TurnTo(SceneObject& object, const Quat& worldTurn, float seconds)
{
    return Tween(Add(OfObject(
        object, worldTurn, seconds, [](SceneObject& target) { return target.WorldTurn(); },
        [](SceneObject& target, const Quat& turn) { target.SetWorldTurn(turn); })));
}
Tween Tweens::LocalTurnTo(SceneObject& object, Vec3 degrees, float seconds, Way way)
{
    // As a quaternion, 0 to 350 degrees about one axis goes 10 back. Further down the angles
    // themselves are mixed: it goes 350 forward, and 720 makes two full turns.
    if (way == Way::Shortest)
    {
        return Tween(Add(OfObject(
            object, Turn(degrees), seconds, [](SceneObject& target) { return target.LocalTurn(); },
            [](SceneObject& target, const Quat& turn) { target.SetLocalTurn(turn); })));
    }
    return Tween(Add(OfObject(
        object, degrees, seconds, [](SceneObject& target) { return target.LocalDegrees(); },
        [](SceneObject& target, Vec3 turn) { target.SetLocalDegrees(turn); })));
}

Tween Tweens::Path(SceneObject& object, std::vector<Vec3> points, float seconds)
{
    Running tween;
    tween.owner = Owner(object);
    tween.object = object;
    tween.duration = seconds;
    const auto way = std::make_shared<std::vector<Vec3>>(std::move(points));
    // The present place becomes the first point. This lengthens the list, so it must happen once
    // and not per round.
    tween.begin = [way, target = &object] { way->insert(way->begin(), target->Position()); };
    tween.apply = [way, target = &object](float share)
    {
        const auto& all = *way;
        const int steps = int(all.size()) - 1;
        // Three given points make four with the start, thus three stretches: a share of 0.5 is 1.5
        // along, stretch 1 at t 0.5.
        const float along = share * float(steps);
        const int i = std::min(int(along), std::max(steps - 1, 0));
        const auto point = [&](int k) { return all[size_t(std::clamp(k, 0, steps))]; };
        const Vec3 a = point(i - 1), b = point(i), c = point(i + 1), d = point(i + 2);
        const float t = along - float(i);
        const Vec3 place =
            0.5f * (2.f * b + (c - a) * t + (2.f * a - 5.f * b + 4.f * c - d) * t * t + (3.f * b - a - 3.f * c + d) * t * t * t);
        // The last point exactly, also while an ease overshoots 1.
        target->SetPosition(share >= 1 ? all.back() : place);
    };
    return Tween(Add(std::move(tween)));
}

Tween Tweens::PunchScale(SceneObject& object, Vec3 strength, float seconds, int vibrations, float elasticity)
{
    Running tween;
    tween.owner = Owner(object);
    tween.object = object;
    tween.duration = seconds;
    tween.ease = Ease::Linear;
    const auto from = std::make_shared<Vec3>();
    tween.begin = [from, target = &object] { *from = target->LocalScale(); };
    tween.apply = [=, target = &object](float share)
    {
        // Vibrations counts half swings. With 10 of them, a share of 0.05 adds 0.95 of the
        // strength and 0.15 takes 0.85 away, the latter times the elasticity.
        const float swing = std::sin(share * Pi * float(vibrations)) * (1 - share);
        target->SetLocalScale(share >= 1 ? *from : *from + strength * (swing < 0 ? swing * elasticity : swing));
    };
    return Tween(Add(std::move(tween)));
}

Tween Tweens::Value(const Owner& owner, std::function<float()> read, float to, float seconds, std::function<void(float)> write)
{
    Running tween;
    tween.owner = owner;
    tween.object = ObjectOf(owner);
    tween.duration = seconds;
    const auto from = std::make_shared<float>();
    tween.begin = [from, read = std::move(read)] { *from = read(); };
    tween.apply = [from, to, write = std::move(write)](float share) { write(glm::mix(*from, to, share)); };
    return Tween(Add(std::move(tween)));
}

Tween Tweens::Value(const Owner& owner, float from, float to, float seconds, std::function<void(float)> write)
{
    return Value(
        owner, [from] { return from; }, to, seconds, std::move(write));
}

void Tweens::Stop(SceneObject& object)
{
    // Collected first, because ending erases from the table and its callbacks may change it
    // further. Parts inside a sequence are not in the table: they stop with the sequence.
    std::vector<uint64_t> numbers;
    for (const auto& [number, tween] : running)
        if (tween->object == &object)
            numbers.push_back(number);
    for (const uint64_t number : numbers)
        End(number, false);
}

void Tweens::StopBelow(SceneObject& object)
{
    std::vector<uint64_t> numbers;
    for (const auto& [number, tween] : running)
        if (tween->object && tween->object->IsBelow(object))
            numbers.push_back(number);
    for (const uint64_t number : numbers)
        End(number, false);
}

void Tweens::Update()
{
    std::vector<uint64_t> numbers; // what begins meanwhile waits for the next frame
    for (const auto& [number, tween] : running)
        if (!tween->isPart)
            numbers.push_back(number);
    for (const uint64_t number : numbers)
    {
        const auto found = running.find(number);
        if (found == running.end())
            continue;
        const auto tween = found->second;
        // A dead owner skips the step and ends the tween without completion; so does a step for
        // which Guard returns false.
        bool over = !tween->owner.IsAlive();
        const bool alive = !over && Guard("tween", [&] { over = Advance(*tween, TimeFor(*tween)); });
        if (over || !alive)
            End(number, alive);
    }
}

// ---- Sequences ------------------------------------------------------------------------------------------------------------

namespace
{
struct Step
{
    float begins, length;
    std::shared_ptr<Running> tween; // or
    std::function<void()> call;
    bool done = false;
};
struct Steps
{
    std::vector<Step> all;
    // Then begins at length, With at lastBegin.
    float length = 0, lastBegin = 0;
    float time = 0; // the last one shown

    void Rewind() // the last first, so that each value is what the first step found
    {
        time = 0;
        for (Step& step : all | std::views::reverse)
        {
            step.done = false;
            // A part that has not begun has changed nothing, and applying it now would read its
            // start value too early.
            if (!step.tween || !step.tween->hasBegun || !step.tween->owner.IsAlive())
                continue;
            // Back to the first round, or Advance would not notice the next change of rounds in a
            // nested sequence.
            step.tween->round = 0;
            step.tween->rewind ? step.tween->rewind() : step.tween->Apply(0);
        }
    }
};
std::map<uint64_t, std::shared_ptr<Steps>> unfinished;
} // namespace

Sequence::Sequence(const Owner& owner)
{
    Running tween;
    tween.owner = owner;
    tween.object = ObjectOf(owner);
    // Share times length must be plain time. An ease set on the result bends the time of the whole
    // sequence.
    tween.ease = Ease::Linear;
    tween.isPart = true; // until it starts
    const auto steps = std::make_shared<Steps>();
    tween.rewind = [steps] { steps->Rewind(); };
    tween.apply = [steps](float share)
    {
        const float now = share * steps->length;
        // Steps play forwards: when time runs back, they are taken back and played again up to
        // now.
        if (now < steps->time) // on the way back
            steps->Rewind();
        steps->time = now;
        for (Step& step : steps->all)
        {
            if (step.done || now < step.begins)
                continue;
            step.done = share >= 1 || now >= step.begins + step.length;
            if (step.call)
                Guard("step of a sequence", step.call);
            else if (step.tween->owner.IsAlive())
            {
                Running& part = *step.tween;
                // The part's clock is set, not advanced. At 2.5 s, a first part of 2 s gets 2.001
                // and ends, and the one after it gets 0.5.
                part.elapsed = step.done ? step.length + 1e-3f : now - step.begins; // over, whatever the rounding
                Advance(part, 0);
                if (step.done && part.onComplete)
                    Guard("step of a sequence", part.onComplete);
            }
        }
    };
    number = Add(std::move(tween));
    unfinished[number] = steps;
}

// From here the sequence alone moves the tween. One that has already ended is left out.
Sequence& Sequence::With(Tween tween)
{
    const auto found = running.find(tween.number);
    if (found == running.end())
        return *this;
    const auto part = found->second;
    running.erase(found);
    // Throws once Start has run, as the entry is gone by then.
    Steps& steps = *unfinished.at(number);
    // A delay of 0.5 and three rounds of 2 s take 6.5 s. An endless part counts as one round.
    const float length = part->delay + part->duration * float(std::max(part->rounds, 1));
    steps.all.push_back({steps.lastBegin, length, part, {}});
    steps.length = std::max(steps.length, steps.lastBegin + length);
    return *this;
}

Sequence& Sequence::Then(Tween tween)
{
    Steps& steps = *unfinished.at(number);
    // Begins when the longest so far is over: after a step of 2 s with one of 3 s beside it, at 3.
    steps.lastBegin = steps.length;
    return With(tween);
}

Sequence& Sequence::Wait(float seconds)
{
    // lastBegin stays, so a With after it still joins the step before the pause.
    unfinished.at(number)->length += seconds;
    return *this;
}

Sequence& Sequence::Call(std::function<void()> call)
{
    Steps& steps = *unfinished.at(number);
    steps.lastBegin = steps.length;
    steps.all.push_back({steps.length, 0, nullptr, std::move(call)});
    return *this;
}

Tween Sequence::Start()
{
    Running& tween = *Find(number);
    tween.isPart = false;
    tween.duration = unfinished.at(number)->length;
    // The steps live on in the closures of the tween; the list itself can no longer be added to.
    unfinished.erase(number);
    return Tween(number);
}
