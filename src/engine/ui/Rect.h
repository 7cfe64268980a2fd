// Rectangles of the interface: 1080 units wide, laid out by anchors, right at any time that somebody asks.
#pragma once

#include "engine/objects/SceneObject.h"

#include <array>
#include <vector>

constexpr float InterfaceWidth = 1080, InterfaceHeight = 1920;

class Button;
class Canvas;
class Graphic;
class Group;
class Mask;
class StackLayout;

// One unit is one world unit; the root's middle stands at (-9999, 0, 0) on layer "UI". An object's origin is its pivot.
class UiRect : public Component, private Placer
{
public:
    Vec2 AnchorMin() const { return anchorMin; }
    Vec2 AnchorMax() const { return anchorMax; }
    Vec2 Pivot() const { return pivot; }
    Vec2 AnchoredPosition() const;               // of the pivot, from the anchors
    Vec2 SizeDelta() const { return sizeDelta; } // what the size adds to the anchors' distance
    void SetAnchors(Vec2 min, Vec2 max);
    void SetPivot(Vec2 newPivot);
    void SetAnchoredPosition(Vec2 position);
    void SetSizeDelta(Vec2 size);
    void SetSize(Vec2 size);                          // whatever the anchors are
    void SetOffsets(Vec2 lowerLeft, Vec2 upperRight); // of the corners, from the anchors
    void Stretch();                                   // fills its parent

    Vec2 Size() const;
    Rect LocalRect() const;                   // about the pivot
    std::array<Vec3, 4> WorldCorners() const; // lower left, upper left, upper right, lower right
    Vec2 ToLocal(Vec3 world) const;
    bool ContainsScreenPoint(Vec2 pixels) const;

    void MarkLayout(); // its size, or what it is made of, has changed: all that depends on it asks again

    // What else the object carries, known without a search.
    struct Parts
    {
        Ref<Graphic> graphic;
        Ref<Canvas> canvas;
        Ref<Group> group;
        Ref<Mask> mask;
        Ref<Button> button;
        Ref<StackLayout> stack;
    };
    Parts parts;

    void OnAdded() override;
    void CopyFrom(const Component& original, const CloneMap& copies) override;

private:
    void Refresh(SceneObject& object) override;
    void Written(SceneObject& object) override;
    void ParentChanged(SceneObject& object) override;
    void ChildrenChanged(SceneObject& object) override;
    void AboveChanged();
    const UiRect* Above() const;
    Vec2 AnchorPoint() const; // where the pivot would be without an anchored position, in the parent's space

    Vec2 anchorMin{0.5f}, anchorMax{0.5f}, pivot{0.5f}, anchoredPosition{0}, sizeDelta{100};
    mutable Vec2 knownSize{0};
    mutable bool sizeKnown = false;
};

// A canvas with an order of its own decides when all below it is drawn and hit, over the whole interface; on a tie the later one
// is on top. Without one it changes nothing.
class Canvas : public Component
{
public:
    void SetOrder(int newOrder);
    int Order() const { return order; }
    bool HasOrder() const { return hasOrder; }
    bool isUnseen = false;                         // neither drawn nor hit, with all below it: not yet fit to be looked at
    static int OrderOf(const SceneObject& object); // of the nearest canvas above that has one

    void OnAdded() override;
    static void Describe(Fields<Canvas>& fields);

private:
    int order = 0;
    bool hasOrder = false;
};

// The root of the interface: as wide as the screen, scaled so that its units fit.
class RootCanvas : public Component
{
public:
    float PixelsPerUnit() const;
    Vec2 Size() const; // in units: 1080 wide, or 1920 high on wide screens
    Vec2 ToPixels(Vec3 world) const;
    Vec3 FromPixels(Vec2 pixels) const;
    static RootCanvas* Get(); // none before there is one

    void OnAdded() override;
};

// Transparency and touches of all below it.
class Group : public Component
{
public:
    float alpha = 1;
    bool takesHits = true;

    void OnAdded() override;
    static void Describe(Fields<Group>& fields);
};

// Stacks its active children from the left or from the top. Across, they keep their own place; or they fill rows of a number of
// columns, all as large as the first.
class StackLayout : public Component
{
public:
    void Set(bool isVertical, float newGap, bool isCentred = false);
    void SetGrid(int newColumns, Vec2 gaps, bool isCentred = false);
    void FitChildren(); // from now on its rectangle is as long as what it stacks
    Vec2 PreferredSize() const;

    void OnAdded() override;
    static void Describe(Fields<StackLayout>& fields);

private:
    friend class UiRect;
    std::vector<const UiRect*> Stacked() const;
    Vec2 PivotOf(const UiRect& child, Vec2 own) const;
    bool vertical = false, centred = false, fits = false;
    Vec2 gap{0};
    int columns = 0; // 0: no grid
};

// Nothing below it is drawn or hit outside its rectangle.
class Mask : public Component
{
public:
    void OnAdded() override;
};
