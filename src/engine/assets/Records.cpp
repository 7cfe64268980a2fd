#include "engine/assets/Records.h"

#include "engine/time/Clock.h"

#include <algorithm>
#include <functional>
#include <numeric>

Records::Names Records::Split(std::string_view list)
{
    Names names;
    while (!list.empty())
    {
        const size_t end = std::min(list.find_first_of(", "), list.size());
        names.emplace_back(list.substr(0, end));
        list.remove_prefix(std::min(list.find_first_not_of(", ", end), list.size()));
    }
    return names;
}

const Json* Records::Find(const Json& object, std::string_view member)
{
    const auto found = std::ranges::find(object.Items(), member, &Json::Member::first);
    return found == object.Items().end() ? nullptr : &found->second;
}

namespace
{
bool DifferInOneLetter(std::string_view a, std::string_view b)
{
    return a.size() == b.size() && std::inner_product(a.begin(), a.end(), b.begin(), 0, std::plus(), std::not_equal_to()) == 1;
}
} // namespace

// An unknown member is ignored, but one whose name misses that of an absent field by a letter comes from a damaged text: the
// field would start afresh without a word, and the next save would make that final.
void Records::RefuseMisspelt(const Json& object, const Names& names)
{
    for (const auto& [member, value] : object.Items())
        if (std::ranges::find(names, member) == names.end())
            for (const std::string& name : names)
                if (DifferInOneLetter(name, member) && !Find(object, name))
                    throw JsonError("/" + member + ": damaged name of " + name);
}

// Moments and sums of long ago and far ahead: what no calendar reaches would overflow in the next sum.
int64_t Records::LongNumber(const Json& json)
{
    static const Ticks end = Calendar::FromDate(10000, 1, 1);
    const int64_t number = json.AsInt64();
    if (number <= -end || number >= end)
        throw JsonError(": beyond all time");
    return number;
}
