// Reads numbers and texts, one after another, from packed bytes (little-endian).
#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>

// The bytes do not hold what was expected. Nothing was read by the call that throws it.
struct PacketError : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

class DynamicPacket
{
public:
    explicit DynamicPacket(std::string bytes) : bytes(std::move(bytes)) {}

    int32_t PackReadInt32();
    float PackReadFloat();
    std::string PackReadString(); // a byte count, then UTF-8
    std::string PackReadBytes(int count);
    // The count of things that follow, refused when so many of at least this size cannot follow.
    int ReadCount(size_t smallestSize);

private:
    std::string_view Take(size_t count);

    std::string bytes;
    size_t position = 0;
};
