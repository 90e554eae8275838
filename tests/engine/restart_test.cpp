/*
 * Plays each board of a table once on a fresh TestBoard and again after Restart, and compares the
 * two records, which must be equal. Play makes such a record: it seeds the random generators, then
 * stores the shown state and the host calls after the start and after each move. Restart is tried
 * after a finished game and also in the middle of a move. The small helpers change a level before
 * it is opened, and a last test looks at the coins of a win.
 */
#include <gtest/gtest.h>

#include "board_fixture.h"
#include "platform/random.h"

// A game leaves nothing behind: what is played after it goes as on a fresh board.
namespace engine {
namespace {

using enum M3ElementKind;
using Way = std::vector<Position>;

// One row of the table. Positions in moves are row and column in rows, and later moves are made on
// the board that the earlier ones have left. No way may be empty, since the test names a failure
// by its first position. A way of one position is a tap; chains and swaps need longer ones.
struct Game {
    const char* what;
    Rows rows;
    std::vector<Way> moves;
    TestBoard::Change change = {};
    boardlab::LabOptions options = {};
};

// Returns the new piece so that a caller can set more on it, such as the timer of an IceBomb.
M3ElementModel& Make(M3TierModel& tier, Position at, M3ElementKind kind, int lives = 1) {
    return NewPiece<M3ElementModel>(tier, at.Row, at.Column, kind, lives);
}

// The blocker belongs to the piece, not to its cell, so a piece must already stand there.
void Hold(M3TierModel& tier, Position at, M3ElementBlockerKind kind, int lives = 1) {
    PieceOf(tier, at.Row, at.Column).Blocker = {{M3BlockerKind::kElement, lives}, kind};
}

void Cover(M3TierModel& tier, Position at, M3CellBlockerKind kind, int lives = 1) {
    CellOf(tier, at.Row, at.Column).Blocker = {{M3BlockerKind::kCell, lives}, kind};
}

// Uses the second task and leaves the first to AskForReds, so one level can have both. Marble2Goal
// holds the count whatever the kind of task.
void Ask(M3TierModel& tier, M3TaskKind kind, int count) {
    tier.Task2Kind = kind;
    tier.Marble2Goal = count;
}

void AskForReds(M3TierModel& tier, int count) {
    tier.Marble1Color = M3Color::Marble3;
    tier.Marble1Goal = count;
}

// The number of the cloud stands where Hold and Cover put the lives.
void CoverWithMist(M3TierModel& tier, Position at, int cloud) {
    CellOf(tier, at.Row, at.Column).DynamicBlocker = {{M3BlockerKind::CellDynamic, cloud},
                                                      M3CellDynamicBlockerKind::Mist};
}

// Carries four pieces round.
void AddABelt(M3TierModel& tier, Position corner) {
    using enum M3Direction;
    // The four cells form a ring that runs clockwise. Each one names the way it moves and the side
    // from which pieces come in: the top left cell moves Right and takes its pieces from Down,
    // where the last cell sends them Up. Both sides go into Connections, so a change to one step
    // needs a matching change to its neighbours.
    for (const auto& [step, direction, from] :
         {std::tuple{Position{0, 0}, Right, Down}, std::tuple{Position{0, 1}, Down, Left},
          std::tuple{Position{1, 1}, Left, Up}, std::tuple{Position{1, 0}, Up, Right}}) {
        M3ConveyorModel& belt = tier.Conveyors.emplace_back();
        belt.Row = corner.Row + step.Row;
        belt.Column = corner.Column + step.Column;
        belt.Direction = direction;
        belt.Connections.Directions = {direction, from};
    }
}

// Each board has something that lasts from one move to the next, such as a timer, a belt, a
// half-charged rocket or a covered cell, because that is what a restart could leave behind. To
// cover a new feature, add a board with moves that bring it into play.
const Game Games[] = {
    {"vines",
     {"E B x K Y P x R R x G G"},
     {{{0, 7}}, {{0, 0}}, {{0, 10}}},
     [](M3TierModel& tier) {
         Hold(tier, {0, 1}, M3ElementBlockerKind::Vine);
         Hold(tier, {0, 4}, M3ElementBlockerKind::Vine);
         Ask(tier, M3TaskKind::Vine, 2);
     }},
    {"bushes",
     {"R R U x G G", "x x x x x x", "P P x U B x"},
     {{{0, 4}}, {{0, 0}}, {{2, 0}}},
     [](M3TierModel& tier) { Ask(tier, M3TaskKind::Bush, 2); }},
    {"what changes with every move",
     {"R R X2 P P x G G x O O", "x x x x x x x x x x x", "B B x X2 x S x U B B B"},
     {{{0, 9}}, {{0, 0}}, {{0, 6}}, {{0, 3}}},
     [](M3TierModel& tier) {
         Make(tier, {0, 2}, Shell, 2);
         Make(tier, {2, 3}, JewelryBox, 2);
         // The timer of three is shorter than the four moves of this game.
         Make(tier, {2, 1}, IceBomb).TimerValue = 3;
         Make(tier, {2, 7}, ImmortalBush);
     }},
    {"belts",
     {"B G x R R x P P", "Y O x x x x O O"},
     {{{0, 3}}, {{0, 6}}},
     [](M3TierModel& tier) {
         AddABelt(tier, {0, 0});
     }},
    {"mist",
     {"R R x P P x G G", "x x x x x x x x", "Y O B Y O x B x"},
     {{{0, 0}}, {{0, 3}}, {{0, 6}}},
     [](M3TierModel& tier) {
         for (const int column : {0, 1}) CoverWithMist(tier, {2, column}, 0);
         CoverWithMist(tier, {2, 4}, 1);
         // Nine is more than the two R on the board, so the goal stays open while the moves are
         // played.
         AskForReds(tier, 9);
     }},
    {"hearts",
     {"x x x B O x G G", "X B . R R x P P"},
     {{{0, 6}}, {{1, 3}}, {{1, 6}}},
     [](M3TierModel& tier) {
         // The elements are variants of several piece types, so the one at row 1, column 2 has to
         // be looked for by visiting each. It goes because the line of the heart below ends in
         // that cell.
         std::erase_if(tier.Elements, [](const auto& any) {
             return std::visit([](const auto& piece) { return piece.Row == 1 && piece.Column == 2; }, any);
         });
         NewPiece<M3HeartsElementModel>(tier, 1, 0, Heart).Lines = {{1, 0}, {1, 1}, {1, 2}};
     }},
    {"rockets",
     {"B x x x x x x", "N x x x x x x", ". x x x x x x", "R R x R R x P P"},
     {{{3, 0}}, {{3, 3}}, {{3, 6}}},
     [](M3TierModel& tier) {
         auto& rocket = NewPiece<M3RocketElementModel>(tier, 2, 0, Rocket);
         rocket.Color = M3Color::Marble3;
         rocket.direction = M3Direction::Up;
         // A pair brings two of the three marbles, so the rocket stays partly charged after the
         // first move and can fly only after the second.
         rocket.rocketTaskAmount = 3;
         Ask(tier, M3TaskKind::Rocket, 1);
     }},
    {"molds",
     {"R R . P P x R R"},
     {{{0, 0}}, {{0, 3}}, {{0, 6}}},
     [](M3TierModel& tier) {
         auto& mold = NewPiece<M3MoldElementModel>(tier, 0, 2, Mold);
         mold.MoldKind = M3MoldKind::RedBird;
         mold.Count = 4;
         mold.IsCounter = true;
         Ask(tier, M3TaskKind::Mold, 1);
     }},
    {"topazes and slime",
     {"R R x P P x G G"},
     {{{0, 0}}, {{0, 3}}, {{0, 6}}},
     [](M3TierModel& tier) {
         for (const int column : {0, 1}) Cover(tier, {0, column}, M3CellBlockerKind::Slime);
         // The plate starts at the first cell and is two columns wide, so it lies under the same
         // two cells that the slime covers.
         M3TopazModel& plate = CellOf(tier, 0, 0).Topaz.emplace();
         plate.Width = 2;
         plate.Height = 1;
     }},
    {"honey",
     {"K B P x R R", "G G x O O x"},
     {{{0, 0}}, {{1, 0}}, {{0, 4}}},
     [](M3TierModel& tier) {
         Cover(tier, {0, 0}, M3CellBlockerKind::Honey);
     }},
    {"pieces of several cells",
     {"R R X X G G x O O", "B B X X P P x Y Y", "R R . . P P x x x"},
     {{{0, 0}}, {{0, 4}}, {{1, 0}}, {{1, 4}}, {{2, 0}}, {{2, 4}}},
     [](M3TierModel& tier) {
         for (const Position at : {Position{0, 2}, {0, 3}, {1, 2}, {1, 3}}) Make(tier, at, MatchRound);
         // The two halves point at each other, the left one to the Right and the right one to the
         // Left.
         NewPiece<M3CupcakeElementModel>(tier, 2, 2, Cupcake).Connections.Directions = {M3Direction::Right};
         NewPiece<M3CupcakeElementModel>(tier, 2, 3, Cupcake).Connections.Directions = {M3Direction::Left};
     }},
    {"pieces that send something out",
     {"R R X P P x G G x O O", "x x x x x x x x x x x", "B X B X B X B x x x x"},
     {{{0, 0}}, {{0, 6}}, {{0, 9}}},
     [](M3TierModel& tier) {
         Make(tier, {0, 2}, Fireworks, 2);
         Make(tier, {2, 1}, KeysBunch, 2);
         Make(tier, {2, 3}, RollWallpaper);
         Make(tier, {2, 5}, HoneyPot, 2);
     }},
    {"a programme of new pieces",
     {"R R x P P", "B B x G G"},
     {{{0, 0}}, {{1, 0}}, {{0, 3}}},
     [](M3TierModel& tier) {
         FillFromAbove(tier);
         // Has to come after FillFromAbove, because it reads HasSpawner. Level 1 goes with the
         // Spawner1 fields below.
         for (M3CellModel& cell : tier.Cells) cell.SpawnerLevel = cell.HasSpawner ? 1 : 0;
         tier.Spawner1Kind = M3SpawnKind::Box2;
         tier.Spawner1Count = 3;
         tier.Spawner1Rate = 1;
     }},
    {"souvenirs after a lightning with a bonus",
     {"L S x R x B x x P P", "Y G x R x B x x O O"},
     {{{0, 0}}, {{0, 5}}, {{0, 8}}},
     [](M3TierModel& tier) {
         Make(tier, {0, 5}, Souvenir);
         // The exit is in the cell right below the souvenir.
         CellOf(tier, 1, 5).HasExit = true;
         AddABelt(tier, {0, 8});
         AskForReds(tier, 9);
     }},
    {"a win",
     {"R R B B", "P P G G", "O O Y Y"},
     {{{0, 0}}},
     [](M3TierModel& tier) {
         // The first pair is exactly the two that are asked for, so the only move wins.
         AskForReds(tier, 2);
         FillFromAbove(tier);
     }},
    {"a loss", {"R R B B"}, {{{0, 0}}, {{0, 2}}}, [](M3TierModel& tier) { tier.TurnLimit = 2; }},
    {"chains",
     {"R R R R R R x O O O", "R R R R x K"},
     {{{0, 0}, {0, 1}, {0, 2}, {0, 3}, {0, 4}}, {{1, 5}}, {{1, 0}, {1, 1}, {1, 2}, {1, 3}}},
     [](M3TierModel& tier) { tier.TetrisLine = {.Count = 2, .Color = M3Color::Random}; },
     {.rule = MatchStrategyType::Line}},
    {"swaps", {"Y G R Y E", "R R B P P"}, {{{0, 0}, {0, 1}}, {{0, 2}, {1, 2}}}, {}, {.rule = MatchStrategyType::Swap}},
};

// What is shown of the board after the start and after each move.
nlohmann::json Play(TestBoard& board, const Game& game) {
    // Seeded here, after the board has been built or restarted, so that both runs draw the same
    // numbers from the first move on. The engine has a generator of its own, which needs its own
    // seed.
    platform::Random::Seed(7);
    board.Engine().random.SetSeed(7);
    auto& calls = board.Session().Host().record.calls;
    nlohmann::json shown;
    const auto show = [&] {
        nlohmann::json state = board.Session().Show();
        // These fields take no part in the comparison, so a difference in them does not fail the
        // test.
        for (const char* past : {"states", "events", "errors", "time", "coins"}) state.erase(past);
        for (const char* hint : {"AddTutorialTween", "ShowFiveMovesTooltip", "RemoveTutorialTweenForKey"})
            std::erase(calls, hint);  // comes three times in a run of the game
        state["calls"] = calls;
        // Emptied after each record, so that a record holds only the calls made since the one
        // before.
        calls.clear();
        shown.push_back(std::move(state));
    };
    // Drops the calls made while the board was built or restarted; the two ways to a new game need
    // not make the same ones.
    calls.clear();
    show();
    for (const Way& way : game.moves) {
        board.Drag(way);
        show();
    }
    return shown;
}

TEST(Restart, LeavesNothingOfTheGameBefore) {
    for (const Game& game : Games) {
        SCOPED_TRACE(game.what);
        const M3LevelModel level = TestBoard::Level(TestBoard::Tier(game.rows, game.change));
        TestBoard board(level, game.options);
        const nlohmann::json fresh = Play(board, game);
        const auto playAgain = [&] {
            board.Session().Restart();
            // The difference is a JSON patch: an empty array means equal, and otherwise a failed
            // test prints the places that differ.
            return nlohmann::json::diff(fresh, Play(board, game));
        };
        EXPECT_EQ(playAgain(), nlohmann::json::array());
        for (const Way& way : game.moves) {
            for (const double moment : {0.4, 1.3, 2.7}) {
                // Opens the level anew, so that each way is tried as a first move and not on what
                // the interrupted game before has left. The session is then given only a short
                // time, and Restart comes at three different stages of the move. A game of three
                // moves is restarted nine times like this.
                board.Session().Open(level);
                board.Session().Drag(way);
                board.Session().Wait(moment);
                EXPECT_EQ(playAgain(), nlohmann::json::array()) << moment << " s after a move at " << way[0].ToString();
            }
        }
    }
}

TEST(Restart, KeepsNoCoinsOfAWinThatStillPlaysOut) {
    TestBoard board({"R R B B", "P P G G", "O O Y Y"}, [](M3TierModel& tier) {
        AskForReds(tier, 2);
        FillFromAbove(tier);
    });
    board.Session().Tap({0, 0});
    board.Session().Wait(1);
    // Makes sure that the win has already brought coins; without them the check after Restart
    // would prove nothing.
    ASSERT_GT(board.Session().Host().manager.cachedCoins, 0);
    board.Session().Restart();
    EXPECT_EQ(board.Session().Host().manager.cachedCoins, 0);
    EXPECT_FALSE(board.IsWon());
}

}  // namespace
}  // namespace engine
