/*
 * Draws random numbers, formats and compares moments, and parses the lists, paths and colours that
 * come as text. The random functions share one generator, so Seed governs them all. The time texts
 * go through Formatted, and the number readers through Parsed, which throws on malformed text. The
 * functions for lists differ mainly in how they treat empty text and empty pieces, so one cannot
 * simply stand in for another.
 */
#include "core/CSUtils.h"

#include <bit>
#include <charconv>
#include <cmath>
#include <random>

namespace
{
std::mt19937_64& Generator()
{
    // Made at the first use and seeded from the random device; Seed then replaces that state,
    // after which the same calls draw the same numbers again.
    static std::mt19937_64 generator(std::random_device{}());
    return generator;
}

float Share() // from 0 to just below 1
{
    // Keeps the top 24 bits, as many as a float holds exactly. The largest result is 16777215 /
    // 16777216, so rounding cannot lift it to 1.
    return float(Generator()() >> 40) / float(1 << 24);
}

template <class... Arguments> std::string Formatted(const char* format, Arguments... arguments)
{
    // Longer results are cut to 63 characters. The arguments must match the format in type and
    // number, as snprintf cannot check them.
    char text[64];
    std::snprintf(text, sizeof text, format, arguments...);
    return text;
}
} // namespace

void CSUtils::Seed(uint64_t seed)
{
    Generator().seed(seed);
}

int CSUtils::RandomInt(int min, int max)
{
    // Counted in 64 bits, since the span from INT_MIN to INT_MAX does not fit an int. From 1 to 6
    // there are 6 outcomes, and a draw of 20 gives 1 + 20 % 6 = 3. From 5 to 4 there are 0, which
    // must not reach the modulo; from 5 to 3 there are -1, which throws.
    const int64_t outcomes = int64_t(max) - min + 1;
    if (outcomes < 0)
        throw std::invalid_argument("a random number between " + std::to_string(min) + " and " + std::to_string(max));
    return outcomes == 0 ? min : int(min + int64_t(Generator()() % uint64_t(outcomes)));
}

float CSUtils::RandomFloat(float min, float max)
{
    return (max - min) * Share() + min;
}
double CSUtils::randomFloat(double min, double max)
{
    // Uses 53 bits, the precision of a double, where RandomFloat has 24.
    return (max - min) * double(Generator()() >> 11) * 0x1p-53 + min;
}

// ---- Time -----------------------------------------------------------------------------------------------------------------

int64_t CSUtils::GetTimestamp()
{
    return (Clock::UtcNow() - Calendar::FromDate(1970, 1, 1)) / (TicksPerSecond / 1000);
}
int64_t CSUtils::GetSecondTimestamp()
{
    return GetTimestamp() / 1000;
}

std::string CSUtils::GetNowTimeToString()
{
    const auto [year, month, day] = Calendar::DateOf(Clock::Now());
    const int second = Calendar::SecondOfDay(Clock::Now());
    return Formatted("%04d-%02d-%02d %02d:%02d:%02d", year, month, day, second / 3600, second / 60 % 60, second % 60);
}

std::string CSUtils::GetCurTimeStr()
{
    const auto [year, month, day] = Calendar::DateOf(Clock::Now());
    const int second = Calendar::SecondOfDay(Clock::Now());
    return Formatted("%d-%02d-%02d %02d:%02d:%02d", year, month, day, second / 3600, second / 60 % 60, second % 60);
}

std::string CSUtils::TimeToString(double seconds)
{
    // The sign and the fraction are dropped, and whole days too: 90061 seconds give 01:01:01.
    const int64_t whole = int64_t(std::abs(seconds));
    return Formatted("%02d:%02d:%02d", int(whole / 3600 % 24), int(whole / 60 % 60), int(whole % 60));
}

std::string CSUtils::TimeToString(Ticks moment)
{
    const auto [year, month, day] = Calendar::DateOf(moment);
    const int second = Calendar::SecondOfDay(moment);
    // Hour 0 becomes 12, 12 stays 12 and 13 becomes 1. Nothing in the text tells morning from
    // afternoon.
    return Formatted(
        "%04d/%02d/%02d %02d:%02d:%02d", year, month, day, (second / 3600 + 11) % 12 + 1, second / 60 % 60, second % 60);
}

std::string CSUtils::ChageSecondsToMinutes(int seconds)
{
    return Formatted("%02d:%02d", seconds / 60, seconds % 60);
}

std::string CSUtils::ChageSecondsToHourMinutes(int seconds)
{
    return Formatted("%02d:%02d:%02d", seconds / 3600, seconds % 3600 / 60, seconds % 60);
}

std::string CSUtils::ChageSecondsToDayHourMinutes(int seconds)
{
    // The plural starts at 172800 seconds, two full days; 0 days are written "0 day".
    return Formatted("%d %s %02d:%02d:%02d", seconds / 86400, seconds > 172799 ? "days" : "day", seconds % 86400 / 3600,
        seconds % 3600 / 60, seconds % 60);
}

std::string CSUtils::IntToTwoLengthString(int number)
{
    return (number > 9 ? "" : "0") + std::to_string(number);
}

int CSUtils::GetWeekOfYear(Ticks moment)
{
    const Ticks newYear = Calendar::FromDate(Calendar::DateOf(moment).year, 1, 1);
    return (Calendar::DayOfYear(moment) + Calendar::WeekDay(newYear)) / 7 + 1;
}

