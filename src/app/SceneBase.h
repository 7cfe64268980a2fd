// What the scripts of all scenes have in common.
#pragma once

#include "engine/objects/SceneObject.h"

class SceneBase : public Component
{
public:
    void OnCreate() override
    {
        RegisterEvents();
        RegisterComponents();
    }
    void OnFirstFrame() override {}
    virtual void RegisterComponents() {}
    virtual void RegisterEvents() {}
};
