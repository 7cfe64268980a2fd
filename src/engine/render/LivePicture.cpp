/*
 * Puts one frame together from a kept picture of what stands still and a fresh drawing of what
 * moves. The screen is split into square cells: gathering the shapes marks the cells that they or
 * their shadows may touch, and the later passes draw rectangles only over cells with the right
 * mark. The order in Draw matters: view, cast and kept picture are brought up to date first, then
 * shapes and cells are filled, then the shadow maps are drawn from those shapes. What stands still
 * is then laid down, and what moves is blended over it.
 */
#include "engine/render/LivePicture.h"

#include "engine/render/ShapeShaders.h"

#include <epoxy/gl.h>

namespace
{
constexpr int CellSide = 16;          // pixels
constexpr float ShadowFringe = 0.15f; // units: its blur, and the coarse pixels of the sun's map

// Bits, so that a cell can carry both marks.
enum Cell
{
    Shadowed = 1, // what moves may throw its shadow here
    Covered = 2   // something that moves may be seen here
};

struct Extent
{
    Vec2 least, most;
};

// Of the box that holds a shape and so much beside it, laid flat.
Extent ExtentOf(const ShapeInstance& shape, const glm::mat3x2& flatten, float beside)
{
    // A taper above 1 makes the shape broader than its size, so half a width of 0.5 with a taper
    // of 1.4 counts as 0.7. A smaller taper counts as 1, which keeps the box on the large side.
    const float widening = shape.taper.w < 2 ? std::max({1.f, shape.taper.x, shape.taper.y}) : 1;
    const Vec3 half = Vec3(shape.size) * Vec3(widening, 1, widening) + Vec3(beside, 0, beside);
    // Each axis of the box adds the absolute length of its own flat image, which holds however the
    // shape is turned: a square with half sides of 1, turned by 45 degrees, reaches 1.41 each way.
    Vec2 reach(0);
    for (int axis = 0; axis < 3; ++axis)
        reach += glm::abs(flatten * Vec3(shape.place[axis]) * half[axis]);
    const Vec2 middle = flatten * Vec3(shape.place[3]);
    return {middle - reach, middle + reach};
}

// The rectangles must neither be hidden by depths nor dropped for the way they face. Called again
// in DrawMoving, because drawing the live surface changes the target and this state.
void BeginWholePictures(const Surface& into, glm::ivec2 size)
{
    into.Begin();
    glViewport(0, 0, size.x, size.y);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
}
} // namespace

void LivePicture::Draw(const Moment& now, const Surface& into)
{
    view = now.sheet.ViewOf(now.seen);
    cast.Update(now.layers);
    kept.background = now.background;
    kept.Update(now.sheet, now.seen, cast, now.light, now.effort);
    Gather(now);
    DrawShadows(now);

    BeginWholePictures(into, now.seen.size);
    glDisable(GL_BLEND);
    DrawStill(now);
    DrawMoving(now, into); // made ready while the other side still draws what stands still
}

// What moves, and all glass, since something may move behind it.
void LivePicture::Gather(const Moment& now)
{
    shapes.Clear();
    // Rounds up, so that a strip at the edge gets a cell too: 1920 pixels make 120 cells, 1921
    // make 121.
    cellCount = (now.seen.size - 1) / CellSide + 1;
    cells.assign(size_t(cellCount.x) * cellCount.y, 0);
    for (Drawable* drawable : cast.Moving())
    {
        // Something outside the view still counts while its shadow falls into it.
        const Vec4 ball = Cast::BallOf(*drawable);
        if (!view.Sees(ball) && !view.Sees(ShadowOf(ball, now.light)))
            continue;
        const ShapeList& own = Cast::ShapesOf(*drawable, view.toEye);
        for (size_t layer = 0; layer < std::size(own.layers); ++layer)
            for (const ShapeInstance& shape : own.layers[layer])
                Add(shape, ShapeLayer(layer), now);
    }
    for (Drawable* drawable : cast.Standing())
        if (view.Sees(Cast::BallOf(*drawable)))
            for (const ShapeInstance& shape : Cast::ShapesOf(*drawable, view.toEye)[ShapeLayer::Glass])
                Add(shape, ShapeLayer::Glass, now);
}

