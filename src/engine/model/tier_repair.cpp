/*
 * Mends a level record in place. The size of the board is checked first, as the tests of position
 * measure against it; then numbers are brought into range and lists lose entries that are off the
 * board or of an unknown kind. Where only a part is at fault, such as the blocker on a cell, just
 * that part goes. Each change is logged and sets hasChanged, which becomes the result.
 */
#include "engine/model/tier_repair.h"

#include <fmt/format.h>

#include <algorithm>
#include <optional>
#include <stdexcept>
#include <string_view>
#include <vector>

#include "engine/model/tetris_goals.h"
#include "platform/log.h"

namespace engine {
namespace {

constexpr int LargestSide = 64;
// One such number on every cell of the largest board makes 64 * 64 * 100,000 = 409,600,000, well
// within a 32-bit int.
constexpr int MostUnits = 100'000;  // of anything that a level counts; sums of these never run over

// Serves for one record and one run, since hasChanged never goes back to false.
class TierRepairer {
public:
    explicit TierRepairer(M3TierModel& record) : tier(record) {}

    bool Repair() {
        RequireSize();
        BoundNumbers();
        RemoveIf(tier.Colors, [](M3Color color) { return IsMember(color) ? "" : "colour of an unknown kind"; });
        RemoveMisplaced(tier.Cells, "cell");
        // Misplaced cells are gone by now, so a dropped cell gives one warning and none about its
        // contents.
        for (M3CellModel& cell : tier.Cells) RepairCell(cell);
        // std::visit picks ProblemOf by the type of the piece; types without an overload of their
        // own fall to the one for M3ElementModel. Besides judging a piece, ProblemOf bounds its
        // numbers and removes a bad blocker.
        RemoveIf(tier.Elements, [this](M3AnyElementModel& element) {
            return std::visit([this](auto& piece) { return ProblemOf(piece); }, element);
        });
        RemoveMisplaced(tier.HorizontalWalls, "wall");
        RemoveMisplaced(tier.VerticalWalls, "wall");
        RemoveMisplaced(tier.Conveyors, "belt tile");
        RemoveMisplaced(tier.Portals, "portal");
        RemoveMisplaced(tier.KeysBunchSpawnIgnores, "mark");
        return hasChanged;
    }

private:
    // Throws before anything in the record has changed. Sides of 1 and 64 pass, 0 and 65 do not.
    void RequireSize() const {
        const auto isSide = [](int count) { return count >= 1 && count <= LargestSide; };
        if (!isSide(tier.MaxRowCount) || !isSide(tier.MaxColumnCount))
            throw std::runtime_error(
                fmt::format("The level has a board of {} by {}.", tier.MaxRowCount, tier.MaxColumnCount));
    }

    // Rows and columns count from 0: with 8 rows, 7 is the last.
    bool IsOnBoard(const M3EntityModel& at) const {
        return at.Row >= 0 && at.Row < tier.MaxRowCount && at.Column >= 0 && at.Column < tier.MaxColumnCount;
    }

    void Warn(std::string_view what) {
        platform::LogWarning("The level has a {}; it is left out.", what);
        hasChanged = true;
    }

    // problemOf gives the reason to drop an item, or an empty text to keep it. It returns a view,
    // so the text must outlive the call, as string literals do.
    void RemoveIf(auto& items, auto problemOf) {
        std::erase_if(items, [&](auto& item) {
            const std::string_view problem = problemOf(item);
            if (!problem.empty()) Warn(problem);
            return !problem.empty();
        });
    }

    void RemoveMisplaced(auto& records, std::string_view name) {
        std::erase_if(records, [&](const M3EntityModel& record) {
            if (IsOnBoard(record)) return false;
            Warn(fmt::format("{} off the board at ({}, {})", name, record.Row, record.Column));
            return true;
        });
    }

    // Turns -5 into 0 and 250,000 into 100,000. A number in range is no change and gives no
    // warning.
    void Bound(int& count) {
        const int bounded = std::clamp(count, 0, MostUnits);
        if (bounded == count) return;
        platform::LogWarning("The level asks for {} of something; {} are enough.", count, bounded);
        count = bounded;
        hasChanged = true;
    }

    void BoundNumbers() {
        for (int* count : {&tier.TurnLimit, &tier.TimeLimit, &tier.Marble1Goal, &tier.Marble2Goal, &tier.Marble3Goal,
                           &tier.SouvenirSpawnCount, &tier.SouvenirSpawnRate, &tier.Spawner1Rate, &tier.Spawner2Rate,
                           &tier.Spawner3Rate})
            Bound(*count);
        // Marks a spawner that never runs out; Bound would make it 0. Other negative counts, such
        // as -2, do become 0.
        constexpr int WithoutEnd = -1;
        for (int* count : {&tier.Spawner1Count, &tier.Spawner2Count, &tier.Spawner3Count})
            if (*count != WithoutEnd) Bound(*count);
        // A goal that the tier lacks is an empty optional and is passed over.
        for (const TetrisGoal& goal : TetrisGoals)
            if (auto& figures = tier.*goal.record) Bound(figures->Count);
    }

