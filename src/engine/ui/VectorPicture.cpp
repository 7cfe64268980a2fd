/*
 * Paints the parts of a sign one over the other into a picture with four bytes for each pixel.
 * Outline turns a part's path into a FreeType outline, and a first pass over the parts finds the
 * bounds they share, which set the picture's size. A second pass lets FreeType compute how far
 * each pixel is covered and blends the part's paint over what is there, so the order of the parts
 * is their order in depth.
 */
#include "engine/ui/VectorPicture.h"

#include "engine/ui/Styles.h"

#include <ft2build.h>
#include FT_OUTLINE_H

#include <algorithm>
#include <cstdlib>

namespace
{
constexpr float Part = 64; // of a pixel: what the library counts in

// "M x y", "L x y", "C x y x y x y" and "Z", y downwards.
class Outline
{
public:
    Outline(const char* path, float height, float scale)
    {
        // Signs other than the four steps, such as blanks, have no points and are passed one by
        // one. strtof moves "next" behind each number it reads.
        for (char* next = nullptr; *path; path = next)
        {
            const char step = *path;
            next = const_cast<char*>(path + 1);
            const int count = step == 'C' ? 3 : step == 'M' || step == 'L' ? 1 : 0;
            for (int i = 0; i < count; ++i)
            {
                const float x = std::strtof(next, &next), y = std::strtof(next, &next);
                // Turned over, as FreeType's y goes up: with a height of 24 and a scale of 2, y =
                // 4 becomes 40 pixels, or 2560 parts.
                points.push_back({FT_Pos(x * scale * Part), FT_Pos((height - y) * scale * Part)});
                // The first two points of a "C" are handles, the third lies on the curve.
                tags.push_back(i < count - 1 ? FT_CURVE_TAG_CUBIC : FT_CURVE_TAG_ON);
            }
            if (step == 'Z')
                ends.push_back(short(points.size() - 1));
        }
        // Taken only now, as the vectors may move their contents while they grow.
        outline = {short(ends.size()), short(points.size()), points.data(), tags.data(), ends.data(), 0};
    }

    // Points into the vectors below. Moving an Outline keeps their buffers, so a list of them may
    // grow; a copy would still point into the original.
    FT_Outline outline;

private:
    std::vector<FT_Vector> points;
    std::vector<char> tags;
    std::vector<short> ends;
};

FT_Library Library()
{
    static const FT_Library library = []
    {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

struct Bounds // in pixels
{
    glm::ivec2 low, high;
};
// The control box includes the handles of curves, so it can be larger than the shape but never
// cuts it; it is then limited to the box of the picture.
Bounds BoundsOf(FT_Outline& outline, glm::ivec2 most)
{
    FT_BBox box;
    FT_Outline_Get_CBox(&outline, &box);
    return {glm::clamp(glm::ivec2(glm::floor(Vec2(box.xMin, box.yMin) / Part)), glm::ivec2(0), most),
        glm::clamp(glm::ivec2(glm::ceil(Vec2(box.xMax, box.yMax) / Part)), glm::ivec2(0), most)};
}
} // namespace

VectorPicture VectorPicture::Draw(std::span<const Json> parts, Vec2 box, float scale)
{
    const glm::ivec2 most(glm::ceil(box * scale));
    std::vector<Outline> outlines;
    // Starts inside out, so the first part sets both corners. Without parts the size becomes 0 and
    // nothing is drawn.
    Bounds all{most, glm::ivec2(0)};
    for (const Json& part : parts)
    {
        outlines.emplace_back(part["d"].AsText().c_str(), box.y, scale);
        const Bounds bounds = BoundsOf(outlines.back().outline, most);
        all = {glm::min(all.low, bounds.low), glm::max(all.high, bounds.high)};
    }
    VectorPicture picture{all.low, glm::max(all.high - all.low, 0), {}};
    const size_t count = size_t(picture.size.x) * picture.size.y;
    picture.pixels.resize(count * 4);
    std::vector<unsigned char> covered(count);
    for (size_t i = 0; i < outlines.size() && count > 0; ++i)
    {
        FT_Outline& outline = outlines[i].outline;
        // Taken before the outline is moved, so these bounds still count from the corner of the
        // box, like "all".
        const Bounds bounds = BoundsOf(outline, most);
        FT_Outline_Translate(&outline, -FT_Pos(all.low.x * Part), -FT_Pos(all.low.y * Part));
        // The parts share one buffer, and rendering does not empty it.
        std::ranges::fill(covered, 0);
        FT_Bitmap bitmap{};
        bitmap.width = unsigned(picture.size.x);
        bitmap.rows = unsigned(picture.size.y);
        // Negative, so the first row in memory is the lowest, as in "pixels".
        bitmap.pitch = -picture.size.x; // upwards
        bitmap.buffer = covered.data();
        bitmap.num_grays = 256;
        bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
        FT_Outline_Get_Bitmap(Library(), &outline, &bitmap);

        const UiPaint paint = Styles::PaintOf(parts[i]["fill"]);
        const float fade = parts[i]["fade"].Or(1.f);
        const auto left = [&](int x, int y) // of the colour there
        {
            const Vec2 pixel = Vec2(all.low.x + x, y) + 0.5f;
            // The distance is 0 in the middle of the box and 1 at the middle of its sides. With a
            // fade of 0.5 the colour is whole up to 0.5, half at 0.75 and gone at 1.
            return fade < 1 ? 1 - glm::smoothstep(fade, 1.f, glm::length(pixel / (box * scale / 2.f) - 1.f)) : 1;
        };
        for (int y = bounds.low.y; y < bounds.high.y; ++y)
        {
            // The paint runs over the part's own height, not the picture's: in a part 4 pixels
            // high the rows take 0.125, 0.375, 0.625 and 0.875.
            const float height = (float(y) + 0.5f - float(bounds.low.y)) / float(bounds.high.y - bounds.low.y);
            const Vec4 colour = glm::mix(paint.bottom.AsVector(), paint.top.AsVector(), height);
            const Vec4 multiplied = Vec4(Vec3(colour) * colour.a, colour.a);
            const size_t row = size_t(y - all.low.y) * picture.size.x;
            for (int x = bounds.low.x - all.low.x; x < bounds.high.x - all.low.x; ++x)
                if (const float share = float(covered[row + x]) / 255 * left(x, y); share > 0)
                    for (int channel = 0; channel < 4; ++channel)
                    {
                        unsigned char& value = picture.pixels[(row + x) * 4 + channel];
                        // The usual "over" for multiplied colours, rounded by the 0.5: opaque
                        // black that covers half of a pixel turns a value of 200 into 100.
                        value = static_cast<unsigned char>(
                            multiplied[channel] * share * 255 + float(value) * (1 - multiplied.a * share) + 0.5f);
                    }
        }
    }
    return picture;
}
