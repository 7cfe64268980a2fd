#include "engine/assets/Records.h"

#include "engine/time/Clock.h"

#include <algorithm>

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

// A newer game only adds members and an older one only lacks some. An unknown member beside a missing one is a damaged name: the
// field would start afresh without a word, and the next save would make that final.
void Records::RefuseDamagedNames(const Json& object, const Names& names)
{
    const auto missing = std::ranges::find_if(names, [&](const std::string& name) { return !Find(object, name); });
    for (const auto& [member, value] : object.Items())
    {
        if (Find(object, member) != &value)
            throw JsonError("/" + member + ": there twice");
        if (missing != names.end() && std::ranges::find(names, member) == names.end())
            throw JsonError("/" + member + ": unknown, and " + *missing + " is missing");
    }
}

void Records::RefuseNull(const Json& json)
{
    if (json.IsNull())
        throw JsonError(": null");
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