    // Serves blockers of cells and of pieces, whose kinds are different enums. Only the blocker is
    // removed; what it lies on stays.
    template <typename Blocker>
    void RepairBlocker(std::optional<Blocker>& blocker) {
        if (!blocker) return;
        Bound(blocker->Lives);
        if (IsMember(blocker->Kind)) return;
        Warn("blocker of an unknown kind");
        blocker.reset();
    }

    void RepairCell(M3CellModel& cell) {
        RepairBlocker(cell.Blocker);
        RepairBlocker(cell.DynamicBlocker);
        if (cell.Topaz && !IsPlateOnBoard(*cell.Topaz)) {
            Warn("topaz that reaches over the edge of the board");
            cell.Topaz.reset();
        }
        // None, Center, the diagonals and unknown numbers all end in the default, where the cell
        // is kept and falls back to Down.
        switch (cell.Gravity) {
            case M3Direction::Up:
            case M3Direction::Right:
            case M3Direction::Down:
            case M3Direction::Left:
                return;
            default:
                Warn("cell whose gravity has no direction");
                cell.Gravity = M3Direction::Down;
        }
    }

    // The plate grows right and down from its own cell. Subtracting finds the room left without
    // adding a huge Width to Column: at column 6 of 8, a width of 2 fits and 3 does not.
    bool IsPlateOnBoard(const M3TopazModel& plate) const {
        return IsOnBoard(plate) && plate.Width >= 1 && plate.Width <= tier.MaxColumnCount - plate.Column &&
               plate.Height >= 1 && plate.Height <= tier.MaxRowCount - plate.Row;
    }

    // Kinds come before numbers, so a piece dropped here gives no warnings about its numbers.
    std::string_view ProblemOf(M3ElementModel& piece) {
        if (!IsOnBoard(piece)) return "piece off the board";
        if (!IsMember(piece.Kind) || !IsMember(piece.Color) || !IsMember(piece.DestroyColor) ||
            !IsMember(piece.direction))
            return "piece of an unknown kind, colour or direction";
        for (int* count : {&piece.Lives, &piece.TimerValue, &piece.rocketTaskAmount}) Bound(*count);
        RepairBlocker(piece.Blocker);
        return "";
    }

    std::string_view ProblemOf(M3HeartsElementModel& heart) {
        if (heart.Lines.empty()) return "heart without a path";
        if (!std::ranges::all_of(heart.Lines, [this](const M3EntityModel& line) { return IsOnBoard(line); }))
            return "heart whose path leaves the board";
        // The cast picks the overload for plain pieces; without it this one would call itself
        // without end.
        return ProblemOf(static_cast<M3ElementModel&>(heart));
    }

    std::string_view ProblemOf(M3MoldElementModel& mold) {
        if (!IsMember(mold.MoldKind)) return "mold that asks for something unknown";
        Bound(mold.Count);
        return ProblemOf(static_cast<M3ElementModel&>(mold));
    }

    // Without these two overloads, std::visit would take the one for plain pieces and the fillers
    // would go unchecked.
    std::string_view ProblemOf(M3MatchAroundWholeModel& piece) { return ProblemOfLargePiece(piece); }
    std::string_view ProblemOf(M3BonusMatchAroundModel& piece) { return ProblemOfLargePiece(piece); }

    std::string_view ProblemOfLargePiece(auto& piece) {
        const auto isCovered = [&](Position step) {
            return std::abs(step.Row) < LargestSide && std::abs(step.Column) < LargestSide &&
                   IsOnBoard({piece.Row + step.Row, piece.Column + step.Column});
        };
        // The piece's own cell must be on the board before steps are added to it. With 8 columns,
        // a piece at column 7 with a step of 1 reaches column 8 and is dropped.
        const std::string_view problem = ProblemOf(static_cast<M3ElementModel&>(piece));
        if (!problem.empty()) return problem;
        return std::ranges::all_of(piece.Fillers, isCovered) ? "" : "piece that reaches over the edge of the board";
    }

    M3TierModel& tier;
    bool hasChanged = false;
};

}  // namespace

bool RepairTier(M3TierModel& tier) { return TierRepairer(tier).Repair(); }

}  // namespace engine
