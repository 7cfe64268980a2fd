// How much room a text takes.
#include "engine/ui/Widgets.h"

int Label::LetterCount() const
{
    int count = 0;
    bool inTag = false;
    for (const char byte : text)
    {
        inTag = inTag || (colourTags && byte == '<');
        count += !inTag && (byte & 0xC0) != 0x80;
        inTag = inTag && byte != '>';
    }
    return count;
}

float Label::PreferredWidth() const
{
    return float(LetterCount()) * Style().size * 0.6f;
}

float Label::PreferredHeight() const
{
    return Style().size * Style().lineHeight;
}
