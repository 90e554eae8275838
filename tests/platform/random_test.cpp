#include "platform/random.h"

#include <gmock/gmock.h>

namespace platform {
namespace {

// A recorded game is played again by its seed, on any machine.
TEST(Random, GivesTheSameNumbersForTheSameSeed) {
    Random::Seed(7);
    Random own = Random::New();
    EXPECT_EQ(Random::ForLooks().Below(1000), 334);  // takes nothing from the others
    std::vector<int> cards{1, 2, 3, 4, 5};
    Random::Shared().Shuffle(cards);
    EXPECT_THAT(cards, testing::ElementsAre(2, 4, 5, 3, 1));
    EXPECT_EQ(Random::Shared().Below(1000), 421);
    EXPECT_EQ(Random::Shared().Whole(-5, 5), 3);
    EXPECT_DOUBLE_EQ(Random::Shared().Real(1, 2), 1.8325229805314458);
    EXPECT_EQ(own.Below(1000), 755);
    EXPECT_EQ(Random::New().Below(1000), 329);
}

}  // namespace
}  // namespace platform
