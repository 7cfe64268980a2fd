/*
 * Reads JSON text into Json values, gives typed access to them and writes them back as text. Parse
 * hands the text to the library, whose events make Builder grow the tree directly; it throws
 * JsonError when that stops early. The reading methods return shared empty values for what is
 * absent, and the As methods end in WrongKind when the type does not fit. WrongKind searches the
 * documents registered with NameDocument for the value's address, so a root must not move after it
 * is registered.
 */
#include "engine/assets/Json.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <fstream>
#include <limits>
#include <sstream>

namespace
{
constexpr size_t DeepestNesting = 200; // a damaged file must not use up the stack

const Json nothing;

// Builds our values while the library reads, so that no second tree is made.
struct Builder : nlohmann::json_sax<nlohmann::json>
{
    Json root;
    // The containers not yet closed, outermost first. The pointers hold because only the innermost
    // one grows: its parent gets no further element, and so does not move it, until it is closed.
    std::vector<Json*> open;
    std::string member;
    std::string error;
    size_t errorAt = 0;

    // Places a value at the root, or in the innermost open container under the last key read. The
    // pointer is never null, so as the result of an event it counts as true and reading goes on.
    Json* Put(Json value)
    {
        if (open.empty())
            return &(root = std::move(value));
        Json& parent = *open.back();
        if (parent.IsObject())
        {
            parent.AppendMember(std::move(member), std::move(value));
            return const_cast<Json*>(&parent.Items().back().second);
        }
        parent.Append(std::move(value));
        return const_cast<Json*>(&parent.Elements().back());
    }
    bool Open(Json value)
    {
        // The check comes before the push, so 200 levels may be open and the next one stops the
        // reading.
        if (open.size() >= DeepestNesting)
        {
            error = "nested too deep";
            return false;
        }
        open.push_back(Put(std::move(value)));
        return true;
    }
    bool Close()
    {
        open.pop_back();
        return true;
    }
    bool null() override { return Put(nullptr); }
    bool boolean(bool value) override { return Put(value); }
    bool number_integer(number_integer_t value) override { return Put(value); }
    bool number_unsigned(number_unsigned_t value) override
    {
        // A whole number beyond the signed range, such as 9223372036854775808, is kept as a float
        // and loses exactness.
        if (value > uint64_t(std::numeric_limits<int64_t>::max()))
            return Put(float(value));
        return Put(int64_t(value));
    }
    bool number_float(number_float_t value, const string_t&) override { return Put(float(value)); }
    bool string(string_t& value) override { return Put(std::move(value)); }
    bool binary(binary_t&) override { return false; }
    bool start_object(size_t) override { return Open(Json::MakeObject()); }
    bool end_object() override { return Close(); }
    bool start_array(size_t) override { return Open(Json::MakeList()); }
    bool end_array() override { return Close(); }
    bool key(string_t& name) override
    {
        member = std::move(name);
        return true;
    }
    bool parse_error(size_t position, const std::string&, const nlohmann::detail::exception& problem) override
    {
        error = problem.what();
        errorAt = position;
        return false;
    }
};
} // namespace

Json Json::Parse(std::string_view text, const std::string& file)
{
    Builder builder;
    // The last two arguments refuse text after the value and allow comments.
    if (!nlohmann::json::sax_parse(text.begin(), text.end(), &builder, nlohmann::json::input_format_t::json, true, true))
    {
        const auto end = text.begin() + ptrdiff_t(std::min(builder.errorAt, text.size()));
        throw JsonError(file + ":" + std::to_string(std::count(text.begin(), end, '\n') + 1) + ": " + builder.error);
    }
    return std::move(builder.root);
}

Json Json::ReadFile(const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    if (!file)
        throw JsonError(path + ": cannot be read");
    std::ostringstream text;
    text << file.rdbuf();
    return Parse(text.view(), path);
}

// ---- Reading --------------------------------------------------------------------------------------------------------------

namespace
{
std::vector<std::pair<const Json*, std::string>>& NamedDocuments()
{
    static std::vector<std::pair<const Json*, std::string>> all;
    return all;
}

bool FindPath(const Json& at, const Json& wanted, std::string& path)
{
    // Compares addresses, not contents, so that of two equal values the one that was really read
    // is found.
    if (&at == &wanted)
        return true;
    const size_t length = path.size();
    for (size_t i = 0; i < at.Count(); ++i)
    {
        const Json& child = at.IsObject() ? at.Items()[i].second : at.Elements()[i];
        // The path grows on the way down and is cut back after a vain search, so a hit leaves
        // something like "/roles/3/name". Elements of a list appear by their index.
        path += "/" + (at.IsObject() ? at.Items()[i].first : std::to_string(i));
        if (FindPath(child, wanted, path))
            return true;
        path.resize(length);
    }
    return false;
}
} // namespace

void Json::NameDocument(const Json& root, std::string file)
{
    NamedDocuments().emplace_back(&root, std::move(file));
}

void Json::WrongKind(const char* wanted) const
{
    std::string path = ": ";
    for (const auto& [root, file] : NamedDocuments()) // only now: no value has to carry its way
        if (std::string found; FindPath(*root, *this, found))
            path = file + ": " + found + ": ";
    throw JsonError(path + (IsNull() ? "missing " : "not ") + wanted);
}

bool Json::AsBool() const
{
    // Any whole number but 0 counts as true; a float is refused, even 0.0 or 1.0.
    if (const auto* whole = std::get_if<int64_t>(&value)) // asset files write 0 and 1
        return *whole != 0;
    if (const auto* truth = std::get_if<bool>(&value))
        return *truth;
    WrongKind("a yes or no");
}

