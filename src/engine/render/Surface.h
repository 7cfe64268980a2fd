// Memory to draw into: colours, depths or both. For use while drawing.
#pragma once

#include "engine/Math.h"

class Surface
{
public:
    enum class Kind
    {
        Colour,
        Depth,
        ColourAndDepth,
        Shadow,      // depths that are asked whether something lies behind them
        PlainShadow, // quicker, with hard edges
    };
    explicit Surface(Kind kind) : kind(kind) {}
    ~Surface(); // at any time: its memory goes when something is drawn again
    static void FreeUnused();
    // At least so large, with colours and depths, for whatever is drawn and then copied on at once.
    static const Surface& Shared(glm::ivec2 size);
    Surface(const Surface&) = delete;
    Surface& operator=(const Surface&) = delete;

    void Resize(glm::ivec2 newSize); // what was drawn is gone after a change
    void Begin() const;              // everything is drawn into this now
    // The same for its lower left corner alone, which gets this colour; and no depth, unless that is to stay.
    void BeginCorner(glm::ivec2 corner, Vec4 colour, bool keepsDepths = false) const;
    // Colours, or depths when one of the two has nothing else. Colours become smooth when they get fewer pixels.
    void CopyTo(const Surface& other, glm::ivec2 from, glm::ivec2 fromSize, glm::ivec2 to, glm::ivec2 toSize) const;
    void ShowInWindow() const;
    glm::ivec2 Size() const { return size; }
    unsigned Frame() const { return frame; }
    unsigned Colours() const { return colours; }
    unsigned Depths() const { return depths; }

private:
    Kind kind;
    glm::ivec2 size{0};
    unsigned frame = 0, colours = 0, depths = 0;
};
