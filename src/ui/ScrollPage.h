// Lists side by side, one of them in view: a drag turns over to the next.
#pragma once

#include "engine/ui/ScrollView.h"

#include <vector>

class ScrollPage : public PointerTarget
{
public:
    void ChangePage(int page, bool animate = true); // kept within the pages there are
    void NextPage(bool animate = true);
    void LastPage(bool animate = true);  // the one before
    void FinalPage(bool animate = true); // the last of all
    bool HaveNextPage() const { return CurrentPageIndex < int(_pagesPercent.size()) - 1; }
    bool HaveLastPage() const { return CurrentPageIndex > 0; }
    int GetCurrentPageIndex() const { return CurrentPageIndex; } // -1 before the first
    void EnableDrag(bool enable) { isDrag = enable; }            // as if a finger held the page where it is
    std::function<void()> PageChangeAction;                      // after each change, where somebody wants to know

    static void Describe(Fields<ScrollPage>& fields);
    bool Handles(PointerKind kind) const override { return kind == PointerKind::DragBegin || kind == PointerKind::DragEnd; }
    void Handle(PointerKind kind, const PointerEvent&) override;
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void UpdatePages();
    void EndDrag();

    float SmoothSpeed = 4;
    int Sensitivity = 4; // a drag over this part of a page's share turns it
    std::vector<float> _pagesPercent;
    int CurrentPageIndex = -1, PageCount = 0;
    float targethorizontal = 0, _starDragPosX = 0;
    double startime = 0;
    bool isDrag = false, _enableAction = true;
};
