/*
 * Does signed whole-number arithmetic of any length on decimal text, and shortens amounts for
 * display. The operators look at the two signs, choose a BigInt routine for the bare digits and
 * put a sign back through Signed. BigInt knows no signs and may return an empty text for zero,
 * which the text constructor used by Signed turns into "0". Division and scaling by a float drop
 * the fraction, so they cut towards zero.
 */
#include "core/MoneyData.h"

#include "data/UnitsConfig.h"
#include "engine/Errors.h"

#include <algorithm>
#include <cstdint>
#include <cstdio>
#include <vector>

namespace
{
// The sign is set whatever the digits are, so -5 times 0 gives "0" with isnegative true.
MoneyData Signed(std::string_view digits, bool isnegative)
{
    MoneyData money(digits);
    money.isnegative = isnegative;
    return money;
}

// Ignores the signs of both operands, so the caller must order them to fit: 3 and 5 give 2 with a
// minus.
MoneyData Difference(const MoneyData& a, const MoneyData& b)
{
    bool isnegative = false;
    const std::string digits = BigInt::Sub(a.Value, b.Value, isnegative);
    return Signed(digits, isnegative);
}

// Compares signs first, then magnitudes.
int Compare(const MoneyData& a, const MoneyData& b)
{
    if (a.isnegative != b.isnegative)
        return a.isnegative ? -1 : 1;
    const int order = BigInt::CompareTwoStringNum(a.Value, b.Value);
    // Of two negative amounts the one with the larger digits is the smaller: -5 against -3 has
    // order 1 and returns -1.
    return a.isnegative ? -order : order;
}

// The result is a view into the argument, which must outlive it. For nothing but zeros the search
// returns npos; min turns that into the size, so substr gives an empty view instead of throwing.
std::string_view WithoutLeadingZeros(std::string_view digits)
{
    return digits.substr(std::min(digits.find_first_not_of('0'), digits.size()));
}
} // namespace

// Widened to 64 bits before abs, since the magnitude of the lowest int does not fit in an int.
MoneyData::MoneyData(int number) : Value(std::to_string(std::abs(int64_t(number)))), isnegative(number < 0) {}

MoneyData::MoneyData(std::string_view text) : isnegative(text.starts_with('-'))
{
    if (isnegative)
        text.remove_prefix(1);
    // An empty text needs its own test, because the search finds no wrong character in it either.
    // Leading zeros are kept.
    const bool isNumber = !text.empty() && text.find_first_not_of("0123456789") == text.npos;
    Value = isNumber ? text : "0";
}

std::string MoneyData::ToString() const
{
    return isnegative ? "-" + Value : Value;
}

std::string MoneyData::BigInteger2UnitFormat(std::string_view digits)
{
    if (digits.empty())
        return "0";
    if (digits.size() < 4)
        return std::string(digits);
    // The first group has one to three digits: 12345678 has eight, so head is 2, power is 1 and
    // the text starts "12,345". Later digits are cut, not rounded.
    const size_t head = (digits.size() - 1) % 3 + 1;
    const Config::UnitsConfig& units = Config::UnitsConfig::getInstace();
    // Capped at the last row, so longer numbers do not index past the table.
    const int power = std::min(int((digits.size() - 1) / 3) - 1, units.GetRowNum() - 1);
    return std::string(digits.substr(0, head)) + "," + std::string(digits.substr(head, 3)) + units.getCell(power)->unit;
}

MoneyData MoneyData::GetMoneydata(float number, int power)
{
    char text[32];
    std::snprintf(text, sizeof text, "%.7g", number);
    std::string digits = text;
    // Seven significant digits print 10000000 as "1e+07"; a text with an exponent gives zero.
    if (digits.find('e') != digits.npos)
        return 0;
    const size_t point = std::min(digits.find('.'), digits.size());
    std::string fraction = point < digits.size() ? digits.substr(point + 1) : "";
    // Shifts the decimal point by padding or cutting the fraction: 1.5 with power 2 turns "5" into
    // "500000", making 1500000.
    fraction.resize(size_t(3 * std::max(power, 0)), '0');
    return digits.substr(0, point) + fraction;
}

MoneyData operator+(const MoneyData& a, const MoneyData& b)
{
    if (a.isnegative == b.isnegative)
        return Signed(BigInt::Add(a.Value, b.Value), a.isnegative);
    // With unlike signs the positive operand goes first: -3 + 5 becomes 5 less 3.
    return a.isnegative ? Difference(b, a) : Difference(a, b);
}

MoneyData operator-(const MoneyData& a, const MoneyData& b)
{
    if (a.isnegative != b.isnegative)
        return Signed(BigInt::Add(a.Value, b.Value), a.isnegative);
    // Two negatives swap places: -3 - -5 becomes 5 less 3, which is 2.
    return a.isnegative ? Difference(b, a) : Difference(a, b);
}

MoneyData operator*(const MoneyData& a, const MoneyData& b)
{
    return Signed(BigInt::Mut(a.Value, b.Value), a.isnegative != b.isnegative);
}

MoneyData operator*(const MoneyData& a, int b)
{
    return a * MoneyData(b);
}

