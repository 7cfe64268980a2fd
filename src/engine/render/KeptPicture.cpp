/*
 * Draws the standing things into pieces and keeps them in surfaces that are used as a ring. Update
 * marks what the cast's changes touch as Old and lets DrawUpTo find the pieces that need work;
 * Draw renders a rectangle of them into a shared surface, copies it to its place and notes the new
 * state. At gives a place of the sheet its slot by Modulo, and the pixels wrap in the same way, so
 * moving the view leaves the pieces that remain in sight where they are.
 */
#include "engine/render/KeptPicture.h"

#include "engine/render/ShapeShaders.h"

namespace
{
constexpr int LargeBlock = 4, SmallBlock = 2; // pieces each way that are drawn in one go
constexpr int FewPieces = 8;                  // which are drawn smooth at once, even in a hurry

// Rounds down also below zero, where dividing whole numbers would cut towards zero: -1 by 128
// gives -1, not 0.
glm::ivec2 FloorDivide(glm::ivec2 a, int b)
{
    return glm::ivec2(glm::floor(Vec2(a) / float(b)));
}
// The sign of % follows the first number, hence the second step: -1 and 5 give 4.
glm::ivec2 Modulo(glm::ivec2 a, glm::ivec2 b)
{
    return (a % b + b) % b;
}

template <class Call> void ForEach(glm::ivec2 from, glm::ivec2 end, Call call)
{
    for (int y = from.y; y < end.y; ++y)
        for (int x = from.x; x < end.x; ++x)
            call(glm::ivec2(x, y));
}
} // namespace

// Whoever asks for a place claims its slot: if another place held it, that one is dropped and the
// piece starts as Old.
KeptPicture::Piece& KeptPicture::At(glm::ivec2 place)
{
    const glm::ivec2 slot = Modulo(place, count);
    Piece& piece = pieces[slot.y * count.x + slot.x];
    if (piece.place != place)
        piece = {place};
    return piece;
}

void KeptPicture::Forget(const Sheet::Part& part)
{
    for (Piece& piece : pieces)
    {
        // Strictly less and greater, so a piece that merely borders on the part is kept.
        const glm::ivec2 corner = piece.place * Side;
        if (glm::all(glm::lessThan(corner, part.End())) && glm::all(glm::greaterThan(corner + Side, part.corner)))
            piece.state = Piece::State::Old;
    }
}

void KeptPicture::Update(const Sheet& newSheet, const Sheet::Part& seen, const Cast& cast, const Light& light, Effort effort)
{
    const bool hurry = effort.hurry;
    // One piece more than the size alone would need, as the view can begin anywhere in a piece:
    // 1920 pixels can touch 16 pieces, and 1919 / 128 + 2 is 16. With fewer, two visible places
    // would share a slot. The count never shrinks.
    const glm::ivec2 needed = glm::max(count, (seen.size - 1) / Side + 2);
    if (!(newSheet == sheet) || needed != count)
    {
        sheet = newSheet;
        count = needed;
        pieces.assign(size_t(count.x) * count.y, {});
        colours.Resize(count * Side);
        depths.Resize(2 * count * Side);
        roughDepths.Resize(count * Side);
        isRough = hurry;
    }
    // A thing also changes the floor where its shadow falls, which may be in other pieces.
    for (const Vec4& ball : cast.Changes())
    {
        Forget(sheet.Of(ball));
        Forget(sheet.Of(ShadowOf(ball, light)));
    }

    const glm::ivec2 first = FloorDivide(seen.corner, Side), end = FloorDivide(seen.End() - 1, Side) + 1;
    using State = Piece::State;
    int old = 0;
    ForEach(first, end, [&](glm::ivec2 place) { old += At(place).state == State::Old; });
    // Everything missing is drawn at once with rough edges. Later calls find these pieces as Rough
    // and smooth them.
    if (effort.isPassing || (hurry && old > FewPieces))
    {
        DrawUpTo(State::Old, 1, first, end, cast, light);
        return;
    }
    const int block = hurry ? SmallBlock : LargeBlock;
    // In a hurry, a few old pieces are drawn smooth right away and the rough ones have to wait.
    const State worst = hurry && old > 0 ? State::Old : State::Rough;
    bool isDone = false; // with what can be done in a hurry
    ForEach(FloorDivide(first, block), FloorDivide(end - 1, block) + 1,
        [&](glm::ivec2 place)
        {
            const glm::ivec2 from = glm::max(first, place * block), to = glm::min(end, (place + 1) * block);
            // In a hurry with nothing old, the first block that had something to draw ends the
            // work for this call. Otherwise isDone stays false and all blocks get their turn.
            if (!isDone)
                isDone = DrawUpTo(worst, 2, from, to, cast, light) && hurry && old == 0;
        });
}

