// One number that tells whether any cell of a table changed: the CRC-32 of its rows as lines of columns with tabs between them.
#pragma once

#include <cstdint>
#include <cstdio>
#include <string>

class Checksum
{
public:
    // The key, then the columns in their order.
    template <class... Columns> void AddLine(const std::string& key, const Columns&... columns)
    {
        std::string line = key;
        ((line += '\t', line += TextOf(columns)), ...);
        line += '\n';
        for (const unsigned char letter : line)
        {
            rest ^= letter;
            for (int bit = 0; bit < 8; ++bit)
                rest = rest >> 1 ^ (rest & 1 ? 0xEDB88320u : 0);
        }
    }
    std::string Value() const // as tests write it down
    {
        char text[16];
        std::snprintf(text, sizeof text, "0x%08x", ~rest);
        return text;
    }

private:
    static std::string TextOf(const std::string& text) { return text; }
    static std::string TextOf(int64_t number) { return std::to_string(number); }
    static std::string TextOf(int number) { return std::to_string(number); }
    static std::string TextOf(float number)
    {
        char text[32];
        std::snprintf(text, sizeof text, "%g", number);
        return text;
    }

    uint32_t rest = ~0u;
};
