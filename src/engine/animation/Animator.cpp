/*
 * Runs clips on models by the frame's time. UpdateAll walks the shared list that OnEnable and
 * OnDisable keep; Update then either begins the clip of a newly chosen action or lets Advance move
 * the time on and tell events and ends. The time goes into a Motion shared with the Model, which
 * is marked as moved when that Motion has changed. Listeners run in the middle of a turn and may
 * destroy or disable the animator, so its state is touched again only after a check.
 */
#include "engine/animation/Animator.h"

#include "engine/animation/Model.h"
#include "engine/animation/Pose.h"
#include "engine/navigation/Navigation.h"
#include "engine/time/Clock.h"

#include <algorithm>

static const NamedComponent<Animator> animatorClass("Animator");

namespace
{
std::vector<Animator*> awake; // gone ones are empty until the round is over
// An action of -1 already means no clip, so "not begun" needs a value of its own; with it the
// first turn after waking begins even action 0 or -1.
constexpr int NothingYet = -2;
constexpr double Tolerance = 1e-4; // 150 steps of 1/30 s are 5 s
} // namespace

struct Animator::State
{
    int action = 0, playing = NothingYet;
    bool wasAsked = false, isFinished = false, flag = false, isEnabled = true;
    float speed = 1;
    double seconds = 0; // into the clip
    std::string clipWithoutAction, overlay;
    // ShowStart hands this pointer to the model once, so later changes are made to what it points
    // to, not by putting another in its place.
    std::shared_ptr<Motion> motion = std::make_shared<Motion>();
    Ref<Model> model;
    Ref<NavAgent> walker; // that carries it, while it plays a walk
    std::function<void(const std::string&, int)> onEnd;
    std::function<void(int)> onEvent;

    // A walk keeps step with the ground; on a treadmill or a stage it plays like any other clip.
    float SpeedOf(const ClipData& clip) const
    {
        // A walk of pace 2 carried along at 3 units a second runs at 1.5, and the set speed is
        // ignored; when the walker stands still, the set speed counts again.
        const float ground = clip.pace > 0 && walker ? glm::length(walker->Velocity()) : 0;
        return ground > 0 ? ground / clip.pace : speed;
    }

    const ClipData* ClipOf(int number) const
    {
        const ModelData* const data = model ? model->Data() : nullptr;
        const ClipData* const clip = data ? Clips::ForAction(*data, number) : nullptr;
        return clip || number < 0 || clipWithoutAction.empty() ? clip : Clips::Named(clipWithoutAction);
    }
};

namespace
{
std::function<int(const std::string&)>& EndNumbers()
{
    static std::function<int(const std::string&)> find;
    return find;
}
} // namespace

Animator::Animator() : state(std::make_unique<State>()) {}
Animator::~Animator() = default;

void Animator::SetEndNumbers(std::function<int(const std::string& clip)> find)
{
    EndNumbers() = std::move(find);
}

int Animator::Action() const
{
    return state->action;
}
void Animator::SetFlag(bool play)
{
    state->flag = play;
}
bool Animator::Flag() const
{
    return state->flag;
}
void Animator::SetSpeed(float speed)
{
    state->speed = speed;
}
float Animator::Speed() const
{
    return state->speed;
}
void Animator::SetEnabled(bool enabled)
{
    state->isEnabled = enabled;
}
bool Animator::IsEnabled() const
{
    return state->isEnabled;
}
void Animator::ListenToEnds(std::function<void(const std::string&, int)> listener)
{
    state->onEnd = std::move(listener);
}
void Animator::ListenToEvents(std::function<void(int)> listener)
{
    state->onEvent = std::move(listener);
}
float Animator::Seconds() const
{
    return float(state->seconds);
}
bool Animator::IsFinished() const
{
    return state->isFinished;
}

const std::string& Animator::Clip() const
{
    static const std::string none;
    const ClipData* const clip = state->motion->Playing();
    return clip ? clip->name : none;
}

float Animator::LengthOf(int action) const
{
    const ClipData* const clip = state->ClipOf(action);
    return clip ? clip->length : 0;
}

void Animator::SetAction(int value)
{
    state->action = value;
    state->wasAsked = true;
    // Before the first turn the start pose follows the choice at once; later a new value merely
    // waits for Update.
    if (state->playing == NothingYet)
        ShowStart();
}

void Animator::SetClipWithoutAction(const std::string& clip)
{
    state->clipWithoutAction = clip;
    if (state->playing == NothingYet)
        ShowStart();
}

void Animator::SetOverlay(const std::string& clipEnding)
{
    // The ending is kept as well as the clip found for it: without a model nothing can be found
    // yet, and OnEnable tries again after ShowStart.
    state->overlay = clipEnding;
    const ModelData* const data = state->model ? state->model->Data() : nullptr;
    state->motion->SetOverlay(data && !clipEnding.empty() ? Clips::Ending(*data, clipEnding) : nullptr);
}

