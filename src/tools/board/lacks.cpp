/*
 * Finds the first thing that keeps a board from being played and words it as a hint for the
 * designer. LackOf runs its tests one after the other and returns at the first that applies, so
 * one hint is given at a time. The helpers only read the tier, and gather its numbered goals and
 * spawners into arrays that can be searched.
 */
#include "tools/board/lacks.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "engine/model/kind_conversions.h"
#include "engine/model/special_elements.h"
#include "engine/model/tetris_goals.h"

namespace tools {
namespace {

using engine::M3Color;
using engine::M3ElementKind;
using engine::M3Tier;

std::array<engine::M3SpawnHolder, 3> SpawnersOf(const M3Tier& tier) {
    return {tier.spawner1, tier.spawner2, tier.spawner3};
}

// A color can come in three ways, and one is enough: it is among the tier's colors, a piece on the
// board has it, or a valid spawner makes marbles of it.
bool HasMarble(const M3Tier& tier, M3Color color) {
    const auto isIt = [color](const engine::M3Element* piece) { return piece && piece->color == color; };
    const engine::M3SpawnKind spawned = engine::ToSpawnKind(M3ElementKind::Marble, color, 1);
    const auto isMade = [spawned](const engine::M3SpawnHolder& spawner) {
        return spawner.IsValid() && spawner.SpawnerIsOfKind(spawned);
    };
    return std::ranges::find(tier.colors, color) != tier.colors.end() || std::ranges::any_of(tier.elements, isIt) ||
           std::ranges::any_of(SpawnersOf(tier), isMade);
}

std::array<engine::M3TaskHolder, 3> GoalsOf(const M3Tier& tier) { return {tier.task1, tier.task2, tier.task3}; }

bool AsksForAStranger(const M3Tier& tier) {
    return std::ranges::any_of(GoalsOf(tier), [&](const engine::M3TaskHolder& goal) {
        return goal.IsValid() && goal.IsMarbleTask() && !HasMarble(tier, goal.color);
    });
}

// Many things on a board are goals by themselves; marbles are not.
bool AsksForNothing(const M3Tier& tier) {
    // Cells and pieces may be null, and then ask for nothing.
    const auto isPlain = [](const engine::M3Cell* cell) { return !cell || (!cell->blocker && !cell->topaz); };
    const auto isMarble = [](const engine::M3Element* piece) {
        return !piece || (piece->kind == M3ElementKind::Marble && !piece->blocker);
    };
    const auto isDummy = [](const engine::M3SpawnHolder& spawner) { return !spawner.IsValid(); };
    const auto hasFigures = [&](const engine::TetrisGoal& goal) { return tier.*goal.count > 0; };
    // All of this must hold. Without a valid goal, one topaz, one held marble, one valid spawner
    // or one figure count above 0 is already enough to make the answer false.
    return std::ranges::none_of(GoalsOf(tier), &engine::M3TaskHolder::IsValid) &&
           std::ranges::none_of(engine::TetrisGoals, hasFigures) && std::ranges::all_of(tier.cells, isPlain) &&
           std::ranges::all_of(tier.elements, isMarble) && std::ranges::all_of(SpawnersOf(tier), isDummy);
}

bool HasIdleMold(const M3Tier& tier) {
    return std::ranges::any_of(tier.elements, [](const engine::M3Element* piece) {
        // The cast gives null for an empty square as well as for other pieces, so both are passed
        // over.
        const auto* mold = dynamic_cast<const engine::M3MoldElem*>(piece);
        return mold && mold->targetKind == engine::M3MoldKind::None;
    });
}

}  // namespace

std::string LackOf(const M3Tier& tier, int number) {
    // A new board can fail several tests at once, so the order matters: squares come first, then
    // marbles, goals and molds.
    if (tier.EndRow() < 0) return fmt::format("Board {} has no squares to play on yet.\nR lays a field.", number);
    if (tier.colors.empty())
        return fmt::format("Board {} has no marbles yet.\nA right click on a marble of the palette adds it.", number);
    if (AsksForNothing(tier))
        return fmt::format(
            "Board {} asks for nothing yet.\nA click on a goal above it chooses one; the number beside says how many.",
            number);
    if (AsksForAStranger(tier))
        return fmt::format("Board {} asks for a marble that never comes.\nA right click on the palette adds it.",
                           number);
    if (HasIdleMold(tier))
        return fmt::format("A mold on board {} wants nothing yet.\nChoose what it wants, and click it with that.",
                           number);
    return {};
}

}  // namespace tools
