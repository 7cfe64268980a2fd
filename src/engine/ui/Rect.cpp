// Where everything on the pages stands. Sizes and places are worked out when somebody asks.
#include "engine/ui/Rect.h"

#include "engine/device/Device.h"
#include "engine/ui/Widgets.h"

#include <algorithm>

namespace
{
constexpr float WideScreen = 1.5f; // height by width: from here on the height is fitted, as on tablets

// Adds the rectangle if it is missing, so the components below may be added to an object in any
// order.
UiRect& RectOf(const Component& component)
{
    return component.GetOrAdd<UiRect>();
}
} // namespace

void UiRect::OnAdded()
{
    // Without a rectangle above, the anchor point is zero, so the present place can be taken over
    // as it is. It is read before the placer is set, which from then on works it out.
    if (!Above())
        anchoredPosition = Vec2(Object().LocalPosition());
    Object().SetPlacer(this);
    Object().MarkStale();
    if (SceneObject* parent = Object().Parent())
        if (UiRect* above = parent->Get<UiRect>())
            above->ChildrenChanged(*parent);
}

// Leaves out the known size and the parts, which belong to the original's own object and
// components.
void UiRect::CopyFrom(const Component& original, const CloneMap&)
{
    const auto& from = static_cast<const UiRect&>(original);
    anchorMin = from.anchorMin;
    anchorMax = from.anchorMax;
    pivot = from.pivot;
    anchoredPosition = from.anchoredPosition;
    sizeDelta = from.sizeDelta;
    MarkLayout();
}

// Looks at the direct parent alone; a plain object in between cuts the chain.
const UiRect* UiRect::Above() const
{
    const SceneObject* parent = Object().Parent();
    return parent ? parent->Get<UiRect>() : nullptr;
}

// ---- Sizes ----------------------------------------------------------------------------------------------------------------

Vec2 UiRect::Size() const
{
    if (sizeKnown)
        return knownSize;
    // Under a parent of 400 by 300, anchors from (0, 0) to (1, 0.5) and a sizeDelta of (-20, 10)
    // give 380 by 160. With equal anchors the parent is not asked at all, which AboveChanged
    // relies on.
    const UiRect* above = anchorMin == anchorMax ? nullptr : Above();
    knownSize = (above ? above->Size() * (anchorMax - anchorMin) : Vec2(0)) + sizeDelta;
    sizeKnown = true; // already: what it fits itself to may be stretched across it
    // A fitting stack replaces the size along its own direction only; the other side still comes
    // from the anchors. A graphic has the last word after it.
    if (const StackLayout* stack = parts.stack.Get(); stack && stack->fits)
    {
        const Vec2 preferred = stack->PreferredSize();
        knownSize = stack->vertical ? Vec2(knownSize.x, preferred.y) : Vec2(preferred.x, knownSize.y);
    }
    if (const Graphic* graphic = parts.graphic.Get())
        knownSize = graphic->FittedSize(knownSize);
    return knownSize;
}

// The pivot is the origin: a size of 100 by 40 with the pivot (0.5, 0) starts at (-50, 0).
Rect UiRect::LocalRect() const
{
    const Vec2 size = Size();
    return {-size * pivot, size};
}

// Needed after each change that may alter the size. It goes down to the children, whose places and
// stretched sizes hang on this one, and up to a stack, which has to move the siblings.
void UiRect::MarkLayout()
{
    sizeKnown = false;
    Object().MarkStale();
    for (const SceneObject* child : Object().Children())
        if (UiRect* rect = child->Get<UiRect>())
            rect->AboveChanged();
    if (SceneObject* parent = Object().Parent())
        if (UiRect* above = parent->Get<UiRect>(); above && above->parts.stack)
            above->ChildrenChanged(*parent);
}

// The parent has another size or pivot: only what is stretched changes its own, and what hangs below it.
void UiRect::AboveChanged()
{
    Object().MarkStale();
    // An unknown size ends the walk too: a stretched child that knows its size has asked this one
    // and made it known, so below an unknown one there is nothing to forget.
    if (anchorMin == anchorMax || !sizeKnown)
        return;
    sizeKnown = false;
    for (const SceneObject* child : Object().Children())
        if (UiRect* rect = child->Get<UiRect>())
            rect->AboveChanged();
}

