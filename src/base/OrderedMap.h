// The one map of the game: found by hash, walked in the order of adding.
#pragma once

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Entries never move: a reader may keep the address of a value for as long as it is in the map.
// Replacing a value keeps its place. After a removal the next new entry takes the place that was freed last.
// Adding while walking is allowed; what is added behind the present place is still met.
template <class Key, class Value> class OrderedMap
{
public:
    using Entry = std::pair<const Key, Value>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<Entry> entries)
    {
        for (const Entry& entry : entries)
            Set(entry.first, entry.second);
    }

    OrderedMap(const OrderedMap& other) : places(other.places), index(other.index), freed(other.freed), count(other.count)
    {
        for (void*& entry : places)
            if (entry)
                entry = new Entry(*static_cast<const Entry*>(entry));
    }
    OrderedMap(OrderedMap&& other) noexcept { Swap(other); }
    OrderedMap& operator=(OrderedMap other) noexcept
    {
        Swap(other);
        return *this;
    }
    ~OrderedMap() { Clear(); }

    size_t Count() const { return count; }
    bool Empty() const { return count == 0; }

    // The value under a key, or none.
    template <class AnyKey> Value* Find(const AnyKey& key)
    {
        const uint32_t place = PlaceOf(key);
        return place == Nowhere ? nullptr : &At(place)->second;
    }
    template <class AnyKey> const Value* Find(const AnyKey& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    template <class AnyKey> bool Contains(const AnyKey& key) const { return PlaceOf(key) != Nowhere; }

    // A missing key is added with a fresh value.
    Value& operator[](const Key& key)
    {
        if (Value* found = Find(key))
            return *found;
        return Insert(key, Value());
    }

    Value& Set(const Key& key, Value value)
    {
        if (Value* found = Find(key))
            return *found = std::move(value);
        return Insert(key, std::move(value));
    }

    // Refuses a key that is already there.
    bool Add(const Key& key, Value value)
    {
        if (Contains(key))
            return false;
        Insert(key, std::move(value));
        return true;
    }

    template <class AnyKey> bool Remove(const AnyKey& key)
    {
        const uint32_t place = PlaceOf(key);
        if (place == Nowhere)
            return false;
        size_t slot = SlotOf(place);
        // Close the gap, so that a search never stops too early.
        for (size_t next = (slot + 1) & Mask(); index[next] != Nowhere; next = (next + 1) & Mask())
        {
            const size_t home = HashOf(At(index[next])->first) & Mask();
            if (((next - home) & Mask()) >= ((next - slot) & Mask()))
            {
                index[slot] = index[next];
                slot = next;
            }
        }
        index[slot] = Nowhere;
        const Entry* const gone = At(place);
        places[place] = nullptr;
        freed.push_back(place);
        --count;
        delete gone;
        return true;
    }

    void Clear()
    {
        for (size_t place = 0; place < places.size(); ++place)
            delete At(place);
        places.clear();
        index.clear();
        freed.clear();
        count = 0;
    }

    void Reserve(size_t entries)
    {
        if (entries * 2 > index.size())
            Rehash(entries * 2);
    }

    template <bool IsConst> class Iterator
    {
    public:
        using Map = std::conditional_t<IsConst, const OrderedMap, OrderedMap>;
        using reference = std::conditional_t<IsConst, const Entry, Entry>&;
        using value_type = Entry;
        using difference_type = std::ptrdiff_t;
        using pointer = std::remove_reference_t<reference>*;
        using iterator_category = std::forward_iterator_tag;

        Iterator() = default;
        Iterator(Map* map, size_t place) : map(map), place(place) { SkipFreed(); }
        reference operator*() const { return *map->At(place); }
        pointer operator->() const { return map->At(place); }
        Iterator& operator++()
        {
            ++place;
            SkipFreed();
            return *this;
        }
        Iterator operator++(int)
        {
            Iterator before = *this;
            ++*this;
            return before;
        }
        bool operator==(const Iterator& other) const { return AtEnd() ? other.AtEnd() : place == other.place; }

    private:
        bool AtEnd() const { return !map || place >= map->places.size(); }
        void SkipFreed()
        {
            while (place < map->places.size() && !map->places[place])
                ++place;
        }
        Map* map = nullptr;
        size_t place = 0;
    };

    Iterator<false> begin() { return {this, 0}; }
    Iterator<false> end() { return {this, size_t(-1)}; }
    Iterator<true> begin() const { return {this, 0}; }
    Iterator<true> end() const { return {this, size_t(-1)}; }

private:
    static constexpr uint32_t Nowhere = ~0u;

    template <class AnyKey> static size_t HashOf(const AnyKey& key)
    {
        if constexpr (std::is_convertible_v<const AnyKey&, std::string_view>)
            return std::hash<std::string_view>()(key);
        else // numbers and enumerations come in rows; spread them
            return std::hash<Key>()(static_cast<Key>(key)) * 0x9E3779B97F4A7C15ull >> 20;
    }
    Entry* At(size_t place) const { return static_cast<Entry*>(places[place]); }
    void Swap(OrderedMap& other)
    {
        places.swap(other.places);
        index.swap(other.index);
        freed.swap(other.freed);
        std::swap(count, other.count);
    }
    size_t Mask() const { return index.size() - 1; }

    template <class AnyKey> uint32_t PlaceOf(const AnyKey& key) const
    {
        if (count == 0)
            return Nowhere;
        for (size_t slot = HashOf(key) & Mask(); index[slot] != Nowhere; slot = (slot + 1) & Mask())
            if (At(index[slot])->first == key)
                return index[slot];
        return Nowhere;
    }

    size_t SlotOf(uint32_t place) const
    {
        size_t slot = HashOf(At(place)->first) & Mask();
        while (index[slot] != place)
            slot = (slot + 1) & Mask();
        return slot;
    }

    Value& Insert(const Key& key, Value value)
    {
        if ((count + 1) * 2 > index.size())
            Rehash((count + 1) * 4);
        uint32_t place = uint32_t(places.size());
        if (freed.empty())
            places.emplace_back();
        else
        {
            place = freed.back();
            freed.pop_back();
        }
        places[place] = new Entry(key, std::move(value));
        PutIntoIndex(place);
        ++count;
        return At(place)->second;
    }

    void Rehash(size_t wanted)
    {
        size_t size = 8;
        while (size < wanted)
            size *= 2;
        index.assign(size, Nowhere);
        for (uint32_t place = 0; place < places.size(); ++place)
            if (places[place])
                PutIntoIndex(place);
    }

    void PutIntoIndex(uint32_t place)
    {
        size_t slot = HashOf(At(place)->first) & Mask();
        while (index[slot] != Nowhere)
            slot = (slot + 1) & Mask();
        index[slot] = place;
    }

    // Its entries, owned; none at a freed place. Without their type, since each kind of container slows the build of every file.
    std::vector<void*> places;
    std::vector<uint32_t> index; // open addressing into the places
    std::vector<uint32_t> freed;
    size_t count = 0;
};
