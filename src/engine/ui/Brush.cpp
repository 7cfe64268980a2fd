/*
 * Turns styled boxes, pictures and texts into a list of quads, in which what lies on top comes
 * later. Boxes are given in units with y upwards; the place turns them into pixels, and a quad
 * keeps the matrix that leads back to its shape. Add cuts a quad to the clip, Shape gives it
 * colours and form, and Simplify and Split may replace it by several parts. These two work on the
 * last quad of the list, so they must directly follow the one they are meant for.
 */
#include "engine/ui/Brush.h"

#include "engine/ui/LetterPictures.h"
#include "engine/ui/SpritePictures.h"
#include "engine/ui/TextLayout.h"

#include <cmath>
#include <numbers>

namespace
{
constexpr float BadgeSize = 0.5f, SizeBesideBadge = 0.9f; // shares of the icon

Colour Times(const Colour& a, const Colour& b)
{
    return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a};
}

Rect Inset(const Rect& box, const Vec4& by) // left, top, right, bottom
{
    // The bottom inset moves the corner: 1, 2, 3, 4 on a box of 100 by 50 at 0, 0 leaves 96 by 44
    // at 1, 4.
    return {box.min + Vec2(by.x, by.w), box.size - Vec2(by.x + by.z, by.y + by.w)};
}

Rect Fitted(const Rect& room, float aspect) // centred
{
    const Vec2 size =
        room.size.x < room.size.y * aspect ? Vec2(room.size.x, room.size.x / aspect) : Vec2(room.size.y * aspect, room.size.y);
    return {room.Middle() - size / 2.f, size};
}
} // namespace

// Still means neither turned nor stretched, to a thousandth of the unit: then letters can be laid
// exactly on pixels.
Brush::Brush(std::vector<Quad>& into, const Place& place, const Rect& clip, float unit)
    : quads(into), place(place), back(glm::inverse(place.axes)), clip(clip), unit(unit),
      isStill(glm::all(glm::lessThan(glm::abs(Vec4(place.axes[0], place.axes[1]) - Vec4(unit, 0, 0, unit)), Vec4(0.001f * unit))))
{
}

Quad* Brush::Add(Quad::Kind kind, const Rect& box, float beyond)
{
    const Vec2 half = box.size / 2.f, middle = place.axes * box.Middle() + place.origin;
    // Half the upright box around the turned one: 10 by 10 turned by 45 degrees at a scale of 1
    // reaches 7.07 to each side, not 5.
    const Vec2 reach = glm::abs(place.axes[0]) * (half.x + beyond) + glm::abs(place.axes[1]) * (half.y + beyond);
    const Vec2 low = glm::max(middle - reach, clip.min), high = glm::min(middle + reach, clip.Max());
    // Null when nothing would be seen, so callers must test it.
    if (low.x >= high.x || low.y >= high.y || half.x <= 0 || half.y <= 0)
        return nullptr;
    Quad& quad = quads.emplace_back();
    quad.kind = kind;
    // The area alone is cut by the clip; middle and half keep those of the whole shape, so a cut
    // box does not move its corners.
    quad.area = {low, high - low};
    quad.toShape = back;
    quad.middle = middle;
    quad.half = half;
    return &quad;
}

// Sides and ends are the pixels left to the edge. A box of 200 by 100 at 0, 0 with unit 1 and
// radius 10 passes 1 and 11, so the inner part runs from 1, 11 to 199, 89. That part becomes plain
// or, if it is hidden anyway, is left out.
void Brush::Simplify(const Rect& box, float sides, float ends, bool isPlain)
{
    constexpr float Worthwhile = 32; // pixels
    const Vec2 middle = place.axes * box.Middle() + place.origin;
    const Vec2 reach = glm::abs(Vec2(place.axes[0].x, place.axes[1].y) * box.size) / 2.f - Vec2(sides, ends);
    // Rounded inwards to whole pixels, so that the parts meet without gap or overlap.
    const Vec2 low = glm::ceil(middle - reach), high = glm::floor(middle + reach);
    if (high.x - low.x >= Worthwhile && high.y - low.y >= Worthwhile)
        Split({low, high - low}, isPlain ? std::optional(Quad::Plain) : std::nullopt, quads.back().kind);
}