void UiRect::ChildrenChanged(SceneObject&)
{
    if (!parts.stack)
        return;
    for (const SceneObject* child : Object().Children())
        if (UiRect* rect = child->Get<UiRect>())
            rect->Object().MarkStale();
    // MarkLayout forgets the size before it goes on, so a second notice finds it unknown and stops
    // here.
    if (parts.stack->fits && sizeKnown)
        MarkLayout();
}

void UiRect::ParentChanged(SceneObject&)
{
    AboveChanged();
}

// ---- Places ---------------------------------------------------------------------------------------------------------------

Vec2 UiRect::AnchorPoint() const
{
    const UiRect* above = Above();
    if (!above)
        return Vec2(0);
    const Rect room = above->LocalRect();
    // The pivot picks the point between the anchors. In a room from (-200, -150) of size (400,
    // 300), anchors (0, 0) to (1, 1) with the pivot (0.5, 0) give (0, -150).
    return room.min + room.size * glm::mix(anchorMin, anchorMax, pivot);
}

// Works out the place from anchor and anchoredPosition, and keeps depth, turn and scale. A stack's
// choice is written back, so AnchoredPosition tells the real place. Children switched off keep
// their own, as the stack does not count them.
void UiRect::Refresh(SceneObject& object)
{
    const Vec2 anchor = AnchorPoint();
    if (const UiRect* above = Above(); above && above->parts.stack && object.IsActiveSelf())
        anchoredPosition = above->parts.stack->PivotOf(*this, anchor + anchoredPosition) - anchor;
    object.SetLocalPlace(Vec3(anchor + anchoredPosition, object.LocalPosition().z), object.LocalTurn(), object.LocalScale());
}

// The way back from Refresh: a place that was set directly becomes an anchoredPosition, or the
// next Refresh would undo it.
void UiRect::Written(SceneObject& object)
{
    const Vec2 place(object.LocalPosition()), anchor = AnchorPoint();
    if (place != anchor + anchoredPosition) // else only turn or scale were written, and rounding would let it creep
        anchoredPosition = place - anchor;
}

Vec2 UiRect::AnchoredPosition() const
{
    Object().LocalPosition(); // a stack above may have moved it
    return anchoredPosition;
}

void UiRect::SetAnchors(Vec2 min, Vec2 max)
{
    anchorMin = min;
    anchorMax = max;
    MarkLayout();
}

void UiRect::SetPivot(Vec2 newPivot)
{
    pivot = newPivot;
    MarkLayout();
}

// Moves without a change of size, so nothing below has to forget its own.
void UiRect::SetAnchoredPosition(Vec2 position)
{
    anchoredPosition = position;
    Object().MarkStale();
}

void UiRect::SetSizeDelta(Vec2 size)
{
    if (size == sizeDelta)
        return;
    sizeDelta = size;
    MarkLayout();
}

// Solves Size for sizeDelta: stretched across a parent 400 wide, a width of 380 needs -20. That
// difference is what is kept, so the width follows when the parent changes later.
void UiRect::SetSize(Vec2 size)
{
    const UiRect* above = Above();
    SetSizeDelta(size - (above ? above->Size() * (anchorMax - anchorMin) : Vec2(0)));
}

// Each offset counts from its own anchor to its own corner. (10, 10) and (-10, -10) leave a margin
// of 10 on all sides, with a sizeDelta of (-20, -20).
void UiRect::SetOffsets(Vec2 lowerLeft, Vec2 upperRight)
{
    sizeDelta = upperRight - lowerLeft;
    anchoredPosition = glm::mix(lowerLeft, upperRight, pivot);
    MarkLayout();
}

void UiRect::Stretch()
{
    anchorMin = Vec2(0);
    anchorMax = Vec2(1);
    SetOffsets(Vec2(0), Vec2(0));
}

