/*
 * Keeps framebuffers and their textures and moves pixels between them. The GL objects come with
 * the first real Resize; a destroyed surface merely puts their names on a list, and FreeUnused
 * deletes them later, when drawing goes on. Begin and BeginCorner direct drawing into a surface,
 * CopyTo and ShowInWindow blit out of it. The shared surface takes its size from what was asked
 * for in this frame and the last, which FreeUnused tells apart.
 */
#include "engine/render/Surface.h"

#include <epoxy/gl.h>

#include <utility>
#include <vector>

namespace
{
constexpr int PartlyCleared = 5; // times as dear, for each pixel, as clearing all

glm::ivec2 neededNow(0), neededBefore(0); // of the shared surface, in this frame and the last

// Gives the texture new storage, without content, and hangs it into the frame bound at
// GL_FRAMEBUFFER, so that one has to be bound before. The texture stays bound afterwards; Resize
// relies on this to set the comparison of shadows.
void Attach(unsigned& texture, glm::ivec2 size, GLenum format, GLenum kind, GLenum number, GLenum place, GLint filter)
{
    if (!texture)
        glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexImage2D(GL_TEXTURE_2D, 0, format, size.x, size.y, 0, kind, number, nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glFramebufferTexture2D(GL_FRAMEBUFFER, place, GL_TEXTURE_2D, texture, 0);
}

struct Names
{
    std::vector<GLuint> frames, textures;
};
Names& Unused()
{
    static Names* const names = new Names; // surfaces may live as long as the process
    return *names;
}
} // namespace

Surface::~Surface()
{
    if (!frame)
        return;
    Unused().frames.push_back(frame);
    Unused().textures.insert(Unused().textures.end(), {colours, depths});
}

void Surface::FreeUnused()
{
    // Marks the change of frames for Shared: what was needed now becomes what was needed before,
    // and counting starts at 0 again.
    neededBefore = std::exchange(neededNow, glm::ivec2(0));
    const Names names = std::exchange(Unused(), {});
    glDeleteFramebuffers(GLsizei(names.frames.size()), names.frames.data());
    glDeleteTextures(GLsizei(names.textures.size()), names.textures.data());
}

const Surface& Surface::Shared(glm::ivec2 size)
{
    static Surface shared(Kind::ColourAndDepth);
    neededNow = glm::max(neededNow, size);
    // One axis too small is enough to grow. If 800x600 was needed in the last frame and 1000x400
    // is asked for now, the new size is 1000x600.
    if (glm::any(glm::greaterThan(size, shared.size)))
    {
        shared.Resize({1, 1}); // the largest of all surfaces: the old one is to be gone before the new one comes
        glFinish();
        shared.Resize(glm::max(neededNow, neededBefore));
    }
    return shared;
}

void Surface::Resize(glm::ivec2 newSize)
{
    // An unchanged size keeps the content and binds nothing. A new surface has size 0, so asking
    // for 0 leaves it without a frame.
    if (size == newSize)
        return;
    size = newSize;
    if (!frame)
        glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    const bool hasColours = kind == Kind::Colour || kind == Kind::ColourAndDepth,
               isShadow = kind == Kind::Shadow || kind == Kind::PlainShadow;
    if (hasColours)
        Attach(colours, size, GL_RGBA8, GL_RGBA, GL_UNSIGNED_BYTE, GL_COLOR_ATTACHMENT0, GL_LINEAR);
    if (kind != Kind::Colour)
        Attach(depths, size, isShadow ? GL_DEPTH_COMPONENT16 : GL_DEPTH_COMPONENT24, GL_DEPTH_COMPONENT, GL_UNSIGNED_INT,
            GL_DEPTH_ATTACHMENT, kind == Kind::Shadow ? GL_LINEAR : GL_NEAREST);
    // Makes a lookup compare depths instead of returning one; with the linear filter of
    // Kind::Shadow the results of neighbouring texels are mixed.
    if (isShadow)
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    // Without a colour attachment, older GL versions take a frame for incomplete unless its draw
    // and read buffers are none. The frame remembers this, so once for each Resize is plenty.
    if (!hasColours)
    {
        const GLenum none = GL_NONE;
        glDrawBuffers(1, &none);
        glReadBuffer(GL_NONE);
    }
}

void Surface::Begin() const
{
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glViewport(0, 0, size.x, size.y);
}

void Surface::BeginCorner(glm::ivec2 corner, Vec4 colour, bool keepsDepths) const
{
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glViewport(0, 0, corner.x, corner.y);
    glScissor(0, 0, corner.x, corner.y);
    // Clearing heeds the scissor but not the viewport. Of 1000x1000 pixels, a corner of 400x400 is
    // cleared alone (800,000 < 1,000,000); for 500x500 the whole surface is cleared, content
    // outside the corner included.
    if (int64_t(corner.x) * corner.y * PartlyCleared < int64_t(size.x) * size.y)
        glEnable(GL_SCISSOR_TEST);
    glClearColor(colour.r, colour.g, colour.b, colour.a);
    glClear(GL_COLOR_BUFFER_BIT | (keepsDepths ? 0 : GL_DEPTH_BUFFER_BIT));
    glDisable(GL_SCISSOR_TEST);
}

void Surface::CopyTo(const Surface& other, glm::ivec2 from, glm::ivec2 fromSize, glm::ivec2 to, glm::ivec2 toSize) const
{
    // Depth blits demand GL_NEAREST, whatever the sizes.
    const bool onlyDepth = kind == Kind::Depth || other.kind == Kind::Depth;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, other.frame);
    const glm::ivec2 fromEnd = from + fromSize, toEnd = to + toSize;
    glBlitFramebuffer(from.x, from.y, fromEnd.x, fromEnd.y, to.x, to.y, toEnd.x, toEnd.y,
        onlyDepth ? GL_DEPTH_BUFFER_BIT : GL_COLOR_BUFFER_BIT, onlyDepth || fromSize == toSize ? GL_NEAREST : GL_LINEAR);
}

void Surface::ShowInWindow() const
{
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}
