// The letters of a text in UTF-8.
#pragma once

#include <algorithm>
#include <string>
#include <string_view>

// How many bytes a letter has that begins with this one.
inline size_t LetterLength(char first)
{
    const auto byte = static_cast<unsigned char>(first);
    return byte < 0xC0 ? 1 : byte < 0xE0 ? 2 : byte < 0xF0 ? 3 : 4;
}

// Takes the first letter off a text.
inline char32_t NextLetter(std::string_view& text)
{
    const auto first = static_cast<unsigned char>(text[0]);
    const size_t length = LetterLength(text[0]);
    char32_t letter = length == 1 ? first : first & (0x7F >> length);
    for (size_t i = 1; i < length && i < text.size(); ++i)
        letter = letter << 6 | (text[i] & 0x3F);
    text.remove_prefix(std::min(length, text.size()));
    return letter;
}

inline void AddLetter(std::string& text, char32_t letter)
{
    if (letter < 0x80)
    {
        text += char(letter);
        return;
    }
    constexpr char32_t beginnings[] = {0, 0xC0, 0xE0, 0xF0};
    const int following = letter < 0x800 ? 1 : letter < 0x10000 ? 2 : 3;
    text += char(beginnings[following] | letter >> (6 * following));
    for (int i = following; i-- > 0;)
        text += char(0x80 | (letter >> (6 * i) & 0x3F));
}
