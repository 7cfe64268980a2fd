// Records of the saved game. Each lists its fields once, and is written and read by that list:
//     struct Volume { float music = 1, sound = 1; SAVED_FIELDS(music, sound) };
#pragma once

#include "base/NamedEnum.h"
#include "base/OrderedMap.h"
#include "engine/assets/Json.h"

#include <charconv>
#include <optional>
#include <tuple>

// In the order in which they are written; the names in the text are those of the fields.
#define SAVED_FIELDS(...)                                                                                                        \
    auto SavedFields()                                                                                                           \
    {                                                                                                                            \
        return std::tie(__VA_ARGS__);                                                                                            \
    }                                                                                                                            \
    auto SavedFields() const                                                                                                     \
    {                                                                                                                            \
        return std::tie(__VA_ARGS__);                                                                                            \
    }                                                                                                                            \
    static constexpr std::string_view SavedNames = #__VA_ARGS__;

// A type counts as a record as soon as SavedFields() can be called on it. Read and Write ask this
// first, so a nested record follows the same rules as the outermost one.
template <class T>
concept SavedRecord = requires(T& record)
{
    record.SavedFields();
};

// An optional field may be null in the text. Enumerations are numbers, but where they are keys their members' names.
class Records
{
public:
    // The inner Write is the template of this class and builds a tree of Json; the outer one is
    // Json's own and turns that tree into text.
    template <class T> static std::string ToText(const T& record) { return Write(record).Write(); }
    // What is missing keeps the value it has, what is unknown is ignored; both in one record are damage. Throws a JsonError for
    // what is no such record.
    template <SavedRecord T> static void FromText(const std::string& text, T& record)
    {
        const Json json = Json::Parse(text);
        // Read passes over a null record without a word, which suits a nested one. Here the caller
        // would take untouched first values for a loaded record, so null is refused beforehand.
        if (json.IsNull())
            throw JsonError(": not a record");
        // The fields are set one after another, straight in the caller's record: when one of them
        // throws, those before it have already changed.
        Read(json, record);
    }

private:
    using Names = std::vector<std::string>;
    static Names Split(std::string_view list);
    static const Json* Find(const Json& object, std::string_view member);
    static void RefuseDamagedNames(const Json& object, const Names& names);
    static void RefuseNull(const Json& json);
    static int64_t LongNumber(const Json& json);

    // The static inside gives each record type a list of its own, split at the first use.
    // SavedNames holds the macro's arguments as one text, so "music, sound" becomes "music" and
    // "sound", in the order of the tuple from SavedFields().
    template <SavedRecord T> static const Names& NamesOf()
    {
        static const Names names = Split(T::SavedNames);
        return names;
    }

    template <class T> static Json Write(const T& value)
    {
        if constexpr (SavedRecord<T>)
        {
            Json json = Json::MakeObject();
            auto name = NamesOf<T>().begin();
            // The fold over the comma runs from left to right, so the iterator keeps step with the
            // fields: "music" goes with the first, "sound" with the second. Names and tuple come
            // from the same macro arguments, which have to be plain field names for this to hold.
            std::apply([&](const auto&... fields) { (json.AppendMember(*name++, Write(fields)), ...); }, value.SavedFields());
            return json;
        }
        else if constexpr (std::is_enum_v<T>)
            return int(value);
        else
            return value;
    }
    // An empty optional is written as a null member and not left out; otherwise its name would
    // count as missing in RefuseDamagedNames.
    template <class T> static Json Write(const std::optional<T>& value) { return value ? Write(*value) : Json(); }
    template <class T> static Json Write(const std::vector<T>& values)
    {
        Json json = Json::MakeList();
        for (const T& value : values)
            json.Append(Write(value));
        return json;
    }
    template <class Key, class Value> static Json Write(const OrderedMap<Key, Value>& values)
    {
        Json json = Json::MakeObject();
        for (const auto& [key, value] : values)
            json.AppendMember(KeyText(key), Write(value));
        return json;
    }

