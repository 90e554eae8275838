/*
 * Lets tests write a board as rows of short words and read it back in the same form. Tier turns
 * the words into cells and pieces, Level puts tiers into a level, and the constructor opens that
 * in a lab session; moves are played through the session until the board is at rest, and Now
 * spells the result. The counters and goals are taken from what the session shows, and the free
 * functions at the end adjust a tier before it is opened.
 */
#include "board_fixture.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>

#include "platform/frame_loop.h"

namespace engine {
namespace {

// Serves both directions, from letter to piece and back. A colour of None means that the kind is
// written with this letter whatever its colour.
struct Letter {
    char letter;
    M3ElementKind kind;
    M3Color color = M3Color::None;
};

constexpr Letter Letters[] = {
    {'R', M3ElementKind::Marble, M3Color::Marble3},
    {'B', M3ElementKind::Marble, M3Color::Marble4},
    {'P', M3ElementKind::Marble, M3Color::Marble5},
    {'Y', M3ElementKind::Marble, M3Color::Marble7},
    {'G', M3ElementKind::Marble, M3Color::Marble9},
    {'O', M3ElementKind::Marble, M3Color::Marble10},
    {'?', M3ElementKind::Marble, M3Color::Random},
    {'X', M3ElementKind::Box},
    {'#', M3ElementKind::Ground},
    {'N', M3ElementKind::Granite},
    {'U', M3ElementKind::Bush},
    {'K', M3ElementKind::Kite},
    {'E', M3ElementKind::EvoBomb3},
    {'L', M3ElementKind::Lightning},
    {'.', M3ElementKind::NoPlace},
};

// The first character selects the piece and the digits after it give its lives: X3 is a box with
// three lives, and X alone has one. Anything but a number after the letter makes stoi throw.
M3AnyElementModel PieceRecord(const std::string& word, int row, int column) {
    const auto place = [&](auto record) {
        record.Row = row;
        record.Column = column;
        record.Lives = word.size() > 1 ? std::stoi(word.substr(1)) : 1;
        return record;
    };
    if (word[0] == 'S' || word[0] == 'I') {
        auto spring = place(M3SpringElementModel());
        spring.Kind = M3ElementKind::Spring;
        spring.IsHorizontal = word[0] == 'S';
        return spring;
    }
    const auto found = std::ranges::find(Letters, word[0], &Letter::letter);
    if (found == std::end(Letters)) throw std::logic_error("no piece is written " + word);
    auto piece = place(M3ElementModel());
    piece.Kind = found->kind;
    piece.Color = found->color;
    return piece;
}

// Tests begin in a world of their own.
boardlab::LabOptions InAFreshWorld(const boardlab::LabOptions& options) {
    // Called from the initialiser of the session, so the frame loop is reset before the session is
    // built and not after it has started to use it.
    platform::FrameLoop::Reset();
    return options;
}

// Gives null when the level has no such goal. HasGoal tests for that, while Progress and Target
// throw on it, so a test that asks for a missing goal fails instead of reading 0.
nlohmann::json GoalOf(const boardlab::LabSession& session, M3TaskKind kind) {
    // A copy of its own, so the loop doesn't depend on how long the value that Show returned
    // lives.
    const nlohmann::json goals = session.Show()["goals"];
    for (const nlohmann::json& shown : goals)
        if (shown["kind"] == static_cast<int>(kind)) return shown;
    return {};
}

}  // namespace

TestBoard::TestBoard(const Rows& rows, const Change& change, const boardlab::LabOptions& options)
    : TestBoard(Level(Tier(rows, change)), options) {}

TestBoard::TestBoard(const M3LevelModel& level, const boardlab::LabOptions& options) : session(InAFreshWorld(options)) {
    session.Open(level);
}

TestBoard::~TestBoard() = default;

M3TierModel TestBoard::Tier(const Rows& rows, const Change& change) {
    M3TierModel tier;
    tier.TurnLimit = 10;
    tier.Task1Kind = M3TaskKind::MarbleOne;
    tier.Marble1Color = M3Color::Marble8;  // a colour that no test draws, so that no move wins by chance
    tier.Marble1Goal = 5;
    tier.Colors = {M3Color::Marble3, M3Color::Marble4, M3Color::Marble5,
                   M3Color::Marble7, M3Color::Marble9, M3Color::Marble10};
    // Without this, spawners could bring in pieces that a test didn't ask for.
    for (M3SpawnKind* programme : {&tier.Spawner1Kind, &tier.Spawner2Kind, &tier.Spawner3Kind, &tier.Spawner1IceKind,
                                   &tier.Spawner2IceKind, &tier.Spawner3IceKind})
        *programme = M3SpawnKind::None;
    int row = 0;
    for (const std::string& text : rows) {
        std::istringstream words(text);
        int column = 0;
        for (std::string word; words >> word; ++column) {
            // Leaves a hole without a cell, but the loop still moves on a column: in "G x G" the
            // second G stands in column 2. A dot differs from this, as it makes a cell.
            if (word == "x") continue;
            M3CellModel& cell = tier.Cells.emplace_back();
            cell.Row = row;
            cell.Column = column;
            tier.Elements.push_back(PieceRecord(word, row, column));
        }
        tier.MaxColumnCount = std::max(tier.MaxColumnCount, column);
        ++row;
    }
    tier.MaxRowCount = std::max(tier.MaxRowCount, row);
    // Comes last, so that a change finds the cells and pieces in place and can override every
    // default set above.
    if (change) change(tier);
    return tier;
}

M3LevelModel TestBoard::Level(const M3TierModel& first, const M3TierModel& second, const M3TierModel& third) {
    return {.Version = "1", .Name = "test", .FirstTier = first, .SecondTier = second, .ThirdTier = third};
}

void TestBoard::Tap(int row, int column) { Drag({{row, column}}); }

// Returns when the board has settled, so tests look at the outcome and not at pieces still
// falling. A tap is a way of one position.
void TestBoard::Drag(const std::vector<Position>& way) {
    session.Drag(way);
    session.Settle();
}

// Writes x where there is no cell, as Tier reads it, so the result can be compared with rows
// written by hand.
Rows TestBoard::Now() const {
    const Board& board = Engine().board;
    Rows rows;
    for (int row = board.StartRow(); row <= board.EndRow(); ++row) {
        std::string text;
        for (int column = board.StartCol(); column <= board.EndCol(); ++column) {
            if (!text.empty()) text += ' ';
            text += board.GetCellAt({row, column}) ? Word(At(row, column)) : "x";
        }
        rows.push_back(text);
    }
    return rows;
}

// Goes back from a piece to its word, leaving out a single life. An empty cell is a dot, a spring
// is written without its lives, and a piece that has no letter, such as a marble of a colour
// missing from the table, gets the name of its kind.
std::string TestBoard::Word(const M3Element* piece) const {
    if (!piece) return ".";
    if (const auto* spring = dynamic_cast<const M3SpringElement*>(piece)) return spring->isHor ? "S" : "I";
    const auto found = std::ranges::find_if(Letters, [&](const Letter& letter) {
        return letter.kind == piece->kind && (letter.color == M3Color::None || letter.color == piece->color);
    });
    std::string word = found == std::end(Letters) ? NameOf(piece->kind) : std::string(1, found->letter);
    if (piece->lives > 1) word += std::to_string(piece->lives);
    return word;
}

int TestBoard::MovesLeft() const { return session.Show()["moves"]; }
int TestBoard::MovesMade() const { return session.Show()["made"]; }
int TestBoard::Score() const { return session.Show()["score"]; }
int TestBoard::TierIndex() const { return session.Show()["tier"]; }
std::string TestBoard::State() const { return session.Show()["state"]; }

bool TestBoard::HasGoal(M3TaskKind goal) const { return !GoalOf(session, goal).is_null(); }
int TestBoard::Progress(M3TaskKind goal) const { return GoalOf(session, goal).at("progress"); }
int TestBoard::Target(M3TaskKind goal) const { return GoalOf(session, goal).at("target"); }

// Gives 0 for a place that has no cover.
int TestBoard::CoverOn(int row, int column) const {
    const nlohmann::json covers = session.Show()["covers"];
    for (const nlohmann::json& cover : covers)
        if (cover["r"] == row && cover["c"] == column) return cover["l"];
    return 0;
}

// Gives a spawner to the topmost cell of each column, which needn't be in row 0, and takes it from
// the others. Under a hole in row 0 it is the cell in row 1.
void FillFromAbove(M3TierModel& tier) {
    for (M3CellModel& cell : tier.Cells)
        cell.HasSpawner = std::ranges::none_of(
            tier.Cells, [&](const M3CellModel& other) { return other.Column == cell.Column && other.Row < cell.Row; });
}

// The reference points into the tier, so it is good for changing the cell but not after cells are
// added.
M3CellModel& CellOf(M3TierModel& tier, int row, int column) {
    const auto found = std::ranges::find_if(
        tier.Cells, [&](const M3CellModel& cell) { return cell.Row == row && cell.Column == column; });
    if (found == tier.Cells.end()) throw std::logic_error("there is no such cell");
    return *found;
}

M3ElementModel& PieceOf(M3TierModel& tier, int row, int column) {
    for (M3AnyElementModel& any : tier.Elements) {
        // The return type has to be spelled out: deduced, it would be a copy, and changes made by
        // the caller would be lost. It also brings the record types down to the base they share.
        M3ElementModel& piece = std::visit([](auto& record) -> M3ElementModel& { return record; }, any);
        if (piece.Row == row && piece.Column == column) return piece;
    }
    throw std::logic_error("there is no such piece");
}

}  // namespace engine