int Json::AsInt() const
{
    const int64_t whole = AsInt64();
    // The number must survive the way to int and back: 2147483648 would return as -2147483648, so
    // it throws.
    if (whole != int(whole))
        WrongKind("a number of 32 bits");
    return int(whole);
}

int64_t Json::AsInt64() const
{
    if (const auto* whole = std::get_if<int64_t>(&value))
        return *whole;
    // A float passes only without a fraction: 3.0 gives 3, while 3.5 throws. The bound lies just
    // under the largest 64-bit number, so the conversion cannot overflow, and it also turns away
    // NaN.
    if (const auto* number = std::get_if<float>(&value); number && std::abs(*number) < 9e18f && std::trunc(*number) == *number)
        return int64_t(*number);
    WrongKind("a whole number");
}

float Json::AsFloat() const
{
    // Whole numbers above 16777216 may be rounded, since a float cannot hold them all: 16777217
    // becomes 16777216.
    if (const auto* whole = std::get_if<int64_t>(&value))
        return float(*whole);
    if (const auto* number = std::get_if<float>(&value))
        return *number;
    WrongKind("a number");
}

const std::string& Json::AsText() const
{
    if (const auto* text = std::get_if<std::string>(&value))
        return *text;
    WrongKind("a text");
}

const Json::List& Json::Elements() const
{
    // Lives as long as the program, so callers may hold the reference and loop over it without
    // asking for the kind first.
    static const List none;
    const auto* list = std::get_if<List>(&value);
    return list ? *list : none;
}

const Json::Members& Json::Items() const
{
    static const Members none;
    const auto* members = std::get_if<Members>(&value);
    return members ? *members : none;
}

size_t Json::Count() const
{
    return IsList() ? Elements().size() : Items().size();
}

const Json& Json::operator[](std::string_view member) const
{
    // Searches from the front, so the first of several members with the same name is found. The
    // reference holds only until the object gets another member.
    for (const Member& item : Items())
        if (item.first == member)
            return item.second;
    return nothing;
}

const Json& Json::operator[](size_t index) const
{
    // A negative int arrives here as a huge size_t, so it too gives the null value.
    return index < Elements().size() ? Elements()[index] : nothing;
}

Json& Json::Set(std::string_view member, Json newValue)
{
    if (IsNull())
        value = Members();
    // Throws std::bad_variant_access for a value that is neither null nor an object, such as a
    // list or a text.
    auto& members = std::get<Members>(value);
    for (Member& item : members)
        if (item.first == member)
            return item.second = std::move(newValue);
    return members.emplace_back(member, std::move(newValue)).second;
}

void Json::AppendMember(std::string member, Json newValue)
{
    // Unlike Set and Append this does not turn a null value into a container; the value must be an
    // object already.
    std::get<Members>(value).emplace_back(std::move(member), std::move(newValue));
}

void Json::Append(Json element)
{
    if (IsNull())
        value = List();
    std::get<List>(value).push_back(std::move(element));
}

// ---- Writing --------------------------------------------------------------------------------------------------------------

namespace
{
void WriteText(std::string_view text, std::string& out)
{
    out += '"';
    for (const char letter : text)
        switch (letter)
        {
        case '"':
            out += "\\\"";
            break;
        case '\\':
            out += "\\\\";
            break;
        case '\n':
            out += "\\n";
            break;
        case '\r':
            out += "\\r";
            break;
        case '\t':
            out += "\\t";
            break;
        default:
            if (static_cast<unsigned char>(letter) < 0x20)
            {
                char code[8];
                std::snprintf(code, sizeof code, "\\u%04x", letter);
                out += code;
            }
            else
                out += letter;
        }
    out += '"';
}

void WriteFloat(float number, std::string& out)
{
    if (!std::isfinite(number)) // cannot be written; nothing that is read may be endless
        number = 0;
    char digits[32];
    // Gives the fewest digits that read back as the same float, so 0.1f is written as 0.1.
    const auto end = std::to_chars(digits, digits + sizeof digits, number).ptr;
    const std::string_view text(digits, size_t(end - digits));
    out += text;
    // Without a point or exponent the number would be read back as a whole one, so 1 becomes 1.0,
    // whereas 1e+20 stays as it is.
    if (text.find_first_of(".e") == text.npos)
        out += ".0";
}

// Calls itself for each element. Whole numbers are asked for before IsNumber, which is true for
// them as well and would send them through float. A list of 1 and 2.0 gives [1,2.0], and members
// come out in their stored order, repeated names included.
void WriteValue(const Json& json, std::string& out)
{
    if (json.IsNull())
        out += "null";
    else if (json.IsBool())
        out += json.AsBool() ? "true" : "false";
    else if (json.IsWhole())
        out += std::to_string(json.AsInt64());
    else if (json.IsNumber())
        WriteFloat(json.AsFloat(), out);
    else if (json.IsText())
        WriteText(json.AsText(), out);
    else
    {
        const bool list = json.IsList();
        out += list ? '[' : '{';
        for (size_t i = 0; i < json.Count(); ++i)
        {
            if (i > 0)
                out += ',';
            if (!list)
            {
                WriteText(json.Items()[i].first, out);
                out += ':';
            }
            WriteValue(list ? json.Elements()[i] : json.Items()[i].second, out);
        }
        out += list ? ']' : '}';
    }
}
} // namespace

std::string Json::Write() const
{
    std::string text;
    WriteValue(*this, text);
    return text;
}
