/*
 * Plays single moves on small boards drawn as text and checks that the views end up agreeing with
 * the engine's board. A test opens a board, sets it going with a tap, a drag, a booster or a
 * direct call to the visualizer, lets time pass through Film, Wait or the frame loop, and mostly
 * finishes with ExpectACleanEnd. Meanwhile the fixture gathers what is logged at a level other
 * than Info, and that makes the final check fail. Some tests also look in the middle of a move,
 * because what they guard against is gone again once the board has settled.
 */
#include <algorithm>

#include "board_view/destroy/m3_destroy_view.h"
#include "board_view/effects/lighting_line.h"
#include "board_view/effects/m3_effect_view.h"
#include "board_view/match3_pool.h"
#include "board_view/pieces/m3_base_view.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/highlight_data.h"
#include "platform/log.h"
#include "shown_board.h"

// Moves from their first picture to their last. With BOARD_PICTURES=folder they can be looked at there.
namespace board_view {
namespace {

using engine::M3BoosterKind;
using engine::M3CellBlockerKind;
using engine::M3ElementBlockerKind;
using engine::M3TierModel;
using engine::Rows;

// Four R hang together at (0,0), (1,0), (1,1) and (2,0), so a tap on {0, 0} finds a group of four.
const Rows Mixed{"R B Y G B", "R R Y G O", "R Y B G Y", "B Y Y R G", "G B R Y B"};

class Moves : public ShownBoard {
protected:
    // Play reads halfHeight when it makes the camera, and that first happens in Open, so setting
    // it here is early enough. The camera then shows 8 units from top to bottom instead of 10.8.
    Moves() { halfHeight = 4; }

