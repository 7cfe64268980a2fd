// A text that is part of the program, like the name of a picture: rows share it instead of copying it.
#pragma once

#include <string>
#include <string_view>

// Reads and compares like any text and turns into a std::string where one is asked for. Never none.
struct FixedText : std::string_view
{
    constexpr FixedText(const char* text = "") : std::string_view(text) {}
    operator std::string() const { return {data(), size()}; }
};

inline std::string operator+(std::string_view before, FixedText text)
{
    return std::string(before).append(text);
}
