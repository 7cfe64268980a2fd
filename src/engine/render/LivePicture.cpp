#include "engine/render/LivePicture.h"

#include "engine/render/ShapeShaders.h"

#include <epoxy/gl.h>

namespace
{
constexpr int CellSide = 32; // pixels

enum Cell
{
    Shadowed = 1, // what moves may throw its shadow here
    Covered = 2   // something that moves may be seen here
};

void Bind(int place, unsigned texture)
{
    glActiveTexture(GL_TEXTURE0 + place);
    glBindTexture(GL_TEXTURE_2D, texture);
}
} // namespace

void LivePicture::MarkCells(const Sheet::Part& seen, const Sheet::Part& part, int mark)
{
    const glm::ivec2 from = glm::max(part.corner - seen.corner, 0), end = glm::min(part.End() - seen.corner, seen.size);
    for (int y = from.y / CellSide; y * CellSide < end.y; ++y)
        for (int x = from.x / CellSide; x * CellSide < end.x; ++x)
            cells[y * cellCount.x + x] |= mark;
}

void LivePicture::Add(
    const ShapeInstance& shape, ShapeLayer layer, const Sheet& sheet, const Sheet::Part& seen, const Light& light)
{
    const Vec4 ball(Vec3(shape.place[3]), RadiusOf(shape) + (layer == ShapeLayer::Shades ? ShadeReach : 0));
    shapes[layer].push_back(shape);
    MarkCells(seen, sheet.Of(ball), Covered);
    if (layer == ShapeLayer::Solid && ShapeBatch::ThrowsShadow(shape))
    {
        MarkCells(seen, sheet.Of(ball), Shadowed);
        MarkCells(seen, sheet.Of(ShadowOf(ball, light)), Shadowed);
    }
}

// What moves, and all glass, since something may move behind it.
void LivePicture::Gather(const View& view, const Sheet& sheet, const Sheet::Part& seen, const Light& light)
{
    shapes.Clear();
    cellCount = (seen.size - 1) / CellSide + 1;
    cells.assign(size_t(cellCount.x) * cellCount.y, 0);
    for (Drawable* drawable : cast.Moving())
    {
        const Vec4 ball = Cast::BallOf(*drawable), shadow = ShadowOf(ball, light);
        const bool isSeen = view.Sees(ball), casts = view.Sees(shadow);
        if (!isSeen && !casts)
            continue;
        const ShapeList& own = Cast::ShapesOf(*drawable, sheet.toEye);
        for (size_t layer = 0; layer < std::size(own.layers); ++layer)
            for (const ShapeInstance& shape : own.layers[layer])
                Add(shape, ShapeLayer(layer), sheet, seen, light);
    }
    for (Drawable* drawable : cast.Standing())
        if (view.Sees(Cast::BallOf(*drawable)))
            for (const ShapeInstance& shape : Cast::ShapesOf(*drawable, sheet.toEye)[ShapeLayer::Glass])
                Add(shape, ShapeLayer::Glass, sheet, seen, light);
}

