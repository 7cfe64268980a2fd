/*
 * Pins down the byte form of DynamicPacket. A table of cases pairs a writer with the exact bytes
 * it must produce and a reader that recognises the value. One loop takes each case through a
 * packet in memory, a packet over a stream and a packet that is one byte short. A second test
 * feeds a dictionary with a repeated key to three ways of reading. Numbers stand in the expected
 * bytes with their low byte first.
 */
#include "data/packed/DynamicPacket.h"

#include <gtest/gtest.h>

using namespace std::string_literals;

namespace
{
// The smallest useful record, two bytes long. Its constructor also converts plain numbers, which
// lets the cases write a list of visits as {4, 8}.
struct Visit : IDynamicData
{
    uint16_t bed = 0;
    Visit(uint16_t bed = 0) : bed(bed) {}
    void Deserialize(DynamicPacket& packet) override { bed = packet.PackReadUInt16(); }
    void Serialize(DynamicPacket& packet) const override { packet.PackWrite(bed); }
};

template <class Key, class Value> using Map = OrderedMap<Key, Value>;
using Packet = DynamicPacket;

// The two functions are plain pointers, so the lambdas in the table must not capture anything.
struct Case
{
    const char* what;
    void (*write)(Packet&);
    // A std::string made from literals with the s suffix, because many forms contain zero bytes,
    // where a C string would end.
    std::string bytes;
    bool (*readsBack)(Packet&);
};

// The span only points into text, so the string must outlive it.
std::span<const uint8_t> Bytes(const std::string& text)
{
    return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}
} // namespace