MoneyData operator*(const MoneyData& a, float b)
{
    char millionths[64];
    // Turns the factor into whole millionths: 1.5 gives "1500000.0", cut at the point. 3 times
    // that is 4500000, and dropping six digits below leaves 4.
    std::snprintf(millionths, sizeof millionths, "%.1f", b * 1000000);
    const std::string_view text = millionths;
    MoneyData product = a * MoneyData(text.substr(0, text.find('.')));
    if (product.Value.size() < 6)
        return 0;
    return Signed(std::string_view(product.Value).substr(0, product.Value.size() - 6), product.isnegative);
}

MoneyData operator*(float a, const MoneyData& b)
{
    return b * a;
}

MoneyData operator/(const MoneyData& a, const MoneyData& b)
{
    return Signed(BigInt::Div(a.Value, b.Value), a.isnegative != b.isnegative);
}

bool operator>(const MoneyData& a, const MoneyData& b)
{
    return Compare(a, b) > 0;
}
bool operator<(const MoneyData& a, const MoneyData& b)
{
    return Compare(a, b) < 0;
}
bool operator>=(const MoneyData& a, const MoneyData& b)
{
    // An amount never set makes this false on either side, while the other orderings count its
    // empty digits as zero.
    return !a.Value.empty() && !b.Value.empty() && Compare(a, b) >= 0;
}
bool operator<=(const MoneyData& a, const MoneyData& b)
{
    return Compare(a, b) <= 0;
}

std::string BigInt::Add(std::string_view num1, std::string_view num2)
{
    return num1.size() > num2.size() ? _add(num1, num2) : _add(num2, num1);
}

// Needs the longer text first, as the loop covers only its places, counted from the right. 999 and
// 1 leave "000" and a carry, which becomes the leading 1.
std::string BigInt::_add(std::string_view longer, std::string_view shorter)
{
    std::string sum(longer);
    int carry = 0;
    for (size_t place = 1; place <= longer.size(); ++place)
    {
        char& digit = sum[longer.size() - place];
        const int added = digit - '0' + (place <= shorter.size() ? shorter[shorter.size() - place] - '0' : 0) + carry;
        digit = char('0' + added % 10);
        carry = added / 10;
    }
    return carry ? "1" + sum : sum;
}

std::string BigInt::Sub(std::string_view num1, std::string_view num2, bool& isnegative)
{
    const int order = CompareTwoStringNum(num1, num2);
    isnegative = order < 0;
    if (order == 0)
        return "0";
    return order > 0 ? Sub(num1, num2) : Sub(num2, num1);
}

// The first number must not be the smaller one, or the last borrow is lost. 1000 less 1 gives
// "0999", then "999".
std::string BigInt::Sub(std::string_view larger, std::string_view smaller)
{
    std::string difference(larger);
    int borrowed = 0;
    for (size_t place = 1; place <= larger.size(); ++place)
    {
        char& digit = difference[larger.size() - place];
        int left = digit - (place <= smaller.size() ? smaller[smaller.size() - place] : '0') - borrowed;
        borrowed = left < 0;
        digit = char('0' + left + 10 * borrowed);
    }
    return std::string(WithoutLeadingZeros(difference));
}

std::string BigInt::Mut(std::string_view num1, std::string_view num2)
{
    std::vector<int> cells(num1.size() + num2.size());
    for (size_t i = num1.size(); i-- > 0;)
        for (size_t k = num2.size(); k-- > 0;)
        {
            // Each step leaves one digit in its cell and carries the rest to the left, so every
            // cell ends below ten. 12 times 34 fills 0, 4, 0, 8.
            const int sum = cells[i + k + 1] + (num1[i] - '0') * (num2[k] - '0');
            cells[i + k] += sum / 10;
            cells[i + k + 1] = sum % 10;
        }
    std::string product;
    for (const int cell : cells)
        product += char('0' + cell);
    return std::string(WithoutLeadingZeros(product));
}

std::string BigInt::Div(std::string_view num1, std::string_view num2)
{
    num2 = WithoutLeadingZeros(num2);
    if (num2.empty())
    {
        Errors::Report("除数不能为0");
        return "0";
    }
    std::string quotient, rest;
    for (const char digit : num1)
    {
        rest += digit;
        char times = '0';
        // Long division by repeated subtraction. The rest was below the divisor before the new
        // digit came in, so at most nine rounds fit and times stays a digit. 125 by 5 gives "025".
        for (; CompareTwoStringNum(rest, num2) >= 0; ++times)
            rest = Sub(rest, num2);
        quotient += times;
    }
    quotient = WithoutLeadingZeros(quotient);
    return quotient.empty() ? "0" : quotient;
}

int BigInt::CompareTwoStringNum(std::string_view num1, std::string_view num2)
{
    num1 = WithoutLeadingZeros(num1);
    num2 = WithoutLeadingZeros(num2);
    // Without leading zeros the longer number is the greater, and at equal length the order of the
    // text is the order of the numbers.
    if (num1.size() != num2.size())
        return num1.size() > num2.size() ? 1 : -1;
    const int order = num1.compare(num2);
    return (order > 0) - (order < 0);
}
