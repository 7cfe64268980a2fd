/*
 * Packs small pictures into one texture, row by row on shelves that grow upwards. Place gives a
 * corner, Write or CopyFrom fills it, and Part turns it into texture coordinates. A picture that
 * finds no place marks the atlas as full; for the shared one MakeRoom then empties it, so that
 * corners and coordinates given out before no longer hold.
 */
#include "engine/ui/Atlas.h"

#include <epoxy/gl.h>

namespace
{
constexpr int Gap = 1;                                      // pixels between neighbours: they are drawn smoothed
constexpr glm::ivec2 First{2048, 512}, Largest{2048, 2048}; // of the shared one
} // namespace

Atlas& Atlas::Shared()
{
    static Atlas* const atlas = new Atlas(First); // as long as the process
    return *atlas;
}

bool Atlas::MakeRoom()
{
    if (!Shared().isFull)
        return false;
    // Grows from 2048 by 512 to a height of 1024, then 2048; after that it is emptied at the same
    // size.
    Shared().Clear(glm::min(2 * Shared().size, Largest));
    return true;
}

Atlas::Atlas(glm::ivec2 size)
{
    glGenTextures(1, &texture);
    glGenFramebuffers(1, &frame);
    Clear(size);
}

Atlas::~Atlas()
{
    glDeleteFramebuffers(1, &frame);
    glDeleteTextures(1, &texture);
}

void Atlas::Clear(glm::ivec2 newSize)
{
    size = newSize;
    shelves.clear();
    isFull = false;
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, size.x, size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    for (const auto& [setting, value] : {std::pair(GL_TEXTURE_MIN_FILTER, GL_LINEAR), std::pair(GL_TEXTURE_MAG_FILTER, GL_LINEAR),
             std::pair(GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE), std::pair(GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE)})
        glTexParameteri(GL_TEXTURE_2D, GLenum(setting), value);
    // The new texture has no defined content until it is cleared through the framebuffer, which
    // stays bound afterwards.
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
}

// On the shelf that is filled up best, if that wastes no more than a quarter of its height, else on a new one.
std::optional<glm::ivec2> Atlas::Place(glm::ivec2 wanted)
{
    wanted += Gap;
    Shelf* best = nullptr;
    for (Shelf& shelf : shelves)
        if (shelf.height >= wanted.y && shelf.used + wanted.x <= size.x && (!best || shelf.height < best->height))
            best = &shelf;
    const int top = shelves.empty() ? 0 : shelves.back().bottom + shelves.back().height;
    // Gap included, a picture 30 high takes a shelf of 40 but not one of 41. The looser shelf
    // still serves when no new one fits.
    if (!best || best->height * 3 > wanted.y * 4)
        if (top + wanted.y <= size.y && wanted.x <= size.x)
            best = &shelves.emplace_back(Shelf{top, wanted.y, 0});
    // Stays set until Clear, even if smaller pictures still find a place.
    isFull = isFull || !best;
    if (!best)
        return std::nullopt;
    best->used += wanted.x;
    return glm::ivec2(best->used - wanted.x, best->bottom);
}

void Atlas::Write(glm::ivec2 corner, glm::ivec2 part, const void* pixels) const
{
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexSubImage2D(GL_TEXTURE_2D, 0, corner.x, corner.y, part.x, part.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
}

void Atlas::CopyFrom(unsigned otherFrame, glm::ivec2 otherSize, glm::ivec2 corner, glm::ivec2 part) const
{
    glBindFramebuffer(GL_READ_FRAMEBUFFER, otherFrame);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, frame);
    glBlitFramebuffer(
        0, 0, otherSize.x, otherSize.y, corner.x, corner.y, corner.x + part.x, corner.y + part.y, GL_COLOR_BUFFER_BIT, GL_LINEAR);
}

Vec4 Atlas::Part(glm::ivec2 corner, glm::ivec2 part) const
{
    return Vec4(corner, corner + part) / Vec4(size, size);
}
