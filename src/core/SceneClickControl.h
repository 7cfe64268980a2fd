// Tells taps on the hospital from drags across it.
#pragma once

#include "core/Singleton.h"
#include "engine/ui/Pointer.h"

class SceneClickControl : public Singleton<SceneClickControl>
{
public:
    void Init() override {}
    void CheckClickDown(SceneObject* obj, Vec2 mousePos);
    bool CheckClickUp(SceneObject* obj, Vec2 mousePos); // a release on empty ground always counts
    bool ClickUpNotMove(Vec2 mousePos) const;
    static float LongestSlide();                                         // of a tap, in pixels
    bool CheckItemClickByName(const SceneObject&) const { return true; } // whatever it is called
    bool CanSceneClick() const { return canSceneClick; }
    void SetCanSceneClick(bool can) { canSceneClick = can; } // releases alone

private:
    bool canSceneClick = true;
    Vec2 m_clickDowmPos{0};
};

// Pointer events of one object as plain calls, and a long press. A new call replaces the one before; none takes it away.
class EventTriggerListener : public Component
{
public:
    using VoidDelegate = std::function<void(SceneObject&)>;
    using VoidDelegatePointer = std::function<void(const PointerEvent&)>;

    static EventTriggerListener& Get(SceneObject& object) { return object.GetOrAdd<EventTriggerListener>(); }

    void SetOnClick(VoidDelegate call) { Ears().onClick = OfObject(std::move(call)); }
    void SetOnDown(VoidDelegate call) { Ears().onDown = OfObject(std::move(call)); }
    void SetOnEnter(VoidDelegate call) { Ears().onEnter = OfObject(std::move(call)); }
    void SetOnExit(VoidDelegate call) { Ears().onExit = OfObject(std::move(call)); }
    void SetOnUp(VoidDelegate call) { Ears().onUp = OfObject(std::move(call)); }
    void SetOnSelect(VoidDelegate call) { Ears().onSelect = OfObject(std::move(call)); }
    void SetOnUpdateSelect(VoidDelegate call) { Ears().onUpdateSelected = OfObject(std::move(call)); }
    void SetOnLongTouch(VoidDelegate call) { Ears().onLongPress = OfObject(std::move(call)); }
    void OnLongTouch(const PointerEvent& event) // as if held for long
    {
        if (const auto call = Ears().onLongPress)
            call(event);
    }
    void SetOnBeginDrag(VoidDelegatePointer call) { Ears().onDragBegin = std::move(call); }
    void SetOnDrag(VoidDelegatePointer call) { Ears().onDrag = std::move(call); }
    void SetOnEndDrag(VoidDelegatePointer call) { Ears().onDragEnd = std::move(call); }

private:
    PointerListener& Ears() { return GetOrAdd<PointerListener>(); }
    PointerListener::Call OfObject(VoidDelegate call)
    {
        if (!call)
            return {};
        return [this, call = std::move(call)](const PointerEvent&) { call(Object()); };
    }
};
