/*
 * Fills the table of money suffixes by counting up through the powers of 1000, so the order of the
 * loops decides which suffix belongs to which power.
 */
#include "data/UnitsConfig.h"

namespace Config
{
void UnitsConfig::InitData()
{
    int power = 0;
    for (const char* unit : {"", "K", "M", "B", "T"})
        Add(power++, {unit});
    for (char first = 'a'; first <= 'z'; ++first)
        for (char second = 'a'; second <= 'z'; ++second)
        {
            const char* const gap = power == 14 ? " " : ""; // "aj " has always had its space
            Add(power++, {std::string{first, second} + gap});
        }
    // The first letter is doubled: "aaa" to "aaz", then "bba", ending with "ddz" at key 784.
    for (char first = 'a'; first <= 'd'; ++first)
        for (char last = 'a'; last <= 'z'; ++last)
            Add(power++, {std::string{first, first, last}});
}
} // namespace Config
