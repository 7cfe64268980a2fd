/*
 * Makes a scroll view come to rest on whole pages. UpdatePages spreads the active children over
 * the scroll range from 0 to 1, ChangePage picks one of these positions as the target, and OnFrame
 * moves the view towards it. While isDrag is set that movement pauses, until EndDrag decides
 * whether to turn the page.
 */
#include "ui/ScrollPage.h"

#include "engine/objects/World.h"
#include "engine/time/Clock.h"

#include <algorithm>

static const NamedComponent<ScrollPage> scrollPage("ScrollPage");

void ScrollPage::Describe(Fields<ScrollPage>& fields)
{
    fields("SmoothSpeed", &ScrollPage::SmoothSpeed)("Sensitivity", &ScrollPage::Sensitivity);
}

void ScrollPage::OnFirstFrame()
{
    startime = Clock::GameTime();
    PageCount = int(Get<ScrollView>()->Content()->Object().Children().size());
    UpdatePages();
    Get<ScrollView>()->SetPosition(0);
}

// Pages may be added later, as copies of the first.
void ScrollPage::UpdatePages()
{
    const auto& pages = Get<ScrollView>()->Content()->Object().Children();
    const auto count = size_t(std::ranges::count_if(pages, &SceneObject::IsActiveSelf));
    if (count == _pagesPercent.size())
        return;
    if (count > 0)
    {
        _pagesPercent.assign(count, 0);
        // Three pages get 0, 0.5 and 1. A single page stays at 0 and never reaches the division.
        for (size_t i = 1; i < count; ++i)
            _pagesPercent[i] = float(i) / float(count - 1);
    }
    // This also chooses the first page: index -1 is clamped to 0, which counts as a change.
    EndDrag();
}

void ScrollPage::OnFrame()
{
    constexpr double delay = 0.1; // seconds until everything on the page stands where it shall
    if (Clock::GameTime() - startime < delay)
        return;
    UpdatePages();
    if (isDrag || _pagesPercent.empty())
        return;
    ScrollView& rect = *Get<ScrollView>();
    // At a speed of 4, a frame of 0.02 seconds covers 0.08 of the way that is left. The cap of 1
    // keeps a slow frame from overshooting.
    const float share = _enableAction ? std::min(Clock::FrameTime() * SmoothSpeed, 1.f) : 1;
    rect.SetPosition(glm::mix(rect.Position(), targethorizontal, share));
}

void ScrollPage::Handle(PointerKind kind, const PointerEvent&)
{
    if (kind == PointerKind::DragEnd)
        return EndDrag();
    _starDragPosX = Get<ScrollView>()->Position();
    isDrag = true;
}

void ScrollPage::EndDrag()
{
    isDrag = false;
    // With a sensitivity of 4 and 5 pages, a drag has to cover more than 0.05 of the scroll range.
    const float way = Get<ScrollView>()->Position() - _starDragPosX, enough = 1.f / float(std::max(Sensitivity * PageCount, 1));
    ChangePage(CurrentPageIndex + (way > enough ? 1 : way < -enough ? -1 : 0));
}

void ScrollPage::ChangePage(int page, bool animate)
{
    _enableAction = animate;
    if (_pagesPercent.empty())
        return;
    const int before = CurrentPageIndex;
    CurrentPageIndex = std::clamp(page, 0, int(_pagesPercent.size()) - 1);
    targethorizontal = _pagesPercent[size_t(CurrentPageIndex)]; // another one also when there are more pages now
    // The target is already set at this point, so after a short drag the view still glides back to
    // the same page.
    if (CurrentPageIndex == before)
        return;
    isDrag = false;
    if (PageChangeAction)
        PageChangeAction();
}

void ScrollPage::NextPage(bool animate)
{
    if (HaveNextPage())
        ChangePage(CurrentPageIndex + 1, animate);
}

void ScrollPage::LastPage(bool animate)
{
    if (HaveLastPage())
        ChangePage(CurrentPageIndex - 1, animate);
}

void ScrollPage::FinalPage(bool animate)
{
    ChangePage(int(_pagesPercent.size()) - 1, animate);
}
