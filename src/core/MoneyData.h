// An amount of money of any size, and how it is shown: 1234567 as "1,234K".
#pragma once

#include <string>
#include <string_view>

enum class MoneyType
{
    Diamond = 0,
    Money = 1,
    Physic = 2,
};

// The digits and the sign stand apart, so there is a negative zero, and it differs from zero.
struct MoneyData
{
    std::string Value; // decimal digits; empty: never set
    bool isnegative = false;

    MoneyData() = default;
    MoneyData(int number);
    MoneyData(std::string_view text); // what is no number becomes zero
    MoneyData(const std::string& text) : MoneyData(std::string_view(text)) {}
    MoneyData(const char* text) : MoneyData(std::string_view(text)) {}

    std::string ToString() const;
    std::string GetUnitFormat() const { return BigInteger2UnitFormat(Value); } // without the sign

    // The first two groups of digits and the unit that stands for the rest.
    static std::string BigInteger2UnitFormat(std::string_view digits);
    // number times 1000 to the given power
    static MoneyData GetMoneydata(float number, int power);

    bool operator==(const MoneyData&) const = default;
};

MoneyData operator+(const MoneyData& a, const MoneyData& b);
MoneyData operator-(const MoneyData& a, const MoneyData& b);
MoneyData operator*(const MoneyData& a, const MoneyData& b);
MoneyData operator*(const MoneyData& a, int b);
MoneyData operator*(const MoneyData& a, float b); // to six decimal places, cut to a whole number
MoneyData operator*(float a, const MoneyData& b);
MoneyData operator/(const MoneyData& a, const MoneyData& b); // by zero: zero, and an error in the log
bool operator>(const MoneyData& a, const MoneyData& b);
bool operator<(const MoneyData& a, const MoneyData& b);
bool operator>=(const MoneyData& a, const MoneyData& b);
bool operator<=(const MoneyData& a, const MoneyData& b);

// Sums as on paper, on texts of digits.
struct BigInt
{
    static std::string Add(std::string_view num1, std::string_view num2);
    static std::string _add(std::string_view longer, std::string_view shorter);
    static std::string Sub(std::string_view num1, std::string_view num2, bool& isnegative);
    static std::string Sub(std::string_view larger, std::string_view smaller); // empty when they are equal
    static std::string Mut(std::string_view num1, std::string_view num2);
    static std::string Div(std::string_view num1, std::string_view num2);
    static int CompareTwoStringNum(std::string_view num1, std::string_view num2); // 1, 0 or -1
};
