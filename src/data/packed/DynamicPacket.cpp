/*
 * Reads and writes packed values through a stream buffer, either one in memory that the packet
 * owns or that of a stream it was given. Reads end in Fill and writes in Put, and both call Turn
 * first, so that they share one place in the data. Counts from the data are checked against the
 * bytes left before memory is taken for them. What cannot be read or written ends in a
 * PacketError.
 */
#include "data/packed/DynamicPacket.h"

#include "base/Letters.h"

#include <limits>

namespace
{
// Two bytes for each unit, the low one first. Letters from 0x10000 on take two units: 0x1F600
// becomes D83D and DE00, written as 3D D8 00 DE.
std::string Utf16(std::string_view text)
{
    std::string bytes;
    const auto add = [&](char32_t unit)
    {
        bytes += char(unit & 0xFF);
        bytes += char(unit >> 8);
    };
    while (!text.empty())
    {
        const char32_t letter = NextLetter(text);
        if (letter < 0x10000)
            add(letter);
        else
        {
            add(0xD800 + ((letter - 0x10000) >> 10 & 0x3FF));
            add(0xDC00 + (letter & 0x3FF));
        }
    }
    return bytes;
}

// Goes by letters, not bytes, so a letter of several UTF-8 bytes becomes a single question mark.
std::string Ascii(std::string_view text)
{
    std::string bytes;
    while (!text.empty())
    {
        const char32_t letter = NextLetter(text);
        bytes += letter < 0x80 ? char(letter) : '?';
    }
    return bytes;
}

std::span<const uint8_t> Part(std::span<const uint8_t> bytes, int offset, int count)
{
    // The sum is made in size_t, where two large ints cannot overflow.
    if (offset < 0 || count < 0 || size_t(offset) + size_t(count) > bytes.size())
        throw PacketError("no " + std::to_string(count) + " bytes at " + std::to_string(offset));
    return bytes.subspan(size_t(offset), size_t(count));
}

// Cuts or fills up with zero bytes. The count is in bytes: "abc" in UTF-16 with a count of 4 keeps
// only "ab".
std::string Sized(std::string bytes, int count)
{
    if (count < 0)
        throw PacketError("cannot write a text of " + std::to_string(count) + " bytes");
    bytes.resize(size_t(count));
    return bytes;
}
} // namespace

// ---- Where the bytes are --------------------------------------------------------------------------------------------------

DynamicPacket::DynamicPacket() : mMemStream(std::make_unique<std::stringbuf>())
{
    mWriter = mReader = mMemStream.get();
}

