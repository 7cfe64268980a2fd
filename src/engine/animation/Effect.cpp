/*
 * Keeps the clock of one playing effect and hands its toys to whoever collects shapes. Show and
 * Play start the time anew, SetSpeed and Stop bend or limit it, and Collect passes the seconds,
 * seed and stop to the shared EffectData, which holds no state of its own.
 */
#include "engine/animation/EffectData.h"
#include "engine/animation/Model.h"
#include "engine/time/Clock.h"

static const NamedComponent<Effect> effectClass("Effect");

struct Effect::State
{
    const EffectData* data = nullptr;
    double since = 0; // game time at which it had played "before" seconds
    float before = 0, speed = 1, stopped = 1e9f;
    uint32_t seed = 0;
    std::pair<float, uint32_t> seen{-1, 0}; // moment and place of the last change
    uint64_t version = 0;
    float Seconds() const { return before + float(Clock::GameTime() - since) * speed; }
};

Effect::Effect() : state(std::make_unique<State>()) {}
Effect::~Effect() = default;

bool Effect::Show(const std::string& name)
{
    state->data = Effects::Find(name);
    if (!state->data)
        Errors::Report("no effect " + name + ", nothing is drawn");
    Play();
    return state->data;
}

void Effect::Play()
{
    static uint32_t played = 0;
    state->since = Clock::GameTime();
    state->before = 0;
    state->stopped = 1e9f;
    // A new seed for each start, so that two showings of the same effect scatter differently.
    state->seed = ++played;
}

void Effect::Stop()
{
    state->stopped = std::min(state->stopped, state->Seconds());
}

void Effect::SetSpeed(float speed)
{
    // The time so far is banked before the speed changes, or the effect would jump: 4 s at speed
    // 1, then 1 s at speed 2, make 6.
    state->before = state->Seconds();
    state->since = Clock::GameTime();
    state->speed = speed;
}

float Effect::Stands() const
{
    return state->data ? state->data->stands : 0;
}

void Effect::OnEnable()
{
    Play();
}

void Effect::CopyFrom(const Component& original, const CloneMap&)
{
    const State& from = *static_cast<const Effect&>(original).state;
    state->data = from.data;
    state->speed = from.speed;
}

void Effect::Collect(ShapeList& shapes, Vec3 toEye)
{
    if (state->data)
        state->data->AddTo(shapes, Object().WorldMatrix(), state->Seconds(), state->seed, toEye, state->stopped);
}

uint64_t Effect::ShapesVersion()
{
    // While time and place stand still the version does too.
    const std::pair now(state->Seconds(), Object().PlaceVersion());
    if (now != state->seen)
        ++state->version;
    state->seen = now;
    return state->version;
}

Vec4 Effect::Reach() const
{
    const Vec3 scale = Object().WorldScale();
    return {Object().Position(), state->data ? state->data->reach * scale.x : 0};
}
