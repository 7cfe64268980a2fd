// Numbers, texts and whole containers as packed bytes (little-endian), written and read at one position.
#pragma once

#include "base/OrderedMap.h"

#include <bit>
#include <concepts>
#include <cstdint>
#include <ios>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <span>
#include <sstream>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// The bytes do not hold what was expected, or cannot hold what should be written.
struct PacketError : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

class DynamicPacket;

// A record that packs itself.
struct IDynamicData
{
    virtual ~IDynamicData() = default;
    virtual void Deserialize(DynamicPacket& packet) = 0;
    virtual void Serialize(DynamicPacket& packet) const = 0;
};

// 96 bits of digits; the flags hold the sign and how many digits stand behind the point.
struct PackedDecimal
{
    uint32_t low, middle, high, flags;
    bool operator==(const PackedDecimal&) const = default;
};

static_assert(std::endian::native == std::endian::little, "packed numbers are read as they lie in memory");
template <class T>
concept PackedNumber = (std::is_arithmetic_v<T> && !std::same_as<T, char32_t>) || std::same_as<T, PackedDecimal>;
template <class T>
concept PackedRecord = std::derived_from<T, IDynamicData>;

class DynamicPacket
{
public:
    DynamicPacket();                                        // empty, in memory like the next two
    explicit DynamicPacket(std::span<const uint8_t> bytes); // a copy, to be read from its start
    DynamicPacket(std::span<const uint8_t> bytes, int offset, int count);
    explicit DynamicPacket(std::iostream& fs);     // works on the file itself
    explicit DynamicPacket(std::istream& _reader); // can only be read

    std::string_view PackGetBuffer() const; // these three know only what is in memory
    int PackGetLength() const { return int(PackGetBuffer().size()); }
    std::vector<uint8_t> ToArray() const;
    void Seek(int64_t offset, std::ios::seekdir origin);

    // Every count is held against the bytes that are left before anything is made of it.
    void CheckCount(int64_t count, int smallestSize);

    // ---- Reading into what the caller has. A container is emptied first, and a key that comes twice is an error.

    template <PackedNumber T> void PackRead(T& value) { Fill(&value, sizeof value); }
    void PackRead(bool& value) { value = PackReadByte() != 0; }
    void PackRead(char32_t& letter);
    void PackRead(std::string& text) { text = Take(PackReadInt32()); }
    void PackRead(IDynamicData& record) { record.Deserialize(*this); }
    template <class T> void PackRead(std::vector<T>& list) { list = ReadArray<T>(); }
    template <class T> void PackRead(std::set<T>& set)
    {
        const std::vector<T> values = ReadArray<T>();
        set = {values.begin(), values.end()};
    }
    template <class Key, class Value> void PackRead(OrderedMap<Key, Value>& map)
    {
        map.Clear();
        ReadPairs<Key, Value>([&](Key& key, Value& value) { return map.Add(key, std::move(value)); });
    }
    template <class Key, class Value> void PackRead(std::map<Key, Value>& map)
    {
        map.clear();
        ReadPairs<Key, Value>([&](Key& key, Value& value) { return map.emplace(std::move(key), std::move(value)).second; });
    }
    // These two add to what is there.
    void PackRead(OrderedMap<std::string, std::string>& map) { AddPairs(map); }
    void PackReadListInt32(std::vector<int32_t>& list);

    // ---- One value

    bool PackReadBoolean() { return Read<bool>(); }
    uint8_t PackReadByte() { return Read<uint8_t>(); }
    int8_t PackReadSByte() { return Read<int8_t>(); }
    char32_t PackReadChar() { return Read<char32_t>(); } // a letter in UTF-8
    int16_t PackReadInt16() { return Read<int16_t>(); }
    uint16_t PackReadUInt16() { return Read<uint16_t>(); }
    int32_t PackReadInt32() { return Read<int32_t>(); }
    uint32_t PackReadUInt32() { return Read<uint32_t>(); }
    int64_t PackReadInt64() { return Read<int64_t>(); }
    uint64_t PackReadUInt64() { return Read<uint64_t>(); }
    float PackReadFloat() { return Read<float>(); }
    double PackReadDouble() { return Read<double>(); }
    PackedDecimal PackReadDecimal() { return Read<PackedDecimal>(); }
    std::string PackReadString() { return Read<std::string>(); } // a byte count, then UTF-8

    // ---- Arrays: as many values as asked for; without a number their count stands before them

