/*
 * Tests the weighted draw behind the choice of colours, then the colours a tier really hands out.
 * Small collections of letters stand in for colours, and drawing many times from a fixed seed
 * shows which entries can come up at all. The last test builds a board of open marbles and looks
 * at the colours they were given.
 */
#include "engine/rules/color_choice.h"

#include <gmock/gmock.h>

#include <set>

#include "board_fixture.h"

namespace engine {
namespace {

using Letters = WeightedCollection<char>;

// Entries are named a, b, c and so on in the order of their weights.
Letters Make(std::initializer_list<int> weights) {
    Letters letters;
    char next = 'a';
    for (const int weight : weights) letters.Add(next++, weight);
    return letters;
}

// The set sorts the letters and drops repeats, so the result is one string such as "ac", whatever
// order they were drawn in.
std::string Drawn(const std::function<char(platform::Random&)>& draw) {
    platform::Random random(1);
    std::set<char> drawn;
    for (int i = 0; i < 300; ++i) drawn.insert(draw(random));
    return {drawn.begin(), drawn.end()};
}

TEST(WeightedCollection, DrawsByWeight) {
    // The b has weight 0: a weighted draw never gives it, a plain draw does.
    const Letters letters = Make({100, 0, 300});
    EXPECT_EQ(Drawn([&](auto& random) { return letters.GetRandomWeighted(random); }), "ac");
    EXPECT_EQ(Drawn([&](auto& random) { return letters.GetRandom(random); }), "abc");
    EXPECT_EQ(Drawn([&](auto& random) { return letters.GetRandomWeighted({'a'}, random); }), "c");
    platform::Random random(1);
    EXPECT_THROW(letters.GetRandomWeighted({'a', 'b', 'c'}, random), std::logic_error);

    int heavy = 0;
    for (int i = 0; i < 4000; ++i) heavy += letters.GetRandomWeighted(random) == 'c';
    // c holds 300 of 400 parts, so 3000 of 4000 draws are expected. The margin of 150 is over five
    // standard deviations.
    EXPECT_NEAR(heavy, 3000, 150);
}

TEST(WeightedCollection, LeavesOneOut) {
    const Letters letters = Make({1, 1, 1});
    EXPECT_EQ(Drawn([&](auto& random) { return letters.GetRandomExcept('b', random); }), "ac");
    // When the value to leave out isn't in the collection, the first entry is the one left out.
    EXPECT_EQ(Drawn([&](auto& random) { return letters.GetRandomExcept('x', random); }), "bc");
}

TEST(WeightedCollection, TakesNoRandomNumberForASingleEntry) {
    platform::Random used(1);
    platform::Random fresh(1);
    Make({5}).GetRandomWeighted(used);
    Make({5}).GetRandom(used);
    // Both generators began with the same seed, so equal next numbers prove that the two draws
    // above consumed none.
    EXPECT_EQ(used.Below(1 << 30), fresh.Below(1 << 30));
}

TEST(ColorChoice, GivesEveryOpenPieceAColourOfTheTier) {
    const Rows any(6, "? ? ? ? ? ?");
    TestBoard board(any, [](M3TierModel& tier) {
        tier.Colors = {M3Color::Marble3, M3Color::Marble4, M3Color::Marble5};
    });
    std::set<M3Color> colors;
    for (const M3Element* piece : board.Engine().board.EnumerateElements()) colors.insert(piece->color);
    // The set is ordered, so this demands all three colours and no fourth.
    EXPECT_THAT(colors, testing::ElementsAre(M3Color::Marble3, M3Color::Marble4, M3Color::Marble5));
}

}  // namespace
}  // namespace engine