void Brush::Split(const Rect& part, std::optional<Quad::Kind> inside, Quad::Kind around)
{
    const Quad whole = quads.back();
    const Vec2 from = whole.area.min, to = whole.area.Max();
    const Vec2 low = glm::clamp(part.min, from, to), high = glm::clamp(part.Max(), from, to);
    // Turned quads, and those whose inner part the clip has cut off, stay in one piece.
    if (place.axes[0].y != 0 || place.axes[1].x != 0 || low.x >= high.x || low.y >= high.y)
        return;
    quads.pop_back();
    const auto add = [&](Vec2 corner, Vec2 other, Quad::Kind kind)
    {
        if (corner.x >= other.x || corner.y >= other.y)
            return;
        // A copy keeps middle, form and colours of the whole, so the strips still draw one shape
        // together.
        quads.push_back(whole);
        quads.back().area = {corner, other - corner};
        quads.back().kind = kind;
    };
    add(from, {to.x, low.y}, around);
    add({from.x, low.y}, {low.x, high.y}, around);
    add({high.x, low.y}, {to.x, high.y}, around);
    add({from.x, high.y}, to, around);
    if (inside)
        add(low, high, *inside);
}

// ---- Surfaces -------------------------------------------------------------------------------------------------------------

void Brush::Surface(const std::vector<UiStyle::Layer>& layers, Rect room, const Colour& tint, FilledShare filled, float sinks)
{
    if (filled.bar <= 0 || filled.ring <= 0)
        return;
    // A bar shrinks towards a square, not to nothing, so its ends keep their form: 200 by 20 at
    // half is 110 wide.
    room.size.x = glm::mix(std::min(room.size.x, room.size.y), room.size.x, filled.bar);
    for (const UiStyle::Layer& layer : layers)
    {
        // The first layer loses height at its top by what it sinks; the others move down whole.
        Rect box = Inset(room, layer.inset);
        (&layer == &layers.front() ? box.size.y : box.min.y) -= sinks;
        if (layer.height > 0)
            box = {{box.min.x, box.Max().y - layer.height}, {box.size.x, layer.height}};
        const bool isRound = layer.shape != UiStyle::Shape::Box;
        if (isRound)
            box = Fitted(box, 1);
        const float most = std::min(box.size.x, box.size.y) / 2, radius = isRound ? most : std::min(layer.radius, most);
        if (layer.shadow)
            CastShadow(layer, box, radius, tint);
        if (layer.tail && layer.fill)
            AddTail(layer, box, room.min.x + layer.tail->x, tint);
        if (layer.fill && layer.shape == UiStyle::Shape::Ring)
            AddRing(layer, box, filled.ring, tint);
        else if (layer.fill && Shape(Quad::Box, box, 1 / unit, *layer.fill, tint, {radius, 0, 0, 0}))
            Simplify(box, 1, radius * unit + 1, true);
        if (layer.border > 0)
            Shape(Quad::Border, box, 1 / unit, {layer.borderColour, layer.borderColour}, tint, {radius, layer.border, 0, 0});
    }
}

// What form holds depends on the kind: radius for a box, radius and width for a border, radius and
// blur for a shadow, thickness and the end's sine and cosine for an arc.
Quad* Brush::Shape(Quad::Kind kind, const Rect& box, float beyond, const UiPaint& paint, const Colour& tint, const Vec4& form)
{
    Quad* const quad = Add(kind, box, beyond);
    if (!quad)
        return nullptr;
    quad->top = Quad::Pack(Times(paint.top, tint));
    quad->bottom = Quad::Pack(Times(paint.bottom, tint));
    quad->form = form;
    return quad;
}

void Brush::CastShadow(const UiStyle::Layer& layer, const Rect& box, float radius, const Colour& tint)
{
    const auto& [down, blur, colour] = *layer.shadow;
    const float softRadius = std::min(std::min(box.size.x, box.size.y) / 2, radius + blur / 2);
    // With all three alphas at 1 the body lets nothing through, and the shadow under it need not
    // be drawn. A ring is open in the middle.
    const bool isHidden =
        layer.fill && layer.shape != UiStyle::Shape::Ring && layer.fill->top.a * layer.fill->bottom.a * tint.a == 1;
    if (Shape(Quad::Shadow, {box.min - Vec2(0, down), box.size}, blur, {colour, colour}, tint, {softRadius, blur, 0, 0}) &&
        isHidden)
        Simplify(box, 1, radius * unit + 1, false);
}

