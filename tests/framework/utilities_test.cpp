/*
 * Checks that a label subscribed to a stream shows its latest value, plain or put into words by a
 * function.
 */
#include "framework/core/utilities.h"

#include "framework_test.h"

namespace framework {
namespace {

TEST_F(FrameworkTest, ALabelShowsTheLatestValueOfAStream) {
    platform::Event<int> coins;
    auto& label = holder.Add<stage::TextView>("none");
    const auto onCoins = ObservableTextExtensions::SubscribeToText(coins, label);
    coins.Raise(7);
    EXPECT_EQ(label.Text(), "7");
    const auto inWords = [](int count) { return std::to_string(count) + " coins"; };
    const auto onMore = ObservableTextExtensions::SubscribeToText(coins, label, inWords);
    // Both subscriptions write to the label now, and the later one has the last word.
    coins.Raise(8);
    EXPECT_EQ(label.Text(), "8 coins");
}

}  // namespace
}  // namespace framework
