// Colours, surfaces and letterings of the pages, as the page file names them.
#pragma once

#include "engine/Math.h"
#include "engine/assets/Json.h"

#include <optional>
#include <string>
#include <vector>

// One colour, or two from top to bottom.
struct UiPaint
{
    Colour top, bottom;
};

// A surface: rounded shapes drawn one on the other. Lengths in interface units.
struct UiStyle
{
    enum class Shape
    {
        Box,
        Circle,
        Ring
    };
    struct Shadow
    {
        float down = 0, blur = 0;
        Colour colour;
    };
    struct Tail
    {
        float x = 0, width = 0, length = 0; // of its tip, from the left edge
        bool upwards = false;
    };
    struct Layer
    {
        Shape shape = Shape::Box; // circles and rings stand in the middle of the box
        Vec4 inset{0};            // left, top, right, bottom; negative: larger
        float height = 0;         // from the top; 0: all of it
        float radius = 0;         // at most half of the side
        float thickness = 0;      // of a ring
        std::optional<UiPaint> fill;
        float border = 0; // inside the edge
        Colour borderColour;
        std::optional<Shadow> shadow;
        std::optional<Tail> tail;
    };
    std::vector<Layer> layers;
    std::vector<Layer> off; // of a button that cannot be pressed; empty: as every other, drawn as "btn.stone"
};

struct UiTextStyle
{
    float size = 32, smallest = 20; // it shrinks until it fits
    float lineHeight = 1.2f;        // by the size
    Colour colour, outline, shadow;
    float outlineWidth = 0, shadowDown = 0;
    struct Plate // a surface behind the text, as large as the text
    {
        UiStyle::Layer surface;
        Vec2 room{0}; // around the text
    };
    std::optional<Plate> plate;
};

namespace Styles
{
Colour ColourOf(const std::string& name);     // "teal2", "navy@45" (per cent opaque), "#rrggbb"
UiPaint PaintOf(const Json& json);            // one such name, or two
const UiStyle* Find(const std::string& name); // none is reported
const UiTextStyle* FindText(const std::string& name);
} // namespace Styles
