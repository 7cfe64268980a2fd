/*
 * Turns every visible object of the interface into quads and draws them in one batch, in the order
 * of ShownInOrder. PaintAll takes a Look of each object and paints it anew only if that differs
 * from the last one, if something was still put off, or if the graphic moves by itself; otherwise
 * the kept quads serve again. These quads point into the shared atlas. When it is emptied,
 * letters, sprites and kept quads must therefore be forgotten together, before the frame is
 * painted a second time.
 */
#include "engine/ui/Painter.h"

#include "engine/assets/Assets.h"
#include "engine/device/Device.h"
#include "engine/render/Drawable.h"
#include "engine/ui/Brush.h"
#include "engine/ui/DrawOrder.h"
#include "engine/ui/FlatFigure.h"
#include "engine/ui/Fonts.h"
#include "engine/ui/LetterPictures.h"
#include "engine/ui/SpritePictures.h"
#include "engine/ui/Sprites.h"
#include "engine/ui/TextLayout.h"

#include <epoxy/gl.h>

#include <unordered_map>

namespace
{
constexpr float LipShare = 2 / 3.f; // of its lip: how far a button that is held down sinks
constexpr int KeptFrames = 60;      // what is unseen for longer is forgotten

// All that the quads of an object depend on. While none of it changes, they are drawn again as they are.
struct Look
{
    Brush::Place place;
    Rect room, clip;
    Colour colour;
    // Compared by address alone: a style or sprite that was changed in place would not count as a
    // change.
    const void *surface = nullptr, *picture = nullptr;
    uint32_t text = 0;
    int face = 0, letters = 0;
    float filled = 1, sinks = 0;
    bool isOff = false;
    bool operator==(const Look&) const = default;
};

struct Drawn
{
    Look look;
    std::vector<Quad> quads;
    TextLayout text;
    // Version and room that the layout was made for. They are kept apart from the look, so that
    // moving or fading a text makes new quads but no new layout.
    uint32_t textVersion = 0;
    Vec2 textRoom{0};
    std::unique_ptr<Picture> effect;
    int lastFrame = 0;
    // False until the object was painted without anything being put off; as long as it is, the
    // object is painted every frame.
    bool isWhole = false;
};

struct Sheet // what this frame is drawn on
{
    Mat4 fromWorld{1}; // to units about the root's middle
    Vec2 size{0};      // in pixels
    float unit = 1;    // pixels

