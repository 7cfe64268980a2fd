/*
 * Holds the state of the things a page is made of and passes on what changes it. Graphics and
 * buttons enter themselves in their object's UiRect when they are added. Labels count up a version
 * with their changes and ask for a new layout if their rectangle follows the text. Buttons and
 * sliders take pointer events and turn them into a click or a value, and a slider moves its fill
 * and handle before it tells its listener.
 */
#include "engine/ui/Widgets.h"

#include "engine/ui/Sprites.h"

#include <algorithm>

// ---- Pictures -------------------------------------------------------------------------------------------------------------

void Graphic::OnAdded()
{
    // The rectangle has one place for a graphic, so a second one on the same object would take the
    // place of the first.
    GetOrAdd<UiRect>().parts.graphic = this;
}

void Graphic::CopyFrom(const Component& original, const CloneMap&)
{
    const auto& from = static_cast<const Graphic&>(original);
    colour = from.colour;
    takesHits = from.takesHits;
    keepsEvents = from.keepsEvents;
}

bool Image::SetSprite(const std::string& atlas, const std::string& name, const Portraits::Subject* own)
{
    auto found = Sprites::Find(atlas, name, own);
    if (!found)
        return false;
    sprite = std::move(found);
    return true;
}

void Image::SetSprite(std::shared_ptr<const SpriteData> found)
{
    if (found)
        sprite = std::move(found);
}

const std::string& Image::SpriteName() const
{
    // Static, because a reference to it is returned.
    static const std::string none;
    return sprite ? sprite->name : none;
}

void Image::SetNativeSize()
{
    if (sprite)
        GetOrAdd<UiRect>().SetSize(sprite->size);
}

void Image::SetStyle(const std::string& name)
{
    surface = name.empty() ? nullptr : Styles::Find(name);
}

void Image::SetParameter(const std::string& name, Vec4 value)
{
    // Names are unique in the list: a known one gets the new value, and a new one goes to the end.
    const auto found = std::ranges::find(parameters, name, &std::pair<std::string, Vec4>::first);
    if (found == parameters.end())
        parameters.emplace_back(name, value);
    else
        found->second = value;
}

const Vec4* Image::Parameter(const std::string& name) const
{
    // The result points into the list, so adding a parameter later can leave it dangling.
    const auto found = std::ranges::find(parameters, name, &std::pair<std::string, Vec4>::first);
    return found == parameters.end() ? nullptr : &found->second;
}

void Image::CopyFrom(const Component& original, const CloneMap& copies)
{
    Graphic::CopyFrom(original, copies);
    const auto& from = static_cast<const Image&>(original);
    sprite = from.sprite;
    surface = from.surface;
    material = from.material;
    parameters = from.parameters;
    fill = from.fill;
    fillAmount = from.fillAmount;
}

void RawImage::CopyFrom(const Component& original, const CloneMap& copies)
{
    Graphic::CopyFrom(original, copies);
    picture = static_cast<const RawImage&>(original).picture;
}

// ---- Texts ----------------------------------------------------------------------------------------------------------------

Label::Label()
{
    // All labels without a style share this one, so "lettering" is never null and Style() can
    // always follow it. A label takes no hits unless told to, so a text on a button leaves the
    // touch to the button.
    static const UiTextStyle plain;
    lettering = &plain;
    takesHits = false;
}

void Label::Changed()
{
    ++version;
    // Other labels keep their rectangle whatever they say, so they need no new layout.
    if (followsText)
        GetOrAdd<UiRect>().MarkLayout();
}

void Label::SetText(std::string newText)
{
    // The same text again costs nothing: the version stays, and whoever compares it sees no
    // change.
    if (newText == text)
        return;
    text = std::move(newText);
    Changed();
}

void Label::SetStyle(const std::string& name)
{
    // An unknown name keeps the old style. A known one also replaces a colour or outline set
    // before, so set those after the style.
    if (const UiTextStyle* found = Styles::FindText(name))
    {
        lettering = found;
        colour = found->colour;
        outline = found->outline;
        outlineWidth = found->outlineWidth;
    }
    Changed();
}

void Label::SetFont(const std::string& face)
{
    if (face == font)
        return;
    font = face;
    Changed();
}

void Label::SetOutline(Colour outlineColour, float width)
{
    outline = outlineColour;
    outlineWidth = width;
    Changed();
}

void Label::FollowText(bool follows)
{
    followsText = follows;
    // Marked when switched off too, as the rectangle then goes back to its own width.
    GetOrAdd<UiRect>().MarkLayout();
}

Vec2 Label::FittedSize(Vec2 own) const
{
    // Only the width follows the text; the height stays its own.
    return followsText ? Vec2(PreferredWidth(), own.y) : own;
}

