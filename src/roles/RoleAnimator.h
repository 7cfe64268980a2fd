// Lets a character act out what it is asked to: each state is a clip of its animator.
#pragma once

#include "base/GameEnums.h"
#include "engine/objects/SceneObject.h"

#include <functional>

class RoleAnimator : public Component
{
public:
    virtual void SetStage(RoleAnimatorState state, std::function<void()> onDone = {}); // told once, when the clip ends

protected:
    void SetInteger(int actionID, std::function<void()> onDone = {});
};
