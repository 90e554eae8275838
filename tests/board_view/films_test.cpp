/*
 * Plays typical moves and hands them to Film, which takes a name, a length and a step in seconds.
 * Nothing is compared here: the result is for the eye, and the fixture skips the tests unless a
 * variable of the environment is set. Most of them go through Move, which taps a square, or
 * Strike, which uses a booster; the rest set up their boards themselves.
 */
#include "board_view/match3_pool.h"
#include "shown_board.h"

// Moves to look at, picture by picture: BOARD_PICTURES=folder board_view_tests --gtest_filter='Films.*'
namespace board_view {
namespace {

using engine::M3BoosterKind;
using engine::M3CellBlockerKind;
using engine::M3TierModel;
using engine::Rows;

class Films : public ShownBoard {
protected:
    void SetUp() override {
        // It matters just that the variable is set, not what it holds. GTEST_SKIP leaves SetUp
        // here, and the body of the test isn't run.
        if (!std::getenv("BOARD_PICTURES")) GTEST_SKIP() << "nobody looks";
        halfHeight = 4;
    }
    void Move(const std::string& name, const Rows& rows, engine::Position tap, double seconds, double step = 0.1) {
        Open(rows, engine::FillFromAbove);
        session->Tap(tap);
        Film(name, seconds, step);
    }
    // The level starts with one booster of the wanted kind, so there is one to use. Square {2, 2}
    // holds X2 and {1, 1} a plain R, which lets the same booster be filmed on two targets.
    void Strike(const std::string& name, M3BoosterKind booster, engine::Position at, double seconds) {
        Open({"R B Y G B", "G R Y G O", "R Y X2 G Y", "B Y Y R G", "G B R Y B"}, engine::FillFromAbove,
             {.boosters = {{booster, 1}}});
        session->UseBooster(booster, at);
        Film(name, seconds, 0.1);
    }
    // Unlike the rows of pieces, these have one character for a square and no blanks: '.' leaves
    // the square alone and a digit gives the lives.
    static void Cover(M3TierModel& tier, M3CellBlockerKind kind, const Rows& lives) {
        for (std::size_t row = 0; row < lives.size(); ++row)
            for (std::size_t column = 0; column < lives[row].size(); ++column) {
                if (lives[row][column] == '.') continue;
                auto& cover =
                    engine::CellOf(tier, static_cast<int>(row), static_cast<int>(column)).Blocker.emplace();
                cover.Kind = kind;
                // Turns the digit into its number: '2' - '0' is 2.
                cover.Lives = lives[row][column] - '0';
            }
    }
};

// Four R hang together in the upper left corner, so a tap on {0, 0} takes them all.
const Rows Mixed{"R B Y G B", "R R Y G O", "R Y B G Y", "B Y Y R G", "G B R Y B"};

TEST_F(Films, OfAMatch) { Move("match", Mixed, {0, 0}, 1.2); }
// Six R hang together here, against four in Mixed.
TEST_F(Films, OfABonusThatGrows) { Move("merge", {"R R R G B", "R R Y G O", "R Y B G Y", "B Y Y R G", "G B R Y B"}, {1, 0}, 1.6); }
TEST_F(Films, OfABomb) { Move("bomb", {"R B Y G B", "G R Y G O", "R Y E G Y", "B Y Y R G", "G B R Y B"}, {2, 2}, 1.2); }
TEST_F(Films, OfASpring) { Move("spring", {"R B Y G B", "G R Y G O", "R Y S G Y", "B Y Y R G", "G B R Y B"}, {2, 2}, 1.2); }
TEST_F(Films, OfAKite) { Move("kite", {"R B Y G B", "G R Y G O", "R Y K X Y", "B Y Y R G", "G B R Y B"}, {2, 2}, 2); }
TEST_F(Films, OfALightning) { Move("lightning", {"R B Y G B", "G R Y G O", "R Y L G Y", "B Y Y R G", "G B R Y B"}, {2, 2}, 2.4); }
TEST_F(Films, OfTwoBonuses) { Move("combo", {"R B Y G B", "G R Y G O", "R Y E S Y", "B Y Y R G", "G B R Y B"}, {2, 2}, 2.4); }
TEST_F(Films, OfTheHammer) { Strike("hammer", M3BoosterKind::Shovel, {2, 2}, 1.2); }
TEST_F(Films, OfTheShovel) { Strike("shovel", M3BoosterKind::Shovel, {1, 1}, 1.2); }
TEST_F(Films, OfTheCross) { Strike("cross", M3BoosterKind::Cross, {2, 2}, 2); }

TEST_F(Films, OfCovers) {
    for (const auto& [kind, name] : {std::pair(M3CellBlockerKind::Snow, "snow"), {M3CellBlockerKind::Slime, "slime"},
                                     {M3CellBlockerKind::Honey, "honey"}}) {
        // Row 0 stays free, so the tapped square is bare and the covers lie under or beside its
        // group. Honey gets one life everywhere, the other two up to 2.
        const Rows lives = kind == M3CellBlockerKind::Honey ? Rows{".....", "11...", "111..", ".1..1", "..1.1"}
                                                            : Rows{".....", "11...", "221..", ".1..2", "..1.1"};
        Open(Mixed, [&](M3TierModel& tier) {
            // This function is passed in place of FillFromAbove, so it has to call it itself for
            // new pieces to come.
            engine::FillFromAbove(tier);
            Cover(tier, kind, lives);
        });
        Film(name, 0.1, 0.1);
        session->Tap({0, 0});
        Film(name, 0.6, 0.2);
    }
}

TEST_F(Films, OfTheOtherLook) {
    // Set before Move opens the board, and put back afterwards because it would otherwise stay for
    // the next film.
    SetLook('A');
    Move("sheets", {"R R Y G B", "R R Y G O", "R Y x X3 Y", "B Y E R G", "N2 B #2 Y B"}, {3, 2}, 1.2);
    SetLook('B');
}

TEST_F(Films, OfSquares) {
    Open({"R B Y G B O R", "G R Y G O R B", "R Y B R Y G G", "B Y Y R G B R", "G B R Y B O Y", "R G B O Y G B"}, [](M3TierModel& tier) {
        const auto wall = [](std::vector<engine::M3WallModel>& walls, int row, int column, bool lying, int lives) {
            engine::M3WallModel& made = walls.emplace_back();
            made.Row = row, made.Column = column, made.IsHorizontal = lying;
            // Lives of 0 make a wall that can't be destroyed. The loop below thus shows that kind
            // and those with 1, 2 and 3 lives, lying along row 1 and standing along column 5.
            made.IsDestroyable = lives > 0, made.Lives = lives;
        };
        for (const int lives : {0, 1, 2, 3}) {
            wall(tier.HorizontalWalls, 1, lives, true, lives);
            wall(tier.VerticalWalls, lives, 5, false, lives);
        }
        for (const auto& [column, kind] : {std::pair(0, 1), {2, 2}, {4, 3}}) {
            engine::CellOf(tier, 0, column).HasSpawner = true;
            engine::CellOf(tier, 0, column).SpawnerLevel = kind;
        }
        tier.Spawner2Kind = engine::M3SpawnKind::Souvenir;
        tier.Spawner2Count = tier.Spawner2Rate = 1;
        engine::CellOf(tier, 5, 3).HasExit = true;
        engine::M3PortalModel& portal = tier.Portals.emplace_back();
        portal.Row = 3, portal.Column = 1, portal.TargetRow = 4, portal.TargetColumn = 6;
        // The two assignments are one statement joined by a comma, which runs them from left to
        // right: the blocker must exist before its lives are set.
        for (const auto& [column, lives] : {std::pair(0, 1), {1, 1}})
            engine::CellOf(tier, 5, column).DynamicBlocker.emplace().Kind = engine::M3CellDynamicBlockerKind::Mist,
            engine::CellOf(tier, 5, column).DynamicBlocker->Lives = lives;
        engine::M3TopazModel& plate = engine::CellOf(tier, 2, 2).Topaz.emplace();
        plate.Row = plate.Column = 2;
        plate.Height = plate.Width = 2;
        // Leaves a hole at {4, 2}. It comes last, when the reference plate, which points into a
        // cell, is no longer needed.
        std::erase_if(tier.Cells, [](const engine::M3CellModel& cell) { return cell.Row == 4 && cell.Column == 2; });
    });
    Film("squares", 0.4, 0.2);
}

TEST_F(Films, OfEverythingThatBreaks) {
    Open(Mixed);
    platform::Object& stage = platform::Object::Make("Endings");
    int number = 0;
    for (const std::string& name : platform::Templates::Names()) {
        if (!name.ends_with(" Break")) continue;
        const auto view = Match3Pool().Spawn<M3DestroyView>(name, &stage);
        // Eight to a row: number 9 has column 1 and row 1, so it stands at x -3.9 and y 1.4. The
        // division in brackets is meant to drop the rest.
        view.GetObject()->SetPosition({-5.5 + 1.6 * (number % 8), 3 - 1.6 * (number / 8)});
        ++number;
        view->SetSortOrder(3000);
        view->Play();
    }
    Film("endings", 0.8, 0.08);
}

}  // namespace
}  // namespace board_view