void Label::CopyFrom(const Component& original, const CloneMap& copies)
{
    Graphic::CopyFrom(original, copies);
    const auto& from = static_cast<const Label&>(original);
    text = from.text;
    font = from.font;
    lettering = from.lettering;
    align = from.align;
    top = from.top;
    colourTags = from.colourTags;
    wraps = from.wraps;
    shrinks = from.shrinks;
    room = from.room;
    outline = from.outline;
    outlineWidth = from.outlineWidth;
    followsText = from.followsText;
    // Last, because it reads the "followsText" that was just copied.
    Changed();
}

// ---- Buttons --------------------------------------------------------------------------------------------------------------

void Button::OnAdded()
{
    GetOrAdd<UiRect>().parts.button = this;
}

void Button::Describe(Fields<Button>& fields)
{
    fields("enabled", &Button::enabled)("interactable", &Button::interactable);
}

// One that cannot be pressed still keeps the touch from what lies below.
bool Button::Handles(PointerKind kind) const
{
    return kind == PointerKind::Down || kind == PointerKind::Up || kind == PointerKind::Click;
}

void Button::Handle(PointerKind kind, const PointerEvent&)
{
    // Any event but a press on a working button lets go of it, so Up and Click both end the
    // pressed look.
    pressed = kind == PointerKind::Down && enabled && interactable;
    if (kind == PointerKind::Click)
        Click();
}

void Button::Click()
{
    // Checked here and not in Handles, so calls from code obey the same rules as the finger.
    if (!enabled || !interactable || !IsActive() || !onClick)
        return;
    const auto call = onClick; // it may set another one, or destroy the button
    Guard("click on " + Object().Name(), call);
}

// ---- Sliders --------------------------------------------------------------------------------------------------------------

void Slider::Describe(Fields<Slider>& fields)
{
    fields("draggable", &Slider::draggable)("min", &Slider::min)("max", &Slider::max)("value", &Slider::value);
    fields("fill", &Slider::fill)("handle", &Slider::handle);
}

void Slider::CopyFrom(const Component& original, const CloneMap& copies)
{
    Component::CopyFrom(original, copies);
    // The parts are set again after the copying, so that they agree with the value.
    Show();
}

void Slider::SetParts(Image* newFill, UiRect* newHandle)
{
    fill = newFill;
    handle = newHandle;
    Show();
}

void Slider::SetRange(float newMin, float newMax)
{
    min = newMin;
    max = newMax;
    SetValue(value);
    // Needed even if the value stays: with 1 in a range of 0 to 1 that becomes 0 to 4, SetValue
    // returns early, but the share falls from 1 to 0.25.
    Show();
}

void Slider::SetValue(float newValue)
{
    // The inner max keeps the upper limit from lying below the lower one, which std::clamp does
    // not allow. A range from 5 to 2 gives 5.
    newValue = std::clamp(newValue, min, std::max(min, max));
    // This also ends the circle when a listener sets the value it was just told.
    if (newValue == value)
        return;
    value = newValue;
    Show();
    // Called through a copy, so the listener may replace itself while it runs.
    if (const auto call = onChange)
        Guard("change of " + Object().Name(), [&] { call(value); });
}

void Slider::Show() const
{
    if (fill)
        fill->fillAmount = Share();
    if (!handle)
        return;
    // Both anchors stand at the share of the parent's width and the offset along it is 0, so the
    // handle keeps its place when the parent changes size. Its height is left alone.
    handle->SetAnchors({Share(), handle->AnchorMin().y}, {Share(), handle->AnchorMax().y});
    handle->SetAnchoredPosition({0, handle->AnchoredPosition().y});
}

bool Slider::Handles(PointerKind kind) const
{
    return draggable && (kind == PointerKind::Down || kind == PointerKind::DragBegin || kind == PointerKind::Drag);
}

// The handle comes under the finger, as far as its own way goes.
void Slider::Handle(PointerKind, const PointerEvent& event)
{
    // The handle's anchors refer to its parent, so the touch is measured there too; without a
    // handle the slider's own rectangle serves.
    const SceneObject* way = handle ? handle->Object().Parent() : &Object();
    const UiRect* rect = way ? way->Get<UiRect>() : nullptr;
    const RootCanvas* root = RootCanvas::Get();
    if (!rect || !root || rect->Size().x <= 0)
        return;
    const float along = rect->ToLocal(root->FromPixels(event.at)).x - rect->LocalRect().min.x;
    // On a way 200 wide with a range of 0 to 10, a touch 50 from the left gives 2.5. Beyond the
    // ends the value stays at the limit.
    SetValue(min + (max - min) * std::clamp(along / rect->Size().x, 0.f, 1.f));
}