    template <class T> static void Read(const Json& json, T& value)
    {
        if (json.IsNull() && (SavedRecord<T> || std::is_same_v<T, std::string>)) // keeps its first value
            return;
        // Null for a number, a bool or an enumeration gets as far as this and is damage.
        RefuseNull(json);
        if constexpr (SavedRecord<T>)
        {
            if (!json.IsObject())
                throw JsonError(": not a record");
            // Checked before the first field is touched, so a damaged name leaves this record as
            // it was.
            RefuseDamagedNames(json, NamesOf<T>());
            auto name = NamesOf<T>().begin();
            const auto read = [&](auto& field)
            {
                // A missing member gives a null pointer, and ReadMember then leaves the field
                // alone. The iterator moves on all the same, or the field sound would next be
                // looked up as "music".
                ReadMember(Find(json, *name), *name, field);
                ++name;
            };
            std::apply([&](auto&... fields) { (read(fields), ...); }, value.SavedFields());
        }
        else if constexpr (std::is_enum_v<T>)
            value = T(json.AsInt());
        else if constexpr (std::is_same_v<T, bool>)
        {
            if (!json.IsBool()) // asset files may write 1, a record never does
                throw JsonError(": not a yes or no");
            value = json.AsBool();
        }
        else if constexpr (std::is_same_v<T, int>)
            value = json.AsInt();
        else if constexpr (std::is_same_v<T, int64_t>)
            value = LongNumber(json);
        else if constexpr (std::is_same_v<T, float>)
            value = json.AsFloat();
        else
            value = json.AsText();
    }
    // The reset comes first, so that null in the text empties an optional that had a first value.
    // A missing member does not get here and keeps that value.
    template <class T> static void Read(const Json& json, std::optional<T>& value)
    {
        value.reset();
        if (!json.IsNull())
            Read(json, value.emplace());
    }
    template <class T> static void Read(const Json& json, std::vector<T>& values)
    {
        if (!json.IsNull() && !json.IsList())
            throw JsonError(": not a list");
        for (const Json& element : json.Elements())
        {
            // Refused here, because Read would let a null string or record pass and leave a fresh
            // element in the list.
            RefuseNull(element);
            Read(element, values.emplace_back());
        }
    }
    template <class Key, class Value> static void Read(const Json& json, OrderedMap<Key, Value>& values)
    {
        if (!json.IsNull() && !json.IsObject())
            throw JsonError(": not a map");
        for (const auto& [name, value] : json.Items())
        {
            const Key key = KeyOf<Key>(name);
            // Different names can mean one key: "1" and "01" are the same number, and a member of
            // an enumeration may stand there once by name and once by number.
            if (values.Contains(key))
                throw JsonError("/" + name + ": there twice");
            // As in a list, Read alone would let a null string or record through as a fresh entry.
            if (value.IsNull())
                throw JsonError("/" + name + ": null");
            ReadMember(&value, name, values[key]);
        }
    }
    // The path of an error grows from the inside out, which is why messages begin with a colon. A
    // null number "music" in a member "volume" starts as ": null", becomes "/music: null" and then
    // "/volume/music: null". Lists add no index of their own.
    template <class T> static void ReadMember(const Json* json, const std::string& name, T& value)
    {
        try
        {
            if (json)
                Read(*json, value);
        }
        catch (const JsonError& error)
        {
            throw JsonError("/" + name + error.what());
        }
    }

    // The counterpart of KeyOf: a value for which NameOf gives nothing is written as its number,
    // and KeyOf takes numbers where no name fits. Change both together.
    template <class Key> static std::string KeyText(const Key& key)
    {
        if constexpr (std::is_same_v<Key, std::string>)
            return key;
        else
        {
            if constexpr (std::is_enum_v<Key>)
                if (const std::string_view name = NameOf(key); !name.empty())
                    return std::string(name);
            return std::to_string(int(key));
        }
    }
    template <class Key> static Key KeyOf(const std::string& text)
    {
        if constexpr (std::is_same_v<Key, std::string>)
            return text;
        else
        {
            if constexpr (std::is_enum_v<Key>)
                if (const auto member = FromName<Key>(text))
                    return *member;
            int number = 0;
            const char* const end = text.data() + text.size();
            // The whole text has to be the number: "12" gives 12, "12x" stops before the end, and
            // an empty text or one too large for an int comes back with an error.
            if (const auto read = std::from_chars(text.data(), end, number); read.ec != std::errc() || read.ptr != end)
                throw JsonError(": no such key: " + text);
            return Key(number);
        }
    }
};
