#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "boardlab/lab_session.h"
#include "engine/board/board.h"

namespace engine {

using Rows = std::vector<std::string>;

// A test may set what otherwise only the engine changes.
template <typename Facts>
Facts& Changeable(const Facts& facts) {
    return const_cast<Facts&>(facts);
}

// A board drawn as text and played as the game plays it. A row is written word by word:
//   R B P Y G O  marbles of six colours      .  an empty cell      x  no cell      ?  a marble of any colour
//   Xn box  #n ground  Nn granite            with n lives, 1 when there is no number
//   K kite  E bomb  S lying spring  I standing spring  L lightning  U bush
// Nothing falls from above unless a cell is made a spawner, as FillFromAbove does.
class TestBoard {
public:
    using Change = std::function<void(M3TierModel&)>;

    explicit TestBoard(const Rows& rows, const Change& change = {}, const boardlab::LabOptions& options = {});
    explicit TestBoard(const M3LevelModel& level, const boardlab::LabOptions& options = {});
    TestBoard(const TestBoard&) = delete;
    ~TestBoard();

    static M3TierModel Tier(const Rows& rows, const Change& change = {});
    static M3LevelModel Level(const M3TierModel& first, const M3TierModel& second = {}, const M3TierModel& third = {});

    void Tap(int row, int column);  // and waits for the player's next turn or the level's end
    void Drag(const std::vector<Position>& way);
    void Settle() { session.Settle(); }

    Rows Now() const;  // the board as text
    M3Element* At(int row, int column) const { return Engine().board.GetElementAt({row, column}); }
    std::string Word(const M3Element* piece) const;
    bool HasGoal(M3TaskKind goal) const;
    int Progress(M3TaskKind goal) const;
    int Target(M3TaskKind goal) const;
    int CoverOn(int row, int column) const;  // the lives of the cell's cover, 0 without one
    bool IsWon() { return session.Host().IsWon(); }

    int MovesLeft() const;
    int MovesMade() const;
    int Score() const;
    int TierIndex() const;
    std::string State() const;

    M3EngineLine& Engine() const { return const_cast<boardlab::LabSession&>(session).Engine(); }
    boardlab::LabSession& Session() { return session; }

private:
    boardlab::LabSession session;
};

void FillFromAbove(M3TierModel& tier);  // every column, without end

// The records of a cell and of a piece, which a test may change. NewPiece puts a new record in a piece's place.
M3CellModel& CellOf(M3TierModel& tier, int row, int column);
M3ElementModel& PieceOf(M3TierModel& tier, int row, int column);
template <typename Record>
Record& NewPiece(M3TierModel& tier, int row, int column, M3ElementKind kind, int lives = 1) {
    std::erase_if(tier.Elements, [&](const M3AnyElementModel& any) {
        return std::visit([&](const auto& piece) { return piece.Row == row && piece.Column == column; }, any);
    });
    Record record;
    record.Row = row;
    record.Column = column;
    record.Kind = kind;
    record.Lives = lives;
    return std::get<Record>(tier.Elements.emplace_back(record));
}

}  // namespace engine