template <class Wanted> void LivePicture::DrawCells(Wanted wanted)
{
    static std::vector<Vec2> corners;
    corners.clear();
    for (int y = 0; y < cellCount.y; ++y)
        for (int x = 0, end; x < cellCount.x; x = end + 1)
        {
            const int* const row = &cells[y * cellCount.x];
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
    for (GLuint i = 0; i < 10; ++i)
        i == 0 ? glEnableVertexAttribArray(i) : glDisableVertexAttribArray(i);
    glVertexAttribPointer(0, 2, GL_FLOAT, false, 0, nullptr);
    glVertexAttribDivisor(0, 0);
    glDrawArrays(GL_TRIANGLES, 0, GLsizei(corners.size()));
}

void LivePicture::Draw(const Sheet& sheet, const Sheet::Part& seen, LayerMask layers, Colour background, const Light& general,
    Effort effort, const Surface& into, glm::ivec2 corner)
{
    const View view = sheet.ViewOf(seen);
    cast.Update(layers);
    kept.background = background;
    kept.Update(sheet, seen, cast, general, effort.hurry);
    Gather(view, sheet, seen, general);

    // The shadows: of what stands still for those who walk through them, and of what moves for all.
    Light light = general;
    light.shadows = &stillShadows;
    light.movingShadows = &movingShadows;
    UpdateStillShadows(view, light);
    casters.FillDoubles(shapes[ShapeLayer::Solid]);
    movingShadows.Draw(SunMap::Over(view, light.toSun, light.ground), casters, 1024);

    // First what stands still: while that is drawn, the shapes of the others are made ready.
    into.Begin();
    glViewport(corner.x, corner.y, seen.size.x, seen.size.y);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glDisable(GL_BLEND);
    Bind(0, kept.Colours().Colours());
    Bind(1, kept.Depths().Depths());
    Bind(2, movingShadows.Depths());
    for (const bool shadowed : {false, true})
    {
        const Shader& shader = ShapeShaders::ForKept(shadowed, effort.lightShadows);
        shader.Use();
        shader.Set("viewSize", Vec2(seen.size));
        shader.Set("viewCorner", corner);
        shader.Set("keptCorner", kept.PlaceOf(seen.corner));
        shader.Set("keptSize", kept.Colours().Size());
        shader.Set("keptColours", 0);
        shader.Set("keptDepths", 1);
        shader.Set("depthScale", kept.DepthScale());
        shader.Set("movingShadows", 2);
        shader.Set("toMovingShadows", movingShadows.FromWorld() * FromPixels(view, seen.size));
        shader.Set("movingBlur", movingShadows.Blur());
        DrawCells([&](int cell) { return bool(cell & Shadowed) == shadowed; });
    }

    // Then what moves, behind and before what stands still.
    batches.Fill(shapes, sheet.pixelsPerUnit * (effort.roughEdges ? 0.6f : 1));
    const int sharpness = effort.roughEdges ? 1 : kept.DepthScale();
    const glm::ivec2 size = sharpness * seen.size;
    live.Resize(size);
    kept.CopyDepths(seen, live, sharpness);
    live.Begin();
    glViewport(0, 0, size.x, size.y);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    light.light = true; // enough for people
    DrawLit(batches, view, size, light);

    into.Begin();
    glViewport(corner.x, corner.y, seen.size.x, seen.size.y);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    Bind(0, live.Colours());
    const Shader& shader = ShapeShaders::ForLive();
    shader.Use();
    shader.Set("viewSize", Vec2(seen.size));
    shader.Set("viewCorner", Vec2(corner));
    shader.Set("live", 0);
    shader.Set("toLive", float(sharpness) / Vec2(live.Size()));
    DrawCells([](int cell) { return cell & Covered; });
    glDisable(GL_BLEND);
}

// They reach beyond the view, so that they serve for a while when it moves.
void LivePicture::UpdateStillShadows(const View& view, const Light& light)
{
    const View needed = SunMap::Over(view, light.toSun, light.ground, 0), &known = stillShadows.Seen();
    const Vec3 away = needed.centre - known.centre;
    const Vec2 reach = glm::abs(Vec2(glm::dot(known.right, away), glm::dot(known.up, away))) + needed.half;
    if (stillShadows.Depths() && cast.Changes().empty() && reach.x < known.half.x && reach.y < known.half.y)
        return;
    const View sunView = SunMap::Over(view, light.toSun, light.ground, 6);
    static std::vector<ShapeInstance> casting;
    casting.clear();
    for (Drawable* drawable : cast.Standing())
        if (sunView.Sees(Cast::BallOf(*drawable)))
            for (const ShapeInstance& shape : Cast::ShapesOf(*drawable, view.toEye)[ShapeLayer::Solid])
                casting.push_back(shape);
    casters.FillDoubles(casting);
    stillShadows.Draw(sunView, casters, 2048);
}
