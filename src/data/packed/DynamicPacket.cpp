#include "data/packed/DynamicPacket.h"

#include <bit>

std::string_view DynamicPacket::Take(size_t count)
{
    const size_t left = bytes.size() - position;
    if (count > left)
        throw PacketError(
            "packed data ends too early: " + std::to_string(count) + " bytes wanted, " + std::to_string(left) + " left");
    position += count;
    return std::string_view(bytes).substr(position - count, count);
}

int32_t DynamicPacket::PackReadInt32()
{
    uint32_t number = 0;
    int shift = 0;
    for (const char byte : Take(4))
    {
        number |= uint32_t(uint8_t(byte)) << shift;
        shift += 8;
    }
    return int32_t(number);
}

float DynamicPacket::PackReadFloat()
{
    return std::bit_cast<float>(PackReadInt32());
}

std::string DynamicPacket::PackReadString()
{
    return PackReadBytes(PackReadInt32());
}

std::string DynamicPacket::PackReadBytes(int count)
{
    if (count < 0)
        throw PacketError("packed data with a negative length: " + std::to_string(count));
    return std::string(Take(size_t(count)));
}

int DynamicPacket::ReadCount(size_t smallestSize)
{
    const int count = PackReadInt32();
    if (count > 0 && size_t(count) > (bytes.size() - position) / smallestSize)
        throw PacketError("packed data too short for " + std::to_string(count) + " rows");
    return count;
}
