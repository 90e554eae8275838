/*
 * Answers from fixed tables whether a lesson belongs to a level and tier, and which hint a
 * destroyed piece or a move ends. A lesson may have several rows, and one that fits is enough. The
 * hint tables are searched from the top, and the first row that fits gives the name. Nothing is
 * remembered between calls, so the caller has to know whether the hint is on show.
 */
#include "engine/model/lessons.h"

#include <algorithm>
#include <array>
#include <limits>

#include "engine/model/piece_traits.h"

namespace engine {
namespace {

// Can't be mistaken for a real tier, since those count from 0.
constexpr int AnyTier = -1;
// An upper bound that every int meets; it is only compared, never added to, so it can't overflow.
constexpr int Onwards = std::numeric_limits<int>::max();

enum Levels { Main, Puzzle, EveryKind };

struct LessonRow {
    Lesson lesson;
    Levels levels;
    int first;
    // Without a last level the row covers one: {SmallBombs, EveryKind, 1} runs from 1 to 1. To
    // name a tier, last has to be written too, as in 3, 3, 0 for Fireworks.
    int last = first;
    int tier = AnyTier;
};

constexpr std::array Lessons{
    LessonRow{Lesson::Goals, Main, 0, 14},
    LessonRow{Lesson::HelpDialogs, Main, 0, Onwards},
    LessonRow{Lesson::HelpDialogs, Puzzle, 1, 2},
    LessonRow{Lesson::BigMatches, Main, 0, 19},
    LessonRow{Lesson::DoubleTap, EveryKind, 1, 2},
    LessonRow{Lesson::SmallBombs, EveryKind, 1},
    LessonRow{Lesson::FingerOnBomb, EveryKind, 2},
    LessonRow{Lesson::Fireworks, Main, 3, 3, 0},
    LessonRow{Lesson::MovesLeft, Main, 4},
    LessonRow{Lesson::BombsTogether, Main, 4, Onwards},
    LessonRow{Lesson::Coins, EveryKind, 7, 7, 0},
    LessonRow{Lesson::Shovel, Main, 8},
    LessonRow{Lesson::DialogsAfterMoves, EveryKind, 8},
    LessonRow{Lesson::Gift, EveryKind, 8},
    LessonRow{Lesson::DialogsOverTheSwitch, EveryKind, 9},
    LessonRow{Lesson::Gift, EveryKind, 10},
    LessonRow{Lesson::NewBombs, EveryKind, 11, 19},
    LessonRow{Lesson::SavedMoves, Main, 11, 19},
    LessonRow{Lesson::Gift, EveryKind, 12, 13},
    LessonRow{Lesson::Vacuum, Main, 14},
    LessonRow{Lesson::DialogsAfterMoves, EveryKind, 14},
    LessonRow{Lesson::EndOfSchool, Main, 14},
    LessonRow{Lesson::Shuffle, EveryKind, 17},
    LessonRow{Lesson::Gift, EveryKind, 17, 18},
    LessonRow{Lesson::LastGift, EveryKind, 21},
};

// What ends a hint: a bomb or any piece, of a colour, in a part of the board.
struct HintRow {
    int level;
    int tier = AnyTier;
    std::string_view hint;
    bool isBomb = false;
    M3Color color = M3Color::None;
    // Both corners belong to the part, and the defaults take in the whole board. From {0, 7} to
    // {Onwards, 7} is column 7 in every row.
    Position from{0, 0};
    Position to{Onwards, Onwards};
};

constexpr std::array Hints{
    HintRow{.level = 0, .hint = "line", .color = M3Color::Marble2},
    HintRow{.level = 1, .hint = "bombActivation", .isBomb = true},
    HintRow{.level = 12, .tier = 0, .hint = "bombActivation", .isBomb = true, .from = {6, 3}, .to = {6, 3}},
    HintRow{.level = 15, .tier = 0, .hint = "line", .isBomb = true, .from = {3, 0}, .to = {3, 2}},
    HintRow{.level = 15, .tier = 1, .hint = "line", .from = {0, 7}, .to = {Onwards, 7}},
};

constexpr std::array HintsUntilAMove{
    HintRow{.level = 5, .hint = "line"},
    HintRow{.level = 9, .tier = 1, .hint = "bombActivation"},
};

bool IsAmong(Levels levels, M3LevelKind kind) {
    // A level that is neither Main nor Puzzle gets only the lessons marked EveryKind.
    return levels == EveryKind || kind == (levels == Main ? M3LevelKind::Main : M3LevelKind::Puzzle);
}

bool IsPlayed(const auto& row, int tier) { return row.tier == AnyTier || row.tier == tier; }

}  // namespace

bool IsTaught(Lesson lesson, M3LevelKind kind, int level, int tier) {
    return std::ranges::any_of(Lessons, [&](const LessonRow& row) {
        return row.lesson == lesson && level >= row.first && level <= row.last && IsPlayed(row, tier) &&
               IsAmong(row.levels, kind);
    });
}

std::string_view HintEndedBy(const M3Element& destroyed, int level, int tier) {
    const bool isBomb = TraitsOf(destroyed.kind).role == PieceTraits::Bomb;
    const auto found = std::ranges::find_if(Hints, [&](const HintRow& row) {
        // A bomb also ends a hint that asks for any piece, but a piece that is no bomb can't end
        // one that asks for a bomb.
        return row.level == level && IsPlayed(row, tier) && (isBomb || !row.isBomb) &&
               (row.color == M3Color::None || row.color == destroyed.color) && destroyed.row >= row.from.Row &&
               destroyed.row <= row.to.Row && destroyed.col >= row.from.Column && destroyed.col <= row.to.Column;
    });
    // The view stays valid after the return, as the names are string literals.
    return found == Hints.end() ? "" : found->hint;
}

std::string_view HintEndedByAMove(int level, int tier) {
    // No piece is known here, so isBomb, color and the corners of a row have no effect in this
    // table.
    const auto found = std::ranges::find_if(
        HintsUntilAMove, [&](const HintRow& row) { return row.level == level && IsPlayed(row, tier); });
    return found == HintsUntilAMove.end() ? "" : found->hint;
}

}  // namespace engine