void Animator::Imitate(const Animator& other)
{
    // Both are set alike so that the next Update sees no change of action and does not start the
    // clip anew.
    state->playing = state->action = other.state->action;
    state->seconds = other.state->seconds;
    *state->motion = *other.state->motion;
    if (state->model)
        state->model->MarkMoved();
}

// What is drawn before the animators' first turn.
void Animator::ShowStart()
{
    if (!state->model)
    {
        state->model = Object().GetBelow<Model>(true);
        if (state->model)
            state->model->SetMotion(state->motion);
    }
    state->motion->Start(state->ClipOf(state->action), false);
    state->seconds = 0;
    if (state->model)
        state->model->MarkMoved();
}

void Animator::OnEnable()
{
    awake.push_back(this);
    state->playing = NothingYet;
    ShowStart();
    if (!state->overlay.empty())
        SetOverlay(state->overlay);
}

void Animator::OnDisable()
{
    // Blanked and not erased, because this may happen during UpdateAll, whose index would then
    // skip a neighbour.
    std::ranges::replace(awake, this, nullptr);
}

void Animator::CopyFrom(const Component& original, const CloneMap&)
{
    // Listeners, overlay and the time within the clip stay behind; a copy begins its clip from the
    // start when it is enabled.
    const State& from = *static_cast<const Animator&>(original).state;
    state->action = from.action;
    state->speed = from.speed;
    state->isEnabled = from.isEnabled;
    state->clipWithoutAction = from.clipWithoutAction;
}

// ---- Time -----------------------------------------------------------------------------------------------------------------

void Animator::UpdateAll()
{
    for (size_t i = 0, count = awake.size(); i < count; ++i) // who wakes meanwhile waits for the next frame
        if (awake[i] && awake[i]->state->isEnabled)
            awake[i]->Update();
    std::erase(awake, nullptr);
}

void Animator::Update()
{
    State& own = *state;
    // Asking counts for one turn only. Asking again for the same action restarts a clip that has
    // finished, but leaves a running one alone.
    const bool asked = std::exchange(own.wasAsked, false);
    if (own.action != own.playing || (asked && own.isFinished))
    {
        const bool isFirst = own.playing == NothingYet;
        if (isFirst)
            ShowStart(); // its model may have come or changed since
        else
            own.motion->Start(own.ClipOf(own.action), true);
        const ClipData* const begun = own.motion->Playing();
        own.walker = begun && begun->pace > 0 ? Object().GetInParents<NavAgent>() : nullptr;
        own.playing = own.action;
        own.seconds = 0;
        own.isFinished = false;
        if (own.model)
            own.model->MarkMoved();
        // A new clip stands at second 0 for this turn; time begins to pass with the next one.
        return;
    }
    // Compared at the end, so that a model whose motion stood still is not marked as moved.
    const uint32_t before = own.motion->Version();
    const float passed = Clock::FrameTime();
    if (const ClipData* const clip = own.motion->Playing(); clip && passed > 0)
    {
        // Advance calls listeners; if one destroys this animator, "own" refers to nothing and must
        // not be used below.
        const Ref<Animator> alive(this);
        if (!own.isFinished)
            Advance(*clip, passed * own.SpeedOf(*clip));
        if (!alive)
            return;
        own.motion->SetTime(float(own.seconds), passed);
    }
    own.motion->PassOverlay(passed);
    if (own.model && own.motion->Version() != before)
        own.model->MarkMoved();
}

// Tells events and ends in their order; each may destroy the animator or send it away.
void Animator::Advance(const ClipData& clip, double step)
{
    const Ref<Animator> alive(this);
    // A loop of 1 s at 0.9 with a step of 0.25 reaches 1.15: events after 0.9 up to 1 are told,
    // then the end, then the next round goes from 0 to 0.15 and tells its events up to there. A
    // long step may pass several ends this way.
    double from = state->seconds, to = from + step;
    for (bool ends = true; ends && !state->isFinished; from = 0)
    {
        ends = to >= clip.length - Tolerance;
        for (const auto& [second, number] : clip.events)
            if (second > from && second <= (ends ? clip.length : to) && state->onEvent)
            {
                // The listener is copied into the call, since it may replace itself or destroy the
                // animator while it runs.
                Guard("event of " + clip.name, [&, call = state->onEvent] { call(number); });
                if (!alive || !IsActive())
                    return;
            }
        if (ends)
        {
            state->isFinished = !clip.loops;
            to = clip.loops ? std::max(0., to - clip.length) : clip.length;
        }
        // Set before the end is told, so that a listener who asks for Seconds or IsFinished gets
        // the state after the end.
        state->seconds = to;
        if (ends && state->onEnd)
        {
            const int number = EndNumbers() ? EndNumbers()(clip.name) : 1;
            Guard("end of " + clip.name, [&, call = state->onEnd] { call(clip.name, number); });
            if (!alive || !IsActive())
                return;
        }
    }
}
