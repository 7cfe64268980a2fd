#include "engine/ui/LetterPictures.h"

#include "engine/ui/Atlas.h"
#include "engine/ui/Fonts.h"

#include <unordered_map>

namespace
{
constexpr int Side = 2048;
bool isFull = false;

Atlas& Pictures()
{
    static Atlas* const atlas = new Atlas(Atlas::Kind::Coverage, {Side, Side}); // as long as the process
    return *atlas;
}
std::unordered_map<uint64_t, LetterPictures::Drawn>& Known()
{
    static std::unordered_map<uint64_t, LetterPictures::Drawn> known;
    return known;
}
} // namespace

const LetterPictures::Drawn& LetterPictures::Find(uint32_t glyph, int face, float size, float outline, float shift)
{
    uint64_t key = uint64_t(glyph) << 2 | uint64_t(face);
    for (const float length : {size, outline, shift})
        key = key << 14 | uint64_t(length * 64);
    const auto [found, isNew] = Known().try_emplace(key);
    Drawn& drawn = found->second;
    if (!isNew)
        return drawn;
    const Fonts::Coverage coverage = Fonts::Draw(glyph, face, size, outline, shift);
    if (coverage.pixels.empty())
        return drawn;
    const auto corner = Pictures().Place(coverage.size);
    if (!corner)
    {
        isFull = true;
        return drawn;
    }
    Pictures().Write(*corner, coverage.size, coverage.pixels.data());
    return drawn = {Pictures().Part(*corner, coverage.size), coverage.corner, coverage.size};
}

bool LetterPictures::MakeRoom()
{
    if (!isFull)
        return false;
    Pictures().Clear();
    Known().clear();
    isFull = false;
    return true;
}

unsigned LetterPictures::Texture()
{
    return Pictures().Texture();
}
