/*
 * Turns the matches of one loop into queued bonus spawns and one hit for each matched cell. The
 * constructor builds a table from each cell to the matches that cover it, and Resolve works on
 * that table in passes. A pass that spends a match sets IsBonusSpawnDisabled on it and on those
 * that cross it, which later passes respect, so the order of the passes decides which bonus wins.
 * The passes also shape the hits, which are handed over only at the end.
 */
#include "engine/rules/swap/swap_matching.h"

#include <algorithm>
#include <optional>

#include "engine/board/board.h"
#include "engine/ports/board_config.h"
#include "engine/rules/bonuses/fireflies.h"
#include "engine/rules/damage.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/swap/swap_enum_extensions.h"

namespace engine {
namespace {

constexpr int LightningLength = 5;
constexpr int LineLength = 4;
constexpr int PlainLength = 3;

bool IsRun(const MatchData& match) { return match.Type() != MatchType::Square; }

}  // namespace

// The cells keep pointers into the caller's vector, so it must not grow, shrink or be replaced
// while this object is in use.
SwapMatching::SwapMatching(RuleRooms& allRooms, std::vector<MatchData>& found) : rooms(allRooms), matches(found) {
    cells.Resize(rooms.board.MaxRows(), rooms.board.MaxColumns());
    for (MatchData& match : matches) {
        for (const Position at : match.GetCells()) {
            MatchedCell& cell = cells.Ref(at);
            cell.damage.cell = at;
            cell.damage.type = M3DamageType::Activation;
            cell.matches.push_back(&match);
        }
    }
}

void SwapMatching::Resolve() {
    // This test does not look at the flag, so two crossing matches of five each queue a lightning.
    QueueBonuses([](const MatchData& match) { return match.Length() >= LightningLength; },
                 SwapEnumExtensions::ToBonusPower(M3ElementKind::Lightning));
    // Bombs come before springs: a run of four that crosses a run of three gives a bomb, and its
    // flag then keeps the spring away.
    QueueBombs();
    QueueBonuses(
        [](const MatchData& match) {
            return IsRun(match) && match.Length() == LineLength && !match.IsBonusSpawnDisabled;
        },
        SwapEnumExtensions::ToBonusPower(M3ElementKind::Spring));
    QueueBonuses([](const MatchData& match) { return !IsRun(match) && !match.IsBonusSpawnDisabled; },
                 SwapEnumExtensions::ToBonusPower(M3ElementKind::Kite));
    // Squares have been spent by the kite pass, so what is left here are runs of three that share
    // no piece with a bonus.
    for (const MatchData& match : matches)
        if (match.Length() == PlainLength && !match.IsBonusSpawnDisabled) LetPlainRunVanish(match);
    const double arrival = LastArrival();
    for (MatchedCell& cell : cells) {
        // Cells without a match never had their damage filled in, so they must not be handed over.
        if (cell.matches.empty()) continue;
        cell.damage.delay += arrival;
        rooms.damage.AddDamageTo(cell.damage);
    }
}

// Right after a shuffle the matched pieces are still on their way.
double SwapMatching::LastArrival() const {
    double last = 0;
    for (const MatchedCell& cell : cells)
        if (const M3Element* element = cell.matches.empty() ? nullptr : rooms.board.GetElementAt(cell.damage.cell))
            last = std::max(last, element->flowDelay);
    return last > TurnFacts::CalculationsDelay ? last : 0;
}

void SwapMatching::QueueBonuses(bool (*deserves)(const MatchData&), int power) {
    for (const MatchData& match : matches) {
        if (!deserves(match)) continue;
        const bool isLine = IsRun(match) && match.Length() == LineLength;
        std::optional<bool> isHorizontal;
        if (isLine) isHorizontal = match.Type() == MatchType::Vertical;  // the spring lies across the run
        const Position at = FindSpawnPoint(match);
        rooms.fireflies.QueueBonusSpawn(at, power, isHorizontal);
        Disable(match);
        MergeInto(at);
    }
}

// Where two runs cross stands a bomb.
void SwapMatching::QueueBombs() {
    for (const Position at : rooms.board.EnumerateCoordinates()) {
        std::vector<MatchData*> runs = cells.Ref(at).matches;
        // Runs of five or more have already made their lightning and do not count as a crossing.
        std::erase_if(runs,
                      [](const MatchData* match) { return !IsRun(*match) || match->Length() >= LightningLength; });
        if (runs.size() < 2) continue;
        MatchData& first = *runs[0];
        MatchData& second = *runs[1];
        if (!first.IsBonusSpawnDisabled && !second.IsBonusSpawnDisabled) {
            rooms.fireflies.QueueBonusSpawn(at, SwapEnumExtensions::ToBonusPower(M3ElementKind::EvoBomb3),
                                            std::nullopt);
            Disable(first);
            Disable(second);
            MergeInto(at);
        }
        // Both are marked even when no bomb was queued: a run that crosses a spent one is spent as
        // well, though it may share no piece with the bonus.
        first.IsBonusSpawnDisabled = true;
        second.IsBonusSpawnDisabled = true;
    }
}

// Pieces that have gone into one bonus make no lesser one: neither this match nor those that share a piece with it.
void SwapMatching::Disable(const MatchData& match) {
    // The match is in the lists of its own cells, so this loop marks it too.
    for (const Position at : match.GetCells())
        for (MatchData* crossing : cells.Ref(at).matches) crossing->IsBonusSpawnDisabled = true;
}

void SwapMatching::MergeInto(Position at) {
    // All matches through the spawn cell are drawn in, not only the one that earned the bonus. A
    // match that crosses elsewhere is disabled but does not merge.
    for (const MatchData* match : cells.Ref(at).matches) {
        for (const Position from : match->GetCells()) {
            M3Damage& damage = cells.Ref(from).damage;
            damage.fromCell = at;
            damage.extraDamage = {.IsMerge = true, .AdditionalDuration = rooms.Timings().ElementsMergeDuration};
        }
    }
}

// One piece after the other; the cells are free again at the same time.
void SwapMatching::LetPlainRunVanish(const MatchData& match) {
    const double interval = rooms.Timings().MatchInterval;
    int i = 0;
    for (const Position at : match.GetCells()) {
        M3Damage& damage = cells.Ref(at).damage;
        // With an interval of 0.1 the delays are 0, 0.1 and 0.2 and the added durations 0.2, 0.1
        // and 0, so each piece ends at 0.2.
        damage.delay = i * interval;
        damage.extraDamage = {.AdditionalDuration = (PlainLength - 1 - i) * interval};
        ++i;
    }
}

Position SwapMatching::FindSpawnPoint(const MatchData& match) const {
    if (match.SwapPoint != Position::Invalid) return match.SwapPoint;
    std::vector<Position> free = match.GetCells();
    std::erase_if(free, [this](Position at) {
        const M3Element* element = rooms.board.GetElementAt(at);
        return element && element->blocker;
    });
    const auto count = static_cast<int>(free.size());
    // Five free cells give the middle index 2; four give Range(1, 3), which is 1 or 2 as long as
    // the upper bound is exclusive. Squares take any free cell.
    int index = count / 2;
    if (!IsRun(match))
        index = rooms.random.Range(0, count);
    else if (count % 2 == 0)
        index = rooms.random.Range(count / 2 - 1, count / 2 + 1);
    return free[static_cast<std::size_t>(index)];
}

}  // namespace engine
