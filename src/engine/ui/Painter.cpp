#include "engine/ui/Painter.h"

#include "engine/assets/Assets.h"
#include "engine/device/Device.h"
#include "engine/render/Surface.h"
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
    const void *surface = nullptr, *picture = nullptr;
    uint64_t text = 0;
    float filled = 1, sinks = 0;
    bool isOff = false;
    bool operator==(const Look&) const = default;
};

struct Drawn
{
    Look look;
    std::vector<Quad> quads;
    TextLayout text;
    uint64_t textVersion = 0;
    Vec2 textRoom{0};
    int lastFrame = 0;
};

struct Pen // of this frame
{
    Mat4 fromWorld{1}; // to units about the root's middle
    Vec2 screen{0};
    float unit = 1;

    Brush::Place PlaceOf(const SceneObject& object, float sinks) const
    {
        const Mat4 place = fromWorld * object.WorldMatrix();
        const glm::mat2 axes(Vec2(place[0]) * unit, Vec2(place[1]) * unit);
        return {axes, screen / 2.f + Vec2(place[3]) * unit - axes[1] * sinks};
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
    return !style.off.empty() ? style.off : LipOf(&style) > 0 ? Stone().layers : style.layers;
}

// ---- What objects show ----------------------------------------------------------------------------------------------------

void Paint(Brush& brush, const Image& image, const Look& look)
{
    FilledShare filled;
    (image.fill == Image::Fill::Ring ? filled.ring : filled.bar) = look.filled;
    if (image.Style())
        brush.Surface(LayersOf(image, look.isOff), look.room, look.colour, filled, look.sinks);
    if (image.Sprite())
        brush.Sprite(*image.Sprite()->recipe, image.Sprite()->own ? &*image.Sprite()->own : nullptr,
            {look.room.min - Vec2(0, look.sinks), look.room.size}, look.colour, filled);
}

void Paint(Brush& brush, const Label& label, const Look& look, Drawn& drawn)
{
    const UiTextStyle& style = label.Style();
    if (drawn.textVersion != label.Version() || drawn.textRoom != look.room.size)
        drawn.text = TextLayout::Of(label, look.room);
    drawn.textVersion = label.Version();
    drawn.textRoom = look.room.size;
    const Colour faint{1, 1, 1, look.colour.a};
    if (style.plate)
        brush.Surface({style.plate->surface},
            {drawn.text.extent.min - style.plate->room, drawn.text.extent.size + 2.f * style.plate->room}, faint);
    Brush::Ink ink{look.colour, label.Outline(), style.shadow, label.OutlineWidth(), style.shadowDown};
    if (look.isOff)
        ink.outline = Stone().layers.front().fill->top;
    ink.outline.a *= look.colour.a;
    ink.shadow.a *= look.colour.a;
    brush.Text(drawn.text, Fonts::FaceOf(label.Font()), ink, label.ShownLetters());
}

void Paint(Brush& brush, const FlatFigure& figure, const Look& look, float unit)
{
    const Json& drawing = Assets::Document("icons.json")["figures"][figure.Shown()];
    const Vec2 box(drawing["box"][0].AsFloat(), drawing["box"][1].AsFloat());
    const float scale = std::min(look.room.size.x / box.x, look.room.size.y / box.y);
    const Rect room{{look.room.Middle().x - box.x * scale / 2, look.room.min.y + figure.Hop() * scale},
        box * scale * Vec2(1, figure.Stretch())};
    for (size_t i = 0; i < figure.Parts().size(); ++i)
        if (const FlatFigure::Part& part = figure.Parts()[i]; part.isShown)
            brush.Picture(
                SpritePictures::OfPart(drawing["parts"][i], box, scale * unit), room, look.colour, part.scale, part.degrees);
}
} // namespace

void UiPainter::Draw()
{
    static std::unordered_map<uint64_t, Drawn> known; // by the object's number
    static QuadBatch batch;
    static int frame = 0;
    const RootCanvas* root = RootCanvas::Get();
    if (!root)
        return;
    GLint target = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &target);
    if (Atlas::MakeRoom())
    {
        LetterPictures::Forget();
        SpritePictures::Forget();
        known.clear();
    }

    ++frame;
    const Pen pen{glm::inverse(root->Object().WorldMatrix()), Device::ScreenSize(), root->PixelsPerUnit()};
    const Rect screen{Vec2(0), pen.screen};
    for (const Shown& shown : ShownInOrder())
    {
        const Graphic* graphic = shown.graphic;
        if (!graphic || graphic->colour.a * shown.alpha <= 0)
            continue;
        Drawn& drawn = known[shown.object->Number()];
        drawn.lastFrame = frame;

        const auto* const image = dynamic_cast<const Image*>(graphic);
        const auto* const label = dynamic_cast<const Label*>(graphic);
        const Image* const face = FaceOf(shown.button);
        const float lip = face ? LipOf(face->Style()) : 0;
        const float sinks = lip > 0 && shown.button->IsPressed() ? lip * LipShare : 0;
        Look look;
        look.place = pen.PlaceOf(*shown.object, face == image ? 0 : sinks);
        look.room = graphic->GetOrAdd<UiRect>().LocalRect();
        look.clip = screen;
        if (shown.isClipped)
        {
            const Vec2 low = pen.screen / 2.f + shown.clip.min * pen.unit;
            look.clip.min = glm::max(low, Vec2(0));
            look.clip.size = glm::min(low + shown.clip.size * pen.unit, pen.screen) - look.clip.min;
        }
        look.colour = graphic->colour.WithAlpha(graphic->colour.a * shown.alpha);
        look.isOff =
            shown.button && !shown.button->IsInteractable() && (face == image || (lip > 0 && face->Style()->off.empty()));
        if (image)
        {
            look.surface = image->Style();
            look.picture = image->Sprite().get();
            look.filled = image->fill == Image::Fill::None ? 1 : image->fillAmount;
            look.sinks = face == image ? sinks : 0;
        }
        else if (label)
            look.text = uint64_t(label->Version()) << 32 | uint32_t(label->ShownLetters());

        const bool isMoving = !image && !label; // figures breathe, cameras go on drawing
        if (isMoving || look != drawn.look)
        {
            drawn.look = look;
            drawn.quads.clear();
            if (glm::determinant(look.place.axes) != 0 && look.clip.size.x > 0 && look.clip.size.y > 0)
            {
                Brush brush(drawn.quads, look.place, look.clip, pen.unit);
                if (image)
                    Paint(brush, *image, look);
                else if (label)
                    Paint(brush, *label, look, drawn);
                else if (const auto* figure = dynamic_cast<const FlatFigure*>(graphic))
                    Paint(brush, *figure, look, pen.unit);
                else if (const auto* raw = dynamic_cast<const RawImage*>(graphic); raw && raw->picture)
                    brush.Picture({.part{0, 0, 1, 1}, .texture = raw->picture->Texture()}, look.room, look.colour);
            }
        }
        batch.Add(drawn.quads);
    }
    std::erase_if(known, [&](const auto& entry) { return entry.second.lastFrame < frame - KeptFrames; });

    glBindFramebuffer(GL_FRAMEBUFFER, GLuint(target));
    glViewport(0, 0, GLsizei(pen.screen.x), GLsizei(pen.screen.y));
    batch.Draw(pen.screen);
}