void LivePicture::Add(const ShapeInstance& shape, ShapeLayer layer, const Moment& now)
{
    shapes[layer].push_back(shape);
    const float soft = layer == ShapeLayer::Shades ? ShapeShaders::ShadeReach : 0;
    // Its rows are right and up, so a product with a point of the world gives its place on the
    // sheet.
    const glm::mat3x2 toSheet = glm::transpose(glm::mat2x3(view.right, view.up));
    const Extent own = ExtentOf(shape, toSheet, soft);
    MarkCells(own.least, own.most, now, Covered);
    if (layer != ShapeLayer::Solid || !ShapeBatch::ThrowsShadow(shape))
        return;
    // The shadow falls on the floor, or on whatever stands between.
    const Vec2 slant = toSheet * now.light.toSun / now.light.toSun.y, lift = slant * now.light.ground;
    // A point slides away from the sun by slant for each unit of its height above the floor.
    // Taking slant off the column for height does this for the whole box, and lift corrects for a
    // floor that is not at 0. The sun must stand above the horizon, since toSun.y divides.
    const Extent onFloor = ExtentOf(shape, {toSheet[0], toSheet[1] - slant, toSheet[2]}, 0);
    // One rectangle round both the shape and its shadow on the floor also holds everything on the
    // way between them.
    MarkCells(glm::min(own.least, onFloor.least + lift) - ShadowFringe, glm::max(own.most, onFloor.most + lift) + ShadowFringe,
        now, Shadowed);
}

void LivePicture::MarkCells(Vec2 least, Vec2 most, const Moment& now, int mark)
{
    // Clipped to the view, with the end left out. What lies wholly to the left or below ends at 0
    // or less and marks nothing.
    const glm::ivec2 from = glm::max(glm::ivec2(glm::floor(least * now.sheet.pixelsPerUnit)) - now.seen.corner, 0),
                     end = glm::min(glm::ivec2(glm::ceil(most * now.sheet.pixelsPerUnit)) - now.seen.corner, now.seen.size);
    // Begins with the cell that holds the first pixel: pixels 10 to 40 mark cells 0, 1 and 2.
    for (int y = from.y / CellSide; y * CellSide < end.y; ++y)
        for (int x = from.x / CellSide; x * CellSide < end.x; ++x)
            cells[y * cellCount.x + x] |= mark;
}

template <class Wanted> void LivePicture::DrawCells(Wanted wanted)
{
    static std::vector<Vec2> corners;
    corners.clear();
    for (int y = 0; y < cellCount.y; ++y)
        for (int x = 0, end; x < cellCount.x; x = end + 1)
        {
            const int* const row = &cells[y * cellCount.x];
            // The cell at end is known to be unwanted, so the loop goes on behind it: with 2, 3
            // and 4 wanted, one rectangle spans 2 to 5 and the search resumes at 6.
            end = int(std::find_if_not(row + x, row + cellCount.x, wanted) - row); // neighbours share a rectangle
            if (end > x)
                for (const auto& [right, up] : {std::pair(x, 0), {end, 0}, {end, 1}, {x, 0}, {end, 1}, {x, 1}})
                    corners.push_back(Vec2(right, y + up) * float(CellSide));
        }
    if (corners.empty())
        return;
    if (!buffer)
        glGenBuffers(1, &buffer);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    glBufferData(GL_ARRAY_BUFFER, corners.size() * sizeof(Vec2), corners.data(), GL_STREAM_DRAW);
    // Only corners are in this buffer; an attribute left on from drawing shapes would be read as
    // well.
    for (GLuint i = 0; i < 10; ++i) // a shape has ten of them
        i == 0 ? glEnableVertexAttribArray(i) : glDisableVertexAttribArray(i);
    glVertexAttribPointer(0, 2, GL_FLOAT, false, 0, nullptr);
    // With a divisor left from instanced drawing, all corners would get the same value.
    glVertexAttribDivisor(0, 0);
    glDrawArrays(GL_TRIANGLES, 0, GLsizei(corners.size()));
}

