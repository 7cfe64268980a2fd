// What pages are made of: pictures, texts, buttons, sliders.
#pragma once

#include "engine/ui/Rect.h"

#include <functional>
#include <memory>
#include <string>

class Picture;
struct SpriteData; // found by atlas and name; see ui/Sprites.h
struct UiStyle;    // layers of rounded shapes, as the page file describes them

// Anything that is drawn on a page.
class Graphic : public Component
{
public:
    Colour colour;
    bool takesHits = true;
    // Asked whether it takes a touch at this place; "no" lets the touch through to whatever lies below, the scene included.
    std::function<bool(Vec2 pixels)> filter;
    void SetAlpha(float alpha) { colour.a = alpha; }
    void CopyFrom(const Component& original, const CloneMap& copies) override;
};

class Image : public Graphic
{
public:
    bool SetSprite(const std::string& atlas, const std::string& name); // a missing one is reported, the old one stays
    void ClearSprite();
    bool HasSprite() const { return sprite != nullptr; }
    const std::string& SpriteName() const;
    Vec2 NativeSize() const;
    void SetNativeSize();
    void SetStyle(const std::string& name); // a style of the page file: panel, button, bar
    const std::string& StyleName() const { return style; }
    enum class Fill { None, Ring, Bar };
    Fill fill = Fill::None;
    float fillAmount = 1;
    // A look of its own, by path, with parameters by name; they may come before it has arrived.
    void SetMaterial(const std::string& path);
    void SetParameter(const std::string& name, Vec4 value);
    const std::string& Material() const { return material; }
    const Vec4* Parameter(const std::string& name) const;
    void CopyFrom(const Component& original, const CloneMap& copies) override;

private:
    std::shared_ptr<const SpriteData> sprite;
    std::string style, material;
    std::vector<std::pair<std::string, Vec4>> parameters;
};

// Shows what a camera draws.
class RawImage : public Graphic
{
public:
    std::shared_ptr<Picture> picture;
    void CopyFrom(const Component& original, const CloneMap& copies) override;
};

class Label : public Graphic
{
public:
    void SetText(std::string newText); // UTF-8; <color=#rrggbb> or <color=#rrggbbaa> ... </color>
    const std::string& Text() const { return text; }
    void SetStyle(const std::string& name); // size, smallest size, colour, outline
    const std::string& StyleName() const { return style; }
    void SetFont(const std::string& face); // "SC", "TC", "JP", "KR": each language has its own forms
    const std::string& Font() const { return font; }
    enum class Align { Left, Centre, Right };
    Align align = Align::Centre;
    bool top = false;                // starts at the upper edge; else in the middle
    bool colourTags = true, wraps = true, shrinks = true;
    bool followsText = false;        // its rectangle is as wide as its text
    void SetOutline(Colour outlineColour, float width);
    float PreferredWidth() const;    // on one line
    float PreferredHeight() const;   // at its present width
    int LetterCount() const;         // without tags
    void ShowLetters(int count);     // the first ones alone; -1: all
    void CopyFrom(const Component& original, const CloneMap& copies) override;

private:
    friend class UiPainter;
    friend class TextLayout;
    std::string text, style, font = "SC";
    Colour outline{0, 0, 0, 0};
    float outlineWidth = 0;
    int shownLetters = -1;
    mutable uint32_t version = 1; // grows with every change that the laid-out text depends on
};

// Without either flag there is no click; only "interactable" shows in its looks.
class Button : public Component
{
public:
    bool enabled = true;
    void SetInteractable(bool value) { interactable = value; }
    bool IsInteractable() const { return interactable; }
    bool IsPressed() const { return pressed; }
    void SetOnClick(std::function<void()> call) { onClick = std::move(call); } // replaces the one before
    void Click();                                                             // as by the player's finger
    void CopyFrom(const Component& original, const CloneMap& copies) override;

private:
    friend class Pointer;
    bool interactable = true, pressed = false;
    std::function<void()> onClick;
};

class Slider : public Component
{
public:
    float min = 0, max = 1;
    bool draggable = true;
    void SetRange(float newMin, float newMax);
    void SetValue(float newValue); // kept in its range, reads back exactly; tells when it differs
    float Value() const { return value; }
    float Share() const { return max > min ? (value - min) / (max - min) : 0; }
    void SetOnChange(std::function<void(float)> call) { onChange = std::move(call); }
    Ref<SceneObject> fill; // as long as its share: never narrower than it is high
    float fillInset = 0;
    void CopyFrom(const Component& original, const CloneMap& copies) override;

private:
    float value = 0;
    std::function<void(float)> onChange;
};
