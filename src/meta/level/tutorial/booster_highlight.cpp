/*
 * Decides whether one booster could finish the level in its last moves. BoosterThatWouldWin first
 * checks the moves left, the kind of level and that a single goal is open, then asks the vacuum
 * test and after it the shovel test. Both read the live board through the shared engine and change
 * nothing on it themselves. The shovel test has a rule for each kind of goal, and most of these
 * look for one last piece that a single use would clear.
 */
#include "meta/level/tutorial/booster_highlight.h"

#include <algorithm>

#include "engine/board/board.h"
#include "engine/board/m3_data_helper.h"
#include "engine/board/match_strategy.h"
#include "engine/rules/bonuses/bonus_activation.h"
#include "engine/rules/boosters/boosters.h"
#include "engine/rules/goal_progress.h"
#include "engine/turn/m3_engine_line.h"

namespace meta {
namespace {

using namespace engine;
using Pieces = std::vector<const M3Element*>;

M3EngineLine& Engine() { return *M3EngineLine::SharedEngine; }

// The board's list can hold null entries, so they are dropped here and the tests can take a
// reference.
template <typename Test>
Pieces PiecesThat(const Test& test) {
    Pieces found;
    for (const M3Element* piece : Engine().board.Elements())
        if (piece && test(*piece)) found.push_back(piece);
    return found;
}

// The result can be null, so callers check it before they read the cell, unless an earlier filter
// has done so.
const M3Cell* CellOf(const M3Element& piece) { return Engine().board.Cells().At(piece.GetPosition()); }

bool CanBeShovelled(const M3Element& piece) {
    return Engine().boosters.ElementCanBeTargetOfBooster(piece, M3BoosterKind::Shovel);
}

// A marble that no move and no bomb would reach.
bool NeedsMarble(const M3Task& task) {
    // A shovel takes one marble, so two missing are too many. A turn that can be found for this
    // colour also makes the booster needless.
    if (task.targetProgress - task.curProgress > 1 || Engine().Rule().FindTurnToHighlight({{task.color}})) return false;
    const Pieces marbles = PiecesThat([&](const M3Element& piece) { return piece.color == task.color; });
    const Pieces bombs = PiecesThat([](const M3Element& piece) { return M3DataHelper::KindIsEvoBomb(piece.kind); });
    // A bomb counts as reaching the goal when its target cells hold at least one marble of the
    // colour, not all of them.
    const auto isReached = [&](const M3Element* bomb) {
        const std::vector<M3Cell*> targets = Engine().bonuses.GetCellTargetsForEvoBomb(*bomb, false);
        return std::ranges::any_of(marbles, [&](const M3Element* marble) {
            return std::ranges::find(targets, CellOf(*marble)) != targets.end();
        });
    };
    // With no bombs on the board none_of is true, so a lone marble that no line can take is
    // enough.
    return !marbles.empty() && std::ranges::none_of(bombs, isReached);
}

bool NeedsSnow() {
    const Pieces snowed = PiecesThat([](const M3Element& piece) {
        const M3Cell* cell = CellOf(piece);
        return CanBeShovelled(piece) && cell && cell->blocker &&
               cell->blocker->cellBlockerKind == M3CellBlockerKind::Snow;
    });
    // The filter has already made sure of the cell and its blocker, so both can be read unchecked.
    // Two snowed pieces, or one whose snow has two lives left, would need more than one use.
    return snowed.size() == 1 && CellOf(*snowed.front())->blocker->lives <= 1;
}

// The souvenir stands on an exit and is held there, or the piece below keeps it from one.
bool NeedsSouvenir() {
    const Pieces all = PiecesThat([](const M3Element& piece) { return piece.kind == M3ElementKind::Souvenir; });
    // With two souvenirs on the board, freeing one would not end the goal.
    if (all.size() != 1) return false;
    const M3Element& souvenir = *all.front();
    const auto isOnExit = [](const M3Element& piece) { return CellOf(piece) && CellOf(piece)->hasExit; };
    if (isOnExit(souvenir) && souvenir.blocker && CanBeShovelled(souvenir)) return true;
    // A higher row number lies further down. With the souvenir at row 6, the piece at row 7 of the
    // same column is tested, and it must itself stand on an exit.
    const M3Element* below = Engine().board.GetElementAt({souvenir.row + 1, souvenir.col});
    return below && isOnExit(*below) && CanBeShovelled(*below);
}

bool NeedsHoney(const M3Task& task) {
    // One honey may be missing at most, and some real piece that the shovel can hit must stand on
    // a cell without a blocker.
    return task.targetProgress - task.curProgress <= 1 && !PiecesThat([](const M3Element& piece) {
                                                               const M3Cell* cell = CellOf(piece);
                                                               return piece.kind != M3ElementKind::None && cell &&
                                                                      !cell->blocker && CanBeShovelled(piece);
                                                           }).empty();
}

bool IsMarbleGoal(M3TaskKind kind) {
    return kind == M3TaskKind::MarbleOne || kind == M3TaskKind::MarbleTwo || kind == M3TaskKind::MarbleThree;
}

bool ShovelWouldWin(M3TaskKind kind, const M3Task& task) {
    if (IsMarbleGoal(kind)) return NeedsMarble(task);
    // Snow, souvenir and gold are judged by what lies on the board; only marbles and honey look at
    // the progress of the task.
    switch (kind) {
        case M3TaskKind::Snow:
            return NeedsSnow();
        case M3TaskKind::Souvenir:
            return NeedsSouvenir();
        case M3TaskKind::Gold:
            return PiecesThat([](const M3Element& piece) { return piece.kind == M3ElementKind::GoldGround; }).size() ==
                   1;
        case M3TaskKind::Honey:
            return NeedsHoney(task);
        default:
            return false;
    }
}

// Most of what is missing lies on the board in one colour.
bool VacuumWouldWin(M3TaskKind kind, const M3Task& task) {
    constexpr int ManyMissing = 10;
    constexpr double MostOfThem = 0.75;
    const int missing = task.targetProgress - task.curProgress;
    // Having at least ten missing also keeps the division below away from zero.
    if (!IsMarbleGoal(kind) || missing < ManyMissing) return false;
    const auto there = PiecesThat([&](const M3Element& piece) { return piece.color == task.color; }).size();
    // With 12 missing, 9 pieces of the colour give 0.75 and pass, while 8 give about 0.67 and do
    // not.
    return static_cast<double>(there) / missing >= MostOfThem;
}

}  // namespace

std::optional<M3BoosterKind> BoosterThatWouldWin() {
    constexpr int MovesForVacuum = 3, MovesForShovel = 2;
    const int left = Engine().turn.turnLimit;
    const M3LevelKind level = Engine().level.levelKind;
    if (left == 0 || left > MovesForVacuum || level == M3LevelKind::Puzzle || level == M3LevelKind::Roulette) return {};
    const auto& goals = Engine().goals.GetTasks();
    const auto isOpen = [](const auto& goal) { return !goal.second.IsFinished(); };
    // With two goals open, one booster is not taken to win. The count of exactly one also means
    // that find_if below cannot return the end.
    if (std::ranges::count_if(goals, isOpen) != 1) return {};
    const auto& [kind, task] = *std::ranges::find_if(goals, isOpen);
    if (VacuumWouldWin(kind, task)) return M3BoosterKind::UFO;
    // The vacuum is offered with one to three moves left, the shovel with one or two, and the
    // vacuum goes first when both would do.
    if (left <= MovesForShovel && ShovelWouldWin(kind, task)) return M3BoosterKind::Shovel;
    return {};
}

}  // namespace meta
