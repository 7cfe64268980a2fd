// A window on something longer: fingers, their swing, the wheel and code move what it shows.
#pragma once

#include "engine/ui/Pointer.h"

#include <functional>

class ScrollView : public PointerTarget
{
public:
    // What is seen through the window must hang below it. It moves up and down, or left and right.
    void SetParts(UiRect* newWindow, UiRect* newContent, bool isHorizontal = false);
    UiRect* Content() const { return content.Get(); }
    void SetEnabled(bool value); // off: fingers and wheel do nothing here
    bool IsEnabled() const { return enabled; }

    float Position() const; // 0 at the left or the top, 1 at the other end; beyond them while a finger pulls it there
    void SetPosition(float position);
    float Offset() const; // the same in units
    void SetOffset(float offset);
    // Once in each frame in which it has moved, whoever moved it, before anything is drawn. One call; a new one replaces it.
    void SetOnChange(std::function<void()> call) { onChange = std::move(call); }

    void OnEnable() override;
    void OnDisable() override;
    bool Handles(PointerKind kind) const override;
    void Handle(PointerKind kind, const PointerEvent& event) override;
    static void Describe(Fields<ScrollView>& fields);

    static void UpdateAll(); // called by the frame alone

private:
    float Way() const; // units from one end to the other
    float Along(Vec2 pixels) const;
    void Update(float step);
    Ref<UiRect> window, content;
    bool horizontal = false, enabled = true, isHeld = false;
    float velocity = 0, before = 0, told = 0;
    float heldAt = 0, heldOffset = 0; // when the drag began
    std::function<void()> onChange;
};