DynamicPacket::DynamicPacket(std::span<const uint8_t> bytes) : DynamicPacket()
{
    Put({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    // Put leaves the place behind the last byte, so go back for reading to begin at the first.
    Seek(0, std::ios::beg);
}

DynamicPacket::DynamicPacket(std::span<const uint8_t> bytes, int offset, int count) : DynamicPacket(Part(bytes, offset, count)) {}

// The buffer stays the stream's own, so the stream must outlive the packet.
DynamicPacket::DynamicPacket(std::iostream& fs) : mWriter(fs.rdbuf()), mReader(fs.rdbuf()) {}

DynamicPacket::DynamicPacket(std::istream& _reader) : mReader(_reader.rdbuf()) {}

std::string_view DynamicPacket::PackGetBuffer() const
{
    if (!mMemStream)
        throw PacketError("this packet is not in memory");
    // The whole content, wherever the place is. The view holds until the next write.
    return mMemStream->view();
}

std::vector<uint8_t> DynamicPacket::ToArray() const
{
    const std::string_view bytes = PackGetBuffer();
    return {bytes.begin(), bytes.end()};
}

void DynamicPacket::Seek(int64_t offset, std::ios::seekdir origin)
{
    if (mReader->pubseekoff(offset, origin, direction) < 0)
        throw PacketError("no such place in packed data: " + std::to_string(offset));
}

// Reading and writing go on from the same place, though the streams below know two.
void DynamicPacket::Turn(std::ios::openmode next)
{
    if (direction == next)
        return;
    // A string buffer keeps separate places for reading and writing. Carrying the place over makes
    // a write after reading 4 bytes land at byte 4. The direction has to change before Seek, which
    // moves the place for the current one.
    const std::streamoff place = mReader->pubseekoff(0, std::ios::cur, direction);
    direction = next;
    Seek(place, std::ios::beg);
}

void DynamicPacket::CheckCount(int64_t count, int smallestSize)
{
    Turn(std::ios::in);
    // The size is found by going to the end and back, so the stream must be able to seek.
    const std::streamoff place = mReader->pubseekoff(0, std::ios::cur, direction);
    const std::streamoff left = mReader->pubseekoff(0, std::ios::end, direction) - place;
    Seek(place, std::ios::beg);
    // Dividing avoids an overflow in count times size. With 20 bytes left and a smallest size of
    // 8, a count of 2 passes and 3 does not.
    if (count < 0 || count > left / smallestSize)
        throw PacketError(
            "packed data speaks of " + std::to_string(count) + " values, but has " + std::to_string(left) + " bytes left");
}

void DynamicPacket::Fill(void* value, size_t size)
{
    Turn(std::ios::in);
    if (mReader->sgetn(static_cast<char*>(value), std::streamsize(size)) != std::streamsize(size))
        throw PacketError("packed data ends too early");
}

std::string DynamicPacket::Take(int64_t count)
{
    // Before the string is made, so that a false length cannot ask for huge memory.
    CheckCount(count, 1);
    std::string bytes(size_t(count), '\0');
    Fill(bytes.data(), bytes.size());
    return bytes;
}

void DynamicPacket::Put(std::string_view bytes)
{
    if (!mWriter)
        throw PacketError("this packet can only be read");
    Turn(std::ios::out);
    if (mWriter->sputn(bytes.data(), std::streamsize(bytes.size())) != std::streamsize(bytes.size()))
        throw PacketError("cannot write packed data");
}

// ---- Reading --------------------------------------------------------------------------------------------------------------

void DynamicPacket::PackRead(char32_t& letter)
{
    // The first byte tells how many more belong to the letter.
    std::string bytes = Take(1);
    bytes += Take(int64_t(LetterLength(bytes[0])) - 1);
    std::string_view text = bytes;
    letter = NextLetter(text);
}

void DynamicPacket::PackReadListInt32(std::vector<int32_t>& list)
{
    // Read in full first, so an error leaves the list as it was.
    const std::vector<int32_t> more = ReadArray<int32_t>();
    list.insert(list.end(), more.begin(), more.end());
}

std::u32string DynamicPacket::PackReadChars(Count count)
{
    const std::vector<char32_t> letters = ReadArray<char32_t>(count ? *count : PackReadUInt16());
    return {letters.begin(), letters.end()};
}

std::string DynamicPacket::ReadPrefixed()
{
    uint64_t length = 0;
    // Seven bits a byte, lowest first, at most five bytes: AC 02 is 44 + (2 << 7) = 300.
    for (int shift = 0; shift < 35; shift += 7)
    {
        const uint8_t group = PackReadByte();
        length |= uint64_t(group & 0x7F) << shift;
        if (group < 0x80)
            return Take(int64_t(length));
    }
    throw PacketError("the length of a packed text does not end");
}

// ---- Writing --------------------------------------------------------------------------------------------------------------

void DynamicPacket::PackWrite(char32_t letter)
{
    std::string bytes;
    AddLetter(bytes, letter);
    Put(bytes);
}

void DynamicPacket::PutShortCount(size_t count)
{
    // Checked before anything is written, so a text that is too long leaves no half entry behind.
    if (count > std::numeric_limits<uint16_t>::max())
        throw PacketError("too long for packed data: " + std::to_string(count));
    PackWrite(uint16_t(count));
}

void DynamicPacket::PutShort(std::string_view bytes)
{
    // Counts bytes, so a UTF-16 text may have 32767 units at most.
    PutShortCount(bytes.size());
    Put(bytes);
}

void DynamicPacket::PackWrite(std::string_view text)
{
    PutShort(Utf16(text));
}

void DynamicPacket::PackASCIIWrite(std::string_view text)
{
    PutShort(Ascii(text));
}

void DynamicPacket::PackUTF8Write(std::string_view text)
{
    PutShort(text);
}

void DynamicPacket::PackWrite(std::string_view text, int count)
{
    // No count goes into the data; the reader has to know it.
    Put(Sized(Utf16(text), count));
}

void DynamicPacket::PackASCIIWrite(std::string_view text, int count)
{
    Put(Sized(Ascii(text), count));
}

void DynamicPacket::PackWrite(std::u32string_view letters)
{
    // Here the count is of letters, though each may take several bytes.
    PutShortCount(letters.size());
    PackWrite(letters, int(letters.size()));
}

void DynamicPacket::PackWrite(std::u32string_view letters, int count)
{
    if (count < 0 || size_t(count) > letters.size())
        throw PacketError("cannot write " + std::to_string(count) + " of " + std::to_string(letters.size()) + " letters");
    for (const char32_t letter : letters.substr(0, size_t(count)))
        PackWrite(letter);
}

void DynamicPacket::PackWrite(std::span<const float> array)
{
    PutShortCount(array.size());
    for (const float number : array)
        PackWrite(number);
}

void DynamicPacket::WritePrefixed(std::string_view text)
{
    size_t rest = text.size();
    // The counterpart of ReadPrefixed: the high bit says that more follows, and the cast drops the
    // bits above. 300 gives AC, then 02.
    for (; rest >= 0x80; rest >>= 7)
        PackWrite(uint8_t(rest | 0x80));
    PackWrite(uint8_t(rest));
    Put(text);
}