// Clockwise from the lower left.
std::array<Vec3, 4> UiRect::WorldCorners() const
{
    const Rect rect = LocalRect();
    const Vec2 low = rect.min, high = rect.Max();
    return {Object().ToWorld({low, 0}), Object().ToWorld({low.x, high.y, 0}), Object().ToWorld({high, 0}),
        Object().ToWorld({high.x, low.y, 0})};
}

Vec2 UiRect::ToLocal(Vec3 world) const
{
    return Vec2(Object().ToLocal(world));
}

bool UiRect::ContainsScreenPoint(Vec2 pixels) const
{
    const RootCanvas* root = RootCanvas::Get();
    return root && LocalRect().Contains(ToLocal(root->FromPixels(pixels)));
}

// ---- Canvases -------------------------------------------------------------------------------------------------------------

void Canvas::OnAdded()
{
    RectOf(*this).parts.canvas = this;
}
void Canvas::Describe(Fields<Canvas>& fields)
{
    fields("order", &Canvas::order)("hasOrder", &Canvas::hasOrder);
}

void Canvas::SetOrder(int newOrder)
{
    order = newOrder;
    hasOrder = true;
}

// The nearest canvas with an order of its own decides, the object's own included; canvases without
// one are passed over.
int Canvas::OrderOf(const SceneObject& object)
{
    for (const SceneObject* above = &object; above; above = above->Parent())
        if (const Canvas* canvas = above->Get<Canvas>(); canvas && canvas->hasOrder)
            return canvas->order;
    return 0;
}

namespace
{
Ref<RootCanvas> rootCanvas;
} // namespace

RootCanvas* RootCanvas::Get()
{
    return rootCanvas.Get();
}

void RootCanvas::OnAdded()
{
    rootCanvas = this;
    UiRect& rect = RectOf(*this);
    rect.SetSize(Size());
    // The listener may outlive the canvas, so it holds a Ref and does nothing once that is empty.
    Device::ListenToScreenSize(
        [root = Ref(this)]
        {
            if (root)
                RectOf(*root).SetSize(root->Size());
        });
}

// One side stays fixed and the other follows the screen. 1080 by 2400 has a ratio of 2.22, so the
// width is InterfaceWidth and the height 2.22 times that; 1536 by 2048 has 1.33, so the height is
// InterfaceHeight and the width three quarters of it.
Vec2 RootCanvas::Size() const
{
    const Vec2 screen = Device::ScreenSize();
    return screen.y / screen.x <= WideScreen ? Vec2(InterfaceHeight * screen.x / screen.y, InterfaceHeight)
                                             : Vec2(InterfaceWidth, InterfaceWidth * screen.y / screen.x);
}

// The width is enough, as Size keeps the proportions of the screen.
float RootCanvas::PixelsPerUnit() const
{
    return Device::ScreenSize().x / Size().x;
}

// The canvas has its origin in the middle of the screen, pixels count from the lower left.
// FromPixels is the reverse, on the plane of the canvas.
Vec2 RootCanvas::ToPixels(Vec3 world) const
{
    return Device::ScreenSize() / 2.f + Vec2(Object().ToLocal(world)) * PixelsPerUnit();
}

Vec3 RootCanvas::FromPixels(Vec2 pixels) const
{
    return Object().ToWorld(Vec3((pixels - Device::ScreenSize() / 2.f) / PixelsPerUnit(), 0));
}

// ---- Groups, stacks, masks ------------------------------------------------------------------------------------------------

void Group::OnAdded()
{
    RectOf(*this).parts.group = this;
}
void Group::Describe(Fields<Group>& fields)
{
    fields("alpha", &Group::alpha)("takesHits", &Group::takesHits);
}

void Mask::OnAdded()
{
    RectOf(*this).parts.mask = this;
}

void StackLayout::OnAdded()
{
    RectOf(*this).parts.stack = this;
}
void StackLayout::Describe(Fields<StackLayout>& fields)
{
    fields("vertical", &StackLayout::vertical)("centred", &StackLayout::centred)("fits", &StackLayout::fits);
    fields("gap", &StackLayout::gap)("columns", &StackLayout::columns);
}

