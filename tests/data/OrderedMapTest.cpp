/*
 * Pins down how OrderedMap orders its entries, that values stay at their address, and that lookups
 * agree with std::map. The first test follows a few keys by hand, the second compares the two maps
 * after thousands of random changes.
 */
#include "base/OrderedMap.h"

#include <gtest/gtest.h>

#include <map>
#include <random>

// The order decides who is "first" everywhere in the game, and readers keep addresses.
TEST(OrderedMap, KeepsOrderReusesFreedPlacesAndNeverMovesValues)
{
    OrderedMap<std::string, int> map = {{"b", 1}, {"a", 2}, {"d", 3}, {"c", 4}};
    const int* const address = map.Find("d");
    map.Set("b", 5);
    map.Remove("a");
    map.Remove("c");
    map.Add("x", 6); // into the place of c, which was freed last
    map.Add("y", 7);
    // A thousand more keys make the map grow, which is when an address could change.
    for (int i = 0; i < 1000; ++i)
        map["more" + std::to_string(i)] = i;
    EXPECT_EQ(map.Find("d"), address);
    std::string order;
    for (const auto& [key, value] : map)
        if (key.size() == 1)
            order += key + std::to_string(value);
    // The places were b, a, d, c. Those of a and c were freed, x took the place of c and y then
    // that of a; b kept its place when its value was set anew.
    EXPECT_EQ(order, "b5y7d3x6");
    EXPECT_FALSE(map.Add("d", 0));
    EXPECT_EQ(map.Find("a"), nullptr);
}

TEST(OrderedMap, FindsTheSameAsAPlainMapAfterManyChanges)
{
    OrderedMap<int, int> map;
    std::map<int, int> plain;
    std::mt19937 random(7);
    for (int i = 0; i < 20000; ++i)
    {
        // So few keys for 20000 changes make removals hit existing entries and freed places fill
        // again.
        const int key = int(random() % 300);
        if (random() % 3)
            map[key] = plain[key] = i;
        else
            ASSERT_EQ(map.Remove(key), plain.erase(key) == 1);
    }
    ASSERT_EQ(map.Count(), plain.size());
    for (int key = 0; key < 300; ++key)
        ASSERT_EQ(map.Find(key) ? *map.Find(key) : -1, plain.contains(key) ? plain[key] : -1);
}
