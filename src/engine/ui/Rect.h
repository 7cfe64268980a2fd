// Rectangles of the interface: 1080 units wide, laid out by anchors, right at any time that somebody asks.
#pragma once

#include "engine/objects/SceneObject.h"

#include <vector>

constexpr float InterfaceWidth = 1080, InterfaceHeight = 1920;

// One unit is one world unit; the root's middle stands at (-9999, 0, 0) on layer "UI".
class UiRect : public Component, private Placer
{
public:
    UiRect();
    ~UiRect() override;

    Vec2 AnchorMin() const { return anchorMin; }
    Vec2 AnchorMax() const { return anchorMax; }
    Vec2 Pivot() const { return pivot; }
    Vec2 AnchoredPosition() const { return anchoredPosition; } // of the pivot, from the anchors
    Vec2 SizeDelta() const { return sizeDelta; }               // what the size adds to the anchors' distance
    void SetAnchors(Vec2 min, Vec2 max);
    void SetPivot(Vec2 newPivot);
    void SetAnchoredPosition(Vec2 position);
    void SetSizeDelta(Vec2 size);
    void SetSize(Vec2 size); // whatever the anchors are
    void Stretch();          // fills its parent

    Vec2 Size() const;
    Rect LocalRect() const;                     // about the pivot
    std::vector<Vec3> WorldCorners() const;     // lower left, upper left, upper right, lower right
    Vec2 ToLocal(Vec3 world) const;
    bool ContainsScreenPoint(Vec2 pixels) const;

    void OnCreate() override;
    void OnDestroy() override;
    void CopyFrom(const Component& original, const CloneMap& copies) override;

    void MarkLayout(); // its size, or what it is made of, has changed: a layout above or a text that it follows asks again

private:
    void Refresh(SceneObject& object) override;
    void Written(SceneObject& object) override;
    Vec2 anchorMin{0.5f}, anchorMax{0.5f}, pivot{0.5f}, anchoredPosition{0}, sizeDelta{100};
    mutable Vec2 knownSize{0};
    mutable bool sizeKnown = false;
};

// A canvas decides the order of drawing and of hits for all below it, over the whole interface; on a tie the later one is on top.
class Canvas : public Component
{
public:
    int order = 0;
    void SetOrder(int newOrder) { order = newOrder; }
    static int OrderOf(const SceneObject& object); // of the nearest canvas above
    void CopyFrom(const Component& original, const CloneMap& copies) override;
};

// The root of the interface: as wide as the screen, scaled so that its units fit.
class RootCanvas : public Component
{
public:
    void OnCreate() override;
    float PixelsPerUnit() const;
    Vec2 Size() const; // in units: 1080 wide, or 1920 high on wide screens
    Vec2 ToPixels(Vec3 world) const;
    Vec3 FromPixels(Vec2 pixels) const;
    static RootCanvas* Get(); // none before there is one
};

// Transparency and touches of all below it.
class Group : public Component
{
public:
    float alpha = 1;
    bool takesHits = true;
    void CopyFrom(const Component& original, const CloneMap& copies) override;
};

// Stacks its active children.
class StackLayout : public Component
{
public:
    bool vertical = false, centred = false;
    float gap = 0;
    Vec2 PreferredSize() const;
    void CopyFrom(const Component& original, const CloneMap& copies) override;
};

// Nothing below it is drawn or hit outside its rectangle.
class Mask : public Component
{
public:
    void CopyFrom(const Component& original, const CloneMap& copies) override;
};