// The corner of a bubble that points at whoever speaks.
void Brush::AddTail(const UiStyle::Layer& layer, const Rect& box, float x, const Colour& tint)
{
    constexpr float Inside = 4; // units of it that the body covers
    const auto& [_, width, length, upwards] = *layer.tail;
    // Of a tail 14 long, 10 stand out above or below the body.
    const Rect tail{{x - width / 2, upwards ? box.Max().y - Inside : box.min.y + Inside - length}, {width, length}};
    if (layer.shadow)
    {
        const Rect below{tail.min + Vec2(width / 4, length / 4 - layer.shadow->down), tail.size / 2.f};
        const Colour& colour = layer.shadow->colour;
        Shape(Quad::Shadow, below, width / 4, {colour, colour}, tint, {width / 4, width / 4, 0, 0});
    }
    // The colour of the edge it grows from, so that it passes into the body.
    const Colour& colour = upwards ? layer.fill->top : layer.fill->bottom;
    Quad* const quad = Shape(Quad::Tail, tail, 0, {colour, colour}, tint, {});
    if (quad && upwards)
        quad->toShape = -quad->toShape;
}

void Brush::AddRing(const UiStyle::Layer& layer, const Rect& box, float share, const Colour& tint)
{
    const float end = share * 2 * std::numbers::pi_v<float>;
    // Sine and cosine are the same for a full turn as for none, so a full ring is drawn as a
    // border.
    if (share < 1)
        Shape(Quad::Arc, box, 1 / unit, *layer.fill, tint, {layer.thickness, std::sin(end), std::cos(end), 0});
    else
        Shape(Quad::Border, box, 1 / unit, *layer.fill, tint, {box.size.x / 2, layer.thickness, 0, 0});
}

void Brush::Spotlight(const Rect& room, const Colour& dark, const Rect& hole, bool isRound)
{
    constexpr float Edge = 8, Corners = 26;
    const Colour white, gold = Styles::ColourOf("gold1");
    if (std::min(hole.size.x, hole.size.y) <= 0)
    {
        Shape(Quad::Plain, room, 0, {dark, dark}, white, {});
        return;
    }
    const Rect rim{hole.min - Edge, hole.size + 2 * Edge};
    const float radius = isRound ? rim.size.x / 2 : std::min(Corners + Edge, std::min(rim.size.x, rim.size.y) / 2);
    // One quad that reaches far past the rim darkens the room; split, the hole is worked out near
    // the rim and the rest is plain.
    if (Shape(Quad::Hole, rim, std::max(room.size.x, room.size.y), {dark, dark}, white, {radius, 0, 0, 0}))
    {
        // Rounded outwards with a pixel to spare, so that the smoothed edge stays within the
        // hole's part.
        const Vec2 low = glm::floor(place.axes * rim.min + place.origin) - 1.f;
        Split({low, glm::ceil(place.axes * rim.Max() + place.origin) + 1.f - low}, Quad::Hole, Quad::Plain);
    }
    Shape(Quad::Border, rim, 1 / unit, {gold, gold}, white, {radius, Edge, 0, 0});
}

// ---- Pictures -------------------------------------------------------------------------------------------------------------

void Brush::Sprite(const Json& recipe, const Portraits::Subject* own, const Rect& room, const Colour& tint, FilledShare filled)
{
    if (recipe.Has("style"))
        if (const UiStyle* style = Styles::Find(recipe["style"].AsText()))
            Surface(style->layers, room, tint, filled);
    const float aspect = SpritePictures::AspectOf(recipe);
    const float pad = recipe["pad"].Or(0.f) * std::min(room.size.x, room.size.y);
    const Rect whole = Fitted(Inset(room, Vec4(pad)), aspect);
    const Json& badge = recipe["badge"];
    Rect main = whole;
    // The badge takes the lower right quarter; the main picture shrinks to nine tenths and moves
    // to the upper left.
    if (!badge.IsNull())
        main = {whole.min + Vec2(0, whole.size.y * (1 - SizeBesideBadge)), whole.size * SizeBesideBadge};
    for (const char* const kind : {"vector", "thing", "model", "person", "set"})
        if (recipe.Has(kind))
            Picture(SpritePictures::OfRecipe(recipe, own, main.size.x * unit), main, tint, Vec2(1), recipe["rot"].Or(0.f));
    if (!badge.IsNull())
        Sprite(badge, nullptr, {whole.min + Vec2(whole.size.x * (1 - BadgeSize), 0), whole.size * BadgeSize}, tint);
}