    using Count = std::optional<int>;
    auto PackReadBytes(Count count = {}) { return ReadArray<uint8_t>(count); }
    auto PackReadSBytes(Count count = {}) { return ReadArray<int8_t>(count); }
    auto PackReadShorts(Count count = {}) { return ReadArray<int16_t>(count); }
    auto PackReadInt16s(Count count = {}) { return ReadArray<int16_t>(count); }
    auto PackReadUShorts(Count count = {}) { return ReadArray<uint16_t>(count); }
    auto PackReadInts(Count count = {}) { return ReadArray<int32_t>(count); }
    auto PackReadInt32s(Count count = {}) { return ReadArray<int32_t>(count); }
    auto PackReadUInts(Count count = {}) { return ReadArray<uint32_t>(count); }
    auto PackReadUInt32s(Count count = {}) { return ReadArray<uint32_t>(count); }
    auto PackReadLongs(Count count = {}) { return ReadArray<int64_t>(count); }
    auto PackReadULongs(Count count = {}) { return ReadArray<uint64_t>(count); }
    auto PackReadFloats(Count count = {}) { return ReadArray<float>(count); }
    auto PackReadStrings(Count count = {}) { return ReadArray<std::string>(count); }
    // These two have counts of 16 bits.
    auto PackReadshortBytes() { return ReadArray<uint8_t>(PackReadUInt16()); }
    std::u32string PackReadChars(Count count = {});

    // ---- Lists and sets

    auto PackReadListByte() { return ReadArray<uint8_t>(); }
    auto PackReadListSByte() { return ReadArray<int8_t>(); }
    auto PackReadListUInt16() { return ReadArray<uint16_t>(); }
    auto PackReadListUInt32() { return ReadArray<uint32_t>(); }
    auto PackReadListInt32() { return ReadArray<int32_t>(); }
    auto PackReadListUInt64() { return ReadArray<uint64_t>(); }
    auto PackReadListFloat() { return ReadArray<float>(); }
    auto PackReadListString() { return ReadArray<std::string>(); }
    auto PackReadSetByte() { return Read<std::set<uint8_t>>(); }
    auto PackReadSetSByte() { return Read<std::set<int8_t>>(); }
    auto PackReadSetUInt16() { return Read<std::set<uint16_t>>(); }
    auto PackReadSetUInt32() { return Read<std::set<uint32_t>>(); }
    auto PackReadSetInt32() { return Read<std::set<int32_t>>(); }
    auto PackReadSetUInt64() { return Read<std::set<uint64_t>>(); }
    auto PackReadSetFloat() { return Read<std::set<float>>(); }
    auto PackReadSetString() { return Read<std::set<std::string>>(); }

    // ---- Dictionaries, named by key and value. A key that comes again replaces its value, except where arrays are the values.

    auto PackReadDictionStringString() { return ReadDiction<std::string, std::string>(); }
    auto PackReadDictionInt32Int32() { return ReadDiction<int32_t, int32_t>(); }
    auto PackReadDictionUInt32UInt32() { return ReadDiction<uint32_t, uint32_t>(); }
    auto PackReadDictionUInt32UInt16() { return ReadDiction<uint32_t, uint16_t>(); }
    auto PackReadDictionUInt32SByte() { return ReadDiction<uint32_t, int8_t>(); }
    auto PackReadDictionUInt32Byte() { return ReadDiction<uint32_t, uint8_t>(); }
    auto PackReadDictionUInt64Byte() { return ReadDiction<uint64_t, uint8_t>(); }
    auto PackReadDictionUInt32UInt64() { return ReadDiction<uint32_t, uint64_t>(); }
    auto PackReadDictionUInt64Int32() { return ReadDiction<uint64_t, int32_t>(); }
    auto PackReadDictionInt32UInt32() { return ReadDiction<int32_t, uint32_t>(); }
    auto PackReadDictionUInt16UInt32() { return ReadDiction<uint16_t, uint32_t>(); }
    auto PackReadDictionUInt16Float() { return ReadDiction<uint16_t, float>(); }
    auto PackReadDictionUInt32Int32() { return ReadDiction<uint32_t, int32_t>(); }
    auto PackReadDictionUInt32bool() { return ReadDiction<uint32_t, bool>(); }
    auto PackReadDictionUInt32Int64() { return ReadDiction<uint32_t, int64_t>(); }
    auto PackReadDictionUInt64UInt32() { return ReadDiction<uint64_t, uint32_t>(); }
    auto PackReadDictionUInt64SByte() { return ReadDiction<uint64_t, int8_t>(); }
    auto PackReadDictionSByteUInt64() { return ReadDiction<int8_t, uint64_t>(); }
    auto PackReadDictionByteUInt64() { return ReadDiction<uint8_t, uint64_t>(); }
    auto PackReadDictionByteUInt16() { return ReadDiction<uint8_t, uint16_t>(); }
    auto PackReadDictionByteInt64() { return ReadDiction<uint8_t, int64_t>(); }
    auto PackReadDictionByteByte() { return ReadDiction<uint8_t, uint8_t>(); }
    auto PackReadDictionByteBool() { return ReadDiction<uint8_t, bool>(); }
    auto PackReadDictionByteString() { return ReadDiction<uint8_t, std::string>(); }
    auto PackReadDictionStringInt32() { return ReadDiction<std::string, int32_t>(); }
    auto PackReadDictionUInt32String() { return ReadDiction<uint32_t, std::string>(); }
    auto PackReadDictionUInt16SByte() { return ReadDiction<uint16_t, int8_t>(); }
    auto PackReadDictionUInt16Byte() { return ReadDiction<uint16_t, uint8_t>(); }
    auto PackReadDictionUInt16Int32() { return ReadDiction<uint16_t, int32_t>(); }
    auto PackReadDictionSByteUInt32() { return ReadDiction<int8_t, uint32_t>(); }
    auto PackReadDictionByteUInt32() { return ReadDiction<uint8_t, uint32_t>(); }
    auto PackReadDictionSByteSByte() { return ReadDiction<int8_t, int8_t>(); }
    auto PackReadDictionSByteInt32() { return ReadDiction<int8_t, int32_t>(); }
    auto PackReadDictionSByteString() { return ReadDiction<int8_t, std::string>(); }
    auto PackReadDictionStringUint32() { return ReadDiction<std::string, uint32_t>(); }
    auto PackReadDictionStringByte() { return ReadDiction<std::string, uint8_t>(); }
    auto PackReadDictionStringStrings() { return Read<OrderedMap<std::string, std::vector<std::string>>>(); }

