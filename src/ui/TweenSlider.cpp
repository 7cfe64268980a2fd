/*
 * Moves a slider to its goal by a fixed rate times the frame time, then ends in Finish, which a
 * call without a duration reaches directly.
 */
#include "ui/TweenSlider.h"

#include "engine/time/Clock.h"

static const NamedComponent<TweenSlider> tweenSlider("TweenSlider");

void TweenSlider::SetValue(float value, std::function<void()> callback, float duration)
{
    Slider& slider = *Get<Slider>();
    // A new call replaces the callback of a run that is still going; the old one is not called.
    m_cb = std::move(callback);
    if (duration <= 0)
    {
        slider.SetValue(value);
        return Finish();
    }
    m_tweenTime = duration;
    m_elapse = 0;
    m_goal = value;
    // From 0.2 to 0.8 in 2 seconds makes 0.3 a second.
    m_delatValue = (value - slider.Value()) / duration;
    tween_flag = true;
}

void TweenSlider::OnFrame()
{
    if (!tween_flag)
        return;
    m_elapse += Clock::FrameTime();
    Slider& slider = *Get<Slider>();
    const bool isOver = m_elapse >= m_tweenTime;
    // The last step sets the goal itself, so that no rounding or late frame shows.
    slider.SetValue(isOver ? m_goal : slider.Value() + m_delatValue * Clock::FrameTime());
    if (isOver)
        Finish();
}

void TweenSlider::Finish()
{
    tween_flag = false; // first: the callback may start the next round
    if (const auto callback = std::exchange(m_cb, {}))
        callback();
}
