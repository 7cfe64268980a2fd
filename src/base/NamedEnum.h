// Enumerations whose members' names are needed while the game runs: as keys of the saved game, in tables, in asset files.
#pragma once

#include <array>
#include <optional>
#include <string_view>
#include <utility>

// NAMED_ENUM(Fruit, MEMBERS) with #define MEMBERS(X) X(Apple, 1) X(Pear, 2)
#define NAMED_ENUM_MEMBER(name, value) name = value,
#define NAMED_ENUM_ROW(name, value) std::pair{name, std::string_view(#name)},
#define NAMED_ENUM(Type, MEMBERS)                                                                                                \
    enum class Type : int                                                                                                        \
    {                                                                                                                            \
        MEMBERS(NAMED_ENUM_MEMBER)                                                                                               \
    };                                                                                                                           \
    constexpr auto MembersOf(Type)                                                                                               \
    {                                                                                                                            \
        using enum Type;                                                                                                         \
        return std::array{MEMBERS(NAMED_ENUM_ROW)};                                                                              \
    }

template <class Enum>
concept HasMemberNames = requires(Enum value)
{
    MembersOf(value);
};

// What C++ reserves is written a little differently in code: "Null" stands for NULL, "register_" for register.
constexpr std::string_view NameOutsideCode(std::string_view name)
{
    return name == "Null" ? "NULL" : name.substr(0, name.size() - name.ends_with('_'));
}

template <HasMemberNames Enum> constexpr std::string_view NameOf(Enum value)
{
    for (const auto& [member, name] : MembersOf(Enum{}))
        if (member == value)
            return NameOutsideCode(name);
    return "";
}

template <HasMemberNames Enum> constexpr std::optional<Enum> FromName(std::string_view text)
{
    for (const auto& [member, name] : MembersOf(Enum{}))
        if (text == NameOutsideCode(name))
            return member;
    return std::nullopt;
}
