// The letters of all texts. One typeface serves all five languages, with a face for each region's own forms.
#pragma once

#include "engine/Math.h"

#include <string>
#include <string_view>
#include <vector>

namespace Fonts
{
// "SC", "TC", "JP" and "KR" are faces. Of the paths that texts are given, "Font/krFonts" is KR and every other one the face of
// the language in use.
int FaceOf(const std::string& font);
void SetFaceInUse(const std::string& face);

struct Glyph
{
    uint32_t number = 0; // in its face
    size_t letter = 0;   // the code point of the text that it begins with
    float advance = 0;   // in shares of the letters' size, like the offset
    Vec2 offset{0};
};
std::vector<Glyph> Shape(std::u32string_view text, int face); // what is not in the typeface is left out
bool Has(char32_t letter, int face);

// How strongly a glyph covers each pixel, rows from the bottom.
struct Coverage
{
    glm::ivec2 size{0};
    glm::ivec2 corner{0}; // lower left, from the pen
    std::vector<unsigned char> pixels;
};
// "shift": the pen's place within its pixel, 0 to 1. With an outline: the stroke round the edge alone, so far outwards and
// inwards.
Coverage Draw(uint32_t glyph, int face, float size, float outline, float shift);
} // namespace Fonts
