#include "platform/ordered_map.h"

#include <gtest/gtest.h>

#include <string>

namespace platform {
namespace {

TEST(OrderedMap, KeepsTheOrderOfAddingAndThePlaceOfItsValues) {
    OrderedMap<std::string, int> prices{{"pear", 3}, {"fig", 1}};
    int& fig = prices.Ensure("fig");
    prices.Ensure("apple") = 2;
    prices.Remove("pear");
    fig = 5;

    OrderedMap<std::string, int> basket{{"apple", 9}, {"plum", 4}};
    prices.CopyTo(basket);
    EXPECT_EQ(basket, (OrderedMap<std::string, int>{{"apple", 2}, {"plum", 4}, {"fig", 5}}));
    EXPECT_EQ(basket.Get("pear", -1), -1);
    EXPECT_FALSE(basket.Has("pear"));
}

}  // namespace
}  // namespace platform
