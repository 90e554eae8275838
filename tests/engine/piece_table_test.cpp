/*
 * One table, Pieces, says what each kind of piece does when it is hit and how it may be moved, and
 * the tests play every row of it. A probe builds a new board with the piece at Place, makes one
 * move or uses one booster, and turns what it finds into text or a number. HitByEverything and
 * WaysOf join the answers of several probes into the strings that the table holds. The last test
 * makes sure that no kind is forgotten.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "board_fixture.h"

// What each kind of piece lets be done to it. Adding a kind means a row here.
namespace engine {
namespace {

using enum M3ElementKind;
using enum M3ElementBlockerKind;

struct Piece {
    M3ElementKind kind;
    // The default lets a row be as short as {{Marble}}.
    int lives = 1;
    // Used only when hold is above 0; see Put.
    M3ElementBlockerKind held = kNone;
    int hold = 0;  // lives of what holds it
};

struct Row {
    Piece piece;
    // Compared as a whole, so the seven entries stand in the order in which HitByEverything asks,
    // with one blank between them.
    const char* left;  // lives after each of the hits, with those of what holds it; - when it has gone
    int points;        // for one hit
    // The words keep the order of WaysOf, and an empty string means that none of them holds.
    const char* ways;  // falls, swaps, freezes beside an ice bomb, is eaten by a bush
};

// Steps are given as row, then column, so this is one row down.
constexpr Position Below{1, 0};
constexpr Position Beside{0, 1};
constexpr Position Across{1, 1};

// These two are made of one main piece and three fillers, and so need cells that the others do
// not.
bool IsLarge(const Piece& piece) { return piece.kind == MatchAroundWhole || piece.kind == BonusMatchAround; }

void AddCell(M3TierModel& tier, Position at) {
    M3CellModel& cell = tier.Cells.emplace_back();
    cell.Row = at.Row;
    cell.Column = at.Column;
}

// A large one covers four cells, a heart has its other half beside it.
void Put(M3TierModel& tier, Position at, const Piece& piece) {
    AddCell(tier, at);
    // Gives the record type that belongs to the kind, as some kinds have members of their own.
    M3AnyElementModel any = MakeElementModel(piece.kind);
    // Visited with every record type there is. Lines and Fillers exist in some of them only, so
    // they are asked for at compile time; a plain if would not compile for the others.
    const auto fill = [&](auto& record) {
        record.Row = at.Row;
        record.Column = at.Column;
        record.Kind = piece.kind;
        record.Lives = piece.lives;
        if (piece.hold > 0) record.Blocker = {{M3BlockerKind::kElement, piece.hold}, piece.held};
        if (piece.kind == Marble || piece.kind == Lightning || piece.kind == IceBomb) record.Color = M3Color::Marble5;
        // Far more moves than a probe makes, so the bomb does not go off by itself. Freezes sets
        // it lower where it should.
        if (piece.kind == IceBomb) record.TimerValue = 9;
        if (piece.kind == Rocket) record.rocketTaskAmount = 9;
        if (piece.kind == Rocket) record.direction = M3Direction::Up;
        // The path of a heart is written in places on the board, while Fillers are steps from the
        // main piece.
        if constexpr (requires { record.Lines; }) record.Lines = {{at.Row, at.Column}, {at.Row, at.Column + 1}};
        if constexpr (requires { record.Fillers; }) record.Fillers = {Beside, Below, Across};
    };
    std::visit(fill, any);
    tier.Elements.push_back(any);
    // The other half gets a cell but no record, as the board makes it from the path.
    if (piece.kind == Heart) AddCell(tier, at + Beside);
    if (!IsLarge(piece)) return;
    for (const Position step : {Beside, Below, Across}) {
        AddCell(tier, at + step);
        M3ElementModel filler;
        filler.Row = at.Row + step.Row;
        filler.Column = at.Column + step.Column;
        // The fillers are pieces of their own in the tier, each with the filler kind that fits the
        // main piece.
        filler.Kind = piece.kind == MatchAroundWhole ? MatchAroundWholeFiller : BonusMatchAroundFiller;
        filler.Lives = 1;
        tier.Elements.emplace_back(filler);
    }
}

// Third column of the top row, because the drawn neighbours take up the first two.
constexpr Position Place{0, 2};

std::string LeftOf(const TestBoard& board, const Piece& piece) {
    const M3Element* now = board.At(Place.Row, Place.Column);
    if (!now) return "-";
    // A piece that has turned into another kind is told by name, so it cannot pass for a number of
    // lives.
    if (now->kind != piece.kind) return NameOf(now->kind);
    // Lives of the piece and its holder are added: a marble in a chain starts at 1 + 1, and 1 is
    // left once the chain has gone.
    return std::to_string(now->lives + (now->blocker ? now->blocker->lives : 0));
}

std::string AfterAMove(const Piece& piece, const char* neighbours) {
    // The row is drawn first and the piece put to the right of it, so column 1 is its neighbour.
    // The tap on column 0 starts whatever the drawing holds.
    TestBoard board({neighbours}, [&](M3TierModel& tier) { Put(tier, Place, piece); });
    board.Tap(0, 0);
    return LeftOf(board, piece);
}

std::string AfterABooster(const Piece& piece, M3BoosterKind booster) {
    TestBoard board({"x x x x x O O"}, [&](M3TierModel& tier) { Put(tier, Place, piece); },
                    {.boosters = {{booster, 1}}});
    board.Session().UseBooster(booster, Place);
    // The effects of a booster take time, so the board has to come to rest before the piece is
    // looked at.
    board.Settle();
    return LeftOf(board, piece);
}

bool Falls(const Piece& piece) {
    TestBoard board({"x x x x x O O"}, [&](M3TierModel& tier) {
        Put(tier, Place, piece);
        // Leaves room below, two columns wide for the large ones. A large piece covers row 1
        // itself, so that row is opened for the others only.
        for (const Position step : {Below * 2, Below * 2 + Beside}) Put(tier, Place + step, {NoPlace});
        if (!IsLarge(piece)) Put(tier, Place + Below, {NoPlace});
    });
    // The move is made at the far end of the row and does not hit the piece. If Place is empty
    // afterwards, the piece has fallen.
    board.Tap(0, 5);
    return !board.At(Place.Row, Place.Column);
}

bool GivesWayToASwap(const Piece& piece) {
    // Dragging the R from (1, 2) down to the piece would complete R R R in the bottom row, so the
    // swap fails only if the piece will not change places.
    TestBoard board({"P G x x x E", "Y O R", "R R x"},
                    [&](M3TierModel& tier) {
                        Put(tier, {2, 2}, piece);
                    },
                    {.rule = MatchStrategyType::Swap});
    board.Drag({{1, 2}, {2, 2}});
    // A swap that is carried out costs a move, and 9 is what is left after one.
    return board.Session().Show()["moves"] == 9;
}

bool Freezes(const Piece& piece) {
    TestBoard board({"x x x x x O O"}, [&](M3TierModel& tier) {
        Put(tier, Place, piece);
        // Put after the piece, so that the bomb is the last element and back() finds it. A timer
        // of 1 makes it go off after the next move.
        Put(tier, Place - Beside, {IceBomb});
        std::get<M3ElementModel>(tier.Elements.back()).TimerValue = 1;
    });
    board.Tap(0, 5);
    const M3Element* now = board.At(Place.Row, Place.Column);
    // Ice from a bomb has 3 lives. The holders in the table start with 1 or 2, so 3 cannot be one
    // that was there before.
    return now && now->blocker && now->blocker->lives == 3;
}

bool IsEaten(const Piece& piece) {
    TestBoard board({"x U x x x O O"}, [&](M3TierModel& tier) { Put(tier, Place, piece); });
    // A move that does not touch the bush at column 1 lets it grow into the cell beside it.
    board.Tap(0, 5);
    // A bush at Place would look as if it had been eaten, so it is ruled out first.
    return piece.kind != Bush && board.At(Place.Row, Place.Column)->kind == Bush;
}

// What is left of a piece after each hit, each time on a new board.
std::string HitByEverything(const Piece& piece) {
    std::string left;
    // Each drawing holds what strikes the piece, and a new board for each keeps one hit from
    // weakening the piece for the next.
    for (const char* neighbours : {"R R", "E x", "K x", "S x", "L L"}) left += AfterAMove(piece, neighbours) + ' ';
    return left + AfterABooster(piece, M3BoosterKind::Shovel) + ' ' + AfterABooster(piece, M3BoosterKind::Cross);
}

std::string WaysOf(const Piece& piece) {
    std::string ways;
    if (Falls(piece)) ways += " falls";
    if (GivesWayToASwap(piece)) ways += " swaps";
    if (Freezes(piece)) ways += " freezes";
    if (IsEaten(piece)) ways += " eaten";
    // Cuts off the leading blank. An empty string has to be returned as it is, because substr(1)
    // would throw on it.
    return ways.empty() ? ways : ways.substr(1);
}

int PointsOfAHit(const Piece& piece) {
    // The bomb scores by itself and is taken off: a marble brings the score to 560 and counts as
    // 60.
    constexpr int PointsOfTheBomb = 500;
    TestBoard board({"E x"}, [&](M3TierModel& tier) { Put(tier, Place, piece); });
    board.Tap(0, 0);
    return board.Session().Show()["score"].get<int>() - PointsOfTheBomb;
}

// A piece is hit by a match beside it, a bomb, a kite, a spring, two lightnings, the shovel and the cross.
const Row Pieces[] = {
    {{Marble}, "1 - - - - - -", 60, "falls swaps freezes eaten"},
    {{Marble, 1, Chain, 1}, "2 1 1 1 1 - 1", 60, ""},
    {{Marble, 1, Vine, 1}, "2 1 1 1 1 - 1", 60, ""},
    {{Marble, 1, Ice, 2}, "2 2 2 2 2 - 2", 60, "falls"},
    {{Souvenir}, "1 1 1 1 1 1 1", 0, "falls swaps freezes"},
    {{Souvenir, 1, Ice, 2}, "2 2 2 2 3 1 2", 60, "falls"},
    {{IceBomb}, "1 - 1 - - - -", 20, "falls freezes eaten"},
    {{Trash, 3}, "2 2 2 2 2 - 2", 60, "falls swaps freezes eaten"},
    {{Box, 3}, "2 2 2 2 2 - 2", 60, "falls"},
    {{Granite, 3}, "3 2 2 2 3 - 3", 60, "falls"},
    {{Ground, 3}, "2 2 2 2 2 - 2", 60, ""},
    {{Bush, 3}, "2 2 2 2 2 - 2", 60, ""},
    {{ImmortalBush}, "1 1 1 1 1 1 1", 0, ""},
    {{Fireworks, 3}, "2 2 3 2 2 - 2", 60, "falls"},
    {{IceCube, 5}, "4 4 4 4 4 - 4", 60, "falls"},
    {{GoldGround, 3}, "2 2 2 2 2 - 2", 60, ""},
    {{HoneyPot, 3}, "2 2 2 2 2 - 2", 1060, "falls"},
    {{Heart}, "- - - - - 1 -", 0, ""},
    {{Cupcake}, "- - - - - - -", 60, ""},
    {{BoxWithBolts}, "1 1 1 1 1 1 1", 0, ""},
    {{Mold}, "1 1 1 1 1 1 1", 0, ""},
    {{EvoBomb2}, "1 - 1 - - - -", 250, "falls swaps freezes eaten"},
    {{EvoBomb3}, "1 - 1 - - - -", 500, "falls swaps freezes eaten"},
    {{EvoBomb4}, "1 - 1 - - - -", 750, "falls swaps freezes eaten"},
    {{Spring}, "1 - 1 - - - -", 500, "falls swaps freezes eaten"},
    {{Spring, 1, Ice, 2}, "2 2 2 2 2 - 2", 60, "falls"},
    {{Kite}, "1 - 1 - - - -", 500, "falls swaps freezes eaten"},
    {{Lightning}, "1 1 1 1 1 1 1", 0, "falls swaps freezes eaten"},
    {{Lightning, 1, Ice, 2}, "2 2 2 2 3 1 2", 60, "falls"},
    {{MatchRound, 2}, "1 1 1 1 1 - 1", 0, ""},
    {{MatchAroundWhole, 6}, "5 4 5 4 2 5 3", 0, "freezes"},
    {{RollWallpaper}, "- - - - - - -", 0, "falls"},
    {{Clue, 2}, "1 1 2 1 1 - 1", 0, "falls"},
    {{ClueBlocker, 3}, "2 2 3 2 2 2 2", 0, "falls"},
    {{Pinata, 3}, "3 2 2 2 2 - 2", 0, "falls"},
    {{Shell, 2}, "1 1 1 1 1 - 1", 60, "falls"},
    {{KeysBunch, 3}, "2 2 2 2 2 2 2", 60, "falls"},
    {{Rocket}, "1 1 1 1 1 1 1", 0, ""},
    {{Jar, 2}, "1 1 1 1 1 1 1", 60, "falls"},
    {{BonusMatchAround, 6}, "6 5 5 5 5 5 3", 0, "freezes"},
    {{Cake, 4}, "3 3 3 3 3 - 3", 60, "falls"},
    {{JewelryBox}, "- - - - - - -", 60, "falls"},
    {{JewelryBox, 2}, "1 1 1 1 1 2 2", 0, "falls"},
    {{JewelryBox, 2, Ice, 2}, "3 3 3 3 3 2 3", 60, "falls"},
};

TEST(PieceTable, SaysWhatHurtsAPiece) {
    // Rows of one kind share its name in the message; the strings printed with it tell them apart.
    for (const Row& row : Pieces) EXPECT_EQ(HitByEverything(row.piece), row.left) << NameOf(row.piece.kind);
}

TEST(PieceTable, SaysWhatMovesAPiece) {
    for (const Row& row : Pieces) EXPECT_EQ(WaysOf(row.piece), row.ways) << NameOf(row.piece.kind);
}

TEST(PieceTable, SaysWhatAHitIsWorth) {
    for (const Row& row : Pieces) EXPECT_EQ(PointsOfAHit(row.piece), row.points) << NameOf(row.piece.kind);
}

TEST(PieceTable, HasEveryPiece) {
    // Kinds that need no row, among them the fillers and the second half of a heart, which Put or
    // the board adds along with a main piece.
    const std::set without{None,    NoPlace, HoneyKite,    HeartPair, EvoBombRandom, MatchAroundWholeFiller,
                           TetrisS, TetrisT, TetrisSquare, TetrisG,   TetrisLine,    BonusMatchAroundFiller};
    // Goes through the enum itself, so a new kind fails here until it is dealt with. The two
    // answers must differ: a kind in neither place fails, and so does one in both.
    for (const auto& [kind, name] : platform::EnumMembers<M3ElementKind>)
        EXPECT_NE(without.contains(kind),
                  std::ranges::any_of(Pieces, [&](const Row& row) { return row.piece.kind == kind; }))
            << name;
}

}  // namespace
}  // namespace engine