void Brush::Picture(const SpritePicture& picture, const Rect& room, const Colour& tint, Vec2 scale, float degrees)
{
    const Vec2 size = picture.size * room.size, middle = room.min + picture.corner * room.size + size / 2.f;
    const float beyond = degrees == 0 ? 1 / unit : glm::length(size) / 2;
    Quad* const quad = picture.texture ? Add(Quad::Picture, {middle - size * scale / 2.f, size * scale}, beyond) : nullptr;
    if (!quad)
        return;
    const float turn = glm::radians(degrees);
    // The inverse turn, since this matrix leads from the screen to the shape.
    quad->toShape = glm::mat2(std::cos(turn), -std::sin(turn), std::sin(turn), std::cos(turn)) * quad->toShape;
    quad->form = picture.part;
    quad->texture = picture.texture;
    quad->top = quad->bottom = Quad::Pack(tint);
}

// ---- Texts ----------------------------------------------------------------------------------------------------------------

// Shadow, outline and letters each in one go, or an outline would lie on the letter before.
void Brush::Text(const TextLayout& text, const Ink& ink, int letters)
{
    if (ink.shadowDown > 0)
        Letters(text, letters, ink.outlineWidth, {0, -ink.shadowDown}, &ink.shadow, ink.letters);
    if (ink.outlineWidth > 0 && ink.outline.a > 0)
        Letters(text, letters, ink.outlineWidth, {}, &ink.outline, ink.letters);
    Letters(text, letters, 0, {}, nullptr, ink.letters);
}

void Brush::Letters(const TextLayout& text, int letters, float outline, Vec2 moved, const Colour* colour, const Colour& own)
{
    constexpr float Shifts = 4; // pictures of a letter, by where it begins within its pixel
    const float size = text.size * unit;
    for (const TextLayout::Letter& letter : text.letters)
    {
        // A negative number shows the whole text. The letters must lie in the order of their
        // numbers, as the first beyond the limit ends the pass.
        if (letters >= 0 && letter.number >= size_t(letters))
            return;
        Vec2 pen = place.axes * (letter.pen + moved) + place.origin;
        float shift = 0;
        if (isStill)
        {
            pen.y = std::round(pen.y);
            // Quarters of a pixel: 10.3 becomes 10.25, thus pixel 10 with shift 0.25; 10.9 becomes
            // 11 with shift 0. So four pictures are enough for a letter of one face, size and
            // outline.
            pen.x = std::round(pen.x * Shifts) / Shifts;
            shift = pen.x - std::floor(pen.x);
            pen.x = std::floor(pen.x);
        }
        const LetterPictures::Drawn& drawn = LetterPictures::Find(letter.glyph, text.face, size, outline * unit, shift);
        if (drawn.size.x <= 0)
            continue;
        // Its picture measures pixels: the quad does, too, and is scaled with the text.
        const Rect box{letter.pen + moved + drawn.corner / unit, drawn.size / unit};
        Quad* quad = Add(Quad::Picture, box, 0);
        if (!quad)
            continue;
        if (isStill)
        {
            // Laid on the rounded pen instead of the exact one that Add used. Outside the clip the
            // size becomes 0, not negative.
            const Vec2 corner = pen + drawn.corner, low = glm::max(corner, clip.min);
            quad->area = {low, glm::max(glm::min(corner + drawn.size, clip.Max()) - low, 0.f)};
            quad->middle = corner + drawn.size / 2.f;
        }
        quad->form = drawn.part;
        quad->texture = Atlas::Shared().Texture();
        const Colour ink = colour ? *colour : letter.colour ? Times(*letter.colour, Colour{1, 1, 1, own.a}) : own;
        quad->top = quad->bottom = Quad::Pack(ink);
    }
}
