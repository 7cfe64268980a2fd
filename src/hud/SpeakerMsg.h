// The loudspeaker's text, which runs through its window from right to left.
#pragma once

#include "engine/time/Tween.h"
#include "engine/ui/Widgets.h"

class SpeakerMsg : public Component
{
public:
    void ShowRollingMsg(const std::string& text, int loop); // so many times; says SpeakerMsgFinished at the end
    void Reset();                                           // nothing to read
    void StopRolling() { m_rollSequence.Stop(); }

private:
    SceneObject& Content() const { return *Object().Find("img_mask/txt_content"); }
    float HalfWindow() const { return Object().Find("img_mask")->Get<UiRect>()->Size().x / 2; }
    Tween m_rollSequence;
};
