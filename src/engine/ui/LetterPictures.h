// Letters as they are drawn: each once for every size at which it is shown.
#pragma once

#include "engine/Math.h"

namespace LetterPictures
{
struct Drawn
{
    Vec4 part{0};            // of the texture
    Vec2 corner{0}, size{0}; // lower left from the pen, in pixels
};
const Drawn& Find(uint32_t glyph, int face, float size, float outline, float shift); // nothing of it while there is no room
void Forget();                                                                       // the atlas was emptied
} // namespace LetterPictures