// Draws all pieces that are in this state or a worse one, in the smallest rectangle that holds them.
bool KeptPicture::DrawUpTo(
    Piece::State state, int sharpness, glm::ivec2 from, glm::ivec2 end, const Cast& cast, const Light& light)
{
    // Relies on the order Old, Rough, Smooth. Better pieces inside the rectangle are drawn again
    // too and take on the new state, so a Smooth one can become Rough.
    glm::ivec2 least(INT_MAX), most(INT_MIN);
    ForEach(from, end,
        [&](glm::ivec2 place)
        {
            if (At(place).state <= state)
            {
                least = glm::min(least, place);
                most = glm::max(most, place + 1);
            }
        });
    // Nothing was found, and the start values still stand the wrong way round.
    if (least.x > most.x)
        return false;
    Draw(least, most - least, cast, light, sharpness);
    return true;
}

glm::ivec2 KeptPicture::PlaceOf(glm::ivec2 pixel) const
{
    return Modulo(pixel, count * Side);
}

// A part of the sheet lies in up to four pieces: what reaches beyond an end goes on at the other.
template <class Call> void KeptPicture::ForEachStretch(const Sheet::Part& part, Call call) const
{
    // With 640 pixels in all, a part of 100 that begins at 600 gives a stretch of 40 at 600 and
    // one of 60 at 0. The outer loop steps on by the height of the last stretch in its row.
    const glm::ivec2 first = PlaceOf(part.corner), whole = count * Side;
    for (glm::ivec2 done(0), size; done.y < part.size.y; done.y += size.y)
        for (done.x = 0; done.x < part.size.x; done.x += size.x)
        {
            const glm::ivec2 place = (first + done) % whole;
            size = glm::min(part.size - done, whole - place);
            call(done, place, size);
        }
}

void KeptPicture::CopyDepths(const Sheet::Part& part, const Surface& to, int scale) const
{
    ForEachStretch(part, [&](glm::ivec2 done, glm::ivec2 place, glm::ivec2 size)
        { Depths().CopyTo(to, DepthScale() * place, DepthScale() * size, scale * done, scale * size); });
}

void KeptPicture::Draw(glm::ivec2 first, glm::ivec2 extent, const Cast& cast, Light light, int sharpness)
{
    const Sheet::Part part{first * Side, extent * Side};
    const View view = sheet.ViewOf(part), sunView = SunMap::Over(view, light.toSun, light.ground);
    static ShapeList seen, casting;
    seen.Clear();
    casting.Clear();
    for (Drawable* drawable : cast.Standing())
    {
        const Vec4 ball = Cast::BallOf(*drawable);
        // What stands outside the view can still throw a shadow into it, so it is kept as a
        // caster.
        const bool isSeen = view.Sees(ball), casts = sunView.Sees(ball);
        if (!isSeen && !casts)
            continue;
        const ShapeList& shapes = Cast::ShapesOf(*drawable, sheet.toEye);
        for (const ShapeLayer layer : {ShapeLayer::Floors, ShapeLayer::Solid, ShapeLayer::Toys, ShapeLayer::Shades})
            for (const ShapeInstance& shape : shapes[layer])
            {
                const Vec4 shapeBall(
                    Vec3(shape.place[3]), RadiusOf(shape) + (layer == ShapeLayer::Shades ? ShapeShaders::ShadeReach : 0));
                if (isSeen && view.Sees(shapeBall))
                    seen[layer].push_back(shape);
                if (layer == ShapeLayer::Solid && casts && sunView.Sees(shapeBall))
                    casting[layer].push_back(shape);
            }
    }
    static ShapeBatches batches;
    static ShapeBatch casters;
    static SunMap shadows;
    if (sharpness > 1)
        casters.Fill(casting[ShapeLayer::Solid], sheet.pixelsPerUnit / 2);
    else
        casters.FillDoubles(casting[ShapeLayer::Solid]);
    shadows.Draw(sunView, casters, 1024);
    batches.Fill(seen, sheet.pixelsPerUnit, sharpness - 1);
    const glm::ivec2 size = part.size * sharpness;
    const Surface& surface = Surface::Shared(size);
    surface.BeginCorner(size, Vec4(ShapeShaders::KeptShare * Vec3(background.AsVector()), 0));
    // The light is a copy, so these settings do not reach the caller. Moving shadows are left out
    // because the picture outlives the frame.
    light.shadows = &shadows;
    light.movingShadows = nullptr;
    light.sunInAlpha = true;
    light.light = sharpness == 1;
    DrawLit(batches, view, size, light, false);

    // From here on Depths() means the finer surface. It first gets the rough depths enlarged, or
    // the pieces that are not drawn now would lose theirs. This has to happen before the copies
    // below, which ask Depths().
    if (isRough && sharpness > 1)
    {
        roughDepths.CopyTo(depths, {0, 0}, roughDepths.Size(), {0, 0}, depths.Size());
        isRough = false;
    }
    // At sharpness 2 the colours are halved, which smooths the edges, while the finer depths are
    // kept pixel for pixel.
    ForEachStretch(part,
        [&](glm::ivec2 done, glm::ivec2 place, glm::ivec2 extent)
        {
            surface.CopyTo(colours, sharpness * done, sharpness * extent, place, extent);
            surface.CopyTo(Depths(), sharpness * done, sharpness * extent, DepthScale() * place, DepthScale() * extent);
        });
    ForEach(first, first + extent,
        [&](glm::ivec2 place) { At(place).state = sharpness == 2 ? Piece::State::Smooth : Piece::State::Rough; });
}