bool CSUtils::IsInSameDay(Ticks a, Ticks b)
{
    return Calendar::Midnight(a) == Calendar::Midnight(b);
}
bool CSUtils::IsInSameWeek(Ticks a, Ticks b)
{
    // Weeks are compared by the midnight of their Monday and not by a week number, so the turn of
    // a year needs no special case.
    const auto monday = [](Ticks moment) { return Calendar::Midnight(moment, -Calendar::WeekDay(moment)); };
    return monday(a) == monday(b);
}
bool CSUtils::IsThisWeek(Ticks moment)
{
    return IsInSameWeek(moment, Clock::Now());
}
bool CSUtils::IsLastWeek(Ticks moment)
{
    // Moved on by seven days, a moment of last week falls into the present one.
    return IsInSameWeek(moment + 7 * TicksPerDay, Clock::Now());
}

// ---- Texts ----------------------------------------------------------------------------------------------------------------

namespace
{
template <class Number> Number Parsed(const std::string& text)
{
    Number number{};
    // from_chars takes no leading plus, so it is stepped over here.
    const char* const begin = text.data() + text.starts_with('+');
    const auto [end, error] = std::from_chars(begin, text.data() + text.size(), number);
    // The whole text must be used up: "12a" and " 12" throw, and so does a number too large for
    // its type.
    if (error != std::errc() || end != text.data() + text.size())
        throw std::invalid_argument("not a number: \"" + text + "\"");
    return number;
}
} // namespace

int CSUtils::Str2Int(const std::string& text)
{
    return text.empty() ? 0 : Parsed<int>(text);
}
double CSUtils::Str2Decimal(const std::string& text)
{
    return text.empty() ? 0 : Parsed<double>(text);
}

std::vector<std::string> CSUtils::Str2StringArray(const std::string& text, char separator)
{
    // Starts with one empty piece, so the result is never empty: "" gives one piece, "a," two and
    // "a,,b" three.
    std::vector<std::string> pieces(1);
    for (const char letter : text)
        if (letter == separator)
            pieces.emplace_back();
        else
            pieces.back() += letter;
    return pieces;
}

std::vector<int> CSUtils::Str2IntList(const std::string& text, char separator)
{
    std::vector<int> numbers;
    for (const std::string& piece : Str2StringArray(text, separator))
        numbers.push_back(Str2Int(piece));
    return numbers;
}

std::vector<int> CSUtils::Str2IntArray(const std::string& text, char separator)
{
    // Empty text gives no numbers here, while Str2IntList makes a single 0 of it.
    return text.empty() ? std::vector<int>() : Str2IntList(text, separator);
}

std::optional<std::vector<std::string>> CSUtils::StringToStringArray(const std::string& text)
{
    if (text.empty())
        return std::nullopt;
    return Str2StringArray(text, ',');
}

std::optional<std::vector<int>> CSUtils::StringToIntArray(const std::string& text)
{
    if (text.empty())
        return std::nullopt;
    std::vector<int> numbers;
    // Calls Parsed directly, not Str2Int, which would turn an empty piece into 0.
    for (const std::string& piece : Str2StringArray(text, ','))
        numbers.push_back(Parsed<int>(piece));
    return numbers;
}

std::optional<std::vector<int>> CSUtils::StringToIntHashSet(const std::string& text)
{
    auto numbers = StringToIntArray(text);
    if (numbers)
    {
        // Sorting comes first because unique drops only neighbours that are equal: "3,1,3" becomes
        // 1, 3.
        std::ranges::sort(*numbers);
        numbers->erase(std::unique(numbers->begin(), numbers->end()), numbers->end());
    }
    return numbers;
}

bool CSUtils::IntArrayEquals(const std::optional<std::vector<int>>& a, const std::optional<std::vector<int>>& b)
{
    // Two absent lists do not count as equal, unlike with the optional's own comparison.
    return a && b && *a == *b;
}

std::string CSUtils::PathToFileName(std::string path)
{
    std::ranges::replace(path, '\\', '/');
    // Without a slash rfind gives npos, and adding 1 wraps it to 0, so the whole text is returned.
    return path.substr(path.rfind('/') + 1);
}

std::string CSUtils::PathToFileNameToLower(std::string path)
{
    path = PathToFileName(std::move(path));
    // Taken as unsigned char, because tolower is undefined for negative values other than EOF.
    std::ranges::transform(path, path.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
    return path;
}

Colour CSUtils::ColorFromHex(const std::string& hex)
{
    // The length is judged before the digits: "#FF0000" has 7 characters and gives black, while
    // "GG0000" throws.
    if (hex.size() != 6 && hex.size() != 8)
        return {0, 0, 0, 1};
    if (hex.find_first_not_of("0123456789abcdefABCDEF") != hex.npos)
        throw std::invalid_argument("not a colour: " + hex);
    return Colour::FromHex("#" + hex);
}

std::string CSUtils::ColorToHex(const Colour& color)
{
    // Rounds to the nearest step, so 0.5 gives 128, written 80. Shares must lie between 0 and 1 to
    // fit two digits.
    const auto byte = [](float share) { return unsigned(std::lrint(share * 255)); };
    return Formatted("%02X%02X%02X%02X", byte(color.r), byte(color.g), byte(color.b), byte(color.a));
}

int CSUtils::PowerOfTwo(int number)
{
    // 8 gives 3. 1 gives 0 as well, so the result alone does not tell it from a number that is no
    // power of two. The test for above 0 also keeps out INT_MIN, which has a single bit when
    // unsigned.
    return number > 0 && std::has_single_bit(unsigned(number)) ? std::countr_zero(unsigned(number)) : 0;
}