// Tests the whole thing first and then each solid shape. The result is the shared batch, good only
// until casters is filled again.
const ShapeBatch& LivePicture::StandingIn(const View& sunView)
{
    static std::vector<ShapeInstance> casting;
    casting.clear();
    for (Drawable* drawable : cast.Standing())
        if (sunView.Sees(Cast::BallOf(*drawable)))
            for (const ShapeInstance& shape : Cast::ShapesOf(*drawable, view.toEye)[ShapeLayer::Solid])
                if (sunView.Sees(Vec4(Vec3(shape.place[3]), RadiusOf(shape))))
                    casting.push_back(shape);
    casters.FillDoubles(casting);
    return casters;
}

// Those of what moves fall on everything. Those of what stands still are in the kept picture already, and needed only for whoever
// walks through them; they reach beyond the view, so that they serve for a while when it moves.
void LivePicture::DrawShadows(const Moment& now)
{
    const auto over = [&](float margin) { return SunMap::Over(view, now.light.toSun, now.light.ground, margin); };
    const View wide = over(6);
    // The old map is too coarse when it spans over 1.3 times what is wanted: 40 against 30 is
    // drawn anew, 40 against 32 stays.
    const bool isCoarse = stillShadows.HalfWidth() > 1.3f * wide.half.x; // after zooming in
    if (isCoarse || !stillShadows.Covers(over(0)))
        stillShadows.Draw(wide, StandingIn(wide), 2048);
    else if (const auto changed = stillShadows.PartWith(cast.Changes()))
        stillShadows.DrawAgain(*changed, StandingIn(*changed));
    // Only now, since StandingIn fills the same batch for the still map.
    casters.FillDoubles(shapes[ShapeLayer::Solid]);
    movingShadows.Draw(over(2), casters, 1024);
}

void LivePicture::DrawStill(const Moment& now)
{
    // Each cell falls into exactly one of the two passes, so the whole view is painted once and
    // only shadowed cells pay for the dearer lookup.
    for (const bool shadowed : {false, true})
    {
        const Shader& shader = ShapeShaders::ForKept(shadowed, now.effort.lightShadows);
        shader.Use();
        shader.Set("viewSize", Vec2(now.seen.size));
        shader.Set("keptCorner", kept.PlaceOf(now.seen.corner));
        shader.Set("keptSize", kept.Colours().Size());
        shader.Set("depthScale", kept.DepthScale());
        // Read from right to left: from a pixel and its depth to the world, then into the moving
        // shadows' map.
        shader.Set("toMovingShadows", movingShadows.FromWorld() * FromPixels(view, now.seen.size));
        shader.Set("movingBlur", movingShadows.Blur());
        shader.Read("keptColours", 0, kept.Colours().Colours());
        shader.Read("keptDepths", 1, kept.Depths().Depths());
        shader.Read("movingShadows", 2, movingShadows.Depths());
        DrawCells([&](int cell) { return bool(cell & Shadowed) == shadowed; });
    }
}

// Behind and before what stands still.
void LivePicture::DrawMoving(const Moment& now, const Surface& into)
{
    const int sharpness = now.effort.roughEdges ? 1 : kept.DepthScale();
    const glm::ivec2 size = sharpness * now.seen.size;
    batches.Fill(shapes, now.sheet.pixelsPerUnit * (now.effort.roughEdges ? 0.6f : 1));
    const Surface& live = Surface::Shared(size);
    // With the depths of what stands still in place, whatever moves behind it stays hidden.
    kept.CopyDepths(now.seen, live, sharpness);
    live.BeginCorner(size, Vec4(0), true);
    Light light = now.light;
    light.shadows = &stillShadows;
    light.movingShadows = &movingShadows;
    light.light = true; // enough for people
    DrawLit(batches, view, size, light);

    BeginWholePictures(into, now.seen.size);
    glEnable(GL_BLEND);
    // The live colours are already multiplied by their alpha: an alpha of 0.25 adds the colour as
    // it is and leaves 0.75 of the still picture.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    const Shader& shader = ShapeShaders::ForLive();
    shader.Use();
    shader.Set("viewSize", Vec2(now.seen.size));
    // Divides by the surface's own size, not the size drawn, as only a corner of it is used.
    shader.Set("toLive", float(sharpness) / Vec2(live.Size()));
    shader.Read("live", 0, live.Colours());
    DrawCells([](int cell) { return cell & Covered; });
    glDisable(GL_BLEND);
}