    // Sorted by their keys, none of which may come twice.
    auto PackReadSortedDictionStringString() { return Read<std::map<std::string, std::string>>(); }
    auto PackReadSortedDictionInt32Int32() { return Read<std::map<int32_t, int32_t>>(); }
    auto PackReadSortedDictionUInt32UInt32() { return Read<std::map<uint32_t, uint32_t>>(); }
    auto PackReadSortedDictionUInt32UInt16() { return Read<std::map<uint32_t, uint16_t>>(); }
    auto PackReadSortedDictionUInt32SByte() { return Read<std::map<uint32_t, int8_t>>(); }
    auto PackReadSortedDictionUInt64Int32() { return Read<std::map<uint64_t, int32_t>>(); }
    auto PackReadSortedDictionUInt64SByte() { return Read<std::map<uint64_t, int8_t>>(); }
    auto PackReadSortedDictionSByteUInt64() { return Read<std::map<int8_t, uint64_t>>(); }
    auto PackReadSortedDictionUInt16SByte() { return Read<std::map<uint16_t, int8_t>>(); }
    auto PackReadSortedDictionSByteUInt32() { return Read<std::map<int8_t, uint32_t>>(); }

    // ---- Records, and containers of them

    template <PackedRecord T> T PackReadData() { return Read<T>(); }
    template <PackedRecord T> auto PackReadArray(Count count = {}) { return ReadArray<T>(count); }
    template <PackedRecord T> auto PackReadList() { return ReadArray<T>(); }
    template <PackedRecord T> auto PackReadDictionByte() { return ReadDiction<uint8_t, T>(); }
    template <PackedRecord T> auto PackReadDictionSByte() { return ReadDiction<int8_t, T>(); }
    template <PackedRecord T> auto PackReadDictionInt32() { return ReadDiction<int32_t, T>(); }
    template <PackedRecord T> auto PackReadDictionUInt32() { return ReadDiction<uint32_t, T>(); }
    template <PackedRecord T> auto PackReadDictionUInt64() { return ReadDiction<uint64_t, T>(); }
    template <PackedRecord Key, PackedRecord T> auto PackReadDiction() { return ReadDiction<Key, T>(); }
    template <PackedRecord T> auto PackReadSortedDictionByte() { return Read<std::map<uint8_t, T>>(); }
    template <PackedRecord T> auto PackReadSortedDictionSByte() { return Read<std::map<int8_t, T>>(); }
    template <PackedRecord T> auto PackReadSortedDictionInt32() { return Read<std::map<int32_t, T>>(); }
    template <PackedRecord T> auto PackReadSortedDictionUInt32() { return Read<std::map<uint32_t, T>>(); }
    template <PackedRecord T> auto PackReadSortedDictionUInt64() { return Read<std::map<uint64_t, T>>(); }
    template <PackedRecord Key, PackedRecord T> auto PackReadSortedDiction() { return Read<std::map<Key, T>>(); }

    // ---- Writing. Texts and arrays of floats are written in another form than they are read in.

    template <PackedNumber T> void PackWrite(T value) { Put({reinterpret_cast<const char*>(&value), sizeof value}); }
    void PackWrite(char32_t letter); // in UTF-8
    void PackWrite(const IDynamicData& record) { record.Serialize(*this); }