// Everything has its own form in bytes, reads back from it in memory and in a file, and is missed when the last byte is.
TEST(DynamicPacket, WritesAndReadsEveryKindOfThing)
{
    // clang-format off
    const Case cases[] = {
        {"number", [](Packet& p) { p.PackWrite(int16_t(-2)); },
            "\xFE\xFF"s, [](Packet& p) { return p.PackReadInt16() == -2; }},
        {"yes or no", [](Packet& p) { p.PackWrite(true); },
            "\1"s, [](Packet& p) { return p.PackReadBoolean(); }},
        {"decimal", [](Packet& p) { p.PackWrite(PackedDecimal{15, 0, 0, 1 << 16}); },
            "\17"s + std::string(13, '\0') + "\1\0"s, [](Packet& p) { return p.PackReadDecimal().flags == 1 << 16; }},
        {"letters", [](Packet& p) { p.PackWrite(U"a床😀"); },
            "\3\0a床😀"s, [](Packet& p) { return p.PackReadChars() == U"a床😀"; }},
        {"some letters", [](Packet& p) { p.PackWrite(U"äb", 1); },
            "ä"s, [](Packet& p) { return p.PackReadChar() == U'ä'; }},
        {"text", [](Packet& p) { p.PackWrite("é😀"); },
            "\6\0\xE9\0\x3D\xD8\0\xDE"s, [](Packet& p) { return p.PackReadshortBytes().size() == 6; }},
        {"plain text", [](Packet& p) { p.PackASCIIWrite("é!"); },
            "\2\0?!"s, [](Packet& p) { return p.PackReadChars() == U"?!"; }},
        {"texts of fixed size", [](Packet& p) { p.PackWrite("ab", 3), p.PackASCIIWrite("c", 2); },
            "a\0bc\0"s, [](Packet& p) { return p.PackReadSBytes(5)[3] == 'c'; }},
        {"array of fixed size", [](Packet& p) { p.PackWrite(std::vector<uint16_t>{7}, 2); },
            "\7\0\0\0"s, [](Packet& p) { return p.PackReadUShorts(2)[0] == 7; }},
        {"array of floats", [](Packet& p) { p.PackWrite(std::span<const float>(std::vector{1.5f})); },
            "\1\0\0\0\xC0\x3F"s, [](Packet& p) { return p.PackReadUInt16() == 1 && p.PackReadFloat() == 1.5f; }},
        {"list of floats", [](Packet& p) { p.PackWrite(std::vector{1.5f}); },
            "\1\0\0\0\0\0\xC0\x3F"s, [](Packet& p) { return p.PackReadListFloat() == std::vector{1.5f}; }},
        {"set", [](Packet& p) { p.PackWrite(std::set<int8_t>{3, -1}); },
            "\2\0\0\0\xFF\3"s, [](Packet& p) { return p.PackReadSetSByte() == std::set<int8_t>{3, -1}; }},
        {"dictionary", [](Packet& p) { p.PackWriteDiction(Map<uint8_t, std::string>{{9, "abc"}}); },
            "\1\0\0\0\x09\3abc"s, [](Packet& p) { return *p.PackReadDictionByteString().Find(9) == "abc"; }},
        {"sorted dictionary", [](Packet& p) { p.PackWrite(std::map<uint16_t, int8_t>{{2, 5}, {1, 6}}); },
            "\2\0\0\0\1\0\6\2\0\5"s, [](Packet& p) { return p.PackReadSortedDictionUInt16SByte().at(2) == 5; }},
        {"records", [](Packet& p) { p.PackWrite(std::vector<Visit>{4, 8}); },
            "\2\0\0\0\4\0\x08\0"s, [](Packet& p) { return p.PackReadList<Visit>().back().bed == 8; }},
        {"records by name", [](Packet& p) { p.PackWrite(Map<std::string, Visit>{{std::string(200, 'x'), 4}}); },
            "\1\0\0\0\xC8\1"s + std::string(200, 'x') + "\4\0"s,
            [](Packet& p)
            {
                // The old entry must be gone after reading, hence the count of 1. The length of
                // the 200 letters takes two bytes of seven bits each, low bits first: 0xC8 carries
                // 72 and says that another byte follows, and 1 carries 128.
                Map<std::string, Visit> visits = {{"old", 1}};
                p.PackRead(visits);
                return visits.Count() == 1 && visits.begin()->second.bed == 4;
            }},
    };
    // clang-format on
    for (const auto& [what, write, bytes, readsBack] : cases)
    {
        SCOPED_TRACE(what);
        Packet memory;
        write(memory);
        EXPECT_EQ(memory.PackGetBuffer(), bytes);

        std::stringstream file;
        Packet packet(file);
        write(packet);
        // Writing left the packet at its end; without going back there would be nothing to read.
        packet.Seek(0, std::ios::beg);
        EXPECT_TRUE(readsBack(packet));
        write(packet);
        // For the number -2 the file holds FE FF, readsBack takes both bytes, and the second write
        // must land behind them: FE FF FE FF. A std::stringstream keeps separate places for
        // reading and writing, so this does not come by itself.
        EXPECT_EQ(file.str(), bytes + bytes) << "writing goes on where reading ended";

        // The length given here leaves out the last byte. For the one-byte case of yes or no that
        // means an empty packet, which must be refused too.
        Packet cutOff(Bytes(bytes), 0, int(bytes.size()) - 1);
        EXPECT_THROW(readsBack(cutOff), PacketError);
    }
}

TEST(DynamicPacket, ReplacesOrRefusesAKeyThatComesTwice)
{
    // A count of 2, then key 1 with value 5 and key 1 again with value 6, each number four bytes
    // long.
    const std::string twice = "\2\0\0\0\1\0\0\0\5\0\0\0\1\0\0\0\6\0\0\0"s;
    EXPECT_EQ(*Packet(Bytes(twice)).PackReadDictionInt32Int32().Find(1), 6);
    EXPECT_THROW(Packet(Bytes(twice)).PackReadSortedDictionInt32Int32(), PacketError);
    Map<int32_t, int32_t> given;
    // Reading into a map of one's own refuses the repeated key, although PackReadDictionInt32Int32
    // lets the later value win.
    EXPECT_THROW(Packet(Bytes(twice)).PackRead(given), PacketError);
}
