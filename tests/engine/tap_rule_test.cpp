/*
 * Checks the rule under which a tap takes a group of touching pieces of one colour. The tests draw
 * a board as rows of words, tap or drag, and compare what is left: the bonus, the neighbours,
 * blockers and the moves. The last one asks the rule for a hint and plays nothing.
 */
#include <gtest/gtest.h>

#include "board_fixture.h"
#include "engine/board/match_strategy.h"
#include "engine/board/view_reports.h"
#include "engine/ports/highlight_data.h"

namespace engine {
namespace {

// Changes the tier's model, so it has to run before the board is opened from it.
void Hold(M3TierModel& tier, int row, int column, M3ElementBlockerKind kind, int lives = 1) {
    PieceOf(tier, row, column).Blocker = {{M3BlockerKind::kElement, lives}, kind};
}

TEST(TapRule, LeavesABonusByTheSizeOfTheGroup) {
    // Indexed by size - 1: groups of 2 to 4 leave an empty cell, 5 and 6 leave K, 7 and 8 a
    // spring, 9 and 10 E, 11 and 12 L.
    const std::string bonuses = "....KK??EELL";  // a spring may lie or stand
    for (std::size_t size = 2; size <= 12; ++size) {
        // The pair of O keeps a move on the board once the R are gone, so no shuffle disturbs the
        // result.
        std::string row = "x O O";
        for (std::size_t i = 0; i < size; ++i) row += " R";
        TestBoard board({row});
        board.Tap(0, 4);
        const M3Element* bonus = board.At(0, 4);
        if (bonuses[size - 1] == '?')
            EXPECT_EQ(bonus->kind, M3ElementKind::Spring);
        else
            EXPECT_EQ(board.Word(bonus), std::string(1, bonuses[size - 1])) << size;
        EXPECT_FALSE(board.At(0, 3));
    }
}

TEST(TapRule, PraisesWhoTakesTwentyFivePieces) {
    for (const int size : {24, 25}) {
        std::string row = "x O O";
        for (int i = 0; i < size; ++i) row += " R";
        TestBoard board({row});
        // The session's tap does not play the turn out, so the flag is read while the praise is
        // still on.
        board.Session().Tap({0, 4});
        EXPECT_EQ(board.Engine().viewReports.IsAwesomeWordActive(), size == 25) << size;
    }
}

TEST(TapRule, TakesWhatTouches) {
    struct Case {
        Rows rows;
        Position tap;
        Rows after;
    };
    // In the second case X2 touches the cleared R at (2, 0) and loses one life, which turns it
    // into X.
    for (const Case& group : {
             Case{{"R B R", "R R B"}, {0, 0}, {". . R", ". B B"}},
             Case{{"R B R x O", "R B R x O", "R X2 R x O"}, {0, 0}, {". B R x O", ". B R x O", ". X R x O"}},
             Case{{"R B R", "B R B", "O O P"}, {1, 1}, {"R B R", "B R B", "O O P"}},  // corners don't touch
         }) {
        TestBoard board(group.rows);
        board.Tap(group.tap.Row, group.tap.Column);
        EXPECT_EQ(board.Now(), group.after);
    }
}

TEST(TapRule, MatchesHeldMarblesWithFreeOnes) {
    TestBoard board({"R R R x O O"}, [](M3TierModel& tier) {
        Hold(tier, 0, 1, M3ElementBlockerKind::Chain);
        Hold(tier, 0, 2, M3ElementBlockerKind::Ice, 3);
    });
    board.Tap(0, 1);  // held
    board.Tap(0, 2);  // in no group
    EXPECT_EQ(board.MovesLeft(), 10);
    board.Tap(0, 0);
    // The chained R takes part in the match but pays with its chain and stays, while the one in
    // ice neither joins nor loses a life.
    EXPECT_EQ(board.Now(), (Rows{". R R x O O"}));
    EXPECT_FALSE(board.At(0, 1)->blocker);
    EXPECT_EQ(board.At(0, 2)->blocker->lives, 3);
}

TEST(TapRule, IgnoresAFingerThatMoves) {
    TestBoard board({"R R"});
    board.Drag({{0, 0}, {0, 1}});
    EXPECT_EQ(board.Now(), (Rows{"R R"}));
}

TEST(TapRule, HintsBonusesFirst) {
    TestBoard board({"R R R R x K x B B"});
    const auto hintFor = [&](std::vector<M3Color> colors) {
        const auto hint = board.Engine().Rule().FindTurnToHighlight({std::move(colors)});
        return hint ? board.Word(hint->HighlightElements.front()) : "none";
    };
    EXPECT_EQ(hintFor({}), "K");
    EXPECT_EQ(hintFor({M3Color::Marble4}), "B");
    // Asking for colours leaves bonuses out: no group here has Marble7, and K is not offered in
    // its place.
    EXPECT_EQ(hintFor({M3Color::Marble7}), "none");
}

}  // namespace
}  // namespace engine
