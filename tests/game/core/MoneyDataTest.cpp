/*
 * Checks money of unlimited length, which is kept as decimal text with a sign: how it is shown,
 * read, calculated and compared. The expected values pin down the odd cases too, such as a
 * negative zero and zeros in front.
 */
#include "core/MoneyData.h"

#include <gtest/gtest.h>

#include <climits>

TEST(MoneyData, ShowsTwoGroupsOfDigitsAndAUnit)
{
    // Digits beyond the first two groups are cut, not rounded, and the number of dropped groups
    // picks the unit. 1234567 loses one group and becomes 1,234K; 1234567890 loses two and becomes
    // 1,234M.
    const std::pair<std::string, std::string> cases[] = {
        {"", "0"},
        {"7", "7"},
        {"999", "999"},
        {"1000", "1,000"},
        {"00012", "00,012"},
        {"123456", "123,456"},
        {"1234567", "1,234K"},
        {"123456789", "123,456K"},
        {"1234567890", "1,234M"},
        {"1" + std::string(18, '0'), "1,000aa"},
        {"1" + std::string(45, '0'), "1,000aj "},
        {"1234" + std::string(2397, '5'), "1,234ddz"},
    };
    for (const auto& [digits, shown] : cases)
        EXPECT_EQ(MoneyData::BigInteger2UnitFormat(digits), shown);
    EXPECT_EQ(MoneyData(-1234567).GetUnitFormat(), "1,234K");
    EXPECT_EQ(MoneyData().GetUnitFormat(), "0");
}

TEST(MoneyData, ReadsNumbersAndTexts)
{
    EXPECT_EQ(MoneyData(INT_MIN).ToString(), "-2147483648");
    // A character that is no digit turns the whole number into 0 but keeps a minus in front of it.
    const std::pair<const char*, const char*> cases[] = {
        {"", "0"}, {"-0", "-0"}, {"-", "-0"}, {"12a", "0"}, {"-x", "-0"}, {"00012", "00012"}};
    for (const auto& [text, read] : cases)
        EXPECT_EQ(MoneyData(text).ToString(), read) << text;
    // Equality goes by the written digits, although comparing by size treats 007 as no greater
    // than 7.
    EXPECT_NE(MoneyData("7"), MoneyData("07"));
    EXPECT_NE(MoneyData("0"), MoneyData("-0"));
}

TEST(MoneyData, Calculates)
{
    const MoneyData long1("123456789012345678901234567890"), long2("987654321098765432109876543210");
    // Division cuts the rest, so 12345 / 123 gives 100, and dividing by 0 gives 0. Zeros in front
    // keep their width: 007 + 1 is 008. For GetMoneydata the second argument counts groups of
    // three digits, so 1.5 with 1 is 1500.
    const std::pair<MoneyData, const char*> cases[] = {
        {MoneyData(-5) + 3, "-2"},
        {MoneyData(5) + -3, "2"},
        {MoneyData(999) + 1, "1000"},
        {MoneyData("007") + 1, "008"},
        {MoneyData(3) - 5, "-2"},
        {MoneyData(-5) - -3, "-2"},
        {MoneyData(-5) - 3, "-8"},
        {MoneyData(7) - 7, "0"},
        {MoneyData(1000) - 1, "999"},
        {long1 + long2, "1111111110111111111011111111100"},
        {long2 - long1, "864197532086419753208641975320"},
        {MoneyData(999) * 999, "998001"},
        {MoneyData(-5) * 0, "-0"},
        {long1 * long2, "121932631137021795226185032733622923332237463801111263526900"},
        {MoneyData(12345) / 123, "100"},
        {MoneyData(12) / MoneyData("007"), "1"},
        {MoneyData(7) / 100, "0"},
        {MoneyData(12) / 12, "1"},
        {long2 / long1, "8"},
        {MoneyData(5) / 0, "0"},
        // as the rolling numbers on the screen do
        {MoneyData(1000) * 0.5f, "500"},
        {0.5f * MoneyData(7), "3"},
        {MoneyData(1) * 0.5f, "0"},
        {MoneyData(1234567) * 0.3f, "370370"},
        {MoneyData(-12) * 0.5f, "-6"},
        {MoneyData(-1) * 0.5f, "-0"},
        {MoneyData::GetMoneydata(1.5f, 1), "1500"},
        {MoneyData::GetMoneydata(-2.25f, 2), "-2250000"},
        {MoneyData::GetMoneydata(0.001234f, 1), "0001"},
        {MoneyData::GetMoneydata(1.234e10f, 1), "0"},
    };
    for (const auto& [result, expected] : cases)
        EXPECT_EQ(result.ToString(), expected);
}

TEST(MoneyData, Compares)
{
    EXPECT_LT(MoneyData(-3), MoneyData(2));
    EXPECT_GT(MoneyData(-3), MoneyData(-5));
    EXPECT_LT(MoneyData("-0"), MoneyData(0));
    EXPECT_LE(MoneyData("007"), MoneyData(7));
    EXPECT_GE(MoneyData(100), MoneyData(99));
    EXPECT_FALSE(MoneyData(1) >= MoneyData());
}