    // Nobody complains, every piece is seen where it stands and as it is held, and what flashed and broke is gone.
    void ExpectACleanEnd() {
        // The pieces must have come to rest first, because ExpectAllSeen compares their places
        // with those of the board to within 0.01.
        session->Settle();
        ExpectAllSeen();
        // The comparison works both ways: a freed piece must have lost the view of its blocker,
        // and a piece that is still held must have kept it.
        for (const engine::M3Element* piece : session->Engine().board.EnumerateElements())
            EXPECT_EQ(visualizer->GetElementView(*piece)->BlockerView() != nullptr, piece->blocker != nullptr)
                << piece->row << ", " << piece->col;
        // Effects may outlast the settling, so they get three more seconds before anything left
        // over counts as a failure. Seen passes over the pool's roots, so views lying there don't
        // matter.
        platform::FrameLoop::RunFor(3);
        EXPECT_FALSE(Seen<M3DestroyView>());
        EXPECT_FALSE(Seen<M3EffectView>());
        // Comparing with an empty list makes a failure print the texts themselves. The list is not
        // cleared, so in a test with a loop a complaint from one round shows up in the later
        // rounds too.
        EXPECT_EQ(complaints, std::vector<std::string>());
    }
    // Changes the tier and not the running board, so it belongs in the change that is handed to
    // Open.
    static void Hold(M3TierModel& tier, engine::Position at, M3ElementBlockerKind kind, int lives = 1) {
        engine::PieceOf(tier, at.Row, at.Column).Blocker = {{engine::M3BlockerKind::kElement, lives}, kind};
    }
    // Adds one portal entry, which leads from the first position to the second and not back.
    static void LeadThrough(M3TierModel& tier, engine::Position from, engine::Position to) {
        engine::M3PortalModel& portal = tier.Portals.emplace_back();
        portal.Row = from.Row;
        portal.Column = from.Column;
        portal.TargetRow = to.Row;
        portal.TargetColumn = to.Column;
    }
    // Takes one character for a square, without the blanks that the boards have between pieces. A
    // point leaves the square bare and a digit gives the lives, so '2' - '0' makes a cover with 2
    // lives. Other characters are not caught.
    void Cover(M3TierModel& tier, M3CellBlockerKind kind, const Rows& lives) {
        for (int row = 0; row < static_cast<int>(lives.size()); ++row)
            for (int column = 0; column < static_cast<int>(lives[row].size()); ++column) {
                if (lives[row][column] == '.') continue;
                engine::M3CellBlockerModel& cover = engine::CellOf(tier, row, column).Blocker.emplace();
                cover.Kind = kind;
                cover.Lives = lives[row][column] - '0';
            }
    }

private:
    // Declared before onLine, whose callback writes into it. Members are destroyed in reverse
    // order, so the subscription goes first.
    std::vector<std::string> complaints;
    platform::Subscription onLine = platform::Log::Written().Subscribe([this](const platform::LogLine& line) {
        if (line.level != platform::LogLevel::Info) complaints.push_back(line.text);
    });
};

struct Move {
    const char* name;
    Rows rows;
    engine::Position tap;
    // Seconds to film in steps of 0.1, so 1.2 gives about twelve pictures. A length that is too
    // short only costs pictures, since ExpectACleanEnd settles whatever is still going on.
    double length = 1.2;
};
// The first two entries tap groups of R, four in "match" and six in "merge". The others tap the
// special piece at {2, 2}, and "combination" has a second one right beside it at {2, 3}.
const Move AllMoves[]{
    {"match", Mixed, {0, 0}},
    {"merge", {"R R R G B", "R R Y G O", "R Y B G Y", "B Y Y R G", "G B R Y B"}, {1, 0}, 1.6},
    {"bomb", {"R B Y G B", "G R Y G O", "R Y E G Y", "B Y Y R G", "G B R Y B"}, {2, 2}},
    {"spring", {"R B Y G B", "G R Y G O", "R Y S G Y", "B Y Y R G", "G B R Y B"}, {2, 2}},
    {"kite", {"R B Y G B", "G R Y G O", "R Y K X Y", "B Y Y R G", "G B R Y B"}, {2, 2}, 2},
    {"lightning", {"R B Y G B", "G R Y G O", "R Y L G Y", "B Y Y R G", "G B R Y B"}, {2, 2}, 2.4},
    {"combination", {"R B Y G B", "G R Y G O", "R Y E S Y", "B Y Y R G", "G B R Y B"}, {2, 2}, 2.4},
};

TEST_F(Moves, EndWithAllPiecesInPlaceAndNothingElse) {
    // Every move is played in both looks, and each round opens a new board, so nothing carries
    // over but the list of complaints.
    for (const char look : {'B', 'A'}) {
        SetLook(look);
        for (const Move& move : AllMoves) {
            SCOPED_TRACE(move.name);
            Open(move.rows, engine::FillFromAbove);
            session->Tap(move.tap);
            Film(std::string(move.name) + look, move.length, 0.1);
            ExpectACleanEnd();
        }
    }
    // The look outlives this test, so it is put back for the ones that follow. A failed ASSERT
    // inside ExpectAllSeen leaves only that function, so this line is still reached.
    SetLook('B');
}

// Pieces tilt while they slide. They get upright again also when they are held up between a slide and a fall.
TEST_F(Moves, LeaveNoPieceTiltedThatHasSlid) {
    constexpr int Count = 12;
    // Only columns 0 to 2 get spawners, and the top squares of columns 3 to 5 are closed by x. New
    // pieces can therefore reach the right half only by sliding over from the left. The fixed seed
    // is there to make the twelve moves repeatable.
    Open({"R B G x x x", "B R G B R Y", "G R B G R B", "R G X B G R", "B G R X B G", "G B R G R B"},
         [](M3TierModel& tier) {
             for (const int column : {0, 1, 2}) engine::CellOf(tier, 0, column).HasSpawner = true;
         },
         {.rule = engine::MatchStrategyType::Line, .seed = 1, .slide = true});
    // The lambda gets itself as an argument because it cannot name itself in its own body. It
    // counts the object and everything below it.
    const auto countTilted = [](const auto& self, const platform::Object& object) -> int {
        // The bool becomes 0 or 1. An object counts when it carries an M3BaseView and is turned by
        // more than 0.01 either way, which leaves room for rounding.
        int count = object.Find<M3BaseView>() && std::abs(object.Angle()) > 0.01;
        for (const platform::Object* child : object.Children()) count += self(self, *child);
        return count;
    };
    for (int move = 0; move < Count; ++move) {
        // The engine's own hint supplies each move, so the test needs no list of moves that fits
        // the seed. Without a hint the test stops here, before the pointer is used.
        const auto hint = session->Engine().Rule().FindTurnToHighlight({});
        ASSERT_TRUE(hint);
        std::vector<engine::Position> way;
        for (const engine::M3Element* piece : hint->HighlightElements) way.push_back(piece->GetPosition());
        session->Drag(way);
        session->Settle();
        // Getting upright may take longer than settling, so the pieces are given one more second.
        platform::FrameLoop::RunFor(1);
        int tilted = 0;
        // Pooled objects are not on the board, and their angle says nothing about it.
        for (const platform::Object* root : platform::Object::Roots())
            if (!root->Name().starts_with("Pool")) tilted += countTilted(countTilted, *root);
        EXPECT_EQ(tilted, 0) << move;
    }
    EXPECT_TRUE(At(3, 5)) << "only slides lead there";
}

TEST_F(Moves, OfBoostersEndLikewise) {
    // The first entry names std::tuple and so fixes the types for the braced ones. "hammer" and
    // "shovel" use the same kind of booster on different targets: the X2 at {2, 2} and the plain R
    // at {1, 1}.
    for (const auto& [name, booster, at, length] :
         {std::tuple("hammer", M3BoosterKind::Shovel, engine::Position{2, 2}, 1.2),
          {"shovel", M3BoosterKind::Shovel, {1, 1}, 1.5},
          {"vacuum", M3BoosterKind::UFO, {1, 1}, 2.4},
          {"tornado", M3BoosterKind::Tornado, {1, 1}, 2.8},
          {"cross", M3BoosterKind::Cross, {2, 2}, 2}}) {
        SCOPED_TRACE(name);
        Open({"R B Y G B", "G R Y G O", "R Y X2 G Y", "B Y Y R G", "G B R Y B"},
             [](M3TierModel& tier) {
                 // The lambda takes the place of FillFromAbove as the change, so it has to call it
                 // itself. The blockers and the mist that follow give the boosters more than bare
                 // pieces to hit, and give ExpectACleanEnd blockers to compare.
                 engine::FillFromAbove(tier);
                 Hold(tier, {0, 0}, M3ElementBlockerKind::Ice);
                 Hold(tier, {2, 0}, M3ElementBlockerKind::Chain, 2);
                 Hold(tier, {3, 3}, M3ElementBlockerKind::Gold);
                 engine::CellOf(tier, 4, 2).DynamicBlocker = {{engine::M3BlockerKind::CellDynamic, 1},
                                                              engine::M3CellDynamicBlockerKind::Mist};
             },
             {.boosters = {{booster, 1}}});
        session->UseBooster(booster, at);
        Film(name, length, 0.1);
        ExpectACleanEnd();
    }
}

TEST_F(Moves, LetPiecesFallAfterATornado) {
    // FillFromAbove is not applied here, so a piece found at (2,1), which starts out empty, must
    // have come down from the rows above.
    Open({"R R Y G", "B Y G B", "Y . . R"}, {}, {.boosters = {{M3BoosterKind::Tornado, 1}}});
    session->UseBooster(M3BoosterKind::Tornado, {0, 0});
    ExpectACleanEnd();
    EXPECT_TRUE(At(2, 1));
    // ExpectACleanEnd compares the places before its three extra seconds. This looks again after
    // them, in case something has drifted since.
    ExpectAllSeen();
}

TEST_F(Moves, TakeWhatLiesOnTheSquares) {
    for (const auto& [name, kind] : {std::pair("snow", M3CellBlockerKind::Snow),
                                     {"slime", M3CellBlockerKind::Slime},
                                     {"honey", M3CellBlockerKind::Honey}}) {
        SCOPED_TRACE(name);
        Open(Mixed, [&, covered = kind](M3TierModel& tier) {
            engine::FillFromAbove(tier);
            const bool isThin = covered == M3CellBlockerKind::Honey;
            // Three of the four R that the tap takes stand on covered squares: (1,0) and (1,1)
            // with one life, (2,0) with two. Honey gets one life there instead of two.
            Cover(tier, covered, {".....", "11...", isThin ? "111.." : "221..", ".1..1", "..1.1"});
        });
        Film(name, 0.1, 0.1);
        session->Tap({0, 0});
        Film(name, 0.6, 0.2);
        ExpectACleanEnd();
    }
}

TEST_F(Moves, BreakWhatHoldsThePieces) {
    for (const auto& [name, kind] : {std::pair("ice", M3ElementBlockerKind::Ice),
                                     {"chain", M3ElementBlockerKind::Chain},
                                     {"vine", M3ElementBlockerKind::Vine},
                                     {"wreath", M3ElementBlockerKind::Gold},
                                     {"turn", M3ElementBlockerKind::Turn}}) {
        SCOPED_TRACE(name);
        // The E that is tapped stands between two held pieces, one with a single life and one with
        // two. The same hit is thus tried on a blocker's last life and on one that has another
        // left.
        Open({"R E R x O O"}, [held = kind](M3TierModel& tier) {
            Hold(tier, {0, 0}, held);
            Hold(tier, {0, 2}, held, 2);
        });
        session->Tap({0, 1});
        Film(name, 0.6, 0.1);
        ExpectACleanEnd();
    }
}

// The bonus is made on the portal's entrance, and goes through the portal in the same move.
TEST_F(Moves, ShowANewBonusBeforeItLeavesThroughAPortal) {
    // The five R hang together, and the tapped one stands on the entrance at (2,1). Column 3
    // starts out empty, so whatever comes out at (0,3) can fall on to (2,3).
    Open({"R R x .", "R R x .", "B R x ."}, [](M3TierModel& tier) { LeadThrough(tier, {2, 1}, {0, 3}); });
    session->Tap({2, 1});
    const platform::Vector2 entrance = session->Engine().board.WorldPosition({2, 1});
    const M3ElementView* seen = nullptr;
    // Steps of 0.02 seconds stop at the first sight of the bonus, so its place is read within one
    // step of its appearing. After three seconds the search gives up and the ASSERT below fails.
    for (double waited = 0; !seen && waited < 3; waited += 0.02) {
        platform::FrameLoop::RunFor(0.02);
        for (const platform::Object* shown : Match3Pool().HandedOut()) {
            const auto* view = shown->Find<M3ElementView>();
            // A view that was handed out may not have its piece yet, or may not show its picture
            // yet. Only a visible piece other than a marble counts as the new bonus.
            if (view && view->ElemData() && view->ElemData()->kind != engine::M3ElementKind::Marble &&
                view->GetElemView()->GetObject().IsActive())
                seen = view;
        }
    }
    ASSERT_TRUE(seen);
    EXPECT_LT((seen->GetObject().WorldPosition() - entrance).Length(), 0.3);
    ExpectACleanEnd();
    EXPECT_TRUE(At(2, 3));
}

// The bomb frees the piece from its ice, and it goes through the portal at once.
TEST_F(Moves, BreakTheIceThatIsSeenOnThisSideOfAPortal) {
    // The B at (1,3) fills the square below the exit, so the freed piece stays at (0,3), where it
    // is looked for at the end.
    Open({"E R x .", "x x x B"}, [](M3TierModel& tier) {
        Hold(tier, {0, 1}, M3ElementBlockerKind::Ice);
        LeadThrough(tier, {0, 1}, {0, 3});
    });
    // The pointer is kept to recognize this very piece later, on either side of the portal.
    const engine::M3Element* freed = At(0, 1);
    session->Tap({0, 0});
    bool isBroken = false;
    for (double waited = 0; waited < 1; waited += 0.01) {
        platform::FrameLoop::RunFor(0.01);
        const std::vector<platform::Object*> handedOut = Match3Pool().HandedOut();
        // Once true it stays true, even after the break effect has gone back to the pool. From
        // that step on, the freed piece must not be seen with a blocker, and the step in which the
        // effect first appears is included.
        isBroken = isBroken || std::ranges::any_of(handedOut, [](const platform::Object* shown) {
                       return platform::Pool::TemplateOf(*shown) == "Ice Break";
                   });
        for (const platform::Object* shown : handedOut) {
            const auto* view = shown->Find<M3ElementView>();
            EXPECT_FALSE(isBroken && view && view->ElemData() == freed && view->BlockerView()) << waited;
        }
    }
    EXPECT_TRUE(isBroken);
    EXPECT_EQ(At(0, 3), freed);
    ExpectACleanEnd();
}

TEST_F(Moves, LeaveAPieceInItsRowWhenItWasSelectedByItsChain) {
    Open({"R B G B"}, [](M3TierModel& tier) { Hold(tier, {0, 1}, M3ElementBlockerKind::Chain); });
    engine::M3Element& held = *At(0, 1);
    const M3BaseView& piece = *visualizer->GetElementView(held)->GetElemView();
    const int order = piece.SortOrder();
    visualizer->TryAnimateSelected(held, true);
    // The chain is hit between selecting and deselecting, with no time passing in between.
    // Deselecting must still bring back the sort order that was read before the selection.
    visualizer->AnimateDamageForElementBlocker(held, M3ElementBlockerKind::Chain, 1, {0, 1}, {});
    visualizer->TryAnimateSelected(held, false);
    EXPECT_EQ(piece.SortOrder(), order);
}

TEST_F(Moves, LetTheCleaningMachineRollOverWhatItSweepsAway) {
    Open({". B B", "G Y R"}, [](M3TierModel& tier) {
        auto& machine = engine::NewPiece<engine::M3RocketElementModel>(tier, 0, 0, engine::M3ElementKind::Rocket);
        machine.Color = engine::M3Color::Marble3;
        machine.rocketId = machine.rocketTaskAmount = 1;
    });
    const auto order = [this](int row, int column) {
        return visualizer->GetElementView(*At(row, column))->GetElemView()->SortOrder();
    };
    // The visualizer is called directly and the orders are compared at once, before a frame has
    // run. The machine must already lie above its neighbours when it starts to move.
    visualizer->ActivateRocket(*At(0, 0), engine::M3Direction::Down, {}, {});
    for (const auto& [row, column] : {std::pair(0, 1), {1, 0}, {1, 1}}) EXPECT_GT(order(0, 0), order(row, column));
}

TEST_F(Moves, CalmDownWhatALightningHasNotDestroyed) {
    // With three lives of ice the R outlast the strike, and they have to: the check below follows
    // the pointers from At without testing them.
    Open({"L G B G", "R R R R"}, [](M3TierModel& tier) {
        for (const int column : {0, 1, 2, 3}) Hold(tier, {1, column}, M3ElementBlockerKind::Ice, 3);
    });
    session->Tap({0, 0});
    session->Wait(2.55);  // the last ones have been struck by then
    for (const int column : {0, 1, 2, 3})
        EXPECT_NEAR(visualizer->GetElementView(*At(1, column))->PushTrans().Scale().x, 1, 1e-6) << column;
}

TEST_F(Moves, GoOnAroundAllThatABoardCanHave) {
    const Rows rows{"R B Y G B O R", "G R Y G O R B", "R Y B R Y G G",
                    "B Y Y R G B R", "G B x Y B O Y", "R G B O Y G B"};
    Open(rows, [](M3TierModel& tier) {
        const auto wall = [](std::vector<engine::M3WallModel>& walls, int row, int column, bool isLying, int lives) {
            engine::M3WallModel& made = walls.emplace_back();
            made.Row = row;
            made.Column = column;
            made.IsHorizontal = isLying;
            made.IsDestroyable = lives > 0;
            made.Lives = lives;
        };
        // The number serves as lives and as place: horizontal walls stand in row 1 at columns 0 to
        // 3, vertical ones in column 5 at rows 0 to 3. The wall with 0 lives is the one that
        // cannot be destroyed.
        for (const int lives : {0, 1, 2, 3}) {
            wall(tier.HorizontalWalls, 1, lives, true, lives);
            wall(tier.VerticalWalls, lives, 5, false, lives);
        }
        for (const auto& [column, level] : {std::pair(0, 1), {2, 2}, {4, 3}}) {
            engine::CellOf(tier, 0, column).HasSpawner = true;
            engine::CellOf(tier, 0, column).SpawnerLevel = level;
        }
        tier.Spawner2Kind = engine::M3SpawnKind::Souvenir;
        tier.Spawner2Count = tier.Spawner2Rate = 1;
        engine::CellOf(tier, 5, 3).HasExit = true;
        LeadThrough(tier, {3, 1}, {4, 6});
        for (const int column : {0, 1}) {
            auto& mist = engine::CellOf(tier, 5, column).DynamicBlocker.emplace();
            mist.Kind = engine::M3CellDynamicBlockerKind::Mist;
            mist.Lives = 1;
        }
        engine::M3TopazModel& plate = engine::CellOf(tier, 2, 2).Topaz.emplace();
        plate.Row = plate.Column = plate.Height = plate.Width = 2;
    });
    Film("squares", 0.2, 0.1);
    session->Tap({2, 5});
    Film("squares", 1.4, 0.2);
    ExpectACleanEnd();
}

TEST_F(Moves, BreakEverythingThatTheLooksKnow) {
    Open(Mixed);
    platform::Object& stage = platform::Object::Make("Endings");
    int number = 0;
    for (const std::string& name : platform::Templates::Names()) {
        if (!name.ends_with(" Break") && !name.ends_with(" Destroy")) continue;
        const auto view = Match3Pool().Spawn<M3DestroyView>(name, &stage);
        ASSERT_TRUE(view) << name;
        // Ten stand in a row, 1.3 apart. Number 12 goes to column 2 of the second row, at x = -6 +
        // 2.6 = -3.4 and y = 3.3 - 1.3 = 2.
        view.GetObject()->SetPosition({-6 + 1.3 * (number % 10), 3.3 - 1.3 * (number / 10)});
        ++number;
        view->SetSortOrder(3000);
        view->Play();
    }
    Film("endings", 0.8, 0.08);
    // The board itself is untouched. What counts here is that every ending goes away on its own,
    // since one left below the stage would be found by Seen.
    ExpectACleanEnd();
}

// The kites that a lightning makes fly off before their icons have been taken away.
TEST_F(Moves, LeaveNoIconsBehindWhenALightningMakesBonuses) {
    Open({"L K B G", "R R R R", "R G R B", "R R B R"});
    session->Tap({0, 0});
    session->Wait(2);
    // Without icons at this point, their absence at the end would prove nothing.
    EXPECT_TRUE(Seen<LightingLine>());
    session->Settle();
    session->Wait(2);
    EXPECT_FALSE(Seen<LightingLine>());
    EXPECT_FALSE(Seen<LightingLineEffect>());
}

// The lightning leaves a gap, so that one of its targets falls.
TEST_F(Moves, KeepTheIconsOfALightningOnTheirPieces) {
    // The board has five R, which is the number of icons expected below. The R at (0,0) stands
    // above the L, so it comes down when the L is gone.
    Open({"R G B Y", "G Y B G", "L K R B", "R R B R"});
    session->Tap({2, 0});
    session->Wait(2.6);
    const std::vector<engine::M3Element*> pieces = session->Engine().board.EnumerateElements();
    int icons = 0;
    for (const platform::Object* shown : Match3Pool().HandedOut()) {
        if (!shown->Find<LightingLine>()) continue;
        ++icons;
        EXPECT_TRUE(std::ranges::any_of(pieces, [&](const engine::M3Element* piece) {
            // The place comes from the visualizer and not from the board, because a falling piece
            // is drawn away from its square. The icon has to keep within 0.2 of it.
            const auto place = visualizer->TryGetVisualPosition(*piece);
            return place && (*place - shown->WorldPosition()).Length() < 0.2 &&
                   piece->color == engine::M3Color::Marble3;
        }));
    }
    EXPECT_EQ(icons, 5);
}

// Swapped with a bomb, a lightning sets off a bomb on every piece that it strikes.
TEST_F(Moves, LeaveNoIconsBehindWhenALightningCarriesABomb) {
    Open({"B G B G", "L E G B", "G R B R", "R B R G"}, {}, {.rule = engine::MatchStrategyType::Swap});
    session->Drag({{1, 0}, {1, 1}});
    session->Wait(2);
    EXPECT_TRUE(Seen<LightingLine>());
    session->Settle();
    session->Wait(2);
    EXPECT_FALSE(Seen<LightingLine>());
}

}  // namespace
}  // namespace board_view