    // A text behind its count of bytes (16 bits): in UTF-16, in ASCII or in UTF-8.
    void PackWrite(std::string_view text);
    void PackASCIIWrite(std::string_view text);
    void PackUTF8Write(std::string_view text);
    // Exactly so many bytes of the text, cut off or filled up with zeros.
    void PackWrite(std::string_view text, int count);
    void PackASCIIWrite(std::string_view text, int count);

    // Arrays of letters and of floats have counts of 16 bits, everything else of 32.
    void PackWrite(std::u32string_view letters);
    void PackWrite(std::span<const float> array);
    template <class T> void PackWrite(const std::vector<T>& list) { WriteAll(list); }
    template <class T> void PackWrite(const std::set<T>& set) { WriteAll(set); }
    template <class Key, class Value> void PackWrite(const OrderedMap<Key, Value>& map) { WriteAll(map); }
    template <class Key, class Value> void PackWrite(const std::map<Key, Value>& map) { WriteAll(map); }
    template <class Map> void PackWriteDiction(const Map& map) { WriteAll(map); }
    void PackWriteUInt(const std::vector<uint32_t>& list) { WriteAll(list); }

    // The first ones without their count. Zeros follow when there are fewer, but no letters or records are made up.
    void PackWrite(std::u32string_view letters, int count);
    template <class T> void PackWrite(const std::vector<T>& array, int count)
    {
        if (count < 0 || (PackedRecord<T> && size_t(count) > array.size()))
            throw PacketError("cannot write " + std::to_string(count) + " of " + std::to_string(array.size()) + " values");
        for (size_t i = 0; i < size_t(count); ++i)
            PackWrite(i < array.size() ? array[i] : T());
    }

private:
    template <class T> static constexpr int SmallestSize = PackedNumber<T> ? sizeof(T) : 1; // in bytes

    template <class T> T Read()
    {
        T value{};
        PackRead(value);
        return value;
    }

    template <class T> std::vector<T> ReadArray(Count wanted = {})
    {
        const int64_t count = wanted ? *wanted : PackReadUInt32();
        CheckCount(count, SmallestSize<T>);
        std::vector<T> values;
        for (int64_t i = 0; i < count; ++i)
            values.push_back(Read<T>());
        return values;
    }

    // Put takes a key and its value, and refuses a key that it does not want again.
    template <class Key, class Value, class Put> void ReadPairs(Put put)
    {
        const uint32_t count = PackReadUInt32();
        CheckCount(count, SmallestSize<Key> + SmallestSize<Value>);
        for (uint32_t i = 0; i < count; ++i)
        {
            Key key{};
            Value value{};
            if constexpr (std::same_as<Key, std::string> && (std::same_as<Value, int32_t> || PackedRecord<Value>))
                key = ReadPrefixed();
            else
                PackRead(key);
            if constexpr (std::same_as<Value, std::string> && (std::same_as<Key, uint8_t> || std::same_as<Key, uint32_t>))
                value = ReadPrefixed();
            else
                PackRead(value);
            if (!put(key, value))
                throw PacketError("a packed dictionary has the same key twice");
        }
    }
    template <class Key, class Value> void AddPairs(OrderedMap<Key, Value>& map)
    {
        ReadPairs<Key, Value>(
            [&](Key& key, Value& value)
            {
                map.Set(key, std::move(value));
                return true;
            });
    }
    template <class Key, class Value> OrderedMap<Key, Value> ReadDiction()
    {
        OrderedMap<Key, Value> map;
        AddPairs(map);
        return map;
    }

    template <class Container> void WriteAll(const Container& container)
    {
        PackWrite(uint32_t(std::distance(container.begin(), container.end())));
        for (const auto& element : container)
            PackWrite(element);
    }
    template <class Key, class Value> void PackWrite(const std::pair<const Key, Value>& pair)
    {
        if constexpr (std::same_as<Key, std::string> && PackedRecord<Value>)
            WritePrefixed(pair.first);
        else
            PackWrite(pair.first);
        if constexpr (std::same_as<Value, std::string> && PackedNumber<Key> && sizeof(Key) == 1)
            WritePrefixed(pair.second);
        else
            PackWrite(pair.second);
    }

    // Texts whose length stands before them in groups of 7 bits.
    std::string ReadPrefixed();
    void WritePrefixed(std::string_view text);

    void Fill(void* value, size_t size);
    std::string Take(int64_t count);
    void Put(std::string_view bytes);
    void PutShortCount(size_t count);      // of 16 bits
    void PutShort(std::string_view bytes); // behind such a count
    void Turn(std::ios::openmode next);

    std::streambuf* mWriter = nullptr; // none when it can only be read
    std::streambuf* mReader = nullptr;
    std::unique_ptr<std::stringbuf> mMemStream; // none over a file
    std::ios::openmode direction = std::ios::in;
};
