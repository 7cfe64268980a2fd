// A bar that fills at an even pace.
#pragma once

#include "engine/ui/Widgets.h"

class TweenSlider : public Component
{
public:
    void SetValue(float value, std::function<void()> callback = {}, float duration = 0); // without a duration at once
    bool IsRuning() const { return tween_flag; }
    void OnFrame() override;

private:
    void Finish();
    bool tween_flag = false;
    float m_tweenTime = 0, m_elapse = 0;
    float m_goal = 0, m_delatValue = 0; // a second
    std::function<void()> m_cb;
};
