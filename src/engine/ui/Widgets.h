// What pages are made of: pictures, texts, buttons, sliders.
#pragma once

#include "engine/ui/Pointer.h"
#include "engine/ui/Styles.h"

#include <functional>
#include <memory>
#include <string>

class Picture;
namespace Portraits
{
struct Subject; // a model at its level; see animation/Portraits.h
}
struct SpriteData; // found by atlas and name; see ui/Sprites.h

// Anything that is drawn on a page. One on each object.
class Graphic : public Component
{
public:
    Colour colour; // what it shows is multiplied with it; of texts the colour of the letters
    bool takesHits = true;
    bool keepsEvents = false; // what nobody on it or below it handles ends here, it does not reach the page
    // Asked whether it takes a touch at this place; "no" lets the touch through to whatever lies below, the scene included.
    std::function<bool(Vec2 pixels)> filter;
    void SetAlpha(float alpha) { colour.a = alpha; }

    virtual Vec2 FittedSize(Vec2 own) const { return own; } // of its rectangle, where that follows what is shown
    void OnAdded() override;
    void CopyFrom(const Component& original, const CloneMap& copies) override;
};

class Image : public Graphic
{
public:
    // A missing one is reported, the old one stays. Icons that stand for a row of a table can show that row's "own" piece.
    bool SetSprite(const std::string& atlas, const std::string& name, const Portraits::Subject* own = nullptr);
    void SetSprite(std::shared_ptr<const SpriteData> found); // none: the old one stays
    const std::shared_ptr<const SpriteData>& Sprite() const { return sprite; }
    const std::string& SpriteName() const;
    void SetNativeSize();
    void SetStyle(const std::string& name); // a surface of the page file, drawn below the sprite; empty: none
    const UiStyle* Style() const { return surface; }
    // How much of it is drawn: a bar from the left, its ends staying round (height + share x (width - height), nothing at 0), or
    // a ring clockwise from the top.
    enum class Fill
    {
        None,
        Ring,
        Bar
    };
    Fill fill = Fill::None;
    float fillAmount = 1;
    // A look of its own, by path, with parameters by name; they may come before it has arrived.
    void SetMaterial(const std::string& path) { material = path; }
    void SetParameter(const std::string& name, Vec4 value);
    const std::string& Material() const { return material; }
    const Vec4* Parameter(const std::string& name) const;
    void CopyFrom(const Component& original, const CloneMap& copies) override;

private:
    std::shared_ptr<const SpriteData> sprite;
    const UiStyle* surface = nullptr;
    std::string material;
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
    void SetStyle(const std::string& name); // size, smallest size, outline; its colour becomes the style's
    const UiTextStyle& Style() const { return *lettering; }
    void SetFont(const std::string& face); // "SC", "TC", "JP", "KR": each language has its own forms
    const std::string& Font() const { return font; }
    enum class Align
    {
        Left,
        Centre,
        Right
    };
    Align align = Align::Centre;
    bool top = false; // starts at the upper edge; else in the middle
    bool colourTags = true, wraps = true, shrinks = true;
    float room = 0; // kept free before the text, for an icon
    void SetOutline(Colour outlineColour, float width);
    Colour Outline() const { return outline; }
    float OutlineWidth() const { return outlineWidth; }
    void FollowText(bool follows);                        // its rectangle is as wide as its text
    float PreferredWidth() const;                         // on one line
    float PreferredHeight() const;                        // at its present width
    int LetterCount() const;                              // without tags
    void ShowLetters(int count) { shownLetters = count; } // the first ones alone; -1: all
    int ShownLetters() const { return shownLetters; }
    uint32_t Version() const { return version; } // another one whenever a text, style, font or outline was set

    Label();
    Vec2 FittedSize(Vec2 own) const override;
    void CopyFrom(const Component& original, const CloneMap& copies) override;

private:
    void Changed();
    std::string text, font; // no font: that of the language in use
    const UiTextStyle* lettering;
    Colour outline{0, 0, 0, 0};
    float outlineWidth = 0;
    int shownLetters = -1;
    bool followsText = false;
    uint32_t version = 1;
};

// Without either flag there is no click; only "interactable" shows in its looks.
class Button : public PointerTarget
{
public:
    bool enabled = true;
    void SetInteractable(bool value) { interactable = value; }
    bool IsInteractable() const { return interactable; }
    bool IsPressed() const { return pressed; }                                 // held down: all but its lip lies lower
    void SetOnClick(std::function<void()> call) { onClick = std::move(call); } // replaces the one before
    void Click();                                                              // as by the player's finger

    void OnAdded() override;
    void OnDisable() override { pressed = false; }
    bool Handles(PointerKind kind) const override;
    void Handle(PointerKind kind, const PointerEvent& event) override;
    static void Describe(Fields<Button>& fields);

private:
    bool interactable = true, pressed = false;
    std::function<void()> onClick;
};

class Slider : public PointerTarget
{
public:
    bool draggable = false; // one with a handle
    void SetRange(float newMin, float newMax);
    float Min() const { return min; }
    float Max() const { return max; }
    void SetValue(float newValue); // kept in its range, reads back exactly; tells when it differs
    float Value() const { return value; }
    float Share() const { return max > min ? (value - min) / (max - min) : 0; }
    void SetOnChange(std::function<void(float)> call) { onChange = std::move(call); }
    void SetParts(Image* newFill, UiRect* newHandle); // the picture that it fills; what the finger holds; none of each is fine

    bool Handles(PointerKind kind) const override;
    void Handle(PointerKind kind, const PointerEvent& event) override;
    static void Describe(Fields<Slider>& fields);
    void CopyFrom(const Component& original, const CloneMap& copies) override;

private:
    void Show() const;
    float min = 0, max = 1, value = 0;
    Ref<Image> fill;
    Ref<UiRect> handle;
    std::function<void(float)> onChange;
};