void StackLayout::Set(bool isVertical, float newGap, bool isCentred)
{
    vertical = isVertical;
    gap = Vec2(newGap);
    centred = isCentred;
    columns = 0;
    RectOf(*this).MarkLayout();
}

// vertical is set so that a fitting grid grows in height. With columns at 0 it would be laid out
// as a plain vertical stack.
void StackLayout::SetGrid(int newColumns, Vec2 gaps, bool isCentred)
{
    vertical = true;
    gap = gaps;
    centred = isCentred;
    columns = newColumns;
    RectOf(*this).MarkLayout();
}

void StackLayout::FitChildren()
{
    fits = true;
    RectOf(*this).MarkLayout();
}

// The order of the children is the order in the stack. Those switched off leave no gap.
std::vector<const UiRect*> StackLayout::Stacked() const
{
    std::vector<const UiRect*> stacked;
    for (const SceneObject* child : Object().Children())
        if (const UiRect* rect = child->IsActiveSelf() ? child->Get<UiRect>() : nullptr)
            stacked.push_back(rect);
    return stacked;
}

Vec2 StackLayout::PreferredSize() const
{
    const auto stacked = Stacked();
    // Must come first: the count less one would wrap around for an empty list, and the grid reads
    // the first child.
    if (stacked.empty())
        return Vec2(0);
    if (columns > 0)
    {
        // Rows are rounded up: 7 children in 3 columns make 3 rows. All cells take the size of the
        // first child, so 100 by 50 with gaps of 10 gives 320 by 170.
        const Vec2 cells(std::min(int(stacked.size()), columns), (int(stacked.size()) + columns - 1) / columns);
        return cells * (stacked.front()->Size() + gap) - gap;
    }
    // Both directions are summed and the fitting one is picked at the end. Children of 100 by 40
    // and 80 by 60 with a gap of 5 make 100 by 105 when vertical.
    Vec2 sum = gap * float(stacked.size() - 1), most(0);
    for (const UiRect* child : stacked)
    {
        sum += child->Size();
        most = glm::max(most, child->Size());
    }
    return vertical ? Vec2(most.x, sum.y) : Vec2(sum.x, most.y);
}

// Where the child's pivot comes to lie, in the space of the stack. "own" is where it wants to be.
Vec2 StackLayout::PivotOf(const UiRect& child, Vec2 own) const
{
    const Rect room = RectOf(*this).LocalRect();
    const auto stacked = Stacked();
    // The child must be among the stacked ones, which Refresh ensures by asking for active
    // children only.
    const int index = int(std::ranges::find(stacked, &child) - stacked.begin());
    if (columns > 0)
    {
        const Vec2 pitch = stacked.front()->Size() + gap;
        // A last row that is not full is centred by its own count: of 7 children in 3 columns, the
        // last stands alone in the middle.
        const int row = index / columns, inRow = std::min(int(stacked.size()) - row * columns, columns);
        const float left = centred ? room.Middle().x - (float(inRow) * pitch.x - gap.x) / 2 : room.min.x;
        return {left + float(index % columns) * pitch.x + child.Size().x * child.Pivot().x,
            room.Max().y - float(row) * pitch.y - child.Size().y * (1 - child.Pivot().y)};
    }
    // Half of the room left over goes before the first child. If the children need more than there
    // is, it turns negative and they stick out equally at both ends.
    const Vec2 spare = centred ? (room.size - PreferredSize()) / 2.f : Vec2(0);
    Vec2 before = spare;
    for (int i = 0; i < index; ++i)
        before += stacked[size_t(i)]->Size() + gap;
    // Rows go down from the top, and the pivot counts from below, hence 1 less the pivot. With the
    // top at 100, 45 used before it and a height of 60, a middle pivot comes to 25. The other
    // direction stays as the child wants it.
    if (vertical)
        own.y = room.Max().y - before.y - child.Size().y * (1 - child.Pivot().y);
    else
        own.x = room.min.x + before.x + child.Size().x * child.Pivot().x;
    return own;
}
