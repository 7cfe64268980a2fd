// The hammer that comes down where the player taps an unwelcome visitor.
#pragma once

#include "engine/objects/SceneObject.h"

#include <functional>

class BeatHammerItem : public Component
{
public:
    void SetBeatCallBack(std::function<void()> call) { beat = std::move(call); }
    void SetBeatGroundCallBack(std::function<void()> call) { beatGround = std::move(call); }

private:
    std::function<void()> beat, beatGround;
};
