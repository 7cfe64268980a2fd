// The order in which every frame does its work. Much of the game relies on it.

#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/audio/Sound.h"
#include "engine/device/SaveBehind.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "engine/ui/ScrollView.h"

void World::Frame(const std::function<void()>& draw)
{
    Clock::BeginFrame();
    Pointer::Update();
    Scenes::Update();

    RunFirstFrames();
    RunHook(HookFrame, &Component::OnFrame);
    Timers::RunDue();
    Tweens::Update();
    Navigation::UpdateAgents();
    Physics::UpdateTriggers();
    Animator::UpdateAll();

    RunFirstFrames(); // of what woke since
    ScrollView::UpdateAll();
    RunHook(HookLateFrame, &Component::OnLateFrame);
    Timers::RunLate();
    RunFirstFrames(); // of what woke in the late phase: a coin thrown on arrival is drawn in this very frame

    Sounds::Update();
    Pools::Update();
    Guard("saving", SaveBehind::Update);
    if (draw)
        Guard("drawing", draw);
    Timers::RunEndOfFrame();
    BuryDead();
}
