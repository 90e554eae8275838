#include "tools/board/lacks.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "engine/model/kind_conversions.h"
#include "engine/model/special_elements.h"

namespace tools {
namespace {

using engine::M3Color;
using engine::M3ElementKind;
using engine::M3Tier;

bool HasMarble(const M3Tier& tier, M3Color color) {
    const auto isIt = [color](const engine::M3Element* piece) { return piece && piece->color == color; };
    const engine::M3SpawnKind spawned = engine::ToSpawnKind(M3ElementKind::Marble, color, 1);
    const auto isMade = [spawned](const engine::M3SpawnHolder& spawner) {
        return spawner.IsValid() && spawner.SpawnerIsOfKind(spawned);
    };
    return std::ranges::find(tier.colors, color) != tier.colors.end() || std::ranges::any_of(tier.elements, isIt) ||
           std::ranges::any_of(std::array{tier.spawner1, tier.spawner2, tier.spawner3}, isMade);
}

bool AsksForAStranger(const M3Tier& tier) {
    return std::ranges::any_of(std::array{tier.task1, tier.task2, tier.task3}, [&](const engine::M3TaskHolder& goal) {
        return goal.IsValid() && goal.IsMarbleTask() && !HasMarble(tier, goal.color);
    });
}

bool HasIdleMold(const M3Tier& tier) {
    return std::ranges::any_of(tier.elements, [](const engine::M3Element* piece) {
        const auto* mold = dynamic_cast<const engine::M3MoldElem*>(piece);
        return mold && mold->targetKind == engine::M3MoldKind::None;
    });
}

}  // namespace

std::string LackOf(const M3Tier& tier, int number) {
    if (tier.EndRow() < 0) return fmt::format("Board {} has no squares to play on yet.\nR lays a field.", number);
    if (tier.colors.empty())
        return fmt::format("Board {} has no marbles yet.\nA right click on a marble of the palette adds it.", number);
    if (AsksForAStranger(tier))
        return fmt::format("Board {} asks for a marble that never comes.\nA right click on the palette adds it.",
                           number);
    if (HasIdleMold(tier))
        return fmt::format("A mold on board {} wants nothing yet.\nChoose what it wants, and click it with that.",
                           number);
    return {};
}

}  // namespace tools
