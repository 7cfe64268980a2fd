/*
 * Turns a text into upright rectangles that stand in the world as flat shapes. SetText shapes the
 * letters into glyphs and AddGlyph cuts the coverage of each into rectangles, measured in rows of
 * the line. Then the whole line is scaled to units, centred and handed to the base class as one
 * list of shapes. The public fields are read only while SetText runs, so height, widest, colour
 * and font must be set before it, and a later change shows at the next call.
 */
#include "engine/ui/SceneText.h"

#include "base/Letters.h"
#include "engine/ui/Fonts.h"

#include <algorithm>
#include <cmath>

namespace
{
constexpr int Rows = 40;        // of a line: as fine as it is ever seen
constexpr float Foot = 0.2f;    // of a line, below the letters
constexpr float Overlap = 0.1f; // of a row, over the next: nothing shines through between them
constexpr float Glow = 0.5f;

// A glyph in upright rectangles: equal stretches of neighbouring rows are one. A stretch ends where its ink does.
void AddGlyph(const Fonts::Coverage& drawn, Vec2 pen, std::vector<Rect>& into)
{
    struct Stretch
    {
        float from, to;
        int row;
    };
    // A stretch covers the rows from its own up to, but without, "end".
    const auto add = [&](const Stretch& stretch, int end)
    {
        into.push_back({pen + Vec2(drawn.corner.x + stretch.from, drawn.corner.y + stretch.row),
            Vec2(stretch.to - stretch.from, float(end - stretch.row) + Overlap)});
    };
    std::vector<Stretch> open;
    // One row more than there is: it has no ink, so every stretch still open is closed there.
    for (int y = 0; y <= drawn.size.y; ++y)
    {
        std::vector<Stretch> now;
        const auto ink = [&](int x) // in quarters of a pixel
        {
            const bool isInside = x >= 0 && x < drawn.size.x && y < drawn.size.y;
            // Quarters are exact in a float, so edges of neighbouring rows can be compared with
            // ==, and small differences in coverage do not split a stretch.
            return isInside ? std::round(float(drawn.pixels[size_t(y * drawn.size.x + x)]) / 255 * 4) / 4 : 0;
        };
        for (int x = 0, end; x < drawn.size.x; x = end + 1)
        {
            for (end = x; ink(end) >= 0.5f;)
                ++end;
            // Ink of the edge pixels moves the ends. If x is 3 with full ink and pixel 2 has a
            // quarter, it starts at 3 + 1 - 1 - 0.25 = 2.75.
            if (end > x)
                now.push_back({float(x + 1) - ink(x) - ink(x - 1), float(end - 1) + ink(end - 1) + ink(end), y});
        }
        for (const Stretch& stretch : open)
        {
            const auto same = std::ranges::find_if(
                now, [&](const Stretch& next) { return next.from == stretch.from && next.to == stretch.to; });
            // The new stretch takes over the first row of the old one, so the rectangle grows;
            // what finds no equal is finished.
            if (same != now.end())
                same->row = stretch.row;
            else
                add(stretch, y);
        }
        open = std::move(now);
    }
}
} // namespace

void SceneText::SetText(const std::string& newText)
{
    text = newText;
    std::u32string letters;
    for (std::string_view rest = text; !rest.empty();)
        letters += NextLetter(rest);
    const int face = Fonts::FaceOf(font);
    std::vector<Rect> ink;
    float pen = 0;
    for (const Fonts::Glyph& glyph : Fonts::Shape(letters, face))
    {
        AddGlyph(Fonts::Draw(glyph.number, face, Rows, 0, 0), Vec2(pen, 0) + glyph.offset * float(Rows), ink);
        pen += glyph.advance * Rows;
    }

    // With a pen of 200 rows and widest 2, the size is 2 / 200 * 40 = 0.4 and a row is 0.01 units,
    // so the text is just 2 wide. An empty text divides by zero, and the infinite result loses to
    // height.
    const float size = widest > 0 ? std::min(height, widest / pen * Rows) : height, pixel = size / Rows;
    // Smaller letters stand in the middle of the full line height.
    const Vec2 start(-pen / 2 * pixel, Foot * size + (height - size) / 2); // of the pen
    const Quat upright = Turn({-90, 0, 0});                                // flat shapes lie
    ShapeList shapes;
    for (const Rect& rect : ink)
    {
        const Vec2 middle = start + rect.Middle() * pixel, half = rect.size / 2.f * pixel;
        shapes[ShapeLayer::Toys].push_back({.place = PlaceMatrix(Vec3(middle, 0), upright, Vec3(1)),
            .size = {half.x, 0.001f, half.y, 0},
            .colour = Vec4(colour, 1),
            .light = {Glow, 0, 0, 0},
            .kind = Shapes::Flat});
    }
    Set(std::move(shapes));
}

void SceneText::CopyFrom(const Component& original, const CloneMap& copies)
{
    // No glyph is drawn again here: the shapes are the base class's part. The original must be a
    // SceneText.
    ShapeSet::CopyFrom(original, copies);
    const auto& other = static_cast<const SceneText&>(original);
    height = other.height;
    widest = other.widest;
    colour = other.colour;
    font = other.font;
    text = other.text;
}
