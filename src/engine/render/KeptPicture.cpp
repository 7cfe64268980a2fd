#include "engine/render/KeptPicture.h"

#include "engine/render/ShapeShaders.h"

#include <epoxy/gl.h>

namespace
{
constexpr int Block = 4;     // pieces each way that are drawn in one go
constexpr int FewPieces = 8; // which are drawn smooth at once, even in a hurry

glm::ivec2 FloorDivide(glm::ivec2 a, int b)
{
    return glm::ivec2(glm::floor(Vec2(a) / float(b)));
}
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
        const glm::ivec2 corner = piece.place * Side;
        if (glm::all(glm::lessThan(corner, part.End())) && glm::all(glm::greaterThan(corner + Side, part.corner)))
            piece.state = Piece::State::Old;
    }
}

void KeptPicture::Update(const Sheet& newSheet, const Sheet::Part& seen, const Cast& cast, const Light& light, bool hurry)
{
    const glm::ivec2 needed = (seen.size - 1) / Side + 2;
    if (!(newSheet == sheet) || needed != count)
    {
        sheet = newSheet;
        count = needed;
        pieces.assign(size_t(count.x) * count.y, {});
        colours.Resize(count * Side);
        depths.Resize(2 * count * Side);
    }
    for (const Vec4& ball : cast.Changes())
    {
        Forget(sheet.Of(ball));
        Forget(sheet.Of(ShadowOf(ball, light)));
    }

    const glm::ivec2 first = FloorDivide(seen.corner, Side), end = FloorDivide(seen.End() - 1, Side) + 1;
    using State = Piece::State;
    int old = 0;
    ForEach(first, end, [&](glm::ivec2 place) { old += At(place).state == State::Old; });
    const bool roughFirst = hurry && old > FewPieces;
    bool isBusy = hurry && old > 0;
    ForEach(FloorDivide(first, Block), FloorDivide(end - 1, Block) + 1,
        [&](glm::ivec2 block)
        {
            const glm::ivec2 from = glm::max(first, block * Block), to = glm::min(end, (block + 1) * Block);
            const auto drawBelow = [&](State wanted, State atMost) { // all of them, in the smallest rectangle
                glm::ivec2 least(INT_MAX), most(INT_MIN);
                ForEach(from, to,
                    [&](glm::ivec2 place)
                    {
                        if (At(place).state < wanted && At(place).state <= atMost)
                        {
                            least = glm::min(least, place);
                            most = glm::max(most, place + 1);
                        }
                    });
                if (least.x < most.x)
                    Draw(least, most - least, cast, light, wanted == State::Smooth ? 2 : 1);
                return least.x < most.x;
            };
            if (roughFirst)
                drawBelow(State::Rough, State::Old);
            else if (isBusy)
                drawBelow(State::Smooth, State::Old);
            else
                isBusy = drawBelow(State::Smooth, State::Rough) && hurry;
        });
}

glm::ivec2 KeptPicture::PlaceOf(glm::ivec2 pixel) const
{
    return Modulo(pixel, count * Side);
}

void KeptPicture::CopyDepths(const Sheet::Part& part, const Surface& to) const
{
    const glm::ivec2 first = PlaceOf(part.corner), whole = count * Side, scale = to.Size() / part.size;
    for (glm::ivec2 done(0), size; done.y < part.size.y; done.y += size.y)
        for (done.x = 0; done.x < part.size.x; done.x += size.x)
        {
            const glm::ivec2 from = (first + done) % whole;
            size = glm::min(part.size - done, whole - from);
            depths.CopyTo(to, 2 * from, 2 * size, scale * done, scale * size);
        }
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
        const bool isSeen = view.Sees(ball), casts = sunView.Sees(ball);
        if (!isSeen && !casts)
            continue;
        const ShapeList& shapes = Cast::ShapesOf(*drawable, sheet.toEye);
        for (const ShapeLayer layer : {ShapeLayer::Floors, ShapeLayer::Solid, ShapeLayer::Toys, ShapeLayer::Shades})
            for (const ShapeInstance& shape : shapes[layer])
            {
                const Vec4 shapeBall(Vec3(shape.place[3]), RadiusOf(shape) + (layer == ShapeLayer::Shades ? ShadeReach : 0));
                if (isSeen && view.Sees(shapeBall))
                    seen[layer].push_back(shape);
                if (layer == ShapeLayer::Solid && casts && sunView.Sees(shapeBall))
                    casting[layer].push_back(shape);
            }
    }
    static ShapeBatches batches;
    static ShapeBatch casters;
    static SunMap shadows;
    static Surface surface(Surface::Kind::ColourAndDepth);
    casters.Fill(casting[ShapeLayer::Solid], sheet.pixelsPerUnit / 2);
    shadows.Draw(sunView, casters, 1024);
    batches.Fill(seen, sheet.pixelsPerUnit);
    const glm::ivec2 size = part.size * sharpness;
    surface.Resize(glm::max(surface.Size(), size));
    surface.Begin();
    glViewport(0, 0, size.x, size.y);
    const Vec4 bare = ShapeShaders::KeptShare * background.AsVector();
    glClearColor(bare.r, bare.g, bare.b, 0);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    light.shadows = &shadows;
    light.movingShadows = nullptr;
    light.sunInAlpha = true;
    DrawLit(batches, view, size, light, false);

    ForEach(first, first + extent,
        [&](glm::ivec2 place)
        {
            const glm::ivec2 from = (place - first) * Side, to = Modulo(place, count) * Side;
            surface.CopyTo(colours, from * sharpness, glm::ivec2(Side * sharpness), to, glm::ivec2(Side));
            surface.CopyTo(depths, from * sharpness, glm::ivec2(Side * sharpness), 2 * to, glm::ivec2(2 * Side));
            At(place).state = sharpness == 2 ? Piece::State::Smooth : Piece::State::Rough;
        });
}
