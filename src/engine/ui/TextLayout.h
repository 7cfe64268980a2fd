// Where each letter of a text stands: lines broken between words, letters made smaller until all of them fit.
#pragma once

#include "engine/ui/Widgets.h"

#include <optional>

struct TextLayout
{
    struct Letter
    {
        uint32_t glyph;
        size_t number;                // among the letters of the text, without tags
        Vec2 pen;                     // in the space of its rectangle
        std::optional<Colour> colour; // of the tag that it stands in
    };
    int face = 0; // see Fonts
    float size = 0;
    Rect extent; // of all lines
    std::vector<Letter> letters;

    static TextLayout Of(const Label& label, const Rect& room);
};