    Brush::Place PlaceOf(const Mat4& world, float sinks) const
    {
        const Mat4 place = fromWorld * world;
        const glm::mat2 axes(Vec2(place[0]) * unit, Vec2(place[1]) * unit);
        // The root's middle is the middle of the screen. On 1920 x 1080 pixels with a unit of 2,
        // the point (100, 50) lands at (1160, 640). The sinking goes along the object's own upward
        // axis, so a turned button sinks in its own direction.
        return {axes, size / 2.f + Vec2(place[3]) * unit - axes[1] * sinks};
    }
    Rect ClipOf(const Shown& shown) const
    {
        if (!shown.isClipped)
            return {Vec2(0), size};
        // Cuts the clip to the screen: from -1000 and 500 wide, at unit 1 on 1920 pixels, it runs
        // from -40 to 460 and becomes 0 to 460. A clip wholly outside gets a negative size, which
        // Paint takes as nothing to draw.
        const Vec2 low = size / 2.f + shown.clip.min * unit, high = low + shown.clip.size * unit;
        return {glm::max(low, Vec2(0)), glm::min(high, size) - glm::max(low, Vec2(0))};
    }
};

// ---- Buttons --------------------------------------------------------------------------------------------------------------

const Image* FaceOf(const Button* button)
{
    return button ? button->Get<Image>() : nullptr;
}

// The darker edge below the face.
float LipOf(const UiStyle* style)
{
    // A lip is known by its layers: the first fills everything and the second leaves room on its
    // last side only. Insets (0, 0, 0, 0) and (0, 0, 0, 6) make a lip of 6, anything else makes
    // none.
    return style && style->layers.size() > 1 && style->layers[0].inset == Vec4(0) && Vec3(style->layers[1].inset) == Vec3(0)
               ? style->layers[1].inset.w
               : 0;
}

const UiStyle& Stone()
{
    static const UiStyle none, *const stone = Styles::Find("btn.stone");
    return stone ? *stone : none;
}

const std::vector<UiStyle::Layer>& LayersOf(const Image& image, bool isOff)
{
    const UiStyle& style = *image.Style();
    if (!isOff)
        return style.layers;
    // A style's own layers for the switched-off state win. Without them, buttons with a lip turn
    // to stone and all others look as before.
    return !style.off.empty() ? style.off : LipOf(&style) > 0 ? Stone().layers : style.layers;
}

// ---- What objects show ----------------------------------------------------------------------------------------------------

// Dark everywhere but where the tutorial points.
void PaintSpotlight(Brush& brush, const Image& image, const Look& look, bool isRound)
{
    const auto number = [&](const char* name) { return image.Parameter(name) ? *image.Parameter(name) : Vec4(0); };
    // Half the opening: one number for a circle, one each for width and height of a rectangle.
    // Centre (100, 50) with reach (40, 20) opens from (60, 30), 80 by 40.
    const Vec2 reach = isRound ? Vec2(number("_Slider").x) : Vec2(number("_SliderX").x, number("_SliderY").x);
    const Vec2 low = Vec2(number("_Center")) - reach;
    Colour dark = image.Style() ? image.Style()->layers.front().fill->top : Colour{0, 0, 0, 1};
    dark.a *= look.colour.a;
    brush.Spotlight(look.room, dark, {low, 2.f * reach}, isRound);
}

void Paint(Brush& brush, const Image& image, const Look& look)
{
    // The two guide materials replace the picture altogether; neither style nor sprite is painted
    // then, and the style only lends its colour.
    const std::string& material = image.Material();
    if (material == "Shader/GuideMask/RectGuidanceMat" || material == "Shader/GuideMask/CircleGuidanceMat")
        return PaintSpotlight(brush, image, look, material.ends_with("CircleGuidanceMat"));
    // Just one of the two shares is set. An image without a fill comes with 1 and counts as a full
    // bar.
    FilledShare filled;
    (image.fill == Image::Fill::Ring ? filled.ring : filled.bar) = look.filled;
    if (image.Style())
        brush.Surface(LayersOf(image, look.isOff), look.room, look.colour, filled, look.sinks);
    // Painted after the surface and so on top of it. It moves down with the face of a held button.
    if (image.Sprite())
        brush.Sprite(*image.Sprite()->recipe, image.Sprite()->own ? &*image.Sprite()->own : nullptr,
            {look.room.min - Vec2(0, look.sinks), look.room.size}, look.colour, filled);
}

void Paint(Brush& brush, const Label& label, const Look& look, Drawn& drawn)
{
    const UiTextStyle& style = label.Style();
    // Line breaks depend on the text, the size of the room and the face. The count of shown
    // letters is not among them, so a text that appears bit by bit keeps its layout.
    if (drawn.textVersion != look.text || drawn.textRoom != look.room.size || drawn.text.face != look.face)
        drawn.text = TextLayout::Of(label, look.room);
    drawn.textVersion = look.text;
    drawn.textRoom = look.room.size;
    // The plate keeps its own colours and only fades with the label.
    const Colour faint{1, 1, 1, look.colour.a};
    if (style.plate)
        brush.Surface({style.plate->surface},
            {drawn.text.extent.min - style.plate->room, drawn.text.extent.size + 2.f * style.plate->room}, faint);
    Brush::Ink ink{look.colour, label.Outline(), style.shadow, label.OutlineWidth(), style.shadowDown};
    if (look.isOff)
        ink.outline = Stone().layers.front().fill->top;
    // The text's colour already has the object's alpha in it; outline and shadow have to be given
    // it here, or they would stay behind when a label fades.
    ink.outline.a *= look.colour.a;
    ink.shadow.a *= look.colour.a;
    brush.Text(drawn.text, ink, look.letters);
}

void Paint(Brush& brush, const FlatFigure& figure, const Look& look, float unit)
{
    const Json& drawing = Assets::Document("icons.json")["figures"][figure.Shown()];
    const Vec2 box(drawing["box"][0].AsFloat(), drawing["box"][1].AsFloat());
    // The whole box fits in without distortion. A box of 50 x 20 in a room of 100 x 60 is scaled
    // by 2 to 100 x 40, centred across and standing on the lower edge. Hopping lifts it from
    // there, stretching changes its height only.
    const float scale = std::min(look.room.size.x / box.x, look.room.size.y / box.y);
    const Rect room{{look.room.Middle().x - box.x * scale / 2, look.room.min.y + figure.Hop() * scale},
        box * scale * Vec2(1, figure.Stretch())};
    // Part i of the figure is part i of the drawing, so hidden parts are skipped without closing
    // the gap in the count.
    for (size_t i = 0; i < figure.Parts().size(); ++i)
        if (const FlatFigure::Part& part = figure.Parts()[i]; part.isShown)
            brush.Picture(
                SpritePictures::OfPart(drawing["parts"][i], box, scale * unit), room, look.colour, part.scale, part.degrees);
}
// Effects among the pages are small scenes of their own.
void Paint(Drawable& effect, const Shown& shown, const Sheet& sheet, Drawn& drawn)
{
    constexpr float Largest = 512; // pixels
    const Vec4 reach = effect.Reach();
    // Twice the half height, in pixels. A reach of 3 at 100 pixels per unit would need 600 and
    // gets 512; the quad below still covers the full 6 units, so the picture is stretched and not
    // cut.
    const int side = int(std::min(2 * reach.w * sheet.unit, Largest));
    if (side <= 0)
        return;
    Renderer::Portrait portrait{.toSun{-0.42f, 0.72f, -0.62f}, .middle = Vec2(reach), .halfHeight = reach.w};
    effect.Collect(portrait.shapes, portrait.toEye);
    // The picture is kept from frame to frame and replaced only when its side changes.
    if (!drawn.effect || drawn.effect->width != side)
        drawn.effect = std::make_unique<Picture>(side, side);
    Renderer::DrawPortrait(portrait, *drawn.effect);
    // The reach is given in the world and not in an object's own space, hence the unit matrix.
    Brush brush(drawn.quads, sheet.PlaceOf(Mat4(1), 0), sheet.ClipOf(shown), sheet.unit);
    brush.Picture({.part{0, 0, 1, 1}, .texture = UiPainter::TextureOf(*drawn.effect)}, {Vec2(reach) - reach.w, Vec2(2 * reach.w)},
        Colour{1, 1, 1, shown.alpha});
}

// ---- Objects --------------------------------------------------------------------------------------------------------------

Look LookOf(const Shown& shown, const Sheet& sheet)
{
    const Graphic& graphic = *shown.graphic;
    const Image* const face = FaceOf(shown.button);
    const bool isFace = face == &graphic;
    const float lip = face ? LipOf(face->Style()) : 0;
    // With a lip of 6 a held button sinks by 4.
    const float sinks = lip > 0 && shown.button->IsPressed() ? lip * LipShare : 0;
    Look look;
    // What lies on the button moves as a whole. The face itself stays in place and carries the
    // depth in its look instead, since its lip must not move along.
    look.place = sheet.PlaceOf(shown.object->WorldMatrix(), isFace ? 0 : sinks);
    look.room = graphic.GetOrAdd<UiRect>().LocalRect();
    look.clip = sheet.ClipOf(shown);
    look.colour = graphic.colour.WithAlpha(graphic.colour.a * shown.alpha);
    // The face of a disabled button is always off. Its texts and icons are so only if the face
    // turns to stone, not if the style brings its own layers for it.
    look.isOff = shown.button && !shown.button->IsInteractable() && (isFace || (lip > 0 && face->Style()->off.empty()));
    look.sinks = isFace ? sinks : 0;
    if (const auto* image = dynamic_cast<const Image*>(&graphic))
    {
        look.surface = image->Style();
        look.picture = image->Sprite().get();
        look.filled = image->fill == Image::Fill::None ? 1 : image->fillAmount;
    }
    else if (const auto* label = dynamic_cast<const Label*>(&graphic))
    {
        look.text = label->Version();
        // Part of the look, so that a change of language paints the labels again even where their
        // text stayed the same.
        look.face = Fonts::FaceOf(label->Font());
        look.letters = label->ShownLetters();
    }
    return look;
}

void Paint(const Graphic& graphic, const Look& look, const Sheet& sheet, Drawn& drawn)
{
    // An object scaled to nothing or clipped away leaves no quads; the caller has emptied the list
    // already.
    if (glm::determinant(look.place.axes) == 0 || look.clip.size.x <= 0 || look.clip.size.y <= 0)
        return;
    Brush brush(drawn.quads, look.place, look.clip, sheet.unit);
    if (const auto* image = dynamic_cast<const Image*>(&graphic))
        Paint(brush, *image, look);
    else if (const auto* label = dynamic_cast<const Label*>(&graphic))
        Paint(brush, *label, look, drawn);
    else if (const auto* figure = dynamic_cast<const FlatFigure*>(&graphic))
        Paint(brush, *figure, look, sheet.unit);
    else if (const auto* raw = dynamic_cast<const RawImage*>(&graphic); raw && raw->picture)
        brush.Picture({.part{0, 0, 1, 1}, .texture = UiPainter::TextureOf(*raw->picture)}, look.room, look.colour);
}

// Figures breathe, cameras go on drawing, materials have parameters.
bool IsStill(const Graphic& graphic)
{
    // Any graphic that is neither a label nor an image without material is painted every frame.
    const auto* const image = dynamic_cast<const Image*>(&graphic);
    return image ? image->Material().empty() : dynamic_cast<const Label*>(&graphic) != nullptr;
}

using Known = std::unordered_map<uint64_t, Drawn>; // by the object's number

std::vector<const Drawn*> PaintAll(const Sheet& sheet, Known& known, int frame)
{
    std::vector<const Drawn*> all;
    for (const Shown& shown : ShownInOrder())
    {
        // Skipped objects keep their old frame number, and so are forgotten after a while like
        // those that are gone.
        if (shown.alpha * (shown.graphic ? shown.graphic->colour.a : 1) <= 0)
            continue;
        // References into an unordered_map outlive later insertions, so the list may point at the
        // entries. Only erasing or clearing breaks them.
        Drawn& drawn = known[shown.object->Number()];
        drawn.lastFrame = frame;
        if (shown.effect)
        {
            drawn.quads.clear();
            Paint(*shown.effect, shown, sheet, drawn);
        }
        else if (const Look look = LookOf(shown, sheet); look != drawn.look || !drawn.isWhole || !IsStill(*shown.graphic))
        {
            drawn.look = look;
            drawn.quads.clear();
            // If the number differs after painting, something of this object was put off, and it
            // must be tried again in the next frame although its look is the same.
            const int putOff = SpritePictures::PutOff();
            Paint(*shown.graphic, look, sheet, drawn);
            drawn.isWhole = SpritePictures::PutOff() == putOff;
        }
        all.push_back(&drawn);
    }
    return all;
}
} // namespace

