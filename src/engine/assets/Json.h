// Asset files and the saved game are JSON; asset files may hold comments.
#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

struct JsonError : std::runtime_error // names the file, and the line or the path
{
    using std::runtime_error::runtime_error;
};

// A value that is read or written. Members keep their order. Looking up what is not there gives a null value, never an error;
// reading a value as something that it is not throws, naming file and path.
class Json
{
public:
    using List = std::vector<Json>;
    using Member = std::pair<std::string, Json>;
    using Members = std::vector<Member>;

    Json() = default;
    Json(std::nullptr_t) {}
    Json(bool value) : value(value) {}
    Json(int value) : value(int64_t(value)) {}
    Json(int64_t value) : value(value) {}
    Json(float value) : value(value) {}
    Json(std::string text) : value(std::move(text)) {}
    Json(std::string_view text) : value(std::string(text)) {}
    Json(const char* text) : value(std::string(text)) {}
    static Json MakeList() { return Json(List{}); }
    static Json MakeObject() { return Json(Members{}); }

    static Json Parse(std::string_view text, const std::string& file = "text"); // throws on an error of syntax, with the line
    static Json ReadFile(const std::string& path);
    std::string Write() const; // no blanks; floats in their shortest form, with a decimal always; 64-bit numbers exact

    bool IsNull() const { return std::holds_alternative<std::monostate>(value); }
    bool IsBool() const { return std::holds_alternative<bool>(value); }
    bool IsWhole() const { return std::holds_alternative<int64_t>(value); }
    bool IsNumber() const { return IsWhole() || std::holds_alternative<float>(value); }
    bool IsText() const { return std::holds_alternative<std::string>(value); }
    bool IsList() const { return std::holds_alternative<List>(value); }
    bool IsObject() const { return std::holds_alternative<Members>(value); }

    bool AsBool() const;
    int AsInt() const; // throws when it does not fit
    int64_t AsInt64() const;
    float AsFloat() const;
    const std::string& AsText() const;
    bool Or(bool otherwise) const { return IsNull() ? otherwise : AsBool(); }
    int Or(int otherwise) const { return IsNull() ? otherwise : AsInt(); }
    float Or(float otherwise) const { return IsNull() ? otherwise : AsFloat(); }
    std::string Or(const char* otherwise) const { return IsNull() ? otherwise : AsText(); }

    size_t Count() const; // elements or members; 0 for everything else
    const Json& operator[](std::string_view member) const;
    const Json& operator[](const char* member) const { return (*this)[std::string_view(member)]; }
    const Json& operator[](size_t index) const;
    const Json& operator[](int index) const { return (*this)[size_t(index)]; }
    bool Has(std::string_view member) const { return !(*this)[member].IsNull(); }
    const List& Elements() const;                      // empty for everything that is no list
    const Members& Items() const;                      // empty for everything that is no object
    Json& Set(std::string_view member, Json newValue); // replaces or appends; makes an object of a null value
    void Append(Json element);
    void AppendMember(std::string member, Json newValue); // without looking whether it is there already

    // Errors in what hangs below the root name this file; the root must stay where it is.
    static void NameDocument(const Json& root, std::string file);

private:
    explicit Json(List list) : value(std::move(list)) {}
    explicit Json(Members members) : value(std::move(members)) {}
    [[noreturn]] void WrongKind(const char* wanted) const;

    std::variant<std::monostate, bool, int64_t, float, std::string, List, Members> value;
};
