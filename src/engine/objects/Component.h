// What an object can do: components are added to it and get their turn in every frame.
#pragma once

#include "engine/objects/Handle.h"

#include <cstdint>

class SceneObject;
class CloneMap;
struct ComponentClass;

class Component : public Living
{
public:
    SceneObject& Object() const { return *object; } // still there inside OnDestroy
    bool IsActive() const;                          // of its object, with all above it

    template <class T> T* Get() const; // another component of the same object, or none
    template <class T> T& GetOrAdd() const;

    // Hooks, to be overridden. A class costs time only for those that it has.
    virtual void OnAdded() {}  // at once, on hidden objects too: how parts of the engine find each other before anybody wakes
    virtual void OnCreate() {} // once, when its object first becomes active
    virtual void OnEnable() {} // each time the object becomes active, being taken from a pool included
    virtual void OnDisable() {}
    virtual void OnFirstFrame() {} // once, before its first frame is drawn, after every OnCreate of its scene
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    virtual void OnDestroy() {}   // at the end of the frame of destruction
    virtual void OnFocus(bool) {} // the window gets or loses the player's attention
    virtual void OnPause(bool) {} // the window goes to the background or comes back
    virtual void OnQuit() {}
    virtual void OnTriggerEnter(SceneObject&) {} // a body entered a volume: told to both sides
    virtual void OnTriggerExit(SceneObject&) {}

    const ComponentClass& Class() const { return *type; }
    // A clone takes over what stands in the described fields; run-time state stays behind.
    virtual void CopyFrom(const Component& original, const CloneMap& copies);

private:
    friend class SceneObject;
    friend class World;
    SceneObject* object = nullptr;
    const ComponentClass* type = nullptr;
    bool isCreated = false, isAwake = false, hadFirstFrame = false;
};

enum Hook : uint16_t
{
    HookFirstFrame = 1,
    HookFrame = 2,
    HookLateFrame = 4,
    HookApplication = 8,
    HookTrigger = 16
};

// Which of the hooks a class overrides, read off the class that declares them.
template <class T> constexpr uint16_t HooksOf()
{
    using Plain = void (Component::*)();
    using Told = void (Component::*)(bool);
    using Met = void (Component::*)(SceneObject&);
    uint16_t hooks = 0;
    if (!std::is_same_v<decltype(&T::OnFirstFrame), Plain>)
        hooks |= HookFirstFrame;
    if (!std::is_same_v<decltype(&T::OnFrame), Plain>)
        hooks |= HookFrame;
    if (!std::is_same_v<decltype(&T::OnLateFrame), Plain>)
        hooks |= HookLateFrame;
    if (!std::is_same_v<decltype(&T::OnFocus), Told> || !std::is_same_v<decltype(&T::OnPause), Told> ||
        !std::is_same_v<decltype(&T::OnQuit), Plain>)
        hooks |= HookApplication;
    if (!std::is_same_v<decltype(&T::OnTriggerEnter), Met> || !std::is_same_v<decltype(&T::OnTriggerExit), Met>)
        hooks |= HookTrigger;
    return hooks;
}
