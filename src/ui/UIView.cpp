/*
 * Takes a view through Hidden, Showing, Visible and Hiding. Show and Hide set the direction and
 * call Start, which slides the part, arrives inside the call or queues the view for UpdateAll.
 * These ways all end in Arrive, which settles the state and tells the callback.
 */
#include "ui/UIView.h"

#include <vector>

namespace
{
std::vector<Ref<UIView>> moving; // those that arrive at the end of this frame
} // namespace

void UIView::SetSlide(UiRect& newPart, Vec2 newAway, float newSeconds)
{
    part = newPart;
    rest = newPart.AnchoredPosition();
    away = rest + newAway;
    seconds = newSeconds;
}

void UIView::SetCalls(std::function<void()> shown, std::function<void()> hidden)
{
    onShown = std::move(shown);
    onHidden = std::move(hidden);
}

void UIView::Show()
{
    if (state == State::Hiding)
        Arrive();
    if (state == State::Hidden && part)
        part->SetAnchoredPosition(away);
    state = State::Showing;
    Object().SetActive(true);
    Start(rest);
}

void UIView::Hide()
{
    if (state == State::Hidden || state == State::Hiding)
        return;
    state = State::Hiding;
    Start(away);
}

void UIView::HideAtOnce()
{
    slide.Stop();
    state = State::Hidden;
    Object().SetActive(false);
}

void UIView::Start(Vec2 goal)
{
    slide.Stop();
    if (part)
    {
        // Begins where the part is now, so a Hide in the middle of a Show turns round without a
        // jump.
        const Vec2 from = part->AnchoredPosition();
        slide = Tweens::Value(Owner(this), 0, 1, seconds,
            [this, from, goal](float share) { part->SetAnchoredPosition(glm::mix(from, goal, share)); });
        slide.OnComplete([this] { Arrive(); });
    }
    else if (isAtOnce)
        Arrive();
    else
        moving.emplace_back(this);
}

void UIView::Arrive()
{
    slide.Stop();
    const bool isShown = state == State::Showing;
    state = isShown ? State::Visible : State::Hidden;
    if (!isShown)
    {
        hiddenIn = Clock::Frame();
        Object().SetActive(false);
    }
    if (const auto call = isShown ? onShown : onHidden)
        Guard("view of " + Object().Name(), call);
}

void UIView::UpdateAll()
{
    // The list is emptied first: what a callback queues goes into a fresh one and cannot disturb
    // this loop. A view queued twice that has already arrived is skipped by IsMoving.
    for (const Ref<UIView>& view : std::exchange(moving, {}))
        if (view && view->IsMoving())
            view->Arrive();
}
