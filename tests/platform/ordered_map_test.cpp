/*
 * Checks an ordered map whose references to values outlast adding and removing other keys.
 */
#include "platform/ordered_map.h"

#include <gtest/gtest.h>

#include <string>

namespace platform {
namespace {

TEST(OrderedMap, KeepsTheOrderOfAddingAndThePlaceOfItsValues) {
    OrderedMap<std::string, int> prices{{"pear", 3}, {"fig", 1}};
    // Held across an insertion and a removal; the later write of 5 must reach the map.
    int& fig = prices.Ensure("fig");
    prices.Ensure("apple") = 2;
    prices.Remove("pear");
    fig = 5;
    EXPECT_EQ(prices, (OrderedMap<std::string, int>{{"fig", 5}, {"apple", 2}}));
    EXPECT_EQ(prices.Get("pear", -1), -1);
    EXPECT_FALSE(prices.Has("pear"));
}

}  // namespace
}  // namespace platform
