/*
 * Keeps the picture of each glyph in the shared atlas, so that it is drawn once for each face,
 * size, outline and shift. Find draws and stores what it does not know yet. The entries are places
 * in the atlas, so Forget has to be called whenever that is emptied.
 */
#include "engine/ui/LetterPictures.h"

#include "engine/ui/Atlas.h"
#include "engine/ui/Fonts.h"

#include <unordered_map>

namespace
{
std::unordered_map<uint64_t, LetterPictures::Drawn>& Known()
{
    static std::unordered_map<uint64_t, LetterPictures::Drawn> known;
    return known;
}
} // namespace

const LetterPictures::Drawn& LetterPictures::Find(uint32_t glyph, int face, float size, float outline, float shift)
{
    // Twenty bits remain for the glyph, two for the face and 14 for each length in 64ths of a
    // pixel: 20.5 becomes 1312. Lengths from 256 on would run into their neighbours.
    uint64_t key = uint64_t(glyph) << 2 | uint64_t(face);
    for (const float length : {size, outline, shift})
        key = key << 14 | uint64_t(length * 64);
    const auto [found, isNew] = Known().try_emplace(key);
    Drawn& drawn = found->second;
    if (!isNew)
        return drawn;
    const Fonts::Coverage coverage = Fonts::Draw(glyph, face, size, outline, shift);
    // The empty entry stays in the map, so a glyph without pixels or without room is not tried
    // again until Forget.
    if (coverage.pixels.empty())
        return drawn;
    const auto corner = Atlas::Shared().Place(coverage.size);
    if (!corner)
        return drawn;
    std::vector<uint32_t> white; // more or less of it
    for (const unsigned char covered : coverage.pixels)
        white.push_back(covered * 0x01010101u);
    Atlas::Shared().Write(*corner, coverage.size, white.data());
    return drawn = {Atlas::Shared().Part(*corner, coverage.size), coverage.corner, coverage.size};
}

void LetterPictures::Forget()
{
    Known().clear();
}
