// What pages are made of when they reach the graphics side: rectangles that one small program fills with rounded shapes, soft
// shadows, letters and pictures.
#pragma once

#include "engine/Math.h"

#include <array>
#include <vector>

struct Quad
{
    enum Kind : uint8_t
    {
        Plain,   // colour everywhere: much quicker than all others
        Box,     // form: corner radius
        Border,  // form: corner radius, thickness
        Arc,     // form: thickness of a ring, and the direction in which it ends, clockwise from the top
        Shadow,  // form: corner radius, how far it fades to each side
        Tail,    // a triangle that points down
        Hole,    // form: corner radius; everything but the shape
        Picture, // form: its part of the texture
    };
    using Paint = std::array<unsigned char, 4>; // red, green, blue, opaqueness
    static Paint Pack(const Colour& colour);

    Rect area;               // in pixels: what is drawn of it
    glm::mat2 toShape{1};    // from pixels to the shape's own lengths ...
    Vec2 middle{0}, half{0}; // ... about its middle, which is given in pixels; half of its size
    Vec4 form{0};
    Paint top{}, bottom{};
    Kind kind = Box;
    unsigned texture = 0; // of a picture; 0: none is needed
};

class QuadBatch
{
public:
    void Add(const std::vector<Quad>& more);
    void Draw(Vec2 screen); // and forget
private:
    struct Run // quads that are drawn at once: all plain, or with the same texture
    {
        size_t first;
        bool isPlain;
        unsigned texture;
    };
    std::vector<Quad> quads;
    std::vector<Run> runs;
};