unsigned UiPainter::TextureOf(const Picture& picture)
{
    return picture.Texture();
}

void UiPainter::Draw()
{
    static Known known;
    static QuadBatch batch;
    static int frame = 0;
    const RootCanvas* root = RootCanvas::Get();
    if (!root)
        return;
    GLint target = 0; // the atlas and its icons are drawn elsewhere on the way
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &target);

    ++frame;
    const Sheet sheet{glm::inverse(root->Object().WorldMatrix()), Device::ScreenSize(), root->PixelsPerUnit()};
    SpritePictures::BeginFrame();
    std::vector<const Drawn*> all = PaintAll(sheet, known, frame);
    // Clearing the map leaves every pointer in the list dangling, so the list has to be made anew
    // and not merely added to.
    if (Atlas::MakeRoom() || SpritePictures::AreTooMany()) // at once, or this frame would have gaps
    {
        LetterPictures::Forget();
        SpritePictures::Forget();
        known.clear();
        all = PaintAll(sheet, known, frame);
    }
    for (const Drawn* drawn : all)
        batch.Add(drawn->quads);
    // Drops nothing that is in the list, whose entries all carry this frame's number. In frame
    // 100, what was last shown before frame 40 goes.
    std::erase_if(known, [&](const auto& entry) { return entry.second.lastFrame < frame - KeptFrames; });

    // Painting may have bound other targets and set other viewports for atlas, icons and effects,
    // so both are put back before the batch is drawn.
    glBindFramebuffer(GL_FRAMEBUFFER, GLuint(target));
    glViewport(0, 0, GLsizei(sheet.size.x), GLsizei(sheet.size.y));
    batch.Draw(sheet.size);
}
