/*
 * Checks that conveyor belts carry pieces one cell after a move. Belts are drawn as arrows in text
 * of the same layout as the board, and LayBelts turns them into conveyor records with their
 * connections. Each test then taps a pair of O that lies apart from the belts, so whatever moves
 * on the belts was moved by them.
 */
#include <gtest/gtest.h>

#include "board_fixture.h"

namespace engine {
namespace {

// Belts drawn as arrows, joined where one leads to another.
void LayBelts(M3TierModel& tier, const Rows& rows) {
    // The two lists go together by index, so an arrow and its direction must stand at the same
    // place in both.
    constexpr std::string_view arrows = "^>v<";
    constexpr M3Direction directions[] = {M3Direction::Up, M3Direction::Right, M3Direction::Down, M3Direction::Left};
    const auto arrowAt = [&](Position at) {
        // Columns are two characters apart. Places outside the drawing, also past the end of a
        // short row, count as having no belt.
        const bool isDrawn = at.Row >= 0 && at.Row < static_cast<int>(rows.size()) && at.Column >= 0 &&
                             at.Column * 2 < static_cast<int>(rows[static_cast<std::size_t>(at.Row)].size());
        return isDrawn ? arrows.find(rows[static_cast<std::size_t>(at.Row)][static_cast<std::size_t>(at.Column) * 2])
                       : std::string_view::npos;
    };
    for (int row = 0; row < static_cast<int>(rows.size()); ++row) {
        for (int column = 0; column < tier.MaxColumnCount; ++column) {
            const Position at{row, column};
            const std::size_t arrow = arrowAt(at);
            if (arrow == std::string_view::npos) continue;
            M3ConveyorModel& belt = tier.Conveyors.emplace_back();
            belt.Row = row;
            belt.Column = column;
            belt.Direction = directions[arrow];
            for (std::size_t side = 0; side < arrows.size(); ++side) {
                const std::size_t next = arrowAt(at + directions[side]);
                if (next == std::string_view::npos) continue;
                // A belt joins the one it leads to and those that lead into it. In the ring of the
                // first test the upper left belt points right and is entered from below, so it
                // gets Right and Down. Belts that merely lie side by side stay apart.
                if (side == arrow || directions[next] == Invert(directions[side]))
                    belt.Connections.Directions.push_back(directions[side]);
            }
        }
    }
}

TEST(Conveyors, CarryARingOneCellAMove) {
    TestBoard board({"B Y x O O x R R",  //
                     "P G x x x x x x"},
                    [](M3TierModel& tier) {
                        // The ring turns clockwise: B goes right, Y down, G left and P up.
                        LayBelts(tier, {"> v",  //
                                        "^ <"});
                    });
    board.Tap(0, 3);
    EXPECT_EQ(board.Now(), (Rows{"P B x . . x R R",  //
                                 "G Y x x x x x x"}));
}

TEST(Conveyors, TakePiecesThroughAPortalThatTheyRunInto) {
    TestBoard board({"B Y P x O O x R R"}, [](M3TierModel& tier) {
        LayBelts(tier, {"> > >"});
        // The portal leads from the end of the belt at column 2 back to column 0, so P comes out
        // in front while B and Y move up.
        tier.Portals.push_back({{0, 2}, 0, 0, M3Direction::Right, M3Direction::Right});
    });
    board.Tap(0, 4);
    EXPECT_EQ(board.Now()[0], "P B Y x . . x R R");
}

TEST(Conveyors, HoldPiecesThatHaveNowhereToGo) {
    // Three belts, three endings: the first runs into a box and holds all its pieces, the second
    // has a hole at its end and moves up by one, and in the third two ends point at each other, so
    // nothing moves.
    TestBoard board({"B Y P X x B Y . x B Y G x O O x R R"},
                    [](M3TierModel& tier) { LayBelts(tier, {"> > >     > > >   > > <"}); });
    board.Tap(0, 13);
    EXPECT_EQ(board.Now()[0], "B Y P X x . B Y x B Y G x . . x R R");
}

}  // namespace
}  // namespace engine
